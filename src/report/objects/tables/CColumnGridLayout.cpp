#include "report/objects/tables/CColumnGridLayout.h"

#include "report/objects/base/CPrintOutput.h"
#include "report/objects/tables/CPrintCell.h"
#include "report/objects/tables/CPrintCellVariant.h"
#include "report/objects/tables/CPrintColumn.h"
#include "report/objects/tables/CPrintGrid.h"
#include "report/objects/tables/CPrintGridObject.h"

namespace {

constexpr int Unbounded = CPrintCellRequest::Unbounded;

int Bounded(double pixels)
{
    return static_cast<int>(std::clamp(pixels + 0.5, 0.0, double(Unbounded)));
}

int ToPixels(const CDimensionalValue& length, const CMetricsContext& metrics, Qt::Orientation direction)
{
    return length.IsGiven() ? Bounded(length.Evaluate().ConvertToDeviceDouble(&metrics, MeasureUnit::Pixels, direction))
                            : 0;
}

} // namespace

CColumnGridLayout::CColumnGridLayout(CPrintGridObject& owner, CPrintGridDefinitionItem& table,
    const CPrintCellRequest& page, int leadingColumns, bool columnWise)
    : m_owner(owner), m_table(table), m_page(page), m_leadingColumns(leadingColumns), m_isColumnWise(columnWise),
      m_lineSpacing(GetLineSpacing(page.metrics.MakeFontMetrics())), m_rows(table.GetRowCount()),
      m_columns(table.GetColumnCount())
{
}

void CColumnGridLayout::Run()
{
    const int rowCount = m_table.GetRowCount();
    const int columnCount = m_table.GetColumnCount();
    // Merged cells need the widths of the columns to their right.
    for (int column = 0; column < columnCount; ++column)
        StartColumn(column);

    if (m_isColumnWise) {
        for (int column = 0; column < columnCount; ++column) {
            if (FitsPageMargin(column))
                FitToPageMargin(column);
            for (int row = 0; row < rowCount; ++row)
                FillCell(row, column);
        }
    } else {
        for (int row = 0; row < rowCount; ++row) {
            for (int column = 0; column < columnCount; ++column)
                FillCell(row, column);
        }
    }
    MeasureHeights();
    ApplySizes();
}

void CColumnGridLayout::ApplyLimits(Size& size, const CDimensionalValue& min, const CDimensionalValue& max,
    const CMetricsContext& metrics, Qt::Orientation direction) const
{
    size.Raise(ToPixels(min, metrics, direction));
    if (max.IsGiven())
        size.Limit(ToPixels(max, metrics, direction));
}

void CColumnGridLayout::StartColumn(int column)
{
    const CPrintGridDefinitionItem::Column& source = m_table.columns[column];
    const CRepetitionScope repetition(source.repetition, m_page.output);
    ApplyLimits(m_columns[column], source.column->minWidth, source.column->maxWidth, m_page.metrics, Qt::Horizontal);
}

bool CColumnGridLayout::FitsPageMargin(int column) const
{
    return m_isColumnWise && m_table.columns[column].column->fitsPageMargin;
}

void CColumnGridLayout::FitToPageMargin(int column)
{
    // The columns before this one may fill several pages; only those on the last of these pages take room from it.
    const qint64 pageWidth = m_page.room.width();
    qint64 repeated = 0;
    qint64 left = 0;
    for (int other = 0; other <= column; ++other) {
        const int width = m_columns[other].Get();
        if (left + width > pageWidth)
            left = repeated;
        if (other < column)
            left += width;
        if (other < m_leadingColumns)
            repeated += width;
    }
    Size& size = m_columns[column];
    size.size = size.max =
        static_cast<int>(std::max<qint64>(pageWidth - left, std::min<qint64>(size.Get(), pageWidth)));
}

// A height that is given in lines counts lines of the table's font, unless the cell's own font is higher.
CMetricsContext CColumnGridLayout::MakeLineMetrics(const CPrintCellVariant* variant) const
{
    if (!variant)
        return m_page.metrics;
    const CMetricsContext own = m_page.MakeMetrics(*variant->GetFontElement());
    const bool isHigher = GetLineSpacing(own.MakeFontMetrics()) > m_lineSpacing;
    return isHigher ? own : m_page.metrics;
}

