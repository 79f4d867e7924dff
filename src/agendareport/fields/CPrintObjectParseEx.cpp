#include "agendareport/fields/CPrintObjectParseEx.h"

#include "report/definitions/document/CPrintDocumentFile.h"
#include "report/definitions/reader/CDefinitionError.h"
#include "report/objects/base/CPrintObject.h"

#include <QCoreApplication>

namespace Zadeve {

namespace {

QString UnknownWord(const QString& word)
{
    return FillInMessage(QCoreApplication::translate("QObject", "Ongekend woord: %s"), {word});
}

CExpressionHolder ParseFieldOf(const CExpressionHolder& object, const ZnChar** position)
{
    const auto* const parser = dynamic_cast<const CObjectParser*>(object->GetOwner().get());
    return parser ? parser->ParseField(position, object) : nullptr;
}

// A field of a variable. It can be looked up only once the variable holds an object, and has no value until then.
class CDelayedField : public CExpression
{
public:
    // The term is the text "Variable.Field", and fieldsAt is the position of the first field name in it.
    CDelayedField(CExpressionHolder variable, QCString term, int fieldsAt, CPrintDocumentFile& document, int line)
        : m_variable(std::move(variable)), m_term(std::move(term)), m_fieldsAt(fieldsAt), m_document(document),
          m_line(line)
    {
    }

    ExpressionType GetResultType() const override
    {
        return Resolve() ? m_field->GetResultType() : ExpressionType::None;
    }
    bool Evaluate(const CTypedValuePtr& target) override { return Resolve() && m_field->Evaluate(target); }
    CReferencePtr<CExpressionOwner> GetOwner() const override { return Resolve() ? m_field->GetOwner() : nullptr; }

private:
    bool Resolve() const
    {
        if (!m_isSettled && m_variable->GetOwner()) {
            m_isSettled = true;
            const ZnChar* fields = m_term.GetWideBuffer() + m_fieldsAt;
            m_field = ParseFieldOf(m_variable, &fields);
            if (!m_field)
                m_document.ReportError(UnknownWord(m_term.trimmed()), m_line);
        }
        return static_cast<bool>(m_field);
    }

    const CExpressionHolder m_variable;
    const QCString m_term;
    const int m_fieldsAt;
    CPrintDocumentFile& m_document;
    const int m_line;
    mutable CExpressionHolder m_field;
    mutable bool m_isSettled = false;
};

} // namespace

CPrintExpressionObject::CPrintExpressionObject(const CPrintFoundData& current, const CPrintItemParser& parser)
    : m_current(current), m_kind(parser.GetKind())
{
    SetOwner(new CObjectParser(parser));
}

bool CPrintExpressionObject::LookupCurrentAddress(int kind, int number)
{
    const CPrintParentInfo query{number, CPrintParentInfo::CurrentItem | CPrintParentInfo::HasValue};
    m_current.address = m_current.object ? m_current.object->FindData(kind, query).address : nullptr;
    return m_current.address != nullptr;
}

CExpressionHolder CPrintObjectParseEx::ParseIdentifier(const ZnChar** position,
    const CExpressionParseEnvironment* environment)
{
    const ZnChar* at = *position;
    const bool isBracketed = TakeMark(&at, '[');
    Start start{GetEnvironmentObject(environment)};
    const QCString word = ReadPath(&at, start);
    const CPrintItemParser* const parser = FindItemParser(word);
    // "Day" and "Hour" before a parenthesis are built-in functions, and not the agenda's items.
    if (const ZnChar* next = at; !parser || TakeMark(&next, '('))
        return ParseOtherName(position, environment);
    if (!start.unknownName.isEmpty()) {
        AwaitObject(start.unknownName);
        if (!IsOnlyChecking())
            return {};
    }
    if (CExpressionHolder node = ParseItem(&at, *parser, start.object)) {
        if (isBracketed)
            ReadWord(&at);
        *position = at;
        return node;
    }
    AppendError(UnknownWord(word));
    return ParseOtherName(position, environment);
}

QCString CPrintObjectParseEx::ReadPath(const ZnChar** at, Start& start) const
{
    for (;;) {
        const QCString word = ReadWord(at);
        if (word == u"Parent" && start.object) {
            // For an object that is no collection, "Parent" is counted from the collection that holds it.
            if (start.object == GetEnvironmentObject() && !start.object->IsCollection())
                start.object = start.object->GetParent();
            start.object = start.object ? start.object->GetParent() : nullptr;
        } else if (word == u"Object" && TakeMark(at, '(')) {
            const QCString name = ReadWord(at);
            if (!TakeMark(at, ')'))
                return {};
            CPrintObject* const named = GetDocument() ? GetDocument()->FindVariableContext(name) : nullptr;
            start = named ? Start{named} : Start{start.object, name};
        } else if (word != u"Parent" || !(GetFlags() & NeedsNoCurrentObject)) {
            return word;
        }
        TakeMark(at, '.');
    }
}

CExpressionHolder CPrintObjectParseEx::ParseItem(const ZnChar** at, const CPrintItemParser& parser,
    CPrintObject* start) const
{
    const CPrintParentInfo query = GetDocument() ? GetDocument()->GetParentInfo() : CPrintParentInfo();
    const CPrintFoundData current =
        start ? start->FindData(static_cast<int>(parser.GetKind()), query) : CPrintFoundData();
    if (!current && !(GetFlags() & NeedsNoCurrentObject) && GetMode() != CDefinitionSource::SyntaxCheck)
        return {};
    const CExpressionHolder object = new CPrintExpressionObject(current, parser);
    if (TakeMark(at, '.'))
        return parser.ParseField(at, object);
    const ZnChar* next = *at;
    const QCString following = ReadWord(&next);
    return following.isEmpty() || following == u"," || following == u")" ? object : nullptr;
}

CExpressionHolder CPrintObjectParseEx::ParseOtherName(const ZnChar** position,
    const CExpressionParseEnvironment* environment)
{
    const ZnChar* at = *position;
    CExpressionHolder node = CPrintExpressionGridParse::ParseIdentifier(&at, environment);
    if (const ZnChar* member = at; node && TakeMark(&member, '.')) {
        if (node->GetResultType() == ExpressionType::None && GetDocument() && GetDocument()->DefersExpressions()) {
            while (TakeMark(&at, '.'))
                ReadWord(&at);
            node = new CDelayedField(node, QCString(*position, static_cast<int>(at - *position)),
                static_cast<int>(member - *position), *GetDocument(), GetLine());
        } else {
            node = ParseFieldOf(node, &member);
            at = member;
        }
    }
    if (node)
        *position = at;
    return node;
}

} // namespace Zadeve
