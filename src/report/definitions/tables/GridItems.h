#pragma once

#include "report/definitions/items/CCollection.h"
#include "report/definitions/tables/CPrintDocumentGrid.h"
#include "report/definitions/tables/GridProperty.h"

// The items that give a table its shape; those of its cells are in CellItems.h.

class CPrintDocumentGrid::CPrintGrid : public CCollection
{
public:
    enum Flag : unsigned {
        GridLines = 1,
        PrintHeadersAlways = 2,
        DefaultInnerMargin = 4,
        AutoRepeat = 8,
        ColumnWise = 16,
        PrintBottomPageCell = 32,
        PrintRightPageCell = 64,
    };

    CPrintGrid();

    void SetProperty(int id, const QCString& value, CPrintDocumentFile& document) override;
    std::unique_ptr<CPrintObject> CreatePrintObject(CInstantiateContext& context) override;
    void ConfigureObject(CPrintObject& object, CPrintDocumentFile& document) override;

    unsigned flags = GridLines | DefaultInnerMargin | AutoRepeat | ColumnWise;
    CDimensionalText minHeight;
    CDimensionalText minWidth;
    // The property Repeat. Each edge is the number of columns or rows on that side that every page repeats.
    QRect repeat;
};

class CPrintDocumentGrid::CColumn : public CCollection
{
public:
    CColumn() : CCollection(GridItemType::Column) {}

    void SetProperty(int id, const QCString& value, CPrintDocumentFile& document) override;
    std::unique_ptr<CPrintObject> CreatePrintObject(CInstantiateContext& context) override;
    void ConfigureObject(CPrintObject& object, CPrintDocumentFile& document) override;

    CDimensionalText minWidth{7, MeasureUnit::Characters};
    CDimensionalText maxWidth;
    bool fitsPageMargin = false;
};

class CPrintDocumentGrid::CBlock : public CItem
{
public:
    CBlock() : CItem(GridItemType::Block) {}

    void SetProperty(int id, const QCString& value, CPrintDocumentFile& document) override;
    std::unique_ptr<CPrintObject> CreatePrintObject(CInstantiateContext& context) override;
    void ConfigureObject(CPrintObject& object, CPrintDocumentFile& document) override;

    int firstRow = -1;
    int secondRow = -1;
    int columnCount = 1;
};
