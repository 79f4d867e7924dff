#include "report/objects/repeat/CPrintRepeatState.h"

#include "expression/values/ValueOrder.h"

#include <algorithm>

namespace {

bool IsValueBefore(const std::optional<CExpressionVariant>& a, const std::optional<CExpressionVariant>& b, bool natural)
{
    if (!a || !b)
        return b.has_value();
    const bool areTexts = a->GetType() == ExpressionType::String && b->GetType() == ExpressionType::String;
    return natural && areTexts ? IsTextLessNatural(a->As<QCString>(), b->As<QCString>()) : a->IsLess(*b);
}

} // namespace

bool IsSortedBefore(const CPrintSortValues& a, const CPrintSortValues& b, const CPrintSortDescriptor& order)
{
    for (std::size_t key = 0; key < std::min(a.size(), b.size()); ++key) {
        const SortDirection direction = order.keys[key].direction;
        const bool natural =
            direction == SortDirection::AscendingNumeric || direction == SortDirection::DescendingNumeric;
        const bool ascending = direction == SortDirection::Ascending || direction == SortDirection::AscendingNumeric;
        if (IsValueBefore(a[key], b[key], natural))
            return ascending;
        if (IsValueBefore(b[key], a[key], natural))
            return !ascending;
    }
    return false;
}

void CPrintCollectionState::CopyFrom(const CPrintObjectBaseState& other)
{
    const auto& source = static_cast<const CPrintCollectionState&>(other);
    firstRepetition = source.firstRepetition;
    lastRepetition = source.lastRepetition;
    resumeRepetition = source.resumeRepetition;
    CPrintObjectState::CopyFrom(other);
}

std::unique_ptr<CPrintObjectBaseState> CPrintCollectionState::CreateEmpty() const
{
    return std::make_unique<CPrintCollectionState>();
}

void CPrintCollectionState::Reset()
{
    CPrintObjectState::Reset();
    m_initLoopMark = nullptr;
    ResetRepetitions();
}

void CPrintCollectionState::ResetForPage()
{
    CPrintObjectState::ResetForPage();
    ResetRepetitions();
}

void CPrintCollectionState::SetUnformatted()
{
    CPrintObjectState::SetUnformatted();
    ForgetPages();
}

void CPrintCollectionState::ForgetPages()
{
    firstRepetition = lastRepetition = NoRepetition;
    resumeRepetition = 0;
    firstPage = -1;
    flags = 0;
    for (const CPrintBaseParamHolder& repetition : m_repetitions)
        repetition.store->firstPage = repetition.store->lastPage = -1;
}

void CPrintCollectionState::ResetRepetitions()
{
    for (const CPrintBaseParamHolder& repetition : m_repetitions)
        repetition.store->states.ResetAll();
    ForgetPages();
}

void CPrintCollectionState::Insert(std::unique_ptr<CPrintBaseParam> store, CPrintSortValues values,
    const CPrintSortDescriptor& order)
{
    const auto place = std::upper_bound(m_repetitions.begin(), m_repetitions.end(), values,
        [&](const CPrintSortValues& added, const CPrintBaseParamHolder& present) {
            return IsSortedBefore(added, present.sortValues, order);
        });
    const int index = static_cast<int>(place - m_repetitions.begin());
    m_repetitions.insert(place, {std::move(store), std::move(values)});
    Renumber(index);
}

void CPrintCollectionState::RemoveAt(int index)
{
    m_removed.push_back(std::move(m_repetitions[index].store));
    m_repetitions.erase(m_repetitions.begin() + index);
    Renumber(index);
}

void CPrintCollectionState::Renumber(int from)
{
    for (int index = from; index < GetCount(); ++index)
        GetAt(index)->index = index;
}

const CExpressionBasicOrder* CPrintCollectionState::AddArrayIndex(const CExpressionBasicOrder& index)
{
    const auto [place, isNew] = m_arrayIndices.insert(index);
    return isNew ? &*place : nullptr;
}

bool CPrintCollectionState::HasInitLoopResults() const
{
    return m_initLoopMark && m_initLoopMark->GetResultType() != ExpressionType::None;
}

void CPrintCollectionState::SetHasInitLoopResults()
{
    CExpressionBasic value(1);
    m_initLoopMark = new CExpressionBasic;
    m_initLoopMark->AssignFrom(value, AssignmentCode::Set);
}

bool CPrintBackupStateRepeatID::Equals(const CPrintBackupStateID& other) const
{
    return CPrintBackupStateID::Equals(other)
           && static_cast<const CPrintBackupStateRepeatID&>(other).m_repetition == m_repetition;
}

int CPrintBackupStateRepeatID::GetKind() const
{
    static const int kind = NextBackupClassNumber();
    return kind;
}

std::unique_ptr<CPrintObjectBaseState> CPrintRepeatState::CreateEmpty() const
{
    return std::make_unique<CPrintRepeatState>();
}
