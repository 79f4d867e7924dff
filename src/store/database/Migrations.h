#pragma once

class CZadeveSqLiteDB;

// Brings a database from any older version to the current schema.
namespace Migrations {

// Runs inside a save that the caller began, and stops at the first failure; the caller must then not commit. It sets
// hasEmptiedTables when tables have to be downloaded again before the agenda is read. Rows that weren't uploaded yet
// are kept.
[[nodiscard]] bool Upgrade(CZadeveSqLiteDB& database, int fromVersion, bool& hasEmptiedTables);

} // namespace Migrations
