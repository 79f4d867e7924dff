#pragma once

#include "expression/functions/CExpressionFoo.h"

// Base of Ceil, Floor and Round, which round to a whole number or to a multiple of their second argument. The result
// has the type of the first argument; a text counts as a double, and a date is rounded to a day. Round takes halves of
// money away from zero and all other halves up.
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
    // True when a date with this time of day is rounded to the next day.
    virtual bool IsNextDay(const QTime& time) const = 0;

private:
    bool EvaluateOne(CExpressionScratchValue& value) const;
    bool EvaluateTwo(CExpressionScratchValue& value) const;
    bool EvaluateToStep(CExpressionScratchValue& value, CExpressionScratchValue& step) const;
};
