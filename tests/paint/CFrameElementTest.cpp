#include "paint/measures/CPrintContext.h"
#include "paint/painter/QmPainter.h"
#include "paint/styles/CFrameElement.h"
#include "support/TestMain.h"

#include <QTemporaryDir>
#include <QTest>

namespace {

constexpr QRgb Red = 0xffff0000;
constexpr QRgb Blue = 0xff0000ff;
constexpr QRgb White = 0xffffffff;

QImage Draw(const CFrameElement& frame, const QRect& rect)
{
    QImage image(200, 100, QImage::Format_RGB32);
    image.fill(White);
    QmPainter painter(&image);
    painter.SelectBrush(QColor(Qt::green));
    frame.Draw(&painter, rect);
    return image;
}

} // namespace

class CFrameElementTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void DrawsTheOutlineAlone()
    {
        CFrameElement frame;
        frame.SetUniformLine(Qt::SolidLine, 1, Red, MeasureUnit::Pixels);
        const QImage image = Draw(frame, {10, 10, 100, 50});
        for (const QPoint& point : {QPoint(10, 10), QPoint(110, 60), QPoint(50, 10), QPoint(10, 40)})
            QCOMPARE(image.pixel(point), Red);
        QCOMPARE(image.pixel(50, 40), White);
        QCOMPARE(image.pixel(111, 30), White);
    }

    void DrawsSidesOfAnEmptyRectangle()
    {
        CFrameElement frame;
        frame.SetUniformLine(Qt::SolidLine, 1, Red, MeasureUnit::Pixels);
        QCOMPARE(Draw(frame, {10, 10, 0, 50}).pixel(10, 30), White);
        frame.ClearLine(CFrameElement::Top);
        QVERIFY(!(frame.flags & CFrameElement::Uniform));
        QCOMPARE(Draw(frame, {10, 10, 0, 50}).pixel(10, 30), Red);
    }

    void FillsWithoutOutlineBehindSingleSides()
    {
        CFrameElement frame;
        frame.SetLineSimple(CFrameElement::Left, Qt::SolidLine, 1, Red, MeasureUnit::Pixels);
        frame.SetBrush(CBrushElement::CreateSolid(0xff0000ff));
        const QImage image = Draw(frame, {10, 10, 100, 50});
        QCOMPARE(image.pixel(10, 30), Red);
        QCOMPARE(image.pixel(109, 59), QRgb(0xff0000ff));
        QCOMPARE(image.pixel(110, 60), White);
    }

    void ShadowLiesRightAndBelow()
    {
        CFrameElement frame;
        frame.SetShadowOffset({3, 3});
        frame.shadowColor = Red;
        const QImage image = Draw(frame, {10, 10, 100, 50});
        QCOMPARE(image.pixel(111, 14), Red);
        QCOMPARE(image.pixel(14, 61), Red);
        QCOMPARE(image.pixel(111, 12), White);
        QCOMPARE(image.pixel(12, 61), White);
        QCOMPARE(image.pixel(50, 30), White);
    }

    void DashesHaveTheirGaps()
    {
        CFrameLine line;
        line.style = Qt::DashLine | PenWord::Geometric;
        line.width = {1, MeasureUnit::Pixels};
        line.gap = 10;
        line.dash = 20;
        line.brush = CBrushElement::CreateSolid(Red);
        CFrameElement frame;
        frame.SetLine(CFrameElement::Top, line);
        const QImage image = Draw(frame, {10, 10, 100, 50});
        for (const int x : {15, 45, 75})
            QVERIFY(image.pixel(x, 10) == Red || image.pixel(x, 9) == Red);
        for (const int x : {35, 65, 95}) {
            QCOMPARE(image.pixel(x, 10), White);
            QCOMPARE(image.pixel(x, 9), White);
        }
    }

    void ASegmentIsDrawnWithItsSecondLine()
    {
        CFrameElement frame;
        frame.SetUniformLine(Qt::SolidLine, 1, Red, MeasureUnit::Pixels);
        frame.lines[CFrameElement::Left].secondLine = 3;
        QImage image(50, 50, QImage::Format_RGB32);
        image.fill(White);
        QmPainter painter(&image);
        frame.DrawLine(CPrintContext(&painter), QLineF(5, 20, 45, 20), {0, -1});
        QCOMPARE(image.pixel(25, 20), Red);
        QCOMPARE(image.pixel(25, 17), Red);
        QCOMPARE(image.pixel(25, 23), White);
        QCOMPARE(painter.GetPen(), QPen());
    }

    void APatternFinerThanAPixelIsAPlainLine_data()
    {
        QTest::addColumn<unsigned>("style");
        QTest::newRow("dots") << unsigned(Qt::DotLine);
        QTest::newRow("dashes") << unsigned(Qt::DashLine);
    }
    void APatternFinerThanAPixelIsAPlainLine()
    {
        QFETCH(unsigned, style);
        CFrameElement plain;
        plain.SetLine(CFrameElement::Top, Qt::SolidLine, Red, 80, MeasureUnit::HundredthMillimetres);
        CFrameElement fine = plain;
        fine.lines[CFrameElement::Top].style = style;
        fine.lines[CFrameElement::Top].gap = 1;
        QCOMPARE(Draw(fine, {10, 10, 100, 50}), Draw(plain, {10, 10, 100, 50}));
    }

    void ATextureIsReadOnceForEachName()
    {
        const QTemporaryDir folder;
        const auto save = [&](const char* name, QRgb color) {
            QImage tile(4, 4, QImage::Format_RGB32);
            tile.fill(color);
            return tile.save(folder.filePath(name));
        };
        const auto colorOf = [](CBrushElement copy) { return copy.MakeQBrush().textureImage().pixel(0, 0); };
        QVERIFY(save("a.png", Red) && save("b.png", Blue));
        CBrushElement brush;
        brush.SetImageName(folder.filePath("a.png"));
        QCOMPARE(colorOf(brush), Red);
        QVERIFY(save("a.png", White));
        QCOMPARE(colorOf(brush), Red);
        brush.SetImageName(folder.filePath("b.png"));
        QCOMPARE(colorOf(brush), Blue);
    }

    void AGradientChangesInTheMiddleHalf_data()
    {
        QTest::addColumn<int>("mode");
        QTest::addColumn<QPoint>("first");
        QTest::addColumn<QPoint>("last");
        QTest::newRow("downwards") << int(CPolygonData::Mode::TopToBottom) << QPoint(105, 28) << QPoint(15, 72);
        QTest::newRow("to the right") << int(CPolygonData::Mode::LeftToRight) << QPoint(33, 85) << QPoint(87, 15);
    }
    void AGradientChangesInTheMiddleHalf()
    {
        QFETCH(int, mode);
        QFETCH(QPoint, first);
        QFETCH(QPoint, last);
        CFrameElement frame;
        frame.gradient = CPolygonData({}, Red, Blue, CPolygonData::Mode(mode));
        frame.flags |= CFrameElement::GradientFollowsRect;
        const QImage image = Draw(frame, {10, 10, 100, 80});
        QCOMPARE(image.pixel(first), Red);
        QCOMPARE(image.pixel(last), Blue);
        const QRgb middle = image.pixel(60, 50);
        QVERIFY(qAbs(qRed(middle) - 128) < 8 && qAbs(qBlue(middle) - 128) < 8);
        QCOMPARE(image.pixel(110, 90), White);
    }

    void MergingKeepsTheWiderLine()
    {
        CFrameElement general;
        general.SetUniformLine(Qt::SolidLine, 1, Red, MeasureUnit::Pixels);
        CFrameElement specific;
        specific.SetLineSimple(CFrameElement::Left, Qt::SolidLine, 2, 0xff00ff00, MeasureUnit::Pixels);
        specific.SetBrush(CBrushElement::CreateSolid(Red));

        CFrameElement merged = general;
        merged.MergeLines(specific);
        QCOMPARE(merged.lines[CFrameElement::Left].width.value, 2);
        QCOMPARE(merged.lines[CFrameElement::Top].width.value, 1);
        QVERIFY(!(merged.flags & CFrameElement::Uniform));
        QVERIFY(merged.GetBrush());

        specific.MergeLines(general);
        QVERIFY(specific.lines[CFrameElement::Left] == merged.lines[CFrameElement::Left]);
        QVERIFY(specific.lines[CFrameElement::Top] == general.lines[CFrameElement::Top]);
    }

    void InsetsTellHowFarLinesReach()
    {
        QImage image(10, 10, QImage::Format_RGB32);
        image.setDotsPerMeterX(3780);
        image.setDotsPerMeterY(1890);
        QmPainter painter(&image);
        CFrameElement frame;
        frame.SetLineSimple(CFrameElement::Right, Qt::SolidLine, 5, Red, MeasureUnit::Pixels);
        frame.SetLine(CFrameElement::Left, Qt::SolidLine | PenWord::Geometric, Red, 100, MeasureUnit::HundredthInches);
        frame.SetLine(CFrameElement::Bottom, Qt::SolidLine | PenWord::Geometric, Red, 100,
            MeasureUnit::HundredthInches);
        QCOMPARE(frame.GetLineInsetsForPainter(&painter), QMargins(96, 0, 1, 48));
    }
};

ZN_TEST(CFrameElementTest)
#include "CFrameElementTest.moc"
