#include "report/objects/base/CPrintObject.h"

#include "expression/nodes/CExpressionArrayCopy.h"
#include "expression/nodes/CExpressionCopy.h"
#include "report/objects/attributes/CPrintAttributes.h"
#include "report/objects/states/CPrintBaseParam.h"
#include "report/output/run/CPrintObjects.h"

#include <QThread>

#include <algorithm>

CPrintObject::CPrintObject(CPrintObject* parent) : m_parent(parent), m_attributes(std::make_unique<CPrintAttributes>())
{
}

CPrintObject::~CPrintObject() = default;

CPrintObjects* CPrintObject::GetPrintObjects()
{
    if (!m_root)
        m_root = m_parent ? m_parent->GetPrintObjects() : dynamic_cast<CPrintObjects*>(this);
    return m_root;
}

CPrintObject* CPrintObject::FindCommonAncestor(const CPrintObject* other)
{
    for (CPrintObject* mine = this; mine; mine = mine->m_parent) {
        for (const CPrintObject* theirs = other; theirs; theirs = theirs->m_parent) {
            if (mine == theirs)
                return mine;
        }
    }
    return nullptr;
}

const CPrintObject* CPrintObject::FindRepeatOrCell() const
{
    const CPrintObject* around = m_parent;
    while (around && !around->IsObjectType(PrintObjectType::Repeat) && !around->IsObjectType(PrintObjectType::Cell))
        around = around->m_parent;
    return around;
}

bool CPrintObject::IsInRepetition() const
{
    const CPrintObject* const around = FindRepeatOrCell();
    return around && around->IsObjectType(PrintObjectType::Repeat);
}

CPrintFoundData CPrintObject::FindData(int kind, const CPrintParentInfo& query)
{
    if (!m_parent || query.flags & CPrintParentInfo::OnlyHere)
        return {};
    return m_parent->FindData(kind, query);
}

void CPrintObject::SetPrintFlags(unsigned flags)
{
    const bool savedState = HasExtent(PrintExtent::DoSaveState);
    m_extentFlags = flags;
    SetExtentFlag(PrintExtent::DoSaveState, savedState || flags & PrintExtent::DoSaveState || IsDataDependent());
}

void CPrintObject::OnAttached()
{
    if (m_parent && m_stateIndex == NoStateIndex)
        m_stateIndex = m_parent->AllocateStateIndex();
}

std::unique_ptr<CPrintObjectState> CPrintObject::CreateState()
{
    return std::make_unique<CPrintObjectState>();
}

CPrintObjectState* CPrintObject::GetState(bool create)
{
    CPrintBaseParam* store = GetParentStateStore();
    if (!store || m_stateIndex == NoStateIndex)
        return nullptr;
    if (create && !store->states.At(m_stateIndex))
        store->states.SetAt(m_stateIndex, CreateState());
    return store->states.At(m_stateIndex);
}

void CPrintObject::UpdatePosition(const CPrintPositionRecord& position)
{
    if (m_parent && position.propagate)
        m_parent->UpdatePosition(position);
}

void CPrintObject::SaveState(const CPrintBackupStateID& id, bool)
{
    if (CPrintObjectState* state = GetState())
        state->SaveTo(id);
}

void CPrintObject::RestoreState(const CPrintBackupStateID& id, bool)
{
    if (CPrintObjectState* state = GetState())
        state->RestoreFrom(id);
}

void CPrintObject::DiscardState(const CPrintBackupStateID& id)
{
    if (CPrintObjectState* state = GetState(false))
        state->DiscardSaved(id);
}

void CPrintObject::MarkUnformatted()
{
    if (CPrintObjectState* state = GetState(false))
        state->CPrintObjectState::SetUnformatted();
}

bool CPrintObject::IsPlaced()
{
    const CPrintObjectState* state = GetState();
    return state && state->IsPlaced();
}

bool CPrintObject::IsDone()
{
    const CPrintObjectState* state = GetState();
    return state && state->IsDone();
}

bool CPrintObject::IsPrinted()
{
    const CPrintObjectState* state = GetState();
    return state && (state->status == PrintStatus::Formatted || state->previousStatus == PrintStatus::Formatted);
}

int CPrintObject::GetRelativePageNumber()
{
    const CPrintObjectState* state = GetState();
    if (!state)
        return -1;
    const int firstPage = GetParentStateStore()->firstPage;
    return firstPage == -1 ? -1 : state->page - firstPage + 1;
}

int CPrintObject::GetStoreFirstPage()
{
    const CPrintBaseParam* store = GetParentStateStore();
    return store ? store->firstPage : 0;
}

int CPrintObject::GetStateColumn()
{
    const CPrintObjectState* state = GetState();
    return state ? state->column : -1;
}

std::unique_ptr<CPrintCollectionEnumParam> CPrintObject::GetItemEnumerator(int)
{
    return nullptr;
}

CPrintObjectVariable* CPrintObject::FindDeclaredVariable(const QString& name)
{
    CPrintObjectVariable* variable = m_variables.Find(name);
    return variable || !m_parent ? variable : m_parent->FindDeclaredVariable(name);
}

CExpressionHolder CPrintObject::FindVariable(const QString& name, bool asArray)
{
    CPrintObjectVariable* variable = FindDeclaredVariable(name);
    if (!variable)
        return nullptr;
    if (asArray)
        return new CExpressionArrayCopy(variable->GetArray());
    return new CExpressionCopy(variable->GetScalar());
}

CExpressionMap* CPrintObject::FindArrayVariable(const QString& name)
{
    CPrintObjectVariable* variable = FindDeclaredVariable(name);
    return variable ? variable->GetArray() : nullptr;
}

void CPrintObject::TakeVariableSnapshot(CPrintVariableSnapshot& snapshot, bool withAncestors) const
{
    SaveVariablesBelow(snapshot);
    for (const CPrintObject* ancestor = m_parent; ancestor && withAncestors; ancestor = ancestor->m_parent)
        ancestor->m_variables.SaveInto(snapshot);
}

void CPrintObject::SaveVariablesBelow(CPrintVariableSnapshot& snapshot) const
{
    m_variables.SaveInto(snapshot);
    if (!IsCollection())
        return;
    for (const auto& child : static_cast<const CPrintCollection*>(this)->GetChildren())
        child->SaveVariablesBelow(snapshot);
}

void CPrintObject::AddPhaseExpression(CExpressionHolder expression, unsigned phases)
{
    if (expression)
        m_phaseExpressions.push_back({std::move(expression), phases});
}

bool CPrintObject::HasPhaseExpressions(unsigned phases) const
{
    const auto isDue = [phases](const PhaseExpression& entry) { return entry.phases & phases; };
    return std::any_of(m_phaseExpressions.begin(), m_phaseExpressions.end(), isDue);
}

void CPrintObject::ExecutePhaseExpressions(unsigned phases)
{
    if (const CPrintObjects* root = GetPrintObjects(); root && root->IsInEndedRepetition())
        phases &= ~(PrintPhase::BeforeFormatting | PrintPhase::Formatting);
    for (const PhaseExpression& entry : m_phaseExpressions) {
        CExpressionScratchValue unused;
        if (entry.phases & phases)
            entry.expression->EvaluateInto(unused);
    }
}

void ProcessPrintEvents()
{
    if (QCoreApplication::instance() && QThread::currentThread() == QCoreApplication::instance()->thread())
        QCoreApplication::processEvents();
}
