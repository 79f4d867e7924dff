#include "base/files/CLineBuffer.h"

#include <algorithm>
#include <cstring>

void CLineBuffer::SetMode(Mode mode)
{
    if (mode == m_mode)
        return;
    Settle();
    m_mode = mode;
    if (mode != Mode::None)
        m_buffer.resize(static_cast<std::size_t>(m_size));
}

void CLineBuffer::Reset()
{
    m_mode = Mode::None;
    m_cursor = m_end = 0;
    m_failed = false;
}

bool CLineBuffer::Fill()
{
    SetMode(Mode::Read);
    m_cursor = 0;
    m_end = static_cast<int>(std::max<qint64>(m_device.read(m_buffer.data(), m_size), 0));
    return m_end > 0;
}

bool CLineBuffer::PeekByte(char& byte)
{
    SetMode(Mode::Read);
    if (m_cursor == m_end && !Fill())
        return false;
    byte = m_buffer.data()[m_cursor];
    return true;
}

bool CLineBuffer::TakeByte(char& byte)
{
    if (!PeekByte(byte))
        return false;
    ++m_cursor;
    return true;
}

bool CLineBuffer::TakeLine(QByteArray& line)
{
    line.clear();
    char next;
    while (PeekByte(next)) {
        const char* start = m_buffer.data() + m_cursor;
        const int left = m_end - m_cursor;
        const void* lineFeed = std::memchr(start, '\n', static_cast<std::size_t>(left));
        const int count = lineFeed ? static_cast<int>(static_cast<const char*>(lineFeed) - start) + 1 : left;
        line.append(start, count);
        m_cursor += count;
        if (lineFeed)
            return true;
    }
    return !line.isEmpty();
}

qint64 CLineBuffer::Read(char* data, qint64 count)
{
    SetMode(Mode::Read);
    const int buffered = static_cast<int>(std::min<qint64>(m_end - m_cursor, count));
    std::copy_n(m_buffer.data() + m_cursor, buffered, data);
    m_cursor += buffered;
    if (buffered == count)
        return count;
    const qint64 direct = m_device.read(data + buffered, count - buffered);
    return direct < 0 && buffered == 0 ? direct : buffered + std::max<qint64>(direct, 0);
}

void CLineBuffer::PutByte(char byte)
{
    SetMode(Mode::Write);
    if (m_cursor == m_size)
        Flush();
    m_buffer.data()[m_cursor++] = byte;
}

bool CLineBuffer::Flush()
{
    if (m_mode != Mode::Write || m_cursor == 0)
        return true;
    const bool whole = m_device.write(m_buffer.data(), m_cursor) == m_cursor;
    m_cursor = 0;
    m_failed |= !whole;
    return whole;
}

bool CLineBuffer::Settle()
{
    if (m_mode == Mode::Write)
        return Flush();
    const int unread = m_end - m_cursor;
    m_cursor = m_end = 0;
    return unread == 0 || m_device.seek(m_device.pos() - unread);
}

qint64 CLineBuffer::GetPosition() const
{
    return m_device.pos() + (m_mode == Mode::Write ? m_cursor : m_cursor - m_end);
}
