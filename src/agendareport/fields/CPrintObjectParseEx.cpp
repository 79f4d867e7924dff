#include "agendareport/fields/CPrintObjectParseEx.h"

#include "report/definitions/document/CPrintDocumentFile.h"
#include "report/definitions/expressions/CPrintDelayedExpression.h"
#include "report/objects/base/CPrintObject.h"

#include <QCoreApplication>

namespace Zadeve {

CPrintExpressionObject::CPrintExpressionObject(const CPrintFoundData& current, const CPrintItemParser& parser) : m_current(current), m_kind(parser.GetKind())
{
    SetOwner(new CObjectParser(parser));
}

bool CPrintExpressionObject::LookupCurrentAddress(int kind, int number)
{
    const CPrintParentInfo query{number, CPrintParentInfo::CurrentItem | CPrintParentInfo::HasValue};
    m_current.address = m_current.object ? m_current.object->FindData(kind, query).address : nullptr;
    return m_current.address != nullptr;
}

CExpressionHolder CPrintObjectParseEx::ParseIdentifier(const ZnChar** position, const CExpressionParseEnvironment* environment)
{
    const ZnChar* at = *position;
    const bool isBracketed = TakeMark(&at, '[');
    Start start{GetEnvironmentObject(environment)};
    const QCString word = ReadPath(&at, start);
    const CPrintItemParser* const parser = FindItemParser(word);
    // Day( and Hour( are functions of the language.
    if (const ZnChar* next = at; !parser || TakeMark(&next, '('))
        return ParseOtherName(position, environment);
    if (start.isUnknown && GetMode() != CDefinitionSource::SyntaxCheck) {
        SetFlags(GetFlags() | HasUnknownName);
        return {};
    }
    if (CExpressionHolder node = ParseItem(&at, *parser, start.object)) {
        if (isBracketed)
            ReadWord(&at);
        *position = at;
        return node;
    }
    AppendError(QCoreApplication::translate("QObject", "Ongekend woord: %s").replace(QLatin1String("%s"), word));
    return ParseOtherName(position, environment);
}

QCString CPrintObjectParseEx::ReadPath(const ZnChar** at, Start& start) const
{
    for (;;) {
        const QCString word = ReadWord(at);
        if (word == u"Parent" && start.object) {
            // An object that holds nothing speaks for the collection in which it stands.
            if (start.object == GetEnvironmentObject() && !start.object->IsCollection())
                start.object = start.object->GetParent();
            start.object = start.object ? start.object->GetParent() : nullptr;
        } else if (word == u"Object" && TakeMark(at, '(')) {
            const QCString name = ReadWord(at);
            if (!TakeMark(at, ')'))
                return {};
            CPrintObject* const named = GetDocument() ? GetDocument()->FindVariableContext(name) : nullptr;
            start = named ? Start{named} : Start{start.object, true};
        } else if (word != u"Parent" || !(GetFlags() & NeedsNoCurrentObject)) {
            return word;
        }
        TakeMark(at, '.');
    }
}

CExpressionHolder CPrintObjectParseEx::ParseItem(const ZnChar** at, const CPrintItemParser& parser, CPrintObject* start) const
{
    const CPrintParentInfo query = GetDocument() ? GetDocument()->GetParentInfo() : CPrintParentInfo();
    const CPrintFoundData current = start ? start->FindData(static_cast<int>(parser.GetKind()), query) : CPrintFoundData();
    if (!current && !(GetFlags() & NeedsNoCurrentObject) && GetMode() != CDefinitionSource::SyntaxCheck)
        return {};
    const CExpressionHolder object = new CPrintExpressionObject(current, parser);
    if (TakeMark(at, '.'))
        return parser.ParseField(at, object);
    const ZnChar* next = *at;
    const QCString following = ReadWord(&next);
    return following.isEmpty() || following == u"," || following == u")" ? object : nullptr;
}

CExpressionHolder CPrintObjectParseEx::ParseOtherName(const ZnChar** position, const CExpressionParseEnvironment* environment)
{
    const ZnChar* at = *position;
    CExpressionHolder node = CPrintExpressionGridParse::ParseIdentifier(&at, environment);
    if (const ZnChar* member = at; node && TakeMark(&member, '.')) {
        CPrintDocumentFile* const document = GetDocument();
        if (node->GetResultType() == ExpressionType::None && document && document->DefersExpressions()) {
            // Which fields a variable has is known once it holds an object.
            while (TakeMark(&at, '.'))
                ReadWord(&at);
            const QString term = QString::fromUtf16(*position, static_cast<int>(at - *position));
            node = new CPrintDelayedExpression(document, term, GetLine(), GetEnvironmentObject(environment));
        } else {
            const auto* const parser = dynamic_cast<const CObjectParser*>(node->GetOwner().get());
            node = parser ? parser->ParseField(&member, node) : nullptr;
            at = member;
        }
    }
    if (node)
        *position = at;
    return node;
}

} // namespace Zadeve
