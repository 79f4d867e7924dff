#include "expression/nodes/CExpression.h"

bool CExpression::EvaluateAs(const CTypedValuePtr& target)
{
    CExpressionScratchValue value;
    return EvaluateInto(value) && target.SetFromValue(value.GetTypedPtr());
}

bool CExpression::Evaluate(const CTypedValuePtr&)
{
    return false;
}

bool CExpression::EvaluateInto(CExpressionScratchValue& value)
{
    value.SetType(GetResultType());
    return value.GetType() != ExpressionType::None && Evaluate(value.GetTypedPtr());
}

bool CExpression::AssignFrom(CExpression&, AssignmentCode)
{
    return false;
}
void CExpression::Visit(CExpressionBindingList&) {}
bool CExpression::IsSuppressedValue(const CTypedValuePtr&) const
{
    return false;
}
CExpressionTypedRoot* CExpression::LookupCurrentObject(int, int)
{
    return nullptr;
}
bool CExpression::LookupCurrentAddress(int, int)
{
    return false;
}
CGuid CExpression::GetClassGuid() const
{
    return {0x08FA4251, 0x0B2F3C3A, 0xE73A7A81, 0xAE62CF72};
}

int CExpression::NotifyOwner(int code, CExpression* node)
{
    return m_owner ? m_owner->Notify(code, node ? node : this) : 0;
}
