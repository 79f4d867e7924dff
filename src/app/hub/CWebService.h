#pragma once

#include "store/rows/TableNumber.h"
#include "sync/CSyncHost.h"

#include <QList>

class CZadeveSqLiteDB;
class CZadeveUpdater;

// What a synchronisation did.
struct CSyncResult
{
    QList<TableNumber> updated;
    QList<TableNumber> failed;
};

// Which tables a synchronisation reads.
enum class CSyncMode {
    // Those that aren't up to date.
    Missing = 0,
    // Also those that were last read longer ago than the due interval.
    Due = 1,
    All = 2
};

enum class CUploadResult {
    Sent,
    NothingToSend,
    Failed
};

// The school's web service as the hub uses it. Made and ended on the GUI thread, used on
// worker B alone; a test brings its own.
class CWebService
{
public:
    virtual ~CWebService() = default;

    // What screens follow a synchronisation and an update by. GUI thread; null in tests.
    virtual CWebSynchronizerNotifier* GetNotifier() = 0;
    virtual CZadeveUpdater* GetUpdater() = 0;

    // The due interval is in days. Ends early when the host asks to stop.
    virtual CSyncResult Synchronize(CZadeveSqLiteDB& database, const CSyncIdentity& identity, const QDateTime& referenceDate, double dueInterval, CSyncMode mode) = 0;

    // Sends the rows that changed. With isAwaited a person waits for it: it gives up soon,
    // and goes on though the host asks to stop.
    virtual CUploadResult Upload(CZadeveSqLiteDB& database, const CLoginData& login, bool isAwaited) = 0;

    // Looks for a newer version, and offers it.
    virtual void CheckAndAskInstall() = 0;

    // Has the service read in the assignments of a teacher; to be run on the worker.
    virtual std::unique_ptr<CWorkerTask> CreateDownloadExternalTests(int teacherID) = 0;
};
