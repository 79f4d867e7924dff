#pragma once

#include "model/base/TableNumber.h"

#include <QString>
#include <QStringList>

#include <vector>

// All that the store knows of one synchronised table: it writes, selects, clears and
// uploads rows by this description.
struct CTable
{
    TableNumber number = TableNumber::None;
    QString name;
    // In the order in which rows are written and read.
    QStringList columns;
    // Each of them makes a row replace another one.
    std::vector<QStringList> keys;
    // Type and id of whoever owns a row; empty when a student sends what everybody
    // changed.
    QStringList ownerColumns;
    // INSERT OR REPLACE of one row, with a parameter for each column.
    QString insert;
    // The same for a row that came from the web service: it never replaces one that wasn't
    // sent yet. Takes twice the time; CZadeveSqLiteDB::ExecuteReceived chooses. Empty when
    // nothing is ever sent.
    QString insertReceived;

    // What is changed here goes to the web service.
    bool IsUploaded() const { return columns.contains(QStringLiteral("ChangedMode")); }
    // "ID, Name", or with the table's name before each.
    QString GetColumnList() const { return columns.join(QStringLiteral(", ")); }
    QString GetQualifiedColumnList() const;
};

// By number; never changes.
const std::vector<CTable>& GetTables();

// Null for a number without a local table.
const CTable* FindTable(TableNumber number);
// The same as its name; null without one.
QString GetTableName(TableNumber number);
