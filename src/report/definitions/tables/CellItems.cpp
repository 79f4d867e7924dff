#include "report/definitions/tables/CellItems.h"

#include "base/text/NumberText.h"
#include "base/text/WhiteSpace.h"
#include "report/definitions/tables/GridItems.h"
#include "report/definitions/values/ValueReaders.h"
#include "report/objects/tables/CPrintCell.h"

#include <QCoreApplication>
#include <QRegularExpression>
#include <QScopedValueRollback>

namespace {

using FieldKind = CPrintDocumentFile::CItemBase::FieldKind;

void ReadSpan(const ZnChar* text, int& span, const CDefinitionSource& source)
{
    int count = 0;
    ReadIntOrExpression(text, count, source);
    span = std::max(count, 1) - 1;
}

CPrintCell* GetEnclosingCell(const CInstantiateContext& context)
{
    return context.parent->IsObjectType(PrintObjectType::Cell) ? static_cast<CPrintCell*>(context.parent) : nullptr;
}

} // namespace

bool CCellSizeTexts::SetProperty(int id, const QCString& value, const CDefinitionSource& source)
{
    const ZnChar* text = value.GetWideBuffer();
    switch (id) {
    case PrintProperty::Rows: ReadSpan(text, span.ry(), source); break;
    case PrintProperty::Columns: ReadSpan(text, span.rx(), source); break;
    case PrintProperty::Width:
        maxWidth.Parse(text, source);
        minWidth = maxWidth;
        break;
    case PrintProperty::Height:
    case PrintProperty::MinHeight: minHeight.Parse(text, source); break;
    case PrintProperty::MaxHeight: maxHeight.Parse(text, source); break;
    case PrintProperty::MinWidth: minWidth.Parse(text, source); break;
    case PrintProperty::MaxWidth: maxWidth.Parse(text, source); break;
    case GridProperty::BorderAroundAll: borderAroundAll = ToBoolean(value); break;
    case GridProperty::VariableHeight: variableHeight = ToBoolean(value); break;
    case GridProperty::VariableWidth: variableWidth = ToBoolean(value); break;
    default: return false;
    }
    return true;
}

CPrintCellSizing CCellSizeTexts::Resolve(const CDefinitionSource& source, const CPrintCellSizing& other) const
{
    const auto resolve = [&](const CDimensionalText& text, const CDimensionalValue& others) {
        return text.IsSet() ? text.Resolve(source) : others;
    };
    return {resolve(minHeight, other.minHeight), resolve(maxHeight, other.maxHeight), resolve(minWidth, other.minWidth),
        resolve(maxWidth, other.maxWidth), variableHeight, variableWidth};
}

void CPrintDocumentGrid::CCellVariant::SetProperty(int id, const QCString& value, CPrintDocumentFile& document)
{
    static const CKeywordTable<unsigned> inheritWords{{"Fields", Fields}, {"Format", Format},
        {"ExtraFields", ExtraFields}};

    if (sizes.SetProperty(id, value, SourceWhileReading(document))) {
        if (id == GridProperty::VariableHeight && sizes.variableHeight)
            textFormat.setFlag(DrawTextFlag::SingleLine, false);
        return;
    }
    switch (id) {
    case GridProperty::Inherit:
        for (const QString& word : SplitWords(value))
            inherits |= inheritWords.Find(word).value_or(0);
        break;
    case GridProperty::Clip:
        if (const std::optional<bool> clips = ToStrictBoolean(value))
            textFormat.setFlag(DrawTextFlag::NoClip, !*clips);
        break;
    case GridProperty::Multiline: textFormat.setFlag(DrawTextFlag::SingleLine, !ToBoolean(value)); break;
    default: CEdit::SetProperty(id, value, document);
    }
}

bool CPrintDocumentGrid::CCellVariant::Instantiate(CInstantiateContext& context)
{
    CPrintCell* const cell = GetEnclosingCell(context);
    if (cell && cell->IsTextCell()) {
        CPrintCellVariant& variant = cell->AddVariant();
        Configure(variant, context.document);
        InstantiateContents(children, variant, context);
    }
    return true;
}

