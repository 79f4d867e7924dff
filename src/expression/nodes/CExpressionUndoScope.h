#pragma once

#include "expression/nodes/CExpressionBasic.h"

#include <functional>
#include <unordered_map>
#include <vector>

// Former values of variables, and what functions such as IsFirstEncounter have added to their memories.
class CExpressionChanges
{
public:
    void Note(CExpressionBasic& variable);
    void Note(std::function<void()> takeBack) { m_memories.push_back(std::move(takeBack)); }
    // Takes the notes of later changes over.
    void Append(CExpressionChanges&& later);

    bool HasAssignments() const { return !m_former.empty(); }
    // Gives the variables and the memories their former contents back, and forgets the notes.
    void Undo();

private:
    struct Former
    {
        CReferencePtr<CExpressionBasic> variable;
        CExpressionVariant value;
        CReferencePtr<CExpressionOwner> owner;
    };

    std::unordered_map<const CExpressionBasic*, Former> m_former;
    std::vector<std::function<void()>> m_memories;
};

// Notes what evaluations on its thread change while the scope lives, so that it can be undone. Variables that aren't
// assigned cost nothing.
//
// The scopes of a thread nest, and only the innermost may be used. When one ends, the scope around it takes its notes
// over.
class CExpressionUndoScope
{
public:
    CExpressionUndoScope() : CExpressionUndoScope(nullptr) {}
    // With a keeper, that takes the notes over when the scope ends. It may be undone at any later time.
    explicit CExpressionUndoScope(CExpressionChanges* keeper);
    ~CExpressionUndoScope();
    Q_DISABLE_COPY(CExpressionUndoScope)

    // A variable calls this before it changes, and a function after it has remembered something. Nothing happens
    // outside all scopes.
    static void Note(CExpressionBasic& variable);
    static void Note(std::function<void()> takeBack);

    bool HasAssignments() const { return m_changes.HasAssignments(); }
    // Undoes the changes made so far.
    void Undo();
    // Accepts the changes made so far: this scope's Undo no longer reverts them, but an outer scope's still can.
    void Keep();
    // Accepts the changes made so far for good: no scope reverts them any more.
    void KeepForGood() { m_changes = {}; }

private:
    CExpressionUndoScope* const m_outer;
    CExpressionChanges* const m_keeper;
    CExpressionChanges m_changes;
};
