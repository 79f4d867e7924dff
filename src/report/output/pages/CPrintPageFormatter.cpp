#include "report/output/pages/CPrintPageFormatter.h"

#include "paint/printer/CQPrinter.h"
#include "report/definitions/document/CPrintDocumentFile.h"
#include "report/objects/repeat/CPrintOutputFile.h"
#include "report/output/pages/CPrintLayoutArea.h"
#include "report/output/run/CPrintObjects.h"

#include <QEventLoop>
#include <QTimer>

namespace {

constexpr int CancelPollMs = 100;

// Returns the definition's line number of the first object that waits for a further page, or -1.
int FindStuckLine(const CPrintPage& page, const CPrintObjects& root, CPrintOutput& output)
{
    for (const auto& item : page.GetItems()) {
        if (item->HasFlag(CPrintPageItem::Forced))
            return item->GetObject()->GetLineNumber();
    }
    // A repeat that no page has reached left no item.
    for (const auto& child : root.GetChildren()) {
        if (!child->IsThrough(output))
            return child->GetLineNumber();
    }
    return -1;
}

} // namespace

CPrintPageFormatter::~CPrintPageFormatter()
{
    Stop();
}

void CPrintPageFormatter::SetFormatContext(const CPrintOutput& context)
{
    m_formatContext = context;
    m_formatContext.outputFile = nullptr;
}

void CPrintPageFormatter::Reset()
{
    Q_ASSERT(CBasicWorker::IsGuiThread());
    m_pages.clear();
    m_request = CPrintFormatRequest(&m_formatContext);
    m_watchdog = {};
    m_requestedPage = m_formattedCount = m_readyCount = 0;
    m_root.SetPageCount(CPrintObjects::UnknownPageCount);
    m_root.DiscardFormatting();
}

const CPrintPage* CPrintPageFormatter::GetPageAt(int index) const
{
    return !m_isWorking && index >= 0 && index < m_readyCount ? m_pages[static_cast<std::size_t>(index)].get()
                                                              : nullptr;
}

void CPrintPageFormatter::FormatUpTo(int page)
{
    Q_ASSERT(CBasicWorker::IsGuiThread());
    m_requestedPage = page;
    if (page > m_readyCount && CanGoOn()) {
        // This is done here, on the GUI thread, because it resets the font caches of the whole program.
        if (!HasStarted())
            m_root.MarkUnformatted();
        m_isWorking = true;
        Request();
        WaitIdle();
    }
    if (m_formatContext.area && m_root.GetPageCount() != CPrintObjects::UnknownPageCount)
        m_formatContext.area->lastPage = static_cast<unsigned>(m_root.GetPageCount());
}

void CPrintPageFormatter::WaitIdle()
{
    // A local event loop serves the formatter's calls to the GUI thread as soon as they come.
    QEventLoop loop;
    bool isWoken = false;
    const auto wake = [&] {
        isWoken = true;
        loop.quit();
    };
    QTimer poll;
    connect(&poll, &QTimer::timeout, &loop, wake);
    connect(this, &CPrintPageFormatter::CycleEnded, &loop, wake, Qt::QueuedConnection);
    poll.start(CancelPollMs);

    bool isCancelled = false;
    while (m_isWorking && IsRunning()) {
        isWoken = false;
        // Starting a loop discards a pending quit, such as that of the last window closing, so deliver it first.
        QCoreApplication::sendPostedEvents(QCoreApplication::instance(), QEvent::Quit);
        loop.exec();
        if (!isWoken) {
            // The program is quitting, so exec() returns at once, but the formatter may still wait for a call.
            m_root.Cancel();
            QCoreApplication::processEvents(QEventLoop::ExcludeUserInputEvents | QEventLoop::WaitForMoreEvents);
        }
        if (!isCancelled && m_root.IsCancelled()) {
            isCancelled = true;
            if (m_formatContext.area)
                m_formatContext.area->shouldContinue = false;
            m_root.NotifyPrintEnd(PrintEventKind::Formatting);
        }
    }
    WaitUntilIdle();
    m_isWorking = false;
}

