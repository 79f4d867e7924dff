#pragma once

#include "sample-school/service/TableXml.h"

#include <map>

// The rows that planners sent, each once: a new row replaces those that share one of
// the table's keys. They lie in the file "uploads.xml" of the state folder, which is
// written anew before an upload counts as taken.
class UploadedRows
{
public:
    // Throws std::runtime_error when the file is there but can't be read.
    explicit UploadedRows(const QString& folder);

    // False when the rows couldn't be written; then none of them is kept.
    bool Take(const TableXml::Upload& upload);

    const Rows& RowsOf(const Table& table) const;

    // Removes the generated rows that uploads replace.
    void RemoveReplaced(Rows& rows, const Table& table) const;
    // Does the same, and appends the uploaded rows that pass the test.
    template<class Test> void PutOver(Rows& rows, const Table& table, Test test) const
    {
        RemoveReplaced(rows, table);
        for (const Row& row : RowsOf(table)) {
            if (test(row))
                rows.append(row);
        }
    }

private:
    using Tables = std::map<const Table*, Rows>;

    bool Save(const Tables& tables) const;

    QString m_file;
    Tables m_tables;
};
