#pragma once

#include "report/objects/tables/CPrintCell.h"
#include "report/objects/tables/CPrintGridDefinitionItem.h"
#include "report/objects/tables/CPrintGridPart.h"

class CPrintGridObject;

// What a row that goes over pages prints on one of them. A piece never changes, so a layout that goes back can continue
// from the same piece any number of times.
struct CColumnGridRowPiece : CPrintRowPiece
{
    struct Cut
    {
        int room;
        int pageNumber;
        bool force;
    };
    struct Cell
    {
        CPrintCellPiece piece;
        // The values of the variables after this piece was laid out.
        CPrintVariableSnapshot variables;
    };

    // How each piece of the row up to this one was cut, so that the cuts can be replayed.
    std::vector<Cut> cuts;
    // One entry for each column of the table.
    std::vector<Cell> cells;
};

// Cuts the next piece off a table row that goes over pages. A cell that can't be cut lies whole in the first piece.
class CRowSplitter
{
public:
    // page.room gives the height that is left. With force, cells are cut even without AllowSplitCell, and a cell of
    // which nothing fits puts all that is left of it into this piece.
    CRowSplitter(CPrintGridObject& owner, const CPrintGridDefinitionItem& table, int row, const CPrintCellRequest& page,
        bool force);

    // Returns the piece that follows before, or the first piece for null; the result is null when no piece fits.
    std::shared_ptr<const CColumnGridRowPiece> Cut(const CColumnGridRowPiece* before);

private:
    using Cell = CColumnGridRowPiece::Cell;

    bool CanCut(const CPrintGridCell& entry) const;
    bool CanBegin() const;
    Cell CutCell(int column, const CColumnGridRowPiece* before, int room) const;
    Cell FormatPiece(const CPrintGridCell& entry, const Cell* before, CColumnGridRowPiece::Cut cut) const;
    int GetHeight(int column, const CPrintCellPiece& piece, bool isFirst) const;

    CPrintGridObject& m_owner;
    const CPrintGridDefinitionItem& m_table;
    const int m_row;
    const CPrintCellRequest& m_page;
    const bool m_force;
};
