#pragma once

#include "model/base/CObjectCache.h"
#include "model/course/CCourse.h"

#include <QSet>

namespace Zadeve {

class CCourseColor;
class CCourseColorProvider;

// A course as one user has it: the hours that the user follows and the user's colour for it. Owned by CUserData. Used
// on the GUI thread.
class CCourseForUser : public QObject, public CValidItemDate
{
    Q_OBJECT
    Q_PROPERTY(Zadeve::CCourse* course READ GetCourse CONSTANT)
    Q_PROPERTY(Zadeve::CTeacher* teacher READ GetTeacher CONSTANT)
    Q_PROPERTY(Zadeve::CSubject* subject READ GetSubject CONSTANT)
    Q_PROPERTY(QQmlListProperty<Zadeve::CCourseClass> courseClasses READ GetQmlCourseClasses CONSTANT)
    Q_PROPERTY(Zadeve::CCourseStudentModel* students READ GetStudents CONSTANT)
    Q_PROPERTY(QString classNames READ GetClassNames CONSTANT)
    Q_PROPERTY(Zadeve::CCourseColor* courseColor READ GetCourseColor CONSTANT)
public:
    // Starts with the validity of the course and with all its hours followed.
    CCourseForUser(CCourse* course, CCourseColorProvider& colors);

    // Null once the in-memory store has dropped the course.
    CCourse* GetCourse() const { return m_course; }
    CTeacher* GetTeacher() const { return m_course ? m_course->GetTeacher() : nullptr; }
    CSubject* GetSubject() const { return m_course ? m_course->GetSubject() : nullptr; }
    CCourseStudentModel* GetStudents() const { return m_course ? m_course->GetStudents() : nullptr; }
    QString GetClassNames() const { return m_course ? m_course->GetClassNames() : QString(); }
    // The user's colour for the course; null only when the course is gone.
    CCourseColor* GetCourseColor();

    // The ids name the hours that the user follows or, with isAllExcept, the hours that the user doesn't follow.
    void SetHours(const QSet<int>& hourIDs, bool isAllExcept);
    bool FollowsHour(int hourID) const { return m_hourIDs.contains(hourID) != m_isAllExcept; }
    bool FollowsAnyHour() const { return m_isAllExcept || !m_hourIDs.isEmpty(); }

private:
    QQmlListProperty<CCourseClass> GetQmlCourseClasses();

    const QPointer<CCourse> m_course;
    CCourseColorProvider& m_colors;
    QPointer<CCourseColor> m_courseColor;
    QSet<int> m_hourIDs;
    bool m_isAllExcept = true;
};

// Owns the CCourseForUser objects of one agenda, one for each course, user and period.
class CCourseForUserCache
{
public:
    // Finds the newest object for the course and the user; null when there is none or it isn't valid on the date.
    CCourseForUser* FindInCache(int courseID, const CUserNoQObject& user, const COleDateTime& date) const;
    // Returns what FindInCache finds and drops the new object, or else adds the new object and returns that.
    CCourseForUser* MergeIntoCache(std::unique_ptr<CCourseForUser> course, const CUserNoQObject& user,
        const COleDateTime& date);
    void Clear() { m_courses.Clear(); }

private:
    // The key consists of the course id, the user's type and the user's id.
    using Key = QPair<int, QPair<int, int>>;

    CObjectCache<CCourseForUser, Key> m_courses;
};

} // namespace Zadeve
