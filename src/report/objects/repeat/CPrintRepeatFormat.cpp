// The part of CPrintRepeat that takes part in laying out pages. CPrintRepeatLayout fills the page itself.

#include "report/objects/base/PrintGeometry.h"
#include "report/objects/repeat/CPrintRepeat.h"
#include "report/objects/repeat/CPrintRepeatLayout.h"
#include "report/objects/repeat/CPrintRepeatParamEnum.h"
#include "report/objects/repeat/CPrintRepeatState.h"
#include "report/output/listeners/CPrintNotifier.h"
#include "report/output/pages/CPrintLayoutArea.h"

#include <algorithm>

namespace {

bool IsLaidOut(const CPrintObjectState& state)
{
    return state.status == PrintStatus::PageLimitReached || state.status == PrintStatus::AllLaidOut;
}

} // namespace

bool CPrintRepeat::HasPageRepetitions()
{
    const CPrintRepeatState* const state = GetRepeatState();
    return state && state->HasPageRepetitions();
}

CPrintRepeatSlots CPrintRepeat::MakeSlots(CPrintOutput& output) const
{
    const int columnWidth = m_columnWidth.ToDevice(&output, MeasureUnit::Pixels, Qt::Horizontal);
    return {*output.area, columnWidth, GetPaperRounding(output), m_rowsPerFrame};
}

bool CPrintRepeat::Format(CPrintFormatRequest& request)
{
    BeginFormat(request);
    return PrepareLayout(request);
}

void CPrintRepeat::BeginFormat(CPrintFormatRequest& request)
{
    CPrintRepeatState* const state = GetRepeatState();
    if (!state)
        return;
    if ((request.mode & CPrintFormatRequest::RestartPass) || request.HasFlag(CPrintFormatRequest::Restart))
        state->SetUnformatted();
    if ((GetAggregateFlags(AggregateOf::Children) & PrintAggregate::StatisticOnRepeat) && !state->IsDone())
        FormatChildren(*request.context, PrintStatisticStep::AddToRepeat);
}

bool CPrintRepeat::PrepareLayout(CPrintFormatRequest& request)
{
    CPrintOutput& output = *request.context;
    m_current = nullptr;
    if (output.area && !output.area->shouldContinue)
        return false;
    CPrintRepeatState* const state = GatherRepetitions(&output);
    if (!state)
        return false;
    state->Prepare(nullptr, request);
    SetExtentFlag(PrintExtent::DoSaveState);
    if (output.IsMeasuring()) {
        MeasureAllRepetitions(request);
        return true;
    }
    if (!output.area)
        return false;
    const bool fitsToPage = HasAlign(PrintAlign::CanFitToPage) && !request.IsFirstPass();
    return fitsToPage ? CPrintRepeatLayout::FitToPage(*this, *state, request)
                      : CPrintRepeatLayout(*this, *state, request).Run();
}

void CPrintRepeat::MeasureAllRepetitions(CPrintFormatRequest& request)
{
    if (!ConditionHolds())
        return;
    CPrintRepeatState& state = *GetRepeatState();
    state.status = PrintStatus::Formatted;
    request.mode |= CPrintFormatRequest::FirstMeasuredItem | CPrintFormatRequest::MeasuringItems;
    CPrintRepeatParamEnumSet walk(*this, request.context, request.IsFirstPass());
    while (const CPrintBaseParam* store = walk.Next()) {
        state.lastRepetition = store->index;
        ReportProgress(PrintEventKind::Formatting, state.GetCount());
        if (m_outputParams.HasFilename())
            AddToPage(request);
        ExecutePhaseExpressions(PrintPhase::BeforeFormatting);
        for (const auto& child : GetChildren())
            child->Format(request);
        request.mode &= ~(CPrintFormatRequest::FirstMeasuredItem | CPrintFormatRequest::RestartPass);
    }
}

bool CPrintRepeat::PlaceOnPage(CPrintOutput& output)
{
    CPrintRepeatState* const state = GetRepeatState();
    if (!state)
        return false;
    state->placed = output.area && IsPrintable(output) && !HasExtent(PrintExtent::UseParentCursor);
    if (!state->placed)
        return false;

    const CPrintAreaScope entry(output);
    const QRect defined = output.ResolveInArea(GetDefinitionRect());
    QRect& free = output.area->freeRect;
    if (HasExtent(PrintExtent::Vertical) && !HasAlign(PrintAlign::CanGrowWidth) && defined.width() > 0)
        free.setWidth(std::min(free.width(), defined.width()));
    else if (HasExtent(PrintExtent::Horizontal) && !HasAlign(PrintAlign::CanGrowHeight) && defined.height() > 0)
        free.setHeight(std::min(free.height(), defined.height()));
    free = free.marginsRemoved(GetDeviceMargins(output));
    const QRect start = free;

    const unsigned extents = AdvancePastPage(output, false);
    const bool hasRunningText = extents & PrintExtent::UpdateCursor;
    const QRect remaining = free == start ? entry.GetFreeRect() : free;
    entry.Restore();
    PlaceCollection(output, start, remaining, hasRunningText);

    QRect& rect = state->rect;
    if (IsNullRect(rect))
        return true;
    if (!(extents & PrintExtent::Horizontal) && defined.width() > 0)
        rect.setWidth(defined.width());
    if (!(extents & PrintExtent::Vertical) && !hasRunningText
        && !HasAlign(PrintAlign::CanGrowHeight | PrintAlign::CanShrink)) {
        if (HasExtent(PrintExtent::ExtentBottom))
            rect.setTop(BottomEdge(rect) - defined.height());
        else
            rect.setHeight(defined.height());
    }
    return true;
}

