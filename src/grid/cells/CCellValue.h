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
namespace QZnVcDateTime {
class COleDateTime;
}

// The arguments of the functions that paint a cell, or that paint before or after it.
struct CCellDrawContext
{
    QRect rect;
    // Column and row are screen indexes.
    int column;
    int row;
    const CCellValue& value;
    QmPainter& painter;
    CGridBasic& grid;
    // The page is null unless a report is being painted.
    const CPrintContext* page;
};

// Sixteen bytes that hold numbers of one type side by side. The kind of the cell decides which type.
struct CCellBlock
{
    template<class Number> Number Get(int place = 0) const
    {
        Number number;
        std::memcpy(&number, bytes.data() + place * sizeof number, sizeof number);
        return number;
    }
    template<class Number> void Set(Number number, int place = 0)
    {
        std::memcpy(bytes.data() + place * sizeof number, &number, sizeof number);
    }

    std::array<char, 16> bytes{};
};

// A range of characters in a text. An end of -1 stands for the end of the text.
struct CTextRange
{
    int start = 0;
    int end = -1;
};

// The contents and the look of one cell, as they pass between a grid and its source: a typed value, the text that is
// shown and edited, the range that the value must stay in, and a style. Constructing a value takes no memory from the
// heap.
class CCellValue
{
public:
    using PaintFunction = std::function<int(const CCellDrawContext&)>;
    using CellFunction = std::function<int(CCellValue& cell, int argument, CGridBasic& grid)>;
    enum class ParseResult { Ok, OutOfRange, NotANumber, NotADate, NotAColour, BadExpression };
    static constexpr DrawTextFlags DefaultTextFormat =
        DrawTextFlag::SingleLine | DrawTextFlag::NoClip | DrawTextFlag::NoPrefix;

    CCellValue() = default;
    CCellValue(const CCellValue&) = default;
    CCellValue& operator=(const CCellValue&) = default;
    virtual ~CCellValue() = default;

    // Copies everything but the completion range.
    void Assign(const CCellValue& other);
    void CopyParts(const CCellValue& other, CellParts parts);
    // Copies only the kind, the value and the text.
    void CopyValue(const CCellValue& other);
    // Clears all parts; when OnlyNamed is among the parts, it clears only those that are named.
    void Clear(CellParts parts = {});
    // Gives the cell the empty value of its kind.
    void ResetValue();

    CellKind GetKind() const { return m_kind; }
    // Changes the kind and keeps the value. A whole number also gets the radix, and a check box gets its flag.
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
    // A null format stands for the user's own currency format.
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

    // Number must be the type that the kind stores: dates are day numbers, amounts are ten-thousandths, and colours are
    // 0x00BBGGRR.
    template<class Number> Number GetValue(int place = 0) const { return m_value.Get<Number>(place); }
    template<class Number> void SetValue(Number number, int place = 0) { m_value.Set(number, place); }
    int GetValue32() const { return GetValue<int>(); }
    qint64 GetValue8() const { return GetValue<qint64>(); }
    int GetRadix() const;

    // The list entry that the value names. The form is 2 for ListValue, 1 for ListValueForm1 and 0 for other kinds.
    struct ListEntry
    {
        int id;
        int form;
    };
    ListEntry ListSelection() const;
    virtual bool IsListBound() const { return false; }

    // Number must be the type that the kind stores. Both bounds are allowed values.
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
    // Parses the text into the value. A number that is refused stays in the value too, unless it doesn't fit the kind.
    ParseResult ParseText();

    bool IsCheckBox() const { return flags & CellFlag::CheckBox && IsCheckKind(m_kind); }
    bool IsReadOnly() const { return flags & CellFlag::ReadOnly; }
    bool IsChecked() const;
    void ToggleCheck();
    // Sets the texts of all check boxes: unchecked, a TAB, then checked. The default is "0" and "1". Don't call this
    // while a report is laid out, because the formatter's thread reads the texts.
    static void SetBooleanTexts(const QString& texts);

    // Keeps a copy of the value and the text, if the flag Remember is set.
    void RememberValue();
    qint64 GetRemembered8() const { return m_remembered.value_or(m_value).Get<qint64>(); }
    const QCString& GetRememberedText() const { return m_rememberedText; }

    // Returns a line of the cell's own frame or, when the cell has no border, of its font element's frame.
    CPenRecord GetFrameLine(CFrameElement::Side side) const;
    // This form returns true when the line comes from the cell's own frame.
    bool GetFrameLine(CFrameElement::Side side, CPenRecord& line) const;
    void SetTextOffset(int offset) { decimalPosition = offset; }
    // Takes the rectangle's four edges as the four margins; GridIndex::NotSet counts as 0.
    void SetInnerMarginRect(const QRect& rect);

    // The Call functions return 1 when their hook or callback isn't set.
    void SetBeforePaintHook(PaintFunction hook) { m_beforePaint = std::move(hook); }
    void SetAfterPaintHook(PaintFunction hook) { m_afterPaint = std::move(hook); }
    void SetCellCallback(CellFunction callback);
    int CallBeforePaint(const CCellDrawContext& context) const { return m_beforePaint ? m_beforePaint(context) : 1; }
    int CallAfterPaint(const CCellDrawContext& context) const { return m_afterPaint ? m_afterPaint(context) : 1; }
    int CallDrawCallback(const CCellDrawContext& context) const
    {
        return m_kind == CellKind::Callback && m_paint ? m_paint(context) : 1;
    }
    int CallCellCallback(CCellValue& cell, int argument, CGridBasic& grid) const;

    // A record is the clipboard form of the kind, flags, range, value and decimal position. It holds no address, and an
    // unknown kind is read as Text.
    static constexpr int RecordSize = 44;
    using Record = std::array<char, RecordSize>;
    Record ToRecord() const;
    void ReadRecord(const Record& record);

    QCString text;
    // When set, the tool tip shows this in place of the text. The status line can show it too.
    QCString infoText;
    CellFlags flags;
    // The font element is never null.
    CFontElementPtr fontElement = GetDefaultFontElement();
    DrawTextFlags textFormat = DefaultTextFormat;
    CFrameElement frame;
    // These margins, in pixels, come on top of those that the grid gives every cell.
    QMargins innerMargins;
    // The number of further columns and rows that the cell covers; negative numbers reach left and up.
    QPoint span;
    // With DecimalAlignment, the decimal character is put this far from the left: a positive number counts pixels, a
    // negative number counts digits.
    int decimalPosition = 0;
    // A null character stands for the user's decimal point.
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
    // Holds the minimum and the maximum, or the masks of a check box.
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

// Writes a colour like "#0a0b0c".
QCString ColourToText(QRgb colour);
