#include "Application.h"
#include "model/agenda/CDay.h"
#include "model/info/CInfos.h"
#include "model/people/CShowedUser.h"
#include "store/database/CZadeveSqLiteDB.h"
#include "store/support/FaultLog.h"
#include "store/support/StoreData.h"
#include "store/tables/CInfoCategoryLite.h"
#include "store/tables/CLiteBackendFactory.h"

#include <QTemporaryDir>

#include <benchmark/benchmark.h>

#include <sqlite3.h>

using namespace Zadeve;

// Measures what a teacher waits for when the planner starts: the agenda is read from the database file. For comparison,
// the same queries are run on SQLite alone, with every column read.
namespace {

const QDate firstDay(2024, 9, 2);

// These statements make 2,000 students in 100 classes of twelve courses, 200 teachers and 20,000 infos, of which 1,100
// are made by or aimed at teacher 7.
const char* const schoolTexts[] = {
    "WITH RECURSIVE n(i) AS (SELECT 0 UNION ALL SELECT i + 1 FROM n WHERE i < 1999)"
    " INSERT INTO Student SELECT i, 'Name ' || i, 'First name', 45536, NULL FROM n;",
    "INSERT INTO StudentClass SELECT ID, ID, 1, ID / 20, 45536, 45900 FROM Student;",
    "INSERT INTO KwotelClass SELECT ID, 'K' || ID, NULL, NULL, 2024, 1 FROM Student WHERE ID < 100;",
    "INSERT INTO Class SELECT ID, 'K' || ID, 45536, NULL FROM Student WHERE ID < 100;",
    "INSERT INTO Course SELECT ID, 5000 + ID, ID % 200, 1, 1, 0, NULL, 45536, 45900 FROM Student WHERE ID < 1200;",
    "INSERT INTO CourseItem SELECT ID, ID, ID / 12, NULL, 0, 45536, 45900 FROM Course;",
    "INSERT INTO CourseSchedule SELECT ID * 4 + i, ID, (ID + i) % 5 * 256 + (ID / 5 + i) % 9, 45536, 45900"
    " FROM Course, (SELECT 0 AS i UNION SELECT 1 UNION SELECT 2 UNION SELECT 3);",
    "INSERT INTO CourseRoom SELECT ID, Course, WeekHour, ID % 80, 45536, 45900 FROM CourseSchedule;",
    "INSERT INTO StudentCourse SELECT StudentClass.ID, StudentClass.ID, Course.ID, Student, Course.ID, 45536, 45900"
    " FROM StudentClass INNER JOIN Course ON Course.ID / 12 = KwotelClass;",
    "INSERT INTO WeekTimeDay SELECT ID, 1, NULL, NULL, ID, NULL, NULL FROM Student WHERE ID < 5;",
    "INSERT INTO WeekTimeHour SELECT ID, ID / 9, ID % 9, NULL, ID / 9 * 256 + ID % 9,"
    " 30600 + ID % 9 * 3000, 33600 + ID % 9 * 3000, NULL, NULL FROM Student WHERE ID < 45;",
    "INSERT INTO InfoCategory (ID, Name, Options) VALUES (1, 'taak', 0), (4, 'uitstap', 4);",
    "WITH RECURSIVE n(i) AS (SELECT 0 UNION ALL SELECT i + 1 FROM n WHERE i < 19999)"
    " INSERT INTO Info SELECT printf('%013d-0000000000A00', i), NULL, 5000 + i % 1200, NULL,"
    " 45537 + i % 280 + 0.4, 45537 + i % 280 + 0.44, NULL, NULL, 1,"
    " 'Exercise ' || i || ', see https://school.example/' || i"
    " || ', and learn the words of the whole chapter by heart', 285, i % 200,"
    " CASE WHEN i % 40 = 10 THEN 271 WHEN i % 20 = 0 THEN 285 END,"
    " CASE WHEN i % 40 = 10 THEN 0 WHEN i % 20 = 0 THEN 7 END, NULL, 2, NULL FROM n;",
    "INSERT INTO InfoLink SELECT printf('%013d-0000000000B00', rowid), GlobalID, 17, rowid % 2000, 2, NULL"
    " FROM Info WHERE TargetType = 271;",
    "INSERT INTO InfoLink SELECT printf('%013d-0000000000C00', rowid), GlobalID, 285, rowid % 8, 2, NULL"
    " FROM Info WHERE TargetType = 271;",
    "INSERT INTO InfoColor SELECT GlobalID, 285, 7, '#ff0000', NULL, 2 FROM Info WHERE Target = 7 AND rowid % 3 = 0;",
};

class School
{
public:
    School()
    {
        MakeCurrent();
        if (!m_database.Open(GetPath()))
            qFatal("The database doesn't open");
        m_database.ExecuteBase("BEGIN;");
        for (const char* text : schoolTexts) {
            if (m_database.ExecuteBase(text) != 0)
                qFatal("%s", qPrintable(m_database.GetErrorMessage()));
        }
        m_database.ExecuteBase("COMMIT;");
        m_data.login.SetUser({UserType::Teacher, 7, 70}, 1);
        m_data.currentDate = COleDateTime(firstDay);
    }
    ~School()
    {
        Clear();
        m_database.Close();
    }

