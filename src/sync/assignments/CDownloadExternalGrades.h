#pragma once

#include "sync/request/CHttpBase.h"

// Lets the web service read in the assignments that a teacher planned outside the agenda,
// and asks how far it is.
class CDownloadExternalGrades : public CHttpBase
{
public:
    CDownloadExternalGrades() : CHttpBase("external", "external", CHttp::EncodingNone) {}

    // Download starts the service's work, and CheckFinished asks about it. Both are false without a complete answer.
    bool Download(const CLoginData& login, int teacher) { return Ask(login, teacher, {}); }
    bool CheckFinished(const CLoginData& login, int teacher)
    {
        return Ask(login, teacher, QStringLiteral("&CheckFinished"));
    }

    // These give the values of the last answer.
    bool HasNewData() const { return m_hasNewData; }
    bool IsFinished() const { return m_isFinished; }

private:
    bool Ask(const CLoginData& login, int teacher, const QString& question);
    bool ReadReply(const QString& path);

    bool m_hasNewData = false;
    bool m_isFinished = false;
};
