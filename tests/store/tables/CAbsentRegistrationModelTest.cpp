#include "model/agenda/CAbsentRegistrationModel.h"
#include "model/course/CCourse.h"
#include "model/people/CStudent.h"
#include "store/support/StoreAgenda.h"
#include "store/tables/CAbsentRegistrationLite.h"
#include "store/tables/CAbsentTypeLite.h"
#include "support/TestMain.h"

#include <QSignalSpy>

#include <sqlite3.h>

using namespace Zadeve;

namespace {

constexpr int Absent = 1;
constexpr int Present = 2;

} // namespace

// Students 21 and 22 were chosen for course 30.
class CAbsentRegistrationModelTest : public QObject
{
    Q_OBJECT
private Q_SLOTS:
    void init()
    {
        m_agenda = std::make_unique<StoreAgenda>("monday.sql");
        CAbsentTypeLite().LoadAll(m_agenda->data.absentTypes);
        m_agenda->Run("INSERT INTO StudentCourseSchedule (Course, Student, ValidFrom)"
                      " VALUES (30, 21, '2024-09-01'), (30, 22, '2024-09-01');");
    }
    void cleanup() { m_agenda.reset(); }

    void EverybodyIsPresentUntilItIsSaved()
    {
        const auto model = Make();
        QCOMPARE(GetTypes(*model), (QList<int>{Present, Present}));
        QCOMPARE(model->index(0).data().toString(), QString("Peeters Ann (4A)"));
        QVERIFY(!model->IsSubmitted());
        QCOMPARE(Stored(), QString());

        model->setTypeForAll(m_agenda->data.absentTypes.Find(Absent));
        QSignalSpy submitted(model.get(), &CAbsentRegistrationModel::IsSubmittedChanged);
        int commits = 0;
        const auto onCommit = [](void* count) {
            ++*static_cast<int*>(count);
            return SQLITE_OK;
        };
        sqlite3_commit_hook(m_agenda->database.GetHandle(), onCommit, &commits);
        QVERIFY(model->save());
        sqlite3_commit_hook(m_agenda->database.GetHandle(), nullptr, nullptr);
        QCOMPARE(submitted.size(), 1);
        QCOMPARE(Stored(), QString("09:00 21:1:0, 09:00 22:1:0"));
        QCOMPARE(commits, 1);
        QCOMPARE(m_agenda->host.uploads, 1);
    }

    void StoredOnesComeBackAndOthersHaveNoType()
    {
        CAbsentRegistrationRow row;
        row.globalID = CGuid::New();
        row.course = 30;
        row.scheduleID = 300;
        row.teacher = 70;
        row.student.SetID(22);
        row.type.SetID(Absent);
        row.registrationTime = FakeAgenda::At(9);
        row.changedMode = ChangedMode::Sent;
        QVERIFY(CAbsentRegistrationLite().WriteRow(row));
        const auto model = Make();
        QVERIFY(model->IsSubmitted());
        QCOMPARE(GetTypes(*model), (QList<int>{NoID, Absent}));

        // Without a type there is nothing to store.
        QVERIFY(model->SetTimes(FakeAgenda::At(10), FakeAgenda::At(11)));
        QCOMPARE(Stored(), QString("10:00 22:1:0"));
    }

    // An upload and a download can come while the teacher chooses.
    void ASaveKeepsWhatTheSchoolCorrectedMeanwhile()
    {
        QVERIFY(Make()->save());
        const auto model = Make();
        m_agenda->Run("UPDATE AbsentRegistration SET Type = 1, ChangedMode = 2 WHERE Student = 21;");
        GetRegistration(*model, 1).SetType(m_agenda->data.absentTypes.Find(Absent));
        QVERIFY(model->save());
        QCOMPARE(Stored(), QString("09:00 21:1:2, 09:00 22:1:0"));
    }

    void ARefusedSaveIsNotSubmitted()
    {
        const auto model = Make();
        m_agenda->Run("CREATE TRIGGER Refuse BEFORE INSERT ON AbsentRegistration WHEN NEW.Student = 22"
                      " BEGIN SELECT RAISE(FAIL, 'full'); END;");
        QVERIFY(!model->save());
        QVERIFY(!model->IsSubmitted());
        QCOMPARE(Stored(), QString());
        QCOMPARE(m_agenda->host.uploads, 0);
    }

    // The course lists its students by name, and student 22 left it a month after the lesson. The store's current date
    // can be later still, because the course view reads days far ahead.
    void ListsTheStudentsOfTheLessonsDay()
    {
        m_agenda->Run(
            "INSERT INTO CourseItem (ID, Course, Item, Options) VALUES (400, 30, 40, 1);"
            "INSERT INTO StudentCourse (StudentChoice, CourseItem, Student, Course, ValidFrom, ValidTo) VALUES"
            " (1, 400, 21, 30, '2024-09-01', '2025-01-05'), (2, 400, 22, 30, '2024-09-01', '2024-11-06');");
        m_agenda->data.currentDate = FakeAgenda::At(0, 0, 60);
        QCOMPARE(Make()->rowCount(), 2);
    }

    void OnlyTeachersRegister()
    {
        m_agenda->data.login.SetUser({UserType::Student, 21, NoID}, 1);
        QCOMPARE(Make()->rowCount(), 0);
    }

private:
    // Describes each stored row as "time student:type:ChangedMode".
    QString Stored()
    {
        return m_agenda->database
            .Read("SELECT group_concat(strftime('%H:%M ', RegistrationTime + 2415018.5001) || Student || ':' || Type"
                  " || ':' || ChangedMode, ', ') FROM (SELECT * FROM AbsentRegistration ORDER BY Student);")
            .toString();
    }
    std::unique_ptr<CAbsentRegistrationModel> Make()
    {
        CCourse* const course = m_agenda->data.GetCourse(30, FakeAgenda::At(0));
        return std::make_unique<CAbsentRegistrationModel>(course, nullptr, FakeAgenda::At(9), FakeAgenda::At(9, 50));
    }
    static QList<int> GetTypes(const CAbsentRegistrationModel& model)
    {
        QList<int> types;
        for (int row = 0; row < model.rowCount(); ++row)
            types.append(GetRegistration(model, row).GetRow().type.GetID());
        return types;
    }
    static CAbsentRegistration& GetRegistration(const CAbsentRegistrationModel& model, int row)
    {
        return *model.index(row).data(CAbsentRegistrationModel::ModelData).value<CAbsentRegistration*>();
    }

    std::unique_ptr<StoreAgenda> m_agenda;
};

ZN_TEST(CAbsentRegistrationModelTest)

#include "CAbsentRegistrationModelTest.moc"
