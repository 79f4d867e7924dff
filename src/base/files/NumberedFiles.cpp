#include "base/files/NumberedFiles.h"

#include <QFile>
#include <QStandardPaths>

namespace {

void DeleteNumbered(QString path, const QString& name)
{
    path.replace('\\', '/');
    if (!path.endsWith('/'))
        path += '/';
    path += name;
    for (int number = 0; QFile::exists(path + QString::number(number)); ++number)
        QFile::remove(path + QString::number(number));
}

QString FolderOf(const QString& given)
{
    return given.isNull() ? QStandardPaths::writableLocation(QStandardPaths::TempLocation) : given;
}

} // namespace

void DeleteNumberedFiles(const ZnChar* folder, const ZnChar* name)
{
    DeleteNumbered(FolderOf(ToQString(folder)), ToQString(name));
}

void DeleteNumberedFilesA(const char* folder, const char* name)
{
    DeleteNumbered(FolderOf(QString::fromUtf8(folder)), QString::fromUtf8(name));
}
