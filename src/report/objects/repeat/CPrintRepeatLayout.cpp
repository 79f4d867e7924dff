#include "report/objects/repeat/CPrintRepeatLayout.h"

#include "report/objects/attributes/CPrintAttributes.h"
#include "report/objects/base/PrintGeometry.h"
#include "report/objects/collections/CPrintGroup.h"
#include "report/objects/pages/CPageSetup.h"
#include "report/objects/pages/CPrintPageBreak.h"
#include "report/objects/repeat/CPrintRepeat.h"
#include "report/objects/repeat/CPrintRepeatParamEnum.h"
#include "report/objects/repeat/CPrintRepeatState.h"
#include "report/objects/states/CPrintAttempt.h"
#include "report/output/listeners/CPrintNotifier.h"
#include "report/output/pages/CPrintLayoutArea.h"
#include "report/output/run/CPrintObjects.h"

#include <QScopedValueRollback>

#include <algorithm>

namespace {

float GetZoom(int content, int room)
{
    return content > 0 && room > 0 ? static_cast<float>(room + content) / static_cast<float>(content) : 1;
}

// True for a collection that only its parts give a height, so that they alone tell whether it takes room.
bool IsAsHighAsItsParts(CPrintObject& object, const CPrintOutput& output)
{
    const bool mayBe = object.IsCollection() && !object.IsObjectType(PrintObjectType::Grid);
    if (!mayBe || object.GetCollection()->HasRunningTextChild())
        return false;
    if (!object.HasExtent(PrintExtent::AnyEdge))
        return dynamic_cast<CPrintGroup*>(&object) != nullptr;
    return output.ResolveInArea(object.GetDefinitionRect()).height() == 0;
}

} // namespace

CPrintRepeatLayout::CPrintRepeatLayout(CPrintRepeat& repeat, CPrintRepeatState& state, CPrintFormatRequest& request)
    : m_repeat(repeat), m_state(state), m_request(request), m_output(*request.context), m_area(*m_output.area),
      m_entry(m_output), m_start(request.page ? request.page->GetPosition() : CPrintPage::Position()),
      m_textScope(request, repeat.HasExtent(PrintExtent::UseParentCursor)), m_isFirstPass(request.IsFirstPass()),
      m_fitsToPage(repeat.HasAlign(PrintAlign::CanFitToPage) && !m_isFirstPass)
{
}

bool CPrintRepeatLayout::Run()
{
    if (!IsDue())
        return false;
    CPrintPageContent& content = m_repeat.GetPageContent();
    CPrintAttempt attempt(m_repeat, m_request);
    const bool textMayWait = !m_isFirstPass && m_repeat.HasRunningTextChild() && content.MayRunningTextWait();
    if (textMayWait)
        attempt.SaveStates();

    Begin();
    CPrintRepeatSlots slotsOfPage = m_repeat.MakeSlots(m_output);
    const bool isInterrupted = LayOutRepetitions(slotsOfPage);
    slotsOfPage.End();
    if (!m_hasPlaced) {
        LeaveBlank(isInterrupted);
        return false;
    }
    m_repeat.CheckRelations(m_request);
    m_repeat.UpdatePosition({nullptr, &m_output, false, m_isFirstPass});
    m_roomLeft = m_area.freeRect.size();
    Finish(isInterrupted);
    if (!m_repeat.DoesTextOverrun(m_entry.GetFreeRect()))
        return true;
    if (!textMayWait) {
        content.SetOverrunLine(m_repeat.GetLineNumber());
        return true;
    }
    attempt.TakeBack();
    WaitWithRunningText();
    return false;
}

