#pragma once

// Base of every object that an expression can hold as a value: entities of the
// agenda, report objects, page set-ups, bitmaps.
class CExpressionTypedRoot
{
public:
    virtual ~CExpressionTypedRoot() = default;
};
