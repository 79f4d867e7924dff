#include "expression/nodes/CExpressionUndoScope.h"

#include <utility>

namespace {

thread_local CExpressionUndoScope* innermost = nullptr;

} // namespace

CExpressionUndoScope::CExpressionUndoScope() : m_outer(std::exchange(innermost, this)) {}

CExpressionUndoScope::~CExpressionUndoScope()
{
    Q_ASSERT(innermost == this);
    Keep();
    innermost = m_outer;
}

void CExpressionUndoScope::Note(CExpressionBasic& variable)
{
    if (innermost && !innermost->m_former.count(&variable))
        innermost->m_former.emplace(&variable, Former{&variable, variable.m_value, variable.GetOwner()});
}

void CExpressionUndoScope::Undo()
{
    Q_ASSERT(innermost == this);
    for (auto& [variable, former] : m_former) {
        former.variable->m_value = std::move(former.value);
        former.variable->SetOwner(std::move(former.owner));
    }
    m_former.clear();
}

void CExpressionUndoScope::Keep()
{
    // When both scopes have noted a variable, merge keeps the outer note, which has the older value.
    if (m_outer)
        m_outer->m_former.merge(m_former);
    m_former.clear();
}
