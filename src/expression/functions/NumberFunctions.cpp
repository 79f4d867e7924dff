#include "expression/functions/CExpressionBinaryFoos.h"
#include "expression/functions/CExpressionFooInheritNumeric.h"

#include <QVarLengthArray>

#include <cmath>
#include <cstdlib>
#include <ctime>

namespace {

class CExpressionFooCeil : public CExpressionFooInheritNumeric
{
    using CExpressionFooInheritNumeric::CExpressionFooInheritNumeric;
    double ToWhole(double value) const override { return std::ceil(value); }
    CFraction ToWhole(CFraction value) const override
    {
        return value.IsNull() ? value : CFraction(value.GetFloor() + value.HasFraction());
    }
    CCurrency ToWhole(CCurrency value) const override { return value.GetRoundedUp(0); }
    CCurrency ToStep(CCurrency value, double step) const override { return value.GetRoundedUpTo(step); }
    bool IsNextDay(const QTime& time) const override { return time != QTime(0, 0); }
};

class CExpressionFooFloor : public CExpressionFooInheritNumeric
{
    using CExpressionFooInheritNumeric::CExpressionFooInheritNumeric;
    double ToWhole(double value) const override { return std::floor(value); }
    CFraction ToWhole(CFraction value) const override { return value.IsNull() ? value : CFraction(value.GetFloor()); }
    CCurrency ToWhole(CCurrency value) const override { return value.GetFlooredTo(1); }
    CCurrency ToStep(CCurrency value, double step) const override { return value.GetFlooredTo(step); }
    bool IsNextDay(const QTime&) const override { return false; }
};

class CExpressionFooRound : public CExpressionFooInheritNumeric
{
    using CExpressionFooInheritNumeric::CExpressionFooInheritNumeric;
    double ToWhole(double value) const override { return std::floor(value + 0.5); }
    CFraction ToWhole(CFraction value) const override
    {
        return value.IsNull() ? value : CFraction((value + CFraction(1, 2)).GetFloor());
    }
    CCurrency ToWhole(CCurrency value) const override { return value.GetRounded(0); }
    CCurrency ToStep(CCurrency value, double step) const override { return value.GetRoundedTo(step); }
    bool IsNextDay(const QTime& time) const override { return time.hour() >= 12; }
};

// Base of Max and Min. The arguments are converted to their common type, and the first of equal values wins.
class CExpressionFooInheritCollection : public CExpressionFoo
{
public:
    using CExpressionFoo::CExpressionFoo;

    bool Evaluate(const CTypedValuePtr& target) final { return EvaluateAs(target); }

    ExpressionType GetResultType() const final
    {
        ExpressionType type = GetTypeOf(0);
        for (int i = 1; i < GetCount(); ++i)
            type = CombineValueTypes(type, GetTypeOf(i));
        return type;
    }

    bool EvaluateInto(CExpressionScratchValue& value) final
    {
        QVarLengthArray<CExpressionScratchValue, 4> values(GetCount());
        bool isComplete = GetCount() > 0;
        ExpressionType type = ExpressionType::None;
        for (int i = 0; i < GetCount(); ++i) {
            // Once an argument has no value, the remaining ones aren't evaluated; only their types are needed.
            if (isComplete)
                isComplete = ReadValue(i, values[i]);
            else
                values[i].SetType(GetTypeOf(i));
            type = i == 0 ? values[i].GetType() : CombineValueTypes(type, values[i].GetType());
        }
        value.SetType(type);
        const bool isOrdered = type != ExpressionType::Unstored && type <= ExpressionType::Date;
        return isComplete && isOrdered && Fold(values.data(), GetCount(), value);
    }

private:
    // True when a candidate that compares like this with the best value so far takes its place.
    virtual bool Replaces(bool isGreater, bool isLess) const = 0;

    bool Fold(CExpressionScratchValue* values, int count, CExpressionScratchValue& best) const
    {
        return VisitValueType(best.GetType(), [&](auto constant) {
            using T = ValueOf<decltype(constant)>;
            for (int i = 0; i < count; ++i) {
                if (!values[i].ConvertTo(best.GetType()))
                    return false;
                const T& candidate = values[i].As<T>();
                if (i == 0 || Replaces(best.As<T>() < candidate, candidate < best.As<T>()))
                    best.As<T>() = candidate;
            }
            return true;
        });
    }
};

class CExpressionFooMax : public CExpressionFooInheritCollection
{
    using CExpressionFooInheritCollection::CExpressionFooInheritCollection;
    bool Replaces(bool isGreater, bool) const override { return isGreater; }
};

class CExpressionFooMin : public CExpressionFooInheritCollection
{
    using CExpressionFooInheritCollection::CExpressionFooInheritCollection;
    bool Replaces(bool, bool isLess) const override { return isLess; }
};

// RandomInt() gives 0 to 32767, RandomInt(n) gives 0 to n, and RandomInt(a, b) gives a to b. The bounds are included.
class CExpressionFooRandomInt : public CExpressionFoo
{
    using CExpressionFoo::CExpressionFoo;
    bool Evaluate(const CTypedValuePtr& target) override
    {
        constexpr int largest = 0x7FFF;
        int bounds[2] = {0, largest};
        const bool isBounded =
            GetCount() <= 2 && ReadOptional(0, bounds[GetCount() == 1 ? 1 : 0]) && ReadOptional(1, bounds[1]);
        const std::int64_t count = std::int64_t(bounds[1]) - bounds[0] + 1;
        return isBounded && count > 0
               && target.SetFromInt(static_cast<int>(bounds[0] + (std::rand() & largest) % count));
    }
};

class CExpressionFooRandomSeed : public CExpressionFoo
{
    using CExpressionFoo::CExpressionFoo;
    bool Evaluate(const CTypedValuePtr& target) override
    {
        int seed = static_cast<int>(std::time(nullptr));
        if (GetCount() > 1 || !ReadOptional(0, seed))
            return false;
        std::srand(static_cast<unsigned>(seed));
        return target.SetFromInt(1);
    }
};

} // namespace

void RegisterNumberFunctions(CExpressionBinaryFoos& functions)
{
    functions.RegisterBuiltin("Ceil", CreateFunction<CExpressionFooCeil, ExpressionType::None>);
    functions.RegisterBuiltin("Floor", CreateFunction<CExpressionFooFloor, ExpressionType::None>);
    functions.RegisterBuiltin("Max", CreateFunction<CExpressionFooMax, ExpressionType::None>);
    functions.RegisterBuiltin("Min", CreateFunction<CExpressionFooMin, ExpressionType::None>);
    functions.RegisterBuiltin("RandomInt", CreateFunction<CExpressionFooRandomInt, ExpressionType::Long>);
    functions.RegisterBuiltin("RandomSeed", CreateFunction<CExpressionFooRandomSeed, ExpressionType::Bool>);
    functions.RegisterBuiltin("Round", CreateFunction<CExpressionFooRound, ExpressionType::None>);
}
