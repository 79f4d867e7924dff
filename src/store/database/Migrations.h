#pragma once

class CZadeveSqLiteDB;

// The way to the current schema from every older version.
namespace Migrations {

// Stops at the first failure. The caller has begun a save, and gives it up then. Tells
// whether it emptied tables that have to be downloaded before the agenda is read. What
// wasn't sent to the web service stays.
[[nodiscard]] bool Upgrade(CZadeveSqLiteDB& database, int fromVersion, bool& hasEmptiedTables);

} // namespace Migrations
