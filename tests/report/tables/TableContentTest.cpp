#include "report/support/TableReport.h"

#include "support/TestMain.h"

namespace {

const QString Text = "{ Edit | Rect=0 0 FromRight 0 40 | Align=CanGrowHeight CanShrink | "
                     "Extent=ExtentTop | RepeatIfAny=No | Formula=%1 | } | ";
const QString Counter = "Global<Init> n = 0 | ";
const QString Counting = "{ Cell | Global<BeforeFormatting> n += 1 | Expression=n | } | ";

} // namespace

class TableContentTest : public QObject
{
    Q_OBJECT
private Q_SLOTS:
    void CellsFindTheirPlaces_data()
    {
        QTest::addColumn<QString>("definition");
        QTest::addColumn<QString>("page");

        QTest::newRow("sections") << Grid(Column(Header("h1") + Cell("a") + Cell("b") + Footer("f1") + Header("f2"))
                                          + Column(Header("h2") + Header("h3") + Cell("c")))
                                  << "h1 h2/h3/a c/b/f1/f2";
        QTest::newRow("repeated rows") << Grid(
            Column(Header("h") + NumberedCells("a", 3) + Footer("f")) + Column(NumberedCells("b", 2)))
                                       << "h/a1 b1/a2 b2/a3/f";
        QTest::newRow("rows in repeated columns") << Grid(
            "{ Numbers | Parts=2 | "
            + Column(Header("h%1", "Expression=Number")
                     + "{ Numbers | Parts=2 | { Cell | Expression=Outer * 10 + Number | } | }")
            + "}") << "h1 h2/11 21/12 22";
        QTest::newRow("sorted and filtered") << Grid(Column(
            "{ Numbers | Parts=4 | Condition=Number != 2 | Order=Number DESC | { Cell | Expression=Number | } | }"))
                                             << "4/3/1";
        QTest::newRow("array") << "{ Code | Global<Init> a[1] = 1 | Global<Init> a[7] = 1 | } | "
                                      + Grid(Column("{ Repeat | RunOverArrayIndices=a | " + Cell("x") + "}"))
                               << "x/x";
        QTest::newRow("counts") << Grid(Column("{ Cell | MinCountRows=3 | MaxCountRows=2 | MinCountColumns=2 | "
                                               "Expression=Grid.Row * 10 + Grid.Column + 100 | } | "
                                               + Cell("none", "MinCountRows=0")))
                                << "100 101/110 111";
        QTest::newRow("column with a condition")
            << Grid(Column("PrintIf=False | " + Cell("a") + Cell("b")) + Column(Cell("c"))) << "c";
        QTest::newRow("blocks") << Grid(Column(Cell("a") + "{ Block | PrintIf=False | } | " + Cell("b")
                                               + NumberedCells("c", 2) + "{ Block | } | " + Cell("d") + Footer("f"))
                                        + Column(Cell("x") + Cell("y")))
                                << "a x/d y/f";
        QTest::newRow("no data") << Grid(Column(Header("h") + NumberedCells("a", 0) + Footer("f"))) + Text.arg("end")
                                 << "end";
        QTest::newRow("headers always") << Grid("PrintHeadersAlways=Yes | "
                                                + Column(Header("h") + NumberedCells("a", 0) + Footer("f")))
                                               + Text.arg("end")
                                        << "h/f/end";
        QTest::newRow("no header if empty")
            << Grid("PrintHeaderAlways=Yes | NoHeaderIfEmpty=Yes | " + Column(Header("h"))) + Text.arg("end") << "end";
        QTest::newRow("table with a condition")
            << Grid("PrintIf=False | " + Column(Cell("a"))) + Text.arg("end") << "end";
        const QString caption =
            "{ Edit | Rect=0 0 500 50 | Extent=ExtentTop | PrintIfNonEmpty=T | Formula=caption | } | ";
        QTest::newRow("caption of a table")
            << caption + Grid("Name=T | " + Column(NumberedCells("a", 1))) << "caption/a1";
        QTest::newRow("caption of none") << caption + Grid("Name=T | " + Column(NumberedCells("a", 0)))
                                                + Text.arg("end")
                                         << "end";
        QTest::newRow("column-wise") << Counter + Grid(Column(Counting + Counting) + Column(Counting + Counting))
                                     << "1 3/2 4";
        QTest::newRow("row-wise") << Counter
                                         + Grid("ColumnWise=No | " + Column(Counting + Counting)
                                                + Column(Counting + Counting))
                                  << "1 2/3 4";
        QTest::newRow("variants") << Grid(Column(NumberedCells("plain", 4,
            "{ CellVariant | PrintIf=Number == 2 | Formula=two | } | "
            "{ CellVariant | PrintIf=Number <= 3 && Number > 1 | Inherit=Fields | }")))
                                  << "plain1/two/3/plain4";
        QTest::newRow("fields behind a variant") << Grid(Column(Cell("%1-%2",
            "{ EditField | Expression=1 | } | { CellVariant | PrintIf=False | } | { EditField | Expression=2 | }")))
                                                 << "1-2";
        QTest::newRow("an empty formula stands for the one field")
            << Grid(Column(Cell("", "Expression=1") + Cell("", "{ EditField | Expression=2 | }"))) << "1/2";
        QTest::newRow("objects") << Grid(
            Column("Width=400 | { Numbers | Parts=2 | { Cell | VariableHeight=Yes | MinCountRows=2 | "
                   + Text.arg("a%1 | Expression=Number") + Text.arg("b") + "} | }"))
                                 << "a1/b/a1/b/a2/b/a2/b";
        QTest::newRow("table in a cell") << Grid(Column(
            "Width=600 | { Cell | VariableHeight=Yes | " + Grid(Column(NumberedCells("a", 2)) + Column(Cell("b")))
            + "} | " + Cell("c"))) << "a1 b/a2/c";
        QTest::newRow("HTML") << Grid(
            Column("Width=600 | " + Cell("<p>one</p><p>two</p>", "TextSource=Html | VariableHeight=Yes") + Cell("end")))
                              << "one/two/end";
        QTest::newRow("table in a repeat")
            << "{ Numbers | Parts=2 | "
                   + Grid(Column("{ Numbers | Parts=2 | { Cell | Expression=Outer * 10 + Number | } | }")) + "}"
            << "11/12/21/22";
    }
    void CellsFindTheirPlaces()
    {
        QFETCH(QString, definition);
        TableReport report(definition);
        RENDER(report);
        QTEST(report.Pages().join('#'), "page");
    }

