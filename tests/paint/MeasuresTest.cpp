#include "paint/measures/CDimensionalValue.h"
#include "paint/measures/CMetricsContext.h"
#include "paint/measures/CPrintContext.h"
#include "paint/measures/ConvertUnits.h"
#include "paint/painter/QmPainter.h"
#include "support/TestMain.h"

#include <QTest>

namespace {

// A device of 96 by 48 dots an inch.
QImage MakeDevice()
{
    QImage image(10, 10, QImage::Format_RGB32);
    image.setDotsPerMeterX(3780);
    image.setDotsPerMeterY(1890);
    return image;
}

class Constant : public CDimensionalExpression
{
public:
    explicit Constant(std::optional<int> result) : m_result(result) {}
    std::optional<int> Evaluate() const override { return m_result; }

private:
    std::optional<int> m_result;
};

} // namespace

class MeasuresTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void ConvertsWholeNumbers_data()
    {
        QTest::addColumn<int>("value");
        QTest::addColumn<int>("from");
        QTest::addColumn<int>("to");
        QTest::addColumn<bool>("hasDevice");
        QTest::addColumn<int>("expected");

        QTest::newRow("tenths of a millimetre") << 10 << 2 << 6 << false << 57;
        QTest::newRow("the half is added before the cut") << -10 << 2 << 6 << false << -56;
        QTest::newRow("into tenths") << 57 << 6 << 2 << false << 10;
        QTest::newRow("an inch in hundredths") << 1440 << 6 << 4 << false << 100;
        QTest::newRow("pixels") << 96 << 1 << 6 << true << 1440;
        QTest::newRow("into pixels") << 57 << 6 << 1 << true << 4;
        QTest::newRow("eighths to characters") << -17 << 9 << 11 << false << -2;
        QTest::newRow("pixels without a context") << 96 << 1 << 6 << false << 96;
        QTest::newRow("characters without a context") << 96 << 6 << 11 << false << 0;
        QTest::newRow("not given stays") << 5 << -1 << 6 << true << 5;
        QTest::newRow("percentages stay") << 50 << 12 << 1 << true << 50;
        QTest::newRow("into no unit") << 5 << 6 << 7 << true << 0;
    }
    void ConvertsWholeNumbers()
    {
        QFETCH(int, value);
        QFETCH(int, from);
        QFETCH(int, to);
        QFETCH(bool, hasDevice);
        QImage device = MakeDevice();
        const CMetricsContext context(&device);
        QTEST(ConvertUnits(value, MeasureUnit(from), MeasureUnit(to), hasDevice ? &context : nullptr, Qt::Horizontal),
            "expected");
    }

    void CharactersFollowTheFont()
    {
        QImage device = MakeDevice();
        const CMetricsContext context(&device, QFont(QStringLiteral("DejaVu Sans"), 20));
        const QFontMetrics metrics = context.MakeFontMetrics();
        QCOMPARE(ConvertUnits(3, MeasureUnit::Characters, MeasureUnit::Pixels, &context, Qt::Horizontal),
            3 * metrics.averageCharWidth());
        QCOMPARE(ConvertUnits(3, MeasureUnit::Characters, MeasureUnit::Pixels, &context, Qt::Vertical),
            3 * GetLineSpacing(metrics));
        QCOMPARE(ConvertUnitsF(4, MeasureUnit::CharacterEighths, MeasureUnit::Pixels, &context, Qt::Horizontal),
            metrics.averageCharWidth() / 2.0);
    }

    void EachDirectionHasItsResolution()
    {
        QImage device = MakeDevice();
        QmPainter painter(&device);
        QCOMPARE(PixelsToHimetricRect(&painter, {96, 96, 96, 48}), QRect(2540, 5080, 2540, 2540));
        QCOMPARE(HimetricToPixelsRect(&painter, {2540, 5080, 2540, 2540}), QRect(96, 96, 96, 48));
        QCOMPARE(MulDiv(-5, 1, 2), -3);
        QCOMPARE(MulDiv(5, 1, 0), -1);
    }

    void AContextTakesAnotherDeviceWithItsOwnFont()
    {
        QImage device = MakeDevice();
        const QmPainter painter(&device);
        const QFont font(QStringLiteral("DejaVu Sans"), 20);
        CMetricsContext client;
        client.InitFromClientDC(&painter, font);
        QCOMPARE(client.GetDpi(Qt::Vertical), 48);
        QCOMPARE(client.GetFont(), font);

        CMetricsContext copy;
        copy.InitFromContext(&client);
        QCOMPARE(copy.GetDpi(Qt::Vertical), 48);
        QCOMPARE(copy.GetFont(), QFont());
        copy.InitFromContext(nullptr, font);
        QVERIFY(!copy.GetMeasuringDevice());
    }

    void ExpressionsYieldTheNumber()
    {
        CDimensionalValue value(7, MeasureUnit::Pixels);
        value.SetExpression(new Constant(42));
        QCOMPARE(value.GetValue(), 42);
        value.SetExpression(new Constant({}));
        QCOMPARE(value.GetValue(), 7);
        QCOMPARE(CDimensionalValue().ToDevice(nullptr, MeasureUnit::Pixels, Qt::Horizontal), 0);
    }

    void RectanglesMeasureFromFarSides_data()
    {
        QTest::addColumn<QVector<int>>("values");
        QTest::addColumn<QVector<int>>("flags");
        QTest::addColumn<QRect>("expected");

        constexpr int Far = CDimensionalRect::DimFromFarSide;
        constexpr int Size = CDimensionalRect::DimIsSize;
        QTest::newRow("edges") << QVector<int>{10, 20, 110, 70} << QVector<int>{0, 0, 0, 0} << QRect(10, 20, 100, 50);
        QTest::newRow("sizes") << QVector<int>{10, 10, 300, 200} << QVector<int>{0, 0, Size, Size}
                               << QRect(10, 10, 300, 200);
        QTest::newRow("from the right") << QVector<int>{100, 0, 0, 50} << QVector<int>{Far, 0, Far, 0}
                                        << QRect(1900, 0, 100, 50);
        QTest::newRow("a size from the bottom")
            << QVector<int>{0, 10, 5, 20} << QVector<int>{0, 0, 0, Far | Size} << QRect(0, 10, 5, 960);
    }
    void RectanglesMeasureFromFarSides()
    {
        QFETCH(QVector<int>, values);
        QFETCH(QVector<int>, flags);
        CDimensionalRect rect;
        for (int side = 0; side < 4; ++side) {
            rect.values[side] = {values[side], MeasureUnit::Pixels};
            rect.flags[side] = flags[side];
        }
        QTEST(rect.ToDeviceRectInParent(nullptr, MeasureUnit::Pixels, {2000, 1000}), "expected");
    }
};

ZN_TEST(MeasuresTest)
#include "MeasuresTest.moc"
