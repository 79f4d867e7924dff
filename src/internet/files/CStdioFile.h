#pragma once

#include "base/files/CLineBuffer.h"
#include "internet/files/CFile.h"

namespace ZnFile {

// A text file with one byte for each character. It is read as Windows-1252, and written as the low byte of each
// character with CR LF line ends. The destructor writes what is pending.
class CStdioFile : public CFile
{
public:
    ~CStdioFile() override { m_buffer.Flush(); }

    // Writes the text without adding a line end. Throws when the file doesn't take all of it.
    void WriteString(const QString& text);
    // Reads the next line without its line end. Returns false at the end of the file.
    bool ReadString(QString& line);
    // Reads at most capacity - 1 characters of a line and terminates them. Returns null at the end of the file.
    ZnChar* ReadString(ZnChar* buffer, int capacity);

private:
    CLineBuffer m_buffer{*this, 2048};
};

} // namespace ZnFile