void CPrintDocumentGrid::CCellVariant::InstantiateContents(const CItems& items, CPrintCellVariant& variant,
    CInstantiateContext& context)
{
    // The children of a text cell are its variants and nothing else.
    CItems textItems;
    std::copy_if(items.begin(), items.end(), std::back_inserter(textItems),
        [](const CItemBase* item) { return item->GetFieldKind() != FieldKind::General; });

    const QScopedValueRollback<CPrintObject*> owner(context.owner, &variant);
    const QScopedValueRollback<CPrintObject*> text(context.currentText, nullptr);
    context.document.AttachObjects(context, textItems);
    CreateTextFields(variant, context);
}

void CPrintDocumentGrid::CCellVariant::ConfigureObject(CPrintObject& object, CPrintDocumentFile& document)
{
    auto& variant = static_cast<CPrintCellVariant&>(object);
    const auto& cell = static_cast<const CPrintCell&>(*object.GetParent());
    const CPrintCellVariant& base = cell.GetDefaultVariant();
    const unsigned inherited = &base == &variant ? 0 : inherits;

    CPrintCellSizing fallback = cell.sizing;
    if (!fallback.minHeight.IsGiven())
        fallback.minHeight = variant.sizing.minHeight;
    variant.sizing = sizes.Resolve(SourceFor(object, document), fallback);
    variant.span = sizes.span;
    variant.borderAroundAll = sizes.borderAroundAll;
    variant.textFormat = GetAlignedFormat();
    variant.cellFlags.setFlag(CellFlag::RightToLeft, alignFlags & PrintAlign::RTLReading);

    if (inherited & Fields)
        variant.CopyFieldsFrom(base);
    if (inherited & Format) {
        variant.sizing.minHeight = base.sizing.minHeight;
        variant.cellFlags = base.cellFlags;
        variant.textFormat = base.textFormat;
        variant.textFormat.setFlag(DrawTextFlag::SingleLine, textFormat.testFlag(DrawTextFlag::SingleLine));
        variant.SetFontElement(base.GetFontElement());
    }
    CEdit::ConfigureObject(object, document);
    variant.SetFlags(variant.GetFlags() | PrintAlign::InCell);
}

// Unlike in an Edit, a Formula that is written but empty also stands for the one field.
void CPrintDocumentGrid::CCellVariant::CreateTextFields(CPrintObject& object, CInstantiateContext& context)
{
    auto& variant = static_cast<CPrintCellVariant&>(object);
    if (formula.isEmpty() && variant.GetFieldCount() == 1)
        variant.SetTemplate("%1");
    CEdit::CreateTextFields(object, context);
}

DrawTextFlags CPrintDocumentGrid::CCellVariant::GetAlignedFormat() const
{
    DrawTextFlags format = textFormat;
    format.setFlag(DrawTextFlag::Right, alignFlags & PrintAlign::RightOfRect);
    format.setFlag(DrawTextFlag::Center, alignFlags & PrintAlign::CenterOfRect);
    format.setFlag(DrawTextFlag::Bottom, alignFlags & PrintAlign::BottomOfRect);
    format.setFlag(DrawTextFlag::VCenter, alignFlags & PrintAlign::VCenterOfRect);
    format.setFlag(DrawTextFlag::WordBreak, !(alignFlags & PrintAlign::NoWordBreak));
    return format;
}

void CPrintDocumentGrid::CCellProperty::SetProperty(int id, const QCString& value, CPrintDocumentFile& document)
{
    CItem::SetProperty(id, value, document);
    switch (id) {
    case PrintProperty::Margin: flags |= CPrintCellProperty::SetsMargins; break;
    case PrintProperty::ShadowOffset:
    case PrintProperty::ShadowColor:
    case PrintProperty::Border:
    case PrintProperty::Brush:
    case PrintProperty::BrushColor:
    case PrintProperty::BrushScale:
    case PrintProperty::BrushImage: flags |= CPrintCellProperty::SetsLook; break;
    }
}

