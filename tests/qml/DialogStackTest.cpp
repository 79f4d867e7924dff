#include "app/settings/CProperty.h"
#include "app/ui/CMainWindow.h"
#include "planner/RunningPlanner.h"
#include "support/TestMain.h"

#include <QtTest>

using namespace MessageButton;

class DialogStackTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void initTestCase() { QVERIFY(screen.Start()); }
    void cleanup() { screen.FailAtWarnings(); }

    void closesTheInnermostFirst()
    {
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
        QTest::newRow("first button") << (Yes | No) << QList<int>{Qt::Key_Return} << Yes;
        QTest::newRow("second button") << (Yes | No) << QList<int>{Qt::Key_Tab, Qt::Key_Space} << No;
        QTest::newRow("tab stays inside") << (Yes | No) << QList<int>{Qt::Key_Tab, Qt::Key_Tab, Qt::Key_Space} << Yes;
        QTest::newRow("ok") << Ok << QList<int>{Qt::Key_Return} << Ok;
        QTest::newRow("escape") << (Yes | No) << QList<int>{Qt::Key_Escape} << Cancel;
    }
    void answers()
    {
        QFETCH(int, buttons);
        QFETCH(QList<int>, keys);
        QFETCH(int, answer);
        // A question has to be answered while a working message is up.
        screen.Run("showWorkingMessage('busy', 0, null)");
        QTimer::singleShot(0, this, [&] {
            // What goes on in the background leaves the keyboard to the question.
            screen.Run("closeWorkingMessage(); showWorkingMessage('still busy', 0, null)");
            for (int key : keys)
                QTest::keyClick(screen.Window(), static_cast<Qt::Key>(key));
        });
        QCOMPARE(screen.MainWindow().ExecMessage("title", "text", buttons), answer);
        QVERIFY(screen.Run("workingMessage.inUse").toBool());
        screen.MainWindow().CloseWorkingMessage();
    }

    void aQuestionTakesClicksAboveTheWorkingMessage()
    {
        screen.MainWindow().ShowWorkingMessage("busy", false, nullptr);
        QTimer::singleShot(0, this, [&] { screen.Click("Nee"); });
        QCOMPARE(screen.MainWindow().ExecMessage("title", "text", Yes | No), No);
        QTimer::singleShot(0, this, [&] { QTest::mouseClick(screen.Window(), Qt::LeftButton, {}, {5, 5}); });
        QCOMPARE(screen.MainWindow().ExecMessage("title", "text", Yes | No), Cancel);
        screen.MainWindow().CloseWorkingMessage();
    }

    void pressesTheDefaultButtonAfterTheTimeOut()
    {
        QElapsedTimer clock;
        clock.start();
        screen.Run("undoScaleFactor.previous = 1; globalProperty.scaleFactor = 2;"
                   "customDialog.show({source: 'MessageBox.qml', buttons: CMessageBox.Yes | CMessageBox.No,"
                   "                   defaultButton: CMessageBox.No, timeout: 2, listener: undoScaleFactor})");
        QCOMPARE(screen.Hub().GetProperties().GetScaleFactor(), 2.0);
        QTRY_COMPARE_WITH_TIMEOUT(screen.Hub().GetProperties().GetScaleFactor(), 1.0, 30000);
        QVERIFY(clock.elapsed() >= 1900);
        QVERIFY(!screen.Run("customDialog.inUse").toBool());
    }

    void unreadyDataCloseWhatShowsThem()
    {
        screen.Run("customDialog.show({source: 'MessageBox.qml', buttons: 0x400})");
        screen.Hub().SetUserDataReady(false);
        screen.Hub().SetUserDataReady(true);
        QVERIFY2(screen.Run("customDialog.inUse").toBool(), "a message alone stays");
        screen.Run("customDialog.close()");
        screen.Run("customDialog.show({source: 'CourseDialog.qml', courses: []})");
        screen.Hub().SetUserDataReady(false);
        QVERIFY(!screen.Run("customDialog.inUse").toBool());
        screen.Hub().SetUserDataReady(true);
    }

private:
    RunningPlanner screen;
};

ZN_TEST(DialogStackTest)
#include "DialogStackTest.moc"
