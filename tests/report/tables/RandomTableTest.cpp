#include "report/support/TableReport.h"

#include "support/TestMain.h"

#include <QRandomGenerator>

namespace {

class Author
{
public:
    explicit Author(unsigned seed) : m_random(seed) {}

    // Makes up valid tables. Every word in them is added to the expected words, and must be printed exactly once.
    QString SoundTables()
    {
        QString text = OneOf({"", "{ Edit | Rect=0 0 900 200 | Extent=ExtentTop | Formula=fixed | } | "});
        for (int table = Below(3); table >= 0; --table) {
            QString columns = OneOf({"", "AutoRepeat=No | ", "ColumnWise=No | ", "Extent=AvoidVerticalBreak | ",
                "Margin=50 100 50 100 | ", "Align=PageBreakBefore | "});
            for (int column = Below(4); column >= 0; --column)
                columns += SoundColumn();
            text += OneOf(
                {"%1", "{ Numbers | Parts=1 | %1} | ", "{ ItemBlock | Extent=ExtentTop | Align=CanGrowHeight | %1} | "})
                        .arg(Grid(columns));
        }
        return text;
    }
    const QStringList& Words() const { return m_words; }

    // Makes up a definition that may nest any kind in any other, with any property.
    QString Anything(int depth = 0)
    {
        static const QStringList usual{"Grid", "Column", "Cell", "Grid", "Column", "Cell"};
        QString text = "{ "
                       + (Below(3) ? usual[depth]
                                   : OneOf({"Grid", "Column", "Cell", "Header", "CellVariant", "CellProperty", "Block",
                                       "Edit", "EditField", "ItemBlock", "Numbers | Parts=3"}))
                       + " | ";
        for (int count = Below(5); count > 0; --count) {
            const QString number = OneOf({"0", "1", "3", "-1", "40", "900", "5000"});
            text +=
                OneOf({"Height=#", "MaxHeight=#", "Width=#", "MinWidth=#", "MaxWidth=#", "Width=FitPageMargin",
                          "Rows=#", "Columns=#", "MinCountRows=3", "MaxCountRows=#", "MinCountColumns=2",
                          "Repeat=# 1 0 #", "Margin=# # # #", "Rect=0 0 # #", "VariableHeight=Yes", "VariableWidth=Yes",
                          "AllowSplitCell=Yes", "TextSource=Html", "Formula=" + Numbered("w", 90).join(' '),
                          "Expression=Grid.Row", "Statistic=Sum OnRepeat", "Inherit=Fields Format", "PrintIf=False",
                          "PrintHeadersAlways=Yes", "PrintBottomPageCell=Yes", "Name=A", "LinkTo=A", "PrintIfEmpty=A",
                          "RepeatIfAny=Yes", "Align=CanFitToPage", "Align=BottomOfPage", "Align=PageBreakAfter",
                          "Extent=ExtentTop", "Extent=ExtentLeft AvoidHorizontalBreak", "Extent=RepeatVertical"})
                    .replace('#', number)
                + " | ";
        }
        for (int count = depth < 5 ? Below(3) + (depth < 2) : 0; count > 0; --count)
            text += Anything(depth + 1);
        return text + "} | ";
    }

private:
    int Below(int end) { return m_random.bounded(end); }
    QString OneOf(const QStringList& texts) { return texts[Below(texts.size())]; }

    QString SoundColumn()
    {
        QString cells = QString("Width=%1 | ").arg(400 + Below(500)) + OneOf({"", Header("fixed")});
        for (int row = Below(12); row >= 0; --row) {
            const QStringList words =
                Numbered(QString("w%1x").arg(m_words.size()), Below(4) ? 1 + Below(8) : Below(400) + 1);
            m_words += words;
            const QString splits = OneOf({"", "AllowSplitCell=Yes | "});
            const QString text = splits + "Formula=" + words.join(' ') + " | ";
            cells += "{ Cell | VariableHeight=Yes | " + OneOf({"", "Height=600 | "})
                     + OneOf({text, text + "TextSource=Html | ",
                         splits
                             + "{ Edit | Rect=0 0 FromRight 0 40 | Align=CanGrowHeight | "
                               "Extent=ExtentTop | RepeatIfAny=No | "
                             + text + "} | "})
                     + "} | ";
        }
        return Column(cells + OneOf({"", Footer("fixed")}));
    }

    QRandomGenerator m_random;
    QStringList m_words;
};

void AddSeeds()
{
    QTest::addColumn<unsigned>("seed");
    // Set ZN_LAYOUT_SEEDS to try more definitions in a search by hand.
    for (int seed = 1; seed <= qMax(25, qEnvironmentVariableIntValue("ZN_LAYOUT_SEEDS")); ++seed)
        QTest::addRow("%d", seed) << unsigned(seed);
}

} // namespace

class RandomTableTest : public QObject
{
    Q_OBJECT
private Q_SLOTS:
    void EveryWordIsOnThePaperOnce_data() { AddSeeds(); }
    void EveryWordIsOnThePaperOnce()
    {
        QFETCH(unsigned, seed);
        Author author(seed);
        TableReport report(author.SoundTables());
        RENDER(report);

        QStringList printed = report.Words();
        QStringList expected = author.Words();
        printed.removeAll("fixed");
        printed.sort();
        expected.sort();
        QCOMPARE(printed.mid(0, expected.size()), expected.mid(0, printed.size()));
        QCOMPARE(printed.size(), expected.size());
        for (int number = 1; number <= report.PageCount(); ++number) {
            for (const PaintedText& text : report.Page(number).Pieces())
                QVERIFY2(text.rect.bottom() < 288 && text.rect.left() < 200,
                    qPrintable(QString("page %1: %2").arg(number).arg(text.text)));
        }
    }

    void AnyDefinitionEnds_data() { AddSeeds(); }
    void AnyDefinitionEnds()
    {
        QFETCH(unsigned, seed);
        TableReport report(Author(seed).Anything());
        const bool isRendered = report.Render();
        QVERIFY(isRendered ? report.PageCount() < 2000 : !report.Errors().empty());
    }
};

ZN_TEST(RandomTableTest)
#include "RandomTableTest.moc"
