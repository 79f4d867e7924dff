#include "base/system/CLogError.h"
#include "support/TestMain.h"

#include <QDateTime>
#include <QDir>
#include <QFile>
#include <QRegularExpression>
#include <QTemporaryDir>
#include <QTest>

#include <thread>

class CLogErrorTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void init();
    void Records_data();
    void Records();
    void Errors();
    void LogsAnExceptionsOwnMessageAndThrowsNothing();
    void Dumps();
    void HeaderAndSuspend();
    void SetsALargeFileAside();
    void TriesTheFallback();
    void RecordsOfThreadsStayWhole();

private:
    // Returns the file's lines, with every date and time replaced by "now".
    QStringList Lines(const QString& path) const;
    QStringList Lines() const { return Lines(m_path); }

    std::unique_ptr<QTemporaryDir> m_folder;
    QString m_path;
};

void CLogErrorTest::init()
{
    m_folder = std::make_unique<QTemporaryDir>();
    m_path = m_folder->filePath("logs/App.log");
}

QStringList CLogErrorTest::Lines(const QString& path) const
{
    QFile file(path);
    if (!file.open(QFile::ReadOnly))
        return {};
    QString text = QString::fromLatin1(file.readAll());
    text.replace(QRegularExpression("\\d\\d/\\d\\d/\\d{4} \\d\\d:\\d\\d:\\d\\d"), "now");
    QStringList lines = text.split("\r\n");
    lines.removeLast();
    return lines;
}

void CLogErrorTest::Records_data()
{
    QTest::addColumn<uint>("flags");
    QTest::addColumn<QStringList>("lines");

    QTest::newRow("lines") << 0u
                           << QStringList{"Date: now", "Message: m", "", "Date: now", "i", "", "Error", "Date: now",
                                  "Msg: Unspecified error occured.", "Info: x", "", "FileInfo", "File: f", "Line: 3",
                                  "Info: l", ""};
    QTest::newRow("markers") << uint(CLogError::Markers)
                             << QStringList{"Date: now", "Message: m", "", "Date: now", "i", "", "Error OPENDate: now",
                                    "Msg: Unspecified error occured.", "Info: x", "Error CLOSE", "FileInfo OPEN",
                                    "File: f", "Line: 3", "Info: l", "FileInfo CLOSE"};
    QTest::newRow("elements") << uint(CLogError::Xml)
                              << QStringList{"<Error>", "<Date>now</Date>", "<Message>m</Message>", "</Error>",
                                     "<Info>", "<Date>now</Date>", "<Message>i</Message>", "</Info>",
                                     "<Error><Date>now</Date>", "<Msg>Unspecified error occured.</Msg>",
                                     "<Info>x</Info>", "</Error>", "<FileInfo>", "<File>f</File>", "<Line>3</Line>",
                                     "<Info>l</Info>", "</FileInfo>"};
}

void CLogErrorTest::Records()
{
    QFETCH(uint, flags);
    CLogError log;
    log.SetFlags(flags);
    log.SetFileName(m_path);
    log.LogMessage("m", true);
    log.LogMessage("i", false);
    const ZentaException::CException exception;
    log.LogException("x", &exception);
    log.LogFileInfo("l", 3, "f");
    log.Close();
    QTEST(Lines(), "lines");
}

void CLogErrorTest::Errors()
{
    CLogError log;
    log.SetFlags(CLogError::Xml);
    log.SetFileName(m_path);
    log.LogError("a");
    log.LogErrorAt("b", QDateTime::currentDateTime());
    log.Close();
    QCOMPARE(Lines(), (QStringList{"<Error>", "<Date>now</Date>", "<Info>a</Info>", "</Error>",
                          "<Error><Date>now</Date>", "<Info>b</Info>", "</Error>"}));
}

void CLogErrorTest::LogsAnExceptionsOwnMessageAndThrowsNothing()
{
    struct Failure : ZentaException::CException
    {
        bool GetErrorMessage(ZnChar* buffer, int, unsigned*) const override
        {
            std::copy_n(u"own", 4, buffer);
            return true;
        }
    } failure;
    CLogError log;
    log.SetFileName(m_path);
    log.LogException("x", &failure);
    QVERIFY(Lines().contains("Msg: own"));

    struct BrokenLog : CLogError
    {
        void WriteLine(const QString&, bool) override { throw new ZentaException::CException; }
    } broken;
    broken.LogException("x", &failure);
    broken.LogErrorAt("x", QDateTime::currentDateTime());
}

void CLogErrorTest::Dumps()
{
    CLogError log;
    log.SetFileName(m_path);
    log.LogBinary("Data", QByteArray("a\0b", 3) + QByteArray(1497, 'c'));
    const QStringList lines = Lines();
    QCOMPARE(lines.at(0), QString("Data:  Length=1500"));
    QCOMPARE(lines.at(1), QString("610062") + QString("63").repeated(997));
    QCOMPARE(lines.at(2), "ab" + QString(997, 'c') + "...");
}

void CLogErrorTest::HeaderAndSuspend()
{
    CLogError log;
    log.SetFlags(CLogError::Header | CLogError::Closing | CLogError::Markers);
    log.SetFileName(m_path);
    log.WriteLine("1", true);
    log.Suspend();
    log.WriteLine("2", true);
    log.Suspend();
    log.Close();
    const QStringList lines = Lines();
    QCOMPARE(lines.size(), 7 + 2 + 4);
    QCOMPARE(lines.first(), QString("Computer OPEN"));
    QCOMPARE(lines.mid(7), (QStringList{"1", "2", "Date: now", "Message: Logfile Closed", "", "Computer CLOSE"}));
}

void CLogErrorTest::SetsALargeFileAside()
{
    CLogError log;
    log.SetFileName(m_path);
    log.SetMaxSize(10);
    log.WriteLine("12345678", true);
    log.Close();
    log.WriteLine("9", true);
    log.Close();
    QCOMPARE(Lines(), (QStringList{"12345678", "9"}));
    log.WriteLine("10", true);
    QCOMPARE(Lines(), QStringList{"10"});
    const QStringList aside = QDir(m_folder->filePath("logs")).entryList({"App.*.log"});
    QCOMPARE(aside.size(), 1);
    QVERIFY(QRegularExpression("^App\\.\\d{8} \\d{6}\\.log$").match(aside.first()).hasMatch());
}

void CLogErrorTest::TriesTheFallback()
{
    CLogError log;
    log.SetFileName(m_folder->path());
    log.LogError("lost");
    log.SetFileName(m_path, true);
    log.WriteLine("kept", true);
    QCOMPARE(Lines(), QStringList{"kept"});

    const QString other = m_folder->filePath("other.log");
    QVERIFY(log.Open(other));
    log.WriteLine("elsewhere", true);
    QCOMPARE(Lines(other), QStringList{"elsewhere"});
}

void CLogErrorTest::RecordsOfThreadsStayWhole()
{
    CLogError log;
    log.SetFileName(m_path);
    std::vector<std::thread> threads;
    for (int i = 0; i < 4; ++i) {
        threads.emplace_back([&log] {
            for (int record = 0; record < 50; ++record)
                log.LogMessage("m", true);
        });
    }
    for (std::thread& thread : threads)
        thread.join();
    const QStringList lines = Lines();
    QCOMPARE(lines.size(), 4 * 50 * 3);
    for (int i = 0; i < lines.size(); i += 3)
        QCOMPARE(lines.mid(i, 3), (QStringList{"Date: now", "Message: m", ""}));
}

ZN_TEST(CLogErrorTest)
#include "CLogErrorTest.moc"
