#include "store/rows/RowVisitors.h"

void CRowReader::Guid(const char*, CGuid& guid)
{
    guid.SetNull();
    if (!m_statement.IsNull(m_column))
        guid.FromCompactString(m_statement.GetQCString(m_column).GetWideBuffer(), CGuid::Grouped);
    ++m_column;
}

void CRowReader::Color(const char*, QColor& color)
{
    const QString name = m_statement.GetString(m_column++);
    color = name.isEmpty() ? QColor() : QColor(name);
}

COleDateTime CRowReader::ReadDate(int column) const
{
    return m_statement.IsNull(column) ? COleDateTime() : COleDateTime(m_statement.GetDouble(column));
}
