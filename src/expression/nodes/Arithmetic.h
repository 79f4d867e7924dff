#pragma once

#include "expression/nodes/ExpressionOperator.h"
#include "expression/values/ValueStorage.h"

#include <limits>
#include <type_traits>

// Applies the operators to two values of the same type. Calculate returns false when there is no result: the type
// doesn't support the operator, the divisor is zero, or the result doesn't fit in a type that doesn't wrap.

// An expression that would make a longer text than this has no value. Without a limit, a few nested calls could fill
// the memory.
constexpr int MaxTextLength = 1 << 20;

// Whole numbers wrap around at the size of their type.
template<class Whole, std::enable_if_t<std::is_integral_v<Whole>, int> = 0>
bool Calculate(ExpressionOperator op, Whole left, Whole right, Whole& result)
{
    const auto a = static_cast<std::uint64_t>(left);
    const auto b = static_cast<std::uint64_t>(right);
    switch (op) {
    case ExpressionOperator::Add: result = static_cast<Whole>(a + b); return true;
    case ExpressionOperator::Subtract: result = static_cast<Whole>(a - b); return true;
    case ExpressionOperator::Multiply: result = static_cast<Whole>(a * b); return true;
    case ExpressionOperator::BitAnd: result = static_cast<Whole>(a & b); return true;
    case ExpressionOperator::BitOr: result = static_cast<Whole>(a | b); return true;
    case ExpressionOperator::BitXor: result = static_cast<Whole>(a ^ b); return true;
    case ExpressionOperator::Divide:
    case ExpressionOperator::Remainder:
        if (right == 0
            || (std::is_signed_v<Whole> && left == std::numeric_limits<Whole>::min()
                && right == static_cast<Whole>(-1)))
            return false;
        result = static_cast<Whole>(op == ExpressionOperator::Divide ? left / right : left % right);
        return true;
    default: return false;
    }
}

template<class Real, std::enable_if_t<std::is_floating_point_v<Real>, int> = 0>
bool Calculate(ExpressionOperator op, Real left, Real right, Real& result)
{
    switch (op) {
    case ExpressionOperator::Add: result = left + right; return true;
    case ExpressionOperator::Subtract: result = left - right; return true;
    case ExpressionOperator::Multiply: result = left * right; return true;
    case ExpressionOperator::Divide: result = left / right; return right != 0;
    default: return false;
    }
}

bool Calculate(ExpressionOperator op, CFraction left, CFraction right, CFraction& result);
// Null money makes the result null.
bool Calculate(ExpressionOperator op, CCurrency left, CCurrency right, CCurrency& result);
// Texts support only Add, which joins them.
bool Calculate(ExpressionOperator op, const QCString& left, const QCString& right, QCString& result);
// Dates are calculated as their day numbers.
bool Calculate(ExpressionOperator op, const COleDateTime& left, const COleDateTime& right, COleDateTime& result);
inline bool Calculate(ExpressionOperator, CObjectReference, CObjectReference, CObjectReference&)
{
    return false;
}

// Returns the opposite of a value. Whole numbers wrap, and a null value stays null.
template<class T> T Negate(const T& value)
{
    if constexpr (std::is_integral_v<T>)
        return static_cast<T>(0 - static_cast<std::uint64_t>(value));
    else if constexpr (std::is_same_v<T, CCurrency>)
        return value.IsNull() ? value
                              : CCurrency(static_cast<std::int64_t>(0 - static_cast<std::uint64_t>(value.GetValue())));
    else
        return -value;
}

// Real numbers use <= itself, so that a comparison with NaN is false.
template<class T> bool IsNotGreater(const T& left, const T& right)
{
    if constexpr (std::is_floating_point_v<T>)
        return left <= right;
    else
        return !(right < left);
}

template<class T> bool Compare(ExpressionOperator op, const T& left, const T& right)
{
    switch (op) {
    case ExpressionOperator::Equal: return left == right;
    case ExpressionOperator::NotEqual: return !(left == right);
    case ExpressionOperator::Less: return left < right;
    case ExpressionOperator::Greater: return right < left;
    case ExpressionOperator::LessEqual: return IsNotGreater(left, right);
    default: return IsNotGreater(right, left);
    }
}
