#include "model/agenda/CAbsentRegistrationModel.h"
#include "model/agenda/CDay.h"
#include "model/agenda/CHour.h"
#include "model/course/CCourse.h"
#include "model/course/CCourseHour.h"
#include "model/info/CDefaultInfo.h"
#include "model/info/CInfos.h"
#include "model/people/CClass.h"
#include "model/people/CRoom.h"
#include "model/people/CShowedUser.h"
#include "model/people/CSubject.h"
#include "model/people/CTeacher.h"
#include "model/support/FakeAgenda.h"
#include "support/TestMain.h"

#include <QSignalSpy>
#include <QTest>

using namespace Zadeve;

class CHourTest : public QObject
{
    Q_OBJECT
private Q_SLOTS:
    void init()
    {
        agenda = std::make_unique<FakeAgenda>();
        agenda->AddWeekGrid(2);
        agenda->AddCategory(1, 0, 10);
        agenda->AddCategory(2, 0, 5);
        agenda->AddCourse(30);
        agenda->AddLesson(300, 30, 0, 0);
    }
    void cleanup() { agenda.reset(); }

    void NewInfoBelongsToTheLesson()
    {
        CHour& lesson = GetHour(0);
        const CInfo* info = lesson.AddInfo(agenda->data.GetInfoCategory(1));
        QCOMPARE(info->GetRow().courseHour.GetID(), 300);
        QCOMPARE(info->GetRow().scheduleID, 300);
        QCOMPARE(info->GetStart(), FakeAgenda::At(8));
        QCOMPARE(info->GetEnd(), FakeAgenda::At(8, 50));
        QCOMPARE(info->GetRow().creator.id, FakeAgenda::TeacherID);
        QVERIFY(info->GetRow().target.IsNull());
        QVERIFY(info->IsModified());
        QCOMPARE(agenda->data.GetInfos()->GetCount(), 1);
        QCOMPARE(lesson.GetInfos().size(), 1);
    }

    void NewInfoInAStudentsAgendaIsForHim()
    {
        agenda->data.GetShowedUser()->ShowStudent(21);
        CHour hour(static_cast<CDay*>(nullptr));
        QCOMPARE(hour.AddInfo(agenda->data.GetInfoCategory(1))->GetRow().target,
            (CUserNoQObject{UserType::Student, 21, NoID}));
    }

    void DefaultInfoGivesTextAndCategory()
    {
        CDefaultInfo defaultInfo;
        defaultInfo.SetText("Bring your atlas");
        defaultInfo.SetCategory(agenda->data.GetInfoCategory(2));
        const CInfo* info = GetHour(0).AddDefaultInfo(&defaultInfo);
        QCOMPARE(info->GetText(), QString("Bring your atlas"));
        QCOMPARE(info->GetCategory()->id, 2);
    }

    void InfosKeepTheOrderOfTheCategories()
    {
        CHour& hour = GetHour(0);
        QSignalSpy lives(&hour, &CHour::HasNonDeletedChildsChanged);
        CInfo* const first = hour.AddInfo(agenda->data.GetInfoCategory(1));
        CInfo* const second = hour.AddInfo(agenda->data.GetInfoCategory(1));
        CInfo* const before = hour.AddInfo(agenda->data.GetInfoCategory(2));
        hour.InsertInfo(second);
        QCOMPARE(hour.GetInfos(), (QList<CInfo*>{before, first, second}));
        QCOMPARE(lives.size(), 1);
        for (CInfo* info : hour.GetInfos())
            info->SetDeleted(true);
        QVERIFY(!hour.HasNonDeletedChilds());
        QCOMPARE(lives.size(), 4);
    }

    void MovingAnHourMovesWhatItHolds()
    {
        CDay& day = *agenda->data.userData.GetDay(FakeAgenda::At(0));
        CHour* const hour = day.AddCustomHour();
        QCOMPARE(day.GetHours()->GetHours().first(), hour);
        const CInfo* info = hour->AddInfo(agenda->data.GetInfoCategory(1));
        hour->SetEnd(FakeAgenda::At(12, 30));
        hour->SetStart(FakeAgenda::At(12));
        QCOMPARE(day.GetHours()->GetHours().last(), hour);
        QCOMPARE(info->GetStart(), FakeAgenda::At(12));
        QCOMPARE(info->GetEnd(), FakeAgenda::At(12, 30));
        QVERIFY(hour->MayChangeHour());
        QVERIFY(!GetHour(0).MayChangeHour());
    }

    // The registrations move even though no screen had loaded them before the move.
    void MovingAnHourMovesItsRegistrations()
    {
        auto type = std::make_unique<CAbsentType>();
        type->id = 1;
        agenda->data.absentTypes.Add(std::move(type));
        CStudentRow student;
        student.id = 21;
        agenda->tables.students.append(student);
        CStudentCourseSchedule chosen;
        chosen.course.SetID(30);
        chosen.student.SetID(21);
        agenda->tables.studentCourseSchedules.append(chosen);
        CAbsentRegistrationRow row;
        row.globalID = CGuid::New();
        row.course = 30;
        row.type.SetID(1);
        row.student.SetID(21);
        row.registrationTime = FakeAgenda::At(12);
        agenda->tables.absentRegistrations.append(row);

        CDay& day = *agenda->data.userData.GetDay(FakeAgenda::At(0));
        CHour hour(agenda->data.GetCourse(30, FakeAgenda::At(0)), FakeAgenda::At(12), &day);
        hour.SetStart(FakeAgenda::At(11));
        QCOMPARE(agenda->tables.absentRegistrations.first().registrationTime, FakeAgenda::At(11));
        QCOMPARE(agenda->host.uploads, 1);

        // After a move that couldn't be written, the registrations move with the next save.
        QSignalSpy failed(&hour, &CHour::attendanceMoveFailed);
        agenda->tables.isRefusing = true;
        hour.SetStart(FakeAgenda::At(10));
        QCOMPARE(failed.size(), 1);
        agenda->tables.isRefusing = false;
        QVERIFY(hour.GetAbsentModel()->save());
        QCOMPARE(agenda->tables.absentRegistrations.size(), 1);
        QCOMPARE(agenda->tables.absentRegistrations.first().registrationTime, FakeAgenda::At(10));
    }

