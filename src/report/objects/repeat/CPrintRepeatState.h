#pragma once

#include "expression/nodes/CExpressionBasic.h"
#include "report/objects/collections/CPrintCollectionEnumParam.h"
#include "report/objects/repeat/CPrintDataParam.h"
#include "report/objects/states/CPrintBaseParam.h"

#include <map>
#include <optional>
#include <set>

// The values of the sort keys for one item; none where a key has no value.
using CPrintSortValues = std::vector<std::optional<CExpressionVariant>>;

// Whether an item with the first values has to stand before one with the second. One without
// a value comes first where the key ascends, and last where it descends.
bool IsSortedBefore(const CPrintSortValues& a, const CPrintSortValues& b, const CPrintSortDescriptor& order);

// The layout state of a collection that has repetitions. It owns their stores; copies that are
// kept for going back have none.
class CPrintCollectionState : public CPrintObjectState
{
public:
    static constexpr int NoRepetition = -1;

    void CopyFrom(const CPrintObjectBaseState& other) override;
    std::unique_ptr<CPrintObjectBaseState> CreateEmpty() const override;
    // The repetitions stay; the states in them are reset.
    void Reset() override;
    void ResetForPage() override;
    void SetUnformatted() override;

    int GetCount() const { return static_cast<int>(m_repetitions.size()); }
    CPrintBaseParam* GetAt(int index) const { return m_repetitions[index].store.get(); }
    // Behind all that needn't follow it. The stores' indexes are their places.
    void Insert(std::unique_ptr<CPrintBaseParam> store, CPrintSortValues values, const CPrintSortDescriptor& order);
    // The store lives on as long as this state: others may still point to it.
    void RemoveAt(int index);

    // The state's own copy of an array index that it meets for the first time, else null.
    const CExpressionBasicOrder* AddArrayIndex(const CExpressionBasicOrder& index);
    int GetArrayIndexCount() const { return static_cast<int>(m_arrayIndices.size()); }

    // Whether what the statements of the init loop computed still stands.
    bool HasInitLoopResults() const;
    void SetHasInitLoopResults();

    bool HasPageRepetitions() const { return firstRepetition != NoRepetition; }

    // Of those that have something on the page that was laid out last.
    int firstRepetition = NoRepetition;
    int lastRepetition = NoRepetition;
    // Those before it need no further look.
    int resumeRepetition = 0;
    bool isInitLoopDone = false;

private:
    struct CPrintBaseParamHolder
    {
        std::unique_ptr<CPrintBaseParam> store;
        CPrintSortValues sortValues;
    };

    void Renumber(int from);
    void ForgetPages();
    void ResetRepetitions();

    std::vector<CPrintBaseParamHolder> m_repetitions;
    std::vector<std::unique_ptr<CPrintBaseParam>> m_removed;
    std::set<CExpressionBasicOrder> m_arrayIndices;
    // It has a value while the results stand. As a variable, it loses that exactly when they are undone.
    CReferencePtr<CExpressionBasic> m_initLoopMark;
};

// A backup id within one repetition.
class CPrintBackupStateRepeatID : public CPrintBackupStateID
{
public:
    CPrintBackupStateRepeatID(const CPrintBackupStateID& id, const CPrintBaseParam* repetition) : CPrintBackupStateID(id.GetNumber()), m_repetition(repetition) {}

    bool Equals(const CPrintBackupStateID& other) const override;
    int GetKind() const override;

private:
    const CPrintBaseParam* const m_repetition;
};

// What a repeat keeps of its repetitions under one backup id. A repetition is only saved when
// the repeat moves to it, so that going back costs what a page holds, not what the report does.
struct CPrintRepeatBackup
{
    struct Saved
    {
        CReferencePtr<CPrintBackupStateRepeatID> id;
        int firstPage = -1;
        int lastPage = -1;
    };

    CReferencePtr<const CPrintBackupStateID> id;
    // Else only the one that was current.
    bool allRepetitions = true;
    std::map<CPrintBaseParam*, Saved> saved;
};

class CPrintRepeatState : public CPrintCollectionState
{
public:
    std::unique_ptr<CPrintObjectBaseState> CreateEmpty() const override;

    // The newest is the last.
    std::vector<CPrintRepeatBackup> backups;
};
