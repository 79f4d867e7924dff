#include "base/text/CStringTokenizer.h"
#include "grid/buttons/CButtonGrid.h"
#include "grid/dropdown/CCellDropDown.h"
#include "grid/dropdown/CGridCombo.h"
#include "grid/editing/CGridEditor.h"
#include "grid/support/SheetGrid.h"
#include "support/TestMain.h"

#include <QClipboard>

namespace {

// Column 0 has a list, 1 an ellipsis, 3 a push button and 4 an image.
class FruitGrid : public TestGrid<CButtonGrid>
{
public:
    explicit FruitGrid(ListFlags flags = CCellProperty().flags) : TestGrid(5, 3), m_flags(flags)
    {
        SetColumnWidth({100, MeasureUnit::Pixels}, 0);
        m_image.fill(Qt::darkGreen);
    }
    ~FruitGrid() override { CloseLists(); }

    bool GetCellValueProp(CCellValProp& value, int row, int column, CellParts) override
    {
        value.CopyValue(At(column, row));
        if (column == 0) {
            value.GetProperty().SetTextList(&fruits);
            value.GetProperty().flags = m_flags;
        } else if (column == 1) {
            value.SetEllipsisAction([this](QCString& text, const CEllipsisContext&, QmWidgetBase*) {
                text += "+";
                return ellipsisResult;
            });
        } else if (column == 3) {
            value.AddPushButton("Go");
        } else if (column == 4) {
            value.AddImageButton(m_image);
        }
        return true;
    }

    CellButtonResult OnCellButton(CGridCell cell) override
    {
        pressed.push_back(cell);
        return CellButtonResult::Done;
    }

    CCellDropDown& DropDown() { return *GetHandler().FindDropDown(); }
    CButtonList& List() { return DropDown().GetCombo()->GetList(); }
    void ClickAt(const QPoint& point) { QTest::mouseClick(this, Qt::LeftButton, {}, point); }
    QPoint InList(int row) { return List().GetCellPosition({0, row}) + QPoint(4, 4); }

    QString ListTexts()
    {
        QStringList texts;
        for (int row = 0; row < List().GetRowCount(); ++row) {
            CCellValue value;
            List().GetCellValue(value, row, 0, CellPart::Value);
            texts.append(value.text);
        }
        return texts.join(',');
    }

    CStringTokenizer fruits{"Mango\tPineapple\tBanana\tPine\tApple"};
    CellButtonResult ellipsisResult = CellButtonResult::Nothing;
    std::vector<CGridCell> pressed;

private:
    ListFlags m_flags;
    QPixmap m_image{8, 8};
};

constexpr QPoint Arrow(90, 10);

} // namespace

class ButtonGridTest : public QObject
{
    Q_OBJECT
private Q_SLOTS:
    void placesButtonsAndLists()
    {
        const QRect cell(100, 40, 80, 20);
        QCOMPARE(PlaceCellButton(cell, ButtonPlace::Right), QRect(160, 40, 20, 20));
        QCOMPARE(PlaceCellButton(cell, ButtonPlace::Outside | ButtonPlace::Right | ButtonPlace::HalfWidth), QRect(180, 40, 10, 20));
        QCOMPARE(PlaceCellButton(cell, ButtonPlace::Outside), QRect(80, 40, 20, 20));
        QCOMPARE(PlaceDropDownList(cell, {80, 30}, {0, 0, 800, 600}), QRect(100, 60, 80, 30));
        QCOMPARE(PlaceDropDownList(cell, {80, 136}, {0, 0, 800, 100}), QRect(100, 0, 80, 40));
    }

    void boundValuesTakeTheirTextsFromTheList()
    {
        const CStringTokenizer texts("no\tyes\tperhaps");
        CCellProperty property;
        CCellValProp value(property);
        value.SetTextListValue(&texts);
        QCOMPARE(property.visibleRows, 4);
        value.SetInteger(2);
        value.SetInteger(3);
        QCOMPARE(value.text, QCString("perhaps"));
        value.SetListValue(-1);
        QVERIFY(value.text.isEmpty());
        value.SetBitCheck(4, 4);
        value.TakeCheckTextFromList();
        QCOMPARE(value.text, QCString("yes"));
    }

    void choosesWithTheMouse()
    {
        FruitGrid grid(ListFlag::Sorted | ListFlag::ListBound);
        grid.Fill("Mango");
        QVERIFY(grid.Open());
        grid.ClickAt(Arrow);
        QVERIFY(grid.DropDown().IsListVisible());
        QCOMPARE(grid.ListTexts(), "Apple,Banana,Mango,Pine,Pineapple,");
        QCOMPARE(grid.List().GetCurrentCell().row, 2);
        KeepPicture(grid.GetFrame()->grab().toImage(), "buttons");
        KeepPicture(grid.DropDown().GetCombo()->grab().toImage(), "list");

        QTest::mouseClick(&grid.List(), Qt::LeftButton, {}, grid.InList(1));
        QCOMPARE(grid.At(0, 0).text, QCString("Banana"));
        QCOMPARE(grid.At(0, 0).GetValue32(), 2);
        QVERIFY(!grid.DropDown().IsListVisible() && !grid.IsEditing());

        grid.ClickAt(Arrow);
        QTest::mouseClick(&grid.List(), Qt::LeftButton, {}, grid.InList(5));
        QVERIFY(grid.At(0, 0).text.isEmpty() && grid.messages.isEmpty());
    }

