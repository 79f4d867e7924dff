#include "report/objects/tables/CPrintRenderDataGrid.h"

#include "report/objects/tables/CRowSplitter.h"
#include "report/output/pages/CActOnPageItem.h"
#include "report/output/pages/CPrintPage.h"

#include <QObject>
#include <QScopedValueRollback>

QCString CPrintRenderDataColumnGrid::GetTextAt(const QPoint& point) const
{
    const int columnPlace = part.columns.FindPixel(point.x() - rect.left());
    const int rowPlace = part.rows.FindPixel(point.y() - rect.top());
    if (!definition || columnPlace < 0 || rowPlace < 0)
        return {};
    const int column = part.columns.lines[columnPlace].index;
    const int row = part.rows.lines[rowPlace].index;

    QString text;
    if (const CPrintGridCell* entry = definition->Find(row, column); entry && entry->cell) {
        const CPrintCell& cell = *entry->cell;
        text = QString::number(cell.GetLineNumber()) + QLatin1String(": ")
               + (cell.GetObjectName().isEmpty() ? cell.GetKindWord() : cell.GetObjectName());
    }
    return QString(
        text + QObject::tr(" Rij: ") + QString::number(row) + QObject::tr(" Kolom: ") + QString::number(column));
}

void CPrintRenderDataColumnGrid::Accept(CActOnPageItem& visitor) const
{
    const QScopedValueRollback restore(visitor.offset, visitor.offset + rect.topLeft());
    const int top = visitor.offset.y();
    for (const CPrintGridLine& column : part.columns.lines) {
        visitor.offset.setY(top);
        for (const CPrintGridLine& row : part.rows.lines) {
            if (const CPrintCellContent* content = FindContent(row, column); content && content->page) {
                for (const auto& item : content->page->GetItems())
                    visitor.Visit(*item);
            }
            visitor.offset.ry() += row.pixels;
        }
        visitor.offset.rx() += column.pixels;
    }
}

const CPrintCellContent* CPrintRenderDataColumnGrid::FindContent(const CPrintGridLine& row,
    const CPrintGridLine& column) const
{
    const CPrintGridCell* const entry = definition ? definition->Find(row.index, column.index) : nullptr;
    if (!entry || !entry->content)
        return nullptr;
    return row.piece ? &static_cast<const CColumnGridRowPiece&>(*row.piece).cells[column.index].piece.content
                     : entry->content.get();
}
