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
    // The position among the cell's own rows and columns.
    int localRow = 0;
    int localColumn = 0;

    // Null until the table is measured.
    std::unique_ptr<CPrintCellContent> content;
    // minHeight is what the cell's definition asks for, and height is that or the content's height if it is more. Both
    // are in pixels.
    int minHeight = 0;
    int height = 0;
    // The width in which the content was laid out.
    int width = 0;
    // The variables as they were before the cell's objects were laid out. Cutting the cell starts from them again.
    CPrintVariableSnapshot variables;
};

// A table as it was built once from its columns, cells and data: every position with its
// content, and the sizes in pixels. It doesn't change afterwards; states and page items share it.
class CPrintGridDefinitionItem
{
public:
    // The limit for rows times columns, because a definition can ask for any number of them.
    static constexpr int MaxPositions = 250000;

    struct Column
    {
        CPrintColumn* column = nullptr;
        CRepetitionPtr repetition;
        std::vector<CPrintGridCell> cells;
    };

    // Gives the table's cells their positions and subtracts these from positionsLeft. Returns false, and places
    // nothing, when the table needs more positions than are left.
    [[nodiscard]] bool PlaceCells(CPrintCollection& table, CPrintOutput& output, bool headersAlways,
        int& positionsLeft);

    int GetRowCount() const { return headerRows + dataRows + footerRows; }
    int GetColumnCount() const { return static_cast<int>(columns.size()); }
    // Returns null for a position outside the table.
    const CPrintGridCell* Find(int row, int column) const;

    // The rows come in this order.
    int headerRows = 0;
    int dataRows = 0;
    int footerRows = 0;
    std::vector<Column> columns;
    std::vector<int> rowHeights;
    std::vector<int> columnWidths;
    // True for each row into which a merged cell reaches from above.
    std::vector<bool> joinedRows;
};
