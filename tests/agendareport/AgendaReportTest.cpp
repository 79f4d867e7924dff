#include "agendareport/PrintedSchool.h"
#include "model/people/CShowedUser.h"
#include "platform/version/ProgramVersion.h"
#include "report/definitions/catalogue/CPrintDocDefinition.h"
#include "report/output/run/CPrintObjects.h"
#include "report/output/wizard/CPrintWizard.h"
#include "report/support/LanguageGuide.h"
#include "support/TestMain.h"

#include <QApplication>
#include <QFileInfo>

using namespace Zadeve;

namespace {

QString Line(const QString& expression, const QString& more = {})
{
    return "{ Edit | Rect=0 0 1500 60 | Extent=ExtentTop | Expression=" + expression + " | " + more + " | } | ";
}

// Returns a repeat whose name is its kind with an s added.
QString Repeat(const QString& kind, const QString& join, const QString& body)
{
    return "{ Repeat | Name=" + kind + "s | Items=" + kind + (join.isEmpty() ? "" : " | Join=" + join) + " | " + body
           + " | } | ";
}

QString Days(const QString& person, const QString& body)
{
    return Repeat(person, {}, Repeat("Day", person + 's', body));
}
QString Hours(const QString& person, const QString& body)
{
    return Days(person, Repeat("Hour", "Days", body));
}
QString Infos(const QString& person, const QString& body)
{
    return Hours(person, Repeat("Info", "Hours", body));
}
QString Flags(const QString& a, const QString& b, const QString& c)
{
    return QString("If(%1, \"a\", \"\") + If(%2, \"b\", \"\") + If(%3, \"c\", \"\")").arg(a, b, c);
}

// Lets the objects go that wait for the event loop, and counts them.
class DeferredDeletions : public QObject
{
public:
    int Run()
    {
        qApp->installEventFilter(this);
        QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
        return m_count;
    }

    bool eventFilter(QObject*, QEvent* event) override
    {
        m_count += event->type() == QEvent::DeferredDelete;
        return false;
    }

private:
    int m_count = 0;
};

const QStringList Ann{"Ann"};
const QStringList An{"Aerts An"};
const QStringList Class4A{"Wiskunde (4A)"};
const QString NothingToPrint = "Voor deze periode is er niets af te drukken.";

QString ReadSampleCatalogue()
{
    QFile file(ZN_SAMPLE_CATALOGUE);
    return file.open(QIODevice::ReadOnly) ? QString::fromLatin1(file.readAll()) : QString();
}

void TickOptions(AgendaReport& report)
{
    report.inWizard = [choosePeople = report.inWizard](CPrintWizard& wizard) {
        choosePeople(wizard);
        for (CPrintCondition& condition : wizard.GetSelectedDefinition()->conditions)
            condition.SetActive(true);
    };
}

} // namespace

