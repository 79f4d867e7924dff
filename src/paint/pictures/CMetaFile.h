#pragma once

#include <QByteArray>
#include <QString>

#include <memory>

// What is known of a metafile: its format and the size of its frame. Its drawing is never read.
struct CMetaFile
{
    enum class Format { Enhanced, Placeable, Plain };

    // The size is in hundredths of a millimetre. The edges are 32-bit numbers, so their distance needs 64 bits.
    struct FrameSize
    {
        qint64 width = 0;
        qint64 height = 0;
    };

    Format format = Format::Enhanced;
    // The frame is 0 by 0 for a plain metafile that gives no size.
    FrameSize frame;
};

using CMetaFileHandle = std::shared_ptr<const CMetaFile>;

// These return null when the data can't be read or are not a metafile.
CMetaFileHandle LoadMetaFileFromFile(const QString& path);
CMetaFileHandle MetaFileFromBits(const QByteArray& data);
// Returns the exclusive or of the first ten 16-bit words of a placeable metafile.
quint16 PlaceableChecksum(const QByteArray& header);
