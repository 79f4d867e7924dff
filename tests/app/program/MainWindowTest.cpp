#include "app/settings/CProperty.h"
#include "app/ui/CMainWindow.h"
#include "planner/Hand.h"
#include "planner/RunningPlanner.h"
#include "platform/files/PrivateFolder.h"
#include "support/TestMain.h"

#include <QDateTime>
#include <QDir>
#include <QElapsedTimer>
#include <QFile>
#include <QFileInfo>
#include <QGuiApplication>
#include <QQuickItem>
#include <QQuickWindow>
#include <QSignalSpy>
#include <QStyleHints>
#include <QTest>
#include <QThread>

// Tests the window, its actions, and what it remembers.
class MainWindowTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void OneViewIsOnAtATime()
    {
        RunningPlanner planner;
        QVERIFY(planner.OpenWindow());
        CAction* const week = ActionOf(planner, "week");
        const QSignalSpy changed(week, &CAction::CheckedChanged);
        QSignalSpy triggered(week, &CAction::triggered);
        for (int i = 0; i < 2; ++i) {
            week->Trigger();
            QVERIFY(triggered.wait());
        }
        QCOMPARE(changed.size(), 1);
        QVERIFY(week->IsChecked() && !ActionOf(planner, "calendar")->IsChecked());

        planner.Window()->resize(400, 700);
        planner.Settle();
        QVERIFY(ActionOf(planner, "day")->IsChecked());
        QVERIFY(!week->IsVisible() && !ActionOf(planner, "courseView")->IsVisible());
    }

    void ComesBackWhereItWas_data()
    {
        QTest::addColumn<QRect>("left");
        QTest::addColumn<QSize>("size");
        QTest::newRow("on the screen") << QRect(20, 30, 700, 500) << QSize(700, 500);
        QTest::newRow("on one that is gone") << QRect(5000, 30, 700, 500) << QSize(640, 480);
    }
    void ComesBackWhereItWas()
    {
        QFETCH(QRect, left);
        QFETCH(QSize, size);
        RunningPlanner planner;
        planner.size = {};
        QVERIFY(planner.OpenWindow());
        planner.Window()->setGeometry(left);
        planner.Settle();
        planner.Close();
        QVERIFY(planner.OpenWindow());
        QCOMPARE(planner.Window()->size(), size);

        planner.Window()->setWindowState(Qt::WindowMaximized);
        planner.Close();
        QVERIFY(planner.OpenWindow());
        QCOMPARE(planner.Window()->windowState(), Qt::WindowMaximized);
    }

    void SettingsOutliveTheProgramButNotASwitch()
    {
        RunningPlanner planner;
        QVERIFY(planner.Start());
        for (const char* text : {"Instellingen", "Zwart", "Links"})
            planner.Click(text);
        planner.Hub().GetProperties().SetScaleFactor(1.25);
        planner.Close();

        QVERIFY(planner.Start({}, {"-ScaleFactor:150", "-ScaleFactor:groot"}));
        const CProperty& properties = planner.Hub().GetProperties();
        QCOMPARE(properties.GetStyle(), CProperty::S_BLACK);
        QCOMPARE(properties.GetCalendarLocation(), CProperty::Left);
        QCOMPARE(properties.GetScaleFactor(), 0.0);
        QCOMPARE(planner.Run("stylesheet.px(100)").toInt(), 10);
    }

    void TheStartRemovesOldTemporaryFiles()
    {
        RunningPlanner planner;
        LeaveTemporaryFile("of yesterday", 25);
        LeaveTemporaryFile("of another planner", 23);
        QVERIFY(planner.OpenWindow());
        QCOMPARE(QDir(TemporaryFolder()).entryList(QDir::Files), QStringList("of another planner"));
    }

    void ALongPressOffersTheFactoryReset_data() { Hand::AddRows(); }
    void ALongPressOffersTheFactoryReset()
    {
        QFETCH(bool, isFinger);
        RunningPlanner planner;
        Hand hand(planner, isFinger);
        QVERIFY(planner.Start());
        const QString folder = planner.Hub().GetUserDataPath();
        // A click beside this message would close it, and with a damaged database end the program.
        planner.MainWindow().ShowMessage("Zadeve wordt afgesloten wegens fout", {});
        const QPoint nothing(planner.size.width() - 5, 5);
        QElapsedTimer clock;
        clock.start();
        hand.Press(nothing);
        QVERIFY(Screen::WaitFor([&] { return planner.Shows("Terug naar fabrieksinstellingen"); }));
        QVERIFY(clock.elapsed() > 4500);
        hand.Release(nothing);
        planner.Settle();
        QVERIFY(QFileInfo::exists(folder));
        QVERIFY(planner.Run("messages.inUse").toBool());

        const QString temporaryFile = LeaveTemporaryFile("new", 0);
        QVERIFY(QFileInfo::exists(temporaryFile));
        planner.Click("Terug naar fabrieksinstellingen");
        planner.Press(Qt::Key_Return);
        planner.Settle();
        QVERIFY2(QFileInfo::exists(folder), "Nee is the default answer");

        Q_EMIT planner.MainWindow().resetActionRequested();
        planner.Click("Terug naar fabrieksinstellingen");
        // The reset waits for the last upload, and meanwhile the question fades out.
        connect(&planner.Hub(), &CAppData::UserDataReadyChanged, this,
            [&] { planner.Hub().RunOnWorker([] { QThread::sleep(1); }); });
        planner.Click("Ja");
        QVERIFY(!QFileInfo::exists(folder));
        QVERIFY(!QFileInfo::exists(temporaryFile));
        QVERIFY(planner.keyStore.secrets.isEmpty());
    }

    void APressThatDoesNotRestOffersNoReset_data()
    {
        QTest::addColumn<bool>("isFinger");
        QTest::addColumn<bool>("hasSecondFinger");
        QTest::newRow("mouse that moves") << false << false;
        QTest::newRow("finger that moves") << true << false;
        QTest::newRow("thumb beside a hand that taps") << true << true;
    }
    void APressThatDoesNotRestOffersNoReset()
    {
        QFETCH(bool, isFinger);
        QFETCH(bool, hasSecondFinger);
        RunningPlanner planner;
        Hand hand(planner, isFinger);
        QVERIFY(planner.Start());
        const QPoint from(planner.size.width() / 3, planner.size.height() / 2);
        const QPoint to = from + QPoint(0, QGuiApplication::styleHints()->startDragDistance());
        hand.Press(from);
        if (hasSecondFinger) {
            hand.Press(to, 1);
            hand.Release(to, 1);
        } else {
            hand.MoveTo(to);
        }
        QTest::qWait(5500);
        QVERIFY(!planner.Shows("Terug naar fabrieksinstellingen"));
        hand.Release(to);
    }

    void ALongPressMayBeginUnderAToolTip()
    {
        RunningPlanner planner;
        QVERIFY(planner.Start());
        planner.Settle();
        const QQuickItem* const button = planner.Find("Menu");
        QVERIFY(button);
        const QPoint middle = button->mapToScene(button->boundingRect().center()).toPoint();
        const int textsBefore = planner.Texts().count("Menu");
        QTest::mouseMove(planner.Window(), middle + QPoint(1, 1));
        QTest::mouseMove(planner.Window(), middle);
        QVERIFY(Screen::WaitFor([&] { return planner.Texts().count("Menu") > textsBefore; }));

        QTest::mousePress(planner.Window(), Qt::LeftButton, {}, middle);
        QVERIFY(Screen::WaitFor([&] { return planner.Shows("Terug naar fabrieksinstellingen"); }));
        QTest::mouseRelease(planner.Window(), Qt::LeftButton, {}, middle);
    }

    void ExternalAssignmentsKeepTheirActionBusy()
    {
        RunningPlanner planner;
        QVERIFY(planner.Start());
        const CAction* const action = ActionOf(planner, "downloadExternalTests");
        planner.Hub().downloadExternalTests();
        QVERIFY(!action->IsEnabled());
        QCOMPARE(action->GetText(), QString("Bezig met inlezen van externe opdrachten"));
        QVERIFY(planner.WaitUntilIdle());
        QVERIFY(planner.school.ReadStateFile("requests.log").contains("\texternal\t200"));
    }

    void AClassWithoutStudentsIsTold()
    {
        RunningPlanner planner;
        QVERIFY(planner.Start());
        planner.Run("switcher().classClicked({students: []})");
        QVERIFY(Screen::WaitFor([&] { return planner.Shows("Deze klas bevat geen leerlingen."); }));
        planner.Click("Ok");
        QVERIFY(Screen::WaitFor([&] { return !planner.Shows("Deze klas bevat geen leerlingen."); }));
    }

    void SchoolHoursHaveTheirOwnRhythm()
    {
        const QDate friday(2026, 1, 16);
        QVERIFY(CProperty::IsWorkingHours({friday, {8, 0}}) && CProperty::IsWorkingHours({friday, {15, 59}}));
        QVERIFY(!CProperty::IsWorkingHours({friday, {7, 59}}) && !CProperty::IsWorkingHours({friday, {16, 0}}));
        QVERIFY(!CProperty::IsWorkingHours({friday.addDays(1), {10, 0}}));
    }

private:
    static CAction* ActionOf(const RunningPlanner& planner, const char* name)
    {
        return planner.MainWindow().property(name).value<CAction*>();
    }

private:
    static QString LeaveTemporaryFile(const QString& name, int hoursAgo)
    {
        QFile file(TemporaryFolder() + '/' + name);
        if (file.open(QFile::WriteOnly))
            file.setFileTime(QDateTime::currentDateTimeUtc().addSecs(-3600 * hoursAgo), QFile::FileModificationTime);
        return file.fileName();
    }
};

ZN_TEST(MainWindowTest)
#include "MainWindowTest.moc"
