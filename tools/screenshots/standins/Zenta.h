#pragma once

#include <QAbstractListModel>
#include <QColor>
#include <QDateTime>
#include <QEventLoop>
#include <QQmlListProperty>
#include <QSet>
#include <QTranslator>
#include <QUrl>

#include <functional>
#include <memory>

// Just enough of the module "Zenta" and of the hub to show every screen with a week
// of a small school. Only the screenshot tool and the tests of the screens link it,
// until the planner's own types stand.

class CTeacher : public QObject
{
    Q_OBJECT
    Q_PROPERTY(QString name MEMBER name CONSTANT)

public:
    QString name;
};

class CSubject : public CTeacher
{
    Q_OBJECT
};

class CStudent : public QObject
{
    Q_OBJECT
    Q_PROPERTY(int id MEMBER id CONSTANT)
    Q_PROPERTY(QString name MEMBER name CONSTANT)
    Q_PROPERTY(QString firstName MEMBER firstName CONSTANT)

public:
    int id = 0;
    QString name;
    QString firstName;
    QString className;
    QString FullName() const { return name + ' ' + firstName; }
};

class CUser : public QObject
{
    Q_OBJECT
    Q_PROPERTY(bool isTeacher READ IsTeacher NOTIFY TypeChanged)
    Q_PROPERTY(bool isStudent READ IsStudent NOTIFY TypeChanged)
    Q_PROPERTY(bool isCourse READ IsCourse NOTIFY TypeChanged)
    Q_PROPERTY(bool isUser READ IsUser NOTIFY TypeChanged)
    Q_PROPERTY(bool isNull READ IsNull NOTIFY TypeChanged)
    Q_PROPERTY(int id MEMBER id NOTIFY TypeChanged)
    Q_PROPERTY(CTeacher* teacher MEMBER teacher NOTIFY TypeChanged)

public:
    int type = 0x7fffffff;
    int id = 0x7fffffff;
    CTeacher* teacher = nullptr;
    bool IsTeacher() const { return type == 285; }
    bool IsStudent() const { return type == 17; }
    bool IsCourse() const { return type == 18; }
    bool IsUser() const { return type == 262; }
    bool IsNull() const { return type != 271 && (type == 0x7fffffff || id == 0x7fffffff); }

Q_SIGNALS:
    void TypeChanged();
};

class CInfoUser : public CUser
{
    Q_OBJECT
    Q_PROPERTY(QString name MEMBER name CONSTANT)

public:
    QString name;
};

class CShowedUser : public CUser
{
    Q_OBJECT
    Q_PROPERTY(bool isShowOwn READ IsShowOwn NOTIFY TypeChanged)

public:
    bool IsShowOwn() const { return type != 17; }
    Q_INVOKABLE bool IsShowedUser(CUser* user) const { return user->type == type && user->id == id; }
};

// The list models of the domain: objects with a text, and a role or two of their own.
class ObjectModel : public QAbstractListModel
{
    Q_OBJECT

public:
    using Text = std::function<QString(QObject*)>;
    ObjectModel(QObject* parent, Text text, QByteArray objectRole = "modelData")
        : QAbstractListModel(parent), m_text(std::move(text)), m_objectRole(std::move(objectRole)) {}
    void Append(QObject* object);
    QList<QObject*> objects;
    QSet<int> checked;
    QByteArray checkName = "checkState";
    int checkRole = 10;

    int rowCount(const QModelIndex& = {}) const override { return objects.size(); }
    QVariant data(const QModelIndex& index, int role) const override;
    bool setData(const QModelIndex& index, const QVariant& value, int role) override;
    QHash<int, QByteArray> roleNames() const override;

private:
    Text m_text;
    QByteArray m_objectRole;
};

class CClass : public QObject
{
    Q_OBJECT
    Q_PROPERTY(QString abbreviation MEMBER abbreviation CONSTANT)
    Q_PROPERTY(QQmlListProperty<CStudent> students READ Students CONSTANT)

public:
    QString abbreviation;
    QList<CStudent*> students;
    QQmlListProperty<CStudent> Students() { return {this, &students}; }
};

class CCourseClass : public CClass
{
    Q_OBJECT
};

