#include "report/objects/repeat/CPrintRepeat.h"

#include "expression/nodes/CExpressionMap.h"
#include "expression/nodes/CExpressionUndoScope.h"
#include "report/definitions/document/CPrintDocumentFile.h"
#include "report/objects/base/CPrintFormatRequest.h"
#include "report/objects/base/CPrintOutput.h"
#include "report/objects/repeat/CPrintRepeatParamEnum.h"
#include "report/objects/repeat/CPrintRepeatState.h"
#include "report/output/listeners/CPrintNotifier.h"
#include "report/output/pages/CPrintPageItem.h"
#include "report/output/run/CPrintObjects.h"

#include <QCoreApplication>
#include <QScopedValueRollback>

#include <algorithm>

namespace {

constexpr unsigned InitLoopPhases = PrintPhase::BeforeInitLoop | PrintPhase::AfterInitLoop;

CPrintSortValues EvaluateKeys(const CPrintSortDescriptor& order)
{
    CPrintSortValues values;
    for (const CPrintSortKey& key : order.keys) {
        CExpressionVariant value;
        values.push_back(key.expression->EvaluateInto(value) ? std::optional(std::move(value)) : std::nullopt);
    }
    return values;
}

std::vector<CPrintRepeatBackup>::iterator FindBackup(CPrintRepeatState& state, const CPrintBackupStateID& id)
{
    return std::find_if(state.backups.begin(), state.backups.end(),
        [&](const CPrintRepeatBackup& backup) { return backup.id->Equals(id); });
}

} // namespace

CPrintRepeat::CPrintRepeat(CPrintObject* parent) : CPrintCollection(parent)
{
    SetExtentFlags(PrintExtent::AllowAllBreaks);
    SetFlags(GetFlags() | PrintAlign::CanGrowHeight);
}

CPrintRepeat::~CPrintRepeat() = default;

void CPrintRepeat::RecomputeAggregateFlags()
{
    CPrintCollection::RecomputeAggregateFlags();
    AggregateWord(AggregateOf::Self) |= PrintAggregate::Initialize;
    AggregateWord(AggregateOf::Descendants) &= ~PrintAggregate::WithinRepeat;
}

// ---- repetitions

CPrintRepeatState* CPrintRepeat::GetRepeatState()
{
    return static_cast<CPrintRepeatState*>(GetState());
}

void CPrintRepeat::RunInitLoopOnce(CPrintOutput* output)
{
    // The condition of another object may ask for the repetitions, but each item is asked for itself.
    const CExpressionAnswers::Scope anew(nullptr);
    CPrintRepeatState* const state = GetRepeatState();
    if (!state || std::exchange(state->isInitLoopDone, true))
        return RedoInitLoopStatements(output);
    WalkItems(output);
    if (HasOwnText())
        FilterByIndex(output);
}

void CPrintRepeat::RedoInitLoopStatements(CPrintOutput* output)
{
    const CPrintRepeatState* const state = GetRepeatState();
    // Within a repetition, a walk over the items would take the current one away from the children.
    const bool mayWalk = state && state->isInitLoopDone && !m_current;
    if (!mayWalk || state->HasInitLoopResults() || !HasPhaseExpressions(InitLoopPhases))
        return;
    const QScopedValueRollback<bool> redoing(m_isRedoingInitLoop, true);
    WalkItems(output);
}

void CPrintRepeat::WalkItems(CPrintOutput* output)
{
    if (HasPhaseExpressions(InitLoopPhases))
        GetRepeatState()->SetHasInitLoopResults();
    ExecutePhaseExpressions(PrintPhase::BeforeInitLoop);
    ResetIteration(0);
    CollectRepetitions(output);
}

CPrintRepeatState* CPrintRepeat::GatherRepetitions(CPrintOutput* output)
{
    RunInitLoopOnce(output);
    CPrintRepeatState* const state = GetRepeatState();
    if (state && !m_arrayName.isEmpty())
        CollectArrayIndices(*state);
    return state;
}

