#include "base/strings/QCString.h"
#include "support/TestMain.h"

#include <QTest>

class QCStringTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void Formats_data();
    void Formats();
    void FillsPlaceMarkers();
    void KeepsNullApartFromEmpty();
};

void QCStringTest::Formats_data()
{
    QTest::addColumn<QCString>("text");
    QTest::addColumn<QString>("expected");

    const auto row = [](const char* name, const QCString& text, const char* expected) {
        QTest::newRow(name) << text << QString(expected);
    };
    QCString s;
    row("plus", s.Format(u"%+d %+d %+d", 5, 0, -5), "+5 0 -5");
    row("converted", s.Format(u"%s%s", QLatin1String("first "), QLatin1String("second")), "first second");
    row("width", s.Format(u"%5d|%-5d|%05d", 42, 42, 42), "   42|42   |00042");
    row("colour", s.FormatA("#%06x", 0xFF00), "#00ff00");
    row("short", s.Format(u"%hd %hu", 0x12345, -1), "9029 65535");
    row("64 bits", s.Format(u"%I64d %lld %i64", Q_INT64_C(9000000000), Q_INT64_C(-1), 7), "9000000000 -1 764");
    row("upper", s.Format(u"%X %06X", 255, 0xABCD), "FF 00ABCD");
    row("texts", s.Format(u"%s %S %5s", u"wide", "narrow", QString("q")), "wide narrow     q");
    row("precision unused", s.Format(u"%.2f %10g", 1.5, 2.5), "1.500000 2.5");
    row("char", s.Format(u"%c%%", 0x41), "A%");
    row("unknown", s.Format(u"%q%*d abc%", 1), "d abc");
    row("missing value", s.Format(u"[%d][%s]"), "[][]");
}

void QCStringTest::Formats()
{
    QFETCH(QCString, text);
    QFETCH(QString, expected);
    QCOMPARE(QString(text), expected);
}

void QCStringTest::FillsPlaceMarkers()
{
    QCString text;
    QCOMPARE(QString(text.FormatArgs("%2.%1.info", {"name", "100%3"})), QString("100%3.name.info"));
    QCOMPARE(QString(text.FormatArgs("50% of %7", {"all", "unused"})), QString("50% of all"));
    QCOMPARE(QString(text.FormatArgs("%1 %2", {"one"})), QString("one %2"));
}

void QCStringTest::KeepsNullApartFromEmpty()
{
    QVERIFY(QCString().isNull());
    QVERIFY(QCString(static_cast<const ZnChar*>(nullptr)).isNull());
    QVERIFY(!QCString(u"").isNull());
    QVERIFY(QCString("abc") == u"abc");
    QVERIFY(QCString("abc") != u"ab");
}

ZN_TEST(QCStringTest)
#include "QCStringTest.moc"
