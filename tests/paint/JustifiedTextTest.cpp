#include "paint/painter/QmPainter.h"
#include "paint/text/JustifiedText.h"
#include "support/TestMain.h"

#include <QTest>

namespace {

// Draws the text in the given width, and returns the left and right end of the ink of each line.
QVector<QPair<int, int>> DrawLines(const QString& text, int width, int dpi)
{
    QImage image(width + 100, width * 3 / 2, QImage::Format_RGB32);
    image.setDotsPerMeterX(qRound(dpi / 0.0254));
    image.setDotsPerMeterY(qRound(dpi / 0.0254));
    image.fill(Qt::white);
    QmPainter painter(&image);
    painter.SetCurrentFont(QFont(QStringLiteral("DejaVu Sans"), 12));
    const int height = painter.GetTextExtent(QStringLiteral("x")).height();
    DrawJustifiedText(painter, {0, 0, width, image.height()}, text);
    painter.End();

    QVector<QPair<int, int>> lines;
    for (int top = 0; top + height < image.height(); top += height) {
        int left = image.width();
        int right = -1;
        for (int y = top; y < top + height; ++y) {
            for (int x = 0; x < image.width(); ++x) {
                if (image.pixelColor(x, y).lightness() < 128) {
                    left = qMin(left, x);
                    right = qMax(right, x);
                }
            }
        }
        if (right < 0)
            break;
        lines.append({left, right});
    }
    return lines;
}

} // namespace

class JustifiedTextTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void BrokenLinesFillTheWidth_data()
    {
        QTest::addColumn<QString>("text");
        QTest::addColumn<int>("lines");
        QTest::newRow("words") << QStringLiteral("een twee drie vier vijf zes zeven acht negen") << 2;
        QTest::newRow("blanks at the break") << QStringLiteral("een twee drie vier  vijf zes zeven  acht negen") << 2;
        QTest::newRow("one long word") << QString(40, 'n') << 3;
        QTest::newRow("line ends") << QStringLiteral("een\r\ntwee\ndrie") << 3;
    }
    void BrokenLinesFillTheWidth()
    {
        QFETCH(QString, text);
        const bool hasEnds = text.contains('\n');
        // The two scales stand for the screen and for a printer.
        for (const int scale : {1, 6}) {
            const int width = 200 * scale;
            const auto lines = DrawLines(text, width, 96 * scale);
            QTEST(lines.size(), "lines");
            for (int i = 0; i < lines.size(); ++i) {
                QVERIFY(lines[i].first < 5 * scale);
                QVERIFY(lines[i].second < width);
                QCOMPARE(lines[i].second > width - 5 * scale, !hasEnds && i + 1 < lines.size());
            }
        }
    }

    void AWordThatStandsAloneKeepsItsShape()
    {
        const auto lines = DrawLines("Eeuw " + QString(40, 'n'), 200, 96);
        QCOMPARE(lines.size(), 4);
        QVERIFY(lines[0].second < 60);
        QVERIFY(lines[1].second > 190);
    }

    void FindsWhereTheFirstLineEnds()
    {
        const QmPainter painter;
        const QString text = QStringLiteral("aa bb cc");
        const int twoWords = painter.GetTextExtent(QStringLiteral("aa bb")).width();
        QCOMPARE(FindLineBreak(painter, text, twoWords + 1), 5);
        QCOMPARE(FindLineBreak(painter, text, 1000), 8);
        QCOMPARE(FindLineBreak(painter, text, 1), 0);
        QCOMPARE(FindLineBreak(painter, QStringLiteral("aa\nbb"), 1000), 2);
        QCOMPARE(FindLineBreak(painter, QString(), 1000), 0);
    }
};

ZN_TEST(JustifiedTextTest)
#include "JustifiedTextTest.moc"
