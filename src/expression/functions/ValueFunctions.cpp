#include "expression/functions/CExpressionBinaryFoos.h"
#include "expression/nodes/CPreviewScope.h"

#include <limits>

namespace {

// If(condition, a, b) evaluates only the branch that the condition selects. When both branches are numbers, the result
// has their common type; otherwise it has the type of the selected branch.
class CExpressionFooIf : public CExpressionFoo
{
    using CExpressionFoo::CExpressionFoo;

    ExpressionType GetResultType() const override
    {
        if (GetCount() < 2)
            return CExpressionFoo::GetResultType();
        const ExpressionType first = GetTypeOf(1);
        const ExpressionType second = GetTypeOf(2);
        if (IsNumber(first) && IsNumber(second))
            return CombineValueTypes(first, second);
        if (CSettledTypeScope::IsActive())
            return first == second ? first : ExpressionType::None;
        const CPreviewScope preview;
        return ReadFlag(0) ? first : second;
    }

    bool Evaluate(const CTypedValuePtr& target) override { return EvaluateAs(target); }

    bool EvaluateInto(CExpressionScratchValue& value) override
    {
        value.Clear();
        if (GetCount() < 2)
            return false;
        const bool condition = ReadFlag(0);
        const bool hasValue = ReadValue(condition ? 1 : 2, value);
        if (!IsNumber(value.GetType()))
            return hasValue;
        const ExpressionType other = GetTypeOf(condition ? 2 : 1);
        if (GetCount() > 2 && IsNumber(other))
            value.ConvertTo(
                condition ? CombineValueTypes(value.GetType(), other) : CombineValueTypes(other, value.GetType()));
        return hasValue;
    }
};

enum class Nullness { HasValue, Null, Unknown };

// Whole and real numbers are never null.
Nullness GetNullness(const CExpressionVariant& value)
{
    const auto answer = [](bool isNull) { return isNull ? Nullness::Null : Nullness::HasValue; };
    switch (value.GetType()) {
    case ExpressionType::Fraction: return answer(value.As<CFraction>().IsNull());
    case ExpressionType::Currency: return answer(value.As<CCurrency>().IsNull());
    case ExpressionType::String: return answer(value.As<QCString>().isEmpty());
    case ExpressionType::Date: return answer(value.As<COleDateTime>().IsNull());
    case ExpressionType::Pointer:
    case ExpressionType::Object:
    case ExpressionType::OtherObject: return answer(value.As<CObjectReference>().address == 0);
    case ExpressionType::Unstored:
    case ExpressionType::Bytes: return Nullness::Unknown;
    default: return Nullness::HasValue;
    }
}

// Like GetNullness, but the largest number of a whole type stands for a missing id.
Nullness GetIdNullness(const CExpressionVariant& value)
{
    if (!IsWholeNumber(value.GetType()))
        return GetNullness(value);
    const bool isMissing = VisitWholeNumber(value.GetType(), [&value](auto constant) {
        using T = ValueOf<decltype(constant)>;
        constexpr bool isBool = decltype(constant)::value == ExpressionType::Bool;
        return value.As<T>()
               == (isBool ? static_cast<T>(std::numeric_limits<std::int16_t>::max()) : std::numeric_limits<T>::max());
    });
    return isMissing ? Nullness::Null : Nullness::HasValue;
}

template<Nullness (*getNullness)(const CExpressionVariant&)> class CNullTest : public CExpressionFoo
{
    using CExpressionFoo::CExpressionFoo;
    bool Evaluate(const CTypedValuePtr& target) override
    {
        if (GetCount() == 0)
            return false;
        // An argument without a value is null.
        CExpressionScratchValue value;
        ReadValue(0, value);
        const Nullness nullness = getNullness(value);
        return nullness != Nullness::Unknown && target.SetFromInt(nullness == Nullness::Null);
    }
};

using CExpressionFooIsNull = CNullTest<GetNullness>;
using CExpressionFooIsIDNull = CNullTest<GetIdNullness>;

class CExpressionFooTypeOf : public CExpressionFoo
{
    using CExpressionFoo::CExpressionFoo;
    bool Evaluate(const CTypedValuePtr& target) override
    {
        return GetCount() > 0 && target.SetFromString(GetTypeName(GetTypeOf(0)));
    }
};

// Implements ToLong, ToDouble and the other functions that convert their argument to the function's result type.
class CExpressionFooConvert : public CExpressionFoo
{
    using CExpressionFoo::CExpressionFoo;
    bool Evaluate(const CTypedValuePtr& target) override
    {
        CExpressionScratchValue value;
        return ReadValue(0, value) && value.ConvertTo(GetResultType()) && target.SetFromValue(value.GetTypedPtr());
    }
};

// ToString(value) also exists as ToString(wholeNumber, width, padWithZeros) and ToString(date, pattern).
class CExpressionFooToString : public CExpressionFoo
{
    using CExpressionFoo::CExpressionFoo;