bool CPrintRepeatLayout::IsDue()
{
    const bool hadOverflow = std::exchange(m_state.flags, 0) & PrintStateFlag::Overflow;
    if (m_state.IsDone())
        return false;
    // Only a table that was too wide goes on in a first pass.
    if (m_isFirstPass)
        return hadOverflow && m_state.HasPageRepetitions() && !IsPageOver();
    // An array may still be filled by what comes before the repeat on a later page.
    const bool staysEmpty = m_state.GetCount() == 0 && m_repeat.m_arrayName.isEmpty();
    if (IsPageOver() && !staysEmpty)
        return false;
    if (staysEmpty || m_state.status == PrintStatus::PageLimitReached || m_repeat.m_pageLimit == 0 || !IsWanted()) {
        m_state.status = PrintStatus::Skipped;
        m_state.rect = {};
        return false;
    }
    CPrintObject* const source = m_repeat.GetConditionSource();
    const CPrintObjectState* const sourceState = source ? source->GetState() : nullptr;
    const bool sourceWaits = sourceState && sourceState->status == PrintStatus::Unformatted;
    if (sourceWaits && m_repeat.HasAlign(PrintAlign::PageBreakBefore) && m_state.status == PrintStatus::Unformatted) {
        m_state.status = PrintStatus::WaitsForNewPage;
        return false;
    }
    return true;
}

// PrintIfEmpty and PrintIfNonEmpty count only when the repeat begins. A condition source never keeps the repeat from
// printing; it only has a say in PageBreakBefore.
bool CPrintRepeatLayout::IsWanted() const
{
    const bool begins = m_state.status == PrintStatus::Unformatted && !m_repeat.GetConditionSource();
    return begins ? m_repeat.ShouldPrint(m_request, m_state) : m_repeat.ConditionHolds();
}

void CPrintRepeatLayout::Begin()
{
    if (!m_isFirstPass && m_output.columnIndex == 0)
        m_state.firstRepetition = CPrintRepeatState::NoRepetition;
    // Children that lie at the parent's edges, and running text, need a rectangle now.
    const PrintStatus status = std::exchange(m_state.status, PrintStatus::Formatted);
    m_repeat.PlaceOnPage(m_output);
    m_state.status = status;

    m_repeat.ApplyInnerMargins(m_area.freeRect, m_output);
    m_repeat.StartTextFlow(m_output);
    if (m_output.HasFlag(CPrintOutput::FormattingPages) && !m_repeat.IsNonPrinting())
        m_repeat.ExecutePhaseExpressions(PrintPhase::BeforeFormatting);
}

bool CPrintRepeatLayout::LayOutRepetitions(CPrintRepeatSlots& slotsOfPage)
{
    m_reached = m_isFirstPass ? m_state.lastRepetition : m_state.resumeRepetition;
    CPrintRepeatParamEnumSet walk(m_repeat, &m_output, m_isFirstPass);
    walk.SkipTo(m_reached);
    while (CPrintBaseParam* store = walk.Next()) {
        m_reached = store->index;
        if (!m_isFirstPass)
            m_repeat.ReportProgress(PrintEventKind::Formatting, m_state.GetCount());
        if (m_repeat.IsNonPrinting())
            m_repeat.ExecutePhaseExpressions(PrintPhase::BeforeFormatting);

        const QRect slot = m_area.freeRect;
        Outcome outcome = LayOutRepetition(*store);
        const bool isKept = IsKept(outcome);
        const bool hasFilledColumn = slotsOfPage.HasColumns() && HasFilledColumn(outcome);
        if (hasFilledColumn)
            outcome = LookBehindFullColumn(*store, slot, outcome);
        m_stateFlags |= outcome.stateFlags | (outcome.hasWaiting ? PrintStateFlag::MovedToNextPage : 0u);
        m_hasBreak |= outcome.hasBreak;

        m_isReachedThrough = false;
        if (outcome.stateFlags || outcome.hasWaiting || outcome.hasBreak)
            return true;
        if (hasFilledColumn)
            slotsOfPage.EndFullColumn();
        const bool hasMore = m_reached + 1 < m_state.GetCount();
        // A full page interrupts only a repeat that has something left. Otherwise a page break behind it would wait for
        // the next page, and leave that one blank.
        const bool isAllThrough = !m_isFirstPass && !hasMore && m_repeat.AreChildrenThrough(m_output);
        if ((IsPageOver() && !isAllThrough) || (m_isFirstPass && hasMore))
            return true;
        m_isReachedThrough = !m_isFirstPass && (hasMore || hasFilledColumn || isAllThrough);
        const bool wouldCover = outcome.labelBottom && outcome.lowestCoveringTop >= m_area.freeRect.top();
        if (wouldCover)
            m_area.freeRect.setTop(
                std::clamp(*outcome.labelBottom, m_area.freeRect.top(), BottomEdge(m_area.freeRect)));
        if (hasMore && isKept) {
            slotsOfPage.Next();
            if ((wouldCover && !slotsOfPage.HasColumns()) || IsPageOver()) {
                m_hasBreak = true;
                return true;
            }
        }
    }
    return false;
}

