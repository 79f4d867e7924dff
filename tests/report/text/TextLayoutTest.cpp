#include "support/TestMain.h"

#include "report/output/text/CPlainTextLayout.h"
#include "report/output/text/CRichTextLayout.h"

#include <QPainter>
#include <QRegularExpression>
#include <QTest>
#include <QTextDocument>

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

QStringList WordsIn(const QString& text)
{
    QStringList words;
    for (auto matches = QRegularExpression("w\\d+x").globalMatch(text); matches.hasNext();)
        words += matches.next().captured();
    return words;
}

int GetLowestInk(const QImage& image)
{
    for (int y = image.height() - 1; y >= 0; --y) {
        for (int x = 0; x < image.width(); ++x) {
            if (image.pixel(x, y) != qRgb(255, 255, 255))
                return y;
        }
    }
    return -1;
}

} // namespace

class TextLayoutTest : public QObject
{
    Q_OBJECT

    std::unique_ptr<CTextLayout> LayOut(const QString& text, bool isHtml)
    {
        CTextStyle style;
        style.device = &m_paper;
        style.font.setPointSize(10);
        style.width = m_paper.width();
        if (isHtml)
            return std::make_unique<CRichTextLayout>(text, style);
        return std::make_unique<CPlainTextLayout>(text, style);
    }

    QImage m_paper{500, 600, QImage::Format_RGB32};

private Q_SLOTS:
    void initTestCase()
    {
        // 200 dots an inch: not the screen's.
        m_paper.setDotsPerMeterX(7874);
        m_paper.setDotsPerMeterY(7874);
    }

    void partsHoldEveryWordOnceAndEndWhereTheyWereMeasured_data()
    {
        QTest::addColumn<QString>("text");
        QTest::addColumn<bool>("isHtml");
        QTest::newRow("one paragraph") << Words(0, 200) << false;
        QTest::newRow("lines") << Repeated("%1\r\n\r\n", 8) << false;
        QTest::newRow("paragraphs") << Repeated("<p>a <b>%1</b></p>", 8) << true;
        QTest::newRow("breaks") << Repeated("%1<br>", 8) << true;
        QTest::newRow("list") << "<h2>T</h2><ul>" + Repeated("<li>%1</li>", 8) + "</ul>" << true;
        QTest::newRow("table") << "<p>T</p><table border=1>" + Repeated("<tr><td>n</td><td>%1</td></tr>", 8) + "</table><p>w999x</p>" << true;
        QTest::newRow("table first") << "<table border=1>" + Repeated("<tr><td>%1</td></tr>", 8) + "</table>" << true;
    }
    void partsHoldEveryWordOnceAndEndWhereTheyWereMeasured()
    {
        QFETCH(QString, text);
        QFETCH(bool, isHtml);
        constexpr int room = 330;
        QStringList words;
        int parts = 0;
        for (QString rest = text; !rest.isEmpty(); ++parts) {
            const CTextSplit split = LayOut(rest, isHtml)->SplitAt(room);
            QVERIFY(split.HasFirstPart() && split.height <= room && parts < 20);
            m_paper.fill(Qt::white);
            QPainter painter(&m_paper);
            LayOut(split.firstPart, isHtml)->Draw(painter, {});
            painter.end();
            QVERIFY2(GetLowestInk(m_paper) < split.height && GetLowestInk(m_paper) > split.height - 80,
                qPrintable(QString("%1 of %2").arg(GetLowestInk(m_paper)).arg(split.height)));
            words += WordsIn(split.firstPart);
            rest = split.rest;
        }
        QVERIFY(parts > 2);
        QCOMPARE(words, WordsIn(text));
    }

    void lessThanALineHoldsNothing()
    {
        for (const bool isHtml : {false, true}) {
            const CTextSplit split = LayOut("one", isHtml)->SplitAt(5);
            QCOMPARE(split.status, CTextSplit::Status::NothingFits);
            QCOMPARE(split.rest, "one");
        }
    }

    // Grids measure their cells in that way.
    void plainTextIsAsHighAsQtDrawsIt()
    {
        QFont font;
        font.setPointSize(10);
        const QString text = Words(0, 30) + "\n\nend";
        QCOMPARE(LayOut(text, false)->GetSize().height(), QFontMetrics(font, &m_paper).boundingRect(m_paper.rect(), Qt::TextWordWrap, text).height());
    }

    void aNumberedListCountsOn()
    {
        const CTextSplit split = LayOut("<ol>" + Repeated("<li>%1</li>", 4) + "</ol>", true)->SplitAt(330);
        QCOMPARE(split.status, CTextSplit::Status::Split);
    }

    void htmlReadsNoDevice()
    {
        QVERIFY(LayOut("<link rel=stylesheet type=text/css href=/dev/zero>a<img src=\"/dev/zero\"><img src=\"file:///dev/zero\">", true)->GetSize().height() < 100);
    }
};

ZN_TEST(TextLayoutTest)
#include "TextLayoutTest.moc"