    void aListThatClosesOtherwiseChangesNothing()
    {
        const std::function<void(FruitGrid&)> ways[] = {
            [](FruitGrid&) { Press(Qt::Key_Escape); },
            [](FruitGrid& grid) { QTest::mousePress(grid.DropDown().GetCombo(), Qt::LeftButton, {}, {-5, -5}); },
            [](FruitGrid& grid) { grid.DropDown().GetCombo()->close(); },
        };
        for (const auto& close : ways) {
            FruitGrid grid;
            grid.Fill("Mango");
            QVERIFY(grid.Open());
            grid.ClickAt(Arrow);
            Press(Qt::Key_Down);
            QCOMPARE(grid.GetEditValue().text, QCString("Pineapple"));
            close(grid);
            QVERIFY(!grid.DropDown().IsListVisible());
            grid.Click({0, 1});
            QCOMPARE(grid.At(0, 0).text, QCString("Mango"));
        }
    }

    void completesWhatIsTyped()
    {
        const struct { ListFlags flags; const char* typed; const char* shown; const char* stored; int value; } cases[] = {
            {ListFlag::ListBound, "ba", "banana", "Banana", 2},
            {ListFlag::ListBound, "pi", "pineapple", "Pineapple", 1},
            {ListFlag::ListBound, "pine\b", "pine", "Pine", 3},
            {ListFlag::ListBound | ListFlag::Sorted, "p", "pine", "Pine", 3},
            {ListFlag::ListBound | ListFlag::OpensOnTyping | ListFlag::FollowsTyping, "ap", "apple", "Apple", 4},
            {ListFlag::ListBound, "kiwi", "kiwi", "", 0},
            {{}, "man\b", "man", "man", 0},
        };
        for (const auto& test : cases) {
            FruitGrid grid(test.flags);
            QVERIFY(grid.Open());
            Type(test.typed);
            QCOMPARE(grid.GetEditor()->text(), test.shown);
            Press(Qt::Key_Return);
            QCOMPARE(grid.At(0, 0).text, QCString(test.stored));
            QCOMPARE(grid.At(0, 0).GetValue32(), test.value);
            QCOMPARE(grid.messages, *test.stored ? QStringList() : QStringList{"Item not in list"});
        }
    }

    void narrowsOnItsOwnThread()
    {
        FruitGrid grid(ListFlag::Sorted | ListFlag::Narrowing | ListFlag::OpensOnTyping | ListFlag::ListBound);
        QVERIFY(grid.Open());
        Type("an");
        QTRY_COMPARE(grid.ListTexts(), "Banana,Mango,");
        QCOMPARE(grid.GetEditor()->text(), "an");
        Press(Qt::Key_Down);
        Press(Qt::Key_Return);
        QCOMPARE(grid.At(0, 0).text, QCString("Mango"));

        // The grid ends while a pass runs and the list is open.
        grid.fruits.SplitQCString(QString("Fig\t").repeated(100000), '\t');
        grid.Click({0, 1});
        Type("fi");
        QVERIFY(grid.DropDown().IsListVisible());
    }

    void pastedTextsAreLookedUpInTheirOwnCell()
    {
        SheetGrid from(1, 2);
        from.Fill("apple/kiwi");
        from.SelectAll();
        from.copy();
        FruitGrid grid;
        QVERIFY(grid.Open());
        grid.Click({0, 1});
        grid.paste();
        QCOMPARE(grid.At(0, 1).GetValue32(), 4);
        QCOMPARE(grid.Dump(), ",,,,/Apple,,,,/,,,,");
        QCOMPARE(grid.GetCurrentCell(), (CGridCell{0, 1}));
    }

    void theEllipsisDecidesWhatFollows()
    {
        const struct { CellButtonResult result; int column; bool isEditing; const char* stored; } cases[] = {
            {CellButtonResult::Nothing, 2, false, "x"}, {CellButtonResult::Cancelled, 1, false, "x"},
            {CellButtonResult::Edited, 1, true, "x"}, {CellButtonResult::EditedAndCommit, 1, false, "x+"},
        };
        for (const auto& test : cases) {
            FruitGrid grid;
            grid.Fill(",x");
            grid.ellipsisResult = test.result;
            QVERIFY(grid.Open());
            grid.Click({1, 0});
            KeepPicture(grid.GetFrame()->grab().toImage(), "ellipsis");
            grid.ClickAt({160, 10});
            QCOMPARE(grid.GetCurrentCell().column, test.column);
            QCOMPARE(grid.IsEditorVisible() && grid.GetEditor()->text() == "x+", test.isEditing);
            QCOMPARE(grid.At(1, 0).text, QCString(test.stored));
        }
    }

    void buttonsInCellsTellTheGrid()
    {
        FruitGrid grid;
        QVERIFY(grid.Open());
        grid.Click({4, 2});
        grid.ClickAt({240, 30});
        grid.ClickAt({240, 30});
        QCOMPARE(grid.pressed, (std::vector<CGridCell>{{4, 2}, {3, 1}}));
    }
};

ZN_TEST(ButtonGridTest)
#include "ButtonGridTest.moc"
