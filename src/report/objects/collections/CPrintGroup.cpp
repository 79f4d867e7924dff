#include "report/objects/collections/CPrintGroup.h"

#include "report/objects/base/CPrintFormatRequest.h"
#include "report/objects/base/CPrintOutput.h"
#include "report/output/pages/CPrintLayoutArea.h"
#include "report/output/pages/CPrintPage.h"

CPrintGroup::CPrintGroup(CPrintObject* parent) : CPrintItemBlock(parent)
{
    // A count of 0 allows a block inside the group to have columns; inside another block that is an error.
    SetColumnCount(0);
}

bool CPrintGroup::Format(CPrintFormatRequest& request)
{
    const auto countItems = [&] { return request.page ? request.page->GetItemCount() : 0; };
    const int itemsBefore = countItems();
    const bool tookRoom = CPrintItemBlock::Format(request);
    // Children that come on every page are still there when the block itself has ended.
    if (CPrintObjectState* const state = GetState())
        state->placed = state->IsPlaced() || (state->status == PrintStatus::Skipped && countItems() > itemsBefore);
    return tookRoom;
}

void CPrintGroup::AdvanceArea(CPrintOutput& output, bool force)
{
    const CPrintObjectState* const state = GetState();
    if (state && state->placed && !HasExtent(PrintExtent::AnyEdge) && !output.IsAreaFull())
        AdvancePastChildren(output);
    CPrintItemBlock::AdvanceArea(output, force);
}

void CPrintGroup::AdvancePastChildren(CPrintOutput& output)
{
    QRect& free = output.area->freeRect;
    const QRect outer = free;
    ApplyInnerMargins(free, output);
    const QRect inner = free;
    for (const auto& child : GetChildren())
        child->AdvanceArea(output);

    // The inner margin lies on both sides of what the children took from an edge.
    const QSize padding = outer.size() - inner.size();
    const auto across = [&](int taken) { return taken > 0 ? taken + padding.width() : 0; };
    const auto down = [&](int taken) { return taken > 0 ? taken + padding.height() : 0; };
    free = outer
           - QMargins(across(free.left() - inner.left()), down(free.top() - inner.top()),
               across(inner.right() - free.right()), down(inner.bottom() - free.bottom()));
    free.setSize(free.size().expandedTo({0, 0}));
}
