#include "report/objects/tables/CPrintGridState.h"

void CPrintGridState::CopyFrom(const CPrintObjectBaseState& other)
{
    CPrintObjectState::CopyFrom(other);
    const auto& grid = static_cast<const CPrintGridState&>(other);
    part = grid.part;
    hasMoreColumns = grid.hasMoreColumns;
    hasMoreRows = grid.hasMoreRows;
    hasWaited = grid.hasWaited;
    isRepeating = grid.isRepeating;
}

void CPrintGridState::Reset()
{
    CPrintObjectState::Reset();
    Clear();
}

void CPrintGridState::ResetForPage()
{
    CPrintObjectState::ResetForPage();
    Clear();
}

void CPrintGridState::SetUnformatted()
{
    Restart();
    Clear();
}

void CPrintGridState::Rewind()
{
    part = {};
    hasMoreColumns = hasMoreRows = hasWaited = false;
}

void CPrintGridState::Clear()
{
    Rewind();
    hasNoData = isRepeating = false;
}

void CPrintColumnGridState::CopyFrom(const CPrintObjectBaseState& other)
{
    CPrintGridState::CopyFrom(other);
    definition = static_cast<const CPrintColumnGridState&>(other).definition;
}

void CPrintColumnGridState::Clear()
{
    CPrintGridState::Clear();
    definition.reset();
}
