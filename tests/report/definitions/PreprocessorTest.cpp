#include "DefinitionFile.h"
#include "support/TestMain.h"
#include "widgets/dialogs/CDialogErrorReport.h"

#include <QApplication>
#include <QPointer>
#include <QTest>
#include <QTextBrowser>

#include <thread>

namespace {

// The conditions A and C are set; Part and Other can be included.
class Definition : public DefinitionFile
{
public:
    explicit Definition(const QString& text, const QString& part = "part")
        : DefinitionFile(
            "[Documents] Document1=Main\nCondition=A C\n;;>Document2 = Part\nDocument3=Other\nDocument4=Lost\n"
            "[Document2]\n"
            + part + "\n[Document3]\n#include Part\nother\n[Document1]\n" + text),
          reader(Document().GetReader())
    {
        QCString bracket;
        reader.SetConditionSource(&Entry());
        if (!reader.ReOpen() || !reader.GotoDefinition(Entry()) || !reader.ReadToken(bracket, false))
            qFatal("The section is missing");
        header = reader.GetCurrentLine();
    }

    // Returns the preprocessed lines that aren't blank, with "|" between them.
    QString Lines()
    {
        QStringList lines;
        while (reader.ReadLine(true)) {
            if (!reader.GetCurrentText().trimmed().isEmpty())
                lines += reader.GetCurrentText();
        }
        return lines.join('|');
    }

    // Returns the errors, with line numbers that count from the first line of the text.
    QString Faults()
    {
        for (CDefinitionError& error : errors)
            error.line -= header;
        return Messages();
    }

    CPrintReadDef& reader;
    int header = 0;
};

} // namespace

class PreprocessorTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void Lines_data()
    {
        QTest::addColumn<QString>("text");
        QTest::addColumn<QString>("lines");
        QTest::addColumn<QString>("errors");
        const auto row = [](const char* name, const char* text, const char* lines, const char* errors = "") {
            QTest::newRow(name) << QString::fromLatin1(text) << QString::fromLatin1(lines) << errors;
        };

        row("line ends and Latin-1", "a\r\n\xe9\nlast", "a|\xe9|last");
        row("branches", "#ifdef B\n1\n#elifdef A\n2\n#elifdef C\n3\n#else\n4\n#endif\n5", "2|5");
        row("directives by their beginning", " #IFDEFA\n1\n#endif\n#ifndef B\n2\n#endifx", "1|2");
        row("nested in a skipped branch", "#ifdef B\n#ifdef B\n1\n#else\n2\n#endif\n#else\n3\n#endif", "3");
        row("nothing open", "#endif\n#else\n#elif 1==1\n1", "1");
        row("expressions", "#define N 3\n#if N > 5\n1\n#elif N == 3 ; why\n2\n#endif", "2");
        row("no boolean", "#if 1+2\n1\n#else\n2\n#endif\n#if (\n#endif", "2", "1:  1+2 | 6:  (");
        row("unknown directive, also skipped", "#ifdef B\n#what\n#endif\n#endproc\n1", "1",
            "2: Unknown prepared procedure | 4: Unknown prepared procedure");

        row("whole words", "#define MAX 10\nW=MAX MAXIMUM MAX2 a.MAX max\n#define MAX 20\n(MAX)",
            "W=10 MAXIMUM MAX2 a.10 max|(20)");
        row("values are substituted when used", "#define A B\n#define B 7\nA\nA ; #define", "7|A ; #define");
        row("names with separators", "#define a.b 1\n#define c 2\n#define c.d 3\na.b a.bc c.d", "1 a.bc 2.d");
        row("a define in a skipped branch", "#ifdef B\n#define X 1\n#endif\nX", "X");
        row("circular defines", "#define A (B)\n#define B A+1\nA", "(A+1)");

        row("block", "A [[[B\n C\n#ifdef B\nno\n#endif\nD]]] E\nF", "A B\n C\nD E|F");
        row("two blocks on a line, and an empty one", "[[[a]]] [[[b]]]\n[[[]]]", "a b");
        row("open block", "a [[[b\nc", "a b\nc");

        row("include", "1\n#include  PART \n2\n#include Other\n3", "1|part|2|part|other|3");
        row("nothing to include", "#include Nobody\n#include Lost\n#ifdef B\n#include Part\n#endif\n1", "1");
        row("including oneself", "1\n#include Main\n2", "1|2", "2: Infinite recursion in Main");
        row("include in a procedure", "#proc P()\n1\n#include Part\n2\n#endproc\n#call P()\n3", "1|part|2|3");

        row("defaults", "#proc Box(w, h=10)\nw x h wh\n#endproc\n#call Box(5)\n#call Box(5,)\n#call Box(,\"\") rest",
            "5 x 10 wh|5 x 10 wh| x  wh");
        row("blank before a default", "#proc P(a =1, b )<a,b>#endproc\n#call P(,2)", "<1,2>");
        row("quotes",
            "#proc P(a)<a>#endproc\n#call P(\"a,b\")\n#call P(x\"a,b\")\n#call P(\"a\"+b)\n#call P(f(1,2)\\t\\\")",
            "<a,b>|<x\"a,b\">|<\"a\"+b>|<f(1,2)\t\">");
        row("joining", "#function F(n)x##n#n#endfunction\n#call F(1)", "x1#1");
        row("arguments over lines",
            "#proc P(a,\n b)a-b#endproc\n#proc Q()\n#call P(3,\n4)\n#endproc\n#call P(1,\n 2)\n#call Q()", "1-2|3-4");
        row("the first of a name, even when skipped",
            "#ifdef B\n#proc P()1#endproc\n#endif\n#proc P()2#endproc\n#call P()", "1");
        row("recursion that ends", "#proc P(n)\n#if n < 3\nn\n#call P(n+1)\n#endif\n#endproc\n#call P(1)", "1|1+1");
        row("recursion that doesn't", "#proc P()\n#call P()\n#call P()\n#endproc\n1\n#call P()\n2", "1",
            "2: Infinite recursion in P");
        row("unknown procedure", "1\n#call P()\n2", "1", "2: Proc P not found");
        row("no name", "#call", "", "1: No proc name");
        row("bad list", "#proc P(a=1=2)\n1", "1", "1: Invalid proc argument");
        row("no end", "#proc P()\n1", "", "2: Proc P has no end");
        row("nested", "#proc P()\n#function F()\n1", "1", "2: Nested proc not supported");
    }

    void Lines()
    {
        QFETCH(QString, text);
        Definition definition(text);
        QTEST(definition.Lines(), "lines");
        QTEST(definition.Faults(), "errors");
    }

    void Tokens_data()
    {
        QTest::addColumn<QString>("text");
        QTest::addColumn<QString>("tokens");
        QTest::newRow("comments") << "Item ; note\n\n;\nnext;x"
                                  << "Item next";
        QTest::newRow("marker") << ";;>Item a;;>b\nc"
                                << "!Item !ab c";
        QTest::newRow("operators") << "a+=b a+b x<=y {x}[1]"
                                   << "a += b a+b x < = y { x } [ 1 ]";
        QTest::newRow("block") << "A [[[B\nC]]]D\n[[[]]]\nE"
                               << "A B CD E";
    }

    void Tokens()
    {
        QFETCH(QString, text);
        Definition definition(text);
        QStringList tokens;
        bool marked = false;
        for (QCString token; definition.reader.ReadToken(token, true, &marked);)
            tokens += (marked ? "!" : "") + token;
        QTEST(tokens.join(' '), "tokens");
    }

    void ConditionsOutliveAnInclude()
    {
        Definition definition("#include Part\n1\n#endif\n2", "part\n#ifdef B\nskipped");
        QCOMPARE(definition.Lines(), "part|2");
    }

    void LinesKeepTheirNumbers()
    {
        Definition definition("#proc P(a,\nb)\nbody\n#endproc\n#include Part\n#call P()\nlast");
        QList<int> numbers;
        for (QCString token; definition.reader.ReadToken(token, true);)
            numbers += definition.reader.GetCurrentLine();
        QCOMPARE(numbers, (QList<int>{7, definition.header + 3, definition.header + 7}));
    }

    void WhatUnfoldsWithoutEndIsCutOff_data()
    {
        QTest::addColumn<QString>("text");
        QString defines = "#define D0 x\n";
        QString calls = "#proc P0()#endproc\n";
        for (int level = 1; level <= 60; ++level) {
            defines += QString("#define D%1 D%2 D%2\n").arg(level).arg(level - 1);
            calls += QString("#proc P%1()\n#call P%2()\n#call P%2()\n#endproc\n").arg(level).arg(level - 1);
        }
        QTest::newRow("defines") << defines + "D60\nmore";
        QTest::newRow("calls") << calls + "#call P60()\nmore";
        QTest::newRow("arguments") << "#proc P(a)\n#call P(a a)\n#endproc\n#call P(x)\nmore";
    }

    void WhatUnfoldsWithoutEndIsCutOff()
    {
        QFETCH(QString, text);
        Definition definition(text);
        QCOMPARE(definition.Lines(), "");
        QCOMPARE(definition.errors.size(), 1u);
        QVERIFY(definition.errors[0].message.contains("te groot"));
    }

    void ErrorsTellLineTextAndCalls()
    {
        Definition definition("#proc In(a)\n#bad a\n#endproc\n#proc Out()\n#call In(<b>,2)\n#endproc\n#call Out()");
        definition.Lines();
        QCOMPARE(definition.errors.size(), 1u);
        QCOMPARE(definition.errors[0].ToHtml(),
            "<div>on line <a href=\"line:13\">13</a> </div>\n<div>#bad &lt;b&gt;</div>\n"
            "<div>Called from line <a href=\"line:18\">18</a>  in Out ()</div>\n"
            "<div>Called from line <a href=\"line:16\">16</a>  in In (&lt;b&gt;, 2)</div>\n"
            "<div>Unknown prepared procedure</div>\n");
    }

    void ErrorsAreToldOnceAndOnlySoMany()
    {
        Definition definition("#proc P()\n#bad\n#endproc\n#call P()\n#call P()\n" + QString("#bad\n").repeated(500));
        definition.Lines();
        QCOMPARE(definition.errors.size(), 101u);
        QCOMPARE(definition.errors[1].line, definition.header + 6);
        QCOMPARE(definition.errors.back().line, -1);
    }

    void TheDialogTakesErrorsOfAnyThreadAndOutlivesTheDocument()
    {
        {
            DefinitionFile file("first\nsecond");
            CPrintReadDef& reader = file.Document().GetReader();
            reader.SetErrorHandler({});
            std::thread([&] { reader.ReportErrorText("a < b", 2); }).join();
            QVERIFY(QApplication::topLevelWidgets().isEmpty());
        }
        const QPointer dialog = qobject_cast<CDialogErrorReport*>(QApplication::topLevelWidgets().value(0));
        QVERIFY(dialog && dialog->isVisible());
        QCOMPARE(dialog->findChild<QTextBrowser*>()->toPlainText().simplified(), "on line 2 second a < b");
        dialog->accept();
        QTRY_VERIFY(!dialog);
    }
};

ZN_TEST(PreprocessorTest)
#include "PreprocessorTest.moc"
