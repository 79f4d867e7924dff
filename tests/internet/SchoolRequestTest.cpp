#include "internet/CHttp.h"

#include "base/crypto/CStringEncryptor.h"
#include "base/crypto/WordScrambling.h"
#include "base/files/CGZip.h"
#include "internet/CZniString.h"
#include "platform/deployment/DeploymentSettings.h"
#include "support/SampleSchool.h"
#include "support/TestMain.h"

#include <QFile>
#include <QRegularExpression>
#include <QTemporaryDir>
#include <QTest>

// Requests over TLS to a server that reads them strictly.
class SchoolRequestTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void initTestCase() { QVERIFY(m_school.Start()); }
    void init() { QVERIFY(m_school.Command("fail none")); }
    void SignsIn();
    void TrustsOnlyKnownCertificates();
    void UploadsWithAPassword();
    void ReportsALostUpload();

private:
    void SetUp(CHttp& http, const QString& connection);

    SampleSchool m_school;
};

void SchoolRequestTest::SetUp(CHttp& http, const QString& connection)
{
    const DeploymentSettings settings = DeploymentSettings::Read();
    const QStringList record = settings.GetValue("connection." + connection).split(';');
    http.SetServer(ToZnChars(record.at(0)));
    http.SetPort(static_cast<unsigned>(settings.GetNumber("port", 443)));
    http.SetUrl(ToZnChars(record.at(1).section('?', 0, 0) + "?School=demo&Computer=a&User=1&Type=285&Version=1"));
    http.SetUsername(ToZnChars(record.at(2)), ToZnChars(record.at(3)));
    http.SetSecure(true);
    http.SetTimeout(60000);

    CScrambledBlob key;
    key.ScrambleTextPlain(settings.GetValue("key." + connection));
    CStringEncryptor encryptor(key.GetData(), key.GetLength());
    encryptor.EncryptQCString("School=demo&User=leerkracht&Password=krijtbord&Code=");
    const QByteArray bytes = encryptor.GetOutputBytes();
    http.AddFileData(bytes.constData(), static_cast<unsigned>(bytes.size()), u"Data");
}

void SchoolRequestTest::SignsIn()
{
    CHttp http;
    SetUp(http, "sign-in");
    QCOMPARE(http.Open().GetValue(), CHttpResult::Success);
    ZnInternet::CZniString text;
    QCOMPARE(http.QueryToString(text).GetValue(), CHttpResult::Success);
    QVERIFY2(text.GetText().contains("<Teacher>1</Teacher>"), text.GetAnsi());
}

void SchoolRequestTest::TrustsOnlyKnownCertificates()
{
    CHttp http;
    SetUp(http, "sign-in");
    const QByteArray settings = qgetenv("ZENTA_DEPLOYMENT");
    qputenv("ZENTA_DEPLOYMENT", "/dev/null/none");
    QTest::ignoreMessage(QtWarningMsg, QRegularExpression("certificate of the web service is refused: .*certificate"));
    const CHttpResult result = http.Open();
    qputenv("ZENTA_DEPLOYMENT", settings);
    QCOMPARE(result.GetValue(), CHttpResult::InternetFailure);
    QCOMPARE(http.ErrorInfo().GetLastInternetError(), 12045);
}

void SchoolRequestTest::UploadsWithAPassword()
{
    const QTemporaryDir folder;
    const QString path = folder.filePath("rows");
    QFile rows(path);
    QVERIFY(rows.open(QFile::WriteOnly));
    rows.write("<Tables>\n<Version>1</Version></Tables>");
    rows.close();
    QVERIFY(CGZip().GzipFile(path));

    CHttp http;
    SetUp(http, "upload");
    http.AddFile(ToZnChars(path + ".gz"), u"Table.gz");
    QCOMPARE(http.Open().GetValue(), CHttpResult::Success);
    ZnInternet::CZniString text;
    QCOMPARE(http.QueryToString(text).GetValue(), CHttpResult::Success);
    QCOMPARE(text.GetText(), QString("<Succeeded>"));
}

void SchoolRequestTest::ReportsALostUpload()
{
    QVERIFY(m_school.Command("fail reset-early@upload"));
    CHttp http;
    SetUp(http, "upload");
    const QByteArray rows(20000000, 'x');
    http.AddFileData(rows.constData(), static_cast<unsigned>(rows.size()), u"Table.gz");
    QCOMPARE(http.Open().GetValue(), CHttpResult::InternetFailure);
    QCOMPARE(http.ErrorInfo().GetErrorType(), ZnInternet::CErrorInfo::InternetError);
    QCOMPARE(http.ErrorInfo().GetLastInternetError(), 12030);
}

ZN_TEST(SchoolRequestTest)
#include "SchoolRequestTest.moc"
