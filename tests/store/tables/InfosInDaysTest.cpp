#include "model/agenda/CDay.h"
#include "model/agenda/CHour.h"
#include "model/course/CCourse.h"
#include "model/course/CCourses.h"
#include "model/info/CInfoModelForDay.h"
#include "model/info/CInfos.h"
#include "model/people/CShowedUser.h"
#include "store/support/StoreAgenda.h"
#include "store/tables/CInfoCategoryLite.h"
#include "store/tables/CInfoLite.h"
#include "support/TestMain.h"

using namespace Zadeve;

Q_DECLARE_METATYPE(CUserNoQObject)

namespace {

const CUserNoQObject An{UserType::Student, 1, NoID};

} // namespace

// Where infos of the real tables appear in a day. On Tuesday 8 October course 100 has a lesson from 10:25 to 11:15, and
// student An is in its class.
class InfosInDaysTest : public QObject
{
    Q_OBJECT
private Q_SLOTS:
    void init()
    {
        m_agenda = std::make_unique<StoreAgenda>();
        m_infos = 0;
        m_agenda->Run("INSERT INTO InfoCategory (ID, Name, Options) VALUES (1, 'taak', 1), (4, 'uitstap', 4),"
                      " (5, 'examens', 132);");
        CInfoCategoryLite().LoadAll(m_agenda->data.GetInfoCategories());
    }
    void cleanup() { m_agenda.reset(); }

    void ANewInfoBelongsToTheLesson()
    {
        CHour& lesson = *FindLesson();
        const CInfo* info = lesson.AddInfo(m_agenda->data.GetInfoCategory(1));
        QCOMPARE(info->GetRow().courseHour.GetID(), 1);
        QCOMPARE(info->GetRow().scheduleID, 5000);
        QCOMPARE(info->GetStart(), At(10, 25));
        QCOMPARE(info->GetEnd(), At(11, 15));
        QCOMPARE(info->GetRow().creator.id, 7);
        QVERIFY(info->GetRow().target.IsNull());
        QVERIFY(info->IsModified());
        QCOMPARE(m_agenda->data.GetInfos()->GetCount(), 1);
        QCOMPARE(lesson.GetInfos().size(), 1);
    }

    // A download makes the planner read them again.
    void AChangedInfoKeepsItsPlaceInTheLesson()
    {
        const auto write = [&](int place, const QString& text) {
            FindLesson()->GetInfos().at(place)->SetText(text);
            return CInfoLite().SaveInfos(*m_agenda->data.GetInfos(), CInfoBackend::Saving::SkipEdited);
        };
        for (int info = 0; info < 2; ++info)
            FindLesson()->AddInfo(m_agenda->data.GetInfoCategory(1));
        QVERIFY(write(1, "second") && write(0, "first"));
        m_agenda->data.userData.Clear(true);
        const QList<CInfo*> infos = FindLesson()->GetInfos();
        QCOMPARE(infos.size(), 2);
        QCOMPARE(infos.first()->GetText(), QString("first"));
    }

