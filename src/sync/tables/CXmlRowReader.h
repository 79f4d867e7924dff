#pragma once

#include "model/base/TableRows.h"
#include "sync/request/CReplyReader.h"
#include "sync/tables/ElementNames.h"

#include <array>
#include <string>

// Reads the rows of the web service's replies. Their elements may come in any order; one
// that a table doesn't know is passed over, and a missing one leaves the row's own default.
class CXmlRowReader
{
public:
    explicit CXmlRowReader(CReplyReader& reply) : m_reply(reply) {}

    // Reads from behind the row's start tag up to its end tag. False when the reply ends before that. The row is marked
    // as sent, since it comes from the service.
    template<class Row, TableNumber Table> bool ReadRow(Row& row)
    {
        constexpr int None = -1;
        static const QStringList names = GetElementNames(Table);
        int column = None;
        int next = 0;
        int depth = 1;
        if constexpr (HasChangedMode<Row>::value)
            row.changedMode = Zadeve::ChangedMode::Sent;
        while (depth > 0 && m_reply.ReadNext()) {
            if (m_reply.IsStart()) {
                const bool isChild = depth++ == 1;
                column = isChild ? FindColumn(names, next) : None;
                if (column != None)
                    next = column + 1;
            } else if (m_reply.IsEnd()) {
                --depth;
                column = None;
            } else if (column != None) {
                CColumnReader reader(*this, column);
                Row::VisitColumns(row, reader);
            }
        }
        return depth == 0;
    }

private:
    template<class Row, class = void> struct HasChangedMode : std::false_type
    {
    };
    template<class Row> struct HasChangedMode<Row, std::void_t<decltype(Row::changedMode)>> : std::true_type
    {
    };

    // A visitor of a row's columns that assigns the reply's current text to one of them.
    class CColumnReader
    {
    public:
        CColumnReader(CXmlRowReader& reader, int column) : m_reader(reader), m_reply(reader.m_reply), m_left(column) {}

        void ID(const char*, int& id) { Int("", id); }
        template<class T> void Ref(const char*, Zadeve::CObjectOrID<T>& reference)
        {
            if (IsWanted())
                reference.SetID(ToInt());
        }
        template<class T> void RefOrZero(const char*, Zadeve::CObjectOrID<T>& reference)
        {
            if (IsWanted())
                reference.SetID(ToInt() == 0 ? Zadeve::NoID : ToInt());
        }
        void ID64(const char*, std::int64_t& id)
        {
            if (IsWanted())
                id = static_cast<std::int64_t>(ToUInt64());
        }
        void Bits64(const char*, std::optional<std::uint64_t>& bits)
        {
            if (IsWanted())
                bits = ToUInt64();
        }
        void Int(const char*, int& value)
        {
            if (IsWanted())
                value = ToInt();
        }
        void IntOrMinusOne(const char*, int& value) { Int("", value); }
        void Date(const char*, COleDateTime& time)
        {
            if (IsWanted())
                time = m_reader.ToDate();
        }
        void Text(const char*, QCString& text)
        {
            if (IsWanted())
                text = m_reply.GetValue();
        }
        void Guid(const char*, CGuid& guid);
        void Color(const char*, QColor& color);
        void Validity(Zadeve::CValidItemDate& validity)
        {
            if (IsWanted())
                validity.SetValidFrom(m_reader.ToDate());
            if (IsWanted())
                validity.SetValidTo(m_reader.ToDate());
        }

    private:
        bool IsWanted() { return m_left-- == 0; }
        int ToInt() const;
        std::uint64_t ToUInt64() const;

        CXmlRowReader& m_reader;
        const CReplyReader& m_reply;
        int m_left;
    };

    // The column of the element that the reply stands at. Elements mostly come in the
    // order of the columns, so the search begins where the next one is expected.
    int FindColumn(const QStringList& names, int expected) const;
    COleDateTime ToDate();

    // A cached date with its text. Making a local time takes longer than all the rest of a row, and a reply has few
    // different dates.
    struct CKnownDate
    {
        std::u16string text;
        COleDateTime time;
    };

    CReplyReader& m_reply;
    std::array<CKnownDate, 1024> m_dates;
};
