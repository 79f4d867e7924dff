#include "model/base/CValidItemDate.h"

namespace Zadeve {

namespace {

// Making a local time asks the system for its time zone, which is slow, and most rows have the right time already.
bool NeedsNoChange(const COleDateTime& time, const QTime& ofDay)
{
    return !time.IsValid() || time.GetTime() == ofDay;
}

} // namespace

COleDateTime StartOfDay(const COleDateTime& time)
{
    return NeedsNoChange(time, QTime(0, 0)) ? time : StartOfDay(time.GetDate());
}

// Where summer time begins at midnight, the day starts later than 00:00.
COleDateTime StartOfDay(const QDate& date)
{
    return date.startOfDay();
}

COleDateTime EndOfDay(const COleDateTime& time)
{
    const QTime lastSecond(23, 59, 59);
    return NeedsNoChange(time, lastSecond) ? time : COleDateTime(QDateTime(time.GetDate(), lastSecond));
}

COleDateTime AddDays(const COleDateTime& time, int days)
{
    return time.IsValid() ? StartOfDay(time.GetDate().addDays(days)) : time;
}

CValidItemDate CValidItemDate::MakeEmpty()
{
    CValidItemDate range;
    range.StartDayAfterEnd();
    return range;
}

bool CValidItemDate::IsEmpty() const
{
    return m_validFrom.IsValid() && m_validTo.IsValid() && m_validTo < m_validFrom;
}

bool CValidItemDate::Contains(const COleDateTime& time) const
{
    return (m_validFrom.IsNull() || m_validFrom <= time) && (m_validTo.IsNull() || time <= m_validTo);
}

COleDateTime CValidItemDate::GetNearest(const COleDateTime& time) const
{
    if (!m_validTo.IsNull() && m_validTo < time)
        return m_validTo;
    return !m_validFrom.IsNull() && time < m_validFrom ? m_validFrom : time;
}

void CValidItemDate::Restrict(const COleDateTime& from, const COleDateTime& to)
{
    if (!from.IsNull() && (m_validFrom.IsNull() || m_validFrom < from))
        SetValidFrom(from);
    if (!to.IsNull() && (m_validTo.IsNull() || to < m_validTo))
        SetValidTo(to);
}

void CValidItemDate::Extend(const COleDateTime& from, const COleDateTime& to)
{
    if (IsEmpty()) {
        *this = CValidItemDate(from, to);
        return;
    }
    if (!m_validFrom.IsNull() && (from.IsNull() || from < m_validFrom))
        SetValidFrom(from);
    if (!m_validTo.IsNull() && (to.IsNull() || m_validTo < to))
        SetValidTo(to);
}

void CValidItemDate::ExcludeRange(const COleDateTime& from, const COleDateTime& to, const COleDateTime& reference)
{
    const bool endsBefore = !to.IsNull() && to < m_validFrom;
    const bool startsAfter = !m_validTo.IsNull() && m_validTo < from;
    if (endsBefore || startsAfter)
        return;
    if (!to.IsNull() && to < reference)
        SetValidFrom(AddDays(to, 1));
    else if (!from.IsNull())
        SetValidTo(AddDays(from, -1));
}

void CValidItemDate::StartDayAfterEnd()
{
    if (!m_validTo.IsValid())
        SetValidTo(COleDateTime::Now());
    SetValidFrom(AddDays(m_validTo, 1));
}

bool CValidItemDate::WidenFrom(const COleDateTime& from)
{
    if (m_validFrom.IsNull() || !(from < m_validFrom))
        return false;
    SetValidFrom(from);
    return true;
}

bool CValidItemDate::WidenTo(const COleDateTime& to)
{
    const bool opens = to.IsNull() && !m_validTo.IsNull();
    if (!opens && !(m_validTo < to))
        return false;
    SetValidTo(to);
    return true;
}

} // namespace Zadeve
