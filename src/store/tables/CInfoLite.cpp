#include "store/tables/CInfoLite.h"

#include "model/course/CCourseClass.h"
#include "model/course/CCourses.h"
#include "model/course/CCoursesForUser.h"
#include "model/info/CInfo.h"
#include "model/info/CInfoColor.h"
#include "model/info/CInfos.h"
#include "model/memory/SchoolCalendar.h"
#include "model/people/CClass.h"
#include "model/people/CShowedUser.h"
#include "model/people/CStudent.h"
#include "store/tables/CInfoLinkLite.h"
#include "store/tables/CKwotelClassLite.h"
#include "store/tables/CStudentClassLite.h"

using namespace Zadeve;

namespace {

const CTable& Infos()
{
    return *FindTable(TableNumber::Info);
}
const CTable& Links()
{
    return *FindTable(TableNumber::InfoLink);
}

constexpr int ColorColumns = 3;
int FirstColorColumn()
{
    return Infos().columns.size();
}
int FirstLinkColumn()
{
    return FirstColorColumn() + ColorColumns;
}
// The column that says whether the row's link meets the link condition.
int MatchColumn()
{
    return FirstLinkColumn() + Links().columns.size();
}

// The start of a query for infos, to which " AND" conditions can be appended. The extra columns and the join may be
// empty.
QString InfoQuery(const CInfoOwner& owner, const QString& columns, const QString& join)
{
    return QStringLiteral(
        "SELECT %1, InfoColor.Color, InfoColor.ReadDate, InfoColor.ChangedMode%2 FROM Info"
        " LEFT JOIN InfoColor ON InfoColor.InfoID = Info.GlobalID AND InfoColor.UserType = %3 AND InfoColor.User = %4%5"
        " WHERE Info.Deleted IS NULL")
        .arg(Infos().GetQualifiedColumnList(), columns, QString::number(owner.user.type),
            QString::number(owner.user.id), join);
}

// The condition for infos that overlap the period.
QString InPeriod(const CValidItemDate& period)
{
    QString condition;
    if (!period.GetValidFrom().IsNull())
        condition += QStringLiteral(" AND %1 <= Info.EndDate").arg(CLiteAccessor::DateTimeToSql(period.GetValidFrom()));
    if (!period.GetValidTo().IsNull())
        condition +=
            QStringLiteral(" AND Info.Date < %1").arg(CLiteAccessor::DateTimeToSql(AddDays(period.GetValidTo(), 1)));
    return condition;
}

// The condition that a pair of columns names the user, such as "(Info.CreatorType = 285 AND Info.Creator = 7)".
QString IsUser(const char* typeColumn, const char* idColumn, const CUserNoQObject& user)
{
    return QStringLiteral("(%1 = %2 AND %3 = %4)")
        .arg(QString::fromLatin1(typeColumn), CStringConverter::IDToText(user.type), QString::fromLatin1(idColumn),
            CStringConverter::IDToText(user.id));
}

QString IsLinkTo(int type, const QString& ids)
{
    return QStringLiteral("(InfoLink.TargetType = %1 AND InfoLink.Target IN (%2))").arg(QString::number(type), ids);
}

// The condition for infos of these courses. It is empty without courses, and the caller must then skip the query.
QString IsOfCourses(const QList<CCourse*>& courses)
{
    if (courses.isEmpty())
        return {};
    QStringList scheduleIDs;
    QStringList withoutSchedule;
    for (const CCourse* course : courses) {
        if (course->scheduleID == NoScheduleID)
            withoutSchedule.append(CStringConverter::IDToText(course->id));
        else
            scheduleIDs.append(CStringConverter::Int64IDToText(course->scheduleID));
    }
    QString isOfCourse = QStringLiteral("Info.ScheduleID IN (%1)").arg(scheduleIDs.join(QStringLiteral(", ")));
    // Without a ScheduleID only the lesson or the target tells the course. No index helps to find those infos.
    if (!withoutSchedule.isEmpty())
        isOfCourse += QStringLiteral(" OR Info.CourseSchedule IN (SELECT ID FROM CourseSchedule WHERE Course IN (%1))"
                                     " OR (Info.TargetType = %2 AND Info.Target IN (%1))")
                          .arg(withoutSchedule.join(QStringLiteral(", ")), QString::number(UserType::Course));
    return QStringLiteral("((%1) AND (Info.TargetType IS NULL OR Info.TargetType = %2))")
        .arg(isOfCourse, QString::number(UserType::Course));
}

QString JoinIDs(const QSet<int>& ids)
{
    QStringList texts;
    for (int id : ids)
        texts.append(CStringConverter::IDToText(id));
    return texts.join(QStringLiteral(", "));
}

// The ids of the classes' students on the date, as an SQL list.
QString JoinStudents(const QList<CCourseClass*>& courseClasses, const COleDateTime& date)
{
    QSet<int> ids;
    for (CCourseClass* courseClass : courseClasses) {
        for (const CStudent* student : courseClass->GetStudentsOnDate(date.GetDate()))
            ids.insert(student->id);
    }
    return JoinIDs(ids);
}

// The ids of the grade-book classes that belong to these classes in the school years of the period, as an SQL list.
QString JoinKwotelClasses(CZadeveSqLiteDB* database, const QList<CCourseClass*>& courseClasses,
    const CValidItemDate& period)
{
    QSet<CClass*> classes;
    for (CCourseClass* courseClass : courseClasses) {
        if (CClass* held = courseClass->ResolveClass())
            classes.insert(held);
    }
    const int firstYear = SchoolYearOfDate(period.GetValidFrom().GetDate());
    const int lastYear = SchoolYearOfDate(period.GetValidTo().GetDate());
    return JoinIDs(CKwotelClassLite(database).IDsOfClasses(classes, firstYear, lastYear));
}

} // namespace

