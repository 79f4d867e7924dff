#pragma once

#include "app/hub/CFailureCount.h"
#include "app/hub/CWebService.h"

#include <QObject>

#include <functional>
#include <utility>
#include <vector>

class CAppData;
class CHubState;
class CUserMessages;

// The slow half of the hub's work: it opens the database, talks to the web service, and asks the GUI thread for
// whatever touches the agenda's objects. Everything here runs on thread B, and ends early when the hub closes or
// requests a stop.
class CAppDataWorkerDo : public QObject
{
    Q_OBJECT
public:
    CAppDataWorkerDo(CAppData& hub, CHubState& state, CUserMessages& messages, CWebService& service);

    // False when the program is closing, or when the database can't be opened, which ends the program.
    [[nodiscard]] bool LoadData(bool downloadDelayed);
    // These two are the work of the upload timer and of the download timer.
    void UploadTables();
    void DownloadTables();
    // The machine has slept, so the network may be back only later.
    void ForgiveFailures();
    // Fetches the student's agenda for later, or for the class agenda of a course, which is on the screen.
    void DownloadStudent(int studentID, int course = Zadeve::NoID);
    // Asks again for what failed of the shown agenda.
    void DownloadFailedTables();

    // A person waits for each of the next three, and the caller has announced that to CAwaitedDownloads.
    // ShowStudent uploads and then fetches the student's agenda. The hub has already switched to that student.
    void ShowStudent(int studentID);
    // Fetches what the shown user has around that day.
    void DownloadDay(const QDateTime& date);
    // Fetches anybody's agenda from that day on, without a message.
    SyncTables DownloadAgenda(const Zadeve::CUserNoQObject& user, const QDateTime& from);

    // Uploads what was saved. With isAwaited a person waits for the upload, so it runs even while the hub stops.
    [[nodiscard]] SyncResult DoUploadTables(bool isAwaited);
    // Empties the tables of all that came from the web service. False when that failed and nothing was changed.
    [[nodiscard]] bool ClearTables();
    // Closes the database and removes loginFolder. When that is empty because nobody is signed in, the folder of the
    // open database is removed instead, if there is one.
    void RemoveUserFolder(const QString& loginFolder);

private:
    [[nodiscard]] bool OpenDatabase();
    void CloseDatabase();
    void ReportNoDatabase();
    // False until the lessons have been downloaded once: there is nothing to show yet.
    bool HasTimetable() const;
    // Work that gives way to an awaited download is begun again a little later, unless the login
    // has changed by then. Another agenda may be shown by that time.
    void RunInBackground(const std::function<void()>& work);
    void CheckForUpdate();
    void SynchronizeForLoad(const CSyncIdentity& identity, bool showMessage);
    SyncTables SynchronizeUser(const Zadeve::CUserNoQObject& user, const QDateTime& from);
    // This overload synchronises the agenda of the shown user.
    SyncTables SynchronizeTables(const QDateTime& referenceDate, bool showMessage, SyncMode mode);
    SyncTables SynchronizeTables(const CSyncIdentity& identity, const QDateTime& referenceDate, bool showMessage,
        SyncMode mode);
    // True when the transfer that has just ended may have been stopped, and so says nothing about the service.
    bool IsStopped() const;
    // An agenda that was never read looks like free time. When it couldn't be read now either, this tells it, once for
    // each agenda and school year. The agenda is the shown one, or another on the screen that has that user's infos.
    void TellIfUnread(const QDateTime& date);
    void TellIfUnread(const Zadeve::CUserNoQObject& user, const QDateTime& date, const Zadeve::CUserNoQObject& agenda);
    // Runs the call on the GUI thread and waits. The call must not ask the user anything: it can't be cancelled.
    void OnMainThread(const std::function<void()>& call);

    CAppData& m_hub;
    CHubState& m_state;
    CUserMessages& m_messages;
    CWebService& m_service;
    // The hub owns the database. Null when none is open.
    CZadeveSqLiteDB* m_database = nullptr;
    QString m_databaseFolder;
    CFailureCount m_uploads;
    CFailureCount m_downloads;
    // What TellIfUnread has told since the sign-in, by the start of the school year.
    std::vector<std::pair<Zadeve::CUserNoQObject, COleDateTime>> m_toldAgendas;
};
