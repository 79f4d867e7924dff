#pragma once

#include "paint/measures/CDimensionalValue.h"
#include "paint/pictures/CMetaFile.h"

// A metafile picture of a report definition and the place that it takes.
class CMetaFileBase
{
public:
    virtual ~CMetaFileBase() = default;

    // On failure the former picture is gone too.
    [[nodiscard]] bool LoadFile(const QString& path);
    const CMetaFileHandle& GetHandle() const { return m_picture; }

    // In hundredths of a millimetre, or in the unit; 0 by 0 without a picture.
    QSize GetFrameSize() const { return m_picture ? m_picture->GetFrameSize() : QSize(0, 0); }
    QSize GetNaturalSize(MeasureUnit unit, const QmPainter* painter) const;

    virtual void SetPlacement(const QRect& rect, MeasureUnit unit) { m_placement.SetFromRectWithUnit(rect, unit); }
    // Keeps the proportions; a picture is never enlarged.
    void FitToRect(QRect rect, MeasureUnit unit, const QmPainter* painter);
    // The placement in the unit.
    virtual QRect GetTargetRect(const QmPainter* painter, MeasureUnit unit = MeasureUnit::Pixels) const;

    void Paint(QmPainter& painter, const QRect& rect) const;

private:
    CMetaFileHandle m_picture;
    CDimensionalRect m_placement;
};
