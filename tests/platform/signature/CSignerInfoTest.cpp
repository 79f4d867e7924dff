#include "platform/signature/CSignerInfo.h"
#include "platform/signature/TrustedSigner.h"
#include "support/TestMain.h"
#include "support/TestSigner.h"

#include <QFile>
#include <QProcess>
#include <QTemporaryDir>
#include <QTest>

Q_DECLARE_METATYPE(TestIdentity)

class CSignerInfoTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void TrustsOnlyValidCodeSigners_data();
    void TrustsOnlyValidCodeSigners();
    void RefusesChangedFiles_data();
    void RefusesChangedFiles();
    void RefusesAnotherAuthority();
    void TellsWhoSigned();
    void SignedScriptsStillRun();
    void TheToolRefusesACertificateThatNobodyTrusts();
    void ReadsTheSignerFile_data();
    void ReadsTheSignerFile();

private:
    QTemporaryDir folder;
    TestSigner signer{folder.path()};
    QString installer = folder.filePath("setup.exe");
};

namespace {

const QByteArray Script = "#!/bin/sh\necho \"$1\"\nexit\n";

TestIdentity With(void (*change)(TestIdentity&))
{
    TestIdentity identity;
    change(identity);
    return identity;
}

QByteArray ReadAll(const QString& path)
{
    QFile file(path);
    return file.open(QIODevice::ReadOnly) ? file.readAll() : QByteArray();
}

void WriteAll(const QString& path, const QByteArray& content)
{
    QFile file(path);
    QVERIFY(file.open(QIODevice::WriteOnly | QIODevice::Truncate));
    QCOMPARE(file.write(content), qint64(content.size()));
}

} // namespace

void CSignerInfoTest::TrustsOnlyValidCodeSigners_data()
{
    QTest::addColumn<TestIdentity>("identity");
    QTest::addColumn<bool>("trusted");
    QTest::addColumn<bool>("expected");
    QTest::newRow("ours") << TestIdentity() << true << true;
    QTest::newRow("address in the subject") << With([](TestIdentity& i) { i.emailInSubject = true; }) << true << true;
    QTest::newRow("another address") << With([](TestIdentity& i) { i.email = "other@zenta.example"; }) << true << false;
    QTest::newRow("address in other case")
        << With([](TestIdentity& i) { i.email = "Installers@zenta.example"; }) << true << false;
    QTest::newRow("expired") << With([](TestIdentity& i) { i.lastDay = -1; }) << false << false;
    QTest::newRow("not valid yet") << With([](TestIdentity& i) { i.firstDay = 1; }) << false << false;
    QTest::newRow("for servers") << With([](TestIdentity& i) { i.usage = "serverAuth"; }) << false << false;
    QTest::newRow("for no purpose") << With([](TestIdentity& i) { i.usage = nullptr; }) << false << false;
}

void CSignerInfoTest::TrustsOnlyValidCodeSigners()
{
    QFETCH(TestIdentity, identity);
    QFETCH(bool, trusted);
    QFETCH(bool, expected);
    CSignerInfo info(signer.Sign(Script, installer, identity));
    QCOMPARE(info.VerifyTrust(signer.GetAuthority()), trusted);
    QCOMPARE(info.IsSignedBy({TestIdentity().email, signer.GetAuthority()}), expected);
    QCOMPARE(info.GetRefusal().isEmpty(), expected);
}

void CSignerInfoTest::RefusesChangedFiles_data()
{
    QTest::addColumn<QByteArray>("found");
    QTest::addColumn<QByteArray>("replacement");
    QTest::newRow("program") << QByteArray("echo") << QByteArray("kill");
    QTest::newRow("longer program") << QByteArray("exit\n") << QByteArray("exit\n\n");
    QTest::newRow("length") << QByteArray("Zenta signature") << QByteArray("\1Zenta signature");
    QTest::newRow("mark") << QByteArray("Zenta signature") << QByteArray("Other signature");
    QTest::newRow("signer") << QByteArray("installers@") << QByteArray("installer2@");
}

