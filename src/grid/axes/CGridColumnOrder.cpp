#include "grid/axes/CGridColumnOrder.h"

#include "grid/axes/GridIndexes.h"

int CGridColumnOrder::ToSource(int column) const
{
    const bool hasEntry =
        column >= 0 && column < static_cast<int>(m_sources.size()) && m_sources[column] != GridIndex::NotSet;
    return hasEntry ? m_sources[column] : column;
}

bool CGridColumnOrder::EnsureSize(int column)
{
    if (column < static_cast<int>(m_sources.size()))
        return false;
    m_sources.resize(std::size_t(column) + 1, GridIndex::NotSet);
    return true;
}

void CGridColumnOrder::FillUpTo(int column)
{
    EnsureSize(column);
    for (int i = 0; i <= column; ++i) {
        if (m_sources[i] == GridIndex::NotSet && !m_columns.contains(i))
            SetOrder(i, i);
    }
}

void CGridColumnOrder::Move(int from, int to)
{
    if (from == to || from < 0 || to < 0)
        return;
    EnsureSize(std::max(from, to));
    Shift(from, from < to ? to - 1 : to);
}

void CGridColumnOrder::SetOrder(int source, int column)
{
    if (column < 0)
        return;
    EnsureSize(column);
    if (m_columns.contains(source)) {
        Shift(m_columns.value(source), column);
        return;
    }
    m_columns.remove(m_sources[column]);
    m_sources[column] = source;
    m_columns.insert(source, column);
}

void CGridColumnOrder::Shift(int from, int to)
{
    const auto start = m_sources.begin();
    if (from < to)
        std::rotate(start + from, start + from + 1, start + to + 1);
    else
        std::rotate(start + to, start + from, start + from + 1);
    for (int column = std::min(from, to); column <= std::max(from, to); ++column) {
        if (m_sources[column] != GridIndex::NotSet)
            m_columns.insert(m_sources[column], column);
    }
}
