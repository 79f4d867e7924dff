#include "Evaluation.h"
#include "support/TestMain.h"

#include <QTest>

// Tests the parser, the operators and the built-in functions together, from an expression's text to its value.
class ExpressionTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void Evaluate_data();
    void Evaluate();
    void EvaluateLargeText_data();
    void EvaluateLargeText();
    void RefuseText_data();
    void RefuseText();
};

void ExpressionTest::Evaluate_data()
{
    QTest::addColumn<QString>("expected");
    const std::pair<const char*, const char*> rows[] = {
        // precedence and grouping
        {"1 + 2 * 3", "Long 7"},
        {"(1 + 2) * 3", "Long 9"},
        {"10 - 4 - 3", "Long 3"},
        {"3 > 2 > 1", "Bool 1"},
        {"1 < 0 < 1", "Bool 0"},
        {"6 & 3 == 3", "Long 0"},
        {"1 || 0 && 0", "Bool 1"},
        {"5 | 2 ^ 3 & 6", "Long 5"},
        {"1 + 2;", "Long 3"},
        // whole numbers
        {"2147483647 + 1", "Long -2147483648"},
        {"-7 % 3", "Long -1"},
        {"7 % 0", "Long -"},
        {"(-2147483647 - 1) % -1", "Long -"},
        {"0x1F", "ULong 31"},
        {"0xFFFFFFFF + 1", "Long 0"},
        {"3000000000", "Long 2147483647"},
        {"~0", "Long -1"},
        {"~1.5", "Double -"},
        {"-(3)", "Long -3"},
        {"--3", "Long 3"},
        {"- 5", "Long -5"},
        {"-(0x10)", "ULong -"},
        {"+5", "Long 5"},
        // fractions, also from the division of whole numbers
        {"3/4", "Fraction 3/4"},
        {"(7) / 2", "Fraction 7/2"},
        {"(7) / 0", "Fraction -"},
        {"1/2 + 1/3", "Fraction 5/6"},
        {"1/2 == 2/4", "Bool 1"},
        {"-1/2 < 1/3", "Bool 1"},
        {"1/2 - ToFraction(-2147483648)", "Fraction -"},
        {"Ceil(ToFraction(-2147483648))", "Fraction -2147483648"},
        {"ToLong(-7/2)", "Long -3"},
        // real numbers
        {"1.5e2", "Double 150"},
        {".5", "Double 0.5"},
        {"7.0 / 2", "Double 3.5"},
        {"1.5 / 0", "Double -"},
        {"0.1 * 3 == 0.3", "Bool 0"},
        {"ToFloat(0.5) == 1/2", "Bool 1"},
        {"-ToFloat(2)", "Float -2"},
        {"1.5 + 1/2", "Double 2"},
        // money
        {"ToCurrency(\"12.50\")", "Currency 12.5000"},
        {"ToCurrency(1) / ToCurrency(3)", "Currency .3333"},
        {"ToCurrency(-2) / 3", "Currency -.6667"},
        {"ToCurrency(2.5) * ToCurrency(1.5)", "Currency 3.7500"},
        {"ToCurrency(1) / 0", "Currency -"},
        {"ToCurrency(900000000000) * ToCurrency(900000000000)", "Currency -"},
        {"ToCurrency(5) > 4", "Bool 1"},
        // texts
        {"abc + \"d e\"", "String abcd e"},
        {"5 + \"a\"", "String 5a"},
        {"\"a\" - \"b\"", "String -"},
        {"B < a", "Bool 1"},
        {"\"\\x41\\t\\\"\"", "String A\t\""},
        {"@\"a\\tb\"", "String a\\tb"},
        {"a\\+b", "String a+b"},
        {"Trim", "String Trim"},
        {"\"True\"", "Bool 1"},
        {"true", "String true"},
        {"1 + *", "String 1*"},
        // truth values
        {"True && No", "Bool 0"},
        {"!5", "Bool 0"},
        {"0 || 7", "Bool 7"},
        {"(1 % 0) || 1", "Bool -"},
        {"0 && (1 % 0)", "Bool 0"},
        {"Null == Null", "Bool 1"},
        // dates
        {"#2021/09/01 08:30:00#", "Date 2021-09-01 08:30:00"},
        {"#2021/9/1 8:30:0#", "Date 2021-09-01 08:30:00"},
        {"AddDays(#2021/09/30 08:30:00#, 2)", "Date 2021-10-02 08:30:00"},
        {"Date(2024, 2, 30)", "Date -"},
        {"Date(2024, 2, 3, 14, 75)", "Date -"},
        {"Date(2024, 2, 29, 7)", "Date 2024-02-29 07:00:00"},
        {"Year(Date(2024, 3, 5)) * 100 + Month(Date(2024, 3, 5))", "Long 202403"},
        {"Date(2024, 1, 1) + 1", "Date -"},
        {"Date(2024, 1, 1) + 0.5", "Double 45292.5"},
        {"Date(2024, 1, 1) < Date(2024, 1, 2)", "Bool 1"},
        {"StartTrimester<=Now", "Bool 1"},
        // an assignment has no value, even when its target is a constant
        {"a = 5", "Bool -"},
        // rounding
        {"Round(2.5)", "Double 3"},
        {"Round(-2.5)", "Double -2"},
        {"Ceil(-1.5)", "Double -1"},
        {"Ceil(7, 5)", "Long 10"},
        {"Floor(7, 5)", "Long 5"},
        {"Round(7, 0)", "Long -"},
        {"Round(1, 2, 3)", "Long -"},
        {"Floor(-7/2)", "Fraction -4"},
        {"Ceil(-7/2)", "Fraction -3"},
        {"Round(5/2)", "Fraction 3"},
        {"Round(7/8, 1/4)", "Fraction 4/4"},
        {"Floor(ToCurrency(-1.5))", "Currency -2.0000"},
        {"Round(ToCurrency(-1.6))", "Currency -2.0000"},
        {"Round(ToCurrency(-1.25), 0.5)", "Currency -1.5000"},
        {"Round(ToCurrency(1), 0.57)", "Currency 1.1400"},
        {"Floor(\"2.7\")", "Double 2"},
        {"Ceil(Date(2024, 2, 29, 0, 1))", "Date 2024-03-01 00:00:00"},
        {"Round(Date(2024, 2, 29, 11, 59))", "Date 2024-02-29 00:00:00"},
        {"Round(Date(2024, 2, 29), 2)", "Date -"},
        // Max, Min, If
        {"Max(1, 2.5, 2)", "Double 2.5"},
        {"Min(3/4, 1/2)", "Fraction 1/2"},
        {"Max(apple, Banana)", "String apple"},
        {"Max(1, 1 % 0)", "Long -"},
        {"Max()", "Unknown -"},
        {"If(1, 2, 3.5)", "Double 2"},
        {"If(0, 2, text)", "String text"},
        {"If(0, 2)", "Unknown -"},
        {"If(1 % 0, yes, no)", "String no"},
        {"If(IsFirstEncounter(1), first, \"\")", "String first"},
        // text functions
        {"Left(abc, 5) + Left(abc, -1) + Left(abc, 1)", "String abcabca"},
        {"Right(abc, 2)", "String bc"},
        {"Mid(abcdef, 2, 3)", "String cde"},
        {"Mid(abc, 10)", "String "},
        {"Len(abc)", "Long 3"},
        {"Pos(abcabc, c)", "Long 2"},
        {"Pos(abcabc, a, -2)", "Long -1"},
        {"Pos(abc, \"\")", "Long 0"},
        {"PosReverse(abcabc, c)", "Long 5"},
        {"PosReverse(abcabc, c, 5)", "Long 2"},
        {"PosReverse(abcabc, a, 0)", "Long -1"},
        {"PosReverse(abc, \"\")", "Long -1"},
        {"Replace(\"a.b.c\", \".\", \"--\")", "String a--b--c"},
        {"SkipFrom(\"name;rest\", \";\")", "String name"},
        {"SkipFrom(name, \";\")", "String name"},
        {"MergeWhiteCharacters(\"\\t\\ta \\n b\")", "String  a b"},
        {"Trim(\"  a \\n\") + TrimNL(\" \\nb \")", "String ab"},
        {"ProperCase(\"o'neil-smith jr. 4th\")", "String O'neil-Smith Jr. 4Th"},
        {"HtmlEncode(\"a<b & \\\"c\\\" 'd'\\x08\")", "String a&lt;b &amp; &quot;c&quot; &#39;d&#39;"},
        {"HtmlDecode(\"1 &lt; 2 &#65;&quot;&foo;\")", "String 1 < 2 A\"&foo;"},
        {"CEscape(@\"a\\x41\\n\")", "String aA\n"},
        {"NormalizeFilename(\"a/b:c?\")", "String a_b_c_"},
        {"ToUpper(abc) + ToLower(ABC)", "String ABCabc"},
        {"CompareNoCase(abc, ABD) < 0", "Bool 1"},
        {"CompareNoCase(abc, ABC)", "Long 0"},
        // conversions and questions about values
        {"ToString(7, 3)", "String   7"},
        {"ToString(-7, 4, True)", "String -007"},
        {"ToString(7, -1)", "String -"},
        {"ToString(7, 1001)", "String -"},
        {"ToString(Date(2024, 3, 5), \"%d-%m-%Y\")", "String 05-03-2024"},
        {"ToString(2.5, 9)", "String 2.5"},
        {"ToDate(45000)", "Date 2023-03-15 00:00:00"},
        {"ToFraction(\"1 1/2\")", "Fraction 3/2"},
        {"ToLong(\" -12abc\")", "Long -12"},
        {"TypeOf(1) + TypeOf(1/2) + TypeOf(Now) + TypeOf(Null)", "String LongFractionDatePointer"},
        {"TypeOf(If(0, 1))", "String Unknown"},
        {"IsNull(\"\") + IsNull(Null)", "Bool -"},
        {"IsNull(\"\") && IsNull(Null) && IsNull((1)/0)", "Bool 1"},
        {"IsNull(0) || IsNull(a)", "Bool 0"},
        {"IsIDNull(2147483647) && !IsIDNull(5)", "Bool 1"},
        {"Red(0x030201) * 100 + Green(0x030201) * 10 + Blue(0x030201)", "Long 123"},
        {"Red(1 % 0)", "Long 0"},
        {"IsDefaultColor(0xFF000000) && !IsDefaultColor(1)", "Bool 1"},
        {"Len(CreateGuidString())", "Long 35"},
        {"RandomInt(3, 3)", "Long 3"},
        {"RandomInt(5) <= 5 && RandomInt() <= 32767", "Bool 1"},
        {"RandomInt(-1)", "Long -"},
        {"RandomInt(5, 3)", "Long -"},
        {"RandomSeed(7)", "Bool 1"},
        {"IsGlobalUnique()", "Bool 1"},
        {"Len()", "Long -"},
        {"Len(abc, 1 % 0)", "Long 3"},
    };
    for (const auto& [text, expected] : rows)
        QTest::newRow(text) << expected;
}

