#include "report/definitions/values/ValueReaders.h"

#include "base/core/TextScanners.h"
#include "base/text/NumberText.h"
#include "base/text/WhiteSpace.h"
#include "report/definitions/expressions/CDefinitionSource.h"
#include "report/definitions/values/Keywords.h"
#include "report/objects/base/PrintFlags.h"
#include "report/objects/code/CPrintValueSpec.h"

#include <QRect>

#include <algorithm>

namespace {

std::optional<bool> WordToBoolean(const QString& word)
{
    if (const std::optional<bool> value = Keywords::Booleans().Find(word))
        return value;
    const ZnChar* end = nullptr;
    const int number = WideToLong(ToZnChars(word), &end);
    return word.isEmpty() || *end ? std::nullopt : std::optional(number != 0);
}

template<class T>
const ZnChar* SetConstantOrText(const ZnChar* text, bool isNumber, T number, CPrintValueSpec<T>& value,
    const CDefinitionSource& source)
{
    if (isNumber)
        value.SetConstant(number);
    else
        value.SetText(text, source.document, source.line);
    return text + TextLength(text);
}

} // namespace

const ZnChar* ReadDefinitionWord(const ZnChar* text, QString& word)
{
    SkipAsciiSpaces(&text);
    const ZnChar* end = text;
    while (*end && !IsWhiteSpace(*end))
        ++end;
    word = QStringView(text, end).toString();
    return end;
}

QString FirstWord(const QString& text)
{
    QString word;
    ReadDefinitionWord(ToZnChars(text), word);
    return word;
}

QStringList SplitWords(const QString& text)
{
    QStringList words;
    QString word;
    for (const ZnChar* rest = ReadDefinitionWord(ToZnChars(text), word); !word.isEmpty();
         rest = ReadDefinitionWord(rest, word))
        words += word;
    return words;
}

const ZnChar* ParseBoolean(const ZnChar* text, bool& value)
{
    QString word;
    const ZnChar* end = ReadDefinitionWord(text, word);
    value = Keywords::Booleans().Find(word).value_or(WideToLong(text) != 0);
    return end;
}

bool ToBoolean(const QString& text)
{
    bool value = false;
    ParseBoolean(ToZnChars(text), value);
    return value;
}

std::optional<bool> ToStrictBoolean(const QString& text)
{
    return WordToBoolean(FirstWord(text));
}

const ZnChar* ParseFlag(const ZnChar* text, unsigned mask, unsigned& flags, bool inverted)
{
    QString word;
    const ZnChar* end = ReadDefinitionWord(text, word);
    const std::optional<bool> value = WordToBoolean(word);
    if (!value)
        return text;
    flags = *value != inverted ? flags | mask : flags & ~mask;
    return end;
}

unsigned ParseUnsigned(const ZnChar* text, int base)
{
    return WideToULong(text, nullptr, base);
}

bool ParseFixed(const ZnChar* text, int& thousandths, int base)
{
    constexpr qint64 Largest = std::numeric_limits<int>::max();
    const bool isNegative = SkipAsciiSpaces(&text) == '-';
    if (isNegative || *text == '+')
        ++text;

    qint64 value = 0;
    bool hasDigit = false;
    for (; DigitValue(*text) < base; ++text, hasDigit = true)
        value = std::min(value * base + DigitValue(*text) * 1000, Largest);
    if (*text && (*text == '.' || *text == ',' || *text == GetDecimalPointCRT())) {
        for (int weight = 100; weight > 0 && DigitValue(*++text) < 10; weight /= 10, hasDigit = true)
            value = std::min(value + DigitValue(*text) * weight, Largest);
    }
    thousandths = hasDigit ? static_cast<int>(isNegative ? -value : value) : NoFixedValue;
    return hasDigit;
}

ZnChar ParseFirstChar(const ZnChar* text)
{
    return text ? *text : 0;
}

bool ParseArrayIndex(const ZnChar* text, QString& name)
{
    const QLatin1String keyword("ArrayIndex");
    const QStringView whole = QStringView(text).trimmed();
    if (!whole.startsWith(keyword))
        return false;
    const QStringView rest = whole.mid(keyword.size()).trimmed();
    const auto end = rest.indexOf(')');
    if (!rest.startsWith('(') || end < 0)
        return false;
    name = rest.mid(1, end - 1).trimmed().toString();
    return true;
}

