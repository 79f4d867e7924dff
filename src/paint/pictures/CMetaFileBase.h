#pragma once

#include "paint/measures/CDimensionalValue.h"
#include "paint/pictures/CMetaFile.h"

// A metafile of a report definition and the place that it takes. It is measured, but never drawn.
class CMetaFileBase
{
public:
    virtual ~CMetaFileBase() = default;

    // When loading fails, the former picture is gone too.
    [[nodiscard]] bool LoadFile(const QString& path);
    void Unload() { m_picture.reset(); }
    const CMetaFileHandle& GetHandle() const { return m_picture; }

    // The size is 0 by 0 when no picture is loaded.
    CMetaFile::FrameSize GetFrameSize() const { return m_picture ? m_picture->frame : CMetaFile::FrameSize(); }
    // Returns the frame's size in the unit. A frame of more than ten metres is scaled down to that, in proportion.
    QSize GetNaturalSize(MeasureUnit unit, const QmPainter* painter) const;

    virtual void SetPlacement(const QRect& rect, MeasureUnit unit) { m_placement.SetFromRectWithUnit(rect, unit); }
    // Places the picture in the rectangle. A rectangle that is too small is first trimmed to the picture's proportions.
    void FitToRect(QRect rect, MeasureUnit unit, const QmPainter* painter);
    // Returns the placement, converted into the unit.
    virtual QRect GetTargetRect(const QmPainter* painter, MeasureUnit unit = MeasureUnit::Pixels) const;

private:
    CMetaFileHandle m_picture;
    CDimensionalRect m_placement;
};
