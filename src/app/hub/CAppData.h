#pragma once

#include "app/hub/CAgendaBridge.h"
#include "app/hub/CAgendaSaver.h"
#include "app/hub/CAppStore.h"
#include "app/hub/CHubState.h"
#include "app/hub/CUserMessages.h"
#include "model/base/TableNumber.h"

#include <QPointer>
#include <QQmlListProperty>
#include <QTimer>

#include <functional>
#include <memory>
#include <optional>

class CAgendaPrinter;
class CAppDataWorkerDo;
class CAppParts;
class CLanguageModel;
class CLanguageSelection;
class CHubThreads;
class CTranslationLoader;
class CWebService;
class CZadeveUpdater;
enum class SyncResult;
struct CLocalStore;
struct SyncTables;

namespace Zadeve {
class CCoursesForUser;
class CDay;
class CFilteredInfoIterator;
class CInfoIterator;
class CInfoStudentTargetModel;
}

// The hub: the centre of the program, which the screens know as "appData". It holds the agenda's data and loads, shows
// and saves them. It owns two threads: A holds the timers and hands work to B piece by piece, and B does everything
// that is slow.
//
// The hub lives on the GUI thread. What the threads share lies in CHubState, and B reaches the GUI thread through
// queued calls and CUserMessages. While the GUI thread waits for B it goes on handling events, so B may call on it at
// any time.
//
// Saving is done by CAgendaSaver. Closing, changing the login, restoring, resetting and taking over what was downloaded
// each have a source file.
class CAppData : public QObject, public CAppStore
{
    Q_OBJECT
    Q_PROPERTY(Zadeve::CInfoCategoryModel* infoCategories READ GetInfoCategoryModel CONSTANT)
    Q_PROPERTY(Zadeve::CDefaultInfoModel* defaultInfos READ GetDefaultInfoModel CONSTANT)
    Q_PROPERTY(Zadeve::CAbsentTypeModel* absentTypes READ GetAbsentTypeModel CONSTANT)
    Q_PROPERTY(bool hasAbsent READ HasAbsent NOTIFY UserDataReadyChanged)
    Q_PROPERTY(bool userDataReady READ IsUserDataReady NOTIFY UserDataReadyChanged)
    Q_PROPERTY(bool retranslate READ IsRetranslate NOTIFY LanguageChanged)
    Q_PROPERTY(QString currentLanguage READ GetCurrentLanguage NOTIFY LanguageChanged)
    Q_PROPERTY(QString retranslateString READ GetRetranslateString NOTIFY LanguageChanged)
    Q_PROPERTY(QString showedUsername READ GetShowedUsername NOTIFY UserDataReadyChanged)
    Q_PROPERTY(Zadeve::CRecentInfosConfiguration* recentInfosConfiguration READ GetRecentInfosConfiguration CONSTANT)
    Q_PROPERTY(Zadeve::CWeekConfiguration* weekConfiguration READ GetWeekConfiguration CONSTANT)
    Q_PROPERTY(Zadeve::CCourseViewConfiguration* courseViewConfiguration READ GetCourseViewConfiguration CONSTANT)
    Q_PROPERTY(Zadeve::CDayConfiguration* dayConfiguration READ GetDayConfiguration CONSTANT)
    Q_PROPERTY(Zadeve::CShowedUser* showedUser READ GetShowedUser NOTIFY UserDataReadyChanged)
    Q_PROPERTY(Zadeve::CShowedUser* loginUser READ GetLoginUser CONSTANT)
    // Names who is signed in. Nobody else has the same name, not even at another school, where the ids begin anew.
    Q_PROPERTY(QString account READ GetAccount NOTIFY UserDataReadyChanged)
    Q_PROPERTY(CWebSynchronizerNotifier* downloadNotifier READ GetDownloadNotifier CONSTANT)
    Q_PROPERTY(CZadeveUpdater* zadeveUpdater READ GetZadeveUpdater CONSTANT)
    Q_PROPERTY(QQmlListProperty<Zadeve::CStudent> ownStudents READ GetOwnStudents NOTIFY UserDataReadyChanged)
    Q_PROPERTY(Zadeve::CInfo* copyInfo READ GetCopyInfo WRITE SetCopyInfo NOTIFY CopyInfoChanged)
public:
    explicit CAppData(CAppParts& parts);
    // Saves and uploads if the hub wasn't closed yet, and ends the threads.
    ~CAppData() override;

