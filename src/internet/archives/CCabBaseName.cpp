#include "internet/archives/CCabBaseName.h"

#include "base/files/CFileInfo.h"

void CCabBaseName::SetBaseName(const QString& path)
{
    m_baseName = CFileInfo(path, true).GetFileTitle();
}

QString CCabBaseName::GetNameOf(const QString& memberName) const
{
    const QString name = CFileInfo(memberName, true).GetFileName();
    const int dot = name.lastIndexOf('.');
    if (!HasBaseName())
        return name;
    return dot < 0 ? m_baseName : m_baseName + name.mid(dot);
}
