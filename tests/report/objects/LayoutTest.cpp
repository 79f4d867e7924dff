#include "Definitions.h"
#include "support/TestMain.h"

using namespace Definitions;

class LayoutTest : public QObject
{
    Q_OBJECT

    static void Columns()
    {
        QTest::addColumn<QString>("definition");
        QTest::addColumn<QString>("pages");
    }
    static void Row(const char* name, const QString& definition, const QString& pages) { QTest::newRow(name) << definition << pages; }
    static void ComparePages()
    {
        QFETCH(QString, definition);
        TestReport report(Text(Page + Array(0, "R0") + Array(1, "R1") + Array(3, "R3") + Array(5, "R5") + definition));
        VERIFY_RENDERS(report);
        QTEST(Read(report), "pages");
    }

private Q_SLOTS:
    void breaksPages_data()
    {
        Columns();
        const QString pageBreak = Object("PageBreak");
        Row("what doesn't fit goes on", Line("A", 150) + Line("B", 150) + Line("C"), "A / B C");
        Row("a heading repeats", Heading("H") + Line("A", 150) + Line("B", 150), "H A / H B");
        Row("higher than any page", Heading("H") + Line("A") + Line("B", 400) + Line("C"), "H A / H B / H C");
        Row("no test of fitting", Line("A", 270) + Line("B", 20, "Extent=AvoidVerticalBreakBefore") + Line("C"), "A B / C");
        Row("break before", Line("A") + Line("B", 10, "Align=PageBreakBefore") + Line("C"), "A / B C");
        Row("break before the first", Line("A", 10, "Align=PageBreakBefore") + Line("B"), "A B");
        Row("break after", Line("A", 10, "Align=PageBreakAfter") + Line("B", 10, "Align=PageBreakAfter"), "A / B");
        Row("page breaks", Line("A") + pageBreak + Line("B") + pageBreak + Line("C"), "A / B / C");
        Row("page breaks in a block", Block(Line("A") + pageBreak + Line("B") + pageBreak + Line("C")) + Line("D"), "A / B / C D");
        Row("a page break waits its turn", Line("A", 150) + Line("B", 150) + pageBreak + Line("C"), "A / B / C");
        Row("nothing but breaks", RepeatOver("R5", Block(pageBreak)) + Line("A"), " /  /  /  /  / A");
        const QString table = Object("Grid", "Extent=ExtentTop|" + Object("Column", "Width=500|" + Object("Cell", "Formula=T")));
        Row("a break before a table in repeats", RepeatOver("R1", RepeatOver("R3", pageBreak + table)), " / T / T / T");
        Row("a page break that doesn't apply", Line("A") + Object("PageBreak", "PrintIf=1>2") + Line("B"), "A B");
        Row("a footer", Heading("F", 100, "Extent=NoExtentTop ExtentBottom|Align=BottomOfPage") + Line("A", 100) + Line("B", 100), "A F / B F");
        Row("page numbers", Value("Page.Number*10+Page.Count", 10, "RepeatIfAny=Yes") + Line("A", 150) + Line("B", 150), "12 A / 22 B");
    }
    void breaksPages() { ComparePages(); }

    void laysOutBlocks_data()
    {
        Columns();
        const QString three = Line("B", 100) + Line("C", 100) + Line("D", 50);
        const QString four = Line("A", 200) + Line("B", 200) + Line("C", 200) + Line("D", 200);
        Row("over pages", Line("A", 100) + Block(three) + Line("E"), "A B / C D E");
        Row("kept together", Line("A", 100) + Block("KeepTogether=Yes|" + three) + Line("E"), "A / B C D E");
        Row("too high to keep together", Line("A") + Block("KeepTogether=Yes|" + Line("B", 200) + Line("C", 200)), "A / B / C");
        const QString tableHeading = Object("Grid", "Extent=ExtentTop|RepeatIfAny=Yes|" + Object("Column", "Width=500|" + Object("Cell", "Formula=T")));
        Row("the same below a table on every page", tableHeading + Block("KeepTogether=Yes|" + Line("B", 200) + Line("C", 200)), "T / T B / T C");
        Row("nested", Block(Line("A", 100) + Block(Block(three)) + Line("E")) + Line("F"), "A B / C D E F");
        Row("its heading goes along and ends with it", Line("A", 260) + Block(Heading("H") + Line("B", 200) + Line("C", 200)) + Line("D", 200), "A / H B / H C / D");
        Row("page limit", Block("MaxPages=2|" + four), "A / B");
        Row("after the page limit", Block("MaxPages=1|" + four) + Line("E"), "A / E");
        Row("columns", Block("Columns=2|" + four + Line("E")) + Line("F"), "A B / C D E F");
        Row("numbers of columns", Block("Columns=2|" + RepeatOver("R3", Value("PageColumn.Number", 200))), "0 1 / 0");
        Row("left out", Line("A") + Block("PrintIf=Page.Number>1|" + Line("B")) + Line("C", 270), "A / C");
        Row("kept together in a repeat", RepeatOver("R3", Block("KeepTogether=Yes|" + Line("A", 60) + Line("B", 50))), "A B A B / A B");
        Row("around a repeat", Block(Heading("H") + RepeatOver("R3", Line("A", 100))) + Line("B"), "H A A / H A B");
    }
    void laysOutBlocks() { ComparePages(); }

