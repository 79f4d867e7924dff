#include "app/settings/CProperty.h"
#include "app/ui/CMainWindow.h"
#include "model/agenda/CAbsentRegistrationModel.h"
#include "model/agenda/CDay.h"
#include "model/agenda/CHour.h"
#include "model/backend/CBackendFactory.h"
#include "model/backend/CCourseColorBackend.h"
#include "model/course/CCourse.h"
#include "model/course/CCourseClass.h"
#include "model/course/CCourseColor.h"
#include "model/course/CStudentCourseScheduleModel.h"
#include "model/info/CInfo.h"
#include "model/people/CShowedUser.h"
#include "model/people/CStudent.h"
#include "planner/RunningPlanner.h"
#include "support/TestMain.h"
#include "sync/update/CZadeveUpdater.h"

#include <QCoreApplication>
#include <QQuickItem>
#include <QQuickWindow>
#include <QTemporaryFile>
#include <QTest>

using namespace Zadeve;

#define HOMEWORK "appData.infoCategories.data(appData.infoCategories.index(1, 0), 256)"

// Tests what teachers do in their own agenda, with the keyboard and the mouse.
class AgendaTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void initTestCase() { QVERIFY(m_planner.emplace().Start()); }
    void cleanupTestCase() { m_planner.reset(); }
    void cleanup()
    {
        m_planner->Run("customDialog.clear(); appData.copyInfo = null; globalProperty.scaleFactor = 1;"
                       "mainWindowData.calendar.checked = true");
        m_planner->Settle();
        m_planner->FailAtWarnings();
    }

    void AddsHomeworkWithTheKeyboard()
    {
        CHour* const hour = ShowEmptyLesson();
        QVERIFY(hour);
        RowOf(hour)->forceActiveFocus();
        // The keys open the hour, press "Nieuw" and choose the second category.
        for (const Qt::Key key : {Qt::Key_Return, Qt::Key_Return, Qt::Key_Tab, Qt::Key_Return})
            m_planner->Press(key);
        QCOMPARE(hour->GetInfos().size(), 1);
        const CInfo* const info = hour->GetInfos().first();
        m_planner->Type("blz. 12");
        QVERIFY2(info->property("editing").toBool(), "a half-typed text is not to be saved");
        m_planner->Press(Qt::Key_Escape);
        QVERIFY(!IsDialogOpen());
        QVERIFY(!info->property("editing").toBool());
        QCOMPARE(info->GetText(), QString("blz. 12"));
        m_planner->Settle();
        QVERIFY2(m_planner->Find("blz. 12", 1), "in its hour and among the recent infos");
    }

    void DeletesOnlyWhenSure()
    {
        const CInfo* const info = OpenNewInfo("te schrappen");
        QVERIFY(info);
        m_planner->Click("Verwijderen");
        m_planner->Click("Nee");
        QVERIFY(!info->IsDeleted());
        m_planner->Click("Verwijderen");
        m_planner->Click("Ja");
        m_planner->Click("Ok");
        QVERIFY(info->IsDeleted());
        QVERIFY(!m_planner->Shows("te schrappen"));
    }

    // While an info is being copied, hours are chosen instead of opened, on whatever day.
    void CopiesToTheChosenHours()
    {
        QVERIFY(OpenNewInfo("voor meer klassen"));
        m_planner->Click("Kopiëren naar andere lesuren");
        CHour* const chosen = ShowEmptyLesson();
        QVERIFY(chosen);
        m_planner->Click(RowOf(chosen));
        CHour* const takenBack = m_planner->ShowLesson(
            [&](CHour& hour) { return hour.GetInfos().isEmpty() && hour.GetDay() != chosen->GetDay(); });
        QVERIFY(takenBack);
        m_planner->Click(RowOf(takenBack));
        m_planner->Click(RowOf(takenBack));
        QVERIFY(!IsDialogOpen());
        m_planner->ShowDate(chosen->GetStart().GetDate());
        QVERIFY2(RowOf(chosen)->property("copyTarget").toBool(), "it is still marked");

        m_planner->Click("Bevestig");
        QCOMPARE(chosen->GetInfos().size(), 1);
        QCOMPARE(chosen->GetInfos().first()->GetText(), QString("voor meer klassen"));
        QVERIFY(takenBack->GetInfos().isEmpty());
        QVERIFY(!RowOf(chosen)->property("copyTarget").toBool());
    }

    void AddsAnHourBesideTheTimetable()
    {
        m_planner->ShowDate(RunningPlanner::Monday().addDays(5));
        m_planner->Click("Buiten lessenrooster");
        Retype("00:00", "9u30");
        QVERIFY2(m_planner->Find("09:30", 1), "it doesn't end before it starts");
        m_planner->Click("Koppel cursus");
        m_planner->Click("Wiskunde");
        m_planner->Click("Nieuw");
        m_planner->Click("Taak");
        m_planner->Type("inhaalles");
        m_planner->Click("Ok");
        const CHour* const hour =
            m_planner->Hub().GetDay(RunningPlanner::Monday().addDays(5))->GetHours()->GetHours().last();
        QCOMPARE(hour->GetInfos().size(), 1);
        QCOMPARE(hour->GetInfos().first()->GetStart().GetTime(), QTime(9, 30));
        QVERIFY(hour->GetInfos().first()->GetCourse());
        QVERIFY(m_planner->Shows("09:30") && m_planner->Shows("inhaalles"));
    }

    void ColoursAWholeCourse()
    {
        CHour* const hour = ShowEmptyLesson();
        QVERIFY(hour);
        const QColor before = hour->GetCourseColor()->GetColor();
        m_planner->Click(RowOf(hour));
        m_planner->Click("Kleur");
        m_planner->Press(Qt::Key_Tab);
        m_planner->Press(Qt::Key_Space);
        m_planner->Click("Ja, voor alle lesuren");
        QVERIFY(hour->GetCourseColor()->GetColor() != before);
        QVERIFY(!hour->GetColor().isValid());
    }

    // A lesson without a colour of its own shows that of its course, so that is the one that goes.
    void NoColourTakesAwayWhatIsShown()
    {
        CHour* const hour = ShowEmptyLesson();
        QVERIFY(hour);
        hour->GetCourseColor()->SetColor(Qt::cyan);
        hour->SetColor(Qt::yellow);
        for (const bool courseKeepsIts : {true, false}) {
            m_planner->Click(RowOf(hour));
            m_planner->Click("Kleur");
            m_planner->Click("Geen kleur");
            QVERIFY(!hour->GetColor().isValid());
            QCOMPARE(hour->GetCourseColor()->IsColorValid(), courseKeepsIts);
            m_planner->Click("Ok");
        }
        CCourseColor stored;
        QVERIFY(Screen::WaitFor([&] { return !hour->GetCourseColor()->IsModified(); }));
        QVERIFY(CreateCourseColorBackend()->LoadCourseColor(*hour->GetCourse(), stored,
            m_planner->Hub().GetShowedUser()->GetLoginUser()));
        QVERIFY(!stored.IsColorValid());
    }

    void ALessonWithoutStudentsIsCancelled()
    {
        CHour* const hour = ShowEmptyLesson();
        QVERIFY(hour);
        m_planner->Click(RowOf(hour));
        for (const char* text : {"Leerlingen", "Geen leerlingen"})
            m_planner->Click(text);
        QTest::mouseClick(m_planner->Window(), Qt::LeftButton, {}, {5, 200});
        m_planner->Click("Annuleer");
        QVERIFY(!hour->GetStudentCourseScheduleModel()->IsCourseCancelled());
        for (const char* text : {"Leerlingen", "Geen leerlingen", "dit lesuur, alle toekomstige weken", "Toepassen"})
            m_planner->Click(text);
        QVERIFY(m_planner->Shows("Alle weken"));
        for (const char* text : {"Enkel dit lesuur", "Ok"})
            m_planner->Click(text);
        QCOMPARE(RowOf(hour)->opacity(), 0.5);
        QCOMPARE(hour->GetStudentCourseScheduleModel()->GetApplyMode(), CStudentCourseScheduleModel::ApplyMode::Once);
    }

    void AttendanceShowsWholeNamesAtAnyScale()
    {
        for (const double scale : {1.0, 2.0, 3.0}) {
            m_planner->Run(QString("globalProperty.scaleFactor = %1").arg(scale));
            CHour* const hour = m_planner->ShowLesson();
            QVERIFY(hour);
            m_planner->Run("customDialog.show({source: 'AbsentDialog.qml', model: lesson.absentModel})");
            m_planner->Settle();
            const QList<CStudent*> students = hour->GetCourse()->GetCourseClasses().first()->GetCurrentStudents();
            const QQuickItem* const name = m_planner->Find(students.first()->GetFullName());
            QVERIFY(name);
            QVERIFY2(!name->property("truncated").toBool(), qPrintable(QString::number(scale)));
            m_planner->Run("customDialog.clear()");
        }
    }

    // The other teachers' homework comes with the agendas of the students. What the class has earlier on the day counts
    // too.
    void ShowsWhatTheClassHasElsewhere()
    {
        CHour* const hour = m_planner->ShowLesson();
        QVERIFY(hour);
        m_planner->Run("const early = lesson.AddInfo(" HOMEWORK "); early.text = 'ochtendtoets';"
                       "early.start = lesson.day.date");
        m_planner->Click(RowOf(hour));
        m_planner->Click("Klasagenda");
        QVERIFY(Screen::WaitFor([&] { return m_planner->Shows("Nederlands") || m_planner->Shows("Frans"); }));
        QVERIFY(m_planner->Shows("ochtendtoets"));
    }

    void QuickClicksOnAnArrowAllCount()
    {
        m_planner->ShowDate(RunningPlanner::Monday());
        QTest::mouseDClick(m_planner->Window(), Qt::LeftButton, {},
            m_planner->Find("Volgende dag")->mapToScene({10, 10}).toPoint());
        QCOMPARE(m_planner->MainWindow().GetCurrentDate(), RunningPlanner::Monday().addDays(2));
    }

    void RecentInfosGoOnAsFarAsOneScrolls()
    {
        m_planner->ShowDate(RunningPlanner::Monday().addDays(-70));
        m_planner->Click("Overzicht");
        const QString later = RunningPlanner::Monday().toString("/MM ");
        QVERIFY(Screen::WaitFor([&] {
            TurnWheel(-600);
            return m_planner->Shows(later);
        }));
    }

    // The list stops at the edges of short lessons only.
    void TheWheelReachesAllOfADayWithALongLesson()
    {
        CHour* const hour = m_planner->ShowLesson([](CHour& lesson) {
            return lesson.GetInfos().isEmpty() && lesson.GetDay()->GetHours()->GetHours().first() != &lesson;
        });
        QVERIFY(hour);
        m_planner->Run("lesson.AddInfo(" HOMEWORK ").text = 'regel\\n'.repeat(25)");
        m_planner->Click("Dag");
        const QQuickItem* list = RowOf(hour);
        while (list && !list->inherits("QQuickFlickable"))
            list = list->parentItem();
        QVERIFY(list);
        for (const auto& [edge, distance] : {std::pair{"atYEnd", -240}, {"atYBeginning", 240}}) {
            for (int turn = 0; turn < 20 && !list->property(edge).toBool(); ++turn) {
                TurnWheel(distance);
                QVERIFY(Screen::WaitFor([&] { return !list->property("moving").toBool(); }));
                QTest::qWait(200);
            }
            QVERIFY2(list->property(edge).toBool(), edge);
        }
        hour->GetInfos().first()->SetDeleted(true);
    }

    void TheCourseViewHasLessonsAfterEveryStep()
    {
        // At the end of August, a course of every other week may have no lesson left.
        QVERIFY(m_planner->ShowLesson(
            [](CHour& hour) { return !hour.GetCourse()->weeks && hour.GetCourse()->weekFrequency == 1; }));
        m_planner->Run("appData.courseViewConfiguration.activeCourseID = lesson.course.id");
        m_planner->Click("Cursus");
        for (int step = 0; step < 3; ++step) {
            QTRY_VERIFY2_WITH_TIMEOUT(m_planner->Shows("<b>"), qPrintable(QString::number(step)), 20000);
            // The fuller the list is, the likelier it is that its old height is taken for that of the next lessons.
            m_planner->Run("agenda.courseView.item.readAll()");
            m_planner->Settle();
            m_planner->Press(Qt::Key_Right, Qt::AltModifier);
            m_planner->Settle();
        }
    }

    void TheWeekFollowsItsSettings()
    {
        QVERIFY(OpenNewInfo("af te vinken"));
        m_planner->Click("Ok");
        m_planner->Click("Week");
        for (int layout = 0; layout < 2; ++layout) {
            QVERIFY(m_planner->Shows("af te vinken"));
            m_planner->Click("Huistaak");
            QVERIFY(!m_planner->Shows("af te vinken"));
            m_planner->Click("Huistaak");
            m_planner->Click("Compacte beeldmodus");
        }
    }

    void ANarrowWindowLeavesTheWeekItsRoom()
    {
        m_planner->Window()->setWidth(700);
        m_planner->Click("Week");
        m_planner->Settle();
        QVERIFY(!m_planner->Shows("Opties weekplanning"));
        m_planner->Click("Opties tonen");
        QVERIFY(Screen::WaitFor([&] { return m_planner->Shows("Opties weekplanning"); }));
        m_planner->Window()->setWidth(m_planner->size.width());
    }

    void TheWeekShowsADroppedLessonWithAttendance()
    {
        CHour* const hour = ShowEmptyLesson();
        QVERIFY(hour && hour->GetAbsentModel()->save());
        hour->SetHasError(true);
        m_planner->Click("Week");
        QVERIFY(RowOf(hour));
        hour->SetHasError(false);
    }

    void TheWeekShowsAttendanceAndReadMarks()
    {
        CHour* const hour = m_planner->ShowLesson([](CHour& lesson) { return !lesson.IsAttendanceSubmitted(); });
        QVERIFY(hour);
        m_planner->Click(RowOf(hour));
        for (const char* text : {"Nieuw", "Huistaak", "Ok", "Week"})
            m_planner->Click(text);
        QVERIFY(Screen::WaitFor([&] { return HasIcon(hour, "Unread"); }));
        QVERIFY(!HasIcon(hour, "Absents"));
        QVERIFY(hour->GetAbsentModel()->save());
        QVERIFY(Screen::WaitFor([&] { return HasIcon(hour, "Absents"); }));
    }

    void TimesLeaveTheWeeksInfosTheirWidth()
    {
        m_planner->ShowDate(RunningPlanner::Monday());
        CHour* const hour = AddHourWithInfos(1);
        hour->GetInfos().first()->setProperty("text", "Oudercontactavond");
        m_planner->Click("Week");
        const QQuickItem* const text = m_planner->Find("Oudercontactavond");
        QVERIFY(text && text->width() > 0.8 * RowOf(hour)->width());
    }

    void TheTargetScreenTellsWhoSeesAnInfo()
    {
        for (const auto& [category, audience] : {std::pair{"Huistaak", "de hele cursus"}, {"Notitie", "voor jezelf"}}) {
            m_planner->Click(RowOf(ShowEmptyLesson()));
            for (const char* text : {"Nieuw", category, "Zichtbaar voor"})
                m_planner->Click(text);
            QVERIFY2(m_planner->Shows(audience), category);
            m_planner->Run("customDialog.clear()");
        }
    }

    // An info is for a course or for students. Each button goes when the other choice was made.
    void AnExtraHourIsForACourseOrForStudents()
    {
        m_planner->ShowDate(RunningPlanner::Monday().addDays(5));
        for (const char* text : {"Buiten lessenrooster", "Nieuw", "Huistaak"})
            m_planner->Click(text);
        QVERIFY(m_planner->Shows("Zichtbaar voor"));
        m_planner->Click("Koppel cursus");
        m_planner->Click("Wiskunde (1A)");
        m_planner->Settle();
        QVERIFY(!m_planner->Shows("Zichtbaar voor"));
        QVERIFY2(m_planner->Shows("Dit item is zichtbaar voor: 1A"), "the appointment was his own until now");
        m_planner->Click("Ok");

        for (const char* text : {"Buiten lessenrooster", "Nieuw", "Huistaak"})
            m_planner->Click(text);
        QVERIFY(m_planner->Shows("Koppel cursus"));
        m_planner->Click("Zichtbaar voor");
        m_planner->Click("Leerlingen tonen");
        m_planner->Settle();
        // The first student follows the button and the name of the class.
        m_planner->Click(m_planner->Texts().value(m_planner->Texts().indexOf("Leerlingen verbergen") + 2));
        QVERIFY(m_planner->Shows("Dit item is zichtbaar voor:"));
        m_planner->Click("Ok");
        QVERIFY(Screen::WaitFor([&] { return m_planner->Shows("Nieuw"); }));
        QVERIFY(!m_planner->Shows("Koppel cursus"));
        m_planner->Click("Verwijderen");
        m_planner->Click("Ja");
        m_planner->Settle();
        QVERIFY(m_planner->Shows("Koppel cursus"));
    }

    // Folding a class must not move the dialog away under the mouse.
    void DialogsWithClassesKeepTheirPlace_data()
    {
        QTest::addColumn<QStringList>("clicks");
        QTest::newRow("who sees an info") << QStringList{"Nieuw", "Huistaak", "Zichtbaar voor"};
        QTest::newRow("who follows a lesson") << QStringList{"Leerlingen"};
    }
    void DialogsWithClassesKeepTheirPlace()
    {
        QFETCH(QStringList, clicks);
        m_planner->Click(RowOf(ShowEmptyLesson()));
        for (const QString& text : clicks)
            m_planner->Click(text);
        m_planner->Settle();
        const QPoint fold = m_planner->Find("Leerlingen verbergen")->mapToScene({10, 10}).toPoint();
        for (int click = 0; click < 2; ++click) {
            QTest::mouseClick(m_planner->Window(), Qt::LeftButton, {}, fold);
            m_planner->Settle();
            QVERIFY(m_planner->Shows(click == 0 ? "Leerlingen tonen" : "Leerlingen verbergen"));
        }
    }

    void ATextThatIsCutEndsInDots()
    {
        QVERIFY(ShowEmptyLesson());
        m_planner->Run("appData.dayConfiguration.maxPreviewLines = 2;"
                       "lesson.AddInfo(" HOMEWORK ").text = 'https://example.org\\nblz. 3\\nblz. 4'");
        QVERIFY(Screen::WaitFor([&] { return m_planner->Texts().contains("…"); }));
        m_planner->Run("appData.dayConfiguration.hasMaxPreviewLines = false");
        QVERIFY(Screen::WaitFor([&] { return !m_planner->Texts().contains("…"); }));
    }

    void TheCalendarsArrowsCountFromTheMonthInView()
    {
        // The calendar jumps to a distant month at once, so it isn't moving when it is flicked.
        const QDate shown = RunningPlanner::Monday().addMonths(5);
        m_planner->ShowDate(shown);
        const QQuickItem* const heading = m_planner->Find(QString::number(shown.year()));
        QVERIFY(heading);
        const QString month = heading->property("text").toString();
        const QPoint from = heading->mapToScene({heading->width(), 120}).toPoint();
        QTest::mousePress(m_planner->Window(), Qt::LeftButton, {}, from);
        for (int distance = 0; distance <= 200; distance += 20)
            QTest::mouseMove(m_planner->Window(), from - QPoint(distance, 0), 10);
        QTest::mouseRelease(m_planner->Window(), Qt::LeftButton, {}, from - QPoint(200, 0));
        QVERIFY(Screen::WaitFor([&] { return heading->property("text").toString() != month; }));
        m_planner->Click("Volgende maand");
        QCOMPARE(m_planner->MainWindow().GetCurrentDate(), shown.addMonths(2));
    }

    void AMenuClosesWhenTheViewChanges()
    {
        m_planner->Click("Afdrukken");
        QVERIFY(m_planner->Shows("Afdrukvoorbeeld"));
        m_planner->Press(Qt::Key_5, Qt::ControlModifier);
        m_planner->Settle();
        QVERIFY(m_planner->Shows("Opties weekplanning"));
        QVERIFY(!m_planner->Shows("Afdrukvoorbeeld"));
    }

    void ANoteOfSeveralDaysStandsOnEachOfThem()
    {
        const QDate monday = RunningPlanner::Monday();
        m_planner->ShowDate(monday);
        CHour* const hour = AddHourWithInfos(1);
        hour->SetEnd(QDateTime(monday.addDays(1), QTime(17, 0)));
        hour->GetInfos().first()->SetText("bosklas");
        m_planner->Click("Week");
        m_planner->Settle();
        QCOMPARE(WeekdaysWith("bosklas"), (QList<int>{1, 2}));

        m_planner->Click("bosklas");
        m_planner->Click("Kopiëren naar andere lesuren");
        m_planner->Click("bosklas");
        m_planner->Click("Bevestig");
        QCOMPARE(WeekdaysWith("bosklas"), (QList<int>{1, 1, 2, 2}));

        // The last day comes along with the first one. Then both are the same, and can still be put right.
        m_planner->Click("bosklas");
        for (const auto& [shown, typed] : {std::pair(0, 2), std::pair(3, 2), std::pair(2, 1), std::pair(2, 3)})
            Retype(monday.addDays(shown).toString("dd/MM/yyyy"), monday.addDays(typed).toString("d/M/yyyy"));
        m_planner->Press(Qt::Key_Escape);
        QVERIFY(!IsDialogOpen());
        m_planner->Settle();
        QCOMPARE(WeekdaysWith("bosklas"), (QList<int>{2, 2, 3, 3, 4, 4}));
    }

    void EveryInfoHasItsDayMark()
    {
        m_planner->ShowDate(RunningPlanner::Monday().addDays(6));
        constexpr int count = 12;
        m_planner->Name("markedInfo", AddHourWithInfos(count)->GetInfos().first());
        // The dots lie within the day's cell and have the colour of the infos' category, also on the chosen day.
        const QString marks = R"((function count(item) {
            if (!item.item || !item.date || item.date.getTime() !== calendar.showDate.getTime())
                return Array.from(item.children).reduce((sum, child) => sum + count(child), 0);
            const colour = stylesheet.markColor(markedInfo.category.color);
            const isDot = dot => dot.radius > 0 && dot.visible && Qt.colorEqual(dot.color, colour)
                && dot.x + dot.width <= item.width && dot.y + dot.height <= item.height;
            return Array.from(item.item.children).filter(isDot).length;
        })(calendar))";
        QTRY_COMPARE_WITH_TIMEOUT(m_planner->Run(marks).toInt(), count, 20000);
    }

    void KeepsANewDefaultInfoReady()
    {
        for (const char* text : {"Instellingen", "Nieuw standaard item", "Meebrengen"})
            m_planner->Click(text);
        m_planner->Type("passer");
        for (int line = 0; line < 5; ++line)
            m_planner->Press(Qt::Key_Return);
        m_planner->Type("gom");
        m_planner->Click("Ok");
        m_planner->Settle();
        const QQuickItem* const text = m_planner->Find("Meebrengen: passer");
        QVERIFY(text);
        const QRectF below = m_planner->Find("Nieuw standaard item")->mapRectToItem(text, {0, 0, 1, 1});
        QVERIFY2(text->height() <= below.y(), "the items don't lie over each other");
        m_planner->Click("Ok");
        CHour* const hour = ShowEmptyLesson();
        QVERIFY(hour);
        m_planner->Click(RowOf(hour));
        m_planner->Click("Nieuw");
        m_planner->Click("Meebrengen: passer");
        QCOMPARE(hour->GetInfos().size(), 1);
        QCOMPARE(hour->GetInfos().first()->GetText(), QString("passer\n\n\n\n\ngom"));
    }

    void ScaleFactorKeepsTheSettingsInReach()
    {
        const CProperty& properties = m_planner->Hub().GetProperties();
        m_planner->Click("Instellingen");
        for (const char* refused : {"5", "2000", "x"}) {
            Retype("100", refused);
            QCOMPARE(properties.GetScaleFactor(), 1.0);
        }
        Retype("100", "150");
        QCOMPARE(properties.GetScaleFactor(), 1.5);
        m_planner->Click("Nee (");
        QCOMPARE(properties.GetScaleFactor(), 1.0);
    }

    // The keyboard reaches the link that installs a newer version. An installer that isn't signed is refused.
    void TheSettingsTellOfANewerVersion()
    {
        QTemporaryFile installer;
        QVERIFY(installer.open());
        QVERIFY(m_planner->school.Command("installer 9.9.9.9 " + installer.fileName().toUtf8()));
        CZadeveUpdater* const updater = m_planner->Run("appData.zadeveUpdater").value<CZadeveUpdater*>();
        QVERIFY(updater && m_planner->Hub().RunOnWorker([&] { QVERIFY(updater->CheckForNewVersion(0)); }));
        m_planner->Click("Instellingen");
        QVERIFY(m_planner->Shows("beschikbaar: 9.9.9.9"));
        m_planner->Find("Herstel webdata")->parentItem()->forceActiveFocus();
        m_planner->Press(Qt::Key_Backtab);
        const QString onlyThis = "Uw huidige versie is " + updater->GetCurrentVersion() + '.';
        bool isRefused = false;
        const auto leave = [&] {
            isRefused = m_planner->Shows("Fout tijdens update");
            m_planner->Press(Qt::Key_Escape);
        };
        m_planner->Answering("MessageBox.qml", leave, [&] {
            m_planner->Press(Qt::Key_Return);
            QVERIFY(Screen::WaitFor([&] { return isRefused && m_planner->Shows(onlyThis); }));
        });
        QVERIFY(m_planner->warnings.Take().contains("signer"));
    }

    void ChangesTheLanguageAtOnce()
    {
        m_planner->ShowDate(RunningPlanner::Monday());
        for (const char* text : {"Instellingen", "Français"})
            m_planner->Click(text);
        QVERIFY(m_planner->Shows("Paramètres"));
        m_planner->Press(Qt::Key_Escape);
        QVERIFY(m_planner->Shows("Semaine") && m_planner->Shows("lu " + RunningPlanner::Monday().toString("d/M")));
        for (const char* text : {"Paramètres", "Nederlands"})
            m_planner->Click(text);
        QVERIFY(m_planner->Shows("Instellingen"));
    }

