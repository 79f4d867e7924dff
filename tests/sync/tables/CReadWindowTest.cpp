#include "store/support/TestDatabase.h"
#include "store/tables/CTableStatusLite.h"
#include "support/TestMain.h"
#include "sync/tables/CReadWindow.h"
#include "sync/tables/SyncTables.h"

using State = CReadWindow::State;
Q_DECLARE_METATYPE(State)

class CReadWindowTest : public QObject
{
    Q_OBJECT
private Q_SLOTS:
    void SchoolYearsBeginInSeptember();
    void AsksForWhatIsMissing_data();
    void AsksForWhatIsMissing();
    void KeepsWhatWasReadForTheNextRun();
    void IsCompleteOnceEveryTableWasTried();
};

namespace {

const Zadeve::CUserNoQObject teacher{Zadeve::UserType::Teacher, 7, 70};

COleDateTime Date(const QString& text)
{
    return QDateTime::fromString(text, Qt::ISODate);
}
QString Text(const COleDateTime& time)
{
    return time.IsNull() ? "open" : time.GetQDateTime().toString(Qt::ISODate);
}

} // namespace

void CReadWindowTest::SchoolYearsBeginInSeptember()
{
    QCOMPARE(SchoolYearStart(Date("2024-08-31")), Date("2023-09-01"));
    QCOMPARE(SchoolYearStart(Date("2024-09-01")), Date("2024-09-01"));
}

void CReadWindowTest::AsksForWhatIsMissing_data()
{
    QTest::addColumn<QStringList>("read"); // from, to; none when the table was never read
    QTest::addColumn<QString>("day");
    QTest::addColumn<State>("state");
    QTest::addColumn<QString>("from");
    QTest::addColumn<QString>("to");
    QTest::addColumn<bool>("isFull");
    QTest::newRow("never read") << QStringList() << "2024-10-15" << State::ReadAllNew << "2024-09-01T00:00:00"
                                << "open" << true;
    QTest::newRow("inside") << QStringList{"2024-09-01", ""} << "2024-10-15" << State::ReadInside
                            << "2024-09-01T00:00:00"
                            << "open" << false;
    QTest::newRow("before") << QStringList{"2024-09-01", ""} << "2024-06-15" << State::ReadBefore
                            << "2023-09-01T00:00:00"
                            << "2024-08-31T23:59:59" << true;
    QTest::newRow("after") << QStringList{"2023-09-01", "2024-06-30"} << "2024-07-10" << State::ReadAfter
                           << "2024-07-01T00:00:00"
                           << "open" << true;
}

void CReadWindowTest::AsksForWhatIsMissing()
{
    QFETCH(QStringList, read);
    QFETCH(QString, day);
    QFETCH(QString, from);
    QFETCH(QString, to);
    QFETCH(bool, isFull);
    TestDatabase db;
    CTableStatusRow row;
    row.type = CTableStatusRow::WholeTable;
    row.table = TableNumber::Student;
    row.lastReadDate = Date("2024-09-02");
    if (!read.isEmpty()) {
        row.window = {Date(read.at(0)), Date(read.at(1))};
        QVERIFY(CTableStatusLite(&db).WriteStatus(row));
    }
    CReadWindowSet windows(db, teacher, Date(day));
    const CReadWindow& window = windows.GetWindow(TableNumber::Student);
    QTEST(window.GetState(), "state");
    QCOMPARE(Text(window.GetFrom()), from);
    QCOMPARE(Text(window.GetTo()), to);
    QCOMPARE(window.NeedsFullRead(), isFull);
    QCOMPARE(window.GetLastReadDate(), isFull ? COleDateTime() : row.lastReadDate);
    QCOMPARE(window.IsUpToDate(), !isFull);
}

void CReadWindowTest::KeepsWhatWasReadForTheNextRun()
{
    TestDatabase db;
    const COleDateTime today = Date("2024-10-15");
    const auto windowOf = [&](const COleDateTime& day, const auto& use) {
        CReadWindowSet windows(db, teacher, day);
        use(windows.GetWindow(TableNumber::DefaultInfo));
    };
    windowOf(today, [](CReadWindow& window) {
        window.SetLastReadDate(Date("2024-10-14T08:00:00"));
        window.SetVersion(3);
        QVERIFY(window.Store());
    });
    // Reading a period outside the window doesn't change the read date of the rest, and a failed attempt doesn't change
    // the window.
    const COleDateTime lastYear = Date("2024-03-01");
    windowOf(lastYear, [](CReadWindow& window) { QVERIFY(window.MarkAttempted()); });
    windowOf(lastYear, [](CReadWindow& window) {
        QCOMPARE(window.GetState(), State::ReadBefore);
        window.SetLastReadDate(Date("2024-10-15T09:00:00"));
        QVERIFY(window.Store());
    });
    QVERIFY(db.Open(db.GetPath()));
    windowOf(lastYear, [](CReadWindow& window) {
        QCOMPARE(window.GetState(), State::ReadInside);
        QCOMPARE(Text(window.GetFrom()), "2023-09-01T00:00:00");
        QCOMPARE(window.GetLastReadDate(), Date("2024-10-14T08:00:00"));
        QCOMPARE(window.GetVersion(), 3);
        QVERIFY(!window.IsUpToDate() && !window.NeedsFullRead());
    });
    QCOMPARE(db.Read("SELECT Type || ' ' || ID FROM TableStatus").toString(), "2 7");
}

void CReadWindowTest::IsCompleteOnceEveryTableWasTried()
{
    TestDatabase db;
    const COleDateTime today = Date("2024-10-15");
    for (const TableNumber table : SyncTableOrder) {
        QVERIFY(!CTableStatus(db, teacher, today).GetReadRange().Contains(today));
        QVERIFY(CReadWindowSet(db, teacher, today).GetWindow(table).MarkAttempted());
    }
    QVERIFY(CTableStatus(db, teacher, today).GetReadRange().Contains(today));
}

ZN_TEST(CReadWindowTest)
#include "CReadWindowTest.moc"
