#include "paint/pictures/CBitmapFile.h"

#include "paint/painter/QmPainter.h"
#include "platform/files/LocalPath.h"
#include "platform/files/RegularFile.h"

#include <QImageReader>

bool CBitmapFile::LoadFile(const QString& path)
{
    QImageReader reader(ToLocalPath(path));
    reader.setDecideFormatFromContent(true);
    QImage image = IsRegularFile(path) ? reader.read() : QImage();
    swap(image);
    return !isNull();
}

bool CBitmapFile::SaveFile(const QString& path) const
{
    return save(ToLocalPath(path), "BMP");
}

void CBitmapFile::Draw(QmPainter& painter, const QRect& rect) const
{
    painter.drawImage(rect, *this);
}
