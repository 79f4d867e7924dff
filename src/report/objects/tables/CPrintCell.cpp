#include "report/objects/tables/CPrintCell.h"

#include "grid/axes/GridIndexes.h"
#include "report/objects/base/CPrintOutput.h"
#include "report/objects/tables/CPrintCellVariant.h"
#include "report/objects/tables/CPrintGridDefinitionItem.h"
#include "report/objects/tables/CellPages.h"

#include <algorithm>

int CPrintCellAxis::Clamp(int count) const
{
    const int atLeast = std::max({count, minCount, 0});
    return maxCount < 0 ? atLeast : std::min(atLeast, maxCount);
}

CPrintCell::CPrintCell(Sort sort, CPrintObject* parent) : CPrintCollection(parent), m_sort(sort)
{
    if (IsTextCell())
        AddChild(std::make_unique<CPrintCellVariant>(this));
}

CPrintCell::~CPrintCell() = default;

CPrintCellVariant& CPrintCell::AddVariant()
{
    return static_cast<CPrintCellVariant&>(InsertChild(GetChildCount() - 1, std::make_unique<CPrintCellVariant>(this)));
}

CPrintCellVariant& CPrintCell::GetDefaultVariant() const
{
    return static_cast<CPrintCellVariant&>(*GetChildren().back());
}

CPrintCellVariant* CPrintCell::FindVariant() const
{
    if (!IsTextCell())
        return nullptr;
    for (const auto& child : GetChildren()) {
        if (child->ConditionHolds())
            return static_cast<CPrintCellVariant*>(child.get());
    }
    return nullptr;
}

CPrintCellProperty& CPrintCell::AddProperty()
{
    return *m_properties.emplace_back(std::make_unique<CPrintCellProperty>(this));
}

void CPrintCell::SetCurrentCell(int row, int column)
{
    rows.current = row;
    columns.current = column;
    // The cell asks its conditions anew for each position of the table.
    ForgetAskedCondition();
    for (const auto& child : GetChildren())
        child->ForgetAskedCondition();
}

const CPrintCellSizing& CPrintCell::GetSizing(const CPrintCellVariant* variant) const
{
    return variant ? variant->sizing : sizing;
}

QPoint CPrintCell::GetSpan(const CPrintCellVariant* variant) const
{
    if (!variant)
        return span;
    const auto choose = [](int own, int cells) { return own == GridIndex::NotSet ? cells : own; };
    return {choose(variant->span.x(), span.x()), choose(variant->span.y(), span.y())};
}

void CPrintCell::ResetSizes()
{
    sizing.minHeight = sizing.maxHeight = sizing.minWidth = sizing.maxWidth = {};
    rows.arrayIndices.clear();
    columns.arrayIndices.clear();
    isHeader = false;
}

void CPrintCell::Initialize(CPrintOutput& output)
{
    if (!(GetAggregateFlags(AggregateOf::Descendants) & PrintAggregate::Initialize))
        return;
    for (const auto& child : GetChildren())
        child->Initialize(output);
}

bool CPrintCell::BeginPrinting(CPrintOutput& output)
{
    if (!(GetAggregateFlags(AggregateOf::Descendants) & PrintAggregate::BeginPrinting))
        return true;
    GatherStatistics(output);
    bool haveBegun = true;
    if (GetAggregateFlags(AggregateOf::Grandchildren)
        & (PrintAggregate::StatisticOnDocument | PrintAggregate::StatisticOnRepeat)) {
        ForEachPosition([&] {
            for (const auto& child : GetChildren())
                haveBegun &= child->BeginPrinting(output);
        });
    }
    return haveBegun;
}

void CPrintCell::EndPrinting(CPrintOutput& output)
{
    if (!(GetAggregateFlags(AggregateOf::Descendants) & PrintAggregate::EndPrinting))
        return;
    for (const auto& child : GetChildren())
        child->EndPrinting(output);
}

bool CPrintCell::IsFormatComplete(CPrintOutput& output, bool)
{
    return AreChildrenThrough(output);
}

bool CPrintCell::ForcePlace(CPrintFormatRequest& request, bool doneAnswer)
{
    return std::any_of(GetChildren().begin(), GetChildren().end(),
        [&](const auto& child) { return child->ForcePlace(request, doneAnswer); });
}

void CPrintCell::NextIteration(int axis, bool counted)
{
    ++Axis(axis).iteration;
    if (counted)
        ++Axis(axis).current;
}

template<class Action> void CPrintCell::ForEachPosition(Action action)
{
    // No table accepts a cell with this many positions, and walking them would take too long.
    if (qint64(GetClampedRowCount()) * std::max(GetClampedColumnCount(), 1) > CPrintGridDefinitionItem::MaxPositions)
        return;
    const int currentRow = rows.current;
    const int currentColumn = columns.current;
    for (int row = 0; row < GetClampedRowCount(); ++row) {
        for (int column = 0; column < GetClampedColumnCount(); ++column) {
            SetCurrentCell(row, column);
            action();
        }
    }
    SetCurrentCell(currentRow, currentColumn);
}

void CPrintCell::GatherStatistics(CPrintOutput& output)
{
    const unsigned wanted = GetAggregateFlags(AggregateOf::Children);
    const bool onRepeat = wanted & PrintAggregate::StatisticOnRepeat;
    const bool onDocument = wanted & PrintAggregate::StatisticOnDocument;
    if (!onRepeat && !onDocument)
        return;

    const unsigned steps =
        (onRepeat ? PrintStatisticStep::AddToRepeat : 0u) | (onDocument ? PrintStatisticStep::AddToDocument : 0u);
    if (onRepeat)
        FormatCellContent(output, PrintStatisticStep::BeginRepeat);
    ForEachPosition([&] { FormatCellContent(output, steps); });
    if (onRepeat)
        FormatCellContent(output, PrintStatisticStep::End);
}

void CPrintCell::FormatCellContent(CPrintOutput& output, unsigned steps)
{
    if (!IsTextCell()) {
        for (const auto& child : GetChildren())
            child->FormatChildren(output, steps);
    } else if (CPrintCellVariant* const variant = FindVariant()) {
        variant->FormatChildren(output, steps);
    }
}