class CCourse : public QObject
{
    Q_OBJECT
    Q_PROPERTY(int id MEMBER id CONSTANT)
    Q_PROPERTY(CTeacher* teacher MEMBER teacher CONSTANT)
    Q_PROPERTY(CSubject* subject MEMBER subject CONSTANT)
    Q_PROPERTY(QQmlListProperty<CCourseClass> courseClasses READ CourseClasses CONSTANT)
    Q_PROPERTY(QString classNames READ ClassNames CONSTANT)

public:
    int id = 0;
    CTeacher* teacher = nullptr;
    CSubject* subject = nullptr;
    QString room;
    QList<CCourseClass*> courseClasses;
    QQmlListProperty<CCourseClass> CourseClasses() { return {this, &courseClasses}; }
    QString ClassNames() const;
};

class CCourseColor : public QObject
{
    Q_OBJECT
    Q_PROPERTY(QColor color MEMBER color NOTIFY ColorChanged)
    Q_PROPERTY(bool colorValid READ ColorValid NOTIFY ColorChanged)

public:
    QColor color;
    bool ColorValid() const { return color.isValid(); }

Q_SIGNALS:
    void ColorChanged();
};

class CCourseForUser : public QObject
{
    Q_OBJECT
    Q_PROPERTY(CCourse* course MEMBER course CONSTANT)
    Q_PROPERTY(CTeacher* teacher READ Teacher CONSTANT)
    Q_PROPERTY(CSubject* subject READ Subject CONSTANT)
    Q_PROPERTY(QQmlListProperty<CCourseClass> courseClasses READ CourseClasses CONSTANT)
    Q_PROPERTY(QString classNames READ ClassNames CONSTANT)
    Q_PROPERTY(CCourseColor* courseColor MEMBER courseColor CONSTANT)

public:
    CCourse* course = nullptr;
    CCourseColor* courseColor = nullptr;
    CTeacher* Teacher() const { return course->teacher; }
    CSubject* Subject() const { return course->subject; }
    QQmlListProperty<CCourseClass> CourseClasses() { return course->CourseClasses(); }
    QString ClassNames() const { return course->ClassNames(); }
};

class CCoursesForUser : public QObject
{
    Q_OBJECT
    Q_PROPERTY(QQmlListProperty<CCourseForUser> qmlList READ QmlList CONSTANT)

public:
    QList<CCourseForUser*> courses;
    QQmlListProperty<CCourseForUser> QmlList() { return {this, &courses}; }
};

class CCourseHour : public QObject
{
    Q_OBJECT
    Q_PROPERTY(CCourse* course MEMBER course CONSTANT)
    Q_PROPERTY(QString hourNumber MEMBER hourNumber CONSTANT)

public:
    CCourse* course = nullptr;
    QString hourNumber;
    QTime from;
    QTime to;
    Q_INVOKABLE QDateTime getFrom() const { return {QDate::currentDate(), from}; }
    Q_INVOKABLE QDateTime getTo() const { return {QDate::currentDate(), to}; }
};

class CInfoCategory : public QObject
{
    Q_OBJECT
    Q_PROPERTY(bool inSurvey MEMBER inSurvey CONSTANT)
    Q_PROPERTY(bool isPrivate MEMBER isPrivate CONSTANT)
    Q_PROPERTY(bool isActivity MEMBER isActivity CONSTANT)
    Q_PROPERTY(QString name MEMBER name CONSTANT)
    Q_PROPERTY(QColor color MEMBER color CONSTANT)
    Q_PROPERTY(bool colorValid READ ColorValid CONSTANT)

public:
    bool inSurvey = true;
    bool isPrivate = false;
    bool isActivity = false;
    QString name;
    QColor color;
    bool ColorValid() const { return color.isValid(); }
};

