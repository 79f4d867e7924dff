#pragma once

#include "report/definitions/expressions/CPrintExpressionLink.h"
#include "report/objects/collections/CPrintRelatedObject.h"

class CPrintPageItem;

// The relations that an expression creates for the object in which it stands. The root owns them.

// The relation for an expression that reads a member of another object.
class CPrintRelationObjects : public CPrintRelatedObject
{
public:
    CPrintRelationObjects(int mode, CPrintObject& owner, CReferencePtr<CPrintExpressionLinkBase> link)
        : CPrintRelatedObject(mode), m_owner(owner), m_link(std::move(link))
    {
    }

    // Adds a relation between the two objects to their nearest common ancestor; false while the link is unresolved.
    bool ResolveAfterLoad() override;
    bool Involves(const CPrintObject* object) const override { return object == &m_owner; }
    Kind GetKind() const override { return Kind::ObjectLink; }
    bool Equals(const CPrintRelatedObject& other) const override;
    Ends GetEnds() const override { return {&m_owner, m_link.get()}; }

private:
    CPrintObject& m_owner;
    CReferencePtr<CPrintExpressionLinkBase> m_link;
};

// The relation for an expression that reads Page.Count. No page is ready before the last one is laid out; then the
// object's items on all pages are brought up to date.
class CPrintRelationNumberOfPages : public CPrintRelatedObject
{
public:
    CPrintRelationNumberOfPages(int mode, CPrintObject& owner) : CPrintRelatedObject(mode), m_owner(owner) {}

    void UpdateRequest(CPrintFormatRequest& request) override;
    bool IsReady(CPrintFormatRequest& request, CPrintCollection& collection) override;
    Kind GetKind() const override { return Kind::NumberOfPages; }
    bool Equals(const CPrintRelatedObject& other) const override;
    Ends GetEnds() const override { return {&m_owner, nullptr}; }

private:
    void UpdateItem(CPrintFormatRequest& request, CPrintPageItem& item) const;

    CPrintObject& m_owner;
};
