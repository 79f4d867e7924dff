#include "report/definitions/items/CEdit.h"

#include "base/text/CNumberSeparators.h"
#include "base/text/TextEscapes.h"
#include "base/time/COleDateTime.h"
#include "report/definitions/values/Keywords.h"
#include "report/definitions/values/ValueReaders.h"
#include "report/objects/collections/CPrintCollection.h"
#include "report/output/text/CPrintTextObject.h"

CPrintDocumentFile::CEdit::CEdit(int type) : CCollection(type)
{
    options = PrintExtent::AllowVerticalBreakBefore;
    defaultField.parent = this;
}

void CPrintDocumentFile::CEdit::SetProperty(int id, const QCString& value, CPrintDocumentFile& document)
{
    const ZnChar* text = value.GetWideBuffer();
    switch (id) {
    case PrintProperty::Formula: SetFormula(value); break;
    case PrintProperty::InnerMargin: textMargins.Parse(text, SourceWhileReading(document)); break;
    case PrintProperty::BaseLine: baseLine.Parse(text, SourceWhileReading(document)); break;
    case PrintProperty::TextSource: Keywords::TextFormats().Read(value, textSource); break;
    case PrintProperty::NumberAlign:
        numberAlign.Parse(text, SourceWhileReading(document));
        alignChar = alignChar ? alignChar : GetDecimalPointCRT();
        break;
    case PrintProperty::AlignChar: alignChar = ParseFirstChar(DecodeCEscapes(text).GetWideBuffer()); break;
    case PrintProperty::FontID: {
        const unsigned number = ParseUnsigned(text);
        fontId = number > static_cast<unsigned>(document.GetFontCount()) ? 0 : static_cast<int>(number);
        break;
    }
    case PrintProperty::FontName: fontName = value; break;
    case PrintProperty::RemoveSpaceAfterNull: removeSpaceAfterNull = ToBoolean(value); break;
    case PrintProperty::Trim: trim = ToBoolean(value); break;
    default: CCollection::SetProperty(id, value, document); defaultField.SetProperty(id, value, document);
    }
}

void CPrintDocumentFile::CEdit::SetFormula(const QCString& value)
{
    const int special = Keywords::SpecialTexts().Find(value).value_or(Keywords::NoSpecialText);
    m_wantsSchoolName = special == Keywords::SchoolNameText;
    hasFormula = true;
    if (special == Keywords::DateTimeText)
        formula = COleDateTime::Now().FormatLocale(0, CLanguageLocale());
    else
        formula = m_wantsSchoolName ? QCString() : DecodeCEscapes(value.GetWideBuffer());
}

void CPrintDocumentFile::CEdit::OnRead(CPrintDocumentFile& document)
{
    if (m_wantsSchoolName)
        formula = document.GetSchoolName();
}

std::unique_ptr<CPrintObject> CPrintDocumentFile::CEdit::CreatePrintObject(CInstantiateContext& context)
{
    return std::make_unique<CPrintTextObject>(context.parent);
}

bool CPrintDocumentFile::CEdit::Instantiate(CInstantiateContext& context)
{
    context.currentText = nullptr;
    context.currentText = InstantiateObject(context);
    return context.currentText != nullptr;
}

void CPrintDocumentFile::CEdit::ConfigureObject(CPrintObject& object, CPrintDocumentFile& document)
{
    auto& text = static_cast<CPrintTextObject&>(object);
    const CDefinitionSource source = SourceFor(object, document);
    text.SetInnerMargins(textMargins.Resolve(source));
    text.SetBaseLine(baseLine.Resolve(source));
    text.SetTextSource(textSource);

    const bool alignsOtherwise = alignFlags & (PrintAlign::RightOfRect | PrintAlign::CenterOfRect);
    CUnitValue offset = alignsOtherwise ? CUnitValue() : numberAlign.Resolve(source).Evaluate();
    // A negative offset counts digits, so it must not be converted from a unit of length.
    if (offset.value < 0)
        offset.unit = MeasureUnit::Pixels;
    text.SetNumberAlign(offset, alignChar);

    if (hasFormula)
        text.SetTemplate(formula);
    text.SetFontElement(FindFont(document));
    if (!defaultField.GetExpressionText().isEmpty())
        defaultField.ConfigureObject(object, document);
    if (const CPrintDocDefinition* entry = document.GetLoadedDefinition())
        text.SetEscapesValues(entry->textFormat == CPrintDocDefinition::Xml);
    text.SetRemoveSpaceAfterNull(removeSpaceAfterNull);
    text.SetTrim(trim);
    CCollection::ConfigureObject(object, document);
}

CFontElementPtr CPrintDocumentFile::CEdit::FindFont(CPrintDocumentFile& document) const
{
    if (!fontName.isEmpty())
        return document.FindFont(fontName);
    const CFontIDArray& fonts = document.GetFonts();
    return fontId >= 0 && static_cast<std::size_t>(fontId) < fonts.size() ? fonts[fontId].element : nullptr;
}

void CPrintDocumentFile::CEdit::CreateTextFields(CPrintObject& object, CInstantiateContext&)
{
    auto& text = static_cast<CPrintTextObject&>(object);
    // Only now does the object have all its variables, and they hide others of the same name. A field whose type was
    // known without them keeps what it reads.
    for (int index = 0; index < text.GetFieldCount(); ++index)
        text.GetField(index)->CompileAnew(text);
    if (!hasFormula && text.GetFieldCount() == 1)
        text.SetTemplate("%1");
    if (text.GetFieldCount() == 0 && repeatIfAny == RepeatIfAny::NotGiven && !text.HasExtent(PrintExtent::DoSaveState))
        text.SetExtentFlag(PrintExtent::RepeatIfAny);
    text.SetExtentFlag(PrintExtent::DoSaveState, text.IsDataDependent());
    text.OnAttached();
}
