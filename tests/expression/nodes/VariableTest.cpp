#include "base/core/CExpressionTypedRoot.h"
#include "expression/CVariableParse.h"
#include "expression/nodes/CExpressionAnswers.h"
#include "expression/nodes/CExpressionBindingList.h"
#include "expression/nodes/CExpressionUndoScope.h"
#include "support/TestMain.h"

#include <QTest>

class VariableTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void Assign_data();
    void Assign();
    void ReadProgramVariable();
    void ReadNodes_data();
    void ReadNodes();
    void IndexArrays();
    void RestoreVariables();
    void KeepOwnerOfObjects();
    void RememberValues();
    void AskConditionOnce();
    void ReportErrors();
};

void VariableTest::Assign_data()
{
    QTest::addColumn<QString>("start");
    QTest::addColumn<QString>("expected");
    const auto row = [](const char* start, const char* assignment, const char* expected) {
        QTest::addRow("%s, x %s", start, assignment) << start << expected;
    };
    row("\"12\"", "+= 3", "Long 15");
    row("ToCurrency(2.5)", "+= 1", "Currency 3.5000");
    row("ToCurrency(2)", "*= ToCurrency(3)", "Currency 6.0000");
    row("ToCurrency(2)", "/= 0", "Currency 2.0000");
    row("1.5", "+= 1/2", "Double 2");
    row("1.5", "+= ToFloat(0.25)", "Double 1.75");
    row("1/2", "-= 1", "Fraction -1/2");
    row("5", "*= 1.5", "Double 7.5");
    row("5", "/= 0", "Long 5");
    row("5.5", "/= 0.0", "Double 5.5");
    row("6", "&= 3", "Long 2");
    row("4", "|= True", "Long 5");
    row("5", "+= (1 < 2)", "Long 6");
    row("1.5", "+= True", "Double 2.5");
    row("a", "+= \"b\"", "String ab");
    row("a", "-= \"b\"", "String a");
    row("1", "= \"b\"", "String b");
    row("1", "= 1 % 0", "Long 1");
    row("1", "= If(0, 1)", "Unknown -");
    row("Date(2023, 3, 15)", "+= 1", "Long 45001");
    row("5", "+= Null", "Long 5");
}

void VariableTest::Assign()
{
    QFETCH(QString, start);
    CVariableParse host;
    QCOMPARE(host.Run(("x = " + start).toLatin1()), QString("Bool -"));
    host.Run(QByteArray(QTest::currentDataTag()).mid(start.size() + 2));
    QTEST(Describe(*host.x), "expected");
}

void VariableTest::ReadProgramVariable()
{
    CVariableParse host;
    const auto expression = host.ParseSource("Rate * 2", true);
    host.rate = 1.25;
    QCOMPARE(Describe(*expression), QString("Double 2.5"));
    host.rate = 3;
    QCOMPARE(Describe(*expression), QString("Double 6"));
    host.Run("Rate = 7");
    QCOMPARE(host.rate, 3.0);
}

void VariableTest::ReadNodes_data()
{
    QTest::addColumn<int>("number");
    QTest::addColumn<QString>("text");
    QTest::addColumn<bool>("isNull");
    QTest::newRow("-2.75") << -2 << "-2.75" << false;
    QTest::newRow("7/2") << 3 << "7/2" << false;
    QTest::newRow("ToCurrency(2.5)") << 2 << "2.5000" << false;
    QTest::newRow("\"12a\"") << 12 << "12a" << false;
    QTest::newRow("Date(2024, 1, 1)") << 0 << "" << false;
    QTest::newRow("\"\"") << 0 << "" << true;
    QTest::newRow("2147483647") << 2147483647 << "2147483647" << true;
}

void VariableTest::ReadNodes()
{
    CVariableParse host;
    host.Run(QByteArray("x = ") + QTest::currentDataTag());
    QTEST(host.x->GetInt(), "number");
    QTEST(QString(host.x->GetText()), "text");
    QTEST(host.x->GetValue().GetTypedPtr().IsNull(), "isNull");
}

void VariableTest::IndexArrays()
{
    CVariableParse host;
    QCOMPARE(host.Run("A[1]"), QString("Unknown -"));
    host.Run("A[1] = 5");
    host.Run("A[2021][x] = 6");
    host.Run("x = abc");
    host.Run("A[2021][x] = 7");
    host.Run("A[\"1\"] = 8");
    QCOMPARE(host.Run("A[1] + A[2.0/2] * 10 + A[2021.0][\"abc\"] * 100"), QString("Long 755"));
    QCOMPARE(host.Run("A[\"1\"]"), QString("Long 8"));
    QCOMPARE(host.Run("A[1][2]"), QString("Unknown -"));
    QCOMPARE(host.Run("A[2021]"), QString("Unknown -"));
    QCOMPARE(host.Run("A[1][2] = 3"), QString("Bool -"));
    QCOMPARE(host.Run("A[1]"), QString("Long 5"));

    // Many keys are added so that a fault in their order would show.
    for (int i = 0; i < 200; ++i)
        host.Run(qPrintable(QString("A[5][%1] = %1").arg(i * 37 % 200)));
    QCOMPARE(host.Run("A[5][199] + A[5][0] + A[5][73]"), QString("Long 272"));
}

