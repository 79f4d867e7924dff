#include "expression/functions/CExpressionFooInheritNumeric.h"

namespace {

ExpressionType GetRoundedType(ExpressionType type)
{
    if (type == ExpressionType::String)
        return ExpressionType::Double;
    const bool isKnown = (IsNumber(type) && type != ExpressionType::Unstored) || type == ExpressionType::Date;
    return isKnown ? type : ExpressionType::None;
}

} // namespace

ExpressionType CExpressionFooInheritNumeric::GetResultType() const
{
    return GetRoundedType(GetTypeOf(0));
}

bool CExpressionFooInheritNumeric::EvaluateInto(CExpressionScratchValue& value)
{
    value.Clear();
    const bool hasValue = ReadValue(0, value);
    const ExpressionType type = GetRoundedType(value.GetType());
    if (type == ExpressionType::None)
        value.Clear();
    else
        value.ConvertTo(type);
    return hasValue && type != ExpressionType::None && (GetCount() == 1 ? EvaluateOne(value) : EvaluateTwo(value));
}

bool CExpressionFooInheritNumeric::EvaluateOne(CExpressionScratchValue& value) const
{
    switch (value.GetType()) {
    case ExpressionType::Float:
        value.As<float>() = static_cast<float>(ToWhole(static_cast<double>(value.As<float>())));
        break;
    case ExpressionType::Double: value.As<double>() = ToWhole(value.As<double>()); break;
    case ExpressionType::Fraction: value.As<CFraction>() = ToWhole(value.As<CFraction>()); break;
    case ExpressionType::Currency: value.As<CCurrency>() = ToWhole(value.As<CCurrency>()); break;
    case ExpressionType::Date: {
        COleDateTime& date = value.As<COleDateTime>();
        if (date.IsValid())
            date = COleDateTime(date.GetDate().addDays(IsNextDay(date.GetTime()) ? 1 : 0));
        break;
    }
    default: break;
    }
    return true;
}

bool CExpressionFooInheritNumeric::EvaluateTwo(CExpressionScratchValue& value) const
{
    CExpressionScratchValue step;
    return GetCount() == 2 && ReadValue(1, step) && EvaluateToStep(value, step);
}

bool CExpressionFooInheritNumeric::EvaluateToStep(CExpressionScratchValue& value, CExpressionScratchValue& step) const
{
    if (value.GetType() == ExpressionType::Fraction) {
        if (!step.ConvertTo(ExpressionType::Fraction) || step.As<CFraction>().GetNumerator() == 0)
            return false;
        const CFraction unit = step.As<CFraction>();
        const CFraction result = ToWhole(value.As<CFraction>() / unit) * unit;
        const bool isLost = result.IsNull() && !value.As<CFraction>().IsNull();
        value.As<CFraction>() = result;
        return !isLost;
    }
    if (value.GetType() == ExpressionType::Date || !step.ConvertTo(ExpressionType::Double) || step.As<double>() == 0)
        return false;
    const double unit = step.As<double>();
    if (value.GetType() == ExpressionType::Currency) {
        value.As<CCurrency>() = ToStep(value.As<CCurrency>(), unit);
        return true;
    }
    double number = 0;
    CTypedValuePtr(&number).SetFromValue(value.GetTypedPtr());
    return value.GetTypedPtr().SetFromDouble(ToWhole(number / unit) * unit);
}
