#include "platform/services/SystemdServices.h"
#include "support/TestMain.h"

#include <QDBusAbstractAdaptor>
#include <QDBusContext>
#include <QDBusObjectPath>
#include <QFile>
#include <QProcess>
#include <QTemporaryDir>
#include <QTest>
#include <QThread>

using State = ServiceManager::State;
using StartType = ServiceManager::StartType;

namespace {

struct UnitState
{
    QString loadState = "loaded";
    QString activeState = "inactive";
    QString unitFileState = "static";
};

} // namespace

class UnitInterface : public QDBusAbstractAdaptor
{
    Q_OBJECT
    Q_CLASSINFO("D-Bus Interface", "org.freedesktop.systemd1.Unit")
    Q_PROPERTY(QString LoadState READ LoadState)
    Q_PROPERTY(QString ActiveState READ ActiveState)
    Q_PROPERTY(QString UnitFileState READ UnitFileState)

public:
    UnitInterface(QObject* parent, const UnitState& unit) : QDBusAbstractAdaptor(parent), m_unit(unit) {}
    QString LoadState() const { return m_unit.loadState; }
    QString ActiveState() const { return m_unit.activeState; }
    QString UnitFileState() const { return m_unit.unitFileState; }

private:
    const UnitState& m_unit;
};

class ServiceInterface : public QDBusAbstractAdaptor
{
    Q_OBJECT
    Q_CLASSINFO("D-Bus Interface", "org.freedesktop.systemd1.Service")
    Q_PROPERTY(uint MainPID READ MainPID)

public:
    explicit ServiceInterface(QObject* parent) : QDBusAbstractAdaptor(parent) {}
    uint MainPID() const { return 77; }
};

// Imitates as much of systemd's manager as the planner uses.
class FakeSystemd : public QObject, protected QDBusContext
{
    Q_OBJECT
    Q_CLASSINFO("D-Bus Interface", "org.freedesktop.systemd1.Manager")

public:
    UnitState unit;
    QString refusal;
    QStringList calls;

public Q_SLOTS:
    QDBusObjectPath LoadUnit(const QString&) { return QDBusObjectPath("/unit"); }
    QDBusObjectPath StartUnit(const QString& name, const QString& mode)
    {
        calls.append("start " + name + ' ' + mode);
        if (!refusal.isEmpty())
            sendErrorReply(refusal, "refused");
        return QDBusObjectPath("/job");
    }
    void Reload() { calls.append("reload"); }
};

class SystemdServicesTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void initTestCase();
    void cleanupTestCase();
    void init();
    void ReadsTheState_data();
    void ReadsTheState();
    void Starts_data();
    void Starts();
    void WritesUnits();
    void WithoutABus();

private:
    QProcess m_daemon;
    QThread m_thread;
    FakeSystemd m_systemd;
    std::unique_ptr<SystemdServices> m_services;
    const QTemporaryDir m_folder;
};

void SystemdServicesTest::initTestCase()
{
    m_daemon.start("dbus-daemon", {"--session", "--nofork", "--print-address"});
    QVERIFY(m_daemon.waitForReadyRead());
    const QString address = QString::fromLatin1(m_daemon.readLine()).trimmed();

    QDBusConnection server = QDBusConnection::connectToBus(address, "server");
    auto* const unit = new QObject;
    new UnitInterface(unit, m_systemd.unit);
    new ServiceInterface(unit);
    QVERIFY(server.registerObject("/org/freedesktop/systemd1", &m_systemd, QDBusConnection::ExportAllSlots));
    QVERIFY(server.registerObject("/unit", unit, QDBusConnection::ExportAdaptors));
    QVERIFY(server.registerService("org.freedesktop.systemd1"));
    // Calls block this thread, so another one answers.
    m_systemd.moveToThread(&m_thread);
    unit->moveToThread(&m_thread);
    connect(&m_thread, &QThread::finished, unit, &QObject::deleteLater);
    m_thread.start();

    m_services = std::make_unique<SystemdServices>(QDBusConnection::connectToBus(address, "client"), m_folder.path());
    QVERIFY(m_services->IsAvailable());
}

