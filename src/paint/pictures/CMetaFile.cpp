#include "paint/pictures/CMetaFile.h"

#include "paint/measures/ConvertUnits.h"
#include "platform/files/LocalPath.h"
#include "platform/files/RegularFile.h"

#include <QFile>
#include <QtEndian>

#include <cstdlib>

namespace {

constexpr quint32 EnhancedSignature = 0x464D4520;
constexpr quint32 PlaceableKey = 0x9AC6CDD7;
constexpr int EnhancedHeaderSize = 88;
constexpr int PlaceableHeaderSize = 22;
constexpr int PlainHeaderSize = 18;

// Reads a little-endian number; one that lies beyond the end of the data reads as 0.
template<class Number> Number ReadAt(const QByteArray& data, qint64 offset)
{
    return offset + qint64(sizeof(Number)) <= data.size() ? qFromLittleEndian<Number>(data.constData() + offset) : 0;
}

CMetaFile::FrameSize ToFrameSize(int width, int height, int unitsPerInch)
{
    constexpr int HimetricsPerInch = 2540;
    if (unitsPerInch == 0)
        return {};
    return {MulDiv(std::abs(width), HimetricsPerInch, unitsPerInch),
        MulDiv(std::abs(height), HimetricsPerInch, unitsPerInch)};
}

bool IsEnhanced(const QByteArray& data)
{
    return data.size() >= EnhancedHeaderSize && ReadAt<quint32>(data, 0) == 1
           && ReadAt<quint32>(data, 40) == EnhancedSignature;
}

bool HasPlainHeader(const QByteArray& data, int offset)
{
    const quint16 kind = ReadAt<quint16>(data, offset);
    return data.size() >= offset + PlainHeaderSize && (kind == 1 || kind == 2)
           && ReadAt<quint16>(data, offset + 2) == PlainHeaderSize / 2;
}

bool IsPlaceable(const QByteArray& data)
{
    return ReadAt<quint32>(data, 0) == PlaceableKey && HasPlainHeader(data, PlaceableHeaderSize);
}

CMetaFile::FrameSize ReadEnhancedFrame(const QByteArray& data)
{
    const qint64 left = ReadAt<qint32>(data, 24);
    const qint64 top = ReadAt<qint32>(data, 28);
    const qint64 right = ReadAt<qint32>(data, 32);
    const qint64 bottom = ReadAt<qint32>(data, 36);
    return {right - left, bottom - top};
}

CMetaFile::FrameSize ReadPlaceableFrame(const QByteArray& data)
{
    const int left = ReadAt<qint16>(data, 6);
    const int top = ReadAt<qint16>(data, 8);
    const int right = ReadAt<qint16>(data, 10);
    const int bottom = ReadAt<qint16>(data, 12);
    return ToFrameSize(right - left, bottom - top, ReadAt<quint16>(data, 14));
}

// A plain header has no frame. The first record that sets the window's size gives it, in screen pixels.
CMetaFile::FrameSize ReadPlainFrame(const QByteArray& data)
{
    constexpr quint16 SetWindowExtent = 0x020C;
    constexpr int SmallestRecordSize = 6;
    constexpr int ScreenDpi = 96;
    qint64 record = PlainHeaderSize;
    while (true) {
        const qint64 size = 2 * qint64(ReadAt<quint32>(data, record));
        if (size < SmallestRecordSize)
            return {};
        if (ReadAt<quint16>(data, record + 4) == SetWindowExtent)
            return ToFrameSize(ReadAt<qint16>(data, record + 8), ReadAt<qint16>(data, record + 6), ScreenDpi);
        record += size;
    }
}

} // namespace

quint16 PlaceableChecksum(const QByteArray& header)
{
    quint16 sum = 0;
    for (int word = 0; word < 10; ++word)
        sum ^= ReadAt<quint16>(header, 2 * word);
    return sum;
}

CMetaFileHandle MetaFileFromBits(const QByteArray& data)
{
    if (IsEnhanced(data))
        return std::make_shared<CMetaFile>(CMetaFile{CMetaFile::Format::Enhanced, ReadEnhancedFrame(data)});
    if (IsPlaceable(data))
        return std::make_shared<CMetaFile>(CMetaFile{CMetaFile::Format::Placeable, ReadPlaceableFrame(data)});
    if (HasPlainHeader(data, 0))
        return std::make_shared<CMetaFile>(CMetaFile{CMetaFile::Format::Plain, ReadPlainFrame(data)});
    return nullptr;
}

CMetaFileHandle LoadMetaFileFromFile(const QString& path)
{
    QFile file(ToLocalPath(path));
    return IsRegularFile(path) && file.open(QIODevice::ReadOnly) ? MetaFileFromBits(file.readAll()) : nullptr;
}
