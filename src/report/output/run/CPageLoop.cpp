#include "report/output/run/CPageLoop.h"

#include "base/core/IsGuiThread.h"
#include "report/objects/pages/CPageSetup.h"
#include "report/output/pages/CPrintPageFormatter.h"
#include "report/output/preview/CPrinterPreview.h"
#include "report/output/run/CPrintObjects.h"
#include "widgets/handles/CWaitCursorScope.h"

#include <QFile>

#include <utility>

namespace {

// Qt reports no error when the disk runs full, so the end of the file has to be checked.
bool IsCompletePdf(const QString& path)
{
    constexpr qint64 TailSize = 16;
    QFile file(path);
    return file.size() > TailSize && file.open(QIODevice::ReadOnly) && file.seek(file.size() - TailSize)
           && file.read(TailSize).contains("%%EOF");
}

} // namespace

CPageLoop::CPageLoop(CPrintObjects& root, CPrinterPreview& printer, bool debugMarks) : m_root(root), m_printer(printer)
{
    m_area.isPreview = printer.IsPreviewPrinter();
    m_area.chosenFile = printer.outputFileName();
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
    // A report may have switched to other files. The next run must start from the chosen file again.
    if (m_printer.outputFileName() != m_area.chosenFile)
        m_printer.setOutputFileName(m_area.chosenFile);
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
    const PrintRunResult result = GetResultOfPages();

    m_root.NotifyPrintEnd(PrintEventKind::Formatting);
    if (m_painter.isActive() && !m_painter.end())
        Fail(m_printer.outputFileName());
    CheckOutputFiles();
    const CPrintFlagScope step(m_context.flags, CPrintOutput::EndingPrinting);
    m_root.EndPrinting(m_context);
    return m_hasFailed && result == PrintRunResult::Done ? PrintRunResult::Failed : result;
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
        if (!m_painter.isActive())
            return Fail(m_printer.outputFileName());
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
    m_painter.End();
    if (!m_area.isPreview && !m_printer.outputFileName().isEmpty())
        m_root.AddOutputFile(m_printer.outputFileName());
    return m_painter.StartDocument(&m_printer);
}

void CPageLoop::CheckOutputFiles()
{
    for (const QString& path : m_root.GetOutputFiles()) {
        if (!IsCompletePdf(path))
            Fail(path);
    }
}

void CPageLoop::Fail(const QString& fileName)
{
    if (std::exchange(m_hasFailed, true))
        return;
    // Ending the run closes the progress message, which would otherwise cover the error.
    m_root.NotifyPrintEnd(PrintEventKind::Formatting);
    m_root.ShowError(fileName.isEmpty() ? tr("De printer is niet beschikbaar. Er werd niets afgedrukt.")
                                        : tr("Het bestand \"%1\" kan niet worden geschreven.").arg(fileName));
}
