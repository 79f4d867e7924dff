#pragma once

#include "report/output/listeners/CPrintNotifier.h"

#include <vector>

// Holds listeners and tells all of them, in the order in which they came. It takes no lock:
// listeners are added on the GUI thread, while no page is formatted.
class CPrintListenerList
{
public:
    // Hears all that any report root tells, after the root's own listeners.
    static CPrintListenerList& Global();

    // Nobody gets in twice.
    void Add(const CReferencePtr<CPrintNotifier>& listener);
    void AddAll(const CPrintListenerList& other);
    void Clear() { m_listeners.clear(); }

    // Tell(&CPrintNotifier::OnDocument, title)
    template<class... Parameters, class... Arguments>
    void Tell(void (CPrintNotifier::*event)(Parameters...), const Arguments&... arguments) const
    {
        for (const auto& listener : m_listeners)
            ((*listener).*event)(arguments...);
    }

    // The first that refuses, or has cancelled, decides.
    bool AcceptDocumentEvent(PrintEventKind kind, const CPrintDocDefinition* definition, const CPrintDocument* document) const;
    bool IsCancelled() const;

private:
    std::vector<CReferencePtr<CPrintNotifier>> m_listeners;
};
