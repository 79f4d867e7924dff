#pragma once

#include "model/base/TableNumber.h"

#include <QString>
#include <QStringList>

#include <vector>

// The description of one synchronised table, by which the store writes, selects, clears and uploads its rows.
struct CTable
{
    TableNumber number = TableNumber::None;
    QString name;
    // The columns in the order in which rows are written and read.
    QStringList columns;
    // The table's unique keys. A new row replaces any row with which it shares a key.
    std::vector<QStringList> keys;
    // The two columns that hold the type and id of a row's owner. When empty, only teachers change the table.
    QStringList ownerColumns;
    // INSERT OR REPLACE of one row, with a parameter for each column.
    QString insert;
    // The insert for a row that came from the web service, which never replaces a row that wasn't uploaded yet. It
    // takes twice as long, so CZadeveSqLiteDB::ExecuteReceived uses it only when the table may have such rows. Empty
    // for a table that is never uploaded.
    QString insertReceived;

    // True when local changes to this table are uploaded to the web service.
    bool IsUploaded() const { return columns.contains(QStringLiteral("ChangedMode")); }
    // These give "ID, Name" and "Room.ID, Room.Name".
    QString GetColumnList() const { return columns.join(QStringLiteral(", ")); }
    QString GetQualifiedColumnList() const;
};

// All descriptions, sorted by table number. The list never changes.
const std::vector<CTable>& GetTables();

// Null for a number without a local table.
const CTable* FindTable(TableNumber number);
// The name of the table; null for a number without a local table.
QString GetTableName(TableNumber number);
