#include "app/ui/CMainWindow.h"
#include "planner/RunningPlanner.h"
#include "support/TestMain.h"
#include "support/TimeZone.h"

#include <QDateTime>
#include <QTest>

class CalendarTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void initTestCase() { QVERIFY(m_planner.emplace().OpenWindow()); }
    void cleanupTestCase() { m_planner.reset(); }
    void cleanup() { m_planner->FailAtWarnings(); }

    // This test has to run first, while no date has been chosen yet.
    void TheShownDayStaysAtMidnight()
    {
        const QDate shown = m_planner->MainWindow().GetCurrentDate();
        m_planner->Run("calendar.today = new Date(calendar.today.getTime() + 36 * 3600 * 1000)");
        QCOMPARE(m_planner->MainWindow().GetCurrentDate(), shown);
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
        const QString days = R"((function texts(item) {
            return item.ofMonth !== undefined ? [item.text]
                : Array.from(item.children).reduce((found, child) => found.concat(texts(child)), []);
        })(calendar).join(' '))";
        QTRY_COMPARE(m_planner->Run(days).toString(),
            QString("26 27 28 29 30 31 1 2 3 4 5 6 7 8 9 10 11 12 13 14 15 16 17 18 19 20 21 22 23 24 25 26 27 28"
                    " 1 2 3 4 5 6 7 8"));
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

private:
    std::optional<RunningPlanner> m_planner;
};

ZN_TEST(CalendarTest)
#include "CalendarTest.moc"
