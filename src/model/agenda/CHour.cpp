#include "model/agenda/CHour.h"

#include "model/absence/CAbsentRegistrationModel.h"
#include "model/agenda/CDay.h"
#include "model/agenda/CUserData.h"
#include "model/course/CCourse.h"
#include "model/course/CCourseColor.h"
#include "model/course/CCourseHour.h"
#include "model/course/CStudentCourseScheduleModel.h"
#include "model/info/CInfo.h"
#include "model/info/CInfoCategory.h"
#include "model/info/CPlanningAssistent.h"
#include "model/store/CZadeveData.h"

namespace Zadeve {

CHour::CHour(CDay* day) : m_day(day) {}

CHour::CHour(const CCourseHourOrID& courseHour, CDay* day) : m_day(day), m_courseHour(courseHour)
{
    const CCourseHour* held = courseHour.Get();
    if (const CCourse* course = held ? held->GetCourse() : nullptr)
        m_scheduleID = course->scheduleID;
}

CHour::CHour(CInfo* info, CDay* day) : CHour(info->GetRow().courseHour, day) { InsertInfo(info); }

CCourseHour* CHour::GetCourseHour() const { return m_courseHour.Get(); }

CCourse* CHour::GetCourse()
{
    // BODY
    return nullptr;
}

void CHour::SetCourse(CCourse*)
{
    // BODY
}

bool CHour::MayLinkCourse() const
{
    // BODY
    return false;
}

bool CHour::MayLinkStudents() const
{
    // BODY
    return false;
}

bool CHour::IsCourseWithoutHour() const { return m_course && m_courseHour.IsNone(); }

const COleDateTime& CHour::GetStart()
{
    // BODY
    return m_start;
}

const COleDateTime& CHour::GetEnd()
{
    // BODY
    return m_end;
}

void CHour::SetStart(const COleDateTime&)
{
    // BODY
}

void CHour::SetEnd(const COleDateTime&)
{
    // BODY
}

bool CHour::MayChangeHour() const
{
    // BODY
    return false;
}

void CHour::InsertInfo(CInfo*)
{
    // BODY
}

bool CHour::HasNonDeletedChilds() const
{
    // BODY
    return false;
}

bool CHour::HasError() const
{
    // BODY
    return m_hasError;
}

void CHour::SetHasError(bool hasError)
{
    if (hasError == m_hasError)
        return;
    m_hasError = hasError;
    Q_EMIT HasErrorChanged();
}

QString CHour::GetDisplayText()
{
    // BODY
    return {};
}

QColor CHour::GetColor()
{
    // BODY
    return m_color;
}

void CHour::SetColor(const QColor&)
{
    // BODY
}

CCourseColor* CHour::GetCourseColor()
{
    // BODY
    return nullptr;
}

bool CHour::HasPlanningAssistent() { return CPlanningAssistent::HasPlanningAssistent() && GetCourse(); }

CAbsentRegistrationModel* CHour::GetAbsentModel()
{
    // BODY
    return nullptr;
}

CStudentCourseScheduleModel* CHour::GetStudentCourseScheduleModel()
{
    // BODY
    return nullptr;
}

CInfo* CHour::AddInfo(CInfoCategory*)
{
    // BODY
    return nullptr;
}

CInfo* CHour::AddDefaultInfo(CDefaultInfo*)
{
    // BODY
    return nullptr;
}

void CHour::StartHourChanged()
{
    if (m_day)
        m_day->StartHourChanged(this);
}

CPlanningAssistent* CHour::GetPlanningAssistent() { return new CPlanningAssistent(this); }

CUserData* CHour::GetUserData() const
{
    return m_day ? &m_day->GetUserData() : CZadeveData::GetCurrent()->GetCurrentUserData();
}

QString CHour::GetRoomsText() const
{
    // BODY
    return {};
}

} // namespace Zadeve
