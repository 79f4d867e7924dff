#include "report/objects/base/CPrintOutput.h"
#include "report/objects/repeat/CPrintOutputFile.h"
#include "report/objects/repeat/CPrintRepeat.h"
#include "report/objects/repeat/ListReport.h"
#include "report/output/run/CPrintObjects.h"
#include "support/TestMain.h"

#include <QDir>
#include <QTest>

namespace {

// The free area is 120 mm wide and 100 mm high, and begins 10 mm from the corner.
const QString Paper = "{ PageSetup | Papersize=A4 | Orientation=Portrait | Margin=100 100 800 1870 | } | ";

// A line of text; three of them fit on a page.
QString Line(const QString& expression, const QString& more = {})
{
    return "{ Edit | Rect=0 0 300 300 | Extent=ExtentTop | Expression=" + expression + " | " + more + " | } | ";
}

// A text that takes no room, so that it stands beside what follows.
QString Label(const QString& expression)
{
    return "{ Edit | Rect=400 0 700 50 | Expression=" + expression + " | } | ";
}
QString Heading(const QString& expression)
{
    return "{ Edit | Rect=0 0 300 50 | Extent=ExtentTop RepeatIfAny | Expression=" + expression + " | } | ";
}
QString Repeat(const QString& items, const QString& body)
{
    return "{ Repeat | Items=" + items + " | " + body + " | } | ";
}
QString Block(const QString& body)
{
    return "{ ItemBlock | Extent=ExtentTop | " + body + " | } | ";
}
// A cell as high as a Line; two of them side by side are too wide for a page.
QString Cell(const QString& expression)
{
    return "{ Cell | Width=700 | Height=300 | Expression=" + expression + " | } | ";
}
QString Column(const QString& cells)
{
    return "{ Column | " + cells + "} | ";
}
QString Grid(const QString& columns)
{
    return "{ Grid | Extent=ExtentTop | " + columns + "} | ";
}
QString Text(const QString& text)
{
    return Line("Trim(\"" + text + "\")");
}

CPrintRepeat& FirstRepeat(const TestReport& report)
{
    return dynamic_cast<CPrintRepeat&>(*report.GetRoot()->GetChildren().at(0));
}

QByteArray Contents(const QString& path)
{
    QFile file(path);
    return file.open(QIODevice::ReadOnly) ? file.readAll() : "no file";
}

} // namespace

