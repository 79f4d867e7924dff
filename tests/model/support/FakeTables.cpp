#include "model/support/FakeTables.h"

#include "model/agenda/CUserData.h"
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
#include "model/course/CCourseClass.h"
#include "model/course/CCourseColor.h"
#include "model/course/CCourseDays.h"
#include "model/course/CCourseHour.h"
#include "model/course/CCourses.h"
#include "model/course/CCoursesForUser.h"
#include "model/info/CInfo.h"
#include "model/info/CInfos.h"
#include "model/memory/CZadeveData.h"
#include "model/people/CClass.h"
#include "model/people/CKwotelClass.h"
#include "model/people/CShowedUser.h"
#include "model/people/CStudent.h"

using namespace Zadeve;

namespace {

CZadeveData& Data()
{
    return *CZadeveData::GetCurrent();
}

[[noreturn]] void RefuseQuery()
{
    qFatal("The fake tables don't answer this query. Use a StoreAgenda.");
}

// The base of the fake backends, which gives them access to the tables.
template<class Backend> class Fake : public Backend
{
public:
    explicit Fake(FakeTables& tables) : m_tables(tables) {}

protected:
    // Replaces the row that isSame finds.
    template<class Row, class IsSame> bool Write(QList<Row>& rows, const Row& row, IsSame isSame)
    {
        if (m_tables.isRefusing)
            return false;
        rows.erase(std::remove_if(rows.begin(), rows.end(), isSame), rows.end());
        rows.append(row);
        return true;
    }

    // Appends the store's object of the student.
    void AddStudent(int id, QList<CStudent*>& students)
    {
        for (const CStudentRow& row : m_tables.students) {
            if (row.id != id)
                continue;
            auto student = std::make_unique<CStudent>();
            static_cast<CStudentRow&>(*student) = row;
            students.append(Data().GetStudents().Merge(id, std::move(student)));
        }
    }

    template<class Predicate>
    void AddStudentsOfClasses(const COleDateTime& date, QList<CStudent*>& students, Predicate isWanted)
    {
        for (const CStudentClassItem& member : m_tables.studentClasses) {
            for (const CKwotelClassRow& row : m_tables.kwotelClasses) {
                if (row.id == member.kwotelClass.GetID() && member.Contains(date) && isWanted(row))
                    AddStudent(member.student, students);
            }
        }
    }

    FakeTables& m_tables;
};

class FakeStudentBackend : public Fake<CStudentBackend>
{
public:
    using Fake::Fake;

    void LoadOfKwotelClass(const CKwotelClass& kwotelClass, QList<CStudent*>& students,
        const COleDateTime& date) override
    {
        AddStudentsOfClasses(date, students, [&](const CKwotelClassRow& row) { return row.id == kwotelClass.id; });
    }
    void LoadForClassAbbreviation(const QString& abbreviation, QList<CStudent*>& students,
        const COleDateTime& date) override
    {
        AddStudentsOfClasses(date, students,
            [&](const CKwotelClassRow& row) { return row.abbreviation == StripDollarSuffix(abbreviation); });
    }
    bool HasCourseStudentList(int courseID, const COleDateTime& date) override
    {
        return std::any_of(m_tables.studentCourseSchedules.cbegin(), m_tables.studentCourseSchedules.cend(),
            [&](const CStudentCourseSchedule& row) {
                return row.course.GetID() == courseID && row.courseHour.IsNone() && row.Contains(date);
            });
    }
    void LoadForCourseHour(const CCourse&, const CCourseHour*, QList<CStudent*>&, const COleDateTime&) override
    {
        RefuseQuery();
    }
    void LoadForCourseAndClass(CCourseClass& courseClass, QList<CStudent*>& students, const COleDateTime& date) override
    {
        QList<CStudent*> members;
        LoadForClassAbbreviation(courseClass.GetAbbreviation(), members, date);
        for (const CStudentCourseSchedule& row : m_tables.studentCourseSchedules) {
            for (CStudent* student : members) {
                if (row.course.GetID() == courseClass.course.GetID() && row.student.GetID() == student->id
                    && row.Contains(date) && !students.contains(student))
                    students.append(student);
            }
        }
    }
    void LoadForCourseItem(const CCourseClass& courseClass, QList<CStudent*>& students,
        const COleDateTime& date) override
    {
        for (const CStudentCourse& row : m_tables.studentCourses) {
            if (row.courseItem == courseClass.id && row.Contains(date))
                AddStudent(row.student.GetID(), students);
        }
    }
};

class FakeKwotelClassBackend : public Fake<CKwotelClassBackend>
{
public:
    using Fake::Fake;

