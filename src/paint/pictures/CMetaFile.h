#pragma once

#include <QByteArray>
#include <QString>

#include <memory>

// What is known of a metafile: its format and the size of its frame. Its drawing is never read.
struct CMetaFile
{
    enum class Format { Enhanced, Placeable, Plain };

    // In hundredths of a millimetre. The edges are 32-bit numbers, so their distance needs more.
    struct FrameSize
    {
        qint64 width = 0;
        qint64 height = 0;
    };

    Format format = Format::Enhanced;
    // A plain metafile may tell no size; then it is 0 by 0.
    FrameSize frame;
};

using CMetaFileHandle = std::shared_ptr<const CMetaFile>;

// Null when it can't be read or isn't a metafile.
CMetaFileHandle LoadMetaFileFromFile(const QString& path);
CMetaFileHandle MetaFileFromBits(const QByteArray& data);
// The exclusive or of the first ten 16-bit words of a placeable file.
quint16 PlaceableChecksum(const QByteArray& header);
