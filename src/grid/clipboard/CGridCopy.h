#pragma once

#include "grid/core/CGridBasic.h"

struct CGridCellBlock;

// One copy of the first rectangle of a grid's selection. Every cell is read once.
class CGridCopy
{
public:
    explicit CGridCopy(CGridBasic& grid);

    // As cells, and as text when there is any. False without a selection.
    bool CopyTo(QMimeData& data, GridLabels labels);

private:
    CGridCellBlock ReadBlock();
    QString GetLabel(CGridCell header);
    QString MakeText(const CGridCellBlock& block, GridLabels labels);
    QString GetEditedText() const;

    CGridBasic& m_grid;
    CGridInterRect m_range;
};
