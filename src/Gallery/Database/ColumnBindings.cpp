#include "Gallery/Database/ColumnBindings.h"

#include "base/xml/CXmlWriteBase.h"

#include <algorithm>

namespace ZnSqLite {

void ReadColumn(const CSqLiteStatement& statement, int column, int& field)
{
    field = statement.GetInt(column);
}
void ReadColumn(const CSqLiteStatement& statement, int column, std::int16_t& field)
{
    field = static_cast<std::int16_t>(statement.GetInt(column));
}
void ReadColumn(const CSqLiteStatement& statement, int column, std::int64_t& field)
{
    field = statement.GetInt64(column);
}
void ReadColumn(const CSqLiteStatement& statement, int column, double& field)
{
    field = statement.GetDouble(column);
}
void ReadColumn(const CSqLiteStatement& statement, int column, QString& field)
{
    field = statement.GetString(column);
}
void ReadColumn(const CSqLiteStatement& statement, int column, QCString& field)
{
    field = statement.GetQCString(column);
}

void ReadColumn(const CSqLiteStatement& statement, int column, QByteArray& field)
{
    const std::string_view bytes = statement.GetColumnText(column);
    field = QByteArray(bytes.data(), static_cast<int>(bytes.size()));
}

void ReadColumn(const CSqLiteStatement& statement, int column, CGuid& field)
{
    std::array<std::uint8_t, 16> bytes{};
    const std::string_view value = statement.GetColumnText(column);
    if (value.size() == bytes.size()) {
        std::copy(value.begin(), value.end(), bytes.begin());
        field.SetBytes(bytes);
    } else {
        field.FromCompactString(statement.GetQCString(column).GetWideBuffer(), CGuid::Grouped);
    }
}

void ReadColumn(const CSqLiteStatement& statement, int column, QDateTime& field)
{
    field = statement.GetQDateTime(column, DateStorage::DayNumber).GetQDateTime();
}

void CMSecsColumn::ReadValue(const CSqLiteStatement& statement, int column, QDateTime& field)
{
    field = statement.GetQDateTime(column, DateStorage::MSecs).GetQDateTime();
}

CTextBufferColumn::CTextBufferColumn(const char* name, char* buffer, int size, int* state)
    : m_name(name), m_narrow(buffer), m_size(size), m_state(state)
{
}

CTextBufferColumn::CTextBufferColumn(const char* name, ZnChar* buffer, int size, int* state)
    : m_name(name), m_wide(buffer), m_size(size), m_state(state)
{
}

void CTextBufferColumn::Read(const CSqLiteStatement& statement, int column)
{
    QString text;
    CFieldColumn<QString>(m_name, text, {}, m_state).Read(statement, column);
    if (m_wide) {
        CSqLiteStatement::CopyText(text, m_wide, m_size);
    } else if (m_size > 0) {
        const QByteArray bytes = text.toUtf8();
        qstrcpy(m_narrow, bytes.size() < m_size ? bytes.constData() : "");
    }
}

void CTextBufferColumn::Write(CXmlWriteBase& xml) const
{
    const QString text = m_size <= 0 ? QString() : m_wide ? ToQString(m_wide) : QString::fromUtf8(m_narrow);
    if (!text.isEmpty())
        WriteField(xml, m_name, text);
}

void WriteField(CXmlWriteBase& xml, const char* name, int value)
{
    xml.WriteElementInt(name, value, true);
}
void WriteField(CXmlWriteBase& xml, const char* name, std::int64_t value)
{
    xml.WriteElementInt64(name, value, true);
}
void WriteField(CXmlWriteBase& xml, const char* name, double value)
{
    xml.WriteElementDouble(name, value, true);
}
void WriteField(CXmlWriteBase& xml, const char* name, const QString& value)
{
    xml.WriteElementQCString(name, value, true);
}
void WriteField(CXmlWriteBase& xml, const char* name, const QByteArray& value)
{
    xml.WriteElementByteArray(name, value, true);
}
void WriteField(CXmlWriteBase& xml, const char* name, const CGuid& value)
{
    xml.WriteElementBytes(name, value.GetBytes().data(), 16, true);
}
void WriteField(CXmlWriteBase& xml, const char* name, const QDateTime& value)
{
    xml.WriteElementDateTime(name, value, true);
}

} // namespace ZnSqLite
