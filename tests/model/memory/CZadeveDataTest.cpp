#include "model/agenda/CHour.h"
#include "model/course/CCourse.h"
#include "model/info/CInfo.h"
#include "model/info/CInfoCategory.h"
#include "model/people/CShowedUser.h"
#include "model/support/FakeAgenda.h"
#include "support/TestMain.h"

#include <QDateTime>
#include <QTest>

using namespace Zadeve;

namespace {

COleDateTime Day(int month, int day)
{
    return COleDateTime(QDate(2024, month, day));
}

CCourse* AddCourse(FakeAgenda& agenda, int id, std::int64_t scheduleID, const CValidItemDate& validity = {})
{
    auto course = std::make_unique<CCourse>();
    course->id = id;
    course->scheduleID = scheduleID;
    static_cast<CValidItemDate&>(*course) = validity;
    return agenda.data.AddCourse(std::move(course), validity.GetNearest(Day(10, 7)));
}

} // namespace

class CZadeveDataTest : public QObject
{
    Q_OBJECT
private Q_SLOTS:
    // A week without a row must not be cached as the answer for other weeks.
    void KeepsOnlyKnownWeeks()
    {
        FakeAgenda agenda;
        CWeekCount count;
        count.weekCount = 2;
        count.SetValidFrom(Day(10, 7));
        agenda.tables.weekCounts.append(count);
        CCurrentWeek week;
        week.weekOffset = 3;
        week.SetValidFrom(Day(10, 9));
        agenda.tables.currentWeeks.append(week);
        QCOMPARE(agenda.data.GetWeekCount(Day(10, 6)), 1);
        QCOMPARE(agenda.data.GetWeekCount(Day(10, 13)), 2);
        QCOMPARE(agenda.data.GetCurrentWeek(Day(10, 8)).WeekIndex(Day(10, 8)), std::int64_t(0));
        QCOMPARE(agenda.data.GetCurrentWeek(Day(10, 14)).WeekIndex(Day(10, 14)), std::int64_t(4));

        agenda.tables.weekCounts.clear();
        agenda.tables.currentWeeks.clear();
        QCOMPARE(agenda.data.GetWeekCount(Day(10, 13)), 2);
        agenda.data.ClearCaches();
        QCOMPARE(agenda.data.GetWeekCount(Day(10, 13)), 1);
        QCOMPARE(agenda.data.GetCurrentWeek(Day(10, 14)).weekOffset, 0);
    }

    void FindsTheGridOfTheDate()
    {
        FakeAgenda agenda;
        for (int weekTime : {1, 2}) {
            CWeekTimeDay day;
            day.id = weekTime;
            day.weekTime.SetID(weekTime);
            day.SetValidFrom(weekTime == 1 ? COleDateTime() : Day(10, 1));
            day.SetValidTo(weekTime == 1 ? Day(9, 30) : COleDateTime());
            agenda.data.GetWeekTimeDays().Add(day.id, std::make_unique<CWeekTimeDay>(day));
            auto hour = std::make_unique<CWeekTimeHour>();
            hour->id = weekTime;
            hour->weekHour = 3;
            hour->weekTimeDay.SetID(weekTime);
            QVERIFY(agenda.data.AddWeekTimeHour(std::move(hour)));
        }
        QVERIFY(!agenda.data.AddWeekTimeHour(std::make_unique<CWeekTimeHour>()));
        QCOMPARE(agenda.data.GetWeekTimeHour(0, 3, Day(9, 30))->id, 1);
        QCOMPARE(agenda.data.GetWeekTimeHour(NoID, 3, Day(10, 1))->id, 2);
        QCOMPARE(agenda.data.GetWeekTimeHour(1, 3, Day(10, 1))->id, 1);
        QVERIFY(!agenda.data.GetWeekTimeHour(1, 4, Day(10, 1)));
        QVERIFY(!agenda.data.GetWeekTimeHour(3, 3, Day(10, 1)));
    }

    void HoldsSeveralVersionsOfACourse()
    {
        FakeAgenda agenda;
        CCourse* const autumn = AddCourse(agenda, 1, 50, CValidItemDate({}, Day(10, 31)));
        CCourse* const winter = AddCourse(agenda, 1, 50, CValidItemDate(Day(11, 1), {}));
        QVERIFY(autumn != winter);
        QCOMPARE(agenda.data.GetCourse(1, Day(10, 7)), winter);
        QCOMPARE(agenda.data.GetCourseBySchedule(50, Day(10, 7)), autumn);
        QCOMPARE(agenda.data.GetCourseBySchedule(50, Day(11, 7)), winter);
        QVERIFY(!agenda.data.GetCourseBySchedule(NoScheduleID, Day(11, 7)));
        QCOMPARE(agenda.data.FindVersions(1).size(), 2);
        // The course that the store already has is returned, not the new one.
        QCOMPARE(AddCourse(agenda, 1, 50, CValidItemDate(Day(11, 1), {})), winter);
    }

    // Whoever a note is for, its copy is for the same: a note for one student doesn't
    // become visible to the class.
    void CopiesAnInfoWithItsTargets_data()
    {
        QTest::addColumn<int>("sourceCourse");
        QTest::addColumn<int>("targetCourse");
        QTest::addColumn<bool>("isCopied");
        QTest::newRow("the same lesson") << 1 << 1 << true;
        QTest::newRow("another version") << 1 << 2 << true;
        QTest::newRow("another course") << 1 << 3 << false;
        QTest::newRow("no course") << 0 << 0 << true;
        QTest::newRow("only one has a course") << 1 << 0 << false;
    }
    void CopiesAnInfoWithItsTargets()
    {
        QFETCH(int, sourceCourse);
        QFETCH(int, targetCourse);
        FakeAgenda agenda;
        CInfoCategoryRow category;
        category.id = 4;
        agenda.Add(agenda.data.GetInfoCategories(), category);
        QHash<int, CCourse*> courses{{1, AddCourse(agenda, 1, 50)}, {2, AddCourse(agenda, 2, 50)},
            {3, AddCourse(agenda, 3, 51)}, {0, nullptr}};
        // Only the first version is valid when the note is made.
        courses[2]->SetValidFrom(Day(10, 8));

        CHour source(courses[sourceCourse], Day(10, 7), nullptr);
        CInfo* const info = source.AddInfo(agenda.data.GetInfoCategory(4));
        info->SetText("Bring your book");
        info->SetTarget({UserType::Student, 9, NoID});
        CHour target(courses[targetCourse], Day(10, 14), nullptr);
        agenda.data.CopyInfoToTargets(info, {&target});

        QCOMPARE(agenda.tables.infos.size(), 1);
        const CInfoRow& copy = agenda.tables.infos.at(0);
        QCOMPARE(copy.text, QStringLiteral("Bring your book"));
        QCOMPARE(copy.category.GetID(), 4);
        QVERIFY(copy.globalID != info->GetRow().globalID);
        QCOMPARE(copy.start, Day(10, 14));
        QTEST(copy.target.IsStudent(), "isCopied");
        QVERIFY(!target.GetInfos().at(0)->IsModified());
    }
};

ZN_TEST(CZadeveDataTest)

#include "CZadeveDataTest.moc"
