#include "base/time/CCurrency.h"
#include "grid/cells/CCellValue.h"
#include "grid/cells/TypedTexts.h"
#include "grid/editing/CEditComment.h"
#include "grid/editing/CellInput.h"
#include "support/LocaleScope.h"
#include "support/TestMain.h"

#include <QTest>

using Result = CCellValue::ParseResult;

class CellValueTest : public QObject
{
    Q_OBJECT
private Q_SLOTS:
    void MakesTextsOfValues()
    {
        CCellValue value;
        value.SetInteger(-5, 16);
        QCOMPARE(value.text, QCString("fffffffb"));
        value.SetShort(-1, 16);
        QCOMPARE(value.text, QCString("ffffffffffffffff"));
        value.SetInt64(-5000000000);
        QCOMPARE(value.text, QCString("-5000000000"));
        value.SetColour(0x112233);
        QCOMPARE(value.text, QCString("#112233"));
        QCOMPARE(value.GetValue32(), 0x332211);
    }

    void ClearsWhatIsNamed()
    {
        CCellValue value;
        value.SetColour(0x112233);
        value.infoText = "info";
        value.span = {1, 0};
        value.Clear(CellPart::OnlyNamed | CellPart::KeepKind | CellPart::Value);
        QCOMPARE(value.GetKind(), CellKind::Colour);
        QCOMPARE(value.GetValue<QRgb>(), NoColor);
        QVERIFY(value.text.isEmpty() && value.infoText == u"info" && value.span == QPoint(1, 0));
        value.Clear();
        QCOMPARE(value.ToRecord(), CCellValue().ToRecord());
        QVERIFY(value.infoText.isEmpty() && value.span.isNull());
    }

    void TellsWhoseFrameALineIsFrom()
    {
        CCellValue value;
        value.fontElement = CFontElementPtr(new CFontElement);
        value.fontElement->GetFrame().SetUniformLine(Qt::SolidLine, 2, 0xff0000ff, MeasureUnit::Pixels);
        CPenRecord line;
        QVERIFY(!value.GetFrameLine(CFrameElement::Top, line));
        QCOMPARE(line.color, 0xff0000ff);
        value.frame.SetUniformLine(Qt::SolidLine, 1, 0xffff0000, MeasureUnit::Pixels);
        QVERIFY(value.GetFrameLine(CFrameElement::Top, line));
        QCOMPARE(line.color, 0xffff0000);
    }

    void CheckBoxesKeepTheOtherBits()
    {
        CCellValue value;
        value.SetBitCheck(0x12, 0x6);
        QVERIFY(value.text == u"1" && !value.IsChecked());
        value.ToggleCheck();
        QCOMPARE(value.GetValue32(), 0x10);
        value.SetBitCheck2Inverted(0x10, 0, 1, 8);
        QVERIFY(value.IsChecked());
        value.ToggleCheck();
        QVERIFY(!value.IsChecked());
        QCOMPARE(value.GetValue8(), 0x800000011);
    }

    void ParsesTexts()
    {
        const struct
        {
            CellKind kind;
            const char* text;
            Result result;
            quint32 word;
            CellFlags flags = {};
        } cases[] = {
            {CellKind::Integer, "7", Result::Ok, 7, CellFlag::RangeTest},
            {CellKind::Integer, "12", Result::OutOfRange, 12, CellFlag::RangeTest},
            {CellKind::Integer, "7abc", Result::Ok, 7, CellFlag::RangeTest},
            {CellKind::Integer, "99+", Result::OutOfRange, 99, CellFlag::RangeTest},
            {CellKind::Integer, "2147483648", Result::OutOfRange, 0},
            {CellKind::Short, "70000", Result::OutOfRange, 0},
            {CellKind::Short, "-32768", Result::Ok, 0x8000},
            {CellKind::Short, "7 * 10000", Result::OutOfRange, 0, CellFlag::Expression},
            {CellKind::Byte, "256", Result::OutOfRange, 0},
            {CellKind::Int64, "9223372036854775808", Result::OutOfRange, 0},
            {CellKind::UInt64, "18446744073709551615", Result::Ok, 0xffffffff},
            {CellKind::UInt64, "18446744073709551616", Result::OutOfRange, 0},
            {CellKind::Float, "1e60", Result::OutOfRange, 0},
            {CellKind::Currency, "1000000000000000", Result::OutOfRange, 0},
            {CellKind::Fraction, "3000000000/7", Result::OutOfRange, 0},
            {CellKind::Integer, "2 * (3 + 4)", Result::Ok, 14, CellFlag::Expression},
            {CellKind::Integer, "2 * (", Result::BadExpression, 0, CellFlag::Expression},
            {CellKind::Byte, "12x", Result::NotANumber, 12},
            {CellKind::UInteger, "4000000000", Result::Ok, 4000000000},
            {CellKind::UInteger, "4000000000", Result::Ok, 4000000000, CellFlag::Expression},
            {CellKind::UInteger, "-1", Result::OutOfRange, 0},
            {CellKind::Float, "1,5", Result::Ok, 0x3fc00000},
            {CellKind::Fraction, "1 1/2", Result::Ok, 3},
            {CellKind::Currency, "2", Result::Ok, 2 * CCurrency::Scale},
            {CellKind::Date, "tomorrow", Result::NotADate, 0},
            {CellKind::Colour, "#ff8000", Result::Ok, 0x0080ff},
            {CellKind::Colour, "0x0080ff", Result::Ok, 0x0080ff},
            {CellKind::Colour, "100% 50% 0%", Result::Ok, 0x007fff},
            {CellKind::Colour, "f80", Result::Ok, 0x0088ff},
            {CellKind::Colour, "ab", Result::Ok, 0xababab},
            {CellKind::Colour, "0 0 0", Result::Ok, NoColor},
            {CellKind::Colour, "255 128", Result::NotAColour, 0},
            {CellKind::Colour, "300 0 0", Result::NotAColour, 0},
            {CellKind::Colour, "red", Result::NotAColour, 0},
            {CellKind::Colour, "beige", Result::NotAColour, 0},
            {CellKind::Colour, "#red", Result::NotAColour, 0},
        };
        for (const auto& test : cases) {
            CCellValue value;
            value.SetKind(test.kind);
            value.SetRange(0, 10);
            value.flags = test.flags;
            value.text = test.text;
            QVERIFY2(value.ParseText() == test.result, test.text);
            QCOMPARE(value.GetValue<quint32>(), test.word);
        }
    }

