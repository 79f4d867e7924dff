#pragma once

#include "sync/CSyncHost.h"
#include "sync/request/CRequestPatience.h"
#include "sync/tables/CTableStatus.h"

#include <QList>

#include <memory>

class CDownload;
class CReadWindow;
class CWebSynchronizerProgressInfo;
class CZadeveSqLiteDB;

// Which tables a run asks for.
enum class SyncMode {
    // Only the tables that this run of the program hasn't read yet.
    NotRead = 0,
    // Those of NotRead, and the tables whose last read is longer ago than the interval.
    Due = 1,
    Everything = 2,
    // Only the tables whose last request failed.
    Failed = 3
};

struct SyncTables
{
    QList<CTableStatus::Table> updated;
    QList<CTableStatus::Table> failed;
    // At least one request timed out or found no server.
    bool isWithoutConnection = false;
};

// Brings one user's part of the local store up to date with the web service. Made for one
// run, on worker B. The login and the user that it is given stay those of the run, whatever
// the program shows meanwhile.
class CWebSynchronizer
{
public:
    // The host and the store aren't owned. The interval is in days.
    CWebSynchronizer(CSyncHost& host, CZadeveSqLiteDB& store, const CSyncIdentity& identity, double dueInterval);

    // The first patience holds until a request finds no connection, the second for the tables after that.
    void SetPatience(const CRequestPatience& patience, const CRequestPatience& withoutConnection);

    // Does nothing without a login, and while the host wants no run. A run that a person waits for, and one that tries
    // failed tables again, gives up after two requests without a connection: the tables that are left have failed.
    SyncTables Synchronize(const COleDateTime& referenceDate, SyncMode mode);

    // Returns null for a table that the web service doesn't have.
    static std::unique_ptr<CDownload> CreateRequest(const CReadWindow& window);

private:
    // The outcome of one table. A reply with rows and then an error is both updated and failed.
    struct Outcome
    {
        bool isUpdated = false;
        bool isFailed = false;
        // The service doesn't give this table to the login. That is a failure that won't pass.
        bool isRefused = false;
    };

    bool IsStopped() const;
    bool HasGivenUp(SyncMode mode) const;
    bool IsDue(const CReadWindow& window, SyncMode mode) const;
    Outcome DownloadTable(CReadWindow& window, SyncMode mode, CWebSynchronizerProgressInfo& progress);
    Outcome Fetch(CReadWindow& window, CDownload& request);
    Outcome HandleResult(CReadWindow& window, CDownload& request);
    Outcome StoreFile(CReadWindow& window, CDownload& request);
    Outcome ImportReply(CReadWindow& window, const CDownload& request);

    CSyncHost& m_host;
    CZadeveSqLiteDB& m_store;
    const CSyncIdentity m_identity;
    const double m_dueInterval;
    CRequestPatience m_patience;
    CRequestPatience m_patienceWithoutConnection = CRequestPatience::WithoutConnection();
    COleDateTime m_referenceDate;
    int m_requestsWithoutConnection = 0;
    bool m_isSignedOut = false;
};
