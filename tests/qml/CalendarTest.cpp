#include "app/ui/CMainWindow.h"
#include "model/info/CInfo.h"
#include "planner/RunningPlanner.h"
#include "support/TestMain.h"
#include "support/TimeZone.h"

#include <QDateTime>
#include <QMouseEvent>
#include <QQuickWindow>
#include <QTest>

class CalendarTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void initTestCase() { QVERIFY(m_planner.emplace().OpenWindow()); }
    void cleanupTestCase() { m_planner.reset(); }
    void cleanup() { m_planner->FailAtWarnings(); }

    // The hours count from the midnight before the evening on which the planner was left open, a Friday.
    void TheShownDayGoesAlongWithToday_data()
    {
        QTest::addColumn<int>("chosenDay");
        QTest::addColumn<QList<int>>("hours");
        QTest::addColumn<int>("shownDay");
        QTest::newRow("past midnight") << 0 << QList<int>{24, 27} << 0;
        QTest::newRow("in the morning") << 0 << QList<int>{24, 27, 28} << 1;
        QTest::newRow("after a weekend") << 0 << QList<int>{25, 80} << 3;
        QTest::newRow("another day") << -1 << QList<int>{32} << -1;
        QTest::newRow("the next day, chosen before") << 1 << QList<int>{32, 56} << 2;
    }
    void TheShownDayGoesAlongWithToday()
    {
        QFETCH(int, chosenDay);
        QFETCH(QList<int>, hours);
        QFETCH(int, shownDay);
        LeaveOpenOnFriday();
        m_planner->Run(QString("calendar.moveDays(%1)").arg(chosenDay));
        for (const int hour : hours) {
            SetClock(hour);
            m_planner->Run("calendar.followClock()");
        }
        QCOMPARE(m_planner->MainWindow().GetCurrentDate(), friday.addDays(shownDay));
    }

    // Most laptops are closed with something on the screen.
    void TheShownDayWaitsForTheUser()
    {
        Zadeve::CInfo copied(Zadeve::CInfoOwner(*m_planner->Hub().GetShowedUser()));
        m_planner->Name("copied", &copied);
        LeaveOpenOnFriday();
        m_planner->Run("appData.copyInfo = copied; showMessage('Downloaden mislukte', '')");
        m_planner->Settle();
        SetClock(32);
        const QDate saturday = friday.addDays(1);
        QVERIFY(Screen::WaitFor([&] { return m_planner->Run("calendar.today").toDate() == saturday; }));
        m_planner->Press(Qt::Key_Escape);
        m_planner->Settle();
        QVERIFY2(m_planner->MainWindow().GetCurrentDate() == friday, "something is still being copied");
        m_planner->Run("mainWindowData.configuration.Trigger(); appData.copyInfo = null");
        m_planner->Settle();
        QVERIFY2(m_planner->MainWindow().GetCurrentDate() == friday, "a dialog is open");
        m_planner->Press(Qt::Key_Escape);
        m_planner->Settle();
        QCOMPARE(m_planner->MainWindow().GetCurrentDate(), saturday);
    }

    void Moves_data()
    {
        QTest::addColumn<QDate>("from");
        QTest::addColumn<QString>("move");
        QTest::addColumn<QDate>("to");
        QTest::newRow("day over a month's end") << QDate(2026, 2, 28) << "nextDay" << QDate(2026, 3, 1);
        QTest::newRow("day back over the new year") << QDate(2026, 1, 1) << "previousDay" << QDate(2025, 12, 31);
        QTest::newRow("day over the change to summer time") << QDate(2026, 3, 29) << "nextDay" << QDate(2026, 3, 30);
        QTest::newRow("week") << QDate(2026, 12, 28) << "nextWeek" << QDate(2027, 1, 4);
        QTest::newRow("week back") << QDate(2026, 3, 3) << "previousWeek" << QDate(2026, 2, 24);
        QTest::newRow("month into a shorter one") << QDate(2026, 1, 31) << "nextMonth" << QDate(2026, 2, 28);
        QTest::newRow("month back over the new year") << QDate(2026, 1, 15) << "previousMonth" << QDate(2025, 12, 15);
    }
    void Moves()
    {
        QFETCH(QDate, from);
        QFETCH(QString, move);
        QFETCH(QDate, to);
        m_planner->Run(QString("calendar.setDate(new Date(%1, %2, %3)); calendar.%4()")
                           .arg(from.year())
                           .arg(from.month() - 1)
                           .arg(from.day())
                           .arg(move));
        QCOMPARE(m_planner->MainWindow().GetCurrentDate(), to);
    }

    void ShowsTheWeeksOfAMonth()
    {
        m_planner->Run("calendar.setDate(new Date(2026, 1, 10))");
        QTRY_COMPARE(DaysDrawn(), february);
    }

    // The week of a Sunday began on the Monday before it; the school year ends on 31 July.
    void DependentDates_data()
    {
        QTest::addColumn<QDate>("date");
        QTest::addColumn<QDate>("monday");
        QTest::addColumn<QDate>("schoolYearEnd");
        QTest::newRow("sunday") << QDate(2026, 3, 15) << QDate(2026, 3, 9) << QDate(2026, 7, 31);
        QTest::newRow("monday") << QDate(2026, 3, 16) << QDate(2026, 3, 16) << QDate(2026, 7, 31);
        QTest::newRow("september") << QDate(2026, 9, 15) << QDate(2026, 9, 14) << QDate(2027, 7, 31);
    }
    void DependentDates()
    {
        QFETCH(QDate, date);
        QFETCH(QDate, monday);
        QFETCH(QDate, schoolYearEnd);
        m_planner->Run(QString("calendar.setDate(new Date(%1, %2, %3)); mainWindowData.week.checked = true;")
                           .arg(date.year())
                           .arg(date.month() - 1)
                           .arg(date.day()));
        QCOMPARE(m_planner->Run("agenda.week.item.firstDay").toDate(), monday);
        m_planner->Run("mainWindowData.courseView.checked = true;");
        QCOMPARE(m_planner->Run("agenda.courseView.item.lastDate").toDate(), schoolYearEnd);
    }

    void ReachesADayWithoutMidnight()
    {
        const TimeZone zone(TimeZone::SummerBeginsAtMidnight);
        const QDate friday(2027, 4, 30);
        m_planner->Run("Date.timeZoneUpdated(); calendar.setDate(new Date(2027, 3, 29)); calendar.nextDay();"
                       "mainWindowData.week.checked = true;");
        QCOMPARE(m_planner->MainWindow().GetCurrentDate(), friday);
        QCOMPARE(m_planner->Run("agenda.week.item.dayAt(4)").toDate(), friday);
    }

    // A small screen goes on to the chosen day, also when the month that was clicked is gone by then.
    void ADayIsOpenedFromAMonthThatSlidesOut()
    {
        m_planner->Window()->resize(400, 700);
        m_planner->Settle();
        m_planner->Run("closeWorkingMessage(); mainWindowData.calendar.checked = true;"
                       "calendar.setDate(new Date(2026, 1, 10))");
        QTRY_COMPARE(DaysDrawn(), february);
        const QPointF saturdayInMarch =
            m_planner->Run("calendar.mapToItem(null, 5.5 / 7 * calendar.width, calendar.height - 20)").toPointF();
        m_planner->Run("calendar.previousMonth()");
        // These come at once, before the month has moved.
        for (const QEvent::Type half : {QEvent::MouseButtonPress, QEvent::MouseButtonRelease}) {
            QMouseEvent event(half, saturdayInMarch, Qt::LeftButton, Qt::LeftButton, {});
            QCoreApplication::sendEvent(m_planner->Window(), &event);
        }
        QCOMPARE(m_planner->MainWindow().GetCurrentDate(), QDate(2026, 3, 7));
        m_planner->Settle();
        QVERIFY(m_planner->Run("mainWindowData.day.checked").toBool());
        m_planner->Window()->resize(m_planner->size);
        m_planner->Settle();
    }

private:
    const QDate friday{2026, 12, 4};
    const QString february = "26 27 28 29 30 31 1 2 3 4 5 6 7 8 9 10 11 12 13 14 15 16 17 18 19 20 21 22 23 24 25 26"
                             " 27 28 1 2 3 4 5 6 7 8";

    // While one month slides in and another one out, the days of both are drawn.
    QString DaysDrawn()
    {
        const QString days = R"((function texts(item) {
            return item.ofMonth !== undefined ? [item.text]
                : Array.from(item.children).reduce((found, child) => found.concat(texts(child)), []);
        })(calendar).join(' '))";
        return m_planner->Run(days).toString();
    }

    void SetClock(int hour) { m_planner->Run(QString("calendar.clock = () => new Date(2026, 11, 4, %1)").arg(hour)); }
    void LeaveOpenOnFriday()
    {
        SetClock(22);
        m_planner->Run("closeWorkingMessage(); calendar.followClock(); calendar.setDate(calendar.today)");
    }

    std::optional<RunningPlanner> m_planner;
};

ZN_TEST(CalendarTest)
#include "CalendarTest.moc"
