#include "report/support/TableReport.h"

#include "support/TestMain.h"

#include <ctime>

namespace {

// Five rows of this height fit on a page, with 27 mm to spare.
const QString High = "Height=500";
const QString Low = "Height=100";

QString Text(const QString& text, int height = 100, const QString& more = "RepeatIfAny=No")
{
    return QString("{ Edit | Rect=0 0 900 %1 | Extent=ExtentTop | %2 | Formula=%3 | } | ")
        .arg(QString::number(height), more, text);
}

const QString PageHeader = Text("top", 100, "RepeatIfAny=Yes");

QString WideColumns(int count, int rows)
{
    return QString("{ Numbers | Parts=%1 | ").arg(count)
           + Column("Width=700 | " + Header("h%1", "Expression=Number | " + Low)
                    + QString("{ Numbers | Parts=%1 | { Cell | Expression=Outer * 10 + Number | Height=1200 | } | }")
                          .arg(rows))
           + "} | ";
}

} // namespace

class TablePagesTest : public QObject
{
    Q_OBJECT
private Q_SLOTS:
    void Pages_data()
    {
        QTest::addColumn<QString>("definition");
        QTest::addColumn<QStringList>("pages");

        const QString framed = Column(Header("h", Low) + NumberedCells("r", 7, High) + Footer("f", Low));
        const QString three = Column(Header("h", Low) + NumberedCells("r", 3, High));
        QTest::newRow("fixed rows") << Grid(framed) + Text("end") << QStringList{"h/r1/r2/r3/r4/r5/f", "h/r6/r7/f/end"};
        QTest::newRow("no AutoRepeat") << Grid("AutoRepeat=No | " + framed)
                                       << QStringList{"h/r1/r2/r3/r4/r5", "r6/r7/f"};
        QTest::newRow("own fixed rows") << Grid("AutoRepeat=No | Repeat=0 2 0 0 | " + framed)
                                        << QStringList{"h/r1/r2/r3/r4/r5", "h/r1/r6/r7/f"};
        QTest::newRow("ends with the page")
            << Grid(Column(NumberedCells("r", 10, High))) << QStringList{"r1/r2/r3/r4/r5", "r6/r7/r8/r9/r10"};
        QTest::newRow("below a page header")
            << PageHeader + Grid(framed) << QStringList{"top/h/r1/r2/r3/r4/f", "top/h/r5/r6/r7/f"};
        QTest::newRow("no header without a row") << Text("a", 2400) + Grid(three) << QStringList{"a", "h/r1/r2/r3"};
        QTest::newRow("two tables") << Grid(framed) + Grid(Column(NumberedCells("s", 4, High)))
                                    << QStringList{"h/r1/r2/r3/r4/r5/f", "h/r6/r7/f/s1/s2/s3", "s4"};
        QTest::newRow("kept together") << Text("a", 1500) + Grid("Extent=AvoidVerticalBreak | " + three)
                                       << QStringList{"a", "h/r1/r2/r3"};
        QTest::newRow("too high to keep together") << Text("a") + Grid("Extent=AvoidVerticalBreak | " + framed)
                                                   << QStringList{"a", "h/r1/r2/r3/r4/r5/f", "h/r6/r7/f"};
        QTest::newRow("in a block that is kept together")
            << Text("a", 1500) + "{ ItemBlock | Extent=ExtentTop | Align=CanGrowHeight | KeepTogether=Yes | "
                   + Text("b") + Grid(three) + "}"
            << QStringList{"a", "b/h/r1/r2/r3"};
        QTest::newRow("in columns") << "{ ItemBlock | Extent=ExtentTop | Align=CanGrowHeight | Columns=2 | "
                                           + Grid(Column(NumberedCells("r", 12, High))) + "}"
                                    << QStringList{"r1 r6/r2 r7/r3 r8/r4 r9/r5 r10", "r11/r12"};
        const QString twoColumns = "{ ItemBlock | Extent=ExtentTop | Align=CanGrowHeight | Columns=2 | %1}";
        QTest::newRow("columns too low for the first row")
            << Text("a", 2700) + twoColumns.arg(Grid(three)) << QStringList{"a", "h/r1/r2/r3"};
        QTest::newRow("columns too low for a later row")
            << Text("a", 2500) + twoColumns.arg(Grid(Column(Cell("b", Low) + Cell("c", High) + Cell("d"))))
            << QStringList{"a/b", "c/d"};
        QTest::newRow("breaks around") << Text("a") + Grid("Align=PageBreakBefore PageBreakAfter | " + three)
                                              + Text("b")
                                       << QStringList{"a", "h/r1/r2/r3", "b"};
        QTest::newRow("one for each repetition")
            << "{ Numbers | Parts=3 | " + Text("t%1 | Expression=Number") + Grid(three) + "}"
            << QStringList{"t1/h/r1/r2/r3/t2/h/r1", "h/r2/r3/t3/h/r1/r2", "h/r3"};
        QTest::newRow("a page for each repetition")
            << PageHeader + "{ Numbers | Parts=2 | " + Grid("Align=PageBreakAfter | " + three) + "}"
            << QStringList{"top/h/r1/r2/r3", "top/h/r1/r2/r3"};
        QTest::newRow("a break before each repetition")
            << "{ Numbers | Parts=2 | " + Grid("Align=PageBreakBefore | " + three) + "}"
            << QStringList{"h/r1/r2/r3", "h/r1/r2/r3"};
        QTest::newRow("on every page") << Grid("RepeatIfAny=Yes | " + Column(Cell("top", Low)))
                                              + Grid(Column(NumberedCells("r", 6, High)))
                                       << QStringList{"top/r1/r2/r3/r4/r5", "top/r6"};
        QTest::newRow("on every page, with a break after it")
            << Grid("RepeatIfAny=Yes | Align=PageBreakAfter | " + Column(Cell("top", Low)))
                   + "{ Edit | Rect=0 0 900 100 | RepeatIfAny=No | Formula=remark | } | "
            << QStringList{"top", "top/remark"};
        QTest::newRow("merged rows stay together") << Grid(
            Column(NumberedCells("r", 7, High + " | { CellVariant | PrintIf=Number == 5 | Rows=2 | Formula=m | }")))
                                                   << QStringList{"r1/r2/r3/r4", "m/r6/r7"};
        QTest::newRow("a row higher than a page")
            << PageHeader
                   + Grid(Column(
                       Header("h", Low) + Cell("a", High) + Cell("b", "Height=4000") + Cell("c") + Footer("f", Low)))
            << QStringList{"top/h/a/f", "top/h/b/f", "top/h/c/f"};
        QTest::newRow("headers higher than a page")
            << Grid(Column(Header("h", "Height=4000") + NumberedCells("r", 2))) << QStringList{"h/r1", "h/r2"};
        QTest::newRow("the row at the edge") << Grid("PrintBottomPageCell=Yes | " + Column(NumberedCells("r", 7, High)))
                                             << QStringList{"r1/r2/r3/r4/r5/r6", "r6/r7"};

        const QString ifFilled = Text("filled", 100, "RepeatIfAny=No | PrintIfNonEmpty=T");
        const QString ifEmpty = Text("empty", 100, "RepeatIfAny=No | PrintIfEmpty=T");
        const QString firstPage = ifFilled + ifEmpty + Text("a", 100, "RepeatIfAny=No | Align=PageBreakAfter");
        const auto table = [](int rows) { return Grid("Name=T | " + Column(Header("h") + NumberedCells("r", rows))); };
        QTest::newRow("asked before its page") << firstPage + table(1) << QStringList{"filled/a", "h/r1"};
        QTest::newRow("empty and asked before its page")
            << firstPage + table(0) + Text("b") << QStringList{"empty/a", "b"};
        QTest::newRow("empty and asked from outside its block")
            << firstPage + "{ ItemBlock | Extent=ExtentTop | " + table(0) + Text("b") + "}"
            << QStringList{"empty/a", "b"};
        QTest::newRow("empty and asked in its repetition")
            << "{ Numbers | Parts=1 | " + firstPage + table(0) + Text("b") + "}" << QStringList{"empty/a", "b"};
        QTest::newRow("left out and asked in its repetition")
            << "{ Numbers | Parts=1 | " + firstPage + Grid("Name=T | PrintIf=False | " + three) + Text("b") + "}"
            << QStringList{"empty/a", "b"};
        QTest::newRow("empty and asked on its own later page")
            << Text("a", 2750) + ifFilled + ifEmpty + table(0) << QStringList{"a", "empty"};

        QTest::newRow("wide") << Grid(WideColumns(3, 3)) + Text("end")
                              << QStringList{"h1 h2/11 21/12 22", "h3/31/32", "h1 h2/13 23", "h3/33", "end"};
        QTest::newRow("wide with a fixed column") << PageHeader + Grid("Repeat=1 0 0 0 | " + WideColumns(3, 1))
                                                  << QStringList{"top/h1 h2/11 21", "top/h1 h3/11 31"};
        QTest::newRow("wide on every page") << Grid("RepeatIfAny=Yes | " + WideColumns(3, 1)) + Text("end")
                                            << QStringList{"h1 h2/11 21", "h3/31", "h1 h2/11 21/end"};
        QTest::newRow("wide on every page, before a break")
            << Grid("RepeatIfAny=Yes | " + WideColumns(3, 1)) + "{ PageBreak | } | " + Text("end")
            << QStringList{"h1 h2/11 21", "h3/31", "h1 h2/11 21/end"};
        QTest::newRow("wide in a repeat")
            << "{ Numbers | Parts=2 | " + Grid(WideColumns(3, 2)) + "}"
            << QStringList{"h1 h2/11 21/12 22", "h3/31/32", "h1 h2/11 21/12 22", "h3/31/32"};
        QTest::newRow("wide in a block") << "{ ItemBlock | Extent=ExtentTop | Align=CanGrowHeight | "
                                                + Grid(WideColumns(3, 3)) + "}"
                                         << QStringList{"h1 h2/11 21/12 22", "h3/31/32", "h1 h2/13 23", "h3/33"};
        const auto columns = [](int count, int width) {
            return Grid(
                QString("{ Numbers | Parts=%1 | { Column | Width=%2 | { Cell | Expression=Number | } | } | } | ")
                    .arg(count)
                    .arg(width));
        };
        QTest::newRow("columns that fill the page") << columns(2, 950) << QStringList{"1 2"};
        QTest::newRow("columns that are a little too wide") << columns(2, 952) << QStringList{"1", "2"};
        // If each column were allowed a pixel, the last one would stand in the margin.
        QTest::newRow("many narrow columns") << columns(40, 48) << QStringList{Numbered({}, 39).join(' '), "40"};
        QTest::newRow("the column at the edge")
            << Grid("PrintRightPageCell=Yes | " + WideColumns(3, 1)) << QStringList{"h1 h2 h3/11 21 31", "h3/31"};
    }
    void Pages()
    {
        QFETCH(QString, definition);
        QFETCH(QStringList, pages);
        TableReport report(definition);
        RENDER(report);
        QCOMPARE(report.Pages().join('#'), pages.join('#'));
    }

