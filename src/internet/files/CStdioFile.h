#pragma once

#include "base/files/CLineBuffer.h"
#include "internet/files/CFile.h"

namespace ZnFile {

// Text lines of single bytes: read as Windows-1252, written as the low byte of each
// character with CR LF line ends. The destructor writes what is pending.
class CStdioFile : public CFile
{
public:
    ~CStdioFile() override { m_buffer.Flush(); }

    // A line end at the end of the text isn't added. Throws when the file takes less.
    void WriteString(const QString& text);
    // The next line without its end; false at the end of the file.
    bool ReadString(QString& line);
    // At most capacity - 1 characters of a line, terminated; null at the end of the file.
    ZnChar* ReadString(ZnChar* buffer, int capacity);

private:
    CLineBuffer m_buffer{*this, 2048};
};

} // namespace ZnFile
