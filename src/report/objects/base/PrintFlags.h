#pragma once

// The words that describe print objects. The numbers are those of report definitions.

// What an object is. It also answers IsObjectType for the kinds that it is a sort of.
enum class PrintObjectType : int {
    Object = 0,
    PageSetup = 1,
    // Graphs too.
    Bitmap = 2,
    // The base of all images too.
    MetaFile = 3,
    Picture = 4,
    Svg = 5,
    Collection = 6,
    Root = 7,
    Text = 8,
    Repeat = 9,
    Grid = 10,
    Column = 11,
    Cell = 12,
    CellVariant = 13,
    CellProperty = 14,
    ColumnGrid = 15,
    ItemBlock = 16,
    Block = 17,
    Code = 18,
    If = 19,
    Else = 20,
    Circle = 22,
    PageBreak = 23,
};

// Where an object lies and how its text does: the property Align.
namespace PrintAlign {
enum : unsigned {
    BottomOfPage = 0x1,
    RightOfPage = 0x2,
    PageBreakBefore = 0x10,
    PageBreakAfter = 0x20,
    BottomOfParent = 0x40,
    RightOfParent = 0x80,
    RightOfRect = 0x100,
    CenterOfRect = 0x200,
    Justified = 0x400,
    BottomOfRect = 0x1000,
    VCenterOfRect = 0x2000,
    CanShrink = 0x20000,
    NoWordBreak = 0x40000,
    CanFitToPage = 0x80000,
    // From LinkToType: the object prints where its condition source IsFinished, or
    // where that IsFormatComplete.
    FollowsFinish = 0x100000,
    FollowsCompletion = 0x200000,
    // The text of a grid cell.
    InCell = 0x400000,
    RTLReading = 0x800000,
    CanGrowWidth = 0x1000000,
    CanGrowHeight = 0x2000000,
    CanGrow = CanGrowWidth | CanGrowHeight,

    FromFarEdge = BottomOfPage | RightOfPage | BottomOfParent | RightOfParent,
    PageBreaks = PageBreakBefore | PageBreakAfter,
};
}

// What an object does to the free area of the page, and where it may be broken.
namespace PrintExtent {
enum : unsigned {
    // The edge of the free area that moves past the object.
    ExtentLeft = 0x1,
    ExtentTop = 0x2,
    ExtentRight = 0x4,
    ExtentBottom = 0x8,
    RepeatHorizontal = 0x10,
    RepeatVertical = 0x20,
    PrintOutsideRect = 0x40,
    DoSaveState = 0x100,
    // Placed again on every page, as long as its condition holds.
    RepeatIfAny = 0x200,
    AllowHorizontalBreak = 0x400,
    AllowVerticalBreak = 0x800,
    // Goes to the next page when it doesn't fit.
    AllowHorizontalBreakBefore = 0x1000,
    AllowVerticalBreakBefore = 0x2000,
    // Writes into the collection's running text in place of taking a rectangle.
    UpdateCursor = 0x4000,
    UseParentCursor = 0x8000,
    CalculateOnPrint = 0x10000,
    Transparent = 0x20000,
    AllowSplitCell = 0x40000,
    StoreExtent = 0x1000000,
    RestoreExtent = 0x2000000,
    // Moves the free area also when it isn't printed.
    ExtentAlways = 0x40000000,
    // In the value of a keyword: it takes its other bits away.
    ClearsBits = 0x80000000,

    Horizontal = ExtentLeft | ExtentRight,
    Vertical = ExtentTop | ExtentBottom,
    AnyEdge = Horizontal | Vertical,
    TakesRoom = AnyEdge | RepeatHorizontal | RepeatVertical | DoSaveState,
    AnyCursor = UpdateCursor | UseParentCursor,
    AllowAllBreaks = AllowHorizontalBreak | AllowVerticalBreak | AllowHorizontalBreakBefore | AllowVerticalBreakBefore,
};
}

// The flags after one more keyword.
constexpr unsigned ApplyFlagKeyword(unsigned flags, unsigned keyword)
{
    return keyword & PrintExtent::ClearsBits ? flags & ~keyword : flags | keyword;
}

// The moments at which an object's expressions run.
namespace PrintPhase {
enum : unsigned {
    Init = 1,
    BeforeInitLoop = 2,
    AfterInitLoop = 4,
    BeforeFormatting = 8,
    Formatting = 16,
    // Accepted; nothing runs it.
    BeforePrint = 32,
};
}

// Of whom CPrintObject::GetAggregateFlags tells.
enum class AggregateOf { Descendants = 0, Self = 1, Children = 2, Grandchildren = 3 };

// The calls that objects ask for, so that walks pass over the subtrees that need none.
namespace PrintAggregate {
enum : unsigned {
    BeginPrinting = 0x1,
    Initialize = 0x2,
    EndPrinting = 0x8,
    // A repeat doesn't pass it upwards.
    WithinRepeat = 0x20,
    // EndPrinting for one repetition is enough.
    FirstRepetitionOnly = 0x80,
    StatisticOnDocument = 0x200,
    StatisticOnPage = 0x400,
    StatisticOnRepeat = 0x800,
    AnyStatistic = StatisticOnDocument | StatisticOnPage | StatisticOnRepeat,
};
}

// The steps in which CPrintObject::FormatChildren gathers sums and counts.
namespace PrintStatisticStep {
enum : unsigned {
    BeginDocument = 0x1,
    BeginPage = 0x2,
    BeginRepeat = 0x4,
    AddToDocument = 0x8,
    AddToPage = 0x10,
    AddToRepeat = 0x20,
    End = 0x40,
    AnyBegin = BeginDocument | BeginPage | BeginRepeat,
};
}
