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

#include <functional>

using namespace Zadeve;

Q_DECLARE_METATYPE(Zadeve::CUserNoQObject)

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

    // The day is made anew after a download.
    void InfosKeepTheOrderInWhichTheyWereWritten()
    {
        const auto write = [this] {
            return agenda->data.GetInfos()->Insert(agenda->MakeInfo(FakeAgenda::MakeInfoRow(1, FakeAgenda::At(20))));
        };
        const QList<CInfo*> written{write(), write()};
        CDay& day = *agenda->data.userData.GetDay(FakeAgenda::At(0));
        QCOMPARE(day.GetHours()->GetHours().last()->GetInfos(), written);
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

    // A takeover of downloaded tables waits for such choices.
    void TheFirstInfoStoresWhatWasChosen()
    {
        CUserData& userData = agenda->data.userData;
        CHour& lesson = GetHour(0);
        CHour& free = GetHour(1);
        const std::pair<CHour*, std::function<void()>> choices[] = {
            {&lesson, [&] { lesson.SetColor(Qt::red); }},
            {&free, [&] { free.SetCourse(agenda->data.GetCourse(30, FakeAgenda::At(0))); }},
        };
        for (const auto& [hour, choose] : choices) {
            QVERIFY(!userData.HasUnstoredChoices());
            choose();
            QVERIFY(userData.HasUnstoredChoices());
            CInfo* const info = hour->AddInfo(agenda->data.GetInfoCategory(1));
            QVERIFY(!userData.HasUnstoredChoices());
            info->SetDeleted(true);
        }
        QVERIFY(!userData.HasUnstoredChoices());
        lesson.SetColor(Qt::blue);
        QVERIFY2(userData.HasUnstoredChoices(), "the deleted info doesn't store it");
    }

    // The day no longer shows such an hour once its editor is closed.
    void AnExtraHourWithoutInfosHasNothingToStore()
    {
        CUserData& userData = agenda->data.userData;
        CHour& extra = *userData.GetDay(FakeAgenda::At(0))->AddCustomHour();
        extra.SetCourse(agenda->data.GetCourse(30, FakeAgenda::At(0)));
        extra.SetColor(Qt::red);
        QVERIFY(extra.GetCourse() && extra.IsColorValid());
        QVERIFY(!userData.HasUnstoredChoices());
    }

    // A meeting that the head called lies in the extra hour of the user's own note.
    void AMeetingStaysWithItsTeachers_data()
    {
        QTest::addColumn<int>("caller");
        QTest::newRow("called by the head") << 8;
        QTest::newRow("called by the user") << FakeAgenda::TeacherID;
    }
    void AMeetingStaysWithItsTeachers()
    {
        QFETCH(int, caller);
        const bool isOwn = caller == FakeAgenda::TeacherID;
        CHour& hour = *agenda->data.userData.GetDay(FakeAgenda::At(0))->AddCustomHour();
        const CInfo* const note = hour.AddInfo(agenda->data.GetInfoCategory(1));
        QVERIFY(hour.MayLinkCourse() && hour.MayChangeHour());

        QSignalSpy rights(&hour, &CHour::RightsChanged);
        CInfoRow row = FakeAgenda::MakeInfoRow(1, hour.GetStart());
        row.creator.id = caller;
        row.target = {UserType::Teacher, NoID, NoID};
        CInfo* const meeting = agenda->data.GetInfos()->Insert(agenda->MakeInfo(row));
        hour.InsertInfo(meeting);
        QCOMPARE(rights.size(), 1);
        QCOMPARE(hour.MayChangeHour(), isOwn);
        CCourse* const course = agenda->data.GetCourse(30, FakeAgenda::At(0));
        hour.SetCourse(course);
        QVERIFY(!hour.GetCourse());
        hour.SetStart(FakeAgenda::At(13));
        hour.SetEnd(FakeAgenda::At(14));
        QCOMPARE(note->GetEnd(), FakeAgenda::At(14));
        QCOMPARE(meeting->IsModified(), isOwn);

        // The head calls it off.
        meeting->RawRow().deleted = FakeAgenda::At(8);
        QVERIFY(hour.MayChangeHour());
        hour.SetCourse(course);
        QCOMPARE(note->GetRow().target.id, 30);
        QCOMPARE(meeting->IsModified(), isOwn);
    }

    // What a teacher writes for a student in a colleague's lesson puts that lesson into her own day.
    void OnlyTheTeacherOfTheCourseChoosesItsStudents_data()
    {
        QTest::addColumn<CUserNoQObject>("login");
        QTest::addColumn<bool>("mayLink");
        QTest::newRow("own") << CUserNoQObject{UserType::Teacher, FakeAgenda::TeacherID, 70} << true;
        QTest::newRow("own, older id") << CUserNoQObject{UserType::OldTeacher, 70, FakeAgenda::TeacherID} << true;
        QTest::newRow("a colleague's") << CUserNoQObject{UserType::Teacher, 8, FakeAgenda::TeacherID} << false;
    }
    void OnlyTheTeacherOfTheCourseChoosesItsStudents()
    {
        QFETCH(CUserNoQObject, login);
        CCourseHour lesson;
        lesson.id = 300;
        lesson.course.SetID(30);
        CHour hour(CCourseHourOrID(&lesson), nullptr);
        agenda->data.login.SetUser(login, 1);
        QTEST(hour.MayLinkStudents(), "mayLink");
        QVERIFY2(hour.GetStudentCourseScheduleModel(), "it tells whether the lesson is cancelled");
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
