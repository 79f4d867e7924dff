#include "platform/folders/SharedFolders.h"

#include "platform/files/Ownership.h"

#include <QDir>
#include <QFile>
#include <QFileInfo>

#include <algorithm>
#include <cerrno>
#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

namespace {

constexpr mode_t SharedMode = 01777;
constexpr int FolderFlags = O_RDONLY | O_DIRECTORY | O_CLOEXEC;

// One step of a walk: it opens the folder `name` in `parent`, and may make or check that folder on the way.
using Step = FileDescriptor (*)(int parent, const QByteArray& name);

FileDescriptor OpenFolder(int parent, const QByteArray& name)
{
    return FileDescriptor(openat(parent, name.constData(), FolderFlags | O_NOFOLLOW));
}

FileDescriptor OpenTrustedFolder(int parent, const QByteArray& name)
{
    FileDescriptor folder = OpenFolder(parent, name);
    return BelongsToOthers(folder.Get()) ? FileDescriptor() : std::move(folder);
}

FileDescriptor MakeFolder(int parent, const QByteArray& name)
{
    const bool isNew = mkdirat(parent, name.constData(), SharedMode) == 0;
    FileDescriptor folder = OpenFolder(parent, name);
    // The umask belongs to the whole process, so the mode is set afterwards.
    return isNew && fchmod(folder.Get(), SharedMode) != 0 ? FileDescriptor() : std::move(folder);
}

FileDescriptor TakeFolder(int parent, const QByteArray& name)
{
    FileDescriptor folder = MakeFolder(parent, name);
    const bool isTaken = fchown(folder.Get(), geteuid(), getegid()) == 0 && fchmod(folder.Get(), SharedMode) == 0;
    return isTaken ? std::move(folder) : FileDescriptor();
}

FileDescriptor OpenCommonFolder(const QString& common)
{
    const QByteArray name = QFile::encodeName(QDir::cleanPath(common));
    const FileDescriptor entry(open(name.constData(), O_PATH | O_NOFOLLOW | O_CLOEXEC));
    const bool mayFollow = !BelongsToOthers(entry.Get());
    return FileDescriptor(open(name.constData(), mayFollow ? FolderFlags : FolderFlags | O_NOFOLLOW));
}

FileDescriptor MakeCommonFolder(const QString& common)
{
    const QString path = QDir::cleanPath(common);
    if (QDir().mkpath(QFileInfo(path).path()))
        MakeFolder(AT_FDCWD, QFile::encodeName(path));
    return OpenCommonFolder(path);
}

bool LiesIn(const QString& path, const QString& folder)
{
    return (QDir::cleanPath(path) + '/').startsWith(QDir::cleanPath(folder) + '/');
}

// Walks from `folder`, which is the open common folder, down to `path`, and returns the last folder.
FileDescriptor WalkDown(FileDescriptor folder, const QString& common, const QString& path, Step step)
{
    if (!LiesIn(path, common))
        return FileDescriptor();
    const QStringList names = QDir::cleanPath(path).mid(QDir::cleanPath(common).size()).split('/', Qt::SkipEmptyParts);
    for (const QString& name : names)
        folder = step(folder.Get(), QFile::encodeName(name));
    return folder;
}

bool IsOwnEntry(int folder, const QString& name, struct stat& status)
{
    return fstatat(folder, QFile::encodeName(name).constData(), &status, AT_SYMLINK_NOFOLLOW) == 0
           && status.st_uid == geteuid() && !S_ISLNK(status.st_mode);
}

} // namespace

bool MakeSharedFolder(const QString& path, const QString& common)
{
    return WalkDown(MakeCommonFolder(common), common, path, MakeFolder).IsOpen();
}

bool TakeSharedFolder(const QString& path, const QString& common)
{
    return WalkDown(MakeCommonFolder(common), common, path, TakeFolder).IsOpen();
}

FileDescriptor OpenSharedFolder(const QString& path, const QString& common)
{
    return WalkDown(OpenCommonFolder(common), common, path, OpenFolder);
}

FileDescriptor OpenTrustedSharedFolder(const QString& path, const QString& common)
{
    FileDescriptor top = OpenCommonFolder(common);
    return BelongsToOthers(top.Get()) ? FileDescriptor() : WalkDown(std::move(top), common, path, OpenTrustedFolder);
}

bool IsOwnSharedFolder(const QString& path, const QString& common)
{
    const FileDescriptor folder = OpenTrustedSharedFolder(path, common);
    if (faccessat(folder.Get(), ".", W_OK | X_OK, AT_EACCESS) != 0)
        return false;
    const QDir::Filters every = QDir::AllEntries | QDir::Hidden | QDir::System | QDir::NoDotAndDotDot;
    const QStringList names = QDir(path).entryList(every);
    return std::all_of(names.begin(), names.end(), [&folder](const QString& name) {
        struct stat status = {};
        // A file that is being delivered may have got its final name since the list was read.
        errno = 0;
        return IsOwnEntry(folder.Get(), name, status) || errno == ENOENT;
    });
}

bool IsForeignSharedFile(const QFile& file)
{
    const QFileInfo place(QFileInfo(file).absoluteFilePath());
    if (!LiesIn(place.path(), CommonFolder()))
        return false;
    struct stat named = {};
    struct stat opened = {};
    return !IsOwnEntry(OpenSharedFolder(place.path()).Get(), place.fileName(), named)
           || fstat(file.handle(), &opened) != 0 || opened.st_dev != named.st_dev || opened.st_ino != named.st_ino;
}