class AgendaReportTest : public QObject
{
    Q_OBJECT
private Q_SLOTS:
    void Prints_data()
    {
        QTest::addColumn<QString>("definition");
        QTest::addColumn<QStringList>("people");
        QTest::addColumn<QString>("texts");
        const auto row = [](const char* name, const QString& definition, const QStringList& people,
                             const QString& texts) { QTest::newRow(name) << definition << people << texts; };
        const QString onMonday = "Condition=Day(Hour.Day.Date) == 7 | ";

        row("students", Repeat("Student", {}, Line("Student.Name + [Student.FirstName] + Student.Class.Name")), Class4A,
            "AertsAn4A, BaertBert4A");
        row("days for each", Days("Student", Line("Day.Date", "Formula=%1<%d/%m>")), Class4A,
            "07/10, 08/10, 07/10, 08/10");
        row("hours, also free ones", Hours("Teacher", onMonday + Line("Hour.Start", "Formula=%1<%H:%M>")), Ann,
            "09:00, 10:00, 11:00");
        row("a free hour has no course",
            Hours("Teacher", onMonday + Line("Hour.Course.Teacher.FullName") + Line("Hour.RoomNames")), Ann,
            "Ann, A1, Ann");
        row("a student's lessons",
            Hours("Student", onMonday + Line("Hour.DefaultText")
                                 + Line("Hour.CourseHour.Course.ClassNames", "PrintIf=Hour.HasInfos")),
            An, "Wiskunde (Ann - 4A - A1), 4A, Frans (Bo - 4A), Statistiek (Ann - 4A, 4B)");
        row("the hours of one course",
            Repeat("Teacher", {},
                Repeat("Course", "Teachers",
                    Line("Course.Subject.Name")
                        + Repeat("Day", "Teachers",
                            Repeat("Hour", "Days, Courses", Line("Hour.Start", "Formula=%1<%d %H>"))))),
            Ann, "Wiskunde, 07 09, 08 09, Statistiek, 07 11");
        row("infos", Infos("Teacher", Line("Info.Category.Name + \" \" + Info.Text")), Ann,
            "Huistaak oefening, Notitie geheim, Lesonderwerp machten, Toets breuken");
        row("an info has times of its own",
            Infos("Student", "Condition=Info.Text == \"zee\" | " + Line("Info.End", "Formula=%1<%H:%M>")), Class4A,
            "18:00");
        row("categories",
            Infos("Teacher",
                Line(Flags("Info.Category.InSurvey", "Info.Category.IsPrivate", "Info.Category.IsAcitivity"))),
            Ann, "a, b, a");
        row("nobody's private notes in a student's agenda", Infos("Student", Line("Info.Text")), An,
            "oefening, machten, breuken");
        row("the lesson is off for who is away",
            Infos("Student", "Condition=Info.HasError && Hour.HasError | " + Line("Student.FirstName + Info.Text")),
            Class4A, "Bertmachten, Bertbreuken");

        row("sorted", Repeat("Student", {}, "Order=Student.FirstName DESC | " + Line("Student.FirstName")), Class4A,
            "Bert, An");
        row("Parent passes over the nearest",
            Repeat("Student", {}, Repeat("Student (inner)", {}, Line("Parent.Student.FirstName + Student.FirstName"))),
            Class4A, "AnAn, AnBert, BertAn, BertBert");
        row("by name",
            Repeat("Student", {},
                Repeat("Student (inner)", {},
                    "Condition=IsFirstEncounter(Student) | " + Line("Object(Students).Student.FirstName"))),
            Class4A, "An, An");
        row("by a name that comes later",
            Repeat("Student", {},
                Line("1", "PrintIf=Object(Later).Student.FirstName == \"An\"")
                    + Line("Student.FirstName", "Name=Later")),
            Class4A, "1, An, Bert");
        row("by name in a measure",
            Repeat("Student", {},
                "{ Edit | Rect=0 0 (99 * Len(Object(Students).Student.Name)) 60 | Expression=Student.FirstName | } | "),
            Class4A, "An, Bert");
        row("in a variable",
            Repeat("Student", {}, "{ Code | Global Who=Student | } | ") + Line("\"last: \" + Who.FirstName + \"!\""),
            Class4A, "last: Bert!");
        row("version", Line("&KwotelReportVersion;"), Ann, ProgramVersion());

        row("not joined", Repeat("Teacher", {}, Repeat("Day", {}, Line("Day.Date"))), Ann, "");
        row("no such kind", Repeat("student", {}, Line("1")), An, "");
    }
    void Prints()
    {
        QFETCH(QString, definition);
        QFETCH(QStringList, people);
        PrintedSchool school;
        QTEST(AgendaReport(school, definition, people).Texts(), "texts");
    }

    void Complains_data()
    {
        QTest::addColumn<QString>("definition");
        QTest::addColumn<QString>("message");
        QTest::newRow("outside its repeat") << Line("Hour.Start") << "Ongekend woord: Hour";
        QTest::newRow("no such field") << Repeat("Teacher", {}, Line("Teacher.Name")) << "Ongekend woord: Teacher";
        QTest::newRow("of a variable") << Repeat("Teacher", {}, "{ Code | Global Who=Teacher | } | " + Line("Who.Name"))
                                       << "Ongekend woord: Who.Name";
        QTest::newRow("further on") << Infos("Teacher", Line("Info.Category.IsActivity")) << "Ongekend woord: Info";
        QTest::newRow("of an object that is misspelt")
            << Line("1", "PrintIf=Object(Leerling).Student.Class.Name == \"4A\"")
            << "Koppeling van verkeerde type objecten onder de naam 'Leerling'.";
        QTest::newRow("a join that gives nothing") << Repeat("Teacher", {}, Repeat("Hour", "Teachers", Line("1")))
                                                   << "Join kan niet worden gedefinieerd:\nTeachers";
    }
    void Complains()
    {
        QFETCH(QString, definition);
        QFETCH(QString, message);
        PrintedSchool school;
        const QString errors = AgendaReport(school, definition, Ann).Texts();
        QVERIFY2(errors.contains(message), qPrintable(errors));
    }

