#include "grid/dropdown/CCellHandlerCompleter.h"

#include "grid/buttons/CCellHandler.h"
#include "grid/dropdown/CCellDropDown.h"

namespace {

std::vector<int> SortRows(const CCellList& list)
{
    std::vector<std::pair<QString, int>> items;
    CCellValue value;
    for (int row = 0; row < list.rowCount; ++row) {
        if (list.Lookup(row, GridIndex::NotSet, 0, value))
            items.emplace_back(value.text.toCaseFolded(), row);
    }
    std::sort(items.begin(), items.end());
    std::vector<int> rows;
    for (const auto& item : items)
        rows.push_back(item.second);
    return rows;
}

} // namespace

void CCellHandleTableComplete::SetList(const CCellList& list, bool sorts)
{
    beginResetModel();
    m_list = list;
    m_snapshot = sorts ? std::optional(SortRows(list)) : std::nullopt;
    endResetModel();
}

int CCellHandleTableComplete::rowCount(const QModelIndex& parent) const
{
    return parent.isValid() ? 0 : m_snapshot ? static_cast<int>(m_snapshot->size()) : m_list.rowCount;
}

QVariant CCellHandleTableComplete::data(const QModelIndex& index, int role) const
{
    const bool isTip = role == Qt::ToolTipRole || role == Qt::StatusTipRole || role == Qt::WhatsThisRole;
    CCellValue value;
    if (!index.isValid() || (role != Qt::DisplayRole && role != Qt::EditRole && !isTip)
        || !m_list.Lookup(m_snapshot ? m_snapshot->at(index.row()) : index.row(), index.column(), 0, value))
        return {};
    return isTip && !value.infoText.isEmpty() ? QVariant(value.GetValue<unsigned>()) : QVariant(QString(value.text));
}

CCellHandlerCompleter::CCellHandlerCompleter(QObject* parent)
    : QCompleter(parent), m_model(new CCellHandleTableComplete(this))
{
    setCompletionMode(InlineCompletion);
    setCaseSensitivity(Qt::CaseInsensitive);
    setModel(m_model);
}

void CCellHandlerCompleter::AttachModel(CCellHandler& handler)
{
    m_handler = &handler;
    const CCellProperty& property = handler.GetProperty();
    const bool isInOrder = property.flags & ListFlag::SourceSorted;
    // A list that narrows takes the text as a part of any item, not as the beginning of one.
    const bool completes = property.HasList() && !property.flags.testFlag(ListFlag::Narrowing);
    m_model->SetList(completes ? property.GetList() : CCellList(),
        !isInOrder && property.flags & (ListFlag::ShortestMatch | ListFlag::Sorted));
    setCompletionColumn(property.GetList().valueColumn);
    setModelSorting(isInOrder ? CaseInsensitivelySortedModel : UnsortedModel);
}

QString CCellHandlerCompleter::FindText(const QString& typed, std::optional<int> column) const
{
    if (!m_handler || !m_handler->HasItems() || m_model->rowCount({}) == 0)
        return typed;
    CDropDownItems& items = m_handler->FindDropDown()->GetItems();
    const auto found = items.FindCompletion(typed);
    CCellValue item;
    return found && items.GetItemAt(found->row, column.value_or(found->column), item) ? QString(item.text) : typed;
}

QStringList CCellHandlerCompleter::splitPath(const QString& typed) const
{
    // The user may type the beginning of a text in any column of the list, but Qt only searches one. So Qt gets the
    // text that the same item has there.
    return {FindText(typed, completionColumn())};
}

QString CCellHandlerCompleter::pathFromIndex(const QModelIndex&) const
{
    return FindText(completionPrefix(), std::nullopt);
}
