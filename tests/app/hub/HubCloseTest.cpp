#include "app/hub/support/HubFixture.h"
#include "model/config/CWeekConfiguration.h"
#include "model/info/CInfo.h"
#include "platform/files/PrivateFolder.h"
#include "store/database/CZadeveSqLiteDB.h"
#include "support/TestMain.h"

#include <QCoreApplication>
#include <QDateTime>
#include <QKeyEvent>
#include <QTest>
#include <QThread>

// The program may be closed at any moment: it ends, and what was typed is stored.
class HubCloseTest : public QObject
{
    Q_OBJECT
private Q_SLOTS:
    void SavesAndSendsOnce();
    void AnswersAnOpenQuestion();
    void StopsARunInTheMiddleOfATable();
    void KeepsTheChoicesThatWereNotReadYet();
    void EndsAStepThatWaits();
    void EndsAtAnyMoment();
};

void HubCloseTest::SavesAndSendsOnce()
{
    HubFixture fixture;
    QVERIFY(fixture.Load());
    Zadeve::CInfo* const info = fixture.TypeInfo("half");
    info->SetEditing(true);
    fixture.window.endEditing = [=] { info->SetText("heel"); };
    fixture.service->upload = [](CZadeveSqLiteDB&) { return SyncResult::Success; };
    fixture.log.Take();

    fixture.hub->PrepareForClose();
    fixture.hub->PrepareForClose();
    QCOMPARE(fixture.log.Take(), QStringList({"status 2", "upload 4711", "ask Gegevens succesvol upgeload."}));
    fixture.EndHub();
    QCOMPARE(HubFixture::ReadStoredTexts(), QStringList("heel"));
}

void HubCloseTest::AnswersAnOpenQuestion()
{
    HubFixture fixture;
    QVERIFY(fixture.Load());
    // While the user types, the question waits.
    QKeyEvent key(QEvent::KeyPress, Qt::Key_A, Qt::NoModifier);
    QCoreApplication::sendEvent(this, &key);
    int answer = 0;
    fixture.service->host.Announce("Vraag", {}, MessageButton::Yes, [&](int button) { answer = button; });
    fixture.hub->PrepareForClose(false);
    QCOMPARE(answer, MessageButton::Cancel);
    QCOMPARE(fixture.hub->RunOnWorker([] {}), false);
}

void HubCloseTest::StopsARunInTheMiddleOfATable()
{
    HubFixture fixture;
    std::atomic<bool> isImporting{false};
    fixture.service->synchronize = [&](CZadeveSqLiteDB& database) {
        database.BeginThreaded();
        static_cast<void>(database.Execute("BEGIN TRANSACTION;"));
        for (int i = 0; !fixture.service->host.IsClosing(); ++i) {
            static_cast<void>(database.Execute(
                QStringLiteral("INSERT OR REPLACE INTO Room (ID, Name) VALUES (%1, 'L');").arg(i % 100)));
            isImporting = isImporting || i > 100;
        }
        static_cast<void>(database.Execute("END TRANSACTION;"));
        database.EndThreaded();
        return SyncTables();
    };
    fixture.login->SignIn(HubFixture::SchoolID);
    // The database is there already, so the data are shown while the run goes on.
    {
        CZadeveSqLiteDB database;
        QVERIFY(MakePrivateFolder(CAppData::GetUserDataPath(HubFixture::SchoolID))
                && database.Open(HubFixture::DatabasePath(HubFixture::SchoolID)) && HubFixture::NoteDownload(database));
    }
    fixture.hub->LoadData(true);
    QTRY_VERIFY(fixture.hub->IsUserDataReady());
    QTRY_VERIFY(isImporting);
    fixture.TypeInfo("tijdens het lezen");
    fixture.EndHub();
    QCOMPARE(HubFixture::ReadStoredTexts(), QStringList("tijdens het lezen"));
}

void HubCloseTest::KeepsTheChoicesThatWereNotReadYet()
{
    HubFixture first;
    QVERIFY(first.Load());
    const bool isShown = first.hub->GetWeekConfiguration()->IsShowEmpty();
    first.hub->GetWeekConfiguration()->SetShowEmpty(!isShown);
    first.EndHub();

    HubFixture closedEarly(HubFixture::Folders::Kept);
    closedEarly.service->synchronize = [&](CZadeveSqLiteDB&) {
        closedEarly.service->WaitForStop();
        return SyncTables();
    };
    closedEarly.login->SignIn(HubFixture::SchoolID);
    closedEarly.hub->LoadData(false);
    QTRY_COMPARE(closedEarly.log.Count("sync 4711 mode 0 user 7"), 1);
    closedEarly.EndHub();

    HubFixture next(HubFixture::Folders::Kept);
    QVERIFY(next.Load());
    QCOMPARE(next.hub->GetWeekConfiguration()->IsShowEmpty(), !isShown);
}

void HubCloseTest::EndsAStepThatWaits()
{
    HubFixture fixture;
    QVERIFY(fixture.Load());
    fixture.TypeInfo("blijft");
    fixture.service->upload = [&](CZadeveSqLiteDB&) {
        fixture.service->host.PrepareForClose(false);
        return SyncResult::Success;
    };
    fixture.hub->SwitchLogin();
    QCOMPARE(fixture.hub->GetStatus(), CHubStatus::Closing);
    // Nobody was signed out: the next start finds the login.
    QVERIFY(fixture.hub->IsLoggedIn());
    fixture.EndHub();
    QCOMPARE(HubFixture::ReadStoredTexts(), QStringList("blijft"));
}

void HubCloseTest::EndsAtAnyMoment()
{
    for (int delay = 0; delay < 40; ++delay) {
        HubFixture fixture(delay == 0 ? HubFixture::Folders::Emptied : HubFixture::Folders::Kept);
        fixture.service->synchronize = [](CZadeveSqLiteDB&) {
            QThread::msleep(2);
            return SyncTables{{TableNumber::Info, TableNumber::Course}, {}};
        };
        fixture.login->SignIn(HubFixture::SchoolID);
        fixture.hub->LoadData(true);
        fixture.hub->RequestUpload();
        fixture.hub->DisableAutoSynchronise(true);
        fixture.hub->DisableAutoSynchronise(false);
        QTest::qWait(delay);
        if (fixture.hub->IsUserDataReady())
            fixture.hub->GetDay(QDate(2026, 9, 7));
    }
}

ZN_TEST(HubCloseTest)
#include "HubCloseTest.moc"
