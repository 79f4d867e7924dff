#include "report/support/TableReport.h"

#include "report/objects/base/CPrintFormatRequest.h"
#include "report/objects/base/CPrintOutput.h"
#include "report/objects/tables/CPrintColumnGrid.h"
#include "report/objects/tables/CPrintGridObject.h"
#include "report/objects/tables/CPrintRenderDataGrid.h"
#include "report/output/pages/CActOnPageItem.h"
#include "report/output/pages/CPrintLayoutArea.h"
#include "report/output/pages/CPrintPage.h"
#include "report/output/run/CPrintObjects.h"
#include "support/TestMain.h"

#include <QRegularExpression>

namespace {

// Twenty rows of 10 pixels in one column of 50, the first and the last two of them fixed.
class PlainGrid : public CPrintGrid
{
public:
    PlainGrid()
    {
        SetColumnWidth({50, MeasureUnit::Pixels}, GridIndex::Default);
        SetRowHeight({10, MeasureUnit::Pixels}, GridIndex::Default);
        SetFixedCounts({0, 1, 0, 2});
    }

    int GetColumnCount() const override { return 1; }
    int GetRowCount() const override { return 20; }
    bool GetCellValue(CCellValue&, int row, int, CellParts parts) override
    {
        if (parts & CellPart::Value)
            paintedRows += row;
        return true;
    }

    QList<int> paintedRows;
};

// Makes a white image with 96 dots an inch.
QImage MakeImage(const QSize& size)
{
    QImage image(size, QImage::Format_RGB32);
    image.setDotsPerMeterX(3780);
    image.setDotsPerMeterY(3780);
    image.fill(Qt::white);
    return image;
}

// Lays objects out and paints them without the root's help.
struct Sheet
{
    explicit Sheet(const QSize& size) : image(MakeImage(size)), painter(&image)
    {
        area.freeRect = image.rect();
        output.painter = &painter;
        output.area = &area;
        output.pageNumber = 1;
    }

    bool Format(CPrintObject& object)
    {
        page.ReleaseItems();
        CPrintFormatRequest request(&output, &page);
        return object.Format(request);
    }

    QImage image;
    QmPainter painter;
    CPrintLayoutArea area;
    CPrintOutput output;
    CPrintPage page;
};

} // namespace

class PrintGridTest : public QObject
{
    Q_OBJECT
private Q_SLOTS:
    void PlainGridGoesOverPages()
    {
        TableReport report("");
        QVERIFY(report.Load());
        auto& object = report.GetRoot()->AddChild(std::make_unique<CPrintGridObject>(std::make_unique<PlainGrid>(),
            std::make_unique<PlainGrid>(), report.GetRoot()));
        QList<int>& painted = static_cast<PlainGrid&>(object.GetPaintGrid()).paintedRows;
        Sheet sheet({100, 135});

        QVERIFY(sheet.Format(object));
        QVERIFY(!object.IsFormatComplete(sheet.output, true));
        sheet.page.Paint(sheet.output);
        QCOMPARE(std::exchange(painted, {}), QList<int>({0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 18, 19}));

        QVERIFY(sheet.Format(object));
        QVERIFY(object.IsFormatComplete(sheet.output, true));
        sheet.page.Paint(sheet.output);
        QCOMPARE(painted, QList<int>({0, 11, 12, 13, 14, 15, 16, 17, 18, 19}));
        QVERIFY(!sheet.Format(object));
        QCOMPARE(object.GetFormatGrid().GetPrintRangeRect({0, 5, 1, 9}), QRect(0, 0, 50, 200));
    }

    void GridWithoutOwnerHasNothing()
    {
        CPrintColumnGrid grid;
        CCellValue value;
        value.AssignText("left over");
        QVERIFY(!grid.SelectState());
        QVERIFY(grid.GetCellValue(value, 0, 0, CellPart::ForPainting));
        QVERIFY(value.text.isEmpty());
    }

    void TooltipsFindCellAndObjectOnALaterPage()
    {
        TableReport report(Grid(Column("Width=254 | " + Header("h", "Height=254") + NumberedCells("r", 2, "Height=254"))
                                + Column("Width=254 | " + Cell("")
                                         + "{ Cell | Name=Box | { Edit | Rect=127 0 254 127 | Formula=x | } | }")));
        QVERIFY(report.Load());
        CPrintObject& table = *report.GetRoot()->GetChildren().back();
        Sheet sheet({300, 200});
        QVERIFY(sheet.Format(table) && sheet.Format(table));
        const CPrintPageItem& item = *sheet.page.GetItems().front();

        const auto tooltipAt = [&](int x, int y) {
            CCalculateTooltip tooltip(0, {x, y});
            tooltip.Visit(item);
            return QString(tooltip.GetText()).remove(QRegularExpression("\\d+: "));
        };
        QCOMPARE(tooltipAt(10, 10), "Grid\nHeader Rij: 0 Kolom: 0");
        QCOMPARE(tooltipAt(110, 10), "Grid\n Rij: 0 Kolom: 1");
        QCOMPARE(tooltipAt(110, 110), "Grid\nBox Rij: 2 Kolom: 1");
        QCOMPARE(tooltipAt(160, 110), "Grid\nBox Rij: 2 Kolom: 1\nEdit");
        QVERIFY(item.GetRenderData()->GetTextAt({192, 10}).isEmpty());

        sheet.output.debugMarks = true;
        table.Paint(sheet.output, &item);
        QCOMPARE(sheet.image.pixel(97, 97), 0xfff0ffff);
    }

    void MeasuringRunsTheCellsOnce()
    {
        TableReport report(Grid("Set<BeforeFormatting> Global.n = 0 | "
                                + Column(NumberedCells("r", 500, "Set<Formatting> Global.n += 1")))
                           + "{ Code | PrintIf=n == 500 | }");
        QVERIFY(report.Load());
        const auto& objects = report.GetRoot()->GetChildren();
        Sheet sheet({100, 100});
        sheet.output.flags = CPrintOutput::MeasureOnly;
        QVERIFY(sheet.Format(*objects[1]));
        QVERIFY(objects[1]->IsFormatComplete(sheet.output, true));
        QVERIFY(objects[2]->ConditionHolds());
    }
};

ZN_TEST(PrintGridTest)
#include "PrintGridTest.moc"
