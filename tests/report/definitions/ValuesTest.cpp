#include "paint/styles/CLogFont.h"
#include "report/definitions/values/Keywords.h"
#include "report/definitions/values/StyleReaders.h"
#include "report/definitions/values/ValueReaders.h"
#include "report/objects/attributes/CPrintAttributes.h"
#include "report/objects/attributes/CPrintLineSpec.h"
#include "report/objects/code/CPrintValueSpec.h"
#include "report/output/formats/CPrintFormatGeneric.h"
#include "support/TestMain.h"

#include <QTest>

class ValuesTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void Booleans()
    {
        const struct
        {
            const char* text;
            bool value;
            std::optional<bool> strict;
        } cases[] = {
            {" Yes ; why", true, true},
            {"False", false, false},
            {"2", true, true},
            {"0", false, false},
            {"yes", false, {}},
            {"1x", true, {}},
            {"", false, {}},
        };
        for (const auto& each : cases)
            QVERIFY2(ToBoolean(each.text) == each.value && ToStrictBoolean(each.text) == each.strict, each.text);

        unsigned flags = 0x3;
        ParseFlag(u"maybe", 0x1, flags);
        ParseFlag(u" No", 0x2, flags);
        ParseFlag(u"0", 0x40, flags, true);
        QCOMPARE(flags, 0x41u);
    }

    void ListsOfWords()
    {
        QCOMPARE(ParseAlignFlags(" CenterOfRect Nothing BottomOfRect;CanShrink"), 0x1200u);
        QCOMPARE(ParseAlignFlags("CanGrow cangrow"), 0x3000000u);
        QCOMPARE(ParseStatistic("Sum OnPage Other OnRepeat"), 0x20100u);
        unsigned options = 0x2c00;
        ParseOptions(u"ExtentTop NoExtentTop AvoidVerticalBreak ExtentLeft", options);
        QCOMPARE(options, 0x2401u);
    }

    void WordsHaveTheNumbersThatDefinitionsRelyOn()
    {
        QCOMPARE(Keywords::Properties().GetCount(), 159);
        QList<unsigned> pens;
        for (const char* word : {"Solid", "Dot", "Rounded", "Flatted", "Bevel"})
            pens += *Keywords::PenStyles().Find(word);
        QCOMPARE(pens, (QList<unsigned>{0x80001, 0x80023, 0x100a1, 0x10001, 0x10051}));
        QCOMPARE(Keywords::PaperSizes().Find("Envelope B4"), 19);
        QVERIFY(!Keywords::PaperSizes().Find("B5"));
        QCOMPARE(ParseCurrencyOrder(u"NegationNumberCurrency"), 4);
        QCOMPARE(ParseCurrencyOrder(u" 7"), 7);
    }

    void Numbers()
    {
        int fixed = 0;
        QVERIFY(ParseFixed(u" -12,3456", fixed) && fixed == -12345);
        QVERIFY(ParseFixed(u"ff.5", fixed, 16) && fixed == 255500);
        QVERIFY(ParseFixed(u"99999999999999999999999", fixed) && fixed > 0);
        QVERIFY(!ParseFixed(u"-.", fixed) && fixed == NoFixedValue);

        QRect rect;
        QCOMPARE(ToQString(ReadIntRect(u" 1 2 4 8 9", rect, {})), " 9");
        QCOMPARE(rect, QRect(1, 2, 3, 6));

        CPrintValueSpec<double> real;
        ParseDoubleOrExpression(u" 2.5", real, {});
        QCOMPARE(real.Get(nullptr), 2.5);
        ParseDoubleOrExpression(u"2 * x", real, {});
        QVERIFY(real.state == CPrintValueText::State::Text);

        QString name;
        QVERIFY(ParseArrayIndex(u"ArrayIndex ( Days )", name) && name == "Days");
        QVERIFY(!ParseArrayIndex(u"ArrayIndex Days", name));

        FractionMode mode = FractionMode::Fraction;
        bool simplify = false;
        ParseFractionFormat(u" IntegralFraction Simplify", mode, simplify);
        QVERIFY(mode == FractionMode::IntegralFraction && simplify);
    }

    void Colors_data()
    {
        QTest::addColumn<QString>("text");
        QTest::addColumn<QRgb>("value");
        QTest::addColumn<QString>("expression");
        QTest::addColumn<QString>("rest");
        QTest::newRow("name") << " Red x" << 0xffff0000 << ""
                              << " x";
        QTest::newRow("0x") << "0x1200FF00" << 0xff00ff00 << ""
                            << "";
        QTest::newRow("no hex") << "0xFG x" << NoColor << ""
                                << " x";
        QTest::newRow("hex") << "hex FF0000 x" << 0xffff0000 << ""
                             << " x";
        QTest::newRow("numbers") << "255,511 0 x" << 0xffffff00 << ""
                                 << " x";
        QTest::newRow("too few") << "255,255" << NoColor << ""
                                 << "255,255";
        QTest::newRow("expression") << " Course.Color x" << NoColor << " Course.Color x"
                                    << "";
        QTest::newRow("comment") << " ; none" << NoColor << ""
                                 << " ; none";
    }

    void Colors()
    {
        QFETCH(QString, text);
        CPrintColorSpec color;
        QTEST(ToQString(ParseColor(ToZnChars(text), color, {})), "rest");
        QTEST(color.value, "value");
        QTEST(QString(color.text), "expression");
    }

    void Borders_data()
    {
        QTest::addColumn<QString>("text");
        // The left and the top line are each described by style, width and unit, colour and the three further values.
        QTest::addColumn<QString>("left");
        QTest::addColumn<QString>("top");
        const QString before = "1 1/1 ff000000 0 0 0";
        QTest::newRow("nothing") << "" << before << before;
        QTest::newRow("one side") << " Left Dash 2 Blue"
                                  << "80002 2/1 ff0000ff 0 0 0" << before;
        QTest::newRow("a width") << "3 "
                                 << "10001 3/1 ff000000 0 0 0"
                                 << "10001 3/1 ff000000 0 0 0";
        QTest::newRow("no width") << "Top Red" << before << "1 1/1 ffff0000 0 0 0";
        QTest::newRow("all of it") << "Top Rounded Twips 20 0,0,255 Cross 1 2 3" << before
                                   << "100a1 20/6 ff0000ff 1 2 3";
        QTest::newRow("none") << "None"
                              << "0 0/-1 ff000000 0 0 0"
                              << "0 0/-1 ff000000 0 0 0";
    }

    void Borders()
    {
        QFETCH(QString, text);
        CPrintAttributes attributes;
        ParseBorder(u"1", attributes, {});
        ParseBorder(ToZnChars(text), attributes, {});
        const auto describe = [&](CFrameElement::Side side) {
            const CFrameLine& line = attributes.GetResolvedLine(side, {});
            return QString::asprintf("%x %d/%d %x %d %d %d", line.style, line.width.value, int(line.width.unit),
                line.brush.color, line.secondLine, line.gap, line.dash);
        };
        QTEST(describe(CFrameElement::Left), "left");
        QTEST(describe(CFrameElement::Top), "top");
    }

    void Brushes()
    {
        CPrintBrushSpec brush;
        ParseBrushColor(u"Green", brush, {});
        QCOMPARE(brush.brush.style, int(BrushKind::Solid));
        ParseBrushWord(u" DiagonalUp", brush);
        QVERIFY(brush.brush.style == BrushKind::Hatched && brush.brush.hatch == 3 && brush.color.value == 0xff00ff00);
        ParseBrushWord(u"Gray40", brush);
        QCOMPARE(brush.color.value, 0xff8aa8a8);
        ParseBrushScale(u"2 0", brush);
        QCOMPARE(*brush.brush.transform, QTransform::fromScale(2, 2));
    }

    void Underlines()
    {
        CLogFont font;
        std::optional<CPrintFontLine> line;
        ParseUnderline(u" Yes", font, line, {});
        QVERIFY(font.underline && !line);

        ParseUnderline(u"Twips 30 2 Red Dash", font, line, {});
        QVERIFY(line->offset == (CUnitValue{30, MeasureUnit::Twips}));
        QPen pen;
        QVERIFY(line->MakeLinePen(pen));
        QVERIFY(pen.width() == 2 && pen.color() == Qt::red && pen.style() == Qt::DashLine);
    }
};

ZN_TEST(ValuesTest)
#include "ValuesTest.moc"
