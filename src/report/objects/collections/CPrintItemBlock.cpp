#include "report/objects/collections/CPrintItemBlock.h"

#include "report/objects/attributes/CPrintAttributes.h"
#include "report/objects/base/CPrintFormatRequest.h"
#include "report/objects/base/CPrintOutput.h"
#include "report/objects/collections/CPrintItemBlockLayout.h"
#include "report/output/pages/CPrintLayoutArea.h"

#include <algorithm>

namespace {

bool ComesOnEveryPage(const CPrintObject& object)
{
    if (object.TakesRoom() || object.HasExtent(PrintExtent::RepeatIfAny))
        return object.HasExtent(PrintExtent::RepeatIfAny);
    if (!object.IsCollection())
        return true;
    const auto& children = static_cast<const CPrintCollection&>(object).GetChildren();
    return std::all_of(children.begin(), children.end(), [](const auto& child) { return ComesOnEveryPage(*child); });
}

} // namespace

CPrintItemBlock::CPrintItemBlock(CPrintObject* parent)
    : CPrintCollection(parent), m_betweenAttributes(std::make_unique<CPrintAttributes>())
{
}

CPrintItemBlock::~CPrintItemBlock() = default;

bool CPrintItemBlock::BeginPrinting(CPrintOutput& output)
{
    bool allBegan = true;
    if (GetAggregateFlags(AggregateOf::Descendants) & PrintAggregate::BeginPrinting) {
        for (const auto& child : GetChildren())
            allBegan &= child->BeginPrinting(output);
    }
    return allBegan;
}

void CPrintItemBlock::Initialize(CPrintOutput& output)
{
    if (!(GetAggregateFlags(AggregateOf::Descendants) & PrintAggregate::Initialize))
        return;
    for (const auto& child : GetChildren())
        child->Initialize(output);
}

void CPrintItemBlock::EndPrinting(CPrintOutput& output)
{
    if (!(GetAggregateFlags(AggregateOf::Descendants) & PrintAggregate::EndPrinting))
        return;
    for (const auto& child : GetChildren())
        child->EndPrinting(output);
}

void CPrintItemBlock::FormatChildren(CPrintOutput& output, unsigned steps)
{
    if (!(GetAggregateFlags(AggregateOf::Descendants) & PrintAggregate::AnyStatistic) || !IsPrintable(output))
        return;
    for (const auto& child : GetChildren())
        child->FormatChildren(output, steps);
}

bool CPrintItemBlock::Format(CPrintFormatRequest& request)
{
    CPrintObjectState* state = GetState();
    if (!state)
        return false;
    state->Prepare(GetStateStore(), request);
    return CPrintItemBlockLayout(*this, request, *state).Run();
}

void CPrintItemBlock::MissPage(CPrintFormatRequest& request)
{
    for (const auto& child : GetChildren())
        child->MissPage(request);
    CPrintObjectState* const state = GetState();
    if (!state || !state->IsWaiting())
        return;
    // Behind something that fills every page, a block would wait for ever. Only content that takes room is worth that,
    // since the user is then told of it.
    const auto asks = [&](const auto& child) {
        const bool isEmptyList = child->IsObjectType(PrintObjectType::Repeat) && child->IsEmpty();
        return !isEmptyList && !child->IsThrough(*request.context);
    };
    if (!HasNextPageMoreRoom(request) && std::none_of(GetChildren().begin(), GetChildren().end(), asks)) {
        state->status = PrintStatus::Skipped;
        return;
    }
    // At the top level, a group of foot lines comes only on the pages that others ask for.
    const bool isAtTop = !GetParent()->GetParent();
    state->flags = 0;
    if (!isAtTop || !IsFormatComplete(*request.context, true))
        state->flags = PrintStateFlag::MovedToNextPage;
}

bool CPrintItemBlock::PlaceOnPage(CPrintOutput& output)
{
    if (!output.area || !IsPrintable(output)) {
        if (CPrintObjectState* state = GetState())
            state->placed = false;
        return false;
    }
    const CPrintAreaScope area(output);
    ApplyInnerMargins(output.area->freeRect, output);
    bool textFlow = false;
    for (const auto& child : GetChildren()) {
        child->AdvanceArea(output);
        textFlow |= child->HasExtent(PrintExtent::UpdateCursor);
    }
    PlaceCollection(output, area.GetFreeRect(), output.GetFreeRect(), textFlow);
    return true;
}

void CPrintItemBlock::ContinueFormat(CPrintOutput& output)
{
    // The caller moves the area past the whole block.
    const CPrintAreaScope area(output);
    for (const auto& child : GetChildren()) {
        if (output.IsAreaFull())
            break;
        child->ContinueFormat(output);
        child->AdvanceArea(output);
    }
}

std::unique_ptr<CPrintRenderData> CPrintItemBlock::CreateRenderData(CPrintFormatRequest& request)
{
    auto data = std::make_unique<CPrintRenderDataItemBlock>();
    data->Init(*this, request);
    data->TakeTextDocument(request, *this);
    return data;
}

bool CPrintItemBlock::ForcePlace(CPrintFormatRequest& request, bool doneAnswer)
{
    if (IsFormatComplete(*request.context, doneAnswer))
        return false;
    if (!CPrintCollection::IsFormatComplete(*request.context, doneAnswer)) {
        AddForcedItem(request);
        return true;
    }
    return std::any_of(GetChildren().begin(), GetChildren().end(),
        [&](const auto& child) { return child->ForcePlace(request, true); });
}

bool CPrintItemBlock::IsFormatComplete(CPrintOutput& output, bool doneAnswer)
{
    const CPrintObjectState* state = GetState();
    if (!state || state->status == PrintStatus::PageLimitReached)
        return true;
    // Objects in running text take no room of their own, so they report being complete even while the block waits for
    // the next page.
    if (state->flags & PrintStateFlag::MovedToNextPage && state->rect.isNull() && HasRunningTextChild())
        return false;
    const bool isComplete = CPrintCollection::IsFormatComplete(output, doneAnswer);
    if (!isComplete || state->status >= PrintStatus::Finished)
        return isComplete;
    return IsContentComplete(output);
}

// An object that comes on every page asks for no page of its own, and neither does a group of such objects.
bool CPrintItemBlock::IsContentComplete(CPrintOutput& output) const
{
    if (!ComesOnEveryPage(*this))
        return AreChildrenThrough(output);
    return std::all_of(GetChildren().begin(), GetChildren().end(),
        [&](const auto& child) { return child->IsFormatComplete(output, true); });
}

bool CPrintItemBlock::IsConditionMet(CPrintOutput& output)
{
    return std::all_of(GetChildren().begin(), GetChildren().end(),
        [&](const auto& child) { return child->IsConditionMet(output); });
}

void CPrintItemBlock::Paint(CPrintOutput& output, const CPrintPageItem* item)
{
    PaintOwnText(output, item);
    CPrintCollection::Paint(output, item);
}
