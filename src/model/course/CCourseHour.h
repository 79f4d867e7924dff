#pragma once

#include "base/core/CExpressionTypedRoot.h"
#include "model/base/TableRows.h"

#include <QObject>

namespace Zadeve {

// A weekly hour of a course with its rooms; or, without id and course, a position of the week grid that holds no
// lesson. Owned by the in-memory store. Used on the GUI thread.
class CCourseHour : public QObject,
                    public CExpressionTypedRoot,
                    public CCustomIDItem<CIDtp>,
                    public CRoomRefs,
                    public CWeekHourItem,
                    public CValidItemDate
{
    Q_OBJECT
    Q_PROPERTY(Zadeve::CCourse* course READ GetCourse CONSTANT)
    Q_PROPERTY(QString hourNumber READ GetHourNumber CONSTANT)
public:
    explicit CCourseHour(QObject* parent = nullptr) : QObject(parent) {}
    explicit CCourseHour(const CWeekTimeHour& slot, QObject* parent = nullptr);
    // The row names no rooms, so the hour starts without any.
    explicit CCourseHour(const CCourseScheduleItem& row, QObject* parent = nullptr);

    CCourse* GetCourse() const;
    // The name of the hour in the week grid; empty when the grid lacks it.
    QString GetHourNumber();

    // These give the hour's start and end on today's date, without a time when the week grid lacks the hour.
    Q_INVOKABLE QDateTime getFrom();
    Q_INVOKABLE QDateTime getTo();

    // The hour's place in the week grid, found by its first room and its validity. Null
    // when the grid lacks it. Valid as long as this object.
    const CWeekTimeHour* GetWeekTimeHour();
    // True when the timetable has the hour on that day, also when its rooms or times are others then.
    bool IsInTimetableOn(const COleDateTime& date) const { return m_inTimetable.Contains(date); }
    // Narrows the validity to the period around the date in which the hour has the same times.
    void RestrictToWeekTime(const COleDateTime& date);

    CCourseOrID course;

private:
    // The week grid of the first room; NoID when the date decides which grid holds.
    int GetWeekTimeID() const;

    // The stored validity, which stays the same when the hour's own is narrowed.
    const CValidItemDate m_inTimetable;
    // This is a copy, because the object can briefly outlive the store's week grid.
    std::optional<CWeekTimeHour> m_weekTimeHour;
};

} // namespace Zadeve
