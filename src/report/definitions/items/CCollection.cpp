#include "report/definitions/items/CCollection.h"

#include "base/text/WhiteSpace.h"
#include "report/definitions/values/ValueReaders.h"
#include "report/objects/code/CPrintCode.h"
#include "report/objects/collections/CPrintGroup.h"

#include <QCoreApplication>
#include <QScopedValueRollback>

namespace {

// The join kind that Join, ColumnJoin and RowJoin use when no kind follows a name.
enum DefaultJoinKind { OfJoin = 0, OfColumnJoin = 1, OfRowJoin = 2 };

} // namespace

CPrintDocumentFile::CCollection::CCollection() : CItem(CollectionType)
{
    options = PrintExtent::AllowHorizontalBreak | PrintExtent::AllowVerticalBreak;
}

CPrintDocumentFile::CCollection& CPrintDocumentFile::CCollection::operator=(const CCollection& other)
{
    CItem::operator=(other);
    children = other.children;
    innerMargins = other.innerMargins;
    return *this;
}

void CPrintDocumentFile::CCollection::SetProperty(int id, const QCString& value, CPrintDocumentFile& document)
{
    switch (id) {
    case PrintProperty::InnerMargin:
        innerMargins.Parse(value.GetWideBuffer(), SourceWhileReading(document));
        innerMarginLine = document.GetCurrentLine();
        break;
    case PrintProperty::Condition: condition = AtCurrentLine(value, document); break;
    case PrintProperty::Join: join = AtCurrentLine(value, document); break;
    case PrintProperty::RowJoin: rowJoin = AtCurrentLine(value, document); break;
    case PrintProperty::ColumnJoin: columnJoin = AtCurrentLine(value, document); break;
    case PrintProperty::AllowSplitCell: ParseFlag(value.GetWideBuffer(), PrintExtent::AllowSplitCell, options); break;
    default: CItem::SetProperty(id, value, document);
    }
}

std::unique_ptr<CPrintObject> CPrintDocumentFile::CCollection::CreatePrintObject(CInstantiateContext& context)
{
    return std::make_unique<CPrintGroup>(context.parent);
}

bool CPrintDocumentFile::CCollection::Instantiate(CInstantiateContext& context)
{
    return InstantiateObject(context) != nullptr;
}

CPrintObject* CPrintDocumentFile::CCollection::InstantiateObject(CInstantiateContext& context)
{
    std::unique_ptr<CPrintObject> created = CreatePrintObject(context);
    if (!created)
        return nullptr;
    CPrintObject& object = context.parent->AddChild(std::move(created));
    Configure(object, context.document);
    InstantiateChildren(object, context);
    CreateTextFields(object, context);
    return &object;
}

void CPrintDocumentFile::CCollection::InstantiateChildren(CPrintObject& object, CInstantiateContext& context)
{
    const QScopedValueRollback<CPrintObject*> owner(context.owner, &object);
    const QScopedValueRollback<CPrintCollection*> collection(context.parent,
        object.IsCollection() ? object.GetCollection() : context.parent);
    context.document.AttachObjects(context, children);
}

void CPrintDocumentFile::CCollection::ConfigureObject(CPrintObject& object, CPrintDocumentFile& document)
{
    if (object.IsCollection()) {
        CPrintCollection& collection = *object.GetCollection();
        collection.SetObjectName(name);
        collection.SetInnerMargin(innerMargins.Resolve(SourceFor(object, document, innerMarginLine)));
        ParseJoins(join, OfJoin, collection, document);
        ParseJoins(rowJoin, OfRowJoin, collection, document);
        ParseJoins(columnJoin, OfColumnJoin, collection, document);
    }
    CItem::ConfigureObject(object, document);
}

// The text lists names, each with an optional kind, as in "Day, Course(Row)".
void CPrintDocumentFile::CCollection::ParseJoins(const CPropertyText& joins, int defaultKind,
    CPrintCollection& collection, CPrintDocumentFile& document) const
{
    if (joins.text == QLatin1String(NoJoin))
        return;

    QString target;
    std::optional<QString> kindText;
    bool isValid = true;
    const auto addJoin = [&] {
        int kind = defaultKind;
        if (kindText)
            document.ReadJoinKind(*kindText, kind);
        if (!collection.JoinObject(document.FindReferencedObject(target, collection), kind))
            document.GetReferences().AddPendingJoin({target, kind, &collection, joins.line});
        target.clear();
        kindText.reset();
    };

    for (const QChar character : QString(joins.text + ',')) {
        if (character == '(') {
            kindText = kindText.value_or(QString());
        } else if (character == ')') {
            if (kindText)
                addJoin();
            else
                isValid = false;
        } else if (character != ',' && !IsWhiteSpace(character.unicode())) {
            (kindText ? *kindText : target) += character;
        } else if (kindText) {
            isValid = false;
        } else if (!target.isEmpty()) {
            addJoin();
        }
    }
    if (!isValid) {
        const QString pattern = QCoreApplication::translate("CPrintDocumentFile", "Ongeldige join definitie: %s");
        document.ReportError(FillInMessage(pattern, {joins.text}), joins.line);
    }
}

std::unique_ptr<CPrintObject> CPrintDocumentFile::CCode::CreatePrintObject(CInstantiateContext& context)
{
    return std::make_unique<CPrintCode>(context.parent);
}

void CPrintDocumentFile::CIf::SetProperty(int id, const QCString& value, CPrintDocumentFile& document)
{
    CCollection::SetProperty(id == PrintProperty::Condition ? PrintProperty::PrintIf : id, value, document);
}

std::unique_ptr<CPrintObject> CPrintDocumentFile::CIf::CreatePrintObject(CInstantiateContext& context)
{
    return std::make_unique<CPrintIf>(context.parent);
}

std::unique_ptr<CPrintObject> CPrintDocumentFile::CElse::CreatePrintObject(CInstantiateContext& context)
{
    return std::make_unique<CPrintElse>(context.parent);
}
