#include "platform/files/FileLock.h"

#include <QFile>

#include <cerrno>
#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

FileLock::FileLock(const QString& path)
    : m_descriptor(open(QFile::encodeName(path).constData(), O_RDWR | O_CREAT | O_CLOEXEC, 0600))
{
}

FileLock::~FileLock()
{
    if (m_descriptor != -1)
        close(m_descriptor);
}

FileLock::Attempt FileLock::TryLock()
{
    if (flock(m_descriptor, LOCK_EX | LOCK_NB) == 0)
        return Attempt::Locked;
    return errno == EWOULDBLOCK ? Attempt::Busy : Attempt::Failed;
}
