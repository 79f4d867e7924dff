#include "store/support/TestDatabase.h"
#include "support/TestMain.h"
#include "sync/tables/CTableImport.h"

#include <QTemporaryFile>

Q_DECLARE_METATYPE(SyncResult)

class CTableImportTest : public QObject
{
    Q_OBJECT
private Q_SLOTS:
    void WritesWhatTheServiceSent_data();
    void WritesWhatTheServiceSent();
    void TellsHowAReplyEnds_data();
    void TellsHowAReplyEnds();
    void LeavesWhatWasNotSentYet();
};

namespace {

SyncResult Import(CTableImport& import, const QByteArray& reply)
{
    QTemporaryFile file;
    return file.open() && file.write(reply) == reply.size() && file.flush() ? import.Import(file.fileName())
                                                                            : SyncResult::Failed;
}

} // namespace

void CTableImportTest::WritesWhatTheServiceSent_data()
{
    QTest::addColumn<QByteArray>("data");
    QTest::addColumn<QString>("query");
    QTest::addColumn<QString>("expected");
    const auto add = [](const char* name, const char* data, const char* query, const char* expected) {
        QTest::newRow(name) << QByteArray(data) << QString(query) << QString::fromUtf8(expected);
    };
    add("renamed, in any order, with what nobody knows",
        "<CourseSchedules><CourseSchedule><New><ID>3</ID></New><Hour>258</Hour><Course>4</Course><ID>9</ID>"
        "<Newer><Course>5</Course></Newer></CourseSchedule></CourseSchedules>",
        "SELECT ID || ' ' || Course || ' ' || WeekHour FROM CourseSchedule", "9 4 258");
    add("the same name elsewhere",
        "<WeekTimeHours><WeekTimeHour><ID>9</ID><WeekTimeDay>2</WeekTimeDay><WeekHour>258</WeekHour>"
        "</WeekTimeHour></WeekTimeHours>",
        "SELECT WeekHour || ' ' || SecondFrom FROM WeekTimeHour", "258 -1");
    add("items of several tables",
        "<Items><Room><ID>1</ID><Name>Zaal &#233;&#233;n</Name></Room><Subject><ID>1</ID>"
        "<Name>Wiskunde</Name></Subject></Items>",
        "SELECT Room.Name || ' ' || Subject.Name FROM Room, Subject", "Zaal één Wiskunde");
    add("a text over lines, an instant, and in step with the service",
        "<Infos><Info><GlobalID>000102030405060708090a0b0c0d0e0f</GlobalID>"
        "<Start>2026-03-02 08:30:00</Start><Text>Lees  p. 3 &amp; 4\nen &lt;maak&gt; 5</Text></Info></Infos>",
        "SELECT Date || ' ' || Text || ' ' || ChangedMode FROM Info", "46083.3541666667 Lees  p. 3 & 4\nen <maak> 5 2");
    add("a row doesn't take over from the one before",
        "<Courses><Course><ID>1</ID><Weeks>3</Weeks><Subject>5</Subject></Course><Course><ID>2</ID><Weeks/>"
        "</Course></Courses>",
        "SELECT group_concat(ID || ':' || ifnull(Weeks, '-') || ':' || ifnull(Subject, '-'), ' ') FROM Course",
        "1:3:5 2:-:-");
    add("an empty list",
        "<Infos/><WeekCounts><WeekCount><ID>1</ID><Count>2</Count><ValidFrom>20260901</ValidFrom>"
        "</WeekCount></WeekCounts>",
        "SELECT WeekCount FROM WeekCount", "2");
    add("indented, with values that don't parse",
        "<Courses>\r\n  <Course>\r\n\t<ID> 7x</ID>\r\n  <ScheduleID>12345678901x</ScheduleID> <Weeks>x"
        "</Weeks>\r\n  <ValidFrom>20261340</ValidFrom>\r\n  </Course>\r\n</Courses>",
        "SELECT ID || ' ' || ScheduleID || ' ' || Weeks || ' ' || ValidFrom FROM Course", "7 12345678901 0 0.0");
    add("a colour",
        "<CourseColors><CourseColor><Course>1</Course><UserType>285</UserType><User>7</User>"
        "<Color>#FF8000</Color></CourseColor></CourseColors>",
        "SELECT Color FROM CourseColor", "#ff8000");
    add("options",
        "<Options><Option><ID>0</ID><Value>7'); DROP</Value></Option><Option><Value>lost</Value></Option>"
        "<Option><ID>5</ID></Option></Options>",
        "SELECT group_concat(ID || '=' || ifnull(Value, 'NULL'), ' ') FROM Property WHERE ID >= 0",
        "0=7'); DROP 5=NULL");
    add("intervals",
        "<SynchroniseFrequencies><Download><High>5</High><Low>60</Low></Download><Upload><High>2</High>"
        "</Upload></SynchroniseFrequencies>",
        "SELECT group_concat(ID || '=' || CAST(Value AS INTEGER), ' ') FROM (SELECT *"
        " FROM Property WHERE ID BETWEEN -7 AND -4 ORDER BY ID DESC)",
        "-4=300000 -5=3600000 -6=120000");
}

