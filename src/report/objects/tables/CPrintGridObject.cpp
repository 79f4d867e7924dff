#include "report/objects/tables/CPrintGridObject.h"

#include "report/objects/attributes/CPrintAttributes.h"
#include "report/objects/base/CPrintFormatRequest.h"
#include "report/objects/base/CPrintOutput.h"
#include "report/objects/tables/CPrintCell.h"
#include "report/objects/tables/CPrintGrid.h"
#include "report/objects/tables/CPrintGridDefinitionItem.h"
#include "report/objects/tables/CPrintGridState.h"
#include "report/objects/tables/CPrintRenderDataGrid.h"
#include "report/output/pages/CPrintPageItem.h"

CPrintGridObject::CellScope::CellScope(CPrintGridObject& grid, const CPrintGridCell& entry, CGridCell position,
    CPrintOutput& output)
    : m_grid(grid), m_repetition(entry.repetition, output)
{
    grid.m_filledCell = position;
    entry.cell->SetCurrentCell(entry.localRow, entry.localColumn);
}

CPrintGridObject::CPrintGridObject(std::unique_ptr<CPrintGrid> paintGrid, std::unique_ptr<CPrintGrid> formatGrid,
    CPrintObject* parent)
    : CPrintCollection(parent), m_paintGrid(std::move(paintGrid)), m_formatGrid(std::move(formatGrid))
{
    m_paintGrid->SetOwner(this);
    m_formatGrid->SetOwner(this);
    SetExtentFlags(DefaultExtentFlags);
}

CPrintGridObject::~CPrintGridObject() = default;

CPrintGridState* CPrintGridObject::GetGridState(bool create)
{
    return static_cast<CPrintGridState*>(GetState(create));
}

CGridCell CPrintGridObject::GetCurrentCell() const
{
    return m_filledCell ? *m_filledCell : m_paintGrid->DataToSource(m_paintGrid->GetDrawingCell());
}

unsigned CPrintGridObject::GetAggregateFlags(AggregateOf whom)
{
    return m_formatGrid->GetAggregateFlags(whom);
}

int CPrintGridObject::GetDataIndex(int axis)
{
    return m_formatGrid->GetDataIndex(axis);
}

std::unique_ptr<CPrintObjectState> CPrintGridObject::CreateState()
{
    return std::make_unique<CPrintGridState>();
}

void CPrintGridObject::ResetStates()
{
    CPrintCollection::ResetStates();
    if (CPrintGridState* const state = GetGridState(false))
        state->Reset();
}

void CPrintGridObject::DiscardFormatting()
{
    CPrintCollection::DiscardFormatting();
    m_formatGrid->DiscardLayout();
}

void CPrintGridObject::MarkUnformatted()
{
    if (CPrintGridState* const state = GetGridState(false))
        state->SetUnformatted();
    m_formatGrid->DiscardLayout();
}

bool CPrintGridObject::IsEmpty()
{
    const CPrintGridState* const state = GetGridState();
    return !state || state->hasNoData || (state->IsDone() && state->part.IsEmpty());
}

void CPrintGridObject::LookAhead(CPrintOutput& output)
{
    CPrintGridState* const state = GetGridState();
    if (state && state->part.IsEmpty() && !state->isRepeating)
        state->hasNoData = state->IsDone() || !ConditionHolds() || !m_formatGrid->WillHaveData(output);
}

bool CPrintGridObject::BeginPrinting(CPrintOutput& output)
{
    return output.IsMeasuring() || m_formatGrid->BeginPrinting(output);
}

bool CPrintGridObject::IsFormatComplete(CPrintOutput& output, bool doneAnswer)
{
    const CPrintGridState* const state = GetGridState();
    if (!state || state->IsDone() || state->isRepeating)
        return true;
    if (state->part.IsEmpty())
        return GetConditionSource() ? CPrintObject::IsFormatComplete(output, doneAnswer)
                                    : output.IsMeasuring() && state->IsPlaced();
    return !state->hasMoreColumns && !state->hasMoreRows;
}

// This doesn't say that the table is complete, but that it begins on this page. A heading that is linked to the table's
// start prints only then.
bool CPrintGridObject::IsFinished(CPrintOutput&)
{
    const CPrintGridState* const state = GetGridState();
    return state && state->IsPlaced() && state->firstPage == state->page;
}

bool CPrintGridObject::IsConditionMet(CPrintOutput&)
{
    const CPrintGridState* const state = GetGridState();
    return !state || state->IsDone() || state->hasNoData;
}

QSize CPrintGridObject::GetContentSize(CPrintOutput& output)
{
    return m_formatGrid->GetContentSize(&output);
}

std::unique_ptr<CPrintRenderData> CPrintGridObject::CreateRenderData(CPrintFormatRequest& request)
{
    return m_formatGrid->CreateRenderData(request);
}

void CPrintGridObject::Paint(CPrintOutput& output, const CPrintPageItem* item)
{
    if (!item)
        PrintObject(output);
    else if (item->GetRenderData())
        PaintData(output, *item->GetRenderData());
}

void CPrintGridObject::PrintObject(CPrintOutput& output)
{
    if (!IsPlaced() || !IsPrintable(output))
        return;
    CPrintFormatRequest request(&output);
    PaintData(output, *CreateRenderData(request));
}

void CPrintGridObject::PaintData(CPrintOutput& output, const CPrintRenderData& data)
{
    if (output.IsMeasuring() || !output.painter)
        return;
    // Fill and shadow lie under the cells, the borders over them.
    const QRect rect = GetPrintRect(output, &data);
    CFrameElement frame = GetAttributes().GetFrame(CDefinitionSource(GetDocumentContext(), this, GetLineNumber()));
    if (frame.GetBrush() || !frame.shadowOffset.isNull())
        frame.DrawInContext(output, rect);
    m_paintGrid->PaintItem(output, static_cast<const CPrintRenderDataGrid&>(data));
    frame.flags.setFlag(CFrameElement::HasFill, false);
    frame.SetShadowOffset();
    if (frame.HasBorder())
        frame.DrawInContext(output, rect);
}
