#include "report/definitions/items/PageItems.h"

#include "base/text/NumberText.h"
#include "report/definitions/values/Keywords.h"
#include "report/objects/pages/CPageSetup.h"
#include "report/objects/pages/CPrintPageBreak.h"
#include "report/output/run/CPrintObjects.h"

void CPrintDocumentFile::CPageSetup::SetProperty(int id, const QCString& value, CPrintDocumentFile& document)
{
    switch (id) {
    case PrintProperty::Orientation:
        orientation = value.compare(QLatin1String("Portrait"), Qt::CaseInsensitive) == 0 ? Portrait : Landscape;
        break;
    case PrintProperty::Printer: printer = value; break;
    case PrintProperty::PdfResolution: pdfResolution = WideToLong(value.GetWideBuffer()); break;
    case PrintProperty::Papersize: Keywords::PaperSizes().Read(value, paperSize); break;
    default: CItem::SetProperty(id, value, document);
    }
}

std::unique_ptr<CPrintObject> CPrintDocumentFile::CPageSetup::CreatePrintObject(CInstantiateContext& context)
{
    return std::make_unique<::CPageSetup>(context.parent);
}

bool CPrintDocumentFile::CPageSetup::Instantiate(CInstantiateContext& context)
{
    std::unique_ptr<CPrintObject> object = CreatePrintObject(context);
    Configure(*object, context.document);
    context.parent->AddChild(std::move(object));
    return true;
}

void CPrintDocumentFile::CPageSetup::ConfigureObject(CPrintObject& object, CPrintDocumentFile& document)
{
    auto& setup = static_cast<::CPageSetup&>(object);
    setup.SetOrientation(
        orientation == Portrait ? ::CPageSetup::Orientation::Portrait : ::CPageSetup::Orientation::Landscape);
    setup.SetPaperSize(paperSize);
    setup.SetPdfResolution(pdfResolution);
    if (!printer.isEmpty() && !document.GetRoot()->GetPrinterNames().contains(printer))
        document.GetRoot()->SetPrinterNames({printer});
    CItem::ConfigureObject(object, document);
}

std::unique_ptr<CPrintObject> CPrintDocumentFile::CPageBreak::CreatePrintObject(CInstantiateContext& context)
{
    return std::make_unique<CPrintPageBreak>(context.parent);
}
