#pragma once

#include "paint/printer/CQPrinter.h"
#include "report/output/preview/CPreviewPaintEngine.h"

// The printer of every print command. In preview mode it records the pages instead of printing
// them; paper, resolution and all other properties stay those of the real output.
class CPrinterPreview : public CQPrinter
{
public:
    explicit CPrinterPreview(PrinterMode mode) : CQPrinter(mode) {}

    // A painter that is already open keeps painting in the mode in which it began.
    void SetPreviewMode(bool on);
    bool IsPreviewPrinter() const override { return m_isPreviewMode; }
    // Returns null before the first preview.
    const CPreviewPageStore* GetPreviewPages() const { return m_engine ? &m_engine->GetPageStore() : nullptr; }

    QPaintEngine* paintEngine() const override { return m_isPreviewMode ? m_engine.get() : CQPrinter::paintEngine(); }
    bool newPage() override { return m_isPreviewMode ? m_engine->newPage() : CQPrinter::newPage(); }
    // QPrinter's own two aren't virtual, and would ask the resting printer while a preview is recorded.
    bool abort() { return m_isPreviewMode ? m_engine->abort() : CQPrinter::abort(); }
    PrinterState printerState() const { return m_isPreviewMode ? m_engine->printerState() : CQPrinter::printerState(); }

private:
    std::unique_ptr<CPreviewPaintEngine> m_engine;
    bool m_isPreviewMode = false;
};
