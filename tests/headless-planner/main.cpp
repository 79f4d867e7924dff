// headless-planner DATABASE
//
// A teacher at the sample school who never stops typing, for tests that kill him. He saves
// an info, an absence and a colour at a time, all three under one new id, and prints that id
// when the save has returned. Meanwhile a second thread uploads and downloads.

#include "store/database/CZadeveSqLiteDB.h"
#include "store/rows/CTableLite.h"
#include "model/base/TableRows.h"
#include "sync/request/CWebLogin.h"
#include "sync/support/FakeSyncHost.h"
#include "sync/tables/CWebSynchronizer.h"
#include "sync/tables/UploadChanges.h"

#include <QCoreApplication>
#include <QRandomGenerator>
#include <QThread>

#include <clocale>
#include <cstdio>
#include <thread>

using namespace Zadeve;

namespace {

constexpr CRequestPatience Patience{2000, 500};
constexpr int PauseBetweenSaves = 60;
// A save stays open for a moment, so that uploads and kills meet it half done.
constexpr int PauseInSave = 10;

bool Save(CZadeveSqLiteDB& store, const CUserNoQObject& teacher, const CGuid& id)
{
    const COleDateTime today(COleDateTime::Now().GetDate());
    CInfoRow info;
    info.globalID = id;
    info.creator = info.target = teacher;
    info.start = info.end = today;
    info.text = "Taak";

    CAbsentRegistrationRow absence;
    absence.globalID = id;
    absence.student.SetID(QRandomGenerator::global()->bounded(1, 1000000000));
    absence.type.SetID(2);
    absence.teacher = teacher.GetKwotelID();
    absence.registrationTime = today;

    CInfoColorRow color;
    color.infoID = id;
    color.user = teacher;
    color.color = Qt::red;

    const auto save = store.BeginSave();
    const bool isWritten =
        CTableLite<CInfoRow, TableNumber::Info>(&store).WriteRow(info)
        && CTableLite<CAbsentRegistrationRow, TableNumber::AbsentRegistration>(&store).WriteRow(absence)
        && CTableLite<CInfoColorRow, TableNumber::InfoColor>(&store).WriteRow(color);
    QThread::msleep(PauseInSave);
    return isWritten && save->Commit();
}

[[noreturn]] void Synchronize(CSyncHost& host, CZadeveSqLiteDB& store)
{
    const CSyncIdentity identity = host.GetIdentity();
    for (;;) {
        const int uploads = QRandomGenerator::global()->bounded(8);
        for (int i = 0; i < uploads; ++i) {
            QThread::msleep(QRandomGenerator::global()->bounded(PauseBetweenSaves));
            UploadChanges(store, identity.login, Patience);
        }
        CWebSynchronizer run(host, store, identity, 1);
        run.SetPatience(Patience, Patience);
        run.Synchronize(COleDateTime::Now(), SyncMode::Everything);
    }
}

} // namespace

int main(int argc, char** argv)
{
    const QCoreApplication application(argc, argv);
    std::setlocale(LC_NUMERIC, "C");

    CZadeveSqLiteDB store;
    CZadeveSqLiteDB::SetCurrent(&store);
    if (!store.Open(QCoreApplication::arguments().value(1)))
        return 1;
    FakeSyncHost host;
    host.SetLogin("leerkracht", "krijtbord");
    if (CWebLogin().Login(host.identity.login) != SyncResult::Success)
        return 1;
    host.ShowOwn();

    std::thread(Synchronize, std::ref(host), std::ref(store)).detach();
    for (;;) {
        const CGuid id = CGuid::New();
        if (Save(store, host.identity.login.GetUser(), id)) {
            std::puts(qPrintable(id.ToHexBytes()));
            std::fflush(stdout);
        }
        QThread::msleep(PauseBetweenSaves);
    }
}
