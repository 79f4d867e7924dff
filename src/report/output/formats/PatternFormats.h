#pragma once

#include "report/output/formats/CPrintFormat.h"

// The formats in this file have a pattern as their only setting.

// Formats values of one type with that type's kind of pattern: printf's for whole numbers and texts, a number
// specification for doubles and money, and strftime's for dates.
class CPrintFormatStringEx : public CPrintFormat
{
public:
    // These make a format with the type's default pattern, or return null for a type that has none. A Short can always
    // be written in words, and a Long when its format comes from CreateForType: the pattern "T19" gives the Dutch
    // cardinal, and "O12" the French ordinal.
    static std::unique_ptr<CPrintFormat> CreateForType(ExpressionType type);
    static std::unique_ptr<CPrintFormat> CreateForVariable(ExpressionType type);

    CPrintFormatStringEx(ExpressionType type, QCString pattern, bool knowsWords = false);

    std::unique_ptr<CPrintFormat> Clone(ExpressionType) const override
    {
        return std::make_unique<CPrintFormatStringEx>(*this);
    }
    QCString Format(const CTypedValuePtr& value, ExpressionType& type, const ZnChar* formatOverride) const override;

private:
    static QCString FormatWords(const ZnChar* pattern, int number, ExpressionType& type);
    QCString FormatPrintf(const ZnChar* pattern, const CTypedValuePtr& value) const;

    ExpressionType m_type;
    bool m_knowsWords;
};

// Formats a text. Without an override the text is printed as it is; with one, the format's own pattern wins if it has
// any.
class CPrintFormatString : public CPrintFormat
{
public:
    explicit CPrintFormatString(QCString pattern = {}) : CPrintFormat(std::move(pattern)) {}

    // Returns the default format for the owner's type instead of a copy.
    std::unique_ptr<CPrintFormat> Clone(ExpressionType ownerType) const override;
    QCString Format(const CTypedValuePtr& value, ExpressionType& type, const ZnChar* formatOverride) const override;
};

// Formats a whole number. An empty override selects the type's default pattern.
template<ExpressionType valueType> class CPrintFormatWhole : public CPrintFormat
{
public:
    explicit CPrintFormatWhole(QCString pattern = {}) : CPrintFormat(std::move(pattern)) {}

    std::unique_ptr<CPrintFormat> Clone(ExpressionType) const override
    {
        return std::make_unique<CPrintFormatWhole>(*this);
    }
    QCString Format(const CTypedValuePtr& value, ExpressionType& type, const ZnChar* formatOverride) const override;
};

extern template class CPrintFormatWhole<ExpressionType::Long>;
extern template class CPrintFormatWhole<ExpressionType::Int64>;
extern template class CPrintFormatWhole<ExpressionType::UInt64>;
using CPrintFormatLong = CPrintFormatWhole<ExpressionType::Long>;
using CPrintFormatInt64 = CPrintFormatWhole<ExpressionType::Int64>;
using CPrintFormatUInt64 = CPrintFormatWhole<ExpressionType::UInt64>;
