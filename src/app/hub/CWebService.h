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

    // Returns the updater, which the service owns. Null when there is none, as in most tests.
    virtual CZadeveUpdater* GetUpdater() = 0;
    // Returns the period around the date for which everything was downloaded. GUI thread.
    virtual Zadeve::CValidItemDate GetReadRange(CZadeveSqLiteDB& database, const Zadeve::CUserNoQObject& user,
        const COleDateTime& date) = 0;
    // Creates a task that has the service read in the external assignments of a teacher.
    virtual std::unique_ptr<CWorkerTask> CreateDownloadExternalTests(int teacherID) = 0;

    // The rest runs on worker B.

    // Downloads the tables that are due, and ends early when the host asks to stop. The interval is in days.
    virtual SyncTables Synchronize(CZadeveSqLiteDB& database, const CSyncIdentity& identity,
        const QDateTime& referenceDate, double dueInterval, SyncMode mode) = 0;

    // Sends what was saved, or returns NotDone when there is nothing. With isAwaited a person waits for the upload: it
    // gives up sooner on a silent service, and goes on even when the host asks to stop.
    virtual SyncResult Upload(CZadeveSqLiteDB& database, const CLoginData& login, bool isAwaited) = 0;

    // Looks for a newer version of the program, and offers it.
    virtual void CheckAndAskInstall() = 0;
};
