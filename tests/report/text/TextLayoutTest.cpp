#include "report/output/text/CPlainTextLayout.h"
#include "report/output/text/CRichTextLayout.h"
#include "support/TestMain.h"

#include <QPainter>
#include <QTest>

namespace {

QString Words(int from, int count)
{
    QStringList words;
    for (int number = from; number < from + count; ++number)
        words += QString("w%1x").arg(number);
    return words.join(' ');
}

QString Repeated(const QString& pattern, int count)
{
    QString text;
    for (int part = 0; part < count; ++part)
        text += pattern.arg(Words(part * 20, 20));
    return text;
}

qint64 CountInk(const QImage& image, int fromY, int toY)
{
    qint64 ink = 0;
    for (int y = fromY; y < toY; ++y) {
        for (int x = 0; x < image.width(); ++x)
            ink += 255 - qGray(image.pixel(x, y));
    }
    return ink;
}

} // namespace

class TextLayoutTest : public QObject
{
    Q_OBJECT

    CTextStyle MakeStyle()
    {
        CTextStyle style;
        style.device = &m_paper;
        style.font.setPointSize(10);
        style.width = m_paper.width();
        return style;
    }

    std::unique_ptr<CTextLayout> LayOut(const QString& text, bool isHtml)
    {
        if (isHtml)
            return std::make_unique<CRichTextLayout>(text, MakeStyle());
        return std::make_unique<CPlainTextLayout>(text, MakeStyle());
    }

    // Draws the band and counts its ink. Nothing may be drawn below the band.
    qint64 DrawAndCountInk(const CTextLayout& layout, const CTextBand& band)
    {
        m_paper.fill(Qt::white);
        QPainter painter(&m_paper);
        layout.Draw(painter, {}, band);
        painter.end();
        return CountInk(m_paper, band.height, m_paper.height()) == 0 ? CountInk(m_paper, 0, band.height) : -1;
    }

    QImage m_paper{500, 2500, QImage::Format_RGB32};

private Q_SLOTS:
    void initTestCase()
    {
        // The resolution of 200 dots per inch differs from the screen's on purpose.
        m_paper.setDotsPerMeterX(7874);
        m_paper.setDotsPerMeterY(7874);
    }

    void BandsShowEveryLineOnceAndEndWhereTheyWereMeasured_data()
    {
        QTest::addColumn<QString>("text");
        QTest::addColumn<bool>("isHtml");
        QTest::newRow("one paragraph") << Words(0, 200) << false;
        QTest::newRow("lines") << Repeated("%1\r\n\r\n", 8) << false;
        QTest::newRow("paragraphs") << Repeated("<p>a <b>%1</b></p>", 8) << true;
        QTest::newRow("breaks") << Repeated("%1<br>", 8) << true;
        QTest::newRow("list") << "<h2>T</h2><ol>" + Repeated("<li>%1</li>", 8) + "</ol>" << true;
        QTest::newRow("table") << "<p>T</p><table>" + Repeated("<tr><td>n</td><td>%1</td></tr>", 8)
                                      + "</table><p>w999x</p>"
                               << true;
        QTest::newRow("one tall cell") << "<table><tr><td>" + Words(0, 200) + "</td></tr></table>" << true;
    }
    void BandsShowEveryLineOnceAndEndWhereTheyWereMeasured()
    {
        QFETCH(QString, text);
        QFETCH(bool, isHtml);
        constexpr int room = 330;
        const auto layout = LayOut(text, isHtml);
        qint64 ink = 0;
        int bands = 0;
        for (std::optional<int> top = 0; top; ++bands) {
            const std::optional<CTextBand> band = layout->MeasureLines().SplitAt(*top, room);
            QVERIFY(band && band->height <= room && bands < 20);
            ink += DrawAndCountInk(*layout, *band);
            top = band->restTop;
        }
        QVERIFY(bands > 2);
        QCOMPARE(ink, DrawAndCountInk(*layout, layout->GetWhole()));
    }

    void LessThanALineHoldsNothing()
    {
        QVERIFY(!LayOut("one", false)->MeasureLines().SplitAt(0, 5));
        QVERIFY(!LayOut("one", true)->MeasureLines().SplitAt(0, 5));
    }

    void PlainTextIsCutBetweenLines()
    {
        const int twoLines = LayOut("a\nb", false)->GetSize().height();
        const CPlainTextLayout::Parts parts = CPlainTextLayout("a\r\nb\nc", MakeStyle()).CutAt(twoLines);
        QCOMPARE(parts.firstPart, "a\nb");
        QCOMPARE(parts.rest, "c");
        QCOMPARE(CPlainTextLayout("a\nb\n\n\n", MakeStyle()).CutAt(twoLines).rest, "");
    }

    // Grids measure their cells in that way.
    void PlainTextIsAsHighAsQtDrawsIt()
    {
        QFont font;
        font.setPointSize(10);
        const QFontMetrics metrics(font, &m_paper);
        // The second is laid out in several blocks.
        for (const QString& text : {QString(Words(0, 30) + "\n\nend"), Repeated("%1 \n\n", 80)}) {
            const int height = metrics.boundingRect(m_paper.rect(), Qt::TextWordWrap, text).height();
            QCOMPARE(LayOut(text, false)->GetSize().height(), height);
        }
    }

    void FontsInPixelsAreThoseOfAScreen()
    {
        const QString html = "<p style='font-size:%1'>a <b>b</b><br><br>c</p>";
        QCOMPARE(LayOut(html.arg("16px"), true)->GetSize(), LayOut(html.arg("12pt"), true)->GetSize());
    }

    void HtmlReadsNoDevice()
    {
        QVERIFY(LayOut("<link rel=stylesheet type=text/css href=/dev/zero>a"
                       "<img src=\"/dev/zero\"><img src=\"file:///dev/zero\">",
                    true)
                    ->GetSize()
                    .height()
                < 100);
    }
};

ZN_TEST(TextLayoutTest)
#include "TextLayoutTest.moc"