class CInfo : public QObject
{
    Q_OBJECT
    Q_PROPERTY(QString text MEMBER text NOTIFY TextChanged)
    Q_PROPERTY(QString textHTML READ TextHTML NOTIFY TextChanged)
    Q_PROPERTY(bool hasHTML READ HasHTML NOTIFY TextChanged)
    Q_PROPERTY(CInfoCategory* category MEMBER category NOTIFY CategoryChanged)
    Q_PROPERTY(CCourse* course MEMBER course NOTIFY CourseChanged)
    Q_PROPERTY(QDateTime start MEMBER start NOTIFY StartChanged)
    Q_PROPERTY(QDateTime end MEMBER end NOTIFY EndChanged)
    Q_PROPERTY(bool deleted MEMBER deleted NOTIFY DeletedChanged)
    Q_PROPERTY(CInfoUser* creator READ Creator CONSTANT)
    Q_PROPERTY(CInfoUser* target READ Target CONSTANT)
    Q_PROPERTY(QString targetNames READ TargetNames NOTIFY TargetsChanged)
    Q_PROPERTY(bool editing MEMBER editing)
    Q_PROPERTY(bool editable MEMBER editable CONSTANT)
    Q_PROPERTY(bool hasError MEMBER hasError CONSTANT)
    Q_PROPERTY(QColor color MEMBER color NOTIFY InfoColorChanged)
    Q_PROPERTY(bool colorValid READ ColorValid NOTIFY InfoColorChanged)
    Q_PROPERTY(bool read MEMBER read NOTIFY ReadDateChanged)
    Q_PROPERTY(bool readEditable MEMBER readEditable CONSTANT)
    Q_PROPERTY(QString extraInfo MEMBER extraInfo CONSTANT)
    Q_PROPERTY(bool shouldShowTargets MEMBER shouldShowTargets CONSTANT)

public:
    QString text;
    CInfoCategory* category = nullptr;
    CCourse* course = nullptr;
    QDateTime start;
    QDateTime end;
    bool deleted = false;
    bool editing = false;
    bool editable = true;
    bool hasError = false;
    bool read = false;
    bool readEditable = true;
    bool shouldShowTargets = true;
    QColor color;
    QString extraInfo;
    CInfoUser creator;
    CInfoUser target;
    QList<CStudent*> targets;

    QString TextHTML() const;
    bool HasHTML() const { return text.contains(QLatin1String("http")); }
    CInfoUser* Creator() { return &creator; }
    CInfoUser* Target() { return &target; }
    QString TargetNames() const;
    bool ColorValid() const { return color.isValid(); }
    Q_INVOKABLE bool mayLinkStudent() const { return editable; }
    Q_INVOKABLE bool hasStudentTarget(CStudent* student) const { return targets.contains(student); }
    Q_INVOKABLE void addStudentTarget(CStudent* student);
    Q_INVOKABLE void removeStudentTarget(CStudent* student);

Q_SIGNALS:
    void StartChanged(QDateTime previousStart = {});
    void EndChanged();
    void TextChanged();
    void CategoryChanged();
    void DeletedChanged();
    void CourseChanged();
    void TargetsChanged();
    void InfoColorChanged();
    void ReadDateChanged();
};

class CInfos : public QObject
{
    Q_OBJECT

public:
    QList<CInfo*> infos;
    void Insert(CInfo* info);
    Q_INVOKABLE void readMore() {}

Q_SIGNALS:
    void ItemAdded(CInfo* pItem);
    void ItemMoved(CInfo* pItem);
    void ItemsRemoved();
};

class CInfoIterator : public QObject
{
    Q_OBJECT

public:
    explicit CInfoIterator(CInfos* all) : infos(all) {}
    CInfos* infos;
    int position = 0;
    Q_INVOKABLE void JumpToLowerBound(const QDateTime& key);
    Q_INVOKABLE CInfo* GetCurrent() { return infos->infos.value(position); }
    Q_INVOKABLE CInfo* GetNext();
    Q_INVOKABLE CInfo* GetPrevious();
};

class CBaseInfoFilter : public QObject
{
    Q_OBJECT
    Q_PROPERTY(bool changed READ Changed NOTIFY FilterChanged)

public:
    std::function<bool(CInfo*)> accepts = [](CInfo*) { return true; };
    bool Changed() const { return true; }
    Q_INVOKABLE bool IsVisible(CInfo* info) const { return accepts(info); }

Q_SIGNALS:
    void FilterChanged();
};

class CAbsentType : public QObject
{
    Q_OBJECT
    Q_PROPERTY(State state MEMBER state CONSTANT)

public:
    enum class State { None, Present, TooLate, Absent, NotExpected };
    Q_ENUM(State)
    State state = State::None;
    QString name;
};