    void Sizes_data()
    {
        QTest::addColumn<QString>("definition");
        // How far the text "b" lies from "a", in millimetres.
        QTest::addColumn<QPoint>("distance");

        const QString b = Column(Cell("b"));
        QTest::newRow("column width") << Grid(Column("Width=400 | " + Cell("a")) + b) << QPoint(40, 0);
        QTest::newRow("a cell widens its column")
            << Grid(Column("MinWidth=300 | " + Cell("a") + Cell("c", "MinWidth=500")) + b) << QPoint(50, 0);
        QTest::newRow("up to its maximum")
            << Grid(Column("MaxWidth=450 | " + Cell("a", "MinWidth=500")) + b) << QPoint(45, 0);
        QTest::newRow("highest cell") << Grid(
            Column(Cell("a", "Height=100") + Cell("b")) + Column(Cell("c", "Height=200")))
                                      << QPoint(0, 20);
        QTest::newRow("maximum height") << Grid(
            Column(Cell("a\\nc\\nc\\nc\\nc\\nc\\nc\\nc", "VariableHeight=Yes | MaxHeight=120") + Cell("b")))
                                        << QPoint(0, 12);
        QTest::newRow("a row of conditions that fail collapses")
            << Grid(Column(Cell("a", "Height=100") + Cell("c", "PrintIf=False") + Cell("b"))) << QPoint(0, 10);
        QTest::newRow("height of a variant")
            << Grid(Column(Cell("c", "Height=100 | { CellVariant | Formula=a | Height=300 | }") + Cell("b")))
            << QPoint(0, 30);
        const QString a = Column("Width=400 | " + Cell("a"));
        QTest::newRow("a text's margins replace those of a property")
            << Grid(a + Column(Cell("b", "InnerMargin=20 0 0 0 | { CellProperty | Margin=70 0 0 0 | }")))
            << QPoint(42, 0);
        QTest::newRow("the order of reading keeps the alignment")
            << Grid(a + Column("Width=400 | " + Cell("b", "Align=RTLReading"))) << QPoint(40, 0);
        QTest::newRow("also to the right")
            << Grid(a + Column("Width=400 | " + Cell("b", "Align=RTLReading RightOfRect"))) << QPoint(77, 0);
        QTest::newRow("the page's margin wins over a cell's width") << Grid(
            Column("Width=FitPageMargin | " + Cell("a", "Width=400 | Height=100") + Cell("b", "Align=CenterOfRect")))
                                                                    << QPoint(93, 10);
        QTest::newRow("rows that fill the page")
            << "{ Numbers | Parts=1 | Align=CanFitToPage CanGrowHeight | "
                   + Grid(Column(Header("a", "Height=170") + Cell("c", "Height=100 | Align=CanFitToPage")
                                 + Cell("c", "Height=300 | Align=CanFitToPage") + Cell("b", "Height=100")))
                   + "}"
            << QPoint(0, 267);
        QTest::newRow("minimum of the table")
            << Grid("MinHeight=800 | " + Column(Cell("a"))) + Grid(b) << QPoint(0, 80);
    }
    void Sizes()
    {
        QFETCH(QString, definition);
        QFETCH(QPoint, distance);
        TableReport report(definition);
        RENDER(report);
        const PaintedPage& page = report.Page(1);
        QCOMPARE((page.Find("b").rect.topLeft() - page.Find("a").rect.topLeft()).toPoint(), distance);
    }

