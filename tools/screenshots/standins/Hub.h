#pragma once

#include "Zenta.h"

class CAction : public QObject
{
    Q_OBJECT
    Q_PROPERTY(QString text MEMBER text NOTIFY NameChanged)
    Q_PROPERTY(QString icon MEMBER icon NOTIFY IconChanged)
    Q_PROPERTY(bool separator MEMBER separator NOTIFY SeparatorChanged)
    Q_PROPERTY(bool checkable MEMBER checkable NOTIFY CheckableChanged)
    Q_PROPERTY(bool checked READ Checked WRITE SetChecked NOTIFY CheckedChanged)
    Q_PROPERTY(bool visible MEMBER visible NOTIFY VisibleChanged)
    Q_PROPERTY(bool enabled MEMBER enabled NOTIFY EnabledChanged)

public:
    QString text;
    QString icon;
    bool separator = false;
    bool checkable = false;
    bool visible = true;
    bool enabled = true;
    CAction** group = nullptr;
    bool Checked() const { return m_checked; }
    void SetChecked(bool checked);

public Q_SLOTS:
    void Trigger();

Q_SIGNALS:
    void NameChanged();
    void IconChanged();
    void SeparatorChanged();
    void CheckableChanged();
    void CheckedChanged();
    void VisibleChanged();
    void EnabledChanged();
    void triggered();

private:
    bool m_checked = false;
};

class CMenu : public ObjectModel
{
    Q_OBJECT

public:
    CMenu() : ObjectModel(nullptr, [](QObject*) { return QString(); }) {}
};

class CMainWindow : public QObject
{
    Q_OBJECT
    Q_PROPERTY(CMenu* toolBar READ ToolBar CONSTANT)
    Q_PROPERTY(CMenu* exitMenu READ ExitMenu CONSTANT)
    Q_PROPERTY(CMenu* printMenu READ PrintMenu CONSTANT)
    Q_PROPERTY(CAction* exitLogout READ ExitLogout CONSTANT)
    Q_PROPERTY(CAction* exit READ Exit CONSTANT)
    Q_PROPERTY(CAction* logout READ Logout CONSTANT)
    Q_PROPERTY(CAction* studentZadeve READ StudentZadeve CONSTANT)
    Q_PROPERTY(CAction* calendar READ Calendar CONSTANT)
    Q_PROPERTY(CAction* recentInfos READ RecentInfos CONSTANT)
    Q_PROPERTY(CAction* day READ Day CONSTANT)
    Q_PROPERTY(CAction* courseView READ CourseView CONSTANT)
    Q_PROPERTY(CAction* week READ Week CONSTANT)
    Q_PROPERTY(CAction* today READ Today CONSTANT)
    Q_PROPERTY(CAction* configuration READ Configuration CONSTANT)
    Q_PROPERTY(CAction* printMenuAction READ PrintMenuAction CONSTANT)
    Q_PROPERTY(CAction* print READ Print CONSTANT)
    Q_PROPERTY(CAction* printPreview READ PrintPreview CONSTANT)
    Q_PROPERTY(CAction* printPDF READ PrintPDF CONSTANT)
    Q_PROPERTY(CAction* downloadExternalTests READ Download CONSTANT)

public:
    CMainWindow();
    Q_INVOKABLE void setSmallScreen(bool small);
    void Translate();

    CMenu toolBar, exitMenu, printMenu;
    CAction exitLogout, exit, logout, studentZadeve, calendar, recentInfos, day, courseView, week, today,
        configuration, printMenuAction, print, printPreview, printPDF, download;
    CMenu* ToolBar() { return &toolBar; }
    CMenu* ExitMenu() { return &exitMenu; }
    CMenu* PrintMenu() { return &printMenu; }
    CAction* ExitLogout() { return &exitLogout; }
    CAction* Exit() { return &exit; }
    CAction* Logout() { return &logout; }
    CAction* StudentZadeve() { return &studentZadeve; }
    CAction* Calendar() { return &calendar; }
    CAction* RecentInfos() { return &recentInfos; }
    CAction* Day() { return &day; }
    CAction* CourseView() { return &courseView; }
    CAction* Week() { return &week; }
    CAction* Today() { return &today; }
    CAction* Configuration() { return &configuration; }
    CAction* PrintMenuAction() { return &printMenuAction; }
    CAction* Print() { return &print; }
    CAction* PrintPreview() { return &printPreview; }
    CAction* PrintPDF() { return &printPDF; }
    CAction* Download() { return &download; }

Q_SIGNALS:
    void WorkingMessageCancelRequested();
    void resetActionRequested();

private:
    CAction* m_checked = nullptr;
};

