#include "model/agenda/CHour.h"
#include "model/config/CWeekConfiguration.h"
#include "model/info/CInfo.h"
#include "model/memory/CAgendaHost.h"
#include "model/people/CShowedUser.h"
#include "planner/RunningPlanner.h"
#include "store/database/CZadeveSqLiteDB.h"
#include "support/TestMain.h"

#include <QDateTime>
#include <QMouseEvent>
#include <QQuickItem>
#include <QQuickWindow>
#include <QSignalSpy>
#include <QTest>

using namespace Zadeve;

namespace {

bool Run(const QString& sql)
{
    return CZadeveSqLiteDB::GetCurrent()->Execute(sql);
}

int CountInfos()
{
    ZnSqLite::CSqLiteStatement count;
    CZadeveSqLiteDB::GetCurrent()->Prepare("SELECT count(*) FROM Info WHERE ChangedMode = 0;", count);
    return count.Step() ? count.GetInt(0) : -1;
}

QString ReadWeekConfiguration()
{
    ZnSqLite::CSqLiteStatement read;
    const int id = CZadeveData::GetCurrent()->GetWeekConfiguration()->GetPropertyID();
    CZadeveSqLiteDB::GetCurrent()->Prepare(QString("SELECT Value FROM UserProperty WHERE ID = %1;").arg(id), read);
    return read.Step() ? read.GetString(0) : QString();
}

// Changes what was downloaded, and waits until the screens show it.
void Download(RunningPlanner& planner, TableNumber table, const QString& sql)
{
    const QSignalSpy takeovers(&planner.Hub(), &CAppData::dataReplaced);
    QVERIFY(Run(sql));
    planner.Hub().AddUpdatedTables({table});
    QVERIFY(Screen::WaitFor([&] { return !takeovers.isEmpty(); }));
    planner.Settle();
}

// Qt Test's own clicks let the window draw a frame between the press and the release.
void ClickAtOnce(QQuickWindow* window, const QPointF& place)
{
    QMouseEvent press(QEvent::MouseButtonPress, place, Qt::LeftButton, Qt::LeftButton, {});
    QMouseEvent release(QEvent::MouseButtonRelease, place, Qt::LeftButton, {}, {});
    QCoreApplication::sendEvent(window, &press);
    QCoreApplication::sendEvent(window, &release);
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

    void EachViewStaysWhereItIsWhenARoomChanges()
    {
        RunningPlanner planner;
        planner.size = {1366, 420};
        QVERIFY(planner.Start());
        planner.ShowDate(RunningPlanner::Monday());
        planner.Run("globalProperty.scaleFactor = 1.5");
        const auto renameRooms = [&](const QString& name) {
            Download(planner, TableNumber::Room, QString("UPDATE Room SET Abbreviation = '%1';").arg(name));
        };
        const QString focus = "activeFocusItem.identity() + activeFocusItem.mapToItem(null, 0, 0)";
        for (const QString view : {"day", "recentInfos", "week", "courseView"}) {
            planner.Run(QString("mainWindowData.%1.checked = true").arg(view));
            planner.Settle();
            for (int row = 0; row < 5; ++row)
                planner.Press(Qt::Key_Down);
            planner.Settle();
            const QString before = planner.Run(focus).toString();
            renameRooms("Serre " + view);
            QCOMPARE(planner.Run(focus).toString(), before);
            QVERIFY2(planner.Shows("Serre " + view) || view == "recentInfos", qPrintable(view));
        }

        QQuickItem* const course = planner.Find("Wiskunde (2B)");
        QVERIFY(course);
        course->forceActiveFocus();
        renameRooms("Kelder");
        QCOMPARE(planner.Window()->activeFocusItem(), course);
    }

    void MessagesKeepTheKeysWhenADownloadTookTheFocusedInfo()
    {
        RunningPlanner planner;
        QVERIFY(planner.Start());
        planner.ShowDate(RunningPlanner::Monday());
        planner.Click("Overzicht");
        planner.Press(Qt::Key_Down);
        const CInfo* const info = planner.Run("activeFocusItem.info").value<CInfo*>();
        QVERIFY(info);
        QWindow other;
        other.show();
        other.requestActivate();
        QVERIFY(Screen::WaitFor([&] { return !planner.Window()->isActive(); }));
        Download(planner, TableNumber::Info,
            QString("DELETE FROM Info WHERE GlobalID = '%1';").arg(info->GetRow().globalID.ToCompactString()));
        for (const char* title : {"nieuws", "meer nieuws"})
            planner.Run(QString("announce('%1', '', CMessageBox.Ok, null)").arg(title));
        planner.Settle();
        planner.Window()->requestActivate();
        QVERIFY(Screen::WaitFor([&] { return planner.Window()->isActive(); }));
        for (int message = 0; message < 2; ++message)
            planner.Press(Qt::Key_Escape);
        QVERIFY(!planner.Shows("nieuws"));
    }

    void ALessonWhoseOnlyItemIsDeletedHoldsNothingUp()
    {
        RunningPlanner planner;
        QVERIFY(planner.Start());
        CHour* const lesson = planner.ShowLesson([](CHour& hour) { return hour.GetInfos().isEmpty(); });
        QVERIFY(lesson);
        planner.Click(planner.FindHour(lesson));
        for (const char* text : {"Nieuw", "Huistaak", "Kleur"})
            planner.Click(text);
        planner.Press(Qt::Key_Tab);
        planner.Press(Qt::Key_Space);
        for (const char* text : {"Nee, enkel voor deze cel", "Verwijderen", "Ja", "Ok"})
            planner.Click(text);
        QVERIFY(lesson->IsColorValid() && !lesson->HasNonDeletedChilds());
        QVERIFY(Run("UPDATE Room SET Abbreviation = 'Serre';") && !planner.Shows("Serre"));
        planner.Hub().AddUpdatedTables({TableNumber::Room});
        QVERIFY(Screen::WaitFor([&] { return planner.Shows("Serre"); }));
    }

    void TheBoxesBesideTheWeekFollowTheCategories()
    {
        RunningPlanner planner;
        QVERIFY(planner.Start());
        planner.Click("Week");
        Download(planner, TableNumber::InfoCategory,
            "INSERT INTO InfoCategory (ID, Name, Sequence) VALUES (99, 'Zelfstudie', 15);");
        QVERIFY(planner.Shows("Zelfstudie"));
        planner.Click("Toets");
        planner.Hub().SaveInBackground();
        QVERIFY2(ReadWeekConfiguration().startsWith("2;3 ;"), qPrintable(ReadWeekConfiguration()));

        QQuickItem* const box = planner.Window()->activeFocusItem();
        QCOMPARE(box->property("text").toString(), "Toets");
        Download(planner, TableNumber::InfoCategory, "UPDATE InfoCategory SET Name = 'Proefwerk' WHERE ID = 3;");
        QCOMPARE(planner.Window()->activeFocusItem(), box);
        QCOMPARE(box->property("text").toString(), "Proefwerk");
    }

    void AClickRightAfterATakeoverMeetsWhatTheUserSees()
    {
        RunningPlanner planner;
        QVERIFY(planner.Start());
        CHour* const lesson = planner.ShowLesson();
        QVERIFY(lesson);
        const QDateTime start = lesson->GetStart().GetQDateTime();
        planner.Click("Week");
        QQuickItem* const item = planner.FindHour(lesson);
        QVERIFY(item);
        const QPointF middle = item->mapToScene({item->width() / 2, item->height() / 2});
        const QSignalSpy takeovers(&planner.Hub(), &CAppData::dataReplaced);
        planner.Hub().AddUpdatedTables({TableNumber::Room});
        planner.Hub().GetDay(start.date());
        QCoreApplication::sendPostedEvents(&planner.Hub());
        QCOMPARE(takeovers.size(), 1);
        ClickAtOnce(planner.Window(), middle);
        QCOMPARE(planner.Run("customDialog.content.hour.start").toDateTime(), start);
    }

    void ATickMeetsItsInfoWhenAnotherArrives()
    {
        RunningPlanner planner;
        QVERIFY(planner.Start());
        CHour* const lesson = planner.ShowLesson([](CHour& hour) {
            CInfo* const info = hour.GetInfos().value(0);
            return info && !info->IsRead() && !info->HasHTML();
        });
        QVERIFY(lesson);
        CInfo* const info = lesson->GetInfos().first();
        planner.Click("Dag");
        // Another lesson of that day may have the same text.
        const QQuickItem* const row = planner.FindHour(lesson);
        const QQuickItem* text = planner.Find(info->GetText());
        for (int skipped = 1; text && !row->isAncestorOf(text); ++skipped)
            text = planner.Find(info->GetText(), skipped);
        QVERIFY(text);
        const QPointF tick = text->mapToScene({-10, 10});
        const QString columns =
            "CourseSchedule, ScheduleID, Date, EndDate, Category, CreatorType, Creator, ChangedMode";
        QVERIFY(Run(QString("INSERT INTO Info (GlobalID, Text, %1) SELECT '%2', 'Nieuw', %1 FROM Info"
                            " WHERE GlobalID = '%3';")
                        .arg(columns, CGuid::New().ToCompactString(), info->GetRow().globalID.ToCompactString())));
        planner.Hub().AddUpdatedTables({TableNumber::Info});
        ClickAtOnce(planner.Window(), tick);
        QVERIFY(planner.Shows("Nieuw"));
        QVERIFY(info->IsRead());
    }

    void AFailedTableIsAskedForAgain()
    {
        RunningPlanner planner;
        // The first request is that of the parents themselves, the second is for their eldest.
        QVERIFY(planner.school.Command("fail 500@8:2"));
        QVERIFY(planner.Start(RunningPlanner::Parents));
        QVERIFY(Screen::WaitFor([&] { return planner.Shows("Downloaden mislukte"); }));
        planner.Click("Ok");
        QVERIFY(planner.ShowLesson());
        QVERIFY(!planner.Shows("Geen recente infos"));
    }

    void CopyingGoesOnAfterADownload()
    {
        RunningPlanner planner;
        QVERIFY(planner.Start());
        CHour* const lesson = planner.ShowLesson([](CHour& hour) { return !hour.GetInfos().isEmpty(); });
        QVERIFY(lesson);
        const int before = CountInfos();
        planner.Click(planner.FindHour(lesson));
        const QSignalSpy updates(CAgendaHost::GetCurrent(), &CAgendaHost::TablesUpdated);
        planner.Click("Klasagenda");
        QVERIFY2(Screen::WaitFor([&] { return !updates.isEmpty(); }), "It downloads the agendas of the students");
        planner.Press(Qt::Key_Escape);
        planner.Click("Kopiëren naar andere lesuren");
        planner.Click(planner.FindHour(lesson));
        planner.Press(Qt::Key_Left, Qt::AltModifier);
        QVERIFY(planner.WaitUntilIdle());
        QVERIFY(planner.Shows("Klik op de lesuren waarnaar je wil kopiëren."));
        planner.Click("Bevestig");
        QCOMPARE(CountInfos(), before + 1);
    }
};

ZN_TEST(DownloadsTest)
#include "DownloadsTest.moc"
