#include "report/objects/pages/CPrintPageBreak.h"

#include "report/objects/base/CPrintFormatRequest.h"
#include "report/objects/base/CPrintOutput.h"
#include "report/objects/base/CPrintPageContent.h"
#include "report/objects/base/PrintGeometry.h"
#include "report/objects/collections/CPrintCollection.h"
#include "report/output/pages/CPrintLayoutArea.h"

#include <algorithm>

namespace {

using Phase = CPrintPageBreakState::Phase;

// True when the object has ended the page on purpose.
bool HasAskedForPage(CPrintObject& object)
{
    if (object.GetObjectType() == PrintObjectType::PageBreak)
        return static_cast<CPrintPageBreak&>(object).IsBreaking();
    const CPrintObjectState* state = object.GetState();
    return state && state->flags & PrintStateFlag::BreakWanted;
}

// Tells whether the answer is yes for any object that stands before this one in its collection.
template<class Ask> bool IsAnyBefore(CPrintObject& object, Ask ask)
{
    const auto& siblings = object.GetParent()->GetCollection()->GetChildren();
    const auto end =
        std::find_if(siblings.begin(), siblings.end(), [&](const auto& it) { return it.get() == &object; });
    return std::any_of(siblings.begin(), end, [&](const auto& sibling) { return ask(*sibling); });
}

} // namespace

void CPrintPageBreakState::CopyFrom(const CPrintObjectBaseState& other)
{
    const auto& source = static_cast<const CPrintPageBreakState&>(other);
    breakPage = source.breakPage;
    waitPage = source.waitPage;
    phase = source.phase;
    CPrintObjectState::CopyFrom(other);
}

std::unique_ptr<CPrintObjectBaseState> CPrintPageBreakState::CreateEmpty() const
{
    return std::make_unique<CPrintPageBreakState>();
}

void CPrintPageBreakState::Reset()
{
    CPrintObjectState::Reset();
    breakPage = waitPage = -1;
    phase = Phase::Before;
}

std::unique_ptr<CPrintObjectState> CPrintPageBreak::CreateState()
{
    return std::make_unique<CPrintPageBreakState>();
}

CPrintPageBreakState* CPrintPageBreak::GetBreakState()
{
    return static_cast<CPrintPageBreakState*>(GetState());
}

bool CPrintPageBreak::IsBreaking()
{
    const CPrintPageBreakState* state = GetBreakState();
    return state && state->phase == Phase::Broken;
}

bool CPrintPageBreak::PrepareLayout(CPrintFormatRequest& request)
{
    CPrintPageBreakState* state = GetBreakState();
    if (!state)
        return false;
    state->Prepare(GetStateStore(), request);
    state->flags = 0;
    CPrintOutput& output = *request.context;
    if (output.IsMeasuring() || !output.area)
        return false;
    if (request.IsFirstPass()) {
        // The table that the break waits for fills this page too, with its further columns.
        if (state->waitPage == output.pageNumber - 1)
            state->waitPage = output.pageNumber;
        return false;
    }
    const bool isInterrupted = output.area->stopFlags;
    if (state->breakPage != -1)
        return !isInterrupted && ContinueAfterBreak(*state);

    if (state->IsDone() || !IsDue(*state, output))
        return false;
    if (HasWaitedInVain(*state, output.pageNumber)) {
        GetPageContent().SetIsWanted();
        state->status = PrintStatus::Skipped;
        return false;
    }
    if (!ConditionHolds()) {
        // Behind a block that fills its page, the condition is asked again on the next one.
        if (!isInterrupted)
            state->status = PrintStatus::Skipped;
        return false;
    }
    state->phase = Phase::Broken;
    state->breakPage = output.pageNumber;
    state->status = PrintStatus::Formatted;
    QRect& free = output.area->freeRect;
    free = {RightEdge(free), BottomEdge(free), 0, 0};
    return false;
}

// A full page belongs to the break when everything before it is complete. An object that goes on, or that has asked for
// the next page itself, makes the break wait for that page.
bool CPrintPageBreak::IsDue(CPrintPageBreakState& state, CPrintOutput& output)
{
    const bool isFull = output.IsAreaFull();
    if (isFull && IsAnyBefore(*this, HasAskedForPage))
        return false;
    const bool goesOn = isFull && IsAnyBefore(*this, [&](CPrintObject& sibling) { return !sibling.IsThrough(output); });
    if (!goesOn && GetParent()->AcceptsChildAt(*this, output))
        return true;
    state.waitPage = isFull && WouldShow() ? output.pageNumber : -1;
    return false;
}

// True when the break has waited for objects that print nothing on this page after all. The page before has ended by
// itself then, and a second end would leave this one blank. But that end serves one break only.
bool CPrintPageBreak::HasWaitedInVain(const CPrintPageBreakState& state, int page)
{
    const auto beginsHere = [&](CPrintObject& sibling) {
        const CPrintObjectState* const other = sibling.GetState();
        // A table begins anew on every page that it comes along to. Where it is new, the page has new content.
        const bool onlyComesAlong = sibling.IsObjectType(PrintObjectType::Grid)
                                    || (sibling.HasExtent(PrintExtent::RepeatIfAny) && !sibling.TakesRoom());
        return other && other->IsPlaced() && other->firstPage == page && !onlyComesAlong && !sibling.IsBlankLabel();
    };
    const CPrintPageContent& content = GetPageContent();
    return state.waitPage != -1 && state.waitPage == page - 1 && !content.HasNew() && !content.IsWanted()
           && !IsAnyBefore(*this, beginsHere);
}

bool CPrintPageBreak::ContinueAfterBreak(CPrintPageBreakState& state)
{
    switch (state.status) {
    case PrintStatus::Unformatted:
        state.status = PrintStatus::Formatted;
        SetPrintFlags(PrintExtent::ExtentTop);
        return true;
    case PrintStatus::Formatted:
        if (state.phase == Phase::Broken) {
            state.phase = Phase::NextPageBegun;
            GetPageContent().SetIsWanted();
            return true;
        }
        [[fallthrough]];
    case PrintStatus::WaitsForNewPage:
    case PrintStatus::WaitsForBreakAfter: state.status = PrintStatus::Skipped; return false;
    case PrintStatus::Finished: state.status = PrintStatus::Unformatted; return false;
    default: return false;
    }
}

bool CPrintPageBreak::IsFormatComplete(CPrintOutput& output, bool)
{
    const CPrintPageBreakState* state = GetBreakState();
    return !state || output.IsMeasuring() || state->phase == Phase::NextPageBegun
           || state->status >= PrintStatus::Finished;
}

QRect CPrintPageBreak::GetStateRect(const CPrintOutput&, MeasureUnit)
{
    const CPrintObjectState* state = GetState();
    const int size = state && state->status == PrintStatus::Formatted ? 2 : 1;
    return {0, 0, size, size};
}
