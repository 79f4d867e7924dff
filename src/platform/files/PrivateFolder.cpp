#include "platform/files/PrivateFolder.h"

#include <QDir>
#include <QFile>
#include <QStandardPaths>

bool MakePrivateFolder(const QString& path)
{
    return QDir().mkpath(path)
        && QFile::setPermissions(path, QFile::ReadOwner | QFile::WriteOwner | QFile::ExeOwner);
}

QString TemporaryFolder()
{
    const QString folder = QStandardPaths::writableLocation(QStandardPaths::CacheLocation) + QLatin1String("/temp");
    return MakePrivateFolder(folder) ? folder : QString();
}
