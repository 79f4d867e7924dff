#pragma once

#include "report/objects/base/CPrintObject.h"

// The kind CellProperty: it gives a cell another look or other margins wherever its condition holds.
class CPrintCellProperty : public CPrintObject
{
public:
    enum Flag : unsigned { SetsMargins = 0x4, SetsLook = 0x8 };

    using CPrintObject::CPrintObject;

    PrintObjectType GetObjectType() const override { return PrintObjectType::CellProperty; }

    unsigned propertyFlags = 0;
};

using CPrintCellProperties = std::vector<std::unique_ptr<CPrintCellProperty>>;