    void ALineAtAPageBreakIsOnBothPages_data()
    {
        QTest::addColumn<QString>("side");
        QTest::addColumn<int>("page");
        QTest::addColumn<QPoint>("place");
        // The pages hold rows 1 and 2 of columns 1 and 2, the same of column 3, and then row 3 alike.
        QTest::newRow("below the last row") << "Top" << 1 << QPoint(40, 250);
        QTest::newRow("above the first row") << "Bottom" << 3 << QPoint(40, 10);
        QTest::newRow("behind the last column") << "Left" << 1 << QPoint(150, 60);
        QTest::newRow("before the first column") << "Right" << 2 << QPoint(10, 60);
    }
    void ALineAtAPageBreakIsOnBothPages()
    {
        QFETCH(QString, side);
        QFETCH(int, page);
        QFETCH(QPoint, place);
        const QString cells = NumberedCells("r", 3, "Height=1200 | Border=" + side + " Solid LoMetric 20 Red");
        TableReport report(Grid("GridLines=No | " + Column("Width=700 | " + cells).repeated(3)));
        RENDER(report);
        const auto hasLineNear = [&](int number) {
            const PaintedPage& painted = report.Page(number);
            const QPointF shift(0.5, 0.5);
            return painted.ColorAt(place - shift) == Qt::red || painted.ColorAt(place + shift) == Qt::red;
        };
        QVERIFY(hasLineNear(page));
        // Where the table itself begins or ends there is no neighbour.
        QVERIFY(page == 1 || !hasLineNear(1));
    }

