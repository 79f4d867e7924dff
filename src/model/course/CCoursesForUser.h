#pragma once

#include "model/course/CCourseForUser.h"

namespace Zadeve {

// A user's courses on one date, valid for the period around it in which the list stays the same. Owned by the user
// data, as its elements are. Used on the GUI thread.
class CCoursesForUser : public QObject, public CValidItemDateAround
{
    Q_OBJECT
    Q_PROPERTY(QQmlListProperty<Zadeve::CCourseForUser> qmlList READ GetQmlList CONSTANT)
public:
    CCoursesForUser(const CUserNoQObject& user, const COleDateTime& around, QObject* parent = nullptr);

    const CUserNoQObject& GetUser() const { return m_user; }
    const QList<CCourseForUser*>& GetCourses() const { return m_courses; }
    // The CCourse objects behind the list, without those that the in-memory store has dropped.
    QList<CCourse*> GetHeldCourses() const;
    // Appends the course and narrows the list's period to the course's validity.
    void Add(CCourseForUser* course);
    // Finds the first entry with that course id; null when there is none.
    CCourseForUser* FindCourseForUser(int courseID) const;
    // Finds the first entry with that ScheduleID. Null when there is none, and for NoScheduleID.
    CCourseForUser* FindSchedule(std::int64_t scheduleID) const;

private:
    QQmlListProperty<CCourseForUser> GetQmlList() { return {this, &m_courses}; }

    const CUserNoQObject m_user;
    QList<CCourseForUser*> m_courses;
};

} // namespace Zadeve
