#pragma once

#include <QHash>

#include <vector>

// Which source column each data column shows. A column without an entry, or whose entry is
// GridIndex::NotSet, shows the source column of its own number.
class CGridColumnOrder
{
public:
    int ToSource(int column) const;
    int ToColumn(int source) const { return m_columns.value(source, source); }
    const std::vector<int>& GetEntries() const { return m_sources; }

    // Whether the list had to grow to hold the column.
    bool EnsureSize(int column);
    // Gives every column up to this one an entry, so that it can be moved.
    void FillUpTo(int column);
    // The entry at from comes to stand before the one at to.
    void Move(int from, int to);
    // The source column comes to stand exactly there.
    void SetOrder(int source, int column);
    void Clear() { *this = {}; }

private:
    void Shift(int from, int to);

    std::vector<int> m_sources;
    QHash<int, int> m_columns;
};
