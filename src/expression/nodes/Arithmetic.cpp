#include "expression/nodes/Arithmetic.h"

#include "expression/values/WideInteger.h"

namespace {

// Divides and rounds halves away from zero. The divisor must not be 0.
Wide DivideRounded(Wide dividend, Wide divisor)
{
    const Wide quotient = dividend / divisor;
    const Wide rest = dividend % divisor;
    if (Absolute(rest) * 2 < Absolute(divisor))
        return quotient;
    return quotient + ((dividend < 0) == (divisor < 0) ? 1 : -1);
}

} // namespace

bool Calculate(ExpressionOperator op, CFraction left, CFraction right, CFraction& result)
{
    switch (op) {
    case ExpressionOperator::Add: result = left + right; break;
    case ExpressionOperator::Subtract:
        // The lowest numerator has no opposite. Negating it gives null, which the sum would silently treat as zero.
        if (!right.IsNull() && (-right).IsNull())
            return false;
        result = left - right;
        break;
    case ExpressionOperator::Multiply: result = left * right; break;
    case ExpressionOperator::Divide:
        if (!right.IsNull() && right.GetNumerator() == 0)
            return false;
        result = left / right;
        break;
    default: return false;
    }
    // A null result from two operands that aren't null means an overflow.
    return !result.IsNull() || left.IsNull() || right.IsNull();
}

bool Calculate(ExpressionOperator op, CCurrency left, CCurrency right, CCurrency& result)
{
    const Wide a = left.GetValue();
    const Wide b = right.GetValue();
    Wide value = 0;
    switch (op) {
    case ExpressionOperator::Add: value = a + b; break;
    case ExpressionOperator::Subtract: value = a - b; break;
    case ExpressionOperator::Multiply: value = DivideRounded(a * b, CCurrency::Scale); break;
    case ExpressionOperator::Divide:
        if (b == 0)
            return false;
        value = DivideRounded(a * CCurrency::Scale, b);
        break;
    default: return false;
    }
    if (left.IsNull() || right.IsNull()) {
        result.SetValue(CCurrency::Null);
        return true;
    }
    result.SetValue(static_cast<std::int64_t>(value));
    return value >= std::numeric_limits<std::int64_t>::min() && value < CCurrency::Null;
}

bool Calculate(ExpressionOperator op, const QCString& left, const QCString& right, QCString& result)
{
    if (op != ExpressionOperator::Add || left.size() > MaxTextLength - right.size())
        return false;
    result = left + right;
    return true;
}

bool Calculate(ExpressionOperator op, const COleDateTime& left, const COleDateTime& right, COleDateTime& result)
{
    double day = 0;
    if (!Calculate(op, left.GetOleDate(), right.GetOleDate(), day))
        return false;
    result.SetOleDate(day);
    return true;
}
