#include "model/agenda/CUserData.h"

#include "model/agenda/CDay.h"
#include "model/course/CCourseColor.h"
#include "model/course/CCourseDays.h"
#include "model/course/CCoursesForUser.h"
#include "model/info/CInfos.h"
#include "model/people/CShowedUser.h"
#include "model/store/CZadeveData.h"

namespace Zadeve {

CUserData::CUserData(CLogin* login) : m_showedUser(std::make_unique<CShowedUser>(login)), m_infos(new CInfos(this))
{
    KeepForProgram(m_showedUser.get());
    KeepForProgram(m_infos.get());
}

CUserData::~CUserData() = default;

const CUserNoQObject& CUserData::GetLoginUser() const { return m_showedUser->GetLoginUser(); }

void CUserData::Clear(bool)
{
    // BODY
}

CDay* CUserData::GetDay(const COleDateTime&)
{
    // BODY
    return nullptr;
}

CCoursesForUser* CUserData::GetCoursesForUser(const COleDateTime&)
{
    // BODY
    return nullptr;
}

const CCourseDay* CUserData::GetCourseDay(const COleDateTime&)
{
    // BODY
    return nullptr;
}

CCourseColor* CUserData::GetCourseColor(const CCourse&)
{
    // BODY
    return nullptr;
}

const QList<CStudent*>& CUserData::GetLinkedStudents()
{
    // BODY
    if (!m_linkedStudents)
        m_linkedStudents.emplace();
    return *m_linkedStudents;
}

bool CUserData::MayRegisterAbsences() const
{
    CZadeveData* data = CZadeveData::GetCurrent();
    return data && data->HasAbsent();
}

CMoreInfoProvider::Answer CUserData::ReadMore()
{
    // BODY
    return Answer::Nothing;
}

void CUserData::LoadInfoRange(const QDate&, const QDate&, bool, int)
{
    // BODY
}

void CUserData::LoadInfosAt(const COleDateTime&, bool)
{
    // BODY
}

void CUserData::ReloadDay(const COleDateTime&)
{
    // BODY
}

void CUserData::ReloadDays(const QDate&, const QDate&)
{
    // BODY
}

bool CUserData::HasDataFor(const COleDateTime&)
{
    // BODY
    return false;
}

} // namespace Zadeve
