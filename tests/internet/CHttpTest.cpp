#include "internet/CHttp.h"

#include "base/files/CGZip.h"
#include "base/files/CProgressInfo.h"
#include "internet/CHttpBuffer.h"
#include "internet/CZniString.h"
#include "internet/ScriptedServer.h"
#include "support/TestMain.h"

#include <QDir>
#include <QFile>
#include <QTemporaryDir>
#include <QTest>

using Step = ScriptedServer::Step;

Q_DECLARE_METATYPE(Step)
Q_DECLARE_METATYPE(std::vector<Step>)

class CHttpTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void initTestCase();
    void PostsAByteExactBody();
    void SendsOnlyItsOwnHeaders();
    void GoesThroughTheSystemsProxy_data();
    void GoesThroughTheSystemsProxy();
    void AnswersALoginRequest_data();
    void AnswersALoginRequest();
    void ReportsFailures_data();
    void ReportsFailures();
    void GivesUpConnecting();
    void StopsWhileNothingArrives();
    void ReadsEncodedReplies_data();
    void ReadsEncodedReplies();
    void KeepsWhatItHadAfterAFailure();
    void ReadsNamesOfReplies_data();
    void ReadsNamesOfReplies();
    void ReadsText();
    void ReadsNoEndlessText();
    void ReportsProgress();
    void RefusesAFileThatShrank();

private:
    QString WriteFile(const QString& name, const QByteArray& content) const;

    QTemporaryDir m_folder;
    QByteArray m_packed;
};

namespace {

const QByteArray Ok = "HTTP/1.1 200 OK\r\n";
const QByteArray Boundary = "\r\n----MULTI-PARTS-FORM-DATA-BOUNDARY";

QByteArray Reply(const QByteArray& body, const QByteArray& headers = {})
{
    return Ok + headers + "Content-Length: " + QByteArray::number(body.size()) + "\r\n\r\n" + body;
}

QByteArray ReadFile(const QString& path)
{
    QFile file(path);
    return file.open(QFile::ReadOnly) ? file.readAll() : QByteArray("missing");
}

void SetUp(CHttp& http, const ScriptedServer& server)
{
    http.SetServer(u"127.0.0.1");
    http.SetPort(server.GetPort());
    http.SetUrl(u"/answer");
    http.SetTimeout(60000);
}

class Watcher : public CProgressInfo
{
public:
    bool IsAborted() override { return isStopped; }
    void SetProgress(qint64 step) override { received += step; }
    void SetPosition(qint64 position) override { sent = position; }
    void SetTotal(qint64 value) override { totals.append(value); }
    void Finished() override { ++finished; }

    bool isStopped = false;
    qint64 received = 0;
    qint64 sent = 0;
    QList<qint64> totals;
    int finished = 0;
};

} // namespace

QString CHttpTest::WriteFile(const QString& name, const QByteArray& content) const
{
    QFile file(m_folder.filePath(name));
    if (!file.open(QFile::WriteOnly) || file.write(content) != content.size())
        qFatal("Can't write %s", qPrintable(file.fileName()));
    return file.fileName();
}

void CHttpTest::initTestCase()
{
    QVERIFY(CGZip().GzipFile(WriteFile("packed", "<Data/>")));
    m_packed = ReadFile(m_folder.filePath("packed.gz"));
}

void CHttpTest::PostsAByteExactBody()
{
    ScriptedServer server(Step{Reply("<Succeeded>")});
    CHttp http;
    SetUp(http, server);
    http.SetUrl(u"upload.php?a=%20b c");
    http.AddFileData("abc", 3, u"Data");
    http.AddFile(ToZnChars(WriteFile("Table", "rows")), u"Table.gz");
    http.AddFile(u"/does/not/exist", u"Missing");
    QCOMPARE(http.Open().GetValue(), CHttpResult::Success);

    const QByteArray body =
        Boundary + "\r\nContent-Disposition: form-data; name=\"userfile[]\"; filename=\"Data\"\r\n\r\nabc" + Boundary
        + "\r\nContent-Disposition: form-data; name=\"userfile[]\"; filename=\"Table.gz\"\r\n"
          "Content-Type: application/octet-stream\r\n\r\nrows"
        + Boundary + "--\r\n";
    const QByteArray request = server.GetRequests().at(0);
    QCOMPARE(request.mid(request.indexOf("\r\n\r\n") + 4), body);
    QVERIFY(request.startsWith("POST /upload.php?a=%20b%20c HTTP/1.0\r\n"));
    QVERIFY(request.contains("\r\nContent-Type: multipart/form-data; boundary=--MULTI-PARTS-FORM-DATA-BOUNDARY\r\n")
            || request.contains("\r\nContent-Type:multipart/form-data; boundary=--MULTI-PARTS-FORM-DATA-BOUNDARY\r\n"));
}