void CColumnGridLayout::FillCell(int row, int column)
{
    CPrintGridCell& entry = m_table.columns[column].cells[row];
    if (!entry.cell)
        return;
    CPrintCell& cell = *entry.cell;
    const CPrintGridObject::CellScope scope(m_owner, entry, {column, row}, m_page.output);

    const CPrintCellVariant* const variant = cell.FindVariant();
    const CPrintCellSizing& sizing = cell.GetSizing(variant);
    const QPoint span = cell.GetSpan(variant);
    Size height;
    ApplyLimits(height, sizing.minHeight, sizing.maxHeight, MakeLineMetrics(variant), Qt::Vertical);
    if (!FitsPageMargin(column))
        ApplyLimits(m_columns[column], sizing.minWidth, sizing.maxWidth, m_page.metrics, Qt::Horizontal);

    const int widest = std::min(m_columns[column].max, std::max(m_page.room.width(), m_columns[column].size));
    const bool widens = sizing.variableWidth && span.x() == 0;
    entry.width = widens ? widest : GetMergedWidth(column, span.x());
    if (sizing.variableHeight && cell.HasExtent(PrintExtent::AllowSplitCell)
        && !(variant && variant->GetTextSource() == PrintTextSource::Text))
        cell.TakeVariableSnapshot(entry.variables, true);
    const int room = sizing.variableHeight || variant ? Unbounded : height.max;
    entry.content = std::make_unique<CPrintCellContent>(cell.FormatCell(MakeRequest(entry.width, room)));

    // One pixel is added, because a text that fits exactly may still be wrapped.
    if (widens && !entry.content->IsBlank())
        m_columns[column].Raise(
            std::min(CPrintCell::MeasureCell(MakeRequest(widest), *entry.content).width() + 1, widest));
    if (sizing.variableHeight)
        m_growing.push_back({column, row});
    else if (!sizing.minHeight.IsGiven() && !entry.content->IsBlank())
        height.Raise(m_lineSpacing);
    entry.minHeight = entry.height = height.Get();
    m_rows[row].Raise(height.size);
    m_rows[row].Limit(height.max);
}

CPrintCellRequest CColumnGridLayout::MakeRequest(int width, int height) const
{
    return {m_page.output, m_page.metrics, m_page.textMargin, {width, height}};
}

int CColumnGridLayout::GetWidth(int column) const
{
    if (!m_isColumnWise && m_columns[column].IsUntouched())
        return m_owner.GetFormatGrid().GetColumnAxis().MeasureItem(m_page.metrics, column);
    return m_columns[column].Get();
}

int CColumnGridLayout::GetMergedWidth(int column, int span) const
{
    const int last = column + std::min(span, m_table.GetColumnCount() - 1 - column);
    double width = 0;
    for (int merged = column; merged <= last; ++merged)
        width += GetWidth(merged);
    return Bounded(width);
}

// Runs after all cells are filled, when the columns have their widths. Cells that span several rows come last, because
// they only need what the other cells leave missing.
void CColumnGridLayout::MeasureHeights()
{
    const auto entryAt = [this](CGridCell at) -> CPrintGridCell& { return m_table.columns[at.column].cells[at.row]; };
    std::stable_partition(m_growing.begin(), m_growing.end(),
        [&](CGridCell at) { return entryAt(at).content->value.span.y() == 0; });
    for (const CGridCell at : m_growing) {
        CPrintGridCell& entry = entryAt(at);
        const QPoint span = entry.content->value.span;
        if (!entry.content->page)
            entry.width = GetMergedWidth(at.column, span.x());
        const int height = CPrintCell::MeasureCell(MakeRequest(entry.width), *entry.content).height();
        GrowRows(at.row, at.row + std::min(span.y(), m_table.GetRowCount() - 1 - at.row), height);
        if (span.y() == 0)
            entry.height = std::max(entry.height, height);
    }
}

void CColumnGridLayout::GrowRows(int row, int lastRow, int height)
{
    for (; row < lastRow && height > 0; ++row)
        height -= m_rows[row].Get();
    m_rows[lastRow].Raise(height);
}

void CColumnGridLayout::ApplySizes()
{
    for (int row = 0; row < m_table.GetRowCount(); ++row)
        m_table.rowHeights[row] = m_rows[row].Get();
    for (int column = 0; column < m_table.GetColumnCount(); ++column) {
        m_table.columnWidths[column] = GetWidth(column);
        int stillCovered = 0;
        for (int row = 0; row < m_table.GetRowCount(); ++row) {
            if (stillCovered > 0) {
                m_table.joinedRows[row] = true;
                --stillCovered;
            }
            if (const auto& content = m_table.columns[column].cells[row].content)
                stillCovered = std::max(stillCovered, content->value.span.y());
        }
    }
}
