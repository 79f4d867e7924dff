#pragma once

#include "Gallery/Database/CSqLiteAccessor.h"

namespace ZnSqLite {

// One for each type that a field can have. NULL never arrives here.
void ReadColumn(const CSqLiteStatement& statement, int column, int& field);
void ReadColumn(const CSqLiteStatement& statement, int column, std::int16_t& field);
void ReadColumn(const CSqLiteStatement& statement, int column, std::int64_t& field);
void ReadColumn(const CSqLiteStatement& statement, int column, double& field);
void ReadColumn(const CSqLiteStatement& statement, int column, QString& field);
void ReadColumn(const CSqLiteStatement& statement, int column, QCString& field);
void ReadColumn(const CSqLiteStatement& statement, int column, QByteArray& field);
// From 16 bytes, or the compact text.
void ReadColumn(const CSqLiteStatement& statement, int column, CGuid& field);
// From a day number; 0 is null.
void ReadColumn(const CSqLiteStatement& statement, int column, QDateTime& field);

void WriteField(CXmlWriteBase& xml, const char* name, int value);
void WriteField(CXmlWriteBase& xml, const char* name, std::int64_t value);
void WriteField(CXmlWriteBase& xml, const char* name, double value);
void WriteField(CXmlWriteBase& xml, const char* name, const QString& value);
void WriteField(CXmlWriteBase& xml, const char* name, const QByteArray& value);
void WriteField(CXmlWriteBase& xml, const char* name, const CGuid& value);
void WriteField(CXmlWriteBase& xml, const char* name, const QDateTime& value);

// What an int beside the field can learn.
enum class ColumnState { Present = 0, Null = 3 };

// A field of one of the types above, with the value that stands for NULL.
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
    virtual void ReadValue(const CSqLiteStatement& statement, int column, T& field) { ReadColumn(statement, column, field); }

private:
    const char* const m_name;
    T& m_field;
    const T m_nullValue;
    int* const m_state;
};

// A date-time from milliseconds; 0 is null.
class CMSecsColumn : public CFieldColumn<QDateTime>
{
public:
    using CFieldColumn::CFieldColumn;

protected:
    void ReadValue(const CSqLiteStatement& statement, int column, QDateTime& field) override;
};

// A terminated text in the caller's buffer, UTF-8 in a narrow one. NULL, and a text that
// doesn't fit, leave it empty.
class CTextBufferColumn : public CColumn
{
public:
    CTextBufferColumn(const char* name, char* buffer, int size, int* state = nullptr);
    CTextBufferColumn(const char* name, ZnChar* buffer, int size, int* state = nullptr);

    void Read(const CSqLiteStatement& statement, int column) override;
    void Write(CXmlWriteBase& xml) const override;

private:
    const char* const m_name;
    // One of the two is null.
    char* const m_narrow = nullptr;
    ZnChar* const m_wide = nullptr;
    const int m_size;
    int* const m_state;
};

} // namespace ZnSqLite
