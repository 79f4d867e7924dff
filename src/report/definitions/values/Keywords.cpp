#include "report/definitions/values/Keywords.h"

#include "paint/styles/CFrameElement.h"
#include "report/definitions/values/PrintProperty.h"
#include "report/objects/base/PrintFlags.h"
#include "report/output/text/CPrintTextField.h"

#include <QPageSize>

// Makes a row whose word is spelt like the name of its value.
#define ROW(scope, name)                                                                                               \
    {                                                                                                                  \
#name, scope::name                                                                                             \
    }

namespace Keywords {

namespace {

constexpr unsigned Without(unsigned options)
{
    return PrintExtent::ClearsBits | options;
}

constexpr unsigned Dashes(Qt::PenStyle style, Qt::PenCapStyle cap = Qt::FlatCap)
{
    return PenWord::Simple | unsigned(style) | unsigned(cap);
}

constexpr unsigned Corners(Qt::PenCapStyle cap, Qt::PenJoinStyle join)
{
    return PenWord::Geometric | unsigned(Qt::SolidLine) | unsigned(cap) | unsigned(join);
}

constexpr CLogBrush Hatch(int hatch)
{
    return {BrushKind::Hatched, NoColor, hatch};
}

// clang-format off

// Each of these words names both a colour and a brush.
constexpr CKeywordTable<QRgb>::Row Grays[] = {
    {"Gray5", 0xfff8f8f8}, {"Gray6", 0xfff6f6f6}, {"Gray7", 0xfff3f3f3}, {"Gray8", 0xfff0f0f0},
    {"Gray9", 0xffeeeeee}, {"Gray10", 0xffececec}, {"Gray11", 0xffeaeaea}, {"Gray12", 0xffe9e9e9},
    {"Gray13", 0xffe7e7e7}, {"Gray14", 0xffe6e6e6}, {"Gray15", 0xffe4e4e4}, {"Gray16", 0xffe2e2e2},
    {"Gray17", 0xffdfdfdf}, {"Gray18", 0xffdddddd}, {"Gray19", 0xffdadada}, {"Gray20", 0xffd8d8d8},
    {"Gray30", 0xffc0c0c0}, {"Gray40", 0xffa8a88a}, {"Gray50", 0xff989898}, {"Gray60", 0xff808080},
    {"Gray70", 0xff606060}, {"Gray80", 0xff404040}, {"Gray90", 0xff202020},
};

} // namespace

const Numbers& Properties()
{
    static const Numbers table{
        ROW(PrintProperty, DebugID), ROW(PrintProperty, LinkTo), ROW(PrintProperty, LinkToType),
        ROW(PrintProperty, Field), ROW(PrintProperty, Formula), ROW(PrintProperty, Rect),
        ROW(PrintProperty, Orientation), ROW(PrintProperty, Language), ROW(PrintProperty, Printer),
        ROW(PrintProperty, PdfResolution), ROW(PrintProperty, Papersize), ROW(PrintProperty, Format),
        ROW(PrintProperty, FractionFormat), ROW(PrintProperty, Margin), ROW(PrintProperty, InnerMargin),
        ROW(PrintProperty, BaseLine), ROW(PrintProperty, Expression), ROW(PrintProperty, TextSource),
        ROW(PrintProperty, Align), ROW(PrintProperty, NumberAlign), ROW(PrintProperty, AlignChar),
        ROW(PrintProperty, Extent), ROW(PrintProperty, RepeatIfAny), ROW(PrintProperty, FontID),
        ROW(PrintProperty, FontName), ROW(PrintProperty, CharSet), ROW(PrintProperty, Output),
        ROW(PrintProperty, MaxPages), ROW(PrintProperty, PageRows), ROW(PrintProperty, Part), ROW(PrintProperty, Parts),
        ROW(PrintProperty, Row), ROW(PrintProperty, Column), ROW(PrintProperty, Rows), ROW(PrintProperty, Columns),
        ROW(PrintProperty, MaxRow), ROW(PrintProperty, MaxColumn), ROW(PrintProperty, Width),
        ROW(PrintProperty, ColumnWidth), ROW(PrintProperty, GraphType), ROW(PrintProperty, ArrowLength),
        ROW(PrintProperty, ArrowWidth), ROW(PrintProperty, FromAngle), ROW(PrintProperty, ToAngle),
        ROW(PrintProperty, Radius), ROW(PrintProperty, ShadowOffset), ROW(PrintProperty, ShadowColor),
        ROW(PrintProperty, PrintIfGrid), ROW(PrintProperty, Fullname), ROW(PrintProperty, Name),
        ROW(PrintProperty, Weight), ROW(PrintProperty, Italic), ROW(PrintProperty, Underline),
        ROW(PrintProperty, StrikeOut), ROW(PrintProperty, Prefix), ROW(PrintProperty, Suffix),
        ROW(PrintProperty, OutputColumn), ROW(PrintProperty, Repeat), ROW(PrintProperty, Object),
        ROW(PrintProperty, Type), ROW(PrintProperty, Attribute), ROW(PrintProperty, Border),
        ROW(PrintProperty, BorderRoundRadius), ROW(PrintProperty, BorderIsRounded), ROW(PrintProperty, RowHeader),
        ROW(PrintProperty, ColumnHeader), ROW(PrintProperty, Title), ROW(PrintProperty, Index),
        ROW(PrintProperty, Label), ROW(PrintProperty, Limit), ROW(PrintProperty, Height), ROW(PrintProperty, MaxHeight),
        ROW(PrintProperty, MinHeight), ROW(PrintProperty, MinWidth), ROW(PrintProperty, MaxWidth),
        ROW(PrintProperty, TextColor), ROW(PrintProperty, Value), ROW(PrintProperty, Brush),
        ROW(PrintProperty, BrushColor), ROW(PrintProperty, BrushScale), ROW(PrintProperty, BrushImage),
        ROW(PrintProperty, Transparency), ROW(PrintProperty, MaximumValue), ROW(PrintProperty, Transparancy),
        ROW(PrintProperty, LineColor), ROW(PrintProperty, LineWidth), ROW(PrintProperty, LineStyle),
        ROW(PrintProperty, ShowTickLabels), ROW(PrintProperty, TickCount), ROW(PrintProperty, TickPrecision),
        ROW(PrintProperty, RadarType), ROW(PrintProperty, AutoRedirectFilename), ROW(PrintProperty, Filename),
        ROW(PrintProperty, FilenameExpression), ROW(PrintProperty, FileID), ROW(PrintProperty, ReadUpTo),
        ROW(PrintProperty, ShowLeadingZero), ROW(PrintProperty, RemoveTrailingZeros), ROW(PrintProperty, Unit),
        ROW(PrintProperty, Digit), ROW(PrintProperty, DecimalSeparator), ROW(PrintProperty, ThousandSeparator),
        ROW(PrintProperty, CurrencySymbol), ROW(PrintProperty, Grouping), ROW(PrintProperty, Accuracy),
        ROW(PrintProperty, NegativeOrder), ROW(PrintProperty, PositiveOrder), ROW(PrintProperty, Inequality),
        ROW(PrintProperty, PrintIfNonEmpty), ROW(PrintProperty, PrintIfEmpty), ROW(PrintProperty, Condition),
        ROW(PrintProperty, Statistic), ROW(PrintProperty, PrintIf), ROW(PrintProperty, Order), ROW(PrintProperty, Join),
        ROW(PrintProperty, RowJoin), ROW(PrintProperty, ColumnJoin), ROW(PrintProperty, OnPreparePrint),
        ROW(PrintProperty, MaxZoomFactor), ROW(PrintProperty, RemoveSpaceAfterNull), ROW(PrintProperty, Default),
        ROW(PrintProperty, Trim), ROW(PrintProperty, KeepTogether), ROW(PrintProperty, KeepAspectRatio),
        ROW(PrintProperty, SpaceBetweenColumns), ROW(PrintProperty, BetweenBorder), ROW(PrintProperty, CalculateOnly),
        ROW(PrintProperty, StartNewDocument), ROW(PrintProperty, EmailFrom), ROW(PrintProperty, EmailTo),
        ROW(PrintProperty, EmailCc), ROW(PrintProperty, EmailBcc), ROW(PrintProperty, EmailSubject),
        ROW(PrintProperty, EmailBody), ROW(PrintProperty, EmailFileAsBody), ROW(PrintProperty, EmailHtmlBody),
        ROW(PrintProperty, EmailShowDialog), ROW(PrintProperty, EmailSendMode), ROW(PrintProperty, EmailFileAsPDF),
        ROW(PrintProperty, RunOverArrayIndices), ROW(PrintProperty, PrintProgressInfo),
        ROW(PrintProperty, AllowSplitCell), ROW(PrintProperty, ImageName), ROW(PrintProperty, SvgName),
        ROW(PrintProperty, ImageSize), ROW(PrintProperty, ImagePosition), ROW(PrintProperty, LabelPosition),
        ROW(PrintProperty, OffsetFromTickPoint), ROW(PrintProperty, OffsetBetweenTextAndImage),
        ROW(PrintProperty, ImageBrush), ROW(PrintProperty, ImageBrushColor), ROW(PrintProperty, ImageBrushScale),
        ROW(PrintProperty, ImageBrushImage), ROW(PrintProperty, ImageBorder),
        ROW(PrintProperty, ImageBorderRoundRadius), ROW(PrintProperty, ImageBorderIsRounded),
        ROW(PrintProperty, ImageShadowOffset), ROW(PrintProperty, ImageShadowColor), ROW(PrintProperty, Barcode),
    };
    return table;
}

const Bits& AlignFlags()
{
    static const Bits table{
        {"TopOfPage", 0}, {"LeftOfPage", 0}, {"LeftOfRect", 0}, {"TopOfRect", 0}, ROW(PrintAlign, BottomOfPage),
        ROW(PrintAlign, RightOfPage), ROW(PrintAlign, RightOfParent), ROW(PrintAlign, BottomOfParent),
        ROW(PrintAlign, PageBreakBefore), ROW(PrintAlign, PageBreakAfter), ROW(PrintAlign, RightOfRect),
        ROW(PrintAlign, CenterOfRect), ROW(PrintAlign, Justified), ROW(PrintAlign, BottomOfRect),
        ROW(PrintAlign, VCenterOfRect), ROW(PrintAlign, CanGrow), ROW(PrintAlign, CanShrink),
        ROW(PrintAlign, CanFitToPage), ROW(PrintAlign, NoWordBreak), ROW(PrintAlign, RTLReading),
        ROW(PrintAlign, CanGrowWidth), ROW(PrintAlign, CanGrowHeight),
    };
    return table;
}

const Bits& OutputOptions()
{
    static const Bits table{
        ROW(PrintExtent, ExtentLeft), ROW(PrintExtent, ExtentTop), ROW(PrintExtent, ExtentRight),
        ROW(PrintExtent, ExtentBottom), ROW(PrintExtent, ExtentAlways), ROW(PrintExtent, Transparent),
        ROW(PrintExtent, RepeatHorizontal), ROW(PrintExtent, RepeatVertical), ROW(PrintExtent, PrintOutsideRect),
        ROW(PrintExtent, DoSaveState), ROW(PrintExtent, RepeatIfAny), ROW(PrintExtent, AllowHorizontalBreak),
        ROW(PrintExtent, AllowVerticalBreak), ROW(PrintExtent, AllowHorizontalBreakBefore),
        ROW(PrintExtent, AllowVerticalBreakBefore), ROW(PrintExtent, UpdateCursor), ROW(PrintExtent, UseParentCursor),
        ROW(PrintExtent, CalculateOnPrint), ROW(PrintExtent, StoreExtent), ROW(PrintExtent, RestoreExtent),
        {"PrintAlways", 0}, {"NoExtentTop", Without(PrintExtent::ExtentTop)},
        {"AvoidHorizontalBreak", Without(PrintExtent::AllowHorizontalBreak)},
        {"AvoidVerticalBreak", Without(PrintExtent::AllowVerticalBreak)},
        {"AvoidVerticalBreakBefore", Without(PrintExtent::AllowVerticalBreakBefore)},
    };
    return table;
}

const Numbers& GraphTypes()
{
    static const Numbers table{
        {"Rectangle", 1}, {"Line", 2}, {"ArrowStart", 3}, {"ArrowEnd", 4},
    };
    return table;
}

const Numbers& BorderSides()
{
    static const Numbers table{
        {"None", NoSides}, {"Rectangle", AllSides}, ROW(CFrameElement, Left), ROW(CFrameElement, Right),
        ROW(CFrameElement, Top), ROW(CFrameElement, Bottom),
    };
    return table;
}

const Bits& PenStyles()
{
    static const Bits table{
        {"Solid", Dashes(Qt::SolidLine)}, {"Dash", Dashes(Qt::DashLine)}, {"Dot", Dashes(Qt::DotLine, Qt::RoundCap)},
        {"DashDot", Dashes(Qt::DashDotLine)}, {"DashDotDot", Dashes(Qt::DashDotDotLine)},
        {"Rounded", Corners(Qt::RoundCap, Qt::RoundJoin)}, {"Flatted", Corners(Qt::FlatCap, Qt::MiterJoin)},
        {"Bevel", Corners(Qt::SquareCap, Qt::BevelJoin)},
    };
    return table;
}

const Numbers& SpecialTexts()
{
    static const Numbers table{
        {"[DateTime]", DateTimeText}, {"[Schoolname]", SchoolNameText},
    };
    return table;
}

const Numbers& Answers()
{
    static const Numbers table{
        {"No", No}, {"Yes", Yes}, {"Both", Both}, {"None", Neither},
    };
    return table;
}

const CKeywordTable<QRgb>& Colors()
{
    static const auto table = [] {
        CKeywordTable<QRgb> rows{
            {"Black", 0xff000000}, {"White", 0xffffffff}, {"Red", 0xffff0000}, {"Yellow", 0xffffff00},
            {"Blue", 0xff0000ff}, {"NavyBlue", 0xff000080}, {"LightGray", 0xffc0c0c0}, {"DarkGray", 0xff808080},
            {"Green", 0xff00ff00}, {"Orange", 0xffffa500},
        };
        for (const auto& gray : Grays)
            rows.Add({gray});
        return rows;
    }();
    return table;
}

const CKeywordTable<CLogBrush>& Brushes()
{
    static const auto table = [] {
        CKeywordTable<CLogBrush> rows{
            {"Solid", {BrushKind::Solid, NoColor, 0}}, {"Horizontal", Hatch(0)}, {"Vertical", Hatch(1)},
            {"DiagonalDown", Hatch(2)}, {"DiagonalUp", Hatch(3)}, {"Cross", Hatch(4)}, {"DiagonalCross", Hatch(5)},
        };
        for (const auto& gray : Grays)
            rows.Add({{gray.word, {BrushKind::Solid, gray.value, 0}}});
        return rows;
    }();
    return table;
}

const Numbers& CharSets()
{
    static const Numbers table{
        {"Ansi", 0}, {"Default", 1}, {"Symbol", 2},
    };
    return table;
}

const Numbers& LinkToTypes()
{
    static const Numbers table{
        {"WholeObject", 0}, {"EndOfObject", 1}, {"StartOfObject", 1},
    };
    return table;
}

const Bits& Statistics()
{
    static const Bits table{
        ROW(FieldStatistic, Sum), ROW(FieldStatistic, Maximum), ROW(FieldStatistic, Minimum),
        ROW(FieldStatistic, Average), ROW(FieldStatistic, Median), ROW(FieldStatistic, Value),
        ROW(FieldStatistic, OnRepeat), ROW(FieldStatistic, OnPage), ROW(FieldStatistic, OnDocument),
    };
    return table;
}

const Numbers& PaperSizes()
{
    static const Numbers table{
        ROW(QPageSize, A0), ROW(QPageSize, A1), ROW(QPageSize, A2), ROW(QPageSize, A3), ROW(QPageSize, A4),
        ROW(QPageSize, A5), ROW(QPageSize, Letter), ROW(QPageSize, Legal), {"Envelope B4", QPageSize::B4},
        {"Envelope B5", QPageSize::B5}, {"Envelope B6", QPageSize::B6},
    };
    return table;
}

const Bits& Phases()
{
    static const Bits table{
        ROW(PrintPhase, Init), ROW(PrintPhase, BeforeInitLoop), ROW(PrintPhase, AfterInitLoop),
        ROW(PrintPhase, BeforeFormatting), ROW(PrintPhase, Formatting), ROW(PrintPhase, BeforePrint),
        {"Preparing", PrintPhase::Init}, {"AfterFormatting", PrintPhase::Formatting},
    };
    return table;
}

const Numbers& TextFormats()
{
    static const Numbers table{
        {"Text", 0}, {"Html", 1},
    };
    return table;
}

const CKeywordTable<bool>& Booleans()
{
    static const CKeywordTable<bool> table{
        {"True", true}, {"Yes", true}, {"False", false}, {"No", false},
    };
    return table;
}

const Numbers& FractionFormats()
{
    static const Numbers table{
        {"Fraction", 0}, {"IntegralFraction", 1}, {"Floating", 2},
    };
    return table;
}

const Numbers& MailPrograms()
{
    static const Numbers table{
        {"ZnMapi", 1}, {"Mapi32", 2}, {"Outlook", 3}, {"QMailer", 4}, {"QSmtp", 5}, {"QSmtpClient", 6},
    };
    return table;
}

// The misspelling "Negatione" is what existing definitions use.
const Numbers& CurrencyOrders()
{
    static const Numbers table{
        {"ParenthesisCurrencyNumber", 0}, {"NegationCurrencyNumber", 1}, {"CurrencyNegationNumber", 2},
        {"ParenthesisNumberCurrency", 3}, {"NegationNumberCurrency", 4}, {"NumberNegationCurrency", 5},
        {"NumberCurrencyNegation", 6}, {"NegationNumberSpaceCurrency", 7}, {"NegationCurrencySpaceNumber", 8},
        {"NumberSpaceCurrencyNegation", 9}, {"CurrencySpaceNumberNegation", 10}, {"CurrencySpaceNegationNumber", 11},
        {"NumberNegationeSpaceCurrency", 12}, {"ParenthesisCurrencySpaceNumber", 13},
        {"ParenthesisNumberSpaceCurrency", 14},
    };
    return table;
}

// clang-format on

} // namespace Keywords
