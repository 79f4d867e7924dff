#include "paint/pictures/CMetaFileBase.h"

#include "paint/measures/ConvertUnits.h"

#include <algorithm>

bool CMetaFileBase::LoadFile(const QString& path)
{
    m_picture = LoadMetaFileFromFile(path);
    return m_picture != nullptr;
}

QSize CMetaFileBase::GetNaturalSize(MeasureUnit unit, const QmPainter* painter) const
{
    constexpr qint64 TenMetres = 1'000'000;
    const CMetaFile::FrameSize frame = GetFrameSize();
    const qint64 longest = std::max({qAbs(frame.width), qAbs(frame.height), TenMetres});
    const QSize size(int(frame.width * TenMetres / longest), int(frame.height * TenMetres / longest));
    return {ConvertUnitsForPainter(size.width(), MeasureUnit::HundredthMillimetres, unit, painter, Qt::Horizontal),
        ConvertUnitsForPainter(size.height(), MeasureUnit::HundredthMillimetres, unit, painter, Qt::Vertical)};
}

void CMetaFileBase::FitToRect(QRect rect, MeasureUnit unit, const QmPainter* painter)
{
    const QSize natural = GetNaturalSize(unit, painter);
    if (!natural.isEmpty() && (rect.width() < natural.width() || rect.height() < natural.height())) {
        const double scaleX = double(rect.width()) / natural.width();
        const double scaleY = double(rect.height()) / natural.height();
        if (scaleX < scaleY)
            rect.setHeight(static_cast<int>(natural.height() * scaleX));
        else
            rect.setWidth(static_cast<int>(natural.width() * scaleY));
    }
    SetPlacement(rect, unit);
}

QRect CMetaFileBase::GetTargetRect(const QmPainter* painter, MeasureUnit unit) const
{
    const MeasureUnit own = m_placement.values[CDimensionalRect::Left].unit;
    return ConvertRectUnits(m_placement.ToRect(), own, unit, painter);
}
