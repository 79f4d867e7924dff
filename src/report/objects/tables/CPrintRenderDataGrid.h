#pragma once

#include "report/objects/base/CPrintRenderData.h"
#include "report/objects/tables/CPrintGridPart.h"

class CPrintGridDefinitionItem;
struct CPrintCellContent;

// The render data of a table: the rows and columns that one page shows.
class CPrintRenderDataGrid : public CPrintRenderDataObject
{
public:
    CPrintGridPart part;
};

class CPrintRenderDataColumnGrid : public CPrintRenderDataGrid
{
public:
    // Describes the cell under the point: its line in the definition, its name, and its row and column in the table.
    QCString GetTextAt(const QPoint& point) const override;
    void Accept(CActOnPageItem& visitor) const override;

    // What this page shows of a position; null when that is nothing.
    const CPrintCellContent* FindContent(const CPrintGridLine& row, const CPrintGridLine& column) const;

    std::shared_ptr<const CPrintGridDefinitionItem> definition;
};
