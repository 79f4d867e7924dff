#pragma once

#include "grid/axes/GridIndexes.h"
#include "report/definitions/items/CEdit.h"
#include "report/definitions/tables/CPrintDocumentGrid.h"
#include "report/definitions/tables/GridProperty.h"
#include "report/objects/tables/CPrintCellVariant.h"

struct CPrintCellAxis;

// The size properties that cells and their variants have in common.
struct CCellSizeTexts
{
    // Returns false for a property that isn't about the size.
    bool SetProperty(int id, const QCString& value, const CDefinitionSource& source);
    // A length that isn't given here is taken from other.
    CPrintCellSizing Resolve(const CDefinitionSource& source, const CPrintCellSizing& other) const;

    CDimensionalText minHeight;
    CDimensionalText maxHeight;
    CDimensionalText minWidth;
    CDimensionalText maxWidth;
    bool variableHeight = false;
    bool variableWidth = false;
    bool borderAroundAll = false;
    // The number of further columns and rows that are covered: one less than the properties Columns and Rows.
    QPoint span{GridIndex::NotSet, GridIndex::NotSet};
};

// The kind CellVariant. Outside a text cell it makes no object.
class CPrintDocumentGrid::CCellVariant : public CEdit
{
public:
    // The bits of the property Inherit: what the variant takes from its cell's default variant.
    enum Inherit : unsigned { Fields = 1, Format = 2, ExtraFields = 4 };

    CCellVariant() : CEdit(GridItemType::CellVariant) {}

    void SetProperty(int id, const QCString& value, CPrintDocumentFile& document) override;
    bool Instantiate(CInstantiateContext& context) override;
    // The object must be a CPrintCellVariant.
    void ConfigureObject(CPrintObject& object, CPrintDocumentFile& document) override;
    void CreateTextFields(CPrintObject& object, CInstantiateContext& context) override;
    FieldKind GetFieldKind() const override { return FieldKind::Variant; }

    // Instantiates the items: fields go into the variant, while further variants and cell properties go into its cell.
    void InstantiateContents(const CItems& items, CPrintCellVariant& variant, CInstantiateContext& context);

    CCellSizeTexts sizes;
    DrawTextFlags textFormat = CPrintCellVariant::DefaultTextFormat;
    unsigned inherits = 0;

private:
    DrawTextFlags GetAlignedFormat() const;
};

// The kind CellProperty. Outside a cell it makes no object.
class CPrintDocumentGrid::CCellProperty : public CItem
{
public:
    CCellProperty() : CItem(GridItemType::CellProperty) {}

    void SetProperty(int id, const QCString& value, CPrintDocumentFile& document) override;
    bool Instantiate(CInstantiateContext& context) override;
    void ConfigureObject(CPrintObject& object, CPrintDocumentFile& document) override;
    FieldKind GetFieldKind() const override { return FieldKind::CellProperty; }

    // The bits of CPrintCellProperty::Flag.
    unsigned flags = 0;
};

// The kind Cell. It also takes the properties of a variant, which then describe its default variant.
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
    // The document must be a CPrintDocumentGrid.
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
    // True for a text cell, false for a cell with objects. The first child decides, and a child of the other sort is
    // reported.
    bool HoldsText(CPrintDocumentFile& document) const;
    void TakeColumnWidths();
    void ConfigureAxis(const Axis& axis, CPrintCellAxis& target, CPrintSortDescriptor* order, CPrintObject& cell,
        CPrintDocumentFile& document) const;
};

// A Header or a Footer; where it stands decides which.
class CPrintDocumentGrid::CColumnHeader : public CCell
{
public:
    CColumnHeader() : CCell(GridItemType::Header) {}
};