class CAbsentRegistration : public QObject
{
    Q_OBJECT
    Q_PROPERTY(CAbsentType* type MEMBER type NOTIFY TypeChanged)
    Q_PROPERTY(CStudent* student MEMBER student CONSTANT)

public:
    CAbsentType* type = nullptr;
    CStudent* student = nullptr;

Q_SIGNALS:
    void TypeChanged();
};

class CAbsentRegistrationModel : public ObjectModel
{
    Q_OBJECT
    Q_PROPERTY(bool isSubmitted MEMBER isSubmitted NOTIFY IsSubmittedChanged)

public:
    CAbsentRegistrationModel(CCourse* course, CAbsentType* standard);
    bool isSubmitted = false;
    Q_INVOKABLE void update() {}
    Q_INVOKABLE void setTypeForAll(CAbsentType* type);
    Q_INVOKABLE bool save();

Q_SIGNALS:
    void IsSubmittedChanged();
};

class CStudentCourseScheduleModelCourseClass : public ObjectModel
{
    Q_OBJECT

public:
    explicit CStudentCourseScheduleModelCourseClass(CCourseClass* courseClass);
};

class CStudentCourseScheduleModel : public ObjectModel
{
    Q_OBJECT
    Q_PROPERTY(bool applyToAllSchedules READ ToAll NOTIFY ApplyModeChanged)
    Q_PROPERTY(ApplyMode applyMode MEMBER applyMode NOTIFY ApplyModeChanged)
    Q_PROPERTY(bool overwriteCourseSchedules MEMBER overwrite NOTIFY OverwriteCourseSchedulesChanged)
    Q_PROPERTY(bool isCourseCancelled MEMBER cancelled NOTIFY Changed)

public:
    enum ApplyMode { Course, Hour, Once };
    Q_ENUM(ApplyMode)
    explicit CStudentCourseScheduleModel(CCourse* course);
    ApplyMode applyMode = Course;
    bool overwrite = false;
    bool cancelled = false;
    bool ToAll() const { return applyMode == Course; }
    Q_INVOKABLE void update() {}
    Q_INVOKABLE bool save() { return true; }
    Q_INVOKABLE void checkAllStudents() { CheckAll(true); }
    Q_INVOKABLE void checkNoStudents() { CheckAll(false); }
    QVariant data(const QModelIndex& index, int role) const override;
    bool setData(const QModelIndex& index, const QVariant& value, int role) override;

Q_SIGNALS:
    void ApplyModeChanged();
    void OverwriteCourseSchedulesChanged();
    void Changed();

private:
    void CheckAll(bool checked);
};

class CDay;
class CDefaultInfo;
class CPlanningAssistent;

class CHour : public QObject
{
    Q_OBJECT
    Q_PROPERTY(CDay* day MEMBER day CONSTANT)
    Q_PROPERTY(CCourseHour* courseHour MEMBER courseHour CONSTANT)
    Q_PROPERTY(CCourse* course READ Course WRITE SetCourse NOTIFY CourseChanged)
    Q_PROPERTY(QQmlListProperty<CInfo> infos READ Infos CONSTANT)
    Q_PROPERTY(bool mayChangeHour READ MayChangeHour CONSTANT)
    Q_PROPERTY(QDateTime start MEMBER start NOTIFY StartChanged)
    Q_PROPERTY(QDateTime end MEMBER end NOTIFY EndChanged)
    Q_PROPERTY(bool hasPlanningAssistent READ HasCourse NOTIFY CourseChanged)
    Q_PROPERTY(bool hasError MEMBER hasError NOTIFY HasErrorChanged)
    Q_PROPERTY(bool nonDeletedChilds READ NonDeleted NOTIFY HasNonDeletedChildsChanged)
    Q_PROPERTY(bool mayLinkCourse READ MayLinkCourse NOTIFY CourseChanged)
    Q_PROPERTY(bool mayLinkStudents READ MayLinkStudents NOTIFY CourseChanged)
    Q_PROPERTY(bool isCourseWithoutHour READ IsCourseWithoutHour NOTIFY CourseChanged)
    Q_PROPERTY(QString displayText READ DisplayText NOTIFY CourseChanged)
    Q_PROPERTY(CAbsentRegistrationModel* absentModel READ AbsentModel NOTIFY AbsentModelChanged)
    Q_PROPERTY(CStudentCourseScheduleModel* studentCourseScheduleModel READ ScheduleModel CONSTANT)
    Q_PROPERTY(QColor color MEMBER color NOTIFY InfoColorChanged)
    Q_PROPERTY(bool colorValid READ ColorValid NOTIFY InfoColorChanged)
    Q_PROPERTY(CCourseColor* courseColor READ CourseColor NOTIFY CourseChanged)

public:
    CDay* day = nullptr;
    CCourseHour* courseHour = nullptr;
    CCourse* direct = nullptr;
    QList<CInfo*> infos;
    QDateTime start;
    QDateTime end;
    QColor color;
    bool hasError = false;
    std::unique_ptr<CAbsentRegistrationModel> absent;
    std::unique_ptr<CStudentCourseScheduleModel> schedule;

