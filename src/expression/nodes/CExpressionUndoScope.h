#pragma once

#include "expression/nodes/CExpressionBasic.h"

#include <unordered_map>

// Notes the former value of every variable that its thread assigns while the scope lives, so that
// the assignments can be undone. Variables that aren't assigned cost nothing.
//
// The scopes of a thread nest, and only the innermost may be used. When one ends, the scope around
// it takes its notes over.
class CExpressionUndoScope
{
public:
    CExpressionUndoScope();
    ~CExpressionUndoScope();
    Q_DISABLE_COPY(CExpressionUndoScope)

    // A variable calls this before it changes. Nothing happens outside all scopes.
    static void Note(CExpressionBasic& variable);

    bool HasAssignments() const { return !m_former.empty(); }
    // Gives the variables their former values back.
    void Undo();
    // Accepts the assignments made so far: this scope's Undo no longer reverts them, but an outer scope's still can.
    void Keep();

private:
    struct Former
    {
        CReferencePtr<CExpressionBasic> variable;
        CExpressionVariant value;
        CReferencePtr<CExpressionOwner> owner;
    };

    CExpressionUndoScope* const m_outer;
    std::unordered_map<const CExpressionBasic*, Former> m_former;
};
