#include "report/definitions/tables/GridItems.h"

#include "base/text/NumberText.h"
#include "report/definitions/values/ValueReaders.h"
#include "report/objects/base/PrintGeometry.h"
#include "report/objects/tables/CPrintBlock.h"
#include "report/objects/tables/CPrintColumn.h"
#include "report/objects/tables/CPrintColumnGridObject.h"
#include "report/objects/tables/CPrintGrid.h"

CPrintDocumentGrid::CPrintGrid::CPrintGrid() : CCollection(GridItemType::Grid)
{
    options = CPrintGridObject::DefaultExtentFlags;
}

void CPrintDocumentGrid::CPrintGrid::SetProperty(int id, const QCString& value, CPrintDocumentFile& document)
{
    const ZnChar* text = value.GetWideBuffer();
    switch (id) {
    case PrintProperty::Repeat: ReadIntRect(text, repeat, SourceWhileReading(document)); break;
    case PrintProperty::MinHeight: minHeight.Parse(text, SourceWhileReading(document)); break;
    case PrintProperty::MinWidth: minWidth.Parse(text, SourceWhileReading(document)); break;
    case GridProperty::GridLines: ParseFlag(text, GridLines, flags); break;
    case GridProperty::PrintHeadersAlways: ParseFlag(text, PrintHeadersAlways, flags); break;
    case GridProperty::NoHeaderIfEmpty: ParseFlag(text, PrintHeadersAlways, flags, true); break;
    case GridProperty::ColumnWise: ParseFlag(text, ColumnWise, flags); break;
    case GridProperty::DefaultInnerMargin: ParseFlag(text, DefaultInnerMargin, flags); break;
    case GridProperty::AutoRepeat: ParseFlag(text, AutoRepeat, flags); break;
    case GridProperty::PrintBottomPageCell: ParseFlag(text, PrintBottomPageCell, flags); break;
    case GridProperty::PrintRightPageCell: ParseFlag(text, PrintRightPageCell, flags); break;
    default: CCollection::SetProperty(id, value, document);
    }
}

std::unique_ptr<CPrintObject> CPrintDocumentGrid::CPrintGrid::CreatePrintObject(CInstantiateContext& context)
{
    return std::make_unique<CPrintColumnGridObject>(context.parent);
}

void CPrintDocumentGrid::CPrintGrid::ConfigureObject(CPrintObject& object, CPrintDocumentFile& document)
{
    auto& table = static_cast<CPrintGridObject&>(object);
    for (::CPrintGrid* grid : {&table.GetPaintGrid(), &table.GetFormatGrid()}) {
        grid->SetOption(GridOption::NoGridLines, !(flags & GridLines));
        grid->SetFixedCounts({std::max(repeat.left(), 0), std::max(repeat.top(), 0), std::max(RightEdge(repeat), 0),
            std::max(BottomEdge(repeat), 0)});
        grid->SetDefaultInnerMargin(flags & DefaultInnerMargin);
        grid->SetColumnWise(flags & ColumnWise);
        grid->SetPrintFlag(GridPrintFlag::BottomPageCell, flags & PrintBottomPageCell);
        grid->SetPrintFlag(GridPrintFlag::RightPageCell, flags & PrintRightPageCell);
        grid->SetAutoRepeat(flags & AutoRepeat);
        grid->SetPrintHeadersAlways(flags & PrintHeadersAlways);
    }
    const CDefinitionSource source = SourceFor(object, document);
    table.minHeight = minHeight.Resolve(source);
    table.minWidth = minWidth.Resolve(source);
    CCollection::ConfigureObject(object, document);
}

void CPrintDocumentGrid::CColumn::SetProperty(int id, const QCString& value, CPrintDocumentFile& document)
{
    const ZnChar* text = value.GetWideBuffer();
    switch (id) {
    case PrintProperty::Width:
        if (FirstWord(value) == QLatin1String("FitPageMargin")) {
            fitsPageMargin = true;
        } else {
            minWidth.Parse(text, SourceWhileReading(document));
            maxWidth = minWidth;
        }
        break;
    case PrintProperty::MinWidth: minWidth.Parse(text, SourceWhileReading(document)); break;
    case PrintProperty::MaxWidth: maxWidth.Parse(text, SourceWhileReading(document)); break;
    default: CCollection::SetProperty(id, value, document);
    }
}

std::unique_ptr<CPrintObject> CPrintDocumentGrid::CColumn::CreatePrintObject(CInstantiateContext& context)
{
    return std::make_unique<CPrintColumn>(context.parent);
}

void CPrintDocumentGrid::CColumn::ConfigureObject(CPrintObject& object, CPrintDocumentFile& document)
{
    auto& column = static_cast<CPrintColumn&>(object);
    column.fitsPageMargin = fitsPageMargin;
    CCollection::ConfigureObject(object, document);
    const CDefinitionSource source = SourceFor(object, document);
    column.minWidth = minWidth.Resolve(source);
    column.maxWidth = maxWidth.Resolve(source);
}

void CPrintDocumentGrid::CBlock::SetProperty(int id, const QCString& value, CPrintDocumentFile& document)
{
    const ZnChar* text = value.GetWideBuffer();
    switch (id) {
    case PrintProperty::Rows:
        firstRow = WideToLong(text, &text);
        secondRow = WideToLong(text);
        break;
    case PrintProperty::Columns: columnCount = WideToLong(text); break;
    default: CItem::SetProperty(id, value, document);
    }
}

std::unique_ptr<CPrintObject> CPrintDocumentGrid::CBlock::CreatePrintObject(CInstantiateContext& context)
{
    return std::make_unique<CPrintBlock>(context.parent);
}

void CPrintDocumentGrid::CBlock::ConfigureObject(CPrintObject& object, CPrintDocumentFile& document)
{
    auto& block = static_cast<CPrintBlock&>(object);
    block.columnCount = columnCount;
    block.firstRow = firstRow;
    block.secondRow = secondRow;
    CItem::ConfigureObject(object, document);
}
