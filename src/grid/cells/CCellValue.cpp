#include "grid/cells/CCellValue.h"

#include "base/time/CCurrency.h"
#include "base/time/COleDateTime.h"
#include "expression/values/CFraction.h"
#include "grid/axes/GridIndexes.h"

#include <QStringList>
#include <QtEndian>

namespace {

// clang-format off
constexpr CellKind AllKinds[] = {
    CellKind::Empty, CellKind::Short, CellKind::UShort, CellKind::Integer, CellKind::UInteger, CellKind::InitialText,
    CellKind::Double, CellKind::Text, CellKind::Float, CellKind::Date, CellKind::Decimal, CellKind::Char,
    CellKind::Byte, CellKind::Callback, CellKind::ListValue, CellKind::ListValueForm1, CellKind::Currency,
    CellKind::Fraction, CellKind::Int64, CellKind::UInt64, CellKind::BitCheck, CellKind::BitCheckInverted,
    CellKind::BoolCheck, CellKind::BoolCheckInverted, CellKind::Masked, CellKind::Colour, CellKind::BitCheck2,
    CellKind::BitCheck2Inverted,
};
// clang-format on

// These are the offsets of the fields in a record.
constexpr int FlagsAt = 4;
constexpr int RangeAt = 8;
constexpr int ValueAt = 24;
constexpr int DecimalPositionAt = 40;

QStringList& BooleanTexts()
{
    static QStringList texts;
    return texts;
}

QString GetBooleanText(bool checked)
{
    return BooleanTexts().isEmpty() ? QString::number(checked) : BooleanTexts().value(checked);
}

// Returns which 32-bit word of the value block holds the radix, or 0 for a kind without a radix.
int GetRadixPlace(CellKind kind)
{
    switch (kind) {
    case CellKind::Short:
    case CellKind::UShort:
    case CellKind::Integer:
    case CellKind::UInteger:
    case CellKind::Byte: return 1;
    case CellKind::Int64:
    case CellKind::UInt64: return 2;
    default: return 0;
    }
}

bool IsInverted(CellKind kind)
{
    return kind == CellKind::BitCheckInverted || kind == CellKind::BoolCheckInverted
           || kind == CellKind::BitCheck2Inverted;
}

bool IsBoolKind(CellKind kind)
{
    return kind == CellKind::BoolCheck || kind == CellKind::BoolCheckInverted;
}

bool HasTwoWords(CellKind kind)
{
    return kind == CellKind::BitCheck2 || kind == CellKind::BitCheck2Inverted;
}

quint64 JoinWords(quint32 first, quint32 second)
{
    return quint64(second) << 32 | first;
}

// True for the kinds that Clear with KeepKind resets through ResetValue. It fills the others with zeros.
bool IsResetByClear(CellKind kind)
{
    switch (kind) {
    case CellKind::Double:
    case CellKind::Text:
    case CellKind::Float:
    case CellKind::Currency:
    case CellKind::BitCheck:
    case CellKind::BoolCheck:
    case CellKind::Colour:
    case CellKind::BitCheck2: return true;
    default: return GetRadixPlace(kind) != 0;
    }
}

int ToMargin(qint64 edge)
{
    return edge <= GridIndex::NotSet / 2 || edge >= GridIndex::ToEnd / 2 ? 0 : static_cast<int>(edge);
}

} // namespace

QCString ColourToText(QRgb colour)
{
    return QString::asprintf("#%06x", colour & 0xffffff);
}

void CCellValue::Assign(const CCellValue& other)
{
    const CTextRange ownCompletion = completion;
    *this = other;
    completion = ownCompletion;
}

void CCellValue::CopyParts(const CCellValue& other, CellParts parts)
{
    if (parts & CellPart::Look) {
        fontElement = other.fontElement;
        innerMargins = other.innerMargins;
        span = other.span;
        decimalPosition = other.decimalPosition;
        decimalChar = other.decimalChar;
        textFormat = other.textFormat;
        m_beforePaint = other.m_beforePaint;
        m_afterPaint = other.m_afterPaint;
    }
    if (parts & CellPart::Flags) {
        flags = other.flags;
        m_range = other.m_range;
        m_cellCallback = other.m_cellCallback;
    }
    if (parts & CellPart::InfoText)
        infoText = other.infoText;
    if (parts & CellPart::Frame) {
        frame = other.frame;
        span = other.span;
    }
    if (parts & CellPart::Value)
        CopyValue(other);
}

