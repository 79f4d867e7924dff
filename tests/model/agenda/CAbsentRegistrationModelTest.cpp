#include "model/agenda/CAbsentRegistrationModel.h"
#include "model/course/CCourse.h"
#include "model/people/CStudent.h"
#include "model/support/FakeAgenda.h"
#include "support/TestMain.h"

#include <QSignalSpy>
#include <QTest>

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
        agenda = std::make_unique<FakeAgenda>();
        agenda->AddCourse(30);
        AddType(Absent, CAbsentType::State::Absent);
        AddType(Present, CAbsentType::State::Present);
        for (int id : {21, 22}) {
            CStudentRow student;
            student.id = id;
            student.name = "Peeters";
            student.firstName = "Ann";
            agenda->tables.students.append(student);
            CStudentCourseSchedule chosen;
            chosen.course.SetID(30);
            chosen.student.SetID(id);
            agenda->tables.studentCourseSchedules.append(chosen);
        }
    }
    void cleanup() { agenda.reset(); }

    void EverybodyIsPresentUntilItIsSaved()
    {
        const auto model = Make();
        QCOMPARE(GetTypes(*model), (QList<int>{Present, Present}));
        QCOMPARE(model->index(0).data().toString(), QString("Peeters Ann ()"));
        QVERIFY(!model->IsSubmitted());
        QVERIFY(agenda->tables.absentRegistrations.isEmpty());

        model->setTypeForAll(agenda->data.absentTypes.Find(Absent));
        QSignalSpy submitted(model.get(), &CAbsentRegistrationModel::IsSubmittedChanged);
        QVERIFY(model->save());
        QCOMPARE(submitted.size(), 1);
        QCOMPARE(agenda->tables.absentRegistrations.size(), 2);
        QCOMPARE(agenda->tables.absentRegistrations.first().type.GetID(), Absent);
        QCOMPARE(agenda->tables.commits, 1);
        QCOMPARE(agenda->host.uploads, 1);
    }

    void StoredOnesComeBackAndOthersHaveNoType()
    {
        CAbsentRegistrationRow row;
        row.globalID = CGuid::New();
        row.course = 30;
        row.student.SetID(22);
        row.type.SetID(Absent);
        row.registrationTime = FakeAgenda::At(9);
        agenda->tables.absentRegistrations.append(row);
        const auto model = Make();
        QVERIFY(model->IsSubmitted());
        QCOMPARE(GetTypes(*model), (QList<int>{NoID, Absent}));

        // Without a type there is nothing to store.
        QVERIFY(model->SetTimes(FakeAgenda::At(10), FakeAgenda::At(11)));
        QCOMPARE(agenda->tables.absentRegistrations.size(), 1);
        QCOMPARE(agenda->tables.absentRegistrations.first().registrationTime, FakeAgenda::At(10));
        QCOMPARE(agenda->tables.absentRegistrations.first().changedMode, ChangedMode::Changed);
    }

    void ARefusedSaveIsNotSubmitted()
    {
        const auto model = Make();
        agenda->tables.isRefusing = true;
        QVERIFY(!model->save());
        QVERIFY(!model->IsSubmitted());
        QCOMPARE(agenda->host.uploads, 0);
    }

    // The course lists its students by name, and student 22 left it a month after the lesson. The store's current date
    // can be later still, because the course view reads days far ahead.
    void ListsTheStudentsOfTheLessonsDay()
    {
        CCourseItem item;
        item.id = 40;
        item.course.SetID(30);
        item.options = CCourseItem::HasOwnStudents;
        agenda->tables.courseItems.append(item);
        for (int id : {21, 22}) {
            CStudentCourse listed;
            listed.courseItem = 40;
            listed.student.SetID(id);
            listed.SetValidTo(FakeAgenda::At(0, 0, id == 22 ? 30 : 90));
            agenda->tables.studentCourses.append(listed);
        }
        agenda->data.currentDate = FakeAgenda::At(0, 0, 60);
        QCOMPARE(Make()->rowCount(), 2);
    }

    void OnlyTeachersRegister()
    {
        agenda->data.login.SetUser({UserType::Student, 21, NoID}, 1);
        QCOMPARE(Make()->rowCount(), 0);
    }

private:
    void AddType(int id, CAbsentType::State state)
    {
        auto type = std::make_unique<CAbsentType>();
        type->id = id;
        type->state = static_cast<int>(state);
        agenda->data.absentTypes.Add(std::move(type));
    }
    std::unique_ptr<CAbsentRegistrationModel> Make()
    {
        CCourse* const course = agenda->data.GetCourse(30, FakeAgenda::At(0));
        return std::make_unique<CAbsentRegistrationModel>(course, nullptr, FakeAgenda::At(9), FakeAgenda::At(9, 50));
    }
    static QList<int> GetTypes(const CAbsentRegistrationModel& model)
    {
        QList<int> types;
        for (int row = 0; row < model.rowCount(); ++row)
            types.append(model.index(row)
                             .data(CAbsentRegistrationModel::ModelData)
                             .value<CAbsentRegistration*>()
                             ->GetRow()
                             .type.GetID());
        return types;
    }

    std::unique_ptr<FakeAgenda> agenda;
};

ZN_TEST(CAbsentRegistrationModelTest)

#include "CAbsentRegistrationModelTest.moc"
