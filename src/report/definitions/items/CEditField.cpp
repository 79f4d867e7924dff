#include "report/definitions/items/CEditField.h"

#include "base/text/NumberText.h"
#include "report/definitions/values/ValueReaders.h"
#include "report/objects/collections/CPrintCollection.h"
#include "report/output/text/CPrintTextObject.h"
#include "report/output/text/TextFields.h"

#include <QCoreApplication>

namespace {

// Makes a field for a value of an item's expression. It keeps a copy of the item, because the next load frees the
// original.
class CPrintTextFieldDocumentCreator : public CPrintTextFieldCreator
{
public:
    CPrintTextFieldDocumentCreator(const CPrintDocumentFile::CEditField& item, CPrintDocumentFile& document)
        : m_item(item), m_document(document)
    {
    }

    CPrintTextFieldHolder Create(const CExpressionHolder& value) override
    {
        CPrintTextFieldHolder field = m_document.CreateTextField(value, m_item.statistic);
        if (field)
            m_item.CreateFormat(*field);
        return field;
    }
    CExpressionHolder Compile(CPrintObject& object) override { return m_item.Compile(object, m_document); }

private:
    const CPrintDocumentFile::CEditField m_item;
    CPrintDocumentFile& m_document;
};

CPrintTextObject* FindTextObject(CPrintObject& object)
{
    CPrintObject* found = &object;
    if (!object.IsObjectType(PrintObjectType::Text) && object.IsCollection()
        && object.GetCollection()->GetChildCount() > 0)
        found = object.GetCollection()->GetChildren().front().get();
    return found->IsObjectType(PrintObjectType::Text) ? static_cast<CPrintTextObject*>(found) : nullptr;
}

bool ConfigureCurrentText(CPrintDocumentFile::CItemBase& field, CInstantiateContext& context)
{
    field.Configure(context.currentText ? *context.currentText : *context.owner, context.document);
    return true;
}

bool SetFormatProperty(int id, const QCString& value, CPrintFormatGeneric& format)
{
    const ZnChar* text = value.GetWideBuffer();
    CPrintNumberFormat& number = format.number;
    switch (id) {
    case PrintProperty::Format: format.SetFormatString(value); break;
    case PrintProperty::FractionFormat: ParseFractionFormat(text, format.fractionMode, format.reducesFractions); break;
    case PrintProperty::ShowLeadingZero:
        number.options.SetBits(CPrintNumberFormat::ShowLeadingZero, ToBoolean(value));
        break;
    case PrintProperty::RemoveTrailingZeros:
        number.options.SetBits(CPrintNumberFormat::RemoveTrailingZeros, ToBoolean(value));
        break;
    case PrintProperty::Grouping: number.options.SetBits(CPrintNumberFormat::Grouping, WideToLong(text) != 0); break;
    case PrintProperty::Digit: number.SetDecimals(WideToLong(text)); break;
    case PrintProperty::DecimalSeparator: number.SetDecimalSeparator(value); break;
    case PrintProperty::ThousandSeparator: number.SetThousandSeparator(value); break;
    case PrintProperty::CurrencySymbol: number.SetCurrencySymbol(value.trimmed()); break;
    case PrintProperty::NegativeOrder: number.SetNegativeOrder(ParseCurrencyOrder(text)); break;
    case PrintProperty::PositiveOrder: number.SetPositiveOrder(ParseCurrencyOrder(text)); break;
    default: return false;
    }
    return true;
}

} // namespace

void CPrintDocumentFile::CEditField::SetProperty(int id, const QCString& value, CPrintDocumentFile& document)
{
    const auto setSource = [&](QCString& part, const QString& text) {
        part = text;
        fieldLine = document.GetCurrentLine();
    };
    switch (id) {
    case PrintProperty::Field: setSource(fieldName, value.trimmed()); break;
    case PrintProperty::Object: setSource(objectName, value.trimmed()); break;
    case PrintProperty::Expression: setSource(expression, value); break;
    case PrintProperty::Statistic: statistic = ParseStatistic(value); break;
    default:
        if (!SetFormatProperty(id, value, format))
            CItemBase::SetProperty(id, value, document);
    }
}

