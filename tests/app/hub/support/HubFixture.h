#pragma once

#include "app/hub/CAppData.h"
#include "app/hub/CAppParts.h"
#include "app/hub/CLoginBase.h"
#include "app/hub/CWebService.h"

#include <QMutex>
#include <QStringList>

// Records events in their order, from any thread.
class EventLog
{
public:
    void Add(const QString& event)
    {
        const QMutexLocker lock(&m_mutex);
        m_events.append(event);
    }
    QStringList Take()
    {
        const QMutexLocker lock(&m_mutex);
        return std::exchange(m_events, {});
    }
    int Count(const QString& event) const
    {
        const QMutexLocker lock(&m_mutex);
        return m_events.count(event);
    }

private:
    mutable QMutex m_mutex;
    QStringList m_events;
};

// Notes what is shown and answers at once, unless a test has its own answer.
class FakeWindow : public CMainWindowBase
{
public:
    explicit FakeWindow(EventLog& log) : m_log(log) {}

    bool AskLogin(Zadeve::CLogin*) override { return false; }
    int ExecMessage(const QString& title, const QString&, int buttons) override
    {
        m_log.Add("ask " + title);
        return answer ? answer() : buttons;
    }
    bool AskToConfirm(const QString& title, const QString& text) override
    {
        return ExecMessage(title, text, MessageButton::No) == MessageButton::Yes;
    }
    void ShowMessage(const QString& title, const QString&) override { m_log.Add("message " + title); }
    void Announce(const QString& title, const QString&, int buttons, std::function<void(int)> answered) override
    {
        m_log.Add("news " + title);
        if (answered)
            answered(buttons);
    }
    void ShowWorkingMessage(const QString& text, bool, CWebSynchronizerNotifier*) override { workingMessage = text; }
    void CloseWorkingMessage() override { workingMessage.clear(); }
    void Activate() override {}
    void UpdateMenus() override {}
    void SetDownloadExternalTestsBusy() override { m_log.Add("tests busy"); }
    void SetDownloadExternalTestsIdle() override { m_log.Add("tests idle"); }
    void DrawNow() override {}
    bool IsIdle() override { return isIdle; }
    void EndEditing() override
    {
        if (endEditing)
            endEditing();
    }

    std::function<int()> answer;
    std::function<void()> endEditing;
    QString workingMessage;
    bool isIdle = true;

private:
    EventLog& m_log;
};

class FakeLogin : public CLoginBase
{
public:
    using CLoginBase::CLoginBase;

    // Signs in a user of a school whose name is its number.
    void SignIn(int schoolID, int userType = Zadeve::UserType::Teacher);

    bool ReadStoredLogin() override { return false; }
    bool Login(bool force) override;
    bool IsAccepted() override { return isAccepted; }
    void Logout() override;
    CLoginData GetLoginData() const override;

    // The school of the next sign-in; with 0 the user gives up.
    int nextSchoolID = 0;
    bool isAccepted = true;
    std::function<void()> whileAsking;
    QString schoolname;
};

// Does nothing, unless a test says what. A synchronisation without failed tables is noted as in the real one. Its
// functions run on the worker.
class FakeService : public CWebService
{
public:
    FakeService(CSyncHost& syncHost, EventLog& log) : host(syncHost), m_log(log) {}

    CZadeveUpdater* GetUpdater() override { return nullptr; }
    Zadeve::CValidItemDate GetReadRange(CZadeveSqLiteDB&, const Zadeve::CUserNoQObject&, const COleDateTime&) override
    {
        return readRange;
    }
    std::unique_ptr<CWorkerTask> CreateDownloadExternalTests(int teacherID) override;
    SyncTables Synchronize(CZadeveSqLiteDB& database, const CSyncIdentity& identity, const QDateTime& referenceDate,
        double dueInterval, SyncMode mode) override;
    SyncResult Upload(CZadeveSqLiteDB& database, const CLoginData& login, bool isAwaited) override;
    void CheckAndAskInstall() override { m_log.Add("check"); }

    // Waits until somebody wants the run to end.
    void WaitForStop() const;

    CSyncHost& host;
    std::function<SyncTables(CZadeveSqLiteDB&)> synchronize;
    std::function<SyncResult(CZadeveSqLiteDB&)> upload;
    // The period that counts as downloaded: all time, unless a test narrows it.
    Zadeve::CValidItemDate readRange;

private:
    EventLog& m_log;
};

// A hub with a fake window, login and web service, and a real database.
class HubFixture : public CAppParts
{
public:
    static constexpr int SchoolID = 4711;
    static constexpr int OtherSchoolID = 4712;
    static constexpr int TeacherID = 7;

    enum class Folders { Emptied, Kept };
    explicit HubFixture(Folders folders = Folders::Emptied);
    ~HubFixture() override;

    std::unique_ptr<CLoginBase> CreateLogin(CAppData& hub) override;
    std::unique_ptr<CWebService> CreateWebService(CSyncHost& host) override;

    // Signs the teacher in and loads the agenda. False when the load doesn't finish.
    bool Load(bool downloadDelayed = false);
    // Adds an info with this text to the shown agenda, as the user would.
    Zadeve::CInfo* TypeInfo(const QString& text);
    // Ends the hub, as the program's end does.
    void EndHub() { hub.reset(); }
    // Returns the texts of the infos in the school's database, in their order.
    static QStringList ReadStoredTexts(int schoolID = SchoolID);
    static QString DatabasePath(int schoolID);
    // Notes in the database that the lessons were downloaded.
    static bool NoteDownload(CZadeveSqLiteDB& database);

    EventLog log;
    FakeWindow window{log};
    // The hub owns the login.
    FakeLogin* login = nullptr;
    FakeService* service = nullptr;
    std::unique_ptr<CAppData> hub;
};
