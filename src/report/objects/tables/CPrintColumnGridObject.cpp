#include "report/objects/tables/CPrintColumnGridObject.h"

#include "report/objects/tables/CPrintColumnGrid.h"
#include "report/objects/tables/CPrintGridState.h"

CPrintColumnGridObject::CPrintColumnGridObject(CPrintObject* parent)
    : CPrintGridObject(std::make_unique<CPrintColumnGrid>(), std::make_unique<CPrintColumnGrid>(), parent)
{
}

std::unique_ptr<CPrintObjectState> CPrintColumnGridObject::CreateState()
{
    return std::make_unique<CPrintColumnGridState>();
}
