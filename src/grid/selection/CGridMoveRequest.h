#pragma once

#include "grid/axes/GridIndexes.h"

class CGridGeometry;

// A move of the current cell, as a key asks for it.
struct CGridMoveRequest
{
    // Steps, besides numbers of columns or rows.
    static constexpr int ToFirst = GridIndex::First;
    static constexpr int ToLast = GridIndex::Last;
    static constexpr int PageForward = GridIndex::ToEnd;
    static constexpr int PageBack = GridIndex::NotSet;
    // Steps past the last column go on in the next row, or past the last row in the next column.
    enum class Wrap { None, Columns, Rows };

    bool IsPaging() const;
    // Where the steps lead among the selectable cells. Columns and rows of size 0 don't count.
    CGridCell Resolve(const CGridGeometry& grid, CGridCell from) const;

    int columns = 0;
    int rows = 0;
    bool extend = false;
    Wrap wrap = Wrap::Columns;
};
