#include "internet/request/DownloadUnpacking.h"

#include "base/files/CGZip.h"
#include "base/files/QcFile.h"
#include "internet/archives/ReceivedArchive.h"
#include "internet/request/CZnHttpData.h"
#include "internet/response/LibraryCipher.h"

namespace {

CHttpResult Gunzip(const QString& source, const QString& target)
{
    if (!CGZip().GunzipFileTo(source, target))
        return CHttpResult::CompressionFailure;
    QcFile::Remove(source);
    return CHttpResult::Success;
}

CHttpResult DecipherAndGunzip(const QString& source, const QString& target)
{
    const QString deciphered = target + QLatin1String(".egz");
    if (!LibraryCipher::DecipherFile(source, deciphered))
        return CHttpResult::EncryptionFailure;
    const CHttpResult result = Gunzip(deciphered, target);
    if (result.Succeeded())
        QcFile::Remove(source);
    return result;
}

} // namespace

CHttpResult UnpackDownload(CZnHttpData& data, const EncodingRule& rule, const QString& download, const QString& target)
{
    switch (rule.unpacking) {
    case EncodingRule::Unpacking::Gunzip: return Gunzip(download, target);
    case EncodingRule::Unpacking::DecipherAndGunzip: return DecipherAndGunzip(download, target);
    case EncodingRule::Unpacking::None: break;
    }
    if (data.settings.receiveMode != CHttp::ReceiveArchive)
        return CHttpResult::Success;
    return UnpackReceivedArchive(download, data.settings.extractBaseName.Get(), data.extractedFiles);
}
