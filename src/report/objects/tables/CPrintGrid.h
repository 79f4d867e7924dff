#pragma once

#include "grid/core/CGrid.h"
#include "report/objects/base/PrintFlags.h"
#include "report/objects/tables/CPrintGridPart.h"

class CPrintGridObject;
class CPrintGridState;
class CPrintPageItem;
class CPrintRenderDataGrid;
struct CPrintFormatRequest;
struct CPrintOutput;

// A grid that is only printed, never shown. A CPrintGridObject has two of them. One tells the layout about the rows and
// columns, on the formatter's thread; the other paints the part that a page item holds, on the GUI thread. Both are
// made and freed on the GUI thread.
class CPrintGrid : public CGrid
{
    Q_OBJECT
public:
    ZN_OBJECT_CLASS(CPrintGrid, CGrid)

    // The owner frees the grid.
    void SetOwner(CPrintGridObject* owner) { m_owner = owner; }
    CPrintGridObject* GetOwner() const { return m_owner; }
    // When set, headers and footers are repeated on every page.
    void SetAutoRepeat(bool repeats) { m_autoRepeat = repeats; }
    bool IsAutoRepeat() const { return m_autoRepeat; }
    // When set, headers and footers are printed even if the table has no data.
    void SetPrintHeadersAlways(bool always) { m_printHeadersAlways = always; }
    bool PrintsHeadersAlways() const { return m_printHeadersAlways; }
    virtual void SetColumnWise(bool) {}

    // --- Layout

    // Makes the grid show the table of its owner's current repetition; false when the owner has no state.
    bool SelectState();
    virtual void SyncWithState(CPrintGridState&) {}
    // Calls SelectState, and measures the rows and columns for the given room. False when there is no table to print.
    virtual bool PrepareLayout(CPrintOutput& output, const QSize& room);
    virtual void DiscardLayout() {}
    virtual bool BeginPrinting(CPrintOutput&) { return true; }
    virtual unsigned GetAggregateFlags(AggregateOf) { return 0; }
    virtual int GetDataIndex(int /*axis*/) const { return GridIndex::NotSet; }

    // The columns and rows between those that are on every page; the ends are excluded.
    CGridInterRect GetDataRange() const;
    // True when the data range will hold a cell once the layout is prepared. No cell is filled to find that out.
    virtual bool WillHaveData(CPrintOutput& output);
    // Returns the rectangle of the range, whose ends are excluded, widened to include the fixed rows and columns.
    QRect GetPrintRangeRect(CGridInterRect range) const;
    virtual int GetItemPixels(Qt::Orientation direction, int index, const CPrintOutput& output) const;
    // True when a merged cell reaches into the row from above.
    virtual bool IsRowJoined(int /*row*/) const { return false; }
    // Returns the piece of a row that fits the height, going on behind the piece before; null when nothing fits. With
    // force, a row that has begun always gives a piece.
    virtual CPrintRowPiecePtr FitNextRow(int /*row*/, const CPrintRowPiece* /*before*/, int /*height*/, bool /*force*/,
        CPrintOutput&)
    {
        return nullptr;
    }
    // Makes the render data for the part of the table that lies on the current page.
    std::unique_ptr<CPrintRenderDataGrid> CreateRenderData(CPrintFormatRequest& request);

    // --- Painting

    // The render data must have been made by a grid of the same class.
    virtual void PaintItem(CPrintOutput& output, const CPrintRenderDataGrid& data);
    // While the grid paints, its axes hold only the page's part. These map an index there to one in the whole table.
    int ColumnToSource(int column) const override;
    int RowToSource(int row) const override;

protected:
    explicit CPrintGrid(const QmWidgetBase* parent = nullptr);

    // How many columns and rows every page repeats: left and top count the leading ones, right and bottom the trailing.
    virtual CGridInterRect GetRepeatedCounts() const { return GetFixedCounts(); }
    virtual std::unique_ptr<CPrintRenderDataGrid> CreateEmptyRenderData() const;
    // The render data that is being painted; null at any other time.
    const CPrintRenderDataGrid* GetPaintedData() const { return m_painted; }

private:
    CPrintGridObject* m_owner = nullptr;
    bool m_autoRepeat = true;
    bool m_printHeadersAlways = false;
    const CPrintRenderDataGrid* m_painted = nullptr;
};
