#pragma once

#include <QByteArray>

#include <optional>

namespace Gzip {

QByteArray Pack(const QByteArray& bytes);

// Nothing when the bytes are no whole gzip file, or its checksum is wrong.
std::optional<QByteArray> Unpack(const QByteArray& bytes);

// Changes the checksum at the end of a packed file.
QByteArray SpoilChecksum(QByteArray packed);

} // namespace Gzip