CPrintRepeatLayout::Outcome CPrintRepeatLayout::LayOutRepetition(CPrintBaseParam& store)
{
    CPrintAttempt attempt(m_repeat, m_request);
    attempt.SaveStates();
    const int firstPage = store.firstPage;
    const QRect freeRect = m_area.freeRect;
    const auto restoreArea = [&] {
        m_area.freeRect = freeRect;
        m_area.stopFlags = 0;
    };
    const auto formatChildren = [&] {
        Outcome outcome = FormatChildren(store);
        outcome.leavesHeading = outcome.hasWaiting && attempt.HoldsReasonToWait();
        return outcome;
    };

    Outcome outcome = formatChildren();
    if (IsKept(outcome) && m_repeat.HasRelayoutRelation() && !m_isFirstPass) {
        m_repeat.CheckRelations(m_request);
        m_repeat.UpdatePosition({&store, &m_output, true, false});
        if (m_request.HasFlag(CPrintFormatRequest::RunAgain)) {
            attempt.TakeBack();
            restoreArea();
            outcome = formatChildren();
        }
    }
    // The repetition turns out to have ended on an earlier page, so its statements must not have run. It is laid out
    // again without them.
    const bool hadEnded = store.lastPage != -1 && !IsKept(outcome) && !outcome.hasWaiting;
    if (hadEnded && attempt.HasAssignments() && !m_repeat.GetPrintObjects()->IsInEndedRepetition()) {
        attempt.TakeBack();
        restoreArea();
        outcome = FormatEndedRepetition(store);
    }
    if (LeavesOnlyLabels(outcome)) {
        attempt.TakeBack();
        restoreArea();
        if (m_repeat.GetPageContent().HasNextPageMoreRoom()) {
            outcome = {};
            outcome.hasWaiting = true;
        } else {
            outcome = formatChildren();
        }
    }
    if (IsKept(outcome)) {
        Record(store, outcome);
        return outcome;
    }
    // What did fit has to come again on the next page, along with what didn't.
    if (outcome.hasWaiting) {
        attempt.TakeBack();
    } else {
        attempt.RemoveFromPage();
        store.lastPage = m_output.pageNumber;
        // What has been removed doesn't lie in this column either, so that a heading comes again in the next.
        for (const auto& child : m_repeat.GetChildren()) {
            if (CPrintObjectState* const state = child->GetState())
                state->column = -1;
        }
    }
    store.firstPage = firstPage;
    if (!outcome.hasBreak)
        restoreArea();
    return outcome;
}

// True when only labels, which take no room, are left for the next page. There they would lie on the next repetition,
// so the whole repetition goes along with them if it can.
bool CPrintRepeatLayout::LeavesOnlyLabels(const Outcome& outcome) const
{
    if (m_isFirstPass || outcome.goesOn || !outcome.hasWaiting || !IsKept(outcome))
        return false;
    bool leavesLabel = false;
    for (const auto& child : m_repeat.GetChildren()) {
        if (child->IsThrough(m_output))
            continue;
        if (child->HasExtent(PrintExtent::AnyEdge) || child->IsCollection())
            return false;
        leavesLabel = true;
    }
    return leavesLabel;
}

