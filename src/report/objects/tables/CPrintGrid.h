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

// A grid that prints and is never shown. A grid object has two: one tells the layout about its
// rows and columns, on the formatter's thread; the other paints the part of them that a page
// item holds, on the GUI thread. Both are made and freed there.
class CPrintGrid : public CGrid
{
    Q_OBJECT
public:
    ZN_OBJECT_CLASS(CPrintGrid, CGrid)

    // The owner frees the grid.
    void SetOwner(CPrintGridObject* owner) { m_owner = owner; }
    CPrintGridObject* GetOwner() const { return m_owner; }
    // Headers and footers are on every page.
    void SetAutoRepeat(bool repeats) { m_autoRepeat = repeats; }
    bool IsAutoRepeat() const { return m_autoRepeat; }
    // They are printed without data too.
    void SetPrintHeadersAlways(bool always) { m_printHeadersAlways = always; }
    bool PrintsHeadersAlways() const { return m_printHeadersAlways; }
    virtual void SetColumnWise(bool) {}

    // --- Layout

    // From now on it is the grid of its owner's current repetition; false without one.
    bool SelectState();
    virtual void SyncWithState(CPrintGridState&) {}
    // That, with its rows and columns measured for so much room.
    virtual bool PrepareLayout(CPrintOutput& output, const QSize& room);
    virtual void DiscardLayout() {}
    virtual bool BeginPrinting(CPrintOutput&) { return true; }
    virtual unsigned GetAggregateFlags(AggregateOf) { return 0; }
    virtual int GetDataIndex(int /*axis*/) const { return GridIndex::NotSet; }

    // The columns and rows between those that are on every page; the ends are excluded.
    CGridInterRect GetDataRange() const;
    // Whether that range holds a cell once the layout is prepared. No cell is filled for the answer.
    virtual bool WillHaveData(CPrintOutput& output);
    // From the first column and row of the range to before its last, widened to take in the fixed ones.
    QRect GetPrintRangeRect(CGridInterRect range) const;
    virtual int GetItemPixels(Qt::Orientation direction, int index, const CPrintOutput& output) const;
    // A merged cell reaches into the row from above.
    virtual bool IsRowJoined(int /*row*/) const { return false; }
    // The piece of a row that fits the height, behind one that it gave before; null when none
    // does. Forced, a row that has begun always gives one.
    virtual CPrintRowPiecePtr FitNextRow(int /*row*/, const CPrintRowPiece* /*before*/, int /*height*/, bool /*force*/, CPrintOutput&) { return nullptr; }
    // Of the selected state's part.
    std::unique_ptr<CPrintRenderDataGrid> CreateRenderData(CPrintFormatRequest& request);

    // --- Painting

    // Takes render data that a grid of its class made.
    virtual void PaintItem(CPrintOutput& output, const CPrintRenderDataGrid& data);
    // While it paints, its axes hold the part alone; the source is the whole grid.
    int ColumnToSource(int column) const override;
    int RowToSource(int row) const override;

protected:
    explicit CPrintGrid(const QmWidgetBase* parent = nullptr);

    // Leading columns and rows, trailing columns and rows.
    virtual CGridInterRect GetRepeatedCounts() const { return GetFixedCounts(); }
    virtual std::unique_ptr<CPrintRenderDataGrid> CreateEmptyRenderData() const;
    // Null outside painting.
    const CPrintRenderDataGrid* GetPaintedData() const { return m_painted; }

private:
    CPrintGridObject* m_owner = nullptr;
    bool m_autoRepeat = true;
    bool m_printHeadersAlways = false;
    const CPrintRenderDataGrid* m_painted = nullptr;
};
