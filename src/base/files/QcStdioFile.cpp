#include "base/files/QcStdioFile.h"

#include "platform/text/CodePage.h"

// This class translates line ends itself, so the device is never opened in text mode.

QcStdioFile::QcStdioFile(FILE* stream)
{
    open(stream, ReadWrite, DontCloseHandle);
}

bool QcStdioFile::Open(const QCString& path, unsigned flags, CFileException* error)
{
    m_buffer.Reset();
    return CFile::Open(path, flags & ~unsigned(FlagText), error);
}

bool QcStdioFile::Flush()
{
    return m_buffer.Flush() && CFile::Flush();
}

void QcStdioFile::close()
{
    m_buffer.Flush();
    CFile::close();
}

bool QcStdioFile::Close()
{
    const bool flushed = !isOpen() || m_buffer.GetMode() != CLineBuffer::Mode::Write || Flush();
    return CFile::Close() && flushed && !m_buffer.HasFailed();
}

bool QcStdioFile::FlushBuffer()
{
    return m_buffer.GetMode() == CLineBuffer::Mode::Write && m_buffer.Flush();
}

bool QcStdioFile::ReadByte(char& byte)
{
    do {
        if (!m_buffer.TakeByte(byte))
            return false;
    } while (byte == '\r');
    return true;
}

bool QcStdioFile::ReadString(QString& line)
{
    QByteArray bytes;
    if (!m_buffer.TakeLine(bytes))
        return false;
    const bool isEnded = bytes.endsWith('\n');
    if (isEnded)
        bytes.chop(1);
    const auto isDropped = [](char byte) { return byte == '\r' || byte == '\0'; };
    bytes.truncate(static_cast<int>(std::remove_if(bytes.begin(), bytes.end(), isDropped) - bytes.begin()));
    if (!isEnded && bytes.isEmpty())
        return false;
    line = QString::fromLatin1(bytes);
    return true;
}

ZnChar* QcStdioFile::ReadString(ZnChar* buffer, unsigned count)
{
    unsigned length = 0;
    char byte = 0;
    while (length < count && byte != '\n') {
        if (!ReadByte(byte)) {
            if (length == 0)
                return nullptr;
            break;
        }
        if (byte != '\n')
            buffer[length++] = static_cast<unsigned char>(byte);
    }
    // When a line fills the buffer exactly, its line end is consumed too. Otherwise the next call would return an empty
    // line.
    while (length == count && count > 0 && m_buffer.PeekByte(byte) && (byte == '\r' || byte == '\n')) {
        m_buffer.TakeByte(byte);
        if (byte == '\n')
            break;
    }
    buffer[length] = 0;
    return buffer + length;
}

ZnChar* QcStdioFile::ReadStringBuffer(ZnChar* buffer, unsigned size)
{
    return size > 0 && ReadString(buffer, size - 1) ? buffer : nullptr;
}

void QcStdioFile::WriteString(const QString& text)
{
    m_buffer.SetMode(CLineBuffer::Mode::Write);
    for (int i = 0; i < text.size(); ++i) {
        const char16_t character = text.at(i).unicode();
        if (character == '\r' || character == '\n') {
            m_buffer.PutByte('\r');
            m_buffer.PutByte('\n');
            if (character == '\r' && i + 1 < text.size() && text.at(i + 1) == '\n')
                ++i;
        } else {
            m_buffer.PutByte(static_cast<char>(CodePage::FromUnicode(character)));
        }
    }
}

qint64 QcStdioFile::Read(void* data, unsigned count)
{
    return m_buffer.Read(static_cast<char*>(data), count);
}

qint64 QcStdioFile::Write(const void* data, unsigned count)
{
    const qint64 written = m_buffer.Settle() ? CFile::Write(data, count) : -1;
    if (written != qint64(count))
        m_buffer.SetFailed();
    return written;
}

bool QcStdioFile::Seek(qint64 offset, int origin)
{
    if (!m_buffer.Settle())
        return false;
    m_buffer.SetMode(CLineBuffer::Mode::None);
    return SeekTo(offset, origin);
}

qint64 QcStdioFile::SeekToEnd()
{
    Seek(0, FromEnd);
    return size();
}
