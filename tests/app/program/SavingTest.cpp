#include "app/program/CProgram.h"
#include "app/settings/CProperty.h"
#include "app/ui/CMainWindow.h"
#include "model/agenda/CHour.h"
#include "model/course/CCourse.h"
#include "model/course/CCourseClass.h"
#include "model/info/CInfo.h"
#include "model/info/CInfos.h"
#include "model/people/CStudent.h"
#include "planner/RunningPlanner.h"
#include "store/database/CZadeveSqLiteDB.h"
#include "support/TestMain.h"

#include <QCloseEvent>
#include <QCoreApplication>
#include <QTest>

using namespace Zadeve;

namespace {

bool Run(const QString& sql)
{
    return CZadeveSqLiteDB::GetCurrent()->Execute(sql);
}

bool IsStored(const QString& text, const QString& table = "Info")
{
    ZnSqLite::CSqLiteStatement rows;
    CZadeveSqLiteDB::GetCurrent()->Prepare(QString("SELECT 1 FROM %1 WHERE Text = '%2';").arg(table, text), rows);
    return rows.Step();
}

// Leaves the cursor in the new info's field.
void TypeNote(RunningPlanner& planner, const QString& text)
{
    for (const char* button : {"Buiten lessenrooster", "Nieuw", "Notitie"})
        planner.Click(button);
    planner.Type(text);
}

// False when the window stays open.
bool CloseWindow(RunningPlanner& planner, const std::function<void()>& answer)
{
    QCloseEvent event;
    planner.Answering("MessageBox.qml", answer, [&] { QCoreApplication::sendEvent(planner.Window(), &event); });
    return event.isAccepted();
}

} // namespace