void CHttpTest::SendsOnlyItsOwnHeaders()
{
    ScriptedServer server(Step{Reply({})});
    CHttp http;
    SetUp(http, server);
    http.AddHeaders("X-Gone: 1\r\nX-Kept: 2");
    http.AddHeaders("X-Gone-Too: 3\nAccept-Encoding: identity");
    http.RemoveFromHeaders("X-Gone");
    http.SetEncodingType(CHttp::EncodingGzipIfEncoded);
    QCOMPARE(http.Open().GetValue(), CHttpResult::Success);
    QCOMPARE(server.GetRequests().at(0),
        "GET /answer HTTP/1.0\r\nHost: 127.0.0.1:" + QByteArray::number(server.GetPort())
            + "\r\nUser-Agent: ZentaInternet\r\nX-Kept: 2\r\nX-Gone-Too: 3\r\nAccept-Encoding: identity\r\n\r\n");
}

void CHttpTest::GoesThroughTheSystemsProxy_data()
{
    QTest::addColumn<QString>("server");
    QTest::addColumn<QByteArray>("request");
    QTest::newRow("another computer") << "school.invalid" << QByteArray("GET http://school.invalid:");
    QTest::newRow("this computer") << "localhost" << QByteArray("GET /answer ");
    QTest::newRow("its address") << "127.0.0.1" << QByteArray("GET /answer ");
}

void CHttpTest::GoesThroughTheSystemsProxy()
{
    QFETCH(QString, server);
    QFETCH(QByteArray, request);
    ScriptedServer proxy(Step{Reply({})});
    CHttp http;
    SetUp(http, proxy);
    http.SetServer(ToZnChars(server));
    qputenv("http_proxy", "127.0.0.1:" + QByteArray::number(proxy.GetPort()));
    const CHttpResult result = http.Open();
    qunsetenv("http_proxy");
    QCOMPARE(result.GetValue(), CHttpResult::Success);
    QVERIFY(proxy.GetRequests().at(0).startsWith(request));
}

void CHttpTest::AnswersALoginRequest_data()
{
    const QByteArray refusal = "HTTP/1.1 401 Unauthorized\r\nContent-Length: 2\r\n\r\nno";
    QTest::addColumn<std::vector<Step>>("steps");
    QTest::addColumn<QString>("password");
    QTest::addColumn<int>("bodySize");
    QTest::addColumn<int>("result");
    QTest::addColumn<int>("requests");
    QTest::newRow("with a body") << std::vector<Step>{{refusal}, {Reply("yes")}} << "secret" << 10 << 0 << 2;
    QTest::newRow("a server that is slow to hang up")
        << std::vector<Step>{{refusal, Step::Ending::Silence}, {Reply("yes")}} << "secret" << 10 << 0 << 2;
    QTest::newRow("without a body") << std::vector<Step>{{refusal}, {Reply("yes")}} << "secret" << 0 << 0 << 2;
    QTest::newRow("before the whole body is out")
        << std::vector<Step>{{refusal, Step::Ending::Close, true}, {Reply("yes")}} << "secret" << 20000000 << 0 << 2;
    QTest::newRow("twice") << std::vector<Step>{{refusal}, {refusal}, {Reply("yes")}} << "secret" << 10 << 2 << 2;
    QTest::newRow("no password") << std::vector<Step>{{refusal}, {Reply("yes")}} << "" << 10 << 1 << 1;
}

void CHttpTest::AnswersALoginRequest()
{
    QFETCH(std::vector<Step>, steps);
    QFETCH(QString, password);
    QFETCH(int, bodySize);
    QFETCH(int, result);
    QFETCH(int, requests);
    ScriptedServer server(steps);
    CHttp http;
    SetUp(http, server);
    http.SetUsername(u"jan", ToZnChars(password));
    if (bodySize > 0)
        http.AddFileData(QByteArray(bodySize, 'x').constData(), static_cast<unsigned>(bodySize), u"Data");
    QCOMPARE(int(http.Open().GetValue()), result);
    QCOMPARE(int(server.GetRequests().size()), requests);
    QVERIFY(!server.GetRequests().at(0).contains("Authorization"));
    if (requests == 2)
        QVERIFY(server.GetRequests().at(1).contains(
            "\r\nAuthorization: Basic " + QByteArray("jan:secret").toBase64() + "\r\n"));
    QCOMPARE(http.ErrorInfo().GetPageStatus(), result == 2 ? 401 : 200);
}

