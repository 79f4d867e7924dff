#pragma once

#include "expression/nodes/CExpressionUndoScope.h"
#include "report/objects/states/CPrintBackupStateID.h"

class CPrintBaseParam;
class CPrintCollection;
class CPrintObject;

// A point to which a layout can go back. It saves the states of an object and of all below it, and records assignments
// to the report's variables; the caller takes back page items. The object must outlive the scope, and scopes must end
// in the reverse order of their creation.
class CPrintBackupScope
{
public:
    explicit CPrintBackupScope(CPrintObject& object);
    ~CPrintBackupScope();
    Q_DISABLE_COPY(CPrintBackupScope)

    // Restore goes back for states and variables, RestoreStates for the states only. Both may be called repeatedly.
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

// Remembers the repetition that an object is in, for code that visits other repetitions and has to come back.
class CPrintStateScope
{
public:
    CPrintStateScope() = default;
    explicit CPrintStateScope(CPrintObject& object) { FindContainer(object); }

    // Remembers the nearest collection that has a state store, starting at the object itself, and that store.
    void FindContainer(CPrintObject& object);
    // Makes the remembered store the current one again. The destructor doesn't do this.
    void Notify() const;

private:
    CPrintCollection* m_container = nullptr;
    CPrintBaseParam* m_store = nullptr;
};
