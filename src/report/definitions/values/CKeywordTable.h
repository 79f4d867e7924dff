#pragma once

#include <QHash>
#include <QString>

#include <initializer_list>
#include <optional>

// Words of the definition language and what they stand for. Lookups are exact and
// case-sensitive. Copies share their rows; any thread may read a table that doesn't change.
template<class Value> class CKeywordTable
{
public:
    struct Row
    {
        const char* word;
        Value value;
    };

    CKeywordTable() = default;
    CKeywordTable(std::initializer_list<Row> rows) { Add(rows); }

    // A word that is there already takes the new value.
    void Add(std::initializer_list<Row> rows)
    {
        for (const Row& row : rows)
            m_rows.insert(QString::fromLatin1(row.word), row.value);
    }

    std::optional<Value> Find(const QString& word) const
    {
        const auto row = m_rows.constFind(word);
        return row == m_rows.constEnd() ? std::nullopt : std::optional<Value>(*row);
    }

    // For an unknown word this returns false and leaves the target unchanged.
    template<class Target> bool Read(const QString& word, Target& target) const
    {
        const std::optional<Value> value = Find(word);
        if (value)
            target = static_cast<Target>(*value);
        return value.has_value();
    }

    int GetCount() const { return m_rows.size(); }

private:
    QHash<QString, Value> m_rows;
};