bool CInfoLite::WriteRow(CInfo& info)
{
    return WriteMarkedRow(TableNumber::Info, info.GetRow(), info);
}

std::unique_ptr<CInfo> CInfoLite::LoadOne(const CGuid& id, const CShowedUser& user)
{
    Select(QStringLiteral("SELECT %1 FROM Info WHERE GlobalID = ?1;").arg(Infos().GetColumnList()),
        ZnSqLite::CSqlValues().AddText(id.ToCompactString()));
    if (MoveNext() != ZnSqLite::Row)
        return nullptr;
    auto info = std::make_unique<CInfo>(CInfoOwner(user));
    ReadColumns(info->RawRow());
    return info;
}

void CInfoLite::LoadLinks(CInfoTable& info)
{
    CInfoLinkLite(GetDatabase()).LoadForInfo(info);
}

void CInfoLite::Load(CCoursesForUser& courses, CInfos& infos, const CShowedUser& user)
{
    const CInfoOwner owner(user);
    SelectLinkedInfos(courses, infos, owner);
    if (!owner.user.IsTeacher())
        SelectCourseInfos(courses, infos, owner);
    SelectOwnInfos(courses, infos, owner);
}

void CInfoLite::SelectLinkedInfos(CCoursesForUser& courses, CInfos& infos, const CInfoOwner& owner)
{
    QString links = IsUser("InfoLink.TargetType", "InfoLink.Target", owner.user);
    if (owner.user.IsTeacher()) {
        links += QStringLiteral(" OR (InfoLink.TargetType = %1 AND InfoLink.Target IS NULL)").arg(UserType::Teacher);
        QList<CCourseClass*> courseClasses;
        for (const CCourse* course : courses.GetHeldCourses())
            courseClasses += course->GetCourseClasses();
        // An activity of a class concerns its teachers.
        const QString isActivity = QStringLiteral("(SELECT InfoCategory.Options & %1 FROM InfoCategory"
                                                  " INNER JOIN Info AS Linked ON Linked.Category = InfoCategory.ID"
                                                  " WHERE Linked.GlobalID = InfoLink.InfoID)");
        const QString classes = JoinKwotelClasses(GetDatabase(), courseClasses, courses);
        links += QStringLiteral(" OR (%1 AND %2)")
                     .arg(IsLinkTo(UserType::KwotelClass, classes), isActivity.arg(CInfoCategoryRow::Activity));
    } else if (owner.user.IsStudent()) {
        const auto membership =
            CStudentClassLite(GetDatabase()).CurrentClassOfStudent(owner.user.id, courses.GetAround());
        if (membership) {
            courses.RestrictTo(*membership);
            links +=
                QStringLiteral(" OR ") + IsLinkTo(UserType::KwotelClass, IDToText(membership->kwotelClass.GetID()));
        }
    }
    const QString byOthers = QStringLiteral(" AND (Info.CreatorType <> %1 OR Info.Creator <> %2)")
                                 .arg(IDToText(owner.user.type), IDToText(owner.user.id));
    ReadInfosWithLinks(links, byOthers + InPeriod(courses), infos, owner);
}

