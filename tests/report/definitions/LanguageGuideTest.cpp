#include "expression/functions/CExpressionBinaryFoos.h"
#include "report/definitions/catalogue/CPrintDocDefinition.h"
#include "report/output/wizard/CPrintWizard.h"
#include "report/support/LanguageGuide.h"
#include "report/support/TestReport.h"
#include "support/TestMain.h"

#include <QRegularExpression>
#include <QTest>

class LanguageGuideTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void TheExamplePrintsWhatItSays()
    {
        TestReport report(GuideExample());
        report.inWizard = [](CPrintWizard& wizard) {
            wizard.GetSelectedDefinition()->FindCondition("HANDTEKENING")->SetActive(true);
        };
        QVERIFY2(report.Render(), qPrintable(report.Messages().join('\n')));
        QCOMPARE(report.PageCount(), 1);
        QCOMPARE(report.Page(1).Lines(), (QStringList{"Taken, week 12", "1. Oefeningen 4 tot 9", "2. Boekverslag",
                                             "Gezien door de ouders:", "Blad 1 van 1"}));
        QCOMPARE(qRound(report.Page(1).Find("Taken, week 12").rect.left()), 20);
    }

    void ListsTheBuiltInFunctions()
    {
        const QString list = ReadLanguageGuide().section("### Functions", 1).section("\n## ", 0, 0);
        QStringList unlisted = CExpressionBinaryFoos::GetBuiltins().GetNames();
        QStringList unknown;
        const QRegularExpression row("^\\| `(\\w+)\\(", QRegularExpression::MultilineOption);
        for (auto rows = row.globalMatch(list); rows.hasNext();) {
            const QString name = rows.next().captured(1);
            if (!unlisted.removeOne(name))
                unknown += name;
        }
        QCOMPARE(unlisted.join(' '), QString());
        QCOMPARE(unknown.join(' '), QString());
    }
};

ZN_TEST(LanguageGuideTest)
#include "LanguageGuideTest.moc"
