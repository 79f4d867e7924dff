#include "report/output/run/CQPrintView.h"

#include "base/core/IsGuiThread.h"
#include "report/definitions/catalogue/CPrintDocDefinition.h"
#include "report/definitions/document/CPrintDocumentFile.h"
#include "report/objects/pages/CPageSetup.h"
#include "report/output/desktop/PdfFileName.h"
#include "report/output/desktop/PrinterDialogs.h"
#include "report/output/pages/CActOnPageItem.h"
#include "report/output/pages/CPrintPageFormatter.h"
#include "report/output/preview/CPrintPreviewDialog.h"
#include "report/output/preview/CPrinterPreview.h"
#include "report/output/run/CPageLoop.h"
#include "report/output/run/CPrintBaseDocument.h"
#include "report/output/run/CPrintObjects.h"
#include "report/output/run/CPrintServerHider.h"

#include <QApplication>

#include <utility>

namespace {

// Qt's PDF writer and 32-bit coordinates can handle only resolutions in this range.
constexpr int MinPdfResolution = 36;
constexpr int MaxPdfResolution = 9600;

// Marks a command as running. The previews of other views take no input meanwhile.
class CCommandScope
{
public:
    explicit CCommandScope(const CQPrintView& view) : m_outer(std::exchange(s_running, &view))
    {
        for (QWidget* window : QApplication::topLevelWidgets()) {
            if (qobject_cast<CPrintPreviewDialog*>(window) && window != view.GetPreviewDialog()
                && window->isEnabled()) {
                window->setEnabled(false);
                m_resting.emplace_back(window);
            }
        }
    }
    ~CCommandScope()
    {
        s_running = m_outer;
        for (QWidget* window : m_resting) {
            if (window)
                window->setEnabled(true);
        }
    }
    Q_DISABLE_COPY(CCommandScope)

    static const CQPrintView* GetRunning() { return s_running; }

private:
    static inline const CQPrintView* s_running = nullptr;

    const CQPrintView* const m_outer;
    std::vector<QPointer<QWidget>> m_resting;
};

// Returns the page set-up of the report's first page, or null when it has none.
const CPageSetup* FindPageSetup(CPrintObjects* root)
{
    if (!root)
        return nullptr;
    root->FindPageSetup();
    return root->GetPageSetup();
}

QPageLayout::Orientation GetOrientation(const CPageSetup* setup)
{
    return setup && setup->GetOrientation() == CPageSetup::Orientation::Landscape ? QPageLayout::Landscape
                                                                                  : QPageLayout::Portrait;
}

QPageSize GetPageSize(const CPageSetup* setup)
{
    const int id = setup ? setup->GetPaperSize() : CPageSetup::NoPaperSize;
    const bool isKnown = id >= 0 && id <= QPageSize::LastPageSize && id != QPageSize::Custom;
    return QPageSize(isKnown ? static_cast<QPageSize::PageSizeId>(id) : QPageSize::A4);
}

} // namespace

CQPrintView::CQPrintView() = default;

CQPrintView::~CQPrintView()
{
    Close();
}

bool CQPrintView::IsCommandRunning()
{
    Q_ASSERT(IsGuiThread());
    return CCommandScope::GetRunning() != nullptr;
}

CPrintPreviewDialog* CQPrintView::GetPreviewDialog() const
{
    return qobject_cast<CPrintPreviewDialog*>(m_previewDialog);
}

void CQPrintView::Close()
{
    delete m_previewDialog;
    CloseDocument();
}

void CQPrintView::CloseDocument()
{
    if (!GetRoot())
        return;
    m_savedOutputFiles = GetRoot()->GetOutputFiles();
    DeleteRoot();
}

bool CQPrintView::PrepareReport(const QString& presetTitle)
{
    delete m_previewDialog;
    return GetRoot() || LoadDocument(presetTitle);
}

bool CQPrintView::Print(const QString& presetTitle)
{
    if (IsCommandRunning())
        return false;
    const CCommandScope command(*this);
    if (PrepareReport(presetTitle)) {
        RunJobs();
        CloseDocument();
    }
    return false;
}

void CQPrintView::RunJobs()
{
    if (!GetRoot()->GetPrinterNames().isEmpty())
        return PrintOnNamedPrinters();
    CreatePrinter(QPrinter::HighResolution);
    const int jobs = qMax(GetRoot()->GetJobCount(), 1);
    for (int job = 0; job < jobs && AskPrinterSettings(*m_printer); ++job) {
        if (PrintPages(*m_printer) != PrintRunResult::Done)
            return;
        m_settings.Save(*m_printer);
        if (GetRoot()->IsCancelled())
            return;
    }
}

void CQPrintView::PrintOnNamedPrinters()
{
    for (const QString& name : GetRoot()->GetPrinterNames()) {
        CPrinterPreview& printer = CreatePrinter(QPrinter::HighResolution);
        SetPrinterNameIfGiven(name, printer);
        // Qt takes the default printer for one that it doesn't know.
        if (!name.isEmpty() && (printer.outputFormat() != QPrinter::NativeFormat || printer.printerName() != name)) {
            GetRoot()->ShowError(tr("De printer \"%1\" bestaat niet.").arg(name));
            continue;
        }
        UseQueueDefaults(printer);
        if (PrintPages(printer) == PrintRunResult::Cancelled || GetRoot()->IsCancelled())
            return;
    }
}

bool CQPrintView::AskPrinterSettings(QPrinter& printer)
{
    return AskForPrinter(printer);
}

bool CQPrintView::PrintToPdf(const QString& presetTitle)
{
    if (IsCommandRunning())
        return false;
    const CCommandScope command(*this);
    if (PrepareReport(presetTitle)) {
        if (PreparePdfPrinter(QPrinter::PrinterResolution) && PrintPages(*m_printer) == PrintRunResult::Done)
            m_settings.Save(*m_printer);
        CloseDocument();
    }
    return false;
}

