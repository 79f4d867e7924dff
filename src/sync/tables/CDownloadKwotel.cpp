#include "sync/tables/CDownloadKwotel.h"

#include "base/time/DateText.h"
#include "sync/CSyncHost.h"
#include "sync/request/CRequestText.h"
#include "sync/tables/CReadWindow.h"

namespace {

enum RequestFlag { HasLastRead = 1, NeedsFullRead = 2 };

QString TimeText(const COleDateTime& time) { return time.IsValid() ? FormatDateTimeCompact(time) : QStringLiteral("0"); }

// Only somebody else's agenda is named.
QString StudentPart(const CSyncIdentity& identity)
{
    const Zadeve::CUserNoQObject shown = identity.shownUser.GetUser();
    const bool isOther = shown != identity.login.GetUser();
    return isOther && shown.IsStudent() ? QStringLiteral("&Student=%1").arg(shown.id) : QString();
}

} // namespace

std::unique_ptr<CDownload> CDownloadKwotel::Create(TableNumber table)
{
    switch (static_cast<int>(table)) {
    case 1: case 2: case 10: case 11: case 21: case 36: case 37: case 38: case 50: case 52: case 53:
        return std::make_unique<CDownloadKwotel>();
    case 3: case 4: case 5: case 6: case 7: case 12: case 13: case 14: case 15: case 16: case 17: case 33: case 34:
        return std::make_unique<CDownloadSchedule>();
    case 8: case 9: case 20: case 39: case 58: case 61: case 62: case 63:
        return std::make_unique<CDownloadZadeve>();
    default:
        return {};
    }
}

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
