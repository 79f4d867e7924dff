#pragma once

#include <QString>

// Walks a text as a table: TABs stand between cells and line ends of any system between rows.
// Quotes are characters like any other.
class CTextToTable
{
public:
    // These go to the first cell of all, the next cell of the row, and the first cell of the next row. They return
    // false when there is no such cell.
    bool Init(const QString& text);
    bool NextCell();
    bool NextRow();

    QString GetText() const { return m_text.mid(m_start, m_end - m_start); }

private:
    bool ReadCellAt(int start);
    QChar At(int position) const { return position < m_text.size() ? m_text[position] : QChar(); }

    QString m_text;
    int m_start = 0;
    int m_end = 0;
};
