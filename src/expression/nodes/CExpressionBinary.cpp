#include "expression/nodes/CExpressionBinary.h"

#include "expression/nodes/Arithmetic.h"
#include "expression/nodes/CPreviewScope.h"

namespace {

constexpr bool HasBits(ExpressionType type)
{
    return type >= ExpressionType::Short && type <= ExpressionType::UInt64;
}

// Truth values, bytes and dates have no arithmetic in their own types. They take part only after conversion to the
// other operand's type.
constexpr bool HasArithmetic(ExpressionType type)
{
    return HasBits(type) || (type >= ExpressionType::Float && type <= ExpressionType::String);
}

constexpr bool HasSign(ExpressionType type)
{
    return type == ExpressionType::Short || type == ExpressionType::Long || type == ExpressionType::Int64
           || (type >= ExpressionType::Float && type <= ExpressionType::Currency);
}

bool EvaluateFlag(CExpression* node, int& result)
{
    return node && node->EvaluateAs({ExpressionType::Bool, &result});
}

} // namespace

ExpressionType CExpressionBinary::GetArithmeticType(ExpressionType left, ExpressionType right) const
{
    const ExpressionType type = CombineValueTypes(left, right);
    return m_operator == ExpressionOperator::Divide && HasBits(type) ? ExpressionType::Fraction : type;
}

ExpressionType CExpressionBinary::GetResultType() const
{
    if (IsLogical(m_operator) || IsComparison(m_operator) || IsAssignment(m_operator))
        return ExpressionType::Bool;
    if (!m_left || m_operator == ExpressionOperator::None)
        return ExpressionType::None;
    return m_right ? GetArithmeticType(m_left->GetResultType(), m_right->GetResultType()) : m_left->GetResultType();
}

bool CExpressionBinary::EvaluateInto(CExpressionScratchValue& value)
{
    if (!m_left) {
        value.SetType(GetResultType());
        return false;
    }
    if (!IsLogical(m_operator) && !IsComparison(m_operator) && !IsAssignment(m_operator))
        return m_right ? EvaluateArithmetic(value) : EvaluatePrefix(value);
    value.SetType(ExpressionType::Bool);
    if (IsLogical(m_operator))
        return EvaluateLogical(value.As<int>());
    if (IsComparison(m_operator))
        return EvaluateComparison(value.As<int>());
    if (m_right && !CPreviewScope::IsActive())
        m_left->AssignFrom(*m_right, GetAssignmentCode(m_operator));
    return false;
}

bool CExpressionBinary::EvaluateLogical(int& result)
{
    int left = 0;
    if (!EvaluateFlag(m_left.get(), left))
        return false;
    if (m_operator == ExpressionOperator::Not) {
        result = left == 0;
        return true;
    }
    const bool isDecided = (left != 0) == (m_operator == ExpressionOperator::Or);
    if (!isDecided && m_right)
        return EvaluateFlag(m_right.get(), result);
    result = left;
    return isDecided || m_operator == ExpressionOperator::And;
}

bool CExpressionBinary::EvaluateComparison(int& result)
{
    CExpressionScratchValue left, right;
    if (!m_right || !m_left->EvaluateInto(left) || !m_right->EvaluateInto(right))
        return false;
    ExpressionType type = CombineValueTypes(left.GetType(), right.GetType());
    // Floats are compared as doubles, because single precision would make different numbers look equal.
    if (type == ExpressionType::Float)
        type = ExpressionType::Double;
    if (type == ExpressionType::OtherObject || !left.ConvertTo(type) || !right.ConvertTo(type))
        return false;
    return VisitValueType(type, [&](auto constant) {
        using T = ValueOf<decltype(constant)>;
        result = Compare(m_operator, left.As<T>(), right.As<T>());
        return true;
    });
}

bool CExpressionBinary::EvaluatePrefix(CExpressionScratchValue& value)
{
    if (!m_left->EvaluateInto(value))
        return false;
    const ExpressionType type = value.GetType();
    switch (m_operator) {
    case ExpressionOperator::Add: return HasSign(type) || HasBits(type);
    case ExpressionOperator::Subtract:
        return HasSign(type) && VisitValueType(type, [&value](auto constant) {
            using T = ValueOf<decltype(constant)>;
            if constexpr (HasSign(decltype(constant)::value))
                value.As<T>() = Negate(value.As<T>());
            return true;
        });
    case ExpressionOperator::Complement:
        return HasBits(type) && VisitWholeNumber(type, [&value](auto constant) {
            using T = ValueOf<decltype(constant)>;
            value.As<T>() = static_cast<T>(~value.As<T>());
            return true;
        });
    default: return false;
    }
}

bool CExpressionBinary::EvaluateArithmetic(CExpressionScratchValue& value)
{
    CExpressionScratchValue left, right;
    if (!m_left->EvaluateInto(left)) {
        value.SetType(GetArithmeticType(left.GetType(), m_right->GetResultType()));
        return false;
    }
    const bool isComplete = m_right->EvaluateInto(right);
    const ExpressionType type = GetArithmeticType(left.GetType(), right.GetType());
    value.SetType(type);
    if (!isComplete || !HasArithmetic(type) || !left.ConvertTo(type) || !right.ConvertTo(type))
        return false;
    return VisitValueType(type, [&](auto constant) {
        using T = ValueOf<decltype(constant)>;
        return Calculate(m_operator, left.As<T>(), right.As<T>(), value.As<T>());
    });
}

void CExpressionBinary::Visit(CExpressionBindingList& list)
{
    if (IsAssignment(m_operator) && m_left)
        m_left->Visit(list);
}
