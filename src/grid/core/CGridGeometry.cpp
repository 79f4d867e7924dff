#include "grid/core/CGridGeometry.h"

#include "paint/measures/CPrintContext.h"
#include "paint/styles/CFontElementPool.h"

#include <QScopedValueRollback>

using ZentaGrid::CDistances;

namespace {

int Behind(int index)
{
    return index == GridIndex::ToEnd ? index : index + 1;
}

// The fixed items count as shown.
int ClampToShown(const CDistances& axis, int screen)
{
    const int index = axis.ScreenToDataIndex(screen);
    if (axis.IsShown(index) && index >= 0 && index < axis.GetCount())
        return screen;
    return axis.DataToScreenIndex(std::max(std::min(index, axis.GetLast() - 1), axis.GetFirstShown()));
}

} // namespace

CGridGeometry::CGridGeometry() : m_font(GetDefaultFontElement())
{
    m_columns.SetItem(GridIndex::Default, {7, MeasureUnit::Characters});
    m_rows.SetItem(GridIndex::Default, {1, MeasureUnit::Characters});
}

template<class Action> void CGridGeometry::ForAxes(GridAxes axes, Action action)
{
    if (axes.testFlag(GridAxis::Columns))
        action(m_columns);
    if (axes.testFlag(GridAxis::Rows))
        action(m_rows);
}

bool CGridGeometry::HasCell(CGridCell cell) const
{
    return cell.column >= 0 && cell.row >= 0 && cell.column < GetColumnCountForRow(cell.row)
           && cell.row < GetRowCountForColumn(cell.column);
}

CGridCell CGridGeometry::DataToSource(CGridCell cell) const
{
    return {cell.column < 0 ? cell.column : ColumnToSource(cell.column),
        cell.row < 0 ? cell.row : RowToSource(cell.row)};
}

CGridCell CGridGeometry::SourceToData(CGridCell source) const
{
    return {SourceToData(m_columns, source.column), SourceToData(m_rows, source.row)};
}

int CGridGeometry::SourceToData(const CDistances& axis, int source) const
{
    return source < 0 ? source : &axis == &m_columns ? SourceToColumn(source) : SourceToRow(source);
}

void CGridGeometry::MoveColumn(int from, int to)
{
    const int column = m_columns.ScreenToDataIndex(from);
    const int before = std::min(m_columns.ScreenToDataIndex(to), GetColumnCount());
    if (column == before || column < 0 || before < 0 || column >= GetColumnCount())
        return;
    m_order.FillUpTo(std::max(column, before - 1));
    m_order.Move(column, before);
    AfterOrderChange();
}

void CGridGeometry::SetColumnOrderEntry(int source, int column)
{
    m_order.SetOrder(source, column);
    AfterOrderChange();
}

void CGridGeometry::ClearColumnOrderMap()
{
    m_order.Clear();
    AfterOrderChange();
}

void CGridGeometry::AfterOrderChange()
{
    m_columns.ClearItems();
    ApplyStoredSizes(GridAxis::Columns);
    SetState(GridState::LayoutChanged);
}

CUnitValue CGridGeometry::SetColumnWidth(const CUnitValue& width, int index)
{
    return SetSize(m_columns, width, index);
}

CUnitValue CGridGeometry::SetRowHeight(const CUnitValue& height, int index)
{
    return SetSize(m_rows, height, index);
}

CUnitValue CGridGeometry::SetSize(CDistances& axis, const CUnitValue& size, int index)
{
    CUnitValue former = axis.GetRealDistances().GetAt(index);
    if (index == GridIndex::Header)
        former = axis.GetHeaderMeasure();
    else if (!ZentaGrid::IsDistanceSet(former))
        former = axis.GetMeasure(GridIndex::Default);

    if (index == GridIndex::All) {
        axis.ClearAll();
        index = GridIndex::Default;
    }
    const int item = SourceToData(axis, index);
    if (index == GridIndex::Header || index == GridIndex::Default) {
        axis.SetItem(index, size);
    } else if (size.value != -1) {
        axis.GetRealDistances().SetAt(index, size);
        if (item >= 0 && item <= (&axis == &m_columns ? GetColumnCount() : GetRowCount()))
            axis.SetItem(item, size);
    }
    AfterSizeChange(axis, item);
    return former;
}

