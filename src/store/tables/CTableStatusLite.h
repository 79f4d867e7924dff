#pragma once

#include "store/rows/CLiteAccessor.h"
#include "store/tables/CTableStatusRow.h"

// Reads and writes how far each table was downloaded, and clears tables that must be downloaded again.
class CTableStatusLite : public CLiteAccessor
{
public:
    using CLiteAccessor::CLiteAccessor;

    // Fills the row, which is found by its id, type and table, and stays as it is when it isn't stored. The row for the
    // files gets an open window and the date that the report catalogue carries.
    void ReadTableStatus(CTableStatusRow& row);
    // These store whole rows, stamped with the present time and with this run of the program.
    [[nodiscard]] bool WriteStatuses(const std::vector<const CTableStatusRow*>& rows);
    [[nodiscard]] bool WriteStatus(const CTableStatusRow& row);
    // These only store that a read was tried now. A row that was never read is stored with its window.
    [[nodiscard]] bool WriteLocalReadDates(const std::vector<const CTableStatusRow*>& rows);
    [[nodiscard]] bool WriteLocalReadDate(const CTableStatusRow& row);

    // Makes the next synchronisation read the table from the start.
    [[nodiscard]] bool DeleteTableStatus(TableNumber table);
    // Deletes the table's status and its rows, except the rows that weren't uploaded yet.
    [[nodiscard]] bool ClearLocalTable(TableNumber table);
    [[nodiscard]] bool ClearAllLocalTables();

private:
    void ReadColumns(CTableStatusRow& row, int session) const;
    static void ReadPrintFileDate(CTableStatusRow& row);
    int EnsureReadSession() const;
};

// The date in the first lines of the folder's report catalogue; null when there is none.
COleDateTime GetPrintZadeveLastModified(const QString& folder);
