#include "Gallery/Database/ColumnBindings.h"
#include "Gallery/Database/SqLiteDB.h"
#include "base/xml/CXmlWriteString.h"
#include "store/support/FaultLog.h"
#include "support/TestMain.h"

#include <QDateTime>
#include <QElapsedTimer>
#include <QFile>
#include <QTemporaryDir>
#include <QTest>

using namespace ZnSqLite;

class CSqLiteDBTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void init()
    {
        m_db.SetLogger(&m_log);
        QCOMPARE(m_db.OpenCreate(m_folder.filePath("test.db")), static_cast<int>(Ok));
        m_db.Execute("DROP TABLE IF EXISTS T;");
        m_db.Execute("CREATE TABLE T (A, B);");
        m_log.TakeLines();
    }

    void OpensAndCloses()
    {
        CSqLiteDB db;
        const QString path = m_folder.filePath(QString::fromUtf8("leerlingen é 漢.db"));
        QCOMPARE(db.OpenExisting(path), 14);
        QVERIFY(!db.IsOpen());
        QCOMPARE(db.Execute("CREATE TABLE T (A);"), static_cast<int>(NoConnection));
        QCOMPARE(db.OpenCreate(path), static_cast<int>(Ok));
        QCOMPARE(db.Execute("CREATE TABLE T (A);"), static_cast<int>(Done));
        QVERIFY(QFile::exists(path));
        QCOMPARE(db.GetJournalMode(), CSqLiteDB::JournalMode::Delete);
        db.SetSynchronous(CSqLiteDB::Synchronous::Off);
        QCOMPARE(db.GetSynchronous(), CSqLiteDB::Synchronous::Off);

        QFile foreign(m_folder.filePath("foreign.txt"));
        QVERIFY(foreign.open(QIODevice::WriteOnly));
        foreign.write(QByteArray(4096, 'x'));
        foreign.close();
        QCOMPARE(db.OpenExisting(foreign.fileName()), static_cast<int>(Ok));
        QVERIFY(!db.IsReadable());
    }

    void RunsOneStatementToItsEnd()
    {
        QCOMPARE(m_db.Execute("INSERT INTO T VALUES (1, 2), (3, 4);"), static_cast<int>(Done));
        QCOMPARE(m_db.GetChanges(), 2);
        QCOMPARE(m_db.Execute("SELECT * FROM T;"), static_cast<int>(Done));
        QVERIFY(m_log.TakeLines().isEmpty());
        QCOMPARE(m_db.Execute("DELETE FROM T; "), static_cast<int>(PartialPrepared));
        QCOMPARE(m_db.Execute("INSERT INTO T VALUES (?1, ?2);", CSqlValues().AddInt(1)),
            static_cast<int>(InvalidParameter));
        QCOMPARE(m_db.Execute("SELECT \"text\" FROM T;"), 1);
        QCOMPARE(m_log.TakeLines().last(),
            QString("CSqLiteDB::Prepare: SELECT \"text\" FROM T;\nError: 1 = no such column: text"));

        CSqLiteStatement count;
        m_db.Prepare("SELECT count(*) FROM T;", count);
        QVERIFY(count.Step());
        QCOMPARE(count.GetInt(0), 2);
    }

    void WaitsForABusyFile()
    {
        CSqLiteDB other;
        other.OpenExisting(m_folder.filePath("test.db"));
        QCOMPARE(other.BeginTransaction(CSqLiteDB::Transaction::Exclusive), static_cast<int>(Done));
        QCOMPARE(m_db.Execute("DELETE FROM T;"), static_cast<int>(Busy));
        m_db.SetBusyRetries(3, 20);
        QElapsedTimer timer;
        timer.start();
        QCOMPARE(m_db.Execute("DELETE FROM T;"), static_cast<int>(Busy));
        QVERIFY(timer.elapsed() >= 60);
        m_db.SetBusyRetries(0);
        other.Rollback();
        QCOMPARE(m_db.Execute("DELETE FROM T;"), static_cast<int>(Done));
    }

    void KeepsValues()
    {
        const COleDateTime time(2026, 9, 1, 8, 30, 0);
        const CGuid guid(1, 2, 3, 4);
        const QString text = QString::fromUtf8("\"quoted\" é 漢 😀");
        CSqLiteStatement insert;
        m_db.Prepare("INSERT INTO T VALUES (?1, ?2);", insert);
        const auto add = [&insert](int first, int second) {
            return first == Ok && second == Ok && insert.ExecuteOnce();
        };
        QVERIFY(add(insert.BindString(1, text), insert.BindText16(2, u"wide", -1)));
        QVERIFY(add(insert.BindID(1, 0x7fffffff), insert.BindGuid(2, guid)));
        QVERIFY(add(insert.BindDateTime(1, time, DateStorage::MSecs),
            insert.BindDateTime(2, time, DateStorage::DayNumber)));
        QVERIFY(add(insert.BindUInt(1, 4294967295u), insert.BindString(2, "2026-09-01 08:30:00")));
        QCOMPARE(insert.BindDateTime(1, time, DateStorage::Text), static_cast<int>(NotImplemented));

        CSqLiteAccessor rows;
        m_db.Prepare("SELECT A, B FROM T ORDER BY rowid;", rows);
        QVERIFY(rows.IsAtEnd());
        QCOMPARE(rows.MoveNext(), static_cast<int>(Row));
        QCOMPARE(rows.MoveFirst(), static_cast<int>(Row));
        QCOMPARE(rows.GetString(0), text);
        QCOMPARE(ToQString(rows.GetColumnText16(1)), QStringLiteral("wide"));
        ZnChar buffer[5];
        QCOMPARE(rows.CopyColumnText(1, buffer, 5), 4);
        QCOMPARE(rows.CopyColumnText(1, buffer, 4), 5);
        QCOMPARE(buffer[0], u'\0');

        QCOMPARE(rows.MoveNext(), static_cast<int>(Row));
        QCOMPARE(rows.GetID(0), 0x7fffffff);
        QCOMPARE(rows.GetIntOrMinusOne(0), -1);
        QCOMPARE(rows.GetInt(0), 0);
        QVERIFY(rows.GetString(0).isNull());
        QVERIFY(!rows.GetQCString(0).isNull());
        QVERIFY(rows.GetQDateTime(0, DateStorage::DayNumber).IsNull());
        QCOMPARE(rows.GetString(1), guid.ToHexBytes());

        QCOMPARE(rows.MoveNext(), static_cast<int>(Row));
        QCOMPARE(rows.GetQDateTime(0, DateStorage::MSecs), time);
        QCOMPARE(rows.GetQDateTime(1, DateStorage::DayNumber), time);

        QCOMPARE(rows.MoveNext(), static_cast<int>(Row));
        QCOMPARE(rows.GetInt64(0), std::int64_t(4294967295));
        QCOMPARE(rows.GetQDateTime(1, DateStorage::Text), time);
        QCOMPARE(rows.GetDate(1, DateStorage::Text), QDate(2026, 9, 1));
        QCOMPARE(rows.MoveNext(), static_cast<int>(Done));
        QVERIFY(rows.IsAtEnd());
    }

    void FillsBoundFields()
    {
        const CGuid id(1, 2, 3, 4);
        m_db.Execute("INSERT INTO T VALUES (?1, NULL);", CSqlValues().AddText(id.ToCompactString()));
        CSqLiteAccessor rows;
        m_db.Prepare("SELECT A, B, 'Toets' FROM T;", rows);
        CGuid guid;
        int number = 3;
        int state = 0;
        QString name;
        rows.AddColumn(std::make_unique<CFieldColumn<CGuid>>("ID", guid));
        rows.AddColumn(std::make_unique<CFieldColumn<int>>("Number", number, -1, &state));
        CFieldColumn<QString> column("Name", name);
        QCOMPARE(rows.MoveFirst(), static_cast<int>(Row));
        QCOMPARE(guid, id);
        QCOMPARE(number, -1);
        QCOMPARE(state, static_cast<int>(ColumnState::Null));
        column.Read(rows, 2);
        CXmlWriteString xml;
        column.Write(xml);
        QCOMPARE(ToQString(xml.Text.GetText()).trimmed(), QString("<Name>Toets</Name>"));
    }

    void FillsTextBuffers()
    {
        CSqLiteAccessor rows;
        m_db.Prepare("SELECT 'één', 'één', 'te lang', NULL;", rows);
        char narrow[6];
        ZnChar wide[4];
        char tooSmall[7] = "old";
        ZnChar none[4] = u"old";
        int state = 0;
        rows.AddColumn(std::make_unique<CTextBufferColumn>("A", narrow, 6));
        rows.AddColumn(std::make_unique<CTextBufferColumn>("B", wide, 4));
        rows.AddColumn(std::make_unique<CTextBufferColumn>("C", tooSmall, 7));
        rows.AddColumn(std::make_unique<CTextBufferColumn>("D", none, 4, &state));
        QCOMPARE(rows.MoveFirst(), static_cast<int>(Row));
        const QStringList texts{narrow, ToQString(wide), tooSmall, ToQString(none)};
        QCOMPARE(texts, (QStringList{"één", "één", "", ""}));
        QCOMPARE(state, static_cast<int>(ColumnState::Null));
        CXmlWriteString xml;
        CTextBufferColumn("B", wide, 4).Write(xml);
        CTextBufferColumn("D", none, 4).Write(xml);
        QVERIFY(ToQString(xml.Text.GetText()).trimmed().endsWith("n</B>"));
    }

    void LogNamesTheWrappersOwnResults()
    {
        for (int result : {NoStatement, NoData, OsError})
            m_db.CheckResult("call", 7, result);
        const QString log = m_log.TakeLines().join(' ');
        for (const char* line : {"7:call: -1 NoStatement", "7:call: -7 NoData", "7:call: -9 OsError"})
            QVERIFY2(log.contains(line), line);
    }

    void KeepsALeadingByteOrderMark()
    {
        const QString text = QChar(0xFEFF) + QString("Toets");
        m_db.Execute("INSERT INTO T VALUES (?1, 0);", CSqlValues().AddText(text));
        CSqLiteStatement row;
        m_db.Prepare("SELECT A FROM T;", row);
        QVERIFY(row.Step());
        QCOMPARE(row.GetString(0), text);
        QCOMPARE(QString(row.GetQCString(0)), text);
    }

    void StatementWithoutText()
    {
        CSqLiteStatement statement;
        QVERIFY(!statement.Step());
        QCOMPARE(statement.GetLastResult(), static_cast<int>(NoStatement));
        QVERIFY(!statement.ExecuteOnce());
        m_db.Execute("INSERT INTO T VALUES (1, 2);");
        m_db.Prepare("SELECT * FROM T;", statement);
        QVERIFY(!statement.ExecuteOnce());
        QCOMPARE(statement.GetInt(1), 2);
    }

    void NamesResults()
    {
        QCOMPARE(CSqLiteError(5, "locked").ToLongText(), QStringLiteral("CSqLiteError error=5=BUSY: locked"));
        QCOMPARE(CSqLiteError(-3).GetName(), QStringLiteral("NoConnection"));
        QCOMPARE(CSqLiteError(9999).GetName(), QString());
        QCOMPARE(CSqLiteError(Done).ToHResult(true), 0);
        QCOMPARE(CSqLiteError(Done).ToHResult(false), 265926);
    }

private:
    QTemporaryDir m_folder;
    FaultLog m_log;
    CSqLiteDB m_db;
};

ZN_TEST(CSqLiteDBTest)
#include "CSqLiteDBTest.moc"