// Tests when typed text reaches the database, and what the user sees when it can't.
class SavingTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void ATextIsSavedOnceItsEditorHasClosed()
    {
        RunningPlanner planner;
        QVERIFY(planner.Start());
        TypeNote(planner, "");
        QVERIFY(planner.Run("activeFocusItem.info.editing").toBool());
        planner.Type("half");
        planner.Hub().SaveInBackground();
        // The class agenda asks for this whenever infos were downloaded.
        planner.Hub().SaveInfos();
        // A message takes the focus, but doesn't end the sentence.
        planner.MainWindow().Announce("Nieuws", {}, MessageButton::Ok, {});
        QVERIFY(planner.Run("messages.activeFocus").toBool());
        planner.Hub().SaveInBackground();
        QVERIFY(!IsStored("half"));
        planner.Press(Qt::Key_Escape);

        planner.Type("way");
        planner.Click("Zichtbaar voor");
        planner.MainWindow().Announce("Nieuws", {}, MessageButton::Ok, {});
        planner.Press(Qt::Key_Escape);
        planner.Hub().SaveInBackground();
        QVERIFY2(!IsStored("halfway"), "while the user chooses who sees it");
        planner.Press(Qt::Key_Escape);
        planner.Press(Qt::Key_Escape);
        QTRY_VERIFY(IsStored("halfway"));
        QVERIFY(planner.WaitUntilIdle());
        QVERIFY(!planner.school.ReadStateFile("requests.log").contains("\tupload\t"));

        // An item that was stored before waits as well.
        const auto hasUploaded = [&] { return planner.school.ReadStateFile("uploads.xml").contains("halfway"); };
        // "Overzicht" lists it too.
        planner.Click("halfway", 1);
        planner.Click("Zichtbaar voor");
        planner.Hub().RequestUpload();
        QVERIFY(planner.WaitUntilIdle());
        QVERIFY(!hasUploaded());
        planner.Press(Qt::Key_Escape);
        planner.Hub().RequestUpload();
        QTRY_VERIFY(hasUploaded());
    }

    void ADefaultItemIsSavedOnceTheSettingsHaveClosed()
    {
        RunningPlanner planner;
        QVERIFY(planner.Start());
        for (const char* button : {"Instellingen", "Nieuw standaard item", "Huistaak"})
            planner.Click(button);
        planner.Type("Leesboek");
        planner.Click("Ok");
        planner.Click("Ok");
        QTRY_VERIFY(IsStored("Leesboek", "DefaultInfo"));
    }

    void LeavingTheWindowSavesDuringTheFirstDownload()
    {
        RunningPlanner planner;
        QVERIFY(planner.Start());
        planner.End();
        QVERIFY(planner.school.Command("fail silence@8") && planner.OpenWindow());
        planner.Program().SignInAndLoad();
        QVERIFY(Screen::WaitFor([&] { return planner.Hub().IsUserDataReady(); }));
        planner.Hub().GetInfos()->Insert(CreateInfo())->SetText("onderweg");

        Q_EMIT qGuiApp->applicationStateChanged(Qt::ApplicationInactive);
        QCOMPARE(planner.Hub().GetStatus(), CHubStatus::Started);
        QVERIFY(IsStored("onderweg"));
    }

    void ATimeIsSavedThoughAnotherWindowIsInFront()
    {
        RunningPlanner planner;
        QVERIFY(planner.Start());
        TypeNote(planner, "uitstap");
        planner.Click("00:00", 1);
        planner.Type("16:20");
        QWindow other;
        other.show();
        other.requestActivate();
        QVERIFY(Screen::WaitFor([&] { return !planner.Window()->isActive(); }));
        planner.Hub().PrepareForClose(false);
        QVERIFY(planner.school.ReadStateFile("uploads.xml").contains("162000</End>"));
    }

    void ClosingAsksBeforeItLosesAText()
    {
        RunningPlanner planner;
        QVERIFY(planner.Start());
        TypeNote(planner, "kostbaar");
        QVERIFY(Run("PRAGMA query_only = 1;"));
        QStringList question;
        QVERIFY(!CloseWindow(planner, [&] {
            question = planner.Texts().mid(0, 2);
            planner.Press(Qt::Key_Return);
        }));
        QCOMPARE(planner.warnings.Take(), QString("The agenda's database: attempt to write a readonly database"));
        QCOMPARE(question.value(0), QString("Opslaan is mislukt."));
        QCOMPARE(question.value(1), QString("Toch afsluiten? Wat niet is opgeslagen, gaat verloren."));
        QCOMPARE(planner.Hub().GetStatus(), CHubStatus::Loaded);
        QVERIFY(planner.Shows("kostbaar"));

        QVERIFY(CloseWindow(planner, [&] { planner.Click("Ja"); }));
        QVERIFY(planner.Hub().HasUnsavedChanges());
    }

    void ParentsAreNotLockedOutByAFailedSave()
    {
        RunningPlanner planner;
        QVERIFY(planner.Start(RunningPlanner::Parents));
        QVERIFY(Run("CREATE TRIGGER Refuse BEFORE INSERT ON UserProperty BEGIN SELECT RAISE(FAIL, 'full'); END;"));
        planner.End();
        QVERIFY(planner.OpenWindow());
        planner.Program().SignInAndLoad();
        QVERIFY(Screen::WaitFor([&] { return planner.Shows("Opslaan is mislukt."); }));
        planner.Click("Ok");
        QVERIFY(Screen::WaitFor([&] { return !planner.Run("dialogOpen").toBool(); }));
        QCOMPARE(planner.warnings.Take(), QString("The agenda's database: full"));
    }

    void AnEditInAStudentsAgendaShowsInTheOwn()
    {
        RunningPlanner planner;
        QVERIFY(planner.Start());
        CAppData& hub = planner.Hub();
        const auto isEmpty = [](CHour& hour) { return hour.GetInfos().isEmpty(); };
        CHour* lesson = planner.ShowLesson(isEmpty);
        QVERIFY(lesson);
        const COleDateTime start = lesson->GetStart();
        const int studentID = lesson->GetCourse()->GetCourseClasses().first()->GetCurrentStudents().first()->GetID();
        // The student's first download makes the hub read everything anew, which would hide an old text.
        QVERIFY(hub.ShowStudent(hub.findStudent(studentID)) && planner.WaitUntilIdle());
        hub.ShowOwn();
        QVERIFY(planner.WaitUntilIdle());
        lesson = planner.ShowLesson(isEmpty);
        QVERIFY(lesson);
        planner.Click(planner.FindHour(lesson));
        for (const char* button : {"Nieuw", "Huistaak"})
            planner.Click(button);
        planner.Type("oud");
        planner.Press(Qt::Key_Escape);
        lesson->GetInfos().first()->addStudentTarget(hub.findStudent(studentID));

        QVERIFY(hub.ShowStudent(hub.findStudent(studentID)) && planner.WaitUntilIdle());
        const auto hasInfo = [&](CHour& hour) { return hour.GetStart() == start && !hour.GetInfos().isEmpty(); };
        CHour* const his = planner.ShowLesson(hasInfo);
        QVERIFY(his);
        his->GetInfos().first()->SetText("verbeterd");
        hub.ShowOwn();
        CHour* const own = planner.ShowLesson(hasInfo);
        QVERIFY(own);
        QCOMPARE(own->GetInfos().first()->GetText(), QString("verbeterd"));
    }

    void OnlyAConfirmedScaleIsKept()
    {
        RunningPlanner planner;
        const auto scaleAtNextStart = [&] {
            planner.Close();
            return planner.Start() ? planner.Hub().GetProperties().GetScaleFactor() : -1;
        };
        const auto ask = [&](int percent) {
            planner.Click("Instellingen");
            planner.Run(QString("customDialog.content.settings.setScaleFactor(%1)").arg(percent));
        };
        QVERIFY(planner.Start(RunningPlanner::Student, {"-ScaleFactor:150"}));
        QCOMPARE(scaleAtNextStart(), 1.5);

        ask(75);
        planner.Hub().PrepareForClose(false);
        QCOMPARE(planner.Hub().GetProperties().GetScaleFactor(), 1.5);
        QCOMPARE(scaleAtNextStart(), 1.5);

        ask(125);
        planner.Click("Ja");
        QCOMPARE(scaleAtNextStart(), 1.25);
    }
};

ZN_TEST(SavingTest)
#include "SavingTest.moc"
