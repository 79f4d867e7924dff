#include "report/objects/base/CPrintPageContent.h"

#include "report/objects/base/CPrintObject.h"

#include <algorithm>

template<class IsReason> bool CPrintPageContent::FindReasonToWait(IsReason isReason)
{
    if (m_place != Place::Page || m_followsWait)
        return false;
    for (std::size_t index = 0; index < m_headings.size(); ++index) {
        // A heading whose repetition has ended has another state by now, so it is passed over.
        const Heading& heading = m_headings[index];
        if (heading.object->GetState(false) == heading.state && isReason(*heading.object)) {
            m_reasonToWait = index;
            return true;
        }
    }
    return false;
}

bool CPrintPageContent::DoesBreakMakeSense()
{
    // A repetition that begins with a break goes to the next page as a whole, with its headings.
    const auto isReason = [](CPrintObject& heading) { return heading.IsGoneFromNextPage(RepetitionStart::NextPage); };
    const bool makesSense = m_place == Place::Page && (m_hasNew || (!m_followsBreak && FindReasonToWait(isReason)));
    m_hasGrantedBreak |= makesSense;
    return makesSense;
}

bool CPrintPageContent::HasNextPageMoreRoom()
{
    const auto isReason = [](CPrintObject& heading) {
        return heading.HasExtent(PrintExtent::AnyEdge) && heading.IsGoneFromNextPage(RepetitionStart::Stays);
    };
    return m_hasNew || m_place == Place::PieceBelowOthers || FindReasonToWait(isReason);
}

bool CPrintPageContent::HasHeadingOf(const CPrintBaseParam* repetition) const
{
    return std::any_of(m_headings.begin(), m_headings.end(),
        [&](const Heading& heading) { return heading.state->store == repetition; });
}

bool CPrintPageContent::IsWaitCausedAfter(const Position& position) const
{
    return !m_hasNew && m_reasonToWait && *m_reasonToWait >= position.headingCount;
}

void CPrintPageContent::TruncateTo(const Position& position)
{
    m_hasNew = position.hasNew;
    m_hasFirst = position.hasFirst;
    m_overrunLine = position.overrunLine;
    m_headings.resize(position.headingCount);
    if (m_reasonToWait >= position.headingCount)
        m_reasonToWait.reset();
}

void CPrintPageContent::Clear()
{
    TruncateTo({});
    m_isWanted = false;
    m_hasGrantedBreak = false;
}

void CPrintPageContent::TurnPage()
{
    m_followsWait = m_reasonToWait && !m_hasNew;
    m_followsBreak = m_hasGrantedBreak;
    // A heading that is linked to the start of an object that waits would otherwise print again on the next page.
    for (const Heading& heading : m_headings) {
        if (m_followsWait && heading.object->IsLinkedToStart())
            heading.state->status = PrintStatus::Skipped;
    }
    Clear();
}
