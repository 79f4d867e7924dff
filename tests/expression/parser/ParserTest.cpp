#include "../Evaluation.h"
#include "expression/functions/CExpressionBinaryFoos.h"
#include "expression/parser/DatePattern.h"
#include "support/TestMain.h"

#include <QDateTime>
#include <QTest>

class ParserTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void ReadNumbers_data();
    void ReadNumbers();
    void ReadDates_data();
    void ReadDates();
    void ReadDateByNumbers();
    void ReadLists();
    void ReadProgramVersion();
    void KnowOperatorsAndFunctions();
};

void ParserTest::ReadNumbers_data()
{
    QTest::addColumn<QString>("text");
    QTest::addColumn<char>("separator");
    QTest::addColumn<int>("type");
    QTest::addColumn<QString>("expected");
    const auto row = [](const char* text, char separator, ExpressionType type, const char* expected) {
        QTest::addRow("%s with '%c' as %d", text, separator, static_cast<int>(type))
            << text << separator << static_cast<int>(type) << expected;
    };
    row("1.5", '.', ExpressionType::None, "Double 1.5");
    row("1,5", ',', ExpressionType::None, "Double 1.5");
    row("1,5", ' ', ExpressionType::None, "Double 1.5");
    row("1.234.567,5", ' ', ExpressionType::None, "Double 1.23457e+06");
    row("1.234.567,5 > 1234567", '.', ExpressionType::None, "Bool 1");
    row("1.234 + 2,5", ' ', ExpressionType::None, "Double 1236.5");
    row("Max(1.5,2)", '.', ExpressionType::None, "Double 2");
    row("1.5", '.', ExpressionType::Long, "Long 1");
    row("10/4", '.', ExpressionType::Long, "Long 2");
    row("2e3", '.', ExpressionType::Long, "Long 2000");
    row("70000", '.', ExpressionType::Short, "Short 4464");
    row("3000000000", '.', ExpressionType::ULong, "ULong 3000000000");
    row("3/4", '.', ExpressionType::Double, "Double 0.75");
    row("12345678901", '.', ExpressionType::Double, "Double 1.23457e+10");
    row("5", '.', ExpressionType::Int64, "Long 5");
    row("12.5", '.', ExpressionType::Currency, "Currency 12.5000");
    row("3/4", '.', ExpressionType::Currency, "Currency .7500");
    row("1.5", '.', ExpressionType::Fraction, "Double 1.5");
    row("5", '.', ExpressionType::Fraction, "Fraction 5");
}

void ParserTest::ReadNumbers()
{
    QFETCH(QString, text);
    QFETCH(char, separator);
    QFETCH(int, type);
    CExpressionBasicParse parser;
    parser.SetDecimalSeparator(static_cast<ZnChar>(separator));
    parser.SetExpectedType(static_cast<ExpressionType>(type));
    const auto expression = parser.ParseSource(text, true);
    QVERIFY(expression);
    QTEST(Describe(*expression), "expected");
}

void ParserTest::ReadDates_data()
{
    QTest::addColumn<QString>("pattern");
    QTest::addColumn<QString>("text");
    QTest::addColumn<QDateTime>("expected");
    const auto row = [](const char* pattern, const char* text, const QDateTime& expected) {
        QTest::addRow("%s: %s", pattern, text) << pattern << text << expected;
    };
    const QDate date(2019, 3, 5);
    row("d-m-yyyy", "5-3-2019", QDateTime(date, QTime(0, 0)));
    row("d-m-yyyy", "15-03-2019", {});
    row("dd-mm-yyyy[ hh:nn]", "05-03-2019", QDateTime(date, QTime(0, 0)));
    row("dd-mm-yyyy[ hh:nn]", "05-03-2019 14:30", QDateTime(date, QTime(14, 30)));
    row("dd-mm-yyyy[ hh:nn]", "05-03-2019x", {});
    row("dd\\mm yyyy", "05m3 2019", QDateTime(date, QTime(0, 0)));
    row("dd-mm-yyyy", "31-02-2019", {});
}

void ParserTest::ReadDates()
{
    QFETCH(QString, pattern);
    QFETCH(QString, text);
    QFETCH(QDateTime, expected);
    const ZnChar* at = ToZnChars(text);
    QDateTime date;
    QCOMPARE(ParseDateTimeByPattern(&date, &at, ToZnChars(pattern)), expected.isValid());
    if (expected.isValid())
        QCOMPARE(date, expected);
}

void ParserTest::ReadDateByNumbers()
{
    QDateTime date;
    const ZnChar* at = u"15/3/2019 8.05";
    QVERIFY(ParseDateTimeNumbers(&date, &at, u"d-m-y h:n:s"));
    QCOMPARE(date, QDateTime(QDate(2019, 3, 15), QTime(8, 5)));
    QVERIFY(!*at);
    at = u"31-2-2019";
    QVERIFY(!ParseDateTimeNumbers(&date, &at, u"dmy"));
}

void ParserTest::ReadLists()
{
    const QCString list = " (1, -2, 3) x";
    const ZnChar* position = list.GetWideBuffer();
    int numbers[2] = {};
    QCOMPARE(CExpressionBasicParse::ParseIntList(&position, numbers, 2), 2);
    QCOMPARE(numbers[1], -2);
    QCOMPARE(QCString(position), QCString(" x"));

    const QCString arguments = "(a,f(b,c))";
    position = arguments.GetWideBuffer();
    QCString texts[2];
    QCOMPARE(CExpressionBasicParse::SplitArguments(&position, texts, 2), 2);
    QCOMPARE(texts[0] + '|' + texts[1], QString("a|fbc"));
    position = arguments.GetWideBuffer() + 1;
    QCOMPARE(CExpressionBasicParse::SplitArguments(&position, texts, 2), 0);
}

void ParserTest::ReadProgramVersion()
{
    const QString version = Describe(*Parse("ModuleVersion()"));
    QVERIFY(version.startsWith("String ") && version.contains('.'));
    CExpressionReadParse parser;
    QCOMPARE(Describe(*parser.ParseSource("ModuleVersion", true)), version);
    QCOMPARE(Describe(*parser.ParseSource("&ModuleVersion;", true)), version);
    QCOMPARE(Describe(*parser.ParseSource("ModuleVersion(\"/bin/none\")", true)), QString("String -"));
}

void ParserTest::KnowOperatorsAndFunctions()
{
    QVERIFY(!CExpressionBinaryFoos::GetBuiltins().CreateCall("ceil"));
    QCOMPARE(QCString(GetOperatorEntry(AssignmentCode::Set).text), QCString("="));
    QCOMPARE(QCString(GetOperatorEntry(AssignmentCode::BitOr).text), QCString("|="));
}

ZN_TEST(ParserTest)
#include "ParserTest.moc"
