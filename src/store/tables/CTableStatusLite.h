#pragma once

#include "store/rows/CLiteAccessor.h"
#include "store/tables/CTableStatusRow.h"

class CTableStatusLite : public CLiteAccessor
{
public:
    using CLiteAccessor::CLiteAccessor;

    // Fills the row by its id, type and table. A row that isn't stored stays as it is.
    // For the files: an open window, and the date that the report catalogue carries.
    void ReadTableStatus(CTableStatusRow& row);
    // In full, as written in this run of the program.
    [[nodiscard]] bool WriteStatuses(const std::vector<const CTableStatusRow*>& rows);
    [[nodiscard]] bool WriteStatus(const CTableStatusRow& row);
    // Only that they were tried now; a row that was never read is written with its window.
    [[nodiscard]] bool WriteLocalReadDates(const std::vector<const CTableStatusRow*>& rows);
    [[nodiscard]] bool WriteLocalReadDate(const CTableStatusRow& row);

    // The next synchronisation reads the table from the start.
    [[nodiscard]] bool DeleteTableStatus(TableNumber table);
    // The same, and empties the table; rows that weren't sent yet stay.
    [[nodiscard]] bool ClearLocalTable(TableNumber table);
    [[nodiscard]] bool ClearAllLocalTables();

private:
    void ReadColumns(CTableStatusRow& row, int session) const;
    static void ReadPrintFileDate(CTableStatusRow& row);
    int EnsureReadSession() const;
};

// The date in the first lines of the folder's report catalogue; null when there is none.
COleDateTime GetPrintZadeveLastModified(const QString& folder);
