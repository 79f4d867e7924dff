#pragma once

#include "agendareport/data/PrintedItems.h"

#include <map>
#include <memory>

class CPrintDataParam;
class CPrintObject;
class CPrintRepeat;

namespace Zadeve {

class CZadevePrintDocument;

// Whom a provider serves, and where its data come from. Both outlive it.
struct CPrintDataLink
{
    CPrintRepeat& repeat;
    CZadevePrintDocument& document;
};

// Gives a repeat the agenda's objects of one kind, and holds the one that it is at. Used by the
// thread that lays out or paints.
class CPrintDataObjectBase
{
public:
    // The kinds of the repeats that it takes its own objects from.
    CPrintDataObjectBase(const CPrintDataLink& link, std::initializer_list<ItemTp> parentKinds);
    virtual ~CPrintDataObjectBase() = default;
    Q_DISABLE_COPY(CPrintDataObjectBase)

    virtual ItemTp GetKind() const = 0;
    // Offers the repeat what belongs to the current objects of the linked repeats.
    virtual void RunInitLoop() = 0;
    virtual void SetCurrent(const CPrintDataParam& item) = 0;
    // The variable that names the current object; null for another kind.
    CExpressionTypedRoot** FindCurrent(int kind) { return kind == static_cast<int>(GetKind()) ? &m_current : nullptr; }

    // Links a repeat around this one. False for anything that it can't take objects from.
    bool AttachParent(CPrintObject& object);
    // Null when none is linked.
    CPrintObject* GetParentLink(ItemTp kind) const;

protected:
    // The object that the linked repeat is at; null without one.
    template<class Item> const Item* FindParentObject() const { return static_cast<const Item*>(FindParentObject(Item::Kind)); }
    // Of the linked student, else of the linked teacher; null without either.
    const CPrintedAgenda* FindAgenda() const;

    const CPrintDataLink m_link;
    CExpressionTypedRoot* m_current = nullptr;

private:
    const CExpressionTypedRoot* FindParentObject(ItemTp kind) const;

    std::map<ItemTp, CPrintObject*> m_parents;
};

// Null for a kind that is only reached through other objects.
std::unique_ptr<CPrintDataObjectBase> CreatePrintDataProvider(ItemTp kind, const CPrintDataLink& link);

} // namespace Zadeve
