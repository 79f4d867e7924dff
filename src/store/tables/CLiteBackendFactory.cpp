#include "store/tables/CLiteBackendFactory.h"

#include "model/backend/CSaveTransaction.h"
#include "store/database/CZadeveSqLiteDB.h"
#include "store/tables/CAbsentRegistrationLite.h"
#include "store/tables/CAdvancedCourseLite.h"
#include "store/tables/CAdvancedScheduleLite.h"
#include "store/tables/CCourseColorLite.h"
#include "store/tables/CCourseItemLite.h"
#include "store/tables/CCourseScheduleLite.h"
#include "store/tables/CCurrentWeekLite.h"
#include "store/tables/CInfoLite.h"
#include "store/tables/CInfoColorLite.h"
#include "store/tables/CInfoLinkLite.h"
#include "store/tables/CKwotelClassLite.h"
#include "store/tables/CStudentLite.h"
#include "store/tables/CStudentCourseScheduleLite.h"
#include "store/tables/CUserStudentLite.h"
#include "store/tables/CWeekCountLite.h"

using namespace Zadeve;

std::unique_ptr<CAbsentRegistrationBackend> CLiteBackendFactory::CreateAbsentRegistrationBackend()
{
    return std::make_unique<CAbsentRegistrationLite>(&m_database);
}

std::unique_ptr<CAdvancedCourseBackend> CLiteBackendFactory::CreateAdvancedCourseBackend()
{
    return std::make_unique<CAdvancedCourseLite>(&m_database);
}

std::unique_ptr<CAdvancedScheduleBackend> CLiteBackendFactory::CreateAdvancedScheduleBackend()
{
    return std::make_unique<CAdvancedScheduleLite>(&m_database);
}

std::unique_ptr<CCourseColorBackend> CLiteBackendFactory::CreateCourseColorBackend()
{
    return std::make_unique<CCourseColorLite>(&m_database);
}

std::unique_ptr<CCourseItemBackend> CLiteBackendFactory::CreateCourseItemBackend()
{
    return std::make_unique<CCourseItemLite>(&m_database);
}

std::unique_ptr<CCourseScheduleBackend> CLiteBackendFactory::CreateCourseScheduleBackend()
{
    return std::make_unique<CCourseScheduleLite>(&m_database);
}

std::unique_ptr<CCurrentWeekBackend> CLiteBackendFactory::CreateCurrentWeekBackend()
{
    return std::make_unique<CCurrentWeekLite>(&m_database);
}

std::unique_ptr<CInfoBackend> CLiteBackendFactory::CreateInfoBackend()
{
    return std::make_unique<CInfoLite>(&m_database);
}

std::unique_ptr<CInfoColorBackend> CLiteBackendFactory::CreateInfoColorBackend()
{
    return std::make_unique<CInfoColorLite>(&m_database);
}

std::unique_ptr<CInfoLinkBackend> CLiteBackendFactory::CreateInfoLinkBackend()
{
    return std::make_unique<CInfoLinkLite>(&m_database);
}

std::unique_ptr<CKwotelClassBackend> CLiteBackendFactory::CreateKwotelClassBackend()
{
    return std::make_unique<CKwotelClassLite>(&m_database);
}

std::unique_ptr<CStudentBackend> CLiteBackendFactory::CreateStudentBackend()
{
    return std::make_unique<CStudentLite>(&m_database);
}

std::unique_ptr<CStudentCourseScheduleBackend> CLiteBackendFactory::CreateStudentCourseScheduleBackend()
{
    return std::make_unique<CStudentCourseScheduleLite>(&m_database);
}

std::unique_ptr<CUserStudentBackend> CLiteBackendFactory::CreateUserStudentBackend()
{
    return std::make_unique<CUserStudentLite>(&m_database);
}

std::unique_ptr<CWeekCountBackend> CLiteBackendFactory::CreateWeekCountBackend()
{
    return std::make_unique<CWeekCountLite>(&m_database);
}

std::unique_ptr<CSaveTransaction> CLiteBackendFactory::BeginSave()
{
    return m_database.BeginSave();
}
