#include "report/definitions/items/CItemBlock.h"

#include "base/text/NumberText.h"
#include "report/definitions/values/StyleReaders.h"
#include "report/definitions/values/ValueReaders.h"
#include "report/objects/collections/CPrintItemBlock.h"

#include <QCoreApplication>

namespace {

bool StandsInItemBlock(const CPrintObject& object)
{
    for (const CPrintObject* parent = object.GetParent(); parent; parent = parent->GetParent()) {
        if (parent->IsObjectType(PrintObjectType::ItemBlock)
            && static_cast<const CPrintItemBlock*>(parent)->GetColumnCount() != 0)
            return true;
    }
    return false;
}

} // namespace

CPrintDocumentFile::CItemBlock::CItemBlock() : CCollection(ItemBlockType)
{
    options = PrintExtent::AllowHorizontalBreak | PrintExtent::AllowVerticalBreak;
}

void CPrintDocumentFile::CItemBlock::SetProperty(int id, const QCString& value, CPrintDocumentFile& document)
{
    const ZnChar* text = value.GetWideBuffer();
    switch (id) {
    case PrintProperty::MaxPages: maxPages = ParseUnsigned(text); break;
    case PrintProperty::Columns:
        columns = WideToLong(text);
        columnsLine = document.GetCurrentLine();
        break;
    case PrintProperty::KeepTogether:
        options =
            ToBoolean(value) ? options & ~PrintExtent::AllowVerticalBreak : options | PrintExtent::AllowVerticalBreak;
        break;
    case PrintProperty::SpaceBetweenColumns:
        spaceBetweenColumns.Parse(text, SourceWhileReading(document));
        spaceLine = document.GetCurrentLine();
        break;
    case PrintProperty::BetweenBorder: ParseBorder(text, betweenBorder, SourceWhileReading(document)); break;
    default: CCollection::SetProperty(id, value, document);
    }
}

std::unique_ptr<CPrintObject> CPrintDocumentFile::CItemBlock::CreatePrintObject(CInstantiateContext& context)
{
    return std::make_unique<CPrintItemBlock>(context.parent);
}

void CPrintDocumentFile::CItemBlock::ConfigureObject(CPrintObject& object, CPrintDocumentFile& document)
{
    if (columns > 1 && StandsInItemBlock(object)) {
        document.ReportError(QCoreApplication::translate("CPrintDocumentFile",
                                 "Geneste ItemBlok met meer dan 1 kolom worden niet ondersteund."),
            columnsLine);
        columns = 1;
    }
    auto& block = static_cast<CPrintItemBlock&>(object);
    block.SetColumnCount(columns);
    block.SetMaxPages(static_cast<int>(maxPages));
    block.SetColumnGap(spaceBetweenColumns.Resolve(SourceFor(object, document, spaceLine)));
    block.GetBetweenAttributes() = betweenBorder;
    CCollection::ConfigureObject(object, document);
}
