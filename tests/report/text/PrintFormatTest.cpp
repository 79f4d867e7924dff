#include "report/output/formats/CPrintFormatGeneric.h"
#include "report/output/formats/PatternFormats.h"
#include "support/LocaleScope.h"
#include "support/TestMain.h"

#include <QTest>

namespace {

using Type = ExpressionType;

struct Printed
{
    QString text;
    Type type;
};

template<class T> Printed Print(const CPrintFormat& format, T value, const ZnChar* formatOverride = nullptr)
{
    const CTypedValuePtr variable(&value);
    Printed printed{{}, variable.type};
    printed.text = format.Format(variable, printed.type, formatOverride);
    return printed;
}

CPrintFormatGeneric WithPattern(const char* pattern)
{
    CPrintFormatGeneric settings;
    settings.SetFormatString(pattern);
    return settings;
}

} // namespace

class PrintFormatTest : public QObject
{
    Q_OBJECT

    const LocaleScope m_flemish{QLocale(QLocale::Dutch, QLocale::Belgium)};

private Q_SLOTS:
    void SignAndSymbolStandWhereThePatternSays()
    {
        const QStringList below{"(F2,5)", "-F2,5", "F-2,5", "(2,5F)", "-2,5F", "2,5-F", "2,5F-", "-2,5 F", "-F 2,5",
            "2,5 F-", "F 2,5-", "F -2,5", "2,5- F", "(F 2,5)", "(2,5 F)"};
        CPrintFormatGeneric settings;
        settings.number.SetCurrencySymbol("F");
        for (int pattern = 0; pattern < below.size(); ++pattern) {
            settings.number.SetNegativeOrder(pattern);
            settings.number.SetPositiveOrder(pattern);
            QCOMPARE(Print(settings, CCurrency(-25000)).text, below[pattern]);
            QCOMPARE(Print(settings, CCurrency(25000)).text,
                QString(below[pattern]).remove('-').remove('(').remove(')'));
        }
        settings.number.SetNegativeOrder(32);
        QCOMPARE(Print(settings, CCurrency(-25000)).text, "F -2,5");
        settings.number.SetNegativeOrder(-7);
        QCOMPARE(Print(settings, CCurrency(-25000)).text, "F -2,5");
    }

    void MoneyHasTheUsersSymbolAndNullIsNoAmount()
    {
        QCOMPARE(Print(CPrintFormatGeneric(), CCurrency(12345000)).text, QString::fromUtf8("€ 1234,5"));
        QCOMPARE(Print(CPrintFormatGeneric(), CCurrency(CCurrency::Null)).text, "");
    }

    void RealNumbersFollowTheirSettings()
    {
        CPrintFormatGeneric settings;
        QCOMPARE(Print(settings, -1234.5).text, "-1234,5");
        QCOMPARE(Print(settings, 1.23, u"0.1").text, "1,2");
        settings.number.accuracy = 0.05;
        QCOMPARE(Print(settings, 1.23).text, "1,25");
        settings.number.SetDecimals(3);
        settings.number.options.SetBits(CPrintNumberFormat::RemoveTrailingZeros, false);
        settings.number.SetThousandSeparator("'");
        QCOMPARE(Print(settings, 1234567.5).text, "1'234'567,500");
    }

    void FractionsHaveThreeForms()
    {
        CPrintFormatGeneric settings;
        QCOMPARE(Print(settings, CFraction(6, 8)).text, "6/8");
        settings.reducesFractions = true;
        QCOMPARE(Print(settings, CFraction(6, 8)).text, "3/4");
        settings.fractionMode = FractionMode::IntegralFraction;
        QCOMPARE(Print(settings, CFraction(11, 4)).text, "2 3/4");
        settings.fractionMode = FractionMode::Floating;
        QCOMPARE(Print(settings, CFraction(11, 4)).text, "2,75");
        QCOMPARE(Print(settings, CFraction(11, 4)).type, Type::Double);
        QCOMPARE(Print(settings, CFraction(1, 0)).text, "");
    }

    void WholeNumbersTakeOverrideThenOwnPatternThenDefault()
    {
        const CPrintFormatGeneric padded = WithPattern("%03i");
        QCOMPARE(Print(padded, 7, u"[%i]").text, "[7]");
        QCOMPARE(Print(padded, 7).text, "007");
        QCOMPARE(Print(padded, 7, u"").text, "7");
        QCOMPARE(Print(CPrintFormatGeneric(), std::int64_t(-5000000000)).text, "-5000000000");
        QCOMPARE(Print(CPrintFormatGeneric(), std::numeric_limits<std::uint64_t>::max()).text, "18446744073709551615");
    }

    void ATextIsOnlyFormattedWithAnOverride()
    {
        const CPrintFormatString wrapped("(%s)");
        QCOMPARE(Print(wrapped, QCString("50%s")).text, "50%s");
        QCOMPARE(Print(wrapped, QCString("50%s"), u"").text, "(50%s)");
        QCOMPARE(Print(CPrintFormatString(), QCString("a"), u"%s!").text, "a!");
    }

    void DatesTakeAPatternOrTheShortForm()
    {
        const COleDateTime day(2024, 9, 2, 0, 0, 0);
        QCOMPARE(Print(CPrintFormatGeneric(), day).text, day.FormatLocale(0, CLanguageLocale()));
        QCOMPARE(Print(WithPattern("%A %d"), day).text, "maandag 02");
        QCOMPARE(Print(WithPattern("%A %d"), day, u"%m-%Y").text, "09-2024");
        QCOMPARE(Print(WithPattern("%A"), COleDateTime()).text, "");
    }

    void TheTypeTellsWhetherANumberCameOut()
    {
        const auto number = CPrintFormatStringEx::CreateForVariable(Type::Long);
        QCOMPARE(Print(*number, 42).type, Type::Long);
        QCOMPARE(Print(*number, 42, u"%i stuks").type, Type::String);

        const auto words = CPrintFormatStringEx::CreateForType(Type::Long);
        QCOMPARE(Print(*words, 12, u"T19").text, "twaalf");
        QCOMPARE(Print(*words, 12, u"T12").text, "douze");
        QCOMPARE(Print(*words, 3, u"O19").text, "derde");
        QCOMPARE(Print(*words, 3, u"O19").type, Type::String);
        QVERIFY(!CPrintFormatStringEx::CreateForType(Type::Fraction));
    }

    void APatternFromOutsideStaysSmall()
    {
        QVERIFY(Print(CPrintFormatGeneric(), 1, u"%2000000000i%s%s%n").text.size() <= 100010);
    }
};

ZN_TEST(PrintFormatTest)
#include "PrintFormatTest.moc"
