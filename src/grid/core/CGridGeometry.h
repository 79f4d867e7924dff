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
    // Tells whether the last column and row of a range belong to its rectangle.
    enum class RangeEnd { Excluded, Included };

    virtual ~CGridGeometry() = default;
    Q_DISABLE_COPY(CGridGeometry)

    virtual int GetColumnCount() const = 0;
    virtual int GetRowCount() const = 0;
    // A grid whose rows or columns differ in length overrides these. GridIndex::NotSet asks for the overall count.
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

    // These convert between data, source and screen indexes. A header's index stays as it is.
    virtual int ColumnToSource(int column) const { return m_order.ToSource(column); }
    virtual int SourceToColumn(int source) const { return m_order.ToColumn(source); }
    virtual int RowToSource(int row) const { return row; }
    virtual int SourceToRow(int source) const { return source; }
    CGridCell DataToSource(CGridCell cell) const;
    CGridCell SourceToData(CGridCell source) const;
    CGridCell DataToScreen(CGridCell cell) const
    {
        return {m_columns.DataToScreenIndex(cell.column), m_rows.DataToScreenIndex(cell.row)};
    }
    CGridCell ScreenToData(CGridCell screen) const
    {
        return {m_columns.ScreenToDataIndex(screen.column), m_rows.ScreenToDataIndex(screen.row)};
    }

    // Moves the column at screen index `from` in front of the column at `to`. The column keeps its width.
    virtual void MoveColumn(int from, int to);
    void SetColumnOrderEntry(int source, int column);
    void ClearColumnOrderMap();
    const CGridColumnOrder& GetColumnOrder() const { return m_order; }

    // The index is a source index, or GridIndex::Header, Default or All. These return the former size.
    virtual CUnitValue SetColumnWidth(const CUnitValue& width, int index);
    virtual CUnitValue SetRowHeight(const CUnitValue& height, int index);
    virtual void ResetColumnWidths();
    virtual void ResetRowHeights();
    // Gives every item the size that was set for its source.
    void ApplyStoredSizes(GridAxes axes);
    CUnitValue GetRowSize(int screenRow) const { return m_rows.GetMeasure(m_rows.ScreenToDataIndex(screenRow)); }
    int GetRowSizeIn(int screenRow, MeasureUnit unit) const
    {
        return GetRowSizeInData(m_rows.ScreenToDataIndex(screenRow), unit);
    }
    int GetRowSizeInData(int row, MeasureUnit unit) const;

    void SetHeaders(bool headerColumn, bool headerRow);
    bool HasHeaderColumn() const { return m_columns.IsHeaderShown(); }
    bool HasHeaderRow() const { return m_rows.IsHeaderShown(); }
    // Fixed items don't scroll. Left and top count the leading columns and rows, right and bottom the trailing ones.
    CGridInterRect GetFixedCounts() const
    {
        return {m_columns.GetLeading(), m_rows.GetLeading(), m_columns.GetTrailing(), m_rows.GetTrailing()};
    }
    void SetFixedCounts(const CGridInterRect& counts);
    void SetLeadingColumns(int count) { SetFixedCount(&CGridInterRect::left, count); }
    void SetHeaderRows(int count) { SetFixedCount(&CGridInterRect::top, count); }
    void SetTrailingColumns(int count) { SetFixedCount(&CGridInterRect::right, count); }
    void SetFooterRows(int count) { SetFixedCount(&CGridInterRect::bottom, count); }

    // Returns the range that is shown between the fixed items. Its right and bottom ends are excluded.
    CGridInterRect GetShownRange() const
    {
        return {m_columns.GetFirst(), m_rows.GetFirst(), m_columns.GetLast(), m_rows.GetLast()};
    }
    void SetShownRange(const CGridInterRect& range);
    void ResetShownRange() { SetShownRange({0, 0, GridIndex::ToEnd, GridIndex::ToEnd}); }
    CGridCell GetShownOrigin() const { return {m_columns.GetFirstShown(), m_rows.GetFirstShown()}; }
    // Returns the shown cell that is nearest to the given one. Both have screen indexes.
    CGridCell ClampToScrollRange(CGridCell screen) const;
    // With a loose clamp, ClampToScrollRange lets a cell stay right of the shown columns and above the shown rows.
    void SetLooseClamp(bool on) { m_isClampLoose = on; }
    // Limits the cells that can become current. GridIndex::Last stands for the last column or row.
    void SetSelectableStart(const CGridInterRect& limits) { m_limits = limits; }
    CGridInterRect GetSelectableCells() const { return m_limits.Intersected(GetAllCells()); }

    // The grid's font serves every cell without a font of its own, and measures the sizes that are given in characters.
    const CFontElementPtr& GetFontElement() const { return m_font; }
    void SetFontElement(const CFontElementPtr& element);
    virtual void ResetFont();
    // These make a context that measures in the grid's font: on the screen, on a painter's device, or on a page.
    CMetricsContext MakeMetricsContext(const QmPainter* painter = nullptr) const;
    CMetricsContext MakeMetricsContext(const CPrintContext& page) const;

    // Measures the font for the cell margins and for the axes that aren't frozen. A null context stands for the screen,
    // which isn't measured twice in a row.
    void UpdateMetrics(const CMetricsContext* context);
    bool AreAxesMeasured() const { return m_columns.IsMeasured() && m_rows.IsMeasured(); }
    // These compute counts, sizes and positions anew. Only UpdateAxes leaves frozen sizes alone.
    void RecalculateAxes(GridAxes axes, const CMetricsContext& context);
    void RecalculateAxesOnScreen(GridAxes axes) { RecalculateAxes(axes, MakeMetricsContext()); }
    void UpdateAxes(GridAxes axes, const CMetricsContext& context);
    // Updates the axes for the screen and repaints. It does nothing while the grid prints or redrawing is suspended.
    void Recalculate(GridAxes axes = GridAxis::Both);

    // Returns the margins around the text of every cell, in pixels.
    QSize GetCellMargins() const { return m_margins; }
    int GetFontHeight() const { return m_fontHeight; }
    // When on, which is the default, the margins follow the font. When off, cells have no margins.
    void SetDefaultInnerMargin(bool on);

    // Returns the top left corner of a cell, which is given by data indexes.
    QPoint GetCellPosition(CGridCell cell) const;
    // Returns the rectangle of a range of data indexes. Despite its name, it repaints nothing.
    QRect RedrawCells(const CGridInterRect& range, RangeEnd end) const;
    // Returns the rectangle that holds the headers and all shown columns and rows.
    QRect GetContentRect() const;
    // These take screen indexes. The inner rectangle lies within the cell margins.
    QRect GetCellRect(const CGridInterRect& screen, RangeEnd end = RangeEnd::Included) const;
    QRect GetCellRect(CGridCell screen) const { return GetCellRect(CGridInterRect::Of(screen)); }
    QRect GetCellInnerRect(CGridCell screen) const;
    QRect GetCheckBoxRect(const QRect& innerRect) const;
    // These return screen indexes, which may lie beyond the last item. The range includes the cell at the first pixel
    // beyond the rectangle.
    CGridCell CellFromPoint(const QPoint& point) const;
    CGridInterRect CellsFromRect(const QRect& rect) const;

    // These convert between (x, y) and (column direction, row direction), either way. The two differ with SwappedAxes.
    QPoint Oriented(const QPoint& point) const
    {
        return HasOption(GridOption::SwappedAxes) ? point.transposed() : point;
    }
    QSize Oriented(const QSize& size) const { return HasOption(GridOption::SwappedAxes) ? size.transposed() : size; }

protected:
    CGridGeometry();

    // In these notifications Qt::Horizontal stands for the columns and Qt::Vertical for the rows.
    virtual void OnItemCountChanged(Qt::Orientation) {}
    virtual void OnSizeChanged(Qt::Orientation, int /*screenIndex*/) {}

    // CGridView, the layer that has the widget, implements these. Neither is called while the grid prints.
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
