#include "store/database/CZadeveSqLiteDB.h"
#include "support/TestMain.h"

#include <QFile>
#include <QRandomGenerator>
#include <QTemporaryDir>
#include <QTest>

#include <csignal>
#include <functional>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

// A program that ends hard, at any moment, leaves a file that opens and holds everything
// that counted as saved.
namespace {

constexpr int Kills = 15;
constexpr int SavedRows = 3;

enum class From { Start, FirstReport };

// Runs the work in a child process and kills that after the given time. Returns the numbers that the work reported
// until then.
QList<int> RunAndKill(const std::function<void(const std::function<void(int)>& report)>& work, From from,
    int microseconds)
{
    int channel[2];
    if (pipe(channel) != 0)
        return {};
    const pid_t child = fork();
    if (child == 0) {
        close(channel[0]);
        work([&channel](int number) {
            if (write(channel[1], &number, sizeof(number)) != sizeof(number))
                _exit(1);
        });
        _exit(0);
    }
    close(channel[1]);
    QList<int> numbers;
    const auto readNumber = [&channel, &numbers] {
        int number = 0;
        const bool isRead = read(channel[0], &number, sizeof(number)) == sizeof(number);
        if (isRead)
            numbers.append(number);
        return isRead;
    };
    if (from == From::FirstReport)
        readNumber();
    usleep(static_cast<useconds_t>(microseconds));
    kill(child, SIGKILL);
    waitpid(child, nullptr, 0);
    while (readNumber()) {
    }
    close(channel[0]);
    return numbers;
}

bool WriteSubject(CZadeveSqLiteDB& db, int id, int save)
{
    return db.Execute("INSERT OR REPLACE INTO Subject (ID, Name) VALUES (?1, ?2);",
        ZnSqLite::CSqlValues().AddInt(id).AddInt(save));
}

// Every other save has one row, the others several.
void Save(CZadeveSqLiteDB& db, int number, const std::function<void(int)>& report)
{
    bool isSaved = false;
    if (number % 2) {
        isSaved = WriteSubject(db, number * SavedRows, number);
    } else {
        const auto save = db.BeginSave();
        for (int row = 0; row < SavedRows; ++row)
            WriteSubject(db, number * SavedRows + row, number);
        isSaved = save->Commit();
    }
    if (isSaved)
        report(number);
}

// Makes the calls of a synchronisation until the process is killed. Their results don't matter, because the test only
// judges the file.
void Import(CZadeveSqLiteDB& db)
{
    db.BeginThreaded();
    db.ResetError();
    for (int id = 0;; ++id) {
        if (id % 5000 == 0) {
            static_cast<void>(db.Execute("BEGIN TRANSACTION"));
            db.ResetError();
        }
        static_cast<void>(db.Execute("INSERT OR REPLACE INTO Room (ID, Name) VALUES (?1, ?2);",
            ZnSqLite::CSqlValues().AddInt(id).AddText("Lokaal")));
        if (id % 5000 == 4999) {
            db.HasError();
            static_cast<void>(db.Execute("END TRANSACTION"));
        }
    }
}

int Count(CZadeveSqLiteDB& db, const QString& what)
{
    ZnSqLite::CSqLiteStatement statement;
    db.Prepare("SELECT count(*) FROM " + what, statement);
    return statement.Step() ? statement.GetInt(0) : -1;
}

} // namespace

class KillTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void SavesDuringAnImport()
    {
        int savesInAll = 0;
        for (int i = 0; i < Kills; ++i) {
            QTemporaryDir folder;
            const QString path = folder.filePath("Zadeve.lpc");
            const QList<int> saves = RunAndKill(
                [&path](const std::function<void(int)>& report) {
                    CZadeveSqLiteDB db;
                    if (!db.Open(path))
                        return;
                    std::thread(Import, std::ref(db)).detach();
                    for (int number = 0;; ++number)
                        Save(db, number, report);
                },
                i % 3 ? From::FirstReport : From::Start, QRandomGenerator::global()->bounded(100000));
            savesInAll += saves.size();

            CZadeveSqLiteDB db;
            QVERIFY(db.Open(path));
            QCOMPARE(Count(db, "pragma_integrity_check WHERE integrity_check <> 'ok';"), 0);
            for (const int number : saves)
                QCOMPARE(Count(db, QString("Subject WHERE Name = '%1';").arg(number)), number % 2 ? 1 : SavedRows);
            QCOMPARE(
                Count(db, QString("(SELECT 1 FROM Subject WHERE Name % 2 = 0 GROUP BY Name HAVING count(*) <> %1);")
                              .arg(SavedRows)),
                0);
        }
        QVERIFY(savesInAll > 0);
    }

    void Migration()
    {
        constexpr int infos = 5000;
        QTemporaryDir folder;
        const QString old = folder.filePath("old.lpc");
        {
            CZadeveSqLiteDB db;
            QVERIFY(db.Open(old));
            const auto save = db.BeginSave();
            for (int i = 0; i < infos; ++i)
                QVERIFY(db.Execute("INSERT INTO Info (GlobalID, ChangedMode) VALUES (?1, ?2);",
                    ZnSqLite::CSqlValues().AddInt(i).AddInt(i % 3)));
            QVERIFY(db.Execute("ALTER TABLE Info DROP COLUMN OverrideFrom;"));
            QVERIFY(db.Execute("ALTER TABLE Info DROP COLUMN Resource;"));
            QVERIFY(db.Execute("UPDATE Property SET Value = 8;"));
            QVERIFY(save->Commit());
        }
        for (int i = 0; i < Kills; ++i) {
            const QString path = folder.filePath(QString::number(i));
            QVERIFY(QFile::copy(old, path));
            RunAndKill([&path](const std::function<void(int)>&) { static_cast<void>(CZadeveSqLiteDB().Open(path)); },
                From::Start, QRandomGenerator::global()->bounded(60000));

            CZadeveSqLiteDB db;
            QVERIFY(db.Open(path));
            QCOMPARE(Count(db, "pragma_integrity_check WHERE integrity_check <> 'ok';"), 0);
            QCOMPARE(Count(db, QString("Property WHERE ID = -2 AND Value = %1;").arg(CZadeveSqLiteDB::SchemaVersion)),
                1);
            QCOMPARE(Count(db, "Info WHERE ChangedMode < 2 AND OverrideFrom IS NULL;"), infos - infos / 3);
        }
    }
};

ZN_TEST(KillTest)
#include "KillTest.moc"
