#pragma once

#include "agendareport/CAgendaReportHost.h"
#include "app/hub/CAgendaPrinter.h"

class CAppData;
class CMainWindow;

// Runs the hub's print commands, and gives their reports what they need of the hub and the window. It is the hub's
// printer for as long as it lives, and must end before both. Open previews are its children. GUI thread.
class CProgramPrinter : public CAgendaReportHost, public CAgendaPrinter
{
    Q_OBJECT
public:
    CProgramPrinter(CAppData& hub, CMainWindow& window);
    ~CProgramPrinter() override;

    void Print(Zadeve::CShowedUser* user) override;
    void PrintPreview(Zadeve::CShowedUser* user) override;
    void PrintPDF(Zadeve::CShowedUser* user) override;
    void Close() override;

    QString GetCommonDataPath() const override;
    QString GetUserDataPath() const override;
    QDate GetCurrentDate() override;
    bool MaySeeStudentZadeve() const override;
    Download SynchronizeTables(const Zadeve::CUserNoQObject& user, const QDate& from) override;
    void ReportDownloadFailed() override;
    void ReportStudentsForbidden() override;
    void ShowWorkingMessage(const QString& text) override;
    void CloseWorkingMessage() override;

private:
    void Tell(const QString& title, const QString& text);

    CAppData& m_hub;
    CMainWindow& m_window;
};
