#pragma once

#include "Gallery/Database/CSqLiteAccessor.h"
#include "model/base/CStringConverter.h"
#include "store/database/Tables.h"
#include "store/rows/RowVisitors.h"

class CZadeveSqLiteDB;

// The base of every class that reads or writes a table of the agenda database; their names end in "Lite", for SQLite.
// An object is created for one task, on the thread that runs it. Without an open database, reads find nothing and
// writes fail.
//
// Texts must be bound as values; only ids, numbers and dates may be put into the SQL itself.
class CLiteAccessor : public ZnSqLite::CSqLiteAccessor, public Zadeve::CStringConverter
{
public:
    // Null means the program's current database.
    explicit CLiteAccessor(CZadeveSqLiteDB* database = nullptr);

    // The date-time as an SQL literal: its day number, or "NULL" for a null date-time.
    static QString DateTimeToSql(const COleDateTime& time);
    // These give SQL conditions on ValidFrom and ValidTo: that a row is valid on the date, or at some time in the
    // range. The prefix is the table's name, or empty. A null date matches nothing.
    static QString ValidAtClause(const QString& prefix, const COleDateTime& date);
    static QString ValidRangeClause(const QString& prefix, const Zadeve::CValidItemDate& range);

protected:
    CZadeveSqLiteDB* GetDatabase() const { return m_database; }

    // Prepares the query with its values, ready for MoveNext. NoConnection without a
    // database.
    int Select(const QString& sql, const ZnSqLite::CSqlValues& values = {});
    // Runs, or on the synchronising thread queues, a statement without rows.
    [[nodiscard]] bool Execute(const QString& sql, const ZnSqLite::CSqlValues& values = {});
    // Runs the statements in one transaction, without queueing them, even on the synchronising thread.
    [[nodiscard]] bool ExecuteNow(const QStringList& statements);

    template<class Row> [[nodiscard]] bool WriteTableRow(TableNumber table, const Row& row)
    {
        return ExecuteInsert(table, GetValues(row), Origin::Local);
    }
    // Writes a row that came from the web service. It never replaces a row that still waits to be uploaded.
    template<class Row> [[nodiscard]] bool WriteReceivedTableRow(TableNumber table, const Row& row)
    {
        return ExecuteInsert(table, GetValues(row), Origin::WebService);
    }

    // Like WriteTableRow, and clears the item's modified mark when the row was written.
    template<class Row>
    [[nodiscard]] bool WriteMarkedRow(TableNumber table, const Row& row, Zadeve::CModifiedItem& item)
    {
        return WriteTableRow(table, row) && ClearMark(item);
    }

    // Fills the row from the query's current row, whose columns must be in the table's order.
    template<class Row> void ReadColumns(Row& row, int firstColumn = 0) const
    {
        CRowReader reader(*this, firstColumn);
        Row::VisitColumns(row, reader);
    }

private:
    enum class Origin { Local, WebService };

    template<class Row> static ZnSqLite::CSqlValues GetValues(const Row& row)
    {
        ZnSqLite::CSqlValues values;
        CRowWriter writer(values);
        Row::VisitColumns(row, writer);
        return values;
    }

    [[nodiscard]] bool ExecuteInsert(TableNumber table, ZnSqLite::CSqlValues values, Origin origin);
    bool ClearMark(Zadeve::CModifiedItem& item);

    CZadeveSqLiteDB* const m_database;
    // The values of the current query, into which SQLite points while the query is stepped.
    ZnSqLite::CSqlValues m_values;
};
