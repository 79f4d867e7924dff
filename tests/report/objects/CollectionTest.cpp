#include "report/objects/repeat/ListReport.h"
#include "support/TestMain.h"

#include <QTest>

namespace {

// The free area is 100 mm high and begins at the paper's top.
const QString Paper = "{ PageSetup | Papersize=A4 | Margin=0 0 0 1970 | } | ";

// A line of text; three of them fit on a page.
QString Line(const QString& expression)
{
    return "{ Edit | Rect=0 0 300 300 | Extent=ExtentTop | Expression=" + expression + " | } | ";
}

QString Collection(const QString& body)
{
    return "{ Collection | " + body + " | } | ";
}

} // namespace

class CollectionTest : public QObject
{
    Q_OBJECT
private Q_SLOTS:
    void PrintsItsChildren_data()
    {
        QTest::addColumn<QString>("definition");
        // Each text with its distance from the top in millimetres.
        QTest::addColumn<QString>("pages");
        const QString heading = "{ Edit | Rect=0 0 300 200 | Extent=ExtentTop | Formula=H | } | ";
        const QString footer =
            "{ Edit | Rect=0 FromBottom 300 300 FromBottom 0 | Extent=ExtentBottom | Expression=0 | } | ";

        QTest::newRow("between others") << Line("1") + Collection(Line("2")) + Line("3") << "1@0 2@30 3@60";
        QTest::newRow("over pages") << Line("1") + Collection(Line("2") + Line("3") + Line("4")) + Line("5")
                                    << "1@0 2@30 3@60 / 4@0 5@30";
        QTest::newRow("a footer and a line")
            << Collection(footer + Line("1")) + Line("2") + Line("3") << "0@70 1@0 2@30 / 3@0";
        QTest::newRow("a heading for every page")
            << Collection(heading) + Line("1") + Line("2") + Line("3") << "H@0 1@20 2@50 / H@0 3@20";
        QTest::newRow("an inner margin") << Collection("InnerMargin=0 100 0 50 | " + Line("1")) + Line("2")
                                         << "1@10 2@45";
        QTest::newRow("a place of its own")
            << Collection("Rect=0 0 900 500 | Extent=ExtentTop | " + Line("1")) + Line("2") << "1@0 2@50";
        QTest::newRow("a condition") << Collection("PrintIf=False | " + Line("1")) + Line("2") << "2@0";
        QTest::newRow("its variables") << Collection("Set <Init> N = 7 | " + Collection(Line("N"))) << "7@0";
        QTest::newRow("in a repeat") << "{ Repeat | Items=#4 | " + Collection(Line("Item")) + "} | " + Line("5")
                                     << "1@0 2@30 3@60 / 4@0 5@30";
    }
    void PrintsItsChildren()
    {
        QFETCH(QString, definition);
        ListReport report(Paper + definition);
        QVERIFY2(report.Render(), qPrintable(report.Messages().join('\n')));
        QStringList pages;
        for (int number = 1; number <= report.PageCount(); ++number) {
            QStringList texts;
            for (const PaintedText& piece : report.Page(number).Pieces())
                texts += piece.text + '@' + QString::number(qRound(piece.rect.top()));
            pages += texts.join(' ');
        }
        QTEST(pages.join(" / "), "pages");
    }
};

ZN_TEST(CollectionTest)
#include "CollectionTest.moc"
