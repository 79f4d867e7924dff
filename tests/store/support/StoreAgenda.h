#pragma once

#include "store/support/StoreData.h"
#include "store/support/TestDatabase.h"
#include "store/tables/CLiteBackendFactory.h"

#include <QRegularExpression>

// A school of the folder data in a database, with the agenda on top of it. Teacher 7 is signed in on Monday 7 October
// 2024.
class StoreAgenda
{
public:
    explicit StoreAgenda(const QString& school = "school.sql")
    {
        Zadeve::CAgendaHost::SetCurrent(&host);
        Zadeve::CBackendFactory::SetCurrent(&backends);
        Zadeve::CZadeveData::SetCurrent(&data);
        SignIn({Zadeve::UserType::Teacher, 7, 70});
        RunFile(school);
        data.LoadAll();
    }
    ~StoreAgenda()
    {
        data.userData.Clear(false);
        data.ResetAll();
        QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
    }

    void SignIn(const Zadeve::CUserNoQObject& user) { data.login.SetUser(user, 1); }

    // Runs SQL statements in which a quoted date stands for its day number.
    void Run(QString sql)
    {
        const QRegularExpression date("'(\\d{4}-\\d\\d-\\d\\d)'");
        for (auto match = date.match(sql); match.hasMatch(); match = date.match(sql))
            sql.replace(match.captured(), QString::number(Day(match.captured(1)).GetOleDate()));
        QCOMPARE(database.ExecuteBase(QByteArray("BEGIN; " + sql.toUtf8() + " COMMIT;").constData()), 0);
    }
    void RunFile(const QString& name)
    {
        QFile file(ZN_TEST_DATA "/" + name);
        QVERIFY(file.open(QIODevice::ReadOnly));
        Run(QString::fromUtf8(file.readAll()));
    }

    static COleDateTime Day(const QString& text) { return COleDateTime(QDate::fromString(text, Qt::ISODate)); }

    TestDatabase database;
    CLiteBackendFactory backends{database};
    FakeHost host;
    FakeTables unused;
    StoreData data{unused};
};

// A time on a Tuesday on which the school of school.sql has lessons, or on another day.
inline COleDateTime At(int hour, int minute = 0, const QDate& date = {2024, 10, 8})
{
    return QDateTime(date, QTime(hour, minute));
}

// Describes the period as "2024-09-01..2024-10-31", leaving an open bound empty.
inline QString ToText(const Zadeve::CValidItemDate& period)
{
    return period.GetValidFrom().GetDate().toString(Qt::ISODate) + ".."
           + period.GetValidTo().GetDate().toString(Qt::ISODate);
}