class RepeatTest : public QObject
{
    Q_OBJECT
private Q_SLOTS:
    void Pages_data()
    {
        QTest::addColumn<QString>("body");
        QTest::addColumn<QString>("pages");
        const QString item = Line("Item");
        const QString pair = Line("Outer + Item");
        const auto row = [](const char* name, const QString& body, const char* pages) {
            QTest::newRow(name) << body << pages;
        };

        row("over pages", Repeat("#7", item) + Text("end"), "1 2 3 / 4 5 6 / 7 end");
        row("no blank page behind a full one", Repeat("#3", item), "1 2 3");
        row("nothing to repeat", Text("a") + Repeat("", item) + Text("b"), "a b");
        row("begins on the next page", Text("a") + Text("b") + Text("c") + Repeat("x y", item), "a b c / x y");
        row("cut between its children", Repeat("a b", item + Line("Item + \"'\"")), "a a' b / b'");
        row("nested", Repeat("a b", Repeat("1 2", pair)) + Text("end"), "a1 a2 b1 / b2 end");
        row("what fitted of a row goes along to the next page", Repeat("#4", Label("\"l\" + Item") + item),
            "l1 1 l2 2 l3 3 / l4 4");
        row("headings repeat, and never stand alone", Repeat("a b c", Heading("Item") + Repeat("1 2", pair)),
            "a a1 a2 b b1 / b b2 c c1 c2");
        row("no heading without content",
            Repeat("a b c", Heading("Item") + Repeat("1", "Condition=Outer != \"b\" | " + pair)), "a a1 c c1");
        row("names above a line",
            Repeat("#4", Label("Item") + "{ Edit | Rect=0 0 300 300 | Extent=ExtentTop | Formula=_ | } | "),
            "1 _ 2 _ 3 _ / 4 _");
        row("kept together", Repeat("a b", Block("KeepTogether=Yes | " + Repeat("1 2", pair))), "a1 a2 / b1 b2");
        row("two columns of a block", Block("Columns=2 | " + Repeat("#8", item)), "1 2 3 4 5 6 / 7 8");
        row("tables that go on below",
            Repeat("a b", Grid(Column(Cell("Item + \"1\"") + Cell("Item + \"2\"")))) + Text("end"),
            "a1 a2 b1 / b2 end");
        row("tables that go on beside",
            Repeat("a b", Grid(Column(Cell("Item + \"1\"")) + Column(Cell("Item + \"2\"")))), "a1 / a2 / b1 / b2");
        row("running text",
            Repeat("a b c", "Rect=0 0 1000 0 | { Edit | Extent=UpdateCursor | Expression=Item | }") + Text("end"),
            "abc end");
        const QString breaks = Line("Item", "Align=PageBreakBefore");
        row("break before, on an empty page", Repeat("a b", breaks), "a / b");
        row("break before, below a title", Text("title") + Repeat("a b", breaks), "title / a / b");
        row("break before, in two repeats", Repeat("a b", breaks) + Repeat("c d", breaks), "a / b / c / d");
        row("break before, below a heading", Heading("Trim(\"H\")") + Repeat("a b", breaks), "H a / H b");
        row("break before, nested", Repeat("x y", Label("Item") + Repeat("a", breaks)), "x a / y a");
        const QString fixedTitle =
            "{ Edit | Rect=0 0 300 50 | Extent=ExtentTop | Align=PageBreakBefore | Formula=T | } | ";
        row("a fixed text is placed anyway", Text("title") + Repeat("a b", fixedTitle + item), "title T a / T b");
        row("pages count from where it prints",
            Text("title") + Repeat("a b c", "MaxPages=2 | " + Line("This.PageNumber", "Align=PageBreakBefore")),
            "title / 1 / 1");
        row("break after", Repeat("a b", Line("Item", "Align=PageBreakAfter")), "a / b");
        row("a form on each page", Repeat("a b", Label("Item") + "{ PageBreak | PrintIf=!IsLast() | }"), "a / b");
        row("no blank page between full ones",
            Repeat("a b", Repeat("1", "{ Edit | Rect=0 0 300 FromBottom 0 | Extent=ExtentTop | Expression=Outer | }")
                              + "{ PageBreak | PrintIf=!IsLast() | }"),
            "a / b");
        row("page limit", Repeat("#20", "MaxPages=2 | " + item) + Text("end"), "1 2 3 / 4 5 6 / end");
        row("not wanted", Repeat("a", "PrintIf=1 > 2 | " + item) + Text("end"), "end");
        row("first and last", Repeat("a b c", Line("Item + If(IsFirst(), \"<\", If(IsLast(), \">\", \"\"))")),
            "a< b c>");
        row("a title only with content",
            Line("Trim(\"none\")", "PrintIfEmpty=R") + Line("Trim(\"some\")", "PrintIfNonEmpty=R")
                + Repeat("a", "Name=R | " + item),
            "some a");
        row("a title linked to a list within another is left out",
            Line("Trim(\"title\")", "LinkTo=R") + Repeat("a b", Repeat("1 2", "Name=R | " + pair)), "a1 a2 b1 / b2");
        row("a counter counts what is printed",
            "Global<Init> N=0 | " + Repeat("#4", "{ Code | Global N+=1 | } | " + Line("N")), "1 2 3 / 4");
        const QString counts = "Global<BeforeInitLoop> N=10 | Global<AfterInitLoop> N+=1 | ";
        row("what the init loop computes lasts",
            "Global<Init> N=0 | " + Line("N") + Repeat("a b c", counts + "Condition=Item != \"b\" | " + item)
                + Line("N"),
            "13 a c / 13");
        row("also in a repetition that is taken back",
            "Global<Init> N=0 | "
                + Repeat("a b",
                    "{ Code | Global N=0 | } | "
                        + Block("KeepTogether=Yes | " + Repeat("1 2", "Global<AfterInitLoop> N+=1 | " + Line("N")))),
            "2 2 / 2 2");
        row("Statistic=Sum sums nothing: the field shows the current value",
            Repeat("a b", Repeat("#4", Line("ToLong(Item)", "Statistic=Sum OnRepeat | PrintIf=IsLast()"))), "4 4");

        row("a choice prints each value in its own form",
            Repeat("1 2", Line("If(Item == \"1\", \"-\", 1.5)", "DecimalSeparator=,")
                              + Line("If(Item == \"1\", 2.5, 1.5)", "DecimalSeparator=,")
                              + Line("If(Item == \"1\", \"-\", Date(2024, 3, 5))", "Format=%d/%m")),
            "- 2,5 - / 1,5 1,5 05/03");
        const QString count = "{ EditField | Expression=Page.Count | } | ";
        row("what the number of pages leaves alone",
            "Global<Init> N=0 | { Edit | Rect=0 FromBottom 50 300 FromBottom 0 | Extent=ExtentBottom RepeatIfAny | "
            "Formula=%1 of %2 | { EditField | Expression=N | } | "
                + count + "} | "
                + Repeat("a b", "{ Edit | Rect=0 0 300 50 | Extent=ExtentTop RepeatIfAny | Formula=%1 %2 of %3 | "
                                "{ EditField | Expression=Item | } | { EditField | Expression=This.PageNumber | } | "
                                    + count + "} | " + Line("Item", "Global N+=1") + "{ PageBreak | } | "
                                    + Line("Item")),
            "0 of 3 a 1 of 3 a / 1 of 3 a 2 of 3 a b 1 of 3 b / 2 of 3 b 2 of 3 b");

        row("condition", Repeat("#6", "Condition=ToLong(Item) % 2 == 0 | " + item), "2 4 6");
        row("no duplicates", Repeat("a b a c b", "Condition=RemoveDuplicates(Item) | " + item), "a b c");
        row("the first three after sorting",
            Repeat("d a e c b", "Order=Item DESC | Condition=Item.Index < 3 | " + item), "e d c");
        row("numbers in texts", Repeat("a10 a9 a09", "Order=Item ASC_NUMERIC | " + item), "a9 a09 a10");
        row("two keys; equals stay in order",
            Repeat("b2 a1 b1 b1'", "Order=Left(Item, 1) DESC, Mid(Item, 1, 1) | " + item), "b1 b1' b2 / a1");
        row("a key without a value", Repeat("b ? a", "Order=Item | " + Line("If(Item != \"\", Item, \"none\")")),
            "none a b");
        row("a condition on an unknown object is reported", Repeat("a", "Condition=Object(Nobody).x == 1 | " + item),
            "failed: 8: Invalid condition Object(Nobody).x == 1");
        row("array indices",
            "{ Code | Global A[3]=1 | Global A[1]=1 | } | " + Repeat("", "RunOverArrayIndices=A | " + Text("x")),
            "x x");
    }
    void Pages()
    {
        QFETCH(QString, body);
        QTEST(ListReport(Paper + body).Pages(), "pages");
    }

