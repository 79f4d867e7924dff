#pragma once

#include "model/backend/CCourseItemBackend.h"
#include "store/rows/CTableLite.h"

namespace Zadeve {
class CCourseClass;
}

class CCourseItemLite : public Zadeve::CCourseItemBackend,
                        public CTableLite<Zadeve::CCourseItem, TableNumber::CourseItem>
{
public:
    using CTableLite::CTableLite;

    void LoadCourseClasses(Zadeve::CCourse& course, const COleDateTime& date) override;
    // Does the same for several courses, keyed by id, in one query, because the table has no index by course.
    void LoadCourseClasses(const QHash<int, Zadeve::CCourse*>& courses, const COleDateTime& date);

private:
    // Adds the class to the course when it takes part on the date. In either case it narrows the course's validity.
    static void AddCourseClassToCourse(std::unique_ptr<Zadeve::CCourseClass> courseClass, Zadeve::CCourse& course,
        const COleDateTime& date);
};
