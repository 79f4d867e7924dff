#include "model/agenda/CHour.h"
#include "model/people/CShowedUser.h"
#include "planner/RunningPlanner.h"
#include "store/database/CZadeveSqLiteDB.h"
#include "support/TestMain.h"

#include <QTest>

using namespace Zadeve;

namespace {

bool Run(const QString& sql)
{
    return CZadeveSqLiteDB::GetCurrent()->Execute(sql);
}

} // namespace

// Tests that what a download brings reaches the screen, and disturbs nobody.
class DownloadsTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void ParentsSeeANewTimetableWithTheNextDay()
    {
        RunningPlanner planner;
        QVERIFY(planner.Start(RunningPlanner::Parents));
        planner.Press(Qt::Key_Right, Qt::AltModifier);
        QVERIFY(planner.WaitUntilIdle());
        CHour* const lesson = planner.ShowLesson();
        QVERIFY(lesson);
        const QDate day = lesson->GetStart().GetDate();
        const QString child = planner.Hub().GetShowedUser()->GetName();
        QVERIFY(Run("UPDATE Room SET Abbreviation = 'Serre';") && !planner.Shows("Serre"));
        planner.Hub().AddUpdatedTables({TableNumber::Room});
        planner.ShowDate(day.addDays(1));
        planner.ShowDate(day);
        QVERIFY(planner.Shows("Serre"));
        QCOMPARE(planner.Hub().GetShowedUser()->GetName(), child);
    }
};

ZN_TEST(DownloadsTest)
#include "DownloadsTest.moc"
