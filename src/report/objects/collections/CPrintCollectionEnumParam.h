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
    // Null at the end.
    virtual CPrintBaseParam* Next(int step = 1) = 0;
    // The one that Next gave last.
    virtual void RemoveCurrent() = 0;
};

// The numeric ones compare the digits in texts as numbers.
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
    void AddKey(CExpressionHolder expression, SortDirection direction) { keys.push_back({std::move(expression), direction}); }

    // Is moved to a repetition before the keys are evaluated.
    CPrintObject* object = nullptr;
    std::vector<CPrintSortKey> keys;
};
