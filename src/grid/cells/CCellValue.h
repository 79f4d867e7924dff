#pragma once

#include "base/strings/QCString.h"
#include "grid/cells/CellKind.h"
#include "paint/styles/CFontElementPool.h"

#include <array>
#include <cstring>
#include <functional>
#include <optional>

class CCellValue;
class CCurrency;
class CFraction;
class CGridBasic;
struct CurrencyFormat;
namespace QZnVcDateTime { class COleDateTime; }

// What the functions that paint a cell, or paint before or after it, are told.
struct CCellDrawContext
{
    QRect rect;
    // Screen indexes.
    int column;
    int row;
    const CCellValue& value;
    QmPainter& painter;
    CGridBasic& grid;
    // Null unless a page of a report is painted.
    const CPrintContext* page;
};

// Sixteen bytes that the kind of a cell gives their meaning: numbers of one type, side by side.
struct CCellBlock
{
    template<class Number> Number Get(int place = 0) const
    {
        Number number;
        std::memcpy(&number, bytes.data() + place * sizeof number, sizeof number);
        return number;
    }
    template<class Number> void Set(Number number, int place = 0) { std::memcpy(bytes.data() + place * sizeof number, &number, sizeof number); }

    std::array<char, 16> bytes{};
};

// A part of a text; an end of -1 is the text's own.
struct CTextRange
{
    int start = 0;
    int end = -1;
};

// The contents and the look of one cell, as they go between a grid and its source: a typed
// value, the text that is shown and edited, the range that the value must keep, and a style.
// A plain value; a new one takes no memory from the heap.
class CCellValue
{
public:
    using PaintFunction = std::function<int(const CCellDrawContext&)>;
    using CellFunction = std::function<int(CCellValue& cell, int argument, CGridBasic& grid)>;
    enum class ParseResult { Ok, OutOfRange, NotANumber, NotADate, NotAColour, BadExpression };
    static constexpr DrawTextFlags DefaultTextFormat = DrawTextFlag::SingleLine | DrawTextFlag::NoClip | DrawTextFlag::NoPrefix;

    CCellValue() = default;
    CCellValue(const CCellValue&) = default;
    CCellValue& operator=(const CCellValue&) = default;
    virtual ~CCellValue() = default;

    // All but the completion range.
    void Assign(const CCellValue& other);
    void CopyParts(const CCellValue& other, CellParts parts);
    // Kind, value and text.
    void CopyValue(const CCellValue& other);
    // Everything, unless the parts hold OnlyNamed.
    void Clear(CellParts parts = {});
    // To the empty value of its kind.
    void ResetValue();

    CellKind GetKind() const { return m_kind; }
    // The value stays. Whole numbers get the radix, check boxes their flag.
    void SetKind(CellKind kind, int radix = 10);
    void ClearToKind(CellKind kind);

    // These set kind, value and text.
    void SetShort(qint16 value, int radix = 10);
    void SetUShort(quint16 value, int radix = 10);
    virtual void SetInteger(int value, int radix = 10);
    void SetUInteger(unsigned value, int radix = 10);
    void SetInt64(qint64 value, int radix = 10);
    void SetUInt64(quint64 value, int radix = 10);
    void SetByte(quint8 value, int radix = 10);
    // The flags are those of CNumberFormat.
    void SetDouble(double value, int decimals, int formatFlags);
    void SetFloat(float value, int decimals, int formatFlags);
    void SetDate(const QZnVcDateTime::COleDateTime& date, int formatFlags = 0);
    void SetDate(const QZnVcDateTime::COleDateTime& date, int formatFlags, int language);
    void SetDate(const QZnVcDateTime::COleDateTime& date, const QString& pattern);
    void SetColour(QRgb colour);
    // Null takes the user's format.
    void SetCurrency(const CCurrency& amount, const CurrencyFormat* format = nullptr);
    void SetFraction(const CFraction& fraction);
    void AssignText(const QString& newText);
    void AssignTextChar(QChar character) { AssignText(QString(character)); }
    void SetChar(QChar character);
    void SetMasked();
    void SetBitCheck(quint32 value, quint32 mask) { SetBits(CellKind::BitCheck, value, mask); }
    void SetBitCheckInverted(quint32 value, quint32 mask) { SetBits(CellKind::BitCheckInverted, value, mask); }
    void SetBitCheck2(quint32 value1, quint32 value2, quint32 mask1, quint32 mask2);
    void SetBitCheck2Inverted(quint32 value1, quint32 value2, quint32 mask1, quint32 mask2);
    void SetBoolCheck(bool value) { SetBool(CellKind::BoolCheck, value); }
    void SetBoolCheckInverted(bool value) { SetBool(CellKind::BoolCheckInverted, value); }
    // These leave the text alone.
    void SetIntegerValue(int value, int radix = 10);
    void SetListValue(int id);
    void SetListValueForm1(int id);
    void SetCallback(PaintFunction paint);

    // In the type of the kind: dates are day numbers, money ten-thousandths, colours 0x00BBGGRR.
    template<class Number> Number GetValue(int place = 0) const { return m_value.Get<Number>(place); }
    template<class Number> void SetValue(Number number, int place = 0) { m_value.Set(number, place); }
    int GetValue32() const { return GetValue<int>(); }
    qint64 GetValue8() const { return GetValue<qint64>(); }
    int GetRadix() const;

