#include "platform/folders/MachineFolders.h"

#include <QDir>
#include <QFile>
#include <QFileInfo>

#include <cerrno>
#include <sys/stat.h>

QString CommonFolder()
{
    return QStringLiteral(ZN_COMMON_FOLDER);
}

QString ConfigFolder()
{
    return QStringLiteral(ZN_CONFIG_FOLDER);
}

QString ServiceFolder()
{
    return QStringLiteral(ZN_SERVICE_FOLDER);
}

bool MakeSharedFolder(const QString& path)
{
    const QString folder = QDir::cleanPath(path);
    if (QFileInfo(folder).isDir())
        return true;
    const QString parent = QFileInfo(folder).path();
    if (parent == folder || !MakeSharedFolder(parent))
        return false;

    // The umask belongs to the whole process, so the mode is set afterwards.
    const QByteArray name = QFile::encodeName(folder);
    if (mkdir(name.constData(), 0777) == 0)
        return chmod(name.constData(), 01777) == 0;
    return errno == EEXIST && QFileInfo(folder).isDir();
}
