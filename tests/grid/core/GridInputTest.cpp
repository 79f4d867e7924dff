#include "grid/editing/CGridEditor.h"
#include "grid/support/SheetGrid.h"
#include "support/TestMain.h"

#include <QInputDialog>
#include <QMimeData>
#include <QScrollBar>
#include <QTimer>

using Rects = ZentaGrid::CSelectionRects;

namespace {

// A grid that accepts drops on its even rows.
struct DragGrid : SheetGrid
{
    using SheetGrid::SheetGrid;

    bool OnDragCells(DragStep step, CGridCell source, const QMimeData*, Qt::DropAction) override
    {
        const bool agrees = step == DragStep::Begin || takesAll || source.row % 2 == 0;
        if (step == DragStep::Drop && agrees)
            drops.push_back(source);
        return agrees;
    }

    bool takesAll = false;
    std::vector<CGridCell> drops;
};

} // namespace

class GridInputTest : public QObject
{
    Q_OBJECT
private Q_SLOTS:
    void KeysMoveTheCurrentCell()
    {
        SheetGrid grid(6, 100);
        grid.SetColumnWidth({0, MeasureUnit::Pixels}, 2);
        grid.SetColumnWidth({0, MeasureUnit::Pixels}, 3);
        QVERIFY(grid.Open());
        const struct
        {
            Qt::Key key;
            Qt::KeyboardModifiers modifiers;
            CGridCell cell;
        } steps[] = {
            {Qt::Key_Left, {}, {0, 0}},
            {Qt::Key_Right, {}, {1, 0}},
            {Qt::Key_Right, {}, {4, 0}},
            {Qt::Key_End, {}, {5, 0}},
            {Qt::Key_Tab, {}, {0, 1}},
            {Qt::Key_Backtab, Qt::ShiftModifier, {5, 0}},
            {Qt::Key_Return, {}, {5, 1}},
            {Qt::Key_PageDown, {}, {5, 11}},
            {Qt::Key_End, Qt::ControlModifier, {5, 99}},
            {Qt::Key_Tab, {}, {5, 99}},
            {Qt::Key_PageUp, {}, {5, 89}},
            {Qt::Key_Up, Qt::ControlModifier, {5, 0}},
        };
        for (const auto& step : steps) {
            Press(step.key, step.modifiers);
            QCOMPARE(grid.GetCurrentCell(), step.cell);
            QCOMPARE(grid.GetSelection(), Rects{CGridInterRect::Of(step.cell)});
            QVERIFY(grid.rect().contains(
                grid.RedrawCells(CGridInterRect::Of(step.cell), CGridGeometry::RangeEnd::Included)));
        }
    }

    void SwappedAxesLayRowsSideBySide()
    {
        SheetGrid grid(2, 100);
        grid.SetOption(GridOption::SwappedAxes);
        QVERIFY(grid.Open());
        QTest::mouseClick(&grid, Qt::LeftButton, {}, {45, 60});
        Press(Qt::Key_Right);
        QCOMPARE(grid.GetCurrentCell(), (CGridCell{1, 3}));
        QVERIFY(grid.GetScrollMaximum(Qt::Horizontal) > 0 && grid.GetScrollMaximum(Qt::Vertical) == 0);
    }

    void AsksForTheDefaultWidthInCharacters()
    {
        SheetGrid grid(1, 1);
        grid.SetColumnWidth({80, MeasureUnit::CharacterEighths}, GridIndex::Default);
        double offered = 0;
        QTimer::singleShot(0, [&] {
            auto* dialog = qobject_cast<QInputDialog*>(QApplication::activeModalWidget());
            offered = dialog->doubleValue();
            dialog->setDoubleValue(12);
            dialog->accept();
        });
        grid.OnFormatColumnWidth();
        QCOMPARE(offered, 10);
        QCOMPARE(grid.GetColumnAxis().GetMeasure(0), (CUnitValue{96, MeasureUnit::CharacterEighths}));
    }

    void SelectsRanges()
    {
        SheetGrid grid(6, 8);
        QVERIFY(grid.Open());
        grid.Click({2, 2});
        Press(Qt::Key_Down, Qt::ShiftModifier);
        Press(Qt::Key_Left, Qt::ShiftModifier);
        QCOMPARE(grid.GetSelection(), (Rects{{1, 2, 2, 3}}));
        grid.Drag(grid.CenterOf({4, 5}), {900, 900}, Qt::ControlModifier);
        QCOMPARE(grid.GetSelection(), (Rects{{1, 2, 2, 3}, {4, 5, 5, 7}}));
        grid.SelectRow();
        QCOMPARE(grid.GetSelection(), (Rects{{0, 2, 5, 3}}));
        grid.Click({0, 0});
        QCOMPARE(grid.GetSelection(), (Rects{{0, 0, 0, 0}}));
    }

