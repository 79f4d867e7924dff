#include "report/definitions/document/CPrintDocumentFile.h"
#include "report/definitions/expressions/CDefinitionSource.h"
#include "report/definitions/plugins/CPrintImportLibraries.h"
#include "report/output/text/CPrintTextObject.h"
#include "report/support/TestReport.h"
#include "support/TestMain.h"

#include <QTest>

namespace {

class FixedKey : public CImportKeySource
{
public:
    explicit FixedKey(int key) : m_key(key) {}
    int GetInteger() const override { return m_key; }
    QCString GetText() const override { return {}; }
    std::pair<int, int> GetRange() const override { return {}; }

private:
    int m_key;
};

bool KnowsOwner(CPrintImportLibraries& libraries)
{
    const ZnChar* position = u"Owner";
    return libraries.FindField(&position) != nullptr;
}

} // namespace

class PlugInTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void ExpressionsReadTheFieldsOfTheFirstThatKnowsThem()
    {
        CExpressionHolder owner;
        {
            TestReport report("");
            QVERIFY(report.Load());
            CPrintImportLibraries& libraries = report.Document()->GetLibraries() =
                CPrintImportLibraries(ZN_TEST_PLUGINS);
            libraries.AddLibrary("Missing", "");
            libraries.AddLibrary("Marks", "refuse");
            libraries.AddLibrary("Marks.DLL", "first");
            libraries.AddLibrary("Marks", "second");
            const CDefinitionSource source(report.Document());

            double mark = 0;
            QVERIFY(source.Compile("1 + Mark[Pupil[1 + 2]]")->EvaluateAs(&mark));
            QCOMPARE(mark, 4.5);
            QVERIFY(!source.Compile("Mark[Pupil[0]]")->EvaluateAs(&mark));
            QVERIFY(!source.Compile("Mark[1"));
            owner = source.Compile("Owner");
        }
        QCString text;
        QVERIFY(owner->EvaluateAs(&text));
        QCOMPARE(text, "first");
    }

    void TheCatalogueNamesThem()
    {
        TestReport report("{ Edit\nName=Text\nExpression=Owner\n}");
        report.catalogueKeys =
            QStringList{"Module=Name(Marks) GUID(1) Path(foreign)", "Module= Path (De Linde) Other Name(Marks)"};
        report.makeDocument = [](CPrintObjects& root, const QString& path) {
            auto document = std::make_unique<CPrintDocumentFile>(nullptr, "Documents", "Zadeve", path, &root);
            document->GetLibraries() = CPrintImportLibraries(ZN_TEST_PLUGINS);
            return document;
        };
        QVERIFY(report.Load());
        QCOMPARE(static_cast<CPrintTextObject*>(report.Document()->FindVariableContext("Text"))->BuildText(),
            "De Linde");
    }

    void TablesComeFromLoadedLibraries()
    {
        CPrintImportLibraries libraries(ZN_TEST_PLUGINS);
        libraries.AddLibrary("Marks", "");
        QVERIFY(!libraries.GetTableByIndex(0));
        QVERIFY(KnowsOwner(libraries));
        QVERIFY(!libraries.GetTableByIndex(1));
        CPrintImportTable* const table = libraries.GetTableByIndex(0);
        QCOMPARE(table->GetFieldName(0), "Mark");
        QCOMPARE(table->CountRecords(FixedKey(3)), 3);
        QCOMPARE(table->CountRecords(FixedKey(0)), 0);
    }

    void ANameNeverLeavesTheFolder()
    {
        CPrintImportLibraries above(ZN_TEST_PLUGINS "/..");
        for (const char* name : {"plugins/Marks", "plugins\\Marks", "./plugins/Marks.so", ZN_TEST_PLUGINS "/Marks.so"})
            above.AddLibrary(name, "");
        QVERIFY(!KnowsOwner(above));
    }
};

ZN_TEST(PlugInTest)
#include "PlugInTest.moc"
