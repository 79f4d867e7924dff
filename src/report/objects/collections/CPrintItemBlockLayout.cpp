#include "report/objects/collections/CPrintItemBlockLayout.h"

#include "report/objects/attributes/CPrintAttributes.h"
#include "report/objects/base/PrintGeometry.h"
#include "report/objects/collections/CPrintItemBlock.h"
#include "report/objects/pages/CPrintPageBreak.h"
#include "report/objects/states/CPrintAttempt.h"
#include "report/output/pages/CPrintLayoutArea.h"

#include <QScopedValueRollback>

#include <algorithm>

namespace {

constexpr int MaxColumns = 100;

// Limits the number of columns so that each is at least one pixel wide.
int CountColumns(int wanted, int width, int gap)
{
    return std::clamp(wanted, 1, std::clamp((width + gap) / (gap + 1), 1, MaxColumns));
}

bool IsPrintedOnce(const CPrintObject& object)
{
    return object.TakesRoom() && !object.HasExtent(PrintExtent::RepeatIfAny | PrintExtent::RepeatVertical)
           && !object.GetConditionSource() && !object.IsNonPrinting() && !object.IsCollection();
}

bool IsPageBreak(const CPrintObject& object)
{
    return object.GetObjectType() == PrintObjectType::PageBreak;
}

bool IsHeading(const CPrintObject& object)
{
    return object.HasExtent(PrintExtent::AnyEdge) && object.HasExtent(PrintExtent::RepeatIfAny);
}

template<class Is> bool HasChild(CPrintObject& collection, Is is)
{
    const auto& children = collection.GetCollection()->GetChildren();
    return std::any_of(children.begin(), children.end(), [&](const auto& child) { return is(*child); });
}

// Tells whether anything of the object can be seen on the page that is being laid out.
bool Shows(CPrintObject& object)
{
    return object.GetObjectType() != PrintObjectType::PageBreak && !object.IsNonPrinting() && object.IsPlaced()
           && !object.IsBlank();
}

} // namespace

CPrintItemBlockColumns::CPrintItemBlockColumns(CPrintOutput& output, int count, int width, int gap)
    : m_output(output), m_pageArea(output.GetFreeRect()), m_count(CountColumns(count, width, gap)), m_gap(gap),
      m_columnWidth((width - (m_count - 1) * gap) / m_count), m_lowestTop(m_pageArea.top())
{
    if (m_count > 1)
        Enter(0);
}

CPrintItemBlockColumns::~CPrintItemBlockColumns()
{
    if (m_count > 1)
        m_output.columnIndex = 0;
}

void CPrintItemBlockColumns::Enter(int column)
{
    m_output.columnIndex = column;
    m_output.area->freeRect = {m_pageArea.left() + column * (m_columnWidth + m_gap), m_pageArea.top(), m_columnWidth,
        m_pageArea.height()};
    m_output.area->stopFlags = 0;
}

bool CPrintItemBlockColumns::MoveToNext()
{
    if (m_count == 1 || m_output.columnIndex + 1 >= m_count)
        return false;
    m_lowestTop = std::max(m_lowestTop, m_output.GetFreeRect().top());
    Enter(m_output.columnIndex + 1);
    return true;
}

QRect CPrintItemBlockColumns::GetRemainingArea() const
{
    if (m_count == 1)
        return m_output.GetFreeRect();
    return RectFromEdges(m_pageArea.left(), std::max(m_lowestTop, m_output.GetFreeRect().top()), RightEdge(m_pageArea),
        BottomEdge(m_pageArea));
}

CPrintItemBlockLayout::CPrintItemBlockLayout(CPrintItemBlock& block, CPrintFormatRequest& request,
    CPrintObjectState& state)
    : m_block(block), m_request(request), m_output(*request.context), m_state(state),
      m_isInRepetition(block.IsInRepetition()), m_area(m_output)
{
}

