#pragma once

#include "report/output/listeners/CPrintListenerList.h"
#include "report/output/listeners/CPrintLogFile.h"

#include <optional>

// Records what the user does in the print wizard: in a file, when it has one, and for the
// listeners, when it is linked to some. GUI thread.
class CPrintLog
{
public:
    // The first path holds until an empty one ends the file, with what wasn't committed.
    void SetLogFile(const QString& path);
    // The list must outlive the last event.
    void SetListeners(const CPrintListenerList* listeners) { m_listeners = listeners; }

    void BeginSection(const QCString& name);
    void EndSection(const QCString& name);
    void AddValue(const QCString& name, const QCString& value);
    // Of these two the file gets the last text only.
    void SetDocument(const QCString& title);
    void SetPrintKwotel(const QCString& catalogue);

    void Discard();
    void Commit();

private:
    template<class Event, class... Arguments> void Tell(Event event, const Arguments&... arguments) const
    {
        if (m_listeners)
            m_listeners->Tell(event, arguments...);
    }

    std::optional<CPrintLogFile> m_file;
    const CPrintListenerList* m_listeners = nullptr;
};
