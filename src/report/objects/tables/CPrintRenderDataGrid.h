#pragma once

#include "report/objects/base/CPrintRenderData.h"
#include "report/objects/tables/CPrintGridPart.h"

class CPrintGridDefinitionItem;
struct CPrintCellContent;

// A grid on one page.
class CPrintRenderDataGrid : public CPrintRenderDataObject
{
public:
    CPrintGridPart part;
};

class CPrintRenderDataColumnGrid : public CPrintRenderDataGrid
{
public:
    // The cell under the point, with its row and column in the table.
    QCString GetTextAt(const QPoint& point) const override;
    void Accept(CActOnPageItem& visitor) const override;

    // What this page shows of a position; null when that is nothing.
    const CPrintCellContent* FindContent(const CPrintGridLine& row, const CPrintGridLine& column) const;

    std::shared_ptr<const CPrintGridDefinitionItem> definition;
};
