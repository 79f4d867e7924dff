#pragma once

#include "app/hub/CAppStore.h"
#include "app/hub/CHubState.h"
#include "app/hub/CUserMessages.h"
#include "sync/CWorkerTask.h"

#include <QPointer>
#include <QQmlListProperty>
#include <QThread>

#include <functional>
#include <memory>

class CAgendaPrinter;
class CAppDataWorker;
class CAppParts;
class CLanguageModel;
class CLanguageSelection;
class CLoginBase;
class CProperty;
class CSyncBridge;
class CTranslationLoader;
class CWebService;
class CZadeveUpdater;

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
    static Zadeve::CZadeveData* GetZadeveData();

    // Not owned. Null without a window; calls for it are dropped then.
    void SetMainWindow(CMainWindowBase* window) { m_messages.SetWindow(window); }
    CMainWindowBase* GetMainWindow() const { return m_messages.GetWindow(); }
    // Not owned; null when nothing can be printed.
    void SetPrinter(CAgendaPrinter* printer) { m_printer = printer; }
    bool CanPrint() const { return m_printer != nullptr; }

    CTranslationLoader& GetTranslationLoader() { return *m_translationLoader; }
    CUserMessages& GetMessages() { return m_messages; }

    CHubStatus GetStatus() const { return m_state.GetStatus(); }
    QString GetUserDataPath() const;
    QString GetCommonDataPath() const;
    void SetLanguage(const QString& translationFile);

    // Runs the work on worker B, after what waits there, and returns when it ran. Events
    // go on meanwhile, but for the user's. False when it never ran: the program closes.
    bool RunOnWorker(const std::function<void()>& work);
    // The same without waiting.
    void RunTask(std::unique_ptr<CWorkerTask> task);

    // The steps of the program's start. LoginLoop quits the program when the user gives up.
    bool LoginLoop();
    void LoadData(bool downloadDelayed);
    // While another program is in front. An upload comes first.
    void DisableAutoSynchronise(bool disable);

    // Each call with false wants one with true: the data are ready when all are back.
    void SetUserDataReady(bool ready);
    bool IsUserDataReady() const { return m_busyCount == 0; }

    Q_INVOKABLE void PrepareForClose(bool showMessages = true);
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
    Q_INVOKABLE bool ShowStudent(Zadeve::CStudent* student);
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

private:
    bool IsRetranslate() const { return true; }
    QString GetCurrentLanguage() const;
    QString GetRetranslateString() const { return QStringLiteral(""); }
    QString GetShowedUsername();
    CWebSynchronizerNotifier* GetDownloadNotifier() const;
    CZadeveUpdater* GetZadeveUpdater() const;
    QQmlListProperty<Zadeve::CStudent> GetOwnStudents();
    Zadeve::CInfo* GetCopyInfo() const;
    void SetCopyInfo(Zadeve::CInfo* info);

    CHubState m_state;
    CUserMessages m_messages{m_state};
    int m_busyCount = 1;

    QPointer<Zadeve::CInfo> m_copyInfo;
    QList<QPointer<Zadeve::CHour>> m_copyTargets;

    CAgendaPrinter* m_printer = nullptr;
    std::unique_ptr<CTranslationLoader> m_translationLoader;
    std::unique_ptr<CLanguageSelection> m_languageSelection;
};
