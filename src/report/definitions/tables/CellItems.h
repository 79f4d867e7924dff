#pragma once

#include "grid/axes/GridIndexes.h"
#include "report/definitions/items/CEdit.h"
#include "report/definitions/tables/CPrintDocumentGrid.h"
#include "report/definitions/tables/GridProperty.h"
#include "report/objects/tables/CPrintCellVariant.h"

struct CPrintCellAxis;

// What cells and their variants say in the same words about their size.
struct CCellSizeTexts
{
    // False for a property of another kind.
    bool SetProperty(int id, const QCString& value, const CDefinitionSource& source);
    // A length that isn't given is that of the other.
    CPrintCellSizing Resolve(const CDefinitionSource& source, const CPrintCellSizing& other) const;

    CDimensionalText minHeight;
    CDimensionalText maxHeight;
    CDimensionalText minWidth;
    CDimensionalText maxWidth;
    bool variableHeight = false;
    bool variableWidth = false;
    bool borderAroundAll = false;
    // One less than Columns and Rows.
    QPoint span{GridIndex::NotSet, GridIndex::NotSet};
};

// Outside a text cell it makes nothing.
class CPrintDocumentGrid::CCellVariant : public CEdit
{
public:
    // What it takes from its cell's default variant.
    enum Inherit : unsigned { Fields = 1, Format = 2, ExtraFields = 4 };

    CCellVariant() : CEdit(GridItemType::CellVariant) {}

    void SetProperty(int id, const QCString& value, CPrintDocumentFile& document) override;
    bool Instantiate(CInstantiateContext& context) override;
    // Takes a CPrintCellVariant.
    void ConfigureObject(CPrintObject& object, CPrintDocumentFile& document) override;
    void CreateTextFields(CPrintObject& object, CInstantiateContext& context) override;
    FieldKind GetFieldKind() const override { return FieldKind::Variant; }

    // The children's fields go into the variant; other variants and properties into its cell.
    void InstantiateContents(const CItems& items, CPrintCellVariant& variant, CInstantiateContext& context);

    CCellSizeTexts sizes;
    DrawTextFlags textFormat = CPrintCellVariant::DefaultTextFormat;
    unsigned inherits = 0;

private:
    DrawTextFlags GetAlignedFormat() const;
};

// Outside a cell it makes nothing.
class CPrintDocumentGrid::CCellProperty : public CItem
{
public:
    CCellProperty() : CItem(GridItemType::CellProperty) {}

    void SetProperty(int id, const QCString& value, CPrintDocumentFile& document) override;
    bool Instantiate(CInstantiateContext& context) override;
    void ConfigureObject(CPrintObject& object, CPrintDocumentFile& document) override;
    FieldKind GetFieldKind() const override { return FieldKind::CellProperty; }

    // Of CPrintCellProperty::Flag.
    unsigned flags = 0;
};

// It takes the properties of a variant too: they are those of its default variant.
class CPrintDocumentGrid::CCell : public CCollection
{
public:
    struct Axis
    {
        CPropertyText condition;
        CPropertyText order;
        QCString arrayIndices;
        int minCount = 1;
        int maxCount = -1;
    };

    explicit CCell(int type = GridItemType::Cell);

    void SetProperty(int id, const QCString& value, CPrintDocumentFile& document) override;
    void OnRead(CPrintDocumentFile& document) override;
    std::unique_ptr<CPrintObject> CreatePrintObject(CInstantiateContext& context) override;
    bool Instantiate(CInstantiateContext& context) override;
    // The document is a CPrintDocumentGrid.
    void ConfigureObject(CPrintObject& object, CPrintDocumentFile& document) override;

    Axis rows;
    Axis columns;
    CCellSizeTexts sizes;
    CCellLink link;
    bool joinsColumns = false;
    CCellVariant defaultVariant;

private:
    bool SetAxisProperty(int id, const QCString& value, CPrintDocumentFile& document);
    void ReadJoinDirection(const QString& value);
    void ReadLinkParams(const QCString& value, CPrintDocumentFile& document);
    // The first child decides; one of the other sort is reported.
    bool HoldsText(CPrintDocumentFile& document) const;
    void TakeColumnWidths();
    void ConfigureAxis(const Axis& axis, CPrintCellAxis& target, CPrintSortDescriptor* order, CPrintObject& cell, CPrintDocumentFile& document) const;
};

// A Header or a Footer; where it stands decides which.
class CPrintDocumentGrid::CColumnHeader : public CCell
{
public:
    CColumnHeader() : CCell(GridItemType::Header) {}
};
