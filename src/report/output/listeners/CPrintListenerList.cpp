#include "report/output/listeners/CPrintListenerList.h"

#include "base/core/IsGuiThread.h"

#include <algorithm>

CPrintListenerList& CPrintListenerList::Global()
{
    static CPrintListenerList list;
    return list;
}

void CPrintListenerList::Add(const CReferencePtr<CPrintNotifier>& listener)
{
    Q_ASSERT(IsGuiThread());
    if (listener && std::find(m_listeners.begin(), m_listeners.end(), listener) == m_listeners.end())
        m_listeners.push_back(listener);
}

void CPrintListenerList::AddAll(const CPrintListenerList& other)
{
    for (const auto& listener : other.m_listeners)
        Add(listener);
}

bool CPrintListenerList::AcceptDocumentEvent(PrintEventKind kind, const CPrintDocDefinition* definition,
    const CPrintDocument* document) const
{
    Q_ASSERT(IsGuiThread());
    return std::all_of(m_listeners.begin(), m_listeners.end(),
        [&](const auto& listener) { return listener->AcceptDocumentEvent(kind, definition, document); });
}

bool CPrintListenerList::IsCancelled() const
{
    return std::any_of(m_listeners.begin(), m_listeners.end(),
        [](const auto& listener) { return listener->IsCancelled(); });
}
