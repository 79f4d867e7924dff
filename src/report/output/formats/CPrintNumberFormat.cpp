#include "report/output/formats/CPrintNumberFormat.h"

#include "base/text/NumberText.h"

#include <QLocale>

#include <cmath>
#include <iterator>

namespace {

// In these patterns N is the number and S the currency symbol. The minus and the parentheses are written only for a
// negative number, and a blank only when there is a symbol.
// clang-format off
constexpr const char* Patterns[] = {
    "(SN)", "-SN", "S-N", "(NS)", "-NS", "N-S", "NS-", "-N S", "-S N", "N S-", "S N-", "S -N", "N- S", "(S N)", "(N S)",
};
// clang-format on

const char* FindPattern(int number)
{
    const bool isKnown = number >= 0 && number < static_cast<int>(std::size(Patterns));
    return Patterns[isKnown ? number : CPrintNumberFormat::DefaultOrder];
}

QCString ChooseSeparator(const QCString& given, unsigned options, ZnChar ofCrt, ZnChar ofQt, ZnChar otherwise)
{
    if (!given.isEmpty())
        return given;
    const ZnChar character = options & CPrintNumberFormat::SeparatorsFromCrt  ? ofCrt
                             : options & CPrintNumberFormat::SeparatorsFromQt ? ofQt
                                                                              : otherwise;
    return character ? QCString(&character, 1) : QCString();
}

} // namespace

void CPrintNumberFormat::SetDecimals(int count)
{
    decimals = count;
    given |= DecimalsGiven;
}

void CPrintNumberFormat::SetDecimalSeparator(const QCString& text)
{
    decimalSeparator = text;
    given |= DecimalSeparatorGiven;
}

void CPrintNumberFormat::SetThousandSeparator(const QCString& text)
{
    thousandSeparator = text;
    given |= ThousandSeparatorGiven;
    options.SetBits(Grouping, !text.isEmpty());
}

void CPrintNumberFormat::SetCurrencySymbol(const QCString& text)
{
    currencySymbol = text;
    given |= CurrencySymbolGiven;
}

void CPrintNumberFormat::SetNegativeOrder(int pattern)
{
    negativeOrder = pattern;
    given |= NegativeOrderGiven;
}

void CPrintNumberFormat::SetPositiveOrder(int pattern)
{
    positiveOrder = pattern;
    given |= PositiveOrderGiven;
}

void CPrintNumberFormat::ApplyLocaleDefaults()
{
    const QLocale locale;
    if (!(given & CurrencySymbolGiven))
        currencySymbol = locale.currencySymbol();
    if (!(given & DecimalSeparatorGiven))
        decimalSeparator = QString(locale.decimalPoint());
    if (!(given & ThousandSeparatorGiven))
        thousandSeparator = QString(locale.groupSeparator());
}

CNumberFormat CPrintNumberFormat::MakeTextFormat() const
{
    const CNumberSeparators& user = GetNumberSeparators();
    CNumberFormat format;
    format.decimals = decimals;
    format.flags = CNumberFormat::FromNowhere;
    if (options.value & RemoveTrailingZeros)
        format.flags |= CNumberFormat::TrimZeros;
    if (options.value & Grouping)
        format.flags |= CNumberFormat::Group;
    format.decimalPoint =
        ChooseSeparator(decimalSeparator, options.value, user.crtDecimalPoint, user.qtDecimalPoint, '.');
    format.groupSeparator =
        ChooseSeparator(thousandSeparator, options.value, user.crtThousandsSeparator, user.qtGroupSeparator, ',');
    return format;
}

QCString CPrintNumberFormat::FormatNumber(double value) const
{
    return FormatWithPattern(value, MakeTextFormat(), value < 0 ? negativeOrder : positiveOrder);
}

QCString CPrintNumberFormat::FormatWithPattern(double value, const CNumberFormat& format, int pattern) const
{
    QCString text;
    for (const char* part = FindPattern(pattern); *part; ++part) {
        if (*part == 'N')
            text += FormatDoubleSpec(std::fabs(value), format);
        else if (*part == 'S')
            text += currencySymbol;
        else if (*part == ' ' ? !currencySymbol.isEmpty() : value < 0)
            text += QLatin1Char(*part);
    }
    return text;
}
