#include "support/FakeServices.h"
#include "support/TestMain.h"
#include "support/TestSigner.h"
#include "sync/MessageButton.h"
#include "sync/support/SignedInPlanner.h"
#include "sync/update/CZadeveUpdater.h"
#include "sync/update/CZentaUpgradeCommunicator.h"
#include "upgrader/CZentaUpgraderModule.h"

#include <QRegularExpression>
#include <QSettings>

#include <atomic>
#include <thread>

namespace {

// The machine's services, of which one is the upgrade service itself.
class ServicesWithUpgrader : public FakeServices
{
public:
    explicit ServicesWithUpgrader(const UpgraderPlaces& places) : m_places(places) { services["ZentaUpgrader"] = {}; }
    ~ServicesWithUpgrader() override
    {
        if (m_pass.joinable())
            m_pass.join();
    }

    Error Start(const QString& name) override
    {
        NoticeTheEndOfAPass(name);
        const Error result = FakeServices::Start(name);
        if (result != NoError)
            return result;
        m_pass = std::thread([this] {
            CZentaUpgraderModule(m_places).Main({});
            m_hasEnded = true;
        });
        return result;
    }
    Error Query(const QString& name, Status& status) override
    {
        NoticeTheEndOfAPass(name);
        return FakeServices::Query(name, status);
    }

private:
    void NoticeTheEndOfAPass(const QString& name)
    {
        if (!m_hasEnded.exchange(false))
            return;
        m_pass.join();
        services[name] = {};
    }

    const UpgraderPlaces m_places;
    std::thread m_pass;
    std::atomic<bool> m_hasEnded{false};
};

} // namespace

class CZadeveUpdaterTest : public QObject
{
    Q_OBJECT
private Q_SLOTS:
    void initTestCase() { QVERIFY(m_school.Start()); }
    void init();

    void TheServiceRunsATrustedInstaller();
    void ARefusedInstallerIsReportedAndNotOfferedAgain();
    void RunsTheInstallerItselfWithoutAService();
    void LooksForTheServiceAgainWhenTheUserSaysYes();
    void RunsNoForeignInstaller();
    void AsksForAnotherInstallerWhenTheServiceFails();
    void TheServiceClearsTheDropPathFirst();
    void DoesNotWaitForEverForTheDropPath();
    void GivesUpWhenTheServiceStopsAndTheFileStays();
    void TriesTenTimesToStartAgain();
    void KnowsWhenTheServiceCanBeUsed();

private:
    // Offers an installer that leaves a trace.
    void Offer(const QByteArray& version, const TestIdentity& identity = {});
    // Does what the planner does after a load, and then on worker B when the user says yes.
    static void Upgrade(FakeSyncHost& host, CZadeveUpdater& updater);
    QByteArray Read(const char* name) const;

    SampleSchool m_school;
    std::unique_ptr<QTemporaryDir> m_root;
    std::unique_ptr<TestSigner> m_signer;
    UpgraderPlaces m_servicePlaces;
    CUpgradePlaces m_places;
};

void CZadeveUpdaterTest::init()
{
    QSettings().clear();
    m_root = std::make_unique<QTemporaryDir>();
    const QString root = m_root->path();
    m_signer = std::make_unique<TestSigner>(root);
    m_servicePlaces = {root + "/common", root + "/service", m_signer->WriteSignerFile(root + "/signer.pem"), root, root,
        {}};
    m_places = {root + "/downloads", m_servicePlaces.common, UpgradeOutcome::Path(m_servicePlaces.service),
        m_servicePlaces.signerFile, root + "/planner", 10, 5};
    QFile planner(m_places.program);
    QVERIFY(planner.open(QFile::WriteOnly) && planner.write("#!/bin/sh\necho again >>\"${0%/*}/restarts\"\n") > 0);
    QVERIFY(planner.setPermissions(QFile::ReadOwner | QFile::WriteOwner | QFile::ExeOwner));
}

void CZadeveUpdaterTest::Offer(const QByteArray& version, const TestIdentity& identity)
{
    const QString path = m_root->filePath("setup.exe");
    m_signer->Sign("#!/bin/sh\necho \"installed $@\" >>'" + m_root->path().toUtf8() + "/trace'\nexit\n", path,
        identity);
    QVERIFY(m_school.Command("installer " + version + ' ' + path.toUtf8()));
}

void CZadeveUpdaterTest::Upgrade(FakeSyncHost& host, CZadeveUpdater& updater)
{
    host.answer = MessageButton::Yes;
    updater.CheckAndAskInstall();
    for (const std::unique_ptr<CWorkerTask>& task : host.tasks)
        task->Run();
    host.tasks.clear();
}

