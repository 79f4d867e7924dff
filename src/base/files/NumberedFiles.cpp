#include "base/files/NumberedFiles.h"

#include "platform/files/LocalPath.h"
#include "platform/files/PrivateFolder.h"

#include <QFile>

namespace {

void DeleteNumbered(const QString& folder, const QString& name)
{
    if (folder.isEmpty())
        return;
    const QString path = ToLocalPath(folder) + '/' + name;
    for (int number = 0; QFile::exists(path + QString::number(number)); ++number)
        QFile::remove(path + QString::number(number));
}

} // namespace

void DeleteNumberedFiles(const ZnChar* folder, const ZnChar* name)
{
    DeleteNumbered(folder ? ToQString(folder) : TemporaryFolder(), ToQString(name));
}

void DeleteNumberedFilesA(const char* folder, const char* name)
{
    DeleteNumbered(folder ? QString::fromUtf8(folder) : TemporaryFolder(), QString::fromUtf8(name));
}
