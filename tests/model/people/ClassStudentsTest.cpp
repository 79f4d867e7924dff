#include "model/people/CClass.h"
#include "model/people/CKwotelClass.h"
#include "model/people/CStudent.h"
#include "model/support/FakeAgenda.h"
#include "support/TestMain.h"

#include <QDateTime>
#include <QTest>

Q_DECLARE_METATYPE(QQmlListProperty<Zadeve::CStudent>)

using namespace Zadeve;

// A class of the timetable and its class in the grade book have the same students.
class ClassStudentsTest : public QObject
{
    Q_OBJECT
private Q_SLOTS:
    void AreThoseOfTheDate()
    {
        FakeAgenda agenda;
        CClassRow row;
        row.id = 40;
        row.abbreviation = "4A$1";
        CClass* const schoolClass = FakeAgenda::Add<CClass>(agenda.data.GetClasses(), row);
        QCOMPARE(schoolClass->GetShownAbbreviation(), QString("4A 1"));
        CKwotelClassRow kwotelRow;
        kwotelRow.id = 4;
        kwotelRow.abbreviation = "4A";
        agenda.tables.kwotelClasses.append(kwotelRow);
        CKwotelClass* const kwotelClass = agenda.data.GetKwotelClass(4);

        const QDate monday(2024, 10, 7);
        // An empty list isn't cached, so the next call reads again.
        QVERIFY(schoolClass->UpdateStudentsForDate(monday).isEmpty());
        AddMember(agenda, 21, {FakeAgenda::At(0), {}});
        AddMember(agenda, 22, {FakeAgenda::At(0, 0, 1), {}});
        QCOMPARE(schoolClass->UpdateStudentsForDate(monday).size(), 1);
        QCOMPARE(schoolClass->UpdateStudentsForDate(monday.addDays(1)).size(), 2);
        QCOMPARE(kwotelClass->GetStudents(monday).size(), 1);
        CStudent* const student = kwotelClass->GetStudents(monday.addDays(1)).first();
        QCOMPARE(student, agenda.data.GetStudent(21));
        QCOMPARE(student->schoolClass.Get(), schoolClass);

        qRegisterMetaType<QQmlListProperty<CStudent>>();
        auto shown = schoolClass->property("students").value<QQmlListProperty<CStudent>>();
        QVERIFY(shown.count && shown.at);
        QCOMPARE(shown.count(&shown), 1);
        QCOMPARE(shown.at(&shown, 0), student);
        QVERIFY(!shown.append && !shown.clear);
    }

private:
    static void AddMember(FakeAgenda& agenda, int id, const CValidItemDate& validity)
    {
        CStudentRow student;
        student.id = id;
        agenda.tables.students.append(student);
        CStudentClassItem member;
        member.student = id;
        member.kwotelClass.SetID(4);
        static_cast<CValidItemDate&>(member) = validity;
        agenda.tables.studentClasses.append(member);
    }
};

ZN_TEST(ClassStudentsTest)

#include "ClassStudentsTest.moc"
