#pragma once

#include "report/output/run/CPrintGenerator.h"
#include "report/output/run/CPrinterSettings.h"
#include "report/output/run/PrintRunResult.h"

#include <QObject>
#include <QPointer>
#include <QStringList>

class CPrintPreviewDialog;
class CPrinterPreview;

// Runs one print command: loads a report and sends it to a printer, into a PDF file or into the
// preview. The destructor of a subclass begins with Close. GUI thread.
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
    // Both always answer false: nothing of them stays open.
    bool Print(const QString& presetTitle = {});
    bool PrintToPdf(const QString& presetTitle = {});
    // Of any view.
    static bool IsCommandRunning();

    void SetOptions(unsigned options) { m_options = options; }
    // Null while no preview is open. It deletes itself when it is closed.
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

    // Empty when the user cancels.
    virtual QString AskPdfFileName();
    // False when the user cancels.
    virtual bool AskPrinterSettings(QPrinter& printer);
    // Called after each run over the pages. A new preview isn't shown before this returns.
    virtual void OnRunEnded() {}

    // For the loaded report, with its page set-up and name.
    CPrinterPreview& CreatePrinter(QPrinter::PrinterMode mode);
    void MakePdfPrinter(QPrinter& printer) const;
    // The page loop, which leaves the report loaded.
    PrintRunResult PrintPages(CPrinterPreview& printer);
    void CloseDocument();

private:
    bool PrepareReport(const QString& presetTitle);
    bool PreparePdfPrinter(QPrinter::PrinterMode mode);
    void RunJobs();
    void PrintOnNamedPrinters();
    bool OpenPreviewDialog();

    std::unique_ptr<CPrinterPreview> m_printer;
    // Ends before the printer, which it shows.
    QPointer<QObject> m_previewDialog;
    CPrinterSettingsSnapshot m_settings;
    // Of the printer for which the root's pages were laid out.
    CPrinterMetrics m_metrics;
    unsigned m_options = 0;
    QStringList m_savedOutputFiles;
};
