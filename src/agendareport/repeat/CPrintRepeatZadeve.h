#pragma once

#include "agendareport/repeat/CPrintDataObjectBase.h"
#include "report/objects/repeat/CPrintRepeat.h"

namespace Zadeve {

// Repeats over the agenda's objects of one kind. A repeat over students or teachers also shows whose agenda is being
// printed, and lets the user cancel.
class CPrintRepeatZadeve : public CPrintRepeat
{
public:
    // The document must outlive the repeat.
    CPrintRepeatZadeve(ItemTp kind, CZadevePrintDocument& document, CPrintObject* parent);

    CPrintFoundData FindData(int kind, const CPrintParentInfo& query) override;
    int GetDataIndex(int) override { return static_cast<int>(m_kind); }
    bool JoinObject(CPrintObject* target, int) override
    {
        return target && m_provider && m_provider->AttachParent(*target);
    }

protected:
    void CollectRepetitions(CPrintOutput* output) override;
    void SetCurrentItem(const CPrintDataParam& item) override;
    void OnRepetitionReached() override;

private:
    bool IsOverPeople() const { return m_kind == ItemTp::Student || m_kind == ItemTp::Teacher; }

    const ItemTp m_kind;
    CZadevePrintDocument& m_document;
    // This is null for a kind that can't be repeated over.
    const std::unique_ptr<CPrintDataObjectBase> m_provider;
    CExpressionTypedRoot* m_self = this;
};

} // namespace Zadeve
