#pragma once

#include "grid/core/CGridBasic.h"

struct CGridCellBlock;

// One paste into a grid: from the top left cell of the selection on, and within it when it is
// more than one cell. Whatever the data say, no cell outside that is touched.
class CGridPaste
{
public:
    CGridPaste(CGridBasic& grid, CGridBasic::PasteMode mode);

    // Null takes the clipboard.
    void PasteFrom(const QMimeData* data);

private:
    void InsertIntoEdit(const QMimeData* data);
    // They answer whether the data had that form.
    bool PasteCells(const QMimeData* data);
    bool PasteHtml(const QMimeData* data);
    bool PasteText(const QMimeData* data);
    // False when the grid refuses a cell.
    bool PasteBlockAt(const CGridCellBlock& block, CGridCell origin);
    std::optional<CGridCell> FindTarget(CGridCell origin, CGridCell offset) const;

    CGridBasic& m_grid;
    const CGridBasic::PasteMode m_mode;
    CGridInterRect m_target;
    bool m_isTiling = false;
};