    // The info lies on the open day when somebody else changes it. An's class has the course 102 until November.
    void AnInfoThatIsGoneLeavesTheOpenDay_data()
    {
        QTest::addColumn<QString>("change");
        QTest::newRow("deleted") << "UPDATE Info SET Deleted = '2024-10-08';";
        QTest::newRow("moved to another period") << "UPDATE Info SET Date = '2024-12-10', EndDate = '2024-12-10';";
        QTest::newRow("for another class") << "UPDATE InfoLink SET Target = 41;";
        QTest::newRow("for another student") << "UPDATE Info SET TargetType = 17, Target = 2;";
        QTest::newRow("in another course") << "UPDATE Info SET TargetType = 18, Target = 103, ScheduleID = 5003;";
    }
    void AnInfoThatIsGoneLeavesTheOpenDay()
    {
        QFETCH(QString, change);
        m_agenda->SignIn(An);
        AddInfo("test", "1, 5000, 1", At(10, 25), At(11, 15), "285, 7, 271, 0");
        m_agenda->Run("INSERT INTO InfoLink VALUES ('0000000000011-0000000000000', '0000000000001-0000000000000', 1,"
                      " 40, 2, NULL);");
        CInfoModelForDay calendar;
        calendar.SetDate(QDate(2024, 10, 8));
        QCOMPARE(Texts(), QString("10:25 test"));
        QCOMPARE(calendar.rowCount(), 1);
        CInfo& info = *m_agenda->data.GetInfos()->GetEntries().begin()->second;

        m_agenda->Run(change);
        Reload();
        QCOMPARE(Texts(), QString());
        QCOMPARE(calendar.rowCount(), 0);
        QVERIFY(!info.IsModified());
        // The user looks at another period when the next download comes.
        m_agenda->data.userData.ReloadDay(At(0, 0, {2024, 12, 3}));
        QCOMPARE(Texts(), QString());
        m_agenda->Run("UPDATE Info SET Deleted = NULL, Date = '2024-10-08', EndDate = '2024-10-08', TargetType = NULL,"
                      " Target = NULL, ScheduleID = 5000;");
        Reload();
        QCOMPARE(Texts(), QString("10:25 test"));
        QCOMPARE(calendar.rowCount(), 1);
    }

    void WhatTheUserTypedStays()
    {
        AddInfo("test", "1, 5000, 1", At(10, 25), At(11, 15), "285, 7, NULL, NULL");
        QCOMPARE(Texts(), QString("10:25 test"));
        m_agenda->data.GetInfos()->GetEntries().begin()->second->SetText("typed");
        m_agenda->Run("UPDATE Info SET Deleted = '2024-10-08';");
        Reload();
        QCOMPARE(Texts(), QString("10:25 typed"));
    }

    // An edit writes the whole row, so it would undo what the open info didn't take over.
    void AnEditKeepsWhatAnotherComputerChanged()
    {
        AddInfo("test", "1, NULL, NULL", At(10, 25), At(11, 15), "285, 7, NULL, NULL");
        QCOMPARE(Texts(), QString("10:25 test"));
        QStringList changed;
        for (const QString& column : FindTable(TableNumber::Info)->columns) {
            const bool isHiding = column == "TargetType" || column == "Target" || column == "Deleted";
            if (!isHiding && !m_agenda->database.Read(QString("SELECT %1 FROM Info;").arg(column)).isValid())
                changed.append(column);
        }
        QVERIFY(changed.contains("Opdracht"));
        m_agenda->Run(QString("UPDATE Info SET %1 = 45573;").arg(changed.join(" = 45573, ")));
        Reload();
        m_agenda->data.GetInfos()->GetEntries().begin()->second->SetText("typed");
        QVERIFY(CInfoLite().SaveInfos(*m_agenda->data.GetInfos(), CInfoBackend::Saving::SkipEdited));
        const QString kept = QString("SELECT Text FROM Info WHERE %1 = 45573;").arg(changed.join(" = 45573 AND "));
        QCOMPARE(m_agenda->database.Read(kept).toString(), QString("typed"));
    }

    // Course 105 has no ScheduleID. Only Bert was chosen for its lesson, or nobody was.
    void ACourseWithoutScheduleHasItsInfos_data()
    {
        QTest::addColumn<int>("chosen");
        QTest::addColumn<QString>("texts");
        QTest::newRow("everybody") << 0 << "09:20 homework, 09:20 typed by An, 17:00 for the course";
        QTest::newRow("An was left out") << 2 << "09:20 typed by An, 17:00 for the course";
    }
    void ACourseWithoutScheduleHasItsInfos()
    {
        QFETCH(int, chosen);
        m_agenda->SignIn(An);
        m_agenda->Run("UPDATE CourseItem SET Item = 400 WHERE Course = 105;"
                      "INSERT INTO CourseSchedule VALUES (6, 105, 257, '2024-09-01', NULL);");
        if (chosen)
            m_agenda->Run(
                QString("INSERT INTO StudentCourseSchedule VALUES (105, 6, %1, '2024-09-01', NULL, 2);").arg(chosen));
        AddInfo("homework", "1, NULL, 6", At(9, 20), At(10, 10), "285, 8, NULL, NULL");
        AddInfo("typed by An", "1, NULL, 6", At(9, 20), At(10, 10), "17, 1, NULL, NULL");
        AddInfo("for the course", "1, NULL, NULL", At(17), At(18), "285, 8, 18, 105");
        QTEST(Texts(), "texts");

        CCourses courses(At(0));
        courses.Add(m_agenda->data.GetCourse(105, At(0)));
        CInfos infos;
        CInfoLite().LoadList(courses, {}, infos, *m_agenda->data.GetShowedUser());
        QCOMPARE(infos.GetCount(), 2);
    }