void CPrintRepeat::CollectArrayIndices(CPrintRepeatState& state)
{
    const CExpressionMap* const array = FindArrayVariable(m_arrayName);
    // An array never loses an index, so an equal count means that none was added.
    if (!array || array->GetItems().GetCount() == state.GetArrayIndexCount())
        return;
    // The new indices are collected first, because evaluating a sort key may add to the array.
    std::vector<const CExpressionBasicOrder*> added;
    for (const CExpressionArrayItem& item : array->GetItems()) {
        if (const CExpressionBasicOrder* index = state.AddArrayIndex(item.key))
            added.push_back(index);
    }
    for (const CExpressionBasicOrder* index : added)
        CountFormattedChild(CPrintDataParamIndex(index), 0);
}

bool CPrintRepeat::OfferItem(const CPrintDataParam& item)
{
    if (m_repetitionCount > MaxRepetitions)
        return false;
    const QScopedValueRollback<const CPrintDataParam*> offered(m_offered, &item);
    ResetPart(0);
    SetCurrentItem(item);
    const bool isTaken = !m_isRedoingInitLoop && (HasOwnText() || HasPart(0));
    if (isTaken)
        CountFormattedChild(item, 0);
    NextIteration(0, isTaken);
    ExecutePhaseExpressions(PrintPhase::AfterInitLoop);
    return isTaken;
}

// The repetitions are gathered once and for all, so what the condition has remembered is never taken back.
bool CPrintRepeat::HasPart(int axis)
{
    CExpressionUndoScope gathering;
    const bool holds = m_condition.Holds(axis);
    gathering.KeepForGood();
    return holds;
}

void CPrintRepeat::FilterByIndex(CPrintOutput* output)
{
    CPrintRepeatParamEnumSet walk(*this, output);
    while (const CPrintBaseParam* store = walk.Next()) {
        SetIteration(0, store->iteration);
        if (!HasPart(0))
            walk.RemoveCurrent();
    }
}

void CPrintRepeat::CountFormattedChild(const CPrintDataParam& item, int axis)
{
    CPrintCollection::CountFormattedChild(item, axis);
    CPrintRepeatState* const state = GetRepeatState();
    if (!state || !MayAddRepetition())
        return;
    std::unique_ptr<CPrintBaseParam> store = CreateRepetitionStore(item, GetParentStateStore());
    store->iteration = GetIteration(axis);
    SetCurrentItem(item);
    state->Insert(std::move(store), EvaluateKeys(GetEnumParam()), GetEnumParam());
}

bool CPrintRepeat::MayAddRepetition()
{
    if (m_repetitionCount > MaxRepetitions)
        return false;
    if (++m_repetitionCount <= MaxRepetitions)
        return true;
    if (CPrintDocumentFile* document = GetDocumentContext())
        document->ReportError(
            QCoreApplication::translate("CPrintRepeat", "Te veel herhalingen; de rest wordt niet afgedrukt."),
            GetLineNumber());
    return false;
}

std::unique_ptr<CPrintBaseParam> CPrintRepeat::CreateRepetitionStore(const CPrintDataParam& item,
    CPrintBaseParam* parentStore)
{
    return std::make_unique<CPrintBaseParam>(parentStore, item.Clone());
}

void CPrintRepeat::RemoveRepetition(CPrintBaseParam* store)
{
    CPrintRepeatState* const state = GetRepeatState();
    if (state && store && store->index < state->GetCount() && state->GetAt(store->index) == store)
        state->RemoveAt(store->index);
}

std::unique_ptr<CPrintCollectionEnumParam> CPrintRepeat::CreateRepetitionEnum()
{
    auto walk = std::make_unique<CPrintRepeatParamEnumBase>();
    return AttachRepetitionEnum(*this, *walk) ? std::move(walk) : nullptr;
}

std::unique_ptr<CPrintCollectionEnumParam> CPrintRepeat::GetItemEnumerator(int)
{
    return std::make_unique<CPrintRepeatParamEnumSet>(*this, nullptr);
}

bool CPrintRepeat::IsEmpty()
{
    GatherRepetitions(nullptr);
    return HasNoRepetitions();
}

bool CPrintRepeat::HasNoRepetitions()
{
    const CPrintRepeatState* const state = GetRepeatState();
    return !state || state->GetCount() == 0;
}

bool CPrintRepeat::IsFirstOccurrence()
{
    return m_current == (HasNoRepetitions() ? nullptr : GetRepeatState()->GetAt(0));
}

bool CPrintRepeat::IsLastOccurrence()
{
    return m_current == (HasNoRepetitions() ? nullptr : GetRepeatState()->GetAt(GetRepeatState()->GetCount() - 1));
}

