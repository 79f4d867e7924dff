#include "DefinitionFile.h"
#include "report/support/LanguageGuide.h"
#include "report/support/TestReport.h"
#include "support/TestMain.h"

#include <QRegularExpression>
#include <QTest>

#include <random>

// Damaged and made-up definitions, each a function of its number. For a long search, set
// ZN_RANDOM_DEFINITIONS to the first number and the count ("1000 50000"); with a count of 1
// the text is printed.
namespace {

// Nothing here opens a dialog or names a file to write.
const QStringList Containers =
    QString("ItemBlock ItemBlock Collection Repeat Repeat Repeat Code If Else Edit Grid").split(' ');
const QStringList Leaves =
    QString("Edit Edit Edit Edit EditField Graph Circle PageBreak PageSetup Font Picture Svg MetaFile Bitmap")
        .split(' ');
const QStringList TableParts = QString("Column Header Cell Cell Footer CellVariant CellProperty Block").split(' ');

// In a statement, a word in "@" stands for one of its list.
const QStringList Statements =
    QString("Rect=@rect@|Rect=@rect@|Rect=@n@ @n@ @n@ @n@|Margin=@n@ @n@ @n@ @n@|InnerMargin=@n@ @n@ @n@ @n@|"
            "Extent=@extent@ @extent@|Extent=ExtentTop|Align=@align@ @align@|RepeatIfAny=@flag@|Name=@name@|"
            "Name=@name@|LinkTo=@name@|LinkToType=EndOfObject|PrintIfEmpty=@name@ @name@|PrintIfNonEmpty=@name@|"
            "PrintIf=@test@|Condition=@test@|Join=@name@|Order=@value@ DESC|Formula=@text@|Formula=@text@|"
            "Expression=@value@|Expression=@value@|Format=@text@|Digit=@n@|TextSource=Html|FontID=0|"
            "NumberAlign=@n@|BaseLine=@n@|Border=@border@|BrushColor=@value@|Brush=Cross|BrushScale=@n@|"
            "ShadowOffset=@n@|BorderRoundRadius=@n@|BorderIsRounded=@flag@|GraphType=ArrowEnd|ArrowLength=@n@|"
            "Radius=@n@|ToAngle=@n@|Height=@n@|Width=@n@|Weight=@n@|Orientation=@n@|Underline=@n@ @n@|"
            "Papersize=A5|PdfResolution=@n@|Columns=@n@|Rows=@n@|SpaceBetweenColumns=@n@|KeepTogether=@flag@|"
            "MaxPages=@n@|PageRows=@n@|ColumnWidth=@n@|RunOverArrayIndices=List|RowRunOverArrayIndices=List|"
            "ColumnRunOverArrayIndices=List|StartNewDocument=@flag@|MinCountRows=@n@|MaxCountColumns=@n@|"
            "VariableHeight=@flag@|VariableWidth=@flag@|ColumnWise=@flag@|AllowSplitCell=@flag@|"
            "Repeat=@n@ @n@ @n@ @n@|Inherit=Fields Format|LinkParams=@name@(@n@)|RowCondition=@test@|"
            "Set V = @value@|Global V += @value@|Global <Init> List[@n@] = @value@")
        .split('|');
const QHash<QString, QStringList> Words{
    {"n", {"0", "0", "1", "2", "3", "50", "100", "400", "1500", "4000", "-1", "-300", "2147483647", "-2147483648",
              "(V * 10)"}},
    {"rect", {"0 0 FromRight 0 60", "0 0 FromRight 0 0", "0 0 400 900", "0 FromBottom 80 FromRight 0 FromBottom 0",
                 "0 0 Size @n@ @n@"}},
    {"flag", {"Yes", "No"}},
    {"name", {"A", "B", "C", "Global", "Parent", "This"}},
    {"extent", {"ExtentTop", "ExtentTop", "ExtentBottom", "ExtentLeft", "ExtentRight", "RepeatIfAny", "ExtentAlways",
                   "UpdateCursor", "UseParentCursor", "StoreExtent", "RestoreExtent", "AllowVerticalBreak",
                   "AvoidVerticalBreakBefore", "RepeatHorizontal"}},
    {"align", {"CanGrow", "CanGrowHeight", "CanShrink", "CanFitToPage", "PageBreakBefore", "PageBreakAfter",
                  "BottomOfPage", "RightOfParent", "Justified", "NoWordBreak", "VCenterOfRect"}},
    {"border", {"@n@", "Left Dash @n@ Red", "Rounded LoMetric @n@ Blue Cross @n@ @n@ @n@"}},
    {"text", {"%1", "%1 %2<%d> %(3)", "%s%n%99999d", "<b>a</b><table><tr><td>%1", QString("word ").repeated(400),
                 "a\\nb\\tc"}},
    {"value",
        {"@n@", "1.5", "V", "List[1]", "\"text\"", "Page.Number", "Page.Count", "Document.Date", "Field(@name@).Value",
            "Object(@name@).V", "Object(@name@).PageNumber", "Collection.FullIndex", "Grid.Row"}},
    {"test", {"@flag@", "@value@ > 1", "Object(@name@).Empty", "!Object(@name@).IsPrinted", "IsFirst()", "!IsLast()",
                 "RemoveDuplicates(V)"}},
};
const QStringList Splinters =
    QString("{ } [ ] = ( ) , ; \" \\ # ## [[[ ]]] ;;> < % - \n \t #else #endproc #call Set").split(' ');

class Author
{
public:
    explicit Author(unsigned number) : m_random(number) {}

