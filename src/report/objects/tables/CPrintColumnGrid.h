#pragma once

#include "report/objects/tables/CPrintGrid.h"

class CPrintGridDefinitionItem;

// The grid of a table that a definition describes by its columns. What it builds from them for
// a repetition lies in its owner's state, a CPrintColumnGridState.
class CPrintColumnGrid : public CPrintGrid
{
    Q_OBJECT
public:
    ZN_OBJECT_CLASS(CPrintColumnGrid, CPrintGrid)

    explicit CPrintColumnGrid(const QmWidgetBase* parent = nullptr) : CPrintGrid(parent) {}

    int GetColumnCount() const override;
    int GetRowCount() const override;
    bool GetCellValue(CCellValue& value, int row, int column, CellParts parts) override;
    // The height of those rows of the selected state's part that may grow to fill the page.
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
    CPrintRowPiecePtr FitNextRow(int row, const CPrintRowPiece* before, int height, bool force, CPrintOutput& output) override;
    void PaintItem(CPrintOutput& output, const CPrintRenderDataGrid& data) override;

protected:
    CGridInterRect GetRepeatedCounts() const override;
    std::unique_ptr<CPrintRenderDataGrid> CreateEmptyRenderData() const override;

private:
    std::shared_ptr<const CPrintGridDefinitionItem> Build(CPrintOutput& output, const QSize& room);
    // The positions that may still be made. Tables in cells draw on those of the outermost.
    int& BeginWork();
    bool CanFitToPage(int row) const;
    // Gives the value the share that the painted part has of it.
    void GetPaintedValue(CCellValue& value, int row, int column, CellParts parts) const;
    // The place is that of the value in the painted part.
    void TakeLinesFromOtherPages(CCellValue& value, const QPoint& place) const;

    std::shared_ptr<const CPrintGridDefinitionItem> m_current;
    int m_positionsLeft = 0;
    bool m_columnWise = true;
    bool m_showsDebugMarks = false;
};