    CCourse* Course() const { return courseHour ? courseHour->course : direct; }
    void SetCourse(CCourse* course);
    QQmlListProperty<CInfo> Infos() { return {this, &infos}; }
    bool HasCourse() const { return Course() != nullptr; }
    bool MayChangeHour() const { return !courseHour; }
    bool MayLinkCourse() const { return !Course(); }
    bool MayLinkStudents() const { return courseHour && courseHour->course; }
    bool IsCourseWithoutHour() const { return direct; }
    bool NonDeleted() const;
    bool ColorValid() const { return color.isValid(); }
    QString DisplayText() const;
    CCourseColor* CourseColor() const;
    CAbsentRegistrationModel* AbsentModel();
    CStudentCourseScheduleModel* ScheduleModel();
    void Insert(CInfo* info);
    Q_INVOKABLE CInfo* AddInfo(CInfoCategory* pCategory);
    Q_INVOKABLE CInfo* AddDefaultInfo(CDefaultInfo* pDefaultInfo);
    Q_INVOKABLE void StartHourChanged() {}
    Q_INVOKABLE CPlanningAssistent* GetPlanningAssistent();

Q_SIGNALS:
    void infoInserted(int index, CInfo* pInfo);
    void HasNonDeletedChildsChanged();
    void CourseChanged();
    void InfoColorChanged();
    void StartChanged();
    void EndChanged();
    void AbsentModelChanged();
    void HasErrorChanged();

protected:
    Q_INVOKABLE void resetColor();
};

class CHours : public ObjectModel
{
    Q_OBJECT

public:
    explicit CHours(QObject* parent);
};

class CDay : public QObject
{
    Q_OBJECT
    Q_PROPERTY(QDateTime date MEMBER date CONSTANT)
    Q_PROPERTY(CHours* hours READ Hours CONSTANT)

public:
    QDateTime date;
    CHours hours{this};
    CHours* Hours() { return &hours; }
    Q_INVOKABLE CHour* AddCustomHour();
    Q_INVOKABLE void StartHourChanged(CHour*) {}

Q_SIGNALS:
    void HoursChanged();
};

class CAlignedHours : public QAbstractListModel
{
    Q_OBJECT
    Q_PROPERTY(CHours* source READ Source WRITE SetSource NOTIFY SourceChanged)

public:
    CHours* Source() const { return m_source; }
    void SetSource(CHours* source);
    int rowCount(const QModelIndex& = {}) const override { return m_rows.size(); }
    QVariant data(const QModelIndex& index, int role) const override;
    QHash<int, QByteArray> roleNames() const override { return {{256, "modelData"}, {257, "alignIndex"}}; }

Q_SIGNALS:
    void SourceChanged();

private:
    CHours* m_source = nullptr;
    QList<QPair<int, CHours*>> m_rows;
};

class CInfoModelForDay : public ObjectModel
{
    Q_OBJECT
    Q_PROPERTY(QDate date READ Date WRITE SetDate NOTIFY DateChanged)
    Q_PROPERTY(int courseID READ CourseID WRITE SetCourseID NOTIFY CourseChanged)

public:
    enum Course { CourseIDNull = 0x7fffffff };
    Q_ENUM(Course)
    CInfoModelForDay();
    QDate Date() const { return m_date; }
    void SetDate(const QDate& date);
    int CourseID() const { return m_course; }
    void SetCourseID(int course);

Q_SIGNALS:
    void DateChanged();
    void CourseChanged();

private:
    void Refresh();
    QDate m_date;
    int m_course = CourseIDNull;
};

