#pragma once

#include "grid/core/CGridBasic.h"

struct CGridCellBlock;

// Carries out a single paste. It starts at the top left cell of the selection and, when several cells are selected,
// stays within them. Copied cells may run on past a selection that is only one column wide or one row high.
class CGridPaste
{
public:
    CGridPaste(CGridBasic& grid, CGridBasic::PasteMode mode);

    // Null data stand for the clipboard.
    void PasteFrom(const QMimeData* data);

private:
    void InsertIntoEdit(const QMimeData* data);
    // Each returns false when the data aren't in its format.
    bool PasteCells(const QMimeData* data);
    bool PasteHtml(const QMimeData* data);
    bool PasteText(const QMimeData* data);
    // Returns false when the grid refuses a cell.
    bool PasteBlockAt(const CGridCellBlock& block, CGridCell origin);
    std::optional<CGridCell> FindTarget(CGridCell origin, CGridCell offset) const;

    CGridBasic& m_grid;
    const CGridBasic::PasteMode m_mode;
    CGridInterRect m_target;
    bool m_isTiling = false;
};