    void HundredsOfPagesThatLookAlikeAreNoEndlessLayout()
    {
        TableReport report(Grid(Column(NumberedCells("r", 505, "Height=2000"))));
        RENDER(report);
        QCOMPARE(report.Words(), Numbered("r", 505));
    }

    void CellOverPages_data()
    {
        QTest::addColumn<QString>("cell");
        // When this is false, the row waits for the second page.
        QTest::addColumn<bool>("beginsAtOnce");

        const QString text = "Formula=" + Numbered("w", 1500).join(' ') + " | ";
        const QString edit =
            "{ Edit | Rect=0 0 FromRight 0 40 | Align=CanGrowHeight | Extent=ExtentTop | RepeatIfAny=No | ";
        const QString splits = "AllowSplitCell=Yes | ";
        QTest::newRow("text") << splits + text << true;
        QTest::newRow("HTML") << splits + text + "TextSource=Html" << true;
        QTest::newRow("object") << splits + edit + splits + text + "}" << true;
        QTest::newRow("text without leave") << text << false;
        QTest::newRow("object without leave") << edit + text + "}" << false;

        QString fifteen;
        for (int word = 1; word <= 15; ++word)
            fifteen += QString("{ EditField | Expression=n - %1 | Format=%d | } | ").arg(15 - word);
        const QString line =
            "Formula=w%1 w%2 w%3 w%4 w%5 w%6 w%7 w%8 w%9 w%(10) w%(11) w%(12) w%(13) w%(14) w%(15) | " + fifteen;
        QTest::newRow("repeat that counts")
            << splits + "{ Numbers | Parts=100 | " + edit + "Set<Formatting> Global.n += 15 | " + line + "} | }"
            << true;
        QTest::newRow("table") << splits
                                      + Grid(Column("Width=FitPageMargin | { Numbers | Parts=100 | { Cell | "
                                                    "VariableHeight=Yes | Set<Formatting> Global.n += 15 | "
                                                    + line + "} | }"))
                               << true;
    }
    void CellOverPages()
    {
        QFETCH(QString, cell);
        TableReport report(
            "Global<Init> n = 15 | "
            + Grid(Column(Header("h") + Cell("first", "Height=2000") + Cell("beside") + Cell("last") + Footer("f"))
                   + Column("Width=1000 | " + Cell("") + "{ Cell | VariableHeight=Yes | " + cell + " | }")));
        RENDER(report);

        QStringList words = report.Words();
        QVERIFY(report.PageCount() >= 3);
        QCOMPARE(words.removeAll("h"), report.PageCount());
        QCOMPARE(words.removeAll("f"), report.PageCount());
        const QStringList expected = QStringList{"first", "beside"} + Numbered("w", 1500) + QStringList{"last"};
        QCOMPARE(words.mid(0, expected.size()), expected);
        QCOMPARE(words.size(), expected.size());
        QTEST(report.Pages().first().contains("beside"), "beginsAtOnce");
        for (int number = 1; number <= report.PageCount(); ++number) {
            const PaintedPage& page = report.Page(number);
            QCOMPARE(page.Lines().last(), "f");
            QVERIFY(page.Find("f").rect.bottom() < 288);
        }
    }

