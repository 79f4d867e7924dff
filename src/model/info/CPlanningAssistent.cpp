#include "model/info/CPlanningAssistent.h"

#include "model/agenda/CHour.h"
#include "model/backend/CAdvancedCourseBackend.h"
#include "model/backend/CBackendFactory.h"
#include "model/backend/CInfoBackend.h"
#include "model/config/CPlanningAssistentConfiguration.h"
#include "model/course/CCourseClass.h"
#include "model/course/CCourses.h"
#include "model/memory/CAgendaHost.h"
#include "model/memory/CZadeveData.h"
#include "model/people/CLogin.h"

namespace Zadeve {

CPlanningAssistent::CPlanningAssistent(CHour* hour, QObject* parent)
    : QObject(parent), m_hour(hour), m_user(CZadeveData::GetCurrent()->GetLogin(), this), m_infos(nullptr, this),
      m_configuration(new CPlanningAssistentConfiguration(this))
{
    Reload(true);
    connect(CAgendaHost::GetCurrent(), &CAgendaHost::TablesUpdated, this, &CPlanningAssistent::TablesUpdated);
}

CPlanningAssistent::~CPlanningAssistent() = default;

bool CPlanningAssistent::HasPlanningAssistent()
{
    constexpr int planningOption = 2;
    CZadeveData* const data = CZadeveData::GetCurrent();
    return data->GetLogin()->GetUser()->IsTeacher() && (data->GetSchoolOptions() & planningOption);
}

void CPlanningAssistent::ReReadStudents()
{
    m_infos.Clear();
    Reload(true);
}

void CPlanningAssistent::TablesUpdated(const QList<TableNumber>& tables)
{
    if (!tables.contains(TableNumber::Info))
        return;
    m_infos.SetMergeMode(true);
    Reload(false);
    m_infos.SetMergeMode(false);
}

void CPlanningAssistent::Reload(bool addStudents)
{
    CCourse* const course = m_hour && HasPlanningAssistent() ? m_hour->GetCourse() : nullptr;
    if (!course)
        return;
    // The queries below read the database, so the latest edits have to be saved first.
    CZadeveData::GetCurrent()->SaveInfos();
    CCourses related(m_hour->GetStart());
    CreateAdvancedCourseBackend()->LoadUserCourses(m_user.GetLoginUser(), *course, related);
    if (m_user.IsShowOwn())
        m_user.ShowCourse(course->id);
    m_infos.BeginReload();
    CreateInfoBackend()->LoadList(related, course->GetCourseClasses(), m_infos, m_user);
    for (CInfo* missing : m_infos.EndReload())
        m_infos.SetWithdrawn(missing, true);
    if (addStudents)
        DownloadStudents(*course, m_hour->GetStart().GetDate());
    if (!m_infos.IsMergeMode())
        m_infos.RemoveDuplicates();
}

void CPlanningAssistent::DownloadStudents(const CCourse& course, const QDate& date)
{
    for (CCourseClass* courseClass : course.GetCourseClasses()) {
        const QList<CStudent*> students = courseClass->GetStudentsOnDate(date);
        for (CStudent* student : students)
            CZadeveData::GetCurrent()->DownloadStudent(student, course.id);
    }
}

} // namespace Zadeve