void CCellValue::CopyValue(const CCellValue& other)
{
    m_kind = other.m_kind;
    m_value = other.m_value;
    m_paint = other.m_paint;
    text = other.text;
}

void CCellValue::Clear(CellParts parts)
{
    const auto has = [parts](CellPart part) { return !parts.testFlag(CellPart::OnlyNamed) || parts.testFlag(part); };
    if (has(CellPart::Look))
        ClearLook();
    if (has(CellPart::Flags)) {
        flags &= CellFlag::RangeTest | CellFlag::Sticky;
        textFormat = DefaultTextFormat;
    }
    if (has(CellPart::Value))
        ClearValue(parts.testFlag(CellPart::KeepKind));
    if (has(CellPart::InfoText))
        infoText.clear();
    if (has(CellPart::Frame)) {
        frame.Reset();
        span = {};
    }
}

void CCellValue::ClearLook()
{
    fontElement = GetDefaultFontElement();
    ClearRange();
    decimalPosition = 0;
    decimalChar = {};
    innerMargins = {};
    span = {};
    m_beforePaint = m_afterPaint = nullptr;
}

void CCellValue::ClearValue(bool keepKind)
{
    if (!keepKind) {
        m_kind = CellKind::Empty;
        m_range = m_value = {};
        m_paint = nullptr;
    } else if (IsResetByClear(m_kind)) {
        ResetValue();
    } else {
        m_value = {};
    }
    text.clear();
}

void CCellValue::ResetValue()
{
    switch (m_kind) {
    case CellKind::InitialText:
    case CellKind::Masked: m_kind = CellKind::Text; break;
    case CellKind::Date: SetValue(0.0); break;
    case CellKind::Currency: SetValue(CCurrency::Null); break;
    case CellKind::Fraction: SetValue(qint64(0)); break;
    case CellKind::Colour: SetValue(NoColor); break;
    case CellKind::ListValue: SetValue(0); return;
    case CellKind::Empty:
    case CellKind::Decimal:
    case CellKind::Callback:
    case CellKind::ListValueForm1: return;
    default: break;
    }
    if (IsBoolKind(m_kind))
        SetValue(int(IsInverted(m_kind)));
    else if (IsCheckKind(m_kind))
        SetCheckBits(m_value, GetCheckBits(m_value) & ~GetCheckBits(m_range));
    SetKind(m_kind, GetRadix());
    text.clear();
}

void CCellValue::SetKind(CellKind kind, int radix)
{
    m_kind = kind;
    if (const int place = GetRadixPlace(kind))
        SetValue(radix, place);
    if (IsCheckKind(kind))
        flags |= CellFlag::CheckBox;
}

void CCellValue::ClearToKind(CellKind kind)
{
    m_value = {};
    m_kind = kind;
    ResetValue();
    text.clear();
}

int CCellValue::GetRadix() const
{
    const int place = GetRadixPlace(m_kind);
    const int radix = place ? GetValue<int>(place) : 0;
    return radix >= 2 && radix <= 36 ? radix : 10;
}

template<class Number> void CCellValue::SetWhole(CellKind kind, Number value, int radix)
{
    SetValue(value);
    SetKind(kind, radix);
    // Only decimal numbers have a sign; the others show their bits.
    using Bits = std::conditional_t<std::is_same_v<Number, int>, quint32, quint64>;
    if (std::is_signed_v<Number> && GetRadix() == 10)
        text = QString::number(qint64(value));
    else
        text = QString::number(quint64(Bits(value)), GetRadix());
}

void CCellValue::SetShort(qint16 value, int radix)
{
    SetWhole(CellKind::Short, value, radix);
}
void CCellValue::SetUShort(quint16 value, int radix)
{
    SetWhole(CellKind::UShort, value, radix);
}
void CCellValue::SetInteger(int value, int radix)
{
    SetWhole(CellKind::Integer, value, radix);
}
void CCellValue::SetUInteger(unsigned value, int radix)
{
    SetWhole(CellKind::UInteger, value, radix);
}
void CCellValue::SetInt64(qint64 value, int radix)
{
    SetWhole(CellKind::Int64, value, radix);
}
void CCellValue::SetUInt64(quint64 value, int radix)
{
    SetWhole(CellKind::UInt64, value, radix);
}
void CCellValue::SetByte(quint8 value, int radix)
{
    SetWhole(CellKind::Byte, value, radix);
}

