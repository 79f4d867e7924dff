#include "base/files/CTextFile.h"

#include "base/text/Cp1252.h"
#include "base/text/Utf8.h"
#include "platform/files/LocalPath.h"

bool CTextFile::Open(const QCString& path, bool readOnly)
{
    m_buffer.Reset();
    m_secondUnit = 0;
    m_cutsHere = false;
    m_file.setFileName(ToLocalPath(path));
    return m_file.open(readOnly ? QIODevice::ReadOnly : QIODevice::ReadWrite);
}

bool CTextFile::Close()
{
    if (!IsOpen())
        return true;
    bool whole = true;
    if (m_buffer.GetMode() == CLineBuffer::Mode::Write) {
        whole = Flush() && !m_buffer.HasFailed();
        if (whole && m_cutsHere)
            whole = m_file.resize(m_file.pos());
    }
    return m_file.Close() && whole;
}

bool CTextFile::Flush()
{
    if (m_buffer.GetMode() != CLineBuffer::Mode::Write)
        return true;
    return m_buffer.Flush() && m_file.flush();
}

void CTextFile::FillBuffer()
{
    if (m_buffer.GetMode() == CLineBuffer::Mode::Read)
        m_buffer.Fill();
}

bool CTextFile::ReadByte(char& byte)
{
    return m_buffer.TakeByte(byte);
}

bool CTextFile::ReadChar(ZnChar& character)
{
    if (m_secondUnit) {
        character = std::exchange(m_secondUnit, ZnChar(0));
        return true;
    }
    char byte;
    if (!ReadByte(byte))
        return false;
    if (m_characterMode == CharacterMode::Windows1252) {
        character = ZnTextEncoding::Cp1252ToUnicode(static_cast<unsigned char>(byte));
        return true;
    }

    char sequence[4];
    int length = 0;
    ZnChar units[4] = {};
    ZnTextEncoding::ConvertResult result;
    do {
        sequence[length++] = byte;
        const char* cursor = sequence;
        result = ZnTextEncoding::DecodeUtf8Step(&cursor, sequence + length, units);
    } while (result.status == ZnTextEncoding::ConvertResult::Incomplete && ReadByte(byte));
    character = units[0];
    m_secondUnit = units[1];
    return true;
}

bool CTextFile::ReadLine(QByteArray& line)
{
    if (!m_buffer.TakeLine(line))
        return false;
    if (line.endsWith('\n'))
        line.chop(line.endsWith("\r\n") ? 2 : 1);
    return true;
}

bool CTextFile::ReadString(QString& line)
{
    QByteArray bytes;
    const bool found = ReadLine(bytes);
    line = QString::fromLatin1(bytes);
    return found;
}

bool CTextFile::ReadString(CSafeStringBuilder& line)
{
    QByteArray bytes;
    const bool found = ReadLine(bytes);
    line.Clear();
    line.AppendAnsi(bytes.constData(), bytes.size());
    return found;
}

bool CTextFile::ReadString(CSafeStringBuilderA& line)
{
    QByteArray bytes;
    const bool found = ReadLine(bytes);
    line.Clear();
    line.Append(bytes.constData(), bytes.size());
    return found;
}

void CTextFile::WriteString(const char* text)
{
    if (!text)
        return;
    m_buffer.SetMode(CLineBuffer::Mode::Write);
    m_cutsHere = true;
    for (; *text; ++text) {
        if (*text == '\n')
            m_buffer.PutByte('\r');
        if (*text != '\r')
            m_buffer.PutByte(*text);
    }
}

bool CTextFile::Seek(int origin, qint64 offset)
{
    if (!m_buffer.Settle())
        return false;
    m_secondUnit = 0;
    m_cutsHere = false;
    return m_file.SeekTo(offset, origin);
}

void CTextFile::Truncate()
{
    if (m_buffer.GetMode() != CLineBuffer::Mode::Write)
        return;
    Seek(QcFile::FromStart, 0);
    m_file.resize(0);
}
