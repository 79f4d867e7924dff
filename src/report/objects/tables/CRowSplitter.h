#pragma once

#include "report/objects/tables/CPrintCell.h"
#include "report/objects/tables/CPrintGridDefinitionItem.h"
#include "report/objects/tables/CPrintGridPart.h"

class CPrintGridObject;

// What a row that goes over pages prints on one of them. It never changes, and can be gone on
// from any number of times, as layout does that goes back.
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
        // As the piece left them.
        CPrintVariableSnapshot variables;
    };

    // Of the pieces before and of this one.
    std::vector<Cut> cuts;
    // One for each column.
    std::vector<Cell> cells;
};

// Cuts the next piece off a row. A cell that can't be cut lies in the first.
class CRowSplitter
{
public:
    // The page's room is the height that is left. A forced piece needs no leave of the cells,
    // and takes all that is left of a cell of which nothing fits.
    CRowSplitter(CPrintGridObject& owner, const CPrintGridDefinitionItem& table, int row, const CPrintCellRequest& page, bool force);

    // Null when no piece fits.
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
