#pragma once

#include "grid/core/CGridBasic.h"

struct CGridCellBlock;

// Copies the first rectangle of a grid's selection, reading every cell once. An object serves a single copy.
class CGridCopy
{
public:
    explicit CGridCopy(CGridBasic& grid);

    // Puts the cells into the data, and their text too if there is any. Returns false when nothing is selected.
    bool CopyTo(QMimeData& data, GridLabels labels);

private:
    CGridCellBlock ReadBlock();
    QString GetLabel(CGridCell header);
    QString MakeText(const CGridCellBlock& block, GridLabels labels);
    QString GetEditedText() const;

    CGridBasic& m_grid;
    CGridInterRect m_range;
};