void CCellValue::SetIntegerValue(int value, int radix)
{
    SetValue(value);
    SetKind(CellKind::Integer, radix);
}

void CCellValue::SetDouble(double value, int decimals, int formatFlags)
{
    m_kind = CellKind::Double;
    SetValue(value);
    text = FormatDoubleFixed(value, decimals, formatFlags);
}

void CCellValue::SetFloat(float value, int decimals, int formatFlags)
{
    m_kind = CellKind::Float;
    SetValue(value);
    text = FormatDoubleFixed(value, decimals, formatFlags);
}

void CCellValue::SetDay(double day, const QString& dayText)
{
    m_kind = CellKind::Date;
    SetValue(day);
    text = dayText;
}

void CCellValue::SetDate(const COleDateTime& date, int formatFlags)
{
    date.IsValid() ? SetDay(date.GetOleDate(), date.FormatLocale(formatFlags, COleDateTime::UserLcid)) : SetDay(0, {});
}

void CCellValue::SetDate(const COleDateTime& date, int formatFlags, int language)
{
    const double day = date.IsValid() ? date.GetOleDate() : 0;
    SetDay(day, day != 0 ? date.FormatLocale(formatFlags, language) : text);
}

void CCellValue::SetDate(const COleDateTime& date, const QString& pattern)
{
    date.IsValid() ? SetDay(date.GetOleDate(), date.Format(pattern)) : SetDay(0, {});
}

void CCellValue::SetColour(QRgb colour)
{
    m_kind = CellKind::Colour;
    SetValue(ArgbToColorRef(colour));
    text = ColourToText(colour);
}

void CCellValue::SetCurrency(const CCurrency& amount, const CurrencyFormat* format)
{
    m_kind = CellKind::Currency;
    SetValue(amount.GetValue());
    text = format ? amount.FormatCurrency(*format) : amount.Format();
}

void CCellValue::SetFraction(const CFraction& fraction)
{
    m_kind = CellKind::Fraction;
    SetValue(fraction.GetNumerator(), 0);
    SetValue(fraction.GetDenominator(), 1);
    text = fraction.ToMixedText();
}

void CCellValue::AssignText(const QString& newText)
{
    m_kind = CellKind::Text;
    text = newText;
}

void CCellValue::SetChar(QChar character)
{
    m_kind = CellKind::Char;
    SetValue(character.unicode());
    text = QString(character);
}

void CCellValue::SetMasked()
{
    m_kind = CellKind::Masked;
    text = QStringLiteral("******");
}

void CCellValue::SetListValue(int id)
{
    m_kind = CellKind::ListValue;
    SetValue(id);
}

void CCellValue::SetListValueForm1(int id)
{
    m_kind = CellKind::ListValueForm1;
    SetValue(id);
}

CCellValue::ListEntry CCellValue::ListSelection() const
{
    return {GetValue32(), m_kind == CellKind::ListValue ? 2 : m_kind == CellKind::ListValueForm1 ? 1 : 0};
}

void CCellValue::SetCallback(PaintFunction paint)
{
    m_kind = CellKind::Callback;
    m_paint = std::move(paint);
}

void CCellValue::SetCellCallback(CellFunction callback)
{
    m_cellCallback = std::move(callback);
    flags |= CellFlag::CellCallback;
}

int CCellValue::CallCellCallback(CCellValue& cell, int argument, CGridBasic& grid) const
{
    return flags & CellFlag::CellCallback && m_cellCallback ? m_cellCallback(cell, argument, grid) : 1;
}

void CCellValue::SetRange(const COleDateTime& minimum, const COleDateTime& maximum)
{
    SetRange(minimum.GetOleDate(), maximum.GetOleDate());
}

quint64 CCellValue::GetCheckBits(const CCellBlock& block) const
{
    return JoinWords(block.Get<quint32>(0), HasTwoWords(m_kind) ? block.Get<quint32>(1) : 0);
}

