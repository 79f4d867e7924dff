#pragma once

#include "model/base/CStringConverter.h"
#include "model/base/TableRows.h"
#include "sync/tables/ElementNames.h"

class QTextStream;

// Writes rows as the web service takes them: every element, in the table's order. The
// stream belongs to the caller.
class CXmlRowWriter
{
public:
    explicit CXmlRowWriter(QTextStream& stream) : m_stream(stream) {}

    template<class Row, TableNumber Table> void WriteRow(const Row& row)
    {
        static const QStringList names = GetElementNames(Table);
        BeginRow(names);
        Row::VisitColumns(row, *this);
        EndRow();
    }

    // A row's VisitColumns calls one of these for each of its columns.
    void ID(const char* column, int id);
    template<class T> void Ref(const char*, const Zadeve::CObjectOrID<T>& reference)
    {
        Write(Converter::IDToText(reference.GetID()));
    }
    template<class T> void RefOrZero(const char*, const Zadeve::CObjectOrID<T>& reference)
    {
        Write(Converter::IntToText(reference.IsNone() ? 0 : reference.GetID()));
    }
    void ID64(const char*, std::int64_t id) { Write(Converter::Int64IDToText(id)); }
    void Bits64(const char*, const std::optional<std::uint64_t>& bits)
    {
        Write(bits ? QString::number(*bits) : QString());
    }
    void Int(const char*, int value) { Write(Converter::IntToText(value)); }
    void IntOrMinusOne(const char*, int value) { Write(Converter::IntToText(value)); }
    void Date(const char*, const COleDateTime& time) { Write(Converter::DateTimeToStamp(time)); }
    void Text(const char*, const QString& text);
    void Guid(const char*, const CGuid& guid) { Write(Converter::GuidToText(guid)); }
    void Color(const char*, const QColor& color) { Write(Converter::ColorToText(color)); }
    void Validity(const Zadeve::CValidItemDate& validity)
    {
        Date("", validity.GetValidFrom());
        Date("", validity.GetValidTo());
    }

private:
    using Converter = Zadeve::CStringConverter;

    void BeginRow(const QStringList& names);
    void EndRow();
    void Write(const QString& value);

    QTextStream& m_stream;
    // The names of the row's elements, and the index of the one that comes next.
    QStringList m_names;
    int m_column = 0;
};
