#include "internet/request/CHttpPostFiles.h"

#include "internet/request/CHttpPostNotify.h"
#include "internet/request/PostArchive.h"
#include "internet/transport/CInternetFile.h"
#include "platform/files/LocalPath.h"
#include "platform/text/CodePage.h"

#include <QFileInfo>

#include <algorithm>
#include <numeric>

QByteArray CHttpPostFiles::GetBoundary()
{
    return "--MULTI-PARTS-FORM-DATA-BOUNDARY";
}

QByteArray CHttpPostFiles::MakeHeader(const QString& name, const char* more)
{
    // A quote or line end in the name would end the header early.
    const QByteArray safeName =
        CodePage::FromUnicode(name).replace('"', "%22").replace('\r', "%0D").replace('\n', "%0A");
    return "\r\n--" + GetBoundary() + "\r\nContent-Disposition: form-data; name=\"userfile[]\"; filename=\"" + safeName
           + "\"\r\n" + more + "\r\n";
}

QByteArray CHttpPostFiles::GetClosingText() const
{
    return IsMultipart() ? "\r\n--" + GetBoundary() + "--\r\n" : QByteArray();
}

void CHttpPostFiles::AddFile(const QString& localPath, const QString& sendName)
{
    const QString path = ToLocalPath(localPath);
    if (QFileInfo(path).isFile())
        m_parts.push_back(CHttpPostFile::FromFile(path, sendName,
            MakeHeader(sendName, "Content-Type: application/octet-stream\r\n")));
}

void CHttpPostFiles::AddFileData(const QByteArray& data, const QString& name)
{
    m_parts.push_back(CHttpPostFile::FromData(data, MakeHeader(name, "")));
}

void CHttpPostFiles::AddData(const QByteArray& data)
{
    m_parts.push_back(CHttpPostFile::FromData(data));
}

void CHttpPostFiles::RemoveFile(const QString& localPath)
{
    const QString path = ToLocalPath(localPath);
    const auto found = std::find_if(m_parts.begin(), m_parts.end(),
        [&path](const CHttpPostFile& part) { return part.GetLocalPath() == path; });
    if (found != m_parts.end())
        m_parts.erase(found);
}

bool CHttpPostFiles::IsMultipart() const
{
    return std::any_of(m_parts.begin(), m_parts.end(), [](const CHttpPostFile& part) { return part.HasHeader(); });
}

CHttpResult CHttpPostFiles::Prepare(CHttp::SendMode mode, const QString& archivePath)
{
    if (mode == CHttp::SendPlain)
        return CHttpResult::Success;
    if (mode != CHttp::SendCabinet && mode != CHttp::SendPacked)
        return CHttpResult::UnknownMode;

    std::vector<CHttpPostFile> files;
    std::vector<CHttpPostFile> others;
    std::partition_copy(m_parts.begin(), m_parts.end(), std::back_inserter(files), std::back_inserter(others),
        [](const CHttpPostFile& part) { return part.IsFile(); });
    if (files.empty())
        return CHttpResult::Success;
    const CHttpResult result = PackPostedFiles(mode, archivePath, files);
    if (result.Failed())
        return result;
    m_parts = std::move(others);
    m_archivePath = ToLocalPath(archivePath);
    AddFile(m_archivePath, m_archivePath.mid(m_archivePath.lastIndexOf('/') + 1));
    return CHttpResult::Success;
}

qint64 CHttpPostFiles::GetBodyLength() const
{
    return std::accumulate(m_parts.begin(), m_parts.end(), qint64(GetClosingText().size()),
        [](qint64 sum, const CHttpPostFile& part) { return sum + part.GetLength(); });
}

CHttpResult CHttpPostFiles::WriteBody(CHttpPostNotify& notify, CInternetFile& request) const
{
    for (const CHttpPostFile& part : m_parts) {
        const CHttpResult result = part.Write(notify, request);
        if (result.Failed())
            return result;
    }
    return CHttpPostFile::FromData(GetClosingText()).Write(notify, request);
}

void CHttpPostFiles::Finish()
{
    if (!m_archivePath.isEmpty())
        RemoveFile(std::exchange(m_archivePath, {}));
}
