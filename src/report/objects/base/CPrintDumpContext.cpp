#include "report/objects/base/CPrintDumpContext.h"

#include "expression/values/DoubleText.h"

#include <algorithm>

bool CPrintDumpContext::WriteTextElement(const QString& name, const QString& text, bool newline)
{
    StartElement(name, false);
    WriteText(QString(text).replace('&', "&amp;").replace('<', "&lt;").replace('>', "&gt;"));
    return EndElement(name, newline);
}

bool CPrintDumpContext::WriteElement(const QString& name, double value, bool newline)
{
    return WriteTextElement(name, FormatDoubleToQCString(value, -1, ZeroTrimming::ZerosAndMark), newline);
}

bool CPrintDumpContext::WriteLine(const QString& text, bool newline)
{
    if (m_atLineStart && m_indentLevel > 0)
        WriteRaw(QString(2 * m_indentLevel, ' '), false);
    WriteRaw(text, newline);
    m_atLineStart = newline;
    return newline;
}

void CPrintDumpContext::WriteRaw(const QString& text, bool newline)
{
    if (!m_buffered) {
        Write(text, newline);
        return;
    }
    if (!m_buffer)
        m_buffer.emplace();
    m_buffer->push_back({text, newline});
}

void CPrintDumpContext::SetBuffered(bool buffered)
{
    m_buffered = buffered;
    if (!buffered)
        FlushBuffer();
}

void CPrintDumpContext::FlushBuffer()
{
    if (!m_buffer)
        return;
    for (const Entry& entry : *m_buffer)
        Write(entry.text, entry.newline);
    m_buffer->clear();
}

void CPrintDumpContext::TruncateBuffer(int count)
{
    if (m_buffer)
        m_buffer->resize(std::clamp(count, 0, BufferedCount()));
}

bool CPrintDumpContextFile::Open(const QCString& path)
{
    // Whoever needs to know that the last file is whole has closed it.
    static_cast<void>(Close());
    if (!m_file.Open(path, false))
        return false;
    Write("<Layout>", true);
    return true;
}

bool CPrintDumpContextFile::Close()
{
    if (!m_file.IsOpen())
        return true;
    Write("</Layout>", true);
    return m_file.Close();
}
