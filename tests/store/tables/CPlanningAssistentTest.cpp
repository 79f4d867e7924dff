#include "model/agenda/CHour.h"
#include "model/course/CCourse.h"
#include "model/info/CPlanningAssistent.h"
#include "store/support/StoreAgenda.h"
#include "store/tables/CInfoCategoryLite.h"
#include "store/tables/CInfoLite.h"
#include "support/TestMain.h"

#include <QSignalSpy>

using namespace Zadeve;

class CPlanningAssistentTest : public QObject
{
    Q_OBJECT
private Q_SLOTS:
    void initTestCase() { qRegisterMetaType<CInfo*>(); }
    void init()
    {
        m_agenda = std::make_unique<StoreAgenda>("monday.sql");
        m_agenda->Run("INSERT INTO CourseItem (ID, Course, Item) VALUES (400, 30, 40);");
        CInfoCategoryLite().LoadAll(m_agenda->data.GetInfoCategories());
        AddInfo(FakeAgenda::At(9));
        m_agenda->data.schoolOptions = 2;
    }
    void cleanup() { m_agenda.reset(); }

    void GathersTheInfosOfTheCourse()
    {
        CHour hour(m_agenda->data.GetCourse(30, FakeAgenda::At(0)), FakeAgenda::At(9), nullptr);
        QVERIFY(hour.HasPlanningAssistent());
        CPlanningAssistent assistent(&hour);
        QCOMPARE(m_agenda->data.saves, 1);
        QCOMPARE(assistent.GetInfos()->GetCount(), 1);
        CInfo* const held = assistent.GetInfos()->GetEntries().begin()->second;
        QVERIFY(held->GetOwner().user.IsCourse());

        // After a download only what is new comes in.
        AddInfo(FakeAgenda::At(10));
        QSignalSpy added(assistent.GetInfos(), &CInfos::ItemAdded);
        Q_EMIT m_agenda->host.TablesUpdated({TableNumber::Student});
        QCOMPARE(added.size(), 0);
        Q_EMIT m_agenda->host.TablesUpdated({TableNumber::Info});
        QCOMPARE(added.size(), 1);
        QCOMPARE(assistent.GetInfos()->GetEntries().begin()->second, held);
        QVERIFY(held->IsVisibleForUser());
        m_agenda->Run(QString("UPDATE Info SET Deleted = '2024-10-07' WHERE Date = %1;")
                          .arg(CLiteAccessor::DateTimeToSql(FakeAgenda::At(9))));
        Q_EMIT m_agenda->host.TablesUpdated({TableNumber::Info});
        QVERIFY(!held->IsVisibleForUser());
    }

    void DownloadsTheAgendasOfTheStudents()
    {
        m_agenda->Run("UPDATE StudentClass SET ValidTo = '2024-11-06';");
        // The course view reads days far ahead, and the store's current date moves with them.
        m_agenda->data.currentDate = FakeAgenda::At(0, 0, 60);

        CHour hour(m_agenda->data.GetCourse(30, FakeAgenda::At(0)), FakeAgenda::At(9), nullptr);
        CPlanningAssistent assistent(&hour);
        QCOMPARE(m_agenda->data.downloadedStudents, (QList<QPair<int, int>>{{21, 30}, {22, 30}}));
    }

    void IsForTeachersWhoMayPlan()
    {
        CHour hour(m_agenda->data.GetCourse(30, FakeAgenda::At(0)), FakeAgenda::At(9), nullptr);
        m_agenda->data.schoolOptions = 1;
        QVERIFY(!hour.HasPlanningAssistent());
        QCOMPARE(CPlanningAssistent(&hour).GetInfos()->GetCount(), 0);
    }

private:
    void AddInfo(const COleDateTime& start)
    {
        CInfoRow row = FakeAgenda::MakeInfoRow(1, start);
        row.scheduleID = 300;
        QVERIFY(CInfoLite().WriteRow(row));
    }

    std::unique_ptr<StoreAgenda> m_agenda;
};

ZN_TEST(CPlanningAssistentTest)

#include "CPlanningAssistentTest.moc"