void CHttpTest::ReportsFailures_data()
{
    const QByteArray cut = Ok + "Content-Length: 100\r\n\r\nhalf";
    QTest::addColumn<QString>("server");
    QTest::addColumn<Step>("step");
    QTest::addColumn<int>("result");
    QTest::addColumn<int>("code");
    // This name is too long to be sent to a name server, so the test needs no network.
    QTest::newRow("unknown host") << QString(70, 'x') << Step{} << 1027 << 12007;
    QTest::newRow("no server name") << "" << Step{} << 1027 << 6;
    QTest::newRow("nobody listens") << "127.0.0.2" << Step{} << 1027 << 12029;
    QTest::newRow("silence") << "127.0.0.1" << Step{{}, Step::Ending::Silence} << 1027 << 12002;
    QTest::newRow("no reply") << "127.0.0.1" << Step{} << 1027 << 12030;
    QTest::newRow("no HTTP") << "127.0.0.1" << Step{"hello\r\n\r\n"} << 1027 << 12152;
    QTest::newRow("body cut off") << "127.0.0.1" << Step{cut} << 1027 << 12030;
    QTest::newRow("reset in the body") << "127.0.0.1" << Step{cut, Step::Ending::Reset} << 1027 << 12030;
    QTest::newRow("silence in the body") << "127.0.0.1" << Step{cut, Step::Ending::Silence} << 1027 << 12002;
    QTest::newRow("not found") << "127.0.0.1" << Step{"HTTP/1.1 404 No\r\n\r\n"} << 2 << 404;
    QTest::newRow("no content") << "127.0.0.1" << Step{"HTTP/1.1 204 No\r\n\r\n"} << 0 << 204;
    QTest::newRow("moved") << "127.0.0.1" << Step{"HTTP/1.1 302 No\r\nLocation: /x\r\n\r\n"} << 2 << 302;
}

void CHttpTest::ReportsFailures()
{
    QFETCH(QString, server);
    QFETCH(Step, step);
    QFETCH(int, result);
    QFETCH(int, code);
    ScriptedServer script(step);
    CHttp http;
    SetUp(http, script);
    http.SetServer(ToZnChars(server));
    // Only a silent server may run into the time-out, however busy the machine is.
    if (step.ending == Step::Ending::Silence)
        http.SetTimeouts(60000, 200);
    CHttpResult reached = http.Open();
    ZnInternet::CZniString text;
    if (reached.Succeeded() && code >= 1000)
        reached = http.QueryToString(text);
    QCOMPARE(int(reached.GetValue()), result);

    const ZnInternet::CErrorInfo& info = http.ErrorInfo();
    QCOMPARE(info.GetErrorType(),
        code < 1000 && code > 6 ? ZnInternet::CErrorInfo::PageStatus : ZnInternet::CErrorInfo::InternetError);
    QCOMPARE(info.GetLastInternetError(), code);
    QVERIFY(http.GetErrorDescription(text));
    QVERIFY(text.GetLength() > 0);
}

void CHttpTest::GivesUpConnecting()
{
    ScriptedServer server(Step{{}, Step::Ending::Silence});
    CHttp http;
    SetUp(http, server);
    http.SetSecure(true);
    http.SetTimeouts(200, 60000);
    QCOMPARE(http.Open().GetValue(), CHttpResult::InternetException);
    QCOMPARE(http.ErrorInfo().GetLastInternetError(), 12002);
}

void CHttpTest::StopsWhileNothingArrives()
{
    ScriptedServer server(Step{{}, Step::Ending::Silence});
    CHttp http;
    SetUp(http, server);
    Watcher watcher;
    http.SetProgressInfo(&watcher);
    http.AddFileData("abc", 3, u"Data");
    std::thread stopper([&] {
        while (server.GetRequests().empty())
            std::this_thread::yield();
        watcher.isStopped = true;
    });
    // The test's own time limit would strike before these.
    http.SetTimeouts(3600000, 3600000);
    QCOMPARE(http.Open().GetValue(), CHttpResult::Aborted);
    stopper.join();
    QCOMPARE(http.ErrorInfo().GetErrorType(), ZnInternet::CErrorInfo::NoError);
    ZnInternet::CZniString text;
    QCOMPARE(http.QueryToString(text).GetValue(), CHttpResult::NoRequest);
}

