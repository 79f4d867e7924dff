#include "base/xml/CAppSettings.h"
#include "grid/axes/GridLayoutText.h"
#include "grid/support/SheetGrid.h"
#include "support/TestMain.h"

#include <QTemporaryDir>
#include <QWheelEvent>

using ZentaGrid::CDistances;

namespace {

CUnitValue Pixels(int count)
{
    return {count, MeasureUnit::Pixels};
}

// This grid has no frame, so it gets exactly the size that it is given.
struct BareGrid : SheetGrid
{
    BareGrid(int columnCount, int rowCount, const QSize& room = {200, 100})
        : SheetGrid(columnCount, rowCount, Hosting::NoFrame)
    {
        resize(room);
        Recalculate();
    }
};

} // namespace

class GridAxesTest : public QObject
{
    Q_OBJECT
private Q_SLOTS:
    void PositionsAndPixelsAgree()
    {
        BareGrid grid(3, 1000000);
        grid.SetHeaders(false, true);
        grid.SetRowHeight(Pixels(0), 1);
        grid.SetRowHeight(Pixels(35), 2);
        const CDistances& rows = grid.GetRowAxis();
        QCOMPARE(rows.GetPosition(2), 40);
        QCOMPARE(rows.GetPosition(5), 115);
        QCOMPARE(rows.IndexFromPixel(19), GridIndex::Header);
        QCOMPARE(rows.IndexFromPixel(40), 2);
        QCOMPARE(rows.IndexFromPixel(114), 4);
        QCOMPARE(rows.IndexFromPixel(rows.GetPosition(999999)), 999999);
        QCOMPARE(rows.GetDistanceBetween(5, 1), -75);
        QVERIFY(rows.GetPosition(GridIndex::ToEnd) > rows.GetPosition(999999));
    }

    void FixedItemsSurroundTheShownRange()
    {
        for (const bool hasRecords : {false, true}) {
            BareGrid grid(1, 100);
            for (int row = 0; hasRecords && row < 100; ++row)
                grid.SetRowHeight(Pixels(20), row);
            grid.SetFixedCounts({0, 2, 0, 1});
            grid.SetShownRange({0, 10, 1, 20});
            const CDistances& rows = grid.GetRowAxis();
            for (const auto& [row, screen] : {std::pair(1, 1), {10, 2}, {19, 11}, {99, 12}}) {
                QCOMPARE(rows.DataToScreenIndex(row), screen);
                QCOMPARE(rows.ScreenToDataIndex(screen), row);
                QCOMPARE(rows.GetPosition(row), screen * 20);
                QCOMPARE(rows.IndexFromPixel(screen * 20), screen);
            }
            QCOMPARE(rows.DataToScreenIndex(5), 2);
            QCOMPARE(rows.DataToScreenIndex(98), 12);
            QCOMPARE(grid.RedrawCells({0, 10, 1, 20}, CGridGeometry::RangeEnd::Excluded), QRect(0, 40, 50, 200));
            QCOMPARE(grid.GetContentRect(), QRect(0, 0, 50, 260));
        }
    }

    void ClampsToTheShownRange()
    {
        BareGrid grid(9, 100);
        grid.SetShownRange({4, 10, 9, 20});
        QCOMPARE(grid.ClampToScrollRange({-3, -3}), (CGridCell{0, 0}));
        QCOMPARE(grid.ClampToScrollRange({50, 200}), (CGridCell{4, 9}));
        // A loose clamp leaves columns behind the range and rows above it.
        grid.SetLooseClamp(true);
        QCOMPARE(grid.ClampToScrollRange({-3, -3}), (CGridCell{0, -3}));
        QCOMPARE(grid.ClampToScrollRange({50, 200}), (CGridCell{50, 9}));
    }

    void CountsWhatFits()
    {
        for (const auto& [height, partly] : {std::pair(80, 4), {90, 5}}) {
            const BareGrid grid(1, 100, {50, height});
            QCOMPARE(grid.GetRowAxis().GetFullyShown(), 4);
            QCOMPARE(grid.GetRowAxis().GetPartlyShown(), partly);
        }
    }

