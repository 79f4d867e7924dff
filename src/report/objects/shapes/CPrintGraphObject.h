#pragma once

#include "report/objects/base/CPrintObject.h"

// A rectangle, a line or an arrow: nothing but the frame that its attributes describe.
class CPrintGraphObject : public CPrintObject
{
public:
    explicit CPrintGraphObject(CPrintObject* parent) : CPrintObject(parent)
    {
        SetExtentFlags(PrintExtent::RepeatIfAny);
    }

    PrintObjectType GetObjectType() const override { return PrintObjectType::Bitmap; }
    bool IsContentObject() const override { return true; }
};