QCString CPrintDocumentFile::CEditField::GetExpressionText() const
{
    if (!expression.isEmpty() || objectName.isEmpty())
        return expression;
    return fieldName.isEmpty() ? objectName : QCString(objectName + '.' + fieldName);
}

bool CPrintDocumentFile::CEditField::Instantiate(CInstantiateContext& context)
{
    return ConfigureCurrentText(*this, context);
}

void CPrintDocumentFile::CEditField::ConfigureObject(CPrintObject& object, CPrintDocumentFile& document)
{
    CPrintTextObject* text = FindTextObject(object);
    if (!text)
        return;
    const int index = AddField(*text, document);
    if (index < 0) {
        const QString pattern = QCoreApplication::translate("CPrintDocumentFile", "Ongekend object '%s'");
        document.ReportError(FillInMessage(pattern, {GetExpressionText()}), fieldLine);
    } else if (!name.isEmpty()) {
        document.GetReferences().AddField(name, *text, index);
    }
    ConfigureDeclarations(*text, document);
}

int CPrintDocumentFile::CEditField::AddField(CPrintTextObject& text, CPrintDocumentFile& document) const
{
    if (GetExpressionText().isEmpty()) {
        if (linkTo.IsEmpty())
            return -1;
        const int index = text.SetField(std::make_unique<CPrintTextFieldDummy>());
        document.GetReferences().AddLink(
            {CPrintReferences::CPrintLinkRequest::Kind::JoinField, linkTo.text, linkTo.line, &text, index});
        return index;
    }

    CPrintTextFieldHolder field = CreateField(text, document, statistic);
    if (!field)
        return -1;
    if (field->WantsCreator())
        field->SetCreator(std::make_unique<CPrintTextFieldDocumentCreator>(*this, document));
    return text.SetField(std::move(field));
}

CPrintTextFieldHolder CPrintDocumentFile::CEditField::CreateField(CPrintObject& text, CPrintDocumentFile& document,
    unsigned statisticFlags) const
{
    const std::size_t pendingLinks = document.GetReferences().GetPendingLinkCount();
    CPrintTextFieldHolder field = document.CreateTextField(Compile(text, document), statisticFlags);
    if (field)
        CreateFormat(*field);
    else
        document.GetReferences().DropPendingLinksFrom(pendingLinks);
    return field;
}

CExpressionHolder CPrintDocumentFile::CEditField::Compile(CPrintObject& object, CPrintDocumentFile& document) const
{
    return SourceFor(object, document, fieldLine).Compile(GetExpressionText());
}

void CPrintDocumentFile::CEditField::CreateFormat(CPrintTextField& field) const
{
    field.SetFormat(format.CreateForType(field.GetType()));
}

void CPrintDocumentFile::CEditFieldAsk::SetProperty(int id, const QCString& value, CPrintDocumentFile& document)
{
    switch (id) {
    case PrintProperty::Title: title = value; break;
    case PrintProperty::Default:
        defaultAnswer = value;
        document.SetAskDefault(value);
        break;
    default: CItemBase::SetProperty(id, value, document);
    }
}

bool CPrintDocumentFile::CEditFieldAsk::Instantiate(CInstantiateContext& context)
{
    return ConfigureCurrentText(*this, context);
}

void CPrintDocumentFile::CEditFieldAsk::ConfigureObject(CPrintObject& object, CPrintDocumentFile& document)
{
    if (CPrintTextObject* text = FindTextObject(object)) {
        text->SetField(std::make_unique<CPrintTextFieldAsk>(title, defaultAnswer.value_or(document.GetAskDefault())));
        CItemBase::ConfigureObject(object, document);
    }
}
