#include "report/output/run/CPageLoop.h"

#include "base/core/IsGuiThread.h"
#include "report/objects/pages/CPageSetup.h"
#include "report/output/pages/CPrintPageFormatter.h"
#include "report/output/preview/CPrinterPreview.h"
#include "report/output/run/CPrintObjects.h"
#include "widgets/handles/CWaitCursorScope.h"

CPageLoop::CPageLoop(CPrintObjects& root, CPrinterPreview& printer, bool debugMarks)
    : m_root(root), m_printer(printer), m_documents(root, printer, m_painter)
{
    m_area.isPreview = printer.IsPreviewPrinter();
    m_area.documents = m_area.isPreview ? nullptr : &m_documents;
    m_context.painter = &m_painter;
    m_context.printer = &printer;
    m_context.device = &printer;
    m_context.area = &m_area;
    m_context.debugMarks = debugMarks;
}

CPageLoop::~CPageLoop()
{
    if (m_painter.isActive())
        m_painter.End();
    m_printer.SetPreviewMode(m_area.isPreview);
}

PrintRunResult CPageLoop::Run()
{
    Q_ASSERT(IsGuiThread());
    const CWaitCursorScope waiting;
    // The run starts in preview mode, which prints nothing: layout needs an open painter, but only layout can tell the
    // first sheet's orientation and the file that it goes into.
    m_printer.SetPreviewMode(true);
    if (!m_painter.StartDocument(&m_printer))
        return PrintRunResult::Failed;
    {
        const CPrintFlagScope step(m_context.flags, CPrintOutput::BeginningPrinting);
        if (!m_root.BeginPrinting(m_context))
            return PrintRunResult::Failed;
    }
    {
        const CPrintFlagScope step(m_context.flags, CPrintOutput::Initializing);
        m_root.Initialize(m_context);
    }
    m_area.freeRect = CQPrinter::GetFullRectPixels(m_printer);
    PrintPages();
    const PrintRunResult result = EndOutput();
    m_area.shouldContinue = result == PrintRunResult::Done;
    const CPrintFlagScope step(m_context.flags, CPrintOutput::EndingPrinting);
    m_root.EndPrinting(m_context);
    return result;
}

// Cancelling also clears shouldContinue, so it is checked first.
PrintRunResult CPageLoop::GetResultOfPages() const
{
    if (m_root.IsCancelled())
        return PrintRunResult::Cancelled;
    return m_area.shouldContinue ? PrintRunResult::Done : PrintRunResult::Failed;
}

bool CPageLoop::WantsPage() const
{
    return m_area.shouldContinue && m_area.currentPage <= qMin(m_area.lastPage, m_area.toPage) && !m_root.IsCancelled();
}

void CPageLoop::PrintPages()
{
    const unsigned first = qMax(m_area.fromPage, m_area.firstPage);
    for (m_area.currentPage = first; WantsPage(); ++m_area.currentPage) {
        m_root.FormatUpToPage(m_context);
        if (m_root.IsFormattingFinished() || !WantsPage())
            return;
        if (m_area.currentPage != first || StartOutput())
            m_root.PrintObject(m_context);
        // A document that can't be begun ends the run.
        if (!m_painter.isActive())
            return;
        // Pages that were laid out earlier need no waiting, so no events would be handled otherwise.
        ProcessPrintEvents();
    }
}

bool CPageLoop::StartOutput()
{
    m_printer.SetPreviewMode(m_area.isPreview);
    const CPrintPage* page = m_root.GetFormatter().GetPageAt(static_cast<int>(m_area.currentPage) - 1);
    if (const CPrintPageItem* item = page->GetPageSetupItem()) {
        auto& setup = static_cast<CPageSetup&>(*item->GetObject());
        setup.ApplyOrientation(m_context);
        // The page set-up starts its own document, so a document started here would stay blank.
        if (setup.StartsNewDocument(*item, m_context))
            return true;
    }
    if (m_area.documents)
        return m_area.documents->Begin();
    m_painter.End();
    return m_painter.StartDocument(&m_printer);
}

PrintRunResult CPageLoop::EndOutput()
{
    if (GetResultOfPages() == PrintRunResult::Done)
        m_documents.Finish();
    else
        m_documents.Drop();
    // The user may also cancel while the queue gets its jobs.
    PrintRunResult result = GetResultOfPages();
    if (result == PrintRunResult::Done && m_documents.HasFailed())
        result = PrintRunResult::Failed;
    m_root.NotifyPrintEnd(PrintEventKind::Formatting);
    if (const QString failure = DescribeFailure(result); !failure.isEmpty()) {
        // The progress message closes by an event; it would cover the error.
        ProcessPrintEvents();
        m_root.ShowError(failure);
    }
    return result;
}

// Returns an empty text when there is nothing to tell, or when the user already knows.
QString CPageLoop::DescribeFailure(PrintRunResult result) const
{
    if (!m_documents.HasFailed() && result != PrintRunResult::Cancelled)
        return {};
    if (const QString& file = m_documents.GetFailedFile(); !file.isEmpty())
        return tr("Het bestand \"%1\" kan niet worden geschreven.").arg(file);
    if (m_root.HasReachedQueue())
        return tr("Het afdrukken is onderbroken. Misschien komen er toch enkele bladen uit de printer.");
    return m_documents.HasFailed() ? tr("De printer is niet beschikbaar. Er werd niets afgedrukt.") : QString();
}