void CHttpTest::ReadsEncodedReplies_data()
{
    const QByteArray isPacked = "Content-Encoding: gzip\r\n";
    const QByteArray marker = "ZentaGzEncoded";
    QByteArray damaged = m_packed;
    damaged[damaged.size() - 8] = static_cast<char>(~damaged.at(damaged.size() - 8));
    QTest::addColumn<int>("type");
    QTest::addColumn<QByteArray>("reply");
    QTest::addColumn<int>("result");
    QTest::addColumn<QString>("suffix"); // of the file that holds the expected content
    QTest::addColumn<QByteArray>("content");
    QTest::newRow("plain") << 0 << Reply(m_packed, isPacked) << 0 << "" << m_packed;
    QTest::newRow("kept") << 1 << Reply(m_packed) << 0 << ".gz" << m_packed;
    QTest::newRow("always packed") << 2 << Reply(m_packed) << 0 << "" << QByteArray("<Data/>");
    QTest::newRow("marked and kept") << 4 << Reply(m_packed) << 0 << ".mgz" << m_packed;
    QTest::newRow("marked") << 5 << Reply(marker + m_packed) << 0 << "" << QByteArray("<Data/>");
    QTest::newRow("marker missing") << 5 << Reply(m_packed) << 1031 << ".gz" << QByteArray();
    QTest::newRow("packed") << 6 << Reply(m_packed, isPacked) << 0 << "" << QByteArray("<Data/>");
    QTest::newRow("not packed") << 6 << Reply("<Data/>") << 0 << "" << QByteArray("<Data/>");
    QTest::newRow("wrong checksum") << 6 << Reply(damaged, isPacked) << 1032 << ".gz" << damaged;
}

void CHttpTest::ReadsEncodedReplies()
{
    QFETCH(int, type);
    QFETCH(QByteArray, reply);
    QFETCH(int, result);
    QFETCH(QString, suffix);
    QFETCH(QByteArray, content);
    ScriptedServer server({{reply}, {reply}});
    CHttp http;
    SetUp(http, server);
    http.SetEncodingType(static_cast<CHttp::EncodingType>(type));
    QCOMPARE(http.Open().GetValue(), CHttpResult::Success);
    const QTemporaryDir folder;
    const QString path = folder.filePath("reply");
    QCOMPARE(int(http.QueryToFile(ToZnChars(path)).GetValue()), result);
    QCOMPARE(ReadFile(path + suffix), content);
    QCOMPARE(QDir(folder.path()).entryList(QDir::Files).size(), 1);

    QCOMPARE(http.Open().GetValue(), CHttpResult::Success);
    ZnInternet::CZniString text;
    QCOMPARE(int(http.QueryToString(text).GetValue()), result);
    if (content == "<Data/>")
        QCOMPARE(text.GetText(), QString("<Data/>"));
}

void CHttpTest::KeepsWhatItHadAfterAFailure()
{
    const QByteArray cut = Ok + "Content-Length: 100\r\n\r\nhalf";
    ScriptedServer server({{Reply("first")}, {cut}, {cut}});
    CHttp http;
    SetUp(http, server);
    ZnInternet::CHttpBuffer buffer;
    QCOMPARE(http.Open().GetValue(), CHttpResult::Success);
    QCOMPARE(http.QueryToHttpBuffer(buffer).GetValue(), CHttpResult::Success);
    QCOMPARE(http.Open().GetValue(), CHttpResult::Success);
    QCOMPARE(http.QueryToHttpBuffer(buffer).GetValue(), CHttpResult::InternetException);
    QCOMPARE(QByteArray(static_cast<char*>(buffer.GetBuffer()), int(buffer.GetLength())), QByteArray("first"));
    CByteBuffer bytes = "old";
    QCOMPARE(http.Open().GetValue(), CHttpResult::Success);
    QCOMPARE(http.QueryToBuffer(bytes).GetValue(), CHttpResult::InternetException);
    QCOMPARE(bytes, QByteArray("old"));
}

