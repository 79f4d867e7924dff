#include "grid/buttons/CCellProperty.h"

#include "base/text/CStringTokenizer.h"

namespace {

bool LookUpText(const CCellLookup& lookup, CCellValue& found)
{
    const auto& texts = *static_cast<const CStringTokenizer*>(lookup.source);
    if (lookup.value < 0 || lookup.value >= texts.GetCount())
        return false;
    found.SetIntegerValue(lookup.value);
    found.text = texts.GetAt(lookup.value);
    return true;
}

bool LookUpInObject(const CCellLookup& lookup, CCellValue& found)
{
    const auto& object = *static_cast<const CCellListObject*>(lookup.source);
    if (lookup.value < 0 || lookup.value >= object.GetRowCount())
        return false;
    object.FillValue(found, lookup.value);
    found.text = object.GetText(lookup.value, lookup.column);
    return true;
}

} // namespace

bool CCellList::Lookup(int value, int column, int form, CCellValue& found) const
{
    return lookup && lookup({value, column == GridIndex::NotSet ? valueColumn : column, form, source}, found);
}

void CCellProperty::ClearList()
{
    m_list = {};
    m_columnWidths.clear();
    listWidth.Clear();
}

void CCellProperty::SetTextList(const CStringTokenizer* texts)
{
    SetLookupFunction(texts ? LookUpText : nullptr, texts);
    SetRows(texts ? texts->GetCount() : 0, 1);
}

void CCellProperty::SetListObject(const CCellListObject* object)
{
    SetLookupFunction(object ? LookUpInObject : nullptr, object);
    SetRows(object ? object->GetRowCount() : 0, object ? object->GetColumnCount() : 0);
}

void CCellProperty::SetLookupFunction(CCellList::LookupFunction lookup, const void* source)
{
    m_list.lookup = lookup;
    m_list.source = source;
}

void CCellProperty::SetRows(int rows, int columns)
{
    m_list.rowCount = std::max(rows, 0);
    m_list.columnCount = std::max(columns, 0);
    // The list ends with an empty row.
    visibleRows = std::min(m_list.rowCount, MaxVisibleRows - 1) + 1;
}

bool CCellProperty::GetText(CCellValue& value, int row, int column) const
{
    return m_list.Lookup(row, column, 0, value);
}

bool CCellProperty::HasFeature(CellButtonKind kind) const
{
    if (kind == CellButtonKind::DropDown)
        return HasList() || buttonAction;
    if (kind == CellButtonKind::Push && flags & ListFlag::PushButton)
        return true;
    return cellButton == kind || (kind == CellButtonKind::Ellipsis && ellipsisAction);
}
