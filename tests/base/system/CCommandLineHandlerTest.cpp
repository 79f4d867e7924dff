#include "base/system/CCommandLineHandler.h"
#include "support/TestMain.h"

#include <QTest>

namespace {

class Recorder : public CCommandLineHandler
{
public:
    void OnParameter(const QString& text, bool isSwitch, bool isLast) override
    {
        calls.append(text + (isSwitch ? "|switch" : "|plain") + (isLast ? "|last" : ""));
    }

    QStringList calls;
};

} // namespace

class CCommandLineHandlerTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void TellsSwitchesFromParameters_data();
    void TellsSwitchesFromParameters();
};

void CCommandLineHandlerTest::TellsSwitchesFromParameters_data()
{
    QTest::addColumn<QStringList>("arguments");
    QTest::addColumn<QStringList>("calls");

    QTest::newRow("no program name") << QStringList() << QStringList();
    QTest::newRow("each kind") << QStringList{"prog", "/s", "-x:1", "plain"}
                               << QStringList{"s|switch", "x:1|switch", "plain|plain|last"};
    QTest::newRow("prefix alone, path") << QStringList{"prog", "/", "", "-", "/a/b", ""}
                                        << QStringList{"|switch", "|switch", "/a/b|plain"};
}

void CCommandLineHandlerTest::TellsSwitchesFromParameters()
{
    QFETCH(QStringList, arguments);
    Recorder recorder;
    recorder.ParseCommandLineArguments(arguments);
    QTEST(recorder.calls, "calls");
}

ZN_TEST(CCommandLineHandlerTest)
#include "CCommandLineHandlerTest.moc"
