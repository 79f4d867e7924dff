#include "report/objects/tables/CellPages.h"

#include "report/objects/base/CPrintFormatRequest.h"
#include "report/objects/base/CPrintOutput.h"
#include "report/objects/base/PrintGeometry.h"
#include "report/objects/collections/CPrintCollection.h"
#include "report/output/pages/CPrintLayoutArea.h"
#include "report/output/pages/CPrintPage.h"

#include <QScopeGuard>

namespace {

// An object that reaches the far edge of an unbounded room says nothing about the size that the cell needs.
int NeededEdge(int edge)
{
    return edge < CPrintCellRequest::Unbounded / 2 ? edge : 0;
}

QSize GetExtent(const CPrintPage& page, const QPoint& freeCorner)
{
    QSize extent(NeededEdge(freeCorner.x()), NeededEdge(freeCorner.y()));
    for (const auto& item : page.GetItems()) {
        if (!item->IsPrintable() || !item->GetRenderData())
            continue;
        const QRect rect = item->GetRenderData()->GetRect();
        extent = extent.expandedTo({NeededEdge(RightEdge(rect)), NeededEdge(BottomEdge(rect))});
    }
    return extent;
}

} // namespace

void RestartLayout(CPrintObject& object)
{
    CPrintObjectState* const state = object.GetState(false);
    if (!state)
        return;
    state->Reset();
    // The state of a repeat holds those of its children, and a table restarts its cells itself.
    if (!object.IsCollection() || object.IsObjectType(PrintObjectType::Repeat)
        || object.IsObjectType(PrintObjectType::Grid))
        return;
    for (const auto& child : object.GetCollection()->GetChildren())
        RestartLayout(*child);
}

bool FormatCellPage(const std::vector<CPrintObject*>& objects, const CPrintCellRequest& request,
    CPrintCellContent& content)
{
    CPrintOutput output = request.output;
    output.columnIndex = 0;
    const CPrintAreaScope outerArea(output);
    output.area->freeRect = QRect({0, 0}, request.room);
    output.area->stopFlags = 0;

    content.page = std::make_shared<CPrintPage>(output.pageNumber);
    CPrintFormatRequest format(&output, content.page.get());
    bool hasAdvanced = false;
    for (CPrintObject* object : objects) {
        hasAdvanced |= object->Format(format);
        object->AdvanceArea(output);
    }
    content.extent = GetExtent(*content.page, output.area->freeRect.topLeft());
    return hasAdvanced;
}

int PaintCellContent(const CCellDrawContext& cell, const CPrintPage& page, bool cut)
{
    if (!cell.page)
        return 0;
    // The cast is safe, because a CPrintGrid always paints with a CPrintOutput.
    CPrintOutput output = static_cast<const CPrintOutput&>(*cell.page);
    output.origin = cell.rect.topLeft();

    cell.painter.SaveDC();
    const auto restore = qScopeGuard([&] { cell.painter.RestoreDC(); });
    if (cut)
        cell.painter.setClipRect(cell.rect, Qt::IntersectClip);
    page.Paint(output);
    return 0;
}
