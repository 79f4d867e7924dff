#pragma once

#include "base/text/CLanguageLocale.h"
#include "report/output/formats/CPrintFormat.h"
#include "report/output/formats/CPrintNumberFormat.h"

// The numbers are those of the definition language.
enum class FractionMode : int { Fraction = 0, IntegralFraction = 1, Floating = 2 };

// The format settings of a definition item, and a format for a value of any type. A value.
class CPrintFormatGeneric : public CPrintFormat
{
public:
    // The format that a field of the type gets from these settings.
    std::unique_ptr<CPrintFormat> CreateForType(ExpressionType type) const;

    // Without the settings of dates.
    std::unique_ptr<CPrintFormat> Clone(const CPrintTextField* owner) const override;
    // By the type that comes in; empty for one that has no text.
    QCString Format(const CTypedValuePtr& value, ExpressionType& type, const ZnChar* formatOverride) const override;

    CPrintNumberFormat number;
    FractionMode fractionMode = FractionMode::Fraction;
    bool reducesFractions = false;
    // A COleDateTime::PartFlag; with 0 the date, and the time unless it is midnight.
    int dateParts = 0;
    CLanguageLocale language;
};
