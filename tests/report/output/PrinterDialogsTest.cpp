#include "report/output/OutputSupport.h"
#include "report/output/desktop/PrintLook.h"
#include "report/output/desktop/PrinterDialogs.h"
#include "support/TestMain.h"

#include <QAbstractItemView>
#include <QCheckBox>
#include <QComboBox>
#include <QPrintDialog>
#include <QPrinter>
#include <QPushButton>
#include <QScrollBar>
#include <QTest>
#include <QVBoxLayout>

class PrinterDialogsTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void OnlyTheQueuesDefaultSizeGivesWayToTheReports()
    {
        const QPageSize a3(QPageSize::A3), a4(QPageSize::A4), a5(QPageSize::A5), a6(QPageSize::A6);
        const QList<QPageSize> supported{a4, a5, a6};
        QCOMPARE(GetSizeAfterDialog(a5, a4, a4, supported), a5);
        QCOMPARE(GetSizeAfterDialog(a5, a6, a4, supported), a6);
        QCOMPARE(GetSizeAfterDialog(a3, a4, a4, supported), a4);
        QCOMPARE(GetSizeAfterDialog(a3, a3, a4, supported), a4);
        QCOMPARE(GetSizeAfterDialog(a3, a6, a4, supported), a6);
    }

    // The names of these parts are Qt's own and may change.
    void ThePrintDialogDoesNotOfferToPrintBackwards()
    {
        QPrinter printer;
        const InDialog<QPrintDialog> user([](QPrintDialog& dialog) {
            for (auto* button : dialog.findChildren<QPushButton*>()) {
                if (button->text().contains("Options"))
                    button->click();
            }
            QStringList offered;
            for (const auto* box : dialog.findChildren<QCheckBox*>()) {
                if (box->isVisible())
                    offered += box->text();
            }
            QCOMPARE(offered, QStringList("Collate"));
        });
        QVERIFY(!AskForPrinter(printer));
        QVERIFY(user.WasShown());
    }

    void AnOpenListShowsAllItsRows()
    {
        QDialog dialog;
        QVBoxLayout layout(&dialog);
        QComboBox choice;
        layout.addWidget(&choice);
        choice.addItems({"one", "two", "three"});
        ApplyPrintLook(dialog);
        dialog.show();
        QVERIFY(QTest::qWaitForWindowActive(&dialog));
        choice.setFocus();
        QTest::keyClick(&choice, Qt::Key_Down, Qt::AltModifier);
        QTRY_VERIFY(choice.view()->isVisible());
        QCOMPARE(choice.view()->verticalScrollBar()->maximum(), 0);
    }
};

ZN_TEST(PrinterDialogsTest)
#include "PrinterDialogsTest.moc"
