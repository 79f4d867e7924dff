#pragma once

#include "model/absence/CAbsentTypes.h"
#include "model/agenda/CUserData.h"
#include "model/info/CInfo.h"
#include "model/info/CInfoCategory.h"
#include "model/memory/CAgendaHost.h"
#include "model/memory/CZadeveData.h"
#include "model/people/CLogin.h"
#include "model/support/FakeTables.h"

class FakeHost : public Zadeve::CAgendaHost
{
    Q_OBJECT
public:
    void RequestUpload() override { ++uploads; }
    bool IsUserDataReady() const override { return isReady; }
    Zadeve::CValidItemDate GetReadRange(const Zadeve::CUserNoQObject&, const COleDateTime&) const override
    {
        return readRange;
    }
    QString GetCommonDataPath() const override { return commonDataPath; }

    int uploads = 0;
    bool isReady = true;
    Zadeve::CValidItemDate readRange;
    QString commonDataPath;
};

// The in-memory store with fakes for what the program adds to it. A teacher is signed in and sees their own agenda;
// missing students, courses and grade-book classes come from the fake tables.
class FakeData : public Zadeve::CZadeveData
{
public:
    explicit FakeData(FakeTables& fakeTables);

    Zadeve::CAbsentTypes* GetAbsentTypes() override { return &absentTypes; }
    Zadeve::CInfos* GetInfos() override { return userData.GetInfos(); }
    void SaveInfos() override { ++saves; }
    int GetSchoolOptions() override { return schoolOptions; }
    Zadeve::CLogin* GetLogin() override { return &login; }
    Zadeve::CShowedUser* GetShowedUser() override { return userData.GetShowedUser(); }
    Zadeve::CUserData* GetCurrentUserData() override { return &userData; }
    COleDateTime GetCurrentDate() override { return currentDate; }
    bool DownloadStudent(Zadeve::CStudent* student, int course) override;

    FakeTables& tables;
    Zadeve::CLogin login;
    Zadeve::CUserData userData{&login};
    Zadeve::CAbsentTypes absentTypes;
    COleDateTime currentDate{QDate(2024, 10, 7)};
    int schoolOptions = 0;
    int saves = 0;
    // Each with the course in whose class agenda the student is shown.
    QList<QPair<int, int>> downloadedStudents;

protected:
    std::unique_ptr<Zadeve::CStudent> LoadStudent(int id) override;
    std::unique_ptr<Zadeve::CKwotelClass> LoadKwotelClass(int id) override;
    Zadeve::CCourse* LoadCourse(int id, const COleDateTime& date) override;
};

// Sets up the store, the host and the backends that the model needs, for as long as this object lives.
class FakeAgenda
{
public:
    static constexpr int TeacherID = 7;

    FakeAgenda();
    ~FakeAgenda();

    // Makes an entity of the store from a row: Add<CTeacher>(data.GetTeachers(), row).
    template<class Entity, class TableRow> static Entity* Add(Zadeve::CObjectCache<Entity>& cache, const TableRow& row)
    {
        auto entity = std::make_unique<Entity>();
        static_cast<TableRow&>(*entity) = row;
        return cache.Add(row.id, std::move(entity));
    }

    // A time on Monday 7 October 2024, which is the store's current date, or some days later.
    static COleDateTime At(int hour, int minute = 0, int day = 0);

    // Adds a week grid for Monday to Friday, with a lesson of 50 minutes every hour from 8:00 on.
    void AddWeekGrid(int hours = 8);
    // The course's ScheduleID is ten times its id.
    void AddCourse(int id, int teacher = TeacherID);
    void AddLesson(int id, int course, int weekday, int hour);

    Zadeve::CInfoCategory* AddCategory(int id, int options = Zadeve::CInfoCategoryRow::InSurvey, int sequence = 0);
    // Makes the row of an info by the signed-in teacher that is for everybody and lasts 50 minutes.
    static Zadeve::CInfoRow MakeInfoRow(int category, const COleDateTime& start);
    // Makes an info for the agenda that is shown, without adding it to that agenda's collection.
    std::unique_ptr<Zadeve::CInfo> MakeInfo(const Zadeve::CInfoRow& row);

    FakeHost host;
    FakeTables tables;
    FakeData data{tables};
};