    // Both positions of the cell have the same objects, and so the same states.
    void OneCellCutInTwoColumns()
    {
        TableReport report(Grid(Column(
            "Width=500 | { Cell | VariableHeight=Yes | AllowSplitCell=Yes | MinCountColumns=2 | { Numbers | Parts=12 | "
            "{ Edit | Rect=0 0 400 500 | Extent=ExtentTop | Expression=Grid.Column * 100 + Number | } | } | }")));
        RENDER(report);
        QCOMPARE(report.Pages(),
            QStringList({"1 101/2 102/3 103/4 104/5 105", "6 106/7 107/8 108/9 109/10 110", "11 111/12 112"}));
    }

    void VariablesCountOnceWhenLayoutGoesBack()
    {
        const QString counting =
            "{ Numbers | Parts=3 | { Cell | Height=500 | Set<BeforeFormatting> Global.n += 1 | Expression=n | } | }";
        TableReport report("Global<Init> n = 0 | " + Text("a", 2000)
                           + "{ ItemBlock | Extent=ExtentTop | Align=CanGrowHeight | KeepTogether=Yes | "
                           + Grid(Column(counting)) + "} | " + Text("sum%1 | Expression=n"));
        RENDER(report);
        QCOMPARE(report.Pages(), QStringList({"a", "1/2/3/sum3"}));
    }

    void PrintsAgainTheSame()
    {
        TableReport report(Grid(Column(Header("h") + NumberedCells("r", 7, High))));
        RENDER(report);
        const QStringList first = report.Pages();
        RENDER(report);
        QCOMPARE(report.Pages(), first);
    }

    void LongTableLosesNoRowAndTakesTimeInProportion()
    {
        const auto secondsFor = [](int rows) {
            TableReport report(
                Grid(Column(Header("h") + NumberedCells("r", rows, "VariableHeight=Yes | Format=%d") + Footer("f"))));
            const std::clock_t start = std::clock();
            const bool isRendered = report.Render();
            const double seconds = double(std::clock() - start) / CLOCKS_PER_SEC;
            QStringList words = report.Words();
            const bool isComplete = words.removeAll("h") == report.PageCount()
                                    && words.removeAll("f") == report.PageCount() && words == Numbered("r", rows);
            return isRendered && isComplete ? seconds : -1;
        };
        const double few = secondsFor(1000);
        const double many = secondsFor(8000);
        qInfo("1000 rows %.2f s, 8000 rows %.2f s", few, many);
        QVERIFY(few > 0 && many > 0);
        QVERIFY(many < 24 * few);
    }
};

ZN_TEST(TablePagesTest)
#include "TablePagesTest.moc"
