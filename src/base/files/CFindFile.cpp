#include "base/files/CFindFile.h"

#include "base/time/COleDateTime.h"
#include "platform/files/LocalPath.h"

#include <QDateTime>

bool CFindFile::FindFirst(const QCString& pattern, bool moveToFirst)
{
    const QString path = ToLocalPath(pattern);
    const int nameStart = path.lastIndexOf('/') + 1;
    const QString folder = nameStart > 0 ? path.left(nameStart) : QStringLiteral(".");
    // Qt's patterns take brackets for a set of characters, but here they are part of the name.
    const QString name = path.mid(nameStart).replace('[', QLatin1String("[[]"));

    QDir::Filters filters = QDir::Dirs | QDir::Files | QDir::NoSymLinks | QDir::Hidden;
    if (!name.isEmpty() && QFileInfo::exists(path))
        filters |= QDir::CaseSensitive;
    m_current = QFileInfo();
    m_iterator = std::make_unique<QDirIterator>(folder, name.isEmpty() ? QStringList() : QStringList(name), filters);
    return moveToFirst ? FindNext() : m_iterator->hasNext();
}

bool CFindFile::FindNext()
{
    if (!m_iterator || !m_iterator->hasNext())
        return false;
    m_iterator->next();
    m_current = m_iterator->fileInfo();
    return true;
}

bool CFindFile::IsDots() const
{
    const QString name = m_current.fileName();
    return name == QLatin1String(".") || name == QLatin1String("..");
}

void CFindFile::GetLastWriteTime(std::uint64_t& fileTime) const
{
    COleDateTime(m_current.lastModified()).GetFileTime(&fileTime);
}

bool CFindFile::GetLastWriteTime(QDateTime& time) const
{
    time = m_current.lastModified();
    return true;
}
