#include "base/time/CCurrency.h"
#include "support/LocaleScope.h"
#include "support/TestMain.h"

#include <QLocale>
#include <QTest>

class CCurrencyTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void Texts_data();
    void Texts();
    void Rounding_data();
    void Rounding();
    void RoundingToSteps();
    void Null();
    void Parsing_data();
    void Parsing();
};

namespace {

CNumberFormat Spec(int decimals, int flags, const char* group, const char* point)
{
    CNumberFormat format;
    format.decimals = decimals;
    format.flags = flags;
    format.groupSeparator = group;
    format.decimalPoint = point;
    return format;
}

} // namespace

void CCurrencyTest::Texts_data()
{
    QTest::addColumn<QString>("result");
    QTest::addColumn<QString>("expected");
    const auto row = [](const char* name, const QString& result, const char16_t* expected) {
        QTest::newRow(name) << result << QString::fromUtf16(expected);
    };
    row("nothing", CCurrency(0).ToText(), u"0");
    row("one", CCurrency(10000).ToText(), u"1.0000");
    row("no 0 before the point", CCurrency(123).ToText(), u".0123");
    row("negative", CCurrency(-5).ToText(), u"-.0005");
    row("negative, larger", CCurrency(-150000).ToText(), u"-15.0000");

    const CCurrency amount(12345678);
    row("grouped and trimmed", amount.FormatWithSpec(Spec(2, 3, ".", ",")), u"1.234,57");
    row("trimmed", CCurrency(12342340).FormatWithSpec(Spec(4, 1, ".", ",")), u"1234,234");
    row("plain separators", CCurrency(-12345678).FormatWithSpec(Spec(2, 2, "", "")), u"-1,234.57");
    row("whole", amount.FormatWithSpec(Spec(0, 0, "", "")), u"1235");
    row("more decimals than it has", amount.FormatWithSpec(Spec(6, 0, "", "")), u"1234.567800");
    row("below one", CCurrency(500).FormatWithSpec(Spec(-1, 1, "", "")), u"0.05");

    {
        const LocaleScope dutch(QLocale("nl_NL"));
        row("Dutch", CCurrency(12345000).Format(), u"€ 1.234,50");
        row("Dutch, negative", CCurrency(-9999999950).Format(), u"€ -1.000.000,00");
        row("step", amount.Format(u"0.05"), u"1.234,55");
    }
    {
        const LocaleScope french(QLocale("fr_FR"));
        row("French", CCurrency(-12345000).Format(), u"-1\u202F234,50 €");
    }
    ZnChar plain[22];
    CCurrency(-5).ToPlainText(plain, std::end(plain));
    row("plain", QCString(plain), u"-.0005");
    CurrencyFormat format;
    format.decimals = 0;
    format.grouping = 32;
    format.groupSeparator = ',';
    format.symbol = "Rs";
    format.negativeOrder = 14;
    row("own format", CCurrency(-12345678 * 10000LL).FormatCurrency(format), u"(Rs 1,23,45,678)");
    row("no number", FormatCurrencyText(QStringLiteral("1e5"), &format), u"1e5");
}

void CCurrencyTest::Texts()
{
    QFETCH(QString, result);
    QFETCH(QString, expected);
    QCOMPARE(result, expected);
}

void CCurrencyTest::Rounding_data()
{
    QTest::addColumn<qint64>("value");
    QTest::addColumn<int>("decimals");
    QTest::addColumn<qint64>("up");
    QTest::addColumn<qint64>("truncated");
    QTest::addColumn<qint64>("rounded");
    const auto row = [](qint64 value, int decimals, qint64 up, qint64 truncated, qint64 rounded) {
        QTest::addRow("%lld to %d", value, decimals) << value << decimals << up << truncated << rounded;
    };
    row(12345, 2, 12400, 12300, 12300);
    row(-12345, 2, -12300, -12300, -12300);
    row(15000, 0, 20000, 10000, 20000);
    row(-15000, 0, -10000, -10000, -20000);
    row(-14000, 9, -10000, -10000, -10000);
    row(12345, 4, 12345, 12345, 12345);
    row(CCurrency::Null - 1, 0, CCurrency::Null - 5807, CCurrency::Null - 5807, CCurrency::Null - 5807);
}

void CCurrencyTest::Rounding()
{
    QFETCH(qint64, value);
    QFETCH(int, decimals);
    QTEST(qint64(CCurrency(value).GetRoundedUp(decimals).GetValue()), "up");
    QTEST(qint64(CCurrency(value).GetTruncated(decimals).GetValue()), "truncated");
    QTEST(qint64(CCurrency(value).GetRounded(decimals).GetValue()), "rounded");
}

void CCurrencyTest::RoundingToSteps()
{
    QCOMPARE(CCurrency(10000).GetRoundedUpTo(0.57).GetValue(), std::int64_t(11400));
    QCOMPARE(CCurrency(-12500).GetRoundedTo(0.5).GetValue(), std::int64_t(-15000));
    QCOMPARE(CCurrency(-12500).GetTruncatedTo(0.5).GetValue(), std::int64_t(-10000));
    QCOMPARE(CCurrency(-12500).GetFlooredTo(0.5).GetValue(), std::int64_t(-15000));
    QCOMPARE(CCurrency(12345).GetRoundedTo(0.00001).GetValue(), std::int64_t(12345));
    CCurrency amount(-15000);
    amount.FloorUnits();
    QCOMPARE(amount.GetValue(), std::int64_t(-20000));
    QCOMPARE(CCurrency(12300).GetDecimals(), 2);
    QCOMPARE(CCurrency(10000).GetDecimals(), 0);
}

void CCurrencyTest::Null()
{
    const CCurrency null(CCurrency::Null);
    QVERIFY(null.GetRoundedUp(0).IsNull() && null.GetRoundedTo(0.5).IsNull());
    QVERIFY(null.ToText().isEmpty() && null.Format().isEmpty() && null.Format(u"0.05").isEmpty());
    QVERIFY(null.FormatWithSpec({}).isEmpty() && null.FormatCurrency({}).isEmpty());
    QCOMPARE(null.GetDecimals(), 0);
}

void CCurrencyTest::Parsing_data()
{
    QTest::addColumn<QString>("text");
    QTest::addColumn<char>("point");
    QTest::addColumn<char>("group");
    QTest::addColumn<qint64>("expected");
    QTest::addColumn<int>("end");
    QTest::newRow("grouped") << " -1,234.56x" << '.' << ',' << qint64(-12345600) << 10;
    QTest::newRow("either point") << "1,5" << '\0' << '\0' << qint64(15000) << 3;
    QTest::newRow("extra decimals are cut") << "1.23456" << '\0' << '\0' << qint64(12345) << 7;
    QTest::newRow("no groups") << "1.234,5" << ',' << '\0' << qint64(10000) << 1;
    QTest::newRow("no digits") << "x" << '.' << ',' << qint64(0) << 0;
}

void CCurrencyTest::Parsing()
{
    QFETCH(QString, text);
    QFETCH(char, point);
    QFETCH(char, group);
    const ZnChar* begin = ToZnChars(text);
    const ZnChar* end = nullptr;
    const CCurrency amount = ParseCurrencyTextWith(begin, static_cast<ZnChar>(point), static_cast<ZnChar>(group), &end);
    QTEST(qint64(amount.GetValue()), "expected");
    QTEST(static_cast<int>(end - begin), "end");
}

ZN_TEST(CCurrencyTest)
#include "CCurrencyTest.moc"
