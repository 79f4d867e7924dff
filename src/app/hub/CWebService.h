#pragma once

#include "model/base/CValidItemDate.h"
#include "sync/SyncResult.h"
#include "sync/tables/CWebSynchronizer.h"

#include <memory>

class CZadeveUpdater;

// The school's web service as the hub uses it; a test brings its own. Made and ended on
// the GUI thread.
class CWebService
{
public:
    virtual ~CWebService() = default;

    // The program's; null in tests.
    virtual CZadeveUpdater* GetUpdater() = 0;
    // GUI thread: the days around the date over which everything was downloaded.
    virtual Zadeve::CValidItemDate GetReadRange(CZadeveSqLiteDB& database, const Zadeve::CUserNoQObject& user, const COleDateTime& date) = 0;
    // A task that has the service read in the assignments of a teacher.
    virtual std::unique_ptr<CWorkerTask> CreateDownloadExternalTests(int teacherID) = 0;

    // The rest runs on worker B.

    // The interval is in days. Ends early when the host asks to stop.
    virtual SyncTables Synchronize(CZadeveSqLiteDB& database, const CSyncIdentity& identity, const QDateTime& referenceDate, double dueInterval, SyncMode mode) = 0;

    // Sends what was saved; NotDone: there was nothing. With isAwaited a person waits for
    // it: it gives up soon, and goes on though the host asks to stop.
    virtual SyncResult Upload(CZadeveSqLiteDB& database, const CLoginData& login, bool isAwaited) = 0;

    // Looks for a newer version of the program, and offers it.
    virtual void CheckAndAskInstall() = 0;
};