    void LoadKwotelClassesOfYear(int schoolYear, QList<CKwotelClass*>& classes,
        CObjectCache<CKwotelClass>& cache) override
    {
        for (const CKwotelClassRow& row : m_tables.kwotelClasses) {
            if (row.schoolyear != schoolYear)
                continue;
            auto made = std::make_unique<CKwotelClass>();
            static_cast<CKwotelClassRow&>(*made) = row;
            classes.append(cache.Merge(row.id, std::move(made)));
        }
    }
    QSet<int> IDsOfClasses(const QSet<CClass*>&, int, int) override { RefuseQuery(); }
    int FindClassOfKwotelClass(const CKwotelClass& kwotelClass, const QDate& date) override
    {
        for (const CClass* held : Data().GetClasses().GetByKey()) {
            if (StripDollarSuffix(held->abbreviation) == kwotelClass.abbreviation && held->Contains(COleDateTime(date)))
                return held->id;
        }
        return NoID;
    }
};

class FakeUserStudentBackend : public Fake<CUserStudentBackend>
{
public:
    using Fake::Fake;

    void LoadStudentsOfUser(QList<CStudent*>& students, const CUserNoQObject& user) override
    {
        for (const CUserStudent& row : m_tables.userStudents) {
            if (user.IsUser() && row.user == user.id)
                AddStudent(row.student, students);
        }
    }
};

class FakeStudentCourseScheduleBackend : public Fake<CStudentCourseScheduleBackend>
{
public:
    using Fake::Fake;

    bool WriteRow(const CStudentCourseSchedule& row) override
    {
        return Write(m_tables.studentCourseSchedules, row, [&](const CStudentCourseSchedule& other) {
            return other.course == row.course && other.courseHour == row.courseHour && other.student == row.student
                   && other.GetValidFrom() == row.GetValidFrom();
        });
    }
    bool CloseCourse(const COleDateTime& date, const CCourseOrID& course) override
    {
        return Close(date, course, [](const CStudentCourseSchedule&) { return true; });
    }
    bool CloseCourseHours(const COleDateTime&, const CCourseOrID&) override { RefuseQuery(); }
    bool CloseCourseHour(const COleDateTime& date, const CCourseOrID& course, const CCourseHourOrID& hour) override
    {
        return Close(date, course, [&](const CStudentCourseSchedule& row) { return row.courseHour == hour; });
    }
    bool CloseLaterRows(const COleDateTime& date, const CCourseOrID& course, const CCourseHourOrID& hour) override
    {
        return Close(date, course,
            [&](const CStudentCourseSchedule& row) { return row.courseHour == hour && row.GetValidFrom() > date; });
    }
    void LoadForHourOnDate(const COleDateTime& date, const CCourseOrID& course, const CCourseHourOrID& hour,
        Rows& rows) override
    {
        for (const CStudentCourseSchedule& row : m_tables.studentCourseSchedules) {
            if (row.course == course && row.courseHour == hour && row.Contains(date))
                rows.insert(row.student.GetID(), row);
        }
    }
    void LoadForCourse(const CCourseOrID&) override { RefuseQuery(); }
    int FetchStudent(CStudentCourseSchedule&) override { RefuseQuery(); }

private:
    template<class Scope> bool Close(const COleDateTime& date, const CCourseOrID& course, Scope isInScope)
    {
        for (CStudentCourseSchedule& row : m_tables.studentCourseSchedules) {
            const bool hasEnded = row.IsEmpty() || (!row.GetValidTo().IsNull() && row.GetValidTo() < date);
            if (row.course != course || hasEnded || !isInScope(row))
                continue;
            row.SetValidTo(AddDays(date, -1));
            row.changedMode = ChangedMode::Changed;
        }
        return !m_tables.isRefusing;
    }
};

class FakeCourseColorBackend : public Fake<CCourseColorBackend>
{
public:
    using Fake::Fake;