    void EditsInPlace()
    {
        SheetGrid grid(3, 2);
        grid.Fill("a,b,c/d,e,f");
        QVERIFY(grid.Open());
        Type("one");
        QCOMPARE(grid.GetEditor()->geometry(), QRect(0, 0, 51, 21));
        Press(Qt::Key_Return);
        Type("two");
        Press(Qt::Key_Left);
        Type("-");
        Press(Qt::Key_Tab);
        Type("lost");
        Press(Qt::Key_Escape);
        Press(Qt::Key_F2);
        Press(Qt::Key_Right);
        Type("!");
        Press(Qt::Key_Right);
        Type("last");
        grid.Click({1, 0});
        Press(Qt::Key_Delete);
        QCOMPARE(grid.Dump(), "one,,c/tw-o,e!,last");
        QVERIFY(grid.hasFocus() && !grid.IsEditing());
    }

    void AWrongValueKeepsTheEditorOpen()
    {
        SheetGrid grid(2, 100);
        grid.At(0, 0).SetInteger(1);
        grid.At(0, 0).SetRange(0, 10);
        QVERIFY(grid.Open());
        Type("x1x2");
        Press(Qt::Key_Return);
        Press(Qt::Key_Down);
        grid.Click({1, 1});
        grid.GetFrame()->verticalScrollBar()->setValue(20);
        QCOMPARE(grid.messages, QStringList{"Number is out of range."});
        QCOMPARE(grid.GetCurrentCell(), (CGridCell{0, 0}));
        QCOMPARE(grid.GetScrollValue(Qt::Vertical), 0);
        QCOMPARE(grid.GetEditor()->text(), "12");

        Press(Qt::Key_Backspace);
        Type("0");
        Press(Qt::Key_Return);
        QCOMPARE(grid.At(0, 0).GetValue32(), 10);
    }

    void AnEditEndsWithItsRow()
    {
        SheetGrid grid(1, 3);
        QVERIFY(grid.Open());
        grid.Click({0, 2});
        Type("gone");
        grid.rows = 2;
        grid.RefreshAfterCountChange();
        QVERIFY(!grid.IsEditing() && grid.At(0, 2).text.isEmpty());
        QCOMPARE(grid.GetCurrentCell(), (CGridCell{0, 1}));
    }

    void ReadOnlyCellsStayAsTheyAre()
    {
        SheetGrid grid(2, 1);
        grid.Fill("a,b");
        grid.At(0, 0).flags |= CellFlag::ReadOnly;
        QVERIFY(grid.Open());
        Type("x");
        QCOMPARE(grid.messages, QStringList{"Deze cel kan niet gewijzigd worden."});
        grid.SelectAll();
        grid.ClearAll();
        QCOMPARE(grid.Dump(), "a,");
    }

    void AnEditSurvivesTheFocusOrEndsWithIt()
    {
        for (const bool commits : {false, true}) {
            SheetGrid grid(1, 1);
            grid.SetState(GridState::CommitOnFocusLoss, commits);
            auto* other = new QLineEdit(grid.GetFrame());
            QVERIFY(grid.Open());
            Type("ab");
            other->setFocus();
            QCOMPARE(grid.Dump(), commits ? "ab" : "");
            QVERIFY(other->hasFocus());
            grid.setFocus();
            Type("c");
            grid.endEdit();
            QCOMPARE(grid.Dump(), commits ? "c" : "abc");
        }
    }

    void ChecksBoxes()
    {
        SheetGrid grid(1, 3);
        grid.At(0, 1).SetBoolCheck(false);
        QVERIFY(grid.Open());
        for (const bool isChecked : {false, true}) {
            QTest::mouseClick(&grid, Qt::LeftButton, {}, {10, 30});
            QCOMPARE(grid.At(0, 1).IsChecked(), isChecked);
        }
        Type("x ");
        Press(Qt::Key_Down);
        QVERIFY(!grid.At(0, 1).IsChecked());
    }

    void SizesByTheBordersOfHeaders()
    {
        SheetGrid grid(4, 4);
        grid.SetHeaders(true, true);
        QVERIFY(grid.Open());
        for (const auto& [x, shape] : {std::pair(105, Qt::SplitHCursor), {106, Qt::ArrowCursor}}) {
            grid.MoveMouse({x, 8});
            QCOMPARE(grid.cursor().shape(), shape);
        }
        grid.Drag({97, 8}, {117, 8});
        grid.Drag({20, 61}, {20, 71});
        grid.Drag({170, 8}, {10, 8});
        QCOMPARE(grid.GetCellRect(CGridInterRect{0, 1, 1, 1}), QRect(50, 40, 120, 30));
    }

