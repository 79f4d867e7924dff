#include "report/definitions/reader/CIncludeFile.h"

#include "base/text/Cp1252.h"

bool CIncludeFile::OpenFile(const QCString& path, unsigned flags, CFileException* error)
{
    m_lineNumber = 0;
    return Open(path, flags, error);
}

bool CIncludeFile::ReadRawLine()
{
    if (!isOpen() || !ReadString(m_rawLine))
        return false;
    ZnTextEncoding::Cp1252FixInPlace(m_rawLine);
    ++m_lineNumber;
    return true;
}

bool CIncludeFile::ReadLine(QString& line)
{
    if (!ReadRawLine())
        return false;
    line = m_rawLine;
    return true;
}

ZnChar* CIncludeFile::ReadLineBuffer(ZnChar* buffer, unsigned size)
{
    if (!isOpen() || !ReadStringBuffer(buffer, size))
        return nullptr;
    ZnTextEncoding::Cp1252FixInPlace(buffer);
    m_rawLine = QCString(buffer);
    ++m_lineNumber;
    return buffer;
}

void CIncludeFile::Rewind()
{
    GotoPlace({0, 0});
}

bool CIncludeFile::SkipToLine(int line)
{
    Rewind();
    while (m_lineNumber < line) {
        if (!ReadRawLine())
            return false;
    }
    return true;
}

void CIncludeFile::PushInclude()
{
    if (m_includesEnabled)
        m_includes.push_back(GetPlace());
}

bool CIncludeFile::PopInclude()
{
    if (!m_includesEnabled || m_includes.empty())
        return false;
    const CIncludeLine place = m_includes.back();
    m_includes.pop_back();
    return GotoPlace(place);
}

bool CIncludeFile::GotoPlace(const CIncludeLine& place)
{
    m_lineNumber = place.line;
    m_rawLine.clear();
    return isOpen() && CStdioFile::Seek(place.position, FromStart);
}
