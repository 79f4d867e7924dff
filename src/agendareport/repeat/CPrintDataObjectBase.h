#pragma once

#include "agendareport/data/PrintedItems.h"

#include <map>
#include <memory>

class CPrintDataParam;
class CPrintObject;
class CPrintRepeat;

namespace Zadeve {

class CZadevePrintDocument;

// The repeat that a provider serves and the document that its data come from. Both outlive the provider.
struct CPrintDataLink
{
    CPrintRepeat& repeat;
    CZadevePrintDocument& document;
};

// A provider: it gives a repeat the agenda's objects of one kind, and holds the current one. It is used by whichever
// thread is laying out or painting.
class CPrintDataObjectBase
{
public:
    // The parent kinds are those of the enclosing repeats from whose current objects this provider can take its own.
    CPrintDataObjectBase(const CPrintDataLink& link, std::initializer_list<ItemTp> parentKinds);
    virtual ~CPrintDataObjectBase() = default;
    Q_DISABLE_COPY(CPrintDataObjectBase)

    virtual ItemTp GetKind() const = 0;
    // Offers the repeat what belongs to the current objects of the linked repeats.
    virtual void RunInitLoop() = 0;
    virtual void SetCurrent(const CPrintDataParam& item) = 0;
    // Returns the address of the pointer to the current object, or null when the provider is of another kind.
    CExpressionTypedRoot** FindCurrent(int kind) { return kind == static_cast<int>(GetKind()) ? &m_current : nullptr; }

    // Links an enclosing repeat. Returns false when the object is not a repeat of one of the parent kinds.
    bool AttachParent(CPrintObject& object);
    // Returns null when no repeat of the kind is linked.
    CPrintObject* GetParentLink(ItemTp kind) const;

protected:
    // Returns the current object of the linked repeat of that kind, or null.
    template<class Item> const Item* FindParentObject() const
    {
        return static_cast<const Item*>(FindParentObject(Item::Kind));
    }
    // Returns the agenda of the linked student, or else of the linked teacher, or null.
    const CPrintedAgenda* FindAgenda() const;

    const CPrintDataLink m_link;
    CExpressionTypedRoot* m_current = nullptr;

private:
    const CExpressionTypedRoot* FindParentObject(ItemTp kind) const;

    std::map<ItemTp, CPrintObject*> m_parents;
};

// Returns null for a kind that can't be repeated over and is only reached through fields of other objects.
std::unique_ptr<CPrintDataObjectBase> CreatePrintDataProvider(ItemTp kind, const CPrintDataLink& link);

} // namespace Zadeve
