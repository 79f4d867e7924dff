#include "grid/lists/CStringGrid.h"

CStringGrid::CStringGrid(const QmWidgetBase* parent) : CGrid(parent)
{
    GetColumnAxis().SetItem(GridIndex::Default, {10, MeasureUnit::Characters});
    SetOption(GridOption::NoGridLines);
    SetOption(GridOption::NoScrollPastEnd);
}

void CStringGrid::SetDropDownOwner(CStringGridSource* source)
{
    m_source = source;
    ForgetPreviousCell();
    if (source)
        source->OnBound();
}

bool CStringGrid::GetCellValue(CCellValue& value, int row, int column, CellParts parts)
{
    ResetValueLook(value, parts);
    if (!m_source || !m_source->HasItems())
        return false;
    const int filtered = m_source->GetFilteredRowCount();
    if (parts & CellPart::Value && row < (filtered < 0 ? GetRowCount() : filtered) && column < GetColumnCount())
        m_source->GetItemValue(value, row, column);
    return true;
}
