#pragma once

#include "model/backend/CCourseItemBackend.h"
#include "store/rows/CTableLite.h"

namespace Zadeve {
class CCourseClass;
}

class CCourseItemLite : public Zadeve::CCourseItemBackend, public CTableLite<Zadeve::CCourseItem, TableNumber::CourseItem>
{
public:
    using CTableLite::CTableLite;

    void LoadCourseClasses(Zadeve::CCourse& course, const COleDateTime& date) override;
    // The same for several courses, by their id: the table has no index by course.
    void LoadCourseClasses(const QHash<int, Zadeve::CCourse*>& courses, const COleDateTime& date);

private:
    // Only narrows the course's validity when the class doesn't take part on the date.
    static void AddCourseClassToCourse(std::unique_ptr<Zadeve::CCourseClass> courseClass, Zadeve::CCourse& course, const COleDateTime& date);
};
