// How the hub takes over what was downloaded, so that the screens show it.

#include "app/hub/CAppData.h"

#include "app/hub/CLoginBase.h"
#include "base/core/IsGuiThread.h"
#include "model/info/CInfo.h"

#include <algorithm>

namespace {

// Downloads can follow close upon each other, and this is also how often the hub looks whether the user has finished.
constexpr int takeoverDelay = 1000;

// The school's options and files come with every download, whether or not they changed.
bool IsNews(TableNumber table)
{
    return table != TableNumber::Options && table != TableNumber::Files;
}

// New rows get their places when they are drawn. Until then a click that is waiting would meet another one.
void DrawNewRows(CMainWindowBase* window)
{
    if (window)
        window->DrawNow();
}

} // namespace

void CAppData::AddUpdatedTables(const QList<TableNumber>& tables)
{
    Q_ASSERT(IsGuiThread());
    m_pendingTables += tables;
    Q_EMIT m_agendaBridge.TablesUpdated(tables);
    if (tables.contains(TableNumber::Info) && IsUserDataReady()) {
        Q_EMIT NewInfosAvailable();
        DrawNewRows(GetMainWindow());
    }
    if (std::any_of(m_pendingTables.cbegin(), m_pendingTables.cend(), IsNews))
        m_takeoverTimer.start(takeoverDelay);
}

bool CAppData::MayReplaceData() const
{
    CMainWindowBase* const window = GetMainWindow();
    return IsUserDataReady() && !m_copyInfo && (!window || window->IsIdle());
}

void CAppData::TakeOverInAPause()
{
    if (m_pendingTables.isEmpty() || m_state.IsClosing())
        return;
    const int pause = m_messages.GetRemainingPause();
    if (pause > 0 || !MayReplaceData() || GetCurrentUserData()->HasUnstoredChoices())
        m_takeoverTimer.start(std::max(pause, takeoverDelay));
    else
        ApplyPendingTableUpdates();
}

void CAppData::ApplyPendingTableUpdates()
{
    Q_ASSERT(IsGuiThread());
    const bool isOwn = IsShowOwn();
    const bool hasInfos = m_pendingTables.contains(TableNumber::Info);
    // A teacher who looks at a student's agenda gets the other tables on his return. Parents see nothing but such
    // agendas.
    const bool takesOthers = isOwn || GetAppLogin().GetUser()->IsUser();
    const bool hasOthers = takesOthers && m_pendingTables.size() > m_pendingTables.count(TableNumber::Info);
    if (!(hasInfos || hasOthers) || m_state.IsClosing())
        return;
    if (!MayReplaceData()) {
        m_takeoverTimer.start(takeoverDelay);
        return;
    }
    if (!m_saver.SaveEverything(SaveOccasion::Background))
        return;
    Q_EMIT dataAboutToBeReplaced();
    SetUserDataReady(false);
    m_pendingTables.removeAll(TableNumber::Info);
    if (hasOthers) {
        DropEverything(true);
        LoadModel();
    } else if (isOwn) {
        DropUserData(true);
    } else {
        GetShownUserData().Clear(true);
    }
    SetUserDataReady(true);
    Q_EMIT dataReplaced();
    DrawNewRows(GetMainWindow());
}