const ZnChar* ParseCharset(const ZnChar* text, quint8& charSet)
{
    return ParseKeyword(text, Keywords::CharSets(), charSet);
}

const ZnChar* ParsePhase(const ZnChar* text, unsigned& phase)
{
    return ParseKeyword(text, Keywords::Phases(), phase);
}

const ZnChar* ParseMailProgram(const ZnChar* text, int& program)
{
    return ParseKeyword(text, Keywords::MailPrograms(), program);
}

int ParseCurrencyOrder(const ZnChar* text)
{
    return Keywords::CurrencyOrders().Find(ToQString(text)).value_or(WideToLong(text));
}

const ZnChar* ParseFractionFormat(const ZnChar* text, FractionMode& format, bool& simplify)
{
    const ZnChar* afterFormat = ParseKeyword(text, Keywords::FractionFormats(), format);
    if (afterFormat == text)
        return text;
    QString word;
    const ZnChar* end = ReadDefinitionWord(afterFormat, word);
    simplify = word == QLatin1String("Simplify");
    return simplify ? end : afterFormat;
}

const ZnChar* ParseOptions(const ZnChar* text, unsigned& options)
{
    for (const QString& word : SplitWords(ToQString(text)))
        options = ApplyFlagKeyword(options, Keywords::OutputOptions().Find(word).value_or(0));
    return text + TextLength(text);
}

unsigned ParseAlignFlags(const QString& text)
{
    unsigned flags = 0;
    for (const QString& word : SplitWords(text.left(text.indexOf(';'))))
        flags |= Keywords::AlignFlags().Find(word).value_or(0);
    return flags;
}

unsigned ParseStatistic(const QString& text)
{
    unsigned flags = 0;
    for (const QString& word : SplitWords(text)) {
        const std::optional<unsigned> bits = Keywords::Statistics().Find(word);
        if (!bits)
            break;
        flags |= *bits;
    }
    return flags;
}

const ZnChar* ParseDoubleOrExpression(const ZnChar* text, CPrintValueSpec<double>& value,
    const CDefinitionSource& source)
{
    bool isNumber = false;
    const double number = ToQString(text).toDouble(&isNumber);
    return SetConstantOrText(text, isNumber, number, value, source);
}

const ZnChar* ParseInt64OrExpression(const ZnChar* text, CPrintValueSpec<std::int64_t>& value,
    const CDefinitionSource& source)
{
    bool isNumber = false;
    const std::int64_t number = ToQString(text).toLongLong(&isNumber);
    return SetConstantOrText(text, isNumber, number, value, source);
}

const ZnChar* ReadIntOrExpression(const ZnChar* text, int& value, const CDefinitionSource& source)
{
    const ZnChar* position = text;
    if (SkipAsciiSpaces(&position) != '(') {
        const int number = WideToLong(text, &position);
        if (position != text)
            value = number;
        return position;
    }

    CDefinitionSource partial = source;
    partial.flags = CDefinitionSource::WithoutObjects;
    value = 0;
    const CExpressionHolder expression = partial.Compile(&position);
    if (!expression)
        return text;
    expression->EvaluateAs(&value);
    return position;
}

const ZnChar* ReadIntRect(const ZnChar* text, QRect& rect, const CDefinitionSource& source)
{
    // The limit is far beyond the size of any table, and keeps the rectangle's arithmetic from overflowing.
    constexpr int Limit = 1 << 29;
    int edge = 0;
    const auto readEdge = [&] {
        const ZnChar* start = std::exchange(text, ReadIntOrExpression(text, edge, source));
        edge = std::clamp(edge, -Limit, Limit);
        return text != start;
    };

    if (!readEdge())
        return text;
    rect.moveLeft(edge);
    if (!readEdge())
        return text;
    rect.moveTop(edge);
    if (!readEdge())
        return text;
    rect.setWidth(edge - rect.left());
    if (readEdge())
        rect.setHeight(edge - rect.top());
    return text;
}
