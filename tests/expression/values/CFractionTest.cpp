#include "expression/values/CFraction.h"
#include "support/TestMain.h"

#include <QTest>

#include <limits>

class CFractionTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void Parse_data();
    void Parse();
    void Calculate();
    void StayWithinBounds();
    void Compare();
};

void CFractionTest::Parse_data()
{
    QTest::addColumn<QString>("text");
    QTest::addColumn<QString>("plain");
    QTest::addColumn<QString>("mixed");
    QTest::addColumn<int>("taken");
    QTest::newRow("fraction") << "6/4"
                              << "6/4"
                              << "1 2/4" << 3;
    QTest::newRow("mixed") << "1 1/2"
                           << "3/2"
                           << "1 1/2" << 5;
    QTest::newRow("mixed below zero") << "-3 1/2"
                                      << "-7/2"
                                      << "-3 1/2" << 6;
    QTest::newRow("whole") << "4"
                           << "4"
                           << "4" << 1;
    QTest::newRow("whole with rest") << "4/2"
                                     << "4/2"
                                     << "2" << 3;
    QTest::newRow("two numbers") << "3 4"
                                 << "7"
                                 << "7" << 3;
    QTest::newRow("sign below the line") << "1/-2"
                                         << "-1/2"
                                         << "-1/2" << 4;
    QTest::newRow("largest denominator") << "1/4294967295"
                                         << "1/4294967295"
                                         << "1/4294967295" << 12;
    QTest::newRow("no denominator") << "3/"
                                    << ""
                                    << "" << 2;
    QTest::newRow("something else follows") << "3 x"
                                            << "9/8"
                                            << "1 1/8" << 0;
    QTest::newRow("no number") << "abc"
                               << ""
                               << "" << 0;
}

void CFractionTest::Parse()
{
    QFETCH(QString, text);
    CFraction fraction(9, 8);
    const ZnChar* const start = ToZnChars(text);
    QTEST(static_cast<int>(fraction.Parse(start) - start), "taken");
    QTEST(QString(fraction.ToText()), "plain");
    QTEST(QString(fraction.ToMixedText()), "mixed");
}

void CFractionTest::Calculate()
{
    const CFraction half(1, 2);
    QCOMPARE(half + CFraction(1, 3), CFraction(5, 6));
    QCOMPARE((half + CFraction(1, 4)).GetDenominator(), 4u);
    QCOMPARE(half - CFraction(), half);
    QCOMPARE(CFraction() - half, CFraction(-1, 2));
    QCOMPARE(CFraction(3) / CFraction(-2), CFraction(-3, 2));
    QVERIFY((half * CFraction()).IsNull());
    CFraction reduced(-6, 4);
    reduced.Reduce();
    QCOMPARE(reduced.ToText(), QCString("-3/2"));

    CFraction counted(1, 2);
    QCOMPARE(counted++, CFraction(1, 2));
    QCOMPARE((counted--).ToDecimalText(), QCString("1.500000"));
    QCOMPARE(counted, CFraction(1, 2));
}

// Terms that don't fit are reduced, then rounded; a whole part that doesn't fit is lost.
void CFractionTest::StayWithinBounds()
{
    CFraction sum;
    double expected = 0;
    for (const unsigned denominator : {101u, 103u, 107u, 109u, 113u, 127u, 131u, 137u}) {
        sum += CFraction(99, denominator);
        expected += 99.0 / denominator;
    }
    QVERIFY(std::abs(sum.ToDouble() - expected) < 1e-9);

    const CFraction million(1000000, 3);
    QCOMPARE(million * CFraction(9, 1000000), CFraction(3));
    QVERIFY((million * million).IsNull());
    QCOMPARE(CFraction(1, 100000) * CFraction(1, 50000), CFraction(1, std::numeric_limits<unsigned>::max()));
    QCOMPARE(-CFraction(std::numeric_limits<int>::min(), 3) + CFraction(), CFraction(1431655765, 2) * CFraction(1));
}

void CFractionTest::Compare()
{
    QCOMPARE(CFraction(1, 2), CFraction(2, 4));
    QVERIFY(CFraction(-1, 2) < CFraction(1, 3));
    QVERIFY(CFraction(1, 4294967295u) < CFraction(2147483647, 4294967295u));
    QVERIFY(CFraction() == CFraction(0, 0) && CFraction() != CFraction(0));
    QVERIFY(!(CFraction() < CFraction(1)) && !(CFraction(1) < CFraction()));
}

ZN_TEST(CFractionTest)
#include "CFractionTest.moc"
