#pragma once

#include "report/definitions/reader/CDefinitionError.h"
#include "report/output/run/CPrintBaseDocument.h"
#include "report/output/run/CQPrintView.h"
#include "report/support/PaintedPage.h"

#include <QMutex>
#include <QTemporaryDir>

class CPrintDocumentFile;
class CPrintWizard;

// A definition on its way through the real document, root, formatter and driver, without dialogs:
//
//     TestReport report("{ Edit\n Text=Hello\n }");
//     QVERIFY2(report.Render(), qPrintable(report.Messages().join('\n')));
//     QCOMPARE(report.Page(1).Texts(), QStringList{"Hello"});
//
// The text is the body of one definition, and errors count its lines from 1. A text that has a
// section [Documents] is a whole file instead. Message boxes become errors of line -1.
class TestReport : public CQPrintView
{
public:
    using DocumentFactory = std::function<std::unique_ptr<CPrintDocumentFile>(CPrintObjects& root, const QString& path)>;

    explicit TestReport(const QString& text);
    ~TestReport() override;

    // --- Before loading

    // A CPrintDocumentGrid unless this is set. What it points to must outlive the fixture.
    DocumentFactory makeDocument;
    // Lines for the entry of a text that is no whole file, such as "Condition=Colour".
    QStringList catalogueKeys;
    // Of the entry to load; else the first.
    QString title;
    // In place of the user, when the entry is chosen and the pages are filled.
    std::function<void(CPrintWizard&)> inWizard;
    bool showsWizard = false;
    // In place of the print dialog; without it Print is cancelled.
    std::function<bool(QPrinter&)> inPrintDialog;

    // The file lies in this folder: room for what it includes or shows.
    QString PathOf(const QString& name) const { return m_folder.filePath(name); }

    // --- Each loads unless that was done, and answers whether all went without an error

    // GetRoot has the print objects from then on.
    bool Load();
    // Lays out and paints all pages, as for a PDF file.
    bool Render();
    // The real command; the report is closed afterwards.
    bool WritePdf(const QString& path);

    // --- What came out

    int PageCount() const { return static_cast<int>(m_pages.size()); }
    // From 1; a page without paper when there is none.
    const PaintedPage& Page(int number) const;
    // Texts of every page.
    QList<QStringList> PageTexts() const;

    std::vector<CDefinitionError> Errors() const;
    QList<int> ErrorLines() const;
    // "3: Ongeldige uitdrukking: x"
    QStringList Messages() const;
    // Null before loading.
    CPrintDocumentFile* Document() const;

protected:
    void LoadCatalogue(CPrintObjects& root) override;
    CPrintBaseDocument* GetDocument() const override;
    QString AskPdfFileName() override { return m_pdfPath; }
    bool AskPrinterSettings(QPrinter& printer) override { return inPrintDialog && inPrintDialog(printer); }

private:
    class Owner;

    void AddError(const CDefinitionError& error);

    const QString m_text;
    const QTemporaryDir m_folder;
    const std::unique_ptr<Owner> m_owner;
    std::function<int(const QString&, const QString&, int)> m_formerAsker;
    QString m_pdfPath;
    std::vector<PaintedPage> m_pages;
    mutable QMutex m_errorMutex;
    std::vector<CDefinitionError> m_errors;
};
