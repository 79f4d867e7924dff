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
    static void Row(const char* name, const QString& definition, const QString& pages)
    {
        QTest::newRow(name) << definition << pages;
    }
    static void ComparePages()
    {
        QFETCH(QString, definition);
        TestReport report(Text(Page + Array(0, "R0") + Array(1, "R1") + Array(3, "R3") + Array(5, "R5") + definition));
        VERIFY_RENDERS(report);
        QTEST(Read(report), "pages");
    }

private Q_SLOTS:
    void BreaksPages_data()
    {
        Columns();
        const QString pageBreak = Object("PageBreak");
        Row("what doesn't fit goes on", Line("A", 150) + Line("B", 150) + Line("C"), "A / B C");
        Row("a heading repeats", Heading("H") + Line("A", 150) + Line("B", 150), "H A / H B");
        Row("higher than any page", Heading("H") + Line("A") + Line("B", 400) + Line("C"), "H A / H B / H C");
        Row("no test of fitting", Line("A", 270) + Line("B", 20, "Extent=AvoidVerticalBreakBefore") + Line("C"),
            "A B / C");
        Row("break before", Line("A") + Line("B", 10, "Align=PageBreakBefore") + Line("C"), "A / B C");
        Row("break before the first", Line("A", 10, "Align=PageBreakBefore") + Line("B"), "A B");
        Row("break after", Line("A", 10, "Align=PageBreakAfter") + Line("B", 10, "Align=PageBreakAfter"), "A / B");
        Row("page breaks", Line("A") + pageBreak + Line("B") + pageBreak + Line("C"), "A / B / C");
        Row("page breaks in a block", Block(Line("A") + pageBreak + Line("B") + pageBreak + Line("C")) + Line("D"),
            "A / B / C D");
        Row("a page break waits its turn", Line("A", 150) + Line("B", 150) + pageBreak + Line("C"), "A / B / C");
        const QString fullPage =
            Object("Edit", "Rect=0 0 FromRight 0 FromBottom 0|Extent=ExtentTop|RepeatIfAny=No|Formula=A");
        Row("a page break behind a full page", fullPage + pageBreak + Line("B"), "A / B");
        Row("nothing but breaks", RepeatOver("R5", Block(pageBreak)) + Line("A"), " /  /  /  /  / A");
        const QString table =
            Object("Grid", "Extent=ExtentTop|" + Object("Column", "Width=500|" + Object("Cell", "Formula=T")));
        Row("a break before a table in repeats", RepeatOver("R1", RepeatOver("R3", pageBreak + table)), " / T / T / T");
        Row("a page break that doesn't apply", Line("A") + Object("PageBreak", "PrintIf=1>2") + Line("B"), "A B");
        Row("a footer",
            Heading("F", 100, "Extent=NoExtentTop ExtentBottom|Align=BottomOfPage") + Line("A", 100) + Line("B", 100),
            "A F / B F");
        Row("page numbers", Value("Page.Number*10+Page.Count", 10, "RepeatIfAny=Yes") + Line("A", 150) + Line("B", 150),
            "12 A / 22 B");
    }
    void BreaksPages() { ComparePages(); }

    void WaitsOnlyForHeadingsThatGo_data()
    {
        Columns();
        const QString letterhead = Heading("Head", 120, "PrintIf=Page.Number==1");
        const QString high = Line("A", 200);
        const QString breaks = Line("A", 10, "Align=PageBreakBefore");
        const QString cell = Object("Cell", "Height=1000|Formula=T");
        const auto kept = [](int height) { return Block("KeepTogether=Yes|" + Line("A", height) + Line("B", height)); };
        Row("a text", letterhead + high, "Head / A");
        Row("a kept block", letterhead + kept(100), "Head / A B");
        Row("a kept table", letterhead + Table(cell + cell, "Extent=AvoidVerticalBreak"), "Head / T T");
        Row("a break", letterhead + breaks, "Head / A");
        Row("a break in a repeat", letterhead + RepeatOver("R1", breaks), "Head / A");
        Row("in the same block", Block(letterhead + high), "Head / A");
        Row("a block as letterhead", Block("RepeatIfAny=Yes|PrintIf=Page.Number==1|" + Heading("Head", 120)) + high,
            "Head / A");
        const QString linked = Heading("Head", 120, "LinkTo=R1|LinkToType=StartOfObject");
        Row("linked to a start", linked + RepeatOver("R1", high), "Head / A");
        Row("linked to a start, and a break", linked + RepeatOver("R1", breaks), "Head / A");
        const QString even = Heading("Even", 120, "PrintIf=Page.Number%2==0");
        const QString odd = Heading("Odd", 120, "PrintIf=Page.Number%2==1");
        Row("it waits once", odd + even + high, "Odd / Even A");
        Row("it breaks once", odd + even + Line("T") + RepeatOver("R1", breaks), "Odd T / Even A");

        const QString always = Heading("H", 10, "PrintIf=2>1");
        Row("comes along to a break", RepeatOver("R3", always + breaks), "H A / H A / H A");
        Row("comes along to a high block", RepeatOver("R1", always + kept(200)), "H A / H B");
        Row("a caption comes along", Heading("H", 10, "PrintIfNonEmpty=R3") + RepeatOver("R3", breaks),
            "H A / H A / H A");
        const QString first = Heading("H", 120, "PrintIf=This.IsItsFirstPage");
        Row("the first page of a repetition", Line("T") + RepeatOver("R1", first + high), "T / H / A");
        Row("goes along with its repetition", RepeatOver("R3", first + breaks), "H A / H A / H A");
        const QString label = Object("Edit", "Rect=500 0 900 50|Expression=7");
        Row("a label comes along to a break", RepeatOver("R3", label + breaks), "A 7 / A 7 / A 7");
        Row("a label comes along to a high text", RepeatOver("R1", label + Line("A", 400)), "A 7");

        Row("a high block in a cell", Table(ObjectCell(Block("KeepTogether=Yes|" + high + Line("B", 200) + Line("C")))),
            "A / B C");
        Row("no break in a cell", Line("T") + Table(ObjectCell(Line("B") + breaks)), "T B A");
    }
    void WaitsOnlyForHeadingsThatGo() { ComparePages(); }

    void LaysOutBlocks_data()
    {
        Columns();
        const QString three = Line("B", 100) + Line("C", 100) + Line("D", 50);
        const QString four = Line("A", 200) + Line("B", 200) + Line("C", 200) + Line("D", 200);
        Row("over pages", Line("A", 100) + Block(three) + Line("E"), "A B / C D E");
        Row("kept together", Line("A", 100) + Block("KeepTogether=Yes|" + three) + Line("E"), "A / B C D E");
        Row("too high to keep together", Line("A") + Block("KeepTogether=Yes|" + Line("B", 200) + Line("C", 200)),
            "A / B / C");
        Row("kept together up to a break",
            Line("A") + Block("KeepTogether=Yes|" + Line("B") + Line("C", 10, "Align=PageBreakBefore")), "A B / C");
        const QString tableHeading = Object("Grid",
            "Extent=ExtentTop|RepeatIfAny=Yes|" + Object("Column", "Width=500|" + Object("Cell", "Formula=T")));
        Row("the same below a table on every page",
            tableHeading + Block("KeepTogether=Yes|" + Line("B", 200) + Line("C", 200)), "T / T B / T C");
        Row("nested", Block(Line("A", 100) + Block(Block(three)) + Line("E")) + Line("F"), "A B / C D E F");
        Row("its heading goes along and ends with it",
            Line("A", 260) + Block(Heading("H") + Line("B", 200) + Line("C", 200)) + Line("D", 200),
            "A / H B / H C / D");
        const QString foot = Object("Edit", "Formula=F|Rect=0 FromBottom 50 500 FromBottom 0");
        Row("its foot line stays", Block(foot + Heading("H") + Line("A", 200)) + Line("B", 200), "H A F / B F");
        Row("but not in a repeat", RepeatOver("R1", Block(foot + Line("A", 200))) + Line("B", 200), "A F / B");
        Row("page limit", Block("MaxPages=2|" + four), "A / B");
        Row("after the page limit", Block("MaxPages=1|" + four) + Line("E"), "A / E");
        Row("columns", Block("Columns=2|" + four + Line("E")) + Line("F"), "A B / C D E F");
        Row("numbers of columns", Block("Columns=2|" + RepeatOver("R3", Value("PageColumn.Number", 200))), "0 1 / 0");
        Row("left out", Line("A") + Block("PrintIf=Page.Number>1|" + Line("B")) + Line("C", 270), "A / C");
        Row("three labels beside each other",
            Object("PageSetup", "Papersize=A4|Margin=0 0 0 0")
                + RepeatOver("R3", "ColumnWidth=700|" + Block("Rect=0 0 700 2000|" + Value("7"))),
            "7 7 7");
        Row("kept together in a repeat", RepeatOver("R3", Block("KeepTogether=Yes|" + Line("A", 60) + Line("B", 50))),
            "A B A B / A B");
        Row("around a repeat", Block(Heading("H") + RepeatOver("R3", Line("A", 100))) + Line("B"), "H A A / H A B");
    }
    void LaysOutBlocks() { ComparePages(); }

    void LosesNothingAtTheFoot_data()
    {
        Columns();
        const auto value = [](int top, int bottom) {
            return Object("Edit", QString("Expression=7|Rect=0 %1 FromRight 0 %2").arg(top * 10).arg(bottom * 10));
        };
        const auto sized = [](int height, const QString& body) {
            return Block(QString("Rect=0 0 FromRight 0 %1|").arg(height * 10) + body);
        };
        Row("no extent", RepeatOver("R5", sized(90, value(30, 80))), "7 7 7 / 7 7");
        Row("no extent, below another text", RepeatOver("R5", sized(100, Line("A", 60) + value(0, 40))),
            "A 7 A 7 A / 7 A 7 A / 7");
        Row("no extent, in a repeat", RepeatOver("R5", Line("A", 90) + value(0, 10)), "A 7 A 7 / A 7 A 7 / A 7");
        Row("the same where a page holds no more", RepeatOver("R3", Line("A", 270) + value(0, 10)),
            "A / 7 / A / 7 / A / 7");
        Row("no extent, at the top level", Line("A", 270) + value(0, 20), "A / 7");
        const QString signature = Heading("H", 15);
        Row("fixed, in kept blocks", RepeatOver("R3", Block("KeepTogether=Yes|" + Line("A", 80) + signature)),
            "A H A H / A H");
        Row("fixed, in a repeat", RepeatOver("R5", Line("A", 80) + signature), "A H A H A / H A H A H");
        Row("fixed, in a collection", Line("A", 255) + Object("Collection", Line("B") + signature), "A B / H");
        Row("fixed, behind a break", Block(Line("A") + Heading("B", 10, "Align=PageBreakBefore")) + Line("C"),
            "A / B C");
        Row("but at the top level it asks for no page", Line("A", 270) + signature, "A");
        Row("nor above a list without items",
            Line("A", 270) + RepeatOver("R1", signature + RepeatOver("R0", Line("B"))), "A");
    }
    void LosesNothingAtTheFoot() { ComparePages(); }

    void AddsNoSheetOfHeadings_data()
    {
        Columns();
        const QString head = Heading("H");
        const QString full = Line("A", 10, "Align=PageBreakAfter");
        const QString refused = Line("B", 10, "PrintIf=1>2");
        const QString zero = "Global N = 0|";
        Row("a text that doesn't apply", head + full + refused, "H A");
        Row("a list without items", head + full + RepeatOver("R0", Line("B")), "H A");
        Row("in a repeat", head + RepeatOver("R3", full + refused), "H A / H A / H A");
        Row("one that applies there", head + full + Line("B", 10, "PrintIf=Page.Number==2"), "H A / H B");
        Row("one that asks where another lies",
            RepeatOver("R1", Heading("H", 10, "Name=X") + full + Line("B", 10, "PrintIf=Object(X).PageNumber==2")),
            "H A / H B");
        Row("one that asks for the number of pages", head + full + Line("B", 10, "PrintIf=Page.Number == Page.Count"),
            "H A / H B");
        Row("a statement may change it",
            zero + head + full + Object("Code", "Global N = 1") + Line("B", 10, "PrintIf=N==1"), "H A / H B");
        Row("a statement may fill its list",
            full + Object("Code", "Global R0[1] = 1") + Block(RepeatOver("R0", Line("B"))), "A / B");
        Row("a page break makes its page", head + Line("A") + Object("PageBreak") + refused, "H A / H");
    }
    void AddsNoSheetOfHeadings() { ComparePages(); }

    void FollowsConditions_data()
    {
        Columns();
        const QString rows = Line("A", 100);
        Row("condition", Line("A", 10, "PrintIf=1>2") + Line("B", 10, "PrintIf=2>1"), "B");
        Row("asked on every page", Heading("H", 10, "RepeatIfAny=Yes|PrintIf=Page.Number==2") + RepeatOver("R5", rows),
            "A A / H A A / A");
        Row("if not empty", Line("H", 10, "PrintIfNonEmpty=R3") + RepeatOver("R3", rows), "H A A / A");
        Row("if not empty, but it is", Line("H", 270, "PrintIfNonEmpty=R0") + RepeatOver("R0", rows) + Line("B"), "B");
        Row("if empty", RepeatOver("R0", rows) + Line("none", 10, "PrintIfEmpty=R0"), "none");
        Row("if empty, but it isn't", Line("none", 10, "PrintIfEmpty=Unknown R3") + RepeatOver("R3", rows), "A A / A");
        Row("about another block", Line("H", 10, "PrintIfNonEmpty=R3") + Block(RepeatOver("R3", rows)), "H A A / A");
        Row("a block that depends",
            Block("PrintIfEmpty=R1|" + Line("none")) + Block("PrintIfNonEmpty=R1|" + Line("H"))
                + RepeatOver("R1", rows),
            "H A");
        Row("in an expression", Line("H", 10, "PrintIf=!Object(R1).Empty") + RepeatOver("R1", rows), "H A");
        Row("linked",
            Line("B", 200) + Object("PageBreak") + Heading("H", 10, "LinkTo=R3") + RepeatOver("R3", rows)
                + Line("C", 200),
            "B / H A A / H A / C");
        Row("linked to the start", Heading("H", 10, "LinkTo=R3|LinkToType=StartOfObject") + RepeatOver("R3", rows),
            "H A A / A");
        Row("a repeat outlasts its source", Line("B", 10, "Name=X") + RepeatOver("R5", "LinkTo=X|" + rows),
            "B A A / A A / A");
        Row("linked to a list that fills its page", RepeatOver("R3", Line("A", 90)) + Line("B", 10, "LinkTo=R3") + rows,
            "A A A / B A");
        Row("linked to a text that waits too",
            Line("A", 200, "Name=X") + Line("B", 100, "Name=Y|LinkTo=X") + Line("C", 10, "LinkTo=Y"), "A / B C");
        Row("a linked text that is split",
            Line("A", 270, "Name=X") + Line("B\\nC", 0, "LinkTo=X|Align=CanGrowHeight|AllowSplitCell=Yes") + Line("D"),
            "A B / C D");
        Row("linked to its block", Block("Name=X|" + Line("A", 10, "LinkTo=X") + Line("B")), "A B");
        Row("asking each other", Line("A", 10, "Name=X|PrintIfNonEmpty=Y") + Line("B", 10, "Name=Y|PrintIfNonEmpty=X"),
            "A B");
    }
    void FollowsConditions() { ComparePages(); }

    void KeepsVariables_data()
    {
        Columns();
        const QString zero = "Global <Init> N = 0|";
        const auto choose = [&](const char* condition) {
            const QString otherwise = Object("Else", Object("Code", "Global N += 20"));
            return zero
                   + Object("If", QString("Condition=") + condition + '|' + Object("Code", "Global N += 1") + otherwise)
                   + Line("A", 270) + Value("N");
        };
        Row("code runs once", zero + Object("Code", "Global N += 1|" + Line("hidden")) + Line("A", 270) + Value("N"),
            "A / 1");
        Row("if", choose("N<5"), "A / 1");
        Row("else", choose("N>50"), "A / 20");
        Row("taken back with a block",
            zero + Line("A", 200) + Block("KeepTogether=Yes|" + Line("B", 50, "Global N += 1") + Line("C", 50))
                + Value("N"),
            "A / B C 1");
        Row("new items of an array too",
            zero + Line("A", 200)
                + Block("KeepTogether=Yes|" + Line("B", 50, "Global N[Page.Number] = 7") + Line("C", 50))
                + Value("N[1]") + Value("N[2]"),
            "A / B C 7");
        Row("counted once a line",
            Block("Name=X|" + Object("Code", "Set X.N = 0") + RepeatOver("R3", Line("A", 100, "Set X.N += 1"))
                  + Value("N")),
            "A A / A 3");

        const QString count = "Global N += 1|";
        const QString shown = Value("N", 120);
        const char* const counted = "1 2 / 3 4 / 5";
        Row("an If in a repeat", zero + RepeatOver("R5", Object("If", "Condition=N<9|" + count) + shown), counted);
        Row("an Else in a repeat",
            zero + RepeatOver("R5", Object("If", "Condition=N>9|" + Object("Else", count)) + shown), counted);
        Row("before formatting", zero + RepeatOver("R5", Value("N", 120, "Global <BeforeFormatting> N += 1")), counted);
        Row("an If before a break",
            zero + RepeatOver("R3", Object("If", count) + Block(Value("N") + Object("PageBreak"))) + Line("A"),
            "1 / 2 / 3 / A");
        Row("code behind a break",
            zero + RepeatOver("R3", Value("N", 10, "Align=PageBreakAfter") + Object("Code", count)), "0 / 1 / 2");
        Row("an If before a table that waits",
            zero + RepeatOver("R3", Object("If", count) + Table(Object("Cell", "Height=1200|Expression=N"))),
            "1 2 / 3");
        Row("an If outside repeats runs on every page", zero + Object("If", count) + RepeatOver("R5", shown),
            "1 1 / 2 2 / 3");
        Row("outside all objects, once and before Init",
            "Global <Init> N *= 2|Global N = 3|Global N += 1|" + Value("N", 200) + Value("N", 200), "8 / 8");
        Row("a variable of a block", Block("Set <BeforeFormatting> Own = 4|" + Value("Own")) + Value("Own"), "4 Own");
        Row("of another object",
            "Global N = 2|"
                + Block("Name=B|Set <BeforeFormatting> A[1] = 5|" + Object("Code", "Set B.M = 3|Global N *= 10")
                        + Value("N + M + A[1]"))
                + Value("Object(B).M"),
            "28 3");
        const QString late = Object("Code", "Name=Late|Set <Init> Shown = 2");
        Row("of a later object",
            Line("A", 10, "PrintIf=Object(Late).Shown == 1") + Line("B", 10, "PrintIf=Object(Late).Shown == 2") + late,
            "B");
    }
    void KeepsVariables() { ComparePages(); }

    void RunsThePhasesOfEachKind_data()
    {
        // In each object %1 stands for the statements. The object lies on the first of three pages.
        QTest::addColumn<QString>("object");
        // How often Init, BeforeFormatting and Formatting run.
        QTest::addColumn<QString>("counts");
        const QString cell = Object("Cell", "Formula=x|%1");
        QTest::newRow("none") << "%1"
                              << "131";
        QTest::newRow("Edit") << Line("x", 10, "%1") << "131";
        QTest::newRow("Code") << Object("Code", "%1") << "111";
        QTest::newRow("If") << Object("If", "%1") << "103";
        QTest::newRow("ItemBlock") << Block("%1" + Line("x")) << "031";
        QTest::newRow("Repeat") << RepeatOver("R", "%1" + Line("x")) << "020";
        QTest::newRow("in a Repeat") << RepeatOver("R", Line("x", 10, "%1")) << "022";
        QTest::newRow("Grid") << Table(Object("Cell", "Formula=x"), "%1") << "021";
        QTest::newRow("Cell") << Table(cell) << "011";
    }
    void RunsThePhasesOfEachKind()
    {
        QFETCH(QString, object);
        const QString statements = "Global <Init> N += 100|Global <BeforeFormatting> N += 10|Global N += 1|";
        TestReport report(Text(Page + "Global N = 1000|" + Array(2, "R") + object.arg(statements) + Line("A", 200)
                               + Line("B", 200) + Value("N", 200)));
        VERIFY_RENDERS(report);
        QTEST(report.Page(3).Texts().join(' ').right(3), "counts");
    }

    // Copying the array for each repetition would take minutes.
    void RepeatsOverALargeArray()
    {
        TestReport report(Text(
            Page + "Global N = 0|" + Array(9000, "R") + RepeatOver("R", Object("Code", "Global N += 1")) + Value("N")));
        VERIFY_RENDERS(report);
        QCOMPARE(Read(report), "9000");
    }

    void TheFillOfARepeatLiesUnderItsTexts()
    {
        TestReport report(Text(Page + Array(2, "R")
                               + RepeatOver("R", "Rect=0 0 1000 0|BrushColor=Yellow|"
                                                     + Line("A", 10, "Rect=0 0 500 100|BrushColor=Red"))));
        VERIFY_RENDERS(report);
        QCOMPARE(report.Page(1).ColorAt({50, 25}), QColor(Qt::red));
        QCOMPARE(report.Page(1).ColorAt({100, 25}), QColor(Qt::yellow));
    }

    void PlacesObjects_data()
    {
        QTest::addColumn<QString>("definition");
        QTest::addColumn<QPointF>("corner");
        const auto x = [](const QString& more) { return Object("Edit", "Formula=X|" + more); };
        QTest::newRow("margins") << Line("A", 20, "Margin=0 50 0 30") + Line("X", 10, "Margin=70 20 0 0")
                                 << QPointF(17, 40);
        QTest::newRow("from the far corner")
            << x("Rect=30 100 Size 400 200|Margin=0 0 20 0|Align=BottomOfPage RightOfPage") << QPointF(155, 257);
        QTest::newRow("beside") << x("Formula=A|Rect=0 0 500 100|Extent=ExtentLeft") + Line("X") << QPointF(60, 10);
        QTest::newRow("a stored area") << x("Formula=A|Rect=0 0 500 100|Extent=ExtentLeft StoreExtent")
                                              + Line("B", 30, "Extent=RestoreExtent") + Line("X")
                                       << QPointF(10, 40);
        QTest::newRow("inside an inner margin") << Block("InnerMargin=30 40 50 60|" + Line("X")) << QPointF(13, 14);
        QTest::newRow("below an inner margin")
            << Block("InnerMargin=30 40 50 60|Align=CanGrowHeight|" + Line("A")) + Line("X") << QPointF(10, 30);
        QTest::newRow("below a block of fixed height")
            << Block("Rect=0 0 1000 500|" + Line("A")) + Line("X") << QPointF(10, 60);
        QTest::newRow("below a block that shrinks")
            << Block("Rect=0 0 1000 500|Align=CanShrink|" + Line("A")) + Line("X") << QPointF(10, 20);
        const QString moved = Block("Margin=70 50 0 0|" + Line("X"));
        QTest::newRow("a block's margin leaves its children") << moved << QPointF(10, 10);
        const QString fixed = "Rect=0 0 1000 500|InnerMargin=30 40 50 60|";
        QTest::newRow("below an inset block") << Block(fixed + Line("A")) + Line("X") << QPointF(10, 54);
        QTest::newRow("below one that grows")
            << Block(fixed + "Align=CanGrowHeight|" + Line("A", 60)) + Line("X") << QPointF(10, 80);
        // Running text keeps a millimetre free around itself.
        QTest::newRow("running text in an inset block") << Block(fixed + RunningText({"X"})) << QPointF(14, 15);
        QTest::newRow("second column") << Block("Columns=2|SpaceBetweenColumns=100|" + Line("A", 200) + Line("X", 100))
                                       << QPointF(110, 10);
        QTest::newRow("below the longest column")
            << Block("Columns=2|" + Line("A", 200) + Line("B", 100)) + Line("X") << QPointF(10, 210);
    }
    void PlacesObjects()
    {
        QFETCH(QString, definition);
        QFETCH(QPointF, corner);
        TestReport report(Text(Page + definition));
        VERIFY_RENDERS(report);
        const QRectF rect = report.Page(1).Find("X").rect;
        COMPARE_NEAR(rect.left(), corner.x());
        COMPARE_NEAR(rect.top(), corner.y());
    }

    void JoinsRunningText()
    {
        const auto run = [](const QString& text) { return Object("Edit", "Extent=UpdateCursor|Formula=" + text); };
        TestReport report(Text(Page
                               + Block("Rect=0 0 500 0|" + run("one ") + Block("Extent=UseParentCursor|" + run("two "))
                                       + run(QString("word ").repeated(20)))
                               + Line("X")));
        VERIFY_RENDERS(report);
        const QStringList lines = report.Page(1).Lines();
        QVERIFY2(lines.first().simplified().startsWith("one two word"), qPrintable(lines.first()));
        QVERIFY(lines.size() > 3);
        QCOMPARE(lines.last(), "X");
        for (const PaintedText& piece : report.Page(1).Pieces())
            QVERIFY(piece.rect.right() < 61);
    }

    void KeepsRunningTextWhole_data()
    {
        QTest::addColumn<QString>("definition");
        const QString text = RunningText({"a", "b", "c", "%1"}, "Expression=7");
        QTest::newRow("a block") << Block(text);
        QTest::newRow("fixed text") << Block(RunningText({"a", "b", "c", "7"}));
        QTest::newRow("a block without an extent") << Object("ItemBlock", text);
        QTest::newRow("a repeat") << Array(1, "R") + RepeatOver("R", text);
        QTest::newRow("a block in a repeat") << Array(1, "R") + RepeatOver("R", Block(text));
    }
    void KeepsRunningTextWhole()
    {
        QFETCH(QString, definition);
        TestReport moved(Text(Page + Line("A", 270) + definition));
        VERIFY_RENDERS(moved);
        QCOMPARE(Read(moved), "A / a b c 7");

        definition.replace("Formula=", "Formula=" + QString("x\\n").repeated(90));
        TestReport tooLong(Text(Page + Line("A") + definition));
        QVERIFY(!tooLong.Render());
        QCOMPARE(tooLong.PageCount(), 2);
        QCOMPARE(tooLong.Messages().size(), 1);
        QVERIFY(tooLong.Messages().first().contains("De doorlopende tekst past op geen enkele pagina"));
    }

    void GivesUpWhenNothingMoves()
    {
        TestReport report(Text(Page + Heading("H", 300, "Extent=AvoidVerticalBreakBefore") + Line("A")));
        QVERIFY(!report.Render());
        QCOMPARE(report.PageCount(), 3);
        QCOMPARE(report.Errors().size(), 1u);
    }

    void TurnsThePaper()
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
