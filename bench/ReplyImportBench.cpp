#include "store/database/CZadeveSqLiteDB.h"
#include "store/database/Tables.h"
#include "sync/tables/CTableImport.h"
#include "sync/tables/ElementNames.h"

#include <QTemporaryDir>
#include <QXmlStreamReader>

#include <benchmark/benchmark.h>

#include <sys/resource.h>

namespace {

struct Reply
{
    TableNumber table;
    const char* list;
    const char* row;
    int rowCount;
};

// A large school's tables, as a planner gets them on its first day: 200,000 rows.
constexpr Reply replies[] = {
    {TableNumber::Student, "Students", "Student", 2500},
    {TableNumber::StudentClass, "StudentClassItems", "StudentClass", 5000},
    {TableNumber::Class, "Items", "Class", 400},
    {TableNumber::Course, "Courses", "Course", 3000},
    {TableNumber::CourseItem, "CourseItems", "CourseItem", 6000},
    {TableNumber::CourseRoom, "CourseRooms", "CourseRoom", 9000},
    {TableNumber::CourseSchedule, "CourseSchedules", "CourseSchedule", 9000},
    {TableNumber::InfoCategory, "InfoCategories", "Category", 20},
    {TableNumber::KwotelClass, "KwotelClasses", "KwotelClass", 300},
    {TableNumber::Room, "Items", "Room", 150},
    {TableNumber::Subject, "Items", "Subject", 200},
    {TableNumber::Teacher, "Items", "Teacher", 250},
    {TableNumber::WeekTime, "WeekTimes", "WeekTime", 5},
    {TableNumber::WeekTimeDay, "WeekTimeDays", "WeekTimeDay", 25},
    {TableNumber::WeekTimeHour, "WeekTimeHours", "WeekTimeHour", 250},
    {TableNumber::InfoLink, "InfoLinks", "InfoLink", 15000},
    {TableNumber::StudentCourse, "StudentCourses", "StudentCourse", 40000},
    {TableNumber::StudentCourseSchedule, "StudentCourseSchedules", "StudentCourseSchedule", 8000},
    {TableNumber::UserStudent, "UserStudents", "UserStudent", 50},
    {TableNumber::DefaultInfo, "DefaultInfos", "DefaultInfo", 100},
    {TableNumber::Info, "Infos", "Info", 25000},
    {TableNumber::InfoColor, "InfoColors", "InfoColor", 5000},
    {TableNumber::CourseColor, "CourseColors", "CourseColor", 200},
    {TableNumber::AbsentRegistration, "AbsentRegistrations", "AbsentRegistration", 70500},
    {TableNumber::AbsentType, "AbsentTypes", "AbsentType", 20},
    {TableNumber::WeekCount, "WeekCounts", "WeekCount", 10},
    {TableNumber::CurrentWeek, "CurrentWeeks", "CurrentWeek", 20},
};

QByteArray ValueOf(const QString& element, int row)
{
    if (element == "GlobalID" || element == "InfoID")
        return QByteArray::number(row, 16).rightJustified(32, '0');
    if (element == "Text")
        return "Lees hoofdstuk 4 &amp; maak de oefeningen 12 tot en met 18.";
    if (element == "Name" || element == "FirstName" || element == "Abbreviation")
        return "Naam " + QByteArray::number(row);
    if (element == "Color")
        return "#ff8000";
    if (element == "ValidFrom" || element == "Start" || element == "End" || element == "RegistrationTime")
        return "2026-09-01 08:30:00";
    if (element == "Deleted" || element == "Resource" || element == "ValidTo" || element.startsWith("Override")
        || element == "ReadDate")
        return {};
    return QByteArray::number(row);
}

// Writes the reply files once, into a temporary folder.
class ReplyFiles
{
public:
    static QString PathOf(const Reply& reply)
    {
        static const ReplyFiles files;
        return files.m_folder.filePath(reply.row);
    }

private:
    ReplyFiles()
    {
        for (const Reply& reply : replies)
            Write(reply, m_folder.filePath(reply.row));
    }

