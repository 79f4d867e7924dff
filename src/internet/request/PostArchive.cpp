#include "internet/request/PostArchive.h"

#include "internet/archives/CCabCreate.h"
#include "internet/archives/CPackedFiles.h"

#include <algorithm>

namespace {

bool PackCabinet(const QString& path, const std::vector<CHttpPostFile>& files)
{
    CCabCreate cabinet;
    return cabinet.Create(path) && std::all_of(files.begin(), files.end(), [&](const CHttpPostFile& file) {
        return cabinet.AddFile(file.GetLocalPath(), file.GetSendName()) == CCabCreate::Added;
    }) && cabinet.Finish();
}

bool PackContainer(const QString& path, const std::vector<CHttpPostFile>& files)
{
    CPackedFiles container;
    for (const CHttpPostFile& file : files)
        container.AddFile(file.GetLocalPath(), file.GetSendName());
    return container.WriteTo(path);
}

} // namespace

CHttpResult PackPostedFiles(CHttp::SendMode mode, const QString& archivePath, const std::vector<CHttpPostFile>& files)
{
    if (mode == CHttp::SendCabinet)
        return PackCabinet(archivePath, files) ? CHttpResult::Success : CHttpResult::BadCabinet;
    return PackContainer(archivePath, files) ? CHttpResult::Success : CHttpResult::CompressionFailure;
}
