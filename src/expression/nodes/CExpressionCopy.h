#pragma once

#include "expression/nodes/CExpression.h"

// A node that forwards to another expression, such as the variable behind a name. Without an expression it has no
// value.
class CExpressionCopy : public CExpression
{
public:
    CExpressionCopy() = default;
    explicit CExpressionCopy(CExpressionHolder expression) : m_expression(std::move(expression)) {}

    bool Evaluate(const CTypedValuePtr& target) override { return m_expression && m_expression->Evaluate(target); }
    bool EvaluateInto(CExpressionScratchValue& value) override;
    ExpressionType GetResultType() const override
    {
        return m_expression ? m_expression->GetResultType() : ExpressionType::None;
    }
    bool AssignFrom(CExpression& source, AssignmentCode code) override
    {
        return m_expression && m_expression->AssignFrom(source, code);
    }
    void Visit(CExpressionBindingList& list) override;
    bool IsSuppressedValue(const CTypedValuePtr& value) const override
    {
        return m_expression && m_expression->IsSuppressedValue(value);
    }
    // When no node is given, the owner is told about this node and not about the expression behind it.
    int NotifyOwner(int code, CExpression* node = nullptr) override
    {
        return m_expression ? m_expression->NotifyOwner(code, node ? node : this) : 0;
    }
    CReferencePtr<CExpressionOwner> GetOwner() const override
    {
        return m_expression ? m_expression->GetOwner() : nullptr;
    }
    CReferencePtr<CExpressionOwner> GetOwnerOfLastValue() const override;

protected:
    CExpression* GetExpression() const { return m_expression.get(); }

private:
    CExpressionHolder m_expression;
};
