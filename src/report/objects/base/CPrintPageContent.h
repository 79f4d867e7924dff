#pragma once

#include <cstddef>
#include <optional>
#include <vector>

class CPrintBaseParam;
class CPrintObject;
class CPrintObjectState;

// Records what has been placed on the page, or in the cell, that is being laid out. Objects ask it whether they gain
// anything by waiting for the next page.
//
// A heading is an object that takes room and is printed on page after page. A heading is a reason to wait only when it
// will be gone from the next page, and never on two pages in a row.
class CPrintPageContent
{
public:
    enum class Place {
        Page,
        // A cell that is filled in one go. It has no next page, so an object that waits there isn't printed.
        WholeCell,
        // The pieces of a table row that goes over pages. A piece at the top has all the room that it will ever get.
        PieceBelowOthers,
        PieceAtTop,
    };

    // How far the page was filled at some moment. TruncateTo goes back to it, but leaves isWanted to its caller: a
    // PageBreak that is only removed from the page has asked for it all the same.
    struct Position
    {
        bool hasNew = false;
        bool hasFirst = false;
        bool isWanted = false;
        std::size_t headingCount = 0;
        std::optional<int> overrunLine;
    };

    explicit CPrintPageContent(Place place = Place::Page) : m_place(place) {}

    // --- What the objects tell

    // Notes that the page holds something that is printed only once.
    void SetHasNew(bool hasNew = true) { m_hasNew = hasNew; }
    void AddHeading(CPrintObject& object, CPrintObjectState& state) { m_headings.push_back({&object, &state}); }
    // Notes that an object which may ask for a page of its own lies on a page for the first time.
    void SetHasFirst() { m_hasFirst = true; }
    // Notes that a PageBreak has asked for this page.
    void SetIsWanted(bool isWanted = true) { m_isWanted = isWanted; }
    // Notes the definition line of an object whose running text runs off the page. The first such line is kept.
    void SetOverrunLine(std::optional<int> line) { m_overrunLine = m_overrunLine ? m_overrunLine : line; }

    // --- What the objects ask. An object that is told yes must either wait or put something new on the page.

    bool DoesBreakMakeSense();
    bool HasNextPageMoreRoom();
    bool MayRunningTextWait() { return m_place != Place::WholeCell && HasNextPageMoreRoom(); }

    // True when the page holds something that is printed only once, and so brings the report nearer to its end.
    bool HasNew() const { return m_hasNew; }
    bool IsWanted() const { return m_isWanted; }
    // True when the page holds only what was there before, and nothing has asked for it.
    bool IsNeedless() const { return !m_hasNew && !m_hasFirst && !m_isWanted; }
    // True when the page holds a heading of the repetition with that state store.
    bool HasHeadingOf(const CPrintBaseParam* repetition) const;
    std::optional<int> GetOverrunLine() const { return m_overrunLine; }
    // True when an object waits only because of a heading that was added after the position. The block or repetition
    // that holds this heading has to stay on the page, or nothing would be gained.
    bool IsWaitCausedAfter(const Position& position) const;

    // --- Going back, and going on

    Position GetPosition() const { return {m_hasNew, m_hasFirst, m_isWanted, m_headings.size(), m_overrunLine}; }
    void TruncateTo(const Position& position);
    // Empties the record for another pass over the same page.
    void Clear();
    // Empties the record for the next page, remembering why this page ended.
    void TurnPage();

private:
    struct Heading
    {
        CPrintObject* object;
        // The heading's state in the repetition in which it was placed.
        CPrintObjectState* state;
    };

    template<class IsReason> bool FindReasonToWait(IsReason isReason);

    Place m_place;
    bool m_hasNew = false;
    bool m_hasFirst = false;
    bool m_isWanted = false;
    std::vector<Heading> m_headings;
    std::optional<int> m_overrunLine;
    // The index of the heading that has made an object wait.
    std::optional<std::size_t> m_reasonToWait;
    bool m_hasGrantedBreak = false;
    // m_followsWait: the previous page held only headings, and an object waited because of them. m_followsBreak: the
    // previous page ended because an object asked for a break.
    bool m_followsWait = false;
    bool m_followsBreak = false;
};
