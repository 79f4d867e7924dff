#pragma once

#include "Gallery/Database/CSqLiteStatement.h"

#include <unordered_map>

// Statements that one writer keeps prepared, by their text. They belong to the open
// connection and go before it closes.
class CStatementCache
{
public:
    ZnSqLite::CSqLiteStatement& operator[](const QString& sql)
    {
        // An import writes one table for thousands of rows; hashing its text costs more than binding one.
        if (m_last && m_last->first.isSharedWith(sql))
            return m_last->second;
        // More than the store has statements with values: somebody puts values into texts.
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
