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

// Copies the agenda's objects for one print command, and owns the copies of those that
// agendas share: one for each, so that expressions can compare them. Null gives null.
// GUI thread; the copies may be read on any.
class CPrintedItemPool
{
public:
    const CPrintedStudent* Copy(const CStudent* student);
    const CPrintedTeacher* Copy(const CTeacher* teacher);
    // The teacher as the owner of an agenda, who has a second id.
    const CPrintedTeacher* Copy(const CTeacher* teacher, const CUserNoQObject& user);

    // From the first to the last day. Nothing when either is missing.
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
    // By id and first day.
    std::map<std::pair<int, QDate>, CPrintedCourse> m_courses;
    // By id and place in the week: an hour without a lesson has no id.
    std::map<std::tuple<int, int, const CPrintedCourse*>, CPrintedCourseHour> m_courseHours;
};

} // namespace Zadeve
