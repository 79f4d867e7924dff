#include "store/database/Schema.h"
#include "store/support/TestDatabase.h"
#include "store/tables/CPropertyLite.h"
#include "support/TestMain.h"

#include <QElapsedTimer>
#include <QThread>

#include <future>

#include <sys/fsuid.h>
#include <unistd.h>

namespace {

const QString insert = "INSERT OR REPLACE INTO Subject (ID, Name) VALUES (?1, ?2);";

ZnSqLite::CSqlValues Row(int id, const QString& name = "x")
{
    return ZnSqLite::CSqlValues().AddInt(id).AddText(name);
}

// Counts the rows through a second connection, which sees only what is committed.
int CountOnDisk(const TestDatabase& db)
{
    ZnSqLite::CSqLiteDB other;
    ZnSqLite::CSqLiteStatement count;
    other.OpenExisting(db.GetPath());
    other.Prepare("SELECT count(*) FROM Subject;", count);
    return count.Step() ? count.GetInt(0) : -1;
}

} // namespace

class CZadeveSqLiteDBTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void MakesTheSchema()
    {
        TestDatabase db(false);
        QVERIFY(!db.Execute(insert, Row(1)));
        QVERIFY(db.Open(db.GetPath()));
        QVERIFY(db.IsCreatedNew());
        QCOMPARE(db.Read("SELECT count(*) FROM sqlite_master WHERE type = 'table';").toInt(), 30);
        QCOMPARE(db.Read("SELECT count(*) FROM sqlite_master WHERE type = 'index' AND sql IS NOT NULL;").toInt(), 6);
        QCOMPARE(db.Read("SELECT Value FROM Property WHERE ID = -2;").toDouble(),
            double(CZadeveSqLiteDB::SchemaVersion));
        QCOMPARE(db.EnsureReadSession(), 1);
        QVERIFY(db.Execute("INSERT INTO TableStatus (ID, ReadSession) VALUES (1, 5);"));
        QVERIFY(db.Open(db.GetPath()));
        QVERIFY(!db.IsCreatedNew());
        QCOMPARE(db.EnsureReadSession(), 6);
    }

    void RefusesForeignFiles_data()
    {
        QTest::addColumn<QByteArray>("content");
        QTest::addColumn<QString>("table");
        QTest::newRow("text") << QByteArray(5000, 'x') << QString();
        QTest::newRow("another program's database") << QByteArray() << "CREATE TABLE Songs (Title);";
    }

    void RefusesForeignFiles()
    {
        QFETCH(QByteArray, content);
        QFETCH(QString, table);
        TestDatabase db(false);
        QFile file(db.GetPath());
        QVERIFY(file.open(QIODevice::ReadWrite));
        file.write(content);
        file.flush();
        if (!table.isEmpty()) {
            ZnSqLite::CSqLiteDB other;
            other.OpenExisting(db.GetPath());
            other.Execute(table);
        }
        file.seek(0);
        const QByteArray before = file.readAll();
        QVERIFY(!db.Open(db.GetPath()));
        QVERIFY(!db.IsOpen());
        file.seek(0);
        QCOMPARE(file.readAll(), before);
        QCOMPARE(db.TakeFaults().size(), 1);
    }

    void WaitsForAnotherProgram()
    {
        TestDatabase db;
        db.Close();
        ZnSqLite::CSqLiteDB other;
        other.OpenExisting(db.GetPath());
        other.BeginTransaction(ZnSqLite::CSqLiteDB::Transaction::Exclusive);
        auto released = std::async(std::launch::async, [&other] {
            QThread::msleep(300);
            other.Commit();
        });
        QVERIFY(db.Open(db.GetPath()));
        released.wait();
    }

    // Root may write any file, so this thread opens the read-only one as somebody else.
    void WritesOnceTheFileIsNoLongerReadOnly()
    {
        constexpr uid_t nobody = 65534;
        TestDatabase db;
        db.Close();
        const QString folder = QFileInfo(db.GetPath()).path();
        QVERIFY(QFile::setPermissions(folder, QFile::Permissions(0x7755)));
        QVERIFY(QFile::setPermissions(db.GetPath(), QFile::Permissions(0x4444)));
        setfsuid(nobody);
        const bool isOpen = db.Open(db.GetPath());
        const bool isWritten = db.Execute(insert, Row(1));
        setfsuid(geteuid());
        QVERIFY(isOpen && !isWritten);

        ZnSqLite::CSqLiteStatement reader;
        db.Prepare("SELECT count(*) FROM sqlite_master;", reader);
        QVERIFY(QFile::setPermissions(db.GetPath(), QFile::Permissions(0x6644)));
        QVERIFY(db.Execute(insert, Row(1)));
        QCOMPARE(CountOnDisk(db), 1);
        QVERIFY(db.BeginSave()->Commit());
        QVERIFY(reader.Step());
    }

    void TellsTheReasonOfAFailureOnce()
    {
        static QStringList told;
        const auto note = [](QtMsgType, const QMessageLogContext&, const QString& text) { told.append(text); };
        const QtMessageHandler previous = qInstallMessageHandler(note);
        TestDatabase db;
        for (int i = 0; i < 2; ++i) {
            static_cast<void>(db.Execute("INSERT INTO Missing (ID, Name) VALUES (?1, ?2);", Row(1, "geheim")));
            static_cast<void>(db.Execute("INSERT INTO Room (ID, Name) VALUES (NULL, ?2);", Row(1, "geheim")));
            static_cast<void>(db.Execute("CREATE TABLE Room (ID);"));
            static_cast<void>(db.Execute("ALTER TABLE Room ADD COLUMN Name;"));
        }
        qInstallMessageHandler(previous);
        QCOMPARE(db.TakeFaults().size(), 2);
        QCOMPARE(told, QStringList({"The agenda's database: no such table: Missing",
                           "The agenda's database: NOT NULL constraint failed: Room.ID"}));
    }

    void OpeningThroughTheBaseDropsPreparedStatements()
    {
        TestDatabase first;
        const TestDatabase second;
        QVERIFY(first.Execute(insert, Row(1)));
        ZnSqLite::CSqLiteDB& base = first;
        QCOMPARE(base.OpenExisting(second.GetPath()), static_cast<int>(ZnSqLite::Ok));
        QVERIFY(first.Execute(insert, Row(2)));
        QCOMPARE(CountOnDisk(first), 1);
        QCOMPARE(CountOnDisk(second), 1);
    }

    void SavesWholeOrNotAtAll()
    {
        TestDatabase db;
        Zadeve::CModifiedItem kept;
        Zadeve::CModifiedItem lost;
        lost.SetModified(true);
        {
            const auto save = db.BeginSave();
            QVERIFY(db.Execute(insert, Row(1)));
            db.RowSaved(kept);
            {
                const auto part = db.BeginSave();
                QVERIFY(db.Execute(insert, Row(2)));
                db.RowSaved(lost);
                QVERIFY(!lost.IsModified());
            }
            QVERIFY(lost.IsModified());
            QCOMPARE(CountOnDisk(db), 0);
            QVERIFY(save->Commit());
            QVERIFY(!kept.IsModified());
            QCOMPARE(CountOnDisk(db), 1);
        }
        {
            const auto save = db.BeginSave();
            const auto part = db.BeginSave();
            QVERIFY(db.Execute(insert, Row(3)));
            db.RowSaved(kept);
            QVERIFY(part->Commit());
        }
        QVERIFY(kept.IsModified());
        QCOMPARE(CountOnDisk(db), 1);
    }

    // SQLite rolls back by itself on a full disk. The rows that follow must not be written without the earlier ones.
    void NothingIsSavedAfterAFullDisk()
    {
        TestDatabase db;
        const auto save = db.BeginSave();
        QVERIFY(db.Execute(insert, Row(1)));
        db.CSqLiteDB::Rollback();
        QVERIFY(!db.Execute(insert, Row(2)));
        QVERIFY(!save->Commit());
        QCOMPARE(CountOnDisk(db), 0);
    }

    void QueuesForTheSynchronisation()
    {
        TestDatabase db;
        db.BeginThreaded();
        db.ResetError();
        QVERIFY(db.Execute("BEGIN TRANSACTION"));
        for (int id = 0; id < 10000; ++id)
            QVERIFY(db.Execute(insert, Row(id)));
        QVERIFY(!db.HasError());
        QVERIFY(db.Execute("INSERT INTO Nowhere VALUES (1);"));
        QVERIFY(db.HasError());
        db.ResetError();
        QVERIFY(!db.HasError());
        QCOMPARE(db.TakeFaults().size(), 1);
        QVERIFY(db.Execute("END TRANSACTION"));
        db.WaitForExecuter();
        QCOMPARE(CountOnDisk(db), 10000);

        // A synchronisation that ends with an exception leaves its transaction open.
        QVERIFY(db.Execute("BEGIN TRANSACTION"));
        QVERIFY(db.Execute("DELETE FROM Subject;"));
        db.EndThreaded();
        QVERIFY(!db.IsInTransaction());
        QCOMPARE(db.Read("SELECT count(*) FROM Subject;").toInt(), 10000);
    }

    // A teacher saves while a synchronisation imports: at once, on disk, and kept whatever
    // becomes of the import.
    void SavesDuringAnImport()
    {
        TestDatabase db;
        std::atomic<bool> isStopping{false};
        std::promise<void> started;
        auto import = std::async(std::launch::async, [&] {
            db.BeginThreaded();
            static_cast<void>(db.Execute("BEGIN TRANSACTION"));
            started.set_value();
            for (int id = 0; !isStopping; id = (id + 1) % 1000)
                static_cast<void>(db.Execute("INSERT OR REPLACE INTO Room (ID, Name) VALUES (?1, ?2);", Row(id)));
            db.EndThreaded();
        });
        started.get_future().wait();

        qint64 longest = 0;
        QElapsedTimer timer;
        for (int id = 0; id < 20; ++id) {
            timer.start();
            if (id % 2) {
                const auto save = db.BeginSave();
                QVERIFY(db.Execute(insert, Row(id)));
                QVERIFY(save->Commit());
            } else {
                QVERIFY(db.Execute(insert, Row(id)));
            }
            longest = std::max(longest, timer.elapsed());
            QCOMPARE(CountOnDisk(db), id + 1);
        }
        QVERIFY(!db.Execute("INSERT INTO Subject (ID) VALUES (NULL);"));
        isStopping = true;
        import.wait();
        QCOMPARE(CountOnDisk(db), 20);
        QVERIFY2(longest < 2000, qPrintable(QString::number(longest)));
    }

    void KeepsSettings()
    {
        TestDatabase db;
        CPropertyLite table;
        CPropertyRecord record;
        record.style = 3;
        record.uploadIntervalLow = 60000;
        QVERIFY(table.WriteProperties(record));
        QVERIFY(table.WriteProperty(CPropertyLite::Property::ScaleFactor, 1.25));
        QVERIFY(table.WriteProperty(0, QString("7")));
        QVERIFY(table.WriteProperty(-9, 1));
        QVERIFY(table.WriteProperty(-9, 2.7));

        CPropertyRecord read;
        QVERIFY(table.ReadProperties(read));
        QCOMPARE(read.schemaVersion.value_or(0), CZadeveSqLiteDB::SchemaVersion);
        QCOMPARE(read.style.value_or(0), 3);
        QCOMPARE(read.uploadIntervalLow.value_or(0), 60000);
        QVERIFY(!read.downloadIntervalHigh);
        QCOMPARE(read.scaleFactor.value_or(0), 1.25);
        QCOMPARE(read.schoolOptions.value_or(0), 7);
        QCOMPARE(read.calendarLocation.value_or(0), 2);
    }
};

ZN_TEST(CZadeveSqLiteDBTest)
#include "CZadeveSqLiteDBTest.moc"