// ---- states

std::unique_ptr<CPrintObjectState> CPrintRepeat::CreateState()
{
    return std::make_unique<CPrintRepeatState>();
}

void CPrintRepeat::UpdatePosition(const CPrintPositionRecord& position)
{
    if (position.propagate && position.store && GetParent())
        GetParent()->UpdatePosition({position.store->GetParent(), position.context, true, position.firstPass});
    m_current = position.store;

    if (!position.context || !position.context->HasFlag(CPrintOutput::EndingPrinting)) {
        if (const CPrintDataParam* item = m_current ? m_current->GetDataParam() : m_offered)
            SetCurrentItem(*item);
    }
    CPrintRepeatState* const state = GetRepeatState();
    if (!state)
        return;
    const int page = state->page;
    state->SetFromPosition(position);
    // A move without a context only looks at another repetition, so the state keeps its page.
    if (!position.context)
        state->page = page;
    for (CPrintRepeatBackup& backup : state->backups) {
        if (backup.allRepetitions)
            SaveCurrentRepetition(backup);
    }
}

void CPrintRepeat::SaveCurrentRepetition(CPrintRepeatBackup& backup)
{
    if (!m_current || m_current->GetParent() != GetParentStateStore() || backup.saved.count(m_current))
        return;
    const CReferencePtr<CPrintBackupStateRepeatID> id(new CPrintBackupStateRepeatID(*backup.id, m_current));
    backup.saved.insert({m_current, {id, m_current->firstPage, m_current->lastPage}});
    for (const auto& child : GetChildren())
        child->SaveState(*id, true);
}

template<class Visit> void CPrintRepeat::ForEachSavedRepetition(const CPrintRepeatBackup& backup, Visit visit)
{
    // No expression is evaluated during this walk, so the data source needn't be told of the current item.
    const QScopedValueRollback<CPrintBaseParam*> current(m_current);
    for (const auto& [store, saved] : backup.saved) {
        m_current = store;
        visit(*store, saved);
    }
}

void CPrintRepeat::SaveState(const CPrintBackupStateID& id, bool allRepetitions)
{
    CPrintRepeatState* const state = GetRepeatState();
    if (!state)
        return;
    state->backups.push_back({&id, allRepetitions, {}});
    SaveCurrentRepetition(state->backups.back());
    CPrintObject::SaveState(id, allRepetitions);
}

void CPrintRepeat::RestoreState(const CPrintBackupStateID& id, bool keepCurrent)
{
    CPrintRepeatState* const state = GetRepeatState();
    if (!state)
        return;
    if (const auto backup = FindBackup(*state, id); backup != state->backups.end()) {
        ForEachSavedRepetition(*backup, [&](CPrintBaseParam& store, const CPrintRepeatBackup::Saved& saved) {
            store.firstPage = saved.firstPage;
            store.lastPage = saved.lastPage;
            for (const auto& child : GetChildren())
                child->RestoreState(*saved.id, keepCurrent);
        });
    }
    CPrintObject::RestoreState(id, keepCurrent);
}

void CPrintRepeat::DiscardState(const CPrintBackupStateID& id)
{
    CPrintRepeatState* const state = GetRepeatState();
    if (!state)
        return;
    if (const auto backup = FindBackup(*state, id); backup != state->backups.end()) {
        ForEachSavedRepetition(*backup, [&](CPrintBaseParam&, const CPrintRepeatBackup::Saved& saved) {
            for (const auto& child : GetChildren())
                child->DiscardState(*saved.id);
        });
        state->backups.erase(backup);
    }
    CPrintObject::DiscardState(id);
}

void CPrintRepeat::MarkUnformatted()
{
    m_lastDocumentStore = nullptr;
    CPrintRepeatState* const state = GetRepeatState();
    if (!state)
        return;
    CPrintRepeatParamEnumSet walk(*this, nullptr);
    while (walk.Next()) {
        for (const auto& child : GetChildren())
            child->MarkUnformatted();
    }
    state->SetUnformatted();
}

// ---- the print run