    // The program's one hub is created before the screens and destroyed after them.
    static void CreateInstance(CAppParts& parts);
    static void DestroyInstance();
    static CAppData* GetInstance();
    static Zadeve::CZadeveData* GetZadeveData() { return GetInstance(); }

    // The window isn't owned. While it is null, messages are dropped.
    void SetMainWindow(CMainWindowBase* window) { m_messages.SetWindow(window); }
    CMainWindowBase* GetMainWindow() const { return m_messages.GetWindow(); }
    // The printer isn't owned. While it is null, nothing can be printed.
    void SetPrinter(CAgendaPrinter* printer) { m_printer = printer; }
    bool CanPrint() const { return m_printer != nullptr; }
    CTranslationLoader& GetTranslationLoader() { return *m_translationLoader; }
    void SetLanguage(const QString& translationFile);

    // The hub as the synchronisation sees it. Any thread may use the result.
    CSyncHost& GetSyncHost();
    CHubStatus GetStatus() const { return m_state.GetStatus(); }
    // GetUserDataPath is the user's own folder. GetCommonDataPath is the folder for the school's reports, and creates
    // it. A report runs with the rights of whoever prints it, so the school's shared folder is used only while no other
    // account has a hand in it; otherwise a private folder is. The answer can change: don't keep it.
    QString GetUserDataPath() const { return GetUserDataPath(m_state.GetIdentity().login.schoolID); }
    QString GetCommonDataPath() const { return GetCommonDataPath(m_state.GetIdentity().login.schoolID); }
    static QString GetUserDataPath(int schoolID);
    static QString GetCommonDataPath(int schoolID);
    // The intervals that hold at this hour, in milliseconds.
    int GetUploadInterval() const;
    int GetDownloadInterval() const;
    // Runs the task on worker B.
    void RunTask(std::unique_ptr<CWorkerTask> task);
    // Runs the task on the GUI thread.
    void PostToMainThread(std::unique_ptr<CWorkerTask> task);
    // Calls nest: the data are ready once every call with false has been matched by one with true. Any thread.
    void SetUserDataReady(bool ready);

    // Runs the work on worker B, behind what is queued there, and waits. All events but user input are handled
    // meanwhile. False when the work never ran because the program closes.
    bool RunOnWorker(const std::function<void()>& work);
    // Fetches somebody's agenda from that day on, and returns when that is over. This wait alone
    // takes the user's input, so the caller covers the window with a working message.
    SyncTables DownloadAgenda(const Zadeve::CUserNoQObject& user, const QDateTime& from);
    void CancelDownloadAgenda() { m_state.GetAwaitedDownloads().Cancel(); }
    bool IsUserDataReady() const { return m_busyCount == 0; }
    Zadeve::CValidItemDate GetReadRange(const Zadeve::CUserNoQObject& user, const COleDateTime& date) const;

    // LoginLoop asks the user until a sign-in succeeds; when the user gives up, it quits the program and returns false.
    // LoadData lets worker B open the database and download. With downloadDelayed, stored data are shown first.
    bool LoginLoop();
    void LoadData(bool downloadDelayed);
    // Pauses the timed synchronisation while another program is in front. Pausing starts one last upload.
    void DisableAutoSynchronise(bool disable);
    // Queues a background save and an upload on the worker.
    void RequestUpload();
    // Saves, signs out and asks for a new login, unless the refused login is no longer the current one. While the data
    // aren't ready, this is put off until they are.
    void EndRefusedLogin(const CLoginData& refused);
    void SetExternalTestsBusy(bool busy);
    // Tells at once when the user asked for the download, and otherwise as soon as he has paused. What he hasn't
    // answered yet isn't told again. Any thread.
    void ReportFailedDownload(bool isAskedFor);
    // Tells, as soon as the user has paused, that the background can't send what he writes. Any thread.
    void ReportFailedUpload();