    bool LoadCourseColor(const CCourse& course, CCourseColor& color, const CUserNoQObject& user) override
    {
        for (const CCourseColorRow& row : m_tables.courseColors) {
            if (row.course == course.id && row.user == user) {
                color.RawRow() = row;
                return true;
            }
        }
        return false;
    }
    bool WriteRow(CCourseColor&) override { RefuseQuery(); }
    bool SaveModified(const CObjectCache<CCourseColor>&) override { RefuseQuery(); }
};

class FakeCourseItemBackend : public Fake<CCourseItemBackend>
{
public:
    using Fake::Fake;

    void LoadCourseClasses(CCourse& course, const COleDateTime& date) override
    {
        for (const CCourseItem& row : m_tables.courseItems) {
            if (row.course.GetID() != course.id)
                continue;
            if (!row.Contains(date)) {
                course.ExcludeRange(row, date);
                continue;
            }
            course.RestrictTo(row);
            auto courseClass = std::make_unique<CCourseClass>();
            static_cast<CCourseItem&>(*courseClass) = row;
            course.AddCourseClass(std::move(courseClass));
        }
    }
};

class FakeCourseScheduleBackend : public Fake<CCourseScheduleBackend>
{
public:
    using Fake::Fake;

    std::unique_ptr<CCourseHour> LoadCourseHour(int id) override
    {
        for (const CCourseScheduleItem& row : m_tables.courseSchedules) {
            if (row.id == id)
                return std::make_unique<CCourseHour>(row);
        }
        return nullptr;
    }
};

class FakeAdvancedScheduleBackend : public Fake<CAdvancedScheduleBackend>
{
public:
    using Fake::Fake;

    void LoadSchedule(const CCoursesForUser& courses, const COleDateTime& date, CCourseDays& days) override
    {
        for (const CCourseForUser* course : courses.GetCourses())
            LoadHours(*course, date, days);
    }

private:
    void LoadHours(const CCourseForUser& course, const COleDateTime& date, CCourseDays& days)
    {
        for (const CCourseScheduleItem& row : m_tables.courseSchedules) {
            if (row.course.GetID() != course.GetCourse()->id || !row.Contains(date) || !course.FollowsHour(row.id))
                continue;
            days.AddCourseHour(std::make_unique<CCourseHour>(row));
        }
    }
};

class FakeAdvancedCourseBackend : public Fake<CAdvancedCourseBackend>
{
public:
    using Fake::Fake;

    void LoadTeacherCourses(CUserData& userData, CCoursesForUser& courses) override
    {
        const COleDateTime& date = courses.GetAround();
        for (const CCourseTable& row : m_tables.courses) {
            if (row.teacher.GetID() != courses.GetUser().GetTeacherID() || !row.Contains(date))
                continue;
            auto made = std::make_unique<CCourseForUser>(Make(row, date), userData);
            courses.Add(userData.GetCourseForUserCache().MergeIntoCache(std::move(made), courses.GetUser(), date));
        }
    }
    void LoadStudentCourses(CUserData&, CCoursesForUser&) override { RefuseQuery(); }
    CCourse* GetCourse(int id, const COleDateTime& date) override
    {
        for (const CCourseTable& row : m_tables.courses) {
            if (row.id == id)
                return Make(row, date);
        }
        return nullptr;
    }
    void LoadUserCourses(const CUserNoQObject&, CCourse&, CCourses&) override { RefuseQuery(); }

private:
    CCourse* Make(const CCourseTable& row, const COleDateTime& date)
    {
        auto course = std::make_unique<CCourse>();
        static_cast<CCourseTable&>(*course) = row;
        FakeCourseItemBackend(m_tables).LoadCourseClasses(*course, date);
        return Data().AddCourse(std::move(course), date);
    }
};

class FakeWeekCountBackend : public Fake<CWeekCountBackend>
{
public:
    using Fake::Fake;

    bool FindWeekCount(const COleDateTime& date, CWeekCount& weekCount) override
    {
        for (const CWeekCount& row : m_tables.weekCounts) {
            if (row.Contains(date)) {
                weekCount = row;
                return true;
            }
        }
        return false;
    }
};

class FakeCurrentWeekBackend : public Fake<CCurrentWeekBackend>
{
public:
    using Fake::Fake;

