#include "base/core/CException.h"
#include "platform/files/PrivateFolder.h"
#include "report/definitions/document/CPrintDocumentFile.h"
#include "report/objects/base/CPrintFormatRequest.h"
#include "report/objects/pages/CPageSetup.h"
#include "report/output/FakePrintServer.h"
#include "report/output/OutputSupport.h"
#include "report/output/desktop/PdfFileName.h"
#include "report/output/desktop/RunOnGuiThread.h"
#include "report/output/pages/CPrintPage.h"
#include "report/output/preview/CPrintPreviewDialog.h"
#include "report/output/preview/CPrintPreviewWidget.h"
#include "report/output/preview/PreviewControls.h"
#include "report/output/run/CPrintObjects.h"
#include "report/support/TestReport.h"
#include "support/FullDisk.h"
#include "support/TestMain.h"
#include "widgets/dialogs/CDialogErrorReport.h"

#include <QAction>
#include <QCoreApplication>
#include <QDir>
#include <QFile>
#include <QFileDialog>
#include <QFileInfo>
#include <QPointer>
#include <QPrintDialog>
#include <QRegularExpression>
#include <QStandardPaths>
#include <QTest>
#include <QThread>
#include <QTimer>

#include <optional>

namespace {

QString Edit(const QString& text, const QString& more = {})
{
    return QStringLiteral("{ Edit\nFormula=%1\nRect=0 0 Size 1000 100\nExtent=ExtentTop DoSaveState\n%2\n}\n")
        .arg(text, more);
}

QString Setup(const QString& orientation, const QString& more = {})
{
    return QStringLiteral("{ PageSetup\nOrientation=%1\nMargin=200 300 200 300\n%2\n}\n").arg(orientation, more);
}

// Each page shows its number: "p1" on the first, and so on.
QString Pages(int count)
{
    QString text = Setup("Portrait");
    for (int page = 1; page <= count; ++page)
        text += Edit(QStringLiteral("p%1").arg(page), "Align=PageBreakBefore");
    return text;
}

// Page sizes are given in points, such as "595 842" for an upright A4.
QStringList PagesIn(QByteArray pdf)
{
    const QString content = QString::fromLatin1(pdf.replace('\0', ' '));
    QStringList sizes;
    for (auto boxes = QRegularExpression(R"(/MediaBox \[0 0 (\d+)\S* (\d+))").globalMatch(content); boxes.hasNext();)
        sizes += boxes.next().capturedTexts().mid(1).join(' ');
    return sizes;
}

QStringList PdfPages(const QString& path)
{
    QFile file(path);
    return file.open(QIODevice::ReadOnly) ? PagesIn(file.readAll()) : QStringList();
}

CReferencePtr<Listener> ListenTo(TestReport& report)
{
    const CReferencePtr<Listener> listener(new Listener);
    report.GetListeners().Add(listener);
    return listener;
}

void ExportFromPreview(CPrintPreviewDialog& dialog, const QString& path)
{
    const InDialog<QFileDialog> user([&](QFileDialog& files) {
        files.findChild<QLineEdit*>("fileNameEdit")->setText(path);
        static_cast<QDialog&>(files).accept();
    });
    dialog.findChild<QAction*>("print")->trigger();
}

// A listener that runs an action for every page, on the formatter's thread.
class ScriptedObject : public CPrintObject
{
public:
    using Script = std::function<void(CPrintFormatRequest&)>;

    static ScriptedObject& AddTo(TestReport& report, Script script)
    {
        CPrintObjects* root = report.GetRoot();
        return static_cast<ScriptedObject&>(
            root->InsertChild(1, std::make_unique<ScriptedObject>(root, std::move(script))));
    }
    ScriptedObject(CPrintObject* parent, Script script) : CPrintObject(parent), m_script(std::move(script)) {}

    bool Format(CPrintFormatRequest& request) override
    {
        m_script(request);
        return false;
    }
    bool IsFormatComplete(CPrintOutput&, bool) override { return isComplete; }

    bool isComplete = true;

private:
    const Script m_script;
};

// Loads the report. Its first two pages are Anna's document, the next two are Bart's, and the fifth is Carl's.
void NameDocuments(TestReport& report)
{
    QVERIFY(report.Load());
    ScriptedObject::AddTo(report, [](CPrintFormatRequest& request) {
        auto* setup = static_cast<CPrintPageSetupRenderData*>(request.page->GetPageSetupItem()->GetRenderData());
        const int page = request.page->GetNumber();
        setup->documentName = page < 3 ? "Anna" : page < 5 ? "Bart" : "Carl";
    });
}

} // namespace

class PrintRunTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void FillsPagesInsideTheMargins()
    {
        QString text = Setup("Landscape");
        for (int line = 1; line <= 20; ++line)
            text += Edit(QString::number(line));
        TestReport report(text);
        const auto listener = ListenTo(report);
        QVERIFY2(report.Render(), qPrintable(report.Messages().join('\n')));

        QCOMPARE(report.PageCount(), 2);
        QCOMPARE(report.Page(1).Paper().toSize(), QSize(297, 210));
        const int onFirst = report.Page(1).Texts().size();
        // 150 mm are free, apart from the rounding to pixels.
        QVERIFY(onFirst == 14 || onFirst == 15);
        QCOMPARE(report.Page(2).Texts().size(), 20 - onFirst);
        QCOMPARE(report.Page(2).Find(QString::number(onFirst + 1)).rect.topLeft().toPoint(), QPoint(20, 30));
        QCOMPARE(listener->Heard(),
            (QStringList{"catalogue", "document 4", "document 1", "page 1", "page 2", "done", "done"}));

        const QList<QStringList> pages = report.PageTexts();
        QVERIFY(report.Render());
        QCOMPARE(report.PageTexts(), pages);
    }

    void WritesASheetForEveryPage_data()
    {
        QTest::addColumn<QString>("text");
        QTest::addColumn<QStringList>("sheets");
        const QString next = Edit("b", "Align=PageBreakBefore");
        QTest::newRow("no page set-up") << Edit("a") + next << QStringList{"595 842", "595 842"};
        QTest::newRow("paper") << Setup("Landscape", "Papersize=A3") + Edit("a") << QStringList{"1191 842"};
        QTest::newRow("turned on the way")
            << Setup("Portrait") + Edit("a", "Align=PageBreakAfter") + Setup("Landscape") + Edit("b")
            << QStringList{"595 842", "842 595"};
        QTest::newRow("laid out ahead") << Setup("Portrait")
                                               + Edit("%1",
                                                   "Align=PageBreakAfter\n{ EditField\nExpression=Page.Count\n}")
                                               + Setup("Landscape") + Edit("b")
                                        << QStringList{"595 842", "842 595"};
        QTest::newRow("the last set-up before any content")
            << "{ Code\n}\n" + Setup("Portrait") + Setup("Landscape") + Edit("a") << QStringList{"842 595"};
        QTest::newRow("senseless resolution")
            << Setup("Portrait", "PdfResolution=0") + Edit("a") << QStringList{"595 842"};
        QTest::newRow("nothing") << "" << QStringList{"595 842"};
    }
    void WritesASheetForEveryPage()
    {
        QFETCH(QString, text);
        TestReport report(text);
        QVERIFY2(report.WritePdf(report.PathOf("out.pdf")), qPrintable(report.Messages().join('\n')));
        QTEST(PdfPages(report.PathOf("out.pdf")), "sheets");
        QVERIFY(!report.GetRoot());
    }

    void EveryPageKnowsTheNumberOfPages()
    {
        const QString footer =
            "{ Edit\nFormula=%1 of %2\nRect=0 2000 Size 1000 100\nExtent=NoExtentTop RepeatVertical\n"
            "{ EditField\nExpression=Page.Number\n}\n{ EditField\nExpression=Page.Count\n}\n}\n";
        TestReport report(Setup("Portrait") + footer + Edit("a", "Align=PageBreakAfter") + Edit("b"));
        QVERIFY2(report.Render(), qPrintable(report.Messages().join('\n')));
        QCOMPARE(report.PageTexts(), (QList<QStringList>{{"1 of 2", "a"}, {"2 of 2", "b"}}));
    }

    void ALayoutThatNeverEndsIsAnError()
    {
        TestReport report(Pages(1));
        QVERIFY(report.Load());
        ScriptedObject& endless = ScriptedObject::AddTo(report, [](CPrintFormatRequest&) {});
        endless.isComplete = false;
        endless.SetLineNumber(report.GetRoot()->GetChildren().back()->GetLineNumber());
        QVERIFY(!report.Render());
        QCOMPARE(report.ErrorLines(), QList{6});
        QVERIFY(report.PageCount() < 5);
    }

    void DocumentsOfTheReportLeaveNoEmptyFile()
    {
        TestReport report(Pages(3));
        NameDocuments(report);
        QVERIFY(report.WritePdf(report.PathOf("out.pdf")));
        QCOMPARE(QDir(report.PathOf(".")).entryList({"*.pdf"}), (QStringList{"Anna.pdf", "Bart.pdf"}));
        QCOMPARE(PdfPages(report.PathOf("Anna.pdf")).size(), 2);
    }

    void AFileThatCantBeWrittenIsReported_data()
    {
        QTest::addColumn<QString>("path");
        QTest::newRow("no such folder") << "/nowhere/out.pdf";
        QTest::newRow("disk full") << "/dev/full";
    }
    void AFileThatCantBeWrittenIsReported()
    {
        QFETCH(QString, path);
        TestReport report(Pages(2));
        QVERIFY(!report.WritePdf(path));
        QCOMPARE(report.Messages().size(), 1);
        QVERIFY(report.Messages().first().contains(path));
    }

    void AFullDiskLeavesOnlyWholeFiles_data()
    {
        QTest::addColumn<bool>("hasDocuments");
        QTest::addColumn<QString>("chosen");
        QTest::addColumn<QString>("failed");
        QTest::addColumn<QStringList>("files");
        QTest::newRow("one file") << false << "out.pdf"
                                  << "out.pdf" << QStringList();
        QTest::newRow("behind a link") << false << "link"
                                       << "link" << QStringList();
        QTest::newRow("a file for each person") << true << "out.pdf"
                                                << "Bart.pdf" << QStringList("Anna.pdf");
    }
    void AFullDiskLeavesOnlyWholeFiles()
    {
        QFETCH(bool, hasDocuments);
        QFETCH(QString, chosen);
        QFETCH(QString, failed);
        TestReport report(Pages(5));
        QVERIFY(QFile::link(report.PathOf("linked.pdf"), report.PathOf("link")));
        const auto listener = ListenTo(report);
        if (hasDocuments)
            NameDocuments(report);
        std::optional<FullDisk> fullDisk;
        // Anna's pages are written by now.
        listener->beforePage = [&](int page) {
            if (page == 4)
                fullDisk.emplace();
        };
        QVERIFY(!report.WritePdf(report.PathOf(chosen)));
        fullDisk.reset();
        QTEST(QDir(report.PathOf(".")).entryList({"*.pdf"}), "files");
        QCOMPARE(report.GetOutputFiles().size(), hasDocuments ? 1 : 0);
        QCOMPARE(report.Messages(),
            QStringList("-1: Het bestand \"" + report.PathOf(failed) + "\" kan niet worden geschreven."));
    }

    void ProposesTheFolderOfTheLastFile()
    {
        QString folder;
        {
            TestReport report(Pages(1));
            QVERIFY(report.WritePdf(report.PathOf("out.pdf")));
            QCOMPARE(ProposePdfFileName(" ../4/5"), report.PathOf("..-4-5.pdf"));
            folder = QFileInfo(report.PathOf("x")).path();
        }
        QVERIFY(!QDir(folder).exists());
        QCOMPARE(ProposePdfFileName("Week"), QDir::home().filePath("Week.pdf"));
        const QDir documents(QStandardPaths::writableLocation(QStandardPaths::DocumentsLocation));
        QVERIFY(documents.mkpath("."));
        QCOMPARE(ProposePdfFileName("Week"), documents.filePath("Week.pdf"));
    }

    void PrintsTheChosenRangeForEveryJob()
    {
        TestReport report(Pages(3));
        report.catalogueKeys = QStringList{"PrinterCount=5"};
        const auto listener = ListenTo(report);
        int job = 0;
        report.inPrintDialog = [&](QPrinter& printer) {
            printer.setOutputFileName(report.PathOf(QStringLiteral("%1.pdf").arg(++job)));
            printer.setFromTo(job, job == 1 ? 1 : 10);
            printer.setPrintRange(QPrinter::PageRange);
            return job < 4;
        };
        report.Print();
        QCOMPARE(report.Messages(), QStringList());
        QCOMPARE(job, 4);
        QList<int> counts;
        for (int file = 1; file <= 4; ++file)
            counts += PdfPages(report.PathOf(QStringLiteral("%1.pdf").arg(file))).size();
        QCOMPARE(counts, (QList{1, 2, 1, 0}));
        // Pages are laid out only as far as needed, and not again once all of them exist.
        QCOMPARE(listener->Heard().filter("page"), (QStringList{"page 1", "page 1", "page 2", "page 3"}));
    }

    void TheNextPrinterGetsTheUsersSettings()
    {
        TestReport report(Setup("Landscape") + Edit("a"));
        report.inPrintDialog = [&](QPrinter& printer) {
            printer.setOutputFileName(report.PathOf("out.pdf"));
            printer.setColorMode(QPrinter::GrayScale);
            printer.setPageOrientation(QPageLayout::Portrait);
            printer.setCopyCount(3);
            return true;
        };
        report.Print();
        QVariantList seen;
        report.inPrintDialog = [&](QPrinter& printer) {
            seen = {printer.colorMode(), printer.pageLayout().orientation(), printer.copyCount(), printer.docName()};
            return false;
        };
        report.Print();
        QCOMPARE(seen, (QVariantList{QPrinter::GrayScale, QPageLayout::Landscape, 1, "Test"}));
    }

    void ANamedPrinterThatIsntThereIsReported()
    {
        TestReport report(Pages(1));
        report.catalogueKeys = QStringList{"Printer=No such one", "Printer=Nor this"};
        report.Print();
        QCOMPARE(report.Messages().size(), 2);
        QVERIFY(report.Messages().last().contains("Nor this"));
    }

    void NothingIsLoadedWithoutAChoice()
    {
        TestReport cancelled(Pages(1));
        cancelled.showsWizard = true;
        const InDialog<QDialog> user([](QDialog&) {});
        QVERIFY(!cancelled.Preview());
        QVERIFY(user.WasShown() && !cancelled.GetRoot());

        TestReport refused(Pages(1));
        ListenTo(refused)->accepts = false;
        QVERIFY(!refused.Load() && !refused.GetRoot());
    }

    void ACancelLeavesOnlyWholeFiles_data()
    {
        QTest::addColumn<int>("cancelledPage");
        QTest::addColumn<QStringList>("files");
        QTest::newRow("before the first page") << 1 << QStringList("Anna.pdf");
        QTest::newRow("in the first document") << 2 << QStringList();
        QTest::newRow("in the second document") << 4 << QStringList("Anna.pdf");
    }
    void ACancelLeavesOnlyWholeFiles()
    {
        QFETCH(int, cancelledPage);
        TestReport report(Pages(5));
        QFile older(report.PathOf("Anna.pdf"));
        QVERIFY(older.open(QIODevice::WriteOnly));
        older.close();
        const auto listener = ListenTo(report);
        NameDocuments(report);
        listener->beforePage = [&](int page) { listener->cancels = page == cancelledPage; };
        report.WritePdf(report.PathOf("out.pdf"));
        QCOMPARE(listener->Heard().filter("page").size(), cancelledPage);
        QCOMPARE(listener->Heard().last(), "done");
        QTEST(QDir(report.PathOf(".")).entryList({"*.pdf"}), "files");
        QCOMPARE(PdfPages(older.fileName()).size(), cancelledPage == 4 ? 2 : 0);
    }

    void TheQueueGetsAWholeRun()
    {
        FakePrintServer server;
        TestReport report(Pages(3));
        report.inPrintDialog = [](QPrinter& printer) {
            printer.setCopyCount(2);
            return true;
        };
        report.Print();
        QCOMPARE(report.Messages(), QStringList());
        QCOMPARE(server.jobs.size(), std::size_t(1));
        const FakePrintServer::Job& job = server.jobs.front();
        QCOMPARE(job.title, "Test");
        QCOMPARE(job.options,
            (QMap<QString, QString>{{"media", "A4"}, {"copies", "2"}, {"Collate", "True"}, {"sides", "one-sided"}}));
        QCOMPARE(PagesIn(job.pdf).size(), 3);
    }

    void TheQueueGetsNothingElse_data()
    {
        QTest::addColumn<bool>("isCancelled");
        QTest::addColumn<bool>("hasFailed");
        QTest::addColumn<int>("printed");
        QTest::newRow("whole") << false << false << 3;
        QTest::newRow("cancelled in the second job") << true << false << 0;
        QTest::newRow("failed in the second job") << false << true << 0;
    }
    void TheQueueGetsNothingElse()
    {
        QFETCH(bool, isCancelled);
        QFETCH(bool, hasFailed);
        FakePrintServer server;
        TestReport report(Pages(5));
        const auto listener = ListenTo(report);
        listener->beforePage = [&](int page) { listener->cancels = isCancelled && page == 4; };
        NameDocuments(report);
        ScriptedObject::AddTo(report, [&](CPrintFormatRequest& request) {
            if (hasFailed && request.page->GetNumber() == 4)
                throw new ZentaException::CUserException;
        });
        report.inPrintDialog = [](QPrinter&) { return true; };
        report.Print();
        QTEST(static_cast<int>(server.jobs.size()), "printed");
        QCOMPARE(report.Messages(), QStringList());
        QCOMPARE(QDir(TemporaryFolder()).entryList(QDir::Files), QStringList());
    }

    void JobsAreTakenBackWhenTheQueueCantGetAll_data()
    {
        QTest::addColumn<int>("accepted");
        QTest::addColumn<int>("cancelledJob");
        QTest::addColumn<QStringList>("messages");
        const QStringList nothing("-1: De printer is niet beschikbaar. Er werd niets afgedrukt.");
        const QStringList some(
            "-1: Het afdrukken is onderbroken. Misschien komen er toch enkele bladen uit de printer.");
        QTest::newRow("the first refused") << 0 << 0 << nothing;
        QTest::newRow("the first refused after a cancel") << 0 << 1 << QStringList();
        QTest::newRow("the last refused") << 2 << 0 << some;
        QTest::newRow("cancelled during the first") << 3 << 1 << some;
        QTest::newRow("cancelled during the last") << 3 << 3 << some;
    }
    void JobsAreTakenBackWhenTheQueueCantGetAll()
    {
        QFETCH(int, accepted);
        QFETCH(int, cancelledJob);
        TestReport report(Pages(5));
        const auto listener = ListenTo(report);
        NameDocuments(report);
        FakePrintServer server;
        server.limit = accepted;
        int lastJob = 0;
        server.duringJob = [&](int job) {
            lastJob = job;
            // The user's click waits until events are handled again.
            if (job == cancelledJob)
                QTimer::singleShot(0, [&] { listener->cancels = true; });
        };
        report.inPrintDialog = [](QPrinter&) { return true; };
        report.Print();
        QCOMPARE(lastJob, cancelledJob ? cancelledJob : accepted + 1);
        QCOMPARE(server.jobs.size(), std::size_t(0));
        QTEST(report.Messages(), "messages");
    }

    void NothingWasPrintedIsSaidOnlyBeforeTheFirstPrint_data()
    {
        QTest::addColumn<QStringList>("prints");
        QTest::addColumn<int>("refusals");
        QTest::newRow("printers") << QStringList{"Printer=Hall", "Printer=Hall", "Printer=Hall"} << 2;
        QTest::newRow("prints") << QStringList("PrinterCount=3") << 1;
    }
    void NothingWasPrintedIsSaidOnlyBeforeTheFirstPrint()
    {
        QFETCH(QStringList, prints);
        FakePrintServer server;
        server.limit = 1;
        TestReport report(Pages(1));
        report.catalogueKeys = prints;
        report.inPrintDialog = [](QPrinter&) { return true; };
        report.Print();
        QCOMPARE(server.jobs.size(), std::size_t(1));
        // The sheets of the first print come out.
        QTEST(report.Messages().filter("Misschien komen er toch enkele bladen").size(), "refusals");
        QCOMPARE(report.Messages().filter("niets afgedrukt"), QStringList());
    }

    // As when the program is closed while the first print goes to the printer.
    void NoPrintFollowsOneAfterWhichTheCommandEnds_data()
    {
        QTest::addColumn<QStringList>("prints");
        QTest::newRow("printers") << QStringList{"Printer=Hall", "Printer=Hall"};
        QTest::newRow("prints") << QStringList("PrinterCount=2");
    }
    void NoPrintFollowsOneAfterWhichTheCommandEnds()
    {
        QFETCH(QStringList, prints);
        FakePrintServer server;
        TestReport report(Pages(1));
        report.catalogueKeys = prints;
        int asked = 0;
        report.inPrintDialog = [&](QPrinter&) { return ++asked > 0; };
        report.afterRun = [&] { report.GetRoot()->Cancel(); };
        report.Print();
        QCOMPARE(server.jobs.size(), std::size_t(1));
        QVERIFY(asked <= 1);
        QCOMPARE(report.Messages(), QStringList());
    }

    void ANamedPrinterPrintsByItsQueuesDefaults()
    {
        FakePrintServer server;
        TestReport report(Setup("Portrait", "Papersize=A5") + Edit("a"));
        report.catalogueKeys = QStringList("Printer=Hall");
        report.Print();
        QCOMPARE(report.Messages(), QStringList());
        QCOMPARE(server.jobs.size(), std::size_t(1));
        QCOMPARE(server.jobs.front().options,
            (QMap<QString, QString>{{"media", "A4"}, {"sides", "two-sided-long-edge"}}));
    }

    void ACancelledPreviewDoesNotOpen()
    {
        TestReport report(Pages(5));
        const auto listener = ListenTo(report);
        listener->beforePage = [&](int page) { listener->cancels = page == 3; };
        QVERIFY(!report.Preview());
        QVERIFY(!report.GetPreviewDialog() && !report.GetRoot());
    }

    void ADefinitionThatCantBeLoadedSparesTheChosenFile()
    {
        TestReport report(Pages(1));
        QVERIFY(report.WritePdf(report.PathOf("out.pdf")));
        const qint64 size = QFileInfo(report.PathOf("out.pdf")).size();
        report.catalogueKeys = QStringList{"Definition=9"};
        QVERIFY(!report.WritePdf(report.PathOf("out.pdf")));
        QCOMPARE(QFileInfo(report.PathOf("out.pdf")).size(), size);
        QVERIFY(!report.Preview());
    }

    void AFailureWhileFormattingEndsTheRun()
    {
        const std::pair<ScriptedObject::Script, int> cases[] = {
            {[](auto&) { throw new ZentaException::CUserException; }, 0},
            {[](auto&) { throw new ZentaException::CMemoryException; }, 1},
            {[](auto&) { throw std::bad_alloc(); }, 1},
        };
        for (const auto& [fail, messages] : cases) {
            TestReport report(Pages(3));
            QVERIFY(report.Load());
            ScriptedObject::AddTo(report, fail);
            QVERIFY(!report.Render());
            QCOMPARE(report.Messages().size(), messages);
            QCOMPARE(report.Page(1).Texts(), QStringList());
        }
    }

    void ProgressNeverGoesBack()
    {
        CPrintObjects root;
        const CReferencePtr<Listener> listener(new Listener);
        root.GetListeners().Add(listener);
        root.ReportProgress(PrintEventKind::Initializing, 9, 10, &root, {});
        for (const int index : {5, 4, 6})
            root.ReportProgress(PrintEventKind::Formatting, index, 10, &root, {});
        QCOMPARE(listener->Heard(), (QStringList{"item 9", "item 5", "item 5", "item 6"}));
    }

    void ThePreviewTellsAboutItsItemsAndExports()
    {
        TestReport report(Pages(3));
        report.SetOptions(CQPrintView::PageTooltips);
        QVERIFY(report.Preview());
        const QPointer<CPrintPreviewDialog> dialog = report.GetPreviewDialog();
        QCOMPARE(dialog->windowTitle(), "Print Preview: Test");
        auto* widget = dialog->findChild<CPrintPreviewWidget*>();
        QCOMPARE(widget->GetPageCount(), 3);
        Q_EMIT widget->mouseMovedOnPage(1, {30.0 / 210, 35.0 / 297}, {});
        Q_EMIT widget->mouseMovedOnPage(1, {0.9, 0.9}, {});
        QCOMPARE(dialog->findChild<CToolInfo*>()->GetText(), "15: Edit");

        ExportFromPreview(*dialog, report.PathOf("out"));
        QCOMPARE(PdfPages(report.PathOf("out.pdf")).size(), 3);
        QTRY_VERIFY(!dialog);
        QVERIFY(!report.GetRoot());
    }

    void ThePrinterGetsNothingOfAPreview()
    {
        const FakePrintServer server;
        TestReport report(Pages(1));
        const auto listener = ListenTo(report);
        QVERIFY(report.Preview());
        QVERIFY(!listener->Heard().contains("sending"));
    }

    void ErrorsOfTheLayoutLieBeforeThePreview()
    {
        TestReport report(Pages(1));
        ListenTo(report)->beforePage = [&](int) { report.Document()->GetReader().ShowMessage("wrong"); };
        QVERIFY(report.Preview());
        QCoreApplication::processEvents();
        QVERIFY(qobject_cast<CDialogErrorReport*>(QApplication::activeWindow()));
        QApplication::activeWindow()->close();
    }

    void ClosingThePreviewEndsWhatItPrints()
    {
        TestReport report(Pages(5));
        const auto listener = ListenTo(report);
        QVERIFY(report.Preview());
        const QPointer<CPrintPreviewDialog> dialog = report.GetPreviewDialog();
        // The pages are discarded, so that printing has to lay them out again.
        report.GetRoot()->RestartFormatting();
        listener->beforePage = [&](int page) {
            if (page == 2)
                RunOnGuiThread([&] { dialog->close(); });
            // This gives a deletion that comes too early the chance to happen.
            QThread::msleep(20);
        };
        ExportFromPreview(*dialog, report.PathOf("out.pdf"));
        QVERIFY(!QFile::exists(report.PathOf("out.pdf")));
        QTRY_VERIFY(!dialog);
        QVERIFY(!report.GetRoot());
    }

    void JobsGoOnWhenThePreviewIsClosedMeanwhile_data()
    {
        QTest::addColumn<int>("cancelledJob");
        QTest::addColumn<int>("printed");
        QTest::newRow("closed") << 0 << 3;
        QTest::newRow("closed, then cancelled") << 2 << 0;
    }
    void JobsGoOnWhenThePreviewIsClosedMeanwhile()
    {
        QFETCH(int, cancelledJob);
        FakePrintServer server;
        TestReport report(Pages(5));
        const auto listener = ListenTo(report);
        QVERIFY(report.Preview());
        NameDocuments(report);
        report.GetRoot()->RestartFormatting();
        const QPointer<CPrintPreviewDialog> dialog = report.GetPreviewDialog();
        server.duringJob = [&](int job) {
            // The user's clicks wait until events are handled again.
            if (job == 1)
                QTimer::singleShot(0, dialog, &QWidget::close);
            listener->cancels = job == cancelledJob;
        };
        const InDialog<QPrintDialog> user([](QPrintDialog& printers) { printers.accept(); });
        dialog->findChild<QAction*>("print")->trigger();
        QTEST(static_cast<int>(server.jobs.size()), "printed");
        QTRY_VERIFY(!dialog);
    }

    void NoCommandGetsIntoARunningOne()
    {
        TestReport other(Pages(1));
        QVERIFY(other.Preview());
        TestReport report(Pages(2));
        QList<bool> gotIn;
        ListenTo(report)->beforePage = [&](int) {
            RunOnGuiThread([&] {
                report.PrintToPdf();
                gotIn += {report.Preview(), other.Preview(), other.GetPreviewDialog()->isEnabled()};
            });
        };
        QVERIFY(report.WritePdf(report.PathOf("out.pdf")));
        QCOMPARE(gotIn, (QList{false, false, false, false, false, false}));
        QCOMPARE(PdfPages(report.PathOf("out.pdf")).size(), 2);
        QVERIFY(other.GetPreviewDialog()->isEnabled());
    }

    void QuittingEndsTheRunAndThePreview()
    {
        TestReport report(Pages(5));
        const auto listener = ListenTo(report);
        bool wasServed = false;
        listener->beforePage = [&](int page) {
            if (page != 2)
                return;
            RunOnGuiThread(QCoreApplication::quit);
            QThread::msleep(20);
            RunOnGuiThread([&] { wasServed = true; });
        };
        QTimer::singleShot(0, [&] {
            report.Preview();
            if (!wasServed)
                QCoreApplication::quit();
        });
        QCoreApplication::exec();
        QVERIFY(wasServed);
        QCOMPARE(listener->Heard().filter("page").size(), 2);
        QVERIFY(!report.GetPreviewDialog() && !report.GetRoot());
    }
};

ZN_TEST(PrintRunTest)
#include "PrintRunTest.moc"