void CInfoLite::SelectCourseInfos(const CCoursesForUser& courses, CInfos& infos, const CInfoOwner& owner)
{
    const QString isOfCourses = IsOfCourses(courses.GetHeldCourses());
    if (!isOfCourses.isEmpty())
        ReadInfos(InPeriod(courses) + QStringLiteral(" AND ") + isOfCourses, infos, owner,
            [&courses](CInfo& info) { return info.IsVisibleInSchedule(courses); });
}

void CInfoLite::SelectOwnInfos(const CCoursesForUser& courses, CInfos& infos, const CInfoOwner& owner)
{
    // SelectCourseInfos has decided what a student sees in the lessons of the courses that he follows. What he wrote in
    // other lessons, such as those of a class that he has left, stays his.
    const QString isOfCourses = owner.user.IsTeacher() ? QString() : IsOfCourses(courses.GetHeldCourses());
    const QString notDecided =
        isOfCourses.isEmpty() ? QString()
                              : QStringLiteral(" AND (Info.CourseSchedule IS NULL OR %1 IS NOT TRUE)").arg(isOfCourses);
    const QString condition = QStringLiteral(" AND (%1 OR %2 OR (Info.TargetType = %3 AND Info.Target IS NULL))")
                                  .arg(IsUser("Info.CreatorType", "Info.Creator", owner.user),
                                      IsUser("Info.TargetType", "Info.Target", owner.user), IDToText(owner.user.type));
    ReadVisibleInfos(InPeriod(courses) + notDecided + condition, infos, owner);
}

void CInfoLite::LoadList(CCourses& courses, const QList<CCourseClass*>& courseClasses, CInfos& infos,
    const CShowedUser& user)
{
    const CInfoOwner owner(user);
    SelectLinkedInfosForStudents(courses, courseClasses, infos, owner);
    SelectTeacherCourseInfos(courses, infos, owner);
    SelectStudentInfos(courses, courseClasses, infos, owner);
}

void CInfoLite::SelectLinkedInfosForStudents(const CCourses& courses, const QList<CCourseClass*>& courseClasses,
    CInfos& infos, const CInfoOwner& owner)
{
    const QString students = JoinStudents(courseClasses, courses.GetAround());
    const QString classes = students.isEmpty() ? QString() : JoinKwotelClasses(GetDatabase(), courseClasses, courses);
    if (!classes.isEmpty())
        ReadInfosWithLinks(IsLinkTo(UserType::Student, students) + QStringLiteral(" OR ")
                               + IsLinkTo(UserType::KwotelClass, classes),
            InPeriod(courses), infos, owner);
}

void CInfoLite::SelectTeacherCourseInfos(const CCourses& courses, CInfos& infos, const CInfoOwner& owner)
{
    const QString isOfCourses = IsOfCourses(courses.GetCourses());
    const QString byTeachers =
        QStringLiteral(" AND Info.CreatorType IN (%1, %2)").arg(UserType::OldTeacher).arg(UserType::Teacher);
    if (!isOfCourses.isEmpty())
        ReadVisibleInfos(InPeriod(courses) + QStringLiteral(" AND ") + isOfCourses + byTeachers, infos, owner);
}

