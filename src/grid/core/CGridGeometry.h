#pragma once

#include "grid/axes/CDistances.h"
#include "grid/axes/CGridColumnOrder.h"
#include "grid/core/GridFlags.h"
#include "paint/styles/CFontElement.h"

#include <QRect>

// The lowest layer of a grid: how many rows and columns it has, in which order, how large
// they are and where they lie. It knows no widget, so that a grid that prints can use all of
// it on the thread that lays out pages. One thread at a time.
class CGridGeometry
{
public:
    // Where the rectangle of a range ends: before its last column and row, or behind them.
    enum class RangeEnd { Excluded, Included };

    virtual ~CGridGeometry() = default;
    Q_DISABLE_COPY(CGridGeometry)

    virtual int GetColumnCount() const = 0;
    virtual int GetRowCount() const = 0;
    // GridIndex::NotSet asks in general.
    virtual int GetColumnCountForRow(int /*row*/) const { return GetColumnCount(); }
    virtual int GetRowCountForColumn(int /*column*/) const { return GetRowCount(); }
    CGridInterRect GetAllCells() const { return {0, 0, GetColumnCount() - 1, GetRowCount() - 1}; }
    bool HasCell(CGridCell cell) const;

    bool HasOption(GridOption option) const { return m_options.testFlag(option); }
    void SetOption(GridOption option, bool on = true) { m_options.setFlag(option, on); }
    bool HasState(GridState state) const { return m_states.testFlag(state); }
    void SetState(GridState state, bool on = true) { m_states.setFlag(state, on); }
    bool HasPrintFlag(GridPrintFlag flag) const { return m_printFlags.testFlag(flag); }
    void SetPrintFlag(GridPrintFlag flag, bool on = true) { m_printFlags.setFlag(flag, on); }
    bool IsPrinting() const { return HasState(GridState::Printing); }

    ZentaGrid::CDistances& GetColumnAxis() { return m_columns; }
    ZentaGrid::CDistances& GetRowAxis() { return m_rows; }
    const ZentaGrid::CDistances& GetColumnAxis() const { return m_columns; }
    const ZentaGrid::CDistances& GetRowAxis() const { return m_rows; }

    // Between the three kinds of index. A header stays a header.
    virtual int ColumnToSource(int column) const { return m_order.ToSource(column); }
    virtual int SourceToColumn(int source) const { return m_order.ToColumn(source); }
    virtual int RowToSource(int row) const { return row; }
    virtual int SourceToRow(int source) const { return source; }
    CGridCell DataToSource(CGridCell cell) const;
    CGridCell SourceToData(CGridCell source) const;
    CGridCell DataToScreen(CGridCell cell) const { return {m_columns.DataToScreenIndex(cell.column), m_rows.DataToScreenIndex(cell.row)}; }
    CGridCell ScreenToData(CGridCell screen) const { return {m_columns.ScreenToDataIndex(screen.column), m_rows.ScreenToDataIndex(screen.row)}; }

    // Screen indexes; the column comes to stand before the other one, and keeps its width.
    virtual void MoveColumn(int from, int to);
    void SetColumnOrderEntry(int source, int column);
    void ClearColumnOrderMap();
    const CGridColumnOrder& GetColumnOrder() const { return m_order; }

    // For a source index, or GridIndex::Header, Default or All. They return the former size.
    virtual CUnitValue SetColumnWidth(const CUnitValue& width, int index);
    virtual CUnitValue SetRowHeight(const CUnitValue& height, int index);
    virtual void ResetColumnWidths();
    virtual void ResetRowHeights();
    // Gives every item the size that was set for its source.
    void ApplyStoredSizes(GridAxes axes);
    CUnitValue GetRowSize(int screenRow) const { return m_rows.GetMeasure(m_rows.ScreenToDataIndex(screenRow)); }
    int GetRowSizeIn(int screenRow, MeasureUnit unit) const { return GetRowSizeInData(m_rows.ScreenToDataIndex(screenRow), unit); }
    int GetRowSizeInData(int row, MeasureUnit unit) const;

    void SetHeaders(bool headerColumn, bool headerRow);
    bool HasHeaderColumn() const { return m_columns.IsHeaderShown(); }
    bool HasHeaderRow() const { return m_rows.IsHeaderShown(); }
    // Leading columns, leading rows, trailing columns, trailing rows.
    CGridInterRect GetFixedCounts() const { return {m_columns.GetLeading(), m_rows.GetLeading(), m_columns.GetTrailing(), m_rows.GetTrailing()}; }
    void SetFixedCounts(const CGridInterRect& counts);
    void SetLeadingColumns(int count) { SetFixedCount(&CGridInterRect::left, count); }
    void SetHeaderRows(int count) { SetFixedCount(&CGridInterRect::top, count); }
    void SetTrailingColumns(int count) { SetFixedCount(&CGridInterRect::right, count); }
    void SetFooterRows(int count) { SetFixedCount(&CGridInterRect::bottom, count); }

