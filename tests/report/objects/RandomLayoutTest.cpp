#include "Definitions.h"
#include "support/TestMain.h"

#include <QRandomGenerator>
#include <QScopedValueRollback>

#include <algorithm>
#include <vector>

using namespace Definitions;

namespace {

// In the expected texts, this stands for the counter's next value.
const QString Counted = "#";

// Texts have a number that counts up in the definition, behind one of these letters:
//   T  printed once             H  fixed, so it may come again on further pages
//   t  the same, without room   h  the same, without room
//   L  printed once, and reaches down to the foot
bool HasRoom(const QString& text)
{
    return text[0].isUpper();
}

// Makes up a tree of texts, shapes, tables, blocks, repeats, counters and breaks, and knows what it has to print.
class Author
{
public:
    struct Part
    {
        QString definition;
        // What is printed once, in this order.
        QStringList texts;
        // Fixed texts that must come. One that stands here twice has to come twice at least.
        QStringList fixedTexts;
        // How many sheets may hold nothing new, such as that of a page break, or of a shape that didn't fit before.
        int spareSheets = 0;
    };

    // A wild author also writes definitions that make no sense.
    Author(unsigned seed, bool isWild) : m_random(seed), m_isWild(isWild) {}

    Part WriteReport()
    {
        Part body = Write(0);
        int counter = 0;
        for (QString& text : body.texts) {
            if (text.endsWith(Counted))
                text.replace(Counted, QString::number(++counter));
        }
        body.definition.prepend(Page + "Global N = 0|" + m_arrays);
        return body;
    }

private:
    Part Write(int depth)
    {
        Part all;
        // Fixed texts with nothing behind them yet.
        QStringList last;
        for (int count = Pick(1, 4); count > 0; --count) {
            const Part part = WriteObject(depth);
            // Behind a text that has asked for a page, a break leaves that one blank as well.
            all.spareSheets += part.definition == Object("PageBreak") && all.definition.contains("PageBreakAfter");
            all.definition += part.definition;
            all.texts += part.texts;
            all.spareSheets += part.spareSheets;
            last += part.fixedTexts;
            if (!part.texts.isEmpty())
                all.fixedTexts += std::exchange(last, {});
        }
        // When the page ended before them, a repetition leaves them out.
        if (m_isInRepeat)
            all.spareSheets += last.size();
        else
            all.fixedTexts += last;
        if (m_mayHoldBox && std::any_of(all.texts.begin(), all.texts.end(), HasRoom) && Pick(0, 5) == 0) {
            all.definition += WriteBox();
            ++all.spareSheets;
        }
        return all;
    }

    int Pick(int from, int to) { return m_random.bounded(from, to + 1); }
    QString OneOf(const QStringList& choices) { return choices[Pick(0, choices.size() - 1)]; }

    Part WriteObject(int depth)
    {
        const QString name = 'T' + QString::number(++m_count);
        switch (Pick(0, depth < 3 ? 23 : 18)) {
        case 0: return {Object("PageBreak"), {}, {}, 1};
        case 1: return WriteHeading(depth);
        case 2: return WriteConditionalHeading();
        case 3: return WriteRows(name, true);
        case 4: return WriteRows(name, false);
        case 5: return WriteRunningText(name);
        case 6: return WriteCounter(name);
        case 7: return WriteObjectCell(name);
        case 8: return WriteList(name);
        case 9: return WriteEdges(name);
        case 10: return WriteLetter();
        case 11: return WriteNote();
        case 12: return WriteFootLine();
        case 13: return WriteBlank();
        case 19:
        case 20: return WriteBlock(name, depth);
        case 21:
        case 22:
        case 23: return WriteRepeat(name, depth);
        default: return WriteLine(name);
        }
    }

    Part WriteLine(const QString& name)
    {
        const QString more =
            OneOf({"", "", "", "", "", "Align=PageBreakBefore", "Align=PageBreakAfter", "Margin=0 20 0 20"});
        return {Line(name, Pick(6, 120), "Name=" + name + '|' + more + Nonsense()), {name}, {}};
    }

    // At the top level, a text that repeats asks for no page of its own.
    Part WriteHeading(int depth)
    {
        const QString name = 'H' + QString::number(m_count);
        return {Heading(name, Pick(6, 25), Nonsense()), {}, depth > 0 ? QStringList{name} : QStringList()};
    }

    // A text that ends at or above the foot of the page.
    Part WriteLetter()
    {
        const QString name = 'L' + QString::number(m_count);
        const QString rect = "Rect=0 0 FromRight 0 FromBottom " + OneOf({"0", "0", "200"});
        return {Object("Edit", "Extent=ExtentTop|RepeatIfAny=No|Formula=" + name + '|' + rect + Nonsense()), {name},
            {}};
    }

