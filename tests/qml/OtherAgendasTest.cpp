#include "app/ui/CMainWindow.h"
#include "model/agenda/CHour.h"
#include "model/course/CCourse.h"
#include "model/people/CShowedUser.h"
#include "model/people/CTeacher.h"
#include "planner/RunningPlanner.h"
#include "support/TestMain.h"

#include <QQuickItem>
#include <QTest>

using namespace Zadeve;

// Tests the agendas of students, as teachers, parents and the students themselves see them.
class OtherAgendasTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void ATeacherLeafsThroughAClass()
    {
        RunningPlanner planner;
        QVERIFY(planner.Start());
        planner.ShowDate(RunningPlanner::Monday());
        const QString teacher = NameShown(planner);
        planner.Click("Instellingen overzicht");
        QVERIFY2(!planner.Shows("Leerkrachten"), "who wrote an item only matters in a student's agenda");
        planner.Click("Ok");
        planner.Click("Kies agenda...");
        planner.Click("Wiskunde");
        QVERIFY(Screen::WaitFor([&] { return !planner.Shows("Kies een cursus"); }));
        if (planner.Shows("Kies een klas"))
            planner.Press(Qt::Key_Return);
        QVERIFY(Screen::WaitFor([&] { return planner.Shows("Kies een leerling"); }));
        // A keyboard on the screen commits a word only when it is finished.
        for (const QString composed : {"geen leerling", ""}) {
            QInputMethodEvent event(composed, {});
            QCoreApplication::sendEvent(planner.Window()->activeFocusItem(), &event);
            QCOMPARE(planner.Run("customDialog.content.shownEntries.length").toInt() == 0, !composed.isEmpty());
        }
        planner.Press(Qt::Key_Return);
        QVERIFY(planner.WaitUntilIdle());
        const QString first = NameShown(planner);
        QVERIFY(first != teacher);
        QCOMPARE(planner.MainWindow().GetCurrentDate(), RunningPlanner::Monday());
        // The next keys go to this agenda, and Return doesn't open the choice again.
        planner.Press(Qt::Key_Return);
        QVERIFY(!planner.Run("customDialog.inUse").toBool());
        planner.Press(Qt::Key_End);
        planner.Settle();
        QCOMPARE(planner.Run("activeFocusItem.text").toString(), "Buiten lessenrooster");
        QVERIFY(planner.Shows("<b>Frans") || planner.Shows("<b>Nederlands"));
        QVERIFY(!planner.Shows("Geen recente infos"));
        QVERIFY(Screen::WaitFor([&] { return planner.school.ReadStateFile("requests.log").contains("\tphoto\t"); }));

        for (const bool isShown : {false, true}) {
            for (const char* text : {"Instellingen overzicht", "Leerkrachten", "Ok"})
                planner.Click(text);
            QVERIFY(Screen::WaitFor([&] { return planner.Shows("Geen recente infos") != isShown; }));
        }

        // What a teacher notes here is for the student.
        const auto isColleagues = [&](CHour& hour) { return hour.GetCourse()->GetTeacher()->name != teacher; };
        planner.Click(planner.FindHour(planner.ShowLesson(isColleagues)));
        for (const char* text : {"Nieuw", "Notitie"})
            planner.Click(text);
        QVERIFY(planner.Shows("Dit item is zichtbaar voor: " + first));
        planner.Click("Ok");

        QVERIFY(Leaf(planner, "Vorige leerling") != first);
        QCOMPARE(Leaf(planner, "Volgende leerling"), first);
        planner.Click("Kies agenda...");
        QCOMPARE(Leaf(planner, "Eigen agenda"), teacher);
        QVERIFY(planner.Shows("Volgende dag"));

        // The lesson of the colleague now stands here too, and whatever follows is for its class.
        CHour* const lesson = planner.ShowLesson(isColleagues);
        QVERIFY(lesson);
        planner.Click(planner.FindHour(lesson));
        for (const char* text : {"Nieuw", "Huistaak"})
            planner.Click(text);
        QVERIFY(planner.Shows("Dit item is zichtbaar voor: " + lesson->GetCourse()->GetClassNames()));
    }

    void ParentsStartWithTheirFirstChild()
    {
        RunningPlanner planner;
        QVERIFY(planner.Start(RunningPlanner::Parents));
        QVERIFY(planner.Hub().GetShowedUser()->IsStudent());
        const QString first = NameShown(planner);
        QVERIFY(Leaf(planner, "Volgende leerling") != first);
        QCOMPARE(Leaf(planner, "Volgende leerling"), first);
        QVERIFY(!planner.Shows("Inlezen van externe opdrachten"));
        planner.Click("Overzicht");
        QVERIFY(planner.Shows(first));
        planner.Run("mainWindowData.calendar.checked = true");

        // Parents have no name that could stand before what they write.
        planner.Click(planner.FindHour(planner.ShowLesson()));
        planner.Click("Nieuw");
        planner.Click("Notitie");
        planner.Type("boek meenemen");
        planner.Click("Ok");
        QVERIFY(Screen::WaitFor([&] { return planner.Shows("boek meenemen"); }));
        QVERIFY(!planner.Shows("() "));

        // The children have other courses. Each shows one of his own, while the choice is kept.
        planner.ShowDate(RunningPlanner::Monday());
        planner.Click("Cursus");
        const int chosen = planner.Run("appData.courseViewConfiguration.activeCourseID").toInt();
        for (int child = 0; child < 2; ++child) {
            QVERIFY(Screen::WaitFor([&] { return planner.Shows("<b>") || planner.Shows("Geen lesuren"); }));
            QVERIFY2(planner.Shows("<b>"), qPrintable(NameShown(planner)));
            Leaf(planner, "Volgende leerling");
        }
        QCOMPARE(planner.Run("appData.courseViewConfiguration.activeCourseID").toInt(), chosen);
        planner.Run("mainWindowData.calendar.checked = true");

        // The children are still known after the school's lists were read anew.
        planner.Hub().ReDownloadTables();
        QVERIFY(planner.WaitUntilIdle());
        QVERIFY(Leaf(planner, "Volgende leerling") != first);
    }

    void ParentsOfAnOnlyChildLeafThroughDays()
    {
        RunningPlanner planner;
        QVERIFY(planner.Start({"ouder", "boterham"}));
        planner.ShowDate(RunningPlanner::Monday());
        planner.Press(Qt::Key_Right, Qt::AltModifier);
        planner.Click("Volgende dag");
        QCOMPARE(planner.MainWindow().GetCurrentDate(), RunningPlanner::Monday().addDays(2));
        planner.Click("Week");
        planner.Click("Vorige week");
        QCOMPARE(planner.MainWindow().GetCurrentDate(), RunningPlanner::Monday().addDays(-5));
    }

    void AStudentTicksOffAndNotes()
    {
        RunningPlanner planner;
        QVERIFY(planner.Start(RunningPlanner::Student));
        QVERIFY(!planner.Shows("Kies agenda..."));
        CHour* const hour = planner.ShowLesson([](CHour& lesson) { return !lesson.GetInfos().isEmpty(); });
        QVERIFY(hour);
        planner.Click(planner.FindHour(hour));
        for (const char* ofTeachers : {"Verwijderen", "Aanwezigen", "Leerlingen", "Klasagenda"})
            QVERIFY2(!planner.Shows(ofTeachers), ofTeachers);
        planner.Click("Nieuw");
        planner.Click("Notitie");
        planner.Type("turnzak niet vergeten");
        QCOMPARE(planner.Close(), QStringList{"Gegevens succesvol upgeload."});
        QVERIFY(planner.school.ReadStateFile("uploads.xml").contains("turnzak niet vergeten"));
    }

    void AStudentKeepsHisLessonsAfterTheCourseView()
    {
        RunningPlanner planner;
        QVERIFY(planner.Start(RunningPlanner::Student));
        planner.ShowDate(RunningPlanner::Monday());
        planner.Click("Cursus");
        const QString heading = planner.Run("agenda.courseView.item.courseName()").toString();
        QVERIFY(!heading.isEmpty());
        planner.Hub().ReDownloadTables();
        QVERIFY(planner.WaitUntilIdle());
        QCOMPARE(planner.Run("agenda.courseView.item.courseName()").toString(), heading);

        // Where there is little room, the heading leaves the arrows free.
        planner.Run("globalProperty.scaleFactor = 2");
        planner.Settle();
        const QQuickItem* const texts = planner.Find(heading)->parentItem();
        QVERIFY(texts->width() <= texts->parentItem()->width());
        planner.Click("Dag");
        QVERIFY(planner.ShowLesson());
    }

private:
    static QString NameShown(RunningPlanner& planner) { return planner.Run("appData.showedUsername").toString(); }
    static QString Leaf(RunningPlanner& planner, const char* button)
    {
        planner.Click(button);
        planner.WaitUntilIdle();
        return NameShown(planner);
    }
};

ZN_TEST(OtherAgendasTest)
#include "OtherAgendasTest.moc"
