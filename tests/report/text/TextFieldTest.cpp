#include "expression/nodes/CExpressionBasic.h"
#include "report/output/formats/CPrintFormatGeneric.h"
#include "report/output/text/CPrintTextObject.h"
#include "report/output/text/TextFields.h"
#include "report/output/text/TextTemplate.h"
#include "support/TestMain.h"
#include "widgets/dialogs/CDialogString.h"

#include <QApplication>
#include <QLineEdit>
#include <QScopeGuard>
#include <QTest>
#include <QThread>
#include <QTimer>

namespace {

QString TextOf(CPrintTextField& field)
{
    ExpressionType type = ExpressionType::None;
    return field.FormatText(nullptr, type);
}

std::unique_ptr<CPrintFormat> MakeFormat(const char* pattern, ExpressionType type = ExpressionType::Long)
{
    CPrintFormatGeneric settings;
    settings.SetFormatString(pattern);
    return settings.CreateForType(type);
}

template<class T> void Assign(CExpression& variable, T value)
{
    const CExpressionHolder source = new CExpressionBasic(value);
    QVERIFY(variable.AssignFrom(*source, AssignmentCode::Set));
}

class SuppressedValue : public CExpressionBasic
{
public:
    SuppressedValue() : CExpressionBasic(5) {}
    bool IsSuppressedValue(const CTypedValuePtr&) const override { return true; }
};

class PaddingCreator : public CPrintTextFieldCreator
{
public:
    CPrintTextFieldHolder Create(const CExpressionHolder& value) override
    {
        CPrintTextFieldHolder field = CreateExpressionField(value);
        field->SetFormat(MakeFormat("%03i", value->GetResultType()));
        return field;
    }
};

} // namespace

class TextFieldTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    // Field 2 is empty; the others show their number, and an override in braces.
    void FillsTemplates_data()
    {
        QTest::addColumn<QString>("text");
        QTest::addColumn<QString>("filled");
        const auto row = [](const char* text, const char* filled) { QTest::newRow(text) << text << filled; };
        row("%1 and %(11)", "f1 and f11");
        row("%(12)<x>|%(0)|%(3|%0", "<x>|(0)|(3|0");
        row("100%% %", "100% %");
        row("%1%<b>%1%%3", "f1<b>f1f3");
        row("%3 %1<%d/%m> %3", "f3 f1{%d/%m} f3{}");
        row("%1<5", "f1<5");
        row("a %2 b", "a b");
    }
    void FillsTemplates()
    {
        QFETCH(QString, text);
        const auto valueOf = [](int field, const ZnChar* formatOverride) -> QCString {
            const QString name = field == 1 ? QString() : QString("f%1").arg(field + 1);
            return formatOverride ? name + '{' + QCString(formatOverride) + '}' : name;
        };
        QTEST(QString(FillTemplate(text, 11, true, valueOf)), "filled");
    }

    void AValueIsPrintedAsItWasTyped()
    {
        QCString typed = "a<b & 50%1 %s ";
        CPrintTextObject text(nullptr);
        text.SetTemplate(" %1|%%");
        QCOMPARE(text.BuildText(), " %1|%%");

        text.SetField(CreateVariableField(&typed));
        QCOMPARE(text.BuildText(), " a<b & 50%1 %s |%");
        text.SetEscapesValues(true);
        text.SetTrim(true);
        QCOMPARE(text.BuildText(), "a&lt;b &amp; 50%1 %s |%");
    }

    void TheTypeChoosesTheField()
    {
        CFraction fraction(1, 2);
        QVERIFY(!CreateVariableField(&fraction));
        QCOMPARE(TextOf(*CreateExpressionField(new CExpressionBasic(fraction))), "1/2");
        QVERIFY(!CreateExpressionField(new CExpressionBasic(ExpressionType::Object)));

        const CPrintTextFieldHolder suppressed = CreateExpressionField(new SuppressedValue);
        suppressed->SetFormat(MakeFormat(""));
        QCOMPARE(TextOf(*suppressed), "");
    }

    void TheFlagsMayNameAVariablesType()
    {
        int number = 12345678;
        QCOMPARE(TextOf(*CreateVariableField(&number)), "12345678");
        const auto real = CreateVariableField(&number, FieldStatistic::Sum | int(ExpressionType::Float));
        QCOMPARE(real->GetType(), ExpressionType::Float);
        QCOMPARE(real->GetStatistic(), unsigned(FieldStatistic::Sum));
        QVERIFY(TextOf(*real).contains("23457e+"));
        QCOMPARE(TextOf(*CreateVariableField(&number, int(ExpressionType::Unstored))), "12345678");
        QVERIFY(!CreateVariableField(&number, 21));
    }

    void ARegisteredFactoryMakesTheFieldsWithoutAStatistic()
    {
        const auto makeDummy = [](CExpressionHolder, ExpressionType) -> CPrintTextFieldHolder {
            return std::make_unique<CPrintTextFieldDummy>();
        };
        const ExpressionFieldFactory former = RegisterExpressionFieldFactory(ExpressionType::Long, makeDummy);
        const auto restore = qScopeGuard([&] { RegisterExpressionFieldFactory(ExpressionType::Long, former); });
        QCOMPARE(TextOf(*CreateExpressionField(new CExpressionBasic(7))), "");
        QCOMPARE(TextOf(*CreateExpressionField(new CExpressionBasic(7), FieldStatistic::Sum)), "7");
        QVERIFY(!RegisterExpressionFieldFactory(ExpressionType(21), makeDummy));
    }

    void AVariableMayChangeItsType()
    {
        const CExpressionHolder variable = new CExpressionBasic;
        const CPrintTextFieldHolder field = CreateExpressionField(variable);
        QVERIFY(field->WantsCreator());
        field->SetCreator(std::make_unique<PaddingCreator>());
        QCOMPARE(TextOf(*field), "");
        Assign(*variable, 7);
        QCOMPARE(TextOf(*field), "007");
        QCOMPARE(TextOf(*field->Clone()), "007");
        Assign(*variable, QCString("seven"));
        QCOMPARE(TextOf(*field), "seven");
    }

    void AJoinLendsItsFormatForOneCall()
    {
        const CPrintTextFieldHolder joined = CreateExpressionField(new CExpressionBasic(7));
        joined->SetFormat(MakeFormat("%02i"));
        CPrintTextObject text(nullptr);
        text.SetTemplate("%1");
        text.SetJoinField(text.SetField(std::make_unique<CPrintTextFieldDummy>()), *joined);
        QCOMPARE(text.BuildText(), "07");
        text.GetField(0)->SetFormat(MakeFormat("%04i"));
        QCOMPARE(text.BuildText(), "0007");
        QCOMPARE(TextOf(*joined), "07");
    }

    void ADateSpeaksTheLanguageOfTheNearestObject()
    {
        CPrintTextObject parent(nullptr);
        parent.SetLanguage({QLocale::French, QLocale::Belgium});
        CPrintTextObject text(&parent);
        text.SetTemplate("%1<%A>");
        text.SetField(CreateExpressionField(new CExpressionBasic(COleDateTime(2024, 9, 2, 0, 0, 0))));
        text.GetField(0)->SetFormat(MakeFormat("", ExpressionType::Date));
        QCOMPARE(text.BuildText(), "lundi");
    }

    void StatisticsAskForTheirPasses()
    {
        CPrintTextObject text(nullptr);
        QVERIFY(!text.IsDataDependent());
        text.SetField(CreateExpressionField(new CExpressionBasic(1), FieldStatistic::OnDocument));
        text.SetField(CreateExpressionField(new CExpressionBasic(1), FieldStatistic::Sum | FieldStatistic::OnPage));
        QVERIFY(text.IsDataDependent());
        QCOMPARE(text.GetAggregateFlags(AggregateOf::Self), unsigned(PrintAggregate::StatisticOnPage));
    }

    void AsksOnceFromAnotherThread()
    {
        for (const bool cancels : {false, true}) {
            QStringList captions;
            QTimer user;
            connect(&user, &QTimer::timeout, this, [&] {
                auto* const dialog = qobject_cast<CDialogString*>(QApplication::activeModalWidget());
                if (!dialog)
                    return;
                captions += dialog->windowTitle();
                dialog->findChild<QLineEdit*>()->setText("3B");
                cancels ? dialog->reject() : dialog->OnOK();
            });
            user.start(1);

            CPrintTextFieldAsk field("Klas?", "3A");
            QStringList texts;
            const std::unique_ptr<QThread> formatter(QThread::create([&] {
                texts = QStringList{TextOf(field), TextOf(field)};
            }));
            formatter->start();
            QTRY_VERIFY(formatter->isFinished());
            QCOMPARE(texts, cancels ? QStringList({"3A", "3A"}) : QStringList({"3B", "3B"}));
            QCOMPARE(captions, QStringList("Klas?"));
        }
    }
};

ZN_TEST(TextFieldTest)
#include "TextFieldTest.moc"
