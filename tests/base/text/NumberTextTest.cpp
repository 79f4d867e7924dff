#include "base/text/CLanguageLocale.h"
#include "base/text/NumberText.h"
#include "base/text/NumberWords.h"
#include "base/time/CCurrency.h"
#include "support/LocaleScope.h"
#include "support/TestMain.h"

#include <QLocale>
#include <QTest>

#include <clocale>
#include <limits>

class NumberTextTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void Formats_data();
    void Formats();
    void PlainLocale();
    void ShortForm();
    void Integers();
    void Clamping();
    void Reals();
    void Words_data();
    void Words();
    void Languages();
    void Separators();
    void DayNames();
};

void NumberTextTest::Formats_data()
{
    const LocaleScope dutch(QLocale("nl_NL"));
    constexpr int grouped = CNumberFormat::Group | CNumberFormat::FromCrt;
    constexpr int trimmed = CNumberFormat::TrimZeros | CNumberFormat::Group | CNumberFormat::FromNowhere;
    QTest::addColumn<QString>("result");
    QTest::addColumn<QString>("expected");
    const auto row = [](const char* name, const QString& result, const char* expected) {
        QTest::newRow(name) << result << expected;
    };
    row("grouped", FormatDoubleFixed(1234567.5, 2, grouped), "1.234.567,50");
    row("trimmed", FormatDoubleFixed(1234567.5, 2, grouped | CNumberFormat::TrimZeros), "1.234.567,5");
    row("negative", FormatDoubleFixed(-123.4, 1, grouped), "-123,4");
    row("negative and grouped", FormatDoubleFixed(-123456.4, 1, grouped), "-123.456,4");
    row("without decimals", FormatDoubleFixed(1234567, 0, grouped), "1234567");
    row("whole", FormatDoubleFixed(2, 2, trimmed), "2");
    row("hundred", FormatDoubleFixed(100, 0, trimmed), "100");
    row("C, nothing for 0", FormatNumberSpec(u"C0Z10.2", 0), "");
    row("C, zeros kept", FormatNumberSpec(u"C010.2", 3), "3,00");
    row("C, zeros trimmed", FormatNumberSpec(u"C10.2", 3.5), "3,5");
    row("C, cut short", FormatNumberSpec(u"C10", 3.5), "4");
    row("E", FormatNumberSpec(u"E", 2.5), "twee euro vijftig cent");
    row("T", FormatNumberSpec(u"T1,12", 2.5), "deux et cinq dixième");
    row("step", FormatNumberSpec(u"0.05", 1.23), "1,25");
    row("step of more decimals", FormatNumberSpec(u"0.25", 1.3), "1,25");
    row("step, zeros trimmed", FormatNumberSpec(u"-0.5", 2), "2");
    row("large step", FormatNumberSpec(u"25", 40), "50");
    row("no step", FormatNumberSpec(u"0", 1.4), "1");
    row("rubbish", FormatNumberSpec(u"0.05x", 1.23), "1");
}

void NumberTextTest::Formats()
{
    QFETCH(QString, result);
    QFETCH(QString, expected);
    QCOMPARE(result, expected);
}

void NumberTextTest::PlainLocale()
{
    const LocaleScope plain(QLocale::c());
    QCOMPARE(FormatDoubleFixed(1234.5, 1, CNumberFormat::Group | CNumberFormat::FromQt), QCString("1234.5"));
    QCOMPARE(FormatDoubleFixed(1e100, 2, 0).size(), 63);
}

void NumberTextTest::ShortForm()
{
    ZnChar buffer[8] = u"before";
    QCOMPARE(FormatDouble(buffer, 4, 1.25, 3), ERANGE);
    QCOMPARE(QCString(buffer), QCString("before"));
    QCOMPARE(FormatDouble(buffer, 5, 1.25, 3), 0);
    QCOMPARE(QCString(buffer), QCString("1.25"));
    QCOMPARE(IntToString(-5, 10) + ' ' + IntToString(-1, 16), QStringLiteral("-5 ffffffff"));
}