void VariableTest::RestoreVariables()
{
    CVariableParse host;
    host.Run("x = 1");
    const auto increment = host.ParseSource("x += 1", true);
    const auto first = host.ParseSource("y = text", true);
    const auto item = host.ParseSource("A[3] = 4", true);
    CExpressionBindingList before;
    for (const auto& assignment : {increment, first, item, increment}) {
        assignment->Visit(before);
        Describe(*assignment);
    }
    QCOMPARE(host.Run("x + y + A[3]"), QString("String 3text4"));
    before.RefreshAll();
    // When a variable is visited twice, the value recorded last is restored.
    QCOMPARE(host.Run("x"), QString("Long 2"));
    QCOMPARE(host.Run("y"), QString("Unknown -"));
    QCOMPARE(host.Run("A[3]"), QString("Unknown -"));
}

namespace {

class CObjectOwner : public CExpressionOwner
{
public:
    explicit CObjectOwner(bool* isAlive) : m_isAlive(isAlive) { *isAlive = true; }
    ~CObjectOwner() override { *m_isAlive = false; }
    int Notify(int code, CExpression* node) override { return node ? code * 2 : 0; }

private:
    bool* m_isAlive;
};

} // namespace

// A variable that holds an object keeps alive what the object belongs to.
void VariableTest::KeepOwnerOfObjects()
{
    bool isAlive = false;
    CExpressionTypedRoot object;
    CExpressionTypedRoot* root = &object;
    CVariableParse host;
    {
        const CExpressionHolder node = new CExpressionBasic(CTypedValuePtr(&root));
        node->SetOwner(new CObjectOwner(&isAlive));
        QVERIFY(host.x->AssignFrom(*node, AssignmentCode::Set));
    }
    host.Run("y = x");
    {
        CExpressionBindingList before;
        host.y->Visit(before);
        before.RefreshAll();
    }
    host.x = nullptr;
    QVERIFY(isAlive);
    QCOMPARE(host.y->NotifyOwner(21), 42);
    CExpressionTypedRoot* read = nullptr;
    QVERIFY(host.y->EvaluateAs(&read));
    QCOMPARE(read, root);

    // An item hands its owner on without its index being evaluated a second time.
    host.Run("A[1] = y");
    host.x = new CExpressionBasic(0);
    host.Run("y = A[If(x += 1, 1, 1)]");
    QCOMPARE(host.Run("x"), QString("Long 1"));
    QCOMPARE(host.y->NotifyOwner(21), 42);
    host.array = nullptr;
    host.y = nullptr;
    QVERIFY(!isAlive);
}

void VariableTest::RememberValues()
{
    CVariableParse host;
    const auto answers = [&host](const char* text, std::initializer_list<const char*> values) {
        const auto expression = host.ParseSource(text, true);
        QString all;
        for (const char* value : values) {
            host.Run(QByteArray("x = ") + value);
            all += Describe(*expression).right(1);
        }
        return all;
    };
    QCOMPARE(answers("HasChanged(x)", {"1", "1", "\"1\"", "2", "2"}), QString("10110"));
    QCOMPARE(answers("IsFirstEncounter(x)", {"1", "2", "1", "ToDouble(\"nan\")", "3", "0/0", "1/2"}),
        QString("1101111"));
    QCOMPARE(answers("IsGlobalUnique(x, 1)", {"a", "a", "b"}), QString("101"));
    QCOMPARE(answers("If(IsFirstEncounter(x), \"new\", \"old\")", {"a", "a", "b"}), QString("wdw"));

    const auto all = host.ParseSource("HasChanged(x) && IsFirstEncounter(x) && IsGlobalUnique(x)", true);
    {
        CExpressionUndoScope measuring;
        QCOMPARE(Describe(*all), QString("Bool 1"));
        measuring.Undo();
    }
    CExpressionAnswers answersOfOneItem;
    for (int time = 0; time < 2; ++time) {
        const CExpressionAnswers::Scope asking(&answersOfOneItem);
        QCOMPARE(Describe(*all), QString("Bool 1"));
    }
    QCOMPARE(Describe(*all), QString("Bool 0"));
    answersOfOneItem.TakeBack();
    QCOMPARE(Describe(*all), QString("Bool 1"));
}

// Nesting conditions must not multiply the number of times that each one is evaluated.
void VariableTest::AskConditionOnce()
{
    CVariableParse host;
    host.Run("x = 0");
    const auto count = host.ParseSource("If(x += 1, a, b)", true);
    QCOMPARE(count->GetResultType(), ExpressionType::String);
    QCOMPARE(Describe(*count), QString("String b"));
    QCOMPARE(host.Run("x"), QString("Long 1"));

    QString nested = "a";
    for (int i = 0; i < 99; ++i)
        nested = "If(IsNull(" + nested + "), a, \"\" + If(1, b, c))";
    const CExpressionHolder deep = Parse(nested);
    QVERIFY(deep);
    QCOMPARE(deep->GetResultType(), ExpressionType::String);
    QCOMPARE(Describe(*deep), QString("String b"));
}

void VariableTest::ReportErrors()
{
    CVariableParse host;
    QVERIFY(!host.ParseSource("1 +", true));
    QCOMPARE(host.errors, QCString("Ongeldige uitdrukking:1 +|"));
    host.SetFlags(CExpressionParse::Quiet);
    QVERIFY(!host.ParseSource("2 +", true));
    host.AppendError("first");
    host.AppendError("second");
    host.FlushErrors();
    QCOMPARE(host.errors, QCString("Ongeldige uitdrukking:1 +|first\nsecond|"));

    const QCString text = "x = 1 + 2 ; rest";
    const ZnChar* position = text.GetWideBuffer();
    const auto source = host.ParseSource(&position, true);
    QVERIFY(source);
    QCOMPARE(source->GetText(), QCString("x = 1 + 2 "));
    QCOMPARE(QCString(position), QCString("; rest"));
}

ZN_TEST(VariableTest)
#include "VariableTest.moc"
