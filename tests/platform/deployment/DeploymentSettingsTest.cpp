#include "platform/deployment/DeploymentSettings.h"
#include "support/TestMain.h"

#include <QFile>
#include <QTemporaryDir>
#include <QTest>

class DeploymentSettingsTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void ReadsTheNamedFile();
    void RefusesAFileThatEverybodyCanRead();

private:
    void Write(const QByteArray& text, QFile::Permissions permissions);

    const QTemporaryDir m_folder;
    const QString m_path = m_folder.filePath("deployment.conf");
};

void DeploymentSettingsTest::Write(const QByteArray& text, QFile::Permissions permissions)
{
    // The test before may have left a file that only root can write.
    QFile::remove(m_path);
    QFile file(m_path);
    QVERIFY(file.open(QFile::WriteOnly));
    file.write(text);
    QVERIFY(file.setPermissions(permissions));
}

void DeploymentSettingsTest::ReadsTheNamedFile()
{
    Write("# who answers\n"
          "connection.sign-in = school.test;/sign?x=%1&y=é;;;\r\n"
          "#port = 1\n"
          "port=8443\n"
          "rubbish\n",
        QFile::ReadOwner | QFile::ReadGroup);
    qputenv("ZENTA_DEPLOYMENT", QFile::encodeName(m_path));
    const DeploymentSettings settings = DeploymentSettings::Read();
    qunsetenv("ZENTA_DEPLOYMENT");

    QCOMPARE(settings.GetProblem(), QString());
    QCOMPARE(settings.GetValue("connection.sign-in"), QString::fromUtf8("school.test;/sign?x=%1&y=é;;;"));
    QCOMPARE(settings.GetNumber("port", 443), 8443);
    QCOMPARE(settings.GetNumber("other", 443), 443);
    QVERIFY(settings.GetValue("other").isNull());
}

void DeploymentSettingsTest::RefusesAFileThatEverybodyCanRead()
{
    Write("port = 8443\n", QFile::ReadOwner | QFile::WriteOwner | QFile::ReadOther);
    const DeploymentSettings settings = DeploymentSettings::ReadFile(m_path);
    QVERIFY(settings.GetProblem().contains("refused"));
    QVERIFY(settings.GetValue("port").isNull());
}

ZN_TEST(DeploymentSettingsTest)
#include "DeploymentSettingsTest.moc"
