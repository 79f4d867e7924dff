// The part of CPrintObject that moves its state from status to status as pages are laid out.

#include "report/objects/base/CPrintFormatRequest.h"
#include "report/objects/base/CPrintObject.h"
#include "report/objects/base/CPrintOutput.h"
#include "report/objects/base/PrintGeometry.h"
#include "report/objects/collections/CPrintCollection.h"
#include "report/output/pages/CPrintLayoutArea.h"
#include "report/output/pages/CPrintPage.h"
#include "report/output/run/CPrintObjects.h"

#include <QScopedValueRollback>

#include <algorithm>

using namespace PrintExtent;

namespace {

// Negative distances enlarge the free area with each repetition; the limit keeps its edges from overflowing.
QRect LimitArea(const QRect& area)
{
    const auto limit = [](int edge) { return std::clamp(edge, -(1 << 24), 1 << 24); };
    return RectFromEdges(limit(area.left()), limit(area.top()), limit(RightEdge(area)), limit(BottomEdge(area)));
}

} // namespace

bool CPrintObject::Format(CPrintFormatRequest& request)
{
    BeginFormat(request);
    ExecutePhaseExpressions(PrintPhase::BeforeFormatting);
    const bool tookRoom = PrepareLayout(request);
    CPrintObjectState* state = GetState();
    if (!state || request.HasFlag(CPrintFormatRequest::LayoutOnly))
        return tookRoom;

    if (state->IsPlaced()) {
        // The column is set before AddToPage builds the text, which may print the column's number.
        state->column = request.context->columnIndex;
        if (state->firstPage == -1)
            state->firstPage = state->page;
        AddToPage(request);
        ExecutePhaseExpressions(PrintPhase::Formatting);
    } else if (state->status == PrintStatus::Finished || state->status == PrintStatus::Hidden) {
        AddHiddenItem(request);
    }
    return tookRoom;
}

bool CPrintObject::PrepareLayout(CPrintFormatRequest& request)
{
    CPrintObjectState* state = GetState();
    if (!state)
        return false;
    state->Prepare(GetStateStore(), request);
    if (!request.context->IsMeasuring())
        return LayoutObject(request, *state);
    state->status = ConditionHolds() ? PrintStatus::Formatted : PrintStatus::Skipped;
    return state->IsPlaced();
}

bool CPrintObject::LayoutObject(CPrintFormatRequest& request, CPrintObjectState& state)
{
    CPrintOutput& output = *request.context;
    state.flags = 0;
    if (request.IsFirstPass())
        return false;
    if (HasAlign(PrintAlign::FromFarEdge | PrintAlign::PageBreaks) && !TakesRoom())
        SetExtentFlag(DoSaveState);

    switch (request.HasFlag(CPrintFormatRequest::Restart) ? PrintStatus::Unformatted : state.status) {
    case PrintStatus::Hidden:
        // The objects that PrintIfEmpty names had content on an earlier page; having ended doesn't make them empty.
        if (!m_printIfEmpty.empty() && TakesRoom() && !Repeats() && state.verdictPage != output.pageNumber) {
            state.status = PrintStatus::Skipped;
            break;
        }
        [[fallthrough]];
    case PrintStatus::Unformatted:
    case PrintStatus::WaitsForNewPage:
    case PrintStatus::Finished: LayoutStep(request, state); break;
    case PrintStatus::Conditional:
    case PrintStatus::Formatted: RecheckFormatted(request, state); return false;
    case PrintStatus::WaitsForBreakAfter:
        if (HasExtent(RepeatVertical) || !TakesRoom()) {
            state.status = PrintStatus::Formatted;
        } else if (HasExtent(RepeatIfAny)) {
            state.status = PrintStatus::Repeated;
            PlaceOnPage(output);
        } else {
            state.status = PrintStatus::Skipped;
        }
        break;
    default: break;
    }

    if (state.status == PrintStatus::Formatted && output.HasFlag(CPrintOutput::FormattingUpToPage)
        && !(request.mode & CPrintFormatRequest::NoInitPhase))
        RunInitPhase();
    if (!TakesRoom() && !IsNonPrinting())
        return false;
    const bool isNew =
        state.status == PrintStatus::WaitsForNewPage || (state.IsPlaced() && state.status != PrintStatus::Conditional);
    return isNew && !HasExtent(RepeatIfAny) && HasExtent(AnyEdge | UpdateCursor);
}

