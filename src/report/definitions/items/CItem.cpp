#include "report/definitions/items/CItem.h"

#include "report/definitions/values/Keywords.h"
#include "report/definitions/values/StyleReaders.h"
#include "report/definitions/values/ValueReaders.h"
#include "report/objects/base/CPrintObject.h"
#include "widgets/dialogs/MessageBox.h"

namespace {

CDimensionalRect InTwips(CDimensionalRect rect)
{
    rect.ConvertToTwips(nullptr);
    return rect;
}

} // namespace

CPrintDocumentFile::CItem& CPrintDocumentFile::CItem::operator=(const CItem& other)
{
    CItemBase::operator=(other);
    alignFlags = other.alignFlags;
    rect = other.rect;
    margins = other.margins;
    options = other.options;
    attributes = other.attributes;
    onPreparePrint.text = other.onPreparePrint.text;
    return *this;
}

void CPrintDocumentFile::CItem::SetProperty(int id, const QCString& value, CPrintDocumentFile& document)
{
    const ZnChar* text = value.GetWideBuffer();
    switch (id) {
    case PrintProperty::Rect:
        rect.Parse(text, SourceWhileReading(document));
        rectLine = document.GetCurrentLine();
        break;
    case PrintProperty::Margin:
        margins.Parse(text, SourceWhileReading(document));
        marginLine = document.GetCurrentLine();
        break;
    case PrintProperty::Align: alignFlags = ParseAlignFlags(value); break;
    case PrintProperty::Extent: ParseOptions(text, options); break;
    case PrintProperty::RepeatIfAny: SetRepeatIfAny(value); break;
    case PrintProperty::OnPreparePrint: onPreparePrint = AtCurrentLine(value, document); break;
    case PrintProperty::PrintIfGrid:
        if (!std::exchange(document.m_hasWarnedOfPrintIfGrid, true))
            MessageBoxText(
                QStringLiteral("PrintIfGrid is not supported any more. Use PrintIf - Name combination instead."));
        break;
    default:
        if (!SetAttribute(id, value, document))
            CItemBase::SetProperty(id, value, document);
    }
}

bool CPrintDocumentFile::CItem::SetAttribute(int id, const QCString& value, CPrintDocumentFile& document)
{
    const ZnChar* text = value.GetWideBuffer();
    const CDefinitionSource source = SourceWhileReading(document);
    if (IsBrushProperty(id)) {
        attributes.MarkBrushSet();
        SetBrushProperty(id, value, attributes.EditBrush(), source);
    } else if (id == PrintProperty::Border) {
        ParseBorder(text, attributes, source);
    } else if (id == PrintProperty::BorderIsRounded) {
        if (const std::optional<bool> isRounded = ToStrictBoolean(value))
            attributes.SetFrameFlag(CFrameElement::RoundedCorners, *isRounded);
    } else if (id == PrintProperty::BorderRoundRadius) {
        if (CDimensionalTextPair radius; radius.Parse(text, source) != text && radius.IsSet())
            attributes.SetCornerRadius(radius.Resolve(source));
    } else if (id == PrintProperty::ShadowOffset) {
        if (CDimensionalTextPair offset; offset.Parse(text, source) != text && offset.IsSet())
            attributes.SetShadowOffset(offset);
    } else if (id == PrintProperty::ShadowColor) {
        CPrintColorSpec color;
        ParseColor(text, color, source);
        attributes.SetShadowColor(color);
    } else {
        return false;
    }
    return true;
}

void CPrintDocumentFile::CItem::SetRepeatIfAny(const QCString& value)
{
    if (const std::optional<int> answer = Keywords::Answers().Find(FirstWord(value)))
        repeatIfAny = answer == Keywords::Yes  ? RepeatIfAny::Yes
                      : answer == Keywords::No ? RepeatIfAny::No
                                               : RepeatIfAny::NotGiven;
    if (repeatIfAny == RepeatIfAny::Yes)
        options |= PrintExtent::RepeatIfAny;
}

void CPrintDocumentFile::CItem::ConfigureObject(CPrintObject& object, CPrintDocumentFile& document)
{
    object.SetDefinitionRect(InTwips(rect.Resolve(SourceFor(object, document, rectLine))));
    object.SetMargins(InTwips(margins.Resolve(SourceFor(object, document, marginLine))));
    object.SetFlags(alignFlags);
    object.SetExtentFlags(options);
    object.GetAttributes() = attributes;
    CItemBase::ConfigureObject(object, document);
}
