#pragma once

#include "app/hub/CWebService.h"

#include <QObject>

#include <functional>

class CAppData;
class CHubState;
class CUserMessages;

// The slow half of the hub's steps: it opens the database, talks to the web service, and
// asks the GUI thread for whatever touches the agenda's objects. Everything here runs on
// thread B, and ends soon once the state says so.
class CAppDataWorkerDo : public QObject
{
    Q_OBJECT
public:
    CAppDataWorkerDo(CAppData& hub, CHubState& state, CUserMessages& messages, CWebService& service);

    // False when there is no database: the program ends.
    [[nodiscard]] bool LoadData(bool downloadDelayed);
    // What the timers do.
    void UploadTables();
    void DownloadTables();
    // Fetches the student's agenda for later.
    void DownloadStudent(int studentID);

    // A person waits for each of these three: the caller has announced it to CAwaitedDownloads.
    // The agenda that is shown was switched to the student before.
    void ShowStudent(int studentID);
    // Fetches what the shown user has around that day.
    void DownloadDay(const QDateTime& date);
    // Fetches anybody's agenda from that day on, without a message.
    SyncTables DownloadAgenda(const Zadeve::CUserNoQObject& user, const QDateTime& from);

    // What was saved. With isAwaited a person waits for it.
    [[nodiscard]] SyncResult DoUploadTables(bool isAwaited);
    // All that came from the web service. False when nothing was changed.
    [[nodiscard]] bool ClearTables();
    // Closes the database and removes the login's folder. Without a login that is empty: then
    // the folder of the open database goes, if there is one.
    void RemoveUserFolder(const QString& loginFolder);

private:
    [[nodiscard]] bool OpenDatabase();
    void CloseDatabase();
    void ReportNoDatabase();
    // Work that gives way to an awaited download is begun again a little later, unless the login
    // has changed by then. Another agenda may be shown by that time.
    void RunInBackground(const std::function<void()>& work);
    void CheckForUpdate();
    void UploadQuietly();
    void SynchronizeForLoad(const CSyncIdentity& identity, bool showMessage);
    SyncTables SynchronizeUser(const Zadeve::CUserNoQObject& user, const QDateTime& from);
    // For the shown user.
    SyncTables SynchronizeTables(const QDateTime& referenceDate, bool showMessage, SyncMode mode);
    SyncTables SynchronizeTables(const CSyncIdentity& identity, const QDateTime& referenceDate, bool showMessage, SyncMode mode);
    // Waits until it ran there. Not for anything that asks the user.
    void OnMainThread(const std::function<void()>& call);

    CAppData& m_hub;
    CHubState& m_state;
    CUserMessages& m_messages;
    CWebService& m_service;
    // The hub's. Null when none is open.
    CZadeveSqLiteDB* m_database = nullptr;
    QString m_databaseFolder;
};