    void ReadsBackTheBitsThatItShows()
    {
        CCellValue value;
        value.SetInteger(-5, 16);
        QCOMPARE(value.ParseText(), Result::Ok);
        QCOMPARE(value.GetValue32(), -5);
        value.SetShort(-5, 16);
        QCOMPARE(value.ParseText(), Result::Ok);
        QCOMPARE(value.GetValue<qint16>(), qint16(-5));
    }

    void ASignOrAWeekIsNoDayOfTheMonth()
    {
        const LocaleScope flemish(QLocale("nl_BE"));
        CCellValue value;
        value.SetKind(CellKind::Date);
        const auto parse = [&](const char* text) {
            value.text = text;
            return value.ParseText() == Result::Ok ? COleDateTime(value.GetValue<double>()).GetDate() : QDate();
        };
        for (const auto& [text, days] : {std::pair("+2", 2), {" -7", -7}}) {
            // Midnight may pass meanwhile.
            const QDate before = QDate::currentDate();
            const QDate counted = parse(text).addDays(-days);
            QVERIFY2(counted == before || counted == QDate::currentDate(), text);
        }
        const QDate week = parse("W12");
        QCOMPARE(week.month(), 3);
        QCOMPARE(QString(value.text), week.toString("dd/MM/yyyy"));
        QCOMPARE(parse("W54"), QDate());
        QCOMPARE(parse("+2 3"), QDate());
    }

    void ParsesDates()
    {
        const QDateTime now({2024, 3, 10}, {9, 0});
        // clang-format off
        const struct { const char* text; const char* date; } cases[] = {
            {"31", "2024-03-31T00:00:00"}, {"1503", "2024-03-15T00:00:00"}, {"150324 1230", "2024-03-15T12:30:00"},
            {"150375", "1975-03-15T00:00:00"}, {"150374 7", "2074-03-15T07:00:00"}, {"1032025", "2025-03-01T00:00:00"},
            {"+2", "2024-03-12T09:00:00"}, {"W2", "2024-01-08T09:00:00"}, {"W54", ""},
            {"3002", ""}, {"15 1275", ""}, {"+99999999999", ""},
        };
        // clang-format on
        for (const auto& test : cases)
            QCOMPARE(ParseShortDate(test.text, now).value_or(COleDateTime()).GetQDateTime().toString(Qt::ISODate),
                test.date);

        const LocaleScope flemish(QLocale("nl_BE"));
        CCellValue value;
        value.SetDate(COleDateTime(now));
        for (const char* text : {"15/03/2024", "15032024"}) {
            value.text = text;
            QCOMPARE(value.ParseText(), Result::Ok);
            QCOMPARE(COleDateTime(value.GetValue<double>()).GetDate(), QDate(2024, 3, 15));
        }
        value.SetRange(COleDateTime(QDate(2024, 1, 1)), COleDateTime(now));
        value.text = "15/03/2024";
        QCOMPARE(value.ParseText(), Result::NotADate);
    }

    void AcceptsCharactersByKind()
    {
        const struct
        {
            CellKind kind;
            int radix;
            const char* accepted;
            const char* refused;
        } cases[] = {
            {CellKind::UShort, 10, "09*", "-a."},
            {CellKind::Integer, 8, "-7", "8"},
            {CellKind::UInteger, 16, "fF", "g"},
            {CellKind::Double, 10, "eE.,", "x"},
            {CellKind::Currency, 10, ",", "e"},
            {CellKind::Text, 10, "x-", ""},
        };
        for (const auto& test : cases) {
            CCellValue value;
            value.SetKind(test.kind, test.radix);
            for (const QChar character : QString(test.accepted) + test.refused)
                QCOMPARE(AcceptsCharacter(value, character), QString(test.accepted).contains(character));
        }
    }

    void ACommentKeepsItsLength()
    {
        QTextEdit editor;
        CEditComment comment;
        comment.Attach(&editor);
        comment.SetMaxLength(10);
        editor.insertPlainText("0123456789abcde");
        QCOMPARE(comment.GetText(), QCString("0123456789"));
    }
};

ZN_TEST(CellValueTest)
#include "CellValueTest.moc"
