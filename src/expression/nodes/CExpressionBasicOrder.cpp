#include "expression/nodes/CExpressionBasicOrder.h"

#include <algorithm>

namespace {

// Returns the type in which numbers of two different types are compared.
ExpressionType GetOrderType(ExpressionType a, ExpressionType b)
{
    const auto [lower, higher] = std::minmax(a, b);
    if (lower == ExpressionType::Float || lower == ExpressionType::Double || lower == ExpressionType::Fraction)
        return lower;
    if (higher == ExpressionType::UShort)
        return lower == ExpressionType::Short ? ExpressionType::Long : ExpressionType::Int64;
    if (higher == ExpressionType::ULong && lower > ExpressionType::Byte)
        return ExpressionType::Int64;
    return higher;
}

// Converts like ConvertTo, except that a 64-bit number counts as whole units of money instead of ten-thousandths.
void ConvertNumber(CExpressionVariant& value, ExpressionType type)
{
    const bool isLarge = value.GetType() == ExpressionType::Int64 || value.GetType() == ExpressionType::UInt64;
    if (isLarge && type == ExpressionType::Currency)
        value.ConvertTo(ExpressionType::Double);
    value.ConvertTo(type);
}

} // namespace

bool CExpressionBasicOrder::IsLess(const CExpressionBasicOrder& other) const
{
    const ExpressionType a = m_value.GetType();
    const ExpressionType b = other.m_value.GetType();
    if (a == b || !IsNumber(a) || !IsNumber(b))
        return m_value.IsLess(other.m_value);
    const ExpressionType type = GetOrderType(a, b);
    CExpressionVariant left = m_value;
    CExpressionVariant right = other.m_value;
    ConvertNumber(left, type);
    ConvertNumber(right, type);
    return left.IsLess(right);
}