    void ARowInASmallFontIsAsHighAsALineOfTheTable()
    {
        TableReport report(
            "{ Font | FontName=Small | Height=40 | } | "
            + Grid(Column(Cell("a") + Cell("b") + Cell("c", "FontName=Small") + Cell("d", "FontName=Small"))));
        RENDER(report);
        const auto top = [&](const char* text) { return qRound(report.Page(1).Find(text).rect.top() * 10); };
        QVERIFY(qAbs((top("d") - top("c")) - (top("b") - top("a"))) <= 1);
    }

    void RowByRowAColumnThatNothingSizedHasTheDefaultWidth()
    {
        TableReport report(Grid("ColumnWise=No | " + Column("MinWidth=0 | " + Cell("a")) + Column(Cell("b"))));
        RENDER(report);
        QCOMPARE(report.Pages(), QStringList{"a b"});
        QVERIFY(report.Page(1).Find("b").rect.left() > report.Page(1).Find("a").rect.right() + 5);
    }

    void FittedColumnEndsAtTheMargin()
    {
        TableReport report(Grid(
            Column("Width=400 | " + Cell("a")) + Column("Width=FitPageMargin | " + Cell("b", "Align=RightOfRect"))));
        RENDER(report);
        QCOMPARE(report.Pages(), QStringList{"a b"});
        QCOMPARE(qRound(report.Page(1).Find("b").rect.right() / 2), 100);
    }

    void VariableSizesHoldTheirText()
    {
        const QStringList words = Numbered("word", 40);
        TableReport report(
            "{ Font | FontName=Large | Height=-24 | } | "
            + Grid(Column("Width=500 | " + Cell(words.join(' '), "VariableHeight=Yes") + Cell("large", "FontName=Large")
                          + Cell("below"))
                   + Column(Cell("", "") + Cell("") + Cell("rather-long-for-seven-characters", "VariableWidth=Yes"))
                   + Column(Cell("") + Cell("") + Cell("beside"))));
        RENDER(report);
        QCOMPARE(report.Words(), words + QStringList({"large", "below", "rather-long-for-seven-characters", "beside"}));
        const PaintedPage& page = report.Page(1);
        QVERIFY(page.Find("large").rect.bottom() < page.Find("below").rect.top() + 0.5);
        QVERIFY(page.Find("rather-long-for-seven-characters").rect.right() < page.Find("beside").rect.left());
    }

