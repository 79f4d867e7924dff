#include "report/output/formats/CPrintFormatGeneric.h"

#include "report/output/formats/CPrintFormatDate.h"
#include "report/output/formats/NumberFormats.h"
#include "report/output/formats/PatternFormats.h"

std::unique_ptr<CPrintFormat> CPrintFormatGeneric::CreateForType(ExpressionType type) const
{
    switch (type) {
    case ExpressionType::Float:
    case ExpressionType::Double: return std::make_unique<CPrintFormatDouble>(*this);
    case ExpressionType::Fraction: return std::make_unique<CPrintFormatFraction>(*this);
    case ExpressionType::Currency: return std::make_unique<CPrintFormatCurrency>(*this);
    case ExpressionType::String: return std::make_unique<CPrintFormatString>(GetFormatString());
    case ExpressionType::Date: return std::make_unique<CPrintFormatDate>(*this);
    default: return Clone(type);
    }
}

std::unique_ptr<CPrintFormat> CPrintFormatGeneric::Clone(ExpressionType) const
{
    auto copy = std::make_unique<CPrintFormatGeneric>(*this);
    copy->dateParts = 0;
    copy->language = {};
    return copy;
}

QCString CPrintFormatGeneric::Format(const CTypedValuePtr& value, ExpressionType& type,
    const ZnChar* formatOverride) const
{
    if (type == ExpressionType::Int64)
        return CPrintFormatInt64(GetFormatString()).Format(value, type, formatOverride);
    if (type == ExpressionType::UInt64)
        return CPrintFormatUInt64(GetFormatString()).Format(value, type, formatOverride);
    if (IsWholeNumber(type))
        return CPrintFormatLong(GetFormatString()).Format(value, type, formatOverride);
    if (type >= ExpressionType::Float && type <= ExpressionType::Date)
        return CreateForType(type)->Format(value, type, formatOverride);
    return {};
}
