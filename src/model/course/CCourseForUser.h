#pragma once

#include "model/base/CObjectCache.h"
#include "model/course/CCourse.h"

#include <QSet>

namespace Zadeve {

class CCourseColor;
class CCourseColorProvider;

// A course as one user has it: the hours that he follows, and his colour. Owned by his
// user data. GUI thread.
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
    // Valid as the course is; follows all its hours.
    CCourseForUser(CCourse* course, CCourseColorProvider& colors);

    // Null once the store dropped it.
    CCourse* GetCourse() const { return m_course; }
    CTeacher* GetTeacher() const { return m_course ? m_course->GetTeacher() : nullptr; }
    CSubject* GetSubject() const { return m_course ? m_course->GetSubject() : nullptr; }
    CCourseStudentModel* GetStudents() const { return m_course ? m_course->GetStudents() : nullptr; }
    QString GetClassNames() const { return m_course ? m_course->GetClassNames() : QString(); }
    // Made in the user data when it is missing.
    CCourseColor* GetCourseColor();

    // The ids are all hours that he follows, or all that he doesn't.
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

// The courses-for-user of one user data, one for each course, user and period.
class CCourseForUserCache
{
public:
    // The one whose validity contains the date, or null.
    CCourseForUser* FindInCache(int courseID, const CUserNoQObject& user, const COleDateTime& date) const;
    // The one that FindInCache has wins; else the new one takes the place.
    CCourseForUser* MergeIntoCache(std::unique_ptr<CCourseForUser> course, const CUserNoQObject& user, const COleDateTime& date);
    void Clear() { m_courses.Clear(); }

private:
    // Course, user type, user.
    using Key = QPair<int, QPair<int, int>>;

    CObjectCache<CCourseForUser, Key> m_courses;
};

} // namespace Zadeve
