#include "base/files/CFileInfo.h"

#include "platform/files/LocalPath.h"

CFileInfo::CFileInfo(const QCString& path, bool ownParsing)
    : m_info(ToLocalPath(path)), m_ownParsing(ownParsing), m_path(path)
{
}

QCString CFileInfo::GetFileName() const
{
    if (!m_ownParsing)
        return m_info.fileName();
    return m_path.mid(ToLocalPath(m_path).lastIndexOf('/') + 1);
}

QCString CFileInfo::GetFileTitle() const
{
    if (!m_ownParsing)
        return m_info.completeBaseName();
    const QString name = GetFileName();
    return name.left(name.lastIndexOf('.'));
}