    // Saves everything for something that the user asked for, and tells when that fails.
    [[nodiscard]] bool SaveChanges() { return m_saver.SaveEverything(SaveOccasion::Command); }
    // Saves all but the info that is being typed. Nothing is uploaded.
    void SaveInBackground() { m_saver.SaveInBackground(); }
    void SaveInfos() override { SaveInBackground(); }
    bool HasUnsavedChanges() const { return m_saver.HasUnsavedChanges(); }
    // The window is asked to close. False when it has to stay: the save failed, and the user
    // doesn't want to lose the changes.
    [[nodiscard]] bool ConfirmClose();
    // Saves, uploads and quits without a question, whatever the program is busy with.
    void Terminate();

    // The following operations serve worker B. It calls GetWorkerDo itself, and has the GUI thread run the others.
    CAppDataWorkerDo& GetWorkerDo();
    std::unique_ptr<CLocalStore> ExchangeLocalStore(std::unique_ptr<CLocalStore> store);
    void ShowLoadedData();
    void SetLoaded();
    void AddUpdatedTables(const QList<TableNumber>& tables);

    Q_INVOKABLE void PrepareForClose(bool showMessages = true);
    // Saves in the background as soon as the current event has been handled.
    Q_INVOKABLE void RequestSave();
    // Does the same when the hour editor has closed, and then puts the infos that it moved on their new days.
    Q_INVOKABLE void SaveEditedHour();
    Q_INVOKABLE Zadeve::CDay* GetDay(const QDate& date);
    // These read the infos of five days, or of one day, again after a download.
    Q_INVOKABLE void UpdateWeekInfos(const QDate& date);
    Q_INVOKABLE void UpdateInfos(const QDate& date);
    Q_INVOKABLE Zadeve::CInfos* GetInfos() override;
    // The iterators belong to the caller. Without an argument they walk the infos of the shown agenda.
    Q_INVOKABLE Zadeve::CInfoIterator* GetInfoIterator(Zadeve::CInfos* infos = nullptr);
    Q_INVOKABLE Zadeve::CFilteredInfoIterator* GetFilteredInfoIterator(Zadeve::CInfos* infos = nullptr);
    Q_INVOKABLE Zadeve::CCoursesForUser* GetCourses(const QDate& date);
    Q_INVOKABLE Zadeve::CCoursesForUser* GetOwnCourses(const QDate& date);
    Q_INVOKABLE CProperty* GetGlobalProperties() const { return &GetProperties(); }
    Q_INVOKABLE bool IsReadOnly() const { return false; }
    Q_INVOKABLE bool MaySeeStudentZadeve() const;
    // Null for an id that the school doesn't have.
    Q_INVOKABLE Zadeve::CStudent* findStudent(int id) { return GetStudent(id); }
    // Shows the student's agenda. isAskedFor is false when the screens chose the student, as they do for parents.
    Q_INVOKABLE bool ShowStudent(Zadeve::CStudent* student, bool isAskedFor = true);
    Q_INVOKABLE bool DownloadStudent(Zadeve::CStudent* student, int course = Zadeve::NoID) override;
    Q_INVOKABLE void ShowOwn();
    Q_INVOKABLE void SwitchLogin();
    Q_INVOKABLE bool Close();
    Q_INVOKABLE void FactoryReset();
    Q_INVOKABLE void ReDownloadTables();
    // Creates a new model at every call, as a child of the language selection.
    Q_INVOKABLE CLanguageModel* GetLanguageSelectionModel();
    Q_INVOKABLE void Print();
    Q_INVOKABLE void PrintPreview();
    Q_INVOKABLE void PrintPDF();
    Q_INVOKABLE void downloadExternalTests();
    Q_INVOKABLE void addCopyTarget(Zadeve::CHour* hour);
    Q_INVOKABLE void removeCopyTarget(Zadeve::CHour* hour);
    Q_INVOKABLE bool isCopyTarget(Zadeve::CHour* hour) const;
    Q_INVOKABLE void copy();
    Q_INVOKABLE QString escapeHtml(const QString& text) const { return text.toHtmlEscaped(); }
    // The model belongs to the caller.
    Q_INVOKABLE Zadeve::CInfoStudentTargetModel* createStudentTargetModel(Zadeve::CInfo* info);

Q_SIGNALS:
    void UserDataReadyChanged(bool ready);
    void LanguageChanged();
    // Emitted when infos were downloaded while the data were ready.
    void NewInfosAvailable();
    // These enclose a takeover of downloaded tables, in which the data stop being ready and are ready again. Both are
    // emitted within one event. Their names begin in lower case so that `Connections` finds them.
    void dataAboutToBeReplaced();
    void dataReplaced();
    void StatusChanged(int newStatus);
    void CopyInfoChanged();

protected:
    COleDateTime GetCurrentDate() override { return m_state.GetReferenceDate(); }

private:
    using SaveOccasion = CAgendaSaver::Occasion;