bool CPrintRepeatLayout::HasFilledColumn(const Outcome& outcome) const
{
    const bool endsPage = outcome.hasBreak || m_request.HasFlag(CPrintFormatRequest::AreaUsedUp)
                          || outcome.stateFlags & PrintStateFlag::Overflow;
    return !m_isFirstPass && IsKept(outcome) && !endsPage && m_area.freeRect.height() == 0;
}

// The children behind the one that filled the column have not been laid out. They are tried in an empty column. If
// nothing lands there the repetition is complete, and only a page break among them ends the page.
CPrintRepeatLayout::Outcome CPrintRepeatLayout::LookBehindFullColumn(CPrintBaseParam& store, const QRect& column,
    const Outcome& soFar)
{
    const CPrintAreaScope filled(m_output);
    CPrintAttempt trial(m_repeat, m_request);
    trial.SaveStates();
    m_area.freeRect = column;
    m_area.stopFlags = 0;
    const Outcome rest = FormatEndedRepetition(store);
    if (IsKept(rest) || rest.hasWaiting) {
        trial.TakeBack();
        Outcome unfinished = soFar;
        unfinished.stateFlags |= PrintStateFlag::BreakRequested;
        return unfinished;
    }
    // The states go back so that relations still find the children on this page. After a page break they stay, because
    // the break must remember that it was made.
    if (rest.hasBreak)
        trial.RemoveFromPage();
    else
        trial.TakeBackLayout();
    return rest;
}

CPrintRepeatLayout::Outcome CPrintRepeatLayout::FormatEndedRepetition(CPrintBaseParam& store)
{
    const auto ended = m_repeat.GetPrintObjects()->SetInEndedRepetition(true);
    return FormatChildren(store);
}

CPrintRepeatLayout::Outcome CPrintRepeatLayout::FormatChildren(CPrintBaseParam& store)
{
    Outcome outcome;
    outcome.goesOn = store.firstPage != -1;
    if (!outcome.goesOn)
        store.firstPage = m_output.pageNumber;
    std::vector<CPrintObject*> pending;
    int position = 0;
    for (const auto& child : m_repeat.GetChildren()) {
        m_repeat.SetChildCursor(++position);
        CPrintObjects* const root = m_repeat.GetPrintObjects();
        if (child->GetObjectType() == PrintObjectType::PageSetup && root && !m_area.IsFull())
            root->SetPageSetup(static_cast<CPageSetup*>(child.get()));
        CPrintObjectState* const state = child->GetState();
        if (!state || LiesInEarlierColumn(*child, *state))
            continue;
        FormatChild(*child, *state, outcome);
        if (state->status == PrintStatus::Conditional && !child->HasExtent(PrintExtent::AnyEdge))
            pending.push_back(child.get());
    }
    // Children that repeat and take no room, such as lines and captions, print only if their repetition is kept.
    for (CPrintObject* child : pending) {
        if (!IsKept(outcome))
            child->GetState()->status = PrintStatus::Skipped;
        else if (child->ConditionHolds())
            child->GetState()->status = PrintStatus::Formatted;
    }
    return outcome;
}