bool CPrintItemBlockLayout::Run()
{
    if (m_output.IsMeasuring())
        return Measure();
    m_state.flags &= m_request.IsFirstPass() ? PrintStateFlag::MovedToNextPage : 0u;
    if (m_output.IsAreaFull() && !m_request.IsFirstPass()) {
        m_block.MissPage(m_request);
        return false;
    }
    if (!IsDue())
        return false;
    if (m_state.IsWaiting() && m_block.LacksHeight(m_state.rect) && m_block.GetPageContent().HasNextPageMoreRoom()) {
        WaitForNextPage(PrintStateFlag::MovedToNextPage);
        return false;
    }

    CPrintFormatScope scope(m_request, m_block.HasExtent(PrintExtent::UseParentCursor));
    CPrintAttempt attempt(m_block, m_request);
    CPrintPageContent& content = m_block.GetPageContent();
    const bool isFinalPass = !m_request.IsFirstPass();
    const bool staysTogether = isFinalPass && !m_block.HasExtent(PrintExtent::AllowVerticalBreak)
                               && m_state.status == PrintStatus::Unformatted && content.HasNextPageMoreRoom();
    const bool textMayWait = isFinalPass && m_block.HasRunningTextChild() && content.MayRunningTextWait();
    const bool mayRetry = isFinalPass && m_block.HasRelayoutRelation();
    if (staysTogether || textMayWait || mayRetry)
        attempt.SaveStates();

    Outcome outcome = FormatChildren(attempt);
    if (mayRetry) {
        m_block.CheckRelations(m_request);
        if (m_request.HasFlag(CPrintFormatRequest::RunAgain)) {
            attempt.TakeBack();
            outcome = FormatChildren(attempt);
        }
    }

    const bool isPrinted = IsPrinted(outcome);
    if (isPrinted)
        Place(outcome, scope);
    const bool overruns = outcome.overruns || (isPrinted && BottomEdge(m_state.rect) > m_area.GetFreeRect().height());
    const bool textOverruns = isPrinted && DoesNewTextOverrun(outcome);
    const bool lacksRoom = overruns || (outcome.isCut && !(outcome.stopFlags & PrintStateFlag::BreakWanted));
    if ((staysTogether && lacksRoom) || (textMayWait && textOverruns)) {
        attempt.TakeBack();
        WaitForNextPage(PrintStateFlag::MovedToNextPage);
        return false;
    }
    if (textOverruns)
        content.SetOverrunLine(m_block.GetLineNumber());
    if (isPrinted)
        return Finish(outcome);
    LeaveOut(outcome, attempt);
    return false;
}

// A fixed text that comes on every page, such as a foot line, may reach into the margin on purpose.
bool CPrintItemBlockLayout::DoesNewTextOverrun(const Outcome& outcome) const
{
    const bool isInFlow = m_block.HasExtent(PrintExtent::ExtentTop) && !m_block.HasExtent(PrintExtent::RepeatIfAny);
    return (isInFlow || outcome.tookRoom) && m_block.DoesTextOverrun(m_area.GetFreeRect());
}

// The block has nothing new for this page. Its headings would lie over what follows; its fixed parts
// without an extent come on every page, unless they belong to a repetition or a cell.
void CPrintItemBlockLayout::LeaveOut(const Outcome& outcome, CPrintAttempt& attempt)
{
    if (!outcome.isCut && !Flows()) {
        if (m_background)
            m_request.page->RemoveItem(m_background);
    } else if (m_block.FindRepeatOrCell()) {
        attempt.RemoveFromPage();
    } else {
        attempt.RemoveWhatTakesRoom();
    }
    m_request.lastItem = nullptr;
    m_state.rect = {};
    if (outcome.isCut)
        WaitForNextPage(outcome.stopFlags);
    else if (!m_request.IsFirstPass())
        m_state.status = PrintStatus::Skipped;
}

void CPrintItemBlockLayout::WaitForNextPage(unsigned stopFlags)
{
    m_state.rect = {};
    m_state.flags = stopFlags | PrintStateFlag::BreakRequested;
    m_request.SetFlag(CPrintFormatRequest::NewPage, false);
}

