#pragma once

#include "report/output/formats/CPrintFormat.h"

// Formats that are a pattern and nothing else.

// A value of one type by that type's own kind of pattern: printf's for whole numbers and
// texts, a number specification for doubles and money, strftime's for dates.
class CPrintFormatStringEx : public CPrintFormat
{
public:
    // With the type's default pattern; null for a type that has none. In those of CreateForType
    // a Long may also be written in words, as a Short always may: "T19" gives the Dutch
    // cardinal, "O12" the French ordinal.
    static std::unique_ptr<CPrintFormat> CreateForType(ExpressionType type);
    static std::unique_ptr<CPrintFormat> CreateForVariable(ExpressionType type);

    CPrintFormatStringEx(ExpressionType type, QCString pattern, bool knowsWords = false);

    std::unique_ptr<CPrintFormat> Clone(const CPrintTextField*) const override { return std::make_unique<CPrintFormatStringEx>(*this); }
    QCString Format(const CTypedValuePtr& value, ExpressionType& type, const ZnChar* formatOverride) const override;

private:
    static QCString FormatWords(const ZnChar* pattern, int number, ExpressionType& type);
    QCString FormatPrintf(const ZnChar* pattern, const CTypedValuePtr& value) const;

    ExpressionType m_type;
    bool m_knowsWords;
};

// A text. Its own pattern only counts when an override is passed, and then goes before it.
class CPrintFormatString : public CPrintFormat
{
public:
    explicit CPrintFormatString(QCString pattern = {}) : CPrintFormat(std::move(pattern)) {}

    // The default format of the owner's type.
    std::unique_ptr<CPrintFormat> Clone(const CPrintTextField* owner) const override;
    QCString Format(const CTypedValuePtr& value, ExpressionType& type, const ZnChar* formatOverride) const override;
};

// A whole number. An empty override asks for the default pattern.
template<ExpressionType valueType> class CPrintFormatWhole : public CPrintFormat
{
public:
    explicit CPrintFormatWhole(QCString pattern = {}) : CPrintFormat(std::move(pattern)) {}

    std::unique_ptr<CPrintFormat> Clone(const CPrintTextField*) const override { return std::make_unique<CPrintFormatWhole>(*this); }
    QCString Format(const CTypedValuePtr& value, ExpressionType& type, const ZnChar* formatOverride) const override;
};

extern template class CPrintFormatWhole<ExpressionType::Long>;
extern template class CPrintFormatWhole<ExpressionType::Int64>;
extern template class CPrintFormatWhole<ExpressionType::UInt64>;
using CPrintFormatLong = CPrintFormatWhole<ExpressionType::Long>;
using CPrintFormatInt64 = CPrintFormatWhole<ExpressionType::Int64>;
using CPrintFormatUInt64 = CPrintFormatWhole<ExpressionType::UInt64>;
