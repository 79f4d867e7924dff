#pragma once

#include <algorithm>
#include <limits>

// A grid counts its rows and columns in three ways. A screen index is a place among what is
// shown: the fixed leading items, the shown range, the fixed trailing items. A data index is
// the grid's own number of an item. A source index is what the cell source is asked for,
// after the column order. Where nothing is said, an index is a data index.
namespace GridIndex {
constexpr int Header = -1;
constexpr int NotSet = std::numeric_limits<int>::min();
constexpr int ToEnd = std::numeric_limits<int>::max();
constexpr int First = NotSet + 1;
constexpr int Last = ToEnd - 1;
// Where a size is set, Default names the size of all items that have none of their own. All does the same, and drops
// the items' own sizes first.
constexpr int Default = NotSet;
constexpr int All = NotSet + 1;
}

struct CGridCell
{
    int column = GridIndex::NotSet;
    int row = GridIndex::NotSet;

    friend bool operator==(CGridCell a, CGridCell b) { return a.column == b.column && a.row == b.row; }
    friend bool operator!=(CGridCell a, CGridCell b) { return !(a == b); }
};

// A rectangle of cells, both ends included. Two uses differ: the shown range excludes its right and bottom ends, and
// the fixed counts keep the number of fixed items of each side here.
struct CGridInterRect
{
    int left = GridIndex::NotSet;
    int top = GridIndex::NotSet;
    int right = GridIndex::NotSet;
    int bottom = GridIndex::NotSet;

    static CGridInterRect Between(CGridCell a, CGridCell b) { return {a.column, a.row, b.column, b.row}; }
    static CGridInterRect Of(CGridCell cell) { return Between(cell, cell); }

    CGridCell TopLeft() const { return {left, top}; }
    CGridCell BottomRight() const { return {right, bottom}; }
    bool IsEmpty() const { return right < left || bottom < top; }
    bool IsOneCell() const { return left == right && top == bottom; }
    bool Contains(CGridCell cell) const
    {
        return cell.column >= left && cell.column <= right && cell.row >= top && cell.row <= bottom;
    }
    CGridInterRect Normalized() const
    {
        return {std::min(left, right), std::min(top, bottom), std::max(left, right), std::max(top, bottom)};
    }
    CGridInterRect Intersected(const CGridInterRect& other) const
    {
        return {std::max(left, other.left), std::max(top, other.top), std::min(right, other.right),
            std::min(bottom, other.bottom)};
    }

    friend bool operator==(const CGridInterRect& a, const CGridInterRect& b)
    {
        return a.TopLeft() == b.TopLeft() && a.BottomRight() == b.BottomRight();
    }
    friend bool operator!=(const CGridInterRect& a, const CGridInterRect& b) { return !(a == b); }
};