void CInfoLite::SelectStudentInfos(const CCourses& courses, const QList<CCourseClass*>& courseClasses, CInfos& infos,
    const CInfoOwner& owner)
{
    const QString students = JoinStudents(courseClasses, courses.GetAround());
    const QString forStudents =
        QStringLiteral(" AND Info.TargetType = %1 AND (Info.Target IS NULL OR Info.Target IN (%2))");
    if (!students.isEmpty())
        ReadVisibleInfos(InPeriod(courses) + forStudents.arg(QString::number(UserType::Student), students), infos,
            owner);
}

void CInfoLite::ReadVisibleInfos(const QString& condition, CInfos& infos, const CInfoOwner& owner)
{
    ReadInfos(condition, infos, owner, [](CInfo& info) { return info.IsVisibleForUser(); });
}

template<class IsVisible>
void CInfoLite::ReadInfos(const QString& condition, CInfos& infos, const CInfoOwner& owner, IsVisible isVisible)
{
    Select(InfoQuery(owner, {}, {}) + condition + ';');
    std::unique_ptr<CInfo> info;
    while (MoveNext() == ZnSqLite::Row) {
        if (info)
            info->ClearForReuse(owner);
        else
            info = std::make_unique<CInfo>(owner);
        ReadInfoColumns(*info);
        if (isVisible(*info))
            infos.Insert(std::move(info));
    }
}

void CInfoLite::ReadInfosWithLinks(const QString& linkCondition, const QString& condition, CInfos& infos,
    const CInfoOwner& owner)
{
    const QString columns = QStringLiteral(", %1, (%2)").arg(Links().GetQualifiedColumnList(), linkCondition);
    const QString join =
        QStringLiteral(" INNER JOIN InfoLink ON InfoLink.InfoID = Info.GlobalID AND InfoLink.Deleted IS NULL");
    const QString isLinked = QStringLiteral(" AND Info.TargetType = %1 AND Info.GlobalID IN (SELECT InfoLink.InfoID"
                                            " FROM InfoLink WHERE InfoLink.Deleted IS NULL AND (%2))");
    Select(InfoQuery(owner, columns, join) + isLinked.arg(QString::number(UserType::SeveralTargets), linkCondition)
           + condition + QStringLiteral(" ORDER BY Info.GlobalID;"));
    std::unique_ptr<CInfo> info;
    int result = MoveNext();
    while (result == ZnSqLite::Row) {
        if (info)
            info->ClearForReuse(owner);
        else
            info = std::make_unique<CInfo>(owner);
        ReadInfoColumns(*info);
        std::vector<CInfoLink>& links = info->MakeLinks();
        std::vector<CInfoLink> others;
        result = ReadLinks(links, others);
        // Visibility is decided before the other links are added, because a link to somebody else must not grant it.
        if (info->IsVisibleForUser()) {
            links.insert(links.end(), others.begin(), others.end());
            infos.Insert(std::move(info));
        }
    }
}

int CInfoLite::ReadLinks(std::vector<CInfoLink>& links, std::vector<CInfoLink>& others)
{
    const std::string infoID(GetColumnText(0));
    int result = ZnSqLite::Row;
    while (result == ZnSqLite::Row && GetColumnText(0) == infoID) {
        CInfoLink link;
        ReadColumns<CInfoLinkRow>(link, FirstLinkColumn());
        (GetBool(MatchColumn()) ? links : others).push_back(link);
        result = MoveNext();
    }
    return result;
}

void CInfoLite::ReadInfoColumns(CInfo& info)
{
    ReadColumns(info.RawRow());
    const int color = FirstColorColumn();
    if (IsNull(color) && IsNull(color + 1))
        return;
    CInfoColorRow& row = info.GetInfoColor()->RawRow();
    CRowReader reader(*this, color);
    reader.Color("Color", row.color);
    reader.Date("ReadDate", row.readDate);
    reader.Int("ChangedMode", row.changedMode);
}
