#pragma once

#include <QByteArray>
#include <QRectF>
#include <QSize>

#include <memory>

class QPainter;

// A drawing recorded as the desktop's old drawing calls: an enhanced metafile, a placeable
// one or a plain old one. Immutable; any thread may play it.
class CMetaFile
{
public:
    enum class Format { Enhanced, Windows };

    Format GetFormat() const { return m_format; }
    // The frame in hundredths of a millimetre; a plain old metafile may tell none.
    QSize GetFrameSize() const { return m_frameSize; }

    // Scaled into the rectangle. Records that aren't known or are damaged are passed over;
    // the painter's state stays.
    void Play(QPainter& painter, const QRectF& target) const;

private:
    friend std::shared_ptr<const CMetaFile> MetaFileFromBits(const QByteArray& data);

    Format m_format = Format::Enhanced;
    // From the first header on; without the one of a placeable file.
    QByteArray m_data;
    QSize m_frameSize;
    // Of the recorded coordinates.
    QRect m_bounds;
};

using CMetaFileHandle = std::shared_ptr<const CMetaFile>;

// Null when it can't be read or isn't a metafile.
CMetaFileHandle LoadMetaFileFromFile(const QString& path);
CMetaFileHandle MetaFileFromBits(const QByteArray& data);
// The exclusive or of the first ten 16-bit words of a placeable file.
quint16 PlaceableChecksum(const QByteArray& header);
