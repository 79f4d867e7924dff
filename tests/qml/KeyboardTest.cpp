#include "app/settings/CProperty.h"
#include "app/ui/CMainWindow.h"
#include "model/agenda/CAbsentRegistrationModel.h"
#include "model/agenda/CDay.h"
#include "model/agenda/CHour.h"
#include "model/info/CInfo.h"
#include "planner/RunningPlanner.h"
#include "support/TestMain.h"

#include <QDateTime>
#include <QDesktopServices>
#include <QQuickItem>
#include <QQuickWindow>
#include <QTest>

#include <algorithm>
#include <optional>

using namespace Zadeve;

// Tests where the keys move the focus, and that the focused item is scrolled into view.
class KeyboardTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void initTestCase()
    {
        // The window is low enough for every view to scroll.
        m_planner.emplace().size = {1366, 420};
        QVERIFY(m_planner->Start());
    }
    void cleanupTestCase() { m_planner.reset(); }
    void cleanup()
    {
        m_planner->Run("customDialog.clear(); appData.copyInfo = null; globalProperty.scaleFactor = 1;"
                       "mainWindowData.calendar.checked = true");
        m_planner->Settle();
        m_planner->FailAtWarnings();
    }

    void TheCursorStaysInView()
    {
        CHour* const hour = OpenEmptyLesson();
        QVERIFY(hour);
        for (int info = 0; info < 4; ++info) {
            m_planner->Click("Nieuw");
            Press({Qt::Key_Return});
            QVERIFY(IsCursorInView());
        }
        Press(QVector<Qt::Key>(20, Qt::Key_Return));
        QVERIFY2(IsCursorInView(), "in a text that grew higher than the dialog");
        Press(QVector<Qt::Key>(20, Qt::Key_Up));
        QVERIFY(IsCursorInView());
    }

    void TypingReplacesATime()
    {
        const QDate saturday = RunningPlanner::Monday().addDays(5);
        m_planner->ShowDate(saturday);
        m_planner->Click("Buiten lessenrooster");
        // Tab wraps from "Nieuw" round to the start of the dialog.
        Press({Qt::Key_Tab, Qt::Key_Tab, Qt::Key_Tab});
        for (const char* time : {"12:30", "13:15"}) {
            m_planner->Type(time);
            Press({Qt::Key_Tab});
        }
        CHour* const hour = m_planner->Hub().GetDay(saturday)->GetHours()->GetHours().last();
        QCOMPARE(hour->GetStart().GetTime(), QTime(12, 30));
        QCOMPARE(hour->GetEnd().GetTime(), QTime(13, 15));
        m_planner->Click("12:30");
        m_planner->Type("11u");
        Press({Qt::Key_Up});
        QCOMPARE(hour->GetStart().GetTime(), QTime(11, 5));

        // A message only interrupts the typing.
        m_planner->Click("13:15");
        m_planner->Type("16:3");
        m_planner->Run("showMessage('title', 'text')");
        m_planner->Click("Ok");
        QCOMPARE(hour->GetEnd().GetTime(), QTime(13, 15));
        m_planner->Type("0");
        m_planner->Press(Qt::Key_Tab);
        QCOMPARE(hour->GetEnd().GetTime(), QTime(16, 30));
        m_planner->Click("16:30");
        m_planner->Type("13:15");
        m_planner->Press(Qt::Key_Tab);

        m_planner->Name("field", m_planner->Find("13:15"));
        const QString showsError = "Qt.colorEqual(field.background.border.color, stylesheet.error)";
        QVERIFY(!m_planner->Run(showsError).toBool());
        m_planner->Click("13:15");
        m_planner->Type("25:00");
        m_planner->Press(Qt::Key_Tab);
        QVERIFY(m_planner->Run(showsError).toBool());
        QCOMPARE(m_planner->Run("field.text").toString(), QString("13:15"));
        QVERIFY(Screen::WaitFor([&] { return !m_planner->Run(showsError).toBool(); }));
    }

    void ReadsADate_data()
    {
        QTest::addColumn<QDate>("shown");
        QTest::addColumn<QString>("typed");
        QTest::addColumn<QDate>("read");
        const QDate inDecember(2026, 12, 28), inJanuary(2027, 1, 1), inJuly(2027, 7, 1);
        QTest::newRow("next year") << inDecember << "12/1" << QDate(2027, 1, 12);
        QTest::newRow("last year") << inJanuary << "28/12" << inDecember;
        QTest::newRow("this year") << inJuly << "2/1" << QDate(2027, 1, 2);
        QTest::newRow("half a year away") << inJuly << "1/1" << QDate(2028, 1, 1);
        QTest::newRow("a year") << inDecember << "12/1/26" << QDate(2026, 1, 12);
        QTest::newRow("too late") << inDecember << "12/1/2100" << inDecember;
        QTest::newRow("too early") << inDecember << "12/1/1900" << inDecember;
    }
    void ReadsADate()
    {
        QFETCH(QDate, shown);
        QFETCH(QString, typed);
        QFETCH(QDate, read);
        CHour* const hour = m_planner->Run("agenda.day.day.AddCustomHour()").value<CHour*>();
        hour->SetStart(QDateTime(shown, QTime(8, 30)));
        hour->SetEnd(QDateTime(shown.addDays(1), QTime(17, 0)));
        m_planner->Name("event", hour);
        m_planner->Run("customDialog.show({source: 'HourEditorDialog.qml', hour: event})");
        m_planner->Click(shown.toString("dd/MM/yyyy"));
        m_planner->Type(typed);
        Press({Qt::Key_Tab});
        QCOMPARE(hour->GetStart().GetDate(), read);

        // Up counts from what was just typed.
        Press({Qt::Key_Backtab});
        m_planner->Type("5/6/2027");
        Press({Qt::Key_Up});
        QCOMPARE(hour->GetStart().GetDate(), QDate(2027, 6, 6));
    }

    void UpStaysOnTheFirstChoice()
    {
        m_planner->Run("customDialog.show({source: 'ClassDialog.qml', classes: [{abbreviation: '4ECa'}]})");
        Press({Qt::Key_Up});
        QCOMPARE(FocusText(), QString("4ECa"));
    }

    void TakesAttendance()
    {
        CHour* const hour = OpenEmptyLesson();
        QVERIFY(hour);
        m_planner->Click("Aanwezigen");
        const auto kindsOfFirstThree = [&] {
            return m_planner
                ->Run("[0, 1, 2].map(row => lesson.absentModel.index(row, 0))"
                      ".map(index => lesson.absentModel.data(index, 256).type.state).join()")
                .toString();
        };
        // Up leads to the row of all students, where Left and Right change nothing until Space is pressed.
        Press({Qt::Key_Up, Qt::Key_Right, Qt::Key_Right});
        const QString before = kindsOfFirstThree();
        Press({Qt::Key_Left});
        QCOMPARE(kindsOfFirstThree(), before);
        Press({Qt::Key_Space});
        QCOMPARE(kindsOfFirstThree(), QString("2,2,2"));

        Press({Qt::Key_Down, Qt::Key_Left, Qt::Key_Left, Qt::Key_Down, Qt::Key_Down, Qt::Key_Right});
        QTest::mouseClick(m_planner->Window(), Qt::LeftButton, {}, {5, 200});
        QCOMPARE(kindsOfFirstThree(), QString("1,2,3"));
        Press(QVector<Qt::Key>(30, Qt::Key_Down));
        QVERIFY(IsFocusInView());
        Press({Qt::Key_Tab});
        QCOMPARE(FocusText(), QString("Registreer"));
        Press({Qt::Key_Return});
        QVERIFY(hour->GetAbsentModel()->IsSubmitted());
    }

    void ViewsScroll_data()
    {
        const QDate monday = RunningPlanner::Monday();
        // Whatever day the test runs on, the course view has two months of lessons from this date on.
        const QDate june(monday.year() + (monday.month() > 8 ? 1 : 0), 6, 1);
        QTest::addColumn<QString>("view");
        QTest::addColumn<QDate>("date");
        QTest::newRow("day") << "day" << monday.addDays(1);
        QTest::newRow("overview") << "recentInfos" << monday.addDays(-14);
        QTest::newRow("week") << "week" << monday;
        QTest::newRow("course") << "courseView" << june;
    }
    void ViewsScroll()
    {
        QFETCH(QString, view);
        QFETCH(QDate, date);
        m_planner->ShowDate(date);
        m_planner->Run("appData.courseViewConfiguration.activeCourseID ="
                       "appData.GetCourses(calendar.showDate).qmlList[0].course.id");
        m_planner->Run(QString("globalProperty.scaleFactor = 1.5; mainWindowData.%1.checked = true").arg(view));
        m_planner->Settle();
        Press({Qt::Key_Down});
        const QQuickItem* const list = ListAroundFocus();
        QVERIFY(list);
        const QList<QPair<QVector<Qt::Key>, const char*>> steps{{QVector<Qt::Key>(5, Qt::Key_Down), nullptr},
            {QVector<Qt::Key>(20, Qt::Key_Up), "atYBeginning"}, {{Qt::Key_PageDown}, nullptr},
            {{Qt::Key_PageUp, Qt::Key_PageUp}, "atYBeginning"}, {{Qt::Key_End}, "atYEnd"},
            {{Qt::Key_Home}, "atYBeginning"}};
        for (const auto& [keys, edge] : steps) {
            Press(keys);
            const QByteArray key = QKeySequence(keys.first()).toString().toUtf8();
            QVERIFY2(edge ? list->property(edge).toBool() : !list->property("atYBeginning").toBool(), key);
            QVERIFY2(ListAroundFocus() == list && IsFocusInView(), key);
        }
    }

    void LeafingKeepsTheFocusOnTheLessons()
    {
        CHour* const hour = m_planner->ShowLesson();
        QVERIFY(hour);
        m_planner->FindHour(hour)->forceActiveFocus();
        Press({Qt::Key_End});
        QCOMPARE(FocusText(), QString("Buiten lessenrooster"));
        for (const Qt::Key key : {Qt::Key_Left, Qt::Key_Right}) {
            m_planner->Press(key, Qt::AltModifier);
            m_planner->Settle();
        }
        const QQuickItem* const first = Focus();
        QVERIFY(first->property("hour").value<QObject*>());
        QVERIFY(first->y() <= m_planner->FindHour(hour)->y());

        m_planner->Find("Volgende dag")->forceActiveFocus();
        Press({Qt::Key_Tab});
        QCOMPARE(Focus(), first);

        Press({Qt::Key_End});
        Press({Qt::Key_Return});
        QCOMPARE(FocusText(), QString("Nieuw"));
    }

    void SetsAReadMark()
    {
        CHour* const hour = OpenEmptyLesson();
        QVERIFY(hour);
        m_planner->Click("Nieuw");
        m_planner->Click("Huistaak");
        // Backtab passes the three buttons above the text and reaches the read mark.
        Press(QVector<Qt::Key>(4, Qt::Key_Backtab) << Qt::Key_Space);
        QVERIFY(hour->GetInfos().first()->IsRead());

        Press({Qt::Key_Escape});
        m_planner->Click("Overzicht");
        Press({Qt::Key_Down});
        const CInfo* const info = Focus()->property("info").value<CInfo*>();
        QVERIFY(info);
        const bool wasRead = info->IsRead();
        Press({Qt::Key_Space});
        m_planner->Repeat(Qt::Key_Space);
        QCOMPARE(info->IsRead(), !wasRead);
    }

    void ReturnFollowsALink()
    {
        CHour* const hour = OpenEmptyLesson();
        QVERIFY(hour);
        m_planner->Click("Nieuw");
        m_planner->Click("Huistaak");
        const QUrl address("https://example.org/oefening?reeks=5&deel=2");
        CInfo* const info = hour->GetInfos().first();
        info->SetText("Online: " + address.toString());
        Press({Qt::Key_Escape});
        m_planner->Click("Overzicht");
        const auto isReached = [&] { return Focus()->property("info").value<CInfo*>() == info; };
        for (int row = 0; row < 100 && !isReached(); ++row)
            Press({Qt::Key_Down});
        QVERIFY(isReached());
        QDesktopServices::setUrlHandler("https", this, "Open");
        Press({Qt::Key_Return});
        // A click on the link opens the same address as the key does.
        QTest::mouseClick(m_planner->Window(), Qt::LeftButton, {},
            m_planner->Find("reeks=5")->mapToScene({70, 8}).toPoint());
        QDesktopServices::unsetUrlHandler("https");
        QCOMPARE(m_opened, (QList<QUrl>{address, address}));
    }

    void TheFocusMovesOnWhenItsButtonGoes_data()
    {
        using Keys = QVector<Qt::Key>;
        QTest::addColumn<QStringList>("clicks");
        QTest::addColumn<Keys>("keys");
        QTest::addColumn<QString>("focus");
        QTest::newRow("deleted info") << QStringList{"Buiten lessenrooster", "Nieuw", "Huistaak"}
                                      << Keys{Qt::Key_Backtab, Qt::Key_Return, Qt::Key_Return} << "Nieuw";
        QTest::newRow("linked course") << QStringList{"Buiten lessenrooster"}
                                       << Keys{Qt::Key_Tab, Qt::Key_Return, Qt::Key_Return} << "Nieuw";
        QTest::newRow("deleted default info")
            << QStringList{"Instellingen", "Verwijderen", "Ja"} << Keys() << "Nieuw standaard item";
    }
    void TheFocusMovesOnWhenItsButtonGoes()
    {
        QFETCH(QStringList, clicks);
        QFETCH(QVector<Qt::Key>, keys);
        for (const QString& text : clicks)
            m_planner->Click(text);
        Press(keys);
        QTEST(FocusText(), "focus");
    }

    // A blank would press the button that has the focus.
    void TypingGoesOnAfterAClickBesideTheText_data()
    {
        QTest::addColumn<QStringList>("clicks");
        QTest::newRow("kept info") << QStringList{"Verwijderen", "Nee"};
        QTest::newRow("chosen class") << QStringList{"Zichtbaar voor", "Wiskunde (2B)", "Ok"};
        QTest::newRow("linked course") << QStringList{"Koppel cursus", "Wiskunde"};
        QTest::newRow("read mark") << QStringList{"Afgewerkt"};
        QTest::newRow("colour") << QStringList{"Kleur", "Geen kleur"};
    }
    void TypingGoesOnAfterAClickBesideTheText()
    {
        QFETCH(QStringList, clicks);
        for (const char* text : {"Buiten lessenrooster", "Nieuw", "Huistaak"})
            m_planner->Click(text);
        m_planner->Type("oefening 4");
        for (const QString& text : clicks)
            m_planner->Click(text);
        m_planner->Type(" en 5 maken");
        QCOMPARE(FocusText(), QString("oefening 4 en 5 maken"));
    }

    void TypingGoesOnAfterReturnInASearch()
    {
        QVERIFY(OpenEmptyLesson());
        m_planner->Click("Nieuw");
        m_planner->Click("Huistaak");
        const QQuickItem* const text = Focus();
        m_planner->Run("customDialog.show({source: 'ClassDialog.qml', classes: Array(11).fill({abbreviation: '2B'})})");
        Press({Qt::Key_Return});
        QVERIFY(!m_planner->Shows("Kies een klas"));
        QCOMPARE(Focus(), text);
    }

    void AnInfoThatGoesLeavesTheKeysToItsDialog_data()
    {
        QTest::addColumn<bool>("isDeleted");
        QTest::addColumn<QString>("opened");
        QTest::newRow("moved") << false << "";
        QTest::newRow("deleted") << true << "";
        QTest::newRow("moved behind a dialog") << false << "Zichtbaar voor";
    }
    void AnInfoThatGoesLeavesTheKeysToItsDialog()
    {
        QFETCH(bool, isDeleted);
        QFETCH(QString, opened);
        CHour* const hour = OpenEmptyLesson();
        QVERIFY(hour);
        m_planner->Click("Nieuw");
        Press({Qt::Key_Return});
        if (!opened.isEmpty())
            m_planner->Click(opened);
        // A download does this when the info was changed on another computer.
        CInfo* const info = hour->GetInfos().first();
        if (isDeleted)
            info->SetDeleted(true);
        else
            hour->RemoveInfo(info);
        m_planner->Settle();
        if (!opened.isEmpty())
            Press({Qt::Key_Escape});
        // Somebody who is typing presses no button.
        Press({Qt::Key_Return, Qt::Key_Space});
        QVERIFY(m_planner->Shows("Nieuw"));
        Press({Qt::Key_Tab});
        QVERIFY(m_planner->Run("customDialog.activeFocus").toBool());
        Press({Qt::Key_Escape});
        QVERIFY(!m_planner->Run("customDialog.inUse").toBool());
    }

    void AHeldKeyDoesNotAnswerTheQuestion_data()
    {
        QTest::addColumn<Qt::Key>("key");
        QTest::addColumn<bool>("isMarked");
        QTest::newRow("return") << Qt::Key_Return << true;
        QTest::newRow("return while busy") << Qt::Key_Return << false;
        QTest::newRow("space") << Qt::Key_Space << true;
        QTest::newRow("space while busy") << Qt::Key_Space << false;
    }
    void AHeldKeyDoesNotAnswerTheQuestion()
    {
        QFETCH(Qt::Key, key);
        QFETCH(bool, isMarked);
        m_planner->Click("Instellingen");
        m_planner->Find("Verwijderen")->forceActiveFocus();
        QTest::keyPress(m_planner->Window(), key);
        for (int repetition = 0; repetition < 2; ++repetition)
            m_planner->Repeat(key, isMarked);
        QTest::keyRelease(m_planner->Window(), key);
        QVERIFY(m_planner->Shows("Bent u zeker"));
    }

    void AHeldKeyGoesOnTyping()
    {
        QVERIFY(OpenEmptyLesson());
        m_planner->Click("Nieuw");
        Press({Qt::Key_Return, Qt::Key_Return});
        for (const Qt::Key key : {Qt::Key_Return, Qt::Key_Space})
            m_planner->Repeat(key);
        QCOMPARE(Focus()->property("text").toString(), QString("\n\n "));
    }

    void ArrowsGoWhereTheyPointAmongCategories()
    {
        QVERIFY(OpenEmptyLesson());
        m_planner->Click("Nieuw");
        const QList<QPair<Qt::Key, QString>> steps{{Qt::Key_Up, "Lesonderwerp"}, {Qt::Key_Down, "Toets"},
            {Qt::Key_Right, "Taak"}, {Qt::Key_Right, "Taak"}, {Qt::Key_Up, "Huistaak"}, {Qt::Key_Left, "Lesonderwerp"}};
        for (const auto& [key, reached] : steps) {
            Press({key});
            QCOMPARE(FocusText(), reached);
        }
    }

    void ArrowsReachTheStudentsWhoSeeAnInfo()
    {
        CHour* const hour = OpenEmptyLesson();
        QVERIFY(hour);
        for (const char* text : {"Nieuw", "Huistaak", "Zichtbaar voor"})
            m_planner->Click(text);
        Press({Qt::Key_Down, Qt::Key_Down, Qt::Key_Space});
        const QString chosen = FocusText();
        Press({Qt::Key_Up});
        QVERIFY(FocusText() != chosen);
        // The list shows the surname first.
        const QString surname = chosen.section(' ', 0, 0);
        QVERIFY(hour->GetInfos().first()->property("targetNames").toString().contains(surname));
    }

    // The dialog is still fading out when the next one opens.
    void NothingIsHeldBackOnceTheReadersAreChosen()
    {
        CHour* const hour = OpenEmptyLesson();
        QVERIFY(hour);
        for (const char* text : {"Nieuw", "Huistaak", "Zichtbaar voor"})
            m_planner->Click(text);
        const CInfo* const info = hour->GetInfos().first();
        QVERIFY(info->IsChoosingTargets());
        m_planner->Press(Qt::Key_Escape);
        m_planner->Find("Nieuw")->forceActiveFocus();
        m_planner->Press(Qt::Key_Return);
        QVERIFY(m_planner->Shows("Kies een rubriek"));
        QVERIFY(!info->IsChoosingTargets());
    }

    void EscapeEndsCopyingAfterTheDialogs()
    {
        QVERIFY(m_planner->ShowLesson([](CHour& hour) { return !hour.GetInfos().isEmpty(); }));
        m_planner->Run("appData.copyInfo = lesson.infos[0]");
        m_planner->Click("Instellingen");
        Press({Qt::Key_Escape});
        QVERIFY(m_planner->Shows("Bevestig"));
        Press({Qt::Key_Escape});
        QVERIFY(!m_planner->Shows("Bevestig"));
    }

    void TheViewHasTheKeysAfterCopying()
    {
        QVERIFY(m_planner->ShowLesson([](CHour& hour) { return !hour.GetInfos().isEmpty(); }));
        m_planner->Run("appData.copyInfo = lesson.infos[0]");
        m_planner->Click("Bevestig");
        m_planner->Settle();
        Press({Qt::Key_End});
        QCOMPARE(FocusText(), QString("Buiten lessenrooster"));
    }

    void TheViewHasTheKeysAfterAClickOnToday()
    {
        m_planner->Click("Vandaag");
        Press({Qt::Key_End});
        QCOMPARE(FocusText(), QString("Buiten lessenrooster"));
    }

    // On a Belgian or French keyboard the keys 1 to 5 give these signs, and the digits only with Shift.
    void SignsInPlaceOfDigitsChooseTheView()
    {
        for (const auto& [key, view] : {std::pair{Qt::Key_Eacute, "recentInfos"}, {Qt::Key_QuoteDbl, "day"},
                 {Qt::Key_Apostrophe, "courseView"}, {Qt::Key_ParenLeft, "week"}, {Qt::Key_Ampersand, "calendar"}}) {
            m_planner->Press(key, Qt::ControlModifier);
            m_planner->Settle();
            QCOMPARE(m_planner->Run("agenda.view").toString(), QString(view));
        }
    }

    void TheFocusGoesRoundInAMenu()
    {
        m_planner->Run("mainWindowData.printMenuAction.Trigger()");
        QVERIFY(Screen::WaitFor([this] { return m_planner->Shows("Afdrukvoorbeeld"); }));
        Press({Qt::Key_Up});
        QCOMPARE(FocusText(), QString("PDF"));
        Press({Qt::Key_Down, Qt::Key_Down});
        QCOMPARE(FocusText(), QString("Afdrukvoorbeeld"));
        Press({Qt::Key_Tab, Qt::Key_Tab, Qt::Key_Escape});
        QVERIFY(!m_planner->Shows("Afdrukvoorbeeld"));
    }

    void TheScaleQuestionStartsOnNo_data()
    {
        QTest::addColumn<Qt::Key>("key");
        QTest::newRow("return") << Qt::Key_Return;
        QTest::newRow("tab") << Qt::Key_Tab;
        QTest::newRow("escape") << Qt::Key_Escape;
        QTest::newRow("click on ok") << Qt::Key_unknown;
    }
    void TheScaleQuestionStartsOnNo()
    {
        QFETCH(Qt::Key, key);
        m_planner->Click("Instellingen");
        m_planner->Click("100");
        m_planner->Type("102");
        if (key == Qt::Key_unknown)
            m_planner->Click("Ok");
        else
            Press({key});
        QVERIFY2(FocusText().startsWith("Nee ("), qPrintable(FocusText()));
        Press({Qt::Key_Space});
        QCOMPARE(m_planner->Hub().GetProperties().GetScaleFactor(), 1.0);
    }

    void TheResetOverlayStartsOnCancel()
    {
        m_planner->Click("Instellingen");
        const QQuickItem* const before = Focus();
        Q_EMIT m_planner->MainWindow().resetActionRequested();
        QCOMPARE(FocusText(), QString("Annuleer"));
        Press({Qt::Key_Tab, Qt::Key_Tab});
        QCOMPARE(FocusText(), QString("Annuleer"));
        Press({Qt::Key_Escape});
        QVERIFY(!m_planner->Shows("fabrieksinstellingen"));
        QCOMPARE(Focus(), before);
    }

