#include "report/objects/states/CPrintBackupScope.h"

#include "report/objects/collections/CPrintCollection.h"

CPrintBackupScope::CPrintBackupScope(CPrintObject& object) : m_object(object), m_id(new CPrintBackupStateID)
{
    object.SaveState(*m_id, true);
}

CPrintBackupScope::~CPrintBackupScope()
{
    m_object.DiscardState(*m_id);
}

void CPrintBackupScope::Restore(bool keepCurrent)
{
    m_variables.Undo();
    RestoreStates(keepCurrent);
}

void CPrintBackupScope::RestoreStates(bool keepCurrent)
{
    m_object.RestoreState(*m_id, keepCurrent);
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
