#include "report/definitions/expressions/CPrintExpressionParse.h"

#include "base/text/NumberText.h"
#include "base/text/WhiteSpace.h"
#include "expression/nodes/CExpressionArrayCopy.h"
#include "expression/nodes/CExpressionBasicPtr.h"
#include "report/definitions/document/CPrintDocumentFile.h"
#include "report/definitions/expressions/CPrintExpressionGetters.h"
#include "report/definitions/expressions/PrintFunctions.h"
#include "report/definitions/expressions/PrintRelations.h"
#include "report/definitions/plugins/CExpressionImportField.h"
#include "report/output/run/CPrintObjects.h"

#include <QScopedValueRollback>

namespace {

// Limits how deeply names may nest, as in IsFirst(IsFirst()).
constexpr int MaxTermDepth = 100;

template<ExpressionType type> using CRootValue = CPrintExpressionGlobal<CPrintObjects, type>;
template<ExpressionType type> using CObjectMember = CPrintExpressionFooExpr<CPrintObject, type>;

// The node for "Document" or "Collection" without a member; it has no value.
class CPrintObjectsParser : public CExpression
{
};

// Reads "(Name)", where the name may be quoted.
std::optional<QCString> TakeNameInParentheses(const ZnChar** at)
{
    using Parser = CPrintExpressionParse;
    QCString name;
    const bool isRead =
        Parser::TakeMark(at, '(') && Parser::ReadStringLiteral(*at, name, at, true) && Parser::TakeMark(at, ')');
    return isRead ? std::optional(name) : std::nullopt;
}

template<class Variables> CExpressionHolder BindVariable(Variables& variables, const QString& name)
{
    const auto found = variables.find(name);
    return found == variables.end() ? nullptr : new CExpressionBasicPtr(&found->second);
}

} // namespace

CExpressionHolder CPrintExpressionParse::ParseText(const ZnChar** position)
{
    using Source = CDefinitionSource;
    Source withoutContext;
    Source& context = m_context ? *m_context : withoutContext;
    SetFlags((context.flags & Source::WithoutObjects ? NeedsNoCurrentObject : 0)
             | (context.flags & Source::NamesUnknownObject ? HasUnknownName : 0));
    const CExpressionHolder expression = ParseSource(position, context.flags & Source::WholeText);
    if (GetFlags() & HasUnknownName)
        context.flags |= Source::NamesUnknownObject;
    return context.mode == Source::SyntaxCheck ? nullptr : expression;
}

CPrintObject* CPrintExpressionParse::GetEnvironmentObject(const CExpressionParseEnvironment* environment) const
{
    const auto* const scope = dynamic_cast<const CPrintExpressionParseEnvironment*>(environment);
    if (scope && scope->object)
        return scope->object;
    return m_context ? m_context->object : nullptr;
}

CPrintObjects* CPrintExpressionParse::GetRootObject() const
{
    CPrintObject* const object = GetEnvironmentObject();
    return object ? object->GetPrintObjects() : nullptr;
}

bool CPrintExpressionParse::IsOnlyChecking() const
{
    return GetMode() == CDefinitionSource::SyntaxCheck
           || ((GetFlags() & NeedsNoCurrentObject) && !GetEnvironmentObject());
}

QCString CPrintExpressionParse::ReadWord(const ZnChar** position)
{
    QCString word;
    const ZnChar* end = *position;
    if (ReadStringLiteral(*position, word, &end, false))
        *position = end;
    return word;
}

bool CPrintExpressionParse::TakeWord(const ZnChar** position, const ZnChar* word)
{
    const ZnChar* at = *position;
    if (ReadWord(&at) != word)
        return false;
    *position = at;
    return true;
}

void CPrintExpressionParse::ReportError(const QCString& text)
{
    if (GetDocument())
        GetDocument()->ReportError(text, GetLine());
}

CExpressionHolder CPrintExpressionParse::ParseIdentifier(const ZnChar** position,
    const CExpressionParseEnvironment* environment)
{
    using Step = CExpressionHolder (CPrintExpressionParse::*)(const ZnChar**, CPrintObject*);
    static constexpr std::pair<const ZnChar*, Step> keywords[] = {
        {u"Page", &CPrintExpressionParse::ParsePage},
        {u"PageColumn", &CPrintExpressionParse::ParsePageColumn},
        {u"Document", &CPrintExpressionParse::ParseDocument},
        {u"Collection", &CPrintExpressionParse::ParseCollection},
        {u"Object", &CPrintExpressionParse::ParseNamedObject},
        {u"This", &CPrintExpressionParse::ParseThis},
        {u"Field", &CPrintExpressionParse::ParseField},
        {u"&", &CPrintExpressionParse::ParseDocumentVariable},
    };
    CPrintObject* const owner = GetEnvironmentObject(environment);
    const ZnChar* at = *position;
    const QCString word = ReadWord(&at);
    for (const auto& [keyword, step] : keywords) {
        if (word != keyword)
            continue;
        const CExpressionHolder node = (this->*step)(&at, owner);
        if (node)
            *position = at;
        return node;
    }

    CExpressionHolder node = ParsePrintFunction(position, owner);
    if (!node)
        node = ParseObjectVariable(position, owner);
    if (!node && GetDocument() && !(environment && environment->HasObject()))
        node = ParseDocumentName(position);
    return node ? node : CExpressionBasicParse::ParseIdentifier(position, environment);
}