public Q_SLOTS:
    void Open(const QUrl& address) { m_opened.append(address); }

private:
    void Press(const QVector<Qt::Key>& keys)
    {
        for (const Qt::Key key : keys)
            m_planner->Press(key);
        m_planner->Settle();
    }
    CHour* OpenEmptyLesson()
    {
        CHour* const hour = m_planner->ShowLesson([](CHour& lesson) { return lesson.GetInfos().isEmpty(); });
        m_planner->Run("customDialog.show({source: 'HourEditorDialog.qml', hour: lesson})");
        return hour;
    }

    QQuickItem* Focus() const { return m_planner->Window()->activeFocusItem(); }
    QString FocusText() const { return Focus()->property("text").toString(); }
    const QQuickItem* ListAroundFocus() const
    {
        const QQuickItem* item = Focus()->parentItem();
        while (item && !item->inherits("QQuickFlickable"))
            item = item->parentItem();
        return item;
    }
    bool IsCursorInView() const
    {
        const QQuickItem* const list = ListAroundFocus();
        const QRectF cursor = Focus()->property("cursorRectangle").toRectF();
        return list && list->boundingRect().contains(Focus()->mapRectToItem(list, cursor));
    }
    // True when the focused item is wholly visible or, if it is a high one, fills a third of its list.
    bool IsFocusInView() const
    {
        const QQuickItem* const list = ListAroundFocus();
        if (!list)
            return false;
        const QRectF seen = list->boundingRect() & Focus()->mapRectToItem(list, Focus()->boundingRect());
        return seen.height() >= std::min(Focus()->height() - 1, list->height() / 3);
    }

    std::optional<RunningPlanner> m_planner;
    QList<QUrl> m_opened;
};

ZN_TEST(KeyboardTest)
#include "KeyboardTest.moc"