    // Class 4B keeps course 102, which has other classes from November on, and has course 104 after 103. The first day
    // of the infos wasn't shown.
    void AnInfoOfSeveralDaysReachesIntoTheNextPeriod()
    {
        m_agenda->SignIn({UserType::Student, 4, NoID});
        AddInfo("project", "1, 5002, NULL", At(8, 0, {2024, 10, 30}), At(17, 0, {2024, 11, 5}), "285, 7, 18, 102");
        AddInfo("reading", "1, 5003, NULL", At(8, 0, {2024, 10, 30}), At(17, 0, {2024, 11, 5}), "285, 7, 18, 103");
        QCOMPARE(Texts({2024, 11, 4}), QString("08:00 project, 08:00 reading"));
    }

    void AMovedNoteOfSeveralDaysLeavesItsDays_data()
    {
        QTest::addColumn<bool>("isMovedHere");
        QTest::newRow("by the user") << true;
        QTest::newRow("on another computer") << false;
    }
    void AMovedNoteOfSeveralDaysLeavesItsDays()
    {
        QFETCH(bool, isMovedHere);
        const COleDateTime start = At(8, 0, {2024, 10, 15});
        const COleDateTime end = At(17, 0, {2024, 10, 16});
        AddInfo("camp", "1, NULL, NULL", At(8), At(17, 0, {2024, 10, 9}), "285, 7, NULL, NULL");
        for (int day : {8, 9})
            QCOMPARE(Texts({2024, 10, day}), QString("08:00 camp"));
        if (isMovedHere) {
            CHour& hour = *m_agenda->data.userData.GetDay(At(0))->GetHours()->GetHours().first();
            hour.SetEnd(end);
            hour.SetStart(start);
            // The editor that moved it may still be open.
            Reload();
            QCOMPARE(hour.GetInfos().size(), 1);
            QVERIFY(CInfoLite().SaveInfos(*m_agenda->data.GetInfos(), CInfoBackend::Saving::SkipEdited));
            Reload();
            QCOMPARE(hour.GetInfos().size(), 1);
        } else {
            m_agenda->Run(QString("UPDATE Info SET Date = %1, EndDate = %2;")
                              .arg(CLiteAccessor::DateTimeToSql(start), CLiteAccessor::DateTimeToSql(end)));
            Reload();
        }
        for (int day : {8, 9})
            QCOMPARE(Texts({2024, 10, day}), QString());
        QCOMPARE(Texts({2024, 10, 16}), QString("08:00 camp"));
    }

    // Both activities are of the lesson's class. One cancels the lesson, the other only shows in it.
    void ALessonTakesPlaceAgain()
    {
        AddInfo("exams", "5, NULL, NULL", At(8), At(17), "285, 8, 271, 0");
        AddInfo("outing", "4, NULL, NULL", At(8), At(17), "285, 8, 271, 0");
        m_agenda->Run("INSERT INTO InfoLink SELECT '1' || GlobalID, GlobalID, 1, 40, 2, NULL FROM Info;");
        CHour* const lesson = FindLesson();
        QVERIFY(lesson);
        QVERIFY(lesson->HasError());
        m_agenda->Run("UPDATE Info SET Date = '2024-10-15', EndDate = '2024-10-16' WHERE Category = 5;");
        Reload();
        QVERIFY(!lesson->HasError());
    }

