#include "agendareport/data/CPrintedItemPool.h"

#include "base/core/IsGuiThread.h"
#include "model/agenda/CDay.h"
#include "model/agenda/CHour.h"
#include "model/agenda/CUserData.h"
#include "model/course/CCourse.h"
#include "model/course/CCourseHour.h"
#include "model/course/CCoursesForUser.h"
#include "model/info/CInfo.h"
#include "model/info/CInfoCategory.h"
#include "model/people/CClass.h"
#include "model/people/CStudent.h"
#include "model/people/CSubject.h"
#include "model/people/CTeacher.h"

#include <set>

namespace Zadeve {

namespace {

template<class Key, class Item, class Fill>
const Item* FindOrFill(std::map<Key, Item>& items, const typename std::map<Key, Item>::key_type& key, Fill fill)
{
    const auto [place, isNew] = items.try_emplace(key);
    if (isNew)
        fill(place->second);
    return &place->second;
}

} // namespace

const CPrintedStudent* CPrintedItemPool::Copy(const CStudent* student)
{
    return !student ? nullptr : FindOrFill(m_students, student->id, [&](CPrintedStudent& copy) {
        copy.user = {UserType::Student, student->id, NoID};
        copy.name = student->name;
        copy.firstName = student->firstName;
        copy.schoolClass = Copy(student->schoolClass.Get());
    });
}

const CPrintedTeacher* CPrintedItemPool::Copy(const CTeacher* teacher)
{
    return !teacher ? nullptr : FindOrFill(m_teachers, teacher->id, [&](CPrintedTeacher& copy) {
        copy.user = {UserType::Teacher, teacher->id, NoID};
        copy.name = teacher->name;
    });
}

const CPrintedTeacher* CPrintedItemPool::Copy(const CTeacher* teacher, const CUserNoQObject& user)
{
    const CPrintedTeacher* const copy = Copy(teacher);
    if (copy)
        m_teachers.at(teacher->id).user = user;
    return copy;
}

const CPrintedClass* CPrintedItemPool::Copy(const CClass* schoolClass)
{
    return !schoolClass ? nullptr : FindOrFill(m_classes, schoolClass->id, [&](CPrintedClass& copy) {
        copy.abbreviation = schoolClass->abbreviation;
    });
}

const CPrintedSubject* CPrintedItemPool::Copy(const CSubject* subject)
{
    return !subject ? nullptr
                    : FindOrFill(m_subjects, subject->id, [&](CPrintedSubject& copy) { copy.name = subject->name; });
}

const CPrintedInfoCategory* CPrintedItemPool::Copy(const CInfoCategory* category)
{
    return !category ? nullptr : FindOrFill(m_categories, category->id, [&](CPrintedInfoCategory& copy) {
        copy.name = category->name;
        copy.inSurvey = category->IsInSurvey();
        copy.isPrivate = category->IsPrivate();
        copy.isActivity = category->IsActivity();
    });
}

const CPrintedCourse* CPrintedItemPool::Copy(const CCourse* course)
{
    return !course ? nullptr
                   : FindOrFill(m_courses, {course->id, course->GetValidFrom().GetDate()}, [&](CPrintedCourse& copy) {
                         copy.id = course->id;
                         copy.teacher = Copy(course->GetTeacher());
                         copy.subject = Copy(course->GetSubject());
                         copy.classNames = course->GetClassNames();
                     });
}

const CPrintedCourseHour* CPrintedItemPool::Copy(const CCourseHour* courseHour)
{
    if (!courseHour)
        return nullptr;
    const CPrintedCourse* const course = Copy(courseHour->GetCourse());
    return FindOrFill(m_courseHours, {courseHour->id, courseHour->weekHour, course},
        [&](CPrintedCourseHour& copy) { copy.course = course; });
}

void CPrintedItemPool::CopyAgenda(CUserData& source, const QDate& from, const QDate& to, CPrintedAgenda& agenda)
{
    Q_ASSERT(IsGuiThread());
    if (!from.isValid() || !to.isValid())
        return;
    for (QDate date = from; date <= to; date = date.addDays(1)) {
        CDay& day = *source.GetDay(StartOfDay(date));
        CPrintedDay& copy = agenda.days.emplace_back();
        copy.date = day.GetDate();
        for (CHour* hour : day.GetHours()->GetHours())
            copy.hours.push_back(CopyHour(*hour, copy, source));
    }
    agenda.courses = CopyCourses(source, from, to);
}

CPrintedHour CPrintedItemPool::CopyHour(CHour& hour, const CPrintedDay& day, CUserData& source)
{
    CPrintedHour copy;
    copy.start = hour.GetStart();
    copy.end = hour.GetEnd();
    copy.displayText = hour.GetDisplayText();
    copy.roomNames = hour.GetRoomsText();
    copy.courseHour = Copy(hour.GetCourseHour());
    copy.course = Copy(hour.GetCourse());
    copy.day = &day;
    copy.hasError = hour.HasError();
    copy.hasInfos = hour.HasNonDeletedChilds();
    for (CInfo* info : hour.GetInfos())
        copy.infos.push_back(CopyInfo(*info, source));
    return copy;
}

CPrintedInfo CPrintedItemPool::CopyInfo(CInfo& info, CUserData& source)
{
    CPrintedInfo copy;
    copy.text = info.GetText();
    copy.category = Copy(info.GetCategory());
    copy.start = info.GetStart();
    copy.end = info.GetEnd();
    copy.hasError = info.HasErrorIn(*source.GetInfos());
    return copy;
}

std::vector<const CPrintedCourse*> CPrintedItemPool::CopyCourses(CUserData& source, const QDate& from, const QDate& to)
{
    std::vector<const CPrintedCourse*> copies;
    std::set<int> ids;
    for (QDate date = from; date <= to;) {
        const CCoursesForUser& courses = *source.GetCoursesForUser(StartOfDay(date));
        for (const CCourse* course : courses.GetHeldCourses()) {
            if (ids.insert(course->id).second)
                copies.push_back(Copy(course));
        }
        const QDate last = courses.GetValidTo().GetDate();
        if (last.isNull())
            break;
        date = std::max(last, date).addDays(1);
    }
    return copies;
}

} // namespace Zadeve
