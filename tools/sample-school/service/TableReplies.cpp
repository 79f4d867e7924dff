#include "sample-school/service/TableReplies.h"

#include "sample-school/school/SchoolCalendar.h"
#include "sample-school/service/Replies.h"
#include "sample-school/service/TableXml.h"

#include <QFile>
#include <QUrlQuery>

#include <algorithm>

namespace {

const char* const CatalogueName = "PrintZadeve.txt";

enum RequestFlag { LastReadGiven = 1, FullReadWanted = 2 };

// All of the school's options are on. The intervals of synchronisation are in minutes.
const QByteArray SchoolOptions = "<Options><Option><ID>0</ID><Value>7</Value></Option></Options>\n"
                                 "<SynchroniseFrequencies><Download><High>15</High><Low>30</Low></Download>"
                                 "<Upload><High>3</High><Low>3</Low></Upload></SynchroniseFrequencies>\n";

QByteArray ReplyHead()
{
    return "<ReadDate>" + QDateTime::currentDateTime().toString("yyyy-MM-dd hh:mm:ss").toLatin1()
           + "</ReadDate>\n<Version>1</Version>\n";
}

// Returns the time stamp that stands in one of the first ten lines of the catalogue.
QString LastModified(const QByteArray& catalogue)
{
    const QByteArray mark = ";LastModified:";
    for (const QByteArray& line : catalogue.split('\n').mid(0, 10)) {
        if (line.startsWith(mark)) {
            const QString time = QString::fromLatin1(line.mid(mark.size()).trimmed());
            return SchoolCalendar::Stamp(QDateTime::fromString(time, "yyyy-MM-dd hh:mm:ss"));
        }
    }
    return {};
}

template<class Test> void RemoveRows(Rows& rows, Test test)
{
    rows.erase(std::remove_if(rows.begin(), rows.end(), test), rows.end());
}

} // namespace

TableReplies::TableReplies(const SchoolTables& school, const UploadedRows& uploads)
    : m_school(school), m_uploads(uploads), m_agenda(school, uploads)
{
}

QString TableReplies::ConnectionOf(int number)
{
    if (number == OptionsTable || number == FilesTable)
        return "kwotel";
    const Table* const table = Table::Find(number);
    return table ? table->connection : QString();
}

HttpReply TableReplies::Answer(const Account& account, const RequestText& request, const QUrl& url)
{
    if (request.Has("Student") && !account.MaySee(request.Number("Student")))
        return Replies::Xml(TableXml::Refusal("NoAccess"));
    const int number = request.Number("Table");
    if (number == FilesTable)
        return Catalogue(request.Value("LastRead"));
    const QByteArray head = ReplyHead();
    if (number == OptionsTable)
        return Replies::Xml(TableXml::Reply(head + SchoolOptions));

    const Table& table = *Table::Find(number);
    Rows rows = RowsOf(table, account, PersonAskedFor(account, request, url));
    const QString from = request.Value("From");
    const QString to = request.Value("To");
    RemoveRows(rows, [&](const Row& row) { return !table.IsWithin(row, from, to); });
    if (request.Number("Flags") == LastReadGiven) {
        const QString lastRead = request.Value("LastRead");
        RemoveRows(rows, [&](const Row& row) { return row.changed < lastRead; });
    }
    if (number == InfoTable)
        m_agenda.NoteSentInfos(rows);
    return Replies::Xml(TableXml::Reply(head + TableXml::List(table, rows)));
}

// Returns the student that the request text names; else the teacher that the address names, as when a report prints a
// colleague's agenda; else the person who signed in.
Person TableReplies::PersonAskedFor(const Account& account, const RequestText& request, const QUrl& url) const
{
    if (request.Has("Student"))
        return {StudentType, request.Number("Student")};
    const QUrlQuery query(url);
    if (account.person.IsTeacher() && query.queryItemValue("Type").toInt() == TeacherType) {
        const int teacher = query.queryItemValue("User").toInt() - SchoolTables::KwotelTeacherId(0);
        if (teacher >= 0 && teacher < m_school.Plan().Teachers().size())
            return {TeacherType, teacher + 1};
    }
    return account.person;
}

// A planner keeps one read window for a table that isn't personal, whoever signs in on
// it: such a table must be the same for everybody.
Rows TableReplies::RowsOf(const Table& table, const Account& account, const Person& person)
{
    if (Agenda::IsPersonal(table.number))
        return m_agenda.RowsOf(table, Viewer(m_school, person), account);
    if (table.number == StudentCourseScheduleTable)
        return m_uploads.RowsOf(table);
    if (table.number == InfoLinkTable)
        return m_agenda.LinkRows();
    if (table.number != UserStudentTable)
        return m_school.RowsOf(table.number);

    // A planner keeps the rows of all accounts that sign in on it in one table, so no two accounts may share a number.
    constexpr int numbersOfAccount = 100;
    Rows rows;
    for (int i = 0; account.person.type == UserAccountType && i < account.students.size(); ++i) {
        rows.append({{QString::number(account.person.id * numbersOfAccount + i), QString::number(account.person.id),
                         QString::number(account.students.at(i)), "1", "0"},
            {}});
    }
    return rows;
}

HttpReply TableReplies::Catalogue(const QString& lastRead) const
{
    QFile file(m_school.Plan().Folder() + '/' + CatalogueName);
    const QByteArray catalogue = file.open(QFile::ReadOnly) ? file.readAll() : QByteArray();
    if (catalogue.isEmpty() || (lastRead != "0" && lastRead >= LastModified(catalogue)))
        return Replies::Html(TableXml::Reply(ReplyHead()));
    return Replies::File(CatalogueName, catalogue);
}
