#include "store/tables/CAdvancedCourseLite.h"

#include "model/agenda/CUserData.h"
#include "model/course/CCourseClass.h"
#include "model/course/CCourses.h"
#include "model/course/CCoursesForUser.h"
#include "model/memory/CZadeveData.h"
#include "model/people/CClass.h"
#include "model/people/CShowedUser.h"
#include "model/people/CStudent.h"
#include "store/tables/CCourseItemLite.h"
#include "store/tables/CKwotelClassLite.h"
#include "store/tables/CStudentCourseScheduleLite.h"

using namespace Zadeve;

namespace {

// The bits of the school's options that say which courses a teacher may see in a student's agenda.
enum AgendaOption { OwnCoursesOfStudents = 1, AllCoursesOfStudents = 2 };

const auto everyCourse = [](const CCourse&) { return true; };

// True when a class that isClass accepts follows the course as a whole, without a student list of its own.
template<class IsClass> bool HasWholeClass(const CCourse& course, IsClass isClass)
{
    const QList<CCourseClass*>& classes = course.GetCourseClasses();
    return std::any_of(classes.cbegin(), classes.cend(),
        [&](CCourseClass* courseClass) { return !courseClass->HasOwnStudentList() && isClass(*courseClass); });
}

// Returns the user's cached object for the course, or creates it and lets fill complete it.
template<class Fill>
CCourseForUser* FindOrMake(CUserData& userData, CCourse* course, const CCoursesForUser& courses, Fill fill)
{
    CCourseForUserCache& cache = userData.GetCourseForUserCache();
    const COleDateTime& date = courses.GetAround();
    if (CCourseForUser* held = cache.FindInCache(course->id, courses.GetUser(), date))
        return held;
    auto made = std::make_unique<CCourseForUser>(course, userData);
    fill(*made);
    return cache.MergeIntoCache(std::move(made), courses.GetUser(), date);
}

} // namespace

void CAdvancedCourseLite::ReadCourses(const QString& filter, const ZnSqLite::CSqlValues& values, CCourses& courses,
    const IsWanted& isWanted)
{
    CZadeveData& data = *CZadeveData::GetCurrent();
    const COleDateTime& date = courses.GetAround();
    std::vector<std::unique_ptr<CCourse>> read;
    QHash<int, CCourse*> fresh;
    Select(QStringLiteral("SELECT DISTINCT %1 FROM Course%2;")
               .arg(FindTable(TableNumber::Course)->GetQualifiedColumnList(), filter),
        values);
    while (MoveNext() == ZnSqLite::Row) {
        auto course = std::make_unique<CCourse>();
        ReadColumns<CCourseTable>(*course);
        if (!course->Contains(date)) {
            courses.ExcludeRange(*course, date);
            continue;
        }
        if (!data.FindCourseOn(course->id, date))
            fresh.insert(course->id, course.get());
        read.push_back(std::move(course));
    }
    CCourseItemLite(GetDatabase()).LoadCourseClasses(fresh, date);
    for (std::unique_ptr<CCourse>& course : read)
        AddCourseToList(data.AddCourse(std::move(course), date), courses, isWanted);
}

void CAdvancedCourseLite::AddCourseToList(CCourse* course, CCourses& courses, const IsWanted& isWanted)
{
    const QList<CCourse*>& listed = courses.GetCourses();
    const bool isListed =
        std::any_of(listed.cbegin(), listed.cend(), [course](const CCourse* other) { return other->id == course->id; });
    if (!isListed && isWanted(*course))
        courses.Add(course);
    else
        courses.RestrictTo(*course);
}

CCourse* CAdvancedCourseLite::GetCourse(int id, const COleDateTime& date)
{
    Select(QStringLiteral("SELECT %1 FROM Course WHERE ID = %2;")
               .arg(FindTable(TableNumber::Course)->GetColumnList(), IDToText(id)));
    if (MoveNext() != ZnSqLite::Row)
        return nullptr;
    auto course = std::make_unique<CCourse>();
    ReadColumns<CCourseTable>(*course);
    const COleDateTime nearest = course->GetNearest(date);
    CCourseItemLite(GetDatabase()).LoadCourseClasses(*course, nearest);
    return CZadeveData::GetCurrent()->AddCourse(std::move(course), nearest);
}

void CAdvancedCourseLite::LoadTeacherCourses(CUserData& userData, CCoursesForUser& courses)
{
    CCourses found(courses.GetAround());
    const int teacher = userData.GetShowedUser()->GetTeacherID();
    ReadCourses(QStringLiteral(" WHERE Course.Teacher = ") + IDToText(teacher), {}, found, everyCourse);
    MergeCourses(userData, found, courses);
}