class CDefaultInfo : public QObject
{
    Q_OBJECT
    Q_PROPERTY(QString text MEMBER text NOTIFY TextChanged)
    Q_PROPERTY(CInfoCategory* category MEMBER category NOTIFY CategoryChanged)
    Q_PROPERTY(bool deleted MEMBER deleted NOTIFY DeletedChanged)

public:
    QString text;
    CInfoCategory* category = nullptr;
    bool deleted = false;

Q_SIGNALS:
    void TextChanged();
    void CategoryChanged();
    void DeletedChanged();
};

class CDefaultInfoModel : public ObjectModel
{
    Q_OBJECT

public:
    explicit CDefaultInfoModel(QObject* parent);
    Q_INVOKABLE CDefaultInfo* Add(CInfoCategory* pCategory);
};

class CShowedInfoCategoryModel : public ObjectModel
{
    Q_OBJECT

public:
    explicit CShowedInfoCategoryModel(QObject* parent);
    Q_INVOKABLE void toggleAll();
};

class CShownInfosConfiguration : public QObject
{
    Q_OBJECT
    Q_PROPERTY(CShowedInfoCategoryModel* showedInfoCategories READ Categories CONSTANT)
    Q_PROPERTY(bool isShowCreatorsEditable MEMBER creatorsEditable NOTIFY InfoOptionsChanged)
    Q_PROPERTY(bool isShowReadEditable MEMBER readEditable NOTIFY InfoOptionsChanged)
    Q_PROPERTY(bool showTeacher MEMBER showTeacher NOTIFY InfoOptionsChanged)
    Q_PROPERTY(bool showStudent MEMBER showStudent NOTIFY InfoOptionsChanged)
    Q_PROPERTY(bool showRead MEMBER showRead NOTIFY InfoOptionsChanged)
    Q_PROPERTY(CBaseInfoFilter* infoFilter READ Filter CONSTANT)

public:
    CShownInfosConfiguration();
    CShowedInfoCategoryModel categories{this};
    CBaseInfoFilter filter;
    bool creatorsEditable = true;
    bool readEditable = true;
    bool showTeacher = true;
    bool showStudent = true;
    bool showRead = true;
    CShowedInfoCategoryModel* Categories() { return &categories; }
    CBaseInfoFilter* Filter() { return &filter; }

Q_SIGNALS:
    void InfoOptionsChanged();
};

class CInfoConfiguration : public QObject
{
    Q_OBJECT
    Q_PROPERTY(int visibleParts MEMBER parts NOTIFY VisiblePartsChanged)

public:
    enum Part {
        P_None = 0, P_DayOfWeek = 1, P_Date = 2, P_Hour = 4, P_Category = 8, P_Subject = 16,
        P_Info = 32, P_Creator = 64, P_ColorCreator = 128, P_Class = 256
    };
    Q_DECLARE_FLAGS(Parts, Part)
    Q_FLAG(Parts)
    int parts = P_DayOfWeek | P_Date | P_Hour | P_Subject | P_Info | P_Class | P_Category;

Q_SIGNALS:
    void VisiblePartsChanged();
};

class CRecentInfosConfiguration : public CShownInfosConfiguration
{
    Q_OBJECT
    Q_PROPERTY(CInfoConfiguration* infoConfiguration READ Info CONSTANT)

public:
    CInfoConfiguration info;
    CInfoConfiguration* Info() { return &info; }
};

class CWeekConfiguration : public CShownInfosConfiguration
{
    Q_OBJECT
    Q_PROPERTY(bool showEmpty MEMBER showEmpty NOTIFY OptionsChanged)
    Q_PROPERTY(bool alignHours MEMBER alignHours NOTIFY OptionsChanged)
    Q_PROPERTY(bool showConfig MEMBER showConfig NOTIFY OptionsChanged)

public:
    bool showEmpty = true;
    bool alignHours = true;
    bool showConfig = false;

Q_SIGNALS:
    void OptionsChanged();
};

