#pragma once

#include "report/objects/code/CCondition.h"
#include "report/objects/collections/CPrintCollection.h"
#include "report/objects/tables/CPrintCellContent.h"
#include "report/objects/tables/CPrintCellProperty.h"

class CPrintCellVariant;

// What the definition says about the rows, or the columns, that one cell takes in its table.
struct CPrintCellAxis
{
    static constexpr int NoMaximum = -1;
    // The values for the axis parameter of CPrintObject::HasPart and similar functions.
    enum Code { Rows = 1, Columns = 2 };

    int Clamp(int count) const;

    int minCount = 0;
    int maxCount = NoMaximum;
    QCString arrayIndices;
    CCondition condition;
    int current = -1;
    int iteration = -1;
};

// What a cell that goes over pages prints on one of them.
struct CPrintCellPiece
{
    CPrintCellContent content;
    // The part of a plain text that is left for later pieces.
    QString rest;
    // True when this piece prints something that no earlier piece had.
    bool hasAdvanced = false;
    bool isLast = false;
};

// A cell of a column, which takes one or more rows and columns of its table. The children of a text cell are its
// variants. The children of any other cell are print objects, which the cell lays out on a page of their own.
class CPrintCell : public CPrintCollection
{
public:
    enum class Sort { Text, Objects };

    // A text cell begins with its default variant.
    CPrintCell(Sort sort, CPrintObject* parent);
    ~CPrintCell() override;

    bool IsTextCell() const { return m_sort == Sort::Text; }
    // Both may only be called on a text cell. The default variant always stays the last child.
    CPrintCellVariant& AddVariant();
    CPrintCellVariant& GetDefaultVariant() const;
    // Returns the first variant whose condition holds; null when there is none, and in a cell with objects.
    CPrintCellVariant* FindVariant() const;
    CPrintCellProperty& AddProperty();
    // A hook for subclasses that take their data from the object that the property LinkParams names.
    virtual void SetLinkedParams(CPrintObject& /*object*/, int /*parameter*/) {}
    // Hooks for subclasses whose rows or columns can be sorted; null means that they can't.
    virtual CPrintSortDescriptor* GetRowOrderTarget() { return nullptr; }
    virtual CPrintSortDescriptor* GetColumnOrderTarget() { return nullptr; }

    // --- Its place in the table

    virtual int GetRowCount() const { return rows.minCount; }
    virtual int GetColumnCount() const { return columns.minCount; }
    int GetClampedRowCount() const { return rows.Clamp(GetRowCount()); }
    int GetClampedColumnCount() const { return columns.Clamp(GetColumnCount()); }
    bool IsCellEmpty() const { return GetClampedRowCount() == 0 || GetClampedColumnCount() == 0; }
    // A cell with PrintIfEmpty or PrintIfNonEmpty gets no place in its table.
    bool HasNoConditionLists() const { return !HasConditionLists(); }
    // Selects one of the cell's own rows and columns. The functions below work on that position.
    void SetCurrentCell(int row, int column);
    // Both return the variant's value, or the cell's own when the variant is null.
    const CPrintCellSizing& GetSizing(const CPrintCellVariant* variant) const;
    QPoint GetSpan(const CPrintCellVariant* variant) const;
    void ResetSizes();

    // --- Its content

    // Fills the current position, and runs the cell's statements for it.
    CPrintCellContent FormatCell(const CPrintCellRequest& request);
    // Returns the size of the content, including its margins. Plain text wraps at the request's width.
    static QSize MeasureCell(const CPrintCellRequest& request, const CPrintCellContent& content);
    // Returns as much of the whole content as fits the request's room, going on behind the piece before. Objects go on
    // from their states, so IsAt must be true for that piece. With force, objects that would rather stay whole are cut
    // too.
    CPrintCellPiece FormatPiece(const CPrintCellRequest& request, const CPrintCellContent& whole,
        const CPrintCellPiece* before, bool force);
    // True when the states of the cell's objects are still as this piece left them.
    bool IsAt(const CPrintCellPiece& piece) const;

    // --- As a print object

    PrintObjectType GetObjectType() const override { return PrintObjectType::Cell; }
    bool IsContentObject() const override { return true; }
    void Initialize(CPrintOutput& output) override;
    bool BeginPrinting(CPrintOutput& output) override;
    void EndPrinting(CPrintOutput& output) override;
    bool IsFormatComplete(CPrintOutput& output, bool doneAnswer) override;
    bool ForcePlace(CPrintFormatRequest& request, bool doneAnswer) override;

    bool HasPart(int axis) override { return Axis(axis).condition.Holds(axis); }
    void ResetPart(int axis) override { Axis(axis).condition.Compile(axis); }
    QCString GetPartText(int axis) const override { return Axis(axis).condition.GetText(); }
    int GetIteration(int axis) const override { return Axis(axis).iteration; }
    void ResetIteration(int axis) override { Axis(axis).current = Axis(axis).iteration = 0; }
    void NextIteration(int axis, bool counted) override;
    void SetIteration(int axis, int value) override { Axis(axis).iteration = value; }

    CPrintCellAxis rows;
    CPrintCellAxis columns;
    CPrintCellSizing sizing;
    // The number of further columns (x) and rows (y) that the cell covers. The covered positions keep their cells.
    QPoint span{0, 0};
    // Set for headers and footers alike. Such a cell is a header above the column's first data cell, else a footer.
    bool isHeader = false;

private:
    CPrintCellAxis& Axis(int code) { return code == CPrintCellAxis::Rows ? rows : columns; }
    const CPrintCellAxis& Axis(int code) const { return code == CPrintCellAxis::Rows ? rows : columns; }

    template<class Action> void ForEachPosition(Action action);
    void GatherStatistics(CPrintOutput& output);
    void FormatCellContent(CPrintOutput& output, unsigned steps);
    // A text's own inner margins replace those that a property gives.
    void ApplyProperties(CCellValue& value, const CPrintOutput& output);
    bool FormatObjects(const CPrintCellRequest& request, CPrintCellContent& content, bool restart);

    const Sort m_sort;
    CPrintCellProperties m_properties;
    // The page that the children were last laid out on.
    std::weak_ptr<CPrintPage> m_lastPage;
};
