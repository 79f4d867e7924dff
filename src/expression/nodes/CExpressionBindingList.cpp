#include "expression/nodes/CExpressionBindingList.h"

#include <algorithm>

void CExpressionBindingList::Append(CExpressionHolder variable, CReferencePtr<CExpressionBasic> copy)
{
    m_bindings.push_back({std::move(variable), std::move(copy)});
}

CExpressionBasic* CExpressionBindingList::Find(const CExpression* variable) const
{
    const auto found = std::find_if(m_bindings.begin(), m_bindings.end(),
        [variable](const Binding& binding) { return binding.variable.get() == variable; });
    return found == m_bindings.end() ? nullptr : found->copy.get();
}

void CExpressionBindingList::RefreshAll() const
{
    for (const Binding& binding : m_bindings)
        binding.variable->AssignFrom(*binding.copy, AssignmentCode::Set);
}
