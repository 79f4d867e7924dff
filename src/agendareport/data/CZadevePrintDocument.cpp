#include "agendareport/data/CZadevePrintDocument.h"

#include "agendareport/CAgendaReportHost.h"
#include "model/agenda/CUserData.h"
#include "model/people/CShowedUser.h"
#include "report/output/run/RunOnGuiThread.h"

#include <QAbstractEventDispatcher>
#include <QCoreApplication>

namespace Zadeve {

CZadevePrintDocument::CZadevePrintDocument(CAgendaReportHost& host, const CShowedUser& shown)
    : m_host(host), m_login(shown.GetLogin()), m_shownUser(shown.GetIdentity())
{
    // Others show working messages too while a preview is open.
    connect(&host, &CAgendaReportHost::WorkingMessageCancelRequested, this, [this] {
        if (m_showsMessage)
            CancelPrinting();
    });
}

CZadevePrintDocument::~CZadevePrintDocument() { CloseWorkingMessage(); }

std::unique_ptr<CUserData> CZadevePrintDocument::GetShownUserData() const
{
    if (m_isAbandoned)
        return nullptr;
    auto data = std::make_unique<CUserData>(m_login);
    data->GetShowedUser()->SetIdentity(m_shownUser);
    return data;
}

std::unique_ptr<CUserData> CZadevePrintDocument::MakeUserData(const CUserNoQObject& user) const
{
    auto data = std::make_unique<CUserData>(m_login);
    CShowedUser& shown = *data->GetShowedUser();
    const bool isAllowed = shown.GetIdentity() == user
        || (user.IsStudent() && m_host.MaySeeStudentZadeve() && shown.ShowStudent(user.id))
        || (user.IsTeacher() && shown.ShowTeacher(user.GetTeacherID(), user.GetKwotelID()));
    return isAllowed ? std::move(data) : nullptr;
}

const CPrintedAgenda& CZadevePrintDocument::GetUserData(const CUserNoQObject& user)
{
    const auto [place, isNew] = m_users.try_emplace({user.type, user.id});
    CPrintedAgenda& agenda = place->second;
    if (isNew)
        RunOnGuiThread([&] { ReadAgenda(user, agenda); });
    return agenda;
}

void CZadevePrintDocument::ReadAgenda(const CUserNoQObject& user, CPrintedAgenda& agenda)
{
    const std::unique_ptr<CUserData> data = m_isCancelled ? nullptr : MakeUserData(user);
    if (!data || !m_choice.from.isValid())
        return;
    Synchronize(data->GetShowedUser()->GetIdentity());
    if (m_isCancelled)
        return;
    // No event is handled from here on: one could clear the store under these objects.
    m_items.CopyAgenda(*data, m_choice.from, m_choice.to, agenda);
    data->Clear(false);
}

void CZadevePrintDocument::Synchronize(const CUserNoQObject& user)
{
    m_showsMessage = true;
    if (!m_host.SynchronizeTables(user, m_choice.from) && !m_isAbandoned && !std::exchange(m_hasReportedFailure, true))
        m_host.ReportDownloadFailed();
    // A click on Cancel waited meanwhile. Input that was held back is only looked at after a wake-up.
    QAbstractEventDispatcher::instance()->wakeUp();
    QCoreApplication::processEvents();
}

void CZadevePrintDocument::ShowProgress(const QString& name, int page)
{
    const auto show = [=] {
        if (m_isAbandoned)
            return;
        if (!name.isEmpty())
            m_progressName = name;
        m_showsMessage = true;
        m_host.ShowWorkingMessage(QCoreApplication::translate("QObject", "Bezig met afdrukken\n%1\nPagina: %2").arg(m_progressName, QString::number(page)));
    };
    QMetaObject::invokeMethod(this, show, Qt::QueuedConnection);
}

void CZadevePrintDocument::EndProgress() { QMetaObject::invokeMethod(this, &CZadevePrintDocument::CloseWorkingMessage, Qt::QueuedConnection); }

void CZadevePrintDocument::CloseWorkingMessage()
{
    if (std::exchange(m_showsMessage, false))
        m_host.CloseWorkingMessage();
}

void CZadevePrintDocument::Abandon()
{
    m_isAbandoned = true;
    CancelPrinting();
    CloseWorkingMessage();
}

} // namespace Zadeve
