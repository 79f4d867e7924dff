#pragma once

#include "base/files/CFile.h"
#include "base/files/CLineBuffer.h"

#include <cstdio>

// A text file that is read line by line and written with CR LF line ends. Bytes are read as Latin-1, and characters are
// written as Windows-1252. The destructor closes the file too, but only Close reports failures. Not thread-safe.
class QcStdioFile : public CFile
{
public:
    QcStdioFile() = default;
    // Uses a stream of the caller's, which stays open when this object is destroyed.
    explicit QcStdioFile(FILE* stream);
    // Opens the file. Check isOpen() to see whether that succeeded.
    QcStdioFile(const QCString& path, unsigned flags) { static_cast<void>(QcStdioFile::Open(path, flags)); }
    ~QcStdioFile() override { static_cast<void>(QcStdioFile::Close()); }

    [[nodiscard]] bool Open(const QCString& path, unsigned flags, CFileException* error = nullptr) override;
    [[nodiscard]] bool Flush() override;
    // False when something written since Open didn't reach the file.
    [[nodiscard]] bool Close() override;
    void close() override;
    // Returns false when the file isn't being written, or when the device refused bytes, which are then lost.
    [[nodiscard]] bool FlushBuffer();

    // Reads the next line and drops its CR and NUL bytes. At the end of the file it returns false and leaves line
    // unchanged.
    bool ReadString(QString& line);
    // Reads at most count characters of a line into a buffer of count + 1; the next call reads the rest of the line.
    // Returns a pointer to the terminator, or null at the end of the file.
    ZnChar* ReadString(ZnChar* buffer, unsigned count);
    // Reads at most size - 1 characters of a line. Returns buffer, or null at the end of the file.
    ZnChar* ReadStringBuffer(ZnChar* buffer, unsigned size);
    // Reads the next byte that isn't a CR.
    bool ReadByte(char& byte);

    // LF, CR and CR LF are all written as CR LF.
    void WriteString(const ZnChar* text) { WriteString(ToQString(text)); }
    void WriteString(const QString& text);

    // These transfer bytes at GetPosition without translating line ends.
    qint64 Read(void* data, unsigned count);
    qint64 Write(const void* data, unsigned count);

    // Returns false when the position can't be reached. origin is a QcFile::Origin.
    bool Seek(qint64 offset, int origin);
    bool SeekToBegin() { return Seek(0, FromStart); }
    // Returns the size of the file.
    qint64 SeekToEnd();
    qint64 GetPosition() const { return m_buffer.GetPosition(); }

private:
    CLineBuffer m_buffer{*this, 4096};
};

class CStdioFile : public QcStdioFile
{
public:
    using QcStdioFile::QcStdioFile;
};
