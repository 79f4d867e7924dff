#pragma once

#include "grid/axes/GridIndexes.h"

class CGridGeometry;

// A move of the current cell, as a key asks for it.
struct CGridMoveRequest
{
    // `columns` and `rows` hold a number of steps or one of these values.
    static constexpr int ToFirst = GridIndex::First;
    static constexpr int ToLast = GridIndex::Last;
    static constexpr int PageForward = GridIndex::ToEnd;
    static constexpr int PageBack = GridIndex::NotSet;
    // With Columns, a step past the last column goes on in the next row. With Rows, a step past the last row goes on in
    // the next column.
    enum class Wrap { None, Columns, Rows };

    bool IsPaging() const;
    // Returns the selectable cell that the steps lead to. Columns and rows of size 0 are skipped.
    CGridCell Resolve(const CGridGeometry& grid, CGridCell from) const;

    int columns = 0;
    int rows = 0;
    bool extend = false;
    Wrap wrap = Wrap::Columns;
};
