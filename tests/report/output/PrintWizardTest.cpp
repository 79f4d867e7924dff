#include "report/definitions/catalogue/CPrintDocDefinition.h"
#include "report/output/OutputSupport.h"
#include "report/output/wizard/CPrintWizard.h"
#include "report/output/wizard/CPropertyPagePrint.h"
#include "support/TestMain.h"

#include <QAbstractButton>
#include <QLabel>
#include <QListWidget>
#include <QScopeGuard>
#include <QScreen>
#include <QSettings>
#include <QTest>

namespace {

constexpr int Finish = CPrintDocDefinition::FinishPage;

CPrintDocDefinitionPtr Offer(CPrintWizard& wizard, const QString& title, int nextPage = 0)
{
    const CPrintDocDefinitionPtr definition(new CPrintDocDefinition);
    definition->SetTitle(title);
    definition->nextPage = nextPage;
    wizard.AddDefinition(definition.get());
    return definition;
}

QListWidget& ListOf(const QWizard& wizard)
{
    return *wizard.currentPage()->findChild<QListWidget*>();
}

} // namespace

class PrintWizardTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void cleanup() { QSettings("Zenta", "Zadeve").clear(); }

    void ListsByTitleAndFinishesWithTheKeyboard()
    {
        const CReferencePtr<Listener> listener(new Listener);
        CPrintListenerList listeners;
        listeners.Add(listener);
        CPrintWizard wizard("Print Wizard");
        wizard.GetLog().SetListeners(&listeners);
        const auto zeta = Offer(wizard, "Zeta\t<b>last</b>");
        const auto alpha = Offer(wizard, "Alpha\tfirst");

        const InDialog<CPrintWizard> user([&](CPrintWizard&) {
            QCOMPARE(wizard.GetSelectedDefinition(), alpha.get());
            QTest::keyClick(&ListOf(wizard), Qt::Key_Down);
            const auto* description = wizard.findChild<QLabel*>("INFO");
            QCOMPARE(description->text(), "<b>last</b>");
            QCOMPARE(description->textFormat(), Qt::PlainText);
            QTest::keyClick(&ListOf(wizard), Qt::Key_Return);
        });
        QVERIFY(wizard.Run());
        QCOMPARE(wizard.GetSelectedDefinition(), zeta.get());

        const InDialog<CPrintWizard> leaver([](CPrintWizard&) {});
        QVERIFY(!wizard.Run());
        QCOMPARE(listener->Heard(),
            (QStringList{"begin Start", "commit", "end Start", "begin Start", "discard", "end Start"}));
    }

    void ARememberedSizeIsCutToTheScreen()
    {
        CWidgetStoreDimensionsBase::SetRegistryKey("Zadeve");
        const auto forget = qScopeGuard([] { CWidgetStoreDimensionsBase::SetRegistryKey({}); });
        CPrintWizard former("Print Wizard");
        former.resize(5000, 4000);
        former.StoreDimensions(former);

        CPrintWizard wizard("Print Wizard");
        wizard.show();
        const QRect screen = wizard.screen()->availableGeometry();
        QVERIFY(screen.contains(wizard.geometry() + QMargins(0, 30, 0, 0)));
        QVERIFY(wizard.width() > screen.width() - 40);
    }

    void LeadsThroughThePagesThatTheDefinitionNeeds_data()
    {
        QTest::addColumn<int>("nextPage");
        QTest::addColumn<bool>("hasOption");
        QTest::addColumn<bool>("hasApplicationPage");
        QTest::addColumn<QList<int>>("visited");
        QTest::newRow("nothing said") << 0 << false << false << QList{1};
        QTest::newRow("nothing said, a page of the application") << 0 << false << true << QList{1, 3};
        QTest::newRow("options and that page") << 0 << true << true << QList{1, 2, 3};
        QTest::newRow("finish") << Finish << false << true << QList{1};
        QTest::newRow("finish after the options") << Finish << true << true << QList{1, 2};
        QTest::newRow("options that aren't there") << 2 << false << true << QList{1};
        QTest::newRow("options twice") << 2 << true << true << QList{1, 2};
        QTest::newRow("a page that isn't there") << 7 << false << true << QList{1};
    }
    void LeadsThroughThePagesThatTheDefinitionNeeds()
    {
        QFETCH(int, nextPage);
        QFETCH(bool, hasOption);
        QFETCH(bool, hasApplicationPage);
        CPrintWizard wizard({});
        Offer(wizard, "A", 3 - nextPage);
        const auto definition = Offer(wizard, "B", nextPage);
        if (hasOption)
            definition->SetCondition("Colour", "In colour", CPrintCondition::Optional);
        // The page is added twice, as happens with two catalogues.
        for (int count = 0; hasApplicationPage && count < 2; ++count)
            wizard.AddPage(new CPropertyPagePrint(3, &wizard));

        QList<int> visited;
        const InDialog<CPrintWizard> user([&](CPrintWizard&) {
            ListOf(wizard).setCurrentRow(1);
            for (int step = 0; step < 5 && wizard.button(QWizard::NextButton)->isVisible(); ++step) {
                QVERIFY(!wizard.button(QWizard::FinishButton)->isVisible());
                wizard.button(QWizard::NextButton)->click();
            }
            visited = wizard.visitedIds();
            wizard.button(QWizard::FinishButton)->click();
        });
        QVERIFY(wizard.Run());
        QTEST(visited, "visited");
    }

    void TicksOptionsAfreshOnEveryVisit()
    {
        CPrintWizard wizard({});
        const auto definition = Offer(wizard, "A");
        definition->AddConditions("Always");
        definition->SetCondition("Colour", "In colour", CPrintCondition::Optional);
        definition->SetCondition("Bare", "", CPrintCondition::Optional);
        definition->presetOptions = QStringList{"Bare"};

        const InDialog<CPrintWizard> user([&](CPrintWizard&) {
            wizard.next();
            QCOMPARE(ListOf(wizard).count(), 2);
            QVERIFY(definition->EvaluateCondition("Always && Bare && !Colour"));
            QTest::keyClick(&ListOf(wizard), Qt::Key_Space);
            QVERIFY(definition->IsConditionSet("Colour"));
            wizard.back();
            wizard.next();
            QVERIFY(definition->EvaluateCondition("Always && Bare && !Colour"));
            wizard.accept();
        });
        QVERIFY(wizard.Run());
    }

    void AsksOnlyWhenThereIsAChoice_data()
    {
        QTest::addColumn<QStringList>("titles");
        QTest::addColumn<int>("nextPage");
        QTest::addColumn<QString>("preset");
        QTest::addColumn<QString>("chosen");
        QTest::newRow("the only one") << QStringList{"A"} << Finish << ""
                                      << "A";
        QTest::newRow("the only one may go on") << QStringList{"A"} << 0 << ""
                                                << "";
        QTest::newRow("preset") << QStringList{"A", " B "} << -1 << "B"
                                << " B ";
        QTest::newRow("preset in other case") << QStringList{"A", "B"} << Finish << "b"
                                              << "";
        QTest::newRow("none") << QStringList() << 0 << ""
                              << "";
    }
    void AsksOnlyWhenThereIsAChoice()
    {
        QFETCH(QStringList, titles);
        QFETCH(int, nextPage);
        QFETCH(QString, preset);
        QFETCH(QString, chosen);
        CPrintWizard wizard({});
        wizard.SetPresetTitle(preset);
        for (const QString& title : titles)
            Offer(wizard, title, nextPage);
        const InDialog<CPrintWizard> user([](CPrintWizard&) {});
        QCOMPARE(wizard.Run() ? QString(wizard.GetSelectedDefinition()->title) : QString(""), chosen);
        QCOMPARE(user.WasShown(), chosen.isEmpty());
    }

    void OffersWhatTheHeaderFilterNames_data()
    {
        QTest::addColumn<QString>("filter");
        QTest::addColumn<QStringList>("taken");
        QTest::newRow("empty") << "" << QStringList{"A", "B", "b", ""};
        QTest::newRow("two") << "A;B" << QStringList{"A", "B"};
        QTest::newRow("an empty name") << "A;" << QStringList{"A", ""};
    }
    void OffersWhatTheHeaderFilterNames()
    {
        QFETCH(QString, filter);
        QSettings("Zenta", "Zadeve").setValue("HeaderFilter", filter);
        CPrintWizard wizard({});
        QStringList taken;
        for (const char* name : {"A", "B", "b", ""}) {
            const CPrintDocDefinitionPtr definition(new CPrintDocDefinition);
            definition->headerFilter = name;
            if (wizard.AddDefinition(definition.get()))
                taken += name;
        }
        QTEST(taken, "taken");
    }
};

ZN_TEST(PrintWizardTest)
#include "PrintWizardTest.moc"
