#include "model/memory/SchoolCalendar.h"
#include "support/TestMain.h"

#include <QDateTime>
#include <QTest>

class SchoolCalendarTest : public QObject
{
    Q_OBJECT
private Q_SLOTS:
    void SchoolYearStartsInTheWeekOf31August_data()
    {
        QTest::addColumn<QDate>("date");
        QTest::addColumn<int>("year");
        QTest::newRow("Sunday before") << QDate(2019, 8, 25) << 2018;
        QTest::newRow("first Monday") << QDate(2019, 8, 26) << 2019;
        QTest::newRow("summer") << QDate(2020, 7, 31) << 2019;
        QTest::newRow("September") << QDate(2020, 9, 1) << 2020;
        QTest::newRow("Monday 31 August") << QDate(2020, 8, 31) << 2020;
        QTest::newRow("January") << QDate(2021, 1, 1) << 2020;
        QTest::newRow("none") << QDate() << -1;
    }
    void SchoolYearStartsInTheWeekOf31August()
    {
        QFETCH(QDate, date);
        QTEST(Zadeve::SchoolYearOfDate(date), "year");
    }
};

ZN_TEST(SchoolCalendarTest)

#include "SchoolCalendarTest.moc"
