#include "grid/lists/CStringGrid.h"
#include "grid/support/SheetGrid.h"
#include "paint/painter/SystemColors.h"
#include "support/LocaleScope.h"
#include "support/TestMain.h"

#include <QBackingStore>
#include <QScrollBar>

#include <thread>

namespace {

constexpr QRgb White = 0xffffffff;
constexpr QRgb Yellow = 0xffffff80;

struct Pupils : CStringGridSource
{
    bool HasItems() const override { return true; }
    int GetItemColumnCount() const override { return 2; }
    int GetItemRowCount() const override { return 40; }
    int GetFilteredRowCount() const override { return filtered; }
    void GetItemValue(CCellValue& value, int row, int column) override
    {
        value.AssignText(QString(column == 0 ? "Pupil %1" : "Class %1").arg(row));
    }

    int filtered = -1;
};

QImage Print(SheetGrid& grid, const QSize& size)
{
    QImage paper(size, QImage::Format_RGB32);
    paper.fill(White);
    QmPainter painter(&paper);
    const CMetricsContext context = grid.MakeMetricsContext(&painter);
    grid.UpdateMetrics(&context);
    grid.PaintWithContext(CGridDrawArgs(&painter));
    return paper;
}

// Returns the rectangle around the pixels in the area that aren't white.
QRect FindInk(const QImage& picture, const QRect& area)
{
    QRect ink;
    for (int y = area.top(); y <= area.bottom(); ++y) {
        for (int x = area.left(); x <= area.right(); ++x) {
            if (picture.pixel(x, y) != White)
                ink |= QRect(x, y, 1, 1);
        }
    }
    return ink;
}

// Returns what the repaints so far have left in the window.
QImage GetShown(QWidget& window)
{
    QCoreApplication::processEvents();
    return static_cast<QImage*>(window.backingStore()->paintDevice())
        ->copy(window.rect())
        .convertToFormat(QImage::Format_RGB32);
}

} // namespace

class GridPaintingTest : public QObject
{
    Q_OBJECT
private Q_SLOTS:
    void ShowsCurrentAndSelectedCells()
    {
        SheetGrid grid(1000, 1000000);
        grid.SetHeaders(true, true);
        grid.Fill("Name,Mark,Here/Ann/Bart/Chloé");
        for (int row = 1; row < 4; ++row) {
            grid.At(1, row).SetInteger(row * 7);
            grid.At(1, row).textFormat |= DrawTextFlag::Right;
            grid.At(2, row).SetBoolCheck(row != 2);
        }
        grid.At(4, 1).frame.SetBrush(CBrushElement::CreateSolid(Yellow));
        grid.At(4, 1).frame.SetUniformLine(Qt::SolidLine, 2, 0xffc00000, MeasureUnit::Pixels);
        grid.At(4, 1).AssignText("framed");
        grid.At(4, 3).fontElement = CFontElementPtr(new CFontElement);
        grid.At(4, 3).fontElement->GetFrame().SetBrush(CBrushElement::CreateSolid(Yellow));
        QVERIFY(grid.Open());
        grid.Drag(grid.CenterOf({0, 2}), grid.CenterOf({1, 5}));

        grid.readCount = 0;
        const QImage picture = KeepPicture(grid.GetFrame()->grab().toImage(), "sheet");
        QVERIFY2(grid.readCount < 150, "only cells that are seen are read");
        const auto colorIn = [&](CGridCell cell) {
            return picture.pixel(grid.GetCellRect(cell).bottomRight() - QPoint(2, 2));
        };
        QCOMPARE(colorIn({0, 2}), grid.palette().color(QPalette::Highlight).rgb());
        QCOMPARE(colorIn({1, 5}), 0xffff901e);
        QCOMPARE(colorIn({4, 1}), Yellow);
        QCOMPARE(colorIn({4, 3}), Yellow);
        QCOMPARE(colorIn({3, 3}), White);
        QCOMPARE(picture.pixel(grid.GetCellPosition({3, 3})), 0xffc0c0c0);
    }