    // The entry of a list that the value names, and the form of the look-up: 2, 1, or 0 for none.
    struct ListEntry { int id; int form; };
    ListEntry ListSelection() const;
    virtual bool IsListBound() const { return false; }

    // In the type of the kind; both bounds are allowed.
    template<class Number> void SetRange(Number minimum, Number maximum)
    {
        static_assert(std::is_arithmetic_v<Number>);
        m_range.Set(minimum, 0);
        m_range.Set(maximum, 1);
        flags |= CellFlag::RangeTest;
    }
    void SetRange(const QZnVcDateTime::COleDateTime& minimum, const QZnVcDateTime::COleDateTime& maximum);
    void ClearRange() { flags.setFlag(CellFlag::RangeTest, false); }
    const CCellBlock& GetRange() const { return m_range; }
    bool IsOutOfRange() const;
    // Reads the text into the value. A number that was read stays there also when it is refused,
    // unless it doesn't fit the kind.
    ParseResult ParseText();

    bool IsCheckBox() const { return flags & CellFlag::CheckBox && IsCheckKind(m_kind); }
    bool IsReadOnly() const { return flags & CellFlag::ReadOnly; }
    bool IsChecked() const;
    void ToggleCheck();
    // The texts of a box that isn't checked and of one that is, with a TAB between; for all
    // cells. Without them they are "0" and "1". Set while no report is laid out.
    static void SetBooleanTexts(const QString& texts);

    // Keeps value and text aside, when the flag Remember asks for it.
    void RememberValue();
    qint64 GetRemembered8() const { return m_remembered.value_or(m_value).Get<qint64>(); }
    const QCString& GetRememberedText() const { return m_rememberedText; }

    // Of the cell's own frame, else of its font element's.
    CPenRecord GetFrameLine(CFrameElement::Side side) const;
    // This form also answers whether the line is from the cell's own frame.
    bool GetFrameLine(CFrameElement::Side side, CPenRecord& line) const;
    void SetTextOffset(int offset) { decimalPosition = offset; }
    // Left, top and the two far edges are the four margins; GridIndex::NotSet counts as 0.
    void SetInnerMarginRect(const QRect& rect);

    // A function that is missing answers 1.
    void SetBeforePaintHook(PaintFunction hook) { m_beforePaint = std::move(hook); }
    void SetAfterPaintHook(PaintFunction hook) { m_afterPaint = std::move(hook); }
    void SetCellCallback(CellFunction callback);
    int CallBeforePaint(const CCellDrawContext& context) const { return m_beforePaint ? m_beforePaint(context) : 1; }
    int CallAfterPaint(const CCellDrawContext& context) const { return m_afterPaint ? m_afterPaint(context) : 1; }
    int CallDrawCallback(const CCellDrawContext& context) const { return m_kind == CellKind::Callback && m_paint ? m_paint(context) : 1; }
    int CallCellCallback(CCellValue& cell, int argument, CGridBasic& grid) const;

    // Kind, flags, range, value and decimal position, as they go on the clipboard. It holds
    // no address; a kind that doesn't exist is read as text.
    static constexpr int RecordSize = 44;
    using Record = std::array<char, RecordSize>;
    Record ToRecord() const;
    void ReadRecord(const Record& record);

    QCString text;
    // What the tool tip and the status line show in place of the text.
    QCString infoText;
    CellFlags flags;
    // Never null.
    CFontElementPtr fontElement = GetDefaultFontElement();
    DrawTextFlags textFormat = DefaultTextFormat;
    CFrameElement frame;
    // In pixels, inside those that the grid gives every cell.
    QMargins innerMargins;
    // Further columns and rows that the cell covers; negative to the left and upwards.
    QPoint span;
    // Where DecimalAlignment puts the decimal character: above 0 in pixels, else in digits.
    int decimalPosition = 0;
    // 0 is the user's decimal point.
    QChar decimalChar;
    CTextRange selection;
    CTextRange completion;

private:
    void ClearLook();
    void ClearValue(bool keepKind);
    template<class Number> void SetWhole(CellKind kind, Number value, int radix);
    void SetDay(double day, const QString& dayText);
    void SetBits(CellKind kind, quint64 value, quint64 mask);
    void SetBool(CellKind kind, bool value);
    quint64 GetCheckBits(const CCellBlock& block) const;
    void SetCheckBits(CCellBlock& block, quint64 bits) const;

    CellKind m_kind = CellKind::Empty;
    CCellBlock m_value;
    // Minimum and maximum, or the masks of a check box.
    CCellBlock m_range;
    std::optional<CCellBlock> m_remembered;
    QCString m_rememberedText;
    PaintFunction m_paint;
    PaintFunction m_beforePaint;
    PaintFunction m_afterPaint;
    CellFunction m_cellCallback;
};

// An entry of a list that completes what is typed.
class CCellValueSorted : public CCellValue
{
};

// "#0a0b0c".
QCString ColourToText(QRgb colour);