void CPrintRepeat::ContinueFormat(CPrintOutput& output)
{
    if (output.area)
        AdvancePastPage(output, true);
}

unsigned CPrintRepeat::AdvancePastPage(CPrintOutput& output, bool placeAgain)
{
    if (!HasPageRepetitions())
        return 0;
    unsigned extents = 0;
    CPrintRepeatSlots slotsOfPage = MakeSlots(output);
    CPrintRepeatParamPageEnumSet walk(*this, &output);
    while (!output.IsAreaFull() && walk.Next()) {
        if (placeAgain)
            ProcessPrintEvents();
        for (const auto& child : GetChildren()) {
            if (output.IsAreaFull())
                break;
            if (placeAgain)
                child->ContinueFormat(output);
            extents |=
                child->HasExtent(PrintExtent::UpdateCursor) ? PrintExtent::UpdateCursor : child->GetExtentFlags();
            child->AdvanceArea(output);
        }
        if (!output.IsAreaFull() && m_current->index < GetRepeatState()->lastRepetition)
            slotsOfPage.Next();
    }
    slotsOfPage.End();
    return extents;
}

bool CPrintRepeat::AcceptsChildAt(const CPrintObject& child, CPrintOutput& output)
{
    for (const auto& before : GetChildren()) {
        if (before.get() == &child)
            break;
        const CPrintObjectState* const state = before->GetState();
        switch (state ? state->status : PrintStatus::Skipped) {
        case PrintStatus::Unformatted:
            if (!before->HasExtent(PrintExtent::RepeatIfAny))
                return false;
            break;
        case PrintStatus::WaitsForNewPage:
        case PrintStatus::Formatting: return false;
        case PrintStatus::Conditional:
        case PrintStatus::Formatted:
        case PrintStatus::AllLaidOut:
            if (!before->IsFormatComplete(output, true))
                return false;
            break;
        default: break;
        }
    }
    return true;
}

bool CPrintRepeat::ForcePlace(CPrintFormatRequest& request, bool)
{
    const CPrintRepeatState* const state = GetRepeatState();
    if (!state)
        return false;
    bool isForced = false;
    if (state->HasPageRepetitions()) {
        for (CPrintRepeatParamPageEnumSet walk(*this, request.context); !isForced && walk.Next();)
            isForced = std::any_of(GetChildren().begin(), GetChildren().end(),
                [&](const auto& child) { return child->ForcePlace(request, true); });
    }
    if (!IsLaidOut(*state))
        return isForced;
    AddForcedItem(request);
    return true;
}

bool CPrintRepeat::IsFormatComplete(CPrintOutput& output, bool)
{
    const CPrintRepeatState* const state = GetRepeatState();
    if (!state)
        return true;
    if (state->status != PrintStatus::AllLaidOut)
        return state->IsDone() || state->status == PrintStatus::PageLimitReached;
    if (state->flags & (PrintStateFlag::OverflowPending | PrintStateFlag::MovedToNextPage))
        return false;
    if (state->resumeRepetition >= state->GetCount())
        return true;
    // Only the last repetition needs a look, because layout moves past a repetition only when that is complete.
    CPrintRepeatParamEnumSet walk(*this, &output);
    walk.SkipTo(state->GetCount() - 1);
    return !walk.Next() || AreChildrenThrough(output);
}

bool CPrintRepeat::IsFinished(CPrintOutput&)
{
    const CPrintRepeatState* const state = GetRepeatState();
    return state && state->firstRepetition == 0;
}

bool CPrintRepeat::IsConditionMet(CPrintOutput& output)
{
    GatherRepetitions(&output);
    for (CPrintRepeatParamEnumSet walk(*this, nullptr); walk.Next();) {
        if (!std::all_of(GetChildren().begin(), GetChildren().end(),
                [&](const auto& child) { return child->IsConditionMet(output); }))
            return false;
    }
    return true;
}

QSize CPrintRepeat::GetContentSize(CPrintOutput& output)
{
    QSize size(0, 0);
    if (!HasPageRepetitions())
        return size;
    for (CPrintRepeatParamPageEnumSet walk(*this, &output); walk.Next();) {
        for (const auto& child : GetChildren())
            size += child->GetContentSize(output);
    }
    return size;
}