class CCourseViewConfiguration : public QObject
{
    Q_OBJECT
    Q_PROPERTY(int activeCourseID MEMBER course NOTIFY ActiveCourseChanged)
    Q_PROPERTY(bool showConfig MEMBER showConfig NOTIFY OptionsChanged)

public:
    int course = 1;
    bool showConfig = true;

Q_SIGNALS:
    void ActiveCourseChanged();
    void OptionsChanged();
};

class CDayConfiguration : public QObject
{
    Q_OBJECT
    Q_PROPERTY(int options MEMBER options NOTIFY OptionsChanged)
    Q_PROPERTY(int maxPreviewLines MEMBER lines NOTIFY MaxPreviewLinesChanged)
    Q_PROPERTY(bool hasMaxPreviewLines READ HasLines WRITE SetHasLines NOTIFY MaxPreviewLinesChanged)

public:
    enum Option {
        O_None = 0, O_ColorCategory = 1, O_ShowCategoryName = 2, O_ShowCourseStartEnd = 4,
        O_HideConfig = 8, O_ShowCoCourses = 16
    };
    Q_DECLARE_FLAGS(Options, Option)
    Q_FLAG(Options)
    int options = O_ShowCategoryName | O_ShowCourseStartEnd;
    int lines = 0x7fffffff;
    bool HasLines() const { return lines != 0x7fffffff; }
    void SetHasLines(bool has);

Q_SIGNALS:
    void OptionsChanged();
    void MaxPreviewLinesChanged();
};

class CGlobalPlanningAssistentConfiguration : public QObject
{
    Q_OBJECT
    Q_PROPERTY(CRecentInfosConfiguration* recentInfos READ Recent CONSTANT)

public:
    CRecentInfosConfiguration recent;
    CRecentInfosConfiguration* Recent() { return &recent; }
};

class CPlanningAssistentConfiguration : public QObject
{
    Q_OBJECT
    Q_PROPERTY(CGlobalPlanningAssistentConfiguration* globalConfiguration READ Global CONSTANT)

public:
    CGlobalPlanningAssistentConfiguration global;
    CGlobalPlanningAssistentConfiguration* Global() { return &global; }
};

class CPlanningAssistent : public QObject
{
    Q_OBJECT
    Q_PROPERTY(CPlanningAssistentConfiguration* configuration READ Configuration CONSTANT)
    Q_PROPERTY(CInfos* infos MEMBER infos CONSTANT)

public:
    CPlanningAssistentConfiguration configuration;
    CInfos* infos = nullptr;
    CPlanningAssistentConfiguration* Configuration() { return &configuration; }
};

class CInfoStudentTargetModelCourseClass : public ObjectModel
{
    Q_OBJECT
    Q_PROPERTY(Qt::CheckState checkState READ State WRITE SetState NOTIFY CheckedChanged)
    Q_PROPERTY(bool preferExpanded READ PreferExpanded CONSTANT)
    Q_PROPERTY(bool preferParentExpanded READ PreferExpanded CONSTANT)

public:
    CInfoStudentTargetModelCourseClass(CClass* group, CInfo* info);
    Qt::CheckState State() const;
    void SetState(Qt::CheckState state);
    bool PreferExpanded() const { return State() == Qt::PartiallyChecked; }
    bool setData(const QModelIndex& index, const QVariant& value, int role) override;

Q_SIGNALS:
    void CheckedChanged();

private:
    CInfo* m_info;
};

class CInfoStudentTargetModelClasses : public ObjectModel
{
    Q_OBJECT
    Q_PROPERTY(bool preferExpanded MEMBER preferExpanded CONSTANT)

public:
    explicit CInfoStudentTargetModelClasses(QObject* parent);
    bool preferExpanded = false;
};

class CInfoStudentTargetModelLeerjaars : public ObjectModel
{
    Q_OBJECT

public:
    explicit CInfoStudentTargetModelLeerjaars(CInfo* info);
};