void ExpressionTest::Evaluate()
{
    QFETCH(QString, expected);
    const CExpressionHolder expression = Parse(QTest::currentDataTag());
    QVERIFY(expression);
    QCOMPARE(Describe(*expression), expected);
    // The type is known before the value.
    QCOMPARE(expected.section(' ', 0, 0), ToQString(GetTypeName(expression->GetResultType())));
}

namespace {

QString Nested(const char* open, const char* close, int count)
{
    return QString(open).repeated(count) + '1' + QString(close).repeated(count);
}

} // namespace

// These expressions are at or near the limits of size and nesting.
void ExpressionTest::EvaluateLargeText_data()
{
    QTest::addColumn<QString>("text");
    QTest::addColumn<QString>("expected");
    QTest::newRow("parentheses") << Nested("(", ")", 200) << "Long 1";
    QTest::newRow("calls") << Nested("Max(", ")", 200) << "Long 1";
    QTest::newRow("sum") << Nested("1+", "", 999) << "Long 1000";
    QTest::newRow("comparisons") << Nested("0<", "", 999) << "Bool 1";
    QTest::newRow("text that grows") << Nested("Replace(", ",\"1\",\"1111111111\")", 9) << "String -";
    // Of 10^5 ones, half begin a pair that is replaced: the result has 10^6 characters.
    const QString ones = Nested("Replace(", ",\"1\",\"1111111111\")", 5);
    QTest::newRow("text that just fits")
        << QStringLiteral("Left(Replace(%1,\"11\",\"%2\"), 2)").arg(ones, QString(20, 'a')) << "String aa";
    const QString ampersands =
        QStringLiteral("Replace(%1,\"1\",\"&\")").arg(Nested("Replace(", ",\"1\",\"1111111111\")", 6));
    QTest::newRow("text that grows by escapes") << QStringLiteral("HtmlEncode(%1)").arg(ampersands) << "String -";
}

