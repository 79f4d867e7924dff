#pragma once

#include "report/output/run/CPrintGenerator.h"
#include "report/output/run/CPrinterSettings.h"
#include "report/output/run/PrintRunResult.h"

#include <QObject>
#include <QPointer>
#include <QStringList>

class CPrintPreviewDialog;
class CPrinterPreview;

// Runs one print command on the GUI thread: it loads a report and sends it to a printer, a PDF file or the preview. The
// destructor of a subclass must call Close first.
//
// Events are handled while a command runs. Until it returns, the commands of all views do
// nothing, and the view must not be deleted.
class CQPrintView : public QObject, public CPrintGenerator
{
    Q_OBJECT

public:
    // Aids for those who write definitions.
    enum Option { DebugFrames = 2, PageTooltips = 4, DummyPage = 8 };

    CQPrintView();
    ~CQPrintView() override;

    // True when the preview has opened; the report stays loaded until its window is gone. It doesn't
    // open when its pages were cancelled.
    bool Preview();
    // The result tells whether a window stays open, as for Preview, so these two always return false.
    bool Print(const QString& presetTitle = {});
    bool PrintToPdf(const QString& presetTitle = {});
    // True while any view is running a command.
    static bool IsCommandRunning();

    void SetOptions(unsigned options) { m_options = options; }
    // Returns null while no preview is open. The dialog deletes itself when it is closed.
    CPrintPreviewDialog* GetPreviewDialog() const;
    // The files that the last closed report was written to.
    const QStringList& GetOutputFiles() const { return m_savedOutputFiles; }

public Q_SLOTS:
    void PrintFromPreview(QPrinter* printer);
    void ClosePreview(QObject* dialog);
    void mouseMovedOnPage(int page, const QPointF& ptOnPage, const QPoint& mousePos);

protected:
    // Ends the preview and the report.
    void Close();

    // Returns an empty name when the user cancels.
    virtual QString AskPdfFileName();
    // Returns false when the user cancels.
    virtual bool AskPrinterSettings(QPrinter& printer);
    // Called after each run over the pages. A new preview isn't shown before this returns.
    virtual void OnRunEnded() {}

    // Makes a new printer with the loaded report's page set-up and name.
    CPrinterPreview& CreatePrinter(QPrinter::PrinterMode mode);
    void MakePdfPrinter(QPrinter& printer) const;
    // Runs the page loop once and leaves the report loaded.
    PrintRunResult PrintPages(CPrinterPreview& printer);
    void CloseDocument();

private:
    bool PrepareReport(const QString& presetTitle);
    bool PreparePdfPrinter(QPrinter::PrinterMode mode);
    void RunJobs();
    void PrintOnNamedPrinters();
    [[nodiscard]] bool OpenPreviewDialog();

    std::unique_ptr<CPrinterPreview> m_printer;
    // The dialog refers to the printer, so it must be deleted first.
    QPointer<QObject> m_previewDialog;
    CPrinterSettingsSnapshot m_settings;
    // The metrics of the printer for which the root's pages were laid out.
    CPrinterMetrics m_metrics;
    unsigned m_options = 0;
    QStringList m_savedOutputFiles;
};