void CAdvancedCourseLite::LoadStudentCourses(CUserData& userData, CCoursesForUser& courses)
{
    const CUserNoQObject& shown = *userData.GetShowedUser();
    const CUserNoQObject& login = userData.GetLoginUser();
    QString filter;
    if (shown != login && !login.IsUser() && !AppendUserCourseFilter(login, filter))
        return;
    CCourses found(courses.GetAround());
    if (const std::optional<QString> kwotelClass = FindKwotelClassOfStudent(shown.GetKwotelID(), found)) {
        AddCoursesOfStudent(filter, shown.GetKwotelID(), found);
        AddCoursesOfKwotelClass(filter, *kwotelClass, found);
    }
    MergeStudentCourses(userData, found, courses);
}

void CAdvancedCourseLite::LoadUserCourses(const CUserNoQObject& user, CCourse& course, CCourses& courses)
{
    QString filter;
    if (!AppendUserCourseFilter(user, filter))
        return;
    AddCoursesOfStudents(filter, course, courses);
    for (const CCourseClass* courseClass : course.GetCourseClasses())
        AddCoursesOfClass(filter, courseClass->item, courses);
}

bool CAdvancedCourseLite::AppendUserCourseFilter(const CUserNoQObject& user, QString& filter)
{
    const int options = CZadeveData::GetCurrent()->GetSchoolOptions();
    if (!user.IsTeacher())
        return false;
    if (options & AllCoursesOfStudents)
        return true;
    if (options & OwnCoursesOfStudents)
        filter += QStringLiteral(" AND Course.Teacher = ") + IDToText(user.GetTeacherID());
    return options & OwnCoursesOfStudents;
}

std::optional<QString> CAdvancedCourseLite::FindKwotelClassOfStudent(int studentID, CCourses& courses)
{
    const COleDateTime& date = courses.GetAround();
    Select(
        QStringLiteral("SELECT KwotelClass.Abbreviation, StudentClass.ValidFrom, StudentClass.ValidTo FROM StudentClass"
                       " INNER JOIN KwotelClass ON KwotelClass.ID = StudentClass.KwotelClass"
                       " WHERE StudentClass.Student = %1 ORDER BY StudentClass.ValidFrom DESC;")
            .arg(IDToText(studentID)));
    std::optional<QString> abbreviation;
    while (MoveNext() == ZnSqLite::Row) {
        CValidItemDate membership;
        CRowReader(*this, 1).Validity(membership);
        if (!membership.Contains(date)) {
            courses.ExcludeRange(membership, date);
            continue;
        }
        courses.RestrictTo(membership);
        if (!abbreviation)
            abbreviation = GetString(0);
    }
    return abbreviation;
}

QSet<int> CAdvancedCourseLite::FindCourseItemsOfStudent(int studentID, CCourses& courses)
{
    const COleDateTime& date = courses.GetAround();
    QSet<int> items;
    Select(QStringLiteral("SELECT CourseItem, ValidFrom, ValidTo FROM StudentCourse WHERE Student = %1;")
               .arg(IDToText(studentID)));
    while (MoveNext() == ZnSqLite::Row) {
        CValidItemDate listing;
        CRowReader(*this, 1).Validity(listing);
        if (!listing.Contains(date)) {
            courses.ExcludeRange(listing, date);
            continue;
        }
        courses.RestrictTo(listing);
        items.insert(GetID(0));
    }
    return items;
}

void CAdvancedCourseLite::AddCoursesOfStudent(const QString& filter, int studentID, CCourses& courses)
{
    const QSet<int> items = FindCourseItemsOfStudent(studentID, courses);
    const QString join = QStringLiteral(
        " INNER JOIN StudentCourse ON StudentCourse.Course = Course.ID AND StudentCourse.Student = %1 WHERE 1=1");
    ReadCourses(join.arg(IDToText(studentID)) + filter, {}, courses, [&items](const CCourse& course) {
        const QList<CCourseClass*>& classes = course.GetCourseClasses();
        return std::any_of(classes.cbegin(), classes.cend(), [&items](const CCourseClass* courseClass) {
            return courseClass->HasOwnStudentList() && items.contains(courseClass->id);
        });
    });
}

void CAdvancedCourseLite::AddCoursesOfStudents(const QString& filter, const CCourse& course, CCourses& courses)
{
    QStringList ids;
    for (CCourseClass* courseClass : course.GetCourseClasses()) {
        for (const CStudent* student : courseClass->GetStudentsOnDate(courses.GetAround().GetDate()))
            ids.append(IDToText(student->id));
    }
    if (ids.isEmpty())
        return;
    const QString join = QStringLiteral(" INNER JOIN StudentCourse ON StudentCourse.Course = Course.ID"
                                        " AND StudentCourse.Student IN (%1) AND %2 WHERE 1=1");
    ReadCourses(
        join.arg(ids.join(QStringLiteral(", ")), ValidAtClause(QStringLiteral("StudentCourse"), courses.GetAround()))
            + filter,
        {}, courses, everyCourse);
}

