#pragma once

#include "report/objects/tables/CPrintGridObject.h"

// The print object for the kind Grid: a table that is described by its columns.
class CPrintColumnGridObject : public CPrintGridObject
{
public:
    explicit CPrintColumnGridObject(CPrintObject* parent);

    PrintObjectType GetObjectType() const override { return PrintObjectType::ColumnGrid; }
    std::unique_ptr<CPrintObjectState> CreateState() override;
};
