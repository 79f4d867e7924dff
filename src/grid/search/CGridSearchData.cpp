#include "grid/search/CGridSearchData.h"

#include "grid/core/CGridEditing.h"

CGridSearchString::CGridSearchString(CGridEditing& grid, const CGridSearchSettings& settings) : m_grid(&grid)
{
    TakeSettings(settings);
}

void CGridSearchString::TakeSettings(const CGridSearchSettings& settings)
{
    m_searchText = settings.searchText;
    m_replaceText = settings.replaceText;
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
    if (!m_grid || (row == GridIndex::Header && (replaces || !m_grid->HasHeaderRow())))
        return false;
    CCellValue value;
    if (!m_grid->ReadCell(value, {column, row}, CellPart::Value | CellPart::Flags | CellPart::InfoText))
        return false;
    const int position = Find(value.text);
    if (position < 0)
        return false;
    const CGridCell source = m_grid->DataToSource({column, row});
    if (!replaces)
        return m_grid->GotoCell(source);
    if (value.IsReadOnly())
        return false;
    value.text.replace(position, m_searchText.size(), m_replaceText);
    return !m_grid->CommitCellValue(value, source) || !flags.testFlag(SearchFlag::ReplaceAll);
}

void CDialogSearchBase::Setup(CGridSearchSettings& settings)
{
    m_settings = &settings;
    TakeSettings(settings);
    SetSearchText(settings.searchText);
    SetReplaceText(settings.replaceText);
    SetWholeText(settings.flags & SearchFlag::WholeText);
    SetCaseSensitive(settings.flags & SearchFlag::CaseSensitive);
}

void CDialogSearchBase::Apply()
{
    flags.setFlag(SearchFlag::WholeText, GetWholeText()).setFlag(SearchFlag::CaseSensitive, GetCaseSensitive());
    // A find keeps the last replacement, for which its dialog may have no field.
    const bool keepsReplacement = m_settings && !flags.testFlag(SearchFlag::Replace);
    const QCString replacement = keepsReplacement ? m_settings->replaceText : GetReplaceText();
    const CGridSearchSettings settings{GetSearchText(), replacement, flags};
    TakeSettings(settings);
    if (m_settings)
        *m_settings = settings;
}
