#pragma once

#include "report/objects/code/CCondition.h"
#include "report/objects/collections/CPrintCollection.h"
#include "report/objects/tables/CPrintCellContent.h"
#include "report/objects/tables/CPrintCellProperty.h"

class CPrintCellVariant;

// The rows or the columns of a cell.
struct CPrintCellAxis
{
    static constexpr int NoMaximum = -1;
    // What CPrintObject::HasPart and its like call the two.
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
    // Of a plain text.
    QString rest;
    // Something was printed that no piece before had.
    bool hasAdvanced = false;
    bool isLast = false;
};

// A cell of a column, which takes some rows and columns of its table. The children of a text
// cell are variants; those of any other are objects, which it lays out on a page of their own.
class CPrintCell : public CPrintCollection
{
public:
    enum class Sort { Text, Objects };

    // A text cell begins with its default variant.
    CPrintCell(Sort sort, CPrintObject* parent);
    ~CPrintCell() override;

    bool IsTextCell() const { return m_sort == Sort::Text; }
    // The default variant stays the last. Both only for a text cell.
    CPrintCellVariant& AddVariant();
    CPrintCellVariant& GetDefaultVariant() const;
    // The first whose condition holds; null without one, and in a cell with objects.
    CPrintCellVariant* FindVariant() const;
    CPrintCellProperty& AddProperty();
    // For kinds of cell that take their data from another object.
    virtual void SetLinkedParams(CPrintObject& /*object*/, int /*parameter*/) {}
    // For kinds whose rows or columns can be sorted.
    virtual CPrintSortDescriptor* GetRowOrderTarget() { return nullptr; }
    virtual CPrintSortDescriptor* GetColumnOrderTarget() { return nullptr; }

    // --- Its place in the table

    virtual int GetRowCount() const { return rows.minCount; }
    virtual int GetColumnCount() const { return columns.minCount; }
    int GetClampedRowCount() const { return rows.Clamp(GetRowCount()); }
    int GetClampedColumnCount() const { return columns.Clamp(GetColumnCount()); }
    bool IsCellEmpty() const { return GetClampedRowCount() == 0 || GetClampedColumnCount() == 0; }
    // Only such a cell has a place.
    bool HasNoConditionLists() const { return !HasConditionLists(); }
    // Among its own rows and columns. What follows is about that position.
    void SetCurrentCell(int row, int column);
    // The variant's, else the own.
    const CPrintCellSizing& GetSizing(const CPrintCellVariant* variant) const;
    QPoint GetSpan(const CPrintCellVariant* variant) const;
    void ResetSizes();

    // --- Its content

    // Runs the cell's phases.
    CPrintCellContent FormatCell(const CPrintCellRequest& request);
    // With margins. Plain text breaks at the request's width.
    static QSize MeasureCell(const CPrintCellRequest& request, const CPrintCellContent& content);
    // As much of what FormatCell gave as fits the request's room, behind the piece before.
    // Objects go on from their states, which must be those that IsAt that piece. Forced,
    // also those are cut that would rather stay whole.
    CPrintCellPiece FormatPiece(const CPrintCellRequest& request, const CPrintCellContent& whole, const CPrintCellPiece* before, bool force);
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
    // Further columns and rows that it covers, which keep their own places.
    QPoint span{0, 0};
    // Above a column's first other cell it is a header, below it a footer.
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
