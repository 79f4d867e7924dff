#include "internet/request/CHttpPostFile.h"

#include "internet/files/CFile.h"
#include "internet/request/CHttpPostNotify.h"
#include "internet/transport/CInternetFile.h"

#include <QFileInfo>

#include <algorithm>

namespace {

constexpr qint64 BlockSize = 64 * 1024;

void WriteBytes(const char* bytes, qint64 count, CHttpPostNotify& notify, CInternetFile& request)
{
    if (count == 0)
        return;
    request.Write(bytes, count);
    notify.OnDataSent(count);
}

} // namespace

CHttpPostFile CHttpPostFile::FromFile(const QString& localPath, const QString& sendName, const QByteArray& header)
{
    CHttpPostFile part;
    part.m_localPath = localPath;
    part.m_sendName = sendName;
    part.m_length = QFileInfo(localPath).size();
    part.m_header = header;
    return part;
}

CHttpPostFile CHttpPostFile::FromData(const QByteArray& data, const QByteArray& header)
{
    CHttpPostFile part;
    part.m_data = data;
    part.m_length = data.size();
    part.m_header = header;
    return part;
}

CHttpResult CHttpPostFile::Write(CHttpPostNotify& notify, CInternetFile& request) const
{
    if (IsFile())
        return WriteFile(notify, request);
    WriteBytes(m_header.constData(), m_header.size(), notify, request);
    WriteBytes(m_data.constData(), m_length, notify, request);
    return CHttpResult::Success;
}

CHttpResult CHttpPostFile::WriteFile(CHttpPostNotify& notify, CInternetFile& request) const
{
    ZnFile::CFile file;
    if (!file.Open(m_localPath, ZnFile::CFile::FlagRead | ZnFile::CFile::FlagShareRead))
        return CHttpResult::FileNotOpened;
    WriteBytes(m_header.constData(), m_header.size(), notify, request);
    QByteArray block(static_cast<int>(std::min(m_length, BlockSize)), Qt::Uninitialized);
    for (qint64 left = m_length; left > 0;) {
        const qint64 count = file.read(block.data(), std::min<qint64>(left, block.size()));
        // The file has shrunk since it was added, so the body can't have the announced length.
        if (count <= 0)
            return CHttpResult::FileFailure;
        WriteBytes(block.constData(), count, notify, request);
        left -= count;
    }
    return CHttpResult::Success;
}