void ExpressionTest::EvaluateLargeText()
{
    QFETCH(QString, text);
    const CExpressionHolder expression = Parse(text);
    QVERIFY(expression);
    QTEST(Describe(*expression), "expected");
}

void ExpressionTest::RefuseText_data()
{
    QTest::addColumn<QString>("text");
    QTest::newRow("nothing") << "";
    QTest::newRow("missing operand") << "1 +";
    QTest::newRow("two values") << "1 + 2 3";
    QTest::newRow("open parenthesis") << "(1 + 2";
    QTest::newRow("open call") << "Max(1, 2";
    QTest::newRow("hexadecimal sign in upper case") << "0X1F";
    QTest::newRow("parentheses too deep") << Nested("(", ")", 201);
    QTest::newRow("calls too deep") << Nested("Max(", ")", 201);
    QTest::newRow("many comparisons without an end") << Nested("1<1<(", "", 200);
    QTest::newRow("many operators without an end") << Nested("a=1||1&&1|1^1&1<1+1*-(", "", 80);
    QTest::newRow("too many nodes") << Nested("1+", "", 1000);
}

void ExpressionTest::RefuseText()
{
    QFETCH(QString, text);
    QVERIFY(!Parse(text));
}

ZN_TEST(ExpressionTest)
#include "ExpressionTest.moc"