    bool FindCurrentWeek(const COleDateTime& date, CCurrentWeek& week) override
    {
        for (const CCurrentWeek& row : m_tables.currentWeeks) {
            if (row.deleted.IsNull() && row.Contains(date)) {
                week = row;
                return true;
            }
        }
        return false;
    }
};

class FakeInfoBackend : public Fake<CInfoBackend>
{
public:
    using Fake::Fake;

    bool WriteRow(CInfo& info) override
    {
        const CInfoRow& row = info.GetRow();
        const bool isWritten =
            Write(m_tables.infos, row, [&](const CInfoRow& other) { return other.globalID == row.globalID; });
        info.SetModified(!isWritten);
        return isWritten;
    }
    // A day has no stored infos here, only those that a test puts into the agenda's collection.
    void Load(CCoursesForUser&, CInfos&, const CShowedUser&) override {}
    void LoadList(CCourses&, const QList<CCourseClass*>&, CInfos&, const CShowedUser&) override { RefuseQuery(); }
    std::unique_ptr<CInfo> LoadOne(const CGuid&, const CShowedUser&) override { RefuseQuery(); }
    void LoadLinks(CInfoTable& info) override
    {
        for (const CInfoLinkRow& row : m_tables.infoLinks) {
            if (row.infoID == info.GetRow().globalID && row.deleted.IsNull())
                static_cast<CInfoLinkRow&>(info.MakeLinks().emplace_back()) = row;
        }
    }
};

class FakeSaveTransaction : public Fake<CSaveTransaction>
{
public:
    using Fake::Fake;

    bool Commit() override
    {
        m_tables.commits += !m_tables.isRefusing;
        return !m_tables.isRefusing;
    }
};

} // namespace

std::unique_ptr<CAbsentRegistrationBackend> FakeTables::CreateAbsentRegistrationBackend()
{
    RefuseQuery();
}
std::unique_ptr<CAdvancedCourseBackend> FakeTables::CreateAdvancedCourseBackend()
{
    return std::make_unique<FakeAdvancedCourseBackend>(*this);
}
std::unique_ptr<CAdvancedScheduleBackend> FakeTables::CreateAdvancedScheduleBackend()
{
    return std::make_unique<FakeAdvancedScheduleBackend>(*this);
}
std::unique_ptr<CCourseColorBackend> FakeTables::CreateCourseColorBackend()
{
    return std::make_unique<FakeCourseColorBackend>(*this);
}
std::unique_ptr<CCourseItemBackend> FakeTables::CreateCourseItemBackend()
{
    return std::make_unique<FakeCourseItemBackend>(*this);
}
std::unique_ptr<CCourseScheduleBackend> FakeTables::CreateCourseScheduleBackend()
{
    return std::make_unique<FakeCourseScheduleBackend>(*this);
}
std::unique_ptr<CCurrentWeekBackend> FakeTables::CreateCurrentWeekBackend()
{
    return std::make_unique<FakeCurrentWeekBackend>(*this);
}
std::unique_ptr<CInfoBackend> FakeTables::CreateInfoBackend()
{
    return std::make_unique<FakeInfoBackend>(*this);
}
std::unique_ptr<CInfoColorBackend> FakeTables::CreateInfoColorBackend()
{
    RefuseQuery();
}
std::unique_ptr<CInfoLinkBackend> FakeTables::CreateInfoLinkBackend()
{
    RefuseQuery();
}
std::unique_ptr<CKwotelClassBackend> FakeTables::CreateKwotelClassBackend()
{
    return std::make_unique<FakeKwotelClassBackend>(*this);
}
std::unique_ptr<CStudentBackend> FakeTables::CreateStudentBackend()
{
    return std::make_unique<FakeStudentBackend>(*this);
}
std::unique_ptr<CStudentCourseScheduleBackend> FakeTables::CreateStudentCourseScheduleBackend()
{
    return std::make_unique<FakeStudentCourseScheduleBackend>(*this);
}
std::unique_ptr<CUserStudentBackend> FakeTables::CreateUserStudentBackend()
{
    return std::make_unique<FakeUserStudentBackend>(*this);
}
std::unique_ptr<CWeekCountBackend> FakeTables::CreateWeekCountBackend()
{
    return std::make_unique<FakeWeekCountBackend>(*this);
}
std::unique_ptr<CSaveTransaction> FakeTables::BeginSave()
{
    return std::make_unique<FakeSaveTransaction>(*this);
}