    // For a teacher an activity takes a lesson only when all its classes take part.
    void AnActivityCoversTheLessonsOfItsClasses()
    {
        AddInfo("outing", "4, NULL, NULL", At(8), At(12), "285, 8, 271, 0");
        AddInfo("homework", "1, 5000, 1", At(10, 25), At(11, 15), "285, 7, NULL, NULL");
        m_agenda->Run("INSERT INTO InfoLink VALUES ('0000000000011-0000000000000', '0000000000001-0000000000000', 285,"
                      " 7, 2, NULL), ('0000000000012-0000000000000', '0000000000001-0000000000000', 1, 41, 2, NULL);");
        QVERIFY(FindLesson());
        const CInfos& infos = *m_agenda->data.GetInfos();
        QCOMPARE(infos.GetCount(), 2);
        CInfo* const activity = infos.GetEntries().begin()->second;
        CInfo* const homework = std::next(infos.GetEntries().begin())->second;

        QVERIFY(!activity->CoversInfo(homework));
        activity->AddTarget(UserType::KwotelClass, 40);
        QVERIFY(activity->CoversInfo(homework));
        QVERIFY(homework->HasError());
        activity->SetOverrideFrom(At(11));
        QVERIFY(!activity->CoversInfo(homework));
        QVERIFY(!homework->HasError());
    }

    void CopiesTargetsInACourseWithoutSchedule()
    {
        m_agenda->Run("UPDATE Course SET ScheduleID = NULL WHERE ID = 100;"
                      "INSERT INTO CourseSchedule VALUES (5, 100, 259, '2024-09-01', NULL);");
        QVector<CHour*> lessons = m_agenda->data.userData.GetDay(At(0))->GetHours()->GetHours();
        const auto isFree = [](CHour* hour) { return !hour->GetCourse(); };
        lessons.erase(std::remove_if(lessons.begin(), lessons.end(), isFree), lessons.end());
        QCOMPARE(lessons.size(), 2);
        CInfo* const info = lessons.at(0)->AddInfo(m_agenda->data.GetInfoCategory(1));
        info->SetTarget({UserType::Student, 1, NoID});
        m_agenda->data.CopyInfoToTargets(info, {lessons.at(1)});
        QCOMPARE(m_agenda->database.Read("SELECT TargetType || ':' || Target FROM Info;").toString(), QString("17:1"));
    }

    void CopiesForSomeStudentsOnly()
    {
        CDay& day = *m_agenda->data.userData.GetDay(At(0));
        CInfo* const info = FindLesson()->AddInfo(m_agenda->data.GetInfoCategory(1));
        for (int student : {1, 2})
            info->AddTarget(UserType::Student, student);
        CHour& extra = *day.AddCustomHour();
        extra.SetCourse(m_agenda->data.GetCourse(100, At(0)));
        m_agenda->data.CopyInfoToTargets(info, {&extra});
        const QVariant targets =
            m_agenda->database.Read("SELECT group_concat(TargetType || ':' || Target, ', ') FROM InfoLink;");
        QCOMPARE(targets.toString(), QString("17:1, 17:2"));
    }