void CGridGeometry::AfterSizeChange(CDistances& axis, int index)
{
    if (axis.IsMeasured() && !axis.IsFrozen() && !axis.IsMeasuredForPrinting() && !IsPrinting()
        && !HasOption(GridOption::RedrawSuspended)) {
        axis.Recalculate(MakeMetricsContext());
        OnGeometryChanged();
    }
    OnSizeChanged(axis.GetDirection(), axis.DataToScreenIndex(index));
    SetState(GridState::LayoutChanged);
}

void CGridGeometry::ResetColumnWidths()
{
    m_columns.ResetSizes();
    m_columns.SetItem(GridIndex::Default, ZentaGrid::NoDistance);
    AfterSizeChange(m_columns, GridIndex::Default);
}

void CGridGeometry::ResetRowHeights()
{
    m_rows.ResetSizes();
    AfterSizeChange(m_rows, GridIndex::Default);
}

void CGridGeometry::ApplyStoredSizes(GridAxes axes)
{
    ForAxes(axes, [this](CDistances& axis) {
        axis.UpdateCount();
        const ZentaGrid::CRealDistances& stored = axis.GetRealDistances();
        for (int source = 0; source < stored.GetEnd(); ++source) {
            const int item = SourceToData(axis, source);
            if (ZentaGrid::IsDistanceSet(stored.GetAt(source)) && item >= 0 && item < axis.GetCount())
                axis.SetItem(item, stored.GetAt(source));
        }
    });
    Recalculate(axes);
    ForAxes(axes, [this](CDistances& axis) { OnSizeChanged(axis.GetDirection(), GridIndex::Default); });
}

int CGridGeometry::GetRowSizeInData(int row, MeasureUnit unit) const
{
    const CMetricsContext context = MakeMetricsContext();
    return static_cast<int>(m_rows.GetMeasure(row).ConvertToDeviceDouble(&context, unit, Qt::Vertical) + 0.5);
}

void CGridGeometry::SetHeaders(bool headerColumn, bool headerRow)
{
    m_columns.SetHeaderShown(headerColumn);
    m_rows.SetHeaderShown(headerRow);
    m_limits.left = m_limits.top = 0;
    if (AreAxesMeasured())
        Recalculate();
}

void CGridGeometry::SetFixedCounts(const CGridInterRect& counts)
{
    m_columns.SetFixedCounts(counts.left, counts.right);
    m_rows.SetFixedCounts(counts.top, counts.bottom);
    if (AreAxesMeasured())
        Recalculate();
}

void CGridGeometry::SetFixedCount(int CGridInterRect::*side, int count)
{
    CGridInterRect counts = GetFixedCounts();
    counts.*side = count;
    SetFixedCounts(counts);
}

void CGridGeometry::SetShownRange(const CGridInterRect& range)
{
    m_columns.SetRange(range.left, range.right);
    m_rows.SetRange(range.top, range.bottom);
    ForAxes(GridAxis::Both, [](CDistances& axis) { axis.UpdateShownRange(); });
}

CGridCell CGridGeometry::ClampToScrollRange(CGridCell screen) const
{
    const CGridCell clamped{ClampToShown(m_columns, screen.column), ClampToShown(m_rows, screen.row)};
    if (!m_isClampLoose)
        return clamped;
    return {std::max(screen.column, clamped.column), std::min(screen.row, clamped.row)};
}

void CGridGeometry::SetFontElement(const CFontElementPtr& element)
{
    m_font = element ? element : GetDefaultFontElement();
    const bool wasMeasured = m_metrics != Metrics::None;
    m_metrics = Metrics::None;
    if (wasMeasured)
        Recalculate();
}

void CGridGeometry::ResetFont()
{
    SetFontElement(nullptr);
}

CMetricsContext CGridGeometry::MakeMetricsContext(const QmPainter* painter) const
{
    CMetricsContext context(painter);
    if (const CFontPtr font = m_font->GetFont(context))
        context.SetFont(*font);
    return context;
}

