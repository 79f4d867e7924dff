#pragma once

#include "base/text/CLanguageLocale.h"
#include "report/output/formats/CPrintFormat.h"
#include "report/output/formats/CPrintNumberFormat.h"

// How a fraction is written: as 3/2, as 1 1/2 or as a decimal number. Keywords of definitions map to these numbers.
enum class FractionMode : int { Fraction = 0, IntegralFraction = 1, Floating = 2 };

// The format settings of a definition item. They also serve as a format for a value of any type.
class CPrintFormatGeneric : public CPrintFormat
{
public:
    // Returns the format that a field of the type gets from these settings.
    std::unique_ptr<CPrintFormat> CreateForType(ExpressionType type) const;

    // The copy leaves out dateParts and language.
    std::unique_ptr<CPrintFormat> Clone(ExpressionType ownerType) const override;
    // Picks the format by the type that is passed in. Returns an empty text for a type that can't be printed.
    QCString Format(const CTypedValuePtr& value, ExpressionType& type, const ZnChar* formatOverride) const override;

    CPrintNumberFormat number;
    FractionMode fractionMode = FractionMode::Fraction;
    bool reducesFractions = false;
    // Holds a COleDateTime::PartFlag. With 0 the date is written, and the time too unless it is midnight.
    int dateParts = 0;
    CLanguageLocale language;
};
