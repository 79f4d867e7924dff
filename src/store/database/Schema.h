#pragma once

#include <QString>

#include <vector>

class CZadeveSqLiteDB;

// The tables and indexes of the agenda database, and the way to them from every older
// version.
namespace Schema {

// In the order in which a new database is made: 30 tables, each followed by its index
// where it has one.
const std::vector<QString>& GetCreateStatements();
// "CREATE TABLE ..." of one table.
QString GetCreateTable(const QString& table);

// Both run in one transaction that the caller opened, and stop at the first failure that
// matters. Upgrade also tells whether it emptied tables that have to be downloaded
// before the agenda is read.
bool Create(CZadeveSqLiteDB& database);
bool Upgrade(CZadeveSqLiteDB& database, int fromVersion, bool* hasEmptiedTables);

} // namespace Schema
