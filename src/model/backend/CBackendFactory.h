#pragma once

#include <memory>

// The agenda reads and writes each table through an abstract class, its backend. A backend is created for a single task
// with one of the functions below; the current factory decides whether it uses the local store or a fake.
namespace Zadeve {

class CAbsentRegistrationBackend;
class CAdvancedCourseBackend;
class CAdvancedScheduleBackend;
class CCourseColorBackend;
class CCourseItemBackend;
class CCourseScheduleBackend;
class CCurrentWeekBackend;
class CInfoBackend;
class CInfoColorBackend;
class CInfoLinkBackend;
class CKwotelClassBackend;
class CSaveTransaction;
class CStudentBackend;
class CStudentCourseScheduleBackend;
class CUserStudentBackend;
class CWeekCountBackend;

std::unique_ptr<CAbsentRegistrationBackend> CreateAbsentRegistrationBackend();
std::unique_ptr<CAdvancedCourseBackend> CreateAdvancedCourseBackend();
std::unique_ptr<CAdvancedScheduleBackend> CreateAdvancedScheduleBackend();
std::unique_ptr<CCourseColorBackend> CreateCourseColorBackend();
std::unique_ptr<CCourseItemBackend> CreateCourseItemBackend();
std::unique_ptr<CCourseScheduleBackend> CreateCourseScheduleBackend();
std::unique_ptr<CCurrentWeekBackend> CreateCurrentWeekBackend();
std::unique_ptr<CInfoBackend> CreateInfoBackend();
std::unique_ptr<CInfoColorBackend> CreateInfoColorBackend();
std::unique_ptr<CInfoLinkBackend> CreateInfoLinkBackend();
std::unique_ptr<CKwotelClassBackend> CreateKwotelClassBackend();
std::unique_ptr<CStudentBackend> CreateStudentBackend();
std::unique_ptr<CStudentCourseScheduleBackend> CreateStudentCourseScheduleBackend();
std::unique_ptr<CUserStudentBackend> CreateUserStudentBackend();
std::unique_ptr<CWeekCountBackend> CreateWeekCountBackend();

// Begins the transaction for a save of several rows.
std::unique_ptr<CSaveTransaction> BeginSave();

// Creates the backends. The program, and each test, sets the current factory before the agenda is used.
class CBackendFactory
{
public:
    virtual ~CBackendFactory();

    static CBackendFactory* GetCurrent();
    // The factory isn't owned. It stops being the current one when it is destroyed.
    static void SetCurrent(CBackendFactory* factory);

    virtual std::unique_ptr<CAbsentRegistrationBackend> CreateAbsentRegistrationBackend() = 0;
    virtual std::unique_ptr<CAdvancedCourseBackend> CreateAdvancedCourseBackend() = 0;
    virtual std::unique_ptr<CAdvancedScheduleBackend> CreateAdvancedScheduleBackend() = 0;
    virtual std::unique_ptr<CCourseColorBackend> CreateCourseColorBackend() = 0;
    virtual std::unique_ptr<CCourseItemBackend> CreateCourseItemBackend() = 0;
    virtual std::unique_ptr<CCourseScheduleBackend> CreateCourseScheduleBackend() = 0;
    virtual std::unique_ptr<CCurrentWeekBackend> CreateCurrentWeekBackend() = 0;
    virtual std::unique_ptr<CInfoBackend> CreateInfoBackend() = 0;
    virtual std::unique_ptr<CInfoColorBackend> CreateInfoColorBackend() = 0;
    virtual std::unique_ptr<CInfoLinkBackend> CreateInfoLinkBackend() = 0;
    virtual std::unique_ptr<CKwotelClassBackend> CreateKwotelClassBackend() = 0;
    virtual std::unique_ptr<CStudentBackend> CreateStudentBackend() = 0;
    virtual std::unique_ptr<CStudentCourseScheduleBackend> CreateStudentCourseScheduleBackend() = 0;
    virtual std::unique_ptr<CUserStudentBackend> CreateUserStudentBackend() = 0;
    virtual std::unique_ptr<CWeekCountBackend> CreateWeekCountBackend() = 0;
    virtual std::unique_ptr<CSaveTransaction> BeginSave() = 0;
};

} // namespace Zadeve
