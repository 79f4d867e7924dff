#include "base/text/CStringTokenizer.h"
#include "grid/buttons/CButtonGrid.h"
#include "grid/dropdown/CCellDropDown.h"
#include "grid/dropdown/CGridCombo.h"
#include "grid/editing/CGridEditor.h"
#include "grid/support/SheetGrid.h"
#include "support/TestMain.h"

#include <QClipboard>
#include <QPaintEvent>

namespace {

// Column 0 has a list, 1 an ellipsis, 3 a push button and 4 an image. The last cell of 2 has a push button beside it.
class FruitGrid : public TestGrid<CButtonGrid>
{
public:
    explicit FruitGrid(ListFlags flags = CCellProperty().flags) : TestGrid(5, 3), m_flags(flags)
    {
        SetColumnWidth({100, MeasureUnit::Pixels}, 0);
        m_image.fill(Qt::darkGreen);
    }
    ~FruitGrid() override
    {
        if (m_flags & ListFlag::Narrowing)
            CloseLists();
    }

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
        } else if (column == 2 && row == 2) {
            value.GetProperty().flags |= ListFlag::PushButton;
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

    void paintEvent(QPaintEvent* event) override
    {
        painted += event->region();
        TestGrid::paintEvent(event);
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
    QRegion painted;

private:
    ListFlags m_flags;
    QPixmap m_image{8, 8};
};

struct OwnList : CButtonList
{
    using CButtonList::CButtonList;
};

struct OwnCombo : CGridCombo
{
    using CGridCombo::CGridCombo;
    CButtonList* NewList(CGridBasicFrame& frame) override { return new OwnList(frame); }
};

struct OwnDropDown : CCellDropDown
{
    using CCellDropDown::CCellDropDown;
    CGridCombo* CreateCombo(CGridBasic& grid) override { return new OwnCombo(&grid); }
};

constexpr QPoint Arrow(90, 10);

} // namespace

class ButtonGridTest : public QObject
{
    Q_OBJECT
private Q_SLOTS:
    void PlacesButtonsAndLists()
    {
        const QRect cell(100, 40, 80, 20);
        QCOMPARE(PlaceCellButton(cell, ButtonPlace::Right), QRect(160, 40, 20, 20));
        QCOMPARE(PlaceCellButton(cell, ButtonPlace::Outside | ButtonPlace::Right | ButtonPlace::HalfWidth),
            QRect(180, 40, 10, 20));
        QCOMPARE(PlaceCellButton(cell, ButtonPlace::Outside), QRect(80, 40, 20, 20));
        QCOMPARE(PlaceDropDownList(cell, {80, 30}, {0, 0, 800, 600}), QRect(100, 60, 80, 30));
        QCOMPARE(PlaceDropDownList(cell, {80, 136}, {0, 0, 800, 100}), QRect(100, 0, 80, 40));
    }

    void BoundValuesTakeTheirTextsFromTheList()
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

    void ChoosesWithTheMouse()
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

    void AGridBringsItsOwnList()
    {
        FruitGrid grid;
        grid.GetHandler().SetDropDown(std::make_unique<OwnDropDown>(grid.GetHandler()));
        QVERIFY(grid.Open());
        grid.ClickAt(Arrow);
        QVERIFY(dynamic_cast<OwnList*>(&grid.List()));
        CCellValue value;
        for (const int row : {5, 4}) {
            grid.List().GetCellValue(value, row, 0, CellPart::OnlyNamed | CellPart::Value);
            QCOMPARE(value.flags.testFlag(CellFlag::EmptyRow), row == 5);
        }
        QTest::mouseClick(&grid.List(), Qt::LeftButton, {}, grid.InList(2));
        QCOMPARE(grid.At(0, 0).text, QCString("Banana"));
    }

    void FindsAndSelectsRowsOfTheList()
    {
        FruitGrid grid(ListFlag::Sorted | ListFlag::ListBound);
        QVERIFY(grid.Open());
        CCellDropDown& dropDown = grid.DropDown();
        QVERIFY(!dropDown.SelectListRow(0));
        grid.ClickAt(Arrow);
        for (const auto& [text, row] : {std::pair("Apple", 0), {"Pine", 3}, {"Pineapple", 4}, {"Zz", GridIndex::NotSet},
                 {"pine", GridIndex::NotSet}})
            QCOMPARE(dropDown.FindListRow(text), row);
        CCellValue value;
        value.AssignText("ma");
        QCOMPARE(dropDown.GetCombo()->FindRow(value, 0, false), 2);
        // The numbers of the items are not in the order of their texts.
        value.SetInteger(1);
        QCOMPARE(dropDown.GetCombo()->FindRow(value, 0, true), 4);

        QVERIFY(dropDown.SelectListRow(99));
        QCOMPARE(dropDown.GetListCurrentRow(), 5);
        QVERIFY(dropDown.MoveListSelection(-4));
        QCOMPARE(dropDown.GetFilteredItem(1), 2);
        grid.endEdit();
        QCOMPARE(grid.At(0, 0).text, QCString("Banana"));
    }