    bool IsRetranslate() const { return true; }
    QString GetCurrentLanguage() const;
    QString GetRetranslateString() const { return QStringLiteral(""); }
    QString GetShowedUsername();
    QString GetAccount() const;
    CWebSynchronizerNotifier* GetDownloadNotifier() const;
    CZadeveUpdater* GetZadeveUpdater() const;
    QQmlListProperty<Zadeve::CStudent> GetOwnStudents();
    Zadeve::CInfo* GetCopyInfo() const;
    void SetCopyInfo(Zadeve::CInfo* info);

    [[nodiscard]] bool PrepareToPrint();
    void ClosePrinter();

    void RenewIdentity();
    void DoRunMainThread(CWorkerTask& task) { task.Run(); }

    // Starts a download when the shown user's data don't cover the date yet.
    void EnsureDayLoaded(const QDateTime& date);
    // Takes over the tables that were downloaded since the shown data were read: saves, and reads the data again.
    void ApplyPendingTableUpdates();
    // Does the same as soon as nobody would notice it but by what is new.
    void TakeOverInAPause();
    // True when nothing is open that holds on to the shown data.
    bool MayReplaceData() const;
    void LoadModel();

    // Sets the status to closing. Only the first call does anything.
    void UploadAndEndThreads(bool showMessages);
    // Waits until worker B has done its queued work and, if asked, has uploaded what was saved.
    [[nodiscard]] SyncResult FinishWorker(bool upload);
    void ReportUpload(SyncResult result);

    // Begins a step that needs the store for itself: everything is saved, synchronisations end,
    // and the screens are empty. False when the save fails, another step runs, or the program
    // closes. The step ends with LoadData, or when it gives up.
    [[nodiscard]] bool BeginStep(SaveOccasion occasion, const QString& workingMessage);
    void GiveUpStep();
    void DropAllData();
    void ChangeLogin(SaveOccasion occasion);

    CHubState m_state;
    CUserMessages m_messages{m_state};
    CAgendaSaver m_saver{*this, m_state, m_messages};
    CAgendaBridge m_agendaBridge{*this};
    const std::unique_ptr<CSyncHost> m_syncBridge;
    const std::unique_ptr<CWebService> m_webService;
    std::unique_ptr<CLocalStore> m_localStore;

    int m_busyCount = 1;
    bool m_isInStep = false;
    std::atomic<bool> m_isFailedDownloadTold{false};
    // A refused login that is ended as soon as the data are ready.
    std::optional<CLoginData> m_refusedLogin;
    // The tables that were downloaded since the shown data were read.
    QList<TableNumber> m_pendingTables;
    QTimer m_takeoverTimer;

    QPointer<Zadeve::CInfo> m_copyInfo;
    QList<QPointer<Zadeve::CHour>> m_copyTargets;

    CAgendaPrinter* m_printer = nullptr;
    const std::unique_ptr<CTranslationLoader> m_translationLoader;
    const std::unique_ptr<CLanguageSelection> m_languageSelection;

    // The threads come last because they use the other members.
    std::unique_ptr<CHubThreads> m_threads;
};
