#include "base/system/CRegistrySettings.h"
#include "support/TestMain.h"
#include "widgets/wizard/CWizardPage.h"
#include "widgets/wizard/CWizardStoreDimensions.h"

#include <QAbstractButton>
#include <QCoreApplication>
#include <QTest>
#include <QTimer>

namespace {

class Page : public CWizardPage
{
public:
    explicit Page(int next) : nextPage(next) {}

    int OnInitDialog() override { return ++inits; }
    int OnActivatePage() override { return ++activations; }
    int OnNextPage() override { return nextPage; }

    int nextPage;
    int inits = 0;
    int activations = 0;
};

// Runs the wizard, and calls the action as soon as the wizard waits for the user.
template<class Action> int RunWith(CWizard& wizard, Action action)
{
    QTimer::singleShot(0, &wizard, action);
    return wizard.RunModal();
}

class ResizedWizard : public CWizardStoreDimensions
{
public:
    void ResizeByUser(const QSize& size)
    {
        resize(size);
        QResizeEvent event(size, size);
        QCoreApplication::sendEvent(this, &event);
        QSpontaneKeyEvent::setSpontaneous(&event);
        resizeEvent(&event);
    }
};

} // namespace

class CWizardTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void PagesChooseTheNextOne_data()
    {
        QTest::addColumn<int>("next");
        QTest::addColumn<int>("expected");
        QTest::newRow("by id") << 7 << 7;
        QTest::newRow("in order") << int(CWizardPage::WizardOrder) << 5;
        QTest::newRow("stay") << int(CWizardPage::StayOnPage) << 1;
    }
    void PagesChooseTheNextOne()
    {
        QFETCH(int, next);
        CWizard wizard;
        auto* first = new Page(next);
        wizard.AddPage(1, first);
        wizard.AddPage(5, new Page(0));
        auto* last = new Page(0);
        wizard.AddPage(7, last);
        int reached = 0;
        const int result = RunWith(wizard, [&] {
            wizard.next();
            reached = wizard.currentId();
            // Staying on the page once doesn't prevent leaving it later.
            QVERIFY(reached != 1 || wizard.button(QWizard::NextButton)->isEnabled());
            wizard.reject();
        });
        QCOMPARE(result, 2);
        QTEST(reached, "expected");
        QCOMPARE(first->inits + last->inits, 2);
        QCOMPARE(first->activations, 1);
    }

    void FinishingIsOne()
    {
        CWizard wizard;
        auto* page = new Page(0);
        wizard.AddPageNext(page);
        QCOMPARE(RunWith(wizard, [&] { wizard.button(QWizard::FinishButton)->click(); }), 1);
        QCOMPARE(RunWith(wizard,
                     [&] {
                         page->ShowWizardButtons(CWizardPage::NextButton);
                         QVERIFY(wizard.button(QWizard::NextButton)->isVisible());
                         QVERIFY(!wizard.button(QWizard::FinishButton)->isVisible());
                         page->ShowWizardButtons(CWizardPage::FinishButton | 1);
                         QVERIFY(!wizard.button(QWizard::NextButton)->isEnabled());
                         QVERIFY(wizard.button(QWizard::FinishButton)->isEnabled());
                         wizard.close();
                     }),
            2);
    }

    void RemembersTheSizeThatTheUserChose()
    {
        const auto readRecord = [] {
            CRegistrySettings settings;
            settings.Open(QStringLiteral("Zenta"), QStringLiteral("WizardTest"));
            settings.OpenSubKey(settings, QStringLiteral("windowState"));
            return settings.GetSettings()->value(QStringLiteral("CWizardStoreDimensions")).toByteArray();
        };
        CWidgetStoreDimensionsBase::SetRegistryKey(QStringLiteral("WizardTest"));
        {
            CWizardStoreDimensions wizard;
            wizard.resize(300, 300);
            wizard.show();
        }
        QCOMPARE(readRecord(), QByteArray());

        ResizedWizard().ResizeByUser({640, 480});
        QCOMPARE(readRecord(), QByteArray::fromHex("0100000080020000e0010000"));
        CWizardStoreDimensions wizard;
        wizard.RestoreDimensions(wizard);
        QCOMPARE(wizard.size(), QSize(640, 480));

        CWidgetStoreDimensionsBase::SetRegistryKey({});
        ResizedWizard().ResizeByUser({700, 500});
        QCOMPARE(readRecord(), QByteArray::fromHex("0100000080020000e0010000"));
    }
};

ZN_TEST(CWizardTest)
#include "CWizardTest.moc"
