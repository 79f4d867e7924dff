#pragma once

#include "Gallery/Database/CSqLiteStatement.h"
#include "model/base/TableRows.h"

// Turn the rows of the school's tables into values of a statement and back; for the
// kinds of columns see TableRows.h.

// Appends the values of one row to the values of a statement.
class CRowWriter
{
public:
    explicit CRowWriter(ZnSqLite::CSqlValues& values) : m_values(values) {}

    void ID(const char*, int id) { id == Zadeve::NoID ? m_values.AddNull() : m_values.AddInt(id); }
    template<class T> void Ref(const char* name, const Zadeve::CObjectOrID<T>& reference)
    {
        ID(name, reference.GetID());
    }
    template<class T> void RefOrZero(const char*, const Zadeve::CObjectOrID<T>& reference)
    {
        m_values.AddInt(reference.IsNone() ? 0 : reference.GetID());
    }
    void ID64(const char*, std::int64_t id) { id == Zadeve::NoScheduleID ? m_values.AddNull() : m_values.AddInt(id); }
    void Bits64(const char*, const std::optional<std::uint64_t>& bits)
    {
        bits ? m_values.AddInt(static_cast<std::int64_t>(*bits)) : m_values.AddNull();
    }
    void Int(const char*, int value) { m_values.AddInt(value); }
    void IntOrMinusOne(const char*, int value) { m_values.AddInt(value); }
    void Date(const char*, const COleDateTime& time)
    {
        time.IsNull() ? m_values.AddNull() : m_values.AddDouble(time.GetOleDate());
    }
    void Text(const char*, const QString& text) { text.isEmpty() ? m_values.AddNull() : m_values.AddText(text); }
    void Guid(const char*, const CGuid& guid) { m_values.AddText(guid.ToCompactString()); }
    void Color(const char*, const QColor& color)
    {
        color.isValid() ? m_values.AddText(color.name()) : m_values.AddNull();
    }
    void Validity(const Zadeve::CValidItemDate& validity)
    {
        Date("ValidFrom", validity.GetValidFrom());
        Date("ValidTo", validity.GetValidTo());
    }

private:
    ZnSqLite::CSqlValues& m_values;
};

// Fills a row from the statement's current row, beginning at firstColumn.
class CRowReader
{
public:
    explicit CRowReader(const ZnSqLite::CSqLiteStatement& statement, int firstColumn = 0)
        : m_statement(statement), m_column(firstColumn)
    {
    }

    void ID(const char*, int& id) { id = m_statement.GetID(m_column++); }
    template<class T> void Ref(const char*, Zadeve::CObjectOrID<T>& reference)
    {
        reference.SetID(m_statement.GetID(m_column++));
    }
    template<class T> void RefOrZero(const char* name, Zadeve::CObjectOrID<T>& reference)
    {
        Ref(name, reference);
        if (reference.GetID() == 0)
            reference.Reset();
    }
    void ID64(const char*, std::int64_t& id)
    {
        id = m_statement.IsNull(m_column) ? Zadeve::NoScheduleID : m_statement.GetInt64(m_column);
        ++m_column;
    }
    void Bits64(const char*, std::optional<std::uint64_t>& bits)
    {
        bits.reset();
        if (!m_statement.IsNull(m_column))
            bits = static_cast<std::uint64_t>(m_statement.GetInt64(m_column));
        ++m_column;
    }
    void Int(const char*, int& value) { value = m_statement.GetInt(m_column++); }
    void IntOrMinusOne(const char*, int& value) { value = m_statement.GetIntOrMinusOne(m_column++); }
    void Date(const char*, COleDateTime& time) { time = ReadDate(m_column++); }
    void Text(const char*, QCString& text) { text = m_statement.GetQCString(m_column++); }
    void Guid(const char*, CGuid& guid);
    void Color(const char*, QColor& color);
    void Validity(Zadeve::CValidItemDate& validity)
    {
        validity.SetValidFrom(ReadDate(m_column++));
        validity.SetValidTo(ReadDate(m_column++));
    }

    // NULL gives a null date-time, but day number 0 is read as a real date.
    COleDateTime ReadDate(int column) const;

private:
    const ZnSqLite::CSqLiteStatement& m_statement;
    int m_column;
};
