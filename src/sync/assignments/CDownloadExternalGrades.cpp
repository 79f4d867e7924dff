#include "sync/assignments/CDownloadExternalGrades.h"

#include "base/files/CTemporaryFile.h"
#include "base/text/NumberText.h"
#include "sync/CSyncHost.h"
#include "sync/request/CReplyReader.h"
#include "sync/request/CRequestText.h"

bool CDownloadExternalGrades::Ask(const CLoginData& login, int teacher, const QString& question)
{
    m_hasNewData = m_isFinished = false;
    PrepareUrl(login, teacher, 0);
    PostRequestText(CRequestText().AddLogin(login).AddInt(teacher).Fill(GetRequestFormat()) + question);
    const CTemporaryFile reply;
    return !IsFailure(Open()) && !IsFailure(QueryToFile(reply.GetPath())) && ReadReply(reply.GetPath());
}

bool CDownloadExternalGrades::ReadReply(const QString& path)
{
    CReplyReader reply;
    if (!reply.Open(path))
        return false;
    bool* value = nullptr;
    while (reply.ReadNext()) {
        if (reply.IsStart()) {
            if (reply.IsNamed("Error"))
                return false;
            value = reply.IsNamed("NewData") ? &m_hasNewData : reply.IsNamed("IsFinished") ? &m_isFinished : nullptr;
        } else if (reply.IsText()) {
            if (value)
                *value = WideToLong(reply.GetText()) > 0;
        } else {
            value = nullptr;
            if (reply.IsNamed("Data"))
                return true;
        }
    }
    return false;
}
