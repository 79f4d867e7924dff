#include "paint/pictures/CMetaFile.h"

#include "paint/measures/ConvertUnits.h"
#include "paint/pictures/metafile/CRecordReader.h"
#include "paint/pictures/metafile/EnhancedPlayer.h"
#include "paint/pictures/metafile/WindowsPlayer.h"
#include "platform/files/LocalPath.h"
#include "platform/files/RegularFile.h"

#include <QFile>
#include <QPainter>

namespace {

constexpr int PlaceableHeaderSize = 22;
constexpr quint32 PlaceableKey = 0x9AC6CDD7;
constexpr int HimetricsPerInch = 2540;

int ToHimetric(int length, int unitsPerInch)
{
    return unitsPerInch > 0 ? MulDiv(length, HimetricsPerInch, unitsPerInch) : 0;
}

} // namespace

quint16 PlaceableChecksum(const QByteArray& header)
{
    CRecordReader words(header);
    quint16 sum = 0;
    for (int i = 0; i < 10; ++i)
        sum ^= words.Read<quint16>();
    return sum;
}

CMetaFileHandle MetaFileFromBits(const QByteArray& data)
{
    auto file = std::make_shared<CMetaFile>();
    if (const auto header = ReadEnhancedHeader(data)) {
        file->m_data = data;
        file->m_frameSize = header->frame.size();
        return file;
    }

    file->m_format = CMetaFile::Format::Windows;
    CRecordReader reader(data);
    if (reader.Read<quint32>() == PlaceableKey) {
        reader.Skip(2);
        const int left = reader.Read<qint16>();
        const int top = reader.Read<qint16>();
        const int right = reader.Read<qint16>();
        const int bottom = reader.Read<qint16>();
        const int unitsPerInch = reader.Read<quint16>();
        file->m_bounds = {left, top, right - left, bottom - top};
        file->m_frameSize = {ToHimetric(std::abs(right - left), unitsPerInch), ToHimetric(std::abs(bottom - top), unitsPerInch)};
        file->m_data = data.mid(PlaceableHeaderSize);
    } else {
        file->m_data = data;
    }

    const auto window = ReadWindowsBounds(file->m_data);
    if (!window)
        return nullptr;
    if (file->m_bounds.isEmpty())
        file->m_bounds = *window;
    if (file->m_frameSize.isEmpty()) {
        constexpr int ScreenDpi = 96;
        file->m_frameSize = {ToHimetric(std::abs(window->width()), ScreenDpi), ToHimetric(std::abs(window->height()), ScreenDpi)};
    }
    return file;
}

CMetaFileHandle LoadMetaFileFromFile(const QString& path)
{
    QFile file(ToLocalPath(path));
    return IsRegularFile(path) && file.open(QIODevice::ReadOnly) ? MetaFileFromBits(file.readAll()) : nullptr;
}

void CMetaFile::Play(QPainter& painter, const QRectF& target) const
{
    if (target.isEmpty())
        return;
    painter.save();
    if (m_format == Format::Enhanced)
        PlayEnhancedMetaFile(m_data, painter, target);
    else
        PlayWindowsMetaFile(m_data, m_bounds, painter, target);
    painter.restore();
}