    void Period_data()
    {
        QTest::addColumn<int>("lastDay");
        QTest::addColumn<QString>("courses");
        QTest::newRow("backwards") << 6 << "";
        QTest::newRow("one day") << 7 << "Wiskunde, Statistiek";
        QTest::newRow("the courses change") << 14 << "Wiskunde, Statistiek, Frans";
    }
    void Period()
    {
        QFETCH(int, lastDay);
        PrintedSchool school;
        AgendaReport report(school, Repeat("Teacher", {}, Repeat("Course", "Teachers", Line("Course.Subject.Name"))),
            Ann);
        report.to = {2024, 10, lastDay};
        QTEST(report.Texts(), "courses");
    }

    void FetchesEachAgendaOnce()
    {
        PrintedSchool school;
        school.reportHost.download = [] { return Download::Failed; };
        // Dirk has Ann's id.
        AgendaReport report(school,
            Days("Student", Line("1")) + Hours("Student", Line("1")) + Days("Teacher", Line("1")),
            {"Ann", "Denis Dirk"});
        QVERIFY(report.Render());
        QCOMPARE(school.reportHost.synchronized, QStringList({"17/7 2024-10-07", "285/7 2024-10-07"}));
        QCOMPARE(school.reportHost.notices, QStringList());
        report.document.ReportMissingData();
        report.document.ReportMissingData();
        QCOMPARE(school.reportHost.notices, QStringList("failed"));
    }

    void WaitsOnceForASilentService()
    {
        PrintedSchool school;
        school.reportHost.download = [] { return Download::WithoutConnection; };
        const QString homework = "Condition=Info.Text == \"oefening\" | " + Line("Student.FirstName");
        AgendaReport report(school, Infos("Student", homework), Class4A);
        QCOMPARE(report.Texts(), "An, Bert");
        QCOMPARE(school.reportHost.synchronized.size(), 1);
        report.document.ReportMissingData();
        QCOMPARE(school.reportHost.notices, QStringList("failed"));
    }

    void FreesOnlyItsOwnObjectsAfterTheCopy()
    {
        PrintedSchool school;
        CZadevePrintDocument document(school.reportHost, *school.data.GetShowedUser());
        document.SetChoice({{}, {}, {2024, 10, 7}, {2024, 10, 8}});
        QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
        const QPointer<QObject> ofAScreen = new QObject;
        ofAScreen->deleteLater();
        QVERIFY(!document.GetUserData({UserType::Student, 1, NoID}).days.empty());
        QVERIFY(ofAScreen);
        QCOMPARE(DeferredDeletions().Run(), 1);
    }

    void KeepsWhatTheLoginMayNotSee()
    {
        PrintedSchool school;
        school.reportHost.maySeeStudents = false;
        AgendaReport forbidden(school, Infos("Student", Line("Info.Text")), Class4A);
        QCOMPARE(forbidden.Texts(), "");
        forbidden.document.ReportMissingData();
        QCOMPARE(school.reportHost.notices, QStringList("forbidden"));
        QVERIFY(school.reportHost.synchronized.isEmpty());
        QCOMPARE(school.data.login.GetUser()->id, 7);

        school.SignIn({UserType::Student, 1, NoID});
        AgendaReport own(school, Infos("Student", Line("Info.Text + Student.Class.Name")), An);
        QCOMPARE(own.Texts(), "oefening4A, dagboek4A, machten4A, breuken4A");
        QVERIFY(own.document.GetUserData({UserType::Student, 2, NoID}).days.empty());
        QVERIFY(own.document.GetUserData({UserType::Teacher, 7, 70}).days.empty());
    }

    void OutlivesTheStore()
    {
        PrintedSchool school;
        school.reportHost.download = [&] {
            school.Reload();
            return Download::Done;
        };
        AgendaReport report(school,
            Infos("Student",
                "Condition=Info.Text == \"oefening\" | " + Line("Student.FirstName + Hour.Course.Subject.Name")),
            Class4A);
        QCOMPARE(report.Texts(), "AnWiskunde, BertWiskunde");
        school.Run("DELETE FROM Info;");
        school.Reload();
        QCOMPARE(report.Texts(), "AnWiskunde, BertWiskunde");
    }