    // HasChanged and its kin are asked several times about an item, but answer as if they were asked once.
    void ItemsAreRememberedOnce_data()
    {
        QTest::addColumn<QString>("body");
        QTest::addColumn<QString>("pages");
        const auto row = [](const char* name, const QString& body, const char* pages) {
            QTest::newRow(name) << body << pages;
        };
        const QString item = Line("Item");
        const QString changed = "PrintIf=HasChanged(Item) | ";
        const QString group = "{ Edit | Rect=0 0 300 50 | Extent=ExtentTop | Expression=\"G\" + Item | " + changed;
        const QString sub = Repeat("1", "Name=Sub | " + item);
        const QString choice = "Expression=If(HasChanged(Item), Item, \"=\") | ";

        row("a group on a new page", Repeat("a a b", group + "Align=PageBreakBefore | } | " + item), "Ga a a / Gb b");
        row("a group that finds no room",
            Text("x") + Text("y") + Text("z") + Repeat("a a b", Line("\"G\" + Item", changed) + item),
            "x y z / Ga a a / Gb b");
        row("a group with content", Repeat("a a b", group + "PrintIfNonEmpty=Sub | } | " + sub), "Ga 1 1 Gb 1");
        row("a group that reads its content",
            Repeat("a a b", Line("Item", "PrintIf=!Object(Sub).Empty && HasChanged(Item)") + sub), "a 1 1 / b 1");
        row("a heading that counts itself",
            "Global<Init> N=0 | "
                + Repeat("a b", Line("N", "PrintIf=N == 0 | PrintIfNonEmpty=Sub | Global N+=1") + sub),
            "0 1 1");
        row("a title at the top of each page",
            Text("x") + Text("y") + Text("z")
                + Repeat("a b c d", "{ Edit | Rect=0 0 300 150 | Extent=ExtentTop | Expression=Page.Number | "
                                    "PrintIf=HasChanged(Page.Number) | } | "
                                        + item),
            "x y z / 2 a b / 3 c d");
        row("a block that goes on", Repeat("a a b", Block(changed + item + item + item + Line("Item + \"'\""))),
            "a a a / a' b b / b b'");
        row("a repeat that goes on", Repeat("a a b", Repeat("#4", "PrintIf=HasChanged(Outer) | " + Line("Outer"))),
            "a a a / a b b / b b");
        row("a table that waits",
            Text("x") + Text("y") + Text("z") + Repeat("a a", Grid(changed + Column(Cell("Item")))), "x y z / a");
        row("a statement",
            "Global<Init> N=0 | " + Repeat("a a b", "{ If | Condition=HasChanged(Item) | Global N+=1 | } | ")
                + Line("N"),
            "2");
        row("a text that grows",
            Repeat("a a b", "{ Edit | Rect=0 0 300 50 | Extent=ExtentTop | Align=CanGrowHeight | " + choice + "} | "),
            "a = b");
        row("running text", Repeat("a a b", "{ Edit | Extent=UpdateCursor | " + choice + changed + "} | "), "ab");
        row("cells",
            Grid(Column(Repeat("a a b", "{ Cell | { CellVariant | TextSource=Html | " + changed
                                            + "Expression=\"G\" + Item | } | " + choice + "} | "))),
            "Ga a Gb");
        row("a name whose group has begun on the page before",
            Repeat("a a b", "{ Edit | Rect=0 0 300 100 | Extent=ExtentTop | Expression=\"G\" | " + changed + "} | "
                                + "{ Edit | Rect=0 0 300 300 | Extent=ExtentTop | " + choice + "} | "),
            "G a = G / b");
        row("the repetitions themselves",
            Repeat("a b", Block("KeepTogether=Yes | " + Repeat("1 1 2", "Condition=HasChanged(Item) | " + item))),
            "1 2 / 1 2");
    }
    void ItemsAreRememberedOnce()
    {
        QFETCH(QString, body);
        QTEST(ListReport(Paper + body).Pages(), "pages");
    }

