// The part of CPrintObject that decides whether it is printed: its condition and the objects that it depends on.

#include "report/objects/base/CPrintFormatRequest.h"
#include "report/objects/base/CPrintObject.h"
#include "report/objects/base/CPrintOutput.h"
#include "report/objects/states/CPrintAttempt.h"
#include "report/objects/states/CPrintBaseParam.h"
#include "report/output/run/CPrintObjects.h"

#include <QScopeGuard>
#include <QScopedValueRollback>

#include <algorithm>
#include <optional>
#include <set>
#include <utility>

namespace {

// When it goes out of scope, every repeat around the object returns to the repetition that it was at.
class CPositionScope
{
public:
    CPositionScope(CPrintObject& object, const CPrintFormatRequest& request)
    {
        for (CPrintObject* around = &object; around; around = around->GetParent()) {
            if (around->IsObjectType(PrintObjectType::Repeat))
                m_positions.push_back(
                    {around, {around->GetStateStore(), request.context, false, request.IsFirstPass()}});
        }
    }
    ~CPositionScope()
    {
        for (auto entry = m_positions.rbegin(); entry != m_positions.rend(); ++entry) {
            if (entry->first->GetStateStore() != entry->second.store)
                entry->first->UpdatePosition(entry->second);
        }
    }
    Q_DISABLE_COPY(CPositionScope)

private:
    // The innermost repeat comes first.
    std::vector<std::pair<CPrintObject*, CPrintPositionRecord>> m_positions;
};

} // namespace

ConditionResult CPrintObject::EvaluateCondition()
{
    if (!m_condition)
        return ConditionResult::Holds;

    CPrintObjectState* const state = GetState();
    if (state)
        BeginAsking(*state);
    const CExpressionAnswers::Scope answers(state ? &state->asked.answers : nullptr);
    const ConditionResult result = EvaluateConditionAnew(state);
    if (state)
        state->asked.holds = result == ConditionResult::Holds;
    return result;
}

void CPrintObject::ForgetAskedCondition()
{
    if (CPrintObjectState* const state = GetState(false))
        state->asked = {};
}

// On one page the functions with a memory, such as HasChanged, answer once. They answer anew for each further page,
// except for a block or a repeat that goes on there. If the object has waited, it is as if it had not been asked.
void CPrintObject::BeginAsking(CPrintObjectState& state)
{
    const int page = GetPrintObjects() ? GetPrintObjects()->GetCurrentPageNumber() : -1;
    if (state.asked.page == page)
        return;
    if (state.IsWaiting())
        state.asked.answers.TakeBack();
    const bool goesOn = IsCollection() && !IsNonPrinting() && state.IsPlaced() && !HasExtent(PrintExtent::RepeatIfAny);
    if (!goesOn)
        state.asked = {};
    state.asked.page = page;
}

ConditionResult CPrintObject::EvaluateConditionAnew(const CPrintObjectState* state)
{
    // A repetition that has no page yet would begin on this one.
    std::optional<QScopedValueRollback<int>> firstPage;
    if (state && state->store && state->store->firstPage == -1 && GetPrintObjects())
        firstPage.emplace(state->store->firstPage, GetPrintObjects()->GetCurrentPageNumber());

    CExpressionScratchValue value;
    const bool hasValue = m_condition->EvaluateInto(value);
    if (value.GetType() != ExpressionType::Bool)
        return value.GetType() == ExpressionType::None ? ConditionResult::Fails : ConditionResult::NotBoolean;
    return hasValue && value.As<int>() ? ConditionResult::Holds : ConditionResult::Fails;
}

CPrintObject* CPrintObject::SetConditionSource(CPrintObject* source)
{
    for (const CPrintObject* link = source; link; link = link->m_conditionSource) {
        if (link == this)
            return m_conditionSource;
    }
    if (source)
        AddRelatedObjects(FindCommonAncestor(source), *this, *source);
    return std::exchange(m_conditionSource, source);
}

CPrintObject* CPrintObject::SetPrintIfEmptyEntry(int index, CPrintObject* object)
{
    return SetListEntry(m_printIfEmpty, index, object);
}