    QString MakeUp()
    {
        return "Global <Init> V = 1\n{Code\nGlobal <Init> List[1] = 1\n"
               "Global <Init> List[2] = 2\nGlobal <Init> List[3] = 3\n}\n"
               + Objects(0, false);
    }

    QString Damage(const QString& text)
    {
        QStringList lines = text.split('\n');
        for (int count = 1 + Below(6); count > 0; --count) {
            const int place = Below(lines.size());
            switch (Below(6)) {
            case 0: lines.removeAt(place); break;
            case 1: lines.insert(place, Any(lines)); break;
            case 2: lines.insert(place, Fill(Any(Statements))); break;
            case 3: lines[place].insert(Below(lines[place].size() + 1), Any(Splinters)); break;
            case 4: lines[place].truncate(Below(lines[place].size() + 1)); break;
            default: lines[place].replace(QRegularExpression("\\d+$"), Any(Words["n"]));
            }
        }
        return lines.join('\n');
    }

private:
    int Below(int limit) { return static_cast<int>(m_random() % static_cast<unsigned>(limit)); }
    QString Any(const QStringList& list) { return list[Below(list.size())]; }

    QString Fill(const QString& pattern)
    {
        QStringList parts = pattern.split('@');
        for (int index = 1; index < parts.size(); index += 2)
            parts[index] = Fill(Any(Words[parts[index]]));
        return parts.join(QString());
    }

    QString Objects(int depth, bool isInTable)
    {
        QString text;
        for (int count = 1 + Below(depth ? 3 : 5); count > 0; --count) {
            const bool hasChildren = depth < 3 && Below(2);
            const bool isTablePart = isInTable ? Below(5) : !Below(30);
            const QString kind = Any(isTablePart ? TableParts : hasChildren ? Containers : Leaves);
            text += '{' + kind + '\n'
                    + Fill(kind == "Repeat" ? "RunOverArrayIndices=List\n" : "Rect=@rect@\nFormula=@text@\n");
            for (int statements = Below(8); statements > 0; --statements)
                text += Fill(Any(Statements)) + '\n';
            text += (hasChildren ? Objects(depth + 1, isTablePart || kind == "Grid") : QString()) + "}\n";
        }
        return text;
    }

    std::mt19937 m_random;
};

} // namespace

class RandomDefinitionsTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void EndInPagesOrErrors_data()
    {
        const QStringList range = qEnvironmentVariable("ZN_RANDOM_DEFINITIONS", "0 60").split(' ');
        QTest::addColumn<unsigned>("number");
        QTest::addColumn<bool>("isShown");
        for (unsigned index = 0; index < range.last().toUInt(); ++index)
            QTest::addRow("%u", range.first().toUInt() + index)
                << range.first().toUInt() + index << (range.last() == "1");
    }

    void EndInPagesOrErrors()
    {
        QFETCH(unsigned, number);
        QFETCH(bool, isShown);
        Author author(number);
        const QString text = number % 3 ? author.MakeUp() : author.Damage(GuideExample());
        if (isShown)
            fputs(qPrintable(text + '\n'), stderr);

        TestReport report(text);
        report.Render();
        QVERIFY(report.PageCount() > 0 || !report.Errors().empty() || !report.GetRoot()
                || !report.GetRoot()->HasContentChild());
        for (const int line : report.ErrorLines())
            QVERIFY(line <= text.count('\n') + 1);
    }
};

ZN_TEST(RandomDefinitionsTest)
#include "RandomDefinitionsTest.moc"
