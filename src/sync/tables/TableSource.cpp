#include "sync/tables/TableSource.h"

namespace {

using Place = TableSource::Place;

constexpr TableSource sources[] = {
    {TableNumber::Student, Place::Kwotel, TableSource::School},
    {TableNumber::StudentClass, Place::Kwotel, TableSource::School},
    {TableNumber::Class, Place::Schedule, TableSource::School},
    {TableNumber::Course, Place::Schedule, TableSource::School},
    {TableNumber::CourseItem, Place::Schedule, TableSource::School},
    {TableNumber::CourseRoom, Place::Schedule, TableSource::School},
    {TableNumber::CourseSchedule, Place::Schedule, TableSource::School},
    {TableNumber::Info, Place::Zadeve,
        TableSource::School | TableSource::User | TableSource::RelatedCourses | TableSource::KwotelClasses},
    {TableNumber::InfoCategory, Place::Zadeve, TableSource::School},
    {TableNumber::Options, Place::Kwotel, TableSource::School},
    {TableNumber::KwotelClass, Place::Kwotel, TableSource::School},
    {TableNumber::Room, Place::Schedule, TableSource::School},
    {TableNumber::Subject, Place::Schedule, TableSource::School},
    {TableNumber::Teacher, Place::Schedule, TableSource::School},
    {TableNumber::WeekTime, Place::Schedule, TableSource::School},
    {TableNumber::WeekTimeDay, Place::Schedule, TableSource::School},
    {TableNumber::WeekTimeHour, Place::Schedule, TableSource::School},
    {TableNumber::InfoLink, Place::Zadeve, TableSource::School},
    {TableNumber::Files, Place::Kwotel, TableSource::School},
    {TableNumber::WeekCount, Place::Schedule, TableSource::School},
    {TableNumber::CurrentWeek, Place::Schedule, TableSource::School},
    {TableNumber::StudentCourse, Place::Zadeve, TableSource::Courses},
    {TableNumber::UserStudent, Place::Kwotel, TableSource::User},
    {TableNumber::AbsentRegistration, Place::Kwotel, TableSource::User},
    {TableNumber::AbsentType, Place::Kwotel, TableSource::School},
    {TableNumber::StudentCourseSchedule, Place::Zadeve, TableSource::Courses},
    {TableNumber::InfoColor, Place::Zadeve, TableSource::User},
    {TableNumber::CourseColor, Place::Zadeve, TableSource::User},
    {TableNumber::DefaultInfo, Place::Zadeve, TableSource::User},
    // The web service also has these three, but no run asks for them.
    {TableNumber{36}, Place::Kwotel, TableSource::School},
    {TableNumber{37}, Place::Kwotel, TableSource::School},
    {TableNumber{38}, Place::Kwotel, TableSource::School},
};

} // namespace

const TableSource* FindTableSource(TableNumber table)
{
    for (const TableSource& source : sources) {
        if (source.table == table)
            return &source;
    }
    return nullptr;
}
