#pragma once

#include <cstddef>
#include <optional>
#include <vector>

class CPrintObject;
class CPrintObjectState;

// What has come onto the page, or into the cell, that is being laid out. Objects ask it whether
// they gain anything by waiting for the next page.
//
// A heading is an object that takes room and is printed again and again. It is a reason to wait
// only when it will be gone from the next page, and never for two pages in a row.
class CPrintPageContent
{
public:
    enum class Place {
        Page,
        // A cell that is filled in one go. It has no next page: what waits there isn't printed.
        WholeCell,
        // A piece of a row that goes over pages; the second has all the room that it will ever get.
        PieceBelowOthers,
        PieceAtTop,
    };

    // How far the page was filled at some moment. A layout can go back to it.
    struct Position
    {
        bool hasNew = false;
        std::size_t headingCount = 0;
        std::optional<int> overrunLine;
    };

    explicit CPrintPageContent(Place place = Place::Page) : m_place(place) {}

    // --- What the objects tell

    // Something that is printed once lies on the page.
    void SetHasNew(bool hasNew = true) { m_hasNew = hasNew; }
    void AddHeading(CPrintObject& object, CPrintObjectState& state) { m_headings.push_back({&object, &state}); }
    // The running text of the object at that line of the definition reaches below the page.
    void SetOverrunLine(std::optional<int> line) { m_overrunLine = m_overrunLine ? m_overrunLine : line; }

    // --- What they ask. Who gets a yes is expected to wait, or else to put something new on the page.

    bool DoesBreakMakeSense();
    bool HasNextPageMoreRoom();
    bool MayRunningTextWait() { return m_place != Place::WholeCell && HasNextPageMoreRoom(); }

    // Whether the page brings the run nearer to its end.
    bool HasNew() const { return m_hasNew; }
    std::optional<int> GetOverrunLine() const { return m_overrunLine; }
    // An object waits for no other reason than a heading that came after the position. The block or
    // repetition that holds this heading has to stay on the page, or nothing would be gained.
    bool IsWaitCausedAfter(const Position& position) const;

    // --- Going back, and going on

    Position GetPosition() const { return {m_hasNew, m_headings.size(), m_overrunLine}; }
    void TruncateTo(const Position& position);
    // Empties the page for another pass over it.
    void Clear();
    // Empties it for the next page.
    void TurnPage();

private:
    struct Heading
    {
        CPrintObject* object;
        // Of the repetition in which it was placed.
        CPrintObjectState* state;
    };

    template<class IsReason> bool FindReasonToWait(IsReason isReason);

    Place m_place;
    bool m_hasNew = false;
    std::vector<Heading> m_headings;
    std::optional<int> m_overrunLine;
    // The index of the heading that has made an object wait.
    std::optional<std::size_t> m_reasonToWait;
    bool m_hasGrantedBreak = false;
    // The page before held only headings that an object waited for; or it ended for an object's break.
    bool m_followsWait = false;
    bool m_followsBreak = false;
};
