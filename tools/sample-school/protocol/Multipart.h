#pragma once

#include <QByteArray>
#include <QMap>

#include <optional>

// The parts of a posted body by their file name. The body is read as strictly as
// the planner has to write it; anything else gives nothing.
namespace Multipart {

using Parts = QMap<QByteArray, QByteArray>;

std::optional<Parts> Read(const QByteArray& body);

} // namespace Multipart
