#include "Definitions.h"
#include "support/TestMain.h"

#include <QRandomGenerator>

using namespace Definitions;

namespace {

// Makes up a tree of lines, tables, blocks, repeats and breaks, and knows what it has to print.
class Author
{
public:
    struct Part
    {
        QString definition;
        QStringList texts;
    };

    // A wild one also writes what makes no sense.
    Author(unsigned seed, bool isWild) : m_random(seed), m_isWild(isWild) {}

    Part WriteReport()
    {
        const Part body = Write(0);
        return {Page + m_arrays + body.definition, body.texts};
    }

private:
    Part Write(int depth)
    {
        Part all;
        for (int count = Pick(1, 4); count > 0; --count) {
            const Part part = WriteObject(depth);
            all.definition += part.definition;
            all.texts += part.texts;
        }
        return all;
    }

    int Pick(int from, int to) { return m_random.bounded(from, to + 1); }
    QString OneOf(const QStringList& choices) { return choices[Pick(0, choices.size() - 1)]; }

    Part WriteObject(int depth)
    {
        const QString name = 'T' + QString::number(++m_count);
        const int kind = Pick(0, depth < 3 ? 11 : 7);
        if (kind == 0)
            return {Object("PageBreak"), {}};
        if (kind == 1)
            return {Heading("h", 6, Nonsense()), {}};
        if (kind < 4)
            return WriteRows(name, kind == 2);
        if (kind < 8) {
            const QString more = OneOf({"", "", "", "", "", "Align=PageBreakBefore", "Align=PageBreakAfter", "Margin=0 20 0 20"});
            return {Line(name, Pick(6, 120), "Name=" + name + '|' + more + Nonsense()), {name}};
        }
        const Part inner = Write(depth + 1);
        if (kind < 10) {
            const QString more = OneOf({"", "KeepTogether=Yes", "InnerMargin=20 20 20 20|Border=Solid 2 Blue"});
            return {Block("Name=" + name + '|' + more + Nonsense() + '|' + inner.definition), inner.texts};
        }
        const int count = Pick(0, 3);
        m_arrays += Array(count, name);
        Part repeat{RepeatOver(name, Nonsense() + '|' + inner.definition), {}};
        for (int i = 0; i < count; ++i)
            repeat.texts += inner.texts;
        return repeat;
    }

    // A table, or a text that may be split.
    Part WriteRows(const QString& name, bool isTable)
    {
        QStringList rows;
        QString cells;
        for (int row = Pick(1, isTable ? 30 : 90); row > 0; --row) {
            rows.append(name + '_' + QString::number(row));
            cells += Object("Cell", "Height=120|Formula=" + rows.last());
        }
        if (isTable)
            return {Object("Grid", "Extent=ExtentTop|Name=" + name + Nonsense() + '|' + Object("Column", "Width=500|" + cells)), rows};
        return {Line(rows.join("\\n"), 6, "AllowSplitCell=Yes|Align=CanGrowHeight|Name=" + name + Nonsense()), rows};
    }

    QString Nonsense()
    {
        QString lines;
        for (int count = m_isWild ? Pick(0, 3) : 0; count > 0; --count) {
            const QString other = 'T' + QString::number(Pick(1, m_count + 2));
            const auto length = [this] { return OneOf({"0", "1", "300", "-500", "2900", "2000000000", "-2000000000", "FromRight 40"}); };
            const QString edges = length() + ' ' + length() + ' ' + length() + ' ' + length();
            lines += '|' + OneOf({"LinkTo=" + other, "LinkToType=EndOfObject", "PrintIfEmpty=" + other, "PrintIfNonEmpty=" + other,
                "PrintIf=Page.Number%2==1", "PrintIf=Page.Count>2", "PrintIf=!Object(" + other + ").IsPrinted", "Rect=" + edges, "Margin=" + edges,
                "InnerMargin=" + edges, "Columns=" + length(), "Columns=2", "ColumnWidth=" + length(), "MaxPages=" + length(), "PageRows=3",
                "AllowSplitCell=Yes", "RepeatIfAny=Yes", "TextSource=Html",
                "Align=" + OneOf({"BottomOfPage", "RightOfParent", "BottomOfParent", "CanGrow", "CanShrink", "CanFitToPage", "PageBreakBefore"}),
                "Extent=" + OneOf({"ExtentLeft", "ExtentRight", "ExtentBottom", "NoExtentTop", "ExtentAlways", "RepeatVertical", "RepeatHorizontal",
                    "UpdateCursor", "UseParentCursor", "StoreExtent", "RestoreExtent", "AllowHorizontalBreakBefore"})});
        }
        return lines;
    }

    QString m_arrays;
    QRandomGenerator m_random;
    bool m_isWild;
    int m_count = 0;
};

} // namespace

class RandomLayoutTest : public QObject
{
    Q_OBJECT

    static void Seeds()
    {
        QTest::addColumn<unsigned>("seed");
        // More of them are for a hunt by hand.
        const unsigned count = qMax(40, qEnvironmentVariableIntValue("ZN_LAYOUT_SEEDS"));
        for (unsigned seed = 1; seed <= count; ++seed)
            QTest::addRow("%u", seed) << seed;
    }

private Q_SLOTS:
    void printsEveryLineOnceAndInOrder_data() { Seeds(); }
    void printsEveryLineOnceAndInOrder()
    {
        QFETCH(unsigned, seed);
        const Author::Part part = Author(seed, false).WriteReport();
        TestReport report(Text(part.definition));
        const bool hasRendered = report.Render();
        const QByteArray story = (report.Messages().join('\n') + '\n' + Read(report)).toUtf8();
        QVERIFY2(hasRendered, story);

        QStringList texts;
        for (int page = 1; page <= report.PageCount(); ++page) {
            double bottom = 0;
            for (const PaintedText& piece : report.Page(page).Pieces()) {
                QVERIFY2(piece.rect.top() > bottom - 0.5 && piece.rect.bottom() < 288, story);
                bottom = piece.rect.bottom();
                if (piece.text != "h")
                    texts.append(piece.text);
            }
        }
        QVERIFY2(texts == part.texts, story);
    }

    void endsWhateverItIsGiven_data() { Seeds(); }
    void endsWhateverItIsGiven()
    {
        QFETCH(unsigned, seed);
        const Author::Part part = Author(seed, true).WriteReport();
        TestReport report(Text(part.definition));
        report.Render();
        QVERIFY2(report.PageCount() >= 1 && report.PageCount() < 1000, qPrintable(part.definition));
    }
};

ZN_TEST(RandomLayoutTest)
#include "RandomLayoutTest.moc"