    static constexpr int MaxWidth = 1000;

    bool Evaluate(const CTypedValuePtr& target) override
    {
        CExpressionScratchValue value;
        QCString text;
        return ReadValue(0, value) && Format(value, text) && target.SetFromString(text);
    }

    bool Format(CExpressionScratchValue& value, QCString& text) const
    {
        if (GetCount() > 1 && IsWholeNumber(value.GetType()))
            return FormatNumber(value, text);
        QCString pattern;
        if (GetCount() > 1 && value.GetType() == ExpressionType::Date) {
            const bool hasPattern = Read(1, pattern);
            text = value.As<COleDateTime>().Format(pattern);
            return hasPattern;
        }
        return CTypedValuePtr(&text).SetFromValue(value.GetTypedPtr());
    }

    bool FormatNumber(CExpressionScratchValue& value, QCString& text) const
    {
        int width = 0;
        if (!Read(1, width) || width < 0 || width > MaxWidth)
            return false;
        // A ULong is shown as a signed number, so that the mark for "not known yet" appears as -1.
        if (value.GetType() == ExpressionType::ULong)
            value.ConvertTo(ExpressionType::Long);
        CTypedValuePtr(&text).SetFromValue(value.GetTypedPtr());
        const QChar fill = ReadFlag(2) ? '0' : ' ';
        const int sign = fill == '0' && text.startsWith('-') ? 1 : 0;
        text = text.left(sign) + text.mid(sign).rightJustified(width - sign, fill);
        return true;
    }
};

// Implements Red, Green and Blue, which each give eight bits of a colour. An argument without a value counts as black.
template<int shift> class CColorPart : public CExpressionFoo
{
    using CExpressionFoo::CExpressionFoo;
    bool Evaluate(const CTypedValuePtr& target) override
    {
        unsigned color = 0;
        Read(0, color);
        return GetCount() > 0 && target.SetFromInt(color >> shift & 0xFF);
    }
};

using CExpressionFooRed = CColorPart<0>;
using CExpressionFooGreen = CColorPart<8>;
using CExpressionFooBlue = CColorPart<16>;

class CExpressionFooIsDefaultColor : public CExpressionFoo
{
    using CExpressionFoo::CExpressionFoo;
    bool Evaluate(const CTypedValuePtr& target) override
    {
        unsigned color = 0;
        Read(0, color);
        return GetCount() > 0 && target.SetFromInt((color & 0xFFFFFF) == 0);
    }
};

} // namespace

void RegisterValueFunctions(CExpressionBinaryFoos& functions)
{
    functions.RegisterBuiltin("Blue", CreateFunction<CExpressionFooBlue, ExpressionType::Long>);
    functions.RegisterBuiltin("Green", CreateFunction<CExpressionFooGreen, ExpressionType::Long>);
    functions.RegisterBuiltin("If", CreateFunction<CExpressionFooIf, ExpressionType::None>);
    functions.RegisterBuiltin("IsDefaultColor", CreateFunction<CExpressionFooIsDefaultColor, ExpressionType::Bool>);
    functions.RegisterBuiltin("IsIDNull", CreateFunction<CExpressionFooIsIDNull, ExpressionType::Bool>);
    functions.RegisterBuiltin("IsNull", CreateFunction<CExpressionFooIsNull, ExpressionType::Bool>);
    functions.RegisterBuiltin("Red", CreateFunction<CExpressionFooRed, ExpressionType::Long>);
    functions.RegisterBuiltin("ToCurrency", CreateFunction<CExpressionFooConvert, ExpressionType::Currency>);
    functions.RegisterBuiltin("ToDate", CreateFunction<CExpressionFooConvert, ExpressionType::Date>);
    functions.RegisterBuiltin("ToDouble", CreateFunction<CExpressionFooConvert, ExpressionType::Double>);
    functions.RegisterBuiltin("ToFloat", CreateFunction<CExpressionFooConvert, ExpressionType::Float>);
    functions.RegisterBuiltin("ToFraction", CreateFunction<CExpressionFooConvert, ExpressionType::Fraction>);
    functions.RegisterBuiltin("ToLong", CreateFunction<CExpressionFooConvert, ExpressionType::Long>);
    functions.RegisterBuiltin("ToString", CreateFunction<CExpressionFooToString, ExpressionType::String>);
    functions.RegisterBuiltin("TypeOf", CreateFunction<CExpressionFooTypeOf, ExpressionType::String>);
}
