#include "app/hub/CAgendaSaver.h"

#include "app/hub/CAppStore.h"
#include "app/hub/CHubState.h"
#include "app/hub/CUserMessages.h"
#include "app/settings/CProperty.h"
#include "base/core/IsGuiThread.h"

#include <QCoreApplication>
#include <QScopedValueRollback>

#include <algorithm>

namespace {

QString FailureTitle()
{
    return QCoreApplication::translate("CAppData", "Opslaan is mislukt.");
}

} // namespace

CAgendaSaver::CAgendaSaver(CAppStore& store, const CHubState& state, CUserMessages& messages)
    : m_store(store), m_state(state), m_messages(messages)
{
    connect(&m_timer, &QTimer::timeout, this, &CAgendaSaver::SaveInBackground);
}

bool CAgendaSaver::SaveEverything(Occasion occasion)
{
    Q_ASSERT(IsGuiThread());
    if (CMainWindowBase* window = m_messages.GetWindow())
        window->EndEditing();
    const bool isSaved = m_store.SaveModified(CAppStore::Saving::Everything);
    NoteOutcome(isSaved, occasion);
    return isSaved;
}

void CAgendaSaver::SaveInBackground()
{
    Q_ASSERT(IsGuiThread());
    if (!m_state.IsClosing())
        NoteOutcome(m_store.SaveModified(CAppStore::Saving::InBackground), Occasion::Background);
}

bool CAgendaSaver::SaveOrAskToClose()
{
    CMainWindowBase* const window = m_messages.GetWindow();
    if (SaveEverything(Occasion::Ending) || !window)
        return true;
    if (m_isAsking)
        return false;
    const QScopedValueRollback<bool> asking(m_isAsking, true);
    m_isFailureKnown = true;
    return window->AskToConfirm(FailureTitle(),
        QCoreApplication::translate("CAppData", "Toch afsluiten? Wat niet is opgeslagen, gaat verloren."));
}

void CAgendaSaver::StartTimer()
{
    // The web service sets the interval, and one of zero would never let the program rest.
    constexpr int shortest = 1000;
    m_timer.start(std::max(m_store.GetProperties().UploadInterval(), shortest));
}

void CAgendaSaver::ReportFailure()
{
    m_messages.ShowMessage(FailureTitle(), {});
}

void CAgendaSaver::NoteOutcome(bool isSaved, Occasion occasion)
{
    // The interval differs inside and outside school hours, so it is read again after each save.
    if (m_timer.isActive())
        StartTimer();
    m_hasFailed = !isSaved;
    // The news of an earlier failure has become wrong, or the user is told right now.
    if (isSaved || occasion != Occasion::Background)
        m_messages.Withdraw(FailureTitle());
    if (isSaved) {
        m_isFailureKnown = false;
    } else if (occasion == Occasion::Command) {
        m_isFailureKnown = true;
        ReportFailure();
    } else if (occasion == Occasion::Background && !std::exchange(m_isFailureKnown, true)) {
        m_messages.Announce(FailureTitle(), {});
    }
}
