#pragma once

#include "Gallery/Database/CSqLiteAccessor.h"
#include "model/base/CStringConverter.h"
#include "store/database/Tables.h"
#include "store/rows/RowVisitors.h"

class CZadeveSqLiteDB;

// The base of every class that reads or writes a table of the agenda database. Made for
// one task, on the thread that runs it. Without an open database reads find nothing and
// writes fail.
//
// Texts go into a statement as values; ids, numbers and dates may stand in its text.
class CLiteAccessor : public ZnSqLite::CSqLiteAccessor, public Zadeve::CStringConverter
{
public:
    // Null means the program's current database.
    explicit CLiteAccessor(CZadeveSqLiteDB* database = nullptr);

    // The day number; "NULL" for a null date-time.
    static QString DateTimeToSql(const COleDateTime& time);
    // Conditions on a table's ValidFrom and ValidTo: valid on the date, and at some time
    // in the range. The prefix is the table's name, or empty. A null date matches nothing.
    static QString ValidAtClause(const QString& prefix, const COleDateTime& date);
    static QString ValidRangeClause(const QString& prefix, const Zadeve::CValidItemDate& range);

protected:
    CZadeveSqLiteDB* GetDatabase() const { return m_database; }

    // Prepares the query with its values, ready for MoveNext. NoConnection without a
    // database.
    int Select(const QString& sql, const ZnSqLite::CSqlValues& values = {});
    // Runs, or on the synchronising thread queues, a statement without rows.
    [[nodiscard]] bool Execute(const QString& sql, const ZnSqLite::CSqlValues& values = {});
    // All of them or none, and at once on every thread.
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

    // The same for an object whose modified mark goes when the row is written.
    template<class Row> [[nodiscard]] bool WriteMarkedRow(TableNumber table, const Row& row, Zadeve::CModifiedItem& item)
    {
        return WriteTableRow(table, row) && ClearMark(item);
    }

    // The current row's columns, in the table's order.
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
    // Of the query that is being stepped.
    ZnSqLite::CSqlValues m_values;
};
