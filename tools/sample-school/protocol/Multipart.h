#pragma once

#include <QByteArray>
#include <QMap>

#include <optional>

// Splits a posted body into its parts, by file name. The body is read as strictly as the planner has to write it; for
// any other form Read returns nothing.
namespace Multipart {

using Parts = QMap<QByteArray, QByteArray>;

std::optional<Parts> Read(const QByteArray& body);

} // namespace Multipart
