#include "model/base/CValidItemDate.h"
#include "support/TestMain.h"

#include <QDateTime>
#include <QTest>

using Zadeve::CValidItemDate;

namespace {

COleDateTime Day(int month, int day, int year = 2024)
{
    return COleDateTime(QDate(year, month, day));
}
COleDateTime At(int month, int day, int hour, int minute)
{
    return COleDateTime(2024, month, day, hour, minute, 0);
}

} // namespace

class CValidItemDateTest : public QObject
{
    Q_OBJECT
private Q_SLOTS:
    void BoundsTakeWholeDays()
    {
        const CValidItemDate range(At(9, 2, 14, 30), At(9, 3, 8, 0));
        QCOMPARE(range.GetValidFrom(), Day(9, 2));
        QCOMPARE(range.GetValidTo(), COleDateTime(2024, 9, 3, 23, 59, 59));
        QVERIFY(range.Contains(At(9, 3, 23, 59)));
        QVERIFY(!range.Contains(Day(9, 4)));
        QVERIFY(CValidItemDate(COleDateTime(), COleDateTime()) == CValidItemDate());
        QVERIFY(CValidItemDate().Contains(Day(1, 1)));
    }

    void RestrictAndExtend()
    {
        CValidItemDate range;
        range.Restrict(Day(9, 1), Day(9, 30));
        QVERIFY(range == CValidItemDate(Day(9, 1), Day(9, 30)));
        range.Restrict(Day(8, 1), {});
        QVERIFY(range == CValidItemDate(Day(9, 1), Day(9, 30)));
        range.Extend(Day(8, 1), {});
        QVERIFY(range == CValidItemDate(Day(8, 1), {}));

        CValidItemDate empty = CValidItemDate::MakeEmpty();
        QVERIFY(empty.IsEmpty());
        QCOMPARE(empty.GetValidTo().GetDate(), QDate::currentDate());
        empty.ExtendTo(Day(5, 5));
        QVERIFY(empty == CValidItemDate(Day(5, 5), Day(5, 5)));
    }

    void ExcludeRangeKeepsTheSideOfTheReference_data()
    {
        QTest::addColumn<QDate>("from");
        QTest::addColumn<QDate>("to");
        QTest::addColumn<QDate>("reference");
        QTest::addColumn<QDate>("leftFrom");
        QTest::addColumn<QDate>("leftTo");
        const QDate begin(2023, 9, 1);
        const QDate end(2024, 6, 30);
        QTest::newRow("after") << QDate(2024, 1, 1) << QDate(2024, 1, 31) << QDate(2024, 3, 10) << QDate(2024, 2, 1)
                               << end;
        QTest::newRow("before") << QDate(2024, 1, 1) << QDate(2024, 1, 31) << QDate(2023, 11, 10) << begin
                                << QDate(2023, 12, 31);
        QTest::newRow("apart") << QDate(2024, 7, 1) << QDate(2024, 7, 31) << QDate(2024, 3, 10) << begin << end;
    }
    void ExcludeRangeKeepsTheSideOfTheReference()
    {
        QFETCH(QDate, from);
        QFETCH(QDate, to);
        QFETCH(QDate, reference);
        QFETCH(QDate, leftFrom);
        QFETCH(QDate, leftTo);
        CValidItemDate range(Day(9, 1, 2023), Day(6, 30));
        range.ExcludeRange(CValidItemDate(COleDateTime(from), COleDateTime(to)), COleDateTime(reference));
        QCOMPARE(range.GetValidFrom().GetDate(), leftFrom);
        QCOMPARE(range.GetValidTo().GetDate(), leftTo);
    }

    void WindowsWiden()
    {
        CValidItemDate window;
        QVERIFY(!window.WidenFrom(Day(9, 1)));
        QVERIFY(window.WidenTo(Day(9, 30)));
        QVERIFY(!window.WidenTo(Day(9, 1)));
        QVERIFY(window.WidenTo({}));
        QVERIFY(window == CValidItemDate());
    }
};

ZN_TEST(CValidItemDateTest)

#include "CValidItemDateTest.moc"
