#pragma once

#include "agendareport/data/PrintedItems.h"

#include <map>
#include <tuple>

namespace Zadeve {

class CClass;
class CCourse;
class CCourseHour;
class CHour;
class CInfo;
class CInfoCategory;
class CStudent;
class CSubject;
class CTeacher;
class CUserData;

// Copies the agenda's objects for one print command. Objects that agendas share are copied once and owned by the pool,
// so that expressions can compare them by address. Copying null gives null. Copies are made on the GUI thread and may
// be read on any.
class CPrintedItemPool
{
public:
    const CPrintedStudent* Copy(const CStudent* student);
    const CPrintedTeacher* Copy(const CTeacher* teacher);
    // Copies a teacher whose agenda can be printed. The user carries the second id that is needed to load that agenda.
    const CPrintedTeacher* Copy(const CTeacher* teacher, const CUserNoQObject& user);

    // Copies the days from `from` to `to`, both included. Copies nothing when either date is invalid.
    void CopyAgenda(CUserData& source, const QDate& from, const QDate& to, CPrintedAgenda& agenda);

private:
    const CPrintedClass* Copy(const CClass* schoolClass);
    const CPrintedSubject* Copy(const CSubject* subject);
    const CPrintedInfoCategory* Copy(const CInfoCategory* category);
    const CPrintedCourse* Copy(const CCourse* course);
    const CPrintedCourseHour* Copy(const CCourseHour* courseHour);
    CPrintedHour CopyHour(CHour& hour, const CPrintedDay& day, CUserData& source);
    CPrintedInfo CopyInfo(CInfo& info, CUserData& source);
    std::vector<const CPrintedCourse*> CopyCourses(CUserData& source, const QDate& from, const QDate& to);

    std::map<int, CPrintedStudent> m_students;
    std::map<int, CPrintedTeacher> m_teachers;
    std::map<int, CPrintedClass> m_classes;
    std::map<int, CPrintedSubject> m_subjects;
    std::map<int, CPrintedInfoCategory> m_categories;
    // Courses are keyed by id and first day, because a course has one object for each period.
    std::map<std::pair<int, QDate>, CPrintedCourse> m_courses;
    // The key includes the place in the week, because an hour without a lesson has no id.
    std::map<std::tuple<int, int, const CPrintedCourse*>, CPrintedCourseHour> m_courseHours;
};

} // namespace Zadeve
