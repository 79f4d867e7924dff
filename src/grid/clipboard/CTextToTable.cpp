#include "grid/clipboard/CTextToTable.h"

namespace {

bool IsLineEnd(QChar character)
{
    return character == '\n' || character == '\r';
}

} // namespace

bool CTextToTable::Init(const QString& text)
{
    m_text = text;
    return ReadCellAt(0);
}

bool CTextToTable::ReadCellAt(int start)
{
    m_start = m_end = start;
    while (!At(m_end).isNull() && At(m_end) != '\t' && !IsLineEnd(At(m_end)))
        ++m_end;
    return m_end > m_start || !At(m_end).isNull();
}

bool CTextToTable::NextCell()
{
    return At(m_end) == '\t' && ReadCellAt(m_end + 1);
}

bool CTextToTable::NextRow()
{
    int at = m_end;
    while (!At(at).isNull() && !IsLineEnd(At(at)))
        ++at;
    if (At(at).isNull())
        return false;
    const bool isPair = IsLineEnd(At(at + 1)) && At(at + 1) != At(at);
    return ReadCellAt(at + (isPair ? 2 : 1));
}
