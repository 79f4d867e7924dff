#pragma once

#include "grid/axes/GridIndexes.h"
#include "grid/cells/CCellValue.h"

#include <vector>

// A block of cells on the clipboard, with their types and texts but without their look.
//
// The format is little-endian. It begins with four 32-bit numbers: the version (2), the text encoding (2 for UTF-16, 1
// for Latin-1), the number of columns and the number of rows. Then comes one byte for every cell, column by column. A
// byte of 1 is followed by the cell's record, its text and its info text; both texts end in a zero. Version 1 lacks the
// encoding and is always Latin-1.
struct CGridCellBlock
{
    struct Entry
    {
        // The place counts from the block's top left corner.
        CGridCell place;
        CCellValue::Record record;
        QString text;
        QString infoText;
    };

    int columns = 0;
    int rows = 0;
    // The entries run column by column. A cell that couldn't be read has no entry.
    std::vector<Entry> entries;
};

QByteArray WriteGridCells(const CGridCellBlock& block);
// Returns nothing for a later version or a senseless header. When the data break off, it returns the cells before the
// break.
std::optional<CGridCellBlock> ReadGridCells(const QByteArray& bytes);
