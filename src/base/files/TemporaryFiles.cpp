#include "base/files/TemporaryFiles.h"

#include "platform/files/LocalPath.h"
#include "platform/files/PrivateFolder.h"

#include <QTemporaryFile>

QCString GetTempDirectory()
{
    const QString folder = TemporaryFolder();
    return folder.isEmpty() ? folder : folder + '/';
}

int GetTempPathInto(QString& path)
{
    path = GetTempDirectory();
    return path.size();
}

bool GetTempFileNameIn(const QCString& directory, QString& path, const QCString& prefix, unsigned unique)
{
    const QString start = ToLocalPath(directory) + '/' + prefix.left(3);
    if (unique != 0) {
        path = start + QString::number(unique & 0xFFFF, 16) + QLatin1String(".tmp");
        return true;
    }
    QTemporaryFile file(start + QLatin1String("XXXXXX.tmp"));
    file.setAutoRemove(false);
    if (!file.open())
        return false;
    path = file.fileName();
    return true;
}

bool GetTempFileNameInTemp(QString& path, const QCString& prefix, unsigned unique)
{
    const QString folder = TemporaryFolder();
    return !folder.isEmpty() && GetTempFileNameIn(folder, path, prefix, unique);
}
