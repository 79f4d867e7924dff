#include "app/settings/CProperty.h"
#include "base/core/UserHooks.h"
#include "model/agenda/CHour.h"
#include "model/course/CCourse.h"
#include "model/course/CCourseClass.h"
#include "model/info/CInfo.h"
#include "model/people/CShowedUser.h"
#include "model/people/CStudent.h"
#include "planner/RunningPlanner.h"
#include "report/output/FakePrintServer.h"
#include "report/output/desktop/PrintLook.h"
#include "report/output/preview/CPrintPreviewDialog.h"
#include "support/ChoosePeople.h"
#include "support/TestMain.h"

#include <QAbstractButton>
#include <QApplication>
#include <QCalendarWidget>
#include <QCoreApplication>
#include <QDateEdit>
#include <QDateTime>
#include <QFileDialog>
#include <QGraphicsItem>
#include <QGraphicsView>
#include <QLabel>
#include <QLineEdit>
#include <QListWidget>
#include <QLocale>
#include <QMessageBox>
#include <QPointer>
#include <QPrintDialog>
#include <QProcess>
#include <QQuickWindow>
#include <QTemporaryDir>
#include <QTest>
#include <QTimer>
#include <QWizard>

using namespace Zadeve;

namespace {

// Answers the dialogs of the print commands for as long as it lives.
class PrintingUser
{
public:
    PrintingUser(const QStringList& people, const QDate& day, const QString& pdfFile = {},
        const QString& report = "Agenda per dag", const QString& option = {})
    {
        QObject::connect(&m_timer, &QTimer::timeout, [=] {
            if (auto* wizard = qobject_cast<QWizard*>(QApplication::activeModalWidget())) {
                auto* const reports = wizard->findChild<QListWidget*>("Document");
                reports->setCurrentItem(reports->findItems(report, Qt::MatchExactly).at(0));
                wizard->next();
                auto* const options = wizard->findChild<QListWidget*>("CONDITIONS");
                for (QListWidgetItem* item : options->findItems(option, Qt::MatchExactly))
                    item->setCheckState(Qt::Checked);
                wizard->next();
                ChoosePeople(*wizard->currentPage(), people, day, day);
                wizard->button(QWizard::FinishButton)->click();
            } else if (auto* files = qobject_cast<QFileDialog*>(QApplication::activeModalWidget())) {
                files->findChild<QLineEdit*>()->setText(pdfFile);
                static_cast<QDialog*>(files)->accept();
            } else if (auto* printers = qobject_cast<QPrintDialog*>(QApplication::activeModalWidget())) {
                printers->accept();
            }
        });
        m_timer.start(10);
    }

private:
    QTimer m_timer;
};

QStringList ReadPages(const QString& pdfFile)
{
    QProcess reader;
    reader.start("pdftotext", {pdfFile, "-"});
    reader.waitForFinished();
    return QString::fromUtf8(reader.readAllStandardOutput()).split('\f', Qt::SkipEmptyParts);
}

QPointer<CPrintPreviewDialog> FindPreview()
{
    for (QWidget* window : QApplication::topLevelWidgets()) {
        if (auto* preview = qobject_cast<CPrintPreviewDialog*>(window))
            return preview;
    }
    return nullptr;
}

} // namespace

class PrintingTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void PdfHoldsWhatWasJustWrittenAndWhatHadToBeFetched()
    {
        RunningPlanner planner;
        QVERIFY(planner.Start());
        CHour* const lesson = planner.ShowLesson();
        QVERIFY(lesson);
        constexpr int homework = 2;
        lesson->AddInfo(planner.Hub().GetInfoCategory(homework))->SetText("Zonet getypt");
        const CStudent& student = *lesson->GetCourse()->GetCourseClasses().first()->GetCurrentStudents().first();
        const QString teacher = planner.Hub().GetShowedUser()->GetName();
        const QString firstName = student.GetFirstName();

        const QTemporaryDir folder;
        const PrintingUser user({teacher, student.GetFullName()}, lesson->GetStart().GetDate(),
            folder.filePath("agenda.pdf"));
        planner.Hub().PrintPDF();
        const QStringList pages = ReadPages(folder.filePath("agenda.pdf"));
        QCOMPARE(pages.size(), 2);
        QVERIFY2(pages[0].contains(teacher) && pages[0].contains("Zonet getypt"), qPrintable(pages[0]));
        QVERIFY2(pages[1].contains(firstName) && pages[1].contains("Zonet getypt"), qPrintable(pages[1]));
        // The page also holds the lessons of other teachers.
        QVERIFY2(pages[1].count("Lesonderwerp") > pages[1].count(teacher), qPrintable(pages[1]));
        QTRY_VERIFY(!planner.Shows("Bezig met afdrukken"));
    }

    void EscapeGetsOutOfASilentDownload()
    {
        RunningPlanner planner;
        QVERIFY(planner.Start());
        CHour* const lesson = planner.ShowLesson();
        QVERIFY(lesson);
        const CStudent& student = *lesson->GetCourse()->GetCourseClasses().first()->GetCurrentStudents().first();
        const PrintingUser user({student.GetFullName()}, lesson->GetStart().GetDate());
        QVERIFY(planner.school.Command("fail silence"));
        QTimer impatience;
        impatience.callOnTimeout([&] {
            if (!planner.school.ReadStateFile("requests.log").contains("silence"))
                return;
            // No window manager gives the window its keys back after the wizard.
            planner.Window()->requestActivate();
            planner.Press(Qt::Key_Escape);
        });
        impatience.start(20);

        // A download that ran into its time-out would be told as failed.
        QCOMPARE(planner.Confirming([&] { planner.Hub().PrintPreview(); }), QStringList());
        QVERIFY(!FindPreview());
        QCOMPARE(planner.school.ReadStateFile("requests.log").count("silence"), 1);

        impatience.stop();
        QVERIFY(planner.school.Command("fail none") && planner.school.Command("fail 500"));
        QStringList notices = planner.Confirming([&] { planner.Hub().PrintPreview(); });
        // The notice is met again when the first key came before the window was active.
        notices.removeDuplicates();
        QCOMPARE(notices, QStringList("Downloaden mislukte"));
        QVERIFY(FindPreview());
    }

    void OnlyCancelTakesBackTheJobsThatThePrinterHas_data()
    {
        QTest::addColumn<bool>("isClosed");
        QTest::addColumn<int>("printed");
        QTest::addColumn<QStringList>("messages");
        QTest::newRow("cancelled") << false << 0
                                   << QStringList("Het afdrukken is onderbroken. "
                                                  "Misschien komen er toch enkele bladen uit de printer.");
        QTest::newRow("the program is closed") << true << 3 << QStringList();
    }
    void OnlyCancelTakesBackTheJobsThatThePrinterHas()
    {
        QFETCH(bool, isClosed);
        FakePrintServer server;
        RunningPlanner planner;
        QVERIFY(planner.Start());
        CHour* const lesson = planner.ShowLesson();
        QVERIFY(lesson);
        const auto students = lesson->GetCourse()->GetCourseClasses().first()->GetCurrentStudents();
        const PrintingUser user({students[0]->GetFullName(), students[1]->GetFullName(), students[2]->GetFullName()},
            lesson->GetStart().GetDate(), {}, "Agenda voor de leerling", "Een apart PDF-bestand voor elke leerling");
        server.duringJob = [&](int job) {
            // The window is blocked, so the user's click waits for the end of the job.
            if (job == 2)
                QTimer::singleShot(0, [&] {
                    isClosed ? planner.Hub().PrepareForClose(false) : planner.Click(planner.Find("Annuleren"));
                });
        };
        QStringList messages;
        const auto formerAsker = UserHooks::SetAsker([&](const QString&, const QString& text, int) {
            messages.append(text);
            // The progress message would cover the error.
            messages += planner.Texts().filter("Bezig met afdrukken");
            return UserHooks::Ok;
        });
        planner.Hub().Print();
        UserHooks::SetAsker(formerAsker);
        QTEST(static_cast<int>(server.jobs.size()), "printed");
        QTEST(messages, "messages");
    }

    void DialogsFollowStyleAndLanguageButPagesDoNot()
    {
        RunningPlanner planner;
        QVERIFY(planner.Start());
        const QPalette palette = QApplication::palette();
        const QLocale locale;
        const PrintingUser user({planner.Hub().GetShowedUser()->GetName()}, RunningPlanner::Monday());
        planner.Hub().PrintPreview();
        const QPointer<CPrintPreviewDialog> preview = FindPreview();
        QVERIFY(preview);
        auto* const view = preview->findChild<QGraphicsView*>();
        const auto grabPage = [view] {
            const QRect page = view->mapFromScene(view->items().last()->sceneBoundingRect()).boundingRect();
            const int margin = page.height() / 15;
            return view->viewport()->grab(page.adjusted(margin, margin, -margin, -margin)).toImage();
        };
        QCoreApplication::processEvents();
        const QImage lightPage = grabPage();

        planner.Hub().GetGlobalProperties()->SetStyle(CProperty::S_BLACK);
        planner.Hub().SetLanguage(":/Translate/Zadeve_fr.qm");
        QMessageBox box(QMessageBox::NoIcon, {}, "text");
        box.show();
        for (QWidget* window : std::initializer_list<QWidget*>{preview, &box}) {
            QCOMPARE(window->palette().window().color(), planner.Window()->color());
            QVERIFY(window->findChild<QLabel*>()->palette().windowText().color().lightness() > 200);
        }
        QDateEdit field;
        SetUpDateField(field);
        QCOMPARE(field.calendarWidget()->locale().language(), QLocale::French);

        QCOMPARE(grabPage(), lightPage);
        QCOMPARE(QApplication::palette(), palette);
        QCOMPARE(QLocale(), locale);
    }

    void PreviewStaysUntilTheStoreIsCleared()
    {
        RunningPlanner planner;
        QVERIFY(planner.Start());
        const PrintingUser user({planner.Hub().GetShowedUser()->GetName()}, RunningPlanner::Monday());
        planner.Hub().PrintPreview();
        const QPointer<CPrintPreviewDialog> preview = FindPreview();
        QVERIFY(preview);

        planner.Hub().AddUpdatedTables({TableNumber::Course});
        QVERIFY(planner.ShowLesson());
        QVERIFY(preview && preview->isVisible());
        planner.Hub().ReDownloadTables();
        QTRY_VERIFY(!preview);

        QVERIFY(planner.WaitUntilIdle());
        planner.Hub().PrintPreview();
        QVERIFY(FindPreview());
        planner.End();
        QVERIFY(!FindPreview());
    }
};

ZN_TEST(PrintingTest)

#include "PrintingTest.moc"