    void followsConditions_data()
    {
        Columns();
        const QString rows = Line("A", 100);
        Row("condition", Line("A", 10, "PrintIf=1>2") + Line("B", 10, "PrintIf=2>1"), "B");
        Row("asked on every page", Heading("H", 10, "RepeatIfAny=Yes|PrintIf=Page.Number==2") + RepeatOver("R5", rows), "A A / H A A / A");
        Row("if not empty", Line("H", 10, "PrintIfNonEmpty=R3") + RepeatOver("R3", rows), "H A A / A");
        Row("if not empty, but it is", Line("H", 270, "PrintIfNonEmpty=R0") + RepeatOver("R0", rows) + Line("B"), "B");
        Row("if empty", RepeatOver("R0", rows) + Line("none", 10, "PrintIfEmpty=R0"), "none");
        Row("if empty, but it isn't", Line("none", 10, "PrintIfEmpty=Unknown R3") + RepeatOver("R3", rows), "A A / A");
        Row("about another block", Line("H", 10, "PrintIfNonEmpty=R3") + Block(RepeatOver("R3", rows)), "H A A / A");
        Row("a block that depends", Block("PrintIfEmpty=R1|" + Line("none")) + Block("PrintIfNonEmpty=R1|" + Line("H")) + RepeatOver("R1", rows), "H A");
        Row("in an expression", Line("H", 10, "PrintIf=!Object(R1).Empty") + RepeatOver("R1", rows), "H A");
        Row("linked", Line("B", 200) + Object("PageBreak") + Heading("H", 10, "LinkTo=R3") + RepeatOver("R3", rows) + Line("C", 200), "B / H A A / H A / C");
        Row("linked to the start", Heading("H", 10, "LinkTo=R3|LinkToType=StartOfObject") + RepeatOver("R3", rows), "H A A / A");
        Row("a repeat outlasts its source", Line("B", 10, "Name=X") + RepeatOver("R5", "LinkTo=X|" + rows), "B A A / A A / A");
        Row("linked to itself", Line("A", 10, "Name=X|LinkTo=X"), "A");
        Row("linked to its block", Block("Name=X|" + Line("A", 10, "LinkTo=X") + Line("B")), "A B");
        Row("asking each other", Line("A", 10, "Name=X|PrintIfNonEmpty=Y") + Line("B", 10, "Name=Y|PrintIfNonEmpty=X"), "A B");
    }
    void followsConditions() { ComparePages(); }

    void keepsVariables_data()
    {
        Columns();
        const QString zero = "Global <Init> N = 0|";
        const auto choose = [&](const char* condition) {
            const QString otherwise = Object("Else", Object("Code", "Global N += 20"));
            return zero + Object("If", QString("Condition=") + condition + '|' + Object("Code", "Global N += 1") + otherwise) + Line("A", 270) + Value("N");
        };
        Row("code runs once", zero + Object("Code", "Global N += 1|" + Line("hidden")) + Line("A", 270) + Value("N"), "A / 1");
        Row("if", choose("N<5"), "A / 1");
        Row("else", choose("N>50"), "A / 20");
        Row("taken back with a block", zero + Line("A", 200) + Block("KeepTogether=Yes|" + Line("B", 50, "Global N += 1") + Line("C", 50)) + Value("N"), "A / B C 1");
        Row("new items of an array too",
            zero + Line("A", 200) + Block("KeepTogether=Yes|" + Line("B", 50, "Global N[Page.Number] = 7") + Line("C", 50)) + Value("N[1]") + Value("N[2]"),
            "A / B C 7");
        Row("counted once a line", Block("Name=X|" + Object("Code", "Set X.N = 0") + RepeatOver("R3", Line("A", 100, "Set X.N += 1")) + Value("N")),
            "A A / A 3");
    }
    void keepsVariables() { ComparePages(); }

