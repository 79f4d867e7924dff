#pragma once

#include "grid/axes/GridIndexes.h"

#include <QSize>

#include <memory>
#include <vector>

// What a row that goes over pages prints on one of them. The grid that cuts the row derives from this to add its cells.
struct CPrintRowPiece
{
    virtual ~CPrintRowPiece() = default;

    // The number of this piece within its row, from 1.
    int number = 1;
    int height = 0;
    bool isLast = false;
};
using CPrintRowPiecePtr = std::shared_ptr<const CPrintRowPiece>;

// A row or a column of a grid as it lies on a page.
struct CPrintGridLine
{
    int index = 0;
    int pixels = 0;
    // The piece of a row that this page shows; null when it shows the whole row or column.
    CPrintRowPiecePtr piece;
    // True when the line has fewer pixels than it needs, so that its content is clipped.
    bool isCut = false;
};

// The rows or the columns that a page shows, fixed ones included, in ascending order. A "place" is a position in this
// list, and an "index" is a position in the whole table.
struct CPrintGridLines
{
    int GetCount() const { return static_cast<int>(lines.size()); }
    int GetPixels() const;
    // Both return the place of the line that has this index or covers this pixel; -1 when there is none.
    int FindIndex(int index) const;
    int FindPixel(int pixel) const;
    // Returns how many of the lines behind the place are covered by a cell with this span.
    int ClampSpan(int place, int span) const;

    std::vector<CPrintGridLine> lines;
    // The indexes of the data lines that the page shows, without the fixed ones; the end is excluded.
    int first = 0;
    int end = 0;
    // Set when the last data row isn't complete; the next page goes on behind this piece.
    CPrintRowPiecePtr openPiece;
};

// The part of a grid that one page shows. The memory that it takes doesn't depend on the size of the whole grid.
struct CPrintGridPart
{
    bool IsEmpty() const { return columns.lines.empty() || rows.lines.empty(); }
    QSize GetSize() const { return {columns.GetPixels(), rows.GetPixels()}; }
    CGridInterRect GetRange() const { return {columns.first, rows.first, columns.end, rows.end}; }

    CPrintGridLines columns;
    CPrintGridLines rows;
};
