#include "model/course/CCourse.h"
#include "model/course/CCourseClass.h"
#include "model/info/CInfoStudentTargetModelClass.h"
#include "model/info/CInfoStudentTargetModelClasses.h"
#include "model/info/CInfoStudentTargetModelCourseClass.h"
#include "model/info/CInfoStudentTargetModelLeerjaars.h"
#include "model/people/CClass.h"
#include "model/people/CStudent.h"
#include "model/support/FakeAgenda.h"
#include "support/TestMain.h"

#include <QSet>
#include <QSignalSpy>
#include <QTest>

using namespace Zadeve;

class CInfoStudentTargetModelTest : public QObject
{
    Q_OBJECT
private Q_SLOTS:
    void init()
    {
        agenda = std::make_unique<FakeAgenda>();
        agenda->AddCategory(1);
        info = agenda->MakeInfo(FakeAgenda::MakeInfoRow(1, FakeAgenda::At(9)));
        AddClass(1, "1A", 1);
        AddClass(2, "2A", 2);
        AddClass(3, "1B", 1);
        AddStudent(11, 1);
        AddStudent(12, 1);
        AddStudent(31, 3);
    }
    void cleanup()
    {
        info.reset();
        agenda.reset();
    }

    // The store doesn't sort the classes, so a grade level gets a row for each run of its classes.
    void ListsLevelsAndTheirClasses()
    {
        CInfoStudentTargetModel model(info.get());
        const CInfoStudentTargetModelLeerjaars& levels = *model.GetLeerjaars();
        QCOMPARE(levels.rowCount(), 3);
        QCOMPARE(levels.index(2).data().toString(), QString("1"));
        const auto* classes =
            levels.index(0).data(CInfoStudentTargetModelLeerjaars::Classes).value<CInfoStudentTargetModelClasses*>();
        QCOMPARE(classes->rowCount(), 2);
        QCOMPARE(classes->index(1).data().toString(), QString("1B"));
    }

    void AllStudentsBecomeTheClass()
    {
        const auto students = MakeClassModel();
        QSignalSpy checked(students.get(), &CInfoStudentGroupModel::CheckedChanged);
        Check(*students, 0, true);
        QCOMPARE(students->GetCheckState(), Qt::PartiallyChecked);
        Check(*students, 1, true);
        QCOMPARE(students->GetCheckState(), Qt::Checked);
        QVERIFY(info->HasTarget(UserType::KwotelClass, 1));
        QVERIFY(!info->HasTarget(UserType::Student, 11));

        Check(*students, 0, false);
        QCOMPARE(students->GetCheckState(), Qt::PartiallyChecked);
        QVERIFY(!info->HasTarget(UserType::KwotelClass, 1));
        QVERIFY(info->HasTarget(UserType::Student, 12));
        QVERIFY(!info->HasTarget(UserType::Student, 11));
        QCOMPARE(checked.size(), 3);

        // Unchecking a class that is only partly checked leaves its targets alone.
        students->SetCheckState(Qt::Unchecked);
        QVERIFY(info->HasTarget(UserType::Student, 12));
    }

    void AStudentWhoWasAlsoTickedSinglyCanBeUnticked()
    {
        info->AddTarget(UserType::KwotelClass, 1);
        info->AddTarget(UserType::Student, 11);
        Check(*MakeClassModel(), 0, false);
        QVERIFY(!info->HasTarget(UserType::Student, 11));
        QVERIFY(info->HasTarget(UserType::Student, 12));
    }

    void CourseClassKeepsSingleStudents()
    {
        CInfoStudentTargetModel model(info.get());
        CCourseClass* const courseClass = MakeCourseClass();
        const std::unique_ptr<CInfoStudentTargetModelCourseClass> students(
            model.getStudentsForCourseClass(courseClass));
        QCOMPARE(students->rowCount(), 2);
        QCOMPARE(students->GetCheckState(), Qt::Unchecked);
        students->SetCheckState(Qt::Checked);
        QVERIFY(info->HasTarget(UserType::Student, 11) && info->HasTarget(UserType::Student, 12));
        Check(*students, 1, false);
        QCOMPARE(students->GetCheckState(), Qt::PartiallyChecked);

        // Only the first group that lists a targeted student starts expanded.
        const std::unique_ptr<CInfoStudentTargetModelCourseClass> first(model.getStudentsForCourseClass(courseClass));
        const std::unique_ptr<CInfoStudentTargetModelCourseClass> second(model.getStudentsForCourseClass(courseClass));
        QVERIFY(first->IsPreferExpanded());
        QVERIFY(!second->IsPreferExpanded());
    }

    // A class of the school and one of a course have the same students.
    void GroupsFollowEachOther()
    {
        CInfoStudentTargetModel model(info.get());
        const std::unique_ptr<CInfoStudentTargetModelCourseClass> ofCourse(
            model.getStudentsForCourseClass(MakeCourseClass()));
        const auto ofSchool = MakeClassModel();
        ofSchool->SetCheckState(Qt::Checked);
        QCOMPARE(ofCourse->GetCheckState(), Qt::Checked);
        Check(*ofCourse, 0, false);
        QCOMPARE(ofSchool->GetCheckState(), Qt::PartiallyChecked);
        QVERIFY(!info->HasTarget(UserType::KwotelClass, 1) && info->HasTarget(UserType::Student, 12));
        ofCourse->SetCheckState(Qt::Checked);
        QCOMPARE(ofSchool->GetCheckState(), Qt::Checked);
        ofSchool->SetCheckState(Qt::Unchecked);
        QCOMPARE(ofCourse->GetCheckState(), Qt::Unchecked);
        QVERIFY(info->GetRow().target.IsNull());
    }

private:
    void AddClass(int id, const char* abbreviation, int leerjaar)
    {
        CKwotelClassRow row;
        row.id = id;
        row.abbreviation = abbreviation;
        row.leerjaar = leerjaar;
        row.schoolyear = 2024;
        agenda->tables.kwotelClasses.append(row);
    }
    void AddStudent(int id, int kwotelClass)
    {
        CStudentRow student;
        student.id = id;
        agenda->tables.students.append(student);
        CStudentClassItem member;
        member.student = id;
        member.kwotelClass.SetID(kwotelClass);
        agenda->tables.studentClasses.append(member);
    }
    std::unique_ptr<CInfoStudentTargetModelClass> MakeClassModel()
    {
        return std::make_unique<CInfoStudentTargetModelClass>(agenda->data.GetKwotelClass(1), info.get(),
            std::make_shared<QSet<int>>(), nullptr);
    }
    CCourseClass* MakeCourseClass()
    {
        CClassRow row;
        row.id = 40;
        row.abbreviation = "1A";
        FakeAgenda::Add<CClass>(agenda->data.GetClasses(), row);
        auto course = std::make_unique<CCourse>();
        course->id = 30;
        auto courseClass = std::make_unique<CCourseClass>();
        courseClass->item = 40;
        courseClass->course.SetID(30);
        CCourseClass* const made = courseClass.get();
        course->AddCourseClass(std::move(courseClass));
        agenda->data.AddCourse(std::move(course), FakeAgenda::At(0));
        return made;
    }
    static void Check(CInfoStudentGroupModel& students, int row, bool isChecked)
    {
        students.setData(students.index(row), isChecked, CInfoStudentGroupModel::CheckState);
    }

    std::unique_ptr<FakeAgenda> agenda;
    std::unique_ptr<CInfo> info;
};

ZN_TEST(CInfoStudentTargetModelTest)

#include "CInfoStudentTargetModelTest.moc"
