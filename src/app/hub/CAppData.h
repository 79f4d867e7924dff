#pragma once

#include "app/hub/CAgendaBridge.h"
#include "app/hub/CAgendaSaver.h"
#include "app/hub/CAppStore.h"
#include "app/hub/CHubState.h"
#include "app/hub/CUserMessages.h"
#include "model/base/TableNumber.h"

#include <QPointer>
#include <QQmlListProperty>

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

// The centre of the program, which the screens know as "appData": the agenda's data, and
// the steps that load, show, save and end them. It owns two threads: A holds the timers
// and hands one piece of work after the other to B, where everything slow happens.
//
// GUI thread. What the threads share lies in CHubState; B reaches the GUI thread through
// CMainThread and CUserMessages. Where the GUI thread needs an outcome of B it runs its
// events meanwhile, but for the user's, so B may ask for anything at any time.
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
    Q_PROPERTY(CWebSynchronizerNotifier* downloadNotifier READ GetDownloadNotifier CONSTANT)
    Q_PROPERTY(CZadeveUpdater* zadeveUpdater READ GetZadeveUpdater CONSTANT)
    Q_PROPERTY(QQmlListProperty<Zadeve::CStudent> ownStudents READ GetOwnStudents NOTIFY UserDataReadyChanged)
    Q_PROPERTY(Zadeve::CInfo* copyInfo READ GetCopyInfo WRITE SetCopyInfo NOTIFY CopyInfoChanged)
public:
    explicit CAppData(CAppParts& parts);
    // Closes first, when that didn't happen yet, and ends the threads.
    ~CAppData() override;

    // The program's own. Made before the screens, ended after them.
    static void CreateInstance(CAppParts& parts);
    static void DestroyInstance();
    static CAppData* GetInstance();
    static Zadeve::CZadeveData* GetZadeveData() { return GetInstance(); }

    // Not owned. Null without a window; messages are dropped then.
    void SetMainWindow(CMainWindowBase* window) { m_messages.SetWindow(window); }
    CMainWindowBase* GetMainWindow() const { return m_messages.GetWindow(); }
    // Not owned; null when nothing can be printed.
    void SetPrinter(CAgendaPrinter* printer) { m_printer = printer; }
    bool CanPrint() const { return m_printer != nullptr; }
    CTranslationLoader& GetTranslationLoader() { return *m_translationLoader; }
    void SetLanguage(const QString& translationFile);

    // Any thread: whatever concerns the threads, the login as a copy, and messages.
    CSyncHost& GetSyncHost();
    CHubStatus GetStatus() const { return m_state.GetStatus(); }
    // The teacher's own folder, and the one for the school's reports, which is made here.
    // A report runs with the rights of whoever prints it. So the school's shared folder serves
    // only while no colleague has a hand in it; otherwise a private one does. Ask at each use.
    QString GetUserDataPath() const { return GetUserDataPath(m_state.GetIdentity().login.schoolID); }
    QString GetCommonDataPath() const { return GetCommonDataPath(m_state.GetIdentity().login.schoolID); }
    static QString GetUserDataPath(int schoolID);
    static QString GetCommonDataPath(int schoolID);
    // In milliseconds, as they are at this hour.
    int GetUploadInterval() const;
    int GetDownloadInterval() const;
    // Runs the task on worker B.
    void RunTask(std::unique_ptr<CWorkerTask> task);
    // Runs the task on the GUI thread.
    void PostToMainThread(std::unique_ptr<CWorkerTask> task);
    // Each call with false wants one with true: the data are ready when all are back.
    void SetUserDataReady(bool ready);

    // Runs the work on worker B, after what waits there, and returns when it ran. Events
    // go on meanwhile, but for the user's. False when it never ran: the program closes.
    bool RunOnWorker(const std::function<void()>& work);
    // Fetches somebody's agenda from that day on, and returns when that is over. This wait alone
    // takes the user's input, so the caller covers the window with a working message.
    SyncTables DownloadAgenda(const Zadeve::CUserNoQObject& user, const QDateTime& from);
    void CancelDownloadAgenda() { m_state.GetAwaitedDownloads().Cancel(); }
    bool IsUserDataReady() const { return m_busyCount == 0; }
    Zadeve::CValidItemDate GetReadRange(const Zadeve::CUserNoQObject& user, const COleDateTime& date) const;

    // The steps of the program's start. The login quits the program when the user gives up.
    bool LoginLoop();
    void LoadData(bool downloadDelayed);
    // While another program is in front. An upload comes first.
    void DisableAutoSynchronise(bool disable);
    // Uploads soon.
    void RequestUpload();
    // Saves, signs out and asks anew, unless this login isn't the current one any more.
    // While the data aren't ready it waits.
    void EndRefusedLogin(const CLoginData& refused);
    void SetExternalTestsBusy(bool busy);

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

    // What worker B asks of the GUI thread.
    CAppDataWorkerDo& GetWorkerDo();
    std::unique_ptr<CLocalStore> ExchangeLocalStore(std::unique_ptr<CLocalStore> store);
    void ShowLoadedData();
    void SetLoaded();
    void AddUpdatedTables(const QList<TableNumber>& tables);

    Q_INVOKABLE void PrepareForClose(bool showMessages = true);
    // Saves in the background as soon as the current event has been handled.
    Q_INVOKABLE void RequestSave();
    Q_INVOKABLE Zadeve::CDay* GetDay(const QDate& date);
    // After a download: read the infos of five days, or of one, again.
    Q_INVOKABLE void UpdateWeekInfos(const QDate& date);
    Q_INVOKABLE void UpdateInfos(const QDate& date);
    Q_INVOKABLE Zadeve::CInfos* GetInfos() override;
    // Belong to the caller. Without infos: those of the shown agenda.
    Q_INVOKABLE Zadeve::CInfoIterator* GetInfoIterator(Zadeve::CInfos* infos = nullptr);
    Q_INVOKABLE Zadeve::CFilteredInfoIterator* GetFilteredInfoIterator(Zadeve::CInfos* infos = nullptr);
    Q_INVOKABLE Zadeve::CCoursesForUser* GetCourses(const QDate& date);
    Q_INVOKABLE Zadeve::CCoursesForUser* GetOwnCourses(const QDate& date);
    Q_INVOKABLE CProperty* GetGlobalProperties() const { return &GetProperties(); }
    Q_INVOKABLE bool IsReadOnly() const { return false; }
    Q_INVOKABLE bool MaySeeStudentZadeve() const;
    // Null for an id that the school doesn't have.
    Q_INVOKABLE Zadeve::CStudent* findStudent(int id) { return GetStudent(id); }
    // Without isAskedFor the screens chose the student by themselves, as they do for parents.
    Q_INVOKABLE bool ShowStudent(Zadeve::CStudent* student, bool isAskedFor = true);
    Q_INVOKABLE bool DownloadStudent(Zadeve::CStudent* student) override;
    Q_INVOKABLE void ShowOwn();
    Q_INVOKABLE void SwitchLogin();
    Q_INVOKABLE bool Close();
    Q_INVOKABLE void FactoryReset();
    Q_INVOKABLE void ReDownloadTables();
    // A new one at every call; the language selection is its parent.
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
    // Belongs to the caller.
    Q_INVOKABLE Zadeve::CInfoStudentTargetModel* createStudentTargetModel(Zadeve::CInfo* info);