class CInfoStudentTargetModel : public QObject
{
    Q_OBJECT
    Q_PROPERTY(CInfoStudentTargetModelLeerjaars* leerjaars READ Leerjaars CONSTANT)

public:
    explicit CInfoStudentTargetModel(CInfo* info) : m_info(info) {}
    CInfoStudentTargetModelLeerjaars* Leerjaars();
    Q_INVOKABLE CInfoStudentTargetModelCourseClass* getStudentsForCourseClass(CCourseClass* pCourseClass);

private:
    CInfo* m_info;
    std::unique_ptr<CInfoStudentTargetModelLeerjaars> m_leerjaars;
};

class CProperty : public QObject
{
    Q_OBJECT
    Q_PROPERTY(Style style MEMBER style NOTIFY StyleChanged)
    Q_PROPERTY(double scaleFactor MEMBER scale NOTIFY ScaleFactorChanged)
    Q_PROPERTY(CalendarLocation calendarLocation MEMBER location NOTIFY CalendarLocationChanged)

public:
    enum Style { S_BLACK = 0, S_BLUE_PINK = 1, S_WHITE = 2, S_DEFAULT = 2 };
    Q_ENUM(Style)
    enum CalendarLocation { Left = 0, Right = 1, Default = 1 };
    Q_ENUM(CalendarLocation)
    Style style = S_WHITE;
    double scale = 1;
    CalendarLocation location = Right;

Q_SIGNALS:
    void StyleChanged();
    void ScaleFactorChanged();
    void CalendarLocationChanged();
};

class CEventLoop : public QEventLoop
{
    Q_OBJECT

public Q_SLOTS:
    void Exec() { if (!isRunning()) exec(); }
    void ExecNoUserInput() { if (!isRunning()) exec(ExcludeUserInputEvents); }
    void Process() { if (!isRunning()) processEvents(); }
    void Exit() { exit(0); }
};

class CMessageBox : public QObject
{
    Q_OBJECT

public:
    enum ButtonType { Ok = 0x400, Yes = 0x4000, No = 0x10000, Cancel = 0x400000 };
    Q_ENUM(ButtonType)
};

class CWebSynchronizerNotifier : public QObject
{
    Q_OBJECT

Q_SIGNALS:
    void Progress(int percent);
};

class CZadeveUpdater : public QObject
{
    Q_OBJECT
    Q_PROPERTY(QString currentVersion MEMBER current CONSTANT)
    Q_PROPERTY(QString lastVersion MEMBER last NOTIFY LastVersionChanged)
    Q_PROPERTY(bool isReadyForUpdate READ Ready NOTIFY LastVersionChanged)
    Q_PROPERTY(bool isUpdateImplemented READ Implemented CONSTANT)

public:
    QString current = "1.0.0.0";
    QString last;
    bool Ready() const { return !last.isEmpty(); }
    bool Implemented() const { return true; }
    Q_INVOKABLE bool InstallNewVersion() { return true; }

Q_SIGNALS:
    void LastVersionChanged();
};

class CLanguageModel : public QAbstractListModel
{
    Q_OBJECT

public:
    int rowCount(const QModelIndex& = {}) const override { return 2; }
    QVariant data(const QModelIndex& index, int role) const override;
    bool setData(const QModelIndex& index, const QVariant& value, int role) override;
    QHash<int, QByteArray> roleNames() const override { return {{0, "display"}, {10, "checkState"}}; }
};

class CLogin : public QObject
{
    Q_OBJECT
    Q_PROPERTY(bool autoLoginAllowed MEMBER autoLoginAllowed CONSTANT)
    Q_PROPERTY(bool autoLogin MEMBER autoLogin)
    Q_PROPERTY(QString schoolname MEMBER schoolname)
    Q_PROPERTY(QString username MEMBER username)
    Q_PROPERTY(QString password MEMBER password)
    Q_PROPERTY(QString errorMsg MEMBER errorMsg CONSTANT)
    Q_PROPERTY(QUrl signInPage MEMBER signInPage CONSTANT)

public:
    bool autoLoginAllowed = true;
    bool autoLogin = true;
    QString schoolname;
    QString username;
    QString password;
    QString errorMsg;
    QUrl signInPage;
    QList<QUrl> parsed;
    Q_INVOKABLE bool parseLoginUrl(const QUrl& url);
    Q_INVOKABLE bool loginUsingNativeBrowser() { return true; }

Q_SIGNALS:
    void nativeLoginSucceeded();
};
