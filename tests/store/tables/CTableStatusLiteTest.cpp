#include "model/support/FakeAgenda.h"
#include "store/support/TestDatabase.h"
#include "store/tables/CTableStatusLite.h"
#include "support/TestMain.h"

namespace {

const Zadeve::CValidItemDate schoolYear{COleDateTime(2026, 9, 1, 0, 0, 0), COleDateTime(2027, 7, 31, 0, 0, 0)};

CTableStatusRow MakeRow(TableNumber table, int type = CTableStatusRow::WholeTable, int id = Zadeve::NoID)
{
    CTableStatusRow row;
    row.table = table;
    row.type = type;
    row.id = id;
    return row;
}

CTableStatusRow ReadRow(CTableStatusRow key)
{
    CTableStatusLite().ReadTableStatus(key);
    return key;
}

} // namespace

class CTableStatusLiteTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void RemembersWhatWasRead()
    {
        TestDatabase db;
        CTableStatusRow row = MakeRow(TableNumber::Info, 3, 17);
        row.window = schoolYear;
        row.lastReadDate = COleDateTime(2026, 10, 1, 8, 0, 0);
        row.version = 4;
        CTableStatusLite table;
        QVERIFY(table.WriteStatuses({&row}));
        QVERIFY(table.WriteStatus(MakeRow(TableNumber::Course)));

        const CTableStatusRow read = ReadRow(MakeRow(TableNumber::Info, 3, 17));
        QVERIFY(read.isCurrent);
        QVERIFY(read.window == schoolYear);
        QCOMPARE(read.lastReadDate, row.lastReadDate);
        QCOMPARE(read.version, 4);
        QVERIFY(ReadRow(MakeRow(TableNumber::Info, 3, 18)).window.IsEmpty());
        // A row for the whole school is found whatever owner id is asked for.
        QVERIFY(ReadRow(MakeRow(TableNumber::Course, CTableStatusRow::WholeTable, 5)).isCurrent);
        QCOMPARE(db.Read("SELECT ID FROM TableStatus WHERE Type = 6;").toInt(), 2147483647);

        QVERIFY(db.Open(db.GetPath()));
        QVERIFY(!ReadRow(row).isCurrent);
        QVERIFY(table.WriteLocalReadDates({&row}));
        QVERIFY(ReadRow(row).isCurrent);
        QVERIFY(ReadRow(row).window == schoolYear);
    }

    void ATryLeavesItUnread()
    {
        TestDatabase db;
        CTableStatusRow row = MakeRow(TableNumber::Info);
        row.window = schoolYear;
        QVERIFY(CTableStatusLite().WriteLocalReadDate(row));
        const CTableStatusRow read = ReadRow(MakeRow(TableNumber::Info));
        QVERIFY(read.window == schoolYear);
        QVERIFY(read.lastReadDate.IsNull());
        QVERIFY(read.localLastReadDate.IsValid());
    }

    void ClearsWhatCanBeDownloadedAgain()
    {
        TestDatabase db;
        QVERIFY(
            db.Execute("INSERT INTO Info (GlobalID, ChangedMode) VALUES ('a', 0), ('b', 1), ('c', 2), ('d', NULL);"));
        QVERIFY(db.Execute("INSERT INTO Student (ID) VALUES (1);"));
        QVERIFY(db.Execute("INSERT INTO TableStatus (TableID) VALUES (1), (8), (21);"));
        CTableStatusLite table;
        QVERIFY(table.ClearLocalTable(TableNumber::Files));
        QVERIFY(table.ClearLocalTable(TableNumber::Student));
        QCOMPARE(db.Read("SELECT group_concat(TableID) FROM TableStatus;").toString(), QString("8,21"));
        QVERIFY(table.ClearAllLocalTables());
        QCOMPARE(db.Read("SELECT group_concat(GlobalID) FROM Info;").toString(), QString("a,b"));
        QCOMPARE(db.Read("SELECT group_concat(TableID) FROM TableStatus;").toString(), QString("21"));
    }

    void FilesHaveTheDateOfTheCatalogue()
    {
        QTemporaryDir folder;
        const auto write = [&folder](int line, const QByteArray& text) {
            QFile file(folder.filePath("PrintZadeve.txt"));
            file.open(QIODevice::WriteOnly);
            file.write(QByteArray(line - 1, '\n') + text + "\r\n");
        };
        QVERIFY(GetPrintZadeveLastModified(folder.path()).IsNull());
        write(11, ";LastModified: 2025-01-06 08:00:00");
        QVERIFY(GetPrintZadeveLastModified(folder.path()).IsNull());
        write(1, ";LastModified: gisteren");
        QVERIFY(GetPrintZadeveLastModified(folder.path()).IsNull());
        write(10, ";LastModified: 2025-01-06 08:00:00 ");

        TestDatabase db;
        FakeAgenda agenda;
        agenda.host.commonDataPath = folder.path();
        const CTableStatusRow row = ReadRow(MakeRow(TableNumber::Files));
        QCOMPARE(row.lastReadDate, COleDateTime(2025, 1, 6, 8, 0, 0));
        QVERIFY(row.window == Zadeve::CValidItemDate());

        // The stored date holds for a catalogue without one, but not when there is no catalogue.
        QVERIFY(CTableStatusLite(&db).WriteStatuses({&row}));
        write(1, "no date");
        QCOMPARE(ReadRow(MakeRow(TableNumber::Files)).lastReadDate, row.lastReadDate);
        QVERIFY(QFile::remove(folder.filePath("PrintZadeve.txt")));
        QVERIFY(ReadRow(MakeRow(TableNumber::Files)).lastReadDate.IsNull());
    }
};

ZN_TEST(CTableStatusLiteTest)
#include "CTableStatusLiteTest.moc"