bool CPrintItemBlockLayout::Finish(const Outcome& outcome)
{
    const bool isNew = m_state.firstPage == -1;
    if (isNew)
        m_state.firstPage = m_state.page;
    m_state.flags = outcome.stopFlags;
    if (m_state.GetPagesUsed(m_state.page) == m_block.GetMaxPages()) {
        m_state.status = PrintStatus::PageLimitReached;
        m_state.flags &= PrintStateFlag::BreakRequested;
    }
    AddClosingItem();
    const bool takesOwnRoom = m_block.HasExtent(PrintExtent::AnyEdge) && !m_state.rect.isNull();
    const bool repeats = m_block.HasExtent(PrintExtent::RepeatIfAny);
    const bool tookOwnRoom = takesOwnRoom && isNew && !repeats;
    if (takesOwnRoom && repeats)
        m_block.GetPageContent().AddHeading(m_block, m_state);
    else if ((tookOwnRoom && !outcome.leavesHeading) || outcome.hasNewLabel || (outcome.hasCaughtUp && !outcome.isCut))
        m_block.GetPageContent().SetHasNew();
    return outcome.tookRoom || tookOwnRoom || (outcome.followsBreak && m_state.rect.height() > 0);
}

// In a run that only measures no page gets full, so every child is formatted.
bool CPrintItemBlockLayout::Measure()
{
    if (!m_block.ConditionHolds()) {
        m_state.status = PrintStatus::Finished;
        return false;
    }
    m_state.status = PrintStatus::Formatted;
    m_block.ExecutePhaseExpressions(PrintPhase::BeforeFormatting);
    bool anyFormatted = false;
    for (const auto& child : m_block.GetChildren())
        anyFormatted |= child->Format(m_request);
    m_block.ExecutePhaseExpressions(PrintPhase::Formatting);
    return anyFormatted;
}

// True when the children are to be laid out on this page. A block that is left out gets a status that says why.
bool CPrintItemBlockLayout::IsDue()
{
    {
        const QScopedValueRollback<PrintStatus> placing(m_state.status, PrintStatus::Formatted);
        m_state.rect = {};
        if (!m_block.CPrintObject::PlaceOnPage(m_output))
            return false;
        if (m_block.HasAlign(PrintAlign::CanGrowHeight))
            SetBottomEdge(m_state.rect, m_area.GetFreeRect().height());
    }

    const bool wasLeftOut = m_state.status == PrintStatus::Finished || m_state.status == PrintStatus::Hidden;
    const bool hadItsChance = m_state.status == PrintStatus::Finished && !m_block.HasExtent(PrintExtent::RepeatIfAny)
                              && m_state.verdictPage != m_state.page;
    if (hadItsChance || !m_block.ShouldPrint(m_request, m_state)) {
        if (m_request.IsFirstPass())
            return false;
        m_state.status = m_block.DependsOnOthers() ? PrintStatus::Hidden : PrintStatus::Finished;
        m_block.AddHiddenItem(m_request);
        return false;
    }
    if (wasLeftOut)
        m_state.status = PrintStatus::Unformatted;

    const unsigned pagesBefore = std::max(0, m_state.GetPagesUsed(m_state.page) - 1);
    if (!m_request.IsFirstPass()
        && (pagesBefore >= static_cast<unsigned>(m_block.GetMaxPages())
            || m_state.status == PrintStatus::PageLimitReached)) {
        m_state.status = PrintStatus::Skipped;
        return false;
    }
    return true;
}

bool CPrintItemBlockLayout::HasFrame() const
{
    return m_block.GetAttributes().IsBrushSet() || m_block.GetAttributes().HasBorder();
}

// True when the block or a child takes room in the flow of the report; false when it only groups fixed parts.
bool CPrintItemBlockLayout::Flows() const
{
    const auto flows = [](const auto& child) {
        return child->HasExtent(PrintExtent::AnyEdge) && !child->HasExtent(PrintExtent::RepeatIfAny);
    };
    return m_block.TakesRoom() || std::any_of(m_block.GetChildren().begin(), m_block.GetChildren().end(), flows);
}

