#include "grid/clipboard/CGridCopy.h"

#include "grid/clipboard/ClipboardBuffers.h"
#include "grid/clipboard/GridCellsFormat.h"
#include "grid/editing/CGridEditor.h"

CGridCopy::CGridCopy(CGridBasic& grid)
    : m_grid(grid), m_range(grid.GetSelection().empty() ? CGridInterRect{0, 0, -1, -1}
                                                        : grid.GetSelection().front().Intersected(grid.GetAllCells()))
{
}

bool CGridCopy::CopyTo(QMimeData& data, GridLabels labels)
{
    if (m_range.IsEmpty())
        return false;
    const CGridCellBlock block = ReadBlock();
    CClipboardTextW text;
    text.text = m_grid.IsEditing() ? GetEditedText() : MakeText(block, labels);
    if (!text.text.isEmpty())
        text.PutToMimeData(data);
    CClipboardGrid cells;
    cells.bytes = WriteGridCells(block);
    cells.PutToMimeData(data);
    return true;
}

CGridCellBlock CGridCopy::ReadBlock()
{
    CGridCellBlock block{m_range.right - m_range.left + 1, m_range.bottom - m_range.top + 1, {}};
    m_grid.OnBeforeCopy(qint64(block.columns) * block.rows);
    for (int column = 0; column < block.columns; ++column) {
        for (int row = 0; row < block.rows; ++row) {
            m_grid.OnCopyCell();
            CCellValue value;
            if (m_grid.ReadCell(value, {m_range.left + column, m_range.top + row},
                    CellPart::Value | CellPart::InfoText | CellPart::Export))
                block.entries.push_back({{column, row}, value.ToRecord(), value.text, value.infoText});
        }
    }
    return block;
}

QString CGridCopy::GetLabel(CGridCell header)
{
    CCellValue value;
    return m_grid.ReadCell(value, header, CellPart::Value | CellPart::Export) ? value.text : QCString();
}

QString CGridCopy::MakeText(const CGridCellBlock& block, GridLabels labels)
{
    const int labelColumns = labels.testFlag(GridLabel::Rows);
    const int labelRows = labels.testFlag(GridLabel::Columns);
    std::vector<QStringList> rows(labelRows + block.rows, QVector<QString>(labelColumns + block.columns).toList());
    bool hasText = false;
    const auto put = [&](int column, int row, const QString& text) {
        rows[labelRows + row][labelColumns + column] = text;
        hasText = hasText || !text.isEmpty();
    };
    for (int column = 0; labelRows && column < block.columns; ++column)
        put(column, GridIndex::Header, GetLabel({m_range.left + column, GridIndex::Header}));
    for (int row = 0; labelColumns && row < block.rows; ++row)
        put(GridIndex::Header, row, GetLabel({GridIndex::Header, m_range.top + row}));
    for (const CGridCellBlock::Entry& entry : block.entries)
        put(entry.place.column, entry.place.row, entry.text);

    QStringList lines;
    for (const QStringList& row : rows)
        lines.append(row.join('\t'));
    return hasText ? lines.join(QLatin1String("\r\n")) : QString();
}

QString CGridCopy::GetEditedText() const
{
    if (m_grid.IsEditorVisible())
        return m_grid.GetEditor()->selectedText();
    const CCellValue& value = m_grid.GetEditValue();
    const auto [start, end] = value.selection;
    return end < 0 ? QString() : value.text.mid(std::min(start, end), std::abs(end - start));
}