private:
    // Turns the mouse wheel over the left half of the window.
    void TurnWheel(int distance)
    {
        const QPoint place(m_planner->size.width() * 2 / 5, m_planner->size.height() / 2);
        QWheelEvent wheel(place, place, {}, {0, distance}, Qt::NoButton, {}, Qt::NoScrollPhase, false);
        wheel.setTimestamp(m_wheelTime += 100);
        QCoreApplication::sendEvent(m_planner->Window(), &wheel);
        m_planner->Settle();
    }
    bool IsDialogOpen() { return m_planner->Run("customDialog.inUse").toBool(); }
    CHour* ShowEmptyLesson()
    {
        return m_planner->ShowLesson([](CHour& hour) { return hour.GetInfos().isEmpty(); });
    }
    QQuickItem* RowOf(CHour* hour) { return m_planner->FindHour(hour); }
    bool HasIcon(CHour* hour, const QString& name)
    {
        m_planner->Name("row", RowOf(hour));
        return m_planner
            ->Run(QString("(function has(item) {"
                          "return item.name === '%1' || Array.from(item.children).some(has); })(row)")
                      .arg(name))
            .toBool();
    }
    // The days under which the week shows the text, from Monday on.
    QList<int> WeekdaysWith(const QString& text)
    {
        QList<int> days;
        for (int i = 0; const QQuickItem* item = m_planner->Find(text, i); ++i) {
            const CHour* hour = nullptr;
            for (; item && !hour; item = item->parentItem())
                hour = qobject_cast<CHour*>(item->property("hour").value<QObject*>());
            if (hour)
                days.append(hour->GetDay()->GetDate().GetDate().dayOfWeek());
        }
        std::sort(days.begin(), days.end());
        return days;
    }
    // Adds an hour with `count` homework infos to the shown day.
    CHour* AddHourWithInfos(int count)
    {
        CHour* const hour = m_planner->Run("agenda.day.day.AddCustomHour()").value<CHour*>();
        m_planner->Name("extra", hour);
        for (int info = 0; info < count; ++info)
            m_planner->Run("extra.AddInfo(" HOMEWORK ")");
        return hour;
    }
    // Types a new homework into an empty lesson, and leaves the hour editor open.
    CInfo* OpenNewInfo(const QString& text)
    {
        CHour* const hour = ShowEmptyLesson();
        if (!hour)
            return nullptr;
        m_planner->Click(RowOf(hour));
        m_planner->Click("Nieuw");
        m_planner->Click("Huistaak");
        m_planner->Type(text);
        return hour->GetInfos().value(0);
    }
    void Retype(const QString& shown, const QString& text)
    {
        m_planner->Click(shown);
        m_planner->Press(Qt::Key_A, Qt::ControlModifier);
        m_planner->Type(text);
        m_planner->Press(Qt::Key_Return);
        m_planner->Settle();
    }

    std::optional<RunningPlanner> m_planner;
    ulong m_wheelTime = 0;
};

ZN_TEST(AgendaTest)
#include "AgendaTest.moc"
