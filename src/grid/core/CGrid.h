#pragma once

#include "grid/core/CGridBasic.h"

// The base class of the program's grids. docs/grid.md explains the layers below it.
class CGrid : public CGridBasic
{
    Q_OBJECT
public:
    ZN_OBJECT_CLASS(CGrid, CGridBasic)

    // Returns the pixels that the grid adds to its size on a page.
    virtual QSize GetContentSize(const CPrintContext* /*context*/) { return {0, 0}; }

protected:
    // A grid that only prints needs no frame.
    explicit CGrid(const QmWidgetBase* parent = nullptr, Hosting hosting = Hosting::InFrame)
        : CGridBasic(parent, hosting)
    {
    }
};
