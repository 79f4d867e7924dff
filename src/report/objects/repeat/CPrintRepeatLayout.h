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
    // What came of one repetition's children on this page.
    struct Outcome
    {
        // One of them took room, or wrote running text.
        bool isFormatted = false;
        bool hasRunningText = false;
        // One got a place without taking room, and isn't just there for the others.
        bool isShown = false;
        // One has to wait for the next page.
        bool hasWaiting = false;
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
    Outcome FormatChildren(CPrintBaseParam& store);
    void FormatChild(CPrintObject& child, CPrintObjectState& state, Outcome& outcome);
    bool LiesInEarlierColumn(CPrintObject& child, const CPrintObjectState& state) const;
    void PlaceDespiteBreak(CPrintObject& child, CPrintObjectState& state);
    bool IsKept(const Outcome& outcome) const;
    void Record(CPrintBaseParam& store, const Outcome& outcome);
    void NameDocument();

    void Finish(bool isInterrupted);
    void LeaveBlank(bool isInterrupted);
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
};
