#include "expression/nodes/CExpressionArrayCopy.h"

CExpression* CExpressionArrayCopy::FindItem(bool create) const
{
    CExpression* item = m_map.get();
    for (std::size_t i = 0; i < m_indices.size(); ++i) {
        CExpressionScratchValue key;
        auto* const map = dynamic_cast<CExpressionMap*>(item);
        if (!map || !m_indices[i]->EvaluateInto(key))
            return nullptr;
        item = map->GetMapItem(CExpressionBasicOrder(std::move(key)), i + 1 < m_indices.size(), create);
    }
    return item;
}

bool CExpressionArrayCopy::EvaluateInto(CExpressionScratchValue& value)
{
    CExpression* const item = FindItem(false);
    m_lastOwner = item ? item->GetOwner() : nullptr;
    if (item)
        return item->EvaluateInto(value);
    value.Clear();
    return false;
}

ExpressionType CExpressionArrayCopy::GetResultType() const
{
    const CExpression* const item = FindItem(false);
    return item ? item->GetResultType() : ExpressionType::None;
}

bool CExpressionArrayCopy::AssignFrom(CExpression& source, AssignmentCode code)
{
    CExpression* const item = FindItem(true);
    return item && item->AssignFrom(source, code);
}

void CExpressionArrayCopy::Visit(CExpressionBindingList& list)
{
    if (CExpression* const item = FindItem(true))
        item->Visit(list);
}

bool CExpressionArrayCopy::IsSuppressedValue(const CTypedValuePtr& value) const
{
    const CExpression* const item = FindItem(false);
    return !item || item->IsSuppressedValue(value);
}

int CExpressionArrayCopy::NotifyOwner(int code, CExpression* node)
{
    CExpression* const item = FindItem(false);
    return item ? item->NotifyOwner(code, node ? node : this) : 0;
}

CReferencePtr<CExpressionOwner> CExpressionArrayCopy::GetOwner() const
{
    const CExpression* const item = FindItem(false);
    return item ? item->GetOwner() : nullptr;
}
