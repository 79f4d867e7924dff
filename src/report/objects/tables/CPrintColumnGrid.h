#pragma once

#include "report/objects/tables/CPrintGrid.h"

class CPrintGridDefinitionItem;

// The grid of a table that a definition describes column by column. The table that it builds for a repetition is kept
// in its owner's state, a CPrintColumnGridState.
class CPrintColumnGrid : public CPrintGrid
{
    Q_OBJECT
public:
    ZN_OBJECT_CLASS(CPrintColumnGrid, CPrintGrid)

    explicit CPrintColumnGrid(const QmWidgetBase* parent = nullptr) : CPrintGrid(parent) {}

    int GetColumnCount() const override;
    int GetRowCount() const override;
    bool GetCellValue(CCellValue& value, int row, int column, CellParts parts) override;
    // Returns the total height of the rows on the current page that may grow to fill the page; the width is 0.
    QSize GetContentSize(const CPrintContext* context) override;

    void SetColumnWise(bool columnWise) override { m_columnWise = columnWise; }
    void SyncWithState(CPrintGridState& state) override;
    bool PrepareLayout(CPrintOutput& output, const QSize& room) override;
    void DiscardLayout() override { m_current.reset(); }
    bool BeginPrinting(CPrintOutput& output) override;
    unsigned GetAggregateFlags(AggregateOf whom) override;
    bool WillHaveData(CPrintOutput& output) override;
    int GetItemPixels(Qt::Orientation direction, int index, const CPrintOutput& output) const override;
    bool IsRowJoined(int row) const override;
    CPrintRowPiecePtr FitNextRow(int row, const CPrintRowPiece* before, int height, bool force,
        CPrintOutput& output) override;
    void PaintItem(CPrintOutput& output, const CPrintRenderDataGrid& data) override;

protected:
    CGridInterRect GetRepeatedCounts() const override;
    std::unique_ptr<CPrintRenderDataGrid> CreateEmptyRenderData() const override;

private:
    std::shared_ptr<const CPrintGridDefinitionItem> Build(CPrintOutput& output, const QSize& room);
    // Returns the counter of the table positions that may still be made. The outermost table resets it, and the tables
    // in its cells share it.
    int& BeginWork();
    bool CanFitToPage(int row) const;
    // Fills in what the page that is being painted shows of this position.
    void GetPaintedValue(CCellValue& value, int row, int column, CellParts parts) const;
    // Adds the borders that the cell shares with neighbours on other pages. The place counts within the painted part.
    void TakeLinesFromOtherPages(CCellValue& value, const QPoint& place) const;

    std::shared_ptr<const CPrintGridDefinitionItem> m_current;
    int m_positionsLeft = 0;
    bool m_columnWise = true;
    bool m_showsDebugMarks = false;
};
