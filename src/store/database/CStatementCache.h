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
        // More than the store has statements with values: somebody puts values into texts.
        constexpr std::size_t limit = 200;
        if (m_statements.size() >= limit)
            Clear();
        return m_statements[sql];
    }
    void Clear() { m_statements.clear(); }

private:
    std::unordered_map<QString, ZnSqLite::CSqLiteStatement> m_statements;
};
