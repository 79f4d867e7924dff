#include "report/definitions/document/CPrintReferences.h"

#include "report/definitions/document/CPrintDocumentFile.h"
#include "report/definitions/expressions/CPrintExpressionLink.h"
#include "report/objects/collections/CPrintCollection.h"
#include "report/output/text/CPrintTextObject.h"
#include "report/output/text/TextFields.h"

#include <QCoreApplication>

#include <algorithm>

using Kind = CPrintReferences::CPrintLinkRequest::Kind;

void CPrintReferences::Clear()
{
    *this = {};
}

void CPrintReferences::AddLink(CPrintLinkRequest request)
{
    if (!request.name.isEmpty() && (NamesOpenJoin(request) || ResolveLink(request) != LinkResult::Made))
        m_links.push_back(std::move(request));
}

void CPrintReferences::AddObjectLink(CPrintExpressionLink& link, int line)
{
    AddLink({Kind::ExpressionObject, link.GetName(), line, nullptr, -1, &link});
}

void CPrintReferences::AddFieldLink(CPrintExpressionFieldLink& link, int line)
{
    AddLink({Kind::ExpressionField, link.GetName(), line, nullptr, -1, &link});
}

void CPrintReferences::RemovePendingLink(const CExpression& node)
{
    const auto request =
        std::find_if(m_links.rbegin(), m_links.rend(), [&](const auto& each) { return each.node.get() == &node; });
    if (request != m_links.rend())
        m_links.erase(std::next(request).base());
}

void CPrintReferences::DropPendingLinksFrom(std::size_t count)
{
    m_links.erase(m_links.begin() + static_cast<std::ptrdiff_t>(std::min(count, m_links.size())), m_links.end());
}

CPrintTextField* CPrintReferences::FindField(const QString& name) const
{
    const auto field = m_fields.constFind(name);
    return field == m_fields.constEnd() ? nullptr : field->text->GetField(field->index);
}

// True when the request names a field that is still a placeholder for a link. Such a request has to wait, or it would
// stay connected to the placeholder.
bool CPrintReferences::NamesOpenJoin(const CPrintLinkRequest& request) const
{
    const bool namesField = request.kind == Kind::JoinField || request.kind == Kind::ExpressionField;
    return namesField && dynamic_cast<CPrintTextFieldDummy*>(FindField(request.name));
}

CPrintReferences::LinkResult CPrintReferences::ResolveLink(const CPrintLinkRequest& request)
{
    CPrintObject* object = FindObject(request.name);
    CPrintTextField* field = FindField(request.name);
    if (request.kind == Kind::ConditionSource && object) {
        request.object->SetConditionSource(object);
        return request.object->GetConditionSource() == object ? LinkResult::Made : LinkResult::ClosesRing;
    }
    if (request.kind == Kind::ExpressionObject && object)
        static_cast<CPrintExpressionLink&>(*request.node).SetObject(object);
    else if (request.kind == Kind::JoinField && field)
        static_cast<CPrintTextObject*>(request.object)->SetJoinField(request.index, *field);
    else if (request.kind == Kind::ExpressionField && field)
        static_cast<CPrintExpressionFieldLink&>(*request.node).SetField(field);
    else
        return LinkResult::UnknownName;
    return LinkResult::Made;
}

void CPrintReferences::ResolveLinks(CPrintDocumentFile& document)
{
    for (const CPrintLinkRequest& request : std::exchange(m_links, {})) {
        const LinkResult result = ResolveLink(request);
        if (result == LinkResult::ClosesRing) {
            const QString pattern =
                QCoreApplication::translate("CPrintDocumentFile", "De koppeling met '%s' leidt terug naar dit object.");
            document.ReportError(FillInMessage(pattern, {request.name}), request.line);
        } else if (result == LinkResult::UnknownName) {
            const QString pattern = QCoreApplication::translate("CPrintDocumentFile",
                "Koppeling van verkeerde type objecten onder de naam '%s'.");
            document.ReportError(FillInMessage(pattern, {request.name}), request.line);
        }
    }
}

void CPrintReferences::ResolvePrintIf(std::vector<PrintIfRequest>& requests,
    CPrintObject* (CPrintObject::*store)(int, CPrintObject*))
{
    for (const PrintIfRequest& request : std::exchange(requests, {})) {
        const QStringList names = request.names.split(' ');
        for (int index = 0; index < names.size(); ++index) {
            if (CPrintObject* named = FindObject(names[index]))
                (request.object->*store)(index, named);
        }
    }
}

void CPrintReferences::ResolvePrintIfNonEmpty()
{
    ResolvePrintIf(m_printIfNonEmpty, &CPrintObject::SetPrintIfNonEmptyEntry);
}

void CPrintReferences::ResolvePrintIfEmpty()
{
    ResolvePrintIf(m_printIfEmpty, &CPrintObject::SetPrintIfEmptyEntry);
}

void CPrintReferences::ResolveJoins(CPrintDocumentFile& document)
{
    for (const CPrintJoinRequest& request : std::exchange(m_joins, {})) {
        if (!request.collection->JoinObject(document.FindReferencedObject(request.name, *request.collection),
                request.kind)) {
            const QString pattern =
                QCoreApplication::translate("CPrintDocumentFile", "Join kan niet worden gedefinieerd:\n%s");
            document.ReportError(FillInMessage(pattern, {request.name}), request.line);
        }
    }
}
