#pragma once

#include "base/files/CFile.h"
#include "base/files/CLineBuffer.h"

#include <cstdio>

// A text file that is read line by line and written with CR LF line ends. Read bytes
// are Latin-1; written characters go through the system's code page. One thread at a
// time; the destructor writes what is pending and closes.
class QcStdioFile : public CFile
{
public:
    QcStdioFile() = default;
    // The stream stays open when the object ends.
    explicit QcStdioFile(FILE* stream);
    // Closed after a failure.
    QcStdioFile(const QCString& path, unsigned flags) { QcStdioFile::Open(path, flags); }
    ~QcStdioFile() override { Close(); }

    bool Open(const QCString& path, unsigned flags, CFileException* error = nullptr) override;
    bool Flush() override;
    // False when something written since Open didn't reach the file.
    bool Close() override;
    void close() override;
    // False in reading mode, or when the device refused bytes; those are gone.
    bool FlushBuffer();

    // The next line; CR and NUL bytes in it are dropped. False at the end of the file,
    // and line stays as it was.
    bool ReadString(QString& line);
    // At most count characters of a line into a buffer of count + 1; the rest comes with
    // the next call. Returns the terminator's place, null at the end of the file.
    ZnChar* ReadString(ZnChar* buffer, unsigned count);
    // The same with at most size - 1 characters; returns buffer.
    ZnChar* ReadStringBuffer(ZnChar* buffer, unsigned size);
    // CR is skipped.
    bool ReadByte(char& byte);

    // LF, CR and CR LF are all written as CR LF.
    void WriteString(const ZnChar* text) { WriteString(ToQString(text)); }
    void WriteString(const QString& text);

    // Bytes as they are, at GetPosition.
    qint64 Read(void* data, unsigned count);
    qint64 Write(const void* data, unsigned count);

    // Whether the position was reached. origin as in QcFile.
    bool Seek(qint64 offset, int origin);
    bool SeekToBegin() { return Seek(0, FromStart); }
    // The size of the file.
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
