#include "store/database/Schema.h"
#include "store/database/Tables.h"
#include "store/support/TestDatabase.h"
#include "support/TestMain.h"

namespace {

struct Undo
{
    // The last version that lacks what the statement takes away.
    int version;
    const char* sql;
};

// The oldest version whose tables are kept in a file. Agendas of older versions are made from that file.
constexpr int OldestSchema = 38;

QString GetSchemaFile(int version)
{
    return QString(ZN_TEST_DATA "/version%1.sql").arg(version);
}

// These statements lead from that version back to the first one.
const Undo undos[] = {
    {37, "ALTER TABLE Info DROP COLUMN OverrideFrom;"},
    {37, "ALTER TABLE Info DROP COLUMN OverrideTo;"},
    {36, "ALTER TABLE InfoCategory DROP COLUMN Sequence;"},
    {34, "ALTER TABLE KwotelClass DROP COLUMN Leerjaar;"},
    {33, "ALTER TABLE Info DROP COLUMN Resource;"},
    {32, "ALTER TABLE InfoColor DROP COLUMN ReadDate;"},
    {31, "UPDATE InfoColor SET UserType = 0;"},
    {30, "ALTER TABLE InfoLink DROP COLUMN ChangedMode;"},
    {29, "DROP TABLE DefaultInfo;"},
    {28, "DROP TABLE CourseColor;"},
    {27, "DROP INDEX AbsentRegistration_ScheduleID;"},
    {27, "ALTER TABLE AbsentRegistration DROP COLUMN ScheduleID;"},
    {27, "DROP INDEX Info_ScheduleID;"},
    {26, "ALTER TABLE Info DROP COLUMN ScheduleID;"},
    {26, "DROP INDEX Course_ScheduleID;"},
    {26, "ALTER TABLE Course DROP COLUMN ScheduleID;"},
    {25, "ALTER TABLE Room DROP COLUMN Abbreviation;"},
    {24, "ALTER TABLE Course DROP COLUMN Weeks;"},
    {24, "DROP TABLE WeekCount;"},
    {24, "DROP TABLE CurrentWeek;"},
    {23, "DROP TABLE InfoColor;"},
    {21, "DROP TABLE StudentCourseSchedule;"},
    {20, "ALTER TABLE KwotelClass DROP COLUMN Schoolyear;"},
    {19, "DROP TABLE AbsentRegistration;"},
    {19, "DROP TABLE AbsentType;"},
    {18, "ALTER TABLE Info DROP COLUMN Opdracht;"},
    {17, "DROP TABLE UserStudent;"},
    {16, "ALTER TABLE StudentCourse DROP COLUMN CourseItem;"},
    {15, "ALTER TABLE CourseItem DROP COLUMN Classpart;"},
    {14, "ALTER TABLE CourseItem DROP COLUMN Options;"},
    {13, "DROP TABLE StudentCourse;"},
    {12, "ALTER TABLE Subject DROP COLUMN Abbreviation;"},
    {12, "ALTER TABLE Teacher DROP COLUMN Abbreviation;"},
    {10, "ALTER TABLE TableStatus DROP COLUMN Version;"},
    {7, "DROP TABLE InfoLink;"},
    {6, "DROP TABLE UserProperty;"},
    {5, "ALTER TABLE InfoCategory DROP COLUMN Color;"},
    {4, "ALTER TABLE KwotelClass DROP COLUMN Titularis;"},
    {4, "ALTER TABLE KwotelClass DROP COLUMN Titularis2;"},
    {3, "ALTER TABLE Student DROP COLUMN ValidFrom;"},
    {3, "ALTER TABLE Student DROP COLUMN ValidTo;"},
    {2, "DROP TABLE TableStatus;"},
    {1, "ALTER TABLE Info DROP COLUMN EndDate;"},
    {0, "ALTER TABLE Info DROP COLUMN TargetType;"},
    {0, "ALTER TABLE Info DROP COLUMN Target;"},
};

// A row that wasn't sent and one that was, in each table that goes to the web service.
const char* const rows[] = {
    "INSERT INTO Info (GlobalID, Text, Date, EndDate, CreatorType, ChangedMode) VALUES"
    " ('new', 'Toets', 46000, 46000, 285, 0), ('underway', 'Huiswerk', 46000, 46000, 285, 1),"
    " ('sent', '', 46000, 46000, 285, 2);",
    "INSERT INTO InfoLink (GlobalID, InfoID, ChangedMode) VALUES ('a', 'new', 0), ('b', 'sent', 2);",
    "INSERT INTO InfoColor (InfoID, UserType, User, ChangedMode) VALUES ('new', 285, 7, 0), ('sent', 285, 7, 2);",
    "INSERT INTO CourseColor (Course, UserType, User, ChangedMode) VALUES (1, 285, 7, 0), (2, 285, 7, 2);",
    "INSERT INTO DefaultInfo (GlobalID, ChangedMode) VALUES ('a', 0), ('b', 2);",
    "INSERT INTO AbsentRegistration (GlobalID, Student, Type, RegistrationTime, ChangedMode)"
    " VALUES ('a', 1, 1, 46000, 0), ('b', 2, 1, 46000, 2);",
    "INSERT INTO StudentCourseSchedule (Course, Student, ValidFrom, ChangedMode)"
    " VALUES (1, 1, 46000, 0), (1, 2, 46000, 2);",
    "INSERT INTO Student (ID) VALUES (1);",
    "INSERT INTO TableStatus (ID, Type, TableID) VALUES (1, 5, 0), (1, 5, 8);",
};

// Empty for a table that doesn't exist.
QString GetColumns(TestDatabase& db, const QString& table)
{
    const QString columns = "SELECT group_concat(name) FROM (SELECT name FROM pragma_table_info('%1') ORDER BY name);";
    return db.Read(columns.arg(table)).toString();
}

// Describes every table with its columns, and every index.
QStringList Describe(TestDatabase& db)
{
    QStringList description;
    for (const Schema::CTableText& table : Schema::GetTables())
        description.append(QString(table.name) + ": " + GetColumns(db, table.name));
    description.append(
        db.Read("SELECT group_concat(name) FROM (SELECT name FROM sqlite_master WHERE type = 'index' ORDER BY name);")
            .toString());
    return description;
}

// Writes an agenda as a planner of that version left it.
void WriteOldAgenda(TestDatabase& db, int version)
{
    QFile tables(GetSchemaFile(std::max(version, OldestSchema)));
    QVERIFY2(tables.open(QIODevice::ReadOnly), qPrintable(tables.fileName() + " is missing"));
    QVERIFY(ZnSqLite::IsSuccess(db.OpenCreate(db.GetPath())));
    QCOMPARE(db.ExecuteBase("BEGIN;" + tables.readAll() + "COMMIT;"), 0);
    const auto save = db.BeginSave();
    for (const char* row : rows)
        QVERIFY(db.Execute(row));
    for (const CTable& table : GetTables())
        QVERIFY(db.Execute(
            QString("INSERT INTO TableStatus (ID, Type, TableID) VALUES (1, 6, %1);").arg(int(table.number))));
    for (const Undo& undo : undos)
        QVERIFY2(undo.version < version || db.Execute(undo.sql), undo.sql);
    QVERIFY(db.Execute(QString("INSERT INTO Property (ID, Value) VALUES (-2, %1);").arg(version)));
    QVERIFY(save->Commit());
}

int CountUnsent(TestDatabase& db, const QString& table)
{
    return db.Read(QString("SELECT count(*) FROM %1 WHERE ChangedMode IN (0, 1);").arg(table)).toInt();
}

// Describes the table's columns and counts its rows. Empty for a table that doesn't exist.
QString DescribeContents(TestDatabase& db, const QString& table)
{
    const QString columns = GetColumns(db, table);
    return columns.isEmpty() ? columns : columns + db.Read("SELECT count(*) FROM " + table + ';').toString();
}

} // namespace

class MigrationsTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void EveryVersionBecomesTheCurrentOne_data()
    {
        QTest::addColumn<int>("version");
        for (int version = 0; version <= CZadeveSqLiteDB::SchemaVersion; ++version)
            QTest::addRow("%d", version) << version;
    }

    void EveryVersionBecomesTheCurrentOne()
    {
        QFETCH(int, version);
        TestDatabase current;
        TestDatabase db(false);
        WriteOldAgenda(db, version);
        if (QTest::currentTestFailed())
            return;
        QMap<QString, int> unsent;
        for (const CTable& table : GetTables()) {
            const bool exists = !GetColumns(db, table.name).isEmpty();
            // Older versions don't mark links themselves, but one link belongs to an unsent info and so counts as
            // unsent.
            if (exists && table.IsUploaded())
                unsent[table.name] = table.number == TableNumber::InfoLink ? 1 : CountUnsent(db, table.name);
        }

        QVERIFY(db.Open(db.GetPath()));
        QCOMPARE(db.Read("SELECT Value FROM Property WHERE ID = -2;").toDouble(),
            double(CZadeveSqLiteDB::SchemaVersion));
        QCOMPARE(Describe(db), Describe(current));
        for (auto table = unsent.cbegin(); table != unsent.cend(); ++table)
            QVERIFY2(CountUnsent(db, table.key()) == table.value(), qPrintable(table.key()));
        QCOMPARE(db.Read("SELECT Text FROM Info WHERE GlobalID = 'underway';").toString(), QString("Huiswerk"));
        QCOMPARE(db.Read("SELECT EndDate FROM Info WHERE GlobalID = 'underway';").toDouble(), 46000.0);
        QCOMPARE(db.IsCreatedNew(), version <= 8);
        QCOMPARE(db.Read("SELECT count(*) FROM Student;").toInt(), version <= 8 ? 0 : 1);
    }

    // By the time that an agenda is upgraded, the school may have values for a new column. A sent row that stayed would
    // lack them, and its next edit would delete them at the school.
    void AChangedTableIsDownloadedAnew_data() { EveryVersionBecomesTheCurrentOne_data(); }
    void AChangedTableIsDownloadedAnew()
    {
        QFETCH(int, version);
        TestDatabase db(false);
        WriteOldAgenda(db, version);
        if (QTest::currentTestFailed())
            return;
        QMap<QString, QString> contents;
        for (const CTable& table : GetTables())
            contents[table.name] = DescribeContents(db, table.name);

        QVERIFY(db.Open(db.GetPath()));
        for (const CTable& table : GetTables()) {
            const QString before = contents[table.name];
            if (before.isEmpty() || before == DescribeContents(db, table.name))
                continue;
            const QString sent = "SELECT 1 FROM %1 WHERE ChangedMode = 2;";
            QVERIFY2(!table.IsUploaded() || !db.Read(sent.arg(table.name)).isValid(), qPrintable(table.name));
            // Agendas up to version 8 are downloaded anew as a whole.
            const QString status = "SELECT 1 FROM TableStatus WHERE TableID = %1;";
            QVERIFY2(version <= 8 || !db.Read(status.arg(int(table.number))).isValid(), qPrintable(table.name));
        }
    }

    void AVersionlessFileIsTheOldest()
    {
        TestDatabase db;
        QVERIFY(db.Execute("DELETE FROM Property;"));
        QVERIFY(db.Execute(rows[1]));
        QVERIFY(db.Open(db.GetPath()));
        QCOMPARE(db.Read("SELECT Value FROM Property WHERE ID = -2;").toDouble(),
            double(CZadeveSqLiteDB::SchemaVersion));
        QCOMPARE(CountUnsent(db, "InfoLink"), 1);
    }

    void AFailedStepUndoesAll()
    {
        TestDatabase db;
        QVERIFY(db.Execute("UPDATE Property SET Value = 36;"));
        QVERIFY(db.Execute("ALTER TABLE InfoCategory DROP COLUMN Sequence;"));
        QVERIFY(db.Execute("DROP TABLE Info;"));
        QVERIFY(!db.Open(db.GetPath()));
        QVERIFY(!db.TakeFaults().isEmpty());

        ZnSqLite::CSqLiteDB file;
        ZnSqLite::CSqLiteStatement statement;
        file.OpenExisting(db.GetPath());
        file.Prepare("SELECT count(*) FROM pragma_table_info('InfoCategory') WHERE name = 'Sequence';", statement);
        QVERIFY(statement.Step());
        QCOMPARE(statement.GetInt(0), 0);
    }
};

ZN_TEST(MigrationsTest)
#include "MigrationsTest.moc"
