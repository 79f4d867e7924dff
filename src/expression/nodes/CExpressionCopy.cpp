#include "expression/nodes/CExpressionCopy.h"

bool CExpressionCopy::EvaluateInto(CExpressionScratchValue& value)
{
    if (m_expression)
        return m_expression->EvaluateInto(value);
    value.Clear();
    return false;
}

void CExpressionCopy::Visit(CExpressionBindingList& list)
{
    if (m_expression)
        m_expression->Visit(list);
}

CReferencePtr<CExpressionOwner> CExpressionCopy::GetOwnerOfLastValue() const
{
    return m_expression ? m_expression->GetOwnerOfLastValue() : nullptr;
}
