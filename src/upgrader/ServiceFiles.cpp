#include "upgrader/ServiceFiles.h"

#include <QDir>
#include <QFileInfo>
#include <QSaveFile>

#include <cstdio>
#include <sys/stat.h>

void ServiceFiles::Report(const QString& message)
{
    std::fprintf(stderr, "%s\n", qUtf8Printable(message));
}

bool ServiceFiles::MakeFolder(const QString& path)
{
    if (QFileInfo(path).isDir())
        return true;
    const bool made = QDir().mkpath(path) && chmod(QFile::encodeName(path).constData(), 0755) == 0;
    if (!made)
        Report(QStringLiteral("The folder %1 can't be made").arg(path));
    return made;
}

bool ServiceFiles::Write(const QString& path, const QByteArray& content)
{
    if (!MakeFolder(QFileInfo(path).path()))
        return false;
    QSaveFile file(path);
    const bool written = file.open(QIODevice::WriteOnly)
        && file.write(content) == content.size()
        && file.setPermissions(QFile::ReadOwner | QFile::WriteOwner | QFile::ReadGroup | QFile::ReadOther)
        && file.commit();
    if (!written)
        Report(QStringLiteral("%1 can't be written: %2").arg(path, file.errorString()));
    return written;
}
