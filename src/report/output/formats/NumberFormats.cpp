#include "report/output/formats/NumberFormats.h"

#include "base/text/NumberText.h"

#include <cmath>

CPrintFormatCurrency::CPrintFormatCurrency(const CPrintFormatGeneric& settings) : CPrintFormatDoubleOrCurrency(settings)
{
    m_number.ApplyLocaleDefaults();
}

QCString CPrintFormatCurrency::Format(const CTypedValuePtr& value, ExpressionType& type,
    const ZnChar* formatOverride) const
{
    type = ExpressionType::Currency;
    const auto amount = ValueAs<CCurrency>(value);
    if (amount.IsNull())
        return {};
    return IsGiven(formatOverride) ? amount.Format(formatOverride) : m_number.FormatNumber(amount.ToDouble());
}

QCString CPrintFormatDouble::Format(const CTypedValuePtr& value, ExpressionType& type,
    const ZnChar* formatOverride) const
{
    type = ExpressionType::Double;
    return FormatValue(value.GetAsDouble(), formatOverride);
}

QCString CPrintFormatDouble::FormatValue(double value, const ZnChar* formatOverride) const
{
    if (m_number.accuracy != 0)
        value = std::floor(value / m_number.accuracy + 0.5) * m_number.accuracy;
    const ZnChar* const pattern = IsGiven(formatOverride) ? formatOverride : GetFormatString().GetWideBuffer();
    return *pattern ? FormatNumberSpec(pattern, value) : m_number.FormatNumber(value);
}

CPrintFormatFraction::CPrintFormatFraction(const CPrintFormatGeneric& settings)
    : CPrintFormatDouble(settings), m_mode(settings.fractionMode), m_reduces(settings.reducesFractions)
{
}

QCString CPrintFormatFraction::Format(const CTypedValuePtr& value, ExpressionType& type,
    const ZnChar* formatOverride) const
{
    auto fraction = ValueAs<CFraction>(value);
    if (m_reduces)
        fraction.Reduce();
    type = ExpressionType::Fraction;
    if (m_mode == FractionMode::Fraction)
        return fraction.ToText();
    if (m_mode == FractionMode::IntegralFraction)
        return fraction.ToMixedText();
    type = ExpressionType::Double;
    return fraction.IsNull() ? QCString() : FormatValue(fraction.ToDouble(), formatOverride);
}
