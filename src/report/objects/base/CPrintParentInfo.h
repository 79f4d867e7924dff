#pragma once

class CExpressionTypedRoot;
class CPrintObject;

// How CPrintObject::FindData is to look. A document keeps the one that its parsers ask with.
struct CPrintParentInfo
{
    enum Flag : unsigned {
        // The item that a data source is at.
        CurrentItem = 1,
        HasValue = 2,
        // The parents aren't asked.
        OnlyHere = 4,
    };

    // The axis of a cell, or the number that an expression gave.
    int value = 0;
    unsigned flags = CurrentItem;
};

// What FindData found. Both live as long as the tree of print objects.
struct CPrintFoundData
{
    // The kind that stands for the nearest repeat over data itself.
    static constexpr int RepeatKind = 0x7ffffffe;

    explicit operator bool() const { return address != nullptr; }

    // The variable that names the current item, from repetition to repetition.
    CExpressionTypedRoot** address = nullptr;
    // Who answered.
    CPrintObject* object = nullptr;
};