    void placesObjects_data()
    {
        QTest::addColumn<QString>("definition");
        QTest::addColumn<QPointF>("corner");
        const auto x = [](const QString& more) { return Object("Edit", "Formula=X|" + more); };
        QTest::newRow("margins") << Line("A", 20, "Margin=0 50 0 30") + Line("X", 10, "Margin=70 20 0 0") << QPointF(17, 40);
        QTest::newRow("from the far corner") << x("Rect=30 100 Size 400 200|Margin=0 0 20 0|Align=BottomOfPage RightOfPage") << QPointF(155, 257);
        QTest::newRow("beside") << x("Formula=A|Rect=0 0 500 100|Extent=ExtentLeft") + Line("X") << QPointF(60, 10);
        QTest::newRow("a stored area") << x("Formula=A|Rect=0 0 500 100|Extent=ExtentLeft StoreExtent") + Line("B", 30, "Extent=RestoreExtent") + Line("X") << QPointF(10, 40);
        QTest::newRow("inside an inner margin") << Block("InnerMargin=30 40 50 60|" + Line("X")) << QPointF(13, 14);
        QTest::newRow("below an inner margin") << Block("InnerMargin=30 40 50 60|Align=CanGrowHeight|" + Line("A")) + Line("X") << QPointF(10, 30);
        QTest::newRow("below a block of fixed height") << Block("Rect=0 0 1000 500|" + Line("A")) + Line("X") << QPointF(10, 60);
        QTest::newRow("below a block that shrinks") << Block("Rect=0 0 1000 500|Align=CanShrink|" + Line("A")) + Line("X") << QPointF(10, 20);
        QTest::newRow("second column") << Block("Columns=2|SpaceBetweenColumns=100|" + Line("A", 200) + Line("X", 100)) << QPointF(110, 10);
        QTest::newRow("below the longest column") << Block("Columns=2|" + Line("A", 200) + Line("B", 100)) + Line("X") << QPointF(10, 210);
    }
    void placesObjects()
    {
        QFETCH(QString, definition);
        QFETCH(QPointF, corner);
        TestReport report(Text(Page + definition));
        VERIFY_RENDERS(report);
        const QRectF rect = report.Page(1).Find("X").rect;
        COMPARE_NEAR(rect.left(), corner.x());
        COMPARE_NEAR(rect.top(), corner.y());
    }

    void joinsRunningText()
    {
        const auto run = [](const QString& text) { return Object("Edit", "Extent=UpdateCursor|Formula=" + text); };
        TestReport report(Text(Page + Block("Rect=0 0 500 0|" + run("one ") + Block("Extent=UseParentCursor|" + run("two ")) + run(QString("word ").repeated(20))) + Line("X")));
        VERIFY_RENDERS(report);
        const QStringList lines = report.Page(1).Lines();
        QVERIFY2(lines.first().simplified().startsWith("one two word"), qPrintable(lines.first()));
        QVERIFY(lines.size() > 3);
        QCOMPARE(lines.last(), "X");
        for (const PaintedText& piece : report.Page(1).Pieces())
            QVERIFY(piece.rect.right() < 61);
    }

    void givesUpWhenNothingMoves()
    {
        TestReport report(Text(Page + Heading("H", 300, "Extent=AvoidVerticalBreakBefore") + Line("A")));
        QVERIFY(!report.Render());
        QCOMPARE(report.PageCount(), 3);
        QCOMPARE(report.Errors().size(), 1u);
    }

    void turnsThePaper()
    {
        const QString landscape = Object("PageSetup", "Orientation=Landscape|Margin=200 200 200 200");
        TestReport report(Text(Page + Line("A") + Object("PageBreak") + landscape + Line("B", 100) + Line("C", 100)));
        VERIFY_RENDERS(report);
        QCOMPARE(Read(report), "A / B / C");
        COMPARE_NEAR(report.Page(1).Paper().width(), 210);
        COMPARE_NEAR(report.Page(2).Paper().width(), 297);
        COMPARE_NEAR(report.Page(3).Find("C").rect.left(), 20);
    }
};

ZN_TEST(LayoutTest)
#include "LayoutTest.moc"
