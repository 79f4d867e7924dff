#pragma once

#include <QString>

#include <array>

class CZadeveSqLiteDB;

// The tables and indexes of the agenda database in its current version.
namespace Schema {

struct CTableText
{
    const char* name;
    const char* create;
    // Null for a table without an index.
    const char* createIndex;
};

// The tables in the order in which a new database creates them.
const std::array<CTableText, 30>& GetTables();
const CTableText& GetTable(const char* name);

// These create all tables, or one table, with their indexes. A table that exists already is left alone and is no
// failure. The caller must have begun a save (CZadeveSqLiteDB::BeginSave).
[[nodiscard]] bool Create(CZadeveSqLiteDB& database);
[[nodiscard]] bool CreateTable(CZadeveSqLiteDB& database, const char* name);

// Runs a statement that may have been run before: an existing table, index or column is
// no failure.
[[nodiscard]] bool Change(CZadeveSqLiteDB& database, const char* sql);
// True when SQLite's message says no more than that.
bool IsAlreadyMade(const QString& message);

} // namespace Schema
