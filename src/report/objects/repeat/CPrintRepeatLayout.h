#pragma once

#include "report/objects/base/CPrintFormatRequest.h"
#include "report/objects/base/CPrintOutput.h"
#include "report/objects/repeat/CPrintRepeatSlots.h"
#include "report/output/pages/CPrintPage.h"

#include <optional>

class CPrintBaseParam;
class CPrintObject;
class CPrintObjectState;
class CPrintRepeat;
class CPrintRepeatState;

// Fills what is left of one page with the repetitions of a repeat. It lives for one call of the repeat's Format, and
// restores the free area when it ends.
class CPrintRepeatLayout
{
public:
    // The request's output must have an area.
    CPrintRepeatLayout(CPrintRepeat& repeat, CPrintRepeatState& state, CPrintFormatRequest& request);

    // Returns true when something was placed on the page.
    bool Run();
    // Lays the page out as Run does. If room is left into which the tables can grow, it takes that layout back and runs
    // again with zoom factors.
    static bool FitToPage(CPrintRepeat& repeat, CPrintRepeatState& state, CPrintFormatRequest& request);

private:
    // What one child put on the page.
    enum class Placement {
        Nothing,
        // The child got a place without taking room, and isn't one that comes on every page.
        Shown,
        // The child took room, or wrote running text.
        Formatted,
    };
    // Tells whether a child ends the page, and how: by waiting for the next one, or by making a break.
    enum class Ending { None, Waits, Breaks };

    // What came of one repetition's children on this page.
    struct Outcome
    {
        // The repetition has printed something before, on an earlier page or in an earlier column.
        bool goesOn = false;
        // The highest placement among the children.
        Placement placement = Placement::Nothing;
        bool hasRunningText = false;
        // A child was placed that an earlier page of the repetition had left behind.
        bool hasCaughtUp = false;
        // The repetition goes on with something that takes room.
        bool goesOnWithRoom = false;
        // The repetition goes on with nothing but labels, which take no room. This is their bottom.
        std::optional<int> labelBottom;
        // What follows the labels would lie on them if it began here or higher.
        int lowestCoveringTop = 0;
        // A child that is printed only once, but takes no room, lies on the page.
        bool hasNew = false;
        // A child has to wait for the next page.
        bool hasWaiting = false;
        // The child waits only because a heading of the repetition takes its room, so that heading stays on this page.
        bool leavesHeading = false;
        // A child ended the page on purpose.
        bool hasBreak = false;
        // The children's bits of PrintStateFlag, combined.
        unsigned stateFlags = 0;
        QSize contentSize{0, 0};
    };

    // True when the repeat is to lay out repetitions on this page. If it never will again, it becomes Skipped.
    bool IsDue();
    bool IsWanted() const;
    void Begin();
    // True when the page ended before the repetitions did.
    bool LayOutRepetitions(CPrintRepeatSlots& slotsOfPage);
    Outcome LayOutRepetition(CPrintBaseParam& store);
    bool LeavesOnlyLabels(const Outcome& outcome) const;
    bool HasFilledColumn(const Outcome& outcome) const;
    Outcome LookBehindFullColumn(CPrintBaseParam& store, const QRect& column, const Outcome& soFar);
    Outcome FormatEndedRepetition(CPrintBaseParam& store);
    Outcome FormatChildren(CPrintBaseParam& store);
    void FormatChild(CPrintObject& child, CPrintObjectState& state, Outcome& outcome);
    // Looks in what was added to the page since then for labels on which the next repetition would lie.
    void NoteLabels(CPrintObject& child, CPrintPage::Position since, Outcome& outcome) const;
    Placement PlaceChild(CPrintObject& child, CPrintObjectState& state, bool isFirstOnPage);
    bool IsWantedBreak(CPrintObject& child, const CPrintObjectState& state) const;
    Ending GetEnding(CPrintObject& child, const CPrintObjectState& state, Placement placement, bool wasPageOver) const;
    bool LiesInEarlierColumn(CPrintObject& child, const CPrintObjectState& state) const;
    void PlaceDespiteBreak(CPrintObject& child, CPrintObjectState& state);
    bool IsKept(const Outcome& outcome) const;
    bool MayTakeNewRoom() const;
    void Record(CPrintBaseParam& store, const Outcome& outcome);
    void NameDocument();

    void Finish(bool isInterrupted);
    void LeaveBlank(bool isInterrupted);
    void WaitWithRunningText();
    int GetResumeRepetition() const { return m_isReachedThrough ? m_reached + 1 : m_reached; }
    bool IsPageOver() const;

    CPrintRepeat& m_repeat;
    CPrintRepeatState& m_state;
    CPrintFormatRequest& m_request;
    CPrintOutput& m_output;
    CPrintLayoutArea& m_area;
    const CPrintAreaScope m_entry;
    const CPrintPage::Position m_start;
    CPrintFormatScope m_textScope;
    const bool m_isFirstPass;
    const bool m_fitsToPage;

    // These sum up the repetitions that have been laid out on this page so far.
    bool m_hasPlaced = false;
    bool m_hasRunningText = false;
    bool m_hasBreak = false;
    unsigned m_stateFlags = 0;
    QSize m_contentSize{0, 0};
    QSize m_roomLeft{0, 0};
    // The index of the repetition that was looked at last.
    int m_reached = 0;
    // True when the repetition m_reached is complete, so that the next page begins behind it.
    bool m_isReachedThrough = false;
};
