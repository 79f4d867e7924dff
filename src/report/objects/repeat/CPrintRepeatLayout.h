#pragma once

#include "report/objects/base/CPrintFormatRequest.h"
#include "report/objects/base/CPrintOutput.h"
#include "report/objects/repeat/CPrintRepeatSlots.h"

class CPrintBaseParam;
class CPrintObject;
class CPrintObjectState;
class CPrintRepeat;
class CPrintRepeatState;

// Fills what is left of one page with the repetitions of a repeat. It lives for that one call,
// and gives the free area back as it found it.
class CPrintRepeatLayout
{
public:
    // The request's output has an area.
    CPrintRepeatLayout(CPrintRepeat& repeat, CPrintRepeatState& state, CPrintFormatRequest& request);

    // True when something came onto the page.
    bool Run();
    // Runs, and when its tables can grow into the room that is left, takes that back and runs zoomed.
    static bool FitToPage(CPrintRepeat& repeat, CPrintRepeatState& state, CPrintFormatRequest& request);

private:
    // What one child put on the page.
    enum class Placement {
        Nothing,
        // It got a place without taking room, and isn't just there for the others.
        Shown,
        // It took room, or wrote running text.
        Formatted,
    };
    // Whether one child ends the page.
    enum class Ending { None, Waits, Breaks };

    // What came of one repetition's children on this page.
    struct Outcome
    {
        // The most that one of them put there.
        Placement placement = Placement::Nothing;
        bool hasRunningText = false;
        // One that is printed once lies on the page.
        bool hasNew = false;
        // One has to wait for the next page.
        bool hasWaiting = false;
        // It waits only because a heading of the repetition takes its room, so that heading stays here.
        bool leavesHeading = false;
        // One ended the page on purpose.
        bool hasBreak = false;
        // Of PrintStateFlag.
        unsigned stateFlags = 0;
        QSize contentSize{0, 0};
    };

    bool IsDue();
    bool IsWanted() const;
    void Begin();
    // True when the page ended before the repetitions did.
    bool LayOutRepetitions(CPrintRepeatSlots& slotsOfPage);
    Outcome LayOutRepetition(CPrintBaseParam& store);
    bool HasFilledColumn(const Outcome& outcome) const;
    Outcome LookBehindFullColumn(CPrintBaseParam& store, const QRect& column, const Outcome& soFar);
    Outcome FormatEndedRepetition(CPrintBaseParam& store);
    Outcome FormatChildren(CPrintBaseParam& store);
    void FormatChild(CPrintObject& child, CPrintObjectState& state, Outcome& outcome);
    Placement PlaceChild(CPrintObject& child, CPrintObjectState& state, bool isFirstOnPage);
    Ending GetEnding(CPrintObject& child, const CPrintObjectState& state, Placement placement, bool wasPageOver) const;
    bool LiesInEarlierColumn(CPrintObject& child, const CPrintObjectState& state) const;
    void PlaceDespiteBreak(CPrintObject& child, CPrintObjectState& state);
    bool IsKept(const Outcome& outcome) const;
    bool AreChildrenComplete() const;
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
    CPrintFormatScope m_textScope;
    const bool m_isFirstPass;
    const bool m_fitsToPage;

    // Of all repetitions so far.
    bool m_hasPlaced = false;
    bool m_hasRunningText = false;
    bool m_hasBreak = false;
    unsigned m_stateFlags = 0;
    QSize m_contentSize{0, 0};
    QSize m_roomLeft{0, 0};
    // The repetition that was looked at last.
    int m_reached = 0;
    // It needs no look on the next page.
    bool m_isReachedThrough = false;
};
