#include "report/definitions/document/CPrintDocumentFile.h"
#include "report/definitions/expressions/CDefinitionSource.h"
#include "report/output/run/CPrintObjects.h"
#include "report/support/TestReport.h"
#include "support/TestMain.h"

#include <QTest>

namespace {

QString Edit(const QString& properties)
{
    return "{ Edit\n Rect=0 0 1500 60\n RepeatIfAny=No\n Extent=ExtentTop AllowVerticalBreakBefore\n " + properties
           + "\n }\n";
}

const QString NewPage = Edit("Formula=-\n Align=PageBreakBefore");

} // namespace

#define RENDER(report) QVERIFY2((report).Render(), qPrintable((report).Messages().join('\n')))

class PrintExpressionTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    // The result "none" means that there is no value, and a null result that the text is refused.
    void ReadsTheReportsNames_data()
    {
        QTest::addColumn<QString>("text");
        QTest::addColumn<QString>("value");
        const auto row = [](const char* text, const char* value) { QTest::newRow(text) << text << QString(value); };
        row("Own + Outer * 0.5 > 2.4", "1");
        row("Marks[2][\"a\"]", "9");
        row("Max(2, 3) + Max", "8");
        row("Object(Other).Own", "7");
        row("Object(Other).Missing", nullptr);
        row("Object(Other).Empty", "0");
        row("Object(Later).Empty", "none");
        row("This.ColumnIndex", "4294967295");
        row("This.Size", nullptr);
        row("PageColumn.Number", "4294967295");
        row("Document x Date == Document.Date", "1");
        row("Document", "none");
        row("Page.Colour", nullptr);
        row("\"Page\" + \"Own\"", "PageOwn");
        row("&Count; + 1", "4");
        row("&Title;", "Agenda");
        row("&Unknown;", nullptr);
        row("IsFirst() || IsLast(0) || IsFirst(9, 2)", "0");
        row("RemoveDuplicates()", "none");
        row("RemoveDuplicates(1)", "1");
        row("Field(Sum).Value * 2", "10");
        row("Field(Self).Value", "none");
        row("Field(Sum).Format", nullptr);
        row("1 2", nullptr);
        QTest::newRow("deep") << QString("Object(Global).").repeated(20000) + "Outer" << QString();
    }
    void ReadsTheReportsNames()
    {
        QFETCH(QString, text);
        QFETCH(QString, value);
        TestReport report("Global Outer=3\n{ Code\n Name=Other\n Set Own=7\n }\n"
                          "{ Code\n Name=Here\n Set Own=1\n Set Marks[2][\"a\"]=9\n Set Max=5\n }\n"
                          + Edit("{ EditField\n Name=Sum\n Expression=2 + 3\n }\n"
                                 " { EditField\n Name=Self\n Expression=Field(Self).Value + 1\n }"));
        RENDER(report);
        CPrintDocumentFile& document = *report.Document();
        document.GetGlobals()["Count"] = 3;
        document.GetTextVariables() = {{"Count", "text"}, {"Title", "Agenda"}};

        const CExpressionHolder expression =
            CDefinitionSource(&document, document.FindVariableContext("Here"), 2).Compile(text);
        QCOMPARE(report.Errors().size(), value.isNull() ? 1u : 0u);
        QCOMPARE(!expression, value.isNull());
        QCString result = "none";
        if (!expression)
            return;
        expression->EvaluateAs(&result);
        QCOMPARE(result, value);
    }

    void EveryPageKnowsHowManyThereAre()
    {
        TestReport report(
            "{ Edit\n Rect=0 2000 1500 2060\n RepeatIfAny=Yes\n Formula=%1 / %2\n"
            " { EditField\n Expression=Page.Number\n }\n { EditField\n Expression=Page.Count\n }\n }\n"
            "{ Edit\n Rect=0 2100 1500 2160\n RepeatIfAny=Yes\n Formula=End\n PrintIf=Page.Number == Page.Count\n }\n"
            + Edit("Formula=-") + NewPage + NewPage);
        RENDER(report);
        QCOMPARE(report.PageCount(), 3);
        QCOMPARE(report.Page(1).Lines(), QStringList({"-", "1 / 3"}));
        QCOMPARE(report.Page(2).Lines(), QStringList({"-", "2 / 3"}));
        QCOMPARE(report.Page(3).Lines(), QStringList({"-", "3 / 3", "End"}));
    }

    void AConditionMayNameWhatIsDefinedLater()
    {
        TestReport report(Edit("Formula=yes\n PrintIf=Object(Later).Flag == 1")
                          + Edit("Formula=no\n PrintIf=Object(Later).Flag == 2")
                          + Edit("Formula=filled\n PrintIf=!Object(Later).Empty")
                          + Edit("Name=Later\n Formula=later\n Set<Init> Flag=1"));
        RENDER(report);
        QCOMPARE(report.Page(1).Lines(), QStringList({"yes", "filled", "later"}));
    }

    void AnObjectReadsItsOwnVariables()
    {
        TestReport report(
            "Global <Init> Own=1\n{ Edit\n Set <Init> Own=2\n Rect=0 0 500 60\n Extent=ExtentTop\n Expression=Own\n }\n"
            "{ Edit\n Set <Init> Wide=500\n Rect=0 0 (Wide) 60\n Extent=ExtentTop\n Expression=Wide\n }\n"
            "{ Grid\n { Column\n { Cell\n Set <BeforeFormatting> Own=7\n Expression=Own\n }\n }\n }");
        RENDER(report);
        QCOMPARE(report.Page(1).Lines(), QStringList({"2", "500", "7"}));
    }

    void AnArrayIsFilledAndReadWithTheSameIndex_data()
    {
        QTest::addColumn<QString>("index");
        for (const char* index : {"[\"Lichamelijke opvoeding\"]", "[\"a] = \\\" [ ;\"]", "[Nr[Nr[1]]]",
                 "[ Nr[ 1 ] + 1 ] [\"x  y\"] [@\"\\\"]"})
            QTest::newRow(index) << index;
    }
    void AnArrayIsFilledAndReadWithTheSameIndex()
    {
        QFETCH(QString, index);
        TestReport report("{ Code\n Global <Init> Nr[1] = 3\n Global <Init> Nr[3] = 4\n }\n"
                          "{ Code\n Name=Own\n Set Hours"
                          + index + " = 2\n Global Hours" + index + " = 5\n }\n"
                          + Edit("Expression=Object(Own).Hours" + index) + Edit("Expression=Hours" + index));
        RENDER(report);
        QCOMPARE(report.Page(1).Lines(), QStringList({"2", "5"}));
    }

    void ErrorsNameTheirLines()
    {
        TestReport report("{ Edit\n Expression=Object(Nobody).Empty\n }\n{ Edit\n Rect=0 0 (Page.Size) 5\n }");
        QVERIFY(!report.Load());
        QCOMPARE(report.ErrorLines(), QList<int>({5, 2}));
    }
};

ZN_TEST(PrintExpressionTest)
#include "PrintExpressionTest.moc"
