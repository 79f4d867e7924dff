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

// The named objects and fields of one loaded definition, and the requests for names that aren't defined yet. It owns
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
        // For ConditionSource and JoinField: the object that asks. For JoinField, index is the field's place in it.
        CPrintObject* object = nullptr;
        int index = -1;
        // For ExpressionObject and ExpressionField: the link node that is to be filled in.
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

    // A later object or field with the same name replaces the earlier one.
    void AddObject(const QString& name, CPrintObject& object) { m_objects.insert(name, &object); }
    void AddField(const QString& name, CPrintTextObject& text, int index) { m_fields.insert(name, {&text, index}); }
    // Null for an unknown name.
    CPrintObject* FindObject(const QString& name) const { return m_objects.value(name); }

    // Makes the link at once if the name is known, and else keeps it for ResolveLinks. An empty name is ignored.
    void AddLink(CPrintLinkRequest request);
    void AddObjectLink(CPrintExpressionLink& link, int line);
    void AddFieldLink(CPrintExpressionFieldLink& link, int line);
    void RemovePendingLink(const CExpression& node);
    // These two let a caller drop the requests of an expression that it doesn't use after all.
    std::size_t GetPendingLinkCount() const { return m_links.size(); }
    void DropPendingLinksFrom(std::size_t count);

    // The names are separated by blanks.
    void AddPrintIfNonEmpty(CPrintObject& object, const QString& names)
    {
        m_printIfNonEmpty.push_back({&object, names});
    }
    void AddPrintIfEmpty(CPrintObject& object, const QString& names) { m_printIfEmpty.push_back({&object, names}); }
    void AddPendingJoin(CPrintJoinRequest request) { m_joins.push_back(std::move(request)); }

    // These four are called when all objects have been made. Links and joins that fail are reported to the document;
    // unknown names in the PrintIf lists are ignored.
    void ResolveLinks(CPrintDocumentFile& document);
    void ResolvePrintIfNonEmpty();
    void ResolvePrintIfEmpty();
    void ResolveJoins(CPrintDocumentFile& document);

private:
    // A field is found by its index, because a linked field later replaces the placeholder that stands there.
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
    void ResolvePrintIf(std::vector<PrintIfRequest>& requests,
        CPrintObject* (CPrintObject::*store)(int, CPrintObject*));

    QHash<QString, CPrintObject*> m_objects;
    QHash<QString, Field> m_fields;
    std::vector<CPrintLinkRequest> m_links;
    std::vector<PrintIfRequest> m_printIfNonEmpty;
    std::vector<PrintIfRequest> m_printIfEmpty;
    std::vector<CPrintJoinRequest> m_joins;
};
