#pragma once

#include "model/base/CUserNoQObject.h"

#include <QDate>
#include <QObject>

// What the agenda's reports need of the program; tests use a fake. It outlives every
// print command. GUI thread.
class CAgendaReportHost : public QObject
{
    Q_OBJECT
public:
    // Where catalogues lie: the folder that all users of the school share, and the user's.
    virtual QString GetCommonDataPath() const = 0;
    virtual QString GetUserDataPath() const = 0;
    // The day that the screen shows.
    virtual QDate GetCurrentDate() = 0;
    // Whether the school lets whoever is signed in look at the agendas of other students.
    virtual bool MaySeeStudentZadeve() const = 0;

    enum class Download {
        // Also when the user cancelled it before anything failed.
        Done,
        Failed,
        // A request timed out or found no server, so the next download would be in vain too.
        WithoutConnection
    };
    // Brings the local store up to date for the user, from that day on, behind a working
    // message that stays. Events go on meanwhile, and the user can cancel.
    virtual Download SynchronizeTables(const Zadeve::CUserNoQObject& user, const QDate& from) = 0;

    // Both tell why the report may be incomplete, and return when the user has seen it.
    virtual void ReportDownloadFailed() = 0;
    virtual void ReportStudentsForbidden() = 0;

    // With a button that cancels.
    virtual void ShowWorkingMessage(const QString& text) = 0;
    virtual void CloseWorkingMessage() = 0;

Q_SIGNALS:
    void WorkingMessageCancelRequested();
    // Emitted before the store is cleared. Every print command of this host then ends as soon as it can.
    void AbandonRequested();
};
