#include "app/settings/CProperty.h"
#include "app/ui/CMainWindow.h"
#include "model/agenda/CHour.h"
#include "model/info/CInfo.h"
#include "planner/Hand.h"
#include "planner/RunningPlanner.h"
#include "support/TestMain.h"

#include <QAccessible>
#include <QElapsedTimer>
#include <QGuiApplication>
#include <QQuickItem>
#include <QScopeGuard>
#include <QStyleHints>
#include <QTest>
#include <QTimer>

#include <limits>

using namespace MessageButton;
using Zadeve::CInfo;

class DialogStackTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void initTestCase() { QVERIFY(m_planner.emplace().Start()); }
    void cleanupTestCase() { m_planner.reset(); }
    void cleanup() { m_planner->FailAtWarnings(); }

    void ClosesTheInnermostFirst()
    {
        m_planner->Run(
            "customDialog.show({source: 'BaseConfigurationDialog.qml', configuration: appData.dayConfiguration})");
        m_planner->Run("customDialog.show({source: 'MessageBox.qml', text: 'one', buttons: 0x400})");
        m_planner->Run("customDialog.show({source: 'MessageBox.qml', text: 'two', buttons: 0x400})");
        QVERIFY(m_planner->Run("customDialog.hasNestedDialog()").toBool());

        m_planner->Run("customDialog.close()");
        QVERIFY(m_planner->Run("customDialog.hasNestedDialog()").toBool());
        m_planner->Run("customDialog.close()");
        QVERIFY(!m_planner->Run("customDialog.hasNestedDialog()").toBool());
        QVERIFY(m_planner->Run("customDialog.shows('BaseConfigurationDialog.qml')").toBool());
        m_planner->Run("customDialog.close()");
        QVERIFY(!m_planner->Run("customDialog.inUse").toBool());
    }

    // Each row gives the keys that the user presses and the answer that native code gets.
    void Answers_data()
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
    void Answers()
    {
        QFETCH(int, buttons);
        QFETCH(QList<int>, keys);
        QFETCH(int, answer);
        // A question has to be answered while a working message is up.
        m_planner->Run("showWorkingMessage('busy', 0, null)");
        QTimer::singleShot(0, this, [&] {
            // A working message that changes in the background must not take the keyboard from the question.
            m_planner->Run("closeWorkingMessage(); showWorkingMessage('still busy', 0, null)");
            for (int key : keys)
                QTest::keyClick(m_planner->Window(), static_cast<Qt::Key>(key));
        });
        QCOMPARE(m_planner->MainWindow().ExecMessage("title", "text", buttons), answer);
        QVERIFY(m_planner->Run("workingMessage.inUse").toBool());
        m_planner->MainWindow().CloseWorkingMessage();
    }

    void AQuestionTakesClicksAboveTheWorkingMessage()
    {
        m_planner->MainWindow().ShowWorkingMessage("busy", false, nullptr);
        QTimer::singleShot(0, this, [&] { m_planner->Click("Nee"); });
        QCOMPARE(m_planner->MainWindow().ExecMessage("title", "text", Yes | No), No);
        QTimer::singleShot(0, this, [&] { QTest::mouseClick(m_planner->Window(), Qt::LeftButton, {}, {5, 5}); });
        QCOMPARE(m_planner->MainWindow().ExecMessage("title", "text", Yes | No), Cancel);
        m_planner->MainWindow().CloseWorkingMessage();
    }

    void ACoveredWorkingMessageRests()
    {
        m_planner->MainWindow().ShowWorkingMessage("busy", false, nullptr);
        const QQuickItem* const text = m_planner->Find("busy");
        QVERIFY(text);
        const auto pulses = [&] {
            const qreal before = text->opacity();
            for (int frame = 0; frame < 10; ++frame)
                m_planner->Settle();
            return text->opacity() != before;
        };
        m_planner->Run("showMessage('title', 'text')");
        QVERIFY(!pulses());
        m_planner->Click("Ok");
        QVERIFY(Screen::WaitFor(pulses));
        m_planner->MainWindow().CloseWorkingMessage();
    }

    void ADoubleClickActsOnce_data() { Hand::AddRows(); }
    void ADoubleClickActsOnce()
    {
        QFETCH(bool, isFinger);
        Hand hand(*m_planner, isFinger);
        const Zadeve::CHour* const lesson = m_planner->ShowLesson();
        QVERIFY(lesson);
        const QQuickItem* const row = m_planner->FindHour(lesson);
        const auto isDialogOpen = [&] { return m_planner->Run("customDialog.inUse").toBool(); };
        // The left edge of the lesson lies beside the dialog.
        for (const bool opens : {true, false}) {
            hand.PressTwice(row->mapToScene({5, 10}).toPoint());
            QCOMPARE(isDialogOpen(), opens);
        }
        hand.PressTwice(m_planner->Find("Afdrukken")->mapToScene({10, 10}).toPoint());
        QVERIFY(m_planner->Shows("Afdrukvoorbeeld"));
        m_planner->Press(Qt::Key_Escape);
    }

    // A thumb that holds the tablet rests on what lies at the edge. A mouse may be held down as long as one likes.
    void WhatAPressChooses_data()
    {
        QTest::addColumn<bool>("isFinger");
        QTest::addColumn<bool>("isHeld");
        QTest::addColumn<bool>("chooses");
        QTest::newRow("double click") << false << false << true;
        QTest::newRow("double tap") << true << false << true;
        QTest::newRow("mouse that is held down") << false << true << true;
        QTest::newRow("thumb that rests") << true << true << false;
    }
    void WhatAPressChooses()
    {
        QFETCH(bool, isFinger);
        QFETCH(bool, isHeld);
        QFETCH(bool, chooses);
        QStyleHints* const hints = QGuiApplication::styleHints();
        const int longestTap = hints->mousePressAndHoldInterval();
        hints->setMousePressAndHoldInterval(isHeld ? 1 : std::numeric_limits<int>::max());
        const auto restore = qScopeGuard([&] { hints->setMousePressAndHoldInterval(longestTap); });
        Hand hand(*m_planner, isFinger);
        const auto press = [&](const QPoint& place) {
            if (!isHeld)
                return hand.PressTwice(place);
            hand.Press(place);
            m_planner->Settle();
            hand.Release(place);
            m_planner->Settle();
        };
        const Zadeve::CHour* const lesson =
            m_planner->ShowLesson([](Zadeve::CHour& hour) { return !hour.GetInfos().isEmpty(); });
        QVERIFY(lesson);
        const QQuickItem* const row = m_planner->FindHour(lesson);
        press(row->mapToScene({50, 10}).toPoint());
        QVERIFY2(m_planner->Run("customDialog.inUse").toBool(), "a lesson may be opened by any press");
        m_planner->Run("customDialog.clear(); appData.copyInfo = lesson.infos[0]");
        m_planner->Settle();
        press(row->mapToScene({5, 10}).toPoint());
        QCOMPARE(row->property("copyTarget").toBool(), chooses);
        m_planner->Run("appData.copyInfo = null");

        // The first half of a double click slides in March, whose last cell is a Sunday in April.
        m_planner->ShowDate({2026, 2, 10});
        press(
            m_planner->Run("calendar.mapToItem(null, calendar.width - 20, calendar.height - 20)").toPointF().toPoint());
        QCOMPARE(m_planner->MainWindow().GetCurrentDate(), chooses ? QDate(2026, 3, 8) : QDate(2026, 2, 10));

        m_planner->ShowDate(RunningPlanner::Monday());
        m_planner->Click("Overzicht");
        m_planner->Press(Qt::Key_Down);
        const QQuickItem* const task = m_planner->Window()->activeFocusItem();
        const bool wasRead = TaskOf(task)->IsRead();
        press(RingOf(task));
        QCOMPARE(TaskOf(task)->IsRead() != wasRead, chooses);
        m_planner->Run("mainWindowData.calendar.checked = true");
    }

    // While finished tasks are hidden, the next one must not come up where the last one was ticked off.
    void EachClickDownTheListTicksItsOwnTask()
    {
        m_planner->ShowDate(RunningPlanner::Monday().addDays(-70));
        m_planner->Run("appData.recentInfosConfiguration.showRead = false");
        m_planner->Click("Overzicht");
        QList<const CInfo*> tasks;
        QList<QPoint> rings;
        for (int count = 0; count < 3; ++count) {
            m_planner->Press(Qt::Key_Down);
            const QQuickItem* const row = m_planner->Window()->activeFocusItem();
            tasks.append(TaskOf(row));
            rings.append(RingOf(row));
        }
        for (const auto& [row, isRead] : {std::pair(0, true), {1, true}, {1, false}, {2, true}}) {
            QTest::mouseClick(m_planner->Window(), Qt::LeftButton, {}, rings.at(row));
            m_planner->Settle();
            QCOMPARE(tasks.at(row)->IsRead(), isRead);
        }

        // The list reads on when one comes to its end, although it is longer than what was read.
        const QQuickItem* list = m_planner->Window()->activeFocusItem();
        while (list && !list->inherits("QQuickListView"))
            list = list->parentItem();
        QVERIFY(list);
        const int rows = list->property("count").toInt();
        for (int row = 0; row < rows; ++row)
            m_planner->Press(Qt::Key_Down);
        QVERIFY(list->property("count").toInt() > rows);

        // Another view shows the list anew, also one that has the same list.
        for (const char* view : {"Kalender", "Overzicht"}) {
            m_planner->Click(view);
            m_planner->Settle();
        }
        m_planner->Press(Qt::Key_Home);
        m_planner->Settle();
        QCOMPARE(TaskOf(m_planner->Window()->activeFocusItem()), tasks.at(1));
        m_planner->Run("appData.recentInfosConfiguration.showRead = true; mainWindowData.calendar.checked = true");
    }

    // A thumb rests on one thing while the other hand opens another. When it leaves, the user goes on with the latter.
    void AThumbThatLeavesOpensNothing_data()
    {
        QTest::addColumn<QString>("rest");
        QTest::addColumn<Qt::Key>("wayToOther");
        QTest::newRow("lesson") << "agenda.day.hourAt(0)" << Qt::Key_End;
        QTest::newRow("new hour") << "agenda.day.keys.list.footerItem" << Qt::Key_Home;
    }
    void AThumbThatLeavesOpensNothing()
    {
        QFETCH(QString, rest);
        QFETCH(Qt::Key, wayToOther);
        QVERIFY(m_planner->ShowLesson());
        const QPoint place = PlaceOn(rest);
        m_planner->Run("agenda.day.hourAt(0).forceActiveFocus()");
        Hand thumb(*m_planner, true);
        thumb.Press(place);
        m_planner->Press(wayToOther);
        m_planner->Settle();
        m_planner->Press(Qt::Key_Return);
        thumb.Release(place);
        // The keys press "Nieuw" and choose the first category.
        for (int key = 0; key < 2; ++key)
            m_planner->Press(Qt::Key_Return);
        m_planner->Type("voor wie");
        QCOMPARE(m_planner->Window()->activeFocusItem()->property("text").toString(), QString("voor wie"));
        QVERIFY(!m_planner->Run("customDialog.hasNestedDialog()").toBool());
        m_planner->Run("customDialog.clear()");
    }

    void WhatWasPressedIsNotClickedBehindADialog_data() { Hand::AddRows(); }
    void WhatWasPressedIsNotClickedBehindADialog()
    {
        QFETCH(bool, isFinger);
        Hand hand(*m_planner, isFinger);
        QVERIFY(m_planner->ShowLesson());
        const QDate shown = m_planner->MainWindow().GetCurrentDate();
        const auto middleOf = [](const QQuickItem* item) {
            return item->mapToScene(item->boundingRect().center()).toPoint();
        };
        for (const QPoint& place : {DayInCalendar(), middleOf(m_planner->Find("Menu")),
                 middleOf(m_planner->Find("Afdrukken")), middleOf(m_planner->Find("Vandaag"))}) {
            hand.Press(place);
            m_planner->Run("agenda.day.hourAt(0).activate()");
            m_planner->Settle();
            const QQuickItem* const focused = m_planner->Window()->activeFocusItem();
            hand.Release(place);
            m_planner->Settle();
            QCOMPARE(m_planner->Window()->activeFocusItem(), focused);
            QCOMPARE(m_planner->MainWindow().GetCurrentDate(), shown);
            QVERIFY(m_planner->Run("popup.menu === null").toBool());
            m_planner->Run("customDialog.clear()");
        }
    }

    // The message comes while a text is being clicked, and must keep the keys.
    void AMessageEndsTheClickOnAText_data() { Hand::AddRows(); }
    void AMessageEndsTheClickOnAText()
    {
        QFETCH(bool, isFinger);
        Hand hand(*m_planner, isFinger);
        // The extra hours would push the end of a school day out of sight.
        m_planner->ShowDate(RunningPlanner::Monday().addDays(-1));
        for (const char* button : {"Buiten lessenrooster", "Nieuw", "Notitie"})
            m_planner->Click(button);
        const QQuickItem* const field = m_planner->Window()->activeFocusItem();
        const QPoint place = field->mapToScene({20, 10}).toPoint();
        hand.Press(place);
        m_planner->MainWindow().ShowMessage("title", "text");
        m_planner->Settle();
        hand.Release(place);
        m_planner->Press(Qt::Key_Return);
        QVERIFY(!m_planner->Run("messages.inUse").toBool());
        QCOMPARE(field->property("text").toString(), QString());
        m_planner->Run("customDialog.clear()");
    }

    // While the planner is busy, clicks wait, and then come before the chosen day.
    void AClickThatOvertakesTheChosenDayOpensNothing_data()
    {
        QTest::addColumn<QString>("target");
        QTest::newRow("lesson") << "agenda.day.hourAt(0)";
        QTest::newRow("new hour") << "agenda.day.keys.list.footerItem";
    }
    void AClickThatOvertakesTheChosenDayOpensNothing()
    {
        QFETCH(QString, target);
        QVERIFY(m_planner->ShowLesson());
        const QPointF place = m_planner->Run(target + ".mapToItem(null, 5, 10)").toPointF();
        const auto click = [&] {
            for (const QEvent::Type half : {QEvent::MouseButtonPress, QEvent::MouseButtonRelease}) {
                QMouseEvent event(half, place, Qt::LeftButton, Qt::LeftButton, {});
                QCoreApplication::sendEvent(m_planner->Window(), &event);
            }
        };
        m_planner->Run("calendar.nextDay()");
        click();
        QVERIFY(!m_planner->Run("customDialog.inUse").toBool());
        m_planner->Settle();
        m_planner->Run("calendar.previousDay()");
        m_planner->Settle();
        click();
        QVERIFY(m_planner->Run("customDialog.inUse").toBool());
        m_planner->Run("customDialog.clear()");
    }

    void WhatLiesBehindHearsNoButton()
    {
        const char* const area =
            "Qt.createQmlObject('import QtQuick 2.15; MouseArea { property bool hears: false; anchors.fill: parent;"
            "                    acceptedButtons: Qt.AllButtons; onPressed: hears = true }', agenda)";
        const std::unique_ptr<QObject> behind(m_planner->Run(area).value<QObject*>());
        for (const char* cover : {"customDialog.show({source: 'MessageBox.qml', text: 'text', buttons: 0x400})",
                 "mainWindowData.resetActionRequested()"}) {
            m_planner->Run(cover);
            QTest::mouseClick(m_planner->Window(), Qt::MiddleButton, {}, {5, 300});
            QVERIFY(!behind->property("hears").toBool());
            QVERIFY(m_planner->Run("dialogOpen").toBool());
            m_planner->Press(Qt::Key_Escape);
        }
    }

    void AThumbBesideADialogLeavesItToTheOtherHand()
    {
        m_planner->Run("customDialog.show({source: 'MessageBox.qml', text: 'regel\\n'.repeat(99), buttons: 0x400})");
        m_planner->Settle();
        const auto isOpen = [&] { return m_planner->Run("customDialog.inUse").toBool(); };
        const QPoint beside(5, 300);
        const QPoint inside(m_planner->size.width() / 2, 400);
        QStyleHints* const hints = QGuiApplication::styleHints();
        const int longestTap = hints->mousePressAndHoldInterval();
        constexpr int rest = 200;
        hints->setMousePressAndHoldInterval(rest);

        Hand hand(*m_planner, true);
        hand.Press(beside);
        QVERIFY(ScrollsWith(hand, 1, inside, m_planner->Find("regel")));
        QTest::qWait(rest);
        // The other thumb takes over.
        hand.Press(beside + QPoint(0, 100), 1);
        hand.Release(beside);
        QVERIFY(isOpen());
        QTest::qWait(rest);
        hand.Release(beside + QPoint(0, 100), 1);
        QVERIFY(isOpen());

        hints->setMousePressAndHoldInterval(std::numeric_limits<int>::max());
        for (int finger : {0, 1})
            hand.Press(inside + QPoint(50 * finger, 0), finger);
        for (int finger : {0, 1})
            hand.Release(inside + QPoint(50 * finger, 0), finger);
        QVERIFY(isOpen());
        hand.Press(beside);
        hand.Release(beside + QPoint(0, 100));
        QVERIFY(isOpen());
        hand.Press(beside);
        hand.Release(beside);
        QVERIFY(!isOpen());
        hints->setMousePressAndHoldInterval(longestTap);
    }

    void AThumbThatHoldsTheTabletLeavesItToTheOtherHand()
    {
        QVERIFY(m_planner->ShowLesson());
        const auto isOpen = [&] { return m_planner->Run("customDialog.inUse").toBool(); };
        const QPoint lesson = PlaceOn("agenda.day.hourAt(1)");
        QStyleHints* const hints = QGuiApplication::styleHints();
        const int longestTap = hints->mousePressAndHoldInterval();
        constexpr int rest = 200;
        hints->setMousePressAndHoldInterval(rest);
        Hand hand(*m_planner, true);

        for (const QPoint& thumb : {PlaceOn("agenda.day.hourAt(0)"), DayInCalendar()}) {
            hand.Press(thumb);
            QTest::qWait(2 * rest);
            hand.PressTwice(lesson, 1);
            QVERIFY(isOpen());
            hand.Release(thumb);
            QVERIFY(isOpen());
            m_planner->Run("customDialog.clear()");
        }

        // The thumb takes hold anew, which looks like a double tap.
        const QPoint edge(1, 300);
        const int longestPause = hints->mouseDoubleClickInterval();
        hints->setMouseDoubleClickInterval(std::numeric_limits<int>::max());
        hand.Press(edge);
        hand.Release(edge);
        hand.Press(edge);
        m_planner->MainWindow().ShowMessage("title", "text");
        m_planner->Settle();
        const QPoint ok = m_planner->Find("Ok")->mapToScene({5, 5}).toPoint();
        hand.Press(ok, 1);
        hand.Release(ok, 1);
        QVERIFY(!m_planner->Run("messages.inUse").toBool());
        hand.Release(edge);
        hints->setMouseDoubleClickInterval(longestPause);
        hints->setMousePressAndHoldInterval(longestTap);
    }

    void AFingerScrollsALongText()
    {
        for (const char* button : {"Buiten lessenrooster", "Nieuw", "Notitie"})
            m_planner->Click(button);
        QQuickItem* const field = m_planner->Window()->activeFocusItem();
        field->setProperty("text", QString("regel ").repeated(2000));
        m_planner->Settle();
        const QPoint firstWord(qRound(field->mapToScene({20, 0}).x()), 500);
        for (const bool isFinger : {false, true}) {
            Hand(*m_planner, isFinger).PressTwice(firstWord);
            QCOMPARE(field->property("selectedText").toString(), QString("regel"));
            field->setProperty("cursorPosition", 0);
            m_planner->Settle();
        }
        Hand finger(*m_planner, true);
        QVERIFY(ScrollsWith(finger, 0, firstWord, field));
        QCOMPARE(field->property("selectedText").toString(), QString());
        m_planner->Run("customDialog.clear()");
    }

    void ATapLeavesNoHoveringMouse()
    {
        const QQuickItem* const button = m_planner->Find("Kalender (Ctrl+1)");
        const QPoint middle = button->mapToScene(button->boundingRect().center()).toPoint();
        Hand hand(*m_planner, true);
        hand.Press(middle);
        m_planner->Settle();
        hand.Release(middle);
        // Otherwise the button's tool tip would come and stay.
        QVERIFY(!button->property("hovered").toBool());
    }

    void NewsDoesNotInterruptTyping()
    {
        for (const char* button : {"Buiten lessenrooster", "Nieuw", "Notitie"})
            m_planner->Click(button);
        m_planner->Type("een ");
        const QQuickItem* const field = m_planner->Window()->activeFocusItem();
        QList<int> answers;
        const auto note = [&](int button) { answers.append(button); };
        for (const char* title : {"nieuws", "meer nieuws"})
            m_planner->Hub().GetSyncHost().Announce(title, "text", Yes | No, note);
        QTest::qWait(3000);
        m_planner->Type("twee ");
        QVERIFY(!m_planner->Shows("nieuws"));

        QVERIFY(Screen::WaitFor([&] { return m_planner->Shows("meer nieuws"); }));
        m_planner->Type("drie ");
        m_planner->Press(Qt::Key_Return);
        QTest::mouseClick(m_planner->Window(), Qt::LeftButton, {}, {5, 5});
        QCOMPARE(answers, QList<int>());
        const QAccessibleInterface* const reader =
            QAccessible::queryAccessibleInterface(m_planner->Window()->activeFocusItem());
        QCOMPARE(reader->text(QAccessible::Name), QString("meer nieuws\ntext"));
        for (const Qt::Key key : {Qt::Key_Escape, Qt::Key_Tab, Qt::Key_Space})
            m_planner->Press(key);
        QCOMPARE(answers, QList<int>({Cancel, Yes}));
        m_planner->Type("vier");
        QCOMPARE(field->property("text").toString(), QString("een twee vier"));
        m_planner->Run("customDialog.clear()");
    }

    void PressesTheDefaultButtonAfterTheTimeOut()
    {
        QElapsedTimer clock;
        clock.start();
        m_planner->Run("undoScaleFactor.previous = 1; globalProperty.scaleFactor = 2;"
                       "customDialog.show({source: 'MessageBox.qml', buttons: CMessageBox.Yes | CMessageBox.No,"
                       "                   defaultButton: CMessageBox.No, timeout: 2, listener: undoScaleFactor})");
        QCOMPARE(m_planner->Hub().GetProperties().GetScaleFactor(), 2.0);
        QTRY_COMPARE_WITH_TIMEOUT(m_planner->Hub().GetProperties().GetScaleFactor(), 1.0, 30000);
        QVERIFY(clock.elapsed() >= 1900);
        QVERIFY(!m_planner->Run("customDialog.inUse").toBool());
    }

    void UnreadyDataCloseWhatShowsThem()
    {
        m_planner->Run("customDialog.show({source: 'MessageBox.qml', buttons: 0x400})");
        m_planner->Hub().SetUserDataReady(false);
        m_planner->Hub().SetUserDataReady(true);
        QVERIFY2(m_planner->Run("customDialog.inUse").toBool(), "a message alone stays");
        m_planner->Run("customDialog.close()");
        m_planner->Run("customDialog.show({source: 'CourseDialog.qml', courses: []})");
        m_planner->Hub().SetUserDataReady(false);
        QVERIFY(!m_planner->Run("customDialog.inUse").toBool());
        m_planner->Hub().SetUserDataReady(true);
    }

private:
    // Moves a finger up, and tells whether the item went along.
    bool ScrollsWith(Hand& hand, int finger, QPoint place, const QQuickItem* item)
    {
        const qreal before = item->mapToScene({}).y();
        hand.Press(place, finger);
        for (int step = 0; step < 5; ++step) {
            hand.MoveTo(place -= {0, 40}, finger);
            m_planner->Settle();
        }
        hand.Release(place, finger);
        return item->mapToScene({}).y() < before;
    }

    QPoint PlaceOn(const QString& item)
    {
        return m_planner->Run(item + ".mapToItem(null, 5, 10)").toPointF().toPoint();
    }
    QPoint DayInCalendar()
    {
        return m_planner->Run("calendar.mapToItem(null, 60, calendar.height / 2)").toPointF().toPoint();
    }

    static const CInfo* TaskOf(const QQuickItem* row) { return row->property("info").value<CInfo*>(); }
    static QPoint RingOf(const QQuickItem* row) { return row->mapToScene({row->width() - 16, 16}).toPoint(); }

    std::optional<RunningPlanner> m_planner;
};

ZN_TEST(DialogStackTest)
#include "DialogStackTest.moc"
