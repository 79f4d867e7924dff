#include "model/course/CCourse.h"
#include "model/course/CCoursesForUser.h"
#include "model/people/CShowedUser.h"
#include "model/support/FakeAgenda.h"
#include "support/TestMain.h"

#include <QSet>
#include <QTest>

using namespace Zadeve;

Q_DECLARE_METATYPE(Zadeve::CUserNoQObject)

namespace {

constexpr int Note = 1;
constexpr int Private = 2;
constexpr int Activity = 3;
constexpr int CourseID = 30;
constexpr std::int64_t ScheduleID = 300;

const CUserNoQObject Me{UserType::Teacher, FakeAgenda::TeacherID, NoID};
const CUserNoQObject Colleague{UserType::Teacher, 8, NoID};
const CUserNoQObject Ann{UserType::Student, 21, NoID};
const CUserNoQObject Bo{UserType::Student, 22, NoID};
const CUserNoQObject WholeCourse{UserType::Course, CourseID, NoID};
const CUserNoQObject Nobody;

} // namespace

// Tests who may see an info, who may change it, and whom it concerns.
class InfoAccessTest : public QObject
{
    Q_OBJECT
private Q_SLOTS:
    void init()
    {
        agenda = std::make_unique<FakeAgenda>();
        agenda->AddCategory(Note);
        agenda->AddCategory(Private, CInfoCategory::Private);
        agenda->AddCategory(Activity, CInfoCategory::Activity);
    }
    void cleanup() { agenda.reset(); }

    void IsVisible_data()
    {
        QTest::addColumn<int>("category");
        QTest::addColumn<CUserNoQObject>("creator");
        QTest::addColumn<CUserNoQObject>("target");
        QTest::addColumn<CUserNoQObject>("login");
        QTest::addColumn<CUserNoQObject>("shown");
        QTest::addColumn<bool>("isVisible");
        QTest::newRow("teacher's, for all") << Note << Colleague << Nobody << Me << Ann << true;
        QTest::newRow("student's, for all") << Note << Bo << Nobody << Me << Ann << false;
        QTest::newRow("student's own") << Note << Ann << Nobody << Ann << Ann << true;
        QTest::newRow("private, own agenda") << Private << Me << Nobody << Me << Me << true;
        QTest::newRow("private, another agenda") << Private << Me << Nobody << Me << Ann << false;
        QTest::newRow("for her") << Note << Colleague << Ann << Me << Ann << true;
        QTest::newRow("for another one") << Note << Colleague << Bo << Me << Ann << false;
        QTest::newRow("for the course") << Note << Bo << WholeCourse << Me << Ann << true;
        QTest::newRow("private, for her") << Private << Colleague << Ann << Ann << Ann << true;
        QTest::newRow("private, seen by a colleague") << Private << Colleague << Ann << Me << Ann << false;
        QTest::newRow("private, seen by its maker") << Private << Me << Ann << Me << Ann << true;
        QTest::newRow("private, for the course") << Private << Bo << WholeCourse << Me << Ann << false;
        QTest::newRow("course agenda") << Note << Colleague << Bo << Me << WholeCourse << true;
        QTest::newRow("unknown category") << 99 << Me << Nobody << Me << Me << false;
    }
    void IsVisible()
    {
        QFETCH(int, category);
        QFETCH(CUserNoQObject, creator);
        QFETCH(CUserNoQObject, target);
        QFETCH(CUserNoQObject, login);
        QFETCH(CUserNoQObject, shown);
        QTEST(Make(category, creator, target, login, shown)->IsVisibleForUser(), "isVisible");
    }

    void SeveralTargetsReachThoseOfALiveLink()
    {
        const auto info = Make(Note, Colleague, Bo, Me, Ann);
        QVERIFY(!info->IsVisibleForUser());
        info->AddTarget(Ann.type, Ann.id);
        QVERIFY(info->IsVisibleForUser());
        info->RemoveTarget(Ann.type, Ann.id);
        QVERIFY(!info->IsVisibleForUser());
        info->AddTarget(UserType::KwotelClass, 4);
        QVERIFY(info->IsVisibleForUser());
    }

