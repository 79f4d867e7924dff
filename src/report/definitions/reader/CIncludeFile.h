#pragma once

#include "base/files/QcStdioFile.h"

#include <vector>

// A text file that counts its lines. For an include, it can remember its position, read elsewhere and come back.
class CIncludeFile : public CStdioFile
{
public:
    // Where reading goes on: the next unread byte and the number of the line before it.
    struct CIncludeLine
    {
        qint64 position;
        int line;
    };
    using CIncludes = std::vector<CIncludeLine>;

    [[nodiscard]] virtual bool OpenFile(const QCString& path, unsigned flags, CFileException* error = nullptr);

    // At the end of the file all three return false or null and change nothing.
    bool ReadRawLine();
    virtual bool ReadLine(QString& line);
    virtual ZnChar* ReadLineBuffer(ZnChar* buffer, unsigned size);

    // Seeking doesn't change the line number.
    virtual bool Seek(int offset, int origin) { return CStdioFile::Seek(offset, origin); }
    void Rewind();
    // Reads from the start up to this line, which GetRawLine then returns; false when the file is shorter.
    bool SkipToLine(int line);

    // PushInclude remembers the position and PopInclude returns to it, or returns false when none is remembered. Both
    // do nothing while includes are disabled.
    virtual void PushInclude();
    virtual bool PopInclude();
    void EnableIncludes(bool enabled) { m_includesEnabled = enabled; }
    int GetIncludeDepth() const { return static_cast<int>(m_includes.size()); }

    // The line that was read last, and its number; the first one is 1.
    const QCString& GetRawLine() const { return m_rawLine; }
    int GetLineNumber() const { return m_lineNumber; }

protected:
    bool AreIncludesEnabled() const { return m_includesEnabled; }
    CIncludeLine GetPlace() const { return {GetPosition(), m_lineNumber}; }
    bool GotoPlace(const CIncludeLine& place);
    void ClearIncludes() { m_includes.clear(); }

    QCString m_rawLine;
    int m_lineNumber = 0;

private:
    CIncludes m_includes;
    bool m_includesEnabled = true;
};
