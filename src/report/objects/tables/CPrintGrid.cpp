#include "report/objects/tables/CPrintGrid.h"

#include "report/objects/base/CPrintOutput.h"
#include "report/objects/tables/CPrintGridObject.h"
#include "report/objects/tables/CPrintGridState.h"
#include "report/objects/tables/CPrintRenderDataGrid.h"

#include <QScopedValueRollback>

namespace {

void ApplyLines(const CPrintGridLines& part, int origin, ZentaGrid::CDistances& axis)
{
    axis.ClearAll();
    axis.SetFixedCounts(0, 0);
    axis.SetRange(0, part.GetCount());
    axis.SetOrigin(origin);
    for (int place = 0; place < part.GetCount(); ++place)
        axis.SetItem(place, {part.lines[place].pixels, MeasureUnit::Pixels});
}

int ToSource(const CPrintGridLines& part, int place)
{
    return place >= 0 && place < part.GetCount() ? part.lines[place].index : GridIndex::NotSet;
}

} // namespace

CPrintGrid::CPrintGrid(const QmWidgetBase* parent) : CGrid(parent, Hosting::NoFrame)
{
    SetState(GridState::Printing);
    SetOption(GridOption::RedrawSuspended);
}

bool CPrintGrid::SelectState()
{
    CPrintGridState* const state = m_owner ? m_owner->GetGridState() : nullptr;
    if (state)
        SyncWithState(*state);
    return state != nullptr;
}

bool CPrintGrid::PrepareLayout(CPrintOutput& output, const QSize&)
{
    const CMetricsContext metrics = MakeMetricsContext(output);
    UpdateMetrics(&metrics);
    return SelectState();
}

CGridInterRect CPrintGrid::GetDataRange() const
{
    const CGridInterRect repeated = GetRepeatedCounts();
    const int left = std::clamp(repeated.left, 0, GetColumnCount());
    const int top = std::clamp(repeated.top, 0, GetRowCount());
    return {left, top, std::max(GetColumnCount() - std::max(repeated.right, 0), left),
        std::max(GetRowCount() - std::max(repeated.bottom, 0), top)};
}

bool CPrintGrid::WillHaveData(CPrintOutput&)
{
    const CGridInterRect data = GetDataRange();
    return data.left < data.right && data.top < data.bottom;
}

QRect CPrintGrid::GetPrintRangeRect(CGridInterRect range) const
{
    const CGridInterRect fixed = GetRepeatedCounts();
    range = {fixed.left > 0 ? 0 : range.left, fixed.top > 0 ? 0 : range.top,
        fixed.right > 0 ? GetColumnCount() : range.right, fixed.bottom > 0 ? GetRowCount() : range.bottom};
    return RedrawCells(range, RangeEnd::Excluded);
}

int CPrintGrid::GetItemPixels(Qt::Orientation direction, int index, const CPrintOutput& output) const
{
    return (direction == Qt::Horizontal ? GetColumnAxis() : GetRowAxis())
        .MeasureItem(MakeMetricsContext(output), index);
}

std::unique_ptr<CPrintRenderDataGrid> CPrintGrid::CreateRenderData(CPrintFormatRequest& request)
{
    const bool hasState = SelectState();
    auto data = CreateEmptyRenderData();
    if (hasState) {
        data->Init(*m_owner, request);
        data->part = m_owner->GetGridState()->part;
        const CPrintGridLines& rows = data->part.rows;
        data->progress = {data->part.columns.end, rows.end, rows.openPiece ? rows.openPiece->number : 0};
    }
    return data;
}

std::unique_ptr<CPrintRenderDataGrid> CPrintGrid::CreateEmptyRenderData() const
{
    return std::make_unique<CPrintRenderDataGrid>();
}

void CPrintGrid::PaintItem(CPrintOutput& output, const CPrintRenderDataGrid& data)
{
    if (!output.painter || data.part.IsEmpty())
        return;
    const QScopedValueRollback<const CPrintRenderDataGrid*> painted(m_painted, &data);
    const QPoint origin = data.rect.topLeft() + output.origin;
    ApplyLines(data.part.columns, origin.x(), GetColumnAxis());
    ApplyLines(data.part.rows, origin.y(), GetRowAxis());
    const CMetricsContext metrics = MakeMetricsContext(output);
    UpdateMetrics(&metrics);
    RecalculateAxes(GridAxis::Both, metrics);

    CGridDrawArgs args(&output);
    args.rect = QRect(origin, data.part.GetSize());
    PaintWithContext(args);
}

int CPrintGrid::ColumnToSource(int column) const
{
    return m_painted ? ToSource(m_painted->part.columns, column) : column;
}

int CPrintGrid::RowToSource(int row) const
{
    return m_painted ? ToSource(m_painted->part.rows, row) : row;
}
