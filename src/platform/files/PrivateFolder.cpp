#include "platform/files/PrivateFolder.h"

#include "platform/files/FileDescriptor.h"

#include <QDateTime>
#include <QDir>
#include <QDirIterator>
#include <QFile>
#include <QFileInfo>
#include <QStandardPaths>

#include <fcntl.h>
#include <sys/stat.h>

bool MakePrivateFolder(const QString& path)
{
    return QDir().mkpath(path) && QFile::setPermissions(path, QFile::ReadOwner | QFile::WriteOwner | QFile::ExeOwner);
}

bool MakePrivateFile(const QString& path)
{
    constexpr mode_t mode = 0600;
    if (!QDir().mkpath(QFileInfo(path).path()))
        return false;
    const FileDescriptor file(open(QFile::encodeName(path).constData(), O_RDONLY | O_CREAT | O_CLOEXEC, mode));
    return fchmod(file.Get(), mode) == 0;
}

QString TemporaryFolderPath()
{
    return QStandardPaths::writableLocation(QStandardPaths::CacheLocation) + QLatin1String("/temp");
}

QString TemporaryFolder()
{
    const QString folder = TemporaryFolderPath();
    return MakePrivateFolder(folder) ? folder : QString();
}

void RemoveOldTemporaryFiles()
{
    const QString folder = TemporaryFolder();
    if (folder.isEmpty())
        return;
    const QDateTime limit = QDateTime::currentDateTimeUtc().addDays(-1);
    QDirIterator files(folder, QDir::Files | QDir::Hidden, QDirIterator::Subdirectories);
    while (files.hasNext()) {
        if (const QFileInfo file(files.next()); file.lastModified() < limit)
            QFile::remove(file.filePath());
    }
}

void RemoveAllTemporaryFiles()
{
    // An empty path would be the working folder.
    if (const QString folder = TemporaryFolder(); !folder.isEmpty())
        QDir(folder).removeRecursively();
}
