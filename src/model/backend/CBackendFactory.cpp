#include "model/backend/CBackendFactory.h"

#include "model/backend/CAbsentRegistrationBackend.h"
#include "model/backend/CAdvancedCourseBackend.h"
#include "model/backend/CAdvancedScheduleBackend.h"
#include "model/backend/CCourseColorBackend.h"
#include "model/backend/CCourseItemBackend.h"
#include "model/backend/CCourseScheduleBackend.h"
#include "model/backend/CCurrentWeekBackend.h"
#include "model/backend/CInfoBackend.h"
#include "model/backend/CInfoColorBackend.h"
#include "model/backend/CInfoLinkBackend.h"
#include "model/backend/CKwotelClassBackend.h"
#include "model/backend/CSaveTransaction.h"
#include "model/backend/CStudentBackend.h"
#include "model/backend/CStudentCourseScheduleBackend.h"
#include "model/backend/CUserStudentBackend.h"
#include "model/backend/CWeekCountBackend.h"

namespace Zadeve {

namespace {
CBackendFactory* current = nullptr;
}

CBackendFactory::~CBackendFactory()
{
    if (current == this)
        current = nullptr;
}

CBackendFactory* CBackendFactory::GetCurrent()
{
    return current;
}
void CBackendFactory::SetCurrent(CBackendFactory* factory)
{
    current = factory;
}

std::unique_ptr<CAbsentRegistrationBackend> CreateAbsentRegistrationBackend()
{
    return current->CreateAbsentRegistrationBackend();
}
std::unique_ptr<CAdvancedCourseBackend> CreateAdvancedCourseBackend()
{
    return current->CreateAdvancedCourseBackend();
}
std::unique_ptr<CAdvancedScheduleBackend> CreateAdvancedScheduleBackend()
{
    return current->CreateAdvancedScheduleBackend();
}
std::unique_ptr<CCourseColorBackend> CreateCourseColorBackend()
{
    return current->CreateCourseColorBackend();
}
std::unique_ptr<CCourseItemBackend> CreateCourseItemBackend()
{
    return current->CreateCourseItemBackend();
}
std::unique_ptr<CCourseScheduleBackend> CreateCourseScheduleBackend()
{
    return current->CreateCourseScheduleBackend();
}
std::unique_ptr<CCurrentWeekBackend> CreateCurrentWeekBackend()
{
    return current->CreateCurrentWeekBackend();
}
std::unique_ptr<CInfoBackend> CreateInfoBackend()
{
    return current->CreateInfoBackend();
}
std::unique_ptr<CInfoColorBackend> CreateInfoColorBackend()
{
    return current->CreateInfoColorBackend();
}
std::unique_ptr<CInfoLinkBackend> CreateInfoLinkBackend()
{
    return current->CreateInfoLinkBackend();
}
std::unique_ptr<CKwotelClassBackend> CreateKwotelClassBackend()
{
    return current->CreateKwotelClassBackend();
}
std::unique_ptr<CStudentBackend> CreateStudentBackend()
{
    return current->CreateStudentBackend();
}
std::unique_ptr<CStudentCourseScheduleBackend> CreateStudentCourseScheduleBackend()
{
    return current->CreateStudentCourseScheduleBackend();
}
std::unique_ptr<CUserStudentBackend> CreateUserStudentBackend()
{
    return current->CreateUserStudentBackend();
}
std::unique_ptr<CWeekCountBackend> CreateWeekCountBackend()
{
    return current->CreateWeekCountBackend();
}
std::unique_ptr<CSaveTransaction> BeginSave()
{
    return current->BeginSave();
}

} // namespace Zadeve
