#include "paint/styles/CFontElementPool.h"
#include "support/TestMain.h"

#include <QPrinter>
#include <QTemporaryDir>
#include <QTest>

namespace {

CLogFont MakeFont(int height, int weight = 400)
{
    CLogFont font;
    font.height = height;
    font.weight = weight;
    font.SetFaceName(QStringLiteral("DejaVu Sans"));
    return font;
}

} // namespace

class CFontElementTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void RecordsBecomeFonts()
    {
        CLogFont record = MakeFont(125, 700);
        record.orientation = 900;
        record.pitchAndFamily = 0x31;
        CFontWithAngle font;
        LogFontToQFont(font, record);
        QCOMPARE(font.pointSizeF(), 12.5);
        QVERIFY(font.bold());
        QVERIFY(font.fixedPitch());
        QCOMPARE(font.styleHint(), QFont::TypeWriter);
        QCOMPARE(font.angle, -90.0);
        record.weight = 699;
        LogFontToQFont(font, record);
        QVERIFY(!font.bold());
        record.SetFaceName(QString(40, 'x'));
        QCOMPARE(record.faceName.size(), 31);
    }

    void WhatIsMissingComesFromTheDefaults()
    {
        CFontElement element;
        QVERIFY(!element.GetFont(nullptr));
        QVERIFY(!element.GetLogFont());
        const CLogFont empty;
        element.SetLogFont(&empty);
        QCOMPARE(element.GetFont(nullptr)->family(), QStringLiteral("Arial"));
        QCOMPARE(element.GetFont(nullptr)->pointSizeF(), 10.0);
    }

    void OtherUnitsAndByteOrdersAreConverted()
    {
        CFontElement element;
        element.SetTextColorFromWindows(0x000c0b0a);
        QCOMPARE(element.GetTextColor(), QRgb(0xff0a0b0c));
        element.SetLogFontDecipoints(MakeFont(12));
        QCOMPARE(element.GetFont(nullptr)->pointSizeF(), 12.0);
        element.ClearLogFont();
        QVERIFY(*element.GetLogFont() == CLogFont());
        QCOMPARE(element.GetFont(nullptr)->pointSizeF(), 12.0);
    }

    void AnglesAreBroughtIntoOneTurn_data()
    {
        QTest::addColumn<int>("given");
        QTest::addColumn<int>("stored");
        QTest::newRow("negative") << -900 << 2700;
        QTest::newRow("a whole turn") << 3600 << 0;
        QTest::newRow("far below") << -7300 << 3500;
    }
    void AnglesAreBroughtIntoOneTurn()
    {
        QFETCH(int, given);
        CLogFont font = MakeFont(100);
        font.orientation = given;
        QTEST(CFontElement(&font, nullptr).GetLogFont()->orientation, "stored");
    }

    void AnElementReadsThroughItsSource()
    {
        const CLogFont font = MakeFont(100);
        const CFontElementPtr source = CFontElementPool::Share(CFontElement(&font, nullptr));
        const CFontElementPtr element = CFontElementPool::Share(CFontElement());
        element->SetInheritSources(source, CFontElement::FontPart, true);
        const CLogFont larger = MakeFont(200);
        source->SetLogFont(&larger);
        QCOMPARE(element->GetLogFont()->height, 200);
        QCOMPARE(element->GetFont(nullptr)->pointSizeF(), 20.0);
        element->SetInheritSources(element, CFontElement::FontPart, true);
        QVERIFY(!element->GetLogFont());
    }

    void AFollowerKeepsWhatItChanged()
    {
        const CLogFont font = MakeFont(100);
        const CFontElementPtr source = CFontElementPool::Share(CFontElement(&font, nullptr));
        const CFontElementPtr follower = CFontElementPool::Share(*source);
        QVERIFY(source != follower);
        follower->SetInheritSources(source, CFontElement::FontPart | CFontElement::TextColorPart, false);
        const CLogFont bold = MakeFont(100, 700);
        follower->SetLogFont(&bold);

        const CLogFont larger = MakeFont(200);
        source->SetLogFont(&larger);
        source->SetTextColor(0xff112233);
        QCOMPARE(follower->GetLogFont()->height, 200);
        QCOMPARE(follower->GetLogFont()->weight, 700);
        QCOMPARE(follower->GetTextColor(), QRgb(0xff112233));
    }

    void ThePoolKeepsOnlyWhatIsHeldOrFollowed()
    {
        CFontElementPool pool;
        CFontElementPtr source = pool.AddCopy(CFontElement());
        CFontElementPtr follower = pool.AddCopy(*source);
        follower->SetInheritSources(source, CFontElement::FontPart, false);
        source = nullptr;
        QCOMPARE(pool.GetCount(), 3);
        follower = nullptr;
        QCOMPARE(pool.GetCount(), 1);
        QCOMPARE(pool.GetDefaultElement()->GetLogFont()->height, 100);
    }

    void PrintersHaveTheirOwnFonts()
    {
        const CLogFont font = MakeFont(100);
        const CFontElement element(&font, nullptr);
        QTemporaryDir folder;
        QPrinter printer(QPrinter::HighResolution);
        printer.setOutputFormat(QPrinter::PdfFormat);
        printer.setOutputFileName(folder.filePath(QStringLiteral("a.pdf")));
        QmPainter painter(&printer);
        const CFontPtr printed = element.GetFont(&painter);
        QVERIFY(printed != element.GetFont(nullptr));
        QVERIFY(printed == element.GetFont(&painter));
        QVERIFY(element.GetLineHeightForPainter(&painter) > 5 * element.GetLineHeightForPainter(nullptr));

        QImage image(10, 10, QImage::Format_RGB32);
        QmPainter coarse(&image);
        QVERIFY(printed != element.GetFont(&coarse));
    }

    void ZoomReachesAllElements()
    {
        CFontElementPool& pool = CFontElementPool::Global();
        const CLogFont font = MakeFont(100);
        const CFontElementPtr element = CFontElementPool::Share(CFontElement(&font, nullptr));
        const int height = element->GetLineHeightForPainter(nullptr);
        pool.SetZoom(CMetricsContext(), 200);
        QCOMPARE(element->GetFont(nullptr)->pointSizeF(), 20.0);
        QVERIFY(element->GetLineHeightForPainter(nullptr) > height * 3 / 2);
        pool.SetZoom(CMetricsContext(), 100);
        QCOMPARE(element->GetLineHeightForPainter(nullptr), height);
    }

    void CombiningTakesTheLargerParts()
    {
        const CLogFont small = MakeFont(100, 700);
        const CLogFont large = MakeFont(200);
        const CFontElementPtr a = new CFontElement(&small, nullptr);
        const CFontElementPtr b = new CFontElement(&large, nullptr);
        const CFontElementPtr both = CombineFontElements(a, b);
        QCOMPARE(both->GetLogFont()->height, 200);
        QCOMPARE(both->GetLogFont()->weight, 700);
        QVERIFY(CombineFontElements(both, a) == both);
        QVERIFY(CombineFontElements(b, both) == both);
        QVERIFY(CombineFontElements({}, b) == b);
    }

    void TurnedTextStandsUpright()
    {
        CLogFont font = MakeFont(120);
        font.orientation = 900;
        const CFontElement element(&font, nullptr);
        QImage image(200, 200, QImage::Format_RGB32);
        image.fill(Qt::white);
        {
            QmPainter painter(&image);
            painter.setFont(*element.GetFont(&painter));
            DrawClippedText(painter, QStringLiteral("Maandag"), {50, 0, 100, 200}, element,
                DrawTextFlag::Center | DrawTextFlag::VCenter);
        }
        QRegion ink;
        for (int y = 0; y < 200; ++y) {
            for (int x = 0; x < 200; ++x) {
                if (image.pixelColor(x, y).lightness() < 128)
                    ink += QRect(x, y, 1, 1);
            }
        }
        const QRect box = ink.boundingRect();
        QVERIFY(box.height() > 3 * box.width());
        QVERIFY((box.center() - QPoint(100, 100)).manhattanLength() < 12);
    }
};

ZN_TEST(CFontElementTest)
#include "CFontElementTest.moc"
