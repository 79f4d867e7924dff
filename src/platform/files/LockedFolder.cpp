#include "platform/files/LockedFolder.h"

#include "platform/files/Ownership.h"

#include <QDir>
#include <QFile>

#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>

LockedFolder::LockedFolder(const QString& parent, const QString& name) : m_path(parent + '/' + name)
{
    const FileDescriptor folder(open(QFile::encodeName(parent).constData(), O_PATH | O_DIRECTORY | O_CLOEXEC));
    if (OthersMayWrite(folder.Get()))
        return;
    // Whoever can open a file can hold its lock for ever, so nobody else may read this one.
    m_lock = FileDescriptor(openat(folder.Get(), "lock", O_RDWR | O_CREAT | O_NOFOLLOW | O_CLOEXEC, 0600));
    if (flock(m_lock.Get(), LOCK_EX) != 0)
        return;
    // A process that was killed has left its folder behind.
    QDir(m_path).removeRecursively();
    m_isReady = mkdirat(folder.Get(), QFile::encodeName(name).constData(), 0700) == 0;
}

LockedFolder::~LockedFolder()
{
    if (m_isReady)
        QDir(m_path).removeRecursively();
}