    // What is shown between the fixed items; the ends are excluded.
    CGridInterRect GetShownRange() const { return {m_columns.GetFirst(), m_rows.GetFirst(), m_columns.GetLast(), m_rows.GetLast()}; }
    void SetShownRange(const CGridInterRect& range);
    void ResetShownRange() { SetShownRange({0, 0, GridIndex::ToEnd, GridIndex::ToEnd}); }
    CGridCell GetShownOrigin() const { return {m_columns.GetFirstShown(), m_rows.GetFirstShown()}; }
    // The nearest cell that is shown; screen indexes both ways.
    CGridCell ClampToScrollRange(CGridCell screen) const;
    // With a loose clamp, a cell may stay to the right of the shown columns and above the shown rows.
    void SetLooseClamp(bool on) { m_isClampLoose = on; }
    // The cells that the current one may be; GridIndex::Last stands for the last.
    void SetSelectableStart(const CGridInterRect& limits) { m_limits = limits; }
    CGridInterRect GetSelectableCells() const { return m_limits.Intersected(GetAllCells()); }

    // Of all that has no font of its own; characters and lines are measured in it.
    const CFontElementPtr& GetFontElement() const { return m_font; }
    void SetFontElement(const CFontElementPtr& element);
    virtual void ResetFont();
    // The grid's font on the screen, on a painter's device, or on that of a page.
    CMetricsContext MakeMetricsContext(const QmPainter* painter = nullptr) const;
    CMetricsContext MakeMetricsContext(const CPrintContext& page) const;

    // Measures the font for the cell margins and for the axes that aren't frozen. Null
    // measures the screen, unless that was the last thing measured.
    void UpdateMetrics(const CMetricsContext* context);
    bool AreAxesMeasured() const { return m_columns.IsMeasured() && m_rows.IsMeasured(); }
    // Counts, sizes and positions anew. UpdateAxes leaves frozen sizes alone.
    void RecalculateAxes(GridAxes axes, const CMetricsContext& context);
    void RecalculateAxesOnScreen(GridAxes axes) { RecalculateAxes(axes, MakeMetricsContext()); }
    void UpdateAxes(GridAxes axes, const CMetricsContext& context);
    // UpdateAxes for the screen, and a redraw.
    void Recalculate(GridAxes axes = GridAxis::Both);

    // In pixels, to the left and right and above and below the text of every cell.
    QSize GetCellMargins() const { return m_margins; }
    int GetFontHeight() const { return m_fontHeight; }
    // On: the margins follow the font, as at first. Off: there are none.
    void SetDefaultInnerMargin(bool on);

    // The top left corner, by data indexes.
    QPoint GetCellPosition(CGridCell cell) const;
    // Of a range of data indexes.
    QRect RedrawCells(const CGridInterRect& range, RangeEnd end) const;
    // From the header to behind the last column and row that is shown.
    QRect GetContentRect() const;
    // By screen indexes; the inner one lies within the cell margins.
    QRect GetCellRect(const CGridInterRect& screen, RangeEnd end = RangeEnd::Included) const;
    QRect GetCellRect(CGridCell screen) const { return GetCellRect(CGridInterRect::Of(screen)); }
    QRect GetCellInnerRect(CGridCell screen) const;
    QRect GetCheckBoxRect(const QRect& innerRect) const;
    // Screen indexes, which may lie behind the last item. The range ends with the cell at the
    // first pixel behind the rectangle.
    CGridCell CellFromPoint(const QPoint& point) const;
    CGridInterRect CellsFromRect(const QRect& rect) const;

    // Between x and y and "along the columns" and "along the rows", both ways.
    QPoint Oriented(const QPoint& point) const { return HasOption(GridOption::SwappedAxes) ? point.transposed() : point; }
    QSize Oriented(const QSize& size) const { return HasOption(GridOption::SwappedAxes) ? size.transposed() : size; }

protected:
    CGridGeometry();

    // Horizontal stands for the columns.
    virtual void OnItemCountChanged(Qt::Orientation) {}
    virtual void OnSizeChanged(Qt::Orientation, int /*screenIndex*/) {}

    // What the layer with the widget gives and does. Neither is asked while the grid prints.
    virtual QSize GetViewSize() const = 0;
    virtual void OnGeometryChanged() = 0;

private:
    friend class ZentaGrid::CDistances;
    enum class Metrics { None, OfScreen, OfDevice };

    template<class Action> void ForAxes(GridAxes axes, Action action);
    int SourceToData(const ZentaGrid::CDistances& axis, int source) const;
    CUnitValue SetSize(ZentaGrid::CDistances& axis, const CUnitValue& size, int index);
    void AfterSizeChange(ZentaGrid::CDistances& axis, int index);
    void AfterOrderChange();
    void SetFixedCount(int CGridInterRect::*side, int count);

    GridOptions m_options = GridOption::EnterMovesDown | GridOption::Extra;
    GridStates m_states = GridState::KeepCurrentInView;
    GridPrintFlags m_printFlags;
    ZentaGrid::CDistances m_columns{this, Qt::Horizontal};
    ZentaGrid::CDistances m_rows{this, Qt::Vertical};
    CGridColumnOrder m_order;
    CGridInterRect m_limits{0, 0, GridIndex::Last, GridIndex::Last};

    CFontElementPtr m_font;
    Metrics m_metrics = Metrics::None;
    QSize m_margins{0, 0};
    int m_fontHeight = 0;
    bool m_isRecalculating = false;
    bool m_isClampLoose = false;
};
