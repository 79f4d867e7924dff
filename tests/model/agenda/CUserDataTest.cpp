#include "model/course/CCourseColor.h"
#include "model/people/CStudent.h"
#include "model/support/FakeAgenda.h"
#include "support/TestMain.h"

#include <QTest>

using namespace Zadeve;

class CUserDataTest : public QObject
{
    Q_OBJECT
private Q_SLOTS:
    void init() { agenda = std::make_unique<FakeAgenda>(); }
    void cleanup() { agenda.reset(); }

    void KnowsWhichDatesWereDownloaded()
    {
        // An empty range means that nothing was ever downloaded.
        agenda->host.readRange = CValidItemDate::MakeEmpty();
        QVERIFY(!GetUserData().HasDataFor(FakeAgenda::At(9)));
        agenda->host.readRange = {FakeAgenda::At(0), FakeAgenda::At(0, 0, 7)};
        QVERIFY(GetUserData().HasDataFor(FakeAgenda::At(9)));
        agenda->host.readRange = CValidItemDate::MakeEmpty();
        QVERIFY(GetUserData().HasDataFor(FakeAgenda::At(9, 0, 7)));
        GetUserData().Clear(true);
        QVERIFY(GetUserData().HasDataFor(FakeAgenda::At(9)));
        GetUserData().Clear(false);
        QVERIFY(!GetUserData().HasDataFor(FakeAgenda::At(9)));
    }

    void KeepsColoursAndStudentsOfTheUser()
    {
        CCourseColorRow color;
        color.course = 30;
        color.user = {UserType::Teacher, FakeAgenda::TeacherID, NoID};
        color.color = Qt::red;
        agenda->tables.courseColors.append(color);
        CCourse course;
        course.id = 30;
        CCourseColor* const held = GetUserData().GetCourseColor(course);
        QCOMPARE(held->GetColor(), QColor(Qt::red));
        QCOMPARE(GetUserData().GetCourseColor(course), held);

        agenda->data.login.SetUser({UserType::User, 5, NoID}, 1);
        CStudentRow student;
        student.id = 21;
        agenda->tables.students.append(student);
        CUserStudent followed;
        followed.user = 5;
        followed.student = 21;
        agenda->tables.userStudents.append(followed);
        QCOMPARE(GetUserData().GetLinkedStudents().size(), 1);
    }

private:
    CUserData& GetUserData() { return agenda->data.userData; }

    std::unique_ptr<FakeAgenda> agenda;
};

ZN_TEST(CUserDataTest)

#include "CUserDataTest.moc"
