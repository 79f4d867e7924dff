#pragma once

#include "report/objects/states/CPrintObjectState.h"

class CPrintDataParam;

// The states of the objects of one store, by their state indexes. It owns them.
class CPrintStateArray
{
public:
    // Null when there is none yet.
    CPrintObjectState* At(int index) const { return index >= 0 && index < GetCount() ? m_states[index].get() : nullptr; }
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

// A state store: the root has one, a repeat one for each repetition. States and page items
// point at it, so it never moves.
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
    // Among the repetitions of its repeat, and in the walk of their data source.
    int index = 0;
    int iteration = 0;
    int firstPage = -1;
    // The last one on which its children had a turn that wasn't taken back.
    int lastPage = -1;

private:
    CPrintBaseParam* m_parent;
    std::unique_ptr<CPrintDataParam> m_dataParam;
};
