#pragma once

#include <QByteArray>

#include <optional>

namespace Gzip {

QByteArray Pack(const QByteArray& bytes);

// Returns nothing when the bytes aren't a whole gzip file, or when its checksum is wrong.
std::optional<QByteArray> Unpack(const QByteArray& bytes);

// Changes the checksum at the end of a packed file.
QByteArray SpoilChecksum(QByteArray packed);

} // namespace Gzip
