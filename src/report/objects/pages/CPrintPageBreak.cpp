#include "report/objects/pages/CPrintPageBreak.h"

#include "report/objects/base/CPrintFormatRequest.h"
#include "report/objects/base/CPrintOutput.h"
#include "report/objects/base/CPrintPageContent.h"
#include "report/objects/base/PrintGeometry.h"
#include "report/objects/collections/CPrintCollection.h"
#include "report/output/pages/CPrintLayoutArea.h"

namespace {

using Phase = CPrintPageBreakState::Phase;

bool AreEarlierSiblingsComplete(CPrintObject& object, CPrintOutput& output)
{
    const CPrintCollection& parent = *object.GetParent()->GetCollection();
    for (const auto& sibling : parent.GetChildren()) {
        if (sibling.get() == &object)
            break;
        if (!sibling->IsThrough(output))
            return false;
    }
    return true;
}

} // namespace

void CPrintPageBreakState::CopyFrom(const CPrintObjectBaseState& other)
{
    const auto& source = static_cast<const CPrintPageBreakState&>(other);
    breakPage = source.breakPage;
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
    breakPage = -1;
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
    if (output.IsMeasuring() || request.IsFirstPass() || !output.area || output.area->stopFlags)
        return false;
    if (state->breakPage != -1)
        return ContinueAfterBreak(*state);

    if (state->IsDone() || !GetParent()->AcceptsChildAt(*this, output))
        return false;
    // On a page that is already full, the break waits until the objects before it are complete. Otherwise two breaks in
    // a row would end the same page.
    if (output.IsAreaFull() && !AreEarlierSiblingsComplete(*this, output))
        return false;
    if (!ConditionHolds()) {
        state->status = PrintStatus::Skipped;
        return false;
    }
    // The page has just turned by itself, and a second turn would leave it blank.
    if (GetPageContent().HasJustTurned()) {
        GetPageContent().SetIsWanted();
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
