#pragma once

#include "model/backend/CBackendFactory.h"
#include "model/base/TableRows.h"

// The tables of the local store as plain lists, and backends that answer from them: as much as the model's own tests
// need. A test fills rows, and looks at what was written. What depends on the store's queries, such as the infos of a
// day or attendance, is tested on the real tables (StoreAgenda).
class FakeTables : public Zadeve::CBackendFactory
{
public:
    QList<Zadeve::CStudentRow> students;
    QList<Zadeve::CStudentClassItem> studentClasses;
    QList<Zadeve::CKwotelClassRow> kwotelClasses;
    QList<Zadeve::CStudentCourse> studentCourses;
    QList<Zadeve::CStudentCourseSchedule> studentCourseSchedules;
    QList<Zadeve::CUserStudent> userStudents;
    QList<Zadeve::CCourseTable> courses;
    QList<Zadeve::CCourseItem> courseItems;
    QList<Zadeve::CCourseScheduleItem> courseSchedules;
    QList<Zadeve::CCourseColorRow> courseColors;
    QList<Zadeve::CWeekCount> weekCounts;
    QList<Zadeve::CCurrentWeek> currentWeeks;
    QList<Zadeve::CInfoRow> infos;
    QList<Zadeve::CInfoLinkRow> infoLinks;

    // Every write fails while this is set.
    bool isRefusing = false;
    int commits = 0;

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
};