    void RepaintsLeaveNothingBehind()
    {
        SheetGrid grid(20, 100);
        grid.SetHeaders(true, true);
        grid.SetHeaderRows(1);
        grid.SetLook({CGridLook::Mark::FramedPlain});
        for (int row = 0; row < 100; ++row)
            grid.At(row % 7, row).SetInteger(row);
        QVERIFY(grid.Open());
        const std::function<void()> steps[] = {
            [&] {
                grid.Click({1, 1});
            },
            [&] { Press(Qt::Key_Down, Qt::ShiftModifier); },
            [&] { Press(Qt::Key_Right, Qt::ShiftModifier); },
            [&] { grid.ScrollBy(0, 2); },
            [&] { grid.ScrollBy(0, -1); },
            [&] {
                grid.Drag(grid.CenterOf({5, 7}), grid.CenterOf({3, 4}));
            },
            [&] {
                grid.Click({0, 7});
                Type("a text that runs over a good many cells");
                Press(Qt::Key_Up);
            },
            [&] {
                grid.Click({4, 7});
            },
            [&] {
                grid.Click({4, 4});
            },
            [&] {
                grid.Drag(grid.CenterOf({1, 6}), grid.CenterOf({0, 7}));
            },
            [&] {
                grid.Click({4, 4});
            },
            [&] {
                grid.At(0, 7).AssignText("a text that is no longer quite so long");
                grid.InvalidateCell({0, 7});
            },
            [&] {
                grid.At(2, 3).SetInteger(8);
                grid.InvalidateRow(grid.DataToScreen({2, 3}).row);
            },
            [&] {
                grid.At(3, 8).SetInteger(8);
                grid.InvalidateColumn(3);
            },
            [&] {
                grid.At(5, 3).SetInteger(8);
                grid.InvalidateRowSpan(3, 1);
            },
            [&] {
                CGridLook look{CGridLook::Mark::Filled};
                look.hidesSelection = true;
                grid.SetLook(look);
                grid.Click({0, 7});
            },
            [&] { grid.SetCurrentCell(5, 2, GridMove::KeepSelection); },
            [&] { Press(Qt::Key_End); },
        };
        for (const auto& step : steps) {
            step();
            const QImage shown = KeepPicture(GetShown(*grid.GetFrame()), "repainted").copy(grid.rect());
            QVERIFY2(shown == grid.grab().toImage().convertToFormat(QImage::Format_RGB32),
                qPrintable(QString::number(&step - steps)));
        }
    }

    void AMarkMayLieOutsideItsCell()
    {
        SheetGrid grid(3, 3, CGridView::Hosting::NoFrame);
        grid.resize(200, 100);
        grid.Recalculate();
        const auto paint = [](const std::function<void(QmPainter&)>& draw) {
            QImage picture(200, 100, QImage::Format_RGB32);
            picture.fill(White);
            QmPainter painter(&picture);
            draw(painter);
            painter.end();
            return picture;
        };
        const QRect cell(50, 20, 50, 20);
        for (const bool isOutside : {false, true}) {
            const QImage marked = paint([&](QmPainter& painter) {
                grid.DrawMark(painter, {1, 1, 1, 1}, GridMarkFlags().setFlag(GridMarkFlag::Outside, isOutside));
            });
            QVERIFY(FindInk(marked, marked.rect()).contains(cell));
            QCOMPARE(FindInk(marked, cell).isEmpty(), isOutside);
        }

        const QImage filled = paint([&](QmPainter& painter) {
            const CGridColours colours = CGridBasic::GetSelectionColours(CGridBasic::SelectionStyle::Selected, painter);
            QCOMPARE(colours.text, GetSystemColor(SystemColor::HighlightText));
            grid.FillBeyondCells(painter, painter.background());
        });
        QVERIFY(FindInk(filled, {0, 0, 150, 60}).isEmpty());
        QCOMPARE(filled.pixel(150, 0), GetSystemColor(SystemColor::Highlight));
        QCOMPARE(filled.pixel(0, 60), GetSystemColor(SystemColor::Highlight));
    }