void CPrintRepeat::Initialize(CPrintOutput& output)
{
    if (!(GetAggregateFlags(AggregateOf::Descendants) & PrintAggregate::Initialize))
        return;
    const CPrintRepeatState* const state = GatherRepetitions(&output);
    CPrintRepeatParamEnumSet walk(*this, &output);
    while (walk.Next()) {
        ReportProgress(PrintEventKind::Initializing, state->GetCount());
        for (const auto& child : GetChildren())
            child->Initialize(output);
    }
}

void CPrintRepeat::EndPrinting(CPrintOutput& output)
{
    const unsigned wanted = GetAggregateFlags(AggregateOf::Descendants);
    if (wanted & PrintAggregate::EndPrinting) {
        GatherRepetitions(&output);
        CPrintRepeatParamEnumSet walk(*this, &output);
        while (walk.Next()) {
            for (const auto& child : GetChildren())
                child->EndPrinting(output);
            if (wanted & PrintAggregate::FirstRepetitionOnly)
                break;
        }
    }
}

void CPrintRepeat::FormatChildren(CPrintOutput& output, unsigned steps)
{
    using namespace PrintStatisticStep;
    const auto tellChildren = [&](unsigned step) {
        for (const auto& child : GetChildren())
            child->FormatChildren(output, step);
    };
    if (steps & AnyBegin) {
        tellChildren(steps);
    } else if (steps & (AddToDocument | AddToRepeat)) {
        if (!(steps & AddToDocument))
            tellChildren(BeginRepeat);
        GatherRepetitions(&output);
        for (CPrintRepeatParamEnumSet walk(*this, &output); walk.Next();)
            tellChildren(steps);
        tellChildren(End);
    } else if (steps == PrintStatisticStep::AddToPage && HasPageRepetitions()) {
        for (CPrintRepeatParamPageEnumSet walk(*this, &output); walk.Next();)
            tellChildren(steps);
    }
}

void CPrintRepeat::ReportProgress(PrintEventKind kind, int count)
{
    if (kind == PrintEventKind::Formatting && m_current)
        OnRepetitionReached();
    CPrintObjects* const root = GetPrintObjects();
    if (root && GetParent() == root && m_current)
        root->ReportProgress(kind, m_current->index, count, this, m_progressText);
}

// ---- painting

std::unique_ptr<CPrintRenderData> CPrintRepeat::CreateRenderData(CPrintFormatRequest& request)
{
    auto data = std::make_unique<CPrintRenderDataRepeat>();
    data->Init(*this, request);
    if (const CPrintRepeatState* const state = GetRepeatState())
        data->progress = {state->lastRepetition};
    data->filename = m_outputParams.EvaluateFilename();
    data->email = m_outputParams.EvaluateEmail();
    data->TakeTextDocument(request, *this);
    return data;
}

void CPrintRepeat::PreparePage(CPrintOutput& output, const CPrintPageItem& item)
{
    const auto* const data = dynamic_cast<const CPrintRenderDataRepeat*>(item.GetRenderData());
    // A file that can't be opened has been reported by then.
    if (data && !data->filename.isEmpty() && output.IsMeasuring())
        static_cast<void>(m_outputParams.OpenOutputFile(output, data->filename));
    CPrintCollection::PreparePage(output, item);
}

void CPrintRepeat::Paint(CPrintOutput& output, const CPrintPageItem* item)
{
    if (output.IsMeasuring())
        return;
    CPrintCollection::Paint(output, item);
    PaintOwnText(output, item);
}

// ---- a document for each repetition

QCString CPrintRepeat::GetDisplayName()
{
    if (QCString name = m_outputParams.EvaluateFilename(); !name.isEmpty())
        return name;
    const CPrintDocumentFile* const document = GetDocumentContext();
    return QStringLiteral("%1 %2").arg(document ? document->GetName() : QCString(),
        QString::number(m_current ? m_current->index : 0));
}

bool CPrintRepeat::IsRepeatMember(CPrintOutput& output)
{
    return !output.IsMeasuring() && m_startsNewDocuments && std::exchange(m_lastDocumentStore, m_current) != m_current;
}

bool CPrintRepeat::AcceptsRepeat(CPrintOutput& output)
{
    const CPrintRepeatState* const state = GetRepeatState();
    UpdatePosition({HasPageRepetitions() ? state->GetAt(state->firstRepetition) : nullptr, &output});
    SetChildCursor(0);
    return m_current != nullptr;
}