CPrintObject* CPrintObject::SetPrintIfNonEmptyEntry(int index, CPrintObject* object)
{
    return SetListEntry(m_printIfNonEmpty, index, object);
}

CPrintObject* CPrintObject::SetListEntry(CPrintObjectsBase& list, int index, CPrintObject* object)
{
    if (index >= static_cast<int>(list.size()))
        list.resize(index + 1);
    if (object)
        AddRelatedObjects(FindCommonAncestor(object), *this, *object);
    return std::exchange(list[index], object);
}

void CPrintObject::AddRelatedObjects(CPrintObject* ancestor, CPrintObject& dependent, CPrintObject& source)
{
    if (CPrintCollection* collection = ancestor ? ancestor->GetCollection() : nullptr)
        dependent.RegisterRelation(collection->AddRelation(std::make_unique<CPrintRelatedObjects>(dependent, source)));
}

void CPrintObject::RegisterRelation(const CPrintRelatedObject& relation)
{
    m_hasRelations = true;
    m_isConditionLate |= relation.GetKind() == CPrintRelatedObject::Kind::NumberOfPages
                         && relation.GetMode() == CPrintRelatedObject::ConditionMode;
}

bool CPrintObject::IsRootRelationTrue()
{
    return GetPrintObjects() && GetPrintObjects()->IsRelationSource(this);
}

void CPrintObject::AddPageItemRef(CPrintPageItem* item)
{
    if (item && m_hasRelations)
        m_pageItems.push_back(item);
}

void CPrintObject::RemovePageItemRef(CPrintPageItem* item)
{
    const auto last = std::find(m_pageItems.rbegin(), m_pageItems.rend(), item);
    if (last != m_pageItems.rend())
        m_pageItems.erase(std::prev(last.base()));
}

bool CPrintObject::IsConditionMet(CPrintOutput& output)
{
    if (m_isAskingOthers)
        return true;
    const QScopedValueRollback<bool> asking(m_isAskingOthers, true);
    if (m_conditionSource)
        return HasAlign(PrintAlign::FollowsFinish) || m_conditionSource->IsConditionMet(output);
    const auto isMet = [&](CPrintObject* listed) { return !listed || listed->IsConditionMet(output); };
    if (!m_printIfNonEmpty.empty() && std::all_of(m_printIfNonEmpty.begin(), m_printIfNonEmpty.end(), isMet))
        return true;
    const CPrintObjectState* state = GetState();
    return !state || state->status == PrintStatus::Skipped;
}

bool CPrintObject::IsEmptyAfterTrial(const CPrintObject& asker, CPrintFormatRequest& request)
{
    if (request.HasFlag(CPrintFormatRequest::RunningRelations))
        LookAhead(*request.context);
    const CPrintObjectState* state = GetState();
    if (!state || m_parent != asker.m_parent || m_isAskingOthers)
        return IsEmpty();
    const bool isThisPass = state->pass == 0 || state->pass == (request.IsFirstPass() ? 1 : 2);
    if (state->store == GetStateStore() && state->page == request.context->pageNumber && isThisPass)
        return IsEmpty();

    const CPrintAreaScope area(*request.context);
    CPrintAttempt trial(*this, request);
    trial.SaveStates();
    request.SetFlag(CPrintFormatRequest::LayoutOnly);
    Format(request);
    const bool isEmpty = IsEmpty();
    trial.TakeBack();
    return isEmpty;
}

bool CPrintObject::AnyListedNonEmpty(const CPrintObjectsBase& list, CPrintFormatRequest* request)
{
    return std::any_of(list.begin(), list.end(), [&](CPrintObject* listed) {
        return listed && !(request ? listed->IsEmptyAfterTrial(*this, *request) : listed->IsEmpty());
    });
}

