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
//     TestReport report("{ Edit\n Formula=Hello\n }");
//     QVERIFY2(report.Render(), qPrintable(report.Messages().join('\n')));
//     QCOMPARE(report.Page(1).Texts(), QStringList{"Hello"});
//
// The text is the body of one definition, and errors count its lines from 1. A text that has a
// section [Documents] is a whole file instead. Message boxes become errors of line -1.
class TestReport : public CQPrintView
{
public:
    using DocumentFactory =
        std::function<std::unique_ptr<CPrintDocumentFile>(CPrintObjects& root, const QString& path)>;

    explicit TestReport(const QString& text);
    ~TestReport() override;

    // --- Before loading

    // Makes the document; by default it is a CPrintDocumentGrid. What the document points to must outlive the fixture.
    DocumentFactory makeDocument;
    // Further lines for the catalogue entry, such as "Condition=Colour". They are unused when the text is a whole file.
    QStringList catalogueKeys;
    // The title of the entry to load; when it is empty, the first entry is loaded.
    QString title;
    // Acts in place of the user, once the entry is chosen and the wizard's pages are filled.
    std::function<void(CPrintWizard&)> inWizard;
    bool showsWizard = false;
    // Acts in place of the print dialog; without it Print is cancelled.
    std::function<bool(QPrinter&)> inPrintDialog;
    std::function<void()> afterRun;

    // Returns a path in the definition file's folder, for the files that the definition shows or writes.
    QString PathOf(const QString& name) const { return m_folder.filePath(name); }

    // --- Each of these loads the definition unless that has been done, and returns true when there was no error

    // Builds the print objects without laying them out; GetRoot then gives them.
    bool Load();
    // Lays out and paints all pages, as for a PDF file.
    bool Render();
    // Runs the real PDF command, which closes the report afterwards.
    bool WritePdf(const QString& path);

    // --- What came out

    int PageCount() const { return static_cast<int>(m_pages.size()); }
    // Pages count from 1. For a page that doesn't exist, the result is an empty page without a size.
    const PaintedPage& Page(int number) const;
    // Returns PaintedPage::Texts for every page.
    QList<QStringList> PageTexts() const;

    std::vector<CDefinitionError> Errors() const;
    QList<int> ErrorLines() const;
    // Returns the errors with their lines, as in "3: Ongeldige uitdrukking: x".
    QStringList Messages() const;
    // Null before loading.
    CPrintDocumentFile* Document() const;

protected:
    void LoadCatalogue(CPrintObjects& root) override;
    CPrintBaseDocument* GetDocument() const override;
    QString AskPdfFileName() override { return m_pdfPath; }
    bool AskPrinterSettings(QPrinter& printer) override { return inPrintDialog && inPrintDialog(printer); }
    void OnRunEnded() override
    {
        if (afterRun)
            afterRun();
    }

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
