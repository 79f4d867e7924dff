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
        if (state->firstPage == -1) {
            state->firstPage = state->page;
            if (GetPageContent().IsNeedless() && !IsNonPrinting() && !IsHeadingOfOthers() && !IsBlankLabel())
                GetPageContent().SetHasFirst();
        }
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
    // A first pass leaves the object to the next page, where it must still be known that it was moved.
    state.flags &= request.IsFirstPass() ? PrintStateFlag::MovedToNextPage : 0u;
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
        MissPage(request);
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
        // The object may show yet, when the number of pages is known.
        if (m_isConditionLate && !hadItsChance && !Repeats())
            GetPageContent().SetHasFirst();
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
        if (!FitsInArea(state.rect, output) && !IsBlankLabel() && !FindText(request)
            && GetPageContent().HasNextPageMoreRoom()) {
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
    else if (GetPageContent().HasNew() || !IsBlankLabel())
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
           && (!testsHeight || (within(rect.top(), BottomEdge(rect), room.height()) && !LacksHeight(rect)));
}

bool CPrintObject::LacksHeight(const QRect& rect) const
{
    const auto isFromFoot = [this](CDimensionalRect::Side side) {
        return m_definitionRect.flags[side] & CDimensionalRect::DimFromFarSide;
    };
    return rect.height() <= 0 && isFromFoot(CDimensionalRect::Bottom) && !isFromFoot(CDimensionalRect::Top);
}

void CPrintObject::MoveToNextPage(CPrintFormatRequest& request, CPrintObjectState& state)
{
    state.status = PrintStatus::Unformatted;
    state.flags = PrintStateFlag::BreakRequested | PrintStateFlag::MovedToNextPage;
    request.SetFlag(CPrintFormatRequest::NewPage, false);
}

void CPrintObject::MissPage(CPrintFormatRequest& request)
{
    CPrintObjectState* const state = GetState();
    if (!state || !state->IsWaiting())
        return;
    const bool comes =
        !IsFormatComplete(*request.context, true)
        || (MayFollowFullPage() && state->firstPage == -1 && HasNextPageMoreRoom(request) && WouldShow());
    state->flags = comes ? PrintStateFlag::MovedToNextPage : 0u;
}

bool CPrintObject::HasNextPageMoreRoom(const CPrintFormatRequest& request)
{
    const bool endsWithBreak =
        request.HasFlag(CPrintFormatRequest::AreaUsedUp) || request.context->GetFreeRect().isNull();
    return endsWithBreak || GetPageContent().HasNextPageMoreRoom();
}

// Tells which objects follow a full page to the next one although they ask for no page by themselves.
bool CPrintObject::MayFollowFullPage() const
{
    if (IsNonPrinting() || m_conditionSource || OnlyComesAlong())
        return false;
    if (HasExtent(UpdateCursor))
        return true;
    const bool isMeasuredFromFoot = HasAlign(PrintAlign::BottomOfPage)
                                    || m_definitionRect.flags[CDimensionalRect::Top] & CDimensionalRect::DimFromFarSide;
    if (!HasExtent(RepeatIfAny))
        return !isMeasuredFromFoot;
    const bool isTextOfBlock = IsObjectType(PrintObjectType::Text) && HasExtent(ExtentTop) && !IsInRepetition();
    return isTextOfBlock || HasAlign(PrintAlign::PageBreakBefore);
}

bool CPrintObject::OnlyComesAlong() const
{
    return HasExtent(RepeatIfAny) && m_parent && !m_parent->m_parent;
}

// True for a fixed text of the report itself or of a repetition. It is worth no page, unless it has asked for one.
bool CPrintObject::IsHeadingOfOthers() const
{
    const bool isInBlock = m_parent && m_parent->m_parent && !m_parent->IsObjectType(PrintObjectType::Repeat);
    return HasExtent(RepeatIfAny) && !isInBlock && !HasAlign(PrintAlign::PageBreakBefore);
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
    // The object is made for good on the next page, so its functions mustn't remember that it was made here.
    CExpressionUndoScope waiting;
    if (CPrintPageItem* item = CPrintObject::AddToPage(request)) {
        item->SetFlag(CPrintPageItem::Forced);
        item->SetPrintable(false);
    }
    waiting.Undo();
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

bool CPrintObject::WasMoved()
{
    const CPrintObjectState* const state = GetState();
    if (!state || OnlyComesAlong())
        return false;
    return state->status == PrintStatus::WaitsForNewPage
           || (state->status == PrintStatus::Unformatted && state->flags & PrintStateFlag::MovedToNextPage);
}

bool CPrintObject::IsThrough(CPrintOutput& output)
{
    return !WasMoved() && IsFormatComplete(output, true);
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
