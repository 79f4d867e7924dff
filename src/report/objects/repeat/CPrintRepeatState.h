#pragma once

#include "expression/nodes/CExpressionBasic.h"
#include "report/objects/collections/CPrintCollectionEnumParam.h"
#include "report/objects/repeat/CPrintDataParam.h"
#include "report/objects/states/CPrintBaseParam.h"

#include <map>
#include <optional>
#include <set>

// The values of the sort keys for one item. An entry is empty where its key has no value.
using CPrintSortValues = std::vector<std::optional<CExpressionVariant>>;

// True when an item with the values a has to stand before an item with the values b. A missing value comes first where
// the key ascends, and last where it descends.
bool IsSortedBefore(const CPrintSortValues& a, const CPrintSortValues& b, const CPrintSortDescriptor& order);

// The layout state of a collection that has repetitions. It owns their state stores; the backup copies of this state
// don't hold any.
class CPrintCollectionState : public CPrintObjectState
{
public:
    static constexpr int NoRepetition = -1;

    void CopyFrom(const CPrintObjectBaseState& other) override;
    std::unique_ptr<CPrintObjectBaseState> CreateEmpty() const override;
    // Keeps the repetitions, and resets the states in them.
    void Reset() override;
    void ResetForPage() override;
    void SetUnformatted() override;

    int GetCount() const { return static_cast<int>(m_repetitions.size()); }
    CPrintBaseParam* GetAt(int index) const { return m_repetitions[index].store.get(); }
    // Inserts the repetition at its place in the order, behind any with equal keys, and renumbers the stores.
    void Insert(std::unique_ptr<CPrintBaseParam> store, CPrintSortValues values, const CPrintSortDescriptor& order);
    // The removed store lives as long as this state, because states and page items may still point to it.
    void RemoveAt(int index);

    // Remembers an array index and returns the state's own copy of it; null when the index was known already.
    const CExpressionBasicOrder* AddArrayIndex(const CExpressionBasicOrder& index);
    int GetArrayIndexCount() const { return static_cast<int>(m_arrayIndices.size()); }

    // True while the assignments of the init loop's statements stand; false once the layout has undone them.
    bool HasInitLoopResults() const;
    void SetHasInitLoopResults();

    bool HasPageRepetitions() const { return firstRepetition != NoRepetition; }

    // The indexes of the first and the last repetition that have something on the page that was laid out last.
    int firstRepetition = NoRepetition;
    int lastRepetition = NoRepetition;
    // The index of the repetition with which the next page begins; those before it are complete.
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
    // This is an expression variable, so it loses its value exactly when the init loop's assignments are undone.
    CReferencePtr<CExpressionBasic> m_initLoopMark;
};

// The key under which the states of one repetition are saved.
class CPrintBackupStateRepeatID : public CPrintBackupStateID
{
public:
    CPrintBackupStateRepeatID(const CPrintBackupStateID& id, const CPrintBaseParam* repetition)
        : CPrintBackupStateID(id.GetNumber()), m_repetition(repetition)
    {
    }

    bool Equals(const CPrintBackupStateID& other) const override;
    int GetKind() const override;

private:
    const CPrintBaseParam* const m_repetition;
};

// What a repeat has saved of its repetitions under one backup id. A repetition is only saved when the repeat moves to
// it, so that the cost of going back depends on the size of the page and not of the report.
struct CPrintRepeatBackup
{
    struct Saved
    {
        CReferencePtr<CPrintBackupStateRepeatID> id;
        int firstPage = -1;
        int lastPage = -1;
    };

    CReferencePtr<const CPrintBackupStateID> id;
    // When false, only the repetition that was current at the time of the backup is saved.
    bool allRepetitions = true;
    std::map<CPrintBaseParam*, Saved> saved;
};

class CPrintRepeatState : public CPrintCollectionState
{
public:
    std::unique_ptr<CPrintObjectBaseState> CreateEmpty() const override;

    // The backups that are open, the newest last.
    std::vector<CPrintRepeatBackup> backups;
};
