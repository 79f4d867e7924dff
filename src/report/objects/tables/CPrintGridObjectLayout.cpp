// The part of CPrintGridObject that takes it from page to page.

#include "report/objects/base/CPrintFormatRequest.h"
#include "report/objects/base/CPrintOutput.h"
#include "report/objects/base/CPrintPageContent.h"
#include "report/objects/tables/CGridPageCutter.h"
#include "report/objects/tables/CPrintCellContent.h"
#include "report/objects/tables/CPrintGrid.h"
#include "report/objects/tables/CPrintGridObject.h"
#include "report/objects/tables/CPrintGridState.h"

namespace {

constexpr unsigned MoreToRight = PrintStateFlag::Overflow | PrintStateFlag::OverflowPending;
constexpr unsigned MoreBelow = PrintStateFlag::BreakRequested | PrintStateFlag::MovedToNextPage;

bool NotOnThisPage(CPrintGridState& state, PrintStatus status)
{
    state.status = status;
    state.rect = {};
    state.placed = false;
    return false;
}

} // namespace

bool CPrintGridObject::Format(CPrintFormatRequest& request)
{
    BeginFormat(request);
    CPrintGridState* const state = GetGridState();
    if (!state || state->status <= PrintStatus::WaitsForBreakAfter)
        ExecutePhaseExpressions(PrintPhase::BeforeFormatting);
    if (!PrepareLayout(request))
        return false;
    ExecutePhaseExpressions(PrintPhase::Formatting);
    if (!request.HasFlag(CPrintFormatRequest::LayoutOnly))
        AddToPage(request);
    if (state->isRepeating)
        GetPageContent().AddHeading(*this, *state);
    else
        GetPageContent().SetHasNew();
    return !state->isRepeating;
}

void CPrintGridObject::BeginFormat(CPrintFormatRequest& request)
{
    CPrintGridState* const state = GetGridState();
    if (!state || !(request.mode & CPrintFormatRequest::RestartPass || request.HasFlag(CPrintFormatRequest::Restart)))
        return;
    state->status = PrintStatus::Unformatted;
    state->Rewind();
    state->isRepeating = false;
}

bool CPrintGridObject::PrepareLayout(CPrintFormatRequest& request)
{
    CPrintGridState* const state = GetGridState();
    if (!state)
        return false;
    state->Prepare(GetStateStore(), request);
    if (request.context->IsMeasuring())
        return MeasureAll(*request.context, *state);
    return request.IsFirstPass() ? ContinueToRight(*request.context, *state) : ContinueBelow(request, *state);
}

bool CPrintGridObject::PlaceOnPage(CPrintOutput& output)
{
    CPrintGridState* const state = GetGridState();
    if (!state || !state->placed)
        return false;
    state->rect = QRect({0, 0}, ApplyMinimumSize(state->part.GetSize(), output));
    PositionInParent(output, *state);
    return true;
}

// In a run that only measures nothing is placed, but the cells' expressions still run.
bool CPrintGridObject::MeasureAll(CPrintOutput& output, CPrintGridState& state)
{
    if (state.status != PrintStatus::Unformatted || !ConditionHolds())
        return NotOnThisPage(state, PrintStatus::Skipped);
    m_formatGrid->PrepareLayout(output, {CPrintCellRequest::Unbounded, CPrintCellRequest::Unbounded});
    state.status = PrintStatus::Formatted;
    return true;
}

bool CPrintGridObject::ContinueToRight(CPrintOutput& output, CPrintGridState& state)
{
    if (!state.IsPlaced() || !state.hasMoreColumns || output.IsAreaFull() || !m_formatGrid->SelectState())
        return NotOnThisPage(state, state.status);
    state.part.columns = *Cut(Qt::Horizontal, &state.part.columns, output, true);
    state.placed = true;
    SetContinuation(state);
    return PlaceOnPage(output);
}

bool CPrintGridObject::ContinueBelow(CPrintFormatRequest& request, CPrintGridState& state)
{
    state.flags &= ~unsigned(PrintStateFlag::All);
    if (state.IsDone())
        return false;

    switch (GetRemainder(state)) {
    case Remainder::Nothing: return NotOnThisPage(state, PrintStatus::Skipped);
    case Remainder::MoreRows: return PlaceRows(request, state);
    case Remainder::WholeGridAgain:
        state.Rewind();
        state.isRepeating = true;
        break;
    case Remainder::WholeGrid: break;
    }
    return MayBegin(request, state) && PlaceRows(request, state);
}

CPrintGridObject::Remainder CPrintGridObject::GetRemainder(const CPrintGridState& state) const
{
    if (state.part.IsEmpty())
        return Remainder::WholeGrid;
    if (state.hasMoreRows)
        return Remainder::MoreRows;
    const bool comesOnEveryPage = HasExtent(PrintExtent::RepeatIfAny | PrintExtent::RepeatVertical);
    return comesOnEveryPage ? Remainder::WholeGridAgain : Remainder::Nothing;
}

bool CPrintGridObject::PlaceRows(CPrintFormatRequest& request, CPrintGridState& state)
{
    CPrintOutput& output = *request.context;
    const bool hasBegun = !state.part.IsEmpty();
    switch (PrepareRows(output, state)) {
    case Readiness::NoRoom:
        request.SetFlag(CPrintFormatRequest::NewPage, false);
        state.flags |= MoreBelow;
        return NotOnThisPage(state, hasBegun ? state.status : PrintStatus::Unformatted);
    case Readiness::NothingToPrint: return NotOnThisPage(state, PrintStatus::Skipped);
    case Readiness::Ready: break;
    }

    const PageChoice choice = ChoosePage(output, state);
    if (choice == PageChoice::NextPage) {
        state.hasWaited = true;
        return NotOnThisPage(state, PrintStatus::WaitsForNewPage);
    }

    const bool isPlaced = PlaceOnGrid(output, state, choice == PageChoice::ThisPage);
    if (!isPlaced || hasBegun)
        request.SetFlag(CPrintFormatRequest::NewPage, false);
    request.rect = state.rect;
    return isPlaced;
}

