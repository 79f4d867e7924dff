#include "report/definitions/document/CPrintDocumentFile.h"
#include "report/definitions/positions/CDimensionalText.h"
#include "report/objects/attributes/CPrintAttributes.h"
#include "report/objects/attributes/CPrintLineSpec.h"
#include "report/output/run/CPrintObjects.h"
#include "report/support/TestReport.h"
#include "support/TestMain.h"

#include <QTest>

namespace {

// "number/unit" for each edge, with > for the far side and # for a size; "-" when not given.
QString Describe(const CDimensionalRect& rect)
{
    QStringList edges;
    for (int side = 0; side < 4; ++side) {
        const CDimensionalValue& value = rect.values[side];
        edges += QString(rect.flags[side] & CDimensionalRect::DimFromFarSide ? ">" : "")
                 + (rect.flags[side] & CDimensionalRect::DimIsSize ? "#" : "")
                 + (value.IsGiven() ? QString("%1/%2").arg(value.GetValue()).arg(int(value.unit)) : "-");
    }
    return edges.join(' ');
}

} // namespace

// Positions, sizes and looks that are written as texts.
class DimensionTextTest : public QObject
{
    Q_OBJECT

    CDefinitionSource Reading() const { return CDefinitionSource(m_report.Document()); }
    CDefinitionSource In(const char* object) const
    {
        return CDefinitionSource(m_report.Document(), m_report.Document()->FindVariableContext(object));
    }

    TestReport m_report{"{ Code\n Name=Small\n Set Step=2\n }\n{ Code\n Name=Large\n Set Step=255\n }"};

private Q_SLOTS:
    void initTestCase() { QVERIFY2(m_report.Render(), qPrintable(m_report.Messages().join('\n'))); }

    void ReadsRectangles_data()
    {
        QTest::addColumn<QString>("text");
        QTest::addColumn<QString>("edges");
        const auto row = [](const char* text, const char* edges) { QTest::newRow(text) << text << edges; };
        row(" 100 -200 +300 400 ; note", "100/2 -200/2 300/2 400/2");
        row("Twips 1 2 HiMetric 3 4", "1/6 2/6 3/3 4/6");
        row("50 % 60 WholeChar 1 Character 2", "50/2 60/12 1/11 2/9");
        row("FromRight 100 0 FromLeft 0 50", ">100/2 0/2 >0/2 50/2");
        row("10 10 Size 300 200", "10/2 10/2 #300/2 #200/2");
        row("10 10 RightSize 300 200", "10/2 10/2 #300/2 200/2");
        row("0 0 FromRightRightSize 3 FromTopSize 4", "0/2 0/2 >#3/2 >#4/2");
        row("0 0 FromRight RightSize 100 5", "0/2 0/2 >- -");
        row("2.5 3 4 5", "2/2 - - -");
        row("1 Metres 2 3 4", "1/2 - - -");
        row("(Step * 10) 0 Twips (Object(Large).Step) 100", "20/2 0/2 255/6 100/2");
        row(" ", "- - - -");
    }
    void ReadsRectangles()
    {
        QFETCH(QString, text);
        CDimensionalTextRect rect;
        rect.Parse(u"FromRight 9 9 9 9", Reading());
        rect.Parse(QCString(text).GetWideBuffer(), Reading());
        QTEST(Describe(rect.Resolve(In("Small"))), "edges");
    }

    void AnExpressionSeesTheObjectThatItIsResolvedFor()
    {
        CDimensionalText text;
        QCOMPARE(QCString(text.Parse(u"(Step) Red", Reading())).trimmed(), "Red");
        text.Parse(u"7", Reading());
        QCOMPARE(text.Resolve(In("Small")).GetValue(), 2);
        QCOMPARE(text.Resolve(In("Large")).GetValue(), 255);
    }

    void APairIsOneValueTwice()
    {
        CDimensionalTextPair pair;
        QVERIFY(pair.IsEmpty());
        pair.Parse(u"LoEnglish 5 20", Reading());
        QCOMPARE(pair.Resolve(Reading()).vertical.Evaluate(), (CUnitValue{5, MeasureUnit::HundredthInches}));
    }

    void OneBorderLeavesTheOthers()
    {
        CPrintBrushSpec blue;
        blue.SetColor(qRgb(0, 0, 255));
        CPrintAttributes attributes;
        attributes.SetAllBorders(Qt::SolidLine, {3, MeasureUnit::Twips}, blue);
        attributes.SetBorderValue(CPrintAttributes::ThirdValue, 8);
        attributes.SetBorder(CFrameElement::Left, Qt::DashLine, {1, MeasureUnit::Pixels}, {});

        const CFrameElement& frame = attributes.GetFrame(Reading());
        QVERIFY(!frame.flags.testFlag(CFrameElement::Uniform));
        QCOMPARE(frame.lines[CFrameElement::Left].style, unsigned(Qt::DashLine));
        QCOMPARE(frame.lines[CFrameElement::Top].brush.color, qRgb(0, 0, 255));
        QCOMPARE(frame.lines[CFrameElement::Top].gap, 8);
        attributes.ClearBorders();
        QVERIFY(!attributes.HasBorder() && !attributes.GetFrame(Reading()).HasBorder());
    }

    void AColourIsComputedForTheFirstWhoAsks()
    {
        CPrintAttributes attributes;
        attributes.EditBrush().color.SetText("Step");
        QVERIFY(attributes.HasAnyText());
        QCOMPARE(attributes.GetFrame(In("Large")).GetBrush()->color, qRgb(255, 0, 0));
        QCOMPARE(attributes.GetFrame(In("Small")).GetBrush()->color, qRgb(255, 0, 0));
    }

    void ALineChangesWhatItGives()
    {
        QPen pen(Qt::green, 9, Qt::DotLine);
        CPrintLineSpec line;
        QVERIFY(!line.MakePen(In("Small"), pen));
        line.style = PenWord::InsideFrame | Qt::RoundCap;
        QVERIFY(line.MakePen(In("Small"), pen));
        QCOMPARE(pen, QPen(Qt::green, 9, Qt::SolidLine, Qt::RoundCap, Qt::MiterJoin));
        line.SetWidthText("(Step + 1)");
        line.MakePen(In("Small"), pen);
        QCOMPARE(pen.width(), 3);
    }
};

ZN_TEST(DimensionTextTest)
#include "DimensionTextTest.moc"
