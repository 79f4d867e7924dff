#include "grid/dropdown/CButtonList.h"

#include "grid/buttons/CCellProperty.h"
#include "grid/scrolling/CGridBasicFrame.h"

#include <QKeyEvent>

CButtonList::CButtonList(CGridBasicFrame& frame) : CStringGrid(&frame), m_highlight(new CFontElement)
{
    const CBrushElement brush = CBrushElement::CreateSolid(GetSysColorArgb(SystemColor::Highlight));
    m_highlight->SetInheritSources(GetDefaultFontElement(), CFontElement::FontPart | CFontElement::FramePart, true);
    m_highlight->SetBrush(&brush);
    m_highlight->SetTextColor(GetSysColorArgb(SystemColor::HighlightText));

    CGridLook look;
    look.mark = CGridLook::Mark::FramedPlain;
    look.hidesSelection = true;
    SetLook(look);
    SetMinimumExtent({50, 50});
}

void CButtonList::ApplyColumnWidths(const CCellProperty* property, int width)
{
    m_property = property;
    if (!property)
        return;
    const CUnitValue forAll = property->GetColumnWidth(GridIndex::Default);
    SetColumnWidth(ZentaGrid::IsDistanceSet(forAll)
                       ? forAll
                       : CUnitValue{width / std::max(GetColumnCount(), 1), MeasureUnit::Pixels},
        GridIndex::All);
    for (int column = 0; column < GetColumnCount(); ++column)
        SetColumnWidth(property->GetColumnWidth(column), column);
}

bool CButtonList::GetCellValue(CCellValue& value, int row, int column, CellParts parts)
{
    const bool isEmptyRow = row >= CStringGrid::GetRowCount();
    if (isEmptyRow)
        ResetValueLook(value, parts);
    else if (!CStringGrid::GetCellValue(value, row, column, parts))
        return false;
    value.flags.setFlag(CellFlag::EmptyRow, isEmptyRow).setFlag(CellFlag::ReadOnly);
    value.textFormat.setFlag(DrawTextFlag::NoClip, false);
    if (parts & CellPart::Look && row == GetCurrentCell().row)
        value.fontElement = m_highlight;
    return true;
}

int CButtonList::SetCurrentCell(int row, int column, GridMoves flags)
{
    if (row >= 0 && !IsInInitialUpdate()) {
        const CGridCell source = DataToSource({column, std::min(row, GetRowCount() - 1)});
        Q_EMIT DropDownSelect(this, source.row, source.column);
    }
    return CStringGrid::SetCurrentCell(row, column, flags);
}

void CButtonList::ShowRow(int row)
{
    InvalidateDataRow(GetCurrentCell().row);
    if (row < 0)
        ClearSelectionAndRow();
    else
        CStringGrid::SetCurrentCell(row, 0, GridMove::MakeVisible);
}

bool CButtonList::CanSelectCell(int row, int)
{
    InvalidateDataRow(GetCurrentCell().row);
    InvalidateDataRow(row);
    return true;
}

void CButtonList::Choose(CGridCell cell)
{
    if (cell.row >= 0)
        SetCurrentCell(cell.row, cell.column, GridMove::NoScroll);
    Q_EMIT DropDownSave();
    GetFrame()->hide();
}

void CButtonList::keyPressEvent(QKeyEvent* event)
{
    switch (event->key()) {
    case Qt::Key_Escape: Q_EMIT DropDownCancel(); break;
    case Qt::Key_Return:
    case Qt::Key_Enter:
    case Qt::Key_Tab: Choose(GetCurrentCell()); break;
    case Qt::Key_Up:
    case Qt::Key_Down:
    case Qt::Key_PageUp:
    case Qt::Key_PageDown: CStringGrid::keyPressEvent(event); break;
    default: Q_EMIT DropDownKeyPressEvent(event);
    }
    event->accept();
}

void CButtonList::mouseMoveEvent(QMouseEvent* event)
{
    const CGridCell cell = ScreenToData(CellFromPoint(event->pos()));
    if (rect().contains(event->pos()))
        SetCurrentCell(cell.row, cell.column, GridMove::NoScroll);
}

void CButtonList::mousePressEvent(QMouseEvent* event)
{
    const CGridCell cell = ScreenToData(CellFromPoint(event->pos()));
    CButtonListMouseInfo info{event, this, cell.column, cell.row};
    Q_EMIT DropDownMousePressEvent(info);
    if (!info.handled)
        Choose(cell);
}

void CButtonList::resizeEvent(QResizeEvent* event)
{
    ApplyColumnWidths(m_property, width());
    CStringGrid::resizeEvent(event);
}