    void TellsWhoIsPrinted_data()
    {
        QTest::addColumn<QString>("definition");
        const QString students = Repeat("Student", {}, Line("1", "Align=PageBreakAfter"));
        QTest::newRow("on the page") << students;
        QTest::newRow("in a block") << "{ ItemBlock | Rect=0 0 1500 2000 | " + students + "}";
    }
    void TellsWhoIsPrinted()
    {
        QFETCH(QString, definition);
        PrintedSchool school;
        AgendaReport report(school, definition, Class4A);
        QVERIFY(report.Render());
        QCoreApplication::processEvents();
        QVERIFY(school.reportHost.messages.contains("Bezig met afdrukken\nAerts An\nPagina: 1"));
        QCOMPARE(school.reportHost.messages.mid(school.reportHost.messages.size() - 2),
            QStringList({"Bezig met afdrukken\nBaert Bert\nPagina: 2", "closed"}));
    }

    void Cancels()
    {
        PrintedSchool school;
        AgendaReport report(school, Infos("Student", Line("Info.Text")), Class4A);
        // This cancel belongs to a working message that another part of the program shows.
        Q_EMIT school.reportHost.WorkingMessageCancelRequested();
        school.reportHost.download = [&] {
            Q_EMIT school.reportHost.WorkingMessageCancelRequested();
            return Download::Done;
        };
        QVERIFY(!report.Render());
        QCOMPARE(school.reportHost.synchronized.size(), 1);
    }

    void SampleCatalogue_data()
    {
        QTest::addColumn<QString>("title");
        QTest::addColumn<QString>("always");
        QTest::addColumn<QString>("withOptions");
        QTest::newRow("days") << "Agenda per dag"
                              << "oefening"
                              << "geheim";
        QTest::newRow("week") << "Weekrooster"
                              << "dinsdag 08/10"
                              << "Toets: breuken";
        QTest::newRow("tasks") << "Huistaken en toetsen"
                               << "breuken"
                               << "Toetsen";
        QTest::newRow("student") << "Agenda voor de leerling"
                                 << "Gezien door de ouders"
                                 << "Frans";
        QTest::newRow("log") << "Logboek per vak"
                             << "machten"
                             << "";
        QTest::newRow("list") << "Klaslijst"
                              << "4A 1"
                              << "An Aerts";
    }
    void SampleCatalogue()
    {
        QFETCH(QString, title);
        QFETCH(QString, always);
        QFETCH(QString, withOptions);
        PrintedSchool school;
        school.Run("UPDATE Class SET Abbreviation = '4A$1' WHERE ID = 400;");
        school.Reload();
        for (const bool hasOptions : {false, true}) {
            AgendaReport report(school, ReadSampleCatalogue(), Ann + An);
            report.title = title;
            if (hasOptions)
                TickOptions(report);
            const QStringList texts = report.Texts().split(", ");
            QVERIFY2(texts.contains(always), qPrintable(texts.join(", ")));
            QCOMPARE(texts.contains(withOptions), hasOptions && !withOptions.isEmpty());
            QCOMPARE(texts.filter("$") + texts.filter(NothingToPrint), QStringList());
        }
    }

    void SampleAgendaPassesOverLessonsWithOnlyPrivateNotes()
    {
        PrintedSchool school;
        school.Run("UPDATE Info SET Category = 2 WHERE Date > '2024-10-08';");
        AgendaReport report(school, ReadSampleCatalogue(), Ann);
        report.title = "Agenda per dag";
        const QString texts = report.Texts();
        QVERIFY2(texts.contains("maandag 07 oktober") && !texts.contains("dinsdag"), qPrintable(texts));
    }

    void SampleAgendaGivesEachDayOfATripItsOwnHours()
    {
        PrintedSchool school;
        // It lasts from Monday 8:30 to Wednesday 12:05.
        school.Run("UPDATE Info SET Date = '2024-10-07' + 8.5 / 24, EndDate = '2024-10-09' + 12.084 / 24"
                   " WHERE Text = 'zee';");
        AgendaReport report(school, ReadSampleCatalogue(), {"Baert Bert"});
        report.title = "Agenda per dag";
        report.to = {2024, 10, 9};
        QVERIFY2(report.Render(), qPrintable(report.Messages().join('\n')));
        QCOMPARE(report.Page(1).Lines().filter("zee"),
            (QStringList{"vanaf 08:30 Uitstap zee", "hele dag Uitstap zee", "tot 12:05 Uitstap zee"}));
        QVERIFY(report.Page(1).Texts().contains("09:00 - 09:50"));
    }