void CPrintRepeatLayout::FormatChild(CPrintObject& child, CPrintObjectState& state, Outcome& outcome)
{
    CPrintPageContent& content = m_repeat.GetPageContent();
    const bool hadNew = content.HasNew();
    const bool wasPageOver = IsPageOver();
    const CPrintPage::Position before = m_request.page ? m_request.page->GetPosition() : CPrintPage::Position();
    const bool wasLeftBehind = outcome.goesOn && child.WasMoved();
    Placement placement = PlaceChild(child, state, !m_hasPlaced && outcome.placement != Placement::Formatted);
    // What the repetition left behind on an earlier page is new on this one, also when it repeats or takes no room.
    if (wasLeftBehind && state.IsPlaced() && child.GetObjectType() != PrintObjectType::PageBreak) {
        placement = Placement::Formatted;
        outcome.hasCaughtUp = true;
    }
    // A label goes to the next page with a repetition that waits, so it is no reason for the others to wait.
    if (placement != Placement::Formatted) {
        outcome.hasNew |= content.HasNew() && !hadNew;
        content.SetHasNew(hadNew);
    }
    outcome.placement = std::max(outcome.placement, placement);
    outcome.hasRunningText |= placement == Placement::Formatted && child.HasExtent(PrintExtent::UpdateCursor);

    switch (GetEnding(child, state, placement, wasPageOver)) {
    case Ending::None: break;
    case Ending::Breaks: outcome.hasBreak = true; break;
    // A child that waits behind a break doesn't take the repetition back, or the break would recur on every page.
    case Ending::Waits: outcome.hasWaiting |= !outcome.hasBreak; break;
    }
    if (!wasPageOver)
        outcome.stateFlags |= state.flags;
    if (IsWantedBreak(child, state))
        outcome.stateFlags |= PrintStateFlag::BreakWanted;
    if (m_fitsToPage && child.IsPrintable(m_output))
        outcome.contentSize += child.GetContentSize(m_output);

    child.AdvanceArea(m_output);
    if (outcome.goesOn && placement == Placement::Formatted && !content.IsNeedless())
        NoteLabels(child, before, outcome);
    if (state.IsPlaced() && state.column == -1)
        state.column = m_output.columnIndex;
}

void CPrintRepeatLayout::NoteLabels(CPrintObject& child, CPrintPage::Position since, Outcome& outcome) const
{
    const bool isBlank = child.IsBlank();
    for (int index = since.count; m_request.page && index < m_request.page->GetItemCount(); ++index) {
        const CPrintPageItem& item = *m_request.page->GetItems()[index];
        CPrintObject& object = *item.GetObject();
        if (!item.IsPrintable() || object.HasExtent(PrintExtent::RepeatIfAny) || IsAsHighAsItsParts(object, m_output))
            continue;
        const QRect rect = item.GetRenderData()->GetRect();
        const bool takesRoom = object.HasExtent(PrintExtent::AnyEdge);
        if (takesRoom && (isBlank || rect.height() <= 0))
            continue;
        // The next repetition may lie beside a value, but not on a table or a block.
        outcome.goesOnWithRoom = takesRoom || (outcome.goesOnWithRoom && !object.IsCollection());
        if (outcome.goesOnWithRoom) {
            outcome.labelBottom.reset();
            continue;
        }
        outcome.labelBottom = std::max(outcome.labelBottom.value_or(0), BottomEdge(rect));
        // A value that begins higher than what follows stands beside something, and may be a little higher than that.
        const int coveringTop = object.IsCollection() ? BottomEdge(rect) - 1 : rect.top();
        outcome.lowestCoveringTop = std::max(outcome.lowestCoveringTop, coveringTop);
    }
}

CPrintRepeatLayout::Placement CPrintRepeatLayout::PlaceChild(CPrintObject& child, CPrintObjectState& state,
    bool isFirstOnPage)
{
    const bool wasPlaced = state.IsPlaced();
    const bool takesNewRoom = child.Format(m_request);
    // A page break never counts as content, or its repetition would be kept on the page after the break too.
    if (child.GetObjectType() == PrintObjectType::PageBreak)
        return Placement::Nothing;
    if (state.status == PrintStatus::WaitsForNewPage && !m_isFirstPass) {
        // A heading or a label that is the first thing of the repeat stays with what stands above it.
        if (takesNewRoom || !isFirstOnPage || child.IsCollection())
            return Placement::Nothing;
        PlaceDespiteBreak(child, state);
        return Placement::Formatted;
    }
    if (takesNewRoom)
        return Placement::Formatted;
    const bool isNew = !wasPlaced && state.IsPlaced() && !child.HasExtent(PrintExtent::RepeatIfAny);
    return isNew ? Placement::Shown : Placement::Nothing;
}

