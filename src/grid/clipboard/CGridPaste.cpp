#include "grid/clipboard/CGridPaste.h"

#include "grid/clipboard/CTextToTable.h"
#include "grid/clipboard/ClipboardBuffers.h"
#include "grid/clipboard/GridCellsFormat.h"
#include "grid/clipboard/HtmlTable.h"
#include "grid/editing/CGridEditor.h"

CGridPaste::CGridPaste(CGridBasic& grid, CGridBasic::PasteMode mode)
    : m_grid(grid), m_mode(mode), m_target(grid.GetAllCells())
{
    if (grid.HasState(GridState::UnboundedRows))
        m_target.bottom = GridIndex::Last;
    if (grid.GetSelection().empty())
        return;
    const CGridInterRect selected = grid.GetSelection().front();
    m_isTiling = !selected.IsOneCell() && grid.HasState(GridState::TilePaste);
    m_target = m_target.Intersected(
        selected.IsOneCell() ? CGridInterRect::Between(selected.TopLeft(), m_target.BottomRight()) : selected);
}

void CGridPaste::PasteFrom(const QMimeData* data)
{
    if (m_grid.IsEditing()) {
        InsertIntoEdit(data);
        return;
    }
    const CGridCell current = m_grid.GetCurrentCell();
    if (m_target.IsEmpty() || !(PasteCells(data) || PasteHtml(data) || PasteText(data)))
        return;
    m_grid.SetCurrentCell(current.row, current.column, GridMove::Unseen);
    m_grid.LoadCurrentCell();
    if (m_grid.HasState(GridState::UnboundedRows))
        m_grid.RefreshAfterCountChange(GridRefresh::Rows);
    m_grid.InvalidateRows(m_target.top, m_target.bottom);
}

void CGridPaste::InsertIntoEdit(const QMimeData* data)
{
    CClipboardTextW pasted;
    CCellValue& value = m_grid.GetEditValue();
    if (!pasted.ReadFromMimeData(data) || value.IsCheckBox())
        return;
    if (m_grid.IsEditorVisible()) {
        m_grid.GetEditor()->insert(pasted.text);
        return;
    }
    const int cursor = std::clamp(value.selection.start, 0, value.text.size());
    value.text.insert(cursor, pasted.text);
    m_grid.SetEditSelection(cursor + pasted.text.size(), cursor + pasted.text.size());
    m_grid.InvalidateCell(m_grid.GetCurrentCell());
}

std::optional<CGridCell> CGridPaste::FindTarget(CGridCell origin, CGridCell offset) const
{
    if (offset.column > m_target.right - origin.column || offset.row > m_target.bottom - origin.row)
        return {};
    return CGridCell{origin.column + offset.column, origin.row + offset.row};
}

bool CGridPaste::PasteCells(const QMimeData* data)
{
    CClipboardGrid buffer;
    const auto block = buffer.ReadFromMimeData(data) ? ReadGridCells(buffer.bytes) : std::nullopt;
    if (!block)
        return false;
    // A selection that is one column or one row only tells where the block begins on that side.
    const CGridInterRect all = m_grid.GetAllCells();
    const CGridCell lastOrigin = m_isTiling ? m_target.BottomRight() : m_target.TopLeft();
    if (m_target.left == m_target.right)
        m_target.right = all.right;
    if (m_target.top == m_target.bottom)
        m_target.bottom = m_grid.HasState(GridState::UnboundedRows) ? GridIndex::Last : all.bottom;

    for (qint64 row = m_target.top; row <= lastOrigin.row; row += block->rows) {
        for (qint64 column = m_target.left; column <= lastOrigin.column; column += block->columns) {
            if (!PasteBlockAt(*block, {int(column), int(row)}))
                return true;
        }
    }
    return true;
}

bool CGridPaste::PasteBlockAt(const CGridCellBlock& block, CGridCell origin)
{
    for (const CGridCellBlock::Entry& entry : block.entries) {
        const auto cell = FindTarget(origin, entry.place);
        if (!cell)
            continue;
        CCellValue value;
        m_grid.ReadCell(value, *cell, CellPart::Look | CellPart::Frame | CellPart::Flags);
        if (value.IsReadOnly())
            continue;
        value.ReadRecord(entry.record);
        value.flags.setFlag(CellFlag::ReadOnly, false).setFlag(CellFlag::Pasted);
        value.text = entry.text;
        value.infoText = entry.infoText;
        const CGridCell source = m_grid.DataToSource(*cell);
        if (!(m_mode == CGridBasic::PasteMode::Commit ? m_grid.CommitCellValue(value, source)
                                                      : m_grid.PasteCellValue(value, source.row, source.column)))
            return false;
    }
    return true;
}

bool CGridPaste::PasteHtml(const QMimeData* data)
{
    CClipboardHTML html;
    if (!html.ReadFromMimeData(data))
        return false;
    const std::vector<CHtmlTableCell> cells = ReadHtmlTable(html.fragment);
    for (const CHtmlTableCell& cell : cells) {
        if (const auto target = FindTarget(m_target.TopLeft(), cell.place); target && !cell.isInHead)
            m_grid.EnterText(*target, cell.text);
    }
    return !cells.empty();
}

bool CGridPaste::PasteText(const QMimeData* data)
{
    CClipboardTextW text;
    CTextToTable table;
    if (!text.ReadFromMimeData(data) || !table.Init(text.text))
        return false;
    for (int row = m_target.top; row <= m_target.bottom; ++row) {
        int column = m_target.left;
        do
            m_grid.EnterText({column, row}, table.GetText());
        while (++column <= m_target.right && table.NextCell());
        if (!table.NextRow() && !(m_isTiling && table.Init(text.text)))
            break;
    }
    return true;
}
