#pragma once

#include "grid/axes/GridIndexes.h"
#include "grid/cells/CCellValue.h"

#include <vector>

// A block of cells on the clipboard, with their types and texts but without their look.
//
// In bytes, little-endian: the version 2, the text encoding (2 UTF-16, 1 Latin-1), the numbers of
// columns and rows, each 32 bits; then, column by column, a byte for every cell, which when it
// is 1 is followed by the cell's record, its text and its info text, each with a terminator.
// Version 1 has no encoding word, and Latin-1.
struct CGridCellBlock
{
    struct Entry
    {
        // From the block's top left corner.
        CGridCell place;
        CCellValue::Record record;
        QString text;
        QString infoText;
    };

    int columns = 0;
    int rows = 0;
    // Column by column; cells that weren't selected have none.
    std::vector<Entry> entries;
};

QByteArray WriteGridCells(const CGridCellBlock& block);
// None for a later version or a header that makes no sense. Of data that break off, the cells
// before the break.
std::optional<CGridCellBlock> ReadGridCells(const QByteArray& bytes);
