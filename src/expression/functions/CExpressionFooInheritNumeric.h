#pragma once

#include "expression/functions/CExpressionFoo.h"

// Ceil, Floor and Round: to a whole number, or to a multiple of the second argument. The
// result has the type of the first one, a text counts as a double. Halves of money go away
// from zero, all others up. Dates become days.
class CExpressionFooInheritNumeric : public CExpressionFoo
{
public:
    using CExpressionFoo::CExpressionFoo;

    bool Evaluate(const CTypedValuePtr& target) final { return EvaluateAs(target); }
    bool EvaluateInto(CExpressionScratchValue& value) final;
    ExpressionType GetResultType() const final;

protected:
    virtual double ToWhole(double value) const = 0;
    virtual CFraction ToWhole(CFraction value) const = 0;
    virtual CCurrency ToWhole(CCurrency value) const = 0;
    virtual CCurrency ToStep(CCurrency value, double step) const = 0;
    // Whether a time of day moves the date to the next day.
    virtual bool IsNextDay(const QTime& time) const = 0;

private:
    bool EvaluateOne(CExpressionScratchValue& value) const;
    bool EvaluateTwo(CExpressionScratchValue& value) const;
    bool EvaluateToStep(CExpressionScratchValue& value, CExpressionScratchValue& step) const;
};
