#pragma once

#include "base/core/CBasicWorker.h"
#include "report/objects/base/CPrintFormatRequest.h"
#include "report/objects/base/CPrintOutput.h"
#include "report/output/pages/CLayoutWatchdog.h"
#include "report/output/pages/CPrintPage.h"

#include <atomic>

class CPrintObjects;

// Lays a report out on a thread of its own, as far as it is asked to, and keeps the pages.
// Pages count from 1.
//
// The public functions belong to the GUI thread. Those that ask for a page handle events until
// the thread rests again, so the two never work on the report at once and no lock is needed.
// When the program quits meanwhile, the run is cancelled.
class CPrintPageFormatter : public CBasicWorker
{
    Q_OBJECT

public:
    explicit CPrintPageFormatter(CPrintObjects& root) : m_root(root) {}
    ~CPrintPageFormatter() override;

    // Of a print run; they point to its painter and area until they are set again.
    void SetFormatContext(const CPrintOutput& context);
    void SetPaintContext(const CPrintOutput& context) { m_paintContext = context; }
    // Forgets the pages.
    void Reset();
    bool HasStarted() const { return m_formattedCount > 0; }

    // Lays out what is missing. A page that needs the number of pages waits for the last one.
    void FormatUpTo(int page);
    void PrintPage(int page);
    // The report ended, failed or was cancelled before the page that was asked for.
    bool IsFinished() const { return m_readyCount < m_requestedPage; }
    // From 0; null for a page that isn't ready.
    const CPrintPage* GetPageAt(int index) const;

Q_SIGNALS:
    // From the formatter's thread.
    void CycleEnded();

private:
    void WaitIdle();
    bool CanGoOn() const;
    int DoWork() override;
    void FormatPages();
    void FormatNextPage();
    void Complete();

    CPrintObjects& m_root;
    CPrintOutput m_formatContext;
    CPrintOutput m_paintContext;
    CPrintFormatRequest m_request;
    CLayoutWatchdog m_watchdog;

    std::vector<std::unique_ptr<CPrintPage>> m_pages;
    int m_requestedPage = 0;
    int m_formattedCount = 0;
    // These will not change any more.
    int m_readyCount = 0;
    // Set by the GUI thread, cleared by the formatter's: it hands all the above over, and back.
    std::atomic<bool> m_isWorking{false};
};
