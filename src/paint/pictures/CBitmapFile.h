#pragma once

#include <QImage>

class QmPainter;

class QmBitmap : public QImage
{
public:
    using QImage::QImage;
};

// A picture of a report definition.
class CBitmapFile : public QmBitmap
{
public:
    // The format is told by the contents.
    [[nodiscard]] bool LoadFile(const QString& path);
    [[nodiscard]] bool LoadFromDevice(QIODevice* device) { return load(device, "BMP"); }
    [[nodiscard]] bool SaveFile(const QString& path) const;
    // The whole picture, scaled into the rectangle.
    void Draw(QmPainter& painter, const QRect& rect) const;
};
