#pragma once

#include "report/objects/base/CPrintFormatRequest.h"
#include "report/objects/base/CPrintOutput.h"

class CPrintAttempt;
class CPrintItemBlock;
class CPrintObject;
class CPrintObjectState;

// The columns of an item block on one page. Entering a column changes the output's free area and column index.
class CPrintItemBlockColumns
{
public:
    // The columns share the given width, starting at the left edge of the free area.
    CPrintItemBlockColumns(CPrintOutput& output, int count, int width, int gap);
    ~CPrintItemBlockColumns();
    Q_DISABLE_COPY(CPrintItemBlockColumns)

    // Enters the next column; false when the current one is the last.
    bool MoveToNext();
    // What is left below the longest column.
    QRect GetRemainingArea() const;

private:
    void Enter(int column);

    CPrintOutput& m_output;
    const QRect m_pageArea;
    const int m_count;
    const int m_gap;
    const int m_columnWidth;
    int m_lowestTop;
};

// Lays out an item block on one page. It lives for one call of the block's Format.
class CPrintItemBlockLayout
{
public:
    CPrintItemBlockLayout(CPrintItemBlock& block, CPrintFormatRequest& request, CPrintObjectState& state);

    // Returns what CPrintObject::Format returns.
    bool Run();

private:
    // What the children did on this page.
    struct Outcome
    {
        bool tookRoom = false;
        // A child was placed that an earlier page of the block had left behind.
        bool hasCaughtUp = false;
        // A child that is printed only once, but takes no room, lies on the page.
        bool hasNewLabel = false;
        // The page begins behind a break that stands in the block.
        bool followsBreak = false;
        // A child that stands behind that break shows something.
        bool showsBehindBreak = false;
        bool anyPlaced = false;
        // A child was placed that no other page will print.
        bool anyPlacedOnce = false;
        bool wroteText = false;
        // A child reaches below the foot of the page.
        bool overruns = false;
        // The bits of PrintStateFlag that say why the page ends here.
        unsigned stopFlags = 0;
        // The page ends before all children are complete.
        bool isCut = false;
        // A child waits only because a heading of the block takes its room, so that heading stays on this page.
        bool leavesHeading = false;
        QRect remainingArea;
    };

    bool Measure();
    bool IsDue();
    bool HasFrame() const;
    bool Flows() const;

    Outcome FormatChildren(const CPrintAttempt& attempt);
    void FormatChild(CPrintObject& child, CPrintItemBlockColumns& columns, Outcome& outcome);
    // Tells whether a break in the child counts as one of this block.
    bool CountsBreakIn(CPrintObject& child) const;
    bool IsPrinted(const Outcome& outcome) const;
    // True in a repetition when the page shows all of the block, and a break is the only thing left.
    bool EndsWithHeadings() const;
    void Place(const Outcome& outcome, CPrintFormatScope& scope);
    bool DoesNewTextOverrun(const Outcome& outcome) const;
    bool Finish(const Outcome& outcome);
    void LeaveOut(const Outcome& outcome, CPrintAttempt& attempt);
    void AddClosingItem();
    void WaitForNextPage(unsigned stopFlags);

    CPrintItemBlock& m_block;
    CPrintFormatRequest& m_request;
    CPrintOutput& m_output;
    CPrintObjectState& m_state;
    const bool m_isInRepetition;
    // Restores the free area at the end, because it is the parent that moves the area past the block.
    const CPrintAreaScope m_area;
    // The item that paints the block's frame under its children; null without a frame.
    CPrintPageItem* m_background = nullptr;
};