bool CPrintDocumentGrid::CCellProperty::Instantiate(CInstantiateContext& context)
{
    if (CPrintCell* const cell = GetEnclosingCell(context))
        Configure(cell->AddProperty(), context.document);
    return true;
}

void CPrintDocumentGrid::CCellProperty::ConfigureObject(CPrintObject& object, CPrintDocumentFile& document)
{
    static_cast<CPrintCellProperty&>(object).propertyFlags = flags;
    CItem::ConfigureObject(object, document);
}

CPrintDocumentGrid::CCell::CCell(int type) : CCollection(type)
{
    defaultVariant.parent = this;
}

void CPrintDocumentGrid::CCell::SetProperty(int id, const QCString& value, CPrintDocumentFile& document)
{
    defaultVariant.SetProperty(id, value, document);
    const int sizeId = id == GridProperty::Multi ? PrintProperty::Columns : id;
    if (sizes.SetProperty(sizeId, value, SourceWhileReading(document)) || SetAxisProperty(id, value, document))
        return;
    switch (id) {
    case GridProperty::LinkParams: ReadLinkParams(value, document); break;
    case GridProperty::ColumnWise: joinsColumns = ToBoolean(value); break;
    case PrintProperty::Join:
    case PrintProperty::RowJoin:
    case PrintProperty::ColumnJoin: ReadJoinDirection(value); [[fallthrough]];
    default: CCollection::SetProperty(id, value, document);
    }
}

bool CPrintDocumentGrid::CCell::SetAxisProperty(int id, const QCString& value, CPrintDocumentFile& document)
{
    const ZnChar* text = value.GetWideBuffer();
    switch (id) {
    case GridProperty::RowCondition: rows.condition = AtCurrentLine(value, document); break;
    case GridProperty::ColumnCondition: columns.condition = AtCurrentLine(value, document); break;
    case GridProperty::RowOrder: rows.order = AtCurrentLine(value, document); break;
    case GridProperty::ColumnOrder: columns.order = AtCurrentLine(value, document); break;
    case GridProperty::MinCountRows: rows.minCount = WideToLong(text); break;
    case GridProperty::MaxCountRows: rows.maxCount = WideToLong(text); break;
    case GridProperty::MinCountColumns: columns.minCount = WideToLong(text); break;
    case GridProperty::MaxCountColumns: columns.maxCount = WideToLong(text); break;
    case GridProperty::RowRunOverArrayIndices: rows.arrayIndices = value; break;
    case GridProperty::ColumnRunOverArrayIndices: columns.arrayIndices = value; break;
    default: return false;
    }
    return true;
}

void CPrintDocumentGrid::CCell::ReadJoinDirection(const QString& value)
{
    static const QRegularExpression pattern(QStringLiteral("This[\\s(]+(Column|Row)"));
    for (auto matches = pattern.globalMatch(value); matches.hasNext();)
        joinsColumns = matches.next().captured(1) == QLatin1String("Column");
}

// The value is a name with a number in parentheses, as in "Overview(2)".
void CPrintDocumentGrid::CCell::ReadLinkParams(const QCString& value, CPrintDocumentFile& document)
{
    link.line = document.GetCurrentLine();
    if (value.isEmpty())
        link.name.clear();

    QString target;
    std::optional<QCString> parameter;
    bool isValid = true;
    for (const QChar character : value) {
        const bool isSeparator = character == ',' || IsWhiteSpace(character.unicode());
        if (character == ')' && parameter) {
            link.name = target;
            link.parameter = WideToLong(parameter->GetWideBuffer());
            parameter.reset();
            break;
        }
        if (character == ')' || (isSeparator && parameter))
            isValid = false;
        else if (isSeparator)
            target.clear();
        else if (parameter)
            parameter->append(character);
        else if (character == '(')
            parameter.emplace();
        else
            target += character;
    }
    if (!isValid || parameter) {
        const QString pattern = QCoreApplication::translate("CPrintDocumentFile", "Ongeldige join definitie: %s");
        document.ReportError(FillInMessage(pattern, {value}), link.line);
    }
}