CExpressionHolder CPrintExpressionParse::ParseTerm(const ZnChar** position,
    const CExpressionParseEnvironment* environment)
{
    const QScopedValueRollback deeper(m_termDepth, m_termDepth + 1);
    return m_termDepth <= MaxTermDepth && CountNode() ? ParseIdentifier(position, environment) : nullptr;
}

CExpressionHolder CPrintExpressionParse::ParsePage(const ZnChar** at, CPrintObject* owner)
{
    CPrintObjects* const root = GetRootObject();
    if (!TakeMark(at, '.'))
        return {};
    if (TakeWord(at, u"Number"))
        return new CRootValue<ExpressionType::ULong>(root, &CPrintObjects::GetCurrentPageNumber);
    if (!TakeWord(at, u"Count"))
        return {};
    if (root && !IsOnlyChecking())
        owner->RegisterRelation(root->AddRelation(std::make_unique<CPrintRelationNumberOfPages>(GetMode(), *owner)));
    return new CRootValue<ExpressionType::ULong>(root, &CPrintObjects::ReadPageCount);
}

CExpressionHolder CPrintExpressionParse::ParsePageColumn(const ZnChar** at, CPrintObject*)
{
    if (!TakeMark(at, '.') || !TakeWord(at, u"Number"))
        return {};
    return new CObjectMember<ExpressionType::ULong>(new CPrintExpressionLinkBase(GetEnvironmentObject()),
        &CPrintObject::GetStateColumn);
}

CExpressionHolder CPrintExpressionParse::ParseDocument(const ZnChar** at, CPrintObject*)
{
    // Any word serves as the dot, here and behind Collection.
    if (ReadWord(at).isEmpty())
        return new CPrintObjectsParser;
    return TakeWord(at, u"Date") ? new CRootValue<ExpressionType::Date>(GetRootObject(), &CPrintObjects::GetCreated)
                                 : nullptr;
}

CExpressionHolder CPrintExpressionParse::ParseCollection(const ZnChar** at, CPrintObject*)
{
    if (ReadWord(at).isEmpty())
        return new CPrintObjectsParser;
    if (TakeWord(at, u"Index"))
        return new CRootValue<ExpressionType::ULong>(GetRootObject(), &CPrintObjects::GetChildCursor);
    return TakeWord(at, u"FullIndex")
               ? new CRootValue<ExpressionType::String>(GetRootObject(), &CPrintObjects::GetPathText)
               : nullptr;
}

CExpressionHolder CPrintExpressionParse::ParseNamedObject(const ZnChar** at, CPrintObject*)
{
    CPrintDocumentFile* const document = GetDocument();
    const std::optional<QCString> name = TakeNameInParentheses(at);
    if (!name || !document)
        return {};
    const bool isCondition = GetMode() == CDefinitionSource::Condition || GetMode() == CDefinitionSource::Delayed;
    if (isCondition && GetEnvironmentObject())
        GetEnvironmentObject()->SetConditionReadsOthers();
    const CReferencePtr<CPrintExpressionLink> link = new CPrintExpressionLink(*name);
    link->SetObject(document->FindVariableContext(*name));

    const bool hasMember = TakeMark(at, '.');
    const CExpressionHolder node = hasMember ? ParseObjectMember(at, link) : CExpressionHolder(link);
    if (!node) {
        if (!link->GetObject())
            AwaitObject(*name);
        return ParseNameInObject(at, link->GetObject());
    }
    if (IsOnlyChecking())
        return node;
    if (!link->GetObject())
        document->GetReferences().AddObjectLink(*link, GetLine());
    if (hasMember && GetRootObject())
        GetRootObject()->AddDeferredItem(
            std::make_unique<CPrintRelationObjects>(GetMode(), *GetEnvironmentObject(), link));
    return node;
}

CExpressionHolder CPrintExpressionParse::ParseNameInObject(const ZnChar** at, CPrintObject* object)
{
    if (IsOnlyChecking())
        return ParseTerm(at, nullptr);
    if (!object)
        return {};
    const CPrintExpressionParseEnvironment scope(object, GetDocument());
    return ParseTerm(at, &scope);
}

void CPrintExpressionParse::AwaitObject(const QCString& name)
{
    if (GetMode() == CDefinitionSource::SyntaxCheck) {
        // Only this check reads a condition to its end, and so meets all names that are missing.
        const CReferencePtr<CPrintExpressionLink> link = new CPrintExpressionLink(name);
        GetDocument()->GetReferences().AddObjectLink(*link, GetLine());
    } else if (!IsOnlyChecking()) {
        SetFlags(GetFlags() | HasUnknownName);
    }
}

