#pragma once

#include "Gallery/Database/CSqLiteStatement.h"

#include <unordered_map>

// Keeps one writer's statements prepared, by their SQL text. It must be cleared before the connection closes.
class CStatementCache
{
public:
    ZnSqLite::CSqLiteStatement& operator[](const QString& sql)
    {
        // An import writes thousands of rows to one table, and hashing the SQL would cost more than binding a row.
        if (m_last && m_last->first.isSharedWith(sql))
            return m_last->second;
        // The store has fewer different statements than this. The limit bounds the cache if a caller puts values into
        // its SQL.
        constexpr std::size_t limit = 200;
        if (m_statements.size() >= limit)
            Clear();
        m_last = &*m_statements.try_emplace(sql).first;
        return m_last->second;
    }
    void Clear()
    {
        m_last = nullptr;
        m_statements.clear();
    }

private:
    using Statements = std::unordered_map<QString, ZnSqLite::CSqLiteStatement>;

    Statements m_statements;
    Statements::value_type* m_last = nullptr;
};