CMetricsContext CGridGeometry::MakeMetricsContext(const CPrintContext& page) const
{
    const CFontPtr font = m_font->GetFont(page.painter);
    return CMetricsContext(&page, font ? QFont(*font) : QFont());
}

void CGridGeometry::UpdateMetrics(const CMetricsContext* context)
{
    if (!context && m_metrics == Metrics::OfScreen && AreAxesMeasured())
        return;
    const CMetricsContext used = context ? *context : MakeMetricsContext();
    m_metrics = used.GetMeasuringDevice() ? Metrics::OfDevice : Metrics::OfScreen;
    UpdateAxes(GridAxis::Both, used);

    const QFontMetrics font = used.MakeFontMetrics();
    m_fontHeight = font.height();
    if (!HasState(GridState::FixedMargins))
        m_margins = QSize(font.averageCharWidth() / 3, font.leading() != 0 ? font.leading() : font.height() / 16)
                        .expandedTo({1, 1});
}

void CGridGeometry::SetDefaultInnerMargin(bool on)
{
    SetState(GridState::FixedMargins, !on);
    m_margins = {0, 0};
    m_metrics = Metrics::None;
}

void CGridGeometry::RecalculateAxes(GridAxes axes, const CMetricsContext& context)
{
    ForAxes(axes, [&](CDistances& axis) {
        axis.MeasureFont(context);
        axis.UpdateShownRange();
    });
}

void CGridGeometry::UpdateAxes(GridAxes axes, const CMetricsContext& context)
{
    ForAxes(axes, [&](CDistances& axis) { axis.Recalculate(context); });
}

void CGridGeometry::Recalculate(GridAxes axes)
{
    // The screen's sizes would spoil those of the paper.
    if (m_isRecalculating || IsPrinting())
        return;
    if (HasOption(GridOption::RedrawSuspended)) {
        SetState(GridState::ScrollUpdatePending);
        return;
    }
    const QScopedValueRollback guard(m_isRecalculating, true);
    UpdateMetrics(nullptr);
    UpdateAxes(axes, MakeMetricsContext());
    OnGeometryChanged();
}

QPoint CGridGeometry::GetCellPosition(CGridCell cell) const
{
    return Oriented(QPoint(m_columns.GetPosition(cell.column), m_rows.GetPosition(cell.row)));
}

QRect CGridGeometry::GetCellRect(const CGridInterRect& screen, RangeEnd end) const
{
    const CGridCell behind =
        end == RangeEnd::Included ? CGridCell{Behind(screen.right), Behind(screen.bottom)} : screen.BottomRight();
    return {GetCellPosition(ScreenToData(screen.TopLeft())), GetCellPosition(ScreenToData(behind)) - QPoint(1, 1)};
}

QRect CGridGeometry::RedrawCells(const CGridInterRect& range, RangeEnd end) const
{
    const CGridCell behind =
        end == RangeEnd::Included ? CGridCell{Behind(range.right), Behind(range.bottom)} : range.BottomRight();
    return GetCellRect(CGridInterRect::Between(DataToScreen(range.TopLeft()), DataToScreen(behind)),
        RangeEnd::Excluded);
}

QRect CGridGeometry::GetContentRect() const
{
    return {QPoint(0, 0), GetCellPosition({GetColumnCount(), GetRowCount()}) - QPoint(1, 1)};
}

QRect CGridGeometry::GetCellInnerRect(CGridCell screen) const
{
    return GetCellRect(screen).adjusted(m_margins.width(), m_margins.height(), -m_margins.width(), -m_margins.height());
}

QRect CGridGeometry::GetCheckBoxRect(const QRect& innerRect) const
{
    const int side = std::min(innerRect.width(), innerRect.height() + m_margins.height());
    return {innerRect.topLeft(), QSize(side, side)};
}

CGridCell CGridGeometry::CellFromPoint(const QPoint& point) const
{
    const QPoint along = Oriented(point);
    return {m_columns.IndexFromPixel(along.x()), m_rows.IndexFromPixel(along.y())};
}

CGridInterRect CGridGeometry::CellsFromRect(const QRect& rect) const
{
    const QPoint behind(Behind(rect.right()), Behind(rect.bottom()));
    return CGridInterRect::Between(CellFromPoint(rect.topLeft()), CellFromPoint(behind));
}
