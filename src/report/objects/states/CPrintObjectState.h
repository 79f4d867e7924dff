#pragma once

#include "expression/nodes/CExpressionAnswers.h"
#include "report/objects/states/CPrintBackupStateID.h"

#include <QRect>

#include <memory>
#include <vector>

class CPrintBaseParam;
class CPrintObjectBaseState;
struct CPrintFormatRequest;
struct CPrintOutput;

// How far the layout of an object has come. The order matters, because IsPlaced and IsDone compare the values.
enum class PrintStatus : int {
    // The object is placed once more after a break.
    Repeated = 0,
    // The object has not been placed yet, or is to be tried again on the next page.
    Unformatted = 1,
    // The object has asked for a page break before itself.
    WaitsForNewPage = 2,
    Formatting = 3,
    // The object is placed, but it repeats or has PrintIf lists, so other objects decide whether it stays.
    Conditional = 4,
    Formatted = 5,
    // A block or repeat has filled as many pages as its MaxPages allows.
    PageLimitReached = 6,
    // A repeat has reached its last repetition.
    AllLaidOut = 7,
    WaitsForBreakAfter = 8,
    // The object has a place, but its condition failed on this page.
    Finished = 9,
    // The object prints nothing more, either because it is complete or because it was left out.
    Skipped = 10,
    // The object is left out because of the objects that it depends on; a relation may still show it.
    Hidden = 11,
};

// What an object leaves undone on a page.
namespace PrintStateFlag {
enum : unsigned {
    // Overflow: the object is wider than the room on the page. OverflowPending: some of its columns are on no page yet.
    Overflow = 0x10000,
    OverflowPending = 0x20000,
    // BreakRequested: the page ends behind this object. MovedToNextPage: the object goes on on the next page.
    BreakRequested = 0x40000,
    MovedToNextPage = 0x80000,
    // The page ends because the definition wants a break there, and not for lack of room.
    BreakWanted = 0x100000,
    All = Overflow | OverflowPending | BreakRequested | MovedToNextPage | BreakWanted,
};
}

// The argument of UpdatePosition: the repetition that becomes the current one. A null store means none.
struct CPrintPositionRecord
{
    CPrintBaseParam* store = nullptr;
    CPrintOutput* context = nullptr;
    // When set, the enclosing repeats move to the repetitions that contain this one.
    bool propagate = false;
    bool firstPass = false;
};

// The backup copies that a state keeps of itself. If several have the same id, the newest is used.
class CPrintStoredStateList
{
public:
    void Push(std::unique_ptr<CPrintObjectBaseState> state, const CPrintBackupStateID& id);
    // Returns null when nothing was saved under the id.
    const CPrintObjectBaseState* Find(const CPrintBackupStateID& id) const;
    void Remove(const CPrintBackupStateID& id);
    void FreeAll();

private:
    struct CPrintObjectStoredState
    {
        std::unique_ptr<CPrintObjectBaseState> state;
        CReferencePtr<const CPrintBackupStateID> id;
    };
    using Entries = std::vector<CPrintObjectStoredState>;

    Entries::const_iterator Locate(const CPrintBackupStateID& id) const;

    Entries m_entries;
};

// A state that layout can go back to. Used by the thread that lays out pages.
class CPrintObjectBaseState
{
public:
    CPrintObjectBaseState() = default;
    virtual ~CPrintObjectBaseState() = default;
    Q_DISABLE_COPY(CPrintObjectBaseState)

    // The other state must be of the same class.
    virtual void CopyFrom(const CPrintObjectBaseState& other) = 0;
    // Returns a new state of the same class.
    virtual std::unique_ptr<CPrintObjectBaseState> CreateEmpty() const = 0;
    virtual void Reset() {}
    virtual void ResetForPage() {}

    virtual void SaveTo(const CPrintBackupStateID& id);
    // Restores the copy that was saved under the id, and keeps that copy. Without one it calls ResetForPage.
    void RestoreFrom(const CPrintBackupStateID& id);
    void DiscardSaved(const CPrintBackupStateID& id) { m_stored.Remove(id); }

private:
    CPrintStoredStateList m_stored;
};

// What came of an object's PrintIf when it was last asked.
struct CPrintAskedCondition
{
    int page = -1;
    bool holds = false;
    CExpressionAnswers answers;
};

// The layout of one occurrence of a print object. It lies in the state store of the root, or
// in that of a repetition.
class CPrintObjectState : public CPrintObjectBaseState
{
public:
    // Leaves store, page, pass and the verdict as they are, and keeps the status Hidden.
    void CopyFrom(const CPrintObjectBaseState& other) override;
    std::unique_ptr<CPrintObjectBaseState> CreateEmpty() const override;
    void Reset() override;
    // Like Reset, but keeps store and page.
    void ResetForPage() override;
    void SaveTo(const CPrintBackupStateID& id) override;
    virtual void SetUnformatted();
    virtual bool IsValid() const { return true; }

    // Resets the members of this class as ResetForPage does, whatever a subclass overrides, and clears pass.
    void Restart();
    // Both set the members store, page and pass.
    void Prepare(CPrintBaseParam* currentStore, const CPrintFormatRequest& request);
    void SetFromPosition(const CPrintPositionRecord& position);

    bool IsPlaced() const { return status >= PrintStatus::Formatting && status <= PrintStatus::WaitsForBreakAfter; }
    bool IsDone() const { return status > PrintStatus::Finished; }
    // True when no page has shown or refused the object yet.
    bool IsWaiting() const { return status == PrintStatus::Unformatted || status == PrintStatus::WaitsForNewPage; }
    // The number of pages from firstPage up to and including upToPage; 0 when either isn't known.
    int GetPagesUsed(int upToPage) const { return firstPage == -1 || upToPage == -1 ? 0 : upToPage - firstPage + 1; }

    PrintStatus status = PrintStatus::Unformatted;
    // The bits of PrintStateFlag.
    unsigned flags = 0;
    // The status before the last CopyFrom, that is, before the layout last went back.
    PrintStatus previousStatus = PrintStatus::Unformatted;
    // The object's rectangle in pixels, counted from the corner of the free area as the object found it.
    QRect rect;
    // True when the object got a place on the page that was laid out last. Only collections set this; for any other
    // object ask IsPlaced.
    bool placed = false;
    CPrintBaseParam* store = nullptr;
    int page = -1;
    int firstPage = -1;
    // The pass that last reached the object: 1 for a first pass, 2 for an ordinary pass, 0 for none yet.
    int pass = 0;
    // The column of the enclosing item block in which the object was placed; -1 before it is placed.
    int column = -1;
    // The verdict is a relation's finding whether the object prints on the page verdictPage, made after the other
    // objects were laid out. Going back keeps the verdict, so that the next attempt follows it.
    int verdictPage = -1;
    bool verdict = false;
    CPrintAskedCondition asked;
};
