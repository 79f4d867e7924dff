#include "paint/painter/QmPainter.h"
#include "paint/text/JustifiedText.h"
#include "support/TestMain.h"

#include <QtTest>

namespace {

constexpr int Width = 200;

// Left and right end of the ink of each drawn line.
QVector<QPair<int, int>> DrawLines(const QString& text)
{
    QImage image(Width + 100, 300, QImage::Format_RGB32);
    image.fill(Qt::white);
    QmPainter painter(&image);
    painter.SetCurrentFont(QFont(QStringLiteral("DejaVu Sans"), 12));
    const int height = painter.GetTextExtent(QStringLiteral("x")).height();
    DrawJustifiedText(painter, {0, 0, Width, 300}, text);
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
        const auto lines = DrawLines(text);
        QTEST(lines.size(), "lines");
        const bool hasEnds = text.contains('\n');
        for (int i = 0; i < lines.size(); ++i) {
            QVERIFY(lines[i].first < 5);
            QVERIFY(lines[i].second < Width);
            QCOMPARE(lines[i].second > Width - 5, !hasEnds && i + 1 < lines.size());
        }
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
