#include "base/time/COleDateTime.h"
#include "support/TestMain.h"

#include <QDateTime>
#include <QTest>

#include <limits>

class COleDateTimeTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void DayNumbers_data();
    void DayNumbers();
    void NullAndInvalid();
    void Milliseconds();
    void Order();
};

void COleDateTimeTest::DayNumbers_data()
{
    QTest::addColumn<double>("number");
    QTest::addColumn<QDateTime>("expected");
    QTest::newRow("zero") << 0.0 << QDateTime(QDate(1899, 12, 30), QTime(0, 0));
    QTest::newRow("quarter") << 45000.25 << QDateTime(QDate(2023, 3, 15), QTime(6, 0));
    QTest::newRow("rounds up to the next day") << 45000.9999999999 << QDateTime(QDate(2023, 3, 16), QTime(0, 0));
    QTest::newRow("before the first day") << -1.25 << QDateTime(QDate(1899, 12, 28), QTime(18, 0));
}

void COleDateTimeTest::DayNumbers()
{
    QFETCH(double, number);
    QFETCH(QDateTime, expected);
    const COleDateTime time(number);
    QCOMPARE(time.GetQDateTime(), expected);
    QVERIFY(qAbs(time.GetOleDate() - number) < 1e-8);
}

void COleDateTimeTest::NullAndInvalid()
{
    QCOMPARE(COleDateTime().GetStatus(), int(COleDateTime::Null));
    QCOMPARE(COleDateTime().GetOleDate(), 0.0);
    QCOMPARE(COleDateTime(2023, 2, 29, 0, 0, 0).GetStatus(), int(COleDateTime::Invalid));
    QCOMPARE(COleDateTime(std::numeric_limits<double>::quiet_NaN()).GetStatus(), int(COleDateTime::Invalid));
    QCOMPARE(COleDateTime(std::numeric_limits<double>::quiet_NaN()).GetOleDate(), 0.0);
    QVERIFY(COleDateTime(COleDateValue{5, COleDateTime::Null}).IsNull());
}

void COleDateTimeTest::Milliseconds()
{
    const COleDateTime time(QDateTime(QDate(2026, 12, 26), QTime(10, 0, 0, 5)));
    QCOMPARE(time.GetTimeMSecs(), std::int64_t(36000005));
    COleDateTime copy;
    copy.SetMSecs(time.GetMSecs());
    QVERIFY(copy == time);
    copy.SetDateMSecs(COleDateTime(2020, 1, 1, 0, 0, 0).GetDateMSecs());
    QCOMPARE(copy.GetQDateTime(), QDateTime(QDate(2020, 1, 1), QTime(10, 0, 0, 5)));
    std::uint64_t fileTime = 0;
    time.GetFileTime(&fileTime);
    QVERIFY(COleDateTime::FromFileTime(fileTime) == time);
    copy.SetTimeMSecs(0);
    QVERIFY(copy.IsNull());
}

void COleDateTimeTest::Order()
{
    const COleDateTime invalid(2023, 2, 29, 0, 0, 0);
    const COleDateTime null;
    const COleDateTime early(1900, 1, 1, 0, 0, 0);
    const COleDateTime late = early + CDateTimeSpan(1, 0, 0, 1);
    QVERIFY(invalid < null && null < early && early < late);
    QVERIFY(null <= COleDateTime() && !(null < COleDateTime()));
    QCOMPARE((late - early).GetTotalSeconds(), std::int64_t(86401));
}

ZN_TEST(COleDateTimeTest)
#include "COleDateTimeTest.moc"
