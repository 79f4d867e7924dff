#include "ScreenWindow.h"
#include "support/TestMain.h"

#include <QQuickItem>
#include <QtTest>

namespace {

constexpr int ok = 0x400;
constexpr int yes = 0x4000;
constexpr int no = 0x10000;
constexpr int cancel = 0x400000;

} // namespace

class DialogStackTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void closesTheInnermostFirst()
    {
        ScreenWindow screen;
        screen.Run("customDialog.show({source: 'BaseConfigurationDialog.qml', configuration: appData.dayConfiguration})");
        screen.Run("customDialog.show({source: 'MessageBox.qml', text: 'one', buttons: 0x400})");
        screen.Run("customDialog.show({source: 'MessageBox.qml', text: 'two', buttons: 0x400})");
        QVERIFY(screen.Run("customDialog.hasNestedDialog()").toBool());

        screen.Run("customDialog.close()");
        QVERIFY(screen.Run("customDialog.hasNestedDialog()").toBool());
        screen.Run("customDialog.close()");
        QVERIFY(!screen.Run("customDialog.hasNestedDialog()").toBool());
        QVERIFY(screen.Run("customDialog.shows('BaseConfigurationDialog.qml')").toBool());
        screen.Run("customDialog.close()");
        QVERIFY(!screen.Run("customDialog.inUse").toBool());
    }

    // What native code gets back, by the key that the user presses.
    void answers_data()
    {
        QTest::addColumn<int>("buttons");
        QTest::addColumn<QList<int>>("keys");
        QTest::addColumn<int>("answer");
        QTest::newRow("first button") << (yes | no) << QList<int>{Qt::Key_Return} << yes;
        QTest::newRow("second button") << (yes | no) << QList<int>{Qt::Key_Tab, Qt::Key_Space} << no;
        QTest::newRow("tab stays inside") << (yes | no) << QList<int>{Qt::Key_Tab, Qt::Key_Tab, Qt::Key_Space} << yes;
        QTest::newRow("ok") << ok << QList<int>{Qt::Key_Return} << ok;
        QTest::newRow("escape") << (yes | no) << QList<int>{Qt::Key_Escape} << cancel;
    }
    void answers()
    {
        QFETCH(int, buttons);
        QFETCH(QList<int>, keys);
        QFETCH(int, answer);
        ScreenWindow screen;
        // A question has to be answered while a working message is up.
        screen.Run("showWorkingMessage('busy', 0, null)");
        QTimer::singleShot(0, this, [&] {
            // What goes on in the background leaves the keyboard to the question.
            screen.Run("closeWorkingMessage(); showWorkingMessage('still busy', 0, null)");
            for (int key : keys)
                QTest::keyClick(screen.Window(), static_cast<Qt::Key>(key));
        });
        QVariant result;
        QMetaObject::invokeMethod(screen.Window(), "execMessage", Q_RETURN_ARG(QVariant, result), Q_ARG(QVariant, "title"),
                                  Q_ARG(QVariant, "text"), Q_ARG(QVariant, buttons));
        QCOMPARE(result.toInt(), answer);
        QVERIFY(screen.Run("workingMessage.inUse").toBool());
    }

    void signsIn()
    {
        ScreenWindow screen;
        screen.hub.testLogin.username.clear();
        QTimer::singleShot(0, this, [&] {
            for (char letter : {'a', 'n'})
                QTest::keyClick(screen.Window(), letter);
            QTest::keyClick(screen.Window(), Qt::Key_Tab);
            QTest::keyClick(screen.Window(), 'p');
            QTest::keyClick(screen.Window(), Qt::Key_Return);
        });
        QVariant accepted;
        QMetaObject::invokeMethod(screen.Window(), "askLogin", Q_RETURN_ARG(QVariant, accepted),
                                  Q_ARG(QVariant, QVariant::fromValue(&screen.hub.testLogin)));
        QVERIFY(accepted.toBool());
        QCOMPARE(screen.hub.testLogin.username, QString("an"));
        QCOMPARE(screen.hub.testLogin.password, QString("p"));
    }

    void pressesTheDefaultButtonAfterTheTimeOut()
    {
        ScreenWindow screen;
        QElapsedTimer clock;
        clock.start();
        screen.Run("undoScaleFactor.previous = 1; globalProperty.scaleFactor = 2;"
                   "customDialog.show({source: 'MessageBox.qml', buttons: CMessageBox.Yes | CMessageBox.No,"
                   "                   defaultButton: CMessageBox.No, timeout: 2, listener: undoScaleFactor})");
        QCOMPARE(screen.hub.properties.scale, 2.0);
        QTRY_COMPARE_WITH_TIMEOUT(screen.hub.properties.scale, 1.0, 30000);
        QVERIFY(clock.elapsed() >= 1900);
        QVERIFY(!screen.Run("customDialog.inUse").toBool());
    }

    void unreadyDataCloseWhatShowsThem()
    {
        ScreenWindow screen;
        screen.Run("customDialog.show({source: 'MessageBox.qml', buttons: 0x400})");
        screen.hub.SetReady(false);
        QVERIFY2(screen.Run("customDialog.inUse").toBool(), "a message alone stays");
        screen.Run("customDialog.close()");
        screen.Run("customDialog.show({source: 'CourseDialog.qml', courses: []})");
        screen.hub.SetReady(false);
        QVERIFY(!screen.Run("customDialog.inUse").toBool());
    }
};

ZN_TEST(DialogStackTest)
#include "DialogStackTest.moc"
