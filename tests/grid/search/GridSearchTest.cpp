#include "grid/search/CDialogSearch.h"
#include "grid/support/SheetGrid.h"
#include "support/TestMain.h"

#include <QLineEdit>
#include <QPushButton>

namespace {

CDialogSearch* FindDialog()
{
    for (QWidget* window : QApplication::topLevelWidgets()) {
        if (auto* dialog = qobject_cast<CDialogSearch*>(window))
            return dialog;
    }
    return nullptr;
}

} // namespace

class GridSearchTest : public QObject
{
    Q_OBJECT
private Q_SLOTS:
    void FindsRoundTheEnd()
    {
        SheetGrid grid(3, 2);
        grid.Fill("a,xABy,c/abc,e,ab");
        const struct
        {
            SearchFlags flags;
            CGridCell cell;
        } steps[] = {
            {SearchFlag::Forward, {0, 1}},
            {SearchFlag::Forward, {1, 0}},
            {{}, {0, 1}},
            {{}, {2, 1}},
            {SearchFlag::CaseSensitive, {0, 1}},
            {SearchFlag::Forward | SearchFlag::WholeText, {2, 1}},
        };
        for (const auto& step : steps) {
            CGridSearchString search(grid, {"ab", {}, step.flags});
            QVERIFY(grid.Search(search));
            QCOMPARE(grid.GetCurrentCell(), step.cell);
        }
        CGridSearchString nothing(grid, {"z", {}, {}});
        QVERIFY(!grid.Search(nothing));
        QCOMPARE(grid.messages, QStringList{"Geen gegevens gevonden."});
    }

    void AFindPassesACellThatTheGridWillNotGoTo()
    {
        struct Choosy : SheetGrid
        {
            using SheetGrid::SheetGrid;
            bool GotoCell(CGridCell source) override { return source.column != 1 && SheetGrid::GotoCell(source); }
        } grid(3, 1);
        grid.Fill(",a,a");
        CGridSearchString search(grid, {"a", {}, SearchFlag::Forward});
        QVERIFY(grid.Search(search));
        QCOMPARE(grid.GetCurrentCell(), (CGridCell{2, 0}));
    }

    void ReplacesThroughItsDialog()
    {
        SheetGrid grid(2, 3);
        grid.Fill("1,a1c1/21,1/,1");
        grid.At(0, 1).SetInteger(21);
        grid.At(1, 2).flags |= CellFlag::ReadOnly;
        grid.Replace();
        const QPointer<CDialogSearch> dialog = FindDialog();
        dialog->findChild<QLineEdit*>("SEARCHFOR")->setText("1");
        dialog->findChild<QLineEdit*>("REPLACEWITH")->setText("77");
        KeepPicture(dialog->grab().toImage(), "replace");
        dialog->findChild<QPushButton*>("REPLACENEXT")->click();
        QCOMPARE(grid.Dump(), "1,a1c1/277,1/,1");
        QCOMPARE(grid.At(0, 1).GetValue32(), 277);
        grid.SetCurrentCell(0, 0);
        dialog->findChild<QPushButton*>("REPLACEALL")->click();
        QCOMPARE(grid.Dump(), "77,a77c1/277,77/,1");

        grid.Find();
        QVERIFY(!dialog);
        QCOMPARE(FindDialog()->findChild<QLineEdit*>("SEARCHFOR")->text(), "1");
        QVERIFY(!FindDialog()->findChild<QLineEdit*>("REPLACEWITH")->isVisible());
        QVERIFY(grid.SearchNext());
        QCOMPARE(grid.GetCurrentCell(), (CGridCell{1, 0}));
        QCOMPARE(grid.Dump(), "77,a77c1/277,77/,1");

        CDialogSearch* finder = FindDialog();
        finder->OnFindPrevious();
        QCOMPARE(grid.GetCurrentCell(), (CGridCell{1, 2}));
        CGridSearchData* closed = nullptr;
        connect(finder, &CDialogSearch::emitClosed, [&](CGridSearchData* search) { closed = search; });
        finder->reject();
        QVERIFY(closed == finder);
        finder->OnFindNext();
        QCOMPARE(grid.GetCurrentCell(), (CGridCell{1, 2}));
        grid.Replace();
        QCOMPARE(FindDialog()->GetReplaceText(), QCString("77"));
    }
};

ZN_TEST(GridSearchTest)
#include "GridSearchTest.moc"
