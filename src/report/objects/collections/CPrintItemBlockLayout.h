#pragma once

#include "report/objects/base/CPrintFormatRequest.h"
#include "report/objects/base/CPrintOutput.h"

class CPrintAttempt;
class CPrintItemBlock;
class CPrintObject;
class CPrintObjectState;

// The columns of an item block on one page. They move the output's free area and column index.
class CPrintItemBlockColumns
{
public:
    // They share the width, from the left edge of the free area.
    CPrintItemBlockColumns(CPrintOutput& output, int count, int width, int gap);
    ~CPrintItemBlockColumns();
    Q_DISABLE_COPY(CPrintItemBlockColumns)

    // False in the last one.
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

// One call of an item block's Format.
class CPrintItemBlockLayout
{
public:
    CPrintItemBlockLayout(CPrintItemBlock& block, CPrintFormatRequest& request, CPrintObjectState& state);

    // Answers as Format.
    bool Run();

private:
    // What the children did on this page.
    struct Outcome
    {
        bool tookRoom = false;
        // The page begins behind a break that one of them made on the page before.
        bool followsBreak = false;
        bool anyPlaced = false;
        // One that is printed here or never.
        bool anyPlacedOnce = false;
        bool wroteText = false;
        // One reaches below the page.
        bool overruns = false;
        // Of PrintStateFlag: why the page ends here.
        unsigned stopFlags = 0;
        // It does, and some aren't through.
        bool isCut = false;
        // One waits only because a heading of the block takes its room, so that heading stays on the page.
        bool leavesHeading = false;
        QRect remainingArea;
    };

    bool Measure();
    bool IsDue();
    bool HasFrame() const;
    bool Flows() const;
    bool StandsInRepeatOrCell() const;
    bool AreChildrenComplete() const;

    Outcome FormatChildren(const CPrintAttempt& attempt);
    void FormatChild(CPrintObject& child, CPrintItemBlockColumns& columns, Outcome& outcome);
    bool IsPrinted(const Outcome& outcome) const;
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
    // The block leaves the free area as it found it; its parent moves on.
    const CPrintAreaScope m_area;
    CPrintPageItem* m_background = nullptr;
};
