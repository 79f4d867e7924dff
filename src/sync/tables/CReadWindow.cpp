#include "sync/tables/CReadWindow.h"

#include "store/tables/CTableStatusLite.h"

namespace {

COleDateTime AddSeconds(const COleDateTime& time, int seconds)
{
    return time + CDateTimeSpan(0, 0, 0, seconds);
}

bool WasNeverRead(const CTableStatusRow& row)
{
    return row.lastReadDate.IsNull();
}

} // namespace

CReadWindow::CReadWindow(CZadeveSqLiteDB& store, CTableStatusEntry& entry, const COleDateTime& referenceDate)
    : m_store(store), m_entry(entry)
{
    Compute(referenceDate);
}

void CReadWindow::Compute(const COleDateTime& referenceDate)
{
    using Window = Zadeve::CValidItemDate;

    if (!HasRows()) {
        m_state = State::ReadNone;
        return;
    }
    const Window common = m_entry.GetCommonWindow();
    if (common.Contains(referenceDate)) {
        m_state = State::ReadInside;
        return;
    }
    m_from = SchoolYearStart(referenceDate);
    if (m_entry.HasRowWith(WasNeverRead)) {
        const bool hasOld = m_entry.HasRowWith([](const CTableStatusRow& row) { return !WasNeverRead(row); });
        m_state = hasOld ? State::ReadSomeNew : State::ReadAllNew;
        m_entry.ChangeWindows([this](Window& window) { window.Extend(m_from, m_to); });
    } else if (referenceDate < common.GetValidFrom()) {
        m_state = State::ReadBefore;
        m_to = AddSeconds(common.GetValidFrom(), -1);
        m_entry.ChangeWindows([this](Window& window) { window.WidenFrom(m_from); });
    } else {
        m_state = State::ReadAfter;
        m_from = AddSeconds(common.GetValidTo(), 1);
        m_entry.ChangeWindows([this](Window& window) { window.WidenTo(m_to); });
    }
}

COleDateTime CReadWindow::GetLastReadDate() const
{
    const bool isNew = IsOwnWindow() || m_state == State::ReadAllNew;
    return isNew ? COleDateTime() : m_entry.GetOldest(&CTableStatusRow::lastReadDate);
}

COleDateTime CReadWindow::GetLocalLastReadDate() const
{
    const bool isNew = IsOwnWindow() || m_state == State::ReadAllNew;
    return isNew ? COleDateTime() : m_entry.GetOldest(&CTableStatusRow::localLastReadDate);
}

int CReadWindow::GetVersion() const
{
    const auto& rows = m_entry.GetRows();
    const auto lowest = std::min_element(rows.begin(), rows.end(),
        [](const CTableStatusRow& a, const CTableStatusRow& b) { return a.version < b.version; });
    return lowest == rows.end() ? 0 : lowest->version;
}

bool CReadWindow::IsUpToDate() const
{
    return !IsOutside() && HasRows() && !m_entry.HasRowWith([](const CTableStatusRow& row) { return !row.isCurrent; });
}

bool CReadWindow::NeedsFullRead() const
{
    return IsOutside() || !HasRows() || m_entry.HasRowWith(WasNeverRead);
}

void CReadWindow::SetLastReadDate(const COleDateTime& date)
{
    if (!IsOwnWindow())
        m_entry.ChangeRows([&](CTableStatusRow& row) { row.lastReadDate = date; });
}

void CReadWindow::SetVersion(int version)
{
    m_entry.ChangeRows([&](CTableStatusRow& row) { row.version = version; });
}

std::vector<const CTableStatusRow*> CReadWindow::GetRowPointers() const
{
    std::vector<const CTableStatusRow*> rows;
    for (const CTableStatusRow& row : m_entry.GetRows())
        rows.push_back(&row);
    return rows;
}

bool CReadWindow::Store()
{
    return CTableStatusLite(&m_store).WriteStatuses(GetRowPointers());
}
bool CReadWindow::MarkAttempted()
{
    return CTableStatusLite(&m_store).WriteLocalReadDates(GetRowPointers());
}
