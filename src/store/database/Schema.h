#pragma once

#include <array>

class CZadeveSqLiteDB;

// The tables and indexes of the agenda database in its current version.
namespace Schema {

struct CTableText
{
    const char* name;
    const char* create;
    // Null without one.
    const char* createIndex;
};

// In the order in which a new database is made.
const std::array<CTableText, 30>& GetTables();
const CTableText& GetTable(const char* name);

// Make all tables, or one with its index. What exists already stays and is no failure.
// The caller has begun a save (CZadeveSqLiteDB::BeginSave).
[[nodiscard]] bool Create(CZadeveSqLiteDB& database);
[[nodiscard]] bool CreateTable(CZadeveSqLiteDB& database, const char* name);

// Runs a statement that may have been run before: an existing table, index or column is
// no failure.
[[nodiscard]] bool Change(CZadeveSqLiteDB& database, const char* sql);

} // namespace Schema
