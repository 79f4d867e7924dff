#pragma once

#include "expression/nodes/CExpression.h"

#include <vector>

class CPrintBaseParam;
class CPrintObject;

// A walk over the repetitions of a collection.
class CPrintCollectionEnumParam
{
public:
    virtual ~CPrintCollectionEnumParam() = default;

    virtual void Reset() = 0;
    // Returns the state store of the next repetition; null at the end.
    virtual CPrintBaseParam* Next(int step = 1) = 0;
    // Removes the repetition that Next returned last.
    virtual void RemoveCurrent() = 0;
};

// The numeric directions compare runs of digits in texts as numbers, so that "a9" comes before "a10".
enum class SortDirection { Ascending, Descending, AscendingNumeric, DescendingNumeric };

struct CPrintSortKey
{
    CExpressionHolder expression;
    SortDirection direction = SortDirection::Ascending;
};

// The order of a collection's repetitions: the property Order.
struct CPrintSortDescriptor
{
    void Bind(CPrintObject* positioned) { object = positioned; }
    void AddKey(CExpressionHolder expression, SortDirection direction)
    {
        keys.push_back({std::move(expression), direction});
    }

    // The collection whose repetitions are sorted.
    CPrintObject* object = nullptr;
    std::vector<CPrintSortKey> keys;
};