bool CPrintRepeatLayout::IsWantedBreak(CPrintObject& child, const CPrintObjectState& state) const
{
    if (child.GetObjectType() == PrintObjectType::PageBreak)
        return static_cast<CPrintPageBreak&>(child).IsBreaking();
    return state.status == PrintStatus::WaitsForNewPage && !m_isFirstPass;
}

CPrintRepeatLayout::Ending CPrintRepeatLayout::GetEnding(CPrintObject& child, const CPrintObjectState& state,
    Placement placement, bool wasPageOver) const
{
    const bool breaks = IsWantedBreak(child, state);
    if (child.GetObjectType() == PrintObjectType::PageBreak)
        return breaks ? Ending::Breaks : Ending::None;
    if (breaks || state.flags & PrintStateFlag::MovedToNextPage)
        return Ending::Waits;
    if (wasPageOver && !child.IsThrough(m_output))
        return Ending::Waits;
    if (!(state.flags & PrintStateFlag::BreakRequested))
        return Ending::None;
    if (!child.IsCollection() || m_request.HasFlag(CPrintFormatRequest::AreaUsedUp))
        return Ending::Breaks;
    // The collection either goes on below what it placed here, or has found no room for its beginning.
    return placement == Placement::Formatted || child.IsThrough(m_output) ? Ending::None : Ending::Waits;
}

bool CPrintRepeatLayout::LiesInEarlierColumn(CPrintObject& child, const CPrintObjectState& state) const
{
    return state.column != -1 && state.column < m_output.columnIndex && child.IsFormatComplete(m_output, true);
}

void CPrintRepeatLayout::PlaceDespiteBreak(CPrintObject& child, CPrintObjectState& state)
{
    state.status = PrintStatus::Formatted;
    if (m_request.HasFlag(CPrintFormatRequest::LayoutOnly))
        return;
    child.AddToPage(m_request);
    child.ExecutePhaseExpressions(PrintPhase::Formatting);
}

// True when the repetition stays on this page. If nothing in it took room it would lie over the next repetition, so it
// stays only when it ends with a break or when none of its children ever takes new room.
bool CPrintRepeatLayout::IsKept(const Outcome& outcome) const
{
    if (outcome.placement == Placement::Formatted || outcome.leavesHeading)
        return true;
    if (outcome.placement == Placement::Nothing || outcome.hasWaiting || m_repeat.IsNonPrinting())
        return false;
    return outcome.hasBreak || !MayTakeNewRoom();
}

// Headings, such as the line below a name, take no new room.
bool CPrintRepeatLayout::MayTakeNewRoom() const
{
    const auto& children = m_repeat.GetChildren();
    return std::any_of(children.begin(), children.end(), [](const auto& child) {
        const bool isHeading = child->HasExtent(PrintExtent::RepeatIfAny) && !child->IsCollection();
        return child->HasExtent(PrintExtent::AnyEdge) && !isHeading;
    });
}

void CPrintRepeatLayout::Record(CPrintBaseParam& store, const Outcome& outcome)
{
    if (outcome.hasCaughtUp || (outcome.hasNew && !outcome.leavesHeading))
        m_repeat.GetPageContent().SetHasNew();
    if (!std::exchange(m_hasPlaced, true))
        NameDocument();
    m_hasRunningText |= outcome.hasRunningText;
    m_contentSize += outcome.contentSize;
    if (!m_state.HasPageRepetitions())
        m_state.firstRepetition = store.index;
    m_state.lastRepetition = store.index;
    store.lastPage = std::max(store.lastPage, m_output.pageNumber);
}

