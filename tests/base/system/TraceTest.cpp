#include "base/system/Trace.h"
#include "support/TestMain.h"

#include <QTemporaryFile>
#include <QTest>

#include <unistd.h>

class TraceTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void WritesToStandardError();
    void CountsDownToABreak();
};

void TraceTest::WritesToStandardError()
{
    QTemporaryFile file;
    QVERIFY(file.open());
    const int standardError = dup(STDERR_FILENO);
    dup2(file.handle(), STDERR_FILENO);

    TraceA("%d", 5);
    TraceA("%s", "line\n");
    TraceA("%s", QByteArray(5000, 'x').constData());
    TraceW(u"|%s|", u"\u00e9\u20ac");
    TraceText("%d|");
    {
        CTraceStream stream("test", 1);
        stream.text = "collected\n";
    }
    TraceAssert("E");

    dup2(standardError, STDERR_FILENO);
    close(standardError);
    file.seek(0);
    QCOMPARE(file.readAll(), "5\nline\n" + QByteArray(4095, 'x') + "|\xe9?|%d|collected\nASSERT FAILURE: E\n");
}

void TraceTest::CountsDownToABreak()
{
    TraceBreakCounter = -1;
    QVERIFY(!TraceAssert("never"));
    TraceBreakCounter = 2;
    QVERIFY(!TraceAssert("first"));
    QVERIFY(TraceAssert("second"));
    QVERIFY(TraceAssert("third"));
}

ZN_TEST(TraceTest)
#include "TraceTest.moc"
