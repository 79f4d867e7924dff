#pragma once

#include "model/base/CUserNoQObject.h"

#include <QDate>
#include <QObject>

// What the agenda's reports need of the program; tests use a fake. The host outlives every print command and is called
// on the GUI thread.
class CAgendaReportHost : public QObject
{
    Q_OBJECT
public:
    // The two folders that may hold a catalogue: the one that all users of the school share, and the user's own.
    virtual QString GetCommonDataPath() const = 0;
    virtual QString GetUserDataPath() const = 0;
    // The day that the screen shows.
    virtual QDate GetCurrentDate() = 0;
    // True when the school lets whoever is signed in look at the agendas of other students.
    virtual bool MaySeeStudentZadeve() const = 0;

    enum class Download {
        // This is also the result when the user cancelled before anything failed.
        Done,
        Failed,
        // A request timed out or found no server, so the next download would be in vain too.
        WithoutConnection
    };
    // Brings the local store up to date for the user, from that day on. It shows a working message and leaves it open.
    // Events are handled meanwhile, and the user can cancel.
    virtual Download SynchronizeTables(const Zadeve::CUserNoQObject& user, const QDate& from) = 0;

    // Both tell why the report may be incomplete, and return when the user has seen it.
    virtual void ReportDownloadFailed() = 0;
    virtual void ReportStudentsForbidden() = 0;

    // The message has a cancel button, which emits WorkingMessageCancelRequested.
    virtual void ShowWorkingMessage(const QString& text) = 0;
    virtual void CloseWorkingMessage() = 0;

Q_SIGNALS:
    void WorkingMessageCancelRequested();
    // Emitted before the store is cleared. Every print command of this host then ends as soon as it can.
    void AbandonRequested();
};
