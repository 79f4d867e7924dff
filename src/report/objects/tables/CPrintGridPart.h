#pragma once

#include "grid/axes/GridIndexes.h"

#include <QSize>

#include <memory>
#include <vector>

// What a row that goes over pages prints on one of them; the grid that cut it knows more.
struct CPrintRowPiece
{
    virtual ~CPrintRowPiece() = default;

    // Among the pieces of its row, from 1.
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
    // Null for all of it.
    CPrintRowPiecePtr piece;
    // It has fewer pixels than it needs.
    bool isCut = false;
};

// The rows or the columns that a page shows, fixed ones included; their indexes rise.
struct CPrintGridLines
{
    int GetCount() const { return static_cast<int>(lines.size()); }
    int GetPixels() const;
    // The place of the line, or -1.
    int FindIndex(int index) const;
    int FindPixel(int pixel) const;
    // How many of the lines behind a place lie within so many indexes of it.
    int ClampSpan(int place, int span) const;

    std::vector<CPrintGridLine> lines;
    // Of the range between the fixed lines; the end is excluded.
    int first = 0;
    int end = 0;
    // The range's last row goes on behind this piece.
    CPrintRowPiecePtr openPiece;
};

// The part of a grid that one page shows. Its size doesn't depend on that of the grid.
struct CPrintGridPart
{
    bool IsEmpty() const { return columns.lines.empty() || rows.lines.empty(); }
    QSize GetSize() const { return {columns.GetPixels(), rows.GetPixels()}; }
    CGridInterRect GetRange() const { return {columns.first, rows.first, columns.end, rows.end}; }

    CPrintGridLines columns;
    CPrintGridLines rows;
};
