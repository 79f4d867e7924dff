#include "model/course/CStudentCourseScheduleModel.h"
#include "model/course/CCourse.h"
#include "model/course/CCourseHour.h"
#include "model/course/CStudentCourseScheduleModelCourseClass.h"
#include "model/people/CClass.h"
#include "model/support/FakeAgenda.h"
#include "support/TestMain.h"

#include <QDateTime>
#include <QRegularExpression>
#include <QSignalSpy>
#include <QTest>

using namespace Zadeve;
using ApplyMode = CStudentCourseScheduleModel::ApplyMode;

namespace {

constexpr int courseID = 100;
constexpr int hourID = 1000;
const QDate lesson(2024, 10, 7);

// A lesson of class 4A, students 1 and 2, and of a class without students.
class Lesson : public FakeAgenda
{
public:
    Lesson()
    {
        for (int id : {40, 41}) {
            CClassRow schoolClass;
            schoolClass.id = id;
            schoolClass.abbreviation = id == 40 ? QStringLiteral("4A") : QStringLiteral("4B");
            Add(data.GetClasses(), schoolClass);
            CCourseItem item;
            item.id = id;
            item.course.SetID(courseID);
            item.item = id;
            tables.courseItems.append(item);
        }
        CKwotelClassRow kwotelClass;
        kwotelClass.id = 4;
        kwotelClass.abbreviation = QStringLiteral("4A");
        tables.kwotelClasses.append(kwotelClass);
        CCourseTable course;
        course.id = courseID;
        tables.courses.append(course);
        for (int id : {1, 2})
            AddStudent(id);
        CCourseScheduleItem hour;
        hour.id = hourID;
        hour.course.SetID(courseID);
        tables.courseSchedules.append(hour);
    }

    void AddStudent(int id)
    {
        CStudentRow student;
        student.id = id;
        tables.students.append(student);
        CStudentClassItem member;
        member.student = id;
        member.kwotelClass.SetID(4);
        tables.studentClasses.append(member);
    }

    // Adds a row from a text like "1@1000 7.10-13.10": student, hour, first day and last day. An id of 0 means none.
    void AddRow(const QString& text)
    {
        const QStringList parts = text.split(QRegularExpression("[@ -]"));
        CStudentCourseSchedule row;
        row.course.SetID(courseID);
        if (parts.at(0).toInt())
            row.student.SetID(parts.at(0).toInt());
        if (parts.at(1).toInt())
            row.courseHour.SetID(parts.at(1).toInt());
        row.SetValidFrom(ReadDay(parts.at(2)));
        row.SetValidTo(ReadDay(parts.at(3)));
        row.changedMode = ChangedMode::Sent;
        tables.studentCourseSchedules.append(row);
    }

    // Describes the rows that aren't empty, in the form that AddRow takes.
    QString GetRows() const
    {
        QStringList rows;
        for (const CStudentCourseSchedule& row : tables.studentCourseSchedules) {
            if (row.IsEmpty())
                continue;
            rows.append(
                QStringLiteral("%1@%2 %3-%4")
                    .arg(row.student.IsNone() ? 0 : row.student.GetID())
                    .arg(row.courseHour.IsNone() ? 0 : row.courseHour.GetID())
                    .arg(row.GetValidFrom().GetDate().toString("d.M"), row.GetValidTo().GetDate().toString("d.M")));
        }
        rows.sort();
        return rows.join(", ");
    }

private:
    static COleDateTime ReadDay(const QString& text)
    {
        const QStringList parts = text.split('.');
        return text.isEmpty() ? COleDateTime() : COleDateTime(QDate(2024, parts.at(1).toInt(), parts.at(0).toInt()));
    }
};

CStudentCourseScheduleModelCourseClass* ClassModel(const CStudentCourseScheduleModel& model)
{
    return model.data(model.index(0), CStudentCourseScheduleModel::ModelData)
        .value<CStudentCourseScheduleModelCourseClass*>();
}

} // namespace

