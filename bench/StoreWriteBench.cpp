// Measures what a school's first download costs: 200,000 rows, written as the import writes them. For comparison, the
// same values are written with plain prepared inserts.
#include "store/database/CZadeveSqLiteDB.h"
#include "store/rows/CTableLite.h"

#include <QTemporaryDir>

#include <benchmark/benchmark.h>
#include <sqlite3.h>

using namespace Zadeve;

namespace {

// 2,000 students, 20,000 infos and what belongs to them.
struct School
{
    School()
    {
        const CValidItemDate year(COleDateTime(2026, 9, 1, 0, 0, 0), COleDateTime(2027, 7, 31, 0, 0, 0));
        Fill(students, 2000, [&](int i, CStudentRow& row) {
            row.id = i;
            row.name = QStringLiteral("van den Berg %1").arg(i);
            row.firstName = QStringLiteral("Zoë");
            row.SetValidFrom(year.GetValidFrom());
        });
        Fill(studentCourses, 80000, [&](int i, CStudentCourse& row) {
            row.studentChoice = i;
            row.studentClass = i / 40;
            row.courseItem = i % 4000;
            row.student.SetID(i / 40);
            row.course.SetID(i % 4000);
            row.SetValidFrom(year.GetValidFrom());
            row.SetValidTo(year.GetValidTo());
        });
        Fill(courseHours, 38000, [&](int i, CCourseScheduleItem& row) {
            row.id = i;
            row.course.SetID(i / 4);
            row.weekHour = CWeekHourItem::Make(i % 5, i % 9);
            row.SetValidFrom(year.GetValidFrom());
        });
        Fill(infos, 20000, [](int i, CInfoRow& row) {
            row.globalID = CGuid::New();
            row.courseHour.SetID(i);
            row.scheduleID = i / 10;
            row.category.SetID(i % 7);
            row.text =
                QStringLiteral("Maken: opgaven 12 tot en met 17 van hoofdstuk %1, leren: de paragraaf over breuken")
                    .arg(i % 12);
            row.start = COleDateTime(2026, 9, 1 + i % 30, 8, 30, 0);
            row.end = row.start;
            row.creator = {UserType::Teacher, i % 200, NoID};
            row.changedMode = ChangedMode::Sent;
        });
        Fill(registrations, 60000, [](int i, CAbsentRegistrationRow& row) {
            row.globalID = CGuid::New();
            row.student.SetID(i % 2000);
            row.type.SetID(i % 5);
            row.course = i / 2000;
            row.scheduleID = i / 2000;
            row.teacher = i % 200;
            row.registrationTime = COleDateTime(2026, 9, 1 + i % 30, 8, 30, 0);
            row.changedMode = ChangedMode::Sent;
        });
    }

    // Calls the function with each table's number and rows.
    template<class Function> void ForEachTable(const Function& function) const
    {
        function(std::integral_constant<TableNumber, TableNumber::Student>(), students);
        function(std::integral_constant<TableNumber, TableNumber::StudentCourse>(), studentCourses);
        function(std::integral_constant<TableNumber, TableNumber::CourseSchedule>(), courseHours);
        function(std::integral_constant<TableNumber, TableNumber::Info>(), infos);
        function(std::integral_constant<TableNumber, TableNumber::AbsentRegistration>(), registrations);
    }

    static const School& Get()
    {
        static const School school;
        return school;
    }

    static constexpr int RowCount = 200000;

private:
    template<class Row, class Set> static void Fill(std::vector<Row>& rows, int count, const Set& set)
    {
        rows.resize(static_cast<std::size_t>(count));
        for (int i = 0; i < count; ++i)
            set(i, rows[static_cast<std::size_t>(i)]);
    }

    std::vector<CStudentRow> students;
    std::vector<CStudentCourse> studentCourses;
    std::vector<CCourseScheduleItem> courseHours;
    std::vector<CInfoRow> infos;
    std::vector<CAbsentRegistrationRow> registrations;
};

// Gives each round a new, empty database, which is made outside the measured time.
template<class Write> void MeasureWrites(benchmark::State& state, const Write& write)
{
    const School& school = School::Get();
    for (auto _ : state) {
        state.PauseTiming();
        QTemporaryDir folder;
        CZadeveSqLiteDB db;
        if (!db.Open(folder.filePath("Zadeve.lpc")))
            state.SkipWithError("no database");
        state.ResumeTiming();
        if (!write(school, db, folder.filePath("Zadeve.lpc")))
            state.SkipWithError("not written");
        state.PauseTiming();
        db.Close();
        state.ResumeTiming();
    }
    state.SetItemsProcessed(state.iterations() * School::RowCount);
}

void StoreWriteImport(benchmark::State& state)
{
    MeasureWrites(state, [](const School& school, CZadeveSqLiteDB& db, const QString&) {
        bool isWritten = true;
        db.BeginThreaded();
        school.ForEachTable([&](auto number, const auto& rows) {
            using Row = typename std::decay_t<decltype(rows)>::value_type;
            CTableLite<Row, decltype(number)::value> table(&db);
            isWritten &= db.Execute("BEGIN TRANSACTION");
            db.ResetError();
            for (const Row& row : rows)
                isWritten &= table.WriteReceivedRow(row);
            isWritten = !db.HasError() && isWritten;
            isWritten &= db.Execute("END TRANSACTION");
        });
        db.EndThreaded();
        return isWritten;
    });
}

// The baseline: the values are converted beforehand, so that only SQLite's own work is measured.
void StoreWritePlainInserts(benchmark::State& state)
{
    static std::map<TableNumber, std::vector<ZnSqLite::CSqlValues>> values;
    if (values.empty()) {
        School::Get().ForEachTable([](auto number, const auto& rows) {
            using Row = typename std::decay_t<decltype(rows)>::value_type;
            for (const Row& row : rows) {
                CRowWriter writer(values[decltype(number)::value].emplace_back());
                Row::VisitColumns(row, writer);
            }
        });
    }
    MeasureWrites(state, [](const School&, CZadeveSqLiteDB& agenda, const QString& path) {
        agenda.Close();
        sqlite3* db = nullptr;
        sqlite3_open(path.toUtf8().constData(), &db);
        bool isWritten = true;
        for (const auto& [number, rows] : values) {
            const CTable& table = *FindTable(number);
            const QString marks = QString("?, ").repeated(table.columns.size()).chopped(2);
            const QString sql =
                QString("INSERT OR REPLACE INTO %1 (%2) VALUES (%3)").arg(table.name, table.GetColumnList(), marks);
            sqlite3_stmt* insert = nullptr;
            sqlite3_exec(db, "BEGIN", nullptr, nullptr, nullptr);
            sqlite3_prepare_v2(db, sql.toUtf8().constData(), -1, &insert, nullptr);
            for (const ZnSqLite::CSqlValues& row : rows) {
                row.BindTo(insert);
                isWritten = sqlite3_step(insert) == SQLITE_DONE && isWritten;
                sqlite3_reset(insert);
            }
            sqlite3_finalize(insert);
            sqlite3_exec(db, "COMMIT", nullptr, nullptr, nullptr);
        }
        return sqlite3_close(db) == SQLITE_OK && isWritten;
    });
}

BENCHMARK(StoreWriteImport)->Unit(benchmark::kMillisecond)->UseRealTime()->MinTime(5);
BENCHMARK(StoreWritePlainInserts)->Unit(benchmark::kMillisecond)->UseRealTime()->MinTime(5);

} // namespace
