#pragma once

#include "grid/axes/GridIndexes.h"
#include "report/objects/code/CPrintObjectVariables.h"
#include "report/objects/tables/CPrintCellContent.h"
#include "report/objects/tables/GridWalk.h"

#include <vector>

// One position of a table.
struct CPrintGridCell
{
    // Null for a position that no cell takes.
    CPrintCell* cell = nullptr;
    CRepetitionPtr repetition;
    // Among the cell's own rows and columns.
    int localRow = 0;
    int localColumn = 0;

    // Null until the table is measured.
    std::unique_ptr<CPrintCellContent> content;
    // In pixels: what its definition asks for, and that or its content, whichever is higher.
    int minHeight = 0;
    int height = 0;
    // What its content was laid out in.
    int width = 0;
    // The variables as they were before its objects were laid out, for cutting them.
    CPrintVariableSnapshot variables;
};

// A table as it was built once from its columns, cells and data: every position with its
// content, and the sizes in pixels. It doesn't change afterwards; states and page items share it.
class CPrintGridDefinitionItem
{
public:
    // A definition can ask for any count.
    static constexpr int MaxPositions = 250000;

    struct Column
    {
        CPrintColumn* column = nullptr;
        CRepetitionPtr repetition;
        std::vector<CPrintGridCell> cells;
    };

    // Gives the table's cells their places. False, and no places, when not so many positions are left.
    [[nodiscard]] bool PlaceCells(CPrintCollection& table, CPrintOutput& output, bool headersAlways, int& positionsLeft);

    int GetRowCount() const { return headerRows + dataRows + footerRows; }
    int GetColumnCount() const { return static_cast<int>(columns.size()); }
    // Null outside the table.
    const CPrintGridCell* Find(int row, int column) const;

    // The rows come in this order.
    int headerRows = 0;
    int dataRows = 0;
    int footerRows = 0;
    std::vector<Column> columns;
    std::vector<int> rowHeights;
    std::vector<int> columnWidths;
    // For each row: a merged cell reaches into it from above.
    std::vector<bool> joinedRows;
};