    void GoesOnBehindAFullPage_data()
    {
        QTest::addColumn<QString>("body");
        QTest::addColumn<QString>("pages");
        const auto row = [](const char* name, const QString& body, const char* pages) {
            QTest::newRow(name) << body << pages;
        };
        const auto edit = [](const QString& text, const QString& bottom, const QString& more = {}) {
            return "{ Edit | Rect=0 0 300 " + bottom + " | " + text + " | " + more + " | } | ";
        };
        const auto value = [&](const QString& text, const QString& bottom, const QString& more = {}) {
            return edit("Expression=" + text, bottom, "Extent=ExtentTop | " + more);
        };
        const auto fixed = [&](const QString& text, const QString& bottom = "100", const QString& more = {}) {
            return edit("Formula=" + text, bottom, "Extent=ExtentTop | " + more);
        };
        const QString toFoot = "FromBottom 0";
        const QString box = "{ Graph | Rect=0 0 300 FromBottom 0 | Extent=ExtentTop | Border=Solid 2 Blue | } | ";
        const QString atFoot = "Rect=0 FromBottom 50 300 FromBottom 0 | ";
        const QString footLine = fixed("F", "100", atFoot + "Extent=NoExtentTop ExtentBottom");
        const QString full = value("Item", toFoot);
        const QString breaks = value("Item", "100", "Align=PageBreakAfter");
        const QString label = Label("\"m\" + Item");
        const QString none = Label("\"\"");
        const QString once = "RepeatIfAny=No | ";
        const QString first = value("\"A\"", toFoot);

        // A sheet for each, whatever stands behind it without an extent.
        const QString notes = value("Item", "100") + box;
        row("a date behind a box for notes", Repeat("#3", notes + edit("Expression=\"date\"", "50", atFoot)),
            "1 / 2 / 3");
        row("a label behind a box for notes", Repeat("#3", notes + label), "1 / 2 / 3");
        row("a word for further pages",
            Repeat("#2", notes + edit("Formula=onward", "50", "PrintIf=This.PageNumber > 1")), "1 / 2");
        row("a single sheet with a box", fixed("N") + box + edit("Expression=\"date\"", "50", atFoot), "N");
        row("a page number at the foot", first + edit("Expression=Page.Number", "50", atFoot), "A");
        row("nothing in its text", Repeat("#2", full + none), "1 / 2");
        row("a condition that fails on its page",
            Repeat("#2", full + edit("Expression=Item", "50", "PrintIf=This.PageNumber > 1")), "1 / 2");
        row("a condition that fails on the next", first + edit("Expression=\"m\"", "50", "PrintIf=Page.Number == 1"),
            "A");
        row("a letter that ends above the foot", Repeat("#3", value("Item", "FromBottom 200")), "1 / 2 / 3");
        row("a block that ends above the foot",
            Repeat("#2", Block("Rect=0 0 300 FromBottom 200 | " + value("Item", "100"))), "1 / 2");

        // Values are never lost, and never stand on the sheet of another repetition.
        row("a value has a sheet of its own", Repeat("#2", full + label), "1 / m1 / 2 / m2");
        row("behind a break", Repeat("#2", fixed("T") + breaks + label), "T 1 / T m1 / T 2 / T m2");
        row("above a heading", Repeat("#2", breaks + label + fixed("F")), "1 / m1 F 2 / m2 F");
        row("in a block", Repeat("#2", full + Block(label)), "1 / m1 / 2 / m2");
        row("in the same block", Repeat("#2", Block(breaks + label)), "1 / m1 / 2 / m2");
        row("in a block with a height", Repeat("#4", Block("Rect=0 0 300 400 | " + value("Item", "200") + label)),
            "1 m1 2 m2 3 / m3 4 m4");
        row("a fixed text that is printed once", Repeat("#2", full + edit("Formula=w", "50", once)), "1 / w / 2 / w");
        row("running text", first + Block("{ Edit | Extent=UpdateCursor | Formula=run | } | "), "A / run");
        row("a name beside a row goes along", Repeat("#3", Line("Item") + edit("Expression=\"m\" + Item", "300")),
            "1 m1 2 m2 / 3 m3");
        row("an empty remark beside a row doesn't wait", Repeat("#4", Line("Item") + edit("Expression=\"\"", "300")),
            "1 2 3 / 4");
        row("a value above a break, in two blocks",
            Repeat("1", value("Item", "100") + Block(Block(label + value("\"B\"", "100", "Align=PageBreakBefore")))),
            "1 m1 / B");
        row("a value above a break", Repeat("#2", Block(label + value("Item", "100", "Align=PageBreakBefore"))),
            "m1 1 / m2 2");

        // What goes on with rows leaves the rest of the sheet to the next repetition, unless that would cover a table.
        const QString rows = Repeat("#4", Line("Item"));
        row("rows of a collection", Repeat("#2", "{ Collection | " + rows + "} | "), "1 2 3 / 4 1 2 / 3 4");
        row("rows and a value beside them", Repeat("#2", rows + label), "1 2 3 / 4 m1 1 2 / 3 4 m2");
        row("rows and a table without an extent", Repeat("#2", rows + "{ Grid | " + Column(Cell("Item")) + "} | "),
            "1 2 3 / 4 1 / 1 2 3 / 4 2");
        const QString captions = Block(Label("\"a\" + Item") + fixed("A") + Label("\"b\" + Item") + fixed("B"));
        row("values beside captions", Repeat("#3", value("Item", "350") + captions),
            "1 a1 A b1 B 2 a2 A / A b2 B 3 a3 A b3 B");
        row("an empty remark and a value", Repeat("#2", full + value("\"\"", "100") + label), "1 / m1 / 2 / m2");
        row("a block of values", Repeat("#2", full + Block(Repeat("1", Label("\"k\""))) + label),
            "1 / k m1 / 2 / k m2");

        // Headings come if they were tried, or along with something else.
        const QString high = value("Item", "950");
        row("a heading that was not tried", Repeat("#2", breaks + fixed("S")), "1 / 2");
        row("a heading that found no room", Repeat("#2", high + fixed("S")), "1 / S / 2 / S");
        row("a heading with a break", Repeat("#2", full + fixed("S", "100", "Align=PageBreakBefore")), "1 / S 2 / S");
        row("a heading along with a value", Repeat("#2", high + fixed("F") + label), "1 / F m1 / 2 / F m2");
        row("a block of headings", Repeat("#2", full + Block(fixed("H"))), "1 / H 2 / H");
        row("a block of a fixed text without extent", first + Block(edit("Formula=S", "50")), "A / S");
        row("a foot line in a repeat", Repeat("#2", Block(breaks + footLine)), "1 / 2");
        row("a foot line of a block", Block(fixed("A", "100", once + "Align=PageBreakAfter") + footLine), "A");
        row("a shape of a block", Block(first + box) + Text("X"), "A / X");
        row("a repeat of empty texts", first + Repeat("2", none), "A");
        row("a repeat of headings", first + Repeat("#2", fixed("F")), "A");
        row("nothing behind what fills every page", fixed("F", toFoot) + Block(Repeat("", Line("Item"))), "F");
        row("a label behind what fills every page", fixed("F", toFoot) + Block(Label("\"m\"")), "F");
        row("nor behind what is higher than a page", fixed("F", "1100") + Label("\"m\""), "F");

        // What a statement changes on the next page counts there.
        const QString count = "Global<BeforeFormatting> n += 1 | ";
        const QString second = value("\"B\"", "100", "PrintIf=n == 2");
        row("a statement of the report", "Global<Init> n = 0 | " + count + first + second, "A / B");
        row("a statement of the block", "Global<Init> n = 0 | " + Block(count + first + second), "A / B");
        row("a statement of its own", first + value("\"B\"", "100", "Set<BeforeFormatting> ok = 1 | PrintIf=ok == 1"),
            "A / B");

        // A PageBreak ends the page that it finds, also one that is full of what stands before it.
        const QString pageBreak = "{ PageBreak | } | ";
        const QString breakOnBack = "{ PageBreak | PrintIf=Page.Number % 2 == 0 | } | ";
        const QString untrue = value("\"remark\"", "100", "PrintIf=1 > 2");
        row("a break in a full block", Repeat("#2", Block(full + pageBreak)), "1 / 2 / ");
        row("a break behind a full block", Repeat("#2", Block(full) + pageBreak), "1 / 2 / ");
        row("a break behind a text that asks for a page", Repeat("#2", breaks + pageBreak), "1 /  / 2 /  / ");
        row("a break behind a remark that isn't printed", Repeat("#2", full + untrue + pageBreak), "1 / 2 / ");
        row("… that takes no room", Repeat("#2", full + edit("Expression=Item", "100", "PrintIf=1 > 2") + pageBreak),
            "1 / 2 / ");
        row("… beside a fixed text", Repeat("#2", full + edit("Formula=S", "100") + untrue + pageBreak), "1 / 2 / ");
        row("… and another break", Repeat("#2", full + untrue + pageBreak + pageBreak), "1 /  / 2 /  / ");
        row("a break behind a heading without room", first + fixed("F") + pageBreak + Text("X"), "A / F X");
        row("a break behind a last line without room", Repeat("#2", high + fixed("S") + pageBreak), "1 / S / 2 / S / ");
        row("a break between values at fixed places, behind a cover",
            value("\"C\"", "100", "Align=PageBreakAfter") + Repeat("#2", label + pageBreak), "C / m1 / m2 / ");
        row("a blank back before each letter that fills its page", Repeat("#2", breakOnBack + full), "1 /  / 2");
        row("a blank back before each that asks for a page", Repeat("#2", breakOnBack + breaks), "1 /  / 2");
        row("a blank back behind a full block", Repeat("#2", Block(full) + breakOnBack), "1 /  / 2 /  / ");
        row("a blank back behind a remark that isn't printed", Repeat("#2", full + untrue + breakOnBack),
            "1 /  / 2 /  / ");
        const QString letter = Heading("\"N\" + Item") + Line("Item") + pageBreak;
        row("a block that ends with a break", Repeat("#2", Block(letter)), "N1 1 / N2 2 / ");
        row("… within another", Repeat("#2", Block(fixed("H") + Block(letter))), "H N1 1 / H N2 2 / ");
        row("… without a text for the second",
            Repeat("#3", Block(Heading("\"N\" + Item") + Line("Item", "PrintIf=Item != 2") + pageBreak)),
            "N1 1 / N2 / N3 3 / ");
        row("… within another that goes on with a slip", Repeat("#2", Block(Block(letter) + fixed("S"))),
            "N1 1 / S N2 2 / S");
        const QString name = Heading("\"N\" + Item");
        const QString lists = Repeat("#2", Line("Item + \"_\" + Outer") + pageBreak);
        row("a slip behind lists that break", Repeat("#2", Block(name + lists + fixed("S"))),
            "N1 1_1 / N1 2_1 / N2 1_2 / N2 2_2 / ");
        row("… in an inner block", Repeat("#2", Block(name + Block(fixed("H") + lists) + fixed("S"))),
            "N1 H 1_1 / N1 H 2_1 / N2 H 1_2 / N2 H 2_2 / ");
        row("… that has the name", Repeat("#2", Block(Block(name + lists) + fixed("S"))),
            "N1 1_1 / N1 2_1 / S N2 1_2 / N2 2_2 / S");
        row("a block with a slip behind its break",
            Repeat("#2", Block(Line("Item") + pageBreak + fixed("S")) + "{ PageBreak | PrintIf=!IsLast() | } | "),
            "1 / S / 2 / S");
        row("a block with a letterhead, outside all repeats", Block(fixed("H") + Text("a") + pageBreak) + Text("b"),
            "H a / H b");
        row("a break above a value", pageBreak + Label("\"m\"") + Block(Label("\"n\"")), " / m n");
        row("breaks above a heading", Repeat("#2", pageBreak) + fixed("X"), " /  / X");
        const QString wide =
            Grid(Column(Cell("Item + \"a\"")) + Column(Cell("Item + \"b\"")) + Column(Cell("Item + \"c\"")));
        row("a break behind a table that is too wide", Repeat("#2", wide + pageBreak),
            "1a / 1b / 1c / 2a / 2b / 2c / ");
        row("… for both sides", Repeat("#2", breakOnBack + wide + pageBreak), "1a / 1b / 1c /  / 2a / 2b / 2c / ");
    }
    void GoesOnBehindAFullPage()
    {
        QFETCH(QString, body);
        QTEST(ListReport(Paper + body).Pages(), "pages");
    }

