#pragma once

#include "report/objects/collections/CPrintCollection.h"

// A column of a table: its children are cells, repeats of cells, and blocks. It has no state;
// the table lays its cells out.
class CPrintColumn : public CPrintCollection
{
public:
    using CPrintCollection::CPrintCollection;

    PrintObjectType GetObjectType() const override { return PrintObjectType::Column; }
    bool IsContentObject() const override { return true; }
    void OnAttached() override {}

    CDimensionalValue minWidth;
    CDimensionalValue maxWidth;
    // When set, the column takes what the columns before it leave of the page's width.
    bool fitsPageMargin = false;
};