// Tries to place an object that no page has printed yet, or that the previous page left out.
void CPrintObject::LayoutStep(CPrintFormatRequest& request, CPrintObjectState& state)
{
    CPrintOutput& output = *request.context;
    if (output.IsAreaFull()) {
        if (TakesRoom())
            request.SetFlag(CPrintFormatRequest::NewPage, false);
        return;
    }

    const PrintStatus before = state.status;
    const bool wasLeftOut = before == PrintStatus::Finished || (before == PrintStatus::Hidden && !HasConditionLists());
    const bool hadItsChance = wasLeftOut && !Repeats() && state.verdictPage != output.pageNumber;
    if (hadItsChance && before == PrintStatus::Hidden) {
        state.status = PrintStatus::Skipped;
        return;
    }
    const bool prints = !hadItsChance && ShouldPrint(request, state);
    state.status = HasExtent(RepeatIfAny) || HasConditionLists() ? PrintStatus::Conditional : PrintStatus::Formatted;

    // An object that isn't printed gets a rectangle too, because a relation may still show it.
    const bool hasRect = !IsNonPrinting() && !HasExtent(UpdateCursor);
    if (hasRect)
        request.rect = PlaceOnPage(output) ? state.rect : QRect();
    if (!prints) {
        state.status = DependsOnOthers() || before == PrintStatus::Hidden ? PrintStatus::Hidden : PrintStatus::Finished;
        return;
    }
    if (IsNonPrinting() || !TakesRoom())
        return;

    if (hasRect) {
        if (state.rect.width() <= 0 && state.rect.height() <= 0) {
            state.status = PrintStatus::Skipped;
            return;
        }
        // If the next page has no more room than this one, the object stays here and is cut off.
        if (!FitsInArea(state.rect, output) && !FindText(request) && GetPageContent().HasNextPageMoreRoom()) {
            MoveToNextPage(request, state);
            return;
        }
        const bool wantsBreak = HasAlign(PrintAlign::PageBreakBefore) && before != PrintStatus::WaitsForNewPage;
        if (wantsBreak && GetPageContent().DoesBreakMakeSense()) {
            state.status = PrintStatus::WaitsForNewPage;
            return;
        }
        if (state.status == PrintStatus::Formatted && HasAlign(PrintAlign::PageBreakAfter))
            state.flags |= PrintStateFlag::BreakRequested | PrintStateFlag::BreakWanted;
    }
    if (Repeats())
        GetPageContent().AddHeading(*this, state);
    else
        GetPageContent().SetHasNew();
}

// Decides whether an object that an earlier page has printed comes again on this page.
void CPrintObject::RecheckFormatted(CPrintFormatRequest& request, CPrintObjectState& state)
{
    CPrintOutput& output = *request.context;
    if (HasExtent(RepeatVertical))
        return;

    if (TakesRoom()) {
        if (!Repeats())
            state.status = PrintStatus::Skipped;
        else if (!ShouldPrint(request, state) || !PlaceOnPage(output))
            state.status = DependsOnOthers() ? PrintStatus::Hidden : PrintStatus::Unformatted;
        else
            GetPageContent().AddHeading(*this, state);
    } else if (!ShouldPrint(request, state)) {
        state.status = DependsOnOthers() ? PrintStatus::Hidden : PrintStatus::Finished;
    } else if (Repeats() || IsNullRect(state.rect)) {
        PlaceOnPage(output);
    }
}

bool CPrintObject::FitsInArea(const QRect& rect, const CPrintOutput& output) const
{
    const QSize room = output.GetFreeRect().size();
    const auto within = [](int begin, int end, int length) {
        return begin >= 0 && end >= 0 && begin <= length && end <= length;
    };
    const bool testsWidth = !HasExtent(AllowHorizontalBreak) && HasExtent(AllowHorizontalBreakBefore);
    const bool testsHeight = !HasExtent(AllowVerticalBreak) && HasExtent(AllowVerticalBreakBefore);
    return (!testsWidth || within(rect.left(), RightEdge(rect), room.width()))
           && (!testsHeight || within(rect.top(), BottomEdge(rect), room.height()));
}

