#include "report/objects/states/CPrintBackupScope.h"

#include "report/objects/collections/CPrintCollection.h"

#include <utility>

void CPrintBackupScope::Open(CPrintObject& object, bool withAncestors, bool allRepetitions)
{
    Close();
    m_id = new CPrintBackupStateID;
    m_object = &object;
    object.TakeVariableSnapshot(m_variables, withAncestors);
    object.SaveState(*m_id, allRepetitions);
}

void CPrintBackupScope::Restore(bool keepCurrent)
{
    if (!m_object)
        return;
    m_variables.RefreshAll();
    m_object->RestoreState(*m_id, keepCurrent);
}

void CPrintBackupScope::Close()
{
    if (!m_object)
        return;
    std::exchange(m_object, nullptr)->DiscardState(*m_id);
    m_id = nullptr;
    m_variables = {};
}

void CPrintStateScope::FindContainer(CPrintObject& object)
{
    m_container = nullptr;
    m_store = nullptr;
    for (CPrintObject* candidate = &object; candidate && !m_store; candidate = candidate->GetParent()) {
        if (candidate->IsCollection()) {
            m_container = candidate->GetCollection();
            m_store = candidate->GetStateStore();
        }
    }
}

void CPrintStateScope::Notify() const
{
    if (m_container)
        m_container->UpdatePosition({m_store, nullptr, true, false});
}
