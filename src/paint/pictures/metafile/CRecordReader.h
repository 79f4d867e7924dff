#pragma once

#include <QByteArray>
#include <QtEndian>

#include <type_traits>

// Reads the little-endian numbers of a record and never beyond its end: what is missing
// reads as 0 and makes the record invalid. Borrows the bytes.
class CRecordReader
{
public:
    CRecordReader() = default;
    explicit CRecordReader(const QByteArray& data) : CRecordReader(data.constData(), data.size()) {}
    CRecordReader(const char* data, qint64 size) : m_begin(data), m_size(size) {}

    template<class Number> Number Read()
    {
        if (!Skip(sizeof(Number)))
            return {};
        return qFromLittleEndian<Number>(m_begin + m_position - sizeof(Number));
    }
    bool Skip(qint64 count)
    {
        if (count < 0 || count > GetLeft())
            m_isValid = false;
        else
            m_position += count;
        return m_isValid;
    }

    bool IsValid() const { return m_isValid; }
    qint64 GetLeft() const { return m_size - m_position; }
    // From here on, at most count bytes.
    QByteArray ReadBytes(qint64 count)
    {
        const char* start = m_begin + m_position;
        return Skip(count) ? QByteArray(start, static_cast<int>(count)) : QByteArray();
    }
    // A part of the record, counted from its start; an invalid one when it doesn't lie in it.
    CRecordReader GetPart(qint64 offset, qint64 count) const
    {
        CRecordReader part;
        part.m_isValid = offset >= 0 && count >= 0 && offset <= m_size && count <= m_size - offset;
        if (part.m_isValid) {
            part.m_begin = m_begin + offset;
            part.m_size = count;
        }
        return part;
    }
    qint64 GetSize() const { return m_size; }

private:
    const char* m_begin = nullptr;
    qint64 m_size = 0;
    qint64 m_position = 0;
    bool m_isValid = true;
};
