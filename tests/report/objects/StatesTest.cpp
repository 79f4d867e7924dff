#include "Definitions.h"
#include "report/objects/base/CPrintDumpContext.h"
#include "report/objects/code/CCondition.h"
#include "report/objects/code/CPrintValueSpec.h"
#include "report/output/run/CPrintObjects.h"
#include "support/TestMain.h"

#include <QFile>

using namespace Definitions;

class StatesTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void GoesBackToTheNewestCopy()
    {
        const CReferencePtr<CPrintBackupStateID> id = new CPrintBackupStateID;
        CPrintObjectState state;
        state.rect = {1, 2, 3, 4};
        state.SaveTo(*id);
        state.status = PrintStatus::Formatted;
        state.SaveTo(*id);
        state.status = PrintStatus::Skipped;

        state.RestoreFrom(*id);
        QCOMPARE(state.status, PrintStatus::Formatted);
        QCOMPARE(state.previousStatus, PrintStatus::Skipped);
        state.DiscardSaved(*id);
        state.RestoreFrom(*id);
        QCOMPARE(state.status, PrintStatus::Unformatted);
        QCOMPARE(state.rect, QRect(1, 2, 3, 4));

        state.status = PrintStatus::Hidden;
        state.RestoreFrom(*id);
        QCOMPARE(state.status, PrintStatus::Hidden);
        state.DiscardSaved(*id);
        state.RestoreFrom(*id);
        QCOMPARE(state.rect, QRect());
    }

    void CompilesConditionsOnFirstUse()
    {
        TestReport report(Text("Global N = 0"));
        QVERIFY(report.Load());
        CCondition condition;
        QVERIFY(condition.Holds());
        condition.Assign("1 > 2", report.Document(), report.GetRoot(), 7);
        QVERIFY(!condition.Holds());

        condition.Assign("1 + 2", report.Document(), report.GetRoot(), 7);
        QVERIFY(report.Errors().empty());
        QVERIFY(condition.Holds() && condition.Holds());
        QCOMPARE(report.Errors().size(), 1u);
        QCOMPARE(report.Errors().front().message, "Invalid condition 1 + 2");

        for (const auto& [text, mentions] :
            {std::pair{"Day.Index>2", true}, {"2<Day.Index", true}, {"Day.Indexed", false}, {"Index > 2", false}}) {
            condition.Assign(text, nullptr, nullptr, -1);
            QCOMPARE(condition.MentionsIndex(), mentions);
        }
    }

    void ReadsValueTexts()
    {
        TestReport report({});
        QVERIFY(report.Load());
        CPrintValueSpec<double> number;
        number.fallback = 3;
        QCOMPARE(number.Get(report.GetRoot()), 3.0);
        number.SetText("12.5", report.Document());
        QCOMPARE(number.Get(report.GetRoot()), 12.5);
        number.SetText("", report.Document());
        double value = 0;
        QVERIFY(!number.GetInto(report.GetRoot(), value));

        CPrintIntSpec width;
        width.SetText("42", nullptr);
        QCOMPARE(width.Get(nullptr), 42);
        width.SetText("6 * 7 + 1", report.Document());
        QCOMPARE(width.Get(report.GetRoot()), 43);
    }

    void DumpsWhatWasKept()
    {
        const QTemporaryDir folder;
        QFile file(folder.filePath("layout.xml"));
        {
            CPrintDumpContextFile dump;
            QVERIFY(dump.Open(file.fileName()));
            dump.SetIndentLevel(1);
            dump.SetBuffered(true);
            dump.WriteTextElement("Text", "a<b", true);
            const int kept = dump.BufferedCount();
            dump.WriteElement("Gone", 1, true);
            dump.TruncateBuffer(kept);
            dump.SetBuffered(false);
            dump.OpenElement("Item");
            dump.WriteAttribute("line", "3");
            dump.CloseElement(false);
            dump.WriteElement("Flags", qint64(255), false);
            dump.EndElement("Item", true);
        }
        QVERIFY(file.open(QIODevice::ReadOnly | QIODevice::Text));
        QCOMPARE(file.readAll(),
            "<Layout>\n  <Text>a&lt;b</Text>\n  <Item line=\"3\"><Flags>ff</Flags></Item>\n</Layout>\n");
    }
};

ZN_TEST(StatesTest)
#include "StatesTest.moc"
