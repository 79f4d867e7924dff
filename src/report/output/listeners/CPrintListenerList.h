#pragma once

#include "report/output/listeners/CPrintNotifier.h"

#include <vector>

// Passes events on to its listeners, in the order in which they were added. It takes no lock, so listeners must be
// added on the GUI thread while no page is being laid out.
class CPrintListenerList
{
public:
    // The listeners in the global list get the events of every report, after the report's own listeners.
    static CPrintListenerList& Global();

    // Ignores null and a listener that is already in the list.
    void Add(const CReferencePtr<CPrintNotifier>& listener);
    void AddAll(const CPrintListenerList& other);
    void Clear() { m_listeners.clear(); }

    // Calls the event on every listener, for example Tell(&CPrintNotifier::OnDocument, title).
    template<class... Parameters, class... Arguments>
    void Tell(void (CPrintNotifier::*event)(Parameters...), const Arguments&... arguments) const
    {
        for (const auto& listener : m_listeners)
            ((*listener).*event)(arguments...);
    }

    // A single listener that refuses, or that has cancelled, decides the result.
    bool AcceptDocumentEvent(PrintEventKind kind, const CPrintDocDefinition* definition,
        const CPrintDocument* document) const;
    bool IsCancelled() const;

private:
    std::vector<CReferencePtr<CPrintNotifier>> m_listeners;
};
