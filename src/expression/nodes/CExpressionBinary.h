#pragma once

#include "expression/nodes/CExpression.h"

// An operator with its operands; a prefix operator has only the left one. The operands are converted to the type that
// CombineValueTypes gives, and dividing whole numbers gives a fraction. An assignment changes its variable but has no
// value itself.
class CExpressionBinary : public CExpression
{
public:
    CExpressionBinary(CExpressionHolder left, CExpressionHolder right, ExpressionOperator op)
        : m_left(std::move(left)), m_right(std::move(right)), m_operator(op)
    {
    }

    bool Evaluate(const CTypedValuePtr& target) override { return EvaluateAs(target); }
    bool EvaluateInto(CExpressionScratchValue& value) override;
    ExpressionType GetResultType() const override;
    void Visit(CExpressionBindingList& list) override;

private:
    bool EvaluateLogical(int& result);
    bool EvaluateComparison(int& result);
    bool EvaluatePrefix(CExpressionScratchValue& value);
    bool EvaluateArithmetic(CExpressionScratchValue& value);
    ExpressionType GetArithmeticType(ExpressionType left, ExpressionType right) const;

    CExpressionHolder m_left;
    CExpressionHolder m_right;
    ExpressionOperator m_operator;
};