    void SampleWeekFitsOnASheetWithEightRowsInADay()
    {
        PrintedSchool school;
        school.Run("WITH RECURSIVE Added (hour) AS (SELECT 3 UNION ALL SELECT hour + 1 FROM Added WHERE hour < 7)"
                   " INSERT INTO WeekTimeHour (ID, WeekTimeDay, WeekHour, SecondFrom, SecondTo)"
                   " SELECT 10 + hour, 1, hour, 32400 + 3600 * hour, 35400 + 3600 * hour FROM Added;"
                   " UPDATE CourseSchedule SET WeekHour = 7 WHERE ID = 3;");
        school.Reload();
        AgendaReport report(school, ReadSampleCatalogue(), Ann);
        report.title = "Weekrooster";
        QVERIFY2(report.Render(), qPrintable(report.Messages().join('\n')));
        QCOMPARE(report.PageCount(), 1);
        QVERIFY(report.Page(1).Texts().contains("16:00"));
    }

    void SampleAgendaGivesNamesakesAFileEach()
    {
        PrintedSchool school;
        school.Run("UPDATE Student SET Name = 'Aerts', FirstName = 'An'; UPDATE StudentClass SET KwotelClass = 40;");
        school.Reload();
        AgendaReport report(school, ReadSampleCatalogue(), Class4A);
        TickOptions(report);
        report.title = "Agenda voor de leerling";
        QVERIFY2(report.WritePdf(report.PathOf("all.pdf")), qPrintable(report.Messages().join('\n')));
        QStringList files;
        for (const QString& path : report.GetOutputFiles())
            files += QFileInfo(path).fileName();
        QCOMPARE(files,
            (QStringList{"Agenda 4A Aerts An.pdf", "Agenda 4A Aerts An (2).pdf", "Agenda 4A Aerts An (3).pdf"}));
    }

    void SampleAgendaHasAPlaceToSignOnEverySheetOfAStudent()
    {
        PrintedSchool school;
        AgendaReport report(school, ReadSampleCatalogue(), Class4A);
        TickOptions(report);
        report.title = "Agenda voor de leerling";
        report.to = {2024, 12, 20};
        QVERIFY2(report.Render(), qPrintable(report.Messages().join('\n')));
        QStringList sheets;
        for (const QStringList& texts : report.PageTexts()) {
            QVERIFY2(texts.contains("Gezien door de ouders"), qPrintable(texts.join('\n')));
            sheets += texts.filter("Blad");
        }
        const QStringList ofOneStudent = sheets.mid(0, sheets.size() / 2);
        QVERIFY(ofOneStudent.size() > 1);
        QCOMPARE(ofOneStudent.first(), "Blad 1");
        QCOMPARE(sheets, ofOneStudent + ofOneStudent);
    }

    void TheGuidesAttendanceListHasAColumnForEachSchoolDay()
    {
        PrintedSchool school;
        AgendaReport report(school, GuideExample(2), Ann + Class4A);
        report.from = {2024, 10, 1};
        report.to = {2024, 10, 31};
        QVERIFY2(report.Render(), qPrintable(report.Messages().join('\n')));
        QCOMPARE(report.PageCount(), 1);
        QStringList days = report.Page(1).Texts();
        QCOMPARE(QStringList(days.mid(0, 3)), (QStringList{"Aanwezig", "Aerts An", "Baert Bert"}));
        days = days.mid(3);
        QCOMPARE(days.size(), 23);
        QCOMPARE(days.first(), "di 01/10");
        const QRectF last = report.Page(1).Find("do 31/10").rect;
        QVERIFY(last.height() > last.width() && last.right() < 200);
    }

    void TheGuidesLabelsStandSideBySide()
    {
        PrintedSchool school;
        AgendaReport report(school, GuideExample(3), {"Statistiek (4A, 4B)"});
        QVERIFY2(report.Render(), qPrintable(report.Messages().join('\n')));
        QCOMPARE(report.Page(1).Lines(), (QStringList{"An Aerts Bert Baert Dirk Denis", "klas 4A klas 4A klas 4B"}));
        QCOMPARE(qRound(report.Page(1).Find("Dirk Denis").rect.left()), 10 + 2 * 63);
    }

    void SampleReportsOfStudentsSayThatNobodyWasChosen()
    {
        PrintedSchool school;
        for (const char* title : {"Klaslijst", "Agenda voor de leerling"}) {
            AgendaReport report(school, ReadSampleCatalogue(), Ann);
            report.title = title;
            QVERIFY2(report.Texts().contains(NothingToPrint), title);
        }
    }
};

ZN_TEST(AgendaReportTest)

#include "AgendaReportTest.moc"