QByteArray CZadeveUpdaterTest::Read(const char* name) const
{
    QFile file(m_root->filePath(name));
    return file.open(QFile::ReadOnly) ? file.readAll() : QByteArray();
}

void CZadeveUpdaterTest::TheServiceRunsATrustedInstaller()
{
    Offer("2.0.0.0");
    SignedInPlanner planner;
    SchoolLog log(m_school);
    ServicesWithUpgrader services(m_servicePlaces);
    CZadeveUpdater updater(planner.host, services, m_places);
    QVERIFY(!updater.IsReadyForUpdate());
    Upgrade(planner.host, updater);
    QTRY_COMPARE(planner.host.events.last(), "quit");
    QCOMPARE(planner.host.events.mid(0, 2), (QStringList{"save", "close"}));
    QCOMPARE(Read("trace"), QByteArray("installed /SILENT\n"));
    QTRY_COMPARE(Read("restarts"), QByteArray("again\n"));
    QVERIFY(planner.host.messages.first().endsWith("nieuwste versie: 2.0.0.0?"));
    QCOMPARE(planner.host.messages.last(),
        QStringLiteral("Nieuwe versie is geïnstalleerd. Zadeve wordt opnieuw opgestart."));
    const QList<QByteArray> requests = log.Take();
    QCOMPARE(requests.size(), 1);
    QVERIFY(requests.first().endsWith("&Quiet"));
}

void CZadeveUpdaterTest::ARefusedInstallerIsReportedAndNotOfferedAgain()
{
    Offer("2.0.0.0", {"somebody@else.example"});
    SignedInPlanner planner;
    {
        ServicesWithUpgrader services(m_servicePlaces);
        CZadeveUpdater updater(planner.host, services, m_places);
        Upgrade(planner.host, updater);
        QTRY_COMPARE(planner.host.events.last(), "quit");
    }
    QCOMPARE(Read("trace"), QByteArray());
    QTRY_COMPARE(Read("restarts"), QByteArray("again\n"));
    QVERIFY(planner.host.messages.last().startsWith("Fout tijdens update|"));
    QVERIFY(QDir(m_places.downloads).isEmpty());

    planner.host.messages.clear();
    FakeServices services;
    CZadeveUpdater next(planner.host, services, m_places);
    next.CheckAndAskInstall();
    QCOMPARE(planner.host.messages, QStringList());
    Offer("2.0.0.1");
    QVERIFY(next.CheckForNewVersion(0));
}

void CZadeveUpdaterTest::RunsTheInstallerItselfWithoutAService()
{
    Offer("2.0.0.0");
    SignedInPlanner planner;
    FakeServices services;
    CZadeveUpdater updater(planner.host, services, m_places);
    planner.host.answer = MessageButton::Yes;
    updater.CheckAndAskInstall();
    // The teacher leafs to an unread day before the worker comes to the installer.
    planner.host.isStopRequested = true;
    planner.host.tasks.at(0)->Run();
    QCOMPARE(planner.host.events, (QStringList{"save", "close", "quit"}));
    QTRY_COMPARE(Read("trace"), QByteArray("installed \n"));
}

void CZadeveUpdaterTest::LooksForTheServiceAgainWhenTheUserSaysYes()
{
    Offer("2.0.0.0");
    SignedInPlanner planner;
    SchoolLog log(m_school);
    // A colleague's upgrade is under way while this planner starts, and still when its user answers.
    ServicesWithUpgrader services(m_servicePlaces);
    services.services["ZentaUpgrader"].state = ServiceManager::State::Stopping;
    services.endsWhenStopped = false;
    CZadeveUpdater updater(planner.host, services, m_places);
    planner.host.answer = MessageButton::Yes;
    updater.CheckAndAskInstall();
    services.endsWhenStopped = true;
    planner.host.tasks.at(0)->Run();
    QTRY_COMPARE(planner.host.events.last(), "quit");
    QCOMPARE(Read("trace"), QByteArray("installed /SILENT\n"));
    const QList<QByteArray> requests = log.Take();
    QCOMPARE(requests.size(), 2);
    QVERIFY(!requests.first().endsWith("&Quiet") && requests.last().endsWith("&Quiet"));
}

void CZadeveUpdaterTest::RunsNoForeignInstaller()
{
    Offer("2.0.0.0", {"somebody@else.example"});
    SignedInPlanner planner;
    FakeServices services;
    CZadeveUpdater updater(planner.host, services, m_places);
    QTest::ignoreMessage(QtWarningMsg, QRegularExpression("setup.exe"));
    Upgrade(planner.host, updater);
    QCOMPARE(planner.host.events, QStringList("save"));
    QVERIFY(planner.host.messages.last().startsWith("Fout tijdens update|"));
    QVERIFY(!updater.IsReadyForUpdate() && QDir(m_places.downloads).isEmpty());
}

