#include "report/support/TestReport.h"

#include "base/core/UserHooks.h"
#include "platform/text/CodePage.h"
#include "report/definitions/tables/CPrintDocumentGrid.h"
#include "report/output/preview/CPrinterPreview.h"
#include "report/output/run/CPrintObjects.h"
#include "report/output/wizard/CPrintWizard.h"
#include "report/output/wizard/CPropertyChooseDocument.h"

#include <QFile>

namespace {

class SilentWizard : public CPrintWizard
{
public:
    explicit SilentWizard(const TestReport& report) : CPrintWizard({}), m_report(report) {}

private:
    int Execute() override
    {
        const CPrintDocDefinitions& definitions = GetChooseDocumentPage().GetDefinitions();
        std::size_t position = 0;
        while (position < definitions.size() && !m_report.title.isEmpty()
               && definitions[position]->title.trimmed() != m_report.title)
            ++position;
        if (position == definitions.size())
            return Cancelled;
        GetChooseDocumentPage().SelectAt(position);
        if (m_report.inWizard)
            m_report.inWizard(*this);
        return Finished;
    }

    const TestReport& m_report;
};

} // namespace

class TestReport::Owner : public CPrintDocumentWithGuiWizard
{
public:
    explicit Owner(const TestReport& report) : m_report(report) {}

    QCString GetName() const override { return m_name; }
    void SetName(const QString& name) override { m_name = name; }
    std::unique_ptr<CPrintWizardBase> CreateWizard() override
    {
        return m_report.showsWizard ? CPrintDocumentWithGuiWizard::CreateWizard()
                                    : std::make_unique<SilentWizard>(m_report);
    }

private:
    const TestReport& m_report;
    QCString m_name;
};

TestReport::TestReport(const QString& text) : m_text(text), m_owner(std::make_unique<Owner>(*this))
{
    m_formerAsker = UserHooks::SetAsker([this](const QString&, const QString& message, int) {
        CDefinitionError error;
        error.message = message;
        AddError(error);
        return UserHooks::Ok;
    });
}

TestReport::~TestReport()
{
    Close();
    UserHooks::SetAsker(m_formerAsker);
}

CPrintBaseDocument* TestReport::GetDocument() const
{
    return m_owner.get();
}

void TestReport::LoadCatalogue(CPrintObjects& root)
{
    const QString head =
        m_text.contains("[Documents]")
            ? QString()
            : (QStringList{"[Documents]", "Document1=Test"} + catalogueKeys + QStringList{"[Document1]", ""})
                  .join('\n');
    const QString path = PathOf("Reports.txt");
    QFile file(path);
    if (!file.open(QIODevice::WriteOnly) || file.write(CodePage::FromUnicode(QString(head + m_text + '\n'))) < 0)
        qFatal("Can't write %s", qPrintable(path));
    file.close();

    std::unique_ptr<CPrintDocumentFile> document =
        makeDocument ? makeDocument(root, path)
                     : std::make_unique<CPrintDocumentGrid>(m_owner.get(), "Documents", "Zadeve", path, &root);
    document->GetReader().SetErrorHandler([this, headLines = head.count('\n')](CDefinitionError error) {
        if (error.line > headLines)
            error.line -= headLines;
        AddError(error);
    });
    document->ReadCatalogue();
    root.AddCatalogueDocument(std::move(document));
}

bool TestReport::Load()
{
    return (GetRoot() || LoadDocument()) && Errors().empty();
}

bool TestReport::Render()
{
    m_pages.clear();
    if (!GetRoot() && !LoadDocument())
        return false;
    CPrinterPreview& printer = CreatePrinter(QPrinter::PrinterResolution);
    MakePdfPrinter(printer);
    printer.SetPreviewMode(true);
    const bool isComplete = PrintPages(printer) == PrintRunResult::Done;

    QPageLayout layout = printer.pageLayout();
    for (const CPrintPreviewPicture& page : *printer.GetPreviewPages()) {
        layout.setOrientation(page.orientation);
        m_pages.emplace_back(page.picture, layout.fullRect(QPageLayout::Millimeter).size(), printer.resolution());
    }
    return isComplete && Errors().empty();
}

bool TestReport::WritePdf(const QString& path)
{
    m_pdfPath = path;
    PrintToPdf();
    return !GetOutputFiles().isEmpty() && Errors().empty();
}

const PaintedPage& TestReport::Page(int number) const
{
    static const PaintedPage none;
    return number >= 1 && number <= PageCount() ? m_pages[static_cast<std::size_t>(number - 1)] : none;
}

QList<QStringList> TestReport::PageTexts() const
{
    QList<QStringList> texts;
    for (const PaintedPage& page : m_pages)
        texts.append(page.Texts());
    return texts;
}

void TestReport::AddError(const CDefinitionError& error)
{
    const QMutexLocker locker(&m_errorMutex);
    m_errors.push_back(error);
}

std::vector<CDefinitionError> TestReport::Errors() const
{
    const QMutexLocker locker(&m_errorMutex);
    return m_errors;
}

QList<int> TestReport::ErrorLines() const
{
    QList<int> lines;
    for (const CDefinitionError& error : Errors())
        lines.append(error.line);
    return lines;
}

QStringList TestReport::Messages() const
{
    QStringList messages;
    for (const CDefinitionError& error : Errors())
        messages.append(QStringLiteral("%1: %2")
                            .arg(error.line)
                            .arg(error.message.isEmpty() ? error.sourceText.trimmed() : error.message));
    return messages;
}

CPrintDocumentFile* TestReport::Document() const
{
    return GetRoot() ? GetRoot()->GetDocumentContext() : nullptr;
}
