#include "report/definitions/items/CItemBase.h"

#include "report/definitions/expressions/CPrintDelayedExpression.h"
#include "report/definitions/values/Keywords.h"
#include "report/definitions/values/ValueReaders.h"
#include "report/objects/collections/CPrintCollection.h"

#include <QCoreApplication>

CPrintDocumentFile::CItemBase& CPrintDocumentFile::CItemBase::operator=(const CItemBase& other)
{
    name = other.name;
    linkTo.text = other.linkTo.text;
    debugId = other.debugId;
    printIfNonEmpty = other.printIfNonEmpty;
    printIfEmpty = other.printIfEmpty;
    return *this;
}

void CPrintDocumentFile::CItemBase::SetProperty(int id, const QCString& value, CPrintDocumentFile& document)
{
    switch (id) {
    case PrintProperty::DebugID: debugId = value; break;
    case PrintProperty::LinkTo: linkTo = AtCurrentLine(value, document); break;
    case PrintProperty::LinkToType: ParseKeyword(value.GetWideBuffer(), Keywords::LinkToTypes(), linkToType); break;
    case PrintProperty::Language: language.ParseLanguage(value.GetWideBuffer()); break;
    case PrintProperty::Name: name = value; break;
    case PrintProperty::PrintIfNonEmpty: printIfNonEmpty = value; break;
    case PrintProperty::PrintIfEmpty: printIfEmpty = value; break;
    case PrintProperty::PrintIf: printIf = AtCurrentLine(value, document); break;
    }
}

std::unique_ptr<CPrintObject> CPrintDocumentFile::CItemBase::CreatePrintObject(CInstantiateContext&)
{
    return nullptr;
}

bool CPrintDocumentFile::CItemBase::Instantiate(CInstantiateContext& context)
{
    std::unique_ptr<CPrintObject> object = CreatePrintObject(context);
    if (!object)
        return false;
    Configure(*object, context.document);
    if (!object->HasExtent(PrintExtent::DoSaveState))
        object->SetPrintFlags(object->GetExtentFlags() | PrintExtent::RepeatIfAny);
    context.parent->AddChild(std::move(object));
    return true;
}

void CPrintDocumentFile::CItemBase::Configure(CPrintObject& object, CPrintDocumentFile& document)
{
    document.DeclareVariables(variables, object);
    ConfigureObject(object, document);
}

void CPrintDocumentFile::CItemBase::ConfigureObject(CPrintObject& object, CPrintDocumentFile& document)
{
    CPrintReferences& references = document.GetReferences();
    if (!name.isEmpty()) {
        object.SetObjectName(name);
        references.AddObject(name, object);
    }
    ConfigureDeclarations(object, document);
    ConfigureLink(object, document);
    if (!printIfNonEmpty.isEmpty())
        references.AddPrintIfNonEmpty(object, printIfNonEmpty);
    if (!printIfEmpty.isEmpty())
        references.AddPrintIfEmpty(object, printIfEmpty);
    ConfigureCondition(object, document);
}

void CPrintDocumentFile::CItemBase::ConfigureDeclarations(CPrintObject& object, CPrintDocumentFile& document) const
{
    object.SetKindWord(kindWord);
    object.SetLineNumber(line);
    document.CompileVariables(variables, object);
    // A field without a language of its own must not overwrite the language of its Edit.
    if (language.language != CLanguageLocale().language)
        object.SetLanguage(language);
}

void CPrintDocumentFile::CItemBase::ConfigureLink(CPrintObject& object, CPrintDocumentFile& document) const
{
    if (linkTo.IsEmpty())
        return;
    document.GetReferences().AddLink(
        {CPrintReferences::CPrintLinkRequest::Kind::ConditionSource, linkTo.text, linkTo.line, &object});
    if (linkToType == LinkToType::WholeObject)
        object.SetFlags(object.GetFlags() & ~(PrintAlign::FollowsFinish | PrintAlign::FollowsCompletion));
    else
        object.SetFlags(object.GetFlags() | PrintAlign::FollowsFinish);
}

void CPrintDocumentFile::CItemBase::ConfigureCondition(CPrintObject& object, CPrintDocumentFile& document) const
{
    if (printIf.IsEmpty() || object.GetCondition())
        return;

    CDefinitionSource source(&document, &object, printIf.line, CDefinitionSource::Condition);
    const CExpressionHolder condition = document.CreateExpressionFromText(printIf.text, source);
    if (!condition && (source.flags & CDefinitionSource::NamesUnknownObject)) {
        CDefinitionSource(&document, &object, printIf.line, CDefinitionSource::SyntaxCheck).Compile(printIf.text);
        object.SetCondition(new CPrintDelayedSourceExpression(&document, printIf.text, &object, printIf.line));
    } else if (condition
               && (condition->GetResultType() == ExpressionType::Bool
                   || condition->GetResultType() == ExpressionType::None)) {
        object.SetCondition(condition);
    } else {
        const QString pattern = QCoreApplication::translate("CPrintDocumentFile", "Ongeldig voorwaarde: %s");
        document.ReportError(FillInMessage(pattern, {printIf.text}), printIf.line);
    }
}

CDefinitionSource CPrintDocumentFile::CItemBase::SourceWhileReading(CPrintDocumentFile& document)
{
    return CDefinitionSource(&document);
}

CDefinitionSource CPrintDocumentFile::CItemBase::SourceFor(CPrintObject& object, CPrintDocumentFile& document,
    int valueLine) const
{
    return CDefinitionSource(&document, &object, valueLine < 0 ? line : valueLine);
}
