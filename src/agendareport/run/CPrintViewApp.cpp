#include "agendareport/run/CPrintViewApp.h"

#include "agendareport/CAgendaReportHost.h"
#include "agendareport/run/CPrintZadeveDoc.h"
#include "report/output/preview/CPrintPreviewDialog.h"
#include "report/output/run/CPrintObjects.h"
#include "report/output/wizard/CPrintWizard.h"

using namespace Zadeve;

CPrintViewApp::CPrintViewApp(CAgendaReportHost& host, const CShowedUser& user)
    : m_document(std::make_unique<CZadevePrintDocument>(host, user))
{
    connect(&host, &CAgendaReportHost::AbandonRequested, this, &CPrintViewApp::Abandon);
}

void CPrintViewApp::LoadCatalogue(CPrintObjects& root)
{
    for (const QString& path : FindCatalogueFiles(m_document->GetHost(), GetCatalogueFileName())) {
        auto catalogue = std::make_unique<CPrintZadeveDoc>(root, *m_document, path);
        catalogue->SetObjectManager(&m_manager);
        catalogue->ReadCatalogue();
        root.AddCatalogueDocument(std::move(catalogue));
    }
}

bool CPrintViewApp::RunPreview()
{
    setParent(&m_document->GetHost());
    const bool isOpen = Preview();
    if (isOpen)
        connect(GetPreviewDialog(), &QObject::destroyed, this, &QObject::deleteLater);
    else
        deleteLater();
    return isOpen;
}

void CPrintViewApp::OnRunEnded()
{
    m_document->ReportMissingData();
    // When the program was closed while jobs went to the printer, no further print follows them.
    if (m_document->IsAbandoned() && GetRoot())
        GetRoot()->Cancel();
}

void CPrintViewApp::Abandon()
{
    m_document->Abandon();
    // The user has finished this print, so all its jobs still go to the printer when he closes the program meanwhile.
    if (GetRoot() && GetRoot()->IsSending())
        return;
    m_document->CancelPrinting();
    // The preview is rejected, because close() has no effect while it is hidden and waits for its first pages.
    if (CPrintPreviewDialog* preview = GetPreviewDialog())
        preview->reject();
    if (auto* wizard = GetRoot() ? dynamic_cast<CPrintWizard*>(GetRoot()->GetWizard()) : nullptr;
        wizard && wizard->isVisible())
        wizard->reject();
}