void NumberTextTest::Integers()
{
    const ZnChar* text = u"  -7fz";
    const ZnChar* end = nullptr;
    QCOMPARE(ParseInt(text, &end, 16), -127);
    QCOMPARE(end, text + 5);
    QCOMPARE(ParseInt(text), -7);
    QCOMPARE(ParseInt(nullptr, &end), std::numeric_limits<int>::min());
    QCOMPARE(end, text + 5);
    QCOMPARE(ParseIntA("4294967297"), 1);

    const QString samples[] = {QStringLiteral("0x1A"), QStringLiteral("12z"), QStringLiteral("z"),
        QStringLiteral("99999999999")};
    const int radixes[] = {0, 10, 10, 10};
    const int values[] = {26, 12, 0, 0};
    const int ends[] = {4, 2, 0, 0};
    for (int i = 0; i < 4; ++i) {
        const QChar* cursor = nullptr;
        QCOMPARE(ParseLongQString(samples[i], &cursor, radixes[i]), values[i]);
        QCOMPARE(static_cast<int>(cursor - samples[i].constData()), ends[i]);
    }
    QCOMPARE(ParseRadixOf(QStringLiteral("ffg"), 16), 255);
    QCOMPARE(ParseRadixOf(QStringLiteral("12:"), 10), 12);
}

void NumberTextTest::Clamping()
{
    QCOMPARE(WideToLong(u"99999999999999999999"), std::numeric_limits<int>::max());
    QCOMPARE(WideToLong(u" -99999999999x"), std::numeric_limits<int>::min());
    QCOMPARE(WideToULong(u"4294967296"), 4294967295u);
    QCOMPARE(WideToULong(u"-1"), 4294967295u);
    QCOMPARE(WideToLong(u"0x1F", nullptr, 0), 31);
    const ZnChar* text = u" +x";
    const ZnChar* end = nullptr;
    QCOMPARE(WideToLong(text, &end), 0);
    QCOMPARE(end, text);
}

void NumberTextTest::Reals()
{
    const LocaleScope dutch(QLocale("nl_NL"));
    QCOMPARE(ParseDoubleText(u"1.234,5"), 1234.5);
    QCOMPARE(ParseDoubleText(u"1234.5"), 1234.5);
    QCOMPARE(ParseDoubleText(u"1,5x"), 0.0);
    QCOMPARE(ParseDoubleC(u"1.5"), 1.5);
    const ZnChar* text = u" -2.5e1,7";
    const ZnChar* end = nullptr;
    QCOMPARE(WideToDouble(text, &end), -25.0);
    QCOMPARE(end, text + 7);
}

void NumberTextTest::Words_data()
{
    constexpr int dutch = 19;
    constexpr int french = 12;
    QTest::addColumn<QString>("result");
    QTest::addColumn<QString>("expected");
    const auto row = [](const QString& result, const char16_t* expected) {
        const QString text = QString::fromUtf16(expected);
        QTest::newRow(text.toUtf8()) << result << text;
    };
    row(NumberToWords(0, dutch), u"nul");
    row(NumberToWords(21, dutch), u"éénentwintig");
    row(NumberToWords(123, dutch), u"honderd drieëntwintig");
    row(NumberToWords(1100, dutch), u"duizend honderd");
    row(NumberToWords(200000, dutch), u"tweehonderd duizend");
    row(NumberToWords(1001000, dutch), u"één miljoen duizend");
    row(NumberToWords(-2000000000, dutch), u"min twee miljard");
    row(NumberToWords(0, french), u"zéro");
    row(NumberToWords(71, french), u"soixante onze");
    row(NumberToWords(99, french), u"quatre-vingts dix-neuf");
    row(NumberToWords(100, french), u"cent");
    row(NumberToWords(200, french), u"deux cents");
    row(NumberToWords(1221, french), u"mille deux cent vingt et un");
    row(NumberToOrdinal(8, dutch), u"achtste");
    row(NumberToOrdinal(31, dutch), u"éénendertigste");
    row(NumberToOrdinal(100, dutch), u"honderdste");
    row(NumberToOrdinal(101, dutch), u"NumberToOrdinal: Not Yes Supported");
    row(NumberToOrdinal(1, french), u"premier");
    row(NumberToOrdinal(std::numeric_limits<int>::min(), dutch), u"");
    row(NumberToOrdinal(25, french), u"vingt-cinquième");
    row(NumberToOrdinal(80, french), u"quatre-vingtième");
    row(AmountToWords(2, dutch), u"twee euro");
    row(AmountToWords(2.999, dutch), u"drie euro");
    row(AmountToWords(-0.5, dutch), u"min nul euro vijftig cent");
    row(DecimalToWords(2.5, 0, dutch), u"drie");
    row(DecimalToWords(2.04, 1, dutch), u"twee");
    row(DecimalToWords(2.5, 1, dutch), u"twee en vijf tienden");
    row(DecimalToWords(0.99999999, 3, dutch), u"één");
    row(DecimalToWords(1.00000001, 12, QLocale("fr_BE")), u"un et un cent millionième");
}

