#include "base/text/CLanguageLocale.h"
#include "base/time/CDateEntry.h"
#include "base/time/DateText.h"
#include "support/LocaleScope.h"
#include "support/TestMain.h"

#include <QDateTime>
#include <QLocale>
#include <QProcess>
#include <QTest>

// Tests how dates are typed, shown and sent to the web service.
class DateTextTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void Patterns_data();
    void Patterns();
    void LocaleForms();
    void Compact_data();
    void Compact();
    void CompactOut();
    void KeepsDigitsOnAnArabicDesktop_data();
    void KeepsDigitsOnAnArabicDesktop();
    void TypedInALocale_data();
    void TypedInALocale();
    void Entry_data();
    void Entry();
    void EntryWithoutLimits();
};

namespace {

int ThisYear()
{
    return QDate::currentDate().year();
}
QDateTime At(int year, int month, int day, int hour = 0, int minute = 0, int second = 0)
{
    return {QDate(year, month, day), QTime(hour, minute, second)};
}

} // namespace

void DateTextTest::Patterns_data()
{
    QTest::addColumn<QDateTime>("value");
    QTest::addColumn<QString>("pattern");
    QTest::addColumn<QString>("expected");
    QTest::newRow("date and time") << At(2024, 3, 5, 8, 7) << "%d/%m/%Y %H:%M"
                                   << "05/03/2024 08:07";
    QTest::newRow("names") << At(2024, 3, 5) << "%a %A %b %B"
                           << "di dinsdag mrt. maart";
    QTest::newRow("day of the year") << At(2024, 1, 9) << "%j %U %y"
                                     << "009 02 24";
    QTest::newRow("midnight") << At(2024, 1, 9, 0, 30) << "%I%p"
                              << "00AM";
    QTest::newRow("afternoon on a Sunday") << At(2024, 1, 7, 13) << "%I%p %w"
                                           << "01PM 06";
    QTest::newRow("no directives") << At(2024, 1, 7) << "%Q%c%% %"
                                   << "%Q% %";
    QTest::newRow("null") << QDateTime() << "%Y text"
                          << "";
}

void DateTextTest::Patterns()
{
    QFETCH(QDateTime, value);
    QFETCH(QString, pattern);
    QFETCH(QString, expected);
    QCOMPARE(COleDateTime(value).Format(pattern, CLanguageLocale(QLocale::Dutch, QLocale::Belgium)), expected);
}

void DateTextTest::LocaleForms()
{
    const CLanguageLocale belgian(QLocale::Dutch, QLocale::Belgium);
    QCOMPARE(COleDateTime(At(2024, 3, 5)).FormatLocale(0, belgian), QCString("5/03/2024"));
    QCOMPARE(COleDateTime(At(2024, 3, 5, 8, 7)).FormatLocale(0, belgian), QCString("5/03/2024 08:07"));
    QCOMPARE(COleDateTime(At(2024, 3, 5, 8, 7)).FormatLocale(COleDateTime::DateOnly, 2067), QCString("5/03/2024"));
    QCOMPARE(COleDateTime(At(2024, 3, 5)).FormatLocale(COleDateTime::TimeOnly, belgian), QCString("00:00"));
}

void DateTextTest::Compact_data()
{
    QTest::addColumn<QString>("text");
    QTest::addColumn<QDateTime>("expected");
    QTest::newRow("stamp") << "20240315083000" << At(2024, 3, 15, 8, 30);
    QTest::newRow("day") << "2024-03-15" << At(2024, 3, 15);
    QTest::newRow("loose") << "2024/3/15 8:05" << At(2024, 3, 15, 8, 5);
    QTest::newRow("rubbish") << "abc" << At(1899, 12, 30);
    QTest::newRow("no such day") << "20240230" << At(1899, 12, 30);
    QTest::newRow("empty") << "" << QDateTime();
}

void DateTextTest::Compact()
{
    QFETCH(QString, text);
    QFETCH(QDateTime, expected);
    COleDateTime wide(At(2000, 1, 1));
    COleDateTime narrow = wide;
    QCOMPARE(ParseDateTimeText(text, wide), !text.isEmpty());
    QCOMPARE(ParseDateTimeText(text.toLatin1().constData(), narrow), !text.isEmpty());
    QCOMPARE(IsDateTimeText(text.toLatin1().constData()), !text.isEmpty());
    QCOMPARE(wide.GetQDateTime(), expected);
    QCOMPARE(narrow.GetQDateTime(), expected);
}

void DateTextTest::CompactOut()
{
    const LocaleScope dutch(QLocale("nl_NL"));
    const COleDateTime value(At(2024, 2, 1, 9, 5, 3));
    QCOMPARE(FormatDateTimeCompact(value), QCString("20240201090503"));
    QCOMPARE(FormatDateCompact(value.GetDate()), QCString("20240201"));
    QVERIFY(FormatDateTimeCompact(COleDateTime(2024, 2, 30, 0, 0, 0)).isEmpty());
    QVERIFY(FormatDateCompact(QDate()).isEmpty());
    COleDateTime read;
    QVERIFY(ParseMSecsText(QByteArray::number(qint64(value.GetMSecs())).constData(), read));
    QCOMPARE(read, value);
    QVERIFY(!ParseMSecsText(u"0", read) && read.IsNull());

    const ZnChar* at = u"123";
    QCOMPARE(ParseDateField(&at, 2, 0), 12);
    QCOMPARE(*at, u'3');
    at = u"-5";
    QCOMPARE(ParseDateField(&at, 2, 0), -5);
    QCOMPARE(*at, u'-');
}

