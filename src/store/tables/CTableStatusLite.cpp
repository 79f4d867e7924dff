#include "store/tables/CTableStatusLite.h"

#include "base/time/DateText.h"
#include "model/memory/CAgendaHost.h"
#include "platform/files/RegularFile.h"
#include "platform/folders/SharedFolders.h"
#include "store/database/CZadeveSqLiteDB.h"

#include <QFile>

#include <algorithm>

namespace {

void AddDate(ZnSqLite::CSqlValues& values, const COleDateTime& time)
{
    CRowWriter(values).Date("", time);
}

void AddWindow(ZnSqLite::CSqlValues& values, const Zadeve::CValidItemDate& window)
{
    AddDate(values, window.GetValidFrom());
    AddDate(values, window.GetValidTo());
}

QString CatalogueIn(const QString& folder)
{
    return ToLocalPath(folder) + QStringLiteral("/PrintZadeve.txt");
}

// The three columns that a row is found by.
ZnSqLite::CSqlValues KeyOf(const CTableStatusRow& row)
{
    ZnSqLite::CSqlValues values;
    values.AddInt(row.id).AddInt(row.type).AddInt(static_cast<int>(row.table));
    return values;
}

template<class Write> bool WriteAll(const std::vector<const CTableStatusRow*>& rows, const Write& write)
{
    bool isWritten = true;
    for (const CTableStatusRow* row : rows)
        isWritten = write(*row) && isWritten;
    return isWritten;
}

} // namespace

void CTableStatusLite::ReadTableStatus(CTableStatusRow& row)
{
    const int session = EnsureReadSession();
    const QString owner =
        row.type == CTableStatusRow::WholeTable ? QString() : QStringLiteral(" ID = %1 AND").arg(IDToText(row.id));
    Select(QStringLiteral(
        "SELECT TableID, ReadFrom, ReadTo, LastReadDate, ReadSession, LocalLastReadDate, Version FROM TableStatus"
        " WHERE%1 Type = %2 AND TableID = %3;")
               .arg(owner, QString::number(row.type), QString::number(static_cast<int>(row.table))));
    if (MoveNext() == ZnSqLite::Row)
        ReadColumns(row, session);
    if (row.table == TableNumber::Files)
        ReadPrintFileDate(row);
}

void CTableStatusLite::ReadColumns(CTableStatusRow& row, int session) const
{
    const CRowReader reader(*this);
    row.table = static_cast<TableNumber>(GetInt(0));
    row.window = {reader.ReadDate(1), reader.ReadDate(2)};
    row.lastReadDate = reader.ReadDate(3);
    row.isCurrent = GetInt(4) == session;
    row.localLastReadDate = reader.ReadDate(5);
    row.version = GetInt(6);
}

void CTableStatusLite::ReadPrintFileDate(CTableStatusRow& row)
{
    row.window.Clear();
    const Zadeve::CAgendaHost* host = Zadeve::CAgendaHost::GetCurrent();
    if (!host)
        return;
    const QString folder = host->GetCommonDataPath();
    if (!IsRegularFile(CatalogueIn(folder))) {
        // Without a catalogue in this folder the stored status is void, so the files are downloaded again.
        row.lastReadDate = COleDateTime();
        row.version = 0;
    } else if (const COleDateTime date = GetPrintZadeveLastModified(folder); date.IsValid()) {
        row.lastReadDate = date;
    }
}

bool CTableStatusLite::WriteStatuses(const std::vector<const CTableStatusRow*>& rows)
{
    return WriteAll(rows, [this](const CTableStatusRow& row) { return WriteStatus(row); });
}

bool CTableStatusLite::WriteStatus(const CTableStatusRow& row)
{
    ZnSqLite::CSqlValues values = KeyOf(row);
    AddWindow(values, row.window);
    AddDate(values, row.lastReadDate);
    values.AddInt(EnsureReadSession());
    AddDate(values, COleDateTime::Now());
    values.AddInt(row.version);
    return Execute(QStringLiteral(
                       "INSERT OR REPLACE INTO TableStatus"
                       " (ID, Type, TableID, ReadFrom, ReadTo, LastReadDate, ReadSession, LocalLastReadDate, Version)"
                       " VALUES (?1, ?2, ?3, ?4, ?5, ?6, ?7, ?8, ?9);"),
        values);
}

bool CTableStatusLite::WriteLocalReadDates(const std::vector<const CTableStatusRow*>& rows)
{
    return WriteAll(rows, [this](const CTableStatusRow& row) { return WriteLocalReadDate(row); });
}

bool CTableStatusLite::WriteLocalReadDate(const CTableStatusRow& row)
{
    ZnSqLite::CSqlValues values = KeyOf(row);
    values.AddInt(EnsureReadSession());
    AddDate(values, COleDateTime::Now());
    if (row.lastReadDate.IsValid()) {
        return Execute(
            QStringLiteral(
                "UPDATE TableStatus SET LocalLastReadDate=?5, ReadSession=?4 WHERE ID=?1 AND Type=?2 AND TableID=?3;"),
            values);
    }
    AddWindow(values, row.window);
    return Execute(
        QStringLiteral(
            "INSERT OR REPLACE INTO TableStatus (ID, Type, TableID, ReadSession, LocalLastReadDate, ReadFrom, ReadTo)"
            " VALUES (?1, ?2, ?3, ?4, ?5, ?6, ?7);"),
        values);
}

bool CTableStatusLite::DeleteTableStatus(TableNumber table)
{
    return Execute(QStringLiteral("DELETE FROM TableStatus WHERE TableID = %1;").arg(static_cast<int>(table)));
}

bool CTableStatusLite::ClearLocalTable(TableNumber number)
{
    const CTable* table = FindTable(number);
    if (!table)
        return true;
    const QString sent =
        table->IsUploaded() ? QStringLiteral(" WHERE ChangedMode IS NULL OR ChangedMode NOT IN (0, 1)") : QString();
    // The status goes first, because an emptied table that still had its status wouldn't be downloaded again.
    return DeleteTableStatus(number) && Execute(QStringLiteral("DELETE FROM %1%2;").arg(table->name, sent));
}

bool CTableStatusLite::ClearAllLocalTables()
{
    if (!GetDatabase())
        return false;
    const auto save = GetDatabase()->BeginSave();
    const std::vector<CTable>& tables = GetTables();
    return std::all_of(tables.begin(), tables.end(), [this](const CTable& table) {
        return ClearLocalTable(table.number);
    }) && save->Commit();
}

int CTableStatusLite::EnsureReadSession() const
{
    return GetDatabase() ? GetDatabase()->EnsureReadSession() : 0;
}

COleDateTime GetPrintZadeveLastModified(const QString& folder)
{
    constexpr int searchedLines = 10;
    const QString mark = QStringLiteral(";LastModified:");
    QFile file(CatalogueIn(folder));
    COleDateTime date;
    if (!IsRegularFile(file.fileName()) || !file.open(QFile::ReadOnly) || IsForeignSharedFile(file))
        return date;
    for (int i = 0; i < searchedLines && !file.atEnd(); ++i) {
        const QString line = QString::fromLatin1(file.readLine());
        if (line.startsWith(mark)) {
            ParseDateTimeText(line.mid(mark.size()).trimmed(), date);
            // The parser answers a text that is no date with the calendar's day 0.
            return date.GetDate() == QDate(1899, 12, 30) ? COleDateTime() : date;
        }
    }
    return date;
}