bool CPrintObject::ListsAllow(CPrintFormatRequest* request)
{
    // Trials don't nest, because their number would grow exponentially with the depth.
    if (request && request->HasFlag(CPrintFormatRequest::LayoutOnly))
        request = nullptr;
    const QScopedValueRollback<bool> asking(m_isAskingOthers, true);
    return (m_printIfNonEmpty.empty() || AnyListedNonEmpty(m_printIfNonEmpty, request))
           && !AnyListedNonEmpty(m_printIfEmpty, request);
}

bool CPrintObject::SourceAllows(CPrintOutput& output, CPrintFormatRequest* request)
{
    if (!m_conditionSource || output.HasFlag(CPrintOutput::FormattingUpToPage) || m_isAskingOthers)
        return true;
    ShortenLink();
    if (OutlastsSource() && m_conditionSource->GetState()->firstPage < output.pageNumber)
        return true;
    const QScopedValueRollback<bool> asking(m_isAskingOthers, true);
    if (!m_conditionSource->DecidePrintable(output, request))
        return false;
    if (HasAlign(PrintAlign::FollowsFinish))
        return m_conditionSource->IsFinished(output);
    return !HasAlign(PrintAlign::FollowsCompletion) || m_conditionSource->IsFormatComplete(output, false);
}

bool CPrintObject::DecidePrintable(CPrintOutput& output, CPrintFormatRequest* request)
{
    const CPrintObjectState* state = GetState();
    if (!state)
        return false;
    if (m_conditionSource && !output.HasFlag(CPrintOutput::FormattingUpToPage))
        return SourceAllows(output, request);
    return state->IsPlaced() && ListsAllow(request);
}

bool CPrintObject::IsPrintable(CPrintOutput& output)
{
    return DecidePrintable(output, nullptr);
}

bool CPrintObject::IsPrintableFor(CPrintFormatRequest& request)
{
    return DecidePrintable(*request.context, &request);
}

bool CPrintObject::ShouldPrint(CPrintFormatRequest& request, const CPrintObjectState& state)
{
    // The condition is asked even when there is a verdict, because its functions may have to remember this object.
    return Decide(request, state, ConditionHolds());
}

bool CPrintObject::Decide(CPrintFormatRequest& request, const CPrintObjectState& state, bool conditionHolds)
{
    if (state.verdictPage != -1 && state.verdictPage == request.context->pageNumber)
        return state.verdict;
    return conditionHolds && (!FollowsSource() || SourceAllows(*request.context, &request)) && ListsAllow(&request);
}

// A collection prints its own content whatever becomes of its source. A source that encloses this object is still being
// laid out, so it has no status to follow yet.
bool CPrintObject::FollowsSource()
{
    return m_conditionSource && !IsCollection() && FindCommonAncestor(m_conditionSource) != m_conditionSource;
}

// An object that is linked itself passes every question on to its own source. Skipping it once and for all keeps a long
// chain of links from being followed again and again.
void CPrintObject::ShortenLink()
{
    constexpr unsigned AsksMore = PrintAlign::FollowsFinish | PrintAlign::FollowsCompletion;
    while (m_conditionSource->FollowsSource() && !m_conditionSource->HasAlign(AsksMore))
        m_conditionSource = m_conditionSource->m_conditionSource;
}

// An object that comes behind its source may find no room on the pages of the source. It is still due then, and prints
// on the pages after them.
bool CPrintObject::OutlastsSource()
{
    const CPrintObjectState* const source = m_conditionSource->GetState();
    const CPrintObjectState* const state = GetState();
    if (!source || source->firstPage == -1 || !state || !HasExtent(PrintExtent::AnyEdge)
        || HasAlign(PrintAlign::FollowsFinish | PrintAlign::FollowsCompletion) || !FollowsSource())
        return false;
    return state->IsWaiting() || state->firstPage == state->page;
}

bool CPrintObject::IsLinkedToStart()
{
    if (!HasAlign(PrintAlign::FollowsFinish) || !FollowsSource())
        return false;
    // A block, and an object that is printed again and again, count as beginning on each of their pages.
    const CPrintObject& source = *m_conditionSource;
    if (source.IsCollection())
        return !source.IsObjectType(PrintObjectType::ItemBlock);
    return source.TakesRoom() && !source.Repeats();
}