Q_SIGNALS:
    void UserDataReadyChanged(bool ready);
    void LanguageChanged();
    // Infos came in while the data were ready.
    void NewInfosAvailable();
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
    CWebSynchronizerNotifier* GetDownloadNotifier() const;
    CZadeveUpdater* GetZadeveUpdater() const;
    QQmlListProperty<Zadeve::CStudent> GetOwnStudents();
    Zadeve::CInfo* GetCopyInfo() const;
    void SetCopyInfo(Zadeve::CInfo* info);

    [[nodiscard]] bool PrepareToPrint();
    void ClosePrinter();

    void RenewIdentity();
    void DoRunMainThread(CWorkerTask& task) { task.Run(); }

    // The day and what came in meanwhile.
    void EnsureDayLoaded(const QDateTime& date);
    void ApplyPendingTableUpdates();
    void LoadModel();

    // Sets the status to closing. Only the first call does anything.
    void UploadAndEndThreads(bool showMessages);
    // Waits for the worker, and lets it send what was saved.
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
    // Waits until the data are ready.
    std::optional<CLoginData> m_refusedLogin;
    // Came in since the shown data were read.
    QList<TableNumber> m_pendingTables;

    QPointer<Zadeve::CInfo> m_copyInfo;
    QList<QPointer<Zadeve::CHour>> m_copyTargets;

    CAgendaPrinter* m_printer = nullptr;
    const std::unique_ptr<CTranslationLoader> m_translationLoader;
    const std::unique_ptr<CLanguageSelection> m_languageSelection;

    // Last, since they use all of it.
    std::unique_ptr<CHubThreads> m_threads;
};