void NumberTextTest::Words()
{
    QFETCH(QString, result);
    QFETCH(QString, expected);
    QCOMPARE(result, expected);
}

void NumberTextTest::Languages()
{
    CLanguageLocale locale;
    QVERIFY(locale.SetFromLcid(1043));
    QCOMPARE(locale.GetLocale(), QLocale("nl_NL"));
    QVERIFY(!locale.SetFromLcid(1036));
    QCOMPARE(locale.country, int(QLocale::Netherlands));

    const struct
    {
        const ZnChar* text;
        int language;
        int country;
        int end;
    } samples[] = {
        {u" 0x0813;", QLocale::Dutch, QLocale::Belgium, 7},
        {u"0x040C", QLocale::Dutch, QLocale::Belgium, 2},
        {u"United States", -1, QLocale::UnitedStates, 13},
        {u"French Belgium x", QLocale::French, QLocale::Belgium, 14},
        {u"french", -1, -1, 0},
    };
    for (const auto& sample : samples) {
        QCOMPARE(static_cast<int>(locale.ParseLanguage(sample.text) - sample.text), sample.end);
        QCOMPARE(locale.language, sample.language);
        QCOMPARE(locale.country, sample.country);
    }
    QVERIFY(!locale.ParseLanguage(u"  "));
}

void NumberTextTest::Separators()
{
    const LocaleScope french(QLocale("fr_FR"));
    CNumberSeparators separators;
    QCOMPARE(separators.crtThousandsSeparator, u'\u202F');
    QCOMPARE(ParseDoubleText(FormatDoubleFixed(1234.5, 2, 0x23)), 1234.5);
    QCOMPARE(ParseCurrencyTextLocale(ToZnChars(QLocale().toString(1234.5, 'f', 2))), CCurrency(12345000));
    separators.SetCrtLocale(LC_ALL, u"NL-BE");
    QCOMPARE(separators.crtDecimalPoint, u',');
    QCOMPARE(separators.crtThousandsSeparator, u'.');
    separators.SetCrtLocale(LC_ALL, u"de_CH");
    QCOMPARE(separators.crtThousandsSeparator, u'’');
    separators.SetCrtLocale(LC_ALL, u"C");
    QCOMPARE(separators.crtDecimalPoint, u'.');
    separators.SetCrtLocale(LC_ALL, u"nonsense");
    QCOMPARE(separators.crtDecimalPoint, u'.');
    QCOMPARE(separators.qtDecimalPoint, u',');
}

void NumberTextTest::DayNames()
{
    QCOMPARE(GetDayNames().longNames[0], QLocale().dayName(1));
    FillDayNames(u"30,21");
    QCOMPARE(GetDayNames().longNames[0], QStringLiteral("maandag"));
    FillDayNames();
    QCOMPARE(GetDayNames().shortNames[6], QLocale().dayName(7, QLocale::ShortFormat));
}

ZN_TEST(NumberTextTest)
#include "NumberTextTest.moc"
