// CExpressionVariant::ChangeType and the members that it uses.

#include "expression/values/CExpressionVariant.h"

#include <cmath>
#include <limits>

namespace {

// Returns the type of the plain number in which a value is stored: Int64 for money, Long for Unstored.
ExpressionType StoredNumberOf(ExpressionType type)
{
    return type == ExpressionType::Currency   ? ExpressionType::Int64
           : type == ExpressionType::Unstored ? ExpressionType::Long
                                              : type;
}

// Adds a half and cuts off the decimals. Returns false when the fraction doesn't fit in the type.
template<class Whole> bool RoundFraction(CFraction fraction, CExpressionVariant& out)
{
    using Limits = std::numeric_limits<Whole>;
    if (fraction.IsNull()
        || !fraction.IsInRange(static_cast<std::int64_t>(Limits::min()), static_cast<std::uint64_t>(Limits::max())))
        return false;
    out.As<Whole>() = static_cast<Whole>(static_cast<std::int64_t>(fraction.ToDouble() + 0.5));
    return true;
}

} // namespace

bool CExpressionVariant::ChangeType(ExpressionType type)
{
    return type == m_type || ConvertText(type) || ConvertNumeric(type);
}

bool CExpressionVariant::ConvertText(ExpressionType type)
{
    if (m_type == ExpressionType::String)
        return type == m_type || (type <= ExpressionType::Date && StoreNumberAs(type, GetTypedPtr()));
    if (type != ExpressionType::String)
        return false;
    CExpressionVariant text(type);
    double day = 0;
    CTypedValuePtr source = GetTypedPtr();
    if (m_type == ExpressionType::Date && CTypedValuePtr(&day).SetFromValue(source))
        source = &day;
    source.type = StoredNumberOf(source.type);
    if (m_type == ExpressionType::Bytes || !text.GetTypedPtr().SetFromValue(source))
        return false;
    *this = std::move(text);
    return true;
}

bool CExpressionVariant::ConvertNumeric(ExpressionType type)
{
    if (m_type == ExpressionType::String || type == ExpressionType::String)
        return false;
    if (m_type == ExpressionType::Fraction)
        return ConvertFraction(type);
    if (m_type == ExpressionType::Bytes)
        return ConvertBytes(type);
    // No number becomes a truth value.
    if (type == ExpressionType::Bool && !IsReference(m_type))
        return false;
    return StoreNumberAs(type, {StoredNumberOf(m_type), m_payload});
}

bool CExpressionVariant::StoreNumberAs(ExpressionType type, const CTypedValuePtr& number)
{
    CExpressionVariant converted(StoredNumberOf(type));
    if (type == ExpressionType::Bytes || !converted.GetTypedPtr().SetFromValue(number))
        return false;
    converted.m_type = type;
    *this = std::move(converted);
    return true;
}

bool CExpressionVariant::ConvertFraction(ExpressionType type)
{
    const CFraction fraction = As<CFraction>();
    CExpressionVariant converted(type);
    switch (type) {
    case ExpressionType::Byte:
    case ExpressionType::Short:
    case ExpressionType::UShort:
    case ExpressionType::Long:
    case ExpressionType::ULong:
    case ExpressionType::Int64:
    case ExpressionType::UInt64:
        if (!VisitWholeNumber(type,
                [&](auto whole) { return RoundFraction<ValueOf<decltype(whole)>>(fraction, converted); }))
            return false;
        break;
    case ExpressionType::Bool: converted.As<int>() = fraction.GetNumerator() != 0; break;
    case ExpressionType::Bytes: return false;
    default:
        if (!converted.GetTypedPtr().SetFromFraction(fraction))
            return false;
    }
    *this = std::move(converted);
    return true;
}

// Reads the first 1, 2, 4 or 8 bytes of the block as a number, as many as its size allows.
bool CExpressionVariant::ConvertBytes(ExpressionType type)
{
    const CByteBlock& block = GetTypedPtr().As<CByteBlock>();
    const unsigned size = block.GetSize();
    if (size == 0)
        return false;
    const bool isReal = type == ExpressionType::Float || type == ExpressionType::Double || type == ExpressionType::Date;
    const bool isUnsigned = type == ExpressionType::ULong || type == ExpressionType::UInt64;
    const ExpressionType stored = size == 1  ? ExpressionType::Byte
                                  : size < 4 ? (isUnsigned ? ExpressionType::UShort : ExpressionType::Short)
                                  : size < 8 ? (isReal       ? ExpressionType::Float
                                                : isUnsigned ? ExpressionType::ULong
                                                             : ExpressionType::Long)
                                  : isReal   ? ExpressionType::Double
                                             : ExpressionType::Int64;
    std::byte number[PayloadSize] = {};
    std::memcpy(number, block.GetData(), std::min<std::size_t>(size, PayloadSize));
    return StoreNumberAs(type, {stored, number});
}
