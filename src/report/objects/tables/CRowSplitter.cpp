#include "report/objects/tables/CRowSplitter.h"

#include "expression/nodes/CExpressionUndoScope.h"
#include "report/objects/base/CPrintOutput.h"
#include "report/objects/tables/CPrintGridObject.h"

#include <QScopeGuard>

namespace {

// A row ends after this many pieces, even if the objects in a cell never complete.
constexpr size_t MaxPieces = 1000;

} // namespace

CRowSplitter::CRowSplitter(CPrintGridObject& owner, const CPrintGridDefinitionItem& table, int row,
    const CPrintCellRequest& page, bool force)
    : m_owner(owner), m_table(table), m_row(row), m_page(page), m_force(force)
{
}

std::shared_ptr<const CColumnGridRowPiece> CRowSplitter::Cut(const CColumnGridRowPiece* before)
{
    const int room = m_page.room.height();
    if (!before && !CanBegin())
        return nullptr;

    auto piece = std::make_shared<CColumnGridRowPiece>();
    if (before)
        piece->cuts = before->cuts;
    piece->cuts.push_back({room, m_page.output.pageNumber, m_force});
    piece->number = static_cast<int>(piece->cuts.size());
    piece->isLast = true;
    bool hasAdvanced = false;
    for (int column = 0; column < m_table.GetColumnCount(); ++column) {
        Cell cell = CutCell(column, before, room);
        if (m_force && !cell.piece.isLast && (!cell.piece.hasAdvanced || piece->cuts.size() >= MaxPieces)) {
            cell = CutCell(column, before, CPrintCellRequest::Unbounded);
            cell.piece.isLast = true;
        }
        // The row doesn't begin here when one of its cells can place nothing of its content in the first piece.
        if (!before && !cell.piece.isLast && !cell.piece.hasAdvanced)
            return nullptr;
        hasAdvanced |= cell.piece.hasAdvanced;
        piece->isLast &= cell.piece.isLast;
        piece->height = std::max(piece->height, GetHeight(column, cell.piece, !before));
        piece->cells.push_back(std::move(cell));
    }
    if (!m_force && (piece->height > room || (!hasAdvanced && !piece->isLast)))
        return nullptr;
    return piece;
}

bool CRowSplitter::CanCut(const CPrintGridCell& entry) const
{
    // Content that is clipped by its row's maximum height stays clipped, and doesn't go on on the next page.
    const bool hasGrown = entry.height > entry.minHeight && entry.height <= m_table.rowHeights[m_row];
    return hasGrown && (m_force || entry.cell->HasExtent(PrintExtent::AllowSplitCell));
}

bool CRowSplitter::CanBegin() const
{
    const int room = m_page.room.height();
    bool isAnyCut = false;
    for (const auto& column : m_table.columns) {
        const CPrintGridCell& entry = column.cells[m_row];
        if (entry.height <= room)
            continue;
        if (CanCut(entry) && entry.minHeight <= room)
            isAnyCut = true;
        else if (!m_force)
            return false;
    }
    return isAnyCut;
}

CRowSplitter::Cell CRowSplitter::CutCell(int column, const CColumnGridRowPiece* before, int room) const
{
    const CPrintGridCell& entry = m_table.columns[column].cells[m_row];
    const Cell* last = before ? &before->cells[column] : nullptr;
    if (last ? last->piece.isLast : entry.height <= room || !CanCut(entry)) {
        Cell whole{{entry.content ? *entry.content : CPrintCellContent(), {}, !last, true}, {}};
        if (last)
            whole.piece.content.MakeBlank();
        return whole;
    }

    const CPrintGridObject::CellScope scope(m_owner, entry, {column, m_row}, m_page.output);
    // If other positions of the same cell, or a layout that went back, have changed the states of its objects, the
    // earlier cuts are replayed to restore those states.
    std::optional<Cell> replayed;
    if (last && !entry.cell->IsAt(last->piece)) {
        for (const CColumnGridRowPiece::Cut& cut : before->cuts)
            replayed = FormatPiece(entry, replayed ? &*replayed : nullptr, cut);
        last = &*replayed;
    }
    return FormatPiece(entry, last, {room, m_page.output.pageNumber, m_force});
}

// The cell's statements already ran when the table was built, so cutting it must leave no trace in the variables.
CRowSplitter::Cell CRowSplitter::FormatPiece(const CPrintGridCell& entry, const Cell* before,
    CColumnGridRowPiece::Cut cut) const
{
    CExpressionUndoScope cutting;
    const auto restore = qScopeGuard([&] { cutting.Undo(); });
    (before ? before->variables : entry.variables).RefreshAll();

    CPrintOutput output = m_page.output;
    output.pageNumber = cut.pageNumber;
    const CPrintCellRequest request{output, m_page.metrics, m_page.textMargin, {entry.width, cut.room}};
    Cell cell{entry.cell->FormatPiece(request, *entry.content, before ? &before->piece : nullptr, cut.force), {}};
    entry.cell->TakeVariableSnapshot(cell.variables, true);
    return cell;
}

int CRowSplitter::GetHeight(int column, const CPrintCellPiece& piece, bool isFirst) const
{
    const CPrintGridCell& entry = m_table.columns[column].cells[m_row];
    if (isFirst && (entry.height <= m_page.room.height() || !CanCut(entry)))
        return std::min(entry.height, m_table.rowHeights[m_row]);
    const CPrintCellRequest request{m_page.output, m_page.metrics, m_page.textMargin,
        {entry.width, CPrintCellRequest::Unbounded}};
    return std::max(CPrintCell::MeasureCell(request, piece.content).height(), isFirst ? entry.minHeight : 0);
}
