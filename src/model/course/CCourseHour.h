#pragma once

#include "base/core/CExpressionTypedRoot.h"
#include "model/base/TableRows.h"

#include <QObject>

namespace Zadeve {

// A weekly hour of a course with its rooms; or, without id and course, a position of
// the week grid that holds no lesson. Owned by the in-memory store. GUI thread.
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
    // Without its rooms.
    explicit CCourseHour(const CCourseScheduleItem& row, QObject* parent = nullptr);

    CCourse* GetCourse() const;
    // The name of the hour in the week grid; empty when the grid lacks it.
    QString GetHourNumber();

    // Today at the hour's start and end; no time when the grid lacks the hour.
    Q_INVOKABLE QDateTime getFrom();
    Q_INVOKABLE QDateTime getTo();

    // The hour's place in the week grid, found by its first room and its validity. Null
    // when the grid lacks it. Valid as long as this object.
    const CWeekTimeHour* GetWeekTimeHour();

    CCourseOrID course;

private:
    // A copy: this object can outlive the store's grid for a moment.
    std::optional<CWeekTimeHour> m_weekTimeHour;
};

} // namespace Zadeve
