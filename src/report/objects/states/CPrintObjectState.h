#pragma once

#include "report/objects/states/CPrintBackupStateID.h"

#include <QRect>

#include <memory>
#include <vector>

class CPrintBaseParam;
class CPrintObjectBaseState;
struct CPrintFormatRequest;
struct CPrintOutput;

// How far an object has come. The values are ordered.
enum class PrintStatus : int {
    // Placed once more after a break.
    Repeated = 0,
    // Also: to be tried again on the next page.
    Unformatted = 1,
    WaitsForNewPage = 2,
    Formatting = 3,
    // Formatted; other objects decide whether it stays.
    Conditional = 4,
    Formatted = 5,
    PageLimitReached = 6,
    // Every repetition was laid out.
    AllLaidOut = 7,
    WaitsForBreakAfter = 8,
    // Has a place and nothing to print.
    Finished = 9,
    // Not printed, or not any more.
    Skipped = 10,
    // Was placed; then its condition turned false.
    Hidden = 11,
};

// What an object leaves undone on a page.
namespace PrintStateFlag {
enum : unsigned {
    // More follows to the right; with the second, a break there is pending.
    Overflow = 0x10000,
    OverflowPending = 0x20000,
    // More follows below; with the second, the object went to the next page.
    BreakRequested = 0x40000,
    MovedToNextPage = 0x80000,
    All = Overflow | OverflowPending | BreakRequested | MovedToNextPage,
};
}

// Makes one repetition of a repeat the current one; without a store, none.
struct CPrintPositionRecord
{
    CPrintBaseParam* store = nullptr;
    CPrintOutput* context = nullptr;
    // The enclosing repeats move along.
    bool propagate = false;
    bool firstPass = false;
};

// The copies that a state keeps of itself. The newest under an id counts.
class CPrintStoredStateList
{
public:
    void Push(std::unique_ptr<CPrintObjectBaseState> state, const CPrintBackupStateID& id);
    // Null when there is none.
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

    // The other is of the same class.
    virtual void CopyFrom(const CPrintObjectBaseState& other) = 0;
    // A new state of the same class.
    virtual std::unique_ptr<CPrintObjectBaseState> CreateEmpty() const = 0;
    virtual void Reset() {}
    virtual void ResetForPage() {}

    virtual void SaveTo(const CPrintBackupStateID& id);
    // The copy stays. Without one the state is reset for the page.
    void RestoreFrom(const CPrintBackupStateID& id);
    void DiscardSaved(const CPrintBackupStateID& id) { m_stored.Remove(id); }

private:
    CPrintStoredStateList m_stored;
};

// The layout of one occurrence of a print object. It lies in the state store of the root, or
// in that of a repetition.
class CPrintObjectState : public CPrintObjectBaseState
{
public:
    // Not store, page and pass. What is Hidden stays so.
    void CopyFrom(const CPrintObjectBaseState& other) override;
    std::unique_ptr<CPrintObjectBaseState> CreateEmpty() const override;
    void Reset() override;
    // Keeps store and page.
    void ResetForPage() override;
    void SaveTo(const CPrintBackupStateID& id) override;
    virtual void SetUnformatted();
    virtual bool IsValid() const { return true; }

    // What ResetForPage does in this class, and no pass.
    void Restart();
    // Both note store, page and pass.
    void Prepare(CPrintBaseParam* currentStore, const CPrintFormatRequest& request);
    void SetFromPosition(const CPrintPositionRecord& position);

    bool IsPlaced() const { return status >= PrintStatus::Formatting && status <= PrintStatus::WaitsForBreakAfter; }
    bool IsDone() const { return status > PrintStatus::Finished; }
    // From the first page up to a page; 0 when either isn't known.
    int GetPagesUsed(int upToPage) const { return firstPage == -1 || upToPage == -1 ? 0 : upToPage - firstPage + 1; }

    PrintStatus status = PrintStatus::Unformatted;
    // Of PrintStateFlag.
    unsigned flags = 0;
    // Before the last CopyFrom.
    PrintStatus previousStatus = PrintStatus::Unformatted;
    // In pixels, from the corner of the free area as the object found it.
    QRect rect;
    bool placed = false;
    CPrintBaseParam* store = nullptr;
    int page = -1;
    int firstPage = -1;
    // 1 for a first pass, 2 for any other, 0 before both.
    int pass = 0;
    // In an item block with columns.
    int column = -1;
    // Whether the object is printed on one page, as it turned out once the others were there.
    // Going back keeps it: it is what the next attempt has learnt.
    int verdictPage = -1;
    bool verdict = false;
};
