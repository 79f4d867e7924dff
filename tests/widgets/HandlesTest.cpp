#include "base/text/CLanguageLocale.h"
#include "support/TestMain.h"
#include "widgets/desktop/RestoreLocale.h"
#include "widgets/handles/CControlBar.h"
#include "widgets/handles/EditHandles.h"
#include "widgets/handles/ListHandles.h"
#include "widgets/handles/QmWidget.h"
#include "widgets/handles/WidgetTexts.h"
#include "widgets/status/CQStatusBarLine.h"
#include "widgets/status/CStatusBarHolder.h"
#include "widgets/status/Weekdays.h"

#include <QCheckBox>
#include <QDateTime>
#include <QMainWindow>
#include <QPlainTextEdit>
#include <QTest>

#include <clocale>

class HandlesTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void HandlesKnowTheirClass()
    {
        QmView view;
        const QmWidgetBase& handle = view;
        QVERIFY(handle.IsKindOf(&QmWidget::Class));
        QVERIFY(!handle.IsKindOf(&CControlBar::Class));
        QVERIFY(handle.GetWidget() == &view);
        QCOMPARE(QmWidget(&view).parent(), &view);
    }

    void AHandleOutlivesItsWidget()
    {
        auto widget = std::make_unique<QWidget>();
        const QmWidgetBase handle(widget.get());
        widget.reset();
        QVERIFY(!handle.GetWidget());
    }

    void MinimizingDoesNotShow()
    {
        QmWidget widget;
        widget.ShowWindow(QmWidgetBase::Show::Minimize);
        QVERIFY(!widget.IsVisible());
        widget.ShowWindow(QmWidgetBase::Show::Normal);
        QVERIFY(widget.IsVisible());
        QVERIFY(!widget.isMinimized());
        widget.ShowWindow(QmWidgetBase::Show(12));
        QVERIFY(widget.IsVisible());
        widget.ShowWindow(QmWidgetBase::Show::Hide);
        QVERIFY(!widget.IsVisible());
    }

    void PlacingShowsOnlyWithItsFlag()
    {
        QmWidget widget;
        widget.SetWindowPos({10, 20, 300, 200}, 0);
        QCOMPARE(widget.geometry(), QRect(10, 20, 300, 200));
        QVERIFY(!widget.IsVisible());
        widget.SetWindowPos({10, 20, 300, 200}, 0x44);
        QVERIFY(widget.IsVisible());
    }

    void AHandleSetsUpItsView()
    {
        struct View : QmView
        {
            void OnInitialUpdate() override { ++updates; }
            int updates = 0;
        } view;
        QmWidgetBase(&view).SendInitialUpdate();
        QCOMPARE(view.updates, 1);
    }

    void NumbersAreReadAndWrittenInDecimal()
    {
        QLineEdit edit;
        SetWidgetNumber(edit, -12);
        QCOMPARE(GetWidgetNumber(edit), std::optional(-12));
        edit.setText(QStringLiteral("12b"));
        QVERIFY(!GetWidgetNumber(edit));

        QLabel label;
        SetWidgetNumber(label, 1234);
        QCOMPARE(QmLabel(&label).GetText(), QCString("1234"));

        QSpinBox box;
        box.setSuffix(QStringLiteral(" u"));
        QmSpinBox(&box).SetText(QStringLiteral("010"));
        QCOMPARE(GetWidgetNumber(box), 10);
        QCOMPARE(GetWidgetText(box), QStringLiteral("10 u"));
    }

    void OnlyARichTextEditReadsMarkup()
    {
        const QString markup = QStringLiteral("<b>toets</b>");
        QPlainTextEdit plain;
        SetWidgetText(plain, markup);
        QCOMPARE(GetWidgetText(plain), markup);
        QTextEdit rich;
        SetWidgetText(rich, markup);
        QCOMPARE(GetWidgetText(rich), QStringLiteral("toets"));
    }

    void AButtonThatIsGoneIsUnchecked()
    {
        auto box = std::make_unique<QCheckBox>();
        QmButton button(box.get());
        button.SetChecked(true);
        QVERIFY(button.IsChecked());
        box.reset();
        button.SetChecked(true);
        QVERIFY(!button.IsChecked());
    }

    void ListsFindTheirRows()
    {
        QListWidget widget;
        QmListBoxBase list(&widget);
        list.AddText(QStringLiteral("Maria"));
        list.AddText(QStringLiteral("Rose"));
        QCOMPARE(list.InsertText(7, QStringLiteral("Zoe")), 2);
        QCOMPARE(list.FindText(0, QStringLiteral("ROS")), 1);
        QCOMPARE(list.FindText(2, QStringLiteral("ROS")), -1);
        QVERIFY(list.SetData(1, 0xffffffff));
        QCOMPARE(list.GetData(1), 0xffffffffu);
        QVERIFY(!list.SetData(3, 1));
        QVERIFY(list.RemoveRow(0));
        QCOMPARE(list.GetCount(), 2);

        QComboBox box;
        QmComboBoxBase combo(&box);
        combo.AddText(QStringLiteral("Maria"));
        combo.AddText(QStringLiteral("Rose"));
        QCOMPARE(combo.SelectBeginning(-1, QStringLiteral("ro")), 1);
        QCOMPARE(combo.SelectText(-1, QStringLiteral("rose")), -1);
        QCOMPARE(combo.GetCurrentRow(), 1);
    }

    void ColumnsAreAddedToListsAndTables()
    {
        QTreeWidget tree;
        CColumnsListBoxBase columns(&tree);
        columns.InsertColumn(1, QStringLiteral("Klas"), ColumnFormat::Right, 80);
        QCOMPARE(columns.AddText(QStringLiteral("Anna")), 0);
        QVERIFY(columns.SetText(0, 1, QStringLiteral("3B")));
        QCOMPARE(tree.topLevelItem(0)->text(1), QStringLiteral("3B"));
        QCOMPARE(tree.columnWidth(1), 80);

        QTableWidget widget;
        CTableViewBase table(&widget);
        table.InsertColumn(0, QStringLiteral("Naam"), ColumnFormat::Left, 120);
        QCOMPARE(table.InsertText(0, QStringLiteral("Anna")), 0);
        QCOMPARE(table.GetText(0), QCString("Anna"));
        QVERIFY(!table.SetText(0, 1, QStringLiteral("3B")));
        QCOMPARE(table.GetText(4), QCString());
    }

    void SelectionsCountFromTheEnd()
    {
        QLineEdit edit(QStringLiteral("abcdef"));
        QmLineEditBase(&edit).SetSelection(2, -1);
        QCOMPARE(edit.selectedText(), QStringLiteral("cdef"));
    }

    void TypingInAnOpenTreeEditsTheText()
    {
        QComboBox box;
        box.setEditable(true);
        QmComboBoxBase(&box).SetTreeDropDown();
        auto* tree = qobject_cast<QmComboTreeWidget*>(box.view());
        QVERIFY(tree);
        for (const char* name : {"Anna", "Bert"})
            tree->addTopLevelItem(new QTreeWidgetItem({QString::fromLatin1(name)}));
        box.lineEdit()->clear();
        QTest::keyClick(tree, Qt::Key_A);
        QCOMPARE(box.lineEdit()->text(), QStringLiteral("a"));
        tree->setCurrentItem(tree->topLevelItem(0));
        QTest::keyClick(tree, Qt::Key_Down);
        QCOMPARE(tree->currentItem(), tree->topLevelItem(1));
    }

    void StrikesBecomeSpans()
    {
        QTextEdit widget;
        QmRichTextEdit edit(&widget);
        edit.SetHtml(QStringLiteral("<strike>oud</strike> nieuw"), false);
        QVERIFY(!edit.IsModified());
        QVERIFY(edit.GetHtml().contains(QStringLiteral("line-through")));
        QCOMPARE(widget.toPlainText(), QStringLiteral("oud nieuw"));
    }

    void BarsDockWhereTheyMay()
    {
        CControlBar bar(nullptr, QStringLiteral("Lijst"));
        bar.EnableDocking(0x5000);
        QCOMPARE(bar.allowedAreas(), Qt::LeftDockWidgetArea | Qt::RightDockWidgetArea);
        QCOMPARE(bar.GetDockingAreas(), 0x5000);
    }

    void CheckBoxesHaveThreeStates()
    {
        QCheckBox box;
        for (const int state : {1, 2, 0}) {
            SetCheckBoxState(box, state);
            QCOMPARE(GetCheckBoxState(box), state);
        }
    }

    void ErrorsAreRedUntilTheNextMessage()
    {
        QMainWindow window;
        CStatusBarHolder status;
        status.CreateLine(&window);
        status.ShowError(QStringLiteral("a\nb"));
        QCOMPARE(window.statusBar()->currentMessage(), QStringLiteral("a / b"));
        QVERIFY(window.statusBar()->styleSheet().contains(QStringLiteral("red")));
        status.Hold(60000);
        status.ShowMessage(QStringLiteral("c"));
        QCOMPARE(window.statusBar()->currentMessage(), QStringLiteral("a / b"));
        status.Hold(0);
        window.statusBar()->showMessage(QStringLiteral("d"));
        QVERIFY(window.statusBar()->styleSheet().isEmpty());
        status.ShowError(QStringLiteral("a\nb"), true);
        QCOMPARE(window.statusBar()->currentMessage(), QStringLiteral("a"));
    }

    void DatesMoveToWeekdays_data()
    {
        QTest::addColumn<int>("weekday");
        QTest::addColumn<bool>("allowSame");
        QTest::addColumn<int>("next");
        QTest::addColumn<int>("previous");
        // Every move starts on Monday the 15th.
        QTest::newRow("the same") << 2 << true << 15 << 15;
        QTest::newRow("a week") << 2 << false << 22 << 8;
        QTest::newRow("Sunday") << 1 << false << 21 << 14;
        QTest::newRow("Tuesday") << 3 << false << 16 << 9;
    }
    void DatesMoveToWeekdays()
    {
        QFETCH(int, weekday);
        QFETCH(bool, allowSame);
        QDateTime next(QDate(2024, 1, 15), QTime(8, 30));
        QDateTime previous = next;
        MoveToNextWeekday(next, weekday, allowSame);
        MoveToPreviousWeekday(previous, weekday, allowSame);
        QTEST(next.date().day(), "next");
        QTEST(previous.date().day(), "previous");
        QCOMPARE(next.time(), QTime(8, 30));
        FillDayNames(u"30,21");
        QCOMPARE(GetLongDayName(1), QCString("zondag"));
        FillDayNames();
        QCOMPARE(GetShortDayName(8), QCString());
    }

    void TheSavedLocaleComesBack()
    {
        const QString saved = QString::fromLatin1(std::setlocale(LC_ALL, nullptr));
        RestoreLocale(QStringLiteral("LC_TIME=C; LC_COLLATE=POSIX;LC_MESSAGES=none;LC_CTYPE=C.UTF-8"));
        QCOMPARE(std::setlocale(LC_CTYPE, nullptr), "C.UTF-8");
        QCOMPARE(std::setlocale(LC_TIME, nullptr), "C");
        RestoreLocale(QStringLiteral("C"));
        QCOMPARE(std::setlocale(LC_ALL, nullptr), "C");
        RestoreLocale(saved);
        QCOMPARE(QString::fromLatin1(std::setlocale(LC_CTYPE, nullptr)), QStringLiteral("C.UTF-8"));
        QCOMPARE(std::setlocale(LC_NUMERIC, nullptr), "C");
    }
};

ZN_TEST(HandlesTest)
#include "HandlesTest.moc"
