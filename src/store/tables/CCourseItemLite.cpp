#include "store/tables/CCourseItemLite.h"

#include "model/course/CCourse.h"
#include "model/course/CCourseClass.h"

using namespace Zadeve;

void CCourseItemLite::LoadCourseClasses(CCourse& course, const COleDateTime& date)
{
    LoadCourseClasses(QHash<int, CCourse*>{{course.id, &course}}, date);
}

void CCourseItemLite::LoadCourseClasses(const QHash<int, CCourse*>& courses, const COleDateTime& date)
{
    if (courses.isEmpty())
        return;
    QStringList ids;
    for (const CCourse* course : courses)
        ids.append(IDToText(course->id));
    const CTable& table = *FindTable(TableNumber::CourseItem);
    Select(QStringLiteral("SELECT %1 FROM CourseItem WHERE Course IN (%2);")
               .arg(table.GetColumnList(), ids.join(QStringLiteral(", "))));
    while (MoveNext() == ZnSqLite::Row) {
        auto courseClass = std::make_unique<CCourseClass>();
        ReadColumns<CCourseItem>(*courseClass);
        CCourse& course = *courses.value(courseClass->course.GetID());
        AddCourseClassToCourse(std::move(courseClass), course, date);
    }
}

void CCourseItemLite::AddCourseClassToCourse(std::unique_ptr<CCourseClass> courseClass, CCourse& course,
    const COleDateTime& date)
{
    if (!courseClass->Contains(date)) {
        course.ExcludeRange(*courseClass, date);
        return;
    }
    course.RestrictTo(*courseClass);
    course.AddCourseClass(std::move(courseClass));
}