bool CQPrintView::PreparePdfPrinter(QPrinter::PrinterMode mode)
{
    {
        const CPrintServerHider hider;
        CreatePrinter(mode);
    }
    const QString fileName = AskPdfFileName();
    if (fileName.isEmpty())
        return false;
    m_printer->setOutputFileName(fileName);
    MakePdfPrinter(*m_printer);
    RememberPdfFolder(fileName);
    return true;
}

void CQPrintView::MakePdfPrinter(QPrinter& printer) const
{
    const CPageSetup* setup = FindPageSetup(GetRoot());
    printer.setOutputFormat(QPrinter::PdfFormat);
    printer.setResolution(setup ? qBound(MinPdfResolution, setup->GetPdfResolution(), MaxPdfResolution)
                                : CPageSetup::DefaultPdfResolution);
    printer.setColorMode(QPrinter::Color);
    // The paper is set again, because the system's printer may have replaced a size that it doesn't have.
    printer.setPageSize(GetPageSize(setup));
}

QString CQPrintView::AskPdfFileName()
{
    return AskForPdfFile(nullptr, tr("Afdrukken naar PDF"), ProposePdfFileName(m_printer->docName()),
        tr("PDF bestanden (*.pdf)"));
}

CPrinterPreview& CQPrintView::CreatePrinter(QPrinter::PrinterMode mode)
{
    // The existing pages hold texts that were laid out for the former printer.
    if (GetRoot())
        GetRoot()->RestartFormatting();
    m_metrics.Reset();
    m_printer = std::make_unique<CPrinterPreview>(mode);
    m_settings.Restore(*m_printer);

    const CPageSetup* setup = FindPageSetup(GetRoot());
    m_printer->setFontEmbeddingEnabled(true);
    m_printer->setPageOrder(QPrinter::FirstPageFirst);
    m_printer->setPageSize(GetPageSize(setup));
    m_printer->setPageOrientation(GetOrientation(setup));
    m_printer->setFullPage(true);
    if (GetDocument())
        m_printer->setDocName(GetDocument()->GetName());
    return *m_printer;
}

PrintRunResult CQPrintView::PrintPages(CPrinterPreview& printer)
{
    if (!GetRoot())
        return PrintRunResult::Failed;
    GetRoot()->SetPrinterChanged(!m_metrics.Matches(printer));
    m_metrics.Capture(printer);
    const auto result = CPageLoop(*GetRoot(), printer, m_options & DebugFrames).Run();
    OnRunEnded();
    return result;
}

bool CQPrintView::Preview()
{
    if (IsCommandRunning())
        return false;
    const CCommandScope command(*this);
    Close();
    if (!LoadDocument() || !OpenPreviewDialog())
        return false;
    m_settings.Save(*m_printer);
    return true;
}

bool CQPrintView::OpenPreviewDialog()
{
    CreatePrinter(QPrinter::HighResolution);
    SetPrinterNameIfGiven(GetRoot()->GetPrinterNames().value(0), *m_printer);

    auto* dialog = new CPrintPreviewDialog(*m_printer);
    m_previewDialog = dialog;
    dialog->SetMouseForwarding(m_options & PageTooltips);
    dialog->SetDummyPage(m_options & DummyPage);
    dialog->SetDocumentOrientation(m_printer->pageLayout().orientation());
    connect(dialog, &CPrintPreviewDialog::paintRequested, this, &CQPrintView::PrintFromPreview);
    connect(dialog, &CPrintPreviewDialog::mouseMovedOnPage, this, &CQPrintView::mouseMovedOnPage);
    connect(dialog, &QDialog::finished, this, [this] {
        // The user may close the preview as soon as he has asked for a print, so complete jobs still go to the printer.
        if (!GetRoot()->IsSending())
            GetRoot()->Cancel();
    });
    connect(dialog, &QObject::destroyed, this, &CQPrintView::ClosePreview);
    connect(qApp, &QCoreApplication::aboutToQuit, dialog, [dialog] { delete dialog; });
    dialog->show();

    // Showing has laid the pages out, and PrintFromPreview may have closed the window for good.
    if (!dialog->isVisible())
        Close();
    else if (CPrintDocumentFile* document = GetRoot()->GetDocumentContext())
        document->GetReader().BringErrorsToFront();
    return m_previewDialog;
}

void CQPrintView::PrintFromPreview(QPrinter* printer)
{
    const CQPrintView* running = CCommandScope::GetRunning();
    if (printer != m_printer.get() || (running && running != this))
        return;
    const CCommandScope command(*this);
    const PrintRunResult result = PrintPages(*m_printer);
    // After a failure the pages before it may still be looked at.
    const bool hasPages = GetRoot() && GetRoot()->GetFormatter().GetPageAt(0);
    if (m_printer->IsPreviewPrinter() && GetPreviewDialog() && (result == PrintRunResult::Cancelled || !hasPages))
        GetPreviewDialog()->reject();
}

void CQPrintView::ClosePreview(QObject*)
{
    m_previewDialog = nullptr;
    CloseDocument();
}

void CQPrintView::mouseMovedOnPage(int page, const QPointF& ptOnPage, const QPoint& mousePos)
{
    const CPrintPage* formatted = GetRoot() && GetPreviewDialog() ? GetRoot()->GetFormatter().GetPageAt(page) : nullptr;
    if (!formatted)
        return;
    CCalculateTooltip tooltip(page, formatted->ToDevicePoint(ptOnPage));
    for (const auto& item : formatted->GetItems())
        tooltip.Visit(*item);
    GetPreviewDialog()->ShowToolTip(mousePos, tooltip.GetText());
}