    static void Write(const Reply& reply, const QString& path)
    {
        QFile file(path);
        file.open(QFile::WriteOnly);
        file.write("<Data>\n<ReadDate>2026-09-02 08:15:00</ReadDate>\n<Version>1</Version>\n<" + QByteArray(reply.list)
                   + ">\n");
        const QStringList elements = GetElementNames(reply.table);
        for (int row = 1; row <= reply.rowCount; ++row) {
            QByteArray text = '<' + QByteArray(reply.row) + '>';
            for (const QString& element : elements) {
                const QByteArray value = element.isEmpty() ? QByteArray() : ValueOf(element, row);
                if (!value.isEmpty())
                    text += '<' + element.toLatin1() + '>' + value + "</" + element.toLatin1() + '>';
            }
            file.write(text + "</" + reply.row + ">\n");
        }
        file.write("</" + QByteArray(reply.list) + ">\n</Data>\n");
    }

    QTemporaryDir m_folder;
};

// Imports all replies into a new database with the given function, and checks the number of rows.
template<class Import> void ImportSchool(benchmark::State& state, Import import)
{
    ReplyFiles::PathOf(replies[0]);
    for (auto _ : state) {
        state.PauseTiming();
        const QTemporaryDir folder;
        CZadeveSqLiteDB store;
        if (!store.Open(folder.filePath("Zadeve.lpc")))
            state.SkipWithError("The database doesn't open");
        state.ResumeTiming();
        for (const Reply& reply : replies)
            import(store, reply);
        state.PauseTiming();
        for (const Reply& reply : replies) {
            ZnSqLite::CSqLiteStatement count;
            store.Prepare("SELECT count(*) FROM " + GetTableName(reply.table), count);
            if (!count.Step() || count.GetInt(0) != reply.rowCount)
                state.SkipWithError(reply.row);
        }
        store.Close();
        state.ResumeTiming();
    }
    rusage usage{};
    getrusage(RUSAGE_SELF, &usage);
    state.counters["peak_MiB"] = static_cast<double>(usage.ru_maxrss) / 1024;
}

void ReplyImport(benchmark::State& state)
{
    ImportSchool(state, [](CZadeveSqLiteDB& store, const Reply& reply) {
        store.BeginThreaded();
        static_cast<void>(store.Execute("BEGIN TRANSACTION;"));
        CTableImport(&store).Import(ReplyFiles::PathOf(reply));
        static_cast<void>(store.Execute("END TRANSACTION;"));
        store.EndThreaded();
    });
}
BENCHMARK(ReplyImport)->Unit(benchmark::kMillisecond)->UseRealTime()->MeasureProcessCPUTime();

// The baseline: Qt's XML reader and prepared inserts, which store the values as texts without converting them.
void StreamReaderAndPreparedInserts(benchmark::State& state)
{
    ImportSchool(state, [](CZadeveSqLiteDB& store, const Reply& reply) {
        const CTable& table = *FindTable(reply.table);
        const QStringList elements = GetElementNames(reply.table);
        QStringList parameters;
        for (int i = 1; i <= elements.size(); ++i)
            parameters += '?' + QString::number(i);
        QFile file(ReplyFiles::PathOf(reply));
        file.open(QFile::ReadOnly);
        QXmlStreamReader xml(&file);
        store.BeginTransaction();
        ZnSqLite::CSqLiteStatement insert;
        store.Prepare(QStringLiteral("INSERT OR REPLACE INTO %1 (%2) VALUES (%3);")
                          .arg(table.name, table.GetColumnList(), parameters.join(',')),
            insert);
        while (!xml.atEnd()) {
            if (xml.readNext() != QXmlStreamReader::StartElement || xml.name() != QLatin1String(reply.row))
                continue;
            for (int i = 1; i <= elements.size(); ++i)
                insert.BindNull(i);
            while (xml.readNextStartElement()) {
                const int column = elements.indexOf(xml.name().toString());
                const QString value = xml.readElementText();
                insert.BindText16(column + 1, ToZnChars(value), value.size());
            }
            static_cast<void>(insert.ExecuteOnce());
            insert.Reset();
        }
        insert.Finalize();
        store.Commit();
    });
}
BENCHMARK(StreamReaderAndPreparedInserts)->Unit(benchmark::kMillisecond)->UseRealTime()->MeasureProcessCPUTime();

} // namespace
