#pragma once

#include <QFlags>

// Tells how a cell's value is to be read. Kinds and flags go on the clipboard as numbers, so don't renumber them.
enum class CellKind : int {
    Empty = 0,
    Short = 1,
    UShort = 3,
    Integer = 5,
    UInteger = 7,
    // A text whose kind becomes Text when the value is reset.
    InitialText = 8,
    Double = 9,
    Text = 12,
    Float = 17,
    Date = 32,
    // A double whose range is never tested.
    Decimal = 33,
    Char = 40,
    Byte = 51,
    // The cell is painted by a function.
    Callback = 52,
    ListValue = 56,
    ListValueForm1 = 58,
    Currency = 65,
    Fraction = 69,
    Int64 = 129,
    UInt64 = 131,
    BitCheck = 256,
    BitCheckInverted = 258,
    BoolCheck = 260,
    BoolCheckInverted = 262,
    Masked = 1036,
    Colour = 2048,
    BitCheck2 = 8192,
    BitCheck2Inverted = 8194,
};

constexpr bool IsNumericKind(CellKind kind)
{
    return static_cast<int>(kind) & 1;
}
constexpr bool IsCheckKind(CellKind kind)
{
    return static_cast<int>(kind) & 0x2100;
}

enum class CellFlag : unsigned {
    Expression = 0x1,
    DecimalAlignment = 0x2,
    InfoChanged = 0x8,
    // Any character may be typed; a number that is bound to a list isn't read from the text.
    ListInput = 0x10,
    ReadOnly = 0x20,
    InfoProtected = 0x40,
    // The current cell gets a frame in place of a background.
    NoBackground = 0x80,
    // The cell has a callback, which judges the text in place of the grid.
    CellCallback = 0x200,
    ShowEllipsis = 0x400,
    // Clear keeps this flag. It also keeps RangeTest, unless it clears the look.
    Sticky = 0x1000,
    Modified = 0x2000,
    Remember = 0x4000,
    // Dates are read without the range and the short forms.
    PlainDate = 0x8000,
    // The cell lies in the empty row that ends the list of a drop-down.
    EmptyRow = 0x10000,
    NoDrag = 0x20000,
    TextEdited = 0x40000,
    CheckBox = 0x100000,
    // The text was completed from a list.
    Completed = 0x200000,
    Pasted = 0x400000,
    RangeTest = 0x10000000,
    ReloadAroundEdit = 0x20000000,
    RightToLeft = 0x40000000,
    FirstLineOnly = 0x80000000,
};
Q_DECLARE_FLAGS(CellFlags, CellFlag)
Q_DECLARE_OPERATORS_FOR_FLAGS(CellFlags)

// The parts of a value that are read, copied or cleared.
enum class CellPart : unsigned {
    Value = 0x1,
    Look = 0x2,
    InfoText = 0x4,
    Frame = 0x8,
    // The grid is about to edit the cell.
    Editing = 0x10,
    Flags = 0x20,
    // These two are for Clear. OnlyNamed limits it to the named parts, and KeepKind keeps the kind.
    OnlyNamed = 0x100,
    KeepKind = 0x200,
    // The text is wanted as it is exported.
    Export = 0x400,
    // The cell lies in the current row.
    CurrentRow = 0x800,

    ForPainting = Value | Look | Frame | Flags,
    Everything = ForPainting | InfoText | Editing | Export,
};
Q_DECLARE_FLAGS(CellParts, CellPart)
Q_DECLARE_OPERATORS_FOR_FLAGS(CellParts)
