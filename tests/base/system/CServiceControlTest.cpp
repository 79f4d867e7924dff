#include "base/system/CServiceControl.h"
#include "support/FakeServices.h"
#include "support/TestMain.h"

#include <QTest>

#include <cerrno>

using State = ServiceManager::State;

class CServiceControlTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void TellsWhereItFailed();
    void StopsAndWaits();
    void CreatesAndDeletes();
    void Texts_data();
    void Texts();
};

void CServiceControlTest::TellsWhereItFailed()
{
    FakeServices services;
    CServiceControl missing(services, "Missing");
    QVERIFY(!missing.Exists());
    QCOMPARE(missing.Start().kind, int(CServiceResult::OpenService));

    services.services["Upgrader"] = {State::Stopped, ServiceManager::StartType::Disabled, 0};
    CServiceControl control(services, "Upgrader");
    services.isAvailable = false;
    QCOMPARE(control.Open().kind, int(CServiceResult::OpenScManager));
    QVERIFY(control.Exists());
    services.isAvailable = true;

    ServiceManager::StartType startType = ServiceManager::StartType::Automatic;
    QVERIFY(control.GetStartType(startType).IsSuccess());
    QCOMPARE(startType, ServiceManager::StartType::Disabled);
    services.failure = ServiceManager::Disabled;
    QCOMPARE(control.Start().systemError, unsigned(ServiceManager::Disabled));
    QCOMPARE(control.GetLastFailure().kind, int(CServiceResult::StartService));

    services.failure = ServiceManager::NoError;
    QVERIFY(control.Start().IsSuccess());
    QCOMPARE(control.Start().systemError, unsigned(ServiceManager::AlreadyRunning));
}

void CServiceControlTest::StopsAndWaits()
{
    FakeServices services;
    services.services["Upgrader"] = {State::Running, ServiceManager::StartType::OnDemand, 12};
    CServiceControl control(services, "Upgrader");
    QVERIFY(control.Stop(1000).IsSuccess());
    State state = State::Running;
    QVERIFY(control.GetCurrentState(state).IsSuccess());
    QCOMPARE(state, State::Stopped);

    // Waiting fails because the service has no process.
    QCOMPARE(control.Stop(1000).kind, int(CServiceResult::OpenProcess));

    services.services["Upgrader"].processId = 13;
    services.endsWhenStopped = false;
    const CServiceResult late = control.Stop(30);
    QCOMPARE(late.kind, int(CServiceResult::ControlService));
    QCOMPARE(late.systemError, unsigned(ETIMEDOUT));
}

void CServiceControlTest::CreatesAndDeletes()
{
    FakeServices services;
    CServiceControl control(services);
    control.SetStartType(ServiceManager::StartType::Automatic);
    QVERIFY(control.Create("/bin/upgrader", "Upgrader", "Upgrades").IsSuccess());
    QCOMPARE(services.services["Upgrader"].startType, ServiceManager::StartType::Automatic);
    CServiceControl second(services, "Second");
    second.SetProgramPath("/bin/second");
    QVERIFY(second.Create().IsSuccess());
    QVERIFY(second.Exists());
    services.failure = ServiceManager::Refused;
    QCOMPARE(control.SetDescription("Better").kind, int(CServiceResult::NotSupported));
    QCOMPARE(control.Delete().kind, int(CServiceResult::DeleteService));
}

void CServiceControlTest::Texts_data()
{
    QTest::addColumn<int>("kind");
    QTest::addColumn<uint>("error");
    QTest::addColumn<QString>("text");

    QTest::newRow("success") << 0 << 0u << "Success";
    QTest::newRow("system") << 17 << 2u << "Unknow SystemErrorInfo 2= 0x2 : No such file or directory";
    QTest::newRow("service") << 6 << 1058u << "StartService SystemErrorInfo 1058= 0x422 : The service is disabled";
}

void CServiceControlTest::Texts()
{
    QFETCH(int, kind);
    QFETCH(uint, error);
    QTEST(QString(CServiceControl::ToText({kind, error})), "text");
}

ZN_TEST(CServiceControlTest)
#include "CServiceControlTest.moc"