    void IsEditable_data()
    {
        QTest::addColumn<int>("category");
        QTest::addColumn<CUserNoQObject>("creator");
        QTest::addColumn<CUserNoQObject>("target");
        QTest::addColumn<CUserNoQObject>("login");
        QTest::addColumn<CUserNoQObject>("shown");
        QTest::addColumn<int>("courseTeacher");
        QTest::addColumn<bool>("isEditable");
        QTest::newRow("own") << Note << Me << Nobody << Me << Me << 0 << true;
        QTest::newRow("own, for her") << Note << Me << Ann << Me << Ann << 0 << true;
        QTest::newRow("own, in another agenda") << Note << Me << Nobody << Me << Ann << 0 << false;
        QTest::newRow("student's, in my course") << Note << Ann << WholeCourse << Me << Me << Me.id << true;
        QTest::newRow("student's, in a colleague's") << Note << Ann << WholeCourse << Me << Me << Colleague.id << false;
        QTest::newRow("activity") << Activity << Me << Nobody << Me << Me << 0 << false;
    }
    void IsEditable()
    {
        QFETCH(int, category);
        QFETCH(CUserNoQObject, creator);
        QFETCH(CUserNoQObject, target);
        QFETCH(CUserNoQObject, login);
        QFETCH(CUserNoQObject, shown);
        QFETCH(int, courseTeacher);
        AddCourse(courseTeacher);
        const auto info = Make(category, creator, target, login, shown);
        info->RawRow().scheduleID = ScheduleID;
        QTEST(info->IsEditable(), "isEditable");
    }

    void MayLinkStudent_data()
    {
        QTest::addColumn<CUserNoQObject>("target");
        QTest::addColumn<bool>("isAllowed");
        QTest::newRow("nobody") << Nobody << true;
        QTest::newRow("a student") << Ann << true;
        QTest::newRow("several") << CUserNoQObject{UserType::SeveralTargets, 0, NoID} << true;
        QTest::newRow("a course") << WholeCourse << false;
        QTest::newRow("all teachers") << CUserNoQObject{UserType::Teacher, NoID, NoID} << false;
    }
    void MayLinkStudent()
    {
        QFETCH(CUserNoQObject, target);
        QTEST(Make(Note, Me, target, Me, Me)->mayLinkStudent(), "isAllowed");
    }

    void FollowsTheStudentsHours_data()
    {
        QTest::addColumn<QSet<int>>("hours");
        QTest::addColumn<bool>("isAllExcept");
        QTest::addColumn<int>("hour");
        QTest::addColumn<CUserNoQObject>("creator");
        QTest::addColumn<bool>("isVisible");
        QTest::newRow("all") << QSet<int>{} << true << 5 << Colleague << true;
        QTest::newRow("listed") << QSet<int>{5} << false << 5 << Colleague << true;
        QTest::newRow("not listed") << QSet<int>{6} << false << 5 << Colleague << false;
        QTest::newRow("excepted") << QSet<int>{5} << true << 5 << Colleague << false;
        QTest::newRow("excepted, his own") << QSet<int>{5} << true << 5 << Ann << true;
        QTest::newRow("no hour, follows some") << QSet<int>{6} << false << NoID << Colleague << true;
        QTest::newRow("no hour, follows none") << QSet<int>{} << false << NoID << Colleague << false;
    }
    void FollowsTheStudentsHours()
    {
        QFETCH(QSet<int>, hours);
        QFETCH(bool, isAllExcept);
        QFETCH(int, hour);
        QFETCH(CUserNoQObject, creator);
        CCourseForUser followed(AddCourse(Colleague.id), agenda->data.userData);
        followed.SetHours(hours, isAllExcept);
        CCoursesForUser courses(Ann, FakeAgenda::At(0));
        courses.Add(&followed);
        const auto info = Make(Note, creator, Nobody, Ann, Ann);
        info->RawRow().scheduleID = ScheduleID;
        info->RawRow().courseHour.SetID(hour);
        QTEST(info->IsVisibleInSchedule(courses), "isVisible");
    }

private:
    std::unique_ptr<CInfo> Make(int category, const CUserNoQObject& creator, const CUserNoQObject& target,
        const CUserNoQObject& login, const CUserNoQObject& shown)
    {
        CInfoOwner owner(*agenda->data.GetShowedUser());
        owner.login = login;
        owner.user = shown;
        auto info = std::make_unique<CInfo>(owner);
        info->RawRow() = FakeAgenda::MakeInfoRow(category, FakeAgenda::At(9));
        info->RawRow().creator = creator;
        info->RawRow().target = target;
        return info;
    }
    CCourse* AddCourse(int teacher)
    {
        auto course = std::make_unique<CCourse>();
        course->id = CourseID;
        course->scheduleID = ScheduleID;
        course->teacher.SetID(teacher);
        return agenda->data.AddCourse(std::move(course), FakeAgenda::At(0));
    }

    std::unique_ptr<FakeAgenda> agenda;
};

ZN_TEST(InfoAccessTest)

#include "InfoAccessTest.moc"
