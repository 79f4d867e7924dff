#include "agendareport/data/CZadevePrintDocument.h"

#include "agendareport/CAgendaReportHost.h"
#include "base/core/IsGuiThread.h"
#include "model/agenda/CUserData.h"
#include "model/base/Ownership.h"
#include "model/people/CShowedUser.h"
#include "report/output/desktop/RunOnGuiThread.h"

#include <QCoreApplication>

#include <utility>

namespace Zadeve {

CZadevePrintDocument::CZadevePrintDocument(CAgendaReportHost& host, const CShowedUser& shown)
    : m_host(host), m_login(shown.GetLogin()), m_shownUser(shown.GetIdentity())
{
    // While a preview is open, the user may also cancel a working message that isn't this document's.
    connect(&host, &CAgendaReportHost::WorkingMessageCancelRequested, this, [this] {
        if (m_showsMessage)
            CancelPrinting();
    });
}

CZadevePrintDocument::~CZadevePrintDocument()
{
    CloseWorkingMessage();
}

std::unique_ptr<CUserData> CZadevePrintDocument::GetShownUserData() const
{
    Q_ASSERT(IsGuiThread());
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
    Q_ASSERT(IsGuiThread());
    if (m_isCancelled || !m_choice.from.isValid())
        return;
    std::unique_ptr<CUserData> data = MakeUserData(user);
    if (!data) {
        m_hasForbiddenStudent = m_hasForbiddenStudent || user.IsStudent();
        return;
    }
    Synchronize(data->GetShowedUser()->GetIdentity());
    if (m_isCancelled)
        return;
    // No event may be handled from here on, because one could clear the store while these objects are read.
    m_items.CopyAgenda(*data, m_choice.from, m_choice.to, agenda);
    // The objects are deleted now, because the event loop may not run again before the whole report is made.
    const CPromptDeletionScope deletion;
    data->Clear(false);
    data.reset();
}

void CZadevePrintDocument::Synchronize(const CUserNoQObject& user)
{
    using Download = CAgendaReportHost::Download;
    if (!m_isWithoutConnection) {
        m_showsMessage = true;
        const Download download = m_host.SynchronizeTables(user, m_choice.from);
        m_isWithoutConnection = download == Download::WithoutConnection;
        m_hasFailedDownload = m_hasFailedDownload || download != Download::Done;
    }
    // Handling events lets the user cancel between two agendas even when nothing is downloaded.
    QCoreApplication::processEvents();
}

void CZadevePrintDocument::ReportMissingData()
{
    CloseWorkingMessage();
    if (std::exchange(m_hasFailedDownload, false) && !m_isAbandoned)
        m_host.ReportDownloadFailed();
    if (std::exchange(m_hasForbiddenStudent, false) && !m_isAbandoned)
        m_host.ReportStudentsForbidden();
}

void CZadevePrintDocument::ShowPage(int page)
{
    const auto show = [this, page] {
        m_progressPage = page;
        ShowProgress();
    };
    QMetaObject::invokeMethod(this, show, Qt::QueuedConnection);
}

void CZadevePrintDocument::ShowPerson(const QString& name)
{
    const auto show = [this, name] {
        if (std::exchange(m_progressName, name) != name)
            ShowProgress();
    };
    QMetaObject::invokeMethod(this, show, Qt::QueuedConnection);
}

void CZadevePrintDocument::ShowProgress()
{
    Q_ASSERT(IsGuiThread());
    if (m_isAbandoned)
        return;
    m_showsMessage = true;
    const QString text = QCoreApplication::translate("QObject", "Bezig met afdrukken\n%1\nPagina: %2");
    m_host.ShowWorkingMessage(text.arg(m_progressName, QString::number(m_progressPage)));
}

void CZadevePrintDocument::EndProgress()
{
    QMetaObject::invokeMethod(this, &CZadevePrintDocument::CloseWorkingMessage, Qt::QueuedConnection);
}

void CZadevePrintDocument::CloseWorkingMessage()
{
    Q_ASSERT(IsGuiThread());
    if (std::exchange(m_showsMessage, false))
        m_host.CloseWorkingMessage();
}

void CZadevePrintDocument::Abandon()
{
    Q_ASSERT(IsGuiThread());
    m_isAbandoned = true;
    CloseWorkingMessage();
}

} // namespace Zadeve
