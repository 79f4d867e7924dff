#include "platform/files/Ownership.h"

#include "platform/files/FileDescriptor.h"

#include <QFile>
#include <QFileInfo>

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

namespace {

// In a folder with the sticky bit others may add entries, but replace only their own.
bool ProtectsEntries(int descriptor)
{
    struct stat status = {};
    return fstat(descriptor, &status) == 0 && S_ISDIR(status.st_mode) && (status.st_mode & S_ISVTX) != 0
           && !BelongsToOthers(descriptor);
}

} // namespace

bool BelongsToOthers(int descriptor)
{
    struct stat status = {};
    return fstat(descriptor, &status) != 0 || (status.st_uid != 0 && status.st_uid != geteuid());
}

bool OthersMayWrite(int descriptor)
{
    struct stat status = {};
    return BelongsToOthers(descriptor) || fstat(descriptor, &status) != 0
           || (status.st_mode & (S_IWGRP | S_IWOTH)) != 0;
}

QString FindWhereOthersMayReplace(const QString& path)
{
    const FileDescriptor entry(open(QFile::encodeName(path).constData(), O_PATH | O_NOFOLLOW | O_CLOEXEC));
    if (OthersMayWrite(entry.Get()) && !ProtectsEntries(entry.Get()))
        return path;
    const QString parent = QFileInfo(path).path();
    return parent == path ? QString() : FindWhereOthersMayReplace(parent);
}
