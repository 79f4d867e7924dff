#include "report/output/OutputSupport.h"
#include "report/output/preview/CPrintPreviewDialog.h"
#include "report/output/preview/CPrintPreviewPage.h"
#include "report/output/preview/CPrintPreviewWidget.h"
#include "report/output/preview/CPrinterPreview.h"
#include "report/support/PaintedPage.h"
#include "support/LocaleScope.h"
#include "support/TestMain.h"

#include <QAction>
#include <QComboBox>
#include <QCoreApplication>
#include <QGraphicsView>
#include <QLineEdit>
#include <QLocale>
#include <QPointer>
#include <QScreen>
#include <QTest>
#include <QToolBar>
#include <QToolButton>

namespace {

// The preview of a document with a page for each letter: P portrait, L landscape.
struct Preview
{
    explicit Preview(const QString& pages, bool hasDummyPage = false)
    {
        printer.setOutputFormat(QPrinter::PdfFormat);
        printer.setPageSize(QPageSize(QPageSize::A4));
        printer.setFullPage(true);
        dialog = new CPrintPreviewDialog(printer);
        dialog->SetDummyPage(hasDummyPage);
        QObject::connect(dialog, &CPrintPreviewDialog::paintRequested, [this, pages] {
            QPainter painter;
            for (const QChar page : pages) {
                printer.setPageOrientation(page == 'L' ? QPageLayout::Landscape : QPageLayout::Portrait);
                painter.isActive() ? printer.newPage() : painter.begin(&printer);
            }
        });
        dialog->show();
        QCoreApplication::processEvents();
        widget = dialog->findChild<CPrintPreviewWidget*>();
        view = dialog->findChild<QGraphicsView*>();
    }
    ~Preview() { delete dialog; }

    QAction* Action(const char* name) const { return dialog->findChild<QAction*>(name); }
    void Click(const char* name) const
    {
        QTest::mouseClick(dialog->findChild<QToolBar*>()->widgetForAction(Action(name)), Qt::LeftButton);
    }
    QStringList EnabledNavigation() const
    {
        QStringList names;
        for (const char* name : {"go-first", "go-previous", "go-next", "go-last"}) {
            if (Action(name)->isEnabled())
                names += name;
        }
        return names;
    }
    QRectF Bounds(int page) const
    {
        for (const QGraphicsItem* item : view->items()) {
            if (static_cast<const CPrintPreviewPage*>(item)->GetNumber() == page)
                return item->sceneBoundingRect();
        }
        return {};
    }
    bool ShowsWhole(int page) const
    {
        return view->viewport()->rect().contains(view->mapFromScene(Bounds(page)).boundingRect());
    }

    CPrinterPreview printer{QPrinter::HighResolution};
    QPointer<CPrintPreviewDialog> dialog;
    CPrintPreviewWidget* widget;
    QGraphicsView* view;
};

void Type(QLineEdit* editor, const QString& text)
{
    editor->selectAll();
    QTest::keyClicks(editor, text);
    QTest::keyClick(editor, Qt::Key_Return);
}

} // namespace

class PrintPreviewTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void ThePainterGoesOnAsItWasOnTheNextPage()
    {
        CPrinterPreview printer(QPrinter::HighResolution);
        printer.setOutputFormat(QPrinter::PdfFormat);
        printer.setResolution(254);
        QVERIFY(!printer.GetPreviewPages());
        printer.SetPreviewMode(true);
        for (int rendering = 0; rendering < 2; ++rendering) {
            QPainter painter(&printer);
            painter.setPen(Qt::red);
            painter.setFont(QFont("Arial", 20));
            painter.translate(300, 500);
            painter.setClipRect(0, -200, 400, 400);
            painter.drawText(0, 0, "one");
            printer.setPageOrientation(QPageLayout::Landscape);
            printer.newPage();
            printer.setPageOrientation(QPageLayout::Portrait);
            painter.drawText(0, 0, "two");
            painter.fillRect(0, 100, 1000, 50, Qt::blue);
        }
        const CPreviewPageStore& pages = *printer.GetPreviewPages();
        QCOMPARE(pages.size(), 2u);
        QCOMPARE(pages[0].orientation, QPageLayout::Portrait);
        QCOMPARE(pages[1].orientation, QPageLayout::Landscape);

        const PaintedPage second(pages[1].picture, {297, 210}, 254);
        const PaintedText text = second.Find("two");
        QCOMPARE(text.color, QColor(Qt::red));
        QCOMPARE(qRound(text.rect.left()), 30);
        // The height is that of a 20-point line with its leading.
        QCOMPARE(qRound(text.rect.height()), 8);
        QCOMPARE(second.ColorAt({68, 62}), QColor(Qt::blue));
        QCOMPARE(second.ColorAt({72, 62}), QColor(Qt::white));
    }

    void AnAbortedPreviewHasNoPages()
    {
        CPrinterPreview printer(QPrinter::HighResolution);
        printer.setOutputFormat(QPrinter::PdfFormat);
        printer.SetPreviewMode(true);
        QCOMPARE(printer.printerState(), QPrinter::Idle);
        QPainter painter(&printer);
        QVERIFY(printer.newPage());
        QCOMPARE(printer.printerState(), QPrinter::Active);
        QVERIFY(printer.abort());
        QCOMPARE(printer.printerState(), QPrinter::Aborted);
        // Whoever paints may notice the abort only later.
        painter.drawText(100, 100, "late");
        QVERIFY(!printer.newPage());
        painter.end();
        QCOMPARE(printer.printerState(), QPrinter::Idle);
        QVERIFY(printer.GetPreviewPages()->empty());
    }

    void TurnsPages()
    {
        const Preview preview("PLP");
        QCOMPARE(preview.EnabledNavigation(), (QStringList{"go-next", "go-last"}));
        QVERIFY(preview.ShowsWhole(1));
        preview.Click("go-next");
        QCOMPARE(preview.widget->GetCurrentPage(), 2);
        QVERIFY(preview.ShowsWhole(2));
        QVERIFY(preview.Bounds(2).width() > preview.Bounds(2).height());
        preview.Click("go-last");
        QCOMPARE(preview.EnabledNavigation(), (QStringList{"go-first", "go-previous"}));

        auto* editor = preview.dialog->findChild<QLineEdit*>("page");
        Type(editor, "1");
        QVERIFY(preview.ShowsWhole(1));
        QTest::keyClick(preview.view, Qt::Key_PageDown);
        QCOMPARE(editor->text(), "2");
        QVERIFY(preview.dialog->isVisible());

        QCOMPARE(Preview("P").EnabledNavigation(), QStringList());
        QCOMPARE(Preview("").widget->GetPageCount(), 0);
        QCOMPARE(Preview("PP", true).widget->GetPageCount(), 3);
    }

    void Zooms()
    {
        const LocaleScope dutch(QLocale::Dutch);
        const Preview preview("PP");
        QLineEdit* editor = preview.dialog->findChild<QComboBox*>()->lineEdit();
        Type(editor, "250");
        QCOMPARE(preview.widget->GetZoomFactor(), 2.5);
        QCOMPARE(editor->text(), "250%");
        QVERIFY(!preview.Action("fit-page")->isChecked());
        Type(editor, "62,5%");
        QCOMPARE(preview.widget->GetZoomFactor(), 0.625);
        Type(editor, "5000");
        QCOMPARE(editor->text(), "1000%");
        Type(editor, "0,5");
        QCOMPARE(preview.widget->GetZoomFactor(), 0.01);

        Type(editor, "100%");
        const int a4Width = qRound(210 / 25.4 * preview.widget->logicalDpiX());
        QVERIFY(qAbs(preview.view->transform().m11() * CQPrinter::GetFullRectPixels(preview.printer).width() - a4Width)
                < 2);
        preview.Click("zoom-in");
        QCOMPARE(editor->text(), "110,0%");

        preview.Click("fit-width");
        QVERIFY(qAbs(preview.view->mapFromScene(preview.Bounds(1)).boundingRect().width()
                     - preview.view->viewport()->width())
                < 3);
        preview.Click("fit-page");
        QVERIFY(preview.ShowsWhole(1));
    }

    void FitsTheScreenAndKeepsItsToolsInReach()
    {
        const Preview preview("P");
        const QMargins titleBar(0, 30, 0, 0);
        QVERIFY(preview.dialog->screen()->availableGeometry().contains(preview.dialog->geometry() + titleBar));

        preview.dialog->resize(400, 500);
        auto* const extension = preview.dialog->findChild<QToolButton*>("qt_toolbar_ext_button");
        QTRY_VERIFY(extension->isVisible());
        QCOMPARE(preview.dialog->width(), 400);
        const QImage shown = extension->grab().toImage();
        int ink = 0;
        for (int x = 0; x < shown.width(); ++x)
            ink += qGray(shown.pixel(x, shown.height() / 2)) < 128;
        QVERIFY(ink > 0);
    }

    void LaysPagesSideBySide()
    {
        const Preview preview("PPLPP");
        preview.Click("view-page-sided");
        QVERIFY(preview.Bounds(1).left() > preview.Bounds(2).right());
        QVERIFY(preview.Bounds(2).top() > preview.Bounds(1).bottom());
        preview.Click("go-next");
        QVERIFY(preview.ShowsWhole(2) && preview.ShowsWhole(3));
        preview.Click("go-next");
        preview.Click("go-next");
        QVERIFY(preview.ShowsWhole(4) && preview.ShowsWhole(5));

        preview.Click("view-page-multi");
        QCOMPARE(preview.EnabledNavigation(), QStringList());
        QVERIFY(!preview.Action("fit-page")->isEnabled());
        QCOMPARE(preview.Bounds(5).left(), preview.Bounds(1).left());
        QVERIFY(preview.Bounds(4).left() > preview.Bounds(3).right());
        QVERIFY(preview.ShowsWhole(4) && preview.ShowsWhole(5));

        preview.Click("view-page-one");
        QVERIFY(preview.Action("fit-page")->isChecked());
        QCOMPARE(preview.EnabledNavigation().size(), 4);
        QVERIFY(preview.ShowsWhole(4));
    }
};

ZN_TEST(PrintPreviewTest)
#include "PrintPreviewTest.moc"
