#include "grid/dropdown/CDropDownItems.h"

namespace {

int Compare(const CCellDropDownSort& a, const CCellDropDownSort& b)
{
    if (const int order = a.text.compare(b.text, Qt::CaseInsensitive))
        return order;
    return std::tie(a.kind, a.value) < std::tie(b.kind, b.value)
               ? -1
               : std::tie(b.kind, b.value) < std::tie(a.kind, a.value);
}

// Returns the sorted items that contain the filter text, or nothing when it was told to stop.
std::optional<CCellDropDownSortList> BuildList(const CCellList& list, const QString& filter,
    const std::function<bool()>& shouldStop)
{
    CCellDropDownSortList items;
    CCellValue value;
    for (int row = 0; row < list.rowCount; ++row) {
        if (shouldStop())
            return {};
        value.Clear(CellPart::OnlyNamed | CellPart::Value);
        if (list.Lookup(row, GridIndex::NotSet, 0, value) && value.text.contains(filter, Qt::CaseInsensitive))
            items.push_back({value.text, value.GetKind(), value.GetValue8(), row});
    }
    std::stable_sort(items.begin(), items.end(), [](const auto& a, const auto& b) { return Compare(a, b) < 0; });
    items.erase(
        std::unique(items.begin(), items.end(), [](const auto& a, const auto& b) { return Compare(a, b) == 0; }),
        items.end());
    return items;
}

} // namespace

CDropDownItems::~CDropDownItems()
{
    StopPass();
    Stop();
}

bool CDropDownItems::UsesSortedList() const
{
    return m_property.flags & ListFlag::Sorted && !(m_property.flags & ListFlag::SourceSorted && m_filter.isEmpty());
}

const CCellDropDownSortList& CDropDownItems::GetSortedList()
{
    if (!(m_signature == m_property.GetList())) {
        m_signature = m_property.GetList();
        m_sorted = *BuildList(*m_signature, m_filter, [] { return false; });
    }
    return m_sorted;
}

int CDropDownItems::GetCount()
{
    return UsesSortedList() ? static_cast<int>(GetSortedList().size()) : m_property.GetRowCount();
}

bool CDropDownItems::GetItemAt(int index, int column, CCellValue& value)
{
    return index >= 0 && index < GetCount()
           && m_property.GetText(value, UsesSortedList() ? m_sorted[index].row : index, column);
}

QString CDropDownItems::GetTextAt(int index)
{
    CCellValue value;
    return GetItemAt(index, GridIndex::NotSet, value) ? value.text : QCString();
}

std::optional<CGridCell> CDropDownItems::FindCompletion(const QString& typed)
{
    if (typed.isEmpty())
        return {};
    return m_property.flags & ListFlag::Sorted && !m_property.flags.testFlag(ListFlag::SearchAllColumns) ? Bisect(typed)
                                                                                                         : Scan(typed);
}

std::optional<CGridCell> CDropDownItems::Bisect(const QString& typed)
{
    int low = 0;
    for (int high = GetCount(); low < high;) {
        const int middle = low + (high - low) / 2;
        if (GetTextAt(middle).compare(typed, Qt::CaseInsensitive) < 0)
            low = middle + 1;
        else
            high = middle;
    }
    if (!GetTextAt(low).startsWith(typed, Qt::CaseInsensitive))
        return {};
    return CGridCell{m_property.GetList().valueColumn, low};
}

std::optional<CGridCell> CDropDownItems::Scan(const QString& typed)
{
    const int valueColumn = m_property.GetList().valueColumn;
    const bool searchesAll = m_property.flags & ListFlag::SearchAllColumns;
    const int lastColumn = searchesAll ? m_property.GetColumnCount() - 1 : valueColumn;
    std::optional<CGridCell> best;
    int bestLength = 0;
    CCellValue item;
    for (int row = 0; row < GetCount(); ++row) {
        for (int column = searchesAll ? 0 : valueColumn; column <= lastColumn; ++column) {
            if (!GetItemAt(row, column, item) || !item.text.startsWith(typed, Qt::CaseInsensitive))
                continue;
            if (item.text.size() == typed.size())
                return CGridCell{column, row};
            if (!best || (m_property.flags & ListFlag::ShortestMatch && item.text.size() < bestLength)) {
                best = CGridCell{column, row};
                bestLength = item.text.size();
            }
        }
    }
    return best;
}

void CDropDownItems::StopPass()
{
    WaitUntilIdle();
    // A result that is still waiting in the event loop is out of date; the new number makes it be ignored.
    ++m_pass.number;
}

void CDropDownItems::StartFilter(const QString& text)
{
    StopPass();
    m_pass.list = m_property.GetList();
    m_pass.filter = text;
    Request();
}

void CDropDownItems::ClearFilter()
{
    StopPass();
    if (!std::exchange(m_filter, {}).isEmpty())
        ClearSignature();
}

void CDropDownItems::ClearSignature()
{
    m_signature.reset();
}

int CDropDownItems::DoWork()
{
    auto items = BuildList(m_pass.list, m_pass.filter, [this] { return IsAwaited(); });
    if (!items)
        return 0;
    QMetaObject::invokeMethod(
        this,
        [this, pass = m_pass, built = std::move(*items)]() mutable {
            if (pass.number != m_pass.number)
                return;
            m_sorted = std::move(built);
            m_signature = pass.list;
            m_filter = pass.filter;
            Q_EMIT Narrowed();
        },
        Qt::QueuedConnection);
    return 0;
}