    void FindsTheFirstToShow()
    {
        const struct
        {
            int first;
            int row;
            CDistances::RevealFlags flags;
            int expected;
        } cases[] = {
            {0, 7, {}, 3},
            {0, 4, {}, 0},
            {10, 3, {}, 2},
            {10, 10, {}, 10},
            {10, 3, CDistances::Reveal::PageWise, 2},
            {0, 4, CDistances::Reveal::WithNext, 1},
        };
        for (const auto& test : cases) {
            BareGrid grid(1, 100);
            grid.ScrollTo(0, test.first);
            int first = -1;
            QCOMPARE(grid.GetRowAxis().FirstToShow(test.row, first, test.flags), test.expected != test.first);
            QCOMPARE(first, test.expected);
        }
    }

    void AMovedColumnKeepsItsWidth()
    {
        BareGrid grid(5, 1);
        grid.SetColumnWidth(Pixels(80), 3);
        grid.MoveColumn(3, 1);
        QCOMPARE(grid.GetColumnOrder().GetEntries(), (std::vector{0, 3, 1, 2}));
        QCOMPARE(grid.GetColumnAxis().GetItemSize(1), 80);
        QCOMPARE(grid.GetColumnAxis().GetItemSize(3), 50);
        grid.MoveColumn(1, 5);
        QCOMPARE(grid.GetColumnOrder().GetEntries().at(4), 3);
        for (int column = 0; column < 5; ++column)
            QCOMPARE(grid.SourceToColumn(grid.ColumnToSource(column)), column);

        QCOMPARE(grid.SetColumnWidth(Pixels(30), GridIndex::All), Pixels(50));
        QCOMPARE(grid.GetContentRect().width(), 150);
    }

    void AHeaderWithoutASizeHasNoFormerOne()
    {
        BareGrid grid(1, 1);
        QCOMPARE(grid.SetRowHeight(Pixels(30), GridIndex::Header), ZentaGrid::NoDistance);
        QCOMPARE(grid.SetRowHeight(Pixels(40), GridIndex::Header), Pixels(30));
    }

    void SmallWheelStepsAddUp()
    {
        BareGrid grid(1, 100);
        for (const int first : {0, 0, 1, 1, 2}) {
            QWheelEvent wheel({5, 5}, {5, 5}, {0, -8}, {0, -16}, Qt::NoButton, {}, Qt::ScrollUpdate, false);
            QCoreApplication::sendEvent(&grid, &wheel);
            QCOMPARE(grid.GetShownOrigin().row, first);
        }
    }

    void ReadsMeasures()
    {
        const struct
        {
            const ZnChar* text;
            std::optional<CUnitValue> measure;
        } cases[] = {
            {u"12", {{12, MeasureUnit::CharacterEighths}}},
            {u"-12", {{12, MeasureUnit::Twips}}},
            {u"( 3 2 )", {{3, MeasureUnit::TenthMillimetres}}},
            {u"(4294967295 11)", ZentaGrid::NoDistance},
            {u"(2147483647 11)", ZentaGrid::NoDistance},
            {u"(x", {}},
        };
        for (auto [text, measure] : cases)
            QCOMPARE(ParseMeasure(&text), measure);
    }

    void TheLayoutOutlivesTheGrid()
    {
        const QTemporaryDir folder;
        const QString path = folder.filePath("settings.xml");
        {
            CAppSettings store;
            store.Load(path);
            BareGrid grid(4, 1);
            grid.BindLayoutStore(store, "Sheet");
            grid.SetColumnWidth({96, MeasureUnit::CharacterEighths}, 1);
            grid.MoveColumn(3, 1);
        }
        CAppSettings store;
        store.Load(path);
        const CAppSettingsClass* saved = store.GetClass("Sheet", false);
        QVERIFY(saved);
        QCOMPARE(saved->GetProperty("ColumnWidth"), QCString("(50 1)(4294967295 11)(96 9)"));

        BareGrid grid(4, 1);
        grid.BindLayoutStore(store, "Sheet");
        grid.OnInitialUpdate();
        QCOMPARE(grid.GetColumnOrder().GetEntries(), (std::vector{0, 3, 1, 2}));
        QCOMPARE(grid.GetColumnAxis().GetMeasure(2), (CUnitValue{96, MeasureUnit::CharacterEighths}));
        QVERIFY(!grid.HasState(GridState::LayoutChanged));
    }
};

ZN_TEST(GridAxesTest)
#include "GridAxesTest.moc"