void CPrintDocumentGrid::CCell::OnRead(CPrintDocumentFile& document)
{
    defaultVariant.kindWord = kindWord;
    defaultVariant.line = line;
    defaultVariant.OnRead(document);
}

std::unique_ptr<CPrintObject> CPrintDocumentGrid::CCell::CreatePrintObject(CInstantiateContext& context)
{
    auto cell = std::make_unique<CPrintCell>(
        HoldsText(context.document) ? CPrintCell::Sort::Text : CPrintCell::Sort::Objects, context.parent);
    cell->isHeader = typeCode == GridItemType::Header;
    return cell;
}

bool CPrintDocumentGrid::CCell::HoldsText(CPrintDocumentFile& document) const
{
    std::optional<bool> holdsText;
    for (const CItemBase* child : children) {
        if (child->GetFieldKind() == FieldKind::CellProperty)
            continue;
        const bool isText = child->GetFieldKind() != FieldKind::General;
        if (holdsText.value_or(isText) != isText) {
            document.ReportError(QCoreApplication::translate("CPrintDocumentGrid",
                                     "Een cel bevat zowel tekst als algemene informatie. Dit is ongeldig."),
                child->line);
            break;
        }
        holdsText = isText;
    }
    return holdsText.value_or(true);
}

bool CPrintDocumentGrid::CCell::Instantiate(CInstantiateContext& context)
{
    auto& cell = static_cast<CPrintCell&>(context.parent->AddChild(CreatePrintObject(context)));
    Configure(cell, context.document);
    if (cell.IsTextCell()) {
        const QScopedValueRollback<CPrintCollection*> collection(context.parent, &cell);
        defaultVariant.InstantiateContents(children, cell.GetDefaultVariant(), context);
    } else {
        InstantiateChildren(cell, context);
    }
    return true;
}

void CPrintDocumentGrid::CCell::ConfigureObject(CPrintObject& object, CPrintDocumentFile& document)
{
    auto& cell = static_cast<CPrintCell&>(object);
    TakeColumnWidths();
    cell.sizing = sizes.Resolve(SourceFor(object, document), {});
    cell.span = {std::max(sizes.span.x(), 0), std::max(sizes.span.y(), 0)};
    ConfigureAxis(rows, cell.rows, cell.GetRowOrderTarget(), cell, document);
    ConfigureAxis(columns, cell.columns, cell.GetColumnOrderTarget(), cell, document);
    if (cell.IsTextCell())
        defaultVariant.ConfigureObject(cell.GetDefaultVariant(), document);
    if (!link.name.isEmpty())
        static_cast<CPrintDocumentGrid&>(document).LinkCell(cell, link);
    CCollection::ConfigureObject(object, document);
}

void CPrintDocumentGrid::CCell::TakeColumnWidths()
{
    if (sizes.minWidth.IsSet() || sizes.maxWidth.IsSet() || sizes.variableWidth)
        return;
    const CItemBase* item = parent;
    while (item && item->typeCode != GridItemType::Column)
        item = item->parent;
    if (const auto* column = static_cast<const CColumn*>(item)) {
        sizes.minWidth = column->minWidth;
        sizes.maxWidth = column->maxWidth;
    }
}

void CPrintDocumentGrid::CCell::ConfigureAxis(const Axis& axis, CPrintCellAxis& target, CPrintSortDescriptor* order,
    CPrintObject& cell, CPrintDocumentFile& document) const
{
    target.minCount = axis.minCount;
    target.maxCount = axis.maxCount;
    target.arrayIndices = axis.arrayIndices;
    target.condition.Assign(axis.condition.text, &document, &cell, axis.condition.line);
    if (order && !axis.order.IsEmpty())
        document.ParseSortOrder(axis.order.text, &cell, *order, axis.order.line);
}
