#include "grid/input/CGridBorderResize.h"

#include "grid/core/CGridGeometry.h"

using ZentaGrid::CDistances;

namespace {

constexpr int Tolerance = 5;

// Returns the screen index of the item before the nearest border, or nothing when no border is near.
std::optional<int> FindBorder(const CDistances& axis, int pixel)
{
    const int screen = axis.IndexFromPixel(pixel);
    const int fromStart = pixel - axis.GetPosition(axis.ScreenToDataIndex(screen));
    const int toEnd = axis.GetPosition(axis.ScreenToDataIndex(screen + 1)) - pixel;
    const int before = fromStart < toEnd ? screen - 1 : screen;
    if (std::min(fromStart, toEnd) > Tolerance || before < (axis.IsHeaderShown() ? GridIndex::Header : 0)
        || before >= axis.GetScreenCount())
        return {};
    return before;
}

// An item's border can be grabbed only in the header. The header's own border can be grabbed anywhere along it.
std::optional<int> FindDraggable(const CDistances& axis, int pixel, const CDistances& across, int pixelAcross)
{
    const int screenAcross = across.IndexFromPixel(pixelAcross);
    const auto before =
        across.IsHeaderShown() && screenAcross <= across.GetScreenCount() ? FindBorder(axis, pixel) : std::nullopt;
    if (!before || (screenAcross != GridIndex::Header && *before != GridIndex::Header))
        return {};
    return axis.ScreenToDataIndex(*before);
}

const CDistances& GetAxis(const CGridGeometry& grid, Qt::Orientation axis)
{
    return axis == Qt::Horizontal ? grid.GetColumnAxis() : grid.GetRowAxis();
}

} // namespace

std::optional<CGridBorderResize::Border> CGridBorderResize::HitTestBorder(const QPoint& point) const
{
    const QPoint along = m_grid.Oriented(point);
    if (const auto column = FindDraggable(m_grid.GetColumnAxis(), along.x(), m_grid.GetRowAxis(), along.y()))
        return Border{Qt::Horizontal, *column};
    if (const auto row = FindDraggable(m_grid.GetRowAxis(), along.y(), m_grid.GetColumnAxis(), along.x()))
        return Border{Qt::Vertical, *row};
    return {};
}

int CGridBorderResize::GetOffset(const QPoint& point) const
{
    const QPoint along = m_grid.Oriented(point);
    return (m_border->axis == Qt::Horizontal ? along.x() : along.y())
           - GetAxis(m_grid, m_border->axis).GetPosition(m_border->index);
}

bool CGridBorderResize::StartBorderResize(const QPoint& point)
{
    m_border = HitTestBorder(point);
    if (m_border)
        m_grip = GetOffset(point) - GetAxis(m_grid, m_border->axis).GetItemSize(m_border->index);
    return IsRunning();
}

bool CGridBorderResize::TrackBorderResize(const QPoint& point)
{
    if (!m_border || GetOffset(point) < 0)
        return false;
    const CUnitValue size{std::max(GetOffset(point) - m_grip, 1), MeasureUnit::Pixels};
    if (size.value == GetAxis(m_grid, m_border->axis).GetItemSize(m_border->index))
        return false;
    const CGridCell source = m_grid.DataToSource({m_border->index, m_border->index});
    if (m_border->axis == Qt::Horizontal)
        m_grid.SetColumnWidth(size, source.column);
    else
        m_grid.SetRowHeight(size, source.row);
    return true;
}
