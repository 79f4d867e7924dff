#include "report/output/OutputSupport.h"
#include "report/output/listeners/CPrintLog.h"
#include "support/TestMain.h"

#include <QFile>
#include <QTemporaryDir>
#include <QTest>

class PrintLogTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void AppendsWhatIsCommitted()
    {
        const QTemporaryDir folder;
        QFile file(folder.filePath("log.txt"));
        QVERIFY(file.open(QIODevice::WriteOnly) && file.write("before\r\n") > 0);
        file.close();
        {
            CPrintLog log;
            log.SetLogFile(file.fileName());
            log.SetLogFile(folder.filePath("other.txt"));
            log.AddValue("Dropped", "x");
            log.Discard();
            log.BeginSection("Start");
            log.SetDocument("first");
            log.AddValue("Time", QString::fromUtf8("a<b & \"é\"\nc"));
            log.SetDocument("last");
            log.Commit();
            log.EndSection("Start");
        }
        QVERIFY(file.open(QIODevice::ReadOnly));
        QCOMPARE(file.readAll(), "before\r\n<Start>\r\n<Document>last</Document>\r\n"
                                 "<Time>a&lt;b &amp; \"\xe9\"\r\nc</Time>\r\n</Start>\r\n");
        QVERIFY(!QFile::exists(folder.filePath("other.txt")));
    }

    void TheFirstListenerThatRefusesDecides()
    {
        const CReferencePtr<Listener> first(new Listener), second(new Listener), third(new Listener);
        second->accepts = false;
        CPrintListenerList list;
        for (const auto& listener : {first, first, second, third})
            list.Add(listener);
        list.AddAll(list);

        QVERIFY(!list.AcceptDocumentEvent(PrintEventKind::LoadForPrinting, nullptr, nullptr));
        QCOMPARE(first->Heard(), QStringList{"document 4"});
        QCOMPARE(third->Heard(), QStringList());
        QVERIFY(!list.IsCancelled());
        third->cancels = true;
        QVERIFY(list.IsCancelled());
    }
};

ZN_TEST(PrintLogTest)
#include "PrintLogTest.moc"