    void MergedCells()
    {
        const QString wide = "Width=400 | ";
        TableReport report(Grid(
            Column(wide + Header("title", "Columns=3 | Align=CenterOfRect | Brush=Solid | BrushColor=255,255,0")
                   + Cell("tall", "Rows=2 | Height=100 | Align=VCenterOfRect | Border=Rectangle")
                   + Cell("", "Height=100") + Cell("one two three four five six seven", "Multi=3 | VariableHeight=Yes"))
            + Column(wide + Cell("a") + Cell("b")) + Column(wide + Cell("c") + Cell("d"))));
        RENDER(report);
        const PaintedPage& page = report.Page(1);
        QCOMPARE(qRound(page.Find("title").rect.center().x()), 70);
        QCOMPARE(page.ColorAt({125, 12}), QColor(Qt::yellow));
        QVERIFY(qAbs(page.Find("tall").rect.center().y() - page.Find("b").rect.top()) < 1);
        QCOMPARE(page.Image(254).copy(480, 110, 40, 20), page.Image(254).copy(380, 110, 40, 20));
        QCOMPARE(page.Lines().last(), "one two three four five six seven");
    }

    void Looks()
    {
        TableReport report(
            Grid("BrushColor=0,255,0 | Border=Rectangle | "
                 + Column("Width=400 | "
                          + NumberedCells("r", 3,
                              "Height=100 | { CellProperty | PrintIf=Number >= 2 | BrushColor=255,0,0 | } | "
                              "{ CellProperty | PrintIf=Number == 3 | BrushColor=0,0,255 | }"))));
        RENDER(report);
        QCOMPARE(report.Page(1).ColorAt({40, 15}), QColor(Qt::green));
        QCOMPARE(report.Page(1).ColorAt({40, 25}), QColor(Qt::red));
        QCOMPARE(report.Page(1).ColorAt({40, 35}), QColor(Qt::blue));
    }

    void Errors_data()
    {
        QTest::addColumn<QString>("cell");
        QTest::addColumn<QString>("message");

        QTest::newRow("text and objects") << "{ EditField | Expression=1 | } | { Edit | } | { Edit | }"
                                          << "Een cel bevat zowel tekst als algemene informatie. Dit is ongeldig.";
        QTest::newRow("link to a later object") << "LinkParams= Later(2)"
                                                << "";
        QTest::newRow("link to nothing") << "LinkParams=Never(2)"
                                         << "Gekoppeld object kan niet worden bepaald:\nNever";
        QTest::newRow("open link") << "LinkParams=Later(2"
                                   << "Ongeldige join definitie: Later(2";
        QTest::newRow("no name of a grid") << "PrintIf=Grid.Cell == 1"
                                           << "Grid.Cell";
        QTest::newRow("too many rows") << "MinCountRows=2000000000"
                                       << "De tabel heeft meer dan 250000 cellen.";
        QTest::newRow("too many positions") << "MinCountRows=100000 | MinCountColumns=100000"
                                            << "De tabel heeft meer dan 250000 cellen.";
        QTest::newRow("too many in tables in cells")
            << "MinCountRows=2000 | " + Grid(Column(Cell("", "MinCountRows=249000")))
            << "De tabel heeft meer dan 250000 cellen.";
        QTest::newRow("huge sizes")
            << "Height=2000000000 | Width=2000000000 | Rows=2000000000 | Columns=2000000000 | MinCountRows=2"
            << "";
    }
    void Errors()
    {
        QFETCH(QString, cell);
        QFETCH(QString, message);
        TableReport report(Grid(Column(Cell("a", cell))) + Text.arg("end | Name=Later"));
        QCOMPARE(report.Render(), message.isEmpty());
        QVERIFY2(report.Messages().join('\n').contains(message), qPrintable(report.Messages().join('\n')));
        QCOMPARE(report.Words().last(), "end");
    }

    void GridNamesNeedAGrid()
    {
        TableReport report("{ Edit | Expression=Grid.Row | }");
        QVERIFY(!report.Load());
    }
};

ZN_TEST(TableContentTest)
#include "TableContentTest.moc"
