#pragma once

#include "base/files/CBaseFile.h"
#include "base/files/CLineBuffer.h"
#include "base/strings/CSafeStringBuilder.h"

// A buffered text file of single bytes, written with CR LF line ends. Opening it for writing keeps its content, but
// closing cuts it off where the writing ended; to append, seek to the end first. The destructor closes it too, but only
// Close reports failures. Not thread-safe.
class CTextFile
{
public:
    // Selects the encoding that ReadChar decodes.
    enum class CharacterMode { Windows1252 = 0, Utf8 = 1 };

    CTextFile() = default;
    ~CTextFile() { static_cast<void>(Close()); }
    CTextFile(const CTextFile&) = delete;
    CTextFile& operator=(const CTextFile&) = delete;

    [[nodiscard]] bool Open(const QCString& path, bool readOnly);
    bool IsOpen() const { return m_file.isOpen(); }
    // False when something written since Open didn't reach the file.
    [[nodiscard]] bool Close();
    [[nodiscard]] bool Flush();

    void SetCharacterMode(CharacterMode mode) { m_characterMode = mode; }
    bool ReadByte(char& byte);
    // Reads one UTF-16 unit, so a surrogate pair takes two calls. A character that the end of the file cuts short gives
    // 0.
    bool ReadChar(ZnChar& character);

    // These read the next line without its line end, and return false at the end of the file. Bytes are taken as
    // Latin-1; the narrow builder receives them unchanged.
    bool ReadString(QString& line);
    bool ReadString(CSafeStringBuilder& line);
    bool ReadString(CSafeStringBuilderA& line);

    // These write LF and CR LF as CR LF and drop a lone CR. Wide text is written as Latin-1, with '?' for characters
    // that Latin-1 lacks.
    void WriteString(const char* text);
    void WriteString(const ZnChar* text) { WriteString(ToQString(text)); }
    void WriteString(const QString& text) { WriteString(text.toLatin1().constData()); }
    void WriteString(const CSafeStringBuilder& text) { WriteString(text.GetText()); }

    // Returns false when the position can't be reached. origin is a QcFile::Origin.
    bool Seek(int origin, qint64 offset);
    // Empties a file that is being written.
    void Truncate();
    qint64 GetPosition() const { return m_buffer.GetPosition(); }
    qint64 GetLength() const { return m_file.size(); }

    // These give access to the buffer. Callers that only read and write don't need them.
    void SetMode(CLineBuffer::Mode mode) { m_buffer.SetMode(mode); }
    void FillBuffer();
    void WriteBuffer() { m_buffer.Flush(); }
    int GetBufferedCount() const { return m_buffer.GetBufferedCount(); }

private:
    bool ReadLine(QByteArray& line);

    CharacterMode m_characterMode = CharacterMode::Windows1252;
    ZnChar m_secondUnit = 0;
    // True when the last write wasn't followed by a seek, so that Close must cut the file off there.
    bool m_cutsHere = false;
    CBaseFile m_file;
    CLineBuffer m_buffer{m_file, 1024};
};
