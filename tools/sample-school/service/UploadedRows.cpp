#include "sample-school/service/UploadedRows.h"

#include <QFile>
#include <QSaveFile>
#include <QSet>

#include <algorithm>
#include <stdexcept>

namespace {

QSet<QString> KeysOf(const Table& table, const Rows& rows)
{
    QSet<QString> keys;
    for (const Row& row : rows) {
        for (const QString& key : table.KeysOf(row))
            keys.insert(key);
    }
    return keys;
}

void RemoveRowsWithKeys(Rows& rows, const Table& table, const QSet<QString>& keys)
{
    if (keys.isEmpty())
        return;
    const auto isReplaced = [&](const Row& row) {
        const QStringList own = table.KeysOf(row);
        return std::any_of(own.begin(), own.end(), [&](const QString& key) { return keys.contains(key); });
    };
    rows.erase(std::remove_if(rows.begin(), rows.end(), isReplaced), rows.end());
}

// Within one upload, too, a later row replaces an earlier one.
void Replace(Rows& rows, const Table& table, const Rows& newer)
{
    for (const Row& row : newer) {
        RemoveRowsWithKeys(rows, table, KeysOf(table, {row}));
        rows.append(row);
    }
}

} // namespace

UploadedRows::UploadedRows(const QString& folder) : m_file(folder + "/uploads.xml")
{
    QFile file(m_file);
    if (!file.exists())
        return;
    const std::optional<TableXml::Upload> upload =
        file.open(QFile::ReadOnly) ? TableXml::ReadUpload(file.readAll(), {}) : std::nullopt;
    if (!upload)
        throw std::runtime_error(("Can't read " + m_file).toStdString());
    for (const auto& [table, rows] : *upload)
        m_tables[table] = rows;
}

bool UploadedRows::Take(const TableXml::Upload& upload)
{
    Tables tables = m_tables;
    for (const auto& [table, rows] : upload)
        Replace(tables[table], *table, rows);
    if (!Save(tables))
        return false;
    m_tables = std::move(tables);
    return true;
}

const Rows& UploadedRows::RowsOf(const Table& table) const
{
    static const Rows none;
    const auto found = m_tables.find(&table);
    return found == m_tables.end() ? none : found->second;
}

void UploadedRows::RemoveReplaced(Rows& rows, const Table& table) const
{
    RemoveRowsWithKeys(rows, table, KeysOf(table, RowsOf(table)));
}

bool UploadedRows::Save(const Tables& tables) const
{
    TableXml::Upload all;
    for (const auto& [table, rows] : tables)
        all.append({table, rows});
    QSaveFile file(m_file);
    return file.open(QFile::WriteOnly) && file.write(TableXml::WriteUpload(all)) >= 0 && file.flush() && file.commit();
}