    // A text for students stays theirs in a lesson that one of them has, and is for the class in any other. A meeting
    // stands beside the lesson. An has the lesson, Dirk hasn't.
    void CopiesIntoALesson_data()
    {
        QTest::addColumn<int>("course");
        QTest::addColumn<QList<CUserNoQObject>>("targets");
        QTest::addColumn<QString>("copied");
        const CUserNoQObject dirk{UserType::Student, 4, NoID};
        const CUserNoQObject colleague{UserType::Teacher, 8, NoID};
        const CUserNoQObject teachers{UserType::Teacher, NoID, NoID};
        QTest::newRow("a student") << 0 << QList{An} << "lesson 17:1";
        QTest::newRow("a student, in another course") << 102 << QList{An} << "lesson 17:1";
        QTest::newRow("students of two classes") << 0 << QList{dirk, An} << "lesson 17:4 17:1";
        QTest::newRow("a student of another class") << 0 << QList{dirk} << "lesson";
        QTest::newRow("a class") << 0 << QList{CUserNoQObject{UserType::KwotelClass, 40, NoID}} << "lesson";
        QTest::newRow("all teachers") << 0 << QList{teachers} << "beside 285:";
        QTest::newRow("some teachers") << 0 << QList{colleague, teachers} << "beside 285:8 285:";
    }
    void CopiesIntoALesson()
    {
        QFETCH(int, course);
        QFETCH(QList<CUserNoQObject>, targets);
        CHour& extra = *m_agenda->data.userData.GetDay(At(0))->AddCustomHour();
        if (course)
            extra.SetCourse(m_agenda->data.GetCourse(course, At(0)));
        CInfo* const info = extra.AddInfo(m_agenda->data.GetInfoCategory(1));
        info->SetText("exercise");
        info->SetResource("https://exercise.example");
        info->SetTarget(targets.takeFirst());
        for (const CUserNoQObject& target : qAsConst(targets))
            info->AddTarget(target.type, target.id);
        CHour* const lesson = FindLesson();
        m_agenda->data.CopyInfoToTargets(info, {lesson});

        // Only the copy is stored yet.
        const QVariant copied = m_agenda->database.Read(
            "SELECT iif(CourseSchedule = 1 AND ScheduleID = 5000, 'lesson', iif(ScheduleID IS NULL, 'beside', 'both'))"
            " || ifnull(' ' || (SELECT group_concat(TargetType || ':' || ifnull(Target, ''), ' ') FROM InfoLink),"
            " ifnull(' ' || TargetType || ':' || ifnull(Target, ''), '')) FROM Info"
            " WHERE Resource = 'https://exercise.example';");
        QTEST(copied.toString(), "copied");
        QCOMPARE(lesson->GetInfos().isEmpty(), copied.toString().startsWith("beside"));
        QVERIFY(Texts().contains("10:25 exercise"));
    }

private:
    CHour* FindLesson()
    {
        const QVector<CHour*> hours = m_agenda->data.userData.GetDay(At(0))->GetHours()->GetHours();
        const auto found =
            std::find_if(hours.cbegin(), hours.cend(), [](CHour* hour) { return hour->GetScheduleID() == 5000; });
        return found == hours.cend() ? nullptr : *found;
    }
    // The values fill the columns Category, ScheduleID, CourseSchedule, and CreatorType, Creator, TargetType, Target.
    void AddInfo(const QString& text, const QString& lesson, const COleDateTime& from, const COleDateTime& to,
        const QString& people)
    {
        ++m_infos;
        m_agenda->Run(QString("INSERT INTO Info (GlobalID, Text, Category, ScheduleID, CourseSchedule, Date, EndDate,"
                              " CreatorType, Creator, TargetType, Target, ChangedMode)"
                              " VALUES ('000000000000%1-0000000000000', '%2', %3, %4, %5, %6, 2);")
                          .arg(QString::number(m_infos), text, lesson, CLiteAccessor::DateTimeToSql(from),
                              CLiteAccessor::DateTimeToSql(to), people));
    }
    void Reload() { m_agenda->data.userData.ReloadDay(At(0)); }
    // The texts that a day shows, with the start of their hours.
    QString Texts(const QDate& date = {2024, 10, 8})
    {
        QStringList texts;
        for (CHour* hour : m_agenda->data.userData.GetDay(COleDateTime(date))->GetHours()->GetHours()) {
            for (const CInfo* info : hour->GetInfos()) {
                if (!info->IsDeleted())
                    texts.append(hour->GetStart().GetQDateTime().toString("hh:mm ") + info->GetText());
            }
        }
        texts.sort();
        return texts.join(", ");
    }

    std::unique_ptr<StoreAgenda> m_agenda;
    int m_infos = 0;
};

ZN_TEST(InfosInDaysTest)

#include "InfosInDaysTest.moc"