void CAdvancedCourseLite::AddCoursesOfKwotelClass(const QString& filter, const QString& abbreviation, CCourses& courses)
{
    const QString join =
        QStringLiteral(" INNER JOIN CourseItem ON CourseItem.Course = Course.ID AND (CourseItem.Options & 1) = 0"
                       " INNER JOIN Class ON Class.ID = CourseItem.Item WHERE ");
    ReadCourses(join + CKwotelClassLite::BelongsToClause(QStringLiteral("?1")) + filter,
        ZnSqLite::CSqlValues().AddText(abbreviation), courses, [&abbreviation](const CCourse& course) {
            return HasWholeClass(course, [&abbreviation](CCourseClass& courseClass) {
                return StripDollarSuffix(courseClass.GetAbbreviation()) == abbreviation;
            });
        });
}

void CAdvancedCourseLite::AddCoursesOfClass(const QString& filter, int classID, CCourses& courses)
{
    const QString join = QStringLiteral(" INNER JOIN CourseItem ON CourseItem.Course = Course.ID"
                                        " AND CourseItem.Item = %1 AND (CourseItem.Options & 1) = 0 WHERE 1=1");
    ReadCourses(join.arg(IDToText(classID)) + filter, {}, courses, [classID](const CCourse& course) {
        return HasWholeClass(course,
            [classID](const CCourseClass& courseClass) { return courseClass.item == classID; });
    });
}

void CAdvancedCourseLite::MergeCourses(CUserData& userData, const CCourses& found, CCoursesForUser& courses)
{
    courses.RestrictTo(found);
    for (CCourse* course : found.GetCourses())
        courses.Add(FindOrMake(userData, course, courses, [](CCourseForUser&) {}));
}

void CAdvancedCourseLite::MergeStudentCourses(CUserData& userData, const CCourses& found, CCoursesForUser& courses)
{
    courses.RestrictTo(found);
    for (CCourse* course : found.GetCourses()) {
        CCourseForUser* const followed = FindOrMake(userData, course, courses,
            [&](CCourseForUser& made) { SelectHours(made, courses.GetUser().GetKwotelID(), courses.GetAround()); });
        if (followed->FollowsAnyHour())
            courses.Add(followed);
        else
            courses.RestrictTo(*followed);
    }
}

void CAdvancedCourseLite::SelectHours(CCourseForUser& course, int studentID, const COleDateTime& date)
{
    // These collect the hours for which anybody was chosen, and those for which this student was. NoID stands for all
    // hours.
    QSet<int> chosen;
    QSet<int> followed;
    CStudentCourseScheduleLite schedules(GetDatabase());
    schedules.LoadForCourse(course.GetCourse());
    CStudentCourseSchedule row;
    while (schedules.FetchStudent(row) == 0) {
        if (!row.Contains(date)) {
            course.ExcludeRange(row, date);
            continue;
        }
        course.RestrictTo(row);
        chosen.insert(row.courseHour.GetID());
        if (row.student.GetID() == studentID)
            followed.insert(row.courseHour.GetID());
    }
    if (chosen.contains(NoID) && !followed.contains(NoID))
        course.SetHours(followed, false);
    else
        course.SetHours(chosen - followed, true);
}

void CAdvancedCourseLite::AppendTeacherFilter(const CUserNoQObject& user, QList<int>& ids, const COleDateTime& from,
    const COleDateTime& to, bool related)
{
    SelectCourseIDs(QStringLiteral(" WHERE Course.Teacher = ") + IDToText(user.GetTeacherID()), ids, from, to, related);
}

void CAdvancedCourseLite::AppendStudentClassJoin(const CUserNoQObject& user, QList<int>& ids, const COleDateTime& from,
    const COleDateTime& to, bool related)
{
    const QString join = QStringLiteral(
        " INNER JOIN CourseItem ON CourseItem.Course = Course.ID INNER JOIN Class ON Class.ID = CourseItem.Item"
        " INNER JOIN KwotelClass ON %1 INNER JOIN StudentClass ON StudentClass.KwotelClass = KwotelClass.ID"
        " WHERE StudentClass.Student = %2");
    SelectCourseIDs(join.arg(CKwotelClassLite::BelongsToClause(QStringLiteral("KwotelClass.Abbreviation")),
                        IDToText(user.GetKwotelID())),
        ids, from, to, related);
}

void CAdvancedCourseLite::SelectCourseIDs(const QString& filter, QList<int>& ids, const COleDateTime& from,
    const COleDateTime& to, bool related)
{
    QString sql = related ? QStringLiteral("SELECT RelatedCourse.ID FROM Course INNER JOIN Course AS RelatedCourse"
                                           " ON RelatedCourse.ScheduleID = Course.ScheduleID")
                          : QStringLiteral("SELECT Course.ID FROM Course");
    sql += filter;
    if (from.IsValid())
        sql += QStringLiteral(" AND (Course.ValidTo IS NULL OR %1 <= Course.ValidTo)").arg(DateTimeToSql(from));
    if (to.IsValid())
        sql += QStringLiteral(" AND Course.ValidFrom <= ") + DateTimeToSql(to);
    Select(sql + ';');
    while (MoveNext() == ZnSqLite::Row)
        ids.append(GetID(0));
}