    void ARefreshedListFollowsWhatWasTyped()
    {
        FruitGrid grid(ListFlag::OpensOnTyping | ListFlag::FollowsTyping);
        QVERIFY(grid.Open());
        Type("ba");
        QCOMPARE(grid.DropDown().GetListCurrentRow(), 2);
        grid.fruits = CStringTokenizer("Basil\tFig\tKiwi\tLime\tPear");
        grid.RefreshLists();
        QCOMPARE(grid.DropDown().GetListCurrentRow(), 0);
    }

    void AListScrollsSidewaysOnlyWhenItMay()
    {
        for (const bool may : {false, true}) {
            FruitGrid grid(ListFlags().setFlag(ListFlag::ScrollsColumns, may));
            QVERIFY(grid.Open());
            CCellProperty& property = grid.GetHandler().GetProperty();
            property.SetRows(5, 4);
            property.SetAllColumnsWidth({100, MeasureUnit::Pixels});
            property.listWidth = CDimensionalValue(150, MeasureUnit::Pixels);
            grid.ClickAt(Arrow);
            QCOMPARE(grid.List().GetScrollMaximum(Qt::Horizontal) > 0, may);
        }
    }

    void AListThatClosesOtherwiseChangesNothing()
    {
        const std::function<void(FruitGrid&)> ways[] = {
            [](FruitGrid&) { Press(Qt::Key_Escape); },
            [](FruitGrid& grid) {
                QTest::mousePress(grid.DropDown().GetCombo(), Qt::LeftButton, {}, {-5, -5});
            },
            [](FruitGrid& grid) { grid.DropDown().GetCombo()->close(); },
            [](FruitGrid& grid) {
                grid.DropDown().closeOnSecondClick = true;
                grid.DropDown().Activate();
            },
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

    void CompletesWhatIsTyped()
    {
        const struct
        {
            ListFlags flags;
            const char* typed;
            const char* shown;
            const char* stored;
            int value;
        } cases[] = {
            {ListFlag::ListBound, "ba", "banana", "Banana", 2},
            {ListFlag::ListBound, "pi", "pineapple", "Pineapple", 1},
            {ListFlag::ListBound, "Pine", "Pine", "Pine", 3},
            {ListFlag::ListBound, "pinea", "pineapple", "Pineapple", 1},
            {ListFlag::ListBound | ListFlag::ShortestMatch, "p", "pine", "Pine", 3},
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

    void NarrowsOnItsOwnThread()
    {
        FruitGrid grid(ListFlag::Sorted | ListFlag::Narrowing | ListFlag::OpensOnTyping | ListFlag::ListBound);
        QVERIFY(grid.Open());
        Type("an");
        QTRY_COMPARE(grid.ListTexts(), "Banana,Mango,");
        QCOMPARE(grid.GetEditor()->text(), "an");
        CCellValue other;
        other.AssignText("ORANGE");
        QVERIFY(grid.DropDown().MatchesFilter(other) && !grid.DropDown().MatchesFilter(CCellValue()));
        Press(Qt::Key_Down);
        Press(Qt::Key_Return);
        QCOMPARE(grid.At(0, 0).text, QCString("Mango"));

        // The grid is destroyed while its list is open and the filter thread is still narrowing it.
        grid.fruits.SplitQCString(QString("Fig\t").repeated(100000), '\t');
        grid.Click({0, 1});
        Type("fi");
        QVERIFY(grid.DropDown().IsListVisible());
    }

    void AFreeTextKeepsTheValueOfItsCell()
    {
        const std::function<void(FruitGrid&)> ways[] = {
            [](FruitGrid& grid) {
                Type("nan");
                QTRY_COMPARE(grid.GetEditValue().text, QCString("Banana"));
            },
            [](FruitGrid& grid) {
                grid.ClickAt(Arrow);
                Press(Qt::Key_Down);
                Type("nan");
            },
        };
        for (const auto& typeOverAnItem : ways) {
            FruitGrid grid(ListFlag::Sorted | ListFlag::Narrowing);
            grid.At(0, 0).SetUInteger(77);
            QVERIFY(grid.Open());
            typeOverAnItem(grid);
            grid.endEdit();
            QCOMPARE(grid.At(0, 0).text, QCString("nan"));
            QCOMPARE(grid.At(0, 0).GetKind(), CellKind::UInteger);
            QCOMPARE(grid.At(0, 0).GetValue32(), 77);
        }
    }

    void AGridMayEndWhileItsListIsOpen()
    {
        for (const bool endsWithFrame : {false, true}) {
            for (const char* typed : {"", "ba"}) {
                auto* grid = new FruitGrid;
                QVERIFY(grid->Open());
                grid->ClickAt(Arrow);
                Type(typed);
                const QPointer<QWidget> popUp = grid->DropDown().GetCombo();
                QVERIFY(popUp->isVisible());
                delete (endsWithFrame ? static_cast<QWidget*>(grid->GetFrame()) : grid);
                QVERIFY(!popUp && !QApplication::activePopupWidget());
            }
        }
    }

    void PastedTextsAreLookedUpInTheirOwnCell()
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

    void TheEllipsisDecidesWhatFollows()
    {
        const struct
        {
            CellButtonResult result;
            int column;
            bool isEditing;
            const char* stored;
        } cases[] = {
            {CellButtonResult::Nothing, 2, false, "x"},
            {CellButtonResult::Cancelled, 1, false, "x"},
            {CellButtonResult::Edited, 1, true, "x"},
            {CellButtonResult::EditedAndCommit, 1, false, "x+"},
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

    void ButtonsInCellsTellTheGrid()
    {
        FruitGrid grid;
        QVERIFY(grid.Open());
        grid.Click({4, 2});
        grid.ClickAt({240, 30});
        grid.ClickAt({240, 30});
        QCOMPARE(grid.pressed, (std::vector<CGridCell>{{4, 2}, {3, 1}}));
        Type("x");
        Press(Qt::Key_Return);
        QCOMPARE(grid.At(3, 1).text, QCString("x"));
    }

    void APushButtonLiesBesideTheCurrentCell()
    {
        FruitGrid grid;
        QVERIFY(grid.Open());
        grid.Click({2, 2});
        grid.ClickAt({210, 50});
        QCOMPARE(grid.pressed, (std::vector<CGridCell>{{2, 2}}));

        CCellHandler& handler = grid.GetHandler();
        QVERIFY(handler.AnyIsListButton() && handler.AnyButtonHasStyle(ButtonPlace::Outside | ButtonPlace::Right));
        CCellButton& button = handler.GetButton(CellButtonKind::Push);
        grid.PlaceButtonAtPoint({10, 30}, button);
        QCOMPARE(button.GetRect(), QRect(100, 20, 20, 20));
        handler.DeactivateAll();
        grid.ClickAt({210, 50});
        QCOMPARE(grid.GetCurrentCell(), (CGridCell{3, 2}));
    }

    void TheHandlerDecidesWhetherAnActionRepaints()
    {
        for (const bool repaints : {true, false}) {
            FruitGrid grid;
            grid.GetHandler().flags.setFlag(HandlerFlag::RepaintsAfterAction, repaints);
            QVERIFY(grid.Open());
            grid.Click({1, 0});
            QCoreApplication::processEvents();
            grid.painted = {};
            grid.GetHandler().GetButton(CellButtonKind::Ellipsis).Activate();
            QCoreApplication::processEvents();
            QCOMPARE(grid.painted.contains(grid.CenterOf({4, 2})), repaints);
        }
    }

    void SetsUpValuesForItsCells()
    {
        FruitGrid grid;
        grid.SetFontElement(CFontElementPtr(new CFontElement(*GetDefaultFontElement())));
        QVERIFY(grid.Open());
        CCellProperty property;
        CCellValProp value(property);
        property.SetTextList(&grid.fruits);
        property.SetRows(1000, 1);
        const int rows = grid.ListRowsThatFit(property);
        QCOMPARE(rows, 180 / GetDefaultFontElement()->GetLineHeight(CMetricsContext()));
        QCOMPARE(property.visibleRows, rows);
        grid.ClearValue(value, {});
        QVERIFY(!property.HasList() && value.fontElement == grid.GetFontElement());
    }

    void AButtonHasItsOwnFont()
    {
        const auto draw = [](const std::optional<QFont>& font) {
            QImage picture(60, 30, QImage::Format_RGB32);
            picture.fill(Qt::white);
            QmPainter painter(&picture);
            DrawCellButton(painter, CellButtonKind::Push, picture.rect(), {"Go", {}, {}, font}, false);
            painter.end();
            return picture;
        };
        QVERIFY(draw(QFont(QString(), 20, QFont::Bold)) != draw({}));
    }
};

ZN_TEST(ButtonGridTest)
#include "ButtonGridTest.moc"
