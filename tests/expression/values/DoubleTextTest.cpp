#include "expression/values/DoubleText.h"
#include "support/TestMain.h"

#include <QTest>

class DoubleTextTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void Parse_data();
    void Parse();
    void Format();
};

void DoubleTextTest::Parse_data()
{
    QTest::addColumn<QString>("text");
    QTest::addColumn<int>("marks");
    QTest::addColumn<double>("value");
    QTest::addColumn<QString>("rest");
    const auto row = [](const char* text, NumberMarks marks, double value, const char* rest) {
        QTest::addRow("%s in mode %d", text, static_cast<int>(marks))
            << text << static_cast<int>(marks) << value << rest;
    };
    row("1.234,5", NumberMarks::FromText, 1234.5, "");
    row("1,234.5", NumberMarks::FromText, 1234.5, "");
    row("1,5", NumberMarks::FromText, 1.5, "");
    row("1.234.567", NumberMarks::FromText, 1.234, ".567");
    row("1.234 + 2,5", NumberMarks::FromText, 1234, " + 2,5");
    row("  -2,5e2x", NumberMarks::FromText, -250, "x");
    row("1,5", NumberMarks::Point, 1, ",5");
    row("1.5", NumberMarks::Comma, 1, ".5");
    row("0.3", NumberMarks::Point, 0.3, "");
    row("1e", NumberMarks::Point, 1, "");
    row("12345678901", NumberMarks::Point, 12345678901.0, "");
    row("x", NumberMarks::Point, 0, "x");
}

void DoubleTextTest::Parse()
{
    QFETCH(QString, text);
    QFETCH(int, marks);
    const ZnChar* end = nullptr;
    QTEST(ParseDoubleWithMode(ToZnChars(text), &end, static_cast<NumberMarks>(marks)), "value");
    QTEST(QString(QCString(end)), "rest");

    int index = 0;
    QTEST(ParseDoubleQString(text, &index, u"?.,"[marks]), "value");
    QTEST(text.mid(index), "rest");
}

void DoubleTextTest::Format()
{
    QCOMPARE(FormatDoubleToQCString(3.14159, 2, ZeroTrimming::Keep), QCString("3.14"));
    QCOMPARE(FormatDoubleToQCString(2.5, -1, ZeroTrimming::Keep), QCString("2.500000"));
    QCOMPARE(FormatDoubleToQCString(3, -1, ZeroTrimming::Zeros), QCString("3."));
    QCOMPARE(FormatDoubleToQCString(3, -1, ZeroTrimming::ZerosAndMark), QCString("3"));
    QCOMPARE(FormatDoubleToQCString(120, 0, ZeroTrimming::ZerosAndMark), QCString("120"));
    QCOMPARE(FormatDoubleWithChar(',', 2.5, 1, ZeroTrimming::Keep), QCString("2,5"));
    ZnChar buffer[4];
    QCOMPARE(FormatDoubleWithPoint(buffer, 4, 2.5, -1, ZeroTrimming::ZerosAndMark), 3);
    QCOMPARE(QCString(buffer), QCString("2.5"));
    QCOMPARE(FormatDoubleWithPoint(buffer, 4, 12.5, 1, ZeroTrimming::Keep), -1);
    QCOMPARE(QCString(buffer), QCString(""));

    CSafeStringBuilder numbers;
    numbers.AppendUInt(4000000000u);
    numbers.AppendDecimalShort(std::int16_t(0xFFFF));
    numbers.AppendDecimalUShort(0xFFFF);
    QCOMPARE(numbers.GetQCString(), QCString("4000000000-165535"));
}

ZN_TEST(DoubleTextTest)
#include "DoubleTextTest.moc"
