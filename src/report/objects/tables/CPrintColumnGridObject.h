#pragma once

#include "report/objects/tables/CPrintGridObject.h"

// What the kind Grid of a definition makes.
class CPrintColumnGridObject : public CPrintGridObject
{
public:
    explicit CPrintColumnGridObject(CPrintObject* parent);

    PrintObjectType GetObjectType() const override { return PrintObjectType::ColumnGrid; }
    std::unique_ptr<CPrintObjectState> CreateState() override;
};
