#include "DefinitionFile.h"
#include "paint/styles/CFontElementPool.h"
#include "report/definitions/items/CEdit.h"
#include "report/objects/collections/CPrintItemBlock.h"
#include "report/objects/pages/CPageSetup.h"
#include "report/objects/repeat/CPrintRepeat.h"
#include "report/objects/shapes/CPrintBitmap.h"
#include "report/output/text/CPrintTextObject.h"
#include "support/TestMain.h"
#include "widgets/dialogs/CDialogString.h"

#include <QApplication>
#include <QLineEdit>
#include <QLocale>
#include <QPageSize>
#include <QRegularExpression>
#include <QTemporaryDir>
#include <QTest>
#include <QTimer>

namespace {

// A loaded definition, in whose text a backtick stands for the end of a line.
struct Definition : DefinitionFile
{
    explicit Definition(QString text, const QString& keys = {})
        : DefinitionFile(WithCatalogue(text.replace('`', '\n'), keys)), root(Load())
    {
    }

    CPrintTextObject& Text(const QString& name) { return dynamic_cast<CPrintTextObject&>(Object(name)); }

    CPrintObjects& root;
};

// Describes the tree below the collection by its kinds, as in "ItemBlock(Edit Graph) Circle".
QString Children(const CPrintCollection& collection)
{
    QStringList words;
    for (const auto& child : collection.GetChildren()) {
        const QString inner = child->IsCollection() ? Children(*child->GetCollection()) : QString();
        words += child->GetKindWord() + (inner.isEmpty() ? "" : '(' + inner + ')');
    }
    return words.join(' ');
}

} // namespace

class LoadingTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void Trees_data()
    {
        QTest::addColumn<QString>("text");
        QTest::addColumn<QString>("tree");
        QTest::addColumn<QString>("errors");
        const auto row = [](const char* name, const QString& text, const char* tree, const char* errors = "") {
            QTest::newRow(name) << text << tree << errors;
        };

        row("every kind",
            "{PageSetup}{Font}{Repeat{ItemBlock{Edit}{Graph}}{Circle}}"
            "{Code}{If{Else}}{PageBreak}{MetaFile}{Bitmap}{Picture}{Svg}",
            "PageSetup Repeat(ItemBlock(Edit Graph) Circle) Code If(Else) PageBreak MetaFile Bitmap Picture Svg");
        row("inside a kind without children", "{ItemBlock{Graph{Circle}}{Edit{Svg}}}",
            "ItemBlock(Graph Circle Edit Svg)");
        row("stray words, and a brace that ends it", "what {Graph} } {Circle}", "Graph");
        row("a collection", "{ItemBlock{Graph}`{Collection{Edit}}{Circle}}{Svg}",
            "ItemBlock(Graph Collection(Edit) Circle) Svg");
        row("columns in a collection", "{Collection{ItemBlock`Columns=2`}}", "Collection(ItemBlock)");
        row("unknown property", "{Graph`Colour={Red`}{Circle}", "Graph Circle", "2: ");
        row("open brace", "{ItemBlock{Graph}`", "ItemBlock(Graph)",
            "3: Een haakje is niet gesloten. Controleer het afdruk definitie document.");
        row("no operator", "{ItemBlock{Graph`Name``}}{Circle}", "ItemBlock(Graph)", "2: toekenningsoperator verwacht.");
        row("failed call", "{ItemBlock{Graph`#call P()`}}{Circle}", "ItemBlock(Graph)", "2: Proc P not found");
        row("malformed declarations", "Global a`{Graph`Set <Init x`Set a b`Set`}{Circle`Set <`Set a[1`Set a`}",
            "Graph Circle");
        row("variable of an unknown object", "{Graph`PrintIf=Object(Nobody).a == 1`}", "Graph",
            "2: Koppeling van verkeerde type objecten onder de naam 'Nobody'.");
        row("variables of a later and an unknown object",
            "{Graph`PrintIf=Object(Late).a == 1 && Object(Nobody).a == 1`}{Circle`Name=Late`Set a = 1`}",
            "Graph Circle", "2: Koppeling van verkeerde type objecten onder de naam 'Nobody'.");
        row("unknown context", "{Graph`Set Nobody.a = 1`}", "Graph", "2: Ongekende context");
        row("condition of a number", "{Graph`PrintIf=1+2`}", "Graph", "2: Ongeldig voorwaarde: 1+2");
        row("unknown link", "{Graph`LinkTo=Nobody`}", "Graph",
            "2: Koppeling van verkeerde type objecten onder de naam 'Nobody'.");
        row("field of no value", "{Edit`Expression=Object(Nobody)`}", "Edit", "2: Ongekend object 'Object(Nobody)'");
        row("join of a plain collection", "{ItemBlock`Join=Parent`}", "ItemBlock",
            "2: Join kan niet worden gedefinieerd:\nParent");
        row("open join", "{ItemBlock`RowJoin=Day(Row`}", "ItemBlock", "2: Ongeldige join definitie: Day(Row");
        row("columns in a block", "{ItemBlock{Repeat{ItemBlock`Columns=2`}}}", "ItemBlock(Repeat(ItemBlock))",
            "2: Geneste ItemBlok met meer dan 1 kolom worden niet ondersteund.");
        row("a ring of links", "{Graph`Name=A`LinkTo=B`}{Circle`Name=B`LinkTo=A`}", "Graph Circle",
            "3: De koppeling met 'B' leidt terug naar dit object.");
        row("linked to itself", "{Graph`Name=A`LinkTo=A`}", "Graph",
            "3: De koppeling met 'A' leidt terug naar dit object.");
        row("a word in a text is no reference", "{Edit`Formula=" + QString("Object ").repeated(4000) + "`}", "Edit");
    }

    void Trees()
    {
        QFETCH(QString, text);
        Definition definition(text);
        QTEST(Children(definition.root), "tree");
        QTEST(definition.Messages(), "errors");
        QVERIFY(definition.isLoaded);
    }

    void FailedLoads_data()
    {
        QTest::addColumn<QString>("text");
        QTest::addColumn<QString>("keys");
        QTest::addColumn<QString>("reason");
        const QString tooLarge = "1: De definitie bevat te veel objecten of variabelen, of is te diep genest.";
        QString doubling = "{Graph}`#define A0 x`";
        for (int step = 1; step <= 40; ++step)
            doubling += QString("#define A%1 A%2 A%2`").arg(step).arg(step - 1);

        QTest::newRow("missing section") << "{Graph}"
                                         << "Definition=9"
                                         << "-1: De sectie [Document9] ontbreekt in het afdruk definitie document.";
        QTest::newRow("unknown kind") << "{Graph}`{ItemBlock{edit}}"
                                      << ""
                                      << "2: ";
        QTest::newRow("too deep") << QString("{ItemBlock").repeated(100'000) << "" << tooLarge;
        QTest::newRow("too many") << QString("{PageBreak}").repeated(100'000) << "" << tooLarge;
        QTest::newRow("unfolds too far") << doubling + "A40"
                                         << ""
                                         << "43: De definitie is te groot of herhaalt zich zonder einde.";
        QTest::newRow("calls too deep") << "{Graph}`#proc P()`#call P()`#endproc`#call P()"
                                        << ""
                                        << "3: Infinite recursion in P";
    }

    void FailedLoads()
    {
        QFETCH(QString, text);
        QFETCH(QString, keys);
        QFETCH(QString, reason);
        Definition definition(text, keys);
        QCOMPARE(definition.Messages(),
            reason + " | -1: Het rapport kan niet worden geladen. Er werd niets afgedrukt.");
        QVERIFY(!definition.isLoaded);
        QCOMPARE(Children(definition.root), "");
    }

    void ThousandsOfReferencesAreAllMade()
    {
        const QString asker = "{Graph`PrintIf=!Object(Last).Empty`PrintIfNonEmpty=Last`}";
        Definition definition(asker.repeated(2000) + "{Graph`Name=Last`}");
        QCOMPARE(definition.Messages(), "");
        QCOMPARE(definition.root.GetChildCount(), 2001);
        QVERIFY(definition.root.GetChildren().at(1999)->IsRootRelationTrue());
    }

    void APrinterThatCatalogueAndPageSetupNameIsListedOnce()
    {
        Definition definition("{PageSetup`Printer=P`}", "Printer=Q\nPrinter=P\nPrinter=Q");
        QCOMPARE(definition.root.GetPrinterNames(), (QStringList{"P", "Q", "Q"}));
    }

    void TheEntrySpeaksToTheRoot()
    {
        Definition definition("`#ifdef Wide`{Circle}`#else`{Svg}`#endif",
            "Condition=Wide\nCopies=2\nPrinter=P\nPrinterCount=3\nSubject=S");
        QCOMPARE(Children(definition.root), "Circle");
        QCOMPARE(definition.Document().GetName(), "Main");
        QCOMPARE(definition.root.GetOutputSettings().subject, "S");
        QVERIFY(definition.root.GetCopies() == 2 && definition.root.GetJobCount() == 3);
        QCOMPARE(definition.root.GetPrinterNames(), QStringList{"P"});

        definition.Entry().RemoveCondition("Wide");
        QCOMPARE(Children(definition.Load()), "Svg");
        QCOMPARE(definition.Messages(), "");
    }

    void AnItemTakesTheSettingsOfAnotherButNotItsPlaceInTheDefinition()
    {
        Definition definition("{Edit`Name=A`PrintIf=True`Align=RightOfRect`Formula=%1`Expression=4`"
                              "{EditField`Expression=5`}}`{Edit`PrintIf=False`}");
        auto& edit = definition.TopItem<CPrintDocumentFile::CEdit>(1);
        edit = definition.TopItem<CPrintDocumentFile::CEdit>(0);
        QCOMPARE((QStringList{edit.name, edit.formula, edit.defaultField.expression}), (QStringList{"A", "%1", "4"}));
        QVERIFY(edit.alignFlags == PrintAlign::RightOfRect && edit.children.size() == 1);
        QCOMPARE(edit.printIf.text, "False");
        QCOMPARE(edit.line, 10);
        QVERIFY(edit.defaultField.parent == &edit);
    }

    void ValuesRunToTheEndOfTheirLine()
    {
        Definition definition("{Edit`Formula+= a\\tb ; c}`DebugID=`FontName=[[[d`e]]]`}");
        const auto& edit = definition.TopItem<CPrintDocumentFile::CEdit>();
        QCOMPARE(edit.formula, " a\tb ; c}");
        QCOMPARE(edit.debugId, "");
        QCOMPARE(edit.fontName, "d\ne");
    }

    void Texts_data()
    {
        QTest::addColumn<QString>("text");
        QTest::addColumn<QString>("printed");
        QTest::newRow("a field alone") << "{Edit`Name=T`Expression=1+2`}"
                                       << "3";
        QTest::newRow("fields") << "{Edit`Name=T`Formula=%2 %1`{EditField`Expression=\"a\"`}"
                                   "{EditField`Object=Page`Field = Count`Format=x`}}"
                                << "x a";
        QTest::newRow("a field behind its text") << "{Edit`Name=T`Formula=<%1>`}{EditField`Expression=4`}"
                                                 << "<4>";
        QTest::newRow("number format")
            << "{Edit`Name=T`Expression=1234.5`Digit=2`RemoveTrailingZeros=No`DecimalSeparator=,`ThousandSeparator=.`}"
            << "1.234,50";
        QTest::newRow("joined fields") << "{Edit`{EditField`Name=Mid`LinkTo=Far`}}"
                                          "{Edit`Name=T`{EditField`LinkTo=Mid`}}{Edit`Name=Far`Expression=7`}"
                                       << "7";
        QTest::newRow("a field that joins itself") << "{Edit`Name=T`{EditField`Name=F`LinkTo=F`}}"
                                                   << "";
        QTest::newRow("a field in an expression")
            << "{Edit`Name=T`Expression=Field(F).Value * 2`}{Edit`Name=F`Expression=4`}"
            << "8";
        QString doubling = "{Edit`Name=F0`Expression=1`}";
        for (int step = 1; step <= 60; ++step)
            doubling +=
                QString("{Edit`Name=F%1`Expression=Field(F%2).Value + Field(F%2).Value`}").arg(step).arg(step - 1);
        QTest::newRow("fields that double the work")
            << doubling + "{Edit`Name=T`Formula=%1,%2`Expression=Field(F4).Value`{EditField`LinkTo=F60`}}"
            << "16,";
    }

    void Texts()
    {
        QFETCH(QString, text);
        Definition definition(text);
        QCOMPARE(definition.Messages(), "");
        QTEST(QString(definition.Text("T").BuildText()), "printed");
    }

    void AnEditKeepsItsLanguageAndRepeatsWhenItIsFixed()
    {
        Definition definition("{Edit`Name=Fixed`Formula=a`}{Edit`Name=Once`RepeatIfAny=No`}"
                              "{Edit`Name=Data`Language=French`{EditField`Expression=1`}}");
        QVERIFY(definition.Object("Fixed").HasExtent(PrintExtent::RepeatIfAny));
        QVERIFY(!definition.Object("Once").HasExtent(PrintExtent::RepeatIfAny));
        QVERIFY(!definition.Object("Data").HasExtent(PrintExtent::RepeatIfAny));
        QCOMPARE(definition.Object("Data").GetLanguage().language, int(QLocale::French));
    }

    void ADateWithoutALanguageTakesTheDocuments()
    {
        const QString weekday = "Formula=%1<%A>`{EditField`Expression=Date(2024, 9, 2)`}";
        Definition definition("{Edit`Name=Plain`" + weekday + "}{Edit`Name=Own`Language=Dutch`" + weekday + "}");
        definition.Document().SetLanguage({QLocale::French, QLocale::Belgium});
        QCOMPARE(definition.Text("Plain").BuildText(), "lundi");
        QCOMPARE(definition.Text("Own").BuildText(), "maandag");
    }

    void FontsEndWithTheirReport()
    {
        const int count = CFontElementPool::Global().GetCount();
        {
            const Definition definition("{Font`FontName=Lined`Underline=Yes`}{Edit`FontName=Lined`Formula=a`}");
            QCOMPARE(CFontElementPool::Global().GetCount(), count + 1);
        }
        QCOMPARE(CFontElementPool::Global().GetCount(), count);
    }

    void SpecialTexts()
    {
        Definition definition("{Edit`Name=S`Formula=[Schoolname]`}{Edit`Name=D`Formula=[DateTime]`}"
                              "{Edit`Name=Plain`Formula= [DateTime]`}");
        definition.Document().SetSchoolName("De Linde");
        definition.Load();
        QCOMPARE(definition.Text("S").GetText(), "De Linde");
        QVERIFY(definition.Text("D").GetText().contains(QRegularExpression(R"(\d:\d\d)")));
        QCOMPARE(definition.Text("Plain").GetText(), " [DateTime]");
    }

    void AskedFieldsProposeTheirOwnDefaultElseTheLast()
    {
        Definition definition("{Edit`Name=Own`{EditFieldAsk`Title=Klas?`Default=1A`}}{Edit`Name=None`{EditFieldAsk}}"
                              "{Edit`{EditFieldAsk`Default=2B`}}");
        QStringList proposed;
        for (const char* name : {"Own", "None"}) {
            QTimer::singleShot(0, this, [&] {
                auto* dialog = static_cast<CDialogString*>(QApplication::activeModalWidget());
                auto* answer = dialog->findChild<QLineEdit*>();
                proposed += answer->text();
                answer->setText("3C");
                dialog->OnOK();
            });
            QCOMPARE(definition.Text(name).BuildText(), "3C");
        }
        QCOMPARE(proposed, (QStringList{"1A", "2B"}));
    }

    void FontsByNameAndByNumber()
    {
        Definition definition(
            "{Font`Name=Serif`Height=80`}{Font`FontName=Big`Height=200`Weight=700`TextColor=Red`BrushColor=Yellow`}"
            "{Edit`Name=ByName`FontName=Big`FontID=0`}{Edit`Name=Second`FontID=1`}{Edit`Name=Beyond`FontID=3`}");
        const CFontElement& big = *definition.Text("ByName").GetFontElement();
        QVERIFY(big.GetLogFont()->height == 200 && big.GetLogFont()->weight == 700);
        QVERIFY(big.GetTextColor() == 0xffff0000 && big.GetBrushElement()->color == 0xffffff00);
        QCOMPARE(definition.Text("Second").GetFontElement().get(), &big);
        QCOMPARE(definition.Text("Beyond").GetFontElement()->GetLogFont()->faceName, "Serif");
        QVERIFY(!definition.Document().FindVariableContext("Serif"));
    }

    void PlacesAndLooks()
    {
        Definition definition("{PageSetup`Name=P`Orientation=landscape`Papersize=A3`}"
                              "{Graph`Name=G`Rect=254 0 Size (2*127) 0`Margin=Twips 1 2 3 4`"
                              "GraphType=ArrowEnd`Border=2`Align=BottomOfPage`}"
                              "{ItemBlock`Name=B`Columns=3`KeepTogether=Yes`BrushColor=Blue`}");
        const auto& setup = dynamic_cast<::CPageSetup&>(definition.Object("P"));
        QVERIFY(
            setup.GetOrientation() == ::CPageSetup::Orientation::Landscape && setup.GetPaperSize() == QPageSize::A3);

        CPrintObject& graph = definition.Object("G");
        QCOMPARE(graph.GetDefinitionRect().ToDeviceRectInParent(nullptr, MeasureUnit::Twips, {}),
            QRect(1440, 0, 1440, 0));
        QCOMPARE(graph.GetMargins().values[CDimensionalRect::Bottom].value, 4);
        QCOMPARE(graph.GetAttributes().GetFrameFlags(), CFrameElement::LineObject | CFrameElement::ArrowAtEnd);
        QCOMPARE(graph.GetAttributes().GetFrame({}).arrowLength.value, 60);
        QVERIFY(graph.GetFlags() == PrintAlign::BottomOfPage && graph.GetExtentFlags() == PrintExtent::RepeatIfAny);

        const auto& block = dynamic_cast<CPrintItemBlock&>(definition.Object("B"));
        QVERIFY(block.GetColumnCount() == 3 && block.GetExtentFlags() == PrintExtent::AllowHorizontalBreak);
        QCOMPARE(block.GetAttributes().GetFrame({}).fill.color, 0xff0000ff);
    }

    void ABitmapIsItsName()
    {
        const QTemporaryDir folder;
        const QString path = folder.filePath("logo.bmp");
        QVERIFY(QImage(3, 2, QImage::Format_RGB32).save(path));
        Definition definition("{Bitmap`Name=" + path + "`}");
        QCOMPARE(dynamic_cast<CPrintBitmap&>(definition.Object(path)).GetImageSize(), QSize(3, 2));
    }

    void NamesMayComeLater()
    {
        Definition definition("{Graph`Name=G`LinkTo=Late`LinkToType=EndOfObject`"
                              "PrintIf=Object(Late).Shown == 1`PrintIfEmpty=Nobody  Late`}"
                              "{ItemBlock`Name=Late`Set <Init> Shown = 2`LinkTo=Global`}");
        QCOMPARE(definition.Messages(), "");
        CPrintObject& graph = definition.Object("G");
        CPrintObject& late = definition.Object("Late");
        QVERIFY(graph.GetConditionSource() == &late && graph.HasAlign(PrintAlign::FollowsFinish));
        QCOMPARE(late.GetConditionSource(), &definition.root);
        QCOMPARE(graph.SetPrintIfEmptyEntry(2, &late), &late);
    }

    void JoinsFindTheirTargets()
    {
        struct Joiner : CPrintItemBlock
        {
            using CPrintItemBlock::CPrintItemBlock;
            bool JoinObject(CPrintObject* target, int kind) override
            {
                joins += (target ? target->GetObjectName() : "none") + ':' + QString::number(kind);
                return true;
            }
            QStringList joins;
        };
        struct Item : CPrintDocumentFile::CCollection
        {
            std::unique_ptr<CPrintObject> CreatePrintObject(CInstantiateContext& context) override
            {
                return std::make_unique<Joiner>(context.parent);
            }
        };
        struct Document : CPrintDocumentFile
        {
            using CPrintDocumentFile::CPrintDocumentFile;
            void InitKeywordTables() override
            {
                CPrintDocumentFile::InitKeywordTables();
                GetObjectKinds().Add({{"Joiner", MakeItem<Item>}});
                GetJoinWords().Add({{"Row", 1}});
            }
        };

        const DefinitionFile file(
            DefinitionFile::WithCatalogue("{ItemBlock\nName=Far\n{Code\nName=Near\n{Joiner\nName=J\n"
                                          "Join= Far, Parent(Row)\nRowJoin=This Nobody(3)\nColumnJoin=DocParam\n}}}"));
        Document document(nullptr, "Documents", "Zadeve", file.Path(), nullptr);
        CPrintObjects root;
        root.SetObjectName("Root");
        document.ReadCatalogue();
        QVERIFY(root.LoadDefinition(*document.GetDefinitions().at(0)));
        QCOMPARE(static_cast<Joiner*>(document.FindVariableContext("J"))->joins,
            (QStringList{"Far:0", "Near:1", "J:2", "none:3", "Root:1"}));
    }

    void RepeatsAndTheirOrder()
    {
        Definition definition("{Repeat`Name=R`Order= DESCRIPTION DESC, Max(1, 2)  ASC_NUMERIC ,\"a, b\",`"
                              "AutoRedirectFilename=No`EmailHtmlBody=Yes`"
                              "EmailSendMode=QSmtp`MaxZoomFactor=1.5 2`Filename=\"a.txt\"`}");
        QCOMPARE(definition.Messages(), "");
        auto& repeat = dynamic_cast<CPrintRepeat&>(definition.Object("R"));
        QStringList keys;
        for (const CPrintSortKey& key : repeat.GetEnumParam().keys) {
            QCString value;
            QVERIFY(key.expression->EvaluateAs(&value));
            keys += value + ':' + QString::number(int(key.direction));
        }
        QCOMPARE(keys, (QStringList{"DESCRIPTION:1", "2:2", "a, b:0"}));

        const CPrintOutputParams& output = repeat.GetOutputParams();
        QVERIFY(!output.HasOption(CPrintOutputParams::AutoRedirectFilename)
                && output.HasOption(CPrintOutputParams::EmailHtmlBody));
        QVERIFY(output.GetSendMode() == 5 && output.HasFilename() && !definition.root.GetOutputSettings().askFilename);
        QCOMPARE(repeat.GetZoomLimits(), QSizeF(1.5, 2));
    }
};

ZN_TEST(LoadingTest)
#include "LoadingTest.moc"
