#pragma once

#include "model/base/CObjectCache.h"
#include "store/rows/CLiteAccessor.h"

// Reads and writes the rows of one table, with the statements of its description (CTable).
template<class TableRow, TableNumber Number> class CTableLite : public CLiteAccessor
{
public:
    using CLiteAccessor::CLiteAccessor;

    // False when the database refused the row. On the synchronising thread the row is only queued, and the result is
    // true.
    [[nodiscard]] bool WriteRow(const TableRow& row) { return WriteTableRow(Number, row); }
    // Like WriteRow, for a row that came from the web service: it never replaces a row that waits to be uploaded.
    [[nodiscard]] bool WriteReceivedRow(const TableRow& row) { return WriteReceivedTableRow(Number, row); }

    // Reads the whole table. The order is an "ORDER BY" clause, or empty.
    std::vector<TableRow> LoadRows(const QString& order = {})
    {
        std::vector<TableRow> rows;
        SelectAll(order);
        while (MoveNext() == ZnSqLite::Row)
            ReadColumns(rows.emplace_back());
        return rows;
    }

    // Reads the whole table into the cache, as entities keyed by their id.
    template<class Entity> void LoadAll(Zadeve::CObjectCache<Entity>& cache, const QString& order = {})
    {
        SelectAll(order);
        while (MoveNext() == ZnSqLite::Row) {
            auto entity = std::make_unique<Entity>();
            ReadColumns(static_cast<TableRow&>(*entity));
            const int id = entity->id;
            cache.Add(id, std::move(entity));
        }
    }

private:
    void SelectAll(const QString& order)
    {
        const CTable& table = *FindTable(Number);
        Select(QStringLiteral("SELECT %1 FROM %2 %3;").arg(table.GetColumnList(), table.name, order));
    }
};
