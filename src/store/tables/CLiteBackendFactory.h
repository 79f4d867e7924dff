#pragma once

#include "model/backend/CBackendFactory.h"

class CZadeveSqLiteDB;

// Creates the backends that read and write the local SQLite database.
class CLiteBackendFactory : public Zadeve::CBackendFactory
{
public:
    // The database isn't owned and must outlive the factory.
    explicit CLiteBackendFactory(CZadeveSqLiteDB& database) : m_database(database) {}

    std::unique_ptr<Zadeve::CAbsentRegistrationBackend> CreateAbsentRegistrationBackend() override;
    std::unique_ptr<Zadeve::CAdvancedCourseBackend> CreateAdvancedCourseBackend() override;
    std::unique_ptr<Zadeve::CAdvancedScheduleBackend> CreateAdvancedScheduleBackend() override;
    std::unique_ptr<Zadeve::CCourseColorBackend> CreateCourseColorBackend() override;
    std::unique_ptr<Zadeve::CCourseItemBackend> CreateCourseItemBackend() override;
    std::unique_ptr<Zadeve::CCourseScheduleBackend> CreateCourseScheduleBackend() override;
    std::unique_ptr<Zadeve::CCurrentWeekBackend> CreateCurrentWeekBackend() override;
    std::unique_ptr<Zadeve::CInfoBackend> CreateInfoBackend() override;
    std::unique_ptr<Zadeve::CInfoColorBackend> CreateInfoColorBackend() override;
    std::unique_ptr<Zadeve::CInfoLinkBackend> CreateInfoLinkBackend() override;
    std::unique_ptr<Zadeve::CKwotelClassBackend> CreateKwotelClassBackend() override;
    std::unique_ptr<Zadeve::CStudentBackend> CreateStudentBackend() override;
    std::unique_ptr<Zadeve::CStudentCourseScheduleBackend> CreateStudentCourseScheduleBackend() override;
    std::unique_ptr<Zadeve::CUserStudentBackend> CreateUserStudentBackend() override;
    std::unique_ptr<Zadeve::CWeekCountBackend> CreateWeekCountBackend() override;
    std::unique_ptr<Zadeve::CSaveTransaction> BeginSave() override;

private:
    CZadeveSqLiteDB& m_database;
};
