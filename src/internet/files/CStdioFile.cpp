#include "internet/files/CStdioFile.h"

#include "base/text/Cp1252.h"

void ZnFile::CStdioFile::WriteString(const QString& text)
{
    bool isBehindCr = false;
    for (const QChar character : text) {
        const bool isLineEnd = character == '\r' || character == '\n';
        if (!isLineEnd) {
            m_buffer.PutByte(static_cast<char>(character.cell()));
        } else if (!isBehindCr || character == '\r') {
            m_buffer.PutByte('\r');
            m_buffer.PutByte('\n');
        }
        isBehindCr = character == '\r';
    }
    if (!m_buffer.Flush() || m_buffer.HasFailed())
        ThrowFileException(CFileException::WriteFailed);
}

bool ZnFile::CStdioFile::ReadString(QString& line)
{
    QByteArray bytes;
    if (!m_buffer.TakeLine(bytes))
        return false;
    const bool isWhole = bytes.endsWith('\n');
    line.clear();
    for (const char byte : qAsConst(bytes)) {
        if (byte != '\0' && byte != '\r' && byte != '\n')
            line += QChar(ZnTextEncoding::Cp1252ToUnicode(static_cast<unsigned char>(byte)));
    }
    return isWhole || !line.isEmpty();
}

ZnChar* ZnFile::CStdioFile::ReadString(ZnChar* buffer, int capacity)
{
    int count = 0;
    char byte = 0;
    bool isAtEnd = true;
    while (count < capacity - 1 && m_buffer.TakeByte(byte)) {
        isAtEnd = false;
        if (byte == '\n')
            break;
        buffer[count++] = ZnTextEncoding::Cp1252ToUnicode(static_cast<unsigned char>(byte));
    }
    if (capacity > 0)
        buffer[count] = 0;
    return isAtEnd ? nullptr : buffer;
}
