#include "report/objects/tables/GridWalk.h"

#include "report/objects/tables/CPrintCell.h"
#include "report/objects/tables/CPrintColumn.h"

namespace {

void Enter(const CRepetition* repetition, CPrintOutput& output)
{
    if (!repetition)
        return;
    Enter(repetition->outer.get(), output);
    repetition->repeat.UpdatePosition({repetition->store, &output});
}

template<class Walk>
bool WalkRepetitions(CPrintObject& repeat, const CRepetitionPtr& outer, CPrintOutput& output, Walk walk)
{
    if (!repeat.ConditionHolds())
        return true;
    repeat.RunInitLoopOnce(&output);
    // IsEmpty also adds repetitions for the indices that the repeat's array has gained since the init loop.
    if (repeat.IsEmpty())
        return true;
    const auto repetitions = repeat.GetItemEnumerator(0);
    while (CPrintBaseParam* const store = repetitions->Next()) {
        if (!walk(*repeat.GetCollection(), std::make_shared<const CRepetition>(CRepetition{repeat, store, outer})))
            return false;
    }
    return true;
}

template<class Visit>
bool WalkColumnsIn(CPrintCollection& parent, const CRepetitionPtr& repetition, CPrintOutput& output, const Visit& visit)
{
    const auto walkInner = [&](CPrintCollection& repeat, const CRepetitionPtr& inner) {
        return WalkColumnsIn(repeat, inner, output, visit);
    };
    for (const auto& child : parent.GetChildren()) {
        const PrintObjectType type = child->GetObjectType();
        if (type == PrintObjectType::Column && child->ConditionHolds()
            && !visit(static_cast<CPrintColumn&>(*child), repetition))
            return false;
        if (type == PrintObjectType::Repeat && !WalkRepetitions(*child, repetition, output, walkInner))
            return false;
    }
    return true;
}

template<class Visit>
bool WalkCellsIn(CPrintCollection& parent, const CRepetitionPtr& repetition, CPrintOutput& output, const Visit& visit)
{
    const auto walkInner = [&](CPrintCollection& repeat, const CRepetitionPtr& inner) {
        return WalkCellsIn(repeat, inner, output, visit);
    };
    bool skips = false;
    for (const auto& child : parent.GetChildren()) {
        switch (child->GetObjectType()) {
        case PrintObjectType::Cell: {
            auto& cell = static_cast<CPrintCell&>(*child);
            if (!skips && cell.HasNoConditionLists() && !visit(cell, repetition))
                return false;
            break;
        }
        case PrintObjectType::Repeat:
            if (!skips && !WalkRepetitions(*child, repetition, output, walkInner))
                return false;
            break;
        default: skips = !child->ConditionHolds();
        }
    }
    return true;
}

} // namespace

CRepetitionScope::CRepetitionScope(const CRepetitionPtr& repetition, CPrintOutput& output)
    : m_repetition(repetition.get())
{
    Enter(m_repetition, output);
}

CRepetitionScope::~CRepetitionScope()
{
    for (const CRepetition* repetition = m_repetition; repetition; repetition = repetition->outer.get())
        repetition->repeat.UpdatePosition({});
}

bool WalkColumns(CPrintCollection& table, CPrintOutput& output,
    const std::function<bool(CPrintColumn&, const CRepetitionPtr&)>& visit)
{
    return WalkColumnsIn(table, nullptr, output, visit);
}

bool WalkCells(CPrintColumn& column, const CRepetitionPtr& repetition, CPrintOutput& output,
    const std::function<bool(CPrintCell&, const CRepetitionPtr&)>& visit)
{
    return WalkCellsIn(column, repetition, output, visit);
}