void CPrintObject::MoveToNextPage(CPrintFormatRequest& request, CPrintObjectState& state)
{
    state.status = PrintStatus::Unformatted;
    state.flags = PrintStateFlag::BreakRequested | PrintStateFlag::MovedToNextPage;
    request.SetFlag(CPrintFormatRequest::NewPage, false);
}

bool CPrintObject::PlaceOnPage(CPrintOutput& output)
{
    CPrintObjectState* state = GetState();
    if (!state)
        return false;
    if (!state->IsPlaced() || !(output.painter || output.GetDevice()) || output.IsAreaFull()) {
        state->placed = false;
        return false;
    }
    if (!HasExtent(UpdateCursor))
        state->rect = output.ResolveInArea(m_definitionRect);
    PositionInParent(output, *state);
    return true;
}

void CPrintObject::ContinueFormat(CPrintOutput& output)
{
    const CPrintObjectState* state = GetState();
    if (state && state->status == PrintStatus::Formatted)
        PlaceOnPage(output);
}

void CPrintObject::AdvanceArea(CPrintOutput& output, bool force)
{
    const CPrintObjectState* state = GetState();
    if (!state || HasExtent(AnyCursor) || output.IsAreaFull())
        return;

    CPrintLayoutArea& area = *output.area;
    if (!state->IsDone()) {
        if (state->flags & PrintStateFlag::Overflow)
            area.stopFlags |= CPrintLayoutArea::Overflow;
        if (state->flags & PrintStateFlag::BreakRequested || state->status == PrintStatus::WaitsForNewPage)
            area.stopFlags |= CPrintLayoutArea::BreakRequested;
    }
    if (CPrintObjects* root = GetPrintObjects()) {
        if (HasExtent(StoreExtent))
            root->PushFreeRect(output);
        if (HasExtent(RestoreExtent))
            root->PopFreeRect(output);
    }
    if (!HasExtent(AnyEdge) || (!state->IsPlaced() && !HasExtent(ExtentAlways)))
        return;
    const QRect rect = GetStateRect(output);
    if (IsNullRect(rect) && !force)
        return;

    // An edge never moves past the opposite one, so an area that is overrun ends up full.
    const QMargins margins = GetDeviceMargins(output);
    QRect& free = area.freeRect;
    if (HasExtent(ExtentTop))
        free.setTop(free.top() + std::min(BottomEdge(rect) + margins.bottom(), free.height()));
    if (HasExtent(ExtentBottom))
        free.setHeight(
            std::max(0, rect.top() - (HasAlign(PrintAlign::BottomOfPage) ? margins.bottom() : margins.top())));
    if (HasExtent(ExtentRight))
        free.setWidth(
            std::max(0, rect.left() - (HasAlign(PrintAlign::RightOfPage) ? margins.right() : margins.left())));
    if (HasExtent(ExtentLeft))
        free.setLeft(free.left() + std::min(RightEdge(rect) + margins.right(), free.width()));
    free = LimitArea(free);
}

CPrintPageItem* CPrintObject::AddToPage(CPrintFormatRequest& request)
{
    if (!request.page || IsNonPrinting())
        return nullptr;
    request.lastItem = request.page->AddItem(this, CreateRenderData(request));
    return request.lastItem;
}

void CPrintObject::AddHiddenItem(CPrintFormatRequest& request)
{
    if (!m_hasRelations)
        return;
    // An override of AddToPage may write running text, which a hidden object must not do.
    if (CPrintPageItem* item = CPrintObject::AddToPage(request))
        item->SetPrintable(false);
}

void CPrintObject::AddForcedItem(CPrintFormatRequest& request)
{
    if (CPrintPageItem* item = CPrintObject::AddToPage(request)) {
        item->SetFlag(CPrintPageItem::Forced);
        item->SetPrintable(false);
    }
}

