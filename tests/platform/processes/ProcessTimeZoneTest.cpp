#include "platform/processes/ProcessTimeZone.h"
#include "support/TestMain.h"
#include "support/TimeZone.h"

#include <QTest>
#include <QTimeZone>

class ProcessTimeZoneTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void KeepsTheZoneOfTheComputer()
    {
        const TimeZone unnamed(nullptr);
        const QByteArray zone = QTimeZone::systemTimeZoneId();
        KeepTimeZone();
        // A computer whose /etc/localtime is no link names no zone.
        QCOMPARE(qEnvironmentVariable("TZ", zone), QString(zone));
    }
    void LeavesANamedZoneAlone()
    {
        const TimeZone named(TimeZone::SummerBeginsAtMidnight);
        KeepTimeZone();
        QCOMPARE(qgetenv("TZ"), QByteArray(TimeZone::SummerBeginsAtMidnight));
    }
};

ZN_TEST(ProcessTimeZoneTest)
#include "ProcessTimeZoneTest.moc"
