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
// The public functions are called on the GUI thread. Those that ask for a page handle events until the formatter's
// thread is idle again, so the two never work on the report at once and no lock is needed. When the program quits
// meanwhile, the run is cancelled.
class CPrintPageFormatter : public CBasicWorker
{
    Q_OBJECT

public:
    explicit CPrintPageFormatter(CPrintObjects& root) : m_root(root) {}
    ~CPrintPageFormatter() override;

    // The contexts point to the painter and the area of a print run, so they must be set again when that run ends.
    void SetFormatContext(const CPrintOutput& context);
    void SetPaintContext(const CPrintOutput& context) { m_paintContext = context; }
    // Forgets the pages.
    void Reset();
    bool HasStarted() const { return m_formattedCount > 0; }

    // Lays out the missing pages up to this one. If a page shows the page count, all pages are laid out first.
    void FormatUpTo(int page);
    void PrintPage(int page);
    // True when the report ended, failed or was cancelled before the page that was last asked for.
    bool IsFinished() const { return m_readyCount < m_requestedPage; }
    // The index counts from 0. Returns null for a page that isn't ready, and while pages are being laid out.
    const CPrintPage* GetPageAt(int index) const;

Q_SIGNALS:
    // Emitted on the formatter's thread when it has finished the work that was requested.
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
    // The number of pages that will not change any more.
    int m_readyCount = 0;
    // The GUI thread sets this to hand the members above to the formatter's thread, which clears it to hand them back.
    std::atomic<bool> m_isWorking{false};
};
