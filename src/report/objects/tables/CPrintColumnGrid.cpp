#include "report/objects/tables/CPrintColumnGrid.h"

#include "report/definitions/document/CPrintDocumentFile.h"
#include "report/definitions/reader/CDefinitionError.h"
#include "report/objects/base/CPrintOutput.h"
#include "report/objects/tables/CColumnGridLayout.h"
#include "report/objects/tables/CPrintGridObject.h"
#include "report/objects/tables/CPrintGridState.h"
#include "report/objects/tables/CPrintRenderDataGrid.h"
#include "report/objects/tables/CRowSplitter.h"
#include "report/objects/tables/CellPages.h"

#include <QScopedValueRollback>

namespace {

constexpr QRgb DebugBoxColor = 0xfff0ffff;
constexpr QRgb DebugTextColor = 0xff6495ed;

int DrawDebugMark(const CCellDrawContext& cell, int line)
{
    const QString text = QString::number(line);
    cell.painter.FillRectColor({cell.rect.topLeft(), cell.painter.GetTextExtent(text)}, DebugBoxColor);
    const CSelectPenGuard pen(cell.painter, QPen(QColor::fromRgba(DebugTextColor)));
    cell.painter.TextOut(cell.rect.left(), cell.rect.top(), text);
    return 1;
}

const CFrameLine& GetLine(const CFrameElement& frame, CFrameElement::Side side)
{
    return frame.lines[frame.flags & CFrameElement::Uniform ? CFrameElement::Left : side];
}

// Looks from a place on the page in the direction of the step. If the next row or column lies on another page, returns
// its index in the table, else -1. Rows and columns without any size are skipped; sizes covers the whole table.
int FindBeyondEdge(const CPrintGridLines& shown, int place, int step, const std::vector<int>& sizes)
{
    for (int next = place + step; next >= 0 && next < shown.GetCount(); next += step) {
        if (shown.lines[next].pixels > 0)
            return -1;
    }
    const int count = static_cast<int>(sizes.size());
    for (int index = shown.lines[place].index + step; index >= 0 && index < count; index += step) {
        if (sizes[index] > 0)
            return index;
    }
    return -1;
}

// Combines the aggregate flags of all columns, whatever their repeats and conditions say.
unsigned GatherColumnFlags(CPrintCollection& parent, AggregateOf whom)
{
    unsigned flags = 0;
    for (const auto& child : parent.GetChildren()) {
        if (child->IsObjectType(PrintObjectType::Column))
            flags |= child->GetAggregateFlags(whom);
        else if (child->IsObjectType(PrintObjectType::Repeat))
            flags |= GatherColumnFlags(*child->GetCollection(), whom);
    }
    return flags;
}

} // namespace

int CPrintColumnGrid::GetColumnCount() const
{
    return m_current ? m_current->GetColumnCount() : 0;
}

int CPrintColumnGrid::GetRowCount() const
{
    return m_current ? m_current->GetRowCount() : 0;
}

bool CPrintColumnGrid::GetCellValue(CCellValue& value, int row, int column, CellParts parts)
{
    value.Clear(parts);
    const CPrintGridCell* const entry = m_current ? m_current->Find(row, column) : nullptr;
    if (entry && GetPaintedData())
        GetPaintedValue(value, row, column, parts);
    else if (entry && entry->content)
        value.CopyParts(entry->content->value, parts);
    return true;
}

void CPrintColumnGrid::GetPaintedValue(CCellValue& value, int row, int column, CellParts parts) const
{
    const auto& data = static_cast<const CPrintRenderDataColumnGrid&>(*GetPaintedData());
    const CPrintGridPart& part = data.part;
    const QPoint place(part.columns.FindIndex(column), part.rows.FindIndex(row));
    if (place.x() < 0 || place.y() < 0)
        return;
    const CPrintGridLine& columnLine = part.columns.lines[place.x()];
    const CPrintGridLine& rowLine = part.rows.lines[place.y()];
    const CPrintCellContent* const content = data.FindContent(rowLine, columnLine);
    const QPoint wanted = content ? content->value.span : QPoint();
    const QPoint span(part.columns.ClampSpan(place.x(), wanted.x()), part.rows.ClampSpan(place.y(), wanted.y()));
    // A row or column that a condition has collapsed shows no frames either.
    if ((rowLine.pixels == 0 && span.y() == 0) || (columnLine.pixels == 0 && span.x() == 0))
        return;

    if (content)
        value.CopyParts(content->value, parts);
    value.span = span;
    TakeLinesFromOtherPages(value, place);
    if (!content)
        return;
    if (rowLine.isCut || columnLine.isCut) {
        value.textFormat.setFlag(DrawTextFlag::NoClip, false);
        if (const auto page = content->page)
            value.SetCallback([page](const CCellDrawContext& cell) { return PaintCellContent(cell, *page, true); });
    }
    if (m_showsDebugMarks) {
        const int line = m_current->Find(row, column)->cell->GetLineNumber();
        value.SetAfterPaintHook([line](const CCellDrawContext& cell) { return DrawDebugMark(cell, line); });
    }
}