class CStudentCourseScheduleModelTest : public QObject
{
    Q_OBJECT
private Q_SLOTS:
    void SavesTheChoice_data()
    {
        QTest::addColumn<QString>("before");
        QTest::addColumn<ApplyMode>("openedAs");
        QTest::addColumn<ApplyMode>("mode");
        QTest::addColumn<QString>("checked");
        QTest::addColumn<QString>("after");
        const ApplyMode course = ApplyMode::Course;
        const ApplyMode hour = ApplyMode::Hour;
        const ApplyMode once = ApplyMode::Once;
        QTest::newRow("as it was") << "" << course << course << "12"
                                   << "";
        QTest::newRow("one for the course") << "" << course << course << "1"
                                            << "1@0 7.10-";
        QTest::newRow("one for the hour") << "" << course << hour << "1"
                                          << "1@1000 7.10-";
        QTest::newRow("one for this week") << "" << course << once << "1"
                                           << "1@1000 7.10-13.10";
        QTest::newRow("nobody") << "" << course << hour << ""
                                << "0@1000 7.10-";
        QTest::newRow("somebody again") << "0@1000 30.9-" << hour << hour << "1"
                                        << "0@1000 30.9-6.10, 1@1000 7.10-";
        QTest::newRow("out for this week") << "1@1000 30.9-, 2@1000 30.9-" << hour << once << "1"
                                           << "1@1000 30.9-, 2@1000 14.10-, 2@1000 30.9-6.10";
        QTest::newRow("out for good") << "1@1000 30.9-, 2@1000 30.9-" << hour << hour << "1"
                                      << "1@1000 30.9-, 2@1000 30.9-6.10";
        QTest::newRow("longer than this week") << "1@1000 7.10-13.10" << once << hour << "1"
                                               << "1@1000 7.10-";
        QTest::newRow("everybody again") << "1@0 30.9-, 1@1000 30.9-, 1@1001 30.9-" << hour << course << "12"
                                         << "1@0 30.9-6.10, 1@1000 30.9-6.10, 1@1001 30.9-";
        QTest::newRow("later plans go") << "1@1000 14.10-" << course << hour << "2"
                                        << "2@1000 7.10-";
    }
    void SavesTheChoice()
    {
        QFETCH(QString, before);
        QFETCH(ApplyMode, mode);
        QFETCH(QString, checked);
        Lesson agenda;
        for (const QString& row : before.split(", ", Qt::SkipEmptyParts))
            agenda.AddRow(row);
        CStudentCourseScheduleModel model(agenda.data.GetCourseHour(hourID), lesson);
        CStudentCourseScheduleModel other(agenda.data.GetCourseHour(hourID), lesson);
        QTEST(model.GetApplyMode(), "openedAs");

        model.SetApplyMode(mode);
        CStudentCourseScheduleModelCourseClass* const students = ClassModel(model);
        for (int row = 0; row < 2; ++row)
            students->setData(students->index(row), checked.contains(QString::number(row + 1)),
                CStudentCourseScheduleModelCourseClass::CheckState);
        QSignalSpy changed(&other, &CStudentCourseScheduleModel::Changed);
        QVERIFY(model.save());
        QTEST(agenda.GetRows(), "after");
        QCOMPARE(changed.count(), 1);
        QCOMPARE(other.IsCourseCancelled(), checked.isEmpty());
        QCOMPARE(other.data(other.index(0), CStudentCourseScheduleModel::CheckState).toInt(),
            static_cast<int>(students->GetCheckState()));
        for (const CStudentCourseSchedule& row : qAsConst(agenda.tables.studentCourseSchedules))
            QVERIFY(
                row.changedMode == ChangedMode::Changed || before.contains(QString::number(row.student.GetID()) + '@'));
    }

    void EndsTheChoicesOfAllHours()
    {
        Lesson agenda;
        agenda.AddRow("1@1001 30.9-");
        CStudentCourseScheduleModel model(agenda.data.GetCourseHour(hourID), lesson);
        model.SetOverwriteCourseSchedules(true);
        QVERIFY(model.save());
        QCOMPARE(agenda.GetRows(), QStringLiteral("1@1001 30.9-6.10"));
        QVERIFY(!model.IsOverwriteCourseSchedules());
    }

    void ChecksWholeClasses()
    {
        Lesson agenda;
        CStudentCourseScheduleModel model(agenda.data.GetCourseHour(hourID), lesson);
        QCOMPARE(model.rowCount(), 2);
        QSignalSpy told(&model, &CStudentCourseScheduleModel::dataChanged);
        QVERIFY(model.setData(model.index(0), Qt::Unchecked, CStudentCourseScheduleModel::CheckState));
        QVERIFY(model.IsCourseCancelled());
        model.checkAllStudents();
        QVERIFY(!model.IsCourseCancelled());
        ClassModel(model)->setData(ClassModel(model)->index(1), false,
            CStudentCourseScheduleModelCourseClass::CheckState);
        QCOMPARE(ClassModel(model)->GetCheckState(), Qt::PartiallyChecked);
        QVERIFY(told.count() >= 3);
        model.checkNoStudents();
        QVERIFY(model.IsCourseCancelled());
    }

    void ReportsARefusedSave()
    {
        Lesson agenda;
        CStudentCourseScheduleModel model(agenda.data.GetCourseHour(hourID), lesson);
        model.checkNoStudents();
        agenda.tables.isRefusing = true;
        QVERIFY(!model.save());
        // What was checked stays for another try.
        QVERIFY(model.IsCourseCancelled());
    }

    // The course view reads days far ahead, and the store's current date moves with them.
    void ListsTheStudentsOfTheLessonsDay()
    {
        Lesson agenda;
        agenda.tables.studentClasses.last().SetValidTo(FakeAgenda::At(0, 0, 30));
        agenda.data.currentDate = FakeAgenda::At(0, 0, 60);
        CStudentCourseScheduleModel model(agenda.data.GetCourseHour(hourID), lesson);
        QCOMPARE(ClassModel(model)->rowCount(), 2);
    }

    void WritesNothingWithoutStudents()
    {
        Lesson agenda;
        agenda.tables.studentClasses.clear();
        agenda.AddRow("0@1000 30.9-");
        CStudentCourseScheduleModel model(agenda.data.GetCourseHour(hourID), lesson);
        QVERIFY(!model.IsCourseCancelled());
        QVERIFY(model.save());
        QCOMPARE(agenda.GetRows(), QStringLiteral("0@1000 30.9-"));
        QCOMPARE(agenda.tables.commits, 0);
    }
};

ZN_TEST(CStudentCourseScheduleModelTest)

#include "CStudentCourseScheduleModelTest.moc"
