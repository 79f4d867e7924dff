#pragma once

#include "paint/pictures/CBitmapFile.h"
#include "report/objects/base/CPrintObject.h"

// An image that is loaded with the definition and stretched into the object's rectangle.
class CPrintBitmap : public CPrintObject
{
public:
    using CPrintObject::CPrintObject;

    // When loading fails, the object paints only its frame.
    bool LoadImage(const QString& path) { return m_image.LoadFile(path); }
    const CBitmapFile& GetImage() const { return m_image; }
    QSize GetImageSize() const { return m_image.size(); }
    // A pixel counts as a hundredth of a millimetre.
    QSize GetImageSizeInUnit(MeasureUnit unit, const QmPainter* painter) const;

    PrintObjectType GetObjectType() const override { return PrintObjectType::Bitmap; }
    void Paint(CPrintOutput& output, const CPrintPageItem* item) override;

private:
    CBitmapFile m_image;
};