// The line between two cells may be defined by either. Where a page break parts them, both show it.
void CPrintColumnGrid::TakeLinesFromOtherPages(CCellValue& value, const QPoint& place) const
{
    using Frame = CFrameElement;
    const CPrintGridLines& columns = GetPaintedData()->part.columns;
    const CPrintGridLines& rows = GetPaintedData()->part.rows;
    const int column = columns.lines[place.x()].index;
    const int row = rows.lines[place.y()].index;
    const QPoint last = place + value.span;
    const struct
    {
        int row;
        int column;
        Frame::Side own;
        Frame::Side theirs;
    } neighbours[] = {
        {row, FindBeyondEdge(columns, place.x(), -1, m_current->columnWidths), Frame::Left, Frame::Right},
        {row, FindBeyondEdge(columns, last.x(), 1, m_current->columnWidths), Frame::Right, Frame::Left},
        {FindBeyondEdge(rows, place.y(), -1, m_current->rowHeights), column, Frame::Top, Frame::Bottom},
        {FindBeyondEdge(rows, last.y(), 1, m_current->rowHeights), column, Frame::Bottom, Frame::Top},
    };
    for (const auto& neighbour : neighbours) {
        const CPrintGridCell* const entry = m_current->Find(neighbour.row, neighbour.column);
        if (!entry || !entry->content || GetLine(value.frame, neighbour.own))
            continue;
        if (const CFrameLine& line = GetLine(entry->content->value.frame, neighbour.theirs))
            value.frame.SetLine(neighbour.own, line);
    }
}

QSize CPrintColumnGrid::GetContentSize(const CPrintContext*)
{
    if (!SelectState() || !m_current)
        return {0, 0};
    int height = 0;
    for (const CPrintGridLine& row : GetOwner()->GetGridState()->part.rows.lines) {
        if (!row.piece && CanFitToPage(row.index))
            height += row.pixels;
    }
    return {0, height};
}

bool CPrintColumnGrid::CanFitToPage(int row) const
{
    const int dataEnd = m_current->headerRows + m_current->dataRows;
    const CPrintCell* const cell = m_current->Find(row, 0)->cell;
    return row >= m_current->headerRows && cell && cell->HasAlign(PrintAlign::CanFitToPage)
           && dataEnd - row > cell->span.y();
}

void CPrintColumnGrid::SyncWithState(CPrintGridState& state)
{
    m_current = static_cast<CPrintColumnGridState&>(state).definition;
}

bool CPrintColumnGrid::PrepareLayout(CPrintOutput& output, const QSize& room)
{
    if (!CPrintGrid::PrepareLayout(output, room))
        return false;
    if (!m_current && output.area && !room.isEmpty())
        m_current = static_cast<CPrintColumnGridState*>(GetOwner()->GetGridState())->definition = Build(output, room);
    return m_current != nullptr;
}

std::shared_ptr<const CPrintGridDefinitionItem> CPrintColumnGrid::Build(CPrintOutput& output, const QSize& room)
{
    CPrintGridObject& owner = *GetOwner();
    auto table = std::make_shared<CPrintGridDefinitionItem>();
    if (!table->PlaceCells(owner, output, PrintsHeadersAlways(), BeginWork())) {
        const QString limit = QString::number(CPrintGridDefinitionItem::MaxPositions);
        const QString message = FillInMessage(tr("De tabel heeft meer dan %s cellen."), {limit});
        if (CPrintDocumentFile* const document = owner.GetDocumentContext())
            document->ReportError(message, owner.GetLineNumber());
        return table;
    }
    const CMetricsContext metrics = MakeMetricsContext(output);
    const CPrintCellRequest page{output, metrics, GetCellMargins().width(), room};
    CColumnGridLayout(owner, *table, page, GetFixedCounts().left, m_columnWise).Run();
    return table;
}

