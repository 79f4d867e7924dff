#include "sync/request/CDownload.h"

#include "internet/CHttpResult.h"
#include "sync/request/CHttpErrorData.h"

CZnErrorDataPtr CDownload::Run(const CReadWindow* window, const CSyncIdentity& identity)
{
    PrepareRequest(window, identity);
    const CZnErrorDataPtr result = Open();
    return IsFailure(result) ? result : FetchReply();
}

CZnErrorDataPtr CDownload::FetchReply()
{
    if (!m_file.IsMade())
        return new CHttpResultError(CHttpResult::FileNotOpened);
    const CZnErrorDataPtr result = QueryToFile(m_file.GetPath());
    // The library leaves what came of a packed reply beside the file.
    if (IsFailure(result))
        QFile::remove(m_file.GetPath() + QStringLiteral(".gz"));
    else
        m_replyFile = m_file.GetPath();
    return result;
}

bool CDownload::IsTextReply()
{
    return GetHeader(QStringLiteral("Content-type")).contains(QLatin1String("text/html"));
}