    // A text without room, before or behind one that has some.
    Part WriteNote()
    {
        const bool isBefore = Pick(0, 1);
        const QString first = QString::number(m_count);
        const QString second = QString::number(++m_count);
        const QString note = 't' + (isBefore ? first : second);
        const QString text = 'T' + (isBefore ? second : first);
        const QString small = Object("Edit", "Expression=\"" + note + "\"|Rect=200 0 FromRight 0 50" + Nonsense());
        const QString large = Line(text, Pick(6, 120), OneOf({"", "Align=PageBreakBefore", "Align=PageBreakAfter"}));
        return isBefore ? Part{small + large, {note, text}, {}} : Part{large + small, {text, note}, {}};
    }

    Part WriteFootLine()
    {
        const QString text = "Formula=h" + QString::number(m_count);
        return {Object("Edit", text + "|Rect=0 FromBottom 50 FromRight 0 FromBottom 0" + Nonsense()), {}, {}};
    }

    // What shows no text, with or without room.
    Part WriteBlank()
    {
        const QString rect = QString("Rect=0 0 FromRight 0 %1|").arg(Pick(60, 250)) + OneOf({"", "Extent=ExtentTop"});
        const QString kind = OneOf({"Edit|Expression=\"\"", "Graph|GraphType=Rectangle", "Circle", "Picture"});
        return {Object(kind, rect + Nonsense()), {}, {}, 1};
    }

    // A box for notes fills every page, so what stands behind it is never printed.
    QString WriteBox()
    {
        const QString lost = OneOf({"Formula=lost", "Expression=\"lost\"", "Expression=Page.Number"});
        return Object("Graph", "GraphType=Rectangle|Rect=0 0 FromRight 0 FromBottom 0|Extent=ExtentTop")
               + Object("Edit", lost + "|Rect=0 FromBottom 50 FromRight 0 FromBottom 0");
    }

    // A list of rows of a fixed height, in which the last text takes no room of its own.
    Part WriteList(const QString& name)
    {
        const auto text = [&](const QString& part, int top) {
            return QString("Expression=\"%1\"|Rect=0 %2 FromRight 0 %3|").arg(name + part).arg(top).arg(top + 60);
        };
        const bool hasTwo = Pick(0, 1);
        const QString first = hasTwo ? Object("Edit", text("_1", 0) + "Extent=ExtentTop") : "";
        const QString row = Block("Rect=0 0 FromRight 0 130|" + first + Object("Edit", text("_2", hasTwo ? 0 : 60)));
        const QStringList texts{name + "_1", name + "_2"};
        return Repeated(name, Nonsense(), {row, texts.mid(hasTwo ? 0 : 1), {}}, Pick(1, 40));
    }

    // Texts at the edges of a block, and a line between them. The columns of a repeat have no right edge of their own.
    Part WriteEdges(const QString& name)
    {
        const QStringList texts{name + "_1", name + "_2", name + "_3", name + "_4"};
        const auto edge = [&](int index, const QString& more) {
            return Object("Edit", "RepeatIfAny=No|Formula=" + texts[index] + '|' + more + Nonsense());
        };
        const QString second = m_isInColumn ? "Rect=0 0 200 60|Extent=ExtentLeft"
                                            : "Rect=FromRight 300 0 FromRight 0 60|Extent=ExtentRight";
        return {Block(edge(0, "Rect=0 0 300 60|Extent=ExtentLeft") + edge(1, second)
                      + edge(2, "Rect=0 FromBottom 60 FromRight 0 FromBottom 0|Extent=ExtentBottom")
                      + Line(texts[3], Pick(6, 120))),
            texts, {}};
    }

    Part WriteConditionalHeading()
    {
        const QString condition = OneOf({"Page.Number==1", "Page.Number%2==0", "This.IsItsFirstPage", "2>1"});
        return {Heading("H", Pick(6, 25), "PrintIf=" + condition + Nonsense()), {}, {}};
    }

    Part WriteRunningText(const QString& name)
    {
        QStringList words;
        for (int word = Pick(1, 20); word > 0; --word)
            words.append(name + '_' + QString::number(word));
        return {Block("Name=" + name + Nonsense() + '|' + RunningText(words)), words, {}};
    }

