#pragma once

#include "grid/core/CGridBasic.h"

// What the grids of the program derive from.
class CGrid : public CGridBasic
{
    Q_OBJECT
public:
    ZN_OBJECT_CLASS(CGrid, CGridBasic)

    // What the grid may add to its size on a page, in pixels.
    virtual QSize GetContentSize(const CPrintContext* /*context*/) { return {0, 0}; }

protected:
    // A grid that only prints needs no frame.
    explicit CGrid(const QmWidgetBase* parent = nullptr, Hosting hosting = Hosting::InFrame) : CGridBasic(parent, hosting) {}
};
