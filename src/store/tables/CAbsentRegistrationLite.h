#pragma once

#include "model/backend/CAbsentRegistrationBackend.h"
#include "store/rows/CUploadedTableLite.h"

class CAbsentRegistrationLite
    : public Zadeve::CAbsentRegistrationBackend,
      public CUploadedTableLite<Zadeve::CAbsentRegistrationRow, TableNumber::AbsentRegistration>
{
public:
    using CUploadedTableLite::CUploadedTableLite;
    using CUploadedTableLite::WriteRow;

    [[nodiscard]] bool WriteRow(Zadeve::CAbsentRegistration& registration) override;
    std::unique_ptr<Zadeve::CAbsentRegistration> LoadOne(const Zadeve::CCourseTable& course, const COleDateTime& from,
        const COleDateTime& to, Zadeve::CStudent* student) override;
    void LoadList(Zadeve::CAbsentRegistrationModel& model, const Zadeve::CCourseTable& course, const COleDateTime& from,
        const COleDateTime& to) override;
    QList<Zadeve::CRegistrationTime> LoadRegistrationTimes(const Zadeve::CUserNoQObject& user, const COleDateTime& from,
        const COleDateTime& to) override;

private:
    // Selects what the signed-in teacher registered in the course during the period. Selects nothing for other users.
    void SelectOfCourse(const Zadeve::CCourseTable& course, const COleDateTime& from, const COleDateTime& to,
        const QString& condition);
    // Reads the next selected registration; null at the end.
    std::unique_ptr<Zadeve::CAbsentRegistration> FetchRegistration();
};