// The hub with its sample school: a teacher's weeks around Monday 12 January 2026.
class CAppData : public QObject
{
    Q_OBJECT
    Q_PROPERTY(ObjectModel* infoCategories MEMBER categories CONSTANT)
    Q_PROPERTY(CDefaultInfoModel* defaultInfos MEMBER defaultInfos CONSTANT)
    Q_PROPERTY(ObjectModel* absentTypes MEMBER absentTypes CONSTANT)
    Q_PROPERTY(bool hasAbsent MEMBER hasAbsent NOTIFY UserDataReadyChanged)
    Q_PROPERTY(bool userDataReady READ Ready NOTIFY UserDataReadyChanged)
    Q_PROPERTY(bool retranslate READ Retranslate NOTIFY LanguageChanged)
    Q_PROPERTY(QString currentLanguage READ Language NOTIFY LanguageChanged)
    Q_PROPERTY(QString retranslateString READ Empty NOTIFY LanguageChanged)
    Q_PROPERTY(QString showedUsername MEMBER username NOTIFY UserDataReadyChanged)
    Q_PROPERTY(CRecentInfosConfiguration* recentInfosConfiguration READ Recent CONSTANT)
    Q_PROPERTY(CWeekConfiguration* weekConfiguration READ Week CONSTANT)
    Q_PROPERTY(CCourseViewConfiguration* courseViewConfiguration READ CourseView CONSTANT)
    Q_PROPERTY(CDayConfiguration* dayConfiguration READ DayView CONSTANT)
    Q_PROPERTY(CShowedUser* showedUser READ Showed NOTIFY UserDataReadyChanged)
    Q_PROPERTY(CShowedUser* loginUser READ Login CONSTANT)
    Q_PROPERTY(CWebSynchronizerNotifier* downloadNotifier READ Notifier CONSTANT)
    Q_PROPERTY(CZadeveUpdater* zadeveUpdater READ Updater CONSTANT)
    Q_PROPERTY(QQmlListProperty<CStudent> ownStudents READ OwnStudents NOTIFY UserDataReadyChanged)
    Q_PROPERTY(CLogin* testLogin READ TestLogin CONSTANT)
    Q_PROPERTY(CInfo* copyInfo MEMBER copySource NOTIFY CopyInfoChanged)

public:
    CAppData();
    static CAppData* Instance();
    static void RegisterTypes();
    void SetReady(bool nowReady);
    void SetLanguage(const QString& code);

    ObjectModel* categories;
    CDefaultInfoModel* defaultInfos;
    ObjectModel* absentTypes;
    bool hasAbsent = true;
    QString username;
    CInfo* copySource = nullptr;
    CProperty properties;
    CRecentInfosConfiguration recent;
    CWeekConfiguration week;
    CCourseViewConfiguration courseView;
    CDayConfiguration dayView;
    CShowedUser showed;
    CShowedUser login;
    CWebSynchronizerNotifier notifier;
    CZadeveUpdater updater;
    CInfos infos;
    CCoursesForUser courses;
    QList<CClass*> classes;
    QList<CStudent*> ownStudents;
    CLogin testLogin;
    QStringList calls;

    bool Ready() const { return m_ready; }
    bool Retranslate() const { return true; }
    QString Language() const;
    QString Empty() const { return {}; }
    CRecentInfosConfiguration* Recent() { return &recent; }
    CWeekConfiguration* Week() { return &week; }
    CCourseViewConfiguration* CourseView() { return &courseView; }
    CDayConfiguration* DayView() { return &dayView; }
    CShowedUser* Showed() { return &showed; }
    CShowedUser* Login() { return &login; }
    CWebSynchronizerNotifier* Notifier() { return &notifier; }
    CLogin* TestLogin() { return &testLogin; }
    CZadeveUpdater* Updater() { return &updater; }
    QQmlListProperty<CStudent> OwnStudents() { return {this, &ownStudents}; }

    Q_INVOKABLE CDay* GetDay(const QDate& date);
    Q_INVOKABLE void UpdateWeekInfos(const QDate&) { calls += "UpdateWeekInfos"; }
    Q_INVOKABLE void UpdateInfos(const QDate&) { calls += "UpdateInfos"; }
    Q_INVOKABLE CInfos* GetInfos() { return &infos; }
    Q_INVOKABLE CInfoIterator* GetInfoIterator(CInfos* list = nullptr) { return new CInfoIterator(list ? list : &infos); }
    Q_INVOKABLE CCoursesForUser* GetCourses(const QDate&) { return &courses; }
    Q_INVOKABLE CCoursesForUser* GetOwnCourses(const QDate&) { return &courses; }
    Q_INVOKABLE CProperty* GetGlobalProperties() { return &properties; }
    Q_INVOKABLE bool IsReadOnly() const { return false; }
    Q_INVOKABLE bool MaySeeStudentZadeve() const { return true; }
    Q_INVOKABLE bool ShowStudent(CStudent* student);
    Q_INVOKABLE bool DownloadStudent(CStudent*) { calls += "DownloadStudent"; return true; }
    Q_INVOKABLE void ShowOwn();
    Q_INVOKABLE void SwitchLogin() { calls += "SwitchLogin"; }
    Q_INVOKABLE bool Close() { calls += "Close"; return true; }
    Q_INVOKABLE void FactoryReset() { calls += "FactoryReset"; }
    Q_INVOKABLE void ReDownloadTables() { calls += "ReDownloadTables"; }
    Q_INVOKABLE CLanguageModel* GetLanguageSelectionModel() { return new CLanguageModel; }
    Q_INVOKABLE void Print() { calls += "Print"; }
    Q_INVOKABLE void PrintPreview() { calls += "PrintPreview"; }
    Q_INVOKABLE void PrintPDF() { calls += "PrintPDF"; }
    Q_INVOKABLE void downloadExternalTests() { calls += "downloadExternalTests"; }
    Q_INVOKABLE void addCopyTarget(CHour*) { calls += "addCopyTarget"; }
    Q_INVOKABLE void removeCopyTarget(CHour*) { calls += "removeCopyTarget"; }
    Q_INVOKABLE void copy();
    Q_INVOKABLE QString escapeHtml(const QString& text) const { return text.toHtmlEscaped(); }
    Q_INVOKABLE CInfoStudentTargetModel* createStudentTargetModel(CInfo* info) { return new CInfoStudentTargetModel(info); }

Q_SIGNALS:
    void UserDataReadyChanged(bool ready);
    void LanguageChanged();
    void NewInfosAvailable();
    void StatusChanged(int newStatus);
    void CopyInfoChanged();

private:
    void MakePeople();
    void MakeCourses();
    void MakeCategories();
    void MakeInfos();
    void AddLessons(CDay* day);

    bool m_ready = true;
    QHash<QDate, CDay*> m_days;
    QTranslator m_translator;
};
