#pragma once

class CExpressionTypedRoot;
class CPrintObject;

// The options of a CPrintObject::FindData query. The document holds the options that its parsers use.
struct CPrintParentInfo
{
    enum Flag : unsigned {
        // Asks for the item that a data source is currently at.
        CurrentItem = 1,
        HasValue = 2,
        // The parents aren't asked.
        OnlyHere = 4,
    };

    // The axis of a cell, or the number that an expression gave.
    int value = 0;
    unsigned flags = CurrentItem;
};

// The result of CPrintObject::FindData. Both pointers stay valid as long as the tree of print objects.
struct CPrintFoundData
{
    // Passing this as the kind finds the nearest repeat over data, whatever its items are.
    static constexpr int RepeatKind = 0x7ffffffe;

    explicit operator bool() const { return address != nullptr; }

    // The variable in which the data source keeps its current item; its content changes with each repetition.
    CExpressionTypedRoot** address = nullptr;
    // The object that provides the data.
    CPrintObject* object = nullptr;
};
