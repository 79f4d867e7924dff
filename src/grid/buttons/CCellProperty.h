#pragma once

#include "grid/axes/CRealDistances.h"
#include "grid/axes/GridIndexes.h"
#include "grid/cells/CCellValue.h"

#include <QFont>
#include <QHash>
#include <QPixmap>

class CStringTokenizer;
class QmWidgetBase;

enum class CellButtonKind { DropDown = 0, Ellipsis = 1, Push = 2, Image = 3, ArrowDown = 4 };

// Tells what a button or its action did, and so what is left for the grid to do.
enum class CellButtonResult {
    // No button took the press, so the grid handles it.
    Nothing = 0,
    Done = 1,
    // The text has changed, and the editor opens with it. EditedAndCommit also stores it at once.
    Edited = 2,
    AlreadyOpen = 3,
    Cancelled = 4,
    EditedAndCommit = 5,
    // The action follows when the mouse button is released.
    Captured = 6,
};

// The question that a list's lookup function has to answer.
struct CCellLookup
{
    // With form 0 this is the row of the list; with another form it is the id that a list value holds.
    int value;
    int column;
    int form;
    const void* source;
};

// A list that knows its own size and values.
class CCellListObject
{
public:
    virtual ~CCellListObject() = default;

    virtual int GetRowCount() const = 0;
    virtual int GetColumnCount() const { return 1; }
    virtual CellKind GetValueKind() const { return CellKind::Integer; }
    virtual QCString GetText(int row, int column) const = 0;
    // Sets the kind and the value that a cell gets when this row is chosen. The text comes from GetText.
    virtual void FillValue(CCellValue& value, int row) const { value.SetIntegerValue(row); }
};

// Describes where the items of a list come from. It holds a plain function and an address, so that two descriptions can
// be compared and a sorted list can be kept while its source stays the same. The source is borrowed.
struct CCellList
{
    using LookupFunction = bool (*)(const CCellLookup& lookup, CCellValue& found);

    // The column GridIndex::NotSet stands for the value column. Returns false when there is no such item.
    bool Lookup(int value, int column, int form, CCellValue& found) const;

    LookupFunction lookup = nullptr;
    const void* source = nullptr;
    int rowCount = 0;
    int columnCount = 0;
    int valueColumn = 0;

    friend bool operator==(const CCellList& a, const CCellList& b)
    {
        return a.lookup == b.lookup && a.source == b.source && a.rowCount == b.rowCount
               && a.valueColumn == b.valueColumn;
    }
};

struct CEllipsisContext
{
    QCString title;
    int data = 0;
};

// The caption or the images of a button.
struct CCellButtonFace
{
    QCString text;
    QPixmap image;
    QPixmap pushedImage;
    // Without a font, the caption is drawn in the painter's font.
    std::optional<QFont> font = {};
};

enum class ListFlag : unsigned {
    // The list's current row follows what is typed, not only a text that is typed in full.
    FollowsTyping = 0x1,
    SearchAllColumns = 0x2,
    // The source is sorted already, ignoring case.
    SourceSorted = 0x4,
    ShortestMatch = 0x8,
    Sorted = 0x10,
    // The list gets a horizontal scroll bar when its columns don't fit.
    ScrollsColumns = 0x20,
    // Only the items of the list are valid.
    ListBound = 0x40,
    HideButtons = 0x80,
    // A sorted list narrows to the items that hold the typed text. The lookup function then
    // runs on a thread of its own too.
    Narrowing = 0x200,
    // While the cell is current, a push button with the property's face lies beside it.
    PushButton = 0x400,
    OpensOnTyping = 0x1000,
    // The list is made as wide as its columns.
    FitsColumns = 0x2000,
};
Q_DECLARE_FLAGS(ListFlags, ListFlag)
Q_DECLARE_OPERATORS_FOR_FLAGS(ListFlags)

// Describes how a cell of a button grid gets its value: the list that it offers, its buttons and what they do. It can
// be copied freely.
class CCellProperty
{
public:
    using EllipsisAction =
        std::function<CellButtonResult(QCString& text, const CEllipsisContext& context, QmWidgetBase* window)>;
    using ButtonAction = std::function<CellButtonResult(CCellValue& value, QmWidgetBase* window)>;
    using Test = std::function<bool(const CCellValue& value, CGridBasic& grid)>;
    static constexpr int MaxVisibleRows = 8;

    void Clear() { *this = {}; }
    void ClearList();
    // The texts or the object must outlive the property. Null takes the list away.
    void SetTextList(const CStringTokenizer* texts);
    void SetListObject(const CCellListObject* object);
    void SetLookupFunction(CCellList::LookupFunction lookup, const void* source);
    void SetRows(int rows, int columns);
    void SetValueColumn(int column) { m_list.valueColumn = column; }

    const CCellList& GetList() const { return m_list; }
    bool HasList() const { return m_list.lookup != nullptr; }
    int GetRowCount() const { return m_list.rowCount; }
    int GetColumnCount() const { return m_list.columnCount; }
    // Fills in the value that a row stands for, with the text of the given column.
    bool GetText(CCellValue& value, int row, int column) const;

    // Returns NoDistance for a column without a width. GridIndex::Default stands for all such columns.
    CUnitValue GetColumnWidth(int column) const { return m_columnWidths.value(column, ZentaGrid::NoDistance); }
    void SetColumnWidth(int column, const CUnitValue& width) { m_columnWidths.insert(column, width); }
    void SetAllColumnsWidth(const CUnitValue& width) { SetColumnWidth(GridIndex::Default, width); }

    // True when the cell has a button of this kind.
    bool HasFeature(CellButtonKind kind) const;
    bool CallCheck(const CCellValue& value, CGridBasic& grid) const { return !check || check(value, grid); }
    bool CallFilter(const CCellValue& value, CGridBasic& grid) const { return filter && filter(value, grid); }

    ListFlags flags = ListFlag::FollowsTyping | ListFlag::ListBound;
    int visibleRows = MaxVisibleRows;
    // When no width is set, the list is as wide as its columns, which by default share the width of the cell.
    CDimensionalValue listWidth;
    EllipsisAction ellipsisAction;
    CEllipsisContext ellipsisContext;
    // When this action is set, the drop-down button runs it and doesn't open the list.
    ButtonAction buttonAction;
    // `check` decides whether a value may be stored. The grid never calls `filter`; it is there for the derived class.
    Test check;
    Test filter;
    // This button is the contents of the cell, so it shows while another cell is current too.
    std::optional<CellButtonKind> cellButton;
    CCellButtonFace face;

private:
    CCellList m_list;
    QHash<int, CUnitValue> m_columnWidths;
};
