#include "model/agenda/CDay.h"
#include "model/agenda/CHour.h"
#include "model/course/CCourseColor.h"
#include "model/course/CCoursesForUser.h"
#include "model/info/CInfos.h"
#include "model/people/CShowedUser.h"
#include "model/people/CStudent.h"
#include "model/support/FakeAgenda.h"
#include "support/TestMain.h"

#include <QCoreApplication>
#include <QDateTime>
#include <QPointer>
#include <QTest>

using namespace Zadeve;

class CUserDataTest : public QObject
{
    Q_OBJECT
private Q_SLOTS:
    void init()
    {
        agenda = std::make_unique<FakeAgenda>();
        agenda->AddCategory(1);
    }
    void cleanup() { agenda.reset(); }

    // An info that reaches into two periods is there once, also when it was deleted
    // here and not yet saved.
    void ReadsInfosPeriodByPeriod()
    {
        AddPeriods();
        CInfoRow trip = FakeAgenda::MakeInfoRow(1, FakeAgenda::At(9, 0, -1));
        trip.end = FakeAgenda::At(17);
        agenda->tables.infos.append(trip);
        GetUserData().LoadInfosAt(FakeAgenda::At(0, 0, -1), false);
        QCOMPARE(GetCount(), 1);
        GetUserData().GetInfos()->GetEntries().begin()->second->SetDeleted(true);
        GetUserData().LoadInfosAt(FakeAgenda::At(0), false);
        QCOMPARE(GetCount(), 1);
        QVERIFY(GetUserData().GetInfos()->GetEntries().begin()->second->IsDeleted());
    }

    void ReadsTheGapBetweenTwoPeriods()
    {
        AddPeriods();
        for (int day : {-1, 0, 7, 14})
            agenda->tables.infos.append(FakeAgenda::MakeInfoRow(1, FakeAgenda::At(9, 0, day)));
        GetUserData().LoadInfosAt(FakeAgenda::At(0, 0, -1), false);
        QCOMPARE(GetCount(), 1);
        GetUserData().LoadInfosAt(FakeAgenda::At(0, 0, 14), false);
        QCOMPARE(GetCount(), 4);
    }

    void ReloadBringsWhatWasDownloaded()
    {
        CDay& day = *GetUserData().GetDay(FakeAgenda::At(0));
        CDay& friday = *GetUserData().GetDay(FakeAgenda::At(0, 0, 4));
        QCOMPARE(day.GetHours()->rowCount(), 0);
        for (int weekday : {0, 4})
            agenda->tables.infos.append(FakeAgenda::MakeInfoRow(1, FakeAgenda::At(9, 0, weekday)));
        GetUserData().ReloadDays(QDate(2024, 10, 7), QDate(2024, 10, 11));
        QCOMPARE(day.GetHours()->rowCount(), 1);
        QCOMPARE(friday.GetHours()->rowCount(), 1);
    }

    void ReadMoreGoesOnToTheEndOfTheSchoolYear()
    {
        using Answer = CMoreInfoProvider::Answer;
        QCOMPARE(GetUserData().ReadMore(), Answer::Nothing);
        const QDate today = QDate::currentDate();
        const QDate end(today.month() <= 7 ? today.year() : today.year() + 1, 7, 31);
        CCourseTable course;
        course.id = 30;
        course.teacher.SetID(FakeAgenda::TeacherID);
        course.SetValidFrom(COleDateTime(today.addDays(-30)));
        course.SetValidTo(COleDateTime(end.addDays(-10)));
        agenda->tables.courses.append(course);
        course.id = 31;
        course.SetValidFrom(COleDateTime(end.addDays(-9)));
        course.SetValidTo(COleDateTime(end));
        agenda->tables.courses.append(course);
        agenda->tables.infos.append(FakeAgenda::MakeInfoRow(1, COleDateTime(end.addDays(-1))));

        GetUserData().LoadInfosAt(COleDateTime(end.addDays(-10)), false);
        QCOMPARE(GetCount(), 0);
        QCOMPARE(GetUserData().ReadMore(), Answer::Last);
        QCOMPARE(GetCount(), 1);
        QCOMPARE(GetUserData().ReadMore(), Answer::Nothing);
    }

    void KnowsWhichDatesWereDownloaded()
    {
        // An empty range means that nothing was ever downloaded.
        agenda->host.readRange = CValidItemDate::MakeEmpty();
        QVERIFY(!GetUserData().HasDataFor(FakeAgenda::At(9)));
        agenda->host.readRange = {FakeAgenda::At(0), FakeAgenda::At(0, 0, 7)};
        QVERIFY(GetUserData().HasDataFor(FakeAgenda::At(9)));
        agenda->host.readRange = CValidItemDate::MakeEmpty();
        QVERIFY(GetUserData().HasDataFor(FakeAgenda::At(9, 0, 7)));
        GetUserData().Clear(true);
        QVERIFY(GetUserData().HasDataFor(FakeAgenda::At(9)));
        GetUserData().Clear(false);
        QVERIFY(!GetUserData().HasDataFor(FakeAgenda::At(9)));
    }

    void ClearDropsDaysAndInfos()
    {
        agenda->tables.infos.append(FakeAgenda::MakeInfoRow(1, FakeAgenda::At(9)));
        const QPointer<CDay> day = GetUserData().GetDay(FakeAgenda::At(0));
        const QPointer<CHour> hour = day->GetHours()->GetHours().first();
        GetUserData().Clear(true);
        QCOMPARE(GetCount(), 0);
        // Dropped objects can still be read until the event loop runs.
        QCOMPARE(hour->GetInfos().size(), 1);
        QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
        QVERIFY(!day && !hour);
        QCOMPARE(GetUserData().GetDay(FakeAgenda::At(0))->GetHours()->rowCount(), 1);
    }

    void KeepsColoursAndStudentsOfTheUser()
    {
        CCourseColorRow color;
        color.course = 30;
        color.user = {UserType::Teacher, FakeAgenda::TeacherID, NoID};
        color.color = Qt::red;
        agenda->tables.courseColors.append(color);
        CCourse course;
        course.id = 30;
        CCourseColor* const held = GetUserData().GetCourseColor(course);
        QCOMPARE(held->GetColor(), QColor(Qt::red));
        QCOMPARE(GetUserData().GetCourseColor(course), held);

        agenda->data.login.SetUser({UserType::User, 5, NoID}, 1);
        CStudentRow student;
        student.id = 21;
        agenda->tables.students.append(student);
        CUserStudent followed;
        followed.user = 5;
        followed.student = 21;
        agenda->tables.userStudents.append(followed);
        QCOMPARE(GetUserData().GetLinkedStudents().size(), 1);
    }

private:
    CUserData& GetUserData() { return agenda->data.userData; }
    int GetCount() { return GetUserData().GetInfos()->GetCount(); }
    // Adds a course list for each week from the current date on, and for the week before.
    void AddPeriods()
    {
        for (int week = -1; week < 4; ++week) {
            CCourseTable course;
            course.id = 30 + week;
            course.teacher.SetID(FakeAgenda::TeacherID);
            course.SetValidFrom(FakeAgenda::At(0, 0, 7 * week));
            course.SetValidTo(FakeAgenda::At(0, 0, 7 * week + 6));
            agenda->tables.courses.append(course);
        }
    }

    std::unique_ptr<FakeAgenda> agenda;
};

ZN_TEST(CUserDataTest)

#include "CUserDataTest.moc"
