#include "platform/secrets/SecretStore.h"
#include "support/FakeKeyStore.h"
#include "support/FullDisk.h"
#include "support/TestMain.h"

#include <QFile>
#include <QSettings>
#include <QTemporaryDir>
#include <QTest>

class SecretStoreTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void GoesToTheKeyStore();
    void FallsBackToAPrivateFile();
    void ASignOutHoldsWithoutTheKeyStore();
    void TellsWhenTheNoteStaysInTheFile();

private:
    QByteArray FileText() const;

    const QTemporaryDir m_folder;
    const QString m_path = m_folder.filePath("Zadeve.conf");
    const QByteArray m_secret = "s3cret;\x01\xff";
};

QByteArray SecretStoreTest::FileText() const
{
    QFile file(m_path);
    return file.open(QFile::ReadOnly) ? file.readAll() : QByteArray();
}

void SecretStoreTest::GoesToTheKeyStore()
{
    QSettings settings(m_path, QSettings::IniFormat);
    FakeKeyStore keyStore;
    SecretStore secrets(settings, keyStore);
    QVERIFY(secrets.Read("Login").isNull());
    QVERIFY(secrets.Store("Login", m_secret));
    QVERIFY(!FileText().contains("s3cret"));
    QCOMPARE(secrets.Read("Login"), m_secret);
    keyStore.answers = false;
    QVERIFY(secrets.Read("Login").isNull());
}

void SecretStoreTest::FallsBackToAPrivateFile()
{
    QFile file(m_path);
    QVERIFY(file.open(QFile::WriteOnly));
    QVERIFY(file.setPermissions(QFile::ReadOwner | QFile::WriteOwner | QFile::ReadGroup | QFile::ReadOther));
    file.close();

    QSettings settings(m_path, QSettings::IniFormat);
    FakeKeyStore keyStore;
    keyStore.answers = false;
    SecretStore secrets(settings, keyStore);
    QVERIFY(secrets.Store("Login", m_secret));
    QVERIFY(FileText().contains("s3cret"));
    const QFile::Permissions others = QFile::ReadGroup | QFile::WriteGroup | QFile::ReadOther | QFile::WriteOther;
    QCOMPARE(QFile::permissions(m_path) & others, QFile::Permissions());
    QCOMPARE(secrets.Read("Login"), m_secret);

    // Once the key store answers again, the settings file must keep no secret.
    keyStore.answers = true;
    QVERIFY(secrets.Store("Login", m_secret));
    QVERIFY(!FileText().contains("s3cret"));
}

void SecretStoreTest::ASignOutHoldsWithoutTheKeyStore()
{
    QSettings settings(m_path, QSettings::IniFormat);
    FakeKeyStore keyStore;
    SecretStore secrets(settings, keyStore);
    QVERIFY(secrets.Store("Login", m_secret));
    keyStore.answers = false;
    QTest::ignoreMessage(QtWarningMsg, "Login couldn't be removed from the desktop's key store.");
    QVERIFY(secrets.Remove("Login"));
    keyStore.answers = true;
    QVERIFY(keyStore.secrets.contains("Login"));
    QVERIFY(secrets.Read("Login").isNull());
}

void SecretStoreTest::TellsWhenTheNoteStaysInTheFile()
{
    QSettings settings(m_path, QSettings::IniFormat);
    FakeKeyStore keyStore;
    SecretStore secrets(settings, keyStore);
    QVERIFY(secrets.Store("Login", m_secret));

    {
        const FullDisk full;
        QVERIFY(!secrets.Remove("Login"));
    }
    QVERIFY(FileText().contains("LoginPlace"));
    QVERIFY(secrets.Remove("Login"));
    QVERIFY(!FileText().contains("LoginPlace"));
}

ZN_TEST(SecretStoreTest)
#include "SecretStoreTest.moc"
