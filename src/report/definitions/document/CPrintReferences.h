#pragma once

#include "expression/nodes/CExpression.h"

#include <QHash>

#include <vector>

class CPrintCollection;
class CPrintDocumentFile;
class CPrintExpressionFieldLink;
class CPrintExpressionLink;
class CPrintObject;
class CPrintTextField;
class CPrintTextObject;

// The names of one loaded definition, and the requests that name what isn't there yet. Owns
// none of the objects and fields.
class CPrintReferences
{
public:
    struct CPrintLinkRequest
    {
        enum class Kind { ConditionSource = 1, JoinField = 2, ExpressionObject = 3, ExpressionField = 4 };

        Kind kind;
        QString name;
        int line;
        // Of the first two kinds; the index is the join field's.
        CPrintObject* object = nullptr;
        int index = -1;
        // Of the other two.
        CExpressionHolder node = {};
    };

    struct CPrintJoinRequest
    {
        QString name;
        int kind;
        CPrintCollection* collection;
        int line;
    };

    void Clear();

    // A later one of the same name takes its place.
    void AddObject(const QString& name, CPrintObject& object) { m_objects.insert(name, &object); }
    void AddField(const QString& name, CPrintTextObject& text, int index) { m_fields.insert(name, {&text, index}); }
    // Null for an unknown name.
    CPrintObject* FindObject(const QString& name) const { return m_objects.value(name); }

    // Made at once when the name is known. An empty name asks for nothing.
    void AddLink(CPrintLinkRequest request);
    void AddObjectLink(CPrintExpressionLink& link, int line);
    void AddFieldLink(CPrintExpressionFieldLink& link, int line);
    void RemovePendingLink(const CExpression& node);
    // For taking back what an expression asked for that isn't used after all.
    std::size_t GetPendingLinkCount() const { return m_links.size(); }
    void DropPendingLinksFrom(std::size_t count);

    // Names with a blank between them.
    void AddPrintIfNonEmpty(CPrintObject& object, const QString& names) { m_printIfNonEmpty.push_back({&object, names}); }
    void AddPrintIfEmpty(CPrintObject& object, const QString& names) { m_printIfEmpty.push_back({&object, names}); }
    void AddPendingJoin(CPrintJoinRequest request) { m_joins.push_back(std::move(request)); }

    // The four passes, when all objects are there. What fails is reported to the document.
    void ResolveLinks(CPrintDocumentFile& document);
    void ResolvePrintIfNonEmpty();
    void ResolvePrintIfEmpty();
    void ResolveJoins(CPrintDocumentFile& document);

private:
    // By its place, since a join field takes the place of its stand-in.
    struct Field
    {
        CPrintTextObject* text;
        int index;
    };
    struct PrintIfRequest
    {
        CPrintObject* object;
        QString names;
    };
    enum class LinkResult { Made, UnknownName, ClosesRing };

    LinkResult ResolveLink(const CPrintLinkRequest& request);
    bool NamesOpenJoin(const CPrintLinkRequest& request) const;
    CPrintTextField* FindField(const QString& name) const;
    void ResolvePrintIf(std::vector<PrintIfRequest>& requests, CPrintObject* (CPrintObject::*store)(int, CPrintObject*));

    QHash<QString, CPrintObject*> m_objects;
    QHash<QString, Field> m_fields;
    std::vector<CPrintLinkRequest> m_links;
    std::vector<PrintIfRequest> m_printIfNonEmpty;
    std::vector<PrintIfRequest> m_printIfEmpty;
    std::vector<CPrintJoinRequest> m_joins;
};
