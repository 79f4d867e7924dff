#include "grid/search/CGridSearchData.h"

#include "grid/core/CGridEditing.h"

CGridSearchString::CGridSearchString(CGridEditing& grid, const CGridSearchSettings& settings)
    : m_grid(grid), m_searchText(settings.searchText), m_replaceText(settings.replaceText)
{
    flags = settings.flags;
}

int CGridSearchString::Find(const QString& text) const
{
    const Qt::CaseSensitivity sensitivity = flags & SearchFlag::CaseSensitive ? Qt::CaseSensitive : Qt::CaseInsensitive;
    if (flags & SearchFlag::WholeText)
        return text.compare(m_searchText, sensitivity) == 0 ? 0 : -1;
    return m_searchText.isEmpty() ? -1 : text.indexOf(m_searchText, 0, sensitivity);
}

bool CGridSearchString::Test(int row, int column)
{
    const bool replaces = flags & SearchFlag::Replace;
    if (row == GridIndex::Header && (replaces || !m_grid.HasOption(GridOption::HeaderRow)))
        return false;
    CCellValue value;
    if (!m_grid.ReadCell(value, {column, row}, CellPart::Value | CellPart::Flags | CellPart::InfoText))
        return false;
    const int position = Find(value.text);
    if (position < 0 || !replaces)
        return position >= 0;
    if (value.IsReadOnly())
        return false;
    value.text.replace(position, m_searchText.size(), m_replaceText);
    return !m_grid.CommitCellValue(value, m_grid.DataToSource({column, row})) || !flags.testFlag(SearchFlag::ReplaceAll);
}