    void CourseCanBeLinkedToAnOwnHour()
    {
        CDay& day = *agenda->data.userData.GetDay(FakeAgenda::At(0));
        CCourse* const course = agenda->data.GetCourse(30, FakeAgenda::At(0));
        CHour* const hour = day.AddCustomHour();
        const CInfo* before = hour->AddInfo(agenda->data.GetInfoCategory(1));
        QVERIFY(hour->MayLinkCourse());
        hour->SetCourse(course);
        QVERIFY(hour->IsCourseWithoutHour());
        const CInfo* after = hour->AddInfo(agenda->data.GetInfoCategory(1));
        for (const CInfo* info : {before, after})
            QCOMPARE(info->GetRow().target, (CUserNoQObject{UserType::Course, 30, NoID}));

        agenda->data.GetShowedUser()->ShowStudent(21);
        CHour* const ofStudent = day.AddCustomHour();
        ofStudent->SetCourse(course);
        QVERIFY(!ofStudent->GetCourse());
    }

    void ColourIsSharedWithTheInfos()
    {
        CHour& hour = GetHour(0);
        CInfo* const info = hour.AddInfo(agenda->data.GetInfoCategory(1));
        info->SetColor(Qt::red);
        QCOMPARE(hour.GetColor(), QColor(Qt::red));
        hour.SetColor(Qt::white);
        QVERIFY(!hour.IsColorValid());
        QVERIFY(!info->IsColorValid());
        hour.SetColor(Qt::blue);
        QCOMPARE(hour.AddInfo(agenda->data.GetInfoCategory(1))->GetColor(), QColor(Qt::blue));
    }

    void DisplayText_data()
    {
        QTest::addColumn<int>("teacher");
        QTest::addColumn<bool>("hasClasses");
        QTest::addColumn<bool>("hasRooms");
        QTest::addColumn<QString>("text");
        QTest::newRow("own") << FakeAgenda::TeacherID << true << true << "French (4A 1, 4B - R1, R2)";
        QTest::newRow("own, no rooms") << FakeAgenda::TeacherID << true << false << "French (4A 1, 4B)";
        QTest::newRow("colleague's") << 8 << true << true << "French (Mia - 4A 1, 4B - R1, R2)";
        QTest::newRow("colleague's, bare") << 8 << false << false << "French (Mia)";
        QTest::newRow("own, bare") << FakeAgenda::TeacherID << false << false << "French";
    }
    void DisplayText()
    {
        QFETCH(int, teacher);
        QFETCH(bool, hasClasses);
        QFETCH(bool, hasRooms);
        CSubjectRow subject;
        subject.id = 3;
        subject.name = "French";
        FakeAgenda::Add<CSubject>(agenda->data.GetSubjects(), subject);
        CTeacherRow colleague;
        colleague.id = 8;
        colleague.name = "Mia";
        FakeAgenda::Add<CTeacher>(agenda->data.GetTeachers(), colleague);
        agenda->tables.courses.first().subject.SetID(3);
        agenda->tables.courses.first().teacher.SetID(teacher);
        for (int i = 0; i < 2 && hasClasses; ++i)
            AddClass(40 + i, i == 0 ? "4A$1" : "4B");

        CCourseHour lesson;
        lesson.id = 300;
        lesson.course.SetID(30);
        for (int i = 0; i < 3 && hasRooms; ++i)
            lesson.rooms.append({CRoomOrID(AddRoom(i, i == 0 ? "R1" : "R2"))});
        CHour hour(CCourseHourOrID(&lesson), nullptr);
        QTEST(hour.GetDisplayText(), "text");
    }

private:
    CHour& GetHour(int index)
    {
        return *agenda->data.userData.GetDay(FakeAgenda::At(0))->GetHours()->GetHours().at(index);
    }
    void AddClass(int id, const char* abbreviation)
    {
        CClassRow row;
        row.id = id;
        row.abbreviation = abbreviation;
        FakeAgenda::Add<CClass>(agenda->data.GetClasses(), row);
        CCourseItem item;
        item.item = id;
        item.course.SetID(30);
        agenda->tables.courseItems.append(item);
    }
    int AddRoom(int id, const char* abbreviation)
    {
        CRoomRow row;
        row.id = id;
        row.abbreviation = abbreviation;
        return FakeAgenda::Add<CRoom>(agenda->data.GetRooms(), row)->id;
    }

    std::unique_ptr<FakeAgenda> agenda;
};

ZN_TEST(CHourTest)

#include "CHourTest.moc"
