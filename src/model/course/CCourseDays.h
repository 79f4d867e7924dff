#pragma once

#include "model/base/TableRows.h"

#include <map>
#include <memory>

namespace Zadeve {

// The course hours of one weekday, in slots by their hour number. The hours belong to
// the in-memory store.
class CCourseDay
{
public:
    const QList<QList<CCourseHour*>>& GetSlots() const { return m_slots; }

    // Hands the hour over to the in-memory store and files it in its slot. An hour that the week grid lacks gets no
    // slot.
    void Add(std::unique_ptr<CCourseHour> hour);
    // Puts an hour without a course into every empty slot, and narrows the period to the time around the date in which
    // those hours keep their times.
    void FillGaps(const COleDateTime& date, CValidItemDate& period);

private:
    QList<QList<CCourseHour*>> m_slots;
    // The week grid and the weekday in which FillGaps looks hours up. They come from the first added hour with a room.
    int m_weekTime = NoID;
    int m_weekHour = CWeekHourItem::None;
};

// A user's week, for the period around one date in which it stays the same. Built by the user data that own it. Used on
// the GUI thread.
class CCourseDays : public CValidItemDateAround
{
public:
    CCourseDays(const COleDateTime& date, const CValidItemDate& validity);

    // Null for a weekday without lessons; 0 is Monday.
    const CCourseDay* GetDay(int weekday) const;

    // Files the hour under its weekday and narrows this period to the hour's validity.
    void AddCourseHour(std::unique_ptr<CCourseHour> hour);
    void FillGaps();

private:
    std::map<int, CCourseDay> m_days;
};

} // namespace Zadeve
