#include "report/objects/shapes/CPrintBitmap.h"

#include "paint/measures/ConvertUnits.h"
#include "report/objects/base/CPrintOutput.h"
#include "report/output/pages/CPrintPageItem.h"

QSize CPrintBitmap::GetImageSizeInUnit(MeasureUnit unit, const QmPainter* painter) const
{
    const QSize size = GetImageSize();
    if (size.isEmpty())
        return size;
    return {ConvertUnitsForPainter(size.width(), MeasureUnit::HundredthMillimetres, unit, painter, Qt::Horizontal),
        ConvertUnitsForPainter(size.height(), MeasureUnit::HundredthMillimetres, unit, painter, Qt::Vertical)};
}

void CPrintBitmap::Paint(CPrintOutput& output, const CPrintPageItem* item)
{
    CPrintObject::Paint(output, item);
    if (output.painter && !output.IsMeasuring())
        m_image.Draw(*output.painter, GetPrintRect(output, item ? item->GetRenderData() : nullptr));
}
