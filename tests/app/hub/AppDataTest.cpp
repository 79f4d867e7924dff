#include "app/hub/support/HubFixture.h"
#include "app/settings/CProperty.h"
#include "model/agenda/CHour.h"
#include "model/info/CInfo.h"
#include "model/info/CInfoCategoryModel.h"
#include "store/tables/CPropertyLite.h"
#include "support/TestMain.h"

#include <QSignalSpy>
#include <QTest>

// Tests what the screens ask of the hub.
class AppDataTest : public QObject
{
    Q_OBJECT
private Q_SLOTS:
    void IsReadyWhenAllCallsAreBack();
    void TellsWhoSeesStudents_data();
    void TellsWhoSeesStudents();
    void ListsFollowWhatIsLoaded();
    void ForgetsTheCopyWithItsTargets();
    void AsksForExternalTestsOfTeachersOnly();
};

void AppDataTest::IsReadyWhenAllCallsAreBack()
{
    HubFixture fixture;
    CAppData& hub = *fixture.hub;
    QVERIFY(!hub.property("userDataReady").toBool());
    hub.SetUserDataReady(false);
    hub.SetUserDataReady(true);
    QVERIFY(!hub.IsUserDataReady());
    // The data may be declared ready from any thread.
    hub.RunOnWorker([&] { hub.SetUserDataReady(true); });
    QTRY_VERIFY(hub.IsUserDataReady());
    QCOMPARE(fixture.log.Take(), QStringList("ready"));
}

void AppDataTest::TellsWhoSeesStudents_data()
{
    QTest::addColumn<int>("userType");
    QTest::addColumn<int>("schoolOptions");
    QTest::addColumn<bool>("may");
    QTest::newRow("teacher without right") << Zadeve::UserType::Teacher << 8 << false;
    QTest::newRow("teacher") << Zadeve::UserType::Teacher << 4 << true;
    QTest::newRow("old teacher") << Zadeve::UserType::OldTeacher << 1 << true;
    QTest::newRow("user") << Zadeve::UserType::User << 0 << true;
    QTest::newRow("student") << Zadeve::UserType::Student << 7 << false;
    QTest::newRow("nobody") << Zadeve::NoID << 7 << false;
}

void AppDataTest::TellsWhoSeesStudents()
{
    QFETCH(const int, userType);
    QFETCH(const int, schoolOptions);
    HubFixture fixture;
    fixture.login->SignIn(HubFixture::SchoolID, userType);
    CPropertyRecord record;
    record.schoolOptions = schoolOptions;
    fixture.hub->GetProperties().TakeOver(record);
    QTEST(fixture.hub->MaySeeStudentZadeve(), "may");
}

void AppDataTest::ListsFollowWhatIsLoaded()
{
    HubFixture fixture;
    Zadeve::CInfoCategoryModel* const categories = fixture.hub->GetInfoCategoryModel();
    QSignalSpy resets(categories, &QAbstractItemModel::modelReset);
    QVERIFY(fixture.Load());
    QVERIFY(!resets.isEmpty());
    QCOMPARE(fixture.hub->GetInfoCategoryModel(), categories);
}

void AppDataTest::ForgetsTheCopyWithItsTargets()
{
    HubFixture fixture;
    QVERIFY(fixture.Load());
    CAppData& hub = *fixture.hub;
    Zadeve::CInfo* const info = fixture.TypeInfo("toets");
    Zadeve::CHour hour(info, nullptr);
    QSignalSpy changes(&hub, &CAppData::CopyInfoChanged);

    hub.removeCopyTarget(&hour);
    hub.setProperty("copyInfo", QVariant::fromValue(info));
    hub.addCopyTarget(&hour);
    hub.setProperty("copyInfo", QVariant::fromValue(info));
    QCOMPARE(changes.size(), 1);
    hub.copy();
    QCOMPARE(changes.size(), 2);
    QCOMPARE(hub.property("copyInfo").value<Zadeve::CInfo*>(), nullptr);
}

void AppDataTest::AsksForExternalTestsOfTeachersOnly()
{
    HubFixture fixture;
    fixture.login->SignIn(HubFixture::SchoolID, Zadeve::UserType::Student);
    fixture.hub->downloadExternalTests();
    QCOMPARE(fixture.log.Take(), QStringList());
    fixture.login->SignIn(HubFixture::SchoolID, Zadeve::UserType::OldTeacher);
    fixture.hub->downloadExternalTests();
    QTRY_COMPARE(fixture.log.Count("tests idle"), 1);
    QCOMPARE(fixture.log.Take(), QStringList({"tests busy", "tests 7", "tests idle"}));
}

ZN_TEST(AppDataTest)
#include "AppDataTest.moc"