void CPrintPageFormatter::PrintPage(int page)
{
    FormatUpTo(page);
    const CPrintPage* formatted = GetPageAt(page - 1);
    if (!formatted)
        return;
    const CPrintFlagScope printing(m_paintContext.flags, CPrintOutput::PrintingPage);
    m_paintContext.pageNumber = page;
    m_root.SetCurrentPageNumber(page);
    formatted->Paint(m_paintContext);
}

bool CPrintPageFormatter::CanGoOn() const
{
    const bool hasTarget = m_formatContext.IsMeasuring() || m_formatContext.painter || m_formatContext.GetDevice();
    return hasTarget && m_root.GetPageCount() == CPrintObjects::UnknownPageCount
           && (!m_formatContext.area || m_formatContext.area->shouldContinue);
}

int CPrintPageFormatter::DoWork()
{
    Q_ASSERT(!CBasicWorker::IsGuiThread());
    m_root.RunGuarded(m_formatContext, [this] { FormatPages(); });
    m_isWorking = false;
    Q_EMIT CycleEnded();
    return 0;
}

void CPrintPageFormatter::FormatPages()
{
    while (m_readyCount < m_requestedPage && CanGoOn() && !m_root.IsCancelled())
        FormatNextPage();
}

void CPrintPageFormatter::FormatNextPage()
{
    const int number = ++m_formattedCount;
    m_root.NotifyPageStarted(PrintEventKind::Formatting, number);
    m_pages.push_back(std::make_unique<CPrintPage>(number));

    const CPrintFlagScope formatting(m_formatContext.flags, CPrintOutput::FormattingPages);
    m_formatContext.pageNumber = number;
    m_root.SetCurrentPageNumber(number);
    m_request.page = m_pages.back().get();
    m_request.lastItem = nullptr;
    m_request.SetFlag(CPrintFormatRequest::NewPage);
    const bool hasAdvanced =
        m_root.Format(m_request) || m_root.HasPageContent() || m_request.HasFlag(CPrintFormatRequest::AreaUsedUp);
    // When the run was stopped, the repeats have left this page half done.
    if (!CanGoOn())
        return;
    if (const QPrinter* printer = m_formatContext.GetPrinter())
        m_request.page->SetPageRect(CQPrinter::GetPaintRectPixels(*printer));

    m_request.pageNumber = number;
    if (m_root.HasEndedBeforePage()) {
        m_pages.pop_back();
        --m_formattedCount;
        m_request.page = m_pages.back().get();
        m_formatContext.pageNumber = m_formattedCount;
        m_root.SetCurrentPageNumber(m_formattedCount);
        Complete();
    } else if (m_formatContext.IsMeasuring() || m_root.IsFormatComplete(m_formatContext, true)) {
        Complete();
    } else if (m_watchdog.IsStuckAfter(*m_request.page, !hasAdvanced)) {
        if (CPrintDocumentFile* document = m_root.GetDocumentContext())
            document->ReportError(tr("De afdruk komt niet ten einde: dit onderdeel past op geen enkele pagina."),
                FindStuckLine(*m_request.page, m_root, m_formatContext));
        Complete();
    } else if (m_root.CheckChildrenLayout(m_request) && m_request.pageNumber == number) {
        m_readyCount = m_request.lastPageNumber = number;
    }
    m_root.NotifyPageFormatted(PrintEventKind::Formatting, number);
}

void CPrintPageFormatter::Complete()
{
    m_root.SetPageCount(m_formattedCount);
    m_root.CheckRelations(m_request);
    m_readyCount = m_request.lastPageNumber = m_formattedCount;
    m_root.NotifyPrintEnd(PrintEventKind::Formatting);
}