CExpressionHolder CPrintExpressionParse::ParseThis(const ZnChar** at, CPrintObject*)
{
    const CExpressionHolder link = new CPrintExpressionLinkBase(GetEnvironmentObject());
    return TakeMark(at, '.') ? ParseObjectMember(at, link) : link;
}

CExpressionHolder CPrintExpressionParse::ParseObjectMember(const ZnChar** position, const CExpressionHolder& object)
{
    using Flag = CObjectMember<ExpressionType::Bool>;
    using Number = CObjectMember<ExpressionType::ULong>;
    if (TakeWord(position, u"Empty"))
        return new Flag(object, &CPrintObject::IsEmpty);
    if (TakeWord(position, u"IsPrinted"))
        return new Flag(object, &CPrintObject::IsPrinted);
    if (TakeWord(position, u"IsItsFirstPage"))
        return new Flag(object, [](CPrintObject& asked) { return asked.GetRelativePageNumber() < 2; });
    if (TakeWord(position, u"PageNumber"))
        return new Number(object, &CPrintObject::GetRelativePageNumber);
    if (TakeWord(position, u"ColumnIndex"))
        return new Number(object, &CPrintObject::GetColumnIndex);
    return {};
}

CExpressionHolder CPrintExpressionParse::ParseField(const ZnChar** at, CPrintObject*)
{
    const std::optional<QCString> name = TakeNameInParentheses(at);
    if (!name)
        return {};
    const CReferencePtr<CPrintExpressionFieldLink> link = new CPrintExpressionFieldLink(*name);
    const CExpressionHolder node = TakeMark(at, '.') ? ParseFieldMember(at, link) : CExpressionHolder(link);
    if (node && GetDocument() && !IsOnlyChecking())
        GetDocument()->GetReferences().AddFieldLink(*link, GetLine());
    return node;
}

CExpressionHolder CPrintExpressionParse::ParseFieldMember(const ZnChar** position,
    const CReferencePtr<CPrintExpressionFieldLink>& field)
{
    return TakeWord(position, u"Value") ? new CPrintExpressionField(field) : nullptr;
}

CExpressionHolder CPrintExpressionParse::ParseDocumentVariable(const ZnChar** at, CPrintObject*)
{
    const QCString name = ReadWord(at);
    if (!GetDocument() || !TakeMark(at, ';'))
        return {};
    const CExpressionHolder number = BindVariable(GetDocument()->GetGlobals(), name);
    return number ? number : BindVariable(GetDocument()->GetTextVariables(), name);
}

CExpressionHolder CPrintExpressionParse::ParsePrintFunction(const ZnChar** position, CPrintObject* owner)
{
    const ZnChar* at = *position;
    const CPrintExpressionFooBs::Function function = CPrintExpressionFooBs::Find(ReadWord(&at));
    if (!function || !TakeMark(&at, '('))
        return {};
    CExpressionHolder argument;
    int count = 0;
    if (!TakeMark(&at, ')')) {
        argument = ParseTerm(&at, nullptr);
        if (argument && TakeMark(&at, ','))
            count = WideToLong(ReadWord(&at).GetWideBuffer());
        if (!argument || !TakeMark(&at, ')'))
            return {};
    }
    *position = at;
    return new CPrintExpressionFooBs(function, owner, argument, count);
}

CExpressionHolder CPrintExpressionParse::ParseObjectVariable(const ZnChar** position, CPrintObject* owner)
{
    const ZnChar* at = *position;
    const QCString name = ReadWord(&at);
    const ZnChar* next = at;
    // What stands before a parenthesis is a function, also when a variable has the same name.
    if (TakeMark(&next, '('))
        return {};
    const bool isArray = TakeMark(&next, '[');
    CExpressionHolder variable = owner ? owner->FindVariable(name, isArray) : nullptr;
    // While the text is only checked, the arrays aren't declared yet, so any name is accepted as one.
    if (!variable && isArray && IsOnlyChecking() && !name.isEmpty() && name.at(0).isLetter())
        variable = new CExpressionArrayCopy(new CExpressionMap);
    while (variable && TakeMark(&at, '[')) {
        CExpressionHolder index = ParseExpression(&at);
        if (!index || !TakeMark(&at, ']'))
            return {};
        static_cast<CExpressionArrayCopy&>(*variable).AddIndex(std::move(index));
    }
    if (variable)
        *position = at;
    return variable;
}

CExpressionHolder CPrintExpressionParse::ParseDocumentName(const ZnChar** position)
{
    if (CExpressionHolder node = GetDocument()->ParseIdentifier(position, *m_context))
        return node;
    const ZnChar* at = *position;
    SkipAsciiSpaces(&at);
    CImportedFieldPtr field = GetDocument()->GetLibraries().FindField(&at);
    if (!field)
        return {};
    const CReferencePtr<CExpressionImportField> node = new CExpressionImportField(std::move(field));
    if (node->NeedsKey()) {
        CExpressionHolder key = TakeMark(&at, '[') ? ParseExpression(&at) : nullptr;
        if (!key || !TakeMark(&at, ']'))
            return {};
        node->SetKey(std::move(key));
    }
    *position = at;
    return node;
}
