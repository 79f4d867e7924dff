#include "model/config/CCourseViewConfiguration.h"

#include "model/agenda/CUserData.h"
#include "model/base/CStringConverter.h"
#include "model/course/CCourse.h"
#include "model/course/CCoursesForUser.h"
#include "model/course/CourseVersions.h"
#include "model/memory/CAgendaHost.h"
#include "model/memory/CZadeveData.h"
#include "model/people/CShowedUser.h"

namespace Zadeve {

void CCourseViewConfiguration::SetDefaults()
{
    SetActiveCourseID(NoID);
    SetOptions(0);
}

void CCourseViewConfiguration::Serialize(CSafeStringBuilder& text) const
{
    text.AppendA("1;");
    text.AppendQString(CStringConverter::IDToText(m_activeCourseID));
    text.AppendA(";");
    text.AppendInt(m_options);
}

void CCourseViewConfiguration::Deserialize(const QString& text)
{
    const QStringList fields = SplitFields(text, 3, 1);
    if (fields.isEmpty())
        return;
    const QString& course = fields.at(1);
    const bool isNone = course.isEmpty() || course == QLatin1String("NULL");
    SetActiveCourseID(isNone ? NoID : course.toInt());
    SetOptions(fields.at(2).toInt());
}

int CCourseViewConfiguration::GetActiveCourseID()
{
    // The list is cached, so it must not be read while the data are still incomplete.
    if (m_activeCourseID == NoID && CAgendaHost::GetCurrent()->IsUserDataReady()) {
        CZadeveData* const data = CZadeveData::GetCurrent();
        const QList<CCourseForUser*>& courses =
            data->GetCurrentUserData()->GetCoursesForUser(data->GetCurrentDate())->GetCourses();
        if (!courses.isEmpty() && courses.first()->GetCourse())
            m_activeCourseID = courses.first()->GetCourse()->id;
    }
    return m_activeCourseID;
}

int CCourseViewConfiguration::GetCourseIDBetween(const QDate& from, const QDate& to)
{
    const int chosen = GetActiveCourseID();
    CUserData* const userData = CZadeveData::GetCurrent()->GetCurrentUserData();
    const CShowedUser& shown = *userData->GetShowedUser();
    const COleDateTime day = StartOfDay(from);
    const CCoursesForUser& courses = *userData->GetCoursesForUser(day);
    if (courses.FindCourseForUser(chosen) || courses.GetCourses().isEmpty())
        return chosen;
    // In one's own agenda the view also lists the lessons of a course that only begins later. A colleague's course can
    // have been chosen in the agenda of a student.
    const CCourse* const course = shown.IsShowOwn() ? GetCourseVersion(chosen, day) : nullptr;
    const QDate nearest = course ? course->GetNearest(day).GetDate() : QDate();
    if (course && !course->IsOtherTeachersCourse(shown) && from <= nearest && nearest <= to)
        return chosen;
    const CCourse* const first = courses.GetCourses().first()->GetCourse();
    return first ? first->id : chosen;
}

void CCourseViewConfiguration::SetActiveCourseID(int courseID)
{
    if (courseID == m_activeCourseID)
        return;
    m_activeCourseID = courseID;
    Q_EMIT ActiveCourseChanged();
}

void CCourseViewConfiguration::SetShowConfig(bool show)
{
    SetOptions(show ? m_options & ~HideConfig : m_options | HideConfig);
}

void CCourseViewConfiguration::SetOptions(int options)
{
    if (options == m_options)
        return;
    m_options = options;
    Q_EMIT OptionsChanged();
}

} // namespace Zadeve