CPrintItemBlockLayout::Outcome CPrintItemBlockLayout::FormatChildren(const CPrintAttempt& attempt)
{
    m_area.Restore();
    m_block.StartTextFlow(m_output);
    if (m_output.HasFlag(CPrintOutput::FormattingPages) && !m_block.IsNonPrinting())
        m_block.ExecutePhaseExpressions(PrintPhase::BeforeFormatting);
    m_background = HasFrame() ? m_block.AddToPage(m_request) : nullptr;

    QRect& free = m_output.area->freeRect;
    m_block.ApplyInnerMargins(free, m_output);
    const int definedWidth = m_block.GetContentRect(m_output).width();
    const int gap = std::max(0, m_block.GetColumnGap().ToDevice(&m_output, MeasureUnit::Pixels, Qt::Horizontal));
    CPrintItemBlockColumns columns(m_output, m_block.GetColumnCount(), definedWidth > 0 ? definedWidth : free.width(),
        gap);

    Outcome outcome;
    for (const auto& child : m_block.GetChildren())
        FormatChild(*child, columns, outcome);
    if (m_output.IsAreaFull() || m_request.HasFlag(CPrintFormatRequest::AreaUsedUp))
        outcome.stopFlags |= PrintStateFlag::BreakRequested;
    outcome.isCut = outcome.stopFlags && !m_block.IsContentComplete(m_output);
    // A break at the end of a repetition's block ends the block too, or its headings would stand above the next
    // repetition. Outside all repeats they may be the letterhead of what follows.
    if (outcome.followsBreak && m_isInRepetition && !outcome.showsBehindBreak)
        outcome.followsBreak = !m_block.AreChildrenThrough(m_output);
    outcome.leavesHeading = outcome.isCut && attempt.HoldsReasonToWait();
    outcome.remainingArea = columns.GetRemainingArea();
    return outcome;
}

void CPrintItemBlockLayout::FormatChild(CPrintObject& child, CPrintItemBlockColumns& columns, Outcome& outcome)
{
    CPrintObjectState* state = child.GetState();
    if (!state)
        return;
    const bool isBreak = child.GetObjectType() == PrintObjectType::PageBreak;
    // What an earlier page of the block left behind is new on this one, also when it repeats or takes no room.
    const bool wasLeftBehind = m_state.firstPage != -1 && child.WasMoved();
    for (bool again = true; again;) {
        const bool wasFull = m_output.IsAreaFull();
        CPrintPageContent& content = m_block.GetPageContent();
        const bool hadNew = content.HasNew();
        const bool wasWanted = content.IsWanted();
        const bool tookRoom = child.Format(m_request);
        // In a repeat, a label goes to the next page with whatever waits, so it is no reason for the others to wait.
        if (!tookRoom && !wasLeftBehind && m_isInRepetition) {
            outcome.hasNewLabel |= content.HasNew() && !hadNew;
            content.SetHasNew(hadNew);
        }
        if (state->IsPlaced()) {
            outcome.tookRoom |= (tookRoom || wasLeftBehind) && !isBreak;
            outcome.hasCaughtUp |= wasLeftBehind;
            outcome.showsBehindBreak |= outcome.followsBreak && Shows(child);
            outcome.anyPlaced |= !child.IsNonPrinting();
            // What a block has begun with here doesn't come again on the page where it goes on.
            const bool beginsHere = child.IsObjectType(PrintObjectType::ItemBlock) && state->firstPage == m_state.page
                                    && m_isInRepetition && !child.IsThrough(m_output);
            const bool isWorthMore = m_state.firstPage == -1 || !child.IsBlankLabel();
            outcome.anyPlacedOnce |= ((IsPrintedOnce(child) && isWorthMore) || beginsHere) && !m_request.IsFirstPass();
            outcome.wroteText |= child.HasExtent(PrintExtent::AnyCursor);
            outcome.overruns |= child.TakesRoom() && !child.HasExtent(PrintExtent::AnyCursor)
                                && BottomEdge(state->rect) > m_output.GetFreeRect().height();
            if (state->column == -1)
                state->column = m_output.columnIndex;
        }
        outcome.followsBreak |= content.IsWanted() && !wasWanted && (isBreak || CountsBreakIn(child));
        child.AdvanceArea(m_output);

        const bool isFull = m_output.IsAreaFull() || m_request.HasFlag(CPrintFormatRequest::AreaUsedUp);
        if (isFull && !wasFull && columns.MoveToNext()) {
            m_request.SetFlag(CPrintFormatRequest::AreaUsedUp, false);
            again = !child.IsThrough(m_output);
            continue;
        }
        if (m_request.HasFlag(CPrintFormatRequest::AreaUsedUp))
            m_output.area->stopFlags |= CPrintLayoutArea::BreakRequested;
        // The flag lets an enclosing repeat tell a break, which is made only once, from a child that waits for room.
        if (isBreak && static_cast<CPrintPageBreak&>(child).IsBreaking()) {
            m_request.SetFlag(CPrintFormatRequest::AreaUsedUp);
            outcome.stopFlags |= PrintStateFlag::BreakWanted;
        }
        if (!wasFull && !state->IsDone())
            outcome.stopFlags |= state->status == PrintStatus::WaitsForNewPage
                                     ? PrintStateFlag::MovedToNextPage | PrintStateFlag::BreakWanted
                                     : state->flags;
        again = false;
    }
}

