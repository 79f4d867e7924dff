#pragma once

#include "report/objects/states/CPrintObjectState.h"
#include "report/objects/tables/CPrintGridPart.h"

class CPrintGridDefinitionItem;

// How far a grid has come. It holds all that the next page needs, so restoring a copy of it is enough to go back.
class CPrintGridState : public CPrintObjectState
{
public:
    void CopyFrom(const CPrintObjectBaseState& other) override;
    std::unique_ptr<CPrintObjectBaseState> CreateEmpty() const override { return std::make_unique<CPrintGridState>(); }
    void Reset() override;
    void ResetForPage() override;
    void SetUnformatted() override;

    // Goes back to before the first row, but keeps the table that has been built.
    void Rewind();

    // The part on the last page that the grid was placed on; empty before the first.
    CPrintGridPart part;
    bool hasMoreColumns = false;
    bool hasMoreRows = false;
    // The grid has waited for a new page once. It begins on that page whether it fits or not.
    bool hasWaited = false;
    // The grid turned out to have no rows or no columns between the fixed ones. This stays known when the layout goes
    // back, for the objects above the grid that ask whether it is empty.
    bool hasNoData = false;
    // The grid has been printed whole and now comes again on each page, so it no longer counts as new content.
    bool isRepeating = false;

protected:
    virtual void Clear();
};

class CPrintColumnGridState : public CPrintGridState
{
public:
    void CopyFrom(const CPrintObjectBaseState& other) override;
    std::unique_ptr<CPrintObjectBaseState> CreateEmpty() const override
    {
        return std::make_unique<CPrintColumnGridState>();
    }

    // Null until the table is built. Layout that goes back to before that builds it again, so
    // that the variables of its cells come out right.
    std::shared_ptr<const CPrintGridDefinitionItem> definition;

protected:
    void Clear() override;
};
