#pragma once

#include "report/output/formats/CPrintFormatGeneric.h"

// The base of the formats for numbers with decimals, which are made from the settings of a definition item. When there
// is a pattern for FormatNumberSpec, it is used instead of the other settings.
class CPrintFormatDoubleOrCurrency : public CPrintFormat
{
protected:
    explicit CPrintFormatDoubleOrCurrency(const CPrintFormatGeneric& settings)
        : CPrintFormat(settings), m_number(settings.number)
    {
    }

    CPrintNumberFormat m_number;
};

// Formats an amount of money. It ignores its own pattern and only uses one that is passed as an override.
class CPrintFormatCurrency : public CPrintFormatDoubleOrCurrency
{
public:
    explicit CPrintFormatCurrency(const CPrintFormatGeneric& settings);

    std::unique_ptr<CPrintFormat> Clone(ExpressionType) const override
    {
        return std::make_unique<CPrintFormatCurrency>(*this);
    }
    QCString Format(const CTypedValuePtr& value, ExpressionType& type, const ZnChar* formatOverride) const override;
};

class CPrintFormatDouble : public CPrintFormatDoubleOrCurrency
{
public:
    explicit CPrintFormatDouble(const CPrintFormatGeneric& settings) : CPrintFormatDoubleOrCurrency(settings) {}

    std::unique_ptr<CPrintFormat> Clone(ExpressionType) const override
    {
        return std::make_unique<CPrintFormatDouble>(*this);
    }
    QCString Format(const CTypedValuePtr& value, ExpressionType& type, const ZnChar* formatOverride) const override;

protected:
    QCString FormatValue(double value, const ZnChar* formatOverride) const;
};

class CPrintFormatFraction : public CPrintFormatDouble
{
public:
    explicit CPrintFormatFraction(const CPrintFormatGeneric& settings);

    std::unique_ptr<CPrintFormat> Clone(ExpressionType) const override
    {
        return std::make_unique<CPrintFormatFraction>(*this);
    }
    QCString Format(const CTypedValuePtr& value, ExpressionType& type, const ZnChar* formatOverride) const override;

private:
    FractionMode m_mode;
    bool m_reduces;
};
