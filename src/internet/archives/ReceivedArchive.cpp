#include "internet/archives/ReceivedArchive.h"

#include "base/files/CFile.h"
#include "internet/archives/CCabExtractHttp.h"
#include "internet/archives/CPackedFiles.h"
#include "internet/archives/MemberName.h"
#include "platform/files/LocalPath.h"

namespace {

int FolderLength(const QString& path)
{
    return ToLocalPath(path).lastIndexOf('/') + 1;
}

bool UnpackCabinet(const QString& path, const QString& baseName, QStringList& names)
{
    CCabExtractHttp cabinet;
    cabinet.SetDeleteCabinet(true);
    cabinet.SetBaseName(baseName);
    const bool isExtracted = cabinet.Extract(path) == CCabExtract::Done;
    names = cabinet.GetExtractedFiles();
    return isExtracted;
}

bool UnpackContainer(const QString& path, const QString& baseName, QStringList& names)
{
    CPackedFiles container;
    if (!container.ReadDirectory(path))
        return false;
    CCabBaseName newName;
    newName.SetBaseName(baseName);
    names.clear();
    const QString folder = path.left(FolderLength(path));
    for (CPackedFileItem& item : container.GetItems()) {
        names.append(item.Name);
        item.Name = item.Name.left(FolderLength(item.Name)) + newName.GetNameOf(item.Name);
        if (WouldReplaceArchive(folder + item.Name, path))
            return false;
    }
    return container.ExtractTo(folder) && CFile::Remove(path);
}

} // namespace

CHttpResult UnpackReceivedArchive(const QString& path, const QString& baseName, QStringList& names)
{
    const bool isUnpacked = UnpackCabinet(path, baseName, names) || UnpackContainer(path, baseName, names);
    return isUnpacked ? CHttpResult::Success : CHttpResult::BadCabinet;
}