    QString GetPath() const { return m_folder.filePath("Zadeve.lpc"); }

    void Clear()
    {
        m_data.userData.Clear(false);
        m_data.ResetAll();
        QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
    }
    // Loads the school-wide tables, which must be in memory before anybody's agenda is.
    void LoadSchool()
    {
        MakeCurrent();
        Clear();
        m_data.LoadAll();
        CInfoCategoryLite().LoadAll(m_data.GetInfoCategories());
    }
    int LoadDay()
    {
        m_data.userData.GetDay(COleDateTime(firstDay));
        return m_data.userData.GetInfos()->GetCount();
    }

    // The texts of the queries that a load runs.
    QStringList GetQueries()
    {
        FaultLog log;
        LoadSchool();
        m_database.SetLogger(&log);
        m_database.SetTracing(true);
        LoadDay();
        m_database.SetTracing(false);
        m_database.SetLogger(nullptr);
        return log.TakeLines().filter(QStringLiteral("SELECT"));
    }

private:
    // Other benchmarks make their own agendas current, so this one has to be made current again.
    void MakeCurrent()
    {
        CAgendaHost::SetCurrent(&m_host);
        CBackendFactory::SetCurrent(&m_backends);
        CZadeveData::SetCurrent(&m_data);
        CZadeveSqLiteDB::SetCurrent(&m_database);
    }

    QTemporaryDir m_folder;
    CZadeveSqLiteDB m_database;
    CLiteBackendFactory m_backends{m_database};
    FakeHost m_host;
    FakeTables m_unused;
    StoreData m_data{m_unused};
};

School& GetSchool()
{
    MakeApplication();
    static School school;
    return school;
}

void FirstLoadOfATeacher(benchmark::State& state)
{
    School& school = GetSchool();
    int infos = 0;
    for (auto _ : state) {
        state.PauseTiming();
        school.LoadSchool();
        state.ResumeTiming();
        infos = school.LoadDay();
    }
    state.counters["infos"] = infos;
}
BENCHMARK(FirstLoadOfATeacher)->Unit(benchmark::kMicrosecond);

// Reads the column in the type that it is stored in, so that SQLite converts nothing.
std::size_t ReadColumn(sqlite3_stmt* statement, int column)
{
    switch (sqlite3_column_type(statement, column)) {
    case SQLITE_INTEGER: return static_cast<std::size_t>(sqlite3_column_int64(statement, column));
    case SQLITE_FLOAT: return sqlite3_column_double(statement, column) > 0;
    case SQLITE_TEXT:
        return sqlite3_column_text(statement, column)[0]
               + static_cast<std::size_t>(sqlite3_column_bytes(statement, column));
    default: return 0;
    }
}

std::size_t ReadAll(sqlite3* database, const QByteArray& query)
{
    sqlite3_stmt* statement = nullptr;
    std::size_t size = 0;
    sqlite3_prepare_v2(database, query.constData(), query.size(), &statement, nullptr);
    while (sqlite3_step(statement) == SQLITE_ROW) {
        for (int i = 0; i < sqlite3_column_count(statement); ++i)
            size += ReadColumn(statement, i);
    }
    sqlite3_finalize(statement);
    return size;
}

void BareQueriesOfTheSameLoad(benchmark::State& state)
{
    QList<QByteArray> queries;
    for (const QString& query : GetSchool().GetQueries())
        queries.append(query.mid(query.indexOf("SELECT")).toUtf8());
    sqlite3* database = nullptr;
    sqlite3_open(GetSchool().GetPath().toUtf8().constData(), &database);
    for (auto _ : state) {
        for (const QByteArray& query : qAsConst(queries))
            benchmark::DoNotOptimize(ReadAll(database, query));
    }
    sqlite3_close(database);
    state.counters["queries"] = queries.size();
}
BENCHMARK(BareQueriesOfTheSameLoad)->Unit(benchmark::kMicrosecond);

} // namespace
