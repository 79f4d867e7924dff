#include "report/objects/repeat/CPrintOutputFile.h"

#include "base/files/QcStdioFile.h"

CPrintOutputFile::CPrintOutputFile(CPrintOutputSettings::Encoding encoding) : m_encoding(encoding) {}
CPrintOutputFile::~CPrintOutputFile() = default;

void CPrintOutputFile::SetFile(std::unique_ptr<CStdioFile> file)
{
    m_file = std::move(file);
}

bool CPrintOutputFile::Close()
{
    const std::unique_ptr<CStdioFile> file = std::move(m_file);
    return !file || file->Close();
}

void CPrintOutputFile::WriteEncodedLine(const QString& text)
{
    if (!m_file)
        return;
    if (m_encoding == CPrintOutputSettings::Encoding::Ansi) {
        m_file->WriteString(text);
        return;
    }
    const QByteArray bytes = text.toUtf8().replace("\r\n", "\n").replace('\r', '\n').replace('\n', "\r\n");
    m_file->Write(bytes.constData(), static_cast<unsigned>(bytes.size()));
}