bool CPrintColumnGrid::WillHaveData(CPrintOutput& output)
{
    if (SelectState() && m_current)
        return CPrintGrid::WillHaveData(output);
    const auto places = std::make_shared<CPrintGridDefinitionItem>();
    int positionsLeft = CPrintGridDefinitionItem::MaxPositions;
    if (!places->PlaceCells(*GetOwner(), output, PrintsHeadersAlways(), positionsLeft))
        return false;
    const QScopedValueRollback<std::shared_ptr<const CPrintGridDefinitionItem>> current(m_current, places);
    return CPrintGrid::WillHaveData(output);
}

int& CPrintColumnGrid::BeginWork()
{
    CPrintColumnGrid* outermost = this;
    for (CPrintObject* object = GetOwner(); object; object = object->GetParent()) {
        if (object->IsObjectType(PrintObjectType::ColumnGrid))
            outermost = static_cast<CPrintColumnGrid*>(&static_cast<CPrintGridObject*>(object)->GetFormatGrid());
    }
    if (outermost == this)
        m_positionsLeft = CPrintGridDefinitionItem::MaxPositions;
    return outermost->m_positionsLeft;
}

bool CPrintColumnGrid::BeginPrinting(CPrintOutput& output)
{
    if (!(GetAggregateFlags(AggregateOf::Descendants) & PrintAggregate::BeginPrinting))
        return true;
    return WalkColumns(*GetOwner(), output, [&](CPrintColumn& column, const CRepetitionPtr& repetition) {
        return WalkCells(column, repetition, output, [&](CPrintCell& cell, const CRepetitionPtr&) {
            cell.BeginPrinting(output);
            return true;
        });
    });
}

unsigned CPrintColumnGrid::GetAggregateFlags(AggregateOf whom)
{
    return GetOwner() && whom != AggregateOf::Self ? GatherColumnFlags(*GetOwner(), whom) : 0;
}

int CPrintColumnGrid::GetItemPixels(Qt::Orientation direction, int index, const CPrintOutput& output) const
{
    // The result is rounded down, so that what fitted the page before zooming still does.
    const auto zoomed = [](int pixels, double zoom) {
        return static_cast<int>(std::min<double>(pixels * zoom, CPrintCellRequest::Unbounded));
    };
    if (direction == Qt::Horizontal)
        return zoomed(m_current->columnWidths[index], output.horizontalZoom);
    return zoomed(m_current->rowHeights[index], CanFitToPage(index) ? output.verticalZoom : 1);
}

bool CPrintColumnGrid::IsRowJoined(int row) const
{
    return m_current->joinedRows[row];
}

CPrintRowPiecePtr CPrintColumnGrid::FitNextRow(int row, const CPrintRowPiece* before, int height, bool force,
    CPrintOutput& output)
{
    BeginWork();
    const CMetricsContext metrics = MakeMetricsContext(output);
    const CPrintCellRequest page{output, metrics, GetCellMargins().width(),
        {0, std::min(height, CPrintCellRequest::Unbounded)}};
    return CRowSplitter(*GetOwner(), *m_current, row, page, force).Cut(static_cast<const CColumnGridRowPiece*>(before));
}

void CPrintColumnGrid::PaintItem(CPrintOutput& output, const CPrintRenderDataGrid& data)
{
    const QScopedValueRollback current(m_current, static_cast<const CPrintRenderDataColumnGrid&>(data).definition);
    m_showsDebugMarks = output.debugMarks;
    CPrintGrid::PaintItem(output, data);
}

CGridInterRect CPrintColumnGrid::GetRepeatedCounts() const
{
    CGridInterRect counts = GetFixedCounts();
    if (m_current && IsAutoRepeat()) {
        counts.top = m_current->headerRows;
        counts.bottom = m_current->footerRows;
    }
    return counts;
}

std::unique_ptr<CPrintRenderDataGrid> CPrintColumnGrid::CreateEmptyRenderData() const
{
    auto data = std::make_unique<CPrintRenderDataColumnGrid>();
    data->definition = m_current;
    return data;
}
