#include "app/hub/support/HubFixture.h"
#include "model/agenda/CDay.h"
#include "model/agenda/CHour.h"
#include "model/course/CCourseHour.h"
#include "model/info/CInfo.h"
#include "store/database/CZadeveSqLiteDB.h"
#include "support/TestMain.h"

#include <QDateTime>
#include <QTest>

#include <functional>

namespace {

const QDate Monday(2026, 9, 7);
// Longer than the hub waits between two looks.
constexpr int WhileHubLooks = 1400;
const QStringList Takeover{"before", "not ready", "ready", "after"};

struct TakeoverFixture : HubFixture
{
    TakeoverFixture()
    {
        QObject::connect(hub.get(), &CAppData::dataAboutToBeReplaced, [this] { log.Add("before"); });
        QObject::connect(hub.get(), &CAppData::dataReplaced, [this] { log.Add("after"); });
    }
    QStringList Wait()
    {
        log.Take();
        QTest::qWait(WhileHubLooks);
        return log.Take();
    }
};

} // namespace

// Downloaded tables are taken over by themselves, but only when that disturbs nobody.
class HubTakeoverTest : public QObject
{
    Q_OBJECT
private Q_SLOTS:
    void WaitsUntilNothingWouldBeLost();
    void RestsAfterAFailedSave();
};

void HubTakeoverTest::WaitsUntilNothingWouldBeLost()
{
    TakeoverFixture fixture;
    QVERIFY(fixture.Load());
    CAppData& hub = *fixture.hub;
    hub.AddUpdatedTables({TableNumber::Options, TableNumber::Files});
    QCOMPARE(fixture.Wait(), QStringList());

    Zadeve::CCourseHour courseHour;
    Zadeve::CHour* lesson = nullptr;
    const struct
    {
        const char* name;
        std::function<void(bool)> hold;
    } reasons[] = {{"an open dialog", [&](bool isHeld) { fixture.window.isIdle = !isHeld; }},
        {"copying",
            [&](bool isHeld) {
                Zadeve::CInfo* const info = isHeld ? fixture.TypeInfo("toets") : nullptr;
                hub.setProperty("copyInfo", QVariant::fromValue(info));
            }},
        {"a colour that only the lesson knows", [&](bool isHeld) {
             if (isHeld) {
                 Zadeve::CDay* const day = hub.GetDay(Monday);
                 lesson = new Zadeve::CHour(Zadeve::CCourseHourOrID(&courseHour), day);
                 day->GetHours()->Add(lesson);
             }
             lesson->SetColor(isHeld ? Qt::yellow : Qt::white);
         }}};
    for (const auto& [name, hold] : reasons) {
        hold(true);
        // A day that the screens ask for brings a takeover of its own.
        QCoreApplication::processEvents();
        hub.AddUpdatedTables({TableNumber::Course});
        QVERIFY2(fixture.Wait().isEmpty(), name);
        hold(false);
        QTRY_VERIFY2(fixture.log.Count("after") == 1, name);
        QCOMPARE(fixture.log.Take(), Takeover);
    }
}

void HubTakeoverTest::RestsAfterAFailedSave()
{
    TakeoverFixture fixture;
    QVERIFY(fixture.Load());
    int saves = 0;
    fixture.window.endEditing = [&] { ++saves; };
    fixture.TypeInfo("blijft");
    QVERIFY(CZadeveSqLiteDB::GetCurrent()->Execute("PRAGMA query_only = 1;"));
    fixture.hub->AddUpdatedTables({TableNumber::Info});
    QCOMPARE(fixture.Wait(), QStringList("news Opslaan is mislukt."));
    QCOMPARE(saves, 1);

    QVERIFY(CZadeveSqLiteDB::GetCurrent()->Execute("PRAGMA query_only = 0;"));
    fixture.hub->AddUpdatedTables({TableNumber::Options});
    QCOMPARE(fixture.Wait(), Takeover);
    fixture.EndHub();
    QCOMPARE(HubFixture::ReadStoredTexts(), QStringList("blijft"));
}

ZN_TEST(HubTakeoverTest)
#include "HubTakeoverTest.moc"
