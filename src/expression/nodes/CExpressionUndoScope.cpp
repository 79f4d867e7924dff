#include "expression/nodes/CExpressionUndoScope.h"

#include <iterator>
#include <utility>

namespace {

thread_local CExpressionUndoScope* innermost = nullptr;

} // namespace

void CExpressionChanges::Note(CExpressionBasic& variable)
{
    if (!m_former.count(&variable))
        m_former.emplace(&variable, Former{&variable, variable.m_value, variable.GetOwner()});
}

void CExpressionChanges::Append(CExpressionChanges&& later)
{
    // When both have noted a variable, merge keeps the older value.
    m_former.merge(later.m_former);
    std::move(later.m_memories.begin(), later.m_memories.end(), std::back_inserter(m_memories));
    later = {};
}

void CExpressionChanges::Undo()
{
    for (auto& [variable, former] : m_former) {
        former.variable->m_value = std::move(former.value);
        former.variable->SetOwner(std::move(former.owner));
    }
    for (const auto& takeBack : m_memories)
        takeBack();
    *this = {};
}

CExpressionUndoScope::CExpressionUndoScope(CExpressionChanges* keeper)
    : m_outer(std::exchange(innermost, this)), m_keeper(keeper)
{
}

CExpressionUndoScope::~CExpressionUndoScope()
{
    Q_ASSERT(innermost == this);
    Keep();
    innermost = m_outer;
}

void CExpressionUndoScope::Note(CExpressionBasic& variable)
{
    if (innermost)
        innermost->m_changes.Note(variable);
}

void CExpressionUndoScope::Note(std::function<void()> takeBack)
{
    if (innermost)
        innermost->m_changes.Note(std::move(takeBack));
}

void CExpressionUndoScope::Undo()
{
    Q_ASSERT(innermost == this);
    m_changes.Undo();
}

void CExpressionUndoScope::Keep()
{
    if (m_keeper)
        m_keeper->Append(std::move(m_changes));
    else if (m_outer)
        m_outer->m_changes.Append(std::move(m_changes));
    m_changes = {};
}
