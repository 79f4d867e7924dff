#pragma once

#include "report/objects/base/CPrintObject.h"

// Stands between the cells of a column: those behind it, up to the next block, are left out
// while its condition fails.
class CPrintBlock : public CPrintObject
{
public:
    explicit CPrintBlock(CPrintObject* parent) : CPrintObject(parent) { SetExtentFlag(PrintExtent::RepeatIfAny); }

    PrintObjectType GetObjectType() const override { return PrintObjectType::Block; }

    // As the definition gives them; they don't change the table.
    int columnCount = 1;
    int firstRow = 0;
    int secondRow = 0;
};
