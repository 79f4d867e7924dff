#include "report/objects/tables/CPrintGridDefinitionItem.h"

#include "report/objects/tables/CPrintCell.h"

#include <algorithm>
#include <array>

namespace {

enum Section { Header, Data, Footer };

struct FoundRow
{
    CPrintCell* cell;
    CRepetitionPtr repetition;
    int localRow;
};

// The rows that the cells of one column object take, and in how many columns of the table.
struct FoundColumn
{
    bool Add(CPrintCell& cell, const CRepetitionPtr& cellRepetition, int& allowance)
    {
        const int rowCount = cell.GetClampedRowCount();
        allowance -= std::min(rowCount, allowance + 1);
        if (allowance < 0)
            return false;
        hasMetData |= !cell.isHeader;
        const Section section = !cell.isHeader ? Data : hasMetData ? Footer : Header;
        for (int row = 0; row < rowCount; ++row)
            sections[section].push_back({&cell, cellRepetition, row});
        span = std::max(span, cell.GetClampedColumnCount());
        return true;
    }

    CPrintColumn* column;
    CRepetitionPtr repetition;
    std::array<std::vector<FoundRow>, 3> sections{};
    int span = 0;
    bool hasMetData = false;
};

int CountRows(const std::vector<FoundColumn>& found, Section section)
{
    size_t count = 0;
    for (const FoundColumn& column : found)
        count = std::max(count, column.sections[section].size());
    return static_cast<int>(count);
}

void Place(const std::vector<FoundRow>& rows, int localColumn, std::vector<CPrintGridCell>::iterator position)
{
    for (const FoundRow& row : rows) {
        position->cell = row.cell;
        position->repetition = row.repetition;
        position->localRow = row.localRow;
        position->localColumn = localColumn;
        ++position;
    }
}

} // namespace

bool CPrintGridDefinitionItem::PlaceCells(CPrintCollection& table, CPrintOutput& output, bool headersAlways,
    int& positionsLeft)
{
    std::vector<FoundColumn> found;
    int allowance = positionsLeft;
    qint64 columnCount = 0;
    const bool isWithinBounds = WalkColumns(table, output, [&](CPrintColumn& column, const CRepetitionPtr& repetition) {
        FoundColumn& last = found.emplace_back(FoundColumn{&column, repetition});
        const bool isWalked = WalkCells(column, repetition, output,
            [&](CPrintCell& cell, const CRepetitionPtr& inner) { return last.Add(cell, inner, allowance); });
        columnCount += last.span;
        return isWalked && columnCount <= positionsLeft;
    });
    const std::array<int, 3> counts{CountRows(found, Header), CountRows(found, Data), CountRows(found, Footer)};
    const qint64 positions = columnCount * (counts[Header] + counts[Data] + counts[Footer]);
    const bool fits = isWithinBounds && positions <= positionsLeft;
    positionsLeft = fits ? positionsLeft - static_cast<int>(positions) : 0;
    if (!fits)
        return false;
    if (columnCount == 0 || (counts[Data] == 0 && !headersAlways))
        return true;

    headerRows = counts[Header];
    dataRows = counts[Data];
    footerRows = counts[Footer];
    for (const FoundColumn& source : found) {
        for (int local = 0; local < source.span; ++local) {
            auto& cells =
                columns
                    .emplace_back(Column{source.column, source.repetition, std::vector<CPrintGridCell>(GetRowCount())})
                    .cells;
            Place(source.sections[Header], local, cells.begin());
            Place(source.sections[Data], local, cells.begin() + headerRows);
            Place(source.sections[Footer], local, cells.begin() + headerRows + dataRows);
        }
    }
    rowHeights.assign(GetRowCount(), 0);
    joinedRows.assign(GetRowCount(), false);
    columnWidths.assign(columns.size(), 0);
    return true;
}

const CPrintGridCell* CPrintGridDefinitionItem::Find(int row, int column) const
{
    return row >= 0 && row < GetRowCount() && column >= 0 && column < GetColumnCount() ? &columns[column].cells[row]
                                                                                       : nullptr;
}
