#include "sync/tables/CDownloadKwotel.h"

#include "base/time/DateText.h"
#include "sync/CSyncHost.h"
#include "sync/request/CRequestText.h"
#include "sync/tables/CReadWindow.h"

namespace {

enum RequestFlag { HasLastRead = 1, NeedsFullRead = 2 };

QString TimeText(const COleDateTime& time)
{
    return time.IsValid() ? FormatDateTimeCompact(time) : QStringLiteral("0");
}

// A request names a student only when that student isn't the user who is signed in.
QString StudentPart(const CSyncIdentity& identity)
{
    const Zadeve::CUserNoQObject shown = identity.shownUser.GetUser();
    const bool isOther = shown != identity.login.GetUser();
    return isOther && shown.IsStudent() ? QStringLiteral("&Student=%1").arg(shown.id) : QString();
}

} // namespace

void CDownloadKwotel::PrepareRequest(const CReadWindow* window, const CSyncIdentity& identity)
{
    const COleDateTime lastRead = window->GetLastReadDate();
    const int flags = (lastRead.IsValid() ? HasLastRead : 0) | (window->NeedsFullRead() ? NeedsFullRead : 0);
    PrepareUrl(identity.login, identity.shownUser.GetUser());
    PostRequestText(CRequestText()
                        .AddLogin(identity.login)
                        .AddInt(static_cast<int>(window->GetTable()))
                        .AddText(TimeText(window->GetFrom()))
                        .AddText(TimeText(window->GetTo()))
                        .AddText(TimeText(lastRead))
                        .AddInt(flags)
                        .AddInt(window->GetVersion())
                        .AddText(StudentPart(identity))
                        .Fill(GetRequestFormat()));
}