void CPrintRepeatLayout::NameDocument()
{
    CPrintPageItem* const setup = m_request.page ? m_request.page->GetPageSetupItem() : nullptr;
    auto* const data = setup ? dynamic_cast<CPrintPageSetupRenderData*>(setup->GetRenderData()) : nullptr;
    if (data && !m_request.HasFlag(CPrintFormatRequest::LayoutOnly) && m_repeat.IsRepeatMember(m_output))
        data->documentName = m_repeat.GetOutputParams().EvaluateFilename();
}

bool CPrintRepeatLayout::FitToPage(CPrintRepeat& repeat, CPrintRepeatState& state, CPrintFormatRequest& request)
{
    CPrintOutput& output = *request.context;
    const QScopedValueRollback horizontal(output.horizontalZoom, 1.f);
    const QScopedValueRollback vertical(output.verticalZoom, 1.f);
    CPrintAttempt attempt(repeat, request);
    attempt.SaveStates();
    {
        CPrintRepeatLayout trial(repeat, state, request);
        const bool hasPlaced = trial.Run();
        output.horizontalZoom = GetZoom(trial.m_contentSize.width(), trial.m_roomLeft.width());
        output.verticalZoom = GetZoom(trial.m_contentSize.height(), trial.m_roomLeft.height());
        if (output.horizontalZoom == 1 && output.verticalZoom == 1)
            return hasPlaced;
    }
    attempt.TakeBack();
    return CPrintRepeatLayout(repeat, state, request).Run();
}

void CPrintRepeatLayout::Finish(bool isInterrupted)
{
    if (m_state.firstPage == -1)
        m_state.firstPage = m_output.pageNumber;
    m_state.resumeRepetition = GetResumeRepetition();
    m_state.flags = m_stateFlags | (isInterrupted ? PrintStateFlag::BreakRequested : 0u);
    if (static_cast<unsigned>(m_state.GetPagesUsed(m_output.pageNumber)) >= m_repeat.m_pageLimit)
        m_state.status = PrintStatus::PageLimitReached;
    else
        m_state.status = m_reached + 1 < m_state.GetCount() ? PrintStatus::Formatted : PrintStatus::AllLaidOut;
    if (m_hasBreak)
        m_request.SetFlag(CPrintFormatRequest::AreaUsedUp);
    if (m_repeat.HasExtent(PrintExtent::UseParentCursor))
        return;

    const QRect remaining = m_area.freeRect;
    m_entry.Restore();
    if (m_hasRunningText)
        m_repeat.CalculateCursorPos(m_output, m_textScope);
    m_repeat.PlaceCollection(m_output, m_entry.GetFreeRect(), remaining, m_hasRunningText);
    // The fill of the repeat must not hide the repetitions.
    if (!m_request.HasFlag(CPrintFormatRequest::LayoutOnly) && m_repeat.AddToPage(m_request)
        && m_repeat.GetAttributes().IsBrushSet())
        m_request.page->MoveLastItemTo(m_start);
}

void CPrintRepeatLayout::LeaveBlank(bool isInterrupted)
{
    if (m_isFirstPass)
        return;
    m_state.rect = {};
    if (isInterrupted) {
        m_state.flags = m_stateFlags | PrintStateFlag::BreakRequested;
        if (m_hasBreak)
            m_request.SetFlag(CPrintFormatRequest::AreaUsedUp);
        m_state.resumeRepetition = GetResumeRepetition();
    } else if (!m_state.HasPageRepetitions()) {
        m_state.status = PrintStatus::Skipped;
    }
}

void CPrintRepeatLayout::WaitWithRunningText()
{
    if (m_output.columnIndex == 0)
        m_state.firstRepetition = CPrintRepeatState::NoRepetition;
    m_state.rect = {};
    m_state.flags = PrintStateFlag::BreakRequested | PrintStateFlag::MovedToNextPage;
}

bool CPrintRepeatLayout::IsPageOver() const
{
    return m_area.IsFull() || m_request.HasFlag(CPrintFormatRequest::AreaUsedUp);
}
