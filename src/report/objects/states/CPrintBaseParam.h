#pragma once

#include "report/objects/states/CPrintObjectState.h"

class CPrintDataParam;

// Owns the states of one state store, indexed by the objects' state indexes.
class CPrintStateArray
{
public:
    // Returns null when the object has no state yet.
    CPrintObjectState* At(int index) const
    {
        return index >= 0 && index < GetCount() ? m_states[index].get() : nullptr;
    }
    void SetAt(int index, std::unique_ptr<CPrintObjectState> state);
    int GetCount() const { return static_cast<int>(m_states.size()); }
    void ResetAll();

private:
    std::vector<std::unique_ptr<CPrintObjectState>> m_states;
};

// Hands out the state indexes of the root or of a repeat.
class CPrintStateCounter
{
public:
    int Next() { return m_next++; }

private:
    int m_next = 0;
};

// A state store, which holds one state for each object. The root has one store, and a repeat has one for each
// repetition. States and page items point to it, so it never moves.
class CPrintBaseParam
{
public:
    explicit CPrintBaseParam(CPrintBaseParam* parentStore = nullptr);
    CPrintBaseParam(CPrintBaseParam* parentStore, std::unique_ptr<CPrintDataParam> item);
    virtual ~CPrintBaseParam();
    Q_DISABLE_COPY(CPrintBaseParam)

    CPrintBaseParam* GetParent() const { return m_parent; }
    int GetDepth() const { return m_parent ? m_parent->GetDepth() + 1 : 0; }
    // The item that the repetition stands for; null for the root.
    CPrintDataParam* GetDataParam() const { return m_dataParam.get(); }

    CPrintStateArray states;
    // index is the position among the repeat's repetitions, after filtering and sorting; iteration is the position at
    // which the data source offered the item.
    int index = 0;
    int iteration = 0;
    int firstPage = -1;
    // The last page on which the repetition was laid out without being taken back; -1 before the first.
    int lastPage = -1;

private:
    CPrintBaseParam* m_parent;
    std::unique_ptr<CPrintDataParam> m_dataParam;
};
