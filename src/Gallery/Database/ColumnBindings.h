#pragma once

#include "Gallery/Database/CSqLiteAccessor.h"

namespace ZnSqLite {

// Reads a column into a field, with an overload for each type of field. The column is never NULL here.
void ReadColumn(const CSqLiteStatement& statement, int column, int& field);
void ReadColumn(const CSqLiteStatement& statement, int column, std::int16_t& field);
void ReadColumn(const CSqLiteStatement& statement, int column, std::int64_t& field);
void ReadColumn(const CSqLiteStatement& statement, int column, double& field);
void ReadColumn(const CSqLiteStatement& statement, int column, QString& field);
void ReadColumn(const CSqLiteStatement& statement, int column, QCString& field);
void ReadColumn(const CSqLiteStatement& statement, int column, QByteArray& field);
// The column holds either 16 bytes or the GUID's compact text.
void ReadColumn(const CSqLiteStatement& statement, int column, CGuid& field);
// The column holds a day number; 0 gives a null date-time.
void ReadColumn(const CSqLiteStatement& statement, int column, QDateTime& field);

void WriteField(CXmlWriteBase& xml, const char* name, int value);
void WriteField(CXmlWriteBase& xml, const char* name, std::int64_t value);
void WriteField(CXmlWriteBase& xml, const char* name, double value);
void WriteField(CXmlWriteBase& xml, const char* name, const QString& value);
void WriteField(CXmlWriteBase& xml, const char* name, const QByteArray& value);
void WriteField(CXmlWriteBase& xml, const char* name, const CGuid& value);
void WriteField(CXmlWriteBase& xml, const char* name, const QDateTime& value);

// The values that a bound column stores in its optional state variable, to tell whether it was NULL.
enum class ColumnState { Present = 0, Null = 3 };

// Binds a field of one of the types above. NULL is read as nullValue.
template<class T> class CFieldColumn : public CColumn
{
public:
    CFieldColumn(const char* name, T& field, const T& nullValue = {}, int* state = nullptr)
        : m_name(name), m_field(field), m_nullValue(nullValue), m_state(state)
    {
    }

    void Read(const CSqLiteStatement& statement, int column) override
    {
        const bool isNull = statement.IsNull(column);
        if (m_state)
            *m_state = static_cast<int>(isNull ? ColumnState::Null : ColumnState::Present);
        if (isNull)
            m_field = m_nullValue;
        else
            ReadValue(statement, column, m_field);
    }

    void Write(CXmlWriteBase& xml) const override
    {
        if (m_field != m_nullValue)
            WriteField(xml, m_name, m_field);
    }

protected:
    virtual void ReadValue(const CSqLiteStatement& statement, int column, T& field)
    {
        ReadColumn(statement, column, field);
    }

private:
    const char* const m_name;
    T& m_field;
    const T m_nullValue;
    int* const m_state;
};

// Binds a date-time that the column holds as milliseconds.
class CMSecsColumn : public CFieldColumn<QDateTime>
{
public:
    using CFieldColumn::CFieldColumn;

protected:
    void ReadValue(const CSqLiteStatement& statement, int column, QDateTime& field) override;
};

// Binds a buffer of the caller, which receives a terminated text (UTF-8 in a char buffer). NULL, and a text that
// doesn't fit, leave the buffer empty.
class CTextBufferColumn : public CColumn
{
public:
    CTextBufferColumn(const char* name, char* buffer, int size, int* state = nullptr);
    CTextBufferColumn(const char* name, ZnChar* buffer, int size, int* state = nullptr);

    void Read(const CSqLiteStatement& statement, int column) override;
    void Write(CXmlWriteBase& xml) const override;

private:
    const char* const m_name;
    // Exactly one of the two buffers is set.
    char* const m_narrow = nullptr;
    ZnChar* const m_wide = nullptr;
    const int m_size;
    int* const m_state;
};

} // namespace ZnSqLite