std::unique_ptr<CPrintRenderData> CPrintObject::CreateRenderData(CPrintFormatRequest& request)
{
    auto data = std::make_unique<CPrintRenderDataObject>();
    data->Init(*this, request);
    return data;
}

bool CPrintObject::ForcePlace(CPrintFormatRequest& request, bool doneAnswer)
{
    if (IsFormatComplete(*request.context, doneAnswer))
        return false;
    AddForcedItem(request);
    return true;
}

bool CPrintObject::IsFormatComplete(CPrintOutput& output, bool doneAnswer)
{
    const CPrintObjectState* const state = GetState();
    if (m_conditionSource) {
        if (HasAlign(PrintAlign::FollowsFinish) || m_isAskingOthers)
            return true;
        ShortenLink();
        if (state && state->IsWaiting() && OutlastsSource())
            return false;
        const QScopedValueRollback<bool> asking(m_isAskingOthers, true);
        return m_conditionSource->IsFormatComplete(output, doneAnswer);
    }
    if (!state)
        return true;
    switch (state->status) {
    case PrintStatus::Repeated:
    case PrintStatus::Conditional:
    case PrintStatus::Formatted: return true;
    case PrintStatus::Finished:
    case PrintStatus::Skipped:
    case PrintStatus::Hidden: return doneAnswer;
    case PrintStatus::WaitsForNewPage: return false;
    default: return !HasExtent(AnyEdge) || HasExtent(RepeatIfAny);
    }
}

bool CPrintObject::IsThrough(CPrintOutput& output)
{
    const bool mayAsk = m_parent != GetPrintObjects() || (TakesRoom() && !HasExtent(RepeatIfAny));
    return IsFormatComplete(output, true) && !(mayAsk && AwaitsFirstPage() && IsDueOnNextPage());
}

bool CPrintObject::AwaitsFirstPage()
{
    const CPrintObjectState* const state = GetState();
    if (!state || !state->IsWaiting() || state->firstPage != -1 || IsNonPrinting())
        return false;
    // Whether a linked object prints at all is known only when it has been tried.
    return !m_conditionSource || state->flags & PrintStateFlag::MovedToNextPage;
}

bool CPrintObject::IsCertainlyBlank()
{
    const bool wasReached = !AwaitsFirstPage() || GetState()->flags & PrintStateFlag::MovedToNextPage;
    if (wasReached || DependsOnOthers())
        return false;
    return (IsObjectType(PrintObjectType::Repeat) && IsEmpty()) || IsCertainlyRefused();
}

bool CPrintObject::HasStatementsToRun(CPrintOutput& output)
{
    const CPrintObjectState* const state = GetState(false);
    const bool isCode = IsObjectType(PrintObjectType::Code);
    const bool runsAgain = IsObjectType(PrintObjectType::If) || HasExtent(RepeatIfAny);
    const bool hasBegun = state && !state->IsWaiting();
    if (hasBegun && isCode && !runsAgain)
        return false;
    if (HasPhaseExpressions(hasBegun && !runsAgain ? PrintPhase::BeforeFormatting
                                                   : PrintPhase::BeforeFormatting | PrintPhase::Formatting))
        return true;
    // Repetitions and cells that have ended run nothing on later pages.
    const bool runsOnce = IsObjectType(PrintObjectType::Repeat) || IsObjectType(PrintObjectType::Grid);
    if (!IsCollection() || (runsOnce && IsFormatComplete(output, true)))
        return false;
    const auto& children = GetCollection()->GetChildren();
    return std::any_of(children.begin(), children.end(),
        [&](const auto& child) { return child->HasStatementsToRun(output); });
}

bool CPrintObject::IsFinished(CPrintOutput& output)
{
    if (!m_conditionSource) {
        const CPrintObjectState* state = GetState();
        return state && state->status == PrintStatus::Formatted;
    }
    if (m_isAskingOthers)
        return true;
    const QScopedValueRollback<bool> asking(m_isAskingOthers, true);
    return HasAlign(PrintAlign::FollowsCompletion) ? m_conditionSource->IsFormatComplete(output, false)
                                                   : m_conditionSource->IsFinished(output);
}

CPrintPageContent& CPrintObject::GetPageContent()
{
    return GetPrintObjects()->m_pageContent;
}
