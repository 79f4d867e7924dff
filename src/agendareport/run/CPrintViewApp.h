#pragma once

#include "agendareport/data/CZadevePrintDocument.h"
#include "report/definitions/catalogue/CPrintObjectManager.h"
#include "report/output/run/CQPrintView.h"

// One print command for the agenda, run on the GUI thread: it lets the user choose a report and people, and prints.
class CPrintViewApp : public CQPrintView
{
    Q_OBJECT
public:
    // The host, and the login that the user follows, must outlive the command.
    CPrintViewApp(CAgendaReportHost& host, const Zadeve::CShowedUser& user);
    ~CPrintViewApp() override { Close(); }

    bool RunPrint() { return Print(); }
    bool RunPrintToPdf() { return PrintToPdf(); }
    // Only for a command that was made with new. The host becomes its parent, and it deletes itself once its
    // preview is closed or has failed to open.
    bool RunPreview();

    // Ends the command as soon as possible and closes its windows, unless its complete jobs are on their way to the
    // printer. It is called before the store is cleared, which may be in the middle of the command.
    void Abandon();

protected:
    void LoadCatalogue(CPrintObjects& root) override;
    CPrintBaseDocument* GetDocument() const override { return m_document.get(); }
    void OnRunEnded() override;

private:
    const std::unique_ptr<Zadeve::CZadevePrintDocument> m_document;
    CPrintObjectManager m_manager;
};
