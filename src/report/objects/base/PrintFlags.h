#pragma once

// The types and flags that describe print objects.

// The kind of a print object. An object is also of the kinds of some of its base classes: a Repeat is a Collection too.
enum class PrintObjectType : int {
    Object = 0,
    PageSetup = 1,
    // A Graph has this type too.
    Bitmap = 2,
    // The base class of all images from files has this type too.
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

// The bits of the property Align: where an object lies, and how its text is aligned.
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
    // With FollowsFinish, which LinkToType sets, the object prints only on the page where its condition source begins.
    // With FollowsCompletion, which nothing sets, it would print only where the source ends.
    FollowsFinish = 0x100000,
    FollowsCompletion = 0x200000,
    // Marks the text object of a table's cell.
    InCell = 0x400000,
    RTLReading = 0x800000,
    CanGrowWidth = 0x1000000,
    CanGrowHeight = 0x2000000,
    CanGrow = CanGrowWidth | CanGrowHeight,

    FromFarEdge = BottomOfPage | RightOfPage | BottomOfParent | RightOfParent,
    PageBreaks = PageBreakBefore | PageBreakAfter,
};
}

// The bits of the property Extent: what an object does to the free area, and where it may be broken.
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
    // Makes an object count as one that takes room, even if it moves no edge.
    DoSaveState = 0x100,
    // The object is placed again on every page, as long as its condition holds.
    RepeatIfAny = 0x200,
    AllowHorizontalBreak = 0x400,
    AllowVerticalBreak = 0x800,
    // The object goes to the next page when it doesn't fit.
    AllowHorizontalBreakBefore = 0x1000,
    AllowVerticalBreakBefore = 0x2000,
    // The object writes into its collection's running text instead of taking a rectangle.
    UpdateCursor = 0x4000,
    UseParentCursor = 0x8000,
    CalculateOnPrint = 0x10000,
    Transparent = 0x20000,
    AllowSplitCell = 0x40000,
    StoreExtent = 0x1000000,
    RestoreExtent = 0x2000000,
    // The object moves the edge of the free area even when it isn't printed.
    ExtentAlways = 0x40000000,
    // Marks a keyword that clears its other bits instead of setting them.
    ClearsBits = 0x80000000,

    Horizontal = ExtentLeft | ExtentRight,
    Vertical = ExtentTop | ExtentBottom,
    AnyEdge = Horizontal | Vertical,
    TakesRoom = AnyEdge | RepeatHorizontal | RepeatVertical | DoSaveState,
    AnyCursor = UpdateCursor | UseParentCursor,
    AllowAllBreaks = AllowHorizontalBreak | AllowVerticalBreak | AllowHorizontalBreakBefore | AllowVerticalBreakBefore,
};
}

// Returns the flags with the keyword's bits set, or cleared if the keyword has ClearsBits.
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
    // Definitions may name this phase, but it never runs.
    BeforePrint = 32,
};
}

// Selects the objects whose flags CPrintObject::GetAggregateFlags combines.
enum class AggregateOf { Descendants = 0, Self = 1, Children = 2, Grandchildren = 3 };

// The calls that objects want to receive, so that a walk over the tree can skip the branches that need none.
namespace PrintAggregate {
enum : unsigned {
    BeginPrinting = 0x1,
    Initialize = 0x2,
    EndPrinting = 0x8,
    // No kind of object sets these two at present. A repeat would hide the first from the objects above it, and with
    // the second it would call EndPrinting for its first repetition only.
    WithinRepeat = 0x20,
    FirstRepetitionOnly = 0x80,
    StatisticOnDocument = 0x200,
    StatisticOnPage = 0x400,
    StatisticOnRepeat = 0x800,
    AnyStatistic = StatisticOnDocument | StatisticOnPage | StatisticOnRepeat,
};
}

// The steps of gathering statistics, which CPrintObject::FormatChildren passes down the tree. No field computes a
// statistic at present.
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
