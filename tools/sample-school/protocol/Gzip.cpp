#include "sample-school/protocol/Gzip.h"

#include <zlib.h>

namespace {

constexpr int GzipWindow = 15 + 16;
constexpr int ChunkSize = 64 * 1024;
constexpr int TrailerSize = 8;
constexpr int LargestFile = 256 * 1024 * 1024;

Bytef* Input(const QByteArray& bytes)
{
    return reinterpret_cast<Bytef*>(const_cast<char*>(bytes.constData()));
}

} // namespace

QByteArray Gzip::Pack(const QByteArray& bytes)
{
    z_stream stream{};
    if (deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, GzipWindow, 8, Z_DEFAULT_STRATEGY) != Z_OK)
        qFatal("zlib can't start");
    QByteArray packed(int(deflateBound(&stream, uLong(bytes.size()))), Qt::Uninitialized);
    stream.next_in = Input(bytes);
    stream.avail_in = uInt(bytes.size());
    stream.next_out = reinterpret_cast<Bytef*>(packed.data());
    stream.avail_out = uInt(packed.size());
    const int result = deflate(&stream, Z_FINISH);
    packed.truncate(int(stream.total_out));
    deflateEnd(&stream);
    if (result != Z_STREAM_END)
        qFatal("zlib can't pack");
    return packed;
}

std::optional<QByteArray> Gzip::Unpack(const QByteArray& bytes)
{
    z_stream stream{};
    if (inflateInit2(&stream, GzipWindow) != Z_OK)
        return std::nullopt;
    stream.next_in = Input(bytes);
    stream.avail_in = uInt(bytes.size());

    QByteArray plain;
    QByteArray chunk(ChunkSize, Qt::Uninitialized);
    int result = Z_OK;
    while (result == Z_OK && plain.size() < LargestFile) {
        stream.next_out = reinterpret_cast<Bytef*>(chunk.data());
        stream.avail_out = uInt(chunk.size());
        result = inflate(&stream, Z_NO_FLUSH);
        plain.append(chunk.constData(), chunk.size() - int(stream.avail_out));
    }
    const bool whole = result == Z_STREAM_END && stream.avail_in == 0;
    inflateEnd(&stream);
    if (!whole)
        return std::nullopt;
    return plain;
}

QByteArray Gzip::SpoilChecksum(QByteArray packed)
{
    const int checksum = packed.size() - TrailerSize;
    packed[checksum] = char(packed.at(checksum) ^ 0x55);
    return packed;
}