CPrintGridObject::Readiness CPrintGridObject::PrepareRows(CPrintOutput& output, CPrintGridState& state)
{
    if (output.IsAreaFull() || GetRoom(output).isEmpty())
        return Readiness::NoRoom;
    if (!m_formatGrid->PrepareLayout(output, GetRoom(output)))
        return Readiness::NothingToPrint;

    const CGridInterRect data = m_formatGrid->GetDataRange();
    state.hasNoData = data.left == data.right || data.top == data.bottom;
    if (m_formatGrid->GetColumnCount() == 0 || m_formatGrid->GetRowCount() == 0)
        return Readiness::NothingToPrint;
    return state.hasNoData && !m_formatGrid->PrintsHeadersAlways() ? Readiness::NothingToPrint : Readiness::Ready;
}

CPrintGridObject::PageChoice CPrintGridObject::ChoosePage(const CPrintOutput& output, const CPrintGridState& state)
{
    const bool hasBegun = !state.part.IsEmpty();
    const bool wantsBreak = !hasBegun && HasAlign(PrintAlign::PageBreakBefore);
    // A later column of an item block may have less room than the next page, so waiting is always allowed there.
    if (output.columnIndex > 0)
        return wantsBreak ? PageChoice::NextPage : PageChoice::ThisPageIfItFits;
    if (hasBegun || state.hasWaited)
        return PageChoice::ThisPage;

    CPrintPageContent& content = GetPageContent();
    if (wantsBreak && content.DoesBreakMakeSense())
        return PageChoice::NextPage;
    return content.HasNextPageMoreRoom() ? PageChoice::ThisPageIfItFits : PageChoice::ThisPage;
}

bool CPrintGridObject::MayBegin(CPrintFormatRequest& request, CPrintGridState& state)
{
    // A grid that only waits for its linked object stays Unformatted, so that it is tried again.
    if (!ShouldPrint(request, state))
        return NotOnThisPage(state,
            GetConditionSource() && ConditionHolds() ? PrintStatus::Unformatted : PrintStatus::Skipped);
    state.status = HasExtent(PrintExtent::RepeatIfAny) ? PrintStatus::Conditional : PrintStatus::Formatted;
    return true;
}

bool CPrintGridObject::PlaceOnGrid(CPrintOutput& output, CPrintGridState& state, bool mustStay)
{
    auto columns = Cut(Qt::Horizontal, nullptr, output, mustStay);
    auto rows =
        columns ? Cut(Qt::Vertical, state.part.IsEmpty() ? nullptr : &state.part.rows, output, mustStay) : std::nullopt;
    if (!rows) {
        state.hasWaited = true;
        state.flags |= columns ? PrintStateFlag::BreakRequested : PrintStateFlag::Overflow;
        return NotOnThisPage(state, state.part.IsEmpty() ? PrintStatus::Unformatted : state.status);
    }
    if (state.part.IsEmpty())
        state.firstPage = output.pageNumber;
    state.part = {std::move(*columns), std::move(*rows)};
    state.placed = true;
    SetContinuation(state);
    return PlaceOnPage(output);
}

std::optional<CPrintGridLines> CPrintGridObject::Cut(Qt::Orientation direction, const CPrintGridLines* before,
    CPrintOutput& output, bool mustStay)
{
    using Overflow = CGridPageCutter::Overflow;
    const bool isHorizontal = direction == Qt::Horizontal;
    Overflow overflow = Overflow::Break;
    if (!HasExtent(isHorizontal ? PrintExtent::AllowHorizontalBreak : PrintExtent::AllowVerticalBreak))
        overflow = HasExtent(isHorizontal ? PrintExtent::Horizontal : PrintExtent::Vertical) ? Overflow::KeepTogether
                                                                                             : Overflow::Ignore;
    const QSize room = GetRoom(output);
    return CGridPageCutter(*m_formatGrid, direction, output)
        .Cut(before, isHorizontal ? room.width() : room.height(), overflow, mustStay);
}

QSize CPrintGridObject::GetRoom(const CPrintOutput& output) const
{
    return output.GetFreeRect().size().shrunkBy(GetDeviceMargins(output)).expandedTo({0, 0});
}

void CPrintGridObject::SetContinuation(CPrintGridState& state) const
{
    const CGridInterRect data = m_formatGrid->GetDataRange();
    // A table that only comes along again takes no pages for its further columns or for a break behind it, or what
    // follows it would never get a place. Its rows do go on, because only the last of them leave room below.
    const bool mayTakePages = !state.isRepeating;
    state.hasMoreColumns =
        mayTakePages && state.part.columns.end < data.right && !HasExtent(PrintExtent::RepeatHorizontal);
    state.hasMoreRows = state.part.rows.end < data.bottom || state.part.rows.openPiece;
    state.flags = (state.hasMoreColumns ? MoreToRight : 0) | (state.hasMoreRows ? MoreBelow : 0);
    if (mayTakePages && state.flags == 0 && HasAlign(PrintAlign::PageBreakAfter))
        state.flags = PrintStateFlag::BreakRequested | PrintStateFlag::BreakWanted;
}

QSize CPrintGridObject::ApplyMinimumSize(const QSize& size, const CPrintOutput& output) const
{
    return size.expandedTo({minWidth.ToDevice(&output, MeasureUnit::Pixels, Qt::Horizontal),
        minHeight.ToDevice(&output, MeasureUnit::Pixels, Qt::Vertical)});
}
