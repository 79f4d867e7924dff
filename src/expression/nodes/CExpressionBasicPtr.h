#pragma once

#include "expression/nodes/CExpression.h"

// A variable of the program inside an expression: read anew at each evaluation, never
// written. The variable must outlive the node.
class CExpressionBasicPtr : public CExpression
{
public:
    CExpressionBasicPtr() = default;
    explicit CExpressionBasicPtr(const CTypedValuePtr& variable) : m_variable(variable) {}

    bool Evaluate(const CTypedValuePtr& target) override { return target.SetFromValue(m_variable); }
    ExpressionType GetResultType() const override { return m_variable.type; }

private:
    CTypedValuePtr m_variable;
};