void CHttpTest::ReadsNamesOfReplies_data()
{
    QTest::addColumn<QByteArray>("reply");
    QTest::addColumn<QString>("name");
    QTest::addColumn<unsigned>("length");
    const QByteArray disposition = "Content-Disposition: attachment; ";
    QTest::newRow("plain") << Reply("1234", disposition + "filename=report.xml\r\n") << "report.xml" << 4u;
    QTest::newRow("quoted") << Reply("1234", disposition + "filename=\"a b\"\r\n") << "\"a b\"" << 4u;
    QTest::newRow("encoded") << Reply("1234", disposition + "filename*=utf-8''a; filename=a\r\n") << "" << 4u;
    QTest::newRow("error page") << "HTTP/1.1 404 No\r\n" + disposition + "filename=a\r\nContent-Length: 1\r\n\r\nx"
                                << "" << 0u;
}

void CHttpTest::ReadsNamesOfReplies()
{
    QFETCH(QByteArray, reply);
    QFETCH(QString, name);
    QFETCH(unsigned, length);
    ScriptedServer server(Step{reply});
    CHttp http;
    SetUp(http, server);
    http.Open();
    QCOMPARE(ToQString(http.GetReturnedFilename()), name);
    QCOMPARE(http.GetReturnedLength(), length);
    QCOMPARE(ToQString(http.GetHeader(u"content-disposition")).isEmpty(), false);
    QCOMPARE(ToQString(http.GetHeader(u"content")), QString());
    QCOMPARE(QByteArray(http.GetHeadersAnsi()), reply.left(reply.indexOf("\r\n\r\n") + 4));
}

void CHttpTest::ReadsText()
{
    const QByteArray accent = "\xC3\xA9\x80\x81";
    ScriptedServer server(
        {{Reply(accent)}, {Reply("\xC3\xA9", "Content-Disposition: x; filename*=UTF-8''a\r\n")}, {Reply({})}});
    CHttp http;
    SetUp(http, server);
    ZnInternet::CZniString text;
    for (const QString& expected :
        {QString::fromUtf16(u"\u00C3\u00A9\u20AC\uFFFD"), QString::fromUtf16(u"\u00E9"), QString()}) {
        QCOMPARE(http.Open().GetValue(), CHttpResult::Success);
        QCOMPARE(http.QueryToString(text).GetValue(), CHttpResult::Success);
        QCOMPARE(ToQString(text.Get()), expected);
    }
}

void CHttpTest::ReadsNoEndlessText()
{
    const int most = 16 * 1024 * 1024;
    ScriptedServer server(
        Step{Ok + "Content-Length: 2000000000\r\n\r\n" + QByteArray(most + 1, 'x'), Step::Ending::Silence});
    CHttp http;
    SetUp(http, server);
    http.SetTimeouts(60000, 2000);
    QCOMPARE(http.Open().GetValue(), CHttpResult::Success);
    ZnInternet::CZniString text;
    QCOMPARE(http.QueryToString(text).GetValue(), CHttpResult::Success);
    QCOMPARE(text.GetText().size(), most);
}

void CHttpTest::ReportsProgress()
{
    const QByteArray body(1000000, 'x');
    ScriptedServer server(Step{Reply(body)});
    CHttp http;
    SetUp(http, server);
    Watcher watcher;
    http.SetProgressInfo(&watcher);
    http.AddData(body.constData(), 300000);
    QCOMPARE(http.Open().GetValue(), CHttpResult::Success);
    QCOMPARE(watcher.sent, 300000);
    CByteBuffer received;
    QCOMPARE(http.QueryToBuffer(received).GetValue(), CHttpResult::Success);
    QCOMPARE(received, body);
    QCOMPARE(watcher.received, body.size());
    QCOMPARE(watcher.totals, (QList<qint64>{300000, body.size()}));
    QCOMPARE(watcher.finished, 2);
}

void CHttpTest::RefusesAFileThatShrank()
{
    ScriptedServer server(Step{{}, Step::Ending::Silence});
    CHttp http;
    SetUp(http, server);
    const QString path = WriteFile("shrinks", "0123456789");
    http.AddFile(ToZnChars(path));
    WriteFile("shrinks", "012");
    QCOMPARE(http.Open().GetValue(), CHttpResult::FileFailure);
    QFile::remove(path);
    QCOMPARE(http.Open().GetValue(), CHttpResult::FileNotOpened);
    http.RemoveAllFiles();
    http.AddData("", 0);
    QCOMPARE(http.Open().GetValue(), CHttpResult::NothingToPost);
}

ZN_TEST(CHttpTest)
#include "CHttpTest.moc"
