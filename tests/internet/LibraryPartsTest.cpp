#include "base/crypto/CTEA.h"
#include "base/files/CGZip.h"
#include "internet/CErrorInfo.h"
#include "internet/CHttp.h"
#include "internet/CHttpBuffer.h"
#include "internet/CZniString.h"
#include "internet/ScriptedServer.h"
#include "internet/files/CStdioFile.h"
#include "internet/system/CCreateProcess.h"
#include "internet/transport/CInternetException.h"
#include "support/TestMain.h"

#include <QFile>
#include <QTemporaryDir>
#include <QTest>

// Tests the parts of the library other than requests and archives.
class LibraryPartsTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void DeciphersReplies();
    void DescribesFailures();
    void LeavesOutDescriptionsThatDoNotFit();
    void GrowsBuffers();
    void ReadsAndWritesLines();
    void RunsPrograms();
};

void LibraryPartsTest::DeciphersReplies()
{
    const QTemporaryDir folder;
    const auto write = [&folder](const char* name, const QByteArray& content) {
        QFile file(folder.filePath(name));
        return file.open(QFile::WriteOnly) && file.setPermissions(QFile::ReadOwner | QFile::WriteOwner)
               && file.write(content) == content.size();
    };
    const auto read = [&folder](const char* name) {
        QFile file(folder.filePath(name));
        return file.open(QFile::ReadOnly) ? file.readAll() : QByteArray("missing");
    };
    const QByteArray key = "a key of thirty-six bytes, not used";
    constexpr std::uint8_t startVector[8] = {};
    CTEA cipher;
    cipher.SetRollingKey(true);
    cipher.SetKeyBytes(key.constData(), key.size(), startVector, CEncryptionBase::ChainNone, CEncryptionBase::FillZero);
    QVERIFY(write("plain", "<Data>text</Data>"));
    QVERIFY(CGZip().GzipFile(folder.filePath("plain")));
    QVERIFY(cipher.EncryptFile(folder.filePath("plain.gz"), folder.filePath("enciphered")));
    const QByteArray reply = "HTTP/1.0 200 OK\r\nContent-Encoding: gzip\r\n\r\n" + read("enciphered");

    for (const QByteArray& ownKey : {key, QByteArray("another key")}) {
        QVERIFY(write("deployment.conf", "key.library = " + ownKey));
        qputenv("ZENTA_DEPLOYMENT", QFile::encodeName(folder.filePath("deployment.conf")));
        const CHttpResult::Result expected = ownKey == key ? CHttpResult::Success : CHttpResult::EncryptionFailure;
        ScriptedServer server({{reply}, {reply}});
        CHttp http;
        http.SetServer("127.0.0.1");
        http.SetPort(server.GetPort());
        http.SetEncodingType(CHttp::EncodingEncipheredIfEncoded);
        QCOMPARE(http.Open().GetValue(), CHttpResult::Success);
        QCOMPARE(http.QueryToFile(ToZnChars(folder.filePath("reply"))).GetValue(), expected);
        QCOMPARE(read("reply"), QByteArray("<Data>text</Data>"));
        QCOMPARE(http.Open().GetValue(), CHttpResult::Success);
        ZnInternet::CZniString text;
        QCOMPARE(http.QueryToString(text).GetValue(), expected);
        QCOMPARE(text.GetText(), QString(ownKey == key ? "<Data>text</Data>" : ""));
    }
    qunsetenv("ZENTA_DEPLOYMENT");
}

void LibraryPartsTest::DescribesFailures()
{
    ZnInternet::CErrorInfo info;
    ZnInternet::CZniString text;
    info.GetDescription(text);
    QCOMPARE(text.GetText(), QString());
    info.SetPageStatus(204);
    QVERIFY(info.Succeeded());
    info.GetDescription(text);
    QCOMPARE(text.GetText(), QString("Page state = 204"));

    const ZnFile::CFileException failure(13, 28, "/a/b");
    info.ShowError(nullptr, &failure);
    QVERIFY(info.Failed());
    QCOMPARE(info.GetPageStatus(), 200);
    info.GetDescription(text);
    QCOMPARE(text.GetText(), QString("Unspecified error occured."));
    info.SetMessage({});
    info.GetDescription(text);
    QCOMPARE(text.GetText(), QString("File Error cause=13 osError=28 /a/b"));

    QCOMPARE(CHttpResult(CHttpResult::Success).GetHresult(), 0);
    QCOMPARE(unsigned(CHttpResult(CHttpResult::AccessDenied).GetHresult()), 0x80070005u);
    QCOMPARE(unsigned(CHttpResult(CHttpResult::BadCabinet).GetHresult()), 0x85690405u);
}

void LibraryPartsTest::LeavesOutDescriptionsThatDoNotFit()
{
    ZnChar buffer[8] = u"old";
    QVERIFY(CInternetException(1, 12003, "short").GetErrorMessage(buffer, 8));
    QCOMPARE(ToQString(buffer), QString("short"));
    QVERIFY(CInternetException(1, 12003, "much longer").GetErrorMessage(buffer, 8));
    QCOMPARE(ToQString(buffer), QString());
    QVERIFY(!CInternetException(1, 1).GetErrorMessage(buffer, 8));
    QVERIFY(CInternetException(1, 12007).GetErrorMessage(buffer, 8));
    QCOMPARE(ToQString(buffer), QString("De serv"));
}

void LibraryPartsTest::GrowsBuffers()
{
    ZnInternet::CHttpBuffer buffer;
    buffer.Realloc(1);
    QCOMPARE(buffer.GetAllocSize(), 256u);
    buffer.GetByteBuffer()[255] = 'x';
    buffer.SetLength(256);
    buffer.Realloc(256);
    QCOMPARE(buffer.GetAllocSize(), 256u);
    buffer.Realloc(257);
    QCOMPARE(buffer.GetAllocSize(), 512u);
    QCOMPARE(buffer.GetByteAfterUsedBuffer()[-1], static_cast<unsigned char>('x'));
}

void LibraryPartsTest::ReadsAndWritesLines()
{
    const QTemporaryDir folder;
    ZnFile::CStdioFile file;
    QVERIFY(file.Open(folder.filePath("lines"), ZnFile::CStdioFile::FlagCreate | ZnFile::CStdioFile::FlagWrite));
    file.WriteString(QString::fromUtf16(u"a\r\nb\n\u20AC\u0080\r\rlast"));
    QVERIFY(file.Close());
    QVERIFY(file.Open(folder.filePath("lines"), ZnFile::CStdioFile::FlagRead));
    QCOMPARE(file.readAll(), QByteArray("a\r\nb\r\n\xAC\x80\r\n\r\nlast"));
    QVERIFY(file.seek(0));

    QStringList lines;
    for (QString line; file.ReadString(line);)
        lines.append(line);
    QCOMPARE(lines, (QStringList{"a", "b", QString::fromUtf16(u"\u00AC\u20AC"), "", "last"}));
}

void LibraryPartsTest::RunsPrograms()
{
    ZnInternet::CCreateProcess process;
    process.SetCaptureOutput(true);
    process.SetVariable("SCHOOL", "demo");
    QVERIFY(process.Start("/bin/sh -c \"echo $SCHOOL$HOME; exit 3\""));
    QVERIFY(process.WaitForFinished(10000));
    QCOMPARE(process.GetExitCode(), 3);
    QCOMPARE(process.ReadOutput(), QByteArray("demo\n"));
    QVERIFY(!process.Start("/does/not/exist"));
    QVERIFY(!process.GetLastError().isEmpty());
}

ZN_TEST(LibraryPartsTest)
#include "LibraryPartsTest.moc"
