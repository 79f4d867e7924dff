#include "app/printing/CProgramPrinter.h"

#include "agendareport/run/CPrintViewApp.h"
#include "app/hub/CAppData.h"
#include "app/ui/CMainWindow.h"
#include "model/people/CShowedUser.h"
#include "sync/tables/CWebSynchronizer.h"

using namespace Zadeve;

CProgramPrinter::CProgramPrinter(CAppData& hub, CMainWindow& window) : m_hub(hub), m_window(window)
{
    connect(&window, &CMainWindow::WorkingMessageCancelRequested, this,
        &CAgendaReportHost::WorkingMessageCancelRequested);
    hub.SetPrinter(this);
    window.UpdateMenus();
}

CProgramPrinter::~CProgramPrinter()
{
    m_hub.SetPrinter(nullptr);
    // Open previews call their host while they are destroyed, so they must go before ~QObject would delete them.
    qDeleteAll(findChildren<CPrintViewApp*>());
}

void CProgramPrinter::Print(CShowedUser* user)
{
    CPrintViewApp command(*this, *user);
    command.RunPrint();
}

void CProgramPrinter::PrintPDF(CShowedUser* user)
{
    CPrintViewApp command(*this, *user);
    command.RunPrintToPdf();
}

void CProgramPrinter::PrintPreview(CShowedUser* user)
{
    (new CPrintViewApp(*this, *user))->RunPreview();
}

void CProgramPrinter::Close()
{
    Q_EMIT AbandonRequested();
}

QString CProgramPrinter::GetCommonDataPath() const
{
    return m_hub.GetCommonDataPath();
}
QString CProgramPrinter::GetUserDataPath() const
{
    return m_hub.GetUserDataPath();
}
QDate CProgramPrinter::GetCurrentDate()
{
    return m_window.GetCurrentDate();
}
bool CProgramPrinter::MaySeeStudentZadeve() const
{
    return m_hub.MaySeeStudentZadeve();
}

CProgramPrinter::Download CProgramPrinter::SynchronizeTables(const CUserNoQObject& user, const QDate& from)
{
    ShowWorkingMessage(CAppData::tr("%1\nDownloaden van gegevens...").arg(user.GetName()));
    const QMetaObject::Connection cancel =
        connect(this, &CAgendaReportHost::WorkingMessageCancelRequested, &m_hub, &CAppData::CancelDownloadAgenda);
    const SyncTables result = m_hub.DownloadAgenda(user, from.startOfDay());
    disconnect(cancel);
    if (result.isWithoutConnection)
        return Download::WithoutConnection;
    return result.failed.isEmpty() ? Download::Done : Download::Failed;
}

void CProgramPrinter::ReportDownloadFailed()
{
    Tell(CAppData::tr("Downloaden mislukte"),
        tr("De laatste gegevens konden niet worden gedownload. De afdruk is misschien onvolledig."));
}

void CProgramPrinter::ReportStudentsForbidden()
{
    Tell(tr("Geen toegang"),
        tr("De school laat niet toe dat je de agenda's van leerlingen bekijkt. Ze blijven leeg in de afdruk."));
}

void CProgramPrinter::Tell(const QString& title, const QString& text)
{
    // The preview of an earlier command may lie over the window.
    m_window.Activate();
    m_window.ExecMessage(title, text, MessageButton::Ok);
}

void CProgramPrinter::ShowWorkingMessage(const QString& text)
{
    m_window.ShowWorkingMessage(text, true, nullptr);
}
void CProgramPrinter::CloseWorkingMessage()
{
    m_window.CloseWorkingMessage();
}