    void NamesARepeatThatNoPageReaches()
    {
        ListReport report(Paper + "{ Edit | Rect=0 0 300 FromBottom 0 | Extent=ExtentTop | Formula=H | } | "
                          + Repeat("#2", Line("Item")));
        QVERIFY(!report.Render());
        QCOMPARE(report.ErrorLines(), QList<int>{11});
    }

    void Places_data()
    {
        QTest::addColumn<QString>("body");
        // Each place gives the page, and the distance in millimetres from the corner of the free area.
        QTest::addColumn<QStringList>("places");
        const QString item = Line("Item");
        QTest::newRow("columns") << Repeat("#3", "ColumnWidth=500 | " + item) + Text("4")
                                 << QStringList{"1 0 0", "1 50 0", "1 0 30", "1 0 60"};
        QTest::newRow("below the longest column")
            << Repeat("1 2", "ColumnWidth=500 | " + item + Line("Trim(\"x\")", "PrintIf=Item == \"1\"")) + Text("3")
            << QStringList{"1 0 0", "1 50 0", "1 0 60"};
        const QString column = "ColumnWidth=500 | " + item
                               + Repeat("1", "Condition=Outer == \"a\" | " + Block("Rect=0 0 300 800 | " + Text("x")))
                               + "{ PageBreak | PrintIf=Item == \"c\" | }";
        const QString none = Line("1", "PrintIf=1 > 2");
        QTest::newRow("beside a full column") << Repeat("a b", column) + none << QStringList{"1 0 0", "1 50 0"};
        QTest::newRow("the last column is full") << Repeat("b a", column) + none << QStringList{"1 0 0", "1 50 0"};
        QTest::newRow("below a full column") << Repeat("a b b", column) << QStringList{"1 0 0", "1 50 0", "2 0 0"};
        QTest::newRow("a full column that goes on")
            << Repeat("a b", column + " | " + item) << QStringList{"1 0 0", "2 0 0", "2 50 0", "2 50 30"};
        QTest::newRow("below what comes without an extent")
            << Repeat("1",
                   "{ Edit | Rect=0 0 300 FromBottom 0 | Extent=ExtentTop | Expression=Item | } | " + Label("2"))
                   + Text("3")
            << QStringList{"1 0 0", "2 40 0", "2 0 5"};
        QTest::newRow("slots") << Repeat("#3", "PageRows=2 | " + item) << QStringList{"1 0 0", "1 0 50", "2 0 0"};
        QTest::newRow("inner margin") << Repeat("#2", "InnerMargin=100 50 0 50 | " + item) + Text("3")
                                      << QStringList{"1 10 5", "1 10 35", "1 0 70"};
    }
    void Places()
    {
        QFETCH(QString, body);
        ListReport report(Paper + body);
        QVERIFY2(report.Render(), qPrintable(report.Messages().join('\n')));
        QStringList found;
        for (int page = 1; page <= report.PageCount(); ++page) {
            for (const PaintedText& piece : report.Page(page).Pieces()) {
                if (piece.text != "x")
                    found.append(QString("%1 %2 %3")
                                     .arg(page)
                                     .arg(qRound(piece.rect.left() - 10))
                                     .arg(qRound(piece.rect.top() - 10)));
            }
        }
        QTEST(found, "places");
    }

