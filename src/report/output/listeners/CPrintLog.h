#pragma once

#include "report/output/listeners/CPrintListenerList.h"
#include "report/output/listeners/CPrintLogFile.h"

#include <optional>

// Records what the user does in the print wizard. The entries go to a log file and to listeners, where these have been
// set. It is used on the GUI thread.
class CPrintLog
{
public:
    // Starts logging to the file, unless a file is already set. An empty path ends the logging and drops the entries
    // that weren't committed.
    void SetLogFile(const QString& path);
    // The list must outlive the last event.
    void SetListeners(const CPrintListenerList* listeners) { m_listeners = listeners; }

    void BeginSection(const QCString& name);
    void EndSection(const QCString& name);
    void AddValue(const QCString& name, const QCString& value);
    // When these two are called repeatedly, the file gets only the last text of each.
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
