#include "store/tables/CAbsentRegistrationLite.h"

#include "model/absence/CAbsentRegistration.h"

using namespace Zadeve;

bool CAbsentRegistrationLite::WriteRow(CAbsentRegistration& registration) { return WriteRow(registration.GetRow()); }

std::unique_ptr<CAbsentRegistration> CAbsentRegistrationLite::LoadOne(const CCourseTable&, const COleDateTime&, const COleDateTime&, CStudent*)
{
    // BODY
    return nullptr;
}

void CAbsentRegistrationLite::LoadList(CAbsentRegistrationModel&, const CCourseTable&, const COleDateTime&, const COleDateTime&)
{
    // BODY
}

QList<CRegistrationTime> CAbsentRegistrationLite::LoadRegistrationTimes(const CUserNoQObject&, const COleDateTime&, const COleDateTime&)
{
    // BODY
    return {};
}
