#pragma once

#include "grid/axes/GridIndexes.h"
#include "report/objects/collections/CPrintCollection.h"
#include "report/objects/tables/GridWalk.h"

class CPrintGrid;
class CPrintGridState;
struct CPrintGridCell;
struct CPrintGridLines;

// A table in a report. A table that is too wide goes on to the right first, on pages that the first pass lays out, and
// only then goes on below.
class CPrintGridObject : public CPrintCollection
{
public:
    static constexpr unsigned DefaultExtentFlags =
        PrintExtent::DoSaveState | PrintExtent::AllowHorizontalBreak | PrintExtent::AllowVerticalBreak;

    // While it lives, expressions see one position of the table and the data of its repetition.
    class CellScope
    {
    public:
        CellScope(CPrintGridObject& grid, const CPrintGridCell& entry, CGridCell position, CPrintOutput& output);
        ~CellScope() { m_grid.m_filledCell.reset(); }
        Q_DISABLE_COPY(CellScope)

    private:
        CPrintGridObject& m_grid;
        const CRepetitionScope m_repetition;
    };

    // Both grids must be of the same class, and neither may be null.
    CPrintGridObject(std::unique_ptr<CPrintGrid> paintGrid, std::unique_ptr<CPrintGrid> formatGrid,
        CPrintObject* parent);
    ~CPrintGridObject() override;

    CPrintGrid& GetPaintGrid() const { return *m_paintGrid; }
    CPrintGrid& GetFormatGrid() const { return *m_formatGrid; }
    CPrintGridState* GetGridState(bool create = true);
    // The position that is being filled or drawn; (0, 0) at any other time.
    CGridCell GetCurrentCell() const;

    PrintObjectType GetObjectType() const override { return PrintObjectType::Grid; }
    bool IsObjectType(PrintObjectType type) const override
    {
        return type == PrintObjectType::Grid || CPrintCollection::IsObjectType(type);
    }
    bool IsContentObject() const override { return true; }
    unsigned GetAggregateFlags(AggregateOf whom) override;
    int GetDataIndex(int axis) override;

    std::unique_ptr<CPrintObjectState> CreateState() override;
    // The table's own state holds all that going back needs, so these skip the children, of which there may be
    // thousands.
    void SaveState(const CPrintBackupStateID& id, bool allRepetitions) override
    {
        CPrintObject::SaveState(id, allRepetitions);
    }
    void RestoreState(const CPrintBackupStateID& id, bool keepCurrent) override
    {
        CPrintObject::RestoreState(id, keepCurrent);
    }
    void DiscardState(const CPrintBackupStateID& id) override { CPrintObject::DiscardState(id); }
    void ResetStates() override;
    void DiscardFormatting() override;
    void MarkUnformatted() override;
    bool IsEmpty() override;
    void LookAhead(CPrintOutput& output) override;

    void Initialize(CPrintOutput&) override {}
    bool BeginPrinting(CPrintOutput& output) override;
    bool Format(CPrintFormatRequest& request) override;
    void BeginFormat(CPrintFormatRequest& request) override;
    bool PrepareLayout(CPrintFormatRequest& request) override;
    bool PlaceOnPage(CPrintOutput& output) override;
    std::unique_ptr<CPrintRenderData> CreateRenderData(CPrintFormatRequest& request) override;
    bool IsFormatComplete(CPrintOutput& output, bool doneAnswer) override;
    bool IsFinished(CPrintOutput& output) override;
    bool IsConditionMet(CPrintOutput& output) override;
    QSize GetContentSize(CPrintOutput& output) override;

    void Paint(CPrintOutput& output, const CPrintPageItem* item) override;
    void PrintObject(CPrintOutput& output) override;

    // The least size of the table's rectangle; the rows and columns don't grow with it.
    CDimensionalValue minWidth;
    CDimensionalValue minHeight;

private:
    // What the grid still has to print when a page reaches it.
    enum class Remainder { WholeGrid, MoreRows, WholeGridAgain, Nothing };
    // Tells whether rows can be placed in the free area, and why not.
    enum class Readiness { Ready, NoRoom, NothingToPrint };
    // Where the next rows go. With ThisPage they stay here even if they have to be cut off.
    enum class PageChoice { ThisPage, ThisPageIfItFits, NextPage };

    bool MeasureAll(CPrintOutput& output, CPrintGridState& state);
    bool ContinueToRight(CPrintOutput& output, CPrintGridState& state);
    bool ContinueBelow(CPrintFormatRequest& request, CPrintGridState& state);
    Remainder GetRemainder(const CPrintGridState& state) const;
    bool PlaceRows(CPrintFormatRequest& request, CPrintGridState& state);
    // Builds the table if that hasn't been done, and notes in the state whether it has data.
    Readiness PrepareRows(CPrintOutput& output, CPrintGridState& state);
    PageChoice ChoosePage(const CPrintOutput& output, const CPrintGridState& state);
    // True when the conditions let the table begin on this page. Sets the status either way.
    bool MayBegin(CPrintFormatRequest& request, CPrintGridState& state);
    bool PlaceOnGrid(CPrintOutput& output, CPrintGridState& state, bool mustStay);
    std::optional<CPrintGridLines> Cut(Qt::Orientation direction, const CPrintGridLines* before, CPrintOutput& output,
        bool mustStay);
    QSize GetRoom(const CPrintOutput& output) const;
    void SetContinuation(CPrintGridState& state) const;
    QSize ApplyMinimumSize(const QSize& size, const CPrintOutput& output) const;
    void PaintData(CPrintOutput& output, const CPrintRenderData& data);

    const std::unique_ptr<CPrintGrid> m_paintGrid;
    const std::unique_ptr<CPrintGrid> m_formatGrid;
    std::optional<CGridCell> m_filledCell;
};
