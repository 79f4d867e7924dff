#pragma once

#include "report/objects/states/CPrintObjectState.h"
#include "report/objects/tables/CPrintGridPart.h"

class CPrintGridDefinitionItem;

// How far a grid has come. It holds all that the next page needs, so that going back to a copy
// of it takes nothing else.
class CPrintGridState : public CPrintObjectState
{
public:
    void CopyFrom(const CPrintObjectBaseState& other) override;
    std::unique_ptr<CPrintObjectBaseState> CreateEmpty() const override { return std::make_unique<CPrintGridState>(); }
    void Reset() override;
    void ResetForPage() override;
    void SetUnformatted() override;

    // Back to before the first row; the grid isn't built anew.
    void Rewind();

    // Of the last page that it was on; empty before the first.
    CPrintGridPart part;
    bool hasMoreColumns = false;
    bool hasMoreRows = false;
    // It left a page to others; the next one takes it, whether it fits or not.
    bool hasWaited = false;
    // It turned out to have no rows or no columns between the fixed ones. This stays known when
    // layout goes back, for the objects above the grid that ask whether it is empty.
    bool hasNoData = false;
    // It was printed whole; from now on it only accompanies what is new.
    bool isRepeating = false;

protected:
    virtual void Clear();
};

class CPrintColumnGridState : public CPrintGridState
{
public:
    void CopyFrom(const CPrintObjectBaseState& other) override;
    std::unique_ptr<CPrintObjectBaseState> CreateEmpty() const override { return std::make_unique<CPrintColumnGridState>(); }

    // Null until the table is built. Layout that goes back to before that builds it again, so
    // that the variables of its cells come out right.
    std::shared_ptr<const CPrintGridDefinitionItem> definition;

protected:
    void Clear() override;
};
