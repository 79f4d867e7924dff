#include "platform/folders/SharedEntry.h"

#include "platform/folders/SharedFolders.h"
#include "platform/text/SystemMessage.h"

#include <QFile>
#include <QFileInfo>
#include <QUuid>

#include <cerrno>
#include <cstdio>
#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

SharedEntry::SharedEntry(const QString& path, const QString& common)
    : m_folder(OpenSharedFolder(QFileInfo(path).path(), common)), m_name(QFile::encodeName(QFileInfo(path).fileName()))
{
}

bool SharedEntry::Exists() const
{
    struct stat status = {};
    return fstatat(m_folder.Get(), m_name.constData(), &status, AT_SYMLINK_NOFOLLOW) == 0;
}

bool SharedEntry::OpenRegularFile(QFile& file) const
{
    FileDescriptor opened(openat(m_folder.Get(), m_name.constData(), O_RDONLY | O_NOFOLLOW | O_NONBLOCK | O_CLOEXEC));
    struct stat status = {};
    return fstat(opened.Get(), &status) == 0 && S_ISREG(status.st_mode)
           && file.open(opened.Release(), QIODevice::ReadOnly, QFile::AutoCloseHandle);
}

QString SharedEntry::Remove() const
{
    const int folder = m_folder.Get();
    const char* const name = m_name.constData();
    // Nobody can guess the new name and take it first.
    const QByteArray aside = m_name + '.' + QUuid::createUuid().toByteArray(QUuid::Id128);
    const bool isFree = unlinkat(folder, name, 0) == 0 || unlinkat(folder, name, AT_REMOVEDIR) == 0
                        || renameat(folder, name, folder, aside.constData()) == 0 || errno == ENOENT;
    return isFree ? QString() : SystemMessage(static_cast<unsigned>(errno));
}