void SystemdServicesTest::cleanupTestCase()
{
    m_services.reset();
    m_thread.quit();
    m_thread.wait();
    QDBusConnection::disconnectFromBus("server");
    QDBusConnection::disconnectFromBus("client");
    m_daemon.kill();
    m_daemon.waitForFinished();
}

void SystemdServicesTest::init()
{
    m_systemd.unit = {};
    m_systemd.refusal.clear();
    m_systemd.calls.clear();
}

void SystemdServicesTest::ReadsTheState_data()
{
    QTest::addColumn<QStringList>("unit");
    QTest::addColumn<int>("state");
    QTest::addColumn<int>("startType");

    QTest::newRow("waits for its start") << QStringList{"inactive", "static"} << 1 << 3;
    QTest::newRow("has failed") << QStringList{"failed", "disabled"} << 1 << 3;
    QTest::newRow("starts") << QStringList{"activating", "enabled"} << 2 << 2;
    QTest::newRow("stops") << QStringList{"deactivating", "enabled"} << 3 << 2;
    QTest::newRow("runs") << QStringList{"active", "masked"} << 4 << 4;
}

void SystemdServicesTest::ReadsTheState()
{
    QFETCH(QStringList, unit);
    m_systemd.unit = {"loaded", unit.first(), unit.last()};
    ServiceManager::Status status;
    QCOMPARE(m_services->Query("Upgrader", status), ServiceManager::NoError);
    QTEST(int(status.state), "state");
    QTEST(int(status.startType), "startType");
    QCOMPARE(status.processId, 77);
}

void SystemdServicesTest::Starts_data()
{
    QTest::addColumn<QString>("loadState");
    QTest::addColumn<QString>("activeState");
    QTest::addColumn<QString>("refusal");
    QTest::addColumn<int>("error");

    QTest::newRow("starts") << "loaded"
                            << "inactive"
                            << "" << 0;
    QTest::newRow("missing") << "not-found"
                             << "inactive"
                             << "" << 1060;
    QTest::newRow("runs already") << "loaded"
                                  << "active"
                                  << "" << 1056;
    QTest::newRow("disabled") << "loaded"
                              << "inactive"
                              << "org.freedesktop.systemd1.UnitMasked" << 1058;
    QTest::newRow("refused") << "loaded"
                             << "inactive"
                             << "org.freedesktop.DBus.Error.AccessDenied" << 5;
}

void SystemdServicesTest::Starts()
{
    QFETCH(QString, loadState);
    QFETCH(QString, activeState);
    QFETCH(QString, refusal);
    QFETCH(int, error);
    m_systemd.unit = {loadState, activeState, "static"};
    m_systemd.refusal = refusal;
    QCOMPARE(int(m_services->Start("Upgrader")), error);
    QCOMPARE(m_systemd.calls.contains("start Upgrader.service replace"), error == 0 || !refusal.isEmpty());
}

void SystemdServicesTest::WritesUnits()
{
    ServiceManager::Definition definition;
    definition.name = "Upgrader";
    definition.description = "100%\nsure";
    definition.commandLine = "/bin/upgrader -a";
    definition.dependencies = QStringList{"dbus"};
    QCOMPARE(m_services->Create(definition), ServiceManager::NoError);
    QCOMPARE(m_systemd.calls, QStringList{"reload"});

    QFile file(m_folder.filePath("Upgrader.service"));
    QVERIFY(file.open(QFile::ReadOnly));
    const QByteArray unit = file.readAll();
    QVERIFY(unit.contains("\nDescription=100%% sure\nRequires=dbus.service\nAfter=dbus.service\n"));
    QVERIFY(unit.contains("\nExecStart=/bin/upgrader -a\n"));
    QCOMPARE(m_services->Delete("Other"), ServiceManager::NoSuchService);
}

void SystemdServicesTest::WithoutABus()
{
    QVERIFY(!SystemdServices(QDBusConnection("none"), m_folder.path()).IsAvailable());
}

ZN_TEST(SystemdServicesTest)
#include "SystemdServicesTest.moc"
