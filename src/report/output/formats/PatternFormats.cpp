#include "report/output/formats/PatternFormats.h"

#include "base/strings/Digits.h"
#include "base/text/NumberText.h"
#include "base/text/NumberWords.h"

#include <algorithm>

namespace {

// Returns null for a type that has no default pattern.
const ZnChar* GetDefaultPattern(ExpressionType type)
{
    using Type = ExpressionType;
    switch (type) {
    case Type::Bool:
    case Type::Byte:
    case Type::Short:
    case Type::Long: return u"%i";
    case Type::UShort:
    case Type::ULong: return u"%u";
    case Type::Int64: return u"%I64d";
    case Type::UInt64: return u"%I64u";
    case Type::Float:
    case Type::Double: return u"%g";
    case Type::String: return u"%s";
    case Type::Currency:
    case Type::Date: return u"";
    default: return nullptr;
    }
}

bool IsPlainNumberText(const QString& text)
{
    return std::all_of(text.begin(), text.end(),
        [](QChar character) { return IsDigit(character.unicode()) || character == ',' || character == '.'; });
}

// A text under a pattern for numbers or dates, such as "%d/%m", is printed as it is.
QCString RenderText(const ZnChar* pattern, const QCString& text)
{
    for (const ZnChar* at = pattern; *at; ++at) {
        if (*at != '%')
            continue;
        ++at;
        CFormatSpec().ParseWide(&at);
        if (!*at)
            break;
        if (*at != 's' && *at != 'S' && *at != '%')
            return text;
    }
    return Formatter::Render(pattern, text);
}

} // namespace

std::unique_ptr<CPrintFormat> CPrintFormatStringEx::CreateForType(ExpressionType type)
{
    const ZnChar* const pattern = GetDefaultPattern(type);
    return pattern ? std::make_unique<CPrintFormatStringEx>(type, pattern, type == ExpressionType::Long) : nullptr;
}

std::unique_ptr<CPrintFormat> CPrintFormatStringEx::CreateForVariable(ExpressionType type)
{
    const ZnChar* const pattern = GetDefaultPattern(type == ExpressionType::Unstored ? ExpressionType::Long : type);
    return pattern ? std::make_unique<CPrintFormatStringEx>(type, pattern) : nullptr;
}

CPrintFormatStringEx::CPrintFormatStringEx(ExpressionType type, QCString pattern, bool knowsWords)
    : CPrintFormat(std::move(pattern)), m_type(type), m_knowsWords(knowsWords || type == ExpressionType::Short)
{
}

QCString CPrintFormatStringEx::Format(const CTypedValuePtr& value, ExpressionType& type,
    const ZnChar* formatOverride) const
{
    const ZnChar* const ownPattern = GetFormatString().GetWideBuffer();
    const ZnChar* const pattern = formatOverride ? formatOverride : ownPattern;
    if (m_knowsWords)
        return FormatWords(pattern, ValueAs<int>(value), type);
    if (m_type == ExpressionType::Double) {
        type = m_type;
        return FormatNumberSpec(pattern, ValueAs<double>(value));
    }
    if (m_type == ExpressionType::Currency) {
        type = m_type;
        return ValueAs<CCurrency>(value).Format(pattern);
    }
    if (m_type == ExpressionType::Date) {
        type = m_type;
        const auto date = ValueAs<COleDateTime>(value);
        if (!date.IsValid())
            return {};
        return formatOverride || *pattern ? date.Format(pattern) : date.FormatLocale(0, COleDateTime::UserLcid);
    }

    const QCString text = FormatPrintf(*pattern ? pattern : ownPattern, value);
    if (IsNumber(type) && !IsPlainNumberText(text))
        type = ExpressionType::String;
    return text;
}

QCString CPrintFormatStringEx::FormatWords(const ZnChar* pattern, int number, ExpressionType& type)
{
    if (IsNumber(type) && (*pattern == 'O' || *pattern == 'T')) {
        const int language = WideToLong(pattern + 1);
        const QCString words = *pattern == 'O' ? NumberToOrdinal(number, language) : NumberToWords(number, language);
        if (!IsPlainNumberText(words)) {
            type = ExpressionType::String;
            return words;
        }
    }
    return Formatter::Render(pattern, number);
}

QCString CPrintFormatStringEx::FormatPrintf(const ZnChar* pattern, const CTypedValuePtr& value) const
{
    if (m_type == ExpressionType::String)
        return RenderText(pattern, ValueAs<QCString>(value));
    if (m_type == ExpressionType::Float)
        return Formatter::Render(pattern, ValueAs<double>(value));
    return Formatter::Render(pattern, ValueAs<std::int64_t>(value));
}

std::unique_ptr<CPrintFormat> CPrintFormatString::Clone(ExpressionType ownerType) const
{
    return CPrintFormatStringEx::CreateForType(ownerType);
}

QCString CPrintFormatString::Format(const CTypedValuePtr& value, ExpressionType&, const ZnChar* formatOverride) const
{
    const auto text = ValueAs<QCString>(value);
    const ZnChar* const pattern =
        formatOverride && !GetFormatString().isEmpty() ? GetFormatString().GetWideBuffer() : formatOverride;
    return IsGiven(pattern) ? RenderText(pattern, text) : text;
}

template<ExpressionType valueType>
QCString CPrintFormatWhole<valueType>::Format(const CTypedValuePtr& value, ExpressionType& type,
    const ZnChar* formatOverride) const
{
    type = valueType;
    const ZnChar* const pattern = formatOverride ? formatOverride : GetFormatString().GetWideBuffer();
    return Formatter::Render(*pattern ? pattern : GetDefaultPattern(valueType),
        ValueAs<typename StorageOf<valueType>::Type>(value));
}

template class CPrintFormatWhole<ExpressionType::Long>;
template class CPrintFormatWhole<ExpressionType::Int64>;
template class CPrintFormatWhole<ExpressionType::UInt64>;
