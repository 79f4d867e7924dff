#pragma once

#include "model/base/CValidItemDate.h"
#include "store/rows/TableNumber.h"
#include "sync/CSyncHost.h"

#include <QList>

class CZadeveSqLiteDB;
class CZadeveUpdater;

namespace Zadeve {
struct CUserNoQObject;
}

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

// The school's web service as the hub uses it; a test brings its own. Made and ended on
// the GUI thread.
class CWebService
{
public:
    virtual ~CWebService() = default;

    // What screens follow a synchronisation and an update by; null in tests.
    virtual CWebSynchronizerNotifier* GetNotifier() = 0;
    virtual CZadeveUpdater* GetUpdater() = 0;
    // GUI thread: the range around the date over which everything was downloaded.
    virtual Zadeve::CValidItemDate GetReadRange(const Zadeve::CUserNoQObject& user, const COleDateTime& date) = 0;
    // A task that has the service read in the assignments of a teacher.
    virtual std::unique_ptr<CWorkerTask> CreateDownloadExternalTests(int teacherID) = 0;

    // The rest runs on worker B.

    // The due interval is in days. Ends early when the host asks to stop.
    virtual CSyncResult Synchronize(CZadeveSqLiteDB& database, const CSyncIdentity& identity, const QDateTime& referenceDate, double dueInterval, CSyncMode mode) = 0;

    // Sends the rows that changed. With isAwaited a person waits for it: it gives up soon,
    // and goes on though the host asks to stop.
    virtual CUploadResult Upload(CZadeveSqLiteDB& database, const CLoginData& login, bool isAwaited) = 0;

    // Looks for a newer version of the program, and offers it.
    virtual void CheckAndAskInstall() = 0;
};