bool CPrintObject::IsGoneFromNextPage(RepetitionStart start)
{
    if (IsLinkedToStart())
        return true;
    // An object whose condition fails on this page too is only here because a relation overruled the condition. That
    // says nothing about the next page, so the object doesn't count as gone.
    if (!m_condition || !ConditionHolds())
        return false;
    CExpressionUndoScope assignments;
    const bool isGone = !ConditionHoldsOnNextPage(start);
    assignments.Undo();
    return isGone;
}

bool CPrintObject::WouldShow()
{
    CPrintObjectState& state = *GetState();
    const QScopedValueRollback<int> page(state.page, GetPrintObjects()->GetCurrentPageNumber());
    const CPrintAskedCondition asked = state.asked;
    CExpressionUndoScope trial;
    const bool shows = ConditionHolds() && !IsBlank();
    trial.Undo();
    state.asked = asked;
    return shows;
}

bool CPrintObject::ConditionHoldsOnNextPage(RepetitionStart start)
{
    CPrintObjects& root = *GetPrintObjects();
    const int page = root.GetCurrentPageNumber();
    std::set<int*> pageNumbers;
    CPrintAskedCondition asked;
    CPrintObjectState* const own = GetState();
    if (own) {
        asked = own->asked;
        // A repetition that moves as a whole is asked there as if it had not been here.
        if (start == RepetitionStart::NextPage)
            pageNumbers.insert(&own->asked.page);
    }
    for (CPrintObject* object = this; object; object = object->m_parent) {
        if (CPrintObjectState* state = object->GetState(false))
            pageNumbers.insert(&state->page);
        CPrintBaseParam* const store = object->GetParentStateStore();
        if (store && store->firstPage == page && start == RepetitionStart::NextPage)
            pageNumbers.insert(&store->firstPage);
    }
    const auto turnPages = [&](int count) {
        root.SetCurrentPageNumber(root.GetCurrentPageNumber() + count);
        for (int* number : pageNumbers)
            *number += count;
    };
    turnPages(1);
    const auto turnBack = qScopeGuard([&] {
        turnPages(-1);
        if (own)
            own->asked = asked;
    });
    return ConditionHolds();
}

bool CPrintObject::UpdateConditionState(CPrintFormatRequest& request, CPrintPageItem& item)
{
    // A first pass only shows again what the last page showed.
    if (request.IsFirstPass() || item.HasFlag(CPrintPageItem::Forced) || (!m_condition && !DependsOnOthers()))
        return true;
    const CPositionScope position(*this, request);
    if (item.GetStateStore() != GetStateStore())
        UpdatePosition({item.GetStateStore(), request.context, true, request.IsFirstPass()});
    CPrintObjectState* state = GetState();
    if (!state)
        return true;

    // The condition keeps the answer with which the object was placed, unless it reads another object. An earlier
    // verdict for this page stands, because the page was laid out according to it.
    const bool isAnswered = state->asked.page == request.context->pageNumber && !m_conditionReadsOthers;
    const bool prints = Decide(request, *state, isAnswered ? state->asked.holds : ConditionHolds());
    if (prints == item.IsPrintable())
        return true;
    item.SetPrintable(prints);
    state->verdictPage = request.context->pageNumber;
    state->verdict = prints;
    if (prints != state->IsPlaced())
        state->status = prints ? PrintStatus::Formatted : PrintStatus::Hidden;
    return !HasExtent(PrintExtent::AnyEdge | PrintExtent::UpdateCursor) && !IsCollection();
}

bool CPrintObject::UpdatePageItemConditions(CPrintFormatRequest& request)
{
    // The loop works on a copy, because trial layouts add and remove page items.
    std::vector<CPrintPageItem*> items;
    std::copy_if(m_pageItems.begin(), m_pageItems.end(), std::back_inserter(items),
        [&](const CPrintPageItem* item) { return item->GetPage() == request.page; });
    bool allStay = true;
    for (CPrintPageItem* item : items)
        allStay &= UpdateConditionState(request, *item);
    return allStay;
}