void CCellValue::SetCheckBits(CCellBlock& block, quint64 bits) const
{
    block.Set(quint32(bits), 0);
    if (HasTwoWords(m_kind))
        block.Set(quint32(bits >> 32), 1);
}

void CCellValue::SetBits(CellKind kind, quint64 value, quint64 mask)
{
    SetKind(kind);
    SetCheckBits(m_value, value);
    SetCheckBits(m_range, mask);
    text = GetBooleanText(((value & mask) != 0) != IsInverted(kind));
}

void CCellValue::SetBitCheck2(quint32 value1, quint32 value2, quint32 mask1, quint32 mask2)
{
    SetBits(CellKind::BitCheck2, JoinWords(value1, value2), JoinWords(mask1, mask2));
}

void CCellValue::SetBitCheck2Inverted(quint32 value1, quint32 value2, quint32 mask1, quint32 mask2)
{
    SetBits(CellKind::BitCheck2Inverted, JoinWords(value1, value2), JoinWords(mask1, mask2));
}

void CCellValue::SetBool(CellKind kind, bool value)
{
    SetKind(kind);
    SetValue(int(value));
    text = GetBooleanText(IsChecked());
}

bool CCellValue::IsChecked() const
{
    if (!IsCheckKind(m_kind))
        return false;
    const quint64 mask = GetCheckBits(m_range);
    return (IsBoolKind(m_kind) ? GetValue32() != 0 : (GetCheckBits(m_value) & mask) == mask) != IsInverted(m_kind);
}

void CCellValue::ToggleCheck()
{
    if (IsBoolKind(m_kind)) {
        SetValue(int(!GetValue32()));
    } else if (IsCheckKind(m_kind)) {
        const quint64 bits = GetCheckBits(m_value);
        const quint64 mask = GetCheckBits(m_range);
        SetCheckBits(m_value, bits & mask ? bits & ~mask : bits | mask);
    }
}

void CCellValue::SetBooleanTexts(const QString& texts)
{
    BooleanTexts() = texts.isEmpty() ? QStringList() : texts.split('\t');
}

void CCellValue::RememberValue()
{
    if (!flags.testFlag(CellFlag::Remember))
        return;
    m_remembered = m_value;
    m_rememberedText = text;
}

CPenRecord CCellValue::GetFrameLine(CFrameElement::Side side) const
{
    const CFrameElement& used = frame.HasBorder() ? frame : std::as_const(*fontElement).GetFrame();
    const CFrameLine& line = used.lines[used.flags & CFrameElement::Uniform ? CFrameElement::Left : side];
    return {static_cast<int>(line.style), line.width.value, 0, line.brush.color};
}

bool CCellValue::GetFrameLine(CFrameElement::Side side, CPenRecord& line) const
{
    line = GetFrameLine(side);
    return frame.HasBorder();
}

void CCellValue::SetInnerMarginRect(const QRect& rect)
{
    innerMargins = {ToMargin(rect.left()), ToMargin(rect.top()), ToMargin(qint64(rect.right()) + 1),
        ToMargin(qint64(rect.bottom()) + 1)};
}

CCellValue::Record CCellValue::ToRecord() const
{
    Record record;
    qToLittleEndian(static_cast<int>(m_kind), record.data());
    qToLittleEndian(unsigned(flags), record.data() + FlagsAt);
    std::copy(m_range.bytes.begin(), m_range.bytes.end(), record.begin() + RangeAt);
    std::copy(m_value.bytes.begin(), m_value.bytes.end(), record.begin() + ValueAt);
    qToLittleEndian(decimalPosition, record.data() + DecimalPositionAt);
    return record;
}

void CCellValue::ReadRecord(const Record& record)
{
    const auto kind = static_cast<CellKind>(qFromLittleEndian<int>(record.data()));
    m_kind = std::find(std::begin(AllKinds), std::end(AllKinds), kind) != std::end(AllKinds) ? kind : CellKind::Text;
    flags = CellFlags(QFlag(qFromLittleEndian<int>(record.data() + FlagsAt)));
    std::copy_n(record.begin() + RangeAt, m_range.bytes.size(), m_range.bytes.begin());
    std::copy_n(record.begin() + ValueAt, m_value.bytes.size(), m_value.bytes.begin());
    decimalPosition = qFromLittleEndian<int>(record.data() + DecimalPositionAt);
}
