#include "report/support/TestReport.h"
#include "support/TestMain.h"

#include <QTest>

#include <ctime>

namespace {

QString Edit(const QString& properties, const QString& rect = "0 0 1000 100")
{
    return "{ Edit\n Rect=" + rect + "\n RepeatIfAny=No\n Extent=ExtentTop AllowVerticalBreakBefore\n " + properties
           + "\n }\n";
}

QStringList Numbered(int count)
{
    QStringList lines;
    for (int number = 1; number <= count; ++number)
        lines += QString("line %1").arg(number);
    return lines;
}

QStringList AllLines(const TestReport& report)
{
    QStringList lines;
    for (int page = 1; page <= report.PageCount(); ++page)
        lines += report.Page(page).Lines();
    return lines;
}

} // namespace

#define RENDER(report) QVERIFY2((report).Render(), qPrintable((report).Messages().join('\n')))
// Compares two lengths in millimetres, to within half a millimetre.
#define COMPARE_NEAR(actual, expected)                                                                                 \
    QVERIFY2(qAbs((actual) - (expected)) < 0.5, qPrintable(QString("%1, not %2").arg(actual).arg(expected)))

class TextObjectTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void MarksArePrintedUnlessHtmlIsAskedFor()
    {
        const QString value = "Expression=\"<b>R&D</b> 5%1 &amp;\"";
        TestReport report(Edit(value) + Edit(value + "\n TextSource=Html") + Edit("Formula=100% & <more>"));
        RENDER(report);
        QCOMPARE(report.Page(1).Lines(), QStringList({"<b>R&D</b> 5%1 &amp;", "R&D 5%1 &", "100% & <more>"}));
        QVERIFY(report.Page(1).Find("R&D").font.bold());
    }

    void TextLiesWhereItsAlignmentSays()
    {
        TestReport report(Edit("Formula=left")
                          + Edit("Formula=right\n Align=RightOfRect BottomOfRect\n InnerMargin=0 0 50 10")
                          + Edit("Formula=middle\n Align=CenterOfRect VCenterOfRect")
                          + Edit("Formula=1,5\n NumberAlign=300\n AlignChar=,")
                          + Edit("Formula=1000,5\n NumberAlign=300\n AlignChar=,")
                          + Edit("Formula=<i>rich</i>\n TextSource=Html\n Align=RightOfRect"));
        RENDER(report);
        const auto place = [&](const char* text) {
            return report.Page(1).Find(text).rect.translated(-report.Page(1).Find("left").rect.topLeft());
        };
        COMPARE_NEAR(place("right").right(), 95);
        COMPARE_NEAR(place("right").bottom(), 19);
        COMPARE_NEAR(place("middle").center().x(), 50);
        COMPARE_NEAR(place("middle").center().y(), 25);
        COMPARE_NEAR(place("1,5").right(), place("1000,5").right());
        QVERIFY(place("1,5").left() < 30 && place("1,5").right() > 30);
        COMPARE_NEAR(place("rich").right(), 100);
    }

    void FontsOfAnySizeShareABaseLine()
    {
        TestReport report(
            "{ Font\n Height=240\n FontName=Large\n }\n{ Edit\n Rect=0 0 500 200\n BaseLine=120\n Formula=small\n }\n"
            "{ Edit\n Rect=500 0 900 200\n BaseLine=120\n FontName=Large\n Formula=large\n }");
        RENDER(report);
        const QRectF small = report.Page(1).Find("small").rect;
        const QRectF large = report.Page(1).Find("large").rect;
        QVERIFY(large.height() > 2 * small.height());
        COMPARE_NEAR(small.top() + 0.81 * small.height(), large.top() + 0.81 * large.height());
    }

    // The distance to the next object, in lines; 0 stands for the rectangle's own height of 10 mm.
    void GrowsAndShrinksOnlyWhenAllowed_data()
    {
        QTest::addColumn<QString>("properties");
        QTest::addColumn<int>("lines");
        QTest::newRow("grows") << "Formula=a\\nb\\nc\\nd\n Align=CanGrow" << 4;
        QTest::newRow("doesn't shrink") << "Formula=a\n Align=CanGrow" << 0;
        QTest::newRow("shrinks") << "Formula=a\n Align=CanShrink" << 1;
        QTest::newRow("doesn't grow") << "Formula=a\\nb\\nc\\nd\n Align=CanShrink" << 0;
        QTest::newRow("long word") << "Formula=a\\n" + QString(70, 'm') + "\n Align=CanGrow" << 4;
        QTest::newRow("one line") << "Formula=a\\n" + QString("mm ").repeated(70)
                                         + "\n Align=CanGrow CanShrink NoWordBreak"
                                  << 2;
        QTest::newRow("html") << "Formula=a<br>b<br>c<br>d\n TextSource=Html" << 4;
    }
    void GrowsAndShrinksOnlyWhenAllowed()
    {
        QFETCH(QString, properties);
        QFETCH(int, lines);
        TestReport report(Edit(properties) + Edit("Formula=next\\nline"));
        RENDER(report);
        const auto top = [&](const char* text) { return report.Page(1).Find(text).rect.top(); };
        COMPARE_NEAR(top("next") - top("a"), lines ? lines * (top("line") - top("next")) : 10);
    }

    void ALongTextGoesOnAndWhatFollowsWaits_data()
    {
        QTest::addColumn<QString>("definition");
        QTest::addColumn<bool>("beginsOnFirstPage");
        const QString plain = "Align=CanGrow\n Formula=" + Numbered(170).join("\\n");
        QTest::newRow("plain") << Edit(plain + "\n AllowSplitCell=Yes") << true;
        QTest::newRow("html") << Edit(
            "TextSource=Html\n AllowSplitCell=Yes\n Formula=<div>" + Numbered(170).join("</div><div>") + "</div>")
                              << true;
        QTest::newRow("in a block") << "{ ItemBlock\n Extent=ExtentTop AllowVerticalBreak\n"
                                           + Edit(plain + "\n AllowSplitCell=Yes") + "}\n"
                                    << true;
        QTest::newRow("with a condition on others")
            << Edit(plain + "\n AllowSplitCell=Yes\n PrintIfNonEmpty=First") << true;
        QTest::newRow("higher than a page") << Edit(plain) << false;
    }
    void ALongTextGoesOnAndWhatFollowsWaits()
    {
        QFETCH(QString, definition);
        QFETCH(bool, beginsOnFirstPage);
        TestReport report(Edit("Name=First\n Formula=before") + definition + Edit("Formula=after", "0 0 1000 40"));
        RENDER(report);
        QCOMPARE(AllLines(report), QStringList("before") + Numbered(170) + QStringList("after"));
        QCOMPARE(report.PageCount(), beginsOnFirstPage ? 3 : 4);
        for (const PaintedText& piece : report.Page(2).Pieces())
            QVERIFY(piece.rect.bottom() < report.Page(2).Paper().height());
    }

    void LongTextsOfOneObjectKeepTheirOwnLines()
    {
        const QString text = Numbered(100).join(" %1\\n") + " %1";
        TestReport report("Global Turn = 0\n{ Code\n Global <Init> A[1] = 1\n Global <Init> A[2] = 1\n }\n"
                          "{ Repeat\n RunOverArrayIndices=A\n { Code\n Global Turn += 1\n }\n"
                          + Edit("Align=CanGrow\n AllowSplitCell=Yes\n Expression=Turn\n Formula=" + text) + "}");
        RENDER(report);
        QStringList lines;
        for (const char* turn : {" 1", " 2"}) {
            for (const QString& line : Numbered(100))
                lines += line + turn;
        }
        QCOMPARE(AllLines(report), lines);
    }

    // The number of pages is wider or narrower than the -1 that stands for it while the text is cut into pages.
    void ATextThatReadsThePageCountKeepsItsLines_data()
    {
        QTest::addColumn<QString>("properties");
        QTest::addColumn<int>("lines");
        QTest::addColumn<int>("pagesBehind");
        const QString numbers = QString("%1 ").repeated(200);
        const QString plain = "Formula=" + numbers + "\\n" + Numbered(80).join("\\n");
        const QString headings =
            "TextSource=Html\n Formula=" + numbers + "<h3>" + Numbered(80).join("</h3><h3>") + "</h3>";
        const QString onOnePage = "Align=CanGrow CanShrink\n Formula=" + numbers + "\\n" + Numbered(3).join("\\n");
        for (const int pagesBehind : {0, 10}) {
            const auto addRow = [&](const char* name, const QString& properties, int lines) {
                QTest::addRow("%s, %d pages behind", name, pagesBehind) << properties << lines << pagesBehind;
            };
            addRow("plain", "Align=CanGrow\n AllowSplitCell=Yes\n " + plain, 80);
            addRow("html", "AllowSplitCell=Yes\n " + headings, 80);
            addRow("one page", onOnePage, 3);
        }
    }
    void ATextThatReadsThePageCountKeepsItsLines()
    {
        QFETCH(QString, properties);
        QFETCH(int, lines);
        QFETCH(int, pagesBehind);
        TestReport report(Edit("Expression=Page.Count\n " + properties) + Edit("Formula=after")
                          + QString("{ PageBreak\n }\n" + Edit("Formula=further")).repeated(pagesBehind));
        RENDER(report);
        const QStringList printed = AllLines(report);
        const int first = printed.indexOf("line 1");
        QCOMPARE(printed.mid(0, first).join(' '), QString("%1 ").arg(report.PageCount()).repeated(200).trimmed());
        QCOMPARE(printed.mid(first, lines + 1), Numbered(lines) + QStringList("after"));

        const PaintedPage& last = report.Page(report.PageCount() - pagesBehind);
        QVERIFY(last.Find(Numbered(lines).last()).rect.bottom() < last.Find("after").rect.top() + 0.1);
        for (const PaintedText& piece : report.Page(1).Pieces())
            QVERIFY(piece.rect.bottom() < report.Page(1).Paper().height());
    }

    void ATextThatGetsShorterLeavesNoPageBlank()
    {
        const QString head = "Align=CanGrow\n AllowSplitCell=Yes\n Expression=If(Page.Count < 0, \"a\\na\", \"b\")\n ";
        for (int count = 65; count < 80; ++count) {
            TestReport report(Edit(head + "Formula=%1%\\n" + Numbered(count).join("\\n")));
            RENDER(report);
            QCOMPARE(AllLines(report), QStringList("b") + Numbered(count));
            QVERIFY(!report.Page(report.PageCount()).Lines().empty());
        }
    }

    void ATextThatGrowsFarStaysReadable()
    {
        const QString form = "If(Page.Count > 1, \"<p>Name</p><p>Signature</p><p>Date</p>\", \"\")";
        TestReport report(Edit("TextSource=Html\n Formula=<p>Greetings</p>%1<>\n Expression=" + form)
                          + "{ PageBreak\n }\n" + Edit("TextSource=Html\n Formula=<p>Greetings</p>"));
        RENDER(report);
        QCOMPARE(report.Page(1).Lines(), QStringList({"Greetings", "Name", "Signature", "Date"}));
        QCOMPARE(report.Page(1).Find("Greetings").rect.size(), report.Page(2).Find("Greetings").rect.size());
    }

    void AFieldThatStandsTwiceGivesOneAnswer_data()
    {
        QTest::addColumn<QString>("definition");
        const QString answer = "\n Expression=If(HasChanged(1), \"new\", \"known\")";
        QTest::newRow("over two pages") << Edit(
            "AllowSplitCell=Yes\n Align=CanGrow\n Formula=%1" + QString("\\n").repeated(100) + "%1" + answer);
        QTest::newRow("running text") << "{ ItemBlock\n Rect=0 0 1500 100\n Extent=ExtentTop\n"
                                         "{ Edit\n Extent=UpdateCursor\n Formula=%1 %1"
                                             + answer + "\n }\n}";
        QTest::newRow("cell") << "{ Grid\n Extent=ExtentTop\n { Column\n Width=500\n { Cell\n Formula=%1 %1" + answer
                                     + "\n }\n }\n}";
    }
    void AFieldThatStandsTwiceGivesOneAnswer()
    {
        QFETCH(QString, definition);
        TestReport report(definition);
        RENDER(report);
        QCOMPARE(AllLines(report).join(' '), QString("new new"));
    }

    void TimeGrowsWithTheLengthOfAText()
    {
        const auto processorTime = [](int lineCount) {
            TestReport report(Edit("Align=CanGrow\n AllowSplitCell=Yes\n Formula=" + Numbered(lineCount).join("\\n")));
            const std::clock_t start = std::clock();
            return report.Render() ? std::clock() - start : 0;
        };
        const std::clock_t shortText = processorTime(400);
        const std::clock_t longText = processorTime(8000);
        // Twenty times the lines; laid out anew for each page they take some hundred times as long.
        QVERIFY2(longText > 0 && longText < 60 * shortText, qPrintable(QString("%1, %2").arg(shortText).arg(longText)));
    }

    void AbsurdLengthsStillEndInPages_data()
    {
        QTest::addColumn<QString>("property");
        for (const char* property : {"Rect=%1 %1 Size %1 %1", "Rect=0 0 %1 %1", "InnerMargin=%1 %1 %1 %1",
                 "BaseLine=%1", "NumberAlign=WholeChar %1"}) {
            for (const char* number : {"2147483647", "-2147483648"})
                QTest::newRow(qPrintable(QString(property).arg(number))) << QString(property).arg(number);
        }
    }
    void AbsurdLengthsStillEndInPages()
    {
        QFETCH(QString, property);
        const QString text = "Formula=a b,c\n Align=CanGrow\n AllowSplitCell=Yes\n " + property;
        TestReport report(Edit(text) + Edit(text + "\n TextSource=Html") + Edit("Formula=after"));
        RENDER(report);
        QVERIFY(AllLines(report).join(' ').contains("after"));
    }

    void RunsShareALine()
    {
        TestReport report("{ Font\n FontName=Loud\n Weight=700\n TextColor=Red\n }\n"
                          "{ ItemBlock\n Rect=0 0 1500 100\n Extent=ExtentTop\n"
                          "{ Edit\n Extent=UpdateCursor\n FontName=Loud\n Formula=Test:\n }\n"
                          "{ Edit\n Extent=UpdateCursor\n Formula= a<b\n }\n"
                          "{ Edit\n Extent=UpdateCursor\n Formula=never\n PrintIf=False\n }\n}");
        RENDER(report);
        QCOMPARE(report.Page(1).Lines(), QStringList("Test: a<b"));
        QCOMPARE(report.Page(1).Find("Test:").color, QColor(Qt::red));
    }
};

ZN_TEST(TextObjectTest)
#include "TextObjectTest.moc"
