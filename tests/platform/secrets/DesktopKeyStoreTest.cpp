#include "platform/secrets/DesktopKeyStore.h"
#include "support/TestMain.h"

#include <QCoreApplication>
#include <QDBusConnection>
#include <QDBusContext>
#include <QDBusMessage>
#include <QMutex>
#include <QProcess>
#include <QTest>
#include <QThread>

#include <vector>

// A desktop's wallet that starts locked: whoever opens it gets no answer until Unlock.
class FakeWallet : public QObject, protected QDBusContext
{
    Q_OBJECT
    Q_CLASSINFO("D-Bus Interface", "org.kde.KWallet")

public:
    void Unlock(const QDBusConnection& bus)
    {
        const QMutexLocker lock(&m_mutex);
        m_isLocked = false;
        for (const QDBusMessage& call : m_waiting)
            bus.send(call.createReply(Handle));
    }
    QStringList GetChanges()
    {
        const QMutexLocker lock(&m_mutex);
        return m_changes;
    }

public Q_SLOTS:
    QString networkWallet() { return "wallet"; }
    int open(const QString&, qlonglong, const QString&)
    {
        const QMutexLocker lock(&m_mutex);
        setDelayedReply(m_isLocked);
        if (m_isLocked)
            m_waiting.push_back(message());
        return Handle;
    }
    int writeEntry(int, const QString&, const QString& name, const QByteArray&, const QString&)
    {
        return Note("write " + name);
    }
    int removeEntry(int, const QString&, const QString& name, const QString&) { return Note("remove " + name); }

private:
    static constexpr int Handle = 1;

    int Note(const QString& change)
    {
        const QMutexLocker lock(&m_mutex);
        m_changes += change;
        return 0;
    }

    QMutex m_mutex;
    bool m_isLocked = true;
    std::vector<QDBusMessage> m_waiting;
    QStringList m_changes;
};

class DesktopKeyStoreTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void initTestCase();
    void cleanupTestCase();
    void ALateWriteIsTakenBack();

private:
    QProcess m_daemon;
    QThread m_thread;
    FakeWallet m_wallet;
};

void DesktopKeyStoreTest::initTestCase()
{
    m_daemon.start("dbus-daemon", {"--session", "--nofork", "--print-address"});
    QVERIFY(m_daemon.waitForReadyRead());
    const QByteArray address = m_daemon.readLine().trimmed();
    qputenv("DBUS_SESSION_BUS_ADDRESS", address);
    qputenv("XDG_CURRENT_DESKTOP", "KDE");
    qputenv("KDE_SESSION_VERSION", "5");

    QDBusConnection bus = QDBusConnection::connectToBus(QString::fromLatin1(address), "wallet");
    QVERIFY(bus.registerObject("/modules/kwalletd5", &m_wallet, QDBusConnection::ExportAllSlots));
    QVERIFY(bus.registerService("org.kde.kwalletd5"));
    // Some calls block this thread, so another one answers.
    m_wallet.moveToThread(&m_thread);
    m_thread.start();
}

void DesktopKeyStoreTest::cleanupTestCase()
{
    m_thread.quit();
    m_thread.wait();
    QDBusConnection::disconnectFromBus("wallet");
    m_daemon.kill();
    m_daemon.waitForFinished();
}

void DesktopKeyStoreTest::ALateWriteIsTakenBack()
{
    DesktopKeyStore impatient(10);
    QVERIFY(!impatient.Write("Late", "secret"));
    m_wallet.Unlock(QDBusConnection("wallet"));
    QTRY_COMPARE(m_wallet.GetChanges(), (QStringList{"write Late", "remove Late"}));

    // Calls take turns, so a wrong removal of the first secret would come before the second call ends.
    DesktopKeyStore patient(60000);
    QVERIFY(patient.Write("InTime", "secret"));
    QVERIFY(patient.Remove("Other"));
    QCOMPARE(m_wallet.GetChanges().mid(2), (QStringList{"write InTime", "remove Other"}));
    QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
}

ZN_TEST(DesktopKeyStoreTest)
#include "DesktopKeyStoreTest.moc"