    // An If runs on each page of its repetition, so the counter gets a repetition that lies on a single page.
    Part WriteCounter(const QString& name)
    {
        const QString count = "Global N += 1|";
        const QString counter = OneOf({Object("Code", count), Object("If", "Condition=N>=0|" + count),
            Object("If", "Condition=N<0|" + Object("Else", count))});
        const QString value = Value('"' + name + "_\" + N", Pick(6, 120));
        return Repeated(name, Nonsense(), {counter + value, {name + '_' + Counted}, {}}, Pick(0, 3));
    }

    Part WriteObjectCell(const QString& name)
    {
        Part lines;
        for (int line = Pick(1, 8); line > 0; --line) {
            lines.texts.append(name + '_' + QString::number(line));
            lines.definition += Line(lines.texts.last(), Pick(6, 90), Nonsense());
        }
        const QString objects = Pick(0, 1) ? lines.definition : Block("KeepTogether=Yes|" + lines.definition);
        return {Table(ObjectCell(objects), "Name=" + name + Nonsense()), lines.texts, {}};
    }

    Part WriteBlock(const QString& name, int depth)
    {
        const bool hasColumns = !m_isInBlock && !m_isInColumn && Pick(0, 3) == 0;
        const bool isCollection = !hasColumns && Pick(0, 3) == 0;
        const QScopedValueRollback mayHoldBox(m_mayHoldBox, m_mayHoldBox && !hasColumns && !isCollection);
        const QScopedValueRollback inBlock(m_isInBlock, true);
        const QScopedValueRollback inColumn(m_isInColumn, m_isInColumn || hasColumns);
        Part inner = Write(depth + 1);
        // A block of nothing but fixed texts is worth a sheet.
        inner.spareSheets += inner.texts.isEmpty();
        const QString more =
            hasColumns ? "Columns=2" : OneOf({"", "KeepTogether=Yes", "InnerMargin=20 20 20 20|Border=Solid 2 Blue"});
        const QString body = "Name=" + name + '|' + more + Nonsense() + '|' + inner.definition;
        if (!isCollection)
            return {Block(body), inner.texts, inner.fixedTexts, inner.spareSheets};
        // Without an extent, a collection of texts that repeat is one that repeats itself.
        const bool mayBeLeftOut = depth == 0 && inner.texts.isEmpty();
        return {Object("Collection", body), inner.texts, mayBeLeftOut ? QStringList() : inner.fixedTexts,
            inner.spareSheets};
    }

    Part WriteRepeat(const QString& name, int depth)
    {
        const bool hasColumns = !m_isInColumn && Pick(0, 3) == 0;
        const QScopedValueRollback mayHoldBox(m_mayHoldBox, m_mayHoldBox && !hasColumns);
        const QScopedValueRollback inColumn(m_isInColumn, m_isInColumn || hasColumns);
        const QScopedValueRollback inRepeat(m_isInRepeat, true);
        const Part inner = Write(depth + 1);
        return Repeated(name, (hasColumns ? "ColumnWidth=800" : "") + Nonsense(), inner, Pick(0, 3));
    }

    Part Repeated(const QString& name, const QString& properties, const Part& inner, int count)
    {
        m_arrays += Array(count, name);
        Part repeat{RepeatOver(name, properties + '|' + inner.definition), {}, {}, count * inner.spareSheets};
        for (int i = 0; i < count; ++i) {
            repeat.texts += inner.texts;
            // A repetition that prints nothing else leaves out its fixed texts too.
            repeat.fixedTexts += inner.texts.isEmpty() ? QStringList() : inner.fixedTexts;
        }
        return repeat;
    }

    // Writes a table, or else a text that may be split over pages.
    Part WriteRows(const QString& name, bool isTable)
    {
        QStringList rows;
        QString cells;
        for (int row = Pick(1, isTable ? 30 : 90); row > 0; --row) {
            rows.append(name + '_' + QString::number(row));
            cells += Object("Cell", "Height=120|Formula=" + rows.last());
        }
        if (isTable)
            return {Table(cells, "Name=" + name + Nonsense()), rows, {}};
        return {Line(rows.join("\\n"), 6, "AllowSplitCell=Yes|Align=CanGrowHeight|Name=" + name + Nonsense()), rows,
            {}};
    }

