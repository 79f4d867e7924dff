#include "model/people/CShowedUser.h"
#include "model/support/FakeAgenda.h"
#include "support/TestMain.h"

#include <QTest>

using namespace Zadeve;

class CShowedUserTest : public QObject
{
    Q_OBJECT
private Q_SLOTS:
    void ShowsOnlyWhomTheLoginMaySee_data()
    {
        QTest::addColumn<int>("login");
        QTest::addColumn<bool>("student");
        QTest::addColumn<bool>("self");
        QTest::addColumn<bool>("course");
        QTest::newRow("teacher") << UserType::Teacher << true << true << true;
        QTest::newRow("older teacher") << UserType::OldTeacher << true << true << true;
        QTest::newRow("user") << UserType::User << true << true << false;
        QTest::newRow("student") << UserType::Student << false << true << false;
        QTest::newRow("nobody") << NoID << false << false << false;
    }
    void ShowsOnlyWhomTheLoginMaySee()
    {
        QFETCH(int, login);
        CLogin user;
        user.SetUser({login, 5, NoID}, 1);
        // Returns false when the switch was refused and the signed-in user's own agenda is still shown.
        const auto show = [&](auto act) {
            CShowedUser shown(&user);
            return act(shown) || !shown.IsShowOwn();
        };
        QTEST(show([](CShowedUser& shown) { return shown.ShowStudent(21); }), "student");
        QTEST(show([](CShowedUser& shown) { return shown.ShowStudent(5); }), "self");
        QTEST(show([](CShowedUser& shown) { return shown.ShowCourse(30); }), "course");
        QTEST(show([](CShowedUser& shown) { return shown.ShowTeacher(8, NoID); }), "course");
    }

    void FollowsTheLogin()
    {
        CLogin login;
        login.SetUser({UserType::Teacher, 5, NoID}, 1);
        CShowedUser shown(&login);
        shown.ShowStudent(21);
        QVERIFY(!shown.IsShowOwn());
        login.Logout();
        QVERIFY(shown.IsNull() && shown.IsShowOwn());
    }
};

ZN_TEST(CShowedUserTest)

#include "CShowedUserTest.moc"
