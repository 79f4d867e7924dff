#include "report/objects/base/CPrintOutput.h"
#include "report/objects/repeat/ListReport.h"
#include "report/output/pages/CPrintLayoutArea.h"
#include "report/output/run/CPrintObjects.h"
#include "support/TestMain.h"

#include <QDir>
#include <QDirIterator>
#include <QTest>

namespace {

const QString Paper = "{ PageSetup | Papersize=A4 | } | ";

QString Line(const QString& properties)
{
    return "{ Edit | Rect=0 0 300 300 | Extent=ExtentTop | " + properties + " | } | ";
}

// Returns the sorted paths of the matching files below the report's folder.
QStringList FindFiles(const TestReport& report, const QString& pattern)
{
    const QDir folder(report.PathOf({}));
    QStringList paths;
    for (QDirIterator files(folder.path(), {pattern}, QDir::Files | QDir::Hidden, QDirIterator::Subdirectories);
         files.hasNext();)
        paths += folder.relativeFilePath(files.next());
    paths.sort();
    return paths;
}

QByteArray Contents(const QString& path)
{
    QFile file(path);
    return file.open(QIODevice::ReadOnly) ? file.readAll() : "no file";
}

// Does a run that places and paints nothing; its texts go into the files that its repeats name.
void Measure(TestReport& report)
{
    CPrintObjects& root = *report.GetRoot();
    CPrintLayoutArea area;
    CPrintOutput output;
    output.flags = CPrintOutput::MeasureOnly;
    output.area = &area;
    output.documentName = report.PathOf("Reports.txt");
    QVERIFY(root.BeginPrinting(output));
    root.Initialize(output);
    root.PrintObject(output);
    root.EndPrinting(output);
}

} // namespace

class OutputFilesTest : public QObject
{
    Q_OBJECT
private Q_SLOTS:
    void EachRepetitionNamesItsPdf_data()
    {
        QTest::addColumn<QString>("setup");
        QTest::addColumn<QString>("items");
        QTest::addColumn<QString>("filename");
        QTest::addColumn<QStringList>("files");
        const auto row = [](const char* name, const QString& items, const QString& filename, const QStringList& files) {
            QTest::newRow(name) << Paper << items << filename << files;
        };

        QTest::newRow("no page set-up") << ""
                                        << "a b"
                                        << "Item" << QStringList{"out/a.pdf", "out/b.pdf"};
        row("a written folder", "a b", R"("x/y/" + Item)", {"out/x/y/a.pdf", "out/x/y/b.pdf"});
        row("a backslash", "a", R"("x\\" + Item)", {"out/x/a.pdf"});
        row("folders in the data", "../a b\\c", R"("x/" + Item)", {"out/x/.._a.pdf", "out/x/b_c.pdf"});
        row("a folder that leads up", "a", R"("x/../../" + Item)", {"out/x_.._.._a.pdf"});
        row("an absolute folder", "a", R"("/x/" + Item)", {"out/_x_a.pdf"});
        row("a drive", "a", R"("C:\\x\\" + Item)", {"out/C__x_a.pdf"});
        row("control characters", "a", R"(Item + Trim("1\n2\t3"))", {"out/a1_2_3.pdf"});
        row("one name in a row is one file", "a a b a", "Item", {"out/a (2).pdf", "out/a.pdf", "out/b.pdf"});
    }
    void EachRepetitionNamesItsPdf()
    {
        QFETCH(QString, setup);
        QFETCH(QString, items);
        QFETCH(QString, filename);
        ListReport report(setup + "{ Repeat | Items=" + items + " | StartNewDocument=Yes | Filename=" + filename + " | "
                          + Line("Expression=Item | Align=PageBreakAfter") + "}");
        QVERIFY(QDir().mkdir(report.PathOf("out")));
        QVERIFY2(report.WritePdf(report.PathOf("out/all.pdf")), qPrintable(report.Messages().join('\n')));
        QTEST(FindFiles(report, "*.pdf"), "files");
    }

    void AMeasuredReportWritesItsTextsToFiles()
    {
        const QString marks = "{ Repeat | Items=7 8 9 | "
                              + Line("PrintIf=Item != \"8\" | Formula=%1; | Expression=Item")
                              + "{ Code | Global Count += 1 | } | } | ";
        ListReport report(Paper + "Global <Init> Count = 0 | "
                          + "{ Repeat | Items=Ann Zo\u00eb | Filename=\"marks/\" + Item + \".csv\" | "
                          + Line("Formula=%1; | Expression=Item") + "{ ItemBlock | " + marks + "} | "
                          + Line("Formula=%1\\n | Expression=Count") + "}");
        report.catalogueKeys.append("WriteEncoding=Utf8");
        QVERIFY(report.Load());
        Measure(report);
        QCOMPARE(report.Messages(), QStringList());
        QCOMPARE(FindFiles(report, "*.csv"), (QStringList{"marks/Ann.csv", "marks/Zo\u00eb.csv"}));
        QCOMPARE(Contents(report.PathOf("marks/Ann.csv")), QByteArray("Ann;7;9;3\r\n"));
        QCOMPARE(Contents(report.PathOf("marks/Zo\u00eb.csv")), QByteArray("Zo\u00eb;7;9;6\r\n"));
    }
};

ZN_TEST(OutputFilesTest)
#include "OutputFilesTest.moc"
