#include "report/definitions/items/CQFont.h"

#include "base/text/NumberText.h"
#include "paint/styles/CFontElementPool.h"
#include "report/definitions/values/StyleReaders.h"
#include "report/definitions/values/ValueReaders.h"
#include "report/output/run/CPrintObjects.h"

void CPrintDocumentFile::CQFont::SetProperty(int id, const QCString& value, CPrintDocumentFile& document)
{
    const ZnChar* text = value.GetWideBuffer();
    switch (id) {
    case PrintProperty::FontName: fontName = value; break;
    case PrintProperty::Name: font.SetFaceName(value); break;
    case PrintProperty::Height: font.height = WideToLong(text); break;
    case PrintProperty::Weight: font.weight = WideToLong(text); break;
    case PrintProperty::Orientation: font.escapement = font.orientation = WideToLong(text); break;
    case PrintProperty::CharSet: ParseCharset(text, font.charSet); break;
    case PrintProperty::Italic: font.italic = ToBoolean(value); break;
    case PrintProperty::StrikeOut: font.strikeOut = ToBoolean(value); break;
    case PrintProperty::Underline: ParseUnderline(text, font, underline, SourceWhileReading(document)); break;
    case PrintProperty::TextColor: ParseColor(text, textColor, SourceWhileReading(document)); break;
    default:
        if (IsBrushProperty(id))
            SetBrushProperty(id, value, brush, SourceWhileReading(document));
        else
            CItemBase::SetProperty(id, value, document);
    }
}

bool CPrintDocumentFile::CQFont::Instantiate(CInstantiateContext& context)
{
    CPrintDocumentFile& document = context.document;
    const CDefinitionSource source(&document, document.GetRoot(), line);

    CFontElement element;
    element.SetLogFont(&font);
    if (brush.brush.style != BrushKind::NotSet) {
        CBrushElement fill;
        brush.ApplyTo(fill, source);
        element.SetBrush(&fill);
    }
    if (textColor.IsGiven())
        element.SetTextColor(textColor.Evaluate(source));

    const CFontElementPtr shared = CFontElementPool::Share(element);
    if (underline) {
        underline->line.source.object = underline->line.color.source.object = document.GetRoot();
        shared->SetExpressions(*underline);
    }
    document.GetFonts().push_back({fontName, shared});
    return true;
}
