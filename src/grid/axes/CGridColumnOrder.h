#pragma once

#include <QHash>

#include <vector>

// Tells which source column each data column shows. A column without an entry, or whose entry is GridIndex::NotSet,
// shows the source column of its own number.
class CGridColumnOrder
{
public:
    int ToSource(int column) const;
    int ToColumn(int source) const { return m_columns.value(source, source); }
    const std::vector<int>& GetEntries() const { return m_sources; }

    // Returns true when the list had to grow to hold the column.
    bool EnsureSize(int column);
    // Gives every column up to this one an entry, so that it can be moved.
    void FillUpTo(int column);
    // Moves the entry at `from` in front of the entry at `to`.
    void Move(int from, int to);
    // Puts the source column at exactly this data column.
    void SetOrder(int source, int column);
    void Clear() { *this = {}; }

private:
    void Shift(int from, int to);

    std::vector<int> m_sources;
    QHash<int, int> m_columns;
};
