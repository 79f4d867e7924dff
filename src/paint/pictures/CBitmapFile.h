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
    // The format is recognised from the file's contents, not from its name.
    [[nodiscard]] bool LoadFile(const QString& path);
    [[nodiscard]] bool LoadFromDevice(QIODevice* device) { return load(device, "BMP"); }
    [[nodiscard]] bool SaveFile(const QString& path) const;
    // Draws the whole picture, scaled to fill the rectangle.
    void Draw(QmPainter& painter, const QRect& rect) const;
};
