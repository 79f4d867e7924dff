#pragma once

#include "report/objects/base/CPrintObject.h"

// The kind Block, which stands between the cells of a column. While its condition fails, the cells behind it are left
// out, up to the next block.
class CPrintBlock : public CPrintObject
{
public:
    explicit CPrintBlock(CPrintObject* parent) : CPrintObject(parent) { SetExtentFlag(PrintExtent::RepeatIfAny); }

    PrintObjectType GetObjectType() const override { return PrintObjectType::Block; }

    // The properties Columns and Rows are stored but have no effect.
    int columnCount = 1;
    int firstRow = 0;
    int secondRow = 0;
};