void CSignerInfoTest::RefusesChangedFiles()
{
    QFETCH(QByteArray, found);
    QFETCH(QByteArray, replacement);
    signer.Sign(Script, installer);
    const QByteArray signedFile = ReadAll(installer);
    QVERIFY(signedFile.contains(found));
    WriteAll(installer, QByteArray(signedFile).replace(found, replacement));
    QVERIFY(!CSignerInfo(installer).VerifyTrust(signer.GetAuthority()));
}

void CSignerInfoTest::RefusesAnotherAuthority()
{
    const QTemporaryDir otherFolder;
    const TestSigner other(otherFolder.path());
    CSignerInfo info(other.Sign(Script, installer));
    QVERIFY(info.VerifyTrust(other.GetAuthority()));
    QVERIFY(!info.VerifyTrust(signer.GetAuthority()));
    QVERIFY(!info.VerifyTrust({}));
    QVERIFY(!CSignerInfo(folder.filePath("missing")).VerifyTrust(signer.GetAuthority()));
}

void CSignerInfoTest::TellsWhoSigned()
{
    const CSignerInfo info(signer.Sign(Script, installer));
    QCOMPARE(info.GetSubjectName(), QString("Test signer"));
    QCOMPARE(info.GetIssuerName(), QString("Test authority"));
    QCOMPARE(info.GetEmail(), QString("installers@zenta.example"));
    QCOMPARE(info.GetProgramSize(), qint64(Script.size()));
}

void CSignerInfoTest::SignedScriptsStillRun()
{
    QProcess process;
    process.start(signer.Sign(Script, installer), {"/SILENT"});
    QVERIFY(process.waitForFinished());
    QCOMPARE(process.exitCode(), 0);
    QCOMPARE(process.readAll(), QByteArray("/SILENT\n"));
}

void CSignerInfoTest::TheToolRefusesACertificateThatNobodyTrusts()
{
    const QString output = folder.filePath("refused.exe");
    const TestIdentity foreign = With([](TestIdentity& i) { i.usage = "serverAuth"; });
    QVERIFY(signer.Prepare(Script, foreign).WriteTo(output).contains("codeSigning"));
    const TestIdentity old = With([](TestIdentity& i) { i.lastDay = -1; });
    QVERIFY(signer.Prepare(Script, old).WriteTo(output).contains("expired"));
    QVERIFY(!QFile::exists(output));
}

void CSignerInfoTest::ReadsTheSignerFile_data()
{
    QTest::addColumn<QByteArray>("content");
    QTest::addColumn<int>("permissions");
    QTest::addColumn<bool>("expected");
    const QByteArray certificate = signer.GetAuthority();
    QTest::newRow("complete") << "signer = a@b.example\n" + certificate << 0x6444 << true;
    QTest::newRow("others may write") << "signer = a@b.example\n" + certificate << 0x6446 << false;
    QTest::newRow("the group may write") << "signer = a@b.example\n" + certificate << 0x6464 << false;
    QTest::newRow("no signer") << "# signer\n" + certificate << 0x6444 << false;
    QTest::newRow("no certificate") << QByteArray("signer = a@b.example\n") << 0x6444 << false;
}

void CSignerInfoTest::ReadsTheSignerFile()
{
    QFETCH(QByteArray, content);
    QFETCH(int, permissions);
    QFETCH(bool, expected);
    const QString path = folder.filePath("signer.pem");
    WriteAll(path, content);
    QVERIFY(QFile::setPermissions(path, QFile::Permissions(permissions)));

    TrustedSigner trusted;
    const QString refusal = trusted.Read(path);
    QCOMPARE(refusal.isEmpty(), expected);
    if (expected) {
        QCOMPARE(trusted.email, QString("a@b.example"));
        QCOMPARE(trusted.certificates, signer.GetAuthority());
    }
}

ZN_TEST(CSignerInfoTest)
#include "CSignerInfoTest.moc"
