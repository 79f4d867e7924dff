#pragma once

#include "report/objects/code/CPrintObjectVariables.h"
#include "report/objects/states/CPrintBackupStateID.h"

class CPrintBaseParam;
class CPrintCollection;
class CPrintObject;

// The point that a layout goes back to: the states of an object and all below it, and its
// variables. Page items are the caller's to take back. The object outlives the scope.
class CPrintBackupScope
{
public:
    CPrintBackupScope() = default;
    CPrintBackupScope(CPrintObject& object, bool withAncestors) { Begin(object, withAncestors); }
    ~CPrintBackupScope() { Close(); }
    Q_DISABLE_COPY(CPrintBackupScope)

    // withAncestors: their variables too. Of a repeat, Begin saves every repetition and
    // BeginNoKeep the current one.
    void Begin(CPrintObject& object, bool withAncestors) { Open(object, withAncestors, true); }
    void BeginNoKeep(CPrintObject& object, bool withAncestors) { Open(object, withAncestors, false); }
    bool IsOpen() const { return m_object != nullptr; }
    // As often as needed; nothing when it isn't open.
    void Restore(bool keepCurrent = false);
    void Close();

private:
    void Open(CPrintObject& object, bool withAncestors, bool allRepetitions);

    CPrintObject* m_object = nullptr;
    CPrintVariableSnapshot m_variables;
    CReferencePtr<CPrintBackupStateID> m_id;
};

// The repetition that an object is in, for whoever moves to others and has to come back.
class CPrintStateScope
{
public:
    CPrintStateScope() = default;
    explicit CPrintStateScope(CPrintObject& object) { FindContainer(object); }

    // The nearest collection that has a store, the object itself included.
    void FindContainer(CPrintObject& object);
    // Makes that store the current one again.
    void Notify() const;

private:
    CPrintCollection* m_container = nullptr;
    CPrintBaseParam* m_store = nullptr;
};
