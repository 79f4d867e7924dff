#pragma once

#include "base/files/CBaseFile.h"
#include "base/files/CLineBuffer.h"
#include "base/strings/CSafeStringBuilder.h"

// A buffered file of single-byte text. Written line ends are CR LF. A file opened for
// writing keeps its content, and closing it cuts it where the writing ended: whoever
// appends seeks to the end first. One thread at a time; the destructor closes it.
class CTextFile
{
public:
    // How ReadChar decodes.
    enum class CharacterMode { Windows1252 = 0, Utf8 = 1 };

    CTextFile() = default;
    ~CTextFile() { Close(); }
    CTextFile(const CTextFile&) = delete;
    CTextFile& operator=(const CTextFile&) = delete;

    bool Open(const QCString& path, bool readOnly);
    bool IsOpen() const { return m_file.isOpen(); }
    // False when something written since Open didn't reach the file.
    bool Close();
    bool Flush();

    void SetCharacterMode(CharacterMode mode) { m_characterMode = mode; }
    bool ReadByte(char& byte);
    // One UTF-16 unit; a character of two comes in two calls, one that the file cuts short
    // gives 0.
    bool ReadChar(ZnChar& character);

    // The next line without its end; false at the end of the file. Bytes become Latin-1
    // characters; the narrow builder gets them as they are.
    bool ReadString(QString& line);
    bool ReadString(CSafeStringBuilder& line);
    bool ReadString(CSafeStringBuilderA& line);

    // LF and CR LF are written as CR LF, a lone CR is dropped. Wide text goes out as
    // Latin-1, with '?' for what that lacks.
    void WriteString(const char* text);
    void WriteString(const ZnChar* text) { WriteString(ToQString(text)); }
    void WriteString(const QString& text) { WriteString(text.toLatin1().constData()); }
    void WriteString(const CSafeStringBuilder& text) { WriteString(text.GetText()); }

    // Whether the position was reached. origin as in QcFile.
    bool Seek(int origin, qint64 offset);
    // Empties a file that is being written.
    void Truncate();
    qint64 GetPosition() const { return m_buffer.GetPosition(); }
    qint64 GetLength() const { return m_file.size(); }

    // The window in front of the file: callers that only read and write need none of these.
    void SetMode(CLineBuffer::Mode mode) { m_buffer.SetMode(mode); }
    void FillBuffer();
    void WriteBuffer() { m_buffer.Flush(); }
    int GetBufferedCount() const { return m_buffer.GetBufferedCount(); }

private:
    bool ReadLine(QByteArray& line);

    CharacterMode m_characterMode = CharacterMode::Windows1252;
    ZnChar m_secondUnit = 0;
    // Something was written and no seek came after it: the file ends there.
    bool m_cutsHere = false;
    CBaseFile m_file;
    CLineBuffer m_buffer{m_file, 1024};
};
