#include "support/TestMain.h"
#include "widgets/dialogs/CDialogErrorReport.h"
#include "widgets/dialogs/CDialogNumber.h"
#include "widgets/dialogs/CDialogString.h"
#include "widgets/dialogs/MessageBox.h"
#include "widgets/handles/CWaitCursorScope.h"

#include <QCoreApplication>
#include <QInputDialog>
#include <QLineEdit>
#include <QMessageBox>
#include <QPushButton>
#include <QTest>
#include <QTextBlock>
#include <QTextBrowser>
#include <QTimer>
#include <QWindow>

#include <thread>

namespace {

// Answers the next modal dialog.
template<class Dialog, class Answer> void WhenAsked(Answer answer)
{
    QTimer::singleShot(0, qApp, [answer] {
        auto* dialog = qobject_cast<Dialog*>(QApplication::activeModalWidget());
        QVERIFY(dialog);
        answer(*dialog);
    });
}

Qt::CursorShape GetCursor()
{
    return QGuiApplication::overrideCursor() ? QGuiApplication::overrideCursor()->shape() : Qt::ArrowCursor;
}

} // namespace

class DialogsTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void FlagsChooseButtons_data()
    {
        QTest::addColumn<int>("flags");
        QTest::addColumn<int>("buttons");
        QTest::addColumn<int>("chosen");
        QTest::newRow("ok, cancel") << 0x21 << int(QMessageBox::Ok | QMessageBox::Cancel) << int(QMessageBox::Ok);
        QTest::newRow("retry, cancel: second")
            << 0x105 << int(QMessageBox::Retry | QMessageBox::Cancel) << int(QMessageBox::Cancel);
        QTest::newRow("yes, no: third") << 0x204 << int(QMessageBox::Yes | QMessageBox::No) << 0;
        QTest::newRow("no such set") << 0xa << int(QMessageBox::Ok) << int(QMessageBox::Ok);
    }
    void FlagsChooseButtons()
    {
        QFETCH(int, flags);
        QMessageBox box;
        PrepareMessageBox(box, QStringLiteral("Opslaan?"), {}, flags, 0);
        QTEST(int(box.standardButtons()), "buttons");
        QTEST(int(box.standardButton(box.defaultButton())), "chosen");
    }

    void TheBoxTellsTheAnswer()
    {
        const CWaitCursorScope wait;
        WhenAsked<QMessageBox>([](QMessageBox& box) {
            QCOMPARE(GetCursor(), Qt::ArrowCursor);
            box.button(QMessageBox::No)->click();
        });
        QCOMPARE(MessageBoxText(QStringLiteral("Opslaan?"), UserHooks::ButtonYesNo), int(UserHooks::No));
        QCOMPARE(GetCursor(), Qt::WaitCursor);
    }

    void LeavingTheBoxCancels()
    {
        for (const int buttons : {UserHooks::ButtonYesNo, UserHooks::ButtonYesNoCancel}) {
            WhenAsked<QMessageBox>([](QMessageBox& box) { box.close(); });
            QCOMPARE(MessageBoxText(QStringLiteral("Opslaan?"), buttons), int(UserHooks::Cancel));
            WhenAsked<QMessageBox>([](QMessageBox& box) { QTest::keyClick(&box, Qt::Key_Escape); });
            QCOMPARE(MessageBoxText(QStringLiteral("Opslaan?"), buttons), int(UserHooks::Cancel));
        }
    }

    void ABoxWithoutParentHoldsTheScreens()
    {
        struct : QWindow
        {
            void mousePressEvent(QMouseEvent*) override { ++presses; }
            int presses = 0;
        } screen;
        screen.show();
        QVERIFY(QTest::qWaitForWindowExposed(&screen));
        QTest::mouseClick(&screen, Qt::LeftButton);
        WhenAsked<QMessageBox>([&](QMessageBox& box) {
            QTest::mouseClick(&screen, Qt::LeftButton);
            box.accept();
        });
        MessageBoxText(QStringLiteral("Opslaan is mislukt."), UserHooks::ButtonOk);
        QCOMPARE(screen.presses, 1);
    }

    void DialogsHaveTheirResults()
    {
        QmDialog dialog;
        for (const auto& [ended, result] :
            {std::pair<int, int>(QmDialog::Accepted, 1), {QmDialog::Cancelled, 2}, {5, 5}}) {
            WhenAsked<QmDialog>([ended = ended](QmDialog& open) { open.EndDialog(ended); });
            QCOMPARE(dialog.DoModal(), result);
        }
    }

    void SuspendedWaitCursorsComeBack()
    {
        const CWaitCursorScope outer;
        {
            CWaitCursorScope inner;
            inner.SuspendAll();
            QVERIFY(!QGuiApplication::overrideCursor());
            inner.ResumeAll();
            QCOMPARE(CWaitCursorScope::GetPushedCount(), 2);
            inner.SuspendAll();
        }
        QCOMPARE(CWaitCursorScope::GetPushedCount(), 1);
        QCOMPARE(GetCursor(), Qt::WaitCursor);
    }

    void WaitCursorsNestOnTheGuiThread()
    {
        {
            const CWaitCursorScope outer;
            const CWaitCursorScope inner;
            QCOMPARE(CWaitCursorScope::GetPushedCount(), 2);
            std::thread([] {
                const CWaitCursorScope elsewhere;
                QCOMPARE(CWaitCursorScope::GetPushedCount(), 2);
            }).join();
        }
        QCOMPARE(CWaitCursorScope::GetPushedCount(), 0);
        QVERIFY(!QGuiApplication::overrideCursor());
    }

    void AsksForATextOrPassword()
    {
        CDialogString dialog(nullptr);
        dialog.mode = CDialogString::Mode::Password;
        dialog.value = QCString("oud");
        dialog.SetupDialog();
        auto* edit = dialog.findChild<QLineEdit*>(QStringLiteral("TEXT"));
        QCOMPARE(edit->echoMode(), QLineEdit::Password);
        edit->setText(QStringLiteral("nieuw"));
        WhenAsked<QmDialog>([](QmDialog& open) { open.findChild<QPushButton*>(QStringLiteral("CANCEL"))->click(); });
        QCOMPARE(dialog.DoModal(), 2);
        QCOMPARE(dialog.value, QCString("oud"));
        WhenAsked<QmDialog>([](QmDialog& open) { open.findChild<QPushButton*>(QStringLiteral("OK"))->click(); });
        QCOMPARE(dialog.DoModal(), 1);
        QCOMPARE(dialog.value, QCString("nieuw"));
    }

    void AsksForANumber()
    {
        CDialogNumber dialog(QStringLiteral("Kolom breedte\t&Breedte\t\tOK\tAnnuleer"), 7.9, nullptr);
        dialog.wholeNumbers = true;
        dialog.SetRange(0, 50);
        WhenAsked<QInputDialog>([](QInputDialog& open) {
            QCOMPARE(open.windowTitle(), QStringLiteral("Kolom breedte"));
            QCOMPARE(open.intValue(), 7);
            open.reject();
        });
        QCOMPARE(dialog.RunModal(), 2);
        QCOMPARE(dialog.value, 7.9);

        dialog.wholeNumbers = false;
        WhenAsked<QInputDialog>([](QInputDialog& open) {
            open.setDoubleValue(80);
            for (QPushButton* button : open.findChildren<QPushButton*>()) {
                if (button->text() == QStringLiteral("OK"))
                    QTest::mouseClick(button, Qt::LeftButton);
            }
        });
        QCOMPARE(dialog.RunModal(), 1);
        QCOMPARE(dialog.value, 50.0);
    }

    void ReportsAnErrorOnce()
    {
        CDialogErrorReport dialog(nullptr);
        QVERIFY(!dialog.isModal());
        dialog.AddMessage(QCString("regel <a href=\"line:12\">12</a> "));
        dialog.AddMessage(QCString("regel <a href=\"line:12\">12</a> "));
        std::thread([&] { dialog.AddMessage(QCString("uit de opmaak")); }).join();
        dialog.AddMessage(QCString("regel 12"));
        QCoreApplication::processEvents();
        const QString text = dialog.findChild<QTextBrowser*>()->toPlainText();
        QCOMPARE(text.count(QStringLiteral("regel 12")), 2);
        QCOMPARE(text.count(QStringLiteral("uit de opmaak")), 1);
    }

    void LinksOfAnErrorHaveTheDialogsColour()
    {
        CDialogErrorReport dialog(nullptr);
        dialog.AddMessage(QCString("<a href=\"line:12\">12</a>"));
        for (const QColor color : {Qt::yellow, Qt::cyan}) {
            QPalette palette;
            palette.setColor(QPalette::Link, color);
            dialog.setPalette(palette);
            const auto* browser = dialog.findChild<QTextBrowser*>();
            QCOMPARE(browser->toPlainText(), QStringLiteral("12"));
            QCOMPARE(browser->document()->begin().begin().fragment().charFormat().foreground().color(), color);
        }
    }
};

ZN_TEST(DialogsTest)
#include "DialogsTest.moc"
