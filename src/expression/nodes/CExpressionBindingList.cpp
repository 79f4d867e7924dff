#include "expression/nodes/CExpressionBindingList.h"

void CExpressionBindingList::Append(CExpressionHolder variable, CReferencePtr<CExpressionBasic> copy)
{
    const CExpression* key = variable.get();
    m_bindings.insert({key, {std::move(variable), std::move(copy)}});
}

CExpressionBasic* CExpressionBindingList::Find(const CExpression* variable) const
{
    const auto found = m_bindings.find(variable);
    return found == m_bindings.end() ? nullptr : found->second.copy.get();
}

void CExpressionBindingList::RefreshAll() const
{
    for (const auto& [key, binding] : m_bindings)
        binding.variable->AssignFrom(*binding.copy, AssignmentCode::Set);

    CExpressionBindingList items;
    for (const CExpressionHolder& map : m_maps)
        map->Visit(items);
    CExpressionBasic nothing;
    for (const auto& [key, item] : items.m_bindings) {
        if (!Find(key))
            item.variable->AssignFrom(nothing, AssignmentCode::Set);
    }
}
