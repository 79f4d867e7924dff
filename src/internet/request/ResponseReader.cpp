#include "internet/request/ResponseReader.h"

#include "base/files/CProgressInfo.h"
#include "internet/request/CZnHttpData.h"
#include "internet/request/DownloadUnpacking.h"
#include "internet/response/BodyText.h"
#include "internet/response/CHttpCFile.h"
#include "internet/response/CHttpCMemFile.h"
#include "internet/response/EncodingRule.h"
#include "internet/transport/CInternetException.h"

#include <algorithm>

namespace {

constexpr int BlockSize = 16 * 1024;
constexpr qint64 MaxTextSize = 16 * 1024 * 1024;

// This text comes before the packed data when the encoding rule has a marker.
constexpr char marker[] = "ZentaGzEncoded";

const EncodingRule& GetRule(CZnHttpData& data)
{
    const EncodingRule& rule = GetEncodingRule(data.settings.encodingType);
    const bool isPlain = rule.onlyIfEncoded && !data.GetResponse().IsGzip();
    return isPlain ? GetEncodingRule(CHttp::EncodingNone) : rule;
}

} // namespace

CHttpResult ResponseReader::ReadInto(CHttpGenericFile& sink, qint64 limit)
{
    CHttpFile* const request = m_data.GetRequest();
    if (!request)
        return CHttpResult::NoRequest;
    CProgressInfo* const watcher = m_data.GetProgress();
    const qint64 total = watcher ? m_data.GetResponse().GetLength() : 0;
    if (total > 0)
        watcher->SetTotal(total);

    CHttpResult result = CHttpResult::Success;
    try {
        if (GetEncodingRule(m_data.settings.encodingType).hasMarker)
            result = SkipMarker();
        char block[BlockSize];
        while (result.Succeeded() && limit > 0) {
            if (watcher && watcher->IsAborted()) {
                result = CHttpResult::Aborted;
                break;
            }
            const int count = request->Read(block, static_cast<int>(std::min<qint64>(limit, BlockSize)));
            if (count == 0)
                break;
            limit -= count;
            sink.Write(block, count);
            if (total > 0)
                watcher->SetProgress(count);
        }
    } catch (const CInternetException* failure) {
        result = m_data.Record(failure);
    } catch (const ZnFile::CFileException* failure) {
        m_data.Record(failure);
        result = CHttpResult::InternetFailure;
    }
    if (total > 0 && result != CHttpResult::Aborted)
        watcher->Finished();
    return result;
}

CHttpResult ResponseReader::SkipMarker()
{
    QByteArray start;
    char byte = 0;
    while (start.size() < static_cast<int>(sizeof marker) - 1 && m_data.GetRequest()->Read(&byte, 1) == 1)
        start += byte;
    return start == marker ? CHttpResult::Success : CHttpResult::EncryptionFailure;
}

CHttpResult ResponseReader::ReadToFile(const QString& path)
{
    if (!m_data.GetRequest())
        return CHttpResult::NoRequest;
    if (!m_data.GetErrorInfo().QueryStatus(m_data.GetRequest()))
        return CHttpResult::InternetFailure;
    const EncodingRule& rule = GetRule(m_data);
    const QString download = path + QLatin1String(rule.suffix);
    const CHttpResult result = Receive(download);
    return result.Succeeded() ? UnpackDownload(m_data, rule, download, path) : result;
}

CHttpResult ResponseReader::Receive(const QString& path)
{
    ZnFile::CFile file;
    if (!file.Open(path, ZnFile::CFile::FlagCreate | ZnFile::CFile::FlagWrite))
        return CHttpResult::FileNotOpened;
    CHttpCFile sink(file);
    const CHttpResult result = ReadInto(sink);
    if (result.Failed())
        return result;
    try {
        file.CloseWritten();
    } catch (const ZnFile::CFileException* failure) {
        m_data.Record(failure);
        return CHttpResult::InternetFailure;
    }
    return CHttpResult::Success;
}

CHttpResult ResponseReader::ReadToBuffer(CByteBuffer& body, qint64 limit)
{
    CByteBuffer received;
    CHttpCMemFile sink(received);
    const CHttpResult result = ReadInto(sink, limit);
    if (result.Succeeded())
        body = std::move(received);
    return result;
}

CHttpResult ResponseReader::ReadToText(QString& text)
{
    CByteBuffer body;
    const CHttpResult result = ReadToBuffer(body, MaxTextSize);
    if (result.Failed())
        return result;
    return BodyText::Decode(body, GetRule(m_data).unpacking, m_data.GetResponse().IsUtf8(), text);
}
