#include "model/agenda/CHour.h"
#include "model/course/CCourse.h"
#include "model/info/CPlanningAssistent.h"
#include "model/people/CClass.h"
#include "model/support/FakeAgenda.h"
#include "support/TestMain.h"

#include <QSignalSpy>
#include <QTest>

using namespace Zadeve;

class CPlanningAssistentTest : public QObject
{
    Q_OBJECT
private Q_SLOTS:
    void initTestCase() { qRegisterMetaType<CInfo*>(); }
    void init()
    {
        agenda = std::make_unique<FakeAgenda>();
        agenda->AddCategory(1);
        agenda->AddCourse(30);
        agenda->tables.infos.append(FakeAgenda::MakeInfoRow(1, FakeAgenda::At(9)));
        agenda->data.schoolOptions = 2;
    }
    void cleanup() { agenda.reset(); }

    void GathersTheInfosOfTheCourse()
    {
        CHour hour(agenda->data.GetCourse(30, FakeAgenda::At(0)), FakeAgenda::At(9), nullptr);
        QVERIFY(hour.HasPlanningAssistent());
        CPlanningAssistent assistent(&hour);
        QCOMPARE(agenda->data.saves, 1);
        QCOMPARE(assistent.GetInfos()->GetCount(), 1);
        CInfo* const held = assistent.GetInfos()->GetEntries().begin()->second;
        QVERIFY(held->GetOwner().user.IsCourse());

        // After a download only what is new comes in.
        agenda->tables.infos.append(FakeAgenda::MakeInfoRow(1, FakeAgenda::At(10)));
        QSignalSpy added(assistent.GetInfos(), &CInfos::ItemAdded);
        Q_EMIT agenda->host.TablesUpdated({TableNumber::Student});
        QCOMPARE(added.size(), 0);
        Q_EMIT agenda->host.TablesUpdated({TableNumber::Info});
        QCOMPARE(added.size(), 1);
        QCOMPARE(assistent.GetInfos()->GetEntries().begin()->second, held);
        QVERIFY(held->IsVisibleForUser());
        agenda->tables.infos.removeFirst();
        Q_EMIT agenda->host.TablesUpdated({TableNumber::Info});
        QVERIFY(!held->IsVisibleForUser());
    }

    void DownloadsTheAgendasOfTheStudents()
    {
        CClassRow schoolClass;
        schoolClass.id = 40;
        schoolClass.abbreviation = "4A";
        FakeAgenda::Add<CClass>(agenda->data.GetClasses(), schoolClass);
        CCourseItem item;
        item.item = 40;
        item.course.SetID(30);
        agenda->tables.courseItems.append(item);
        CKwotelClassRow kwotelClass;
        kwotelClass.id = 4;
        kwotelClass.abbreviation = "4A";
        agenda->tables.kwotelClasses.append(kwotelClass);
        CStudentRow student;
        student.id = 21;
        agenda->tables.students.append(student);
        CStudentClassItem member;
        member.student = 21;
        member.kwotelClass.SetID(4);
        member.SetValidTo(FakeAgenda::At(0, 0, 30));
        agenda->tables.studentClasses.append(member);
        // The course view reads days far ahead, and the store's current date moves with them.
        agenda->data.currentDate = FakeAgenda::At(0, 0, 60);

        CHour hour(agenda->data.GetCourse(30, FakeAgenda::At(0)), FakeAgenda::At(9), nullptr);
        CPlanningAssistent assistent(&hour);
        QCOMPARE(agenda->data.downloadedStudents, QList<int>{21});
    }

    void IsForTeachersWhoMayPlan()
    {
        CHour hour(agenda->data.GetCourse(30, FakeAgenda::At(0)), FakeAgenda::At(9), nullptr);
        agenda->data.schoolOptions = 1;
        QVERIFY(!hour.HasPlanningAssistent());
        QCOMPARE(CPlanningAssistent(&hour).GetInfos()->GetCount(), 0);
    }

private:
    std::unique_ptr<FakeAgenda> agenda;
};

ZN_TEST(CPlanningAssistentTest)

#include "CPlanningAssistentTest.moc"