void CZadeveUpdaterTest::AsksForAnotherInstallerWhenTheServiceFails()
{
    Offer("2.0.0.0");
    SignedInPlanner planner;
    SchoolLog log(m_school);
    FakeServices services;
    services.services["ZentaUpgrader"] = {};
    CZadeveUpdater updater(planner.host, services, m_places);
    services.failure = ServiceManager::Refused;
    Upgrade(planner.host, updater);
    QTRY_COMPARE(Read("trace"), QByteArray("installed \n"));
    QCOMPARE(planner.host.workingMessage, QString());
    const QList<QByteArray> requests = log.Take();
    QCOMPARE(requests.size(), 2);
    QVERIFY(requests.first().endsWith("&Quiet") && !requests.last().endsWith("&Quiet"));

    // That installer had no rights, so the next start tries the service again, and fetches only once.
    CZadeveUpdater next(planner.host, services, m_places);
    QVERIFY(next.CheckForNewVersion(CStoredInstaller::ForService));
    QCOMPARE(QSettings().value("UpdateOptions_" + next.GetCurrentVersion()).toInt(), 1);
    QVERIFY(!next.CheckForNewVersion(CStoredInstaller::ForService));
}

void CZadeveUpdaterTest::TheServiceClearsTheDropPathFirst()
{
    Offer("2.0.0.0");
    QVERIFY(QDir().mkpath(m_places.GetDropPath() + "/left behind"));
    SignedInPlanner planner;
    ServicesWithUpgrader services(m_servicePlaces);
    CZadeveUpdater updater(planner.host, services, m_places);
    Upgrade(planner.host, updater);
    QTRY_VERIFY(planner.host.events.contains("quit"));
    QCOMPARE(Read("trace"), QByteArray("installed /SILENT\n"));
    QTRY_COMPARE(Read("restarts"), QByteArray("again\n"));
}

void CZadeveUpdaterTest::DoesNotWaitForEverForTheDropPath()
{
    Offer("2.0.0.0");
    QVERIFY(QDir().mkpath(m_places.GetDropPath()));
    m_places.clearingPatience = 20;
    SignedInPlanner planner;
    FakeServices services;
    services.services["ZentaUpgrader"] = {};
    CZadeveUpdater updater(planner.host, services, m_places);
    Upgrade(planner.host, updater);
    QTRY_COMPARE(Read("trace"), QByteArray("installed \n"));
}

void CZadeveUpdaterTest::GivesUpWhenTheServiceStopsAndTheFileStays()
{
    Offer("2.0.0.0");
    m_places.stoppedPatience = 20;
    SignedInPlanner planner;
    FakeServices services;
    services.services["ZentaUpgrader"] = {};
    CZadeveUpdater updater(planner.host, services, m_places);
    Upgrade(planner.host, updater);
    // A service that runs may take as long as it needs.
    QTest::qWait(5 * m_places.stoppedPatience);
    QVERIFY(!planner.host.events.contains("quit"));

    services.services["ZentaUpgrader"] = {};
    QTRY_VERIFY(planner.host.events.contains("quit"));
    QVERIFY(planner.host.messages.last().startsWith("Fout tijdens update|"));
    QTRY_COMPARE(Read("restarts"), QByteArray("again\n"));
}

void CZadeveUpdaterTest::TriesTenTimesToStartAgain()
{
    Offer("2.0.0.0");
    SignedInPlanner planner;
    ServicesWithUpgrader services(m_servicePlaces);
    m_places.program = m_root->filePath("gone");
    CZadeveUpdater updater(planner.host, services, m_places);
    Upgrade(planner.host, updater);
    QTRY_VERIFY(planner.host.messages.last().startsWith("Automatisch opstarten van agenda is mislukt."));
    QVERIFY(!planner.host.events.contains("quit"));
}

void CZadeveUpdaterTest::KnowsWhenTheServiceCanBeUsed()
{
    using Services = ServiceManager;
    const auto isAvailable = [](Services::State state, Services::StartType startType) {
        FakeServices services;
        services.services["ZentaUpgrader"] = {state, startType, 0};
        return CZentaUpgradeCommunicator::IsServiceAvailable(services);
    };
    QVERIFY(isAvailable(Services::State::Stopped, Services::StartType::OnDemand));
    QVERIFY(!isAvailable(Services::State::Stopped, Services::StartType::Disabled));
    QVERIFY(!isAvailable(Services::State::Running, Services::StartType::OnDemand));
    FakeServices none;
    QVERIFY(!CZentaUpgradeCommunicator::IsServiceAvailable(none));
}

ZN_TEST(CZadeveUpdaterTest)
#include "CZadeveUpdaterTest.moc"