    void ScrollsByWholeCells()
    {
        SheetGrid grid(3, 100);
        grid.SetHeaderRows(1);
        QVERIFY(grid.Open());
        QCOMPARE(grid.GetScrollMaximum(Qt::Horizontal), 0);
        grid.Click({1, 5});
        QScrollBar* bar = grid.GetFrame()->verticalScrollBar();
        bar->setValue(3);
        QCOMPARE(grid.ScreenToData(grid.CellFromPoint({60, 25})), (CGridCell{1, 4}));
        QCOMPARE(grid.GetCurrentCell(), (CGridCell{1, 5}));

        QWheelEvent wheel({5, 5}, {5, 5}, {}, {0, -120}, Qt::NoButton, {}, Qt::NoScrollPhase, false);
        QCoreApplication::sendEvent(grid.GetFrame()->viewport(), &wheel);
        QCOMPARE(bar->value(), 3 + QApplication::wheelScrollLines());
        QCOMPARE(grid.GetCurrentCell().row, grid.GetShownOrigin().row);
        grid.GetFrame()->Pan({0, 30});
        grid.GetFrame()->Pan({0, 10});
        QCOMPARE(bar->value(), 1 + QApplication::wheelScrollLines());

        bar->setValue(bar->maximum());
        QVERIFY(grid.rect().contains(grid.CenterOf({0, 99})));
        const int first = grid.GetShownOrigin().row;
        bar->triggerAction(QAbstractSlider::SliderSingleStepAdd);
        QCOMPARE(grid.GetShownOrigin().row, first + 1);

        grid.rows = 4;
        grid.RefreshAfterCountChange();
        QCOMPARE(grid.GetCurrentCell().row, 3);
        QCOMPARE(grid.GetShownOrigin().row, 1);
        QCOMPARE(bar->maximum(), 0);
    }

    void ScrollsOnRequest()
    {
        SheetGrid grid(30, 100);
        QVERIFY(grid.Open());
        grid.Click({2, 5});
        grid.ScrollTo(CGridView::ToCurrent, CGridView::ToCurrent);
        QCOMPARE(grid.GetShownOrigin(), (CGridCell{2, 5}));
        QVERIFY(grid.IsScreenCellSelected({0, 0}) && !grid.IsScreenCellSelected({2, 5}));
        grid.SelectionCommandByModifiers(Qt::ControlModifier, {1, 1});
        grid.FinishSelection();
        QCOMPARE(grid.GetSelection(), (Rects{{2, 5, 2, 5}, {3, 6, 3, 6}}));
        grid.ShiftCurrentCell(1, 20);
        QCOMPARE(grid.GetCurrentCell(), (CGridCell{3, 25}));

        grid.SetScrollValue(Qt::Vertical, 20);
        QCOMPARE(grid.GetShownOrigin(), (CGridCell{2, 20}));
        grid.SetScrollSetting(GridAxis::Rows);
        QVERIFY(grid.GetScrollMaximum(Qt::Horizontal) == 0 && grid.GetScrollMaximum(Qt::Vertical) > 0);
    }

    void DragsCellsWhereTheOwnerAgrees()
    {
        DragGrid grid(2, 100);
        grid.SetOption(GridOption::DraggableCells);
        QVERIFY(grid.Open());
        grid.Drag({25, 20}, grid.CenterOf({1, 3}));
        QCOMPARE(grid.GetCurrentCell(), (CGridCell{0, 0}));
        grid.Drag({25, 20}, grid.CenterOf({1, 4}));
        QCOMPARE(grid.drops, (std::vector<CGridCell>{{1, 4}}));
        QCOMPARE(grid.GetCurrentCell(), (CGridCell{1, 4}));

        grid.takesAll = true;
        QTest::mousePress(&grid, Qt::LeftButton, {}, {51, 90});
        grid.MoveMouse({75, 199});
        QTRY_VERIFY(grid.GetShownOrigin().row >= 2);
        QTest::mouseRelease(&grid, Qt::LeftButton, {}, {75, 199});
        QCOMPARE(grid.drops.back().row, grid.GetShownOrigin().row + 9);
    }

    void TakesDropsOnlyWhenItMay()
    {
        const struct
        {
            bool accepts;
            int row;
            Qt::DropAction action;
        } cases[] = {{false, 2, Qt::IgnoreAction}, {true, 3, Qt::IgnoreAction}, {true, 2, Qt::CopyAction}};
        for (const auto& test : cases) {
            DragGrid grid(2, 5);
            grid.SetOption(GridOption::AcceptDrops, test.accepts);
            QVERIFY(grid.Open());
            const QMimeData data;
            QDragEnterEvent enter({5, 5}, Qt::CopyAction | Qt::MoveAction, &data, Qt::LeftButton, {});
            QDropEvent drop(grid.CenterOf({0, test.row}), Qt::CopyAction | Qt::MoveAction, &data, Qt::NoButton,
                Qt::ControlModifier);
            QCoreApplication::sendEvent(&grid, &enter);
            QCoreApplication::sendEvent(&grid, &drop);
            QCOMPARE(drop.isAccepted() ? drop.dropAction() : Qt::IgnoreAction, test.action);
            QCOMPARE(grid.drops.empty(), test.action == Qt::IgnoreAction);
            QVERIFY(!grid.IsDragging());
        }
    }

    void GridAndFrameEndTogether()
    {
        auto grid = std::make_unique<SheetGrid>(2, 2);
        QVERIFY(grid->Open());
        Type("open");
        const QPointer<QWidget> frame = grid->GetFrame();
        grid.reset();
        QVERIFY(!frame);

        const QPointer<SheetGrid> held = new SheetGrid(2, 2);
        QVERIFY(held->Open());
        Type("open");
        delete held->GetFrame();
        QVERIFY(!held);
    }
};

ZN_TEST(GridInputTest)
#include "GridInputTest.moc"