    QString Nonsense()
    {
        QString lines;
        for (int count = m_isWild ? Pick(0, 3) : 0; count > 0; --count) {
            const QString other = 'T' + QString::number(Pick(1, m_count + 2));
            const auto length = [this] {
                return OneOf({"0", "1", "300", "-500", "2900", "2000000000", "-2000000000", "FromRight 40"});
            };
            const QString edges = length() + ' ' + length() + ' ' + length() + ' ' + length();
            lines +=
                '|'
                + OneOf({"LinkTo=" + other, "LinkToType=EndOfObject", "PrintIfEmpty=" + other,
                    "PrintIfNonEmpty=" + other, "PrintIf=Page.Number%2==1", "PrintIf=Page.Count>2",
                    "PrintIf=!Object(" + other + ").IsPrinted", "Rect=" + edges, "Margin=" + edges,
                    "InnerMargin=" + edges, "Columns=" + length(), "Columns=2", "ColumnWidth=" + length(),
                    "MaxPages=" + length(), "PageRows=3", "AllowSplitCell=Yes", "RepeatIfAny=Yes", "TextSource=Html",
                    "Align="
                        + OneOf({"BottomOfPage", "RightOfParent", "BottomOfParent", "CanGrow", "CanShrink",
                            "CanFitToPage", "PageBreakBefore"}),
                    "Extent="
                        + OneOf({"ExtentLeft", "ExtentRight", "ExtentBottom", "NoExtentTop", "ExtentAlways",
                            "RepeatVertical", "RepeatHorizontal", "UpdateCursor", "UseParentCursor", "StoreExtent",
                            "RestoreExtent", "AllowHorizontalBreakBefore"})});
        }
        return lines;
    }

    QString m_arrays;
    QRandomGenerator m_random;
    bool m_isWild;
    int m_count = 0;
    bool m_isInBlock = false;
    bool m_isInColumn = false;
    bool m_isInRepeat = false;
    bool m_mayHoldBox = true;
};

// Tells whether a page begins with texts without room that one repetition left behind, and goes on with the next one.
// The next one begins where the numbers fall.
bool BeginsWithStrayText(const QStringList& texts)
{
    const auto number = [&](int text) { return texts[text].mid(1).section('_', 0, 0).toInt(); };
    for (int next = 1; next < texts.size() && !HasRoom(texts[next - 1]); ++next) {
        if (number(next) <= number(next - 1))
            return true;
    }
    return false;
}

} // namespace

class RandomLayoutTest : public QObject
{
    Q_OBJECT

    static void Seeds()
    {
        QTest::addColumn<unsigned>("seed");
        // Set ZN_LAYOUT_SEEDS to try more definitions in a search by hand.
        const unsigned count = qMax(100, qEnvironmentVariableIntValue("ZN_LAYOUT_SEEDS"));
        for (unsigned seed = 1; seed <= count; ++seed)
            QTest::addRow("%u", seed) << seed;
    }

private Q_SLOTS:
    void PrintsEverythingInOrder_data() { Seeds(); }
    void PrintsEverythingInOrder()
    {
        QFETCH(unsigned, seed);
        const Author::Part part = Author(seed, false).WriteReport();
        TestReport report(Text(part.definition));
        const bool hasRendered = report.Render();
        const QByteArray story = (report.Messages().join('\n') + '\n' + Read(report)).toUtf8();
        QVERIFY2(hasRendered, story);

        QStringList texts;
        QStringList missing = part.fixedTexts;
        int spareSheets = 0;
        for (int page = 1; page <= report.PageCount(); ++page) {
            std::vector<QRectF> earlier;
            QStringList once;
            bool hasNews = false;
            bool hasHeading = false;
            for (const PaintedText& piece : report.Page(page).Pieces()) {
                hasHeading |= piece.text.startsWith('H');
                // A text may wait for the page on which a conditional heading is gone.
                if (piece.text.startsWith('H', Qt::CaseInsensitive))
                    hasNews |= missing.removeOne(piece.text) || piece.text == "H";
                else
                    once.append(piece.text);
                // What has no room lies on others, and what reaches to the foot may be cut off.
                if (!HasRoom(piece.text) || piece.text.startsWith('L'))
                    continue;
                const QRectF core = piece.rect.adjusted(0, 0.5, 0, -0.5);
                const auto covers = [&](const QRectF& other) { return core.intersects(other); };
                QVERIFY2(std::none_of(earlier.begin(), earlier.end(), covers), story);
                QVERIFY2(piece.rect.bottom() < 288, story);
                earlier.push_back(piece.rect);
            }
            // Beside a heading, which takes room, such texts aren't stray.
            QVERIFY2(hasHeading || !BeginsWithStrayText(once), story);
            texts += once;
            spareSheets += once.isEmpty() && !hasNews;
        }
        QVERIFY2(texts == part.texts, story);
        QVERIFY2(missing.isEmpty(), missing.join(' ').toUtf8() + '\n' + story);
        QVERIFY2(spareSheets <= part.spareSheets || texts.isEmpty(), story);
    }

    void EndsWhateverItIsGiven_data() { Seeds(); }
    void EndsWhateverItIsGiven()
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