void DateTextTest::KeepsDigitsOnAnArabicDesktop_data()
{
    QTest::addColumn<QString>("function");
    QTest::newRow("DateTextTest") << "CompactOut";
    QTest::newRow("CXmlWriteBaseTest") << "WritesValues";
    QTest::newRow("CLogErrorTest") << "Records";
}

void DateTextTest::KeepsDigitsOnAnArabicDesktop()
{
    QFETCH(QString, function);
    // A program learns the desktop's language only once, so this takes a new one.
    QProcess test;
    QProcessEnvironment environment = QProcessEnvironment::systemEnvironment();
    environment.insert("LC_ALL", "ar_EG.UTF-8");
    test.setProcessEnvironment(environment);
    test.start(QCoreApplication::applicationFilePath(), {QTest::currentDataTag(), function});
    QVERIFY(test.waitForFinished());
    QVERIFY2(test.exitCode() == 0, test.readAllStandardOutput());
}

void DateTextTest::TypedInALocale_data()
{
    QTest::addColumn<QString>("locale");
    QTest::addColumn<QString>("text");
    QTest::addColumn<QDateTime>("expected");
    QTest::newRow("without year") << "nl_BE"
                                  << "7/3" << At(ThisYear(), 3, 7);
    QTest::newRow("whole") << "nl_BE"
                           << "7/3/2024 9:05" << At(2024, 3, 7, 9, 5);
    QTest::newRow("other separators") << "nl_NL"
                                      << "7/3 2024" << At(2024, 3, 7);
    QTest::newRow("two digits") << "nl_BE"
                                << "7/3/24" << At(2024, 3, 7);
    QTest::newRow("four digits for two") << "fr_BE"
                                         << "7/3/2024" << At(2024, 3, 7);
    QTest::newRow("month name") << "C"
                                << "5 mar 2024" << At(2024, 3, 5);
    QTest::newRow("dots") << "nl_BE"
                          << "7.3.2024" << QDateTime();
    QTest::newRow("nothing") << "nl_BE"
                             << "" << QDateTime();
}

void DateTextTest::TypedInALocale()
{
    QFETCH(QString, locale);
    QFETCH(QString, text);
    QFETCH(QDateTime, expected);
    const LocaleScope scope{QLocale(locale)};
    COleDateTime value;
    QCOMPARE(value.ParseDateTime(text), expected.isValid());
    if (expected.isValid())
        QCOMPARE(value.GetQDateTime(), expected);
    QVERIFY(value.ParseDateTime(u"now") && value.GetDate() == QDate::currentDate());
}

void DateTextTest::Entry_data()
{
    QTest::addColumn<QString>("locale");
    QTest::addColumn<QString>("text");
    QTest::addColumn<QDateTime>("expected");
    QTest::newRow("without year") << "nl_BE"
                                  << "15/3" << At(2010, 3, 15);
    QTest::newRow("without year, after the last day") << "nl_BE"
                                                      << "1/11" << At(2009, 11, 1);
    QTest::newRow("without year where it comes first") << "sv_SE"
                                                       << "3 15" << At(2010, 3, 15);
    QTest::newRow("two digits") << "nl_BE"
                                << "15/3/04" << At(2004, 3, 15);
    QTest::newRow("before the first day") << "nl_BE"
                                          << "15-3-60" << QDateTime();
    QTest::newRow("with time") << "nl_BE"
                               << "15/3/2004 9 30" << At(2004, 3, 15, 9, 30);
    QTest::newRow("hour alone") << "nl_BE"
                                << "15/3/2004 9" << At(2004, 3, 15);
    QTest::newRow("no such day") << "nl_BE"
                                 << "31/2/2004" << QDateTime();
    QTest::newRow("one number") << "nl_BE"
                                << "15" << QDateTime();
}

void DateTextTest::Entry()
{
    QFETCH(QString, locale);
    QFETCH(QString, text);
    QFETCH(QDateTime, expected);
    const LocaleScope scope{QLocale(locale)};
    CDateEntryLimits limits;
    limits.min = COleDateTime(2000, 1, 1, 0, 0, 0);
    limits.max = COleDateTime(2010, 10, 31, 0, 0, 0);
    limits.pivotYear = 1951;
    limits.checkRange = true;
    CDateEntry entry(limits);
    QCOMPARE(entry.Parse(text), expected.isValid());
    if (expected.isValid())
        QCOMPARE(entry.value.GetQDateTime(), expected);
}

void DateTextTest::EntryWithoutLimits()
{
    const LocaleScope belgian(QLocale("nl_BE"));
    CDateEntry entry;
    QVERIFY(entry.ParseInRange(QStringLiteral("15/3")));
    QCOMPARE(entry.value.GetQDateTime(), At(ThisYear(), 3, 15));
    QVERIFY(entry.Parse(u"15/3/1800"));
}

ZN_TEST(DateTextTest)
#include "DateTextTest.moc"