    void LaysOutAnew()
    {
        const QString inner = Repeat("1 2", "Global<AfterInitLoop> N+=1 | " + Line("Outer + Item"));
        ListReport report(Paper + "Global N=0 | " + Repeat("a b", Heading("Item") + inner)
                          + Line("N", "PrintIf=IsFirstEncounter(N)"));
        const QString first = report.Pages();
        report.GetRoot()->RestartFormatting();
        QCOMPARE(report.Pages(), first);
    }

    // Looking at every repetition for every page would take minutes.
    void LongReport()
    {
        ListReport report(Paper + Repeat("#60", Repeat("#50", Line("Item"))));
        QVERIFY(report.Render());
        QCOMPARE(report.PageCount(), 1000);
        QCOMPARE(report.Page(1000).Texts(), QStringList({"48", "49", "50"}));
    }

    void RepetitionsHaveABound()
    {
        ListReport report(Repeat("#1100", "PrintIf=1 > 2 | " + Repeat("#1000", Repeat("", Text("x")))));
        report.Render();
        QCOMPARE(report.Messages(), QStringList{"4: Te veel herhalingen; de rest wordt niet afgedrukt."});
    }

    void EachRepetitionGetsItsOwnFile()
    {
        ListReport report(Paper
                          + Repeat("a ../b", "StartNewDocument=Yes | Filename=\"for \" + Item | "
                                                 + Repeat("#4", Line("Item")) + "{ PageBreak | PrintIf=!IsLast() | }"));
        QVERIFY2(report.WritePdf(report.PathOf("all.pdf")), qPrintable(report.Messages().join('\n')));
        QCOMPARE(QDir(report.PathOf({})).entryList({"*.pdf"}), QStringList({"for .._b.pdf", "for a.pdf"}));
        QCOMPARE(Contents(report.PathOf("for a.pdf")).count("/Type /Page\n"), 2);
    }