    void PrintsAPageOnAnotherThread()
    {
        SheetGrid grid(3, 50, CGridView::Hosting::NoFrame);
        grid.SetState(GridState::Printing);
        grid.SetOption(GridOption::RedrawSuspended);
        grid.SelectAll();
        grid.At(0, 0).AssignText("Head");
        grid.At(1, 49).AssignText("Foot");
        grid.At(0, 10).frame.SetBrush(CBrushElement::CreateSolid(Yellow));
        grid.At(0, 10).span = {1, 0};
        grid.At(2, 11).frame.SetLine(CFrameElement::Left, Qt::SolidLine, 0xffff0000, 1, MeasureUnit::Pixels);
        std::vector<int> rows;
        for (int row = 0; row < 50; ++row) {
            grid.At(1, row).SetAfterPaintHook([&](const CCellDrawContext& cell) {
                rows.push_back(cell.grid.ScreenToData(cell.grid.GetDrawingCell()).row);
                return 1;
            });
        }

        QImage paper;
        std::thread([&] {
            grid.SetFixedCounts({0, 1, 0, 1});
            grid.SetShownRange({0, 10, 2, 12});
            grid.GetColumnAxis().SetOrigin(10);
            grid.GetRowAxis().SetOrigin(5);
            paper = Print(grid, {200, 200});
        }).join();
        KeepPicture(paper, "paper");
        QCOMPARE(rows, (std::vector{0, 10, 11, 49}));
        QCOMPARE(FindInk(paper, paper.rect()), QRect(10, 5, 101, 81));
        QCOMPARE(paper.pixel(10, 15), 0xff808080);
        QCOMPARE(paper.pixel(100, 35), Yellow);
        QCOMPARE(paper.pixel(30, 55), White);
        QVERIFY2(paper.pixel(110, 55) == 0xffff0000, "the line that a cell shares with one on the next page");
    }

    void AFrameThatSpansPagesStaysOpenBetweenThem()
    {
        for (const int first : {0, 2}) {
            SheetGrid grid(1, 4, CGridView::Hosting::NoFrame);
            grid.SetOption(GridOption::NoGridLines);
            grid.SetOption(GridOption::FramesAfterCells);
            grid.At(0, 0).span = {0, 3};
            grid.At(0, 0).frame.SetUniformLine(Qt::SolidLine, 1, NoColor, MeasureUnit::Pixels);
            grid.SetShownRange({0, first, 1, first + 2});
            const QImage paper = Print(grid, {60, 60});
            QCOMPARE(FindInk(paper, paper.rect()), QRect(0, 0, 51, 41));
            QCOMPARE(paper.pixel(25, 40) == White, first == 0);
        }
    }

    void AlignsDecimals()
    {
        const LocaleScope flemish(QLocale("nl_BE"));
        SheetGrid grid(1, 3, CGridView::Hosting::NoFrame);
        grid.SetOption(GridOption::NoGridLines);
        grid.SetColumnWidth({150, MeasureUnit::Pixels}, 0);
        int row = 0;
        for (const char* text : {"1,5", "1234,5", "12,5"}) {
            CCellValue& value = grid.At(0, row++);
            value.AssignText(text);
            value.flags = CellFlag::DecimalAlignment;
            value.SetTextOffset(80);
        }
        const QImage paper = Print(grid, {150, 60});
        for (const int y : {20, 40})
            QVERIFY(std::abs(FindInk(paper, {0, y, 150, 20}).right() - FindInk(paper, {0, 0, 150, 20}).right()) <= 1);
        QVERIFY(FindInk(paper, paper.rect()).right() > 80);
    }

    void AStringGridShowsItsSource()
    {
        Pupils pupils;
        CStringGrid grid;
        QCOMPARE(grid.GetRowCount(), 0);
        grid.SetDropDownOwner(&pupils);
        grid.GetFrame()->resize(220, 120);
        grid.GetFrame()->show();
        QVERIFY(QTest::qWaitForWindowActive(grid.GetFrame()));
        QTest::keyClick(&grid, Qt::Key_Down, Qt::ControlModifier);
        QTest::mouseClick(&grid, Qt::LeftButton, {}, grid.GetCellPosition({1, 38}) + QPoint(5, 5));
        KeepPicture(grid.GetFrame()->grab().toImage(), "strings");
        QCOMPARE(grid.GetEditValue().text, QCString("Class 38"));
        QCOMPARE(grid.GetScrollValue(Qt::Vertical), grid.GetScrollMaximum(Qt::Vertical));

        pupils.filtered = 3;
        grid.LoadCurrentCell();
        QVERIFY(grid.GetEditValue().text.isEmpty());
    }
};

ZN_TEST(GridPaintingTest)
#include "GridPaintingTest.moc"
