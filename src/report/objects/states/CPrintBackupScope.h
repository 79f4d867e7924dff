#pragma once

#include "expression/nodes/CExpressionUndoScope.h"
#include "report/objects/states/CPrintBackupStateID.h"

class CPrintBaseParam;
class CPrintCollection;
class CPrintObject;

// The point that a layout goes back to: the states of an object and all below it, and the report's
// variables. Page items are the caller's to take back. The object outlives the scope, and scopes
// end in the reverse order of their making.
class CPrintBackupScope
{
public:
    explicit CPrintBackupScope(CPrintObject& object);
    ~CPrintBackupScope();
    Q_DISABLE_COPY(CPrintBackupScope)

    // Both may be called as often as needed.
    void Restore(bool keepCurrent = false);
    void RestoreStates(bool keepCurrent = false);

    bool HasAssignments() const { return m_variables.HasAssignments(); }
    // From now on Restore goes back to the values that the variables have at this moment.
    void KeepAssignments() { m_variables.Keep(); }

private:
    CPrintObject& m_object;
    CExpressionUndoScope m_variables;
    const CReferencePtr<CPrintBackupStateID> m_id;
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