    void ARepetitionThatWaitsNamesNoFile()
    {
        const QString person = "StartNewDocument=Yes | Filename=Item | " + Line("Item", "Align=PageBreakBefore");
        // A full sheet, behind which nothing applies.
        const QString sheet = "StartNewDocument=Yes | Filename=Item | { Edit | Rect=0 0 300 FromBottom 0 | "
                              "Extent=ExtentTop | Expression=Item | } | "
                              + Line("Item", "PrintIf=1 > 2");
        ListReport report(Paper + Repeat("d e", sheet) + Repeat("a b", person) + Repeat("c", person));
        QVERIFY2(report.WritePdf(report.PathOf("all.pdf")), qPrintable(report.Messages().join('\n')));
        for (const char* name : {"a.pdf", "b.pdf", "c.pdf", "d.pdf", "e.pdf"})
            QCOMPARE(Contents(report.PathOf(name)).count("/Type /Page\n"), 1);
    }

    void TextFileLiesBesideTheReport()
    {
        ListReport report(Repeat("", "Filename=\"out/\" + \"../x\" + \".txt\""));
        report.catalogueKeys.append("WriteEncoding=Utf8");
        QVERIFY(report.Load());
        CPrintOutputParams& params = FirstRepeat(report).GetOutputParams();
        CPrintOutput output;
        output.documentName = report.PathOf("list.def");
        QVERIFY(params.OpenOutputFile(output, params.EvaluateFilename()));
        output.outputFile->WriteEncodedLine(QString::fromUtf8("Zoë\n"));

        QVERIFY(!params.OpenOutputFile(output, report.PathOf("Reports.txt/y")));
        QVERIFY(!output.outputFile->IsOpen());
        QCOMPARE(Contents(report.PathOf("out/.._x.txt")), QByteArray("Zoë\r\n"));
        QCOMPARE(report.ErrorLines(), QList<int>{3});
        QVERIFY(report.Messages().first().startsWith("3: Invalid filename \"" + report.PathOf("Reports.txt/y")));
    }

    void Mail_data()
    {
        QTest::addColumn<QString>("to");
        QTest::addColumn<QString>("subject");
        QTest::addColumn<int>("complaints");
        QTest::newRow("with an address") << "\"a@example.org\""
                                         << "Hello" << 0;
        QTest::newRow("without") << "\"\""
                                 << "" << 0;
        QTest::newRow("no expression") << "(1 +"
                                       << "" << 1;
    }
    void Mail()
    {
        QFETCH(QString, to);
        ListReport report(Repeat("", "EmailSubject=\"Hello\" | EmailTo=" + to));
        QVERIFY(report.Load());
        FirstRepeat(report).GetOutputParams().EvaluateEmail();
        QTEST(QString(FirstRepeat(report).GetOutputParams().EvaluateEmail().subject), "subject");
        QTEST(report.Messages().filter("Ongeldige email parameter: " + to).size(), "complaints");
    }
};

ZN_TEST(RepeatTest)

#include "RepeatTest.moc"