void CTableImportTest::WritesWhatTheServiceSent()
{
    QFETCH(QByteArray, data);
    QFETCH(QString, query);
    TestDatabase db;
    CTableImport import(&db);
    QCOMPARE(Import(import, "<?xml version=\"1.0\"?><Data>\n<ReadDate>20260302083000</ReadDate><Version>4</Version>\n"
                                + data + "\n</Data>"),
        SyncResult::Success);
    QTEST(db.Read(query).toString(), "expected");
    QVERIFY(import.IsUpdated());
    QCOMPARE(import.GetReadDate(), COleDateTime(2026, 3, 2, 8, 30, 0));
    QCOMPARE(import.GetVersion(), 4);
}

void CTableImportTest::TellsHowAReplyEnds_data()
{
    QTest::addColumn<QByteArray>("reply");
    QTest::addColumn<SyncResult>("result");
    QTest::addColumn<QString>("code");
    QTest::addColumn<int>("written");
    const QByteArray row = "<Data><Students><Student><ID>1</ID></Student>";
    QTest::newRow("nothing new") << QByteArray("<Data/>") << SyncResult::Success << "" << 0;
    QTest::newRow("cut off in a list") << row << SyncResult::Failed << "" << 0;
    QTest::newRow("cut off behind it") << row + "</Students>" << SyncResult::Failed << "" << 0;
    QTest::newRow("empty") << QByteArray() << SyncResult::Failed << "" << 0;
    QTest::newRow("an error behind rows")
        << row + "</Students><Error><Message>Sorry</Message><Nr>12</Nr></Error></Data>" << SyncResult::NotDone << "12"
        << 1;
    QTest::newRow("an error alone") << QByteArray("<Error><Code>21fUZ</Code></Error>") << SyncResult::NotDone << "21fUZ"
                                    << 0;
    QTest::newRow("a page") << QByteArray("<html><body>Busy</body></html>") << SyncResult::NotDone << "" << 0;
}

void CTableImportTest::TellsHowAReplyEnds()
{
    QFETCH(QByteArray, reply);
    QFETCH(QString, code);
    QFETCH(int, written);
    TestDatabase db;
    CTableImport import(&db);
    QTEST(Import(import, reply), "result");
    QCOMPARE(import.GetErrorCode(), code);
    QCOMPARE(import.IsSignOutCode(), code == "21fUZ");
    QCOMPARE(import.GetVersion(), -1);
    QCOMPARE(db.Read("SELECT count(*) FROM Student").toInt(), written);
    QCOMPARE(import.IsUpdated(), written > 0);
}

void CTableImportTest::LeavesWhatWasNotSentYet()
{
    TestDatabase db;
    for (int mode : {0, 1, 2})
        QVERIFY(db.Execute(QStringLiteral(
            "INSERT INTO CourseColor (Course, UserType, User, Color, ChangedMode) VALUES (%1, 285, 7, 'mine', %1);")
                               .arg(mode)));
    QVERIFY(db.Execute("INSERT INTO TableStatus (ID, Type, TableID) VALUES (1, 6, 62);"));
    CTableImport import(&db);
    QCOMPARE(Import(import, "<Data><ClearTable>62</ClearTable><ClearTable>99</ClearTable></Data>"),
        SyncResult::Success);
    QCOMPARE(db.Read("SELECT group_concat(ChangedMode) FROM CourseColor").toString(), "0,1");
    QCOMPARE(db.Read("SELECT count(*) FROM TableStatus").toInt(), 0);
}

ZN_TEST(CTableImportTest)
#include "CTableImportTest.moc"
