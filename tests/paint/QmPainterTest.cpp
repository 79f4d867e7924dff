#include "paint/measures/CPrintContext.h"
#include "paint/painter/QmPainter.h"
#include "paint/printer/CQPrinter.h"
#include "support/TestMain.h"

#include <QFile>
#include <QTemporaryDir>
#include <QTest>
#include <QWidget>

namespace {

// A white widget that draws one button over its whole area.
class ButtonWidget : public QWidget
{
public:
    static QImage Render(FrameControl type, FrameControlFlags state)
    {
        ButtonWidget widget;
        widget.m_type = type;
        widget.m_state = state;
        widget.resize(40, 24);
        return widget.grab().toImage();
    }

protected:
    void paintEvent(QPaintEvent*) override
    {
        QmPainter painter(this);
        painter.FillRectColor(rect(), qRgb(255, 255, 255));
        painter.DrawButtonControl(rect(), m_type, m_state);
    }

private:
    FrameControl m_type = FrameControl::Button;
    FrameControlFlags m_state;
};

} // namespace

class QmPainterTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void MeasuresAlikeWithAndWithoutADevice()
    {
        const QFont font(QStringLiteral("DejaVu Sans"), 14);
        QmPainter idle;
        idle.SetCurrentFont(font);
        QImage image(10, 10, QImage::Format_RGB32);
        QmPainter active(&image);
        active.SetCurrentFont(font);

        const QString text = QStringLiteral("Klas 3B &amp; 3C");
        QVERIFY(idle.GetTextExtent(text).width() > 50);
        QCOMPARE(idle.GetTextExtent(text), active.GetTextExtent(text));
        const QRect box(5, 6, 60, 200);
        QCOMPARE(idle.CalcTextRect(text, box, DrawTextFlag::Right),
            active.CalcTextRect(text, box, DrawTextFlag::Right));
        QVERIFY(idle.CalcTextRect(text, box, {}).height()
                > idle.CalcTextRect(text, box, DrawTextFlag::SingleLine).height());
    }

    void TextStaysInItsBox()
    {
        QImage image(200, 40, QImage::Format_RGB32);
        image.fill(Qt::white);
        {
            QmPainter painter(&image);
            painter.SetTextColor(qRgb(0, 0, 0));
            painter.TextOutInRect(10, 0, TextOutOption::Clipped, {0, 0, 50, 40}, QString(40, 'W'));
        }
        const auto hasInk = [&](int from, int to) {
            for (int x = from; x < to; ++x) {
                for (int y = 0; y < image.height(); ++y) {
                    if (image.pixel(x, y) != qRgb(255, 255, 255))
                        return true;
                }
            }
            return false;
        };
        QVERIFY(hasInk(10, 60));
        QVERIFY(!hasInk(61, 200));
    }

    void LinesGoOnFromTheLastOne()
    {
        QImage image(50, 50, QImage::Format_RGB32);
        image.fill(Qt::white);
        QmPainter painter(&image);
        painter.MoveTo({5, 5});
        painter.LineTo({30, 5});
        painter.LineTo({30, 40});
        QCOMPARE(image.pixel(20, 5), qRgb(0, 0, 0));
        QCOMPARE(image.pixel(30, 20), qRgb(0, 0, 0));
        painter.DrawLine(QPointF(0, 0), QPointF(3.5, 7.4));
        QCOMPARE(painter.GetCurrentPosition(), QPoint(4, 7));
    }

    void TellsItsClipAndBackground()
    {
        QImage image(50, 50, QImage::Format_RGB32);
        QmPainter painter(&image);
        QRect box;
        QCOMPARE(painter.GetClipBox(box), ClipKind::Empty);
        painter.setClipRect(5, 6, 10, 20);
        QCOMPARE(painter.GetClipBox(box), ClipKind::Region);
        QCOMPARE(box, QRect(QPoint(5, 6), QPoint(14, 25)));
        painter.SetBkColor(0x000c0b0a);
        QCOMPARE(painter.SetBkColor(0), QRgb(0xff0a0b0c));
    }

    void EachKindAndStateOfButtonHasItsLook()
    {
        using Flag = FrameControlFlag;
        const QImage threeState = ButtonWidget::Render(FrameControl::Button, Flag::ThreeState);
        QImage blank = threeState;
        blank.fill(Qt::white);
        QCOMPARE(threeState, blank);

        QVector<QImage> looks{blank, ButtonWidget::Render(FrameControl::ScrollPart, Flag::ComboBox)};
        const FrameControlFlags states[] = {Flag::CheckBox, Flag::Checked, Flag::RadioButton, Flag::PushButton,
            Flag::PushButton | Flag::Pushed};
        for (const FrameControlFlags state : states)
            looks.append(ButtonWidget::Render(FrameControl::Button, state));
        for (const QImage& look : looks)
            QCOMPARE(looks.count(look), 1);
    }

    void RemembersModes()
    {
        QmPainter painter;
        QCOMPARE(painter.SetTextAlignment(6), 0);
        QCOMPARE(painter.SetTextAlignment(2 | 0x100), 6);
        QCOMPARE(painter.SetTextAlignment(24), 2);
        QCOMPARE(painter.GetTextAlignment(), 8);
        QCOMPARE(painter.SetPolyFillMode(2), 1);
        QCOMPARE(painter.SetPolyFillMode(1), 2);
    }

    void TheFirstPageOfADocumentIsThere()
    {
        QTemporaryDir folder;
        QPrinter printer;
        printer.setOutputFormat(QPrinter::PdfFormat);
        printer.setOutputFileName(folder.filePath(QStringLiteral("list.pdf")));

        QmPainter painter;
        QVERIFY(!painter.StartDocument(nullptr));
        QVERIFY(!painter.StartDocument());
        QVERIFY(!painter.IsPrinting());
        QVERIFY(painter.StartDocument(&printer, QStringLiteral("Klassenlijst")));
        painter.StartPage();
        painter.StartPage();
        painter.End();

        QFile file(printer.outputFileName());
        QVERIFY(file.open(QIODevice::ReadOnly));
        QVERIFY(file.readAll().contains("/Count 2"));

        QCOMPARE(printer.docName(), QStringLiteral("Klassenlijst"));
        painter.SetDocName(QStringLiteral("Weekrooster"));
        QVERIFY(painter.StartDocument());
        QCOMPARE(printer.docName(), QStringLiteral("Weekrooster"));
    }

    void PrintsWithinThePaintRect()
    {
        const QTemporaryDir folder;
        QPrinter printer;
        printer.setOutputFormat(QPrinter::PdfFormat);
        printer.setOutputFileName(folder.filePath(QStringLiteral("unused.pdf")));
        QmPainter painter;
        QCOMPARE(GetPrintClipRect(CGridDrawArgs(&painter, {1, 2, 3, 4})), QRect(1, 2, 3, 4));
        QCOMPARE(GetPrintClipRect(CGridDrawArgs(&painter)), QRect());
        QVERIFY(painter.StartDocument(&printer));
        QCOMPARE(GetPrintClipRect(CGridDrawArgs(&painter)), CQPrinter::GetPaintRectPixels(printer));
    }

    void RectanglesHaveTheShapeOfTheOrientation()
    {
        const QRect wide(QPoint(10, 20), QPoint(800, 600));
        const QRect tall(QPoint(20, 10), QPoint(600, 800));
        const QRect square(QPoint(0, 0), QPoint(99, 99));
        QCOMPARE(MatchRectToOrientation(QPageLayout::Portrait, wide), tall);
        QCOMPARE(MatchRectToOrientation(QPageLayout::Portrait, tall), tall);
        QCOMPARE(MatchRectToOrientation(QPageLayout::Landscape, tall), wide);
        QCOMPARE(MatchRectToOrientation(QPageLayout::Landscape, square), square);
    }

    void ColorsHaveTwoByteOrders()
    {
        QCOMPARE(ColorRefToArgb(0x000c0b0a), QRgb(0xff0a0b0c));
        QCOMPARE(ArgbToColorRef(0xff0a0b0c), quint32(0x000c0b0a));
        QCOMPARE(ArgbToColorRef(NoColor), quint32(NoColor));
        QCOMPARE(FormatColorHex(0xff0a0b0c), QCString("#0a0b0c"));
        QCOMPARE(FormatColorHex(NoColor), QCString());
        QCOMPARE(GetSystemColor(SystemColor(25)), qRgb(0, 0, 0));
    }
};

ZN_TEST(QmPainterTest)
#include "QmPainterTest.moc"
