#include "DefinitionFile.h"
#include "report/definitions/catalogue/CPrintObjectManager.h"
#include "support/TestMain.h"

#include <QCoreApplication>
#include <QFileInfo>
#include <QSettings>
#include <QTest>

namespace {

QStringList Titles(const CPrintDocDefinitions& entries)
{
    QStringList titles;
    for (const CPrintDocDefinitionPtr& entry : entries)
        titles += entry->title;
    return titles;
}

} // namespace

class CatalogueTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void cleanup() { QSettings("Zenta", "Zadeve").clear(); }

    void Entries_data()
    {
        QTest::addColumn<QString>("text");
        QTest::addColumn<QStringList>("titles");
        QTest::addColumn<QString>("errors");
        QTest::newRow("among other sections")
            << "x\n[Other]\nDocument9=No\n[Documents]\nCopies = 2\nDocument1 = A\ndocument2=B\tAbout\n[X]\nDocument3=No"
            << QStringList{" A", "B"} << "";
        QTest::newRow("no preprocessing")
            << "[Documents]\n#define A B\n#ifdef X\nDocument1=A" << QStringList{"A"} << "";
        QTest::newRow("no catalogue") << "[documents]\nDocument1=A" << QStringList{} << "";
        QTest::newRow("unknown key") << "[Documents]\nDocument1=A\ncopies=1\nDocument2=B" << QStringList{"A"} << "3: ";
        QTest::newRow("key without =") << "[Documents]\nDocument1=A\nCopies\nDocument2=B" << QStringList{"A"} << "3: ";
        QTest::newRow("conditions without =")
            << "[Documents]\nDocument1=A\nCondition X Y\nDocument2=B" << QStringList{"A", "B"} << "";
        QTest::newRow("version without =")
            << "[Documents]\nDocument1=A\nVersion : 7\nDocument2=B" << QStringList{"A", "B"} << "";
        QTest::newRow("words alone on their lines")
            << "[Documents]\nVersion\nDocument1=A\nCondition\nDocument2=B" << QStringList{"A", "B"} << "";
    }

    void Entries()
    {
        QFETCH(QString, text);
        DefinitionFile file(text);
        QTEST(Titles(file.Document().GetDefinitions()), "titles");
        QTEST(file.Messages(), "errors");
    }

    void KeysFillTheirEntry()
    {
        DefinitionFile file(
            "[Documents]\nVersion = 7\nDocument3=Week\tOne page\nDefinition = 5\nNext = Finish \nLParam=-4x\nCopies=2\n"
            "AskFilename = No\nTextFormat =  XML \nWriteEncoding=Utf8\nSendMethod=POST\nHTTPHeaders=a\\r\\nb\n"
            "Printer=P\nPrinter=Q\nPrinterCount=3\nExecuteArgumentsAfterPrint=-x ; y\nFilename=a\nZentaFilename=b\n"
            "Document4=\tDay\nWriteEncoding = Utf8\nSendMethod=post\nNext=Nowhere");
        QCOMPARE(file.Messages(), "");
        QCOMPARE(file.Document().GetCatalogueVersion(), 7);

        const CPrintDocDefinition& week = file.Entry(0);
        QCOMPARE(week.description, "One page");
        QCOMPARE((QList<int>{week.definitionNumber, week.nextPage, week.lParam, week.copies, week.textFormat,
                     int(week.printerCount)}),
            (QList<int>{5, -2, -4, 2, 1, 3}));
        QCOMPARE(week.printers, (QStringList{"P", "Q"}));
        QVERIFY(!week.output.askFilename);
        QVERIFY(week.output.writeEncoding == CPrintOutputSettings::Encoding::Utf8);
        QVERIFY(week.output.sendMethod == CPrintOutputSettings::SendMethod::Post);
        QCOMPARE(week.output.httpHeaders, "a\r\nb");
        QCOMPARE(week.output.afterPrint.arguments, "-x ; y");
        QCOMPARE(week.output.filename, "a");

        const CPrintDocDefinition& day = file.Entry(1);
        QCOMPARE(day.title, "\tDay");
        QCOMPARE((QList<int>{day.definitionNumber, day.nextPage, day.copies}), (QList<int>{4, 0, 1}));
        QVERIFY(day.output.writeEncoding == CPrintOutputSettings::Encoding::Ansi);
        QVERIFY(day.output.sendMethod == CPrintOutputSettings::SendMethod::None);
    }

    void ADevelopersFileName()
    {
        QSettings("Zenta", "Zadeve").setValue("ZentaComputer", 1);
        QCOMPARE(DefinitionFile("[Documents]\nDocument1=A\nFilename=a\nZentaFilename=b").Entry().output.filename, "b");
    }

    void WhatTheWizardIsOffered()
    {
        struct Manager : CPrintObjectManager
        {
            bool Accepts(const CPrintDocDefinition& entry) const override { return entry.title != u"A"; }
        } manager;
        DefinitionFile file(
            "[Documents]\nDocument1=A\n;;>Document2=Hidden\nDocument3=B\nWrite=1\nDocument4=C\nPrint=No\nWrite=Yes");
        QCOMPARE(Titles(file.Document().GetOfferedDefinitions(true)), (QStringList{"A", "B"}));
        QCOMPARE(Titles(file.Document().GetOfferedDefinitions(false)), (QStringList{"B", "C"}));
        file.Document().SetObjectManager(&manager);
        QCOMPARE(Titles(file.Document().GetOfferedDefinitions(true)), QStringList{"B"});
    }

    void OptionalConditionsAreAsked()
    {
        DefinitionFile file(
            "[Documents]\nDocument1=A\nNext=5\nConditionOptional = Colour Print in colour\nConditionOptional=Bare\n"
            "Condition = Colour X ; Y\nCondition = Z  \nCopies=2");
        CPrintDocDefinition& entry = file.Entry();
        QCOMPARE(entry.conditions.size(), 3u);
        QCOMPARE(entry.FindCondition("Colour")->text, "Print in colour");
        QVERIFY(entry.EvaluateCondition("!Colour && X && Z"));
        QCOMPARE((QList<int>{entry.GetNextWizardPage(0), entry.GetNextWizardPage(2), entry.copies}),
            (QList<int>{2, 5, 2}));
        entry.RemoveConditions("Colour X");
        QCOMPARE(entry.GetNextWizardPage(0), 5);
        QVERIFY(!entry.IsConditionSet("X"));
    }

    void Conditions()
    {
        CPrintDocDefinition entry;
        entry.AddConditions("A");
        for (const char* text :
            {" A", "A || B", "B A", "! B", "A&&!B", "B && B || A", "!(A && B)", "((A))", "B | A", "A ) && B"})
            QVERIFY2(entry.EvaluateCondition(text), text);
        for (const char* text : {"", "a", "A && B", "(A", "A &&", "B && (B || A)", "!A", "()"})
            QVERIFY2(!entry.EvaluateCondition(text), text);
        QVERIFY(!entry.EvaluateCondition(QString(1'000'000, '(')));
        QVERIFY(!entry.EvaluateCondition(QString(1'000'000, '!') + 'A'));
    }

    void FilesAreFoundByThePrintPath()
    {
        DefinitionFile file("");
        CPrintDocumentFile& document = file.Document();
        QCOMPARE(document.GetFileName(), "Reports.txt");
        QCOMPARE(document.ResolveDefinitionFile("Reports.txt"), "Reports.txt");
        QCOMPARE(document.ResolveDefinitionFile(file.Path().replace('/', '\\')), file.Path());
        const QFileInfo program(QCoreApplication::applicationFilePath());
        QCOMPARE(document.ResolveDefinitionFile(program.fileName()), program.filePath());
        QSettings("Zenta", "Zadeve").setValue("PrintPath", QFileInfo(file.Path()).path());
        QCOMPARE(document.ResolveDefinitionFile("Reports.txt"), file.Path());
        QCOMPARE(document.ResolveDefinitionFile("reports.TXT"), "reports.TXT");
        QCOMPARE(document.ResolvePicture("reports.TXT"), file.Path());
    }

    void TheFileIsWindowsText()
    {
        const QString text = QString::fromLatin1("[Documents]\nDocument1=\x80 5 \x96 \xE9");
        QCOMPARE(DefinitionFile(text).Entry().title, QString::fromUtf8("€ 5 – é"));
    }

    void WhatIsNoFileIsNotRead()
    {
        DefinitionFile file("[Documents]\nDocument1=A");
        file.Document().SetDefinitionFile("/dev/zero");
        file.Document().ReadCatalogue();
        QCOMPARE(file.Messages(), "-1: Failed to open print definition file `/dev/zero`");
        QVERIFY(file.Document().GetDefinitions().empty());
    }
};

ZN_TEST(CatalogueTest)
#include "CatalogueTest.moc"