// In a repetition the break may also stand in a block with a heading, such as a letter. That block doesn't print here
// if it has ended, but the slip behind it does. Behind a list that breaks, the slip comes only if it brings no headings
// of this repetition along, because those would stand above the next one.
bool CPrintItemBlockLayout::CountsBreakIn(CPrintObject& child) const
{
    return m_isInRepetition && child.IsObjectType(PrintObjectType::ItemBlock) && HasChild(child, IsHeading)
           && (HasChild(child, IsPageBreak) || !m_block.GetPageContent().HasHeadingOf(m_state.store));
}

// The block prints when its children have placed something new. If they have only placed parts that take no room or
// that repeat, it prints the first time, and after that only with RepeatIfAny.
bool CPrintItemBlockLayout::IsPrinted(const Outcome& outcome) const
{
    if (outcome.tookRoom || outcome.followsBreak || outcome.anyPlacedOnce || outcome.leavesHeading)
        return true;
    if (m_request.IsFirstPass())
        return outcome.anyPlaced && m_state.IsPlaced();
    const bool isItsTurn = m_state.status == PrintStatus::Unformatted
                           || (m_state.status == PrintStatus::Formatted && m_block.HasExtent(PrintExtent::RepeatIfAny));
    return outcome.anyPlaced && isItsTurn && (!outcome.isCut || EndsWithHeadings());
}

// Otherwise the name of somebody without a text would come behind the break, above the next repetition.
bool CPrintItemBlockLayout::EndsWithHeadings() const
{
    const auto& children = m_block.GetChildren();
    const auto isThrough = [&](const auto& child) {
        return child->GetObjectType() == PrintObjectType::PageBreak || child->IsThrough(m_output);
    };
    return m_isInRepetition && std::all_of(children.begin(), children.end(), isThrough)
           && std::any_of(children.begin(), children.end(), [](const auto& child) { return Shows(*child); });
}

void CPrintItemBlockLayout::Place(const Outcome& outcome, CPrintFormatScope& scope)
{
    m_state.status = PrintStatus::Formatted;
    if (outcome.wroteText)
        m_block.CalculateCursorPos(m_output, scope);
    m_area.Restore();
    m_block.PlaceCollection(m_output, m_area.GetFreeRect(), outcome.remainingArea, outcome.wroteText);

    // A frame without a width of its own spans the whole free area.
    if (m_background && m_state.rect.width() == 0 && !m_block.HasExtent(PrintExtent::Horizontal))
        SetRightEdge(m_state.rect, m_area.GetFreeRect().width());
}

void CPrintItemBlockLayout::AddClosingItem()
{
    CPrintPageItem* closing = m_block.AddToPage(m_request);
    if (closing && m_background) {
        m_background->GetRenderData()->Init(m_block, m_request);
        closing->SetFlag(CPrintPageItem::Closing);
    }
    m_block.ExecutePhaseExpressions(PrintPhase::Formatting);
}
