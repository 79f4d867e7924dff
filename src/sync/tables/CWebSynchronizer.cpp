#include "sync/tables/CWebSynchronizer.h"

#include "store/database/CZadeveSqLiteDB.h"
#include "sync/request/CHttpErrorData.h"
#include "sync/request/DeliverFile.h"
#include "sync/tables/CDownloadKwotel.h"
#include "sync/tables/CReadWindow.h"
#include "sync/tables/CTableImport.h"
#include "sync/tables/CWebSynchronizerNotifier.h"
#include "sync/tables/CWebSynchronizerProgressInfo.h"
#include "sync/tables/SyncTables.h"
#include "sync/tables/TableSource.h"

namespace {

constexpr double SecondsPerDay = 86400;

// The school's reports are no secret.
constexpr QFile::Permissions SharedFile = QFile::ReadOwner | QFile::WriteOwner | QFile::ReadGroup | QFile::ReadOther;

// What the run writes goes to the store's own thread as long as this object lives.
class CThreadedStore
{
public:
    explicit CThreadedStore(CZadeveSqLiteDB& store) : m_store(store)
    {
        m_store.BeginThreaded();
        m_store.ResetError();
    }
    ~CThreadedStore() { m_store.EndThreaded(); }
    Q_DISABLE_COPY(CThreadedStore)

private:
    CZadeveSqLiteDB& m_store;
};

bool IsWithoutConnection(const CZnErrorDataPtr& result)
{
    return result && result->GetKind() == CHttpInternetErrorData::Kind
           && static_cast<const CHttpInternetErrorData&>(*result).IsWithoutConnection();
}

} // namespace

CWebSynchronizer::CWebSynchronizer(CSyncHost& host, CZadeveSqLiteDB& store, const CSyncIdentity& identity,
    double dueInterval)
    : m_host(host), m_store(store), m_identity(identity), m_dueInterval(dueInterval)
{
}

void CWebSynchronizer::SetPatience(const CRequestPatience& patience, const CRequestPatience& withoutConnection)
{
    m_patience = patience;
    m_patienceWithoutConnection = withoutConnection;
}

bool CWebSynchronizer::IsStopped() const
{
    return m_isSignedOut || m_host.MustStop();
}

// One silent table doesn't prove that the whole service is silent.
bool CWebSynchronizer::HasGivenUp(SyncMode mode) const
{
    return (m_host.IsAwaited() || mode == SyncMode::Failed) && m_requestsWithoutConnection > 1;
}

SyncTables CWebSynchronizer::Synchronize(const COleDateTime& referenceDate, SyncMode mode)
{
    SyncTables result;
    m_isSignedOut = false;
    m_referenceDate = referenceDate;
    if (!m_identity.login.IsLoggedIn() || IsStopped())
        return result;

    CWebSynchronizerNotifier* const notifier = CWebSynchronizerNotifier::GetCurrent();
    {
        const CThreadedStore threaded(m_store);
        CReadWindowSet windows(m_store, m_identity.shownUser.GetUser(), referenceDate);
        constexpr int count = std::size(SyncTableOrder);
        CWebSynchronizerProgressInfo progress(m_host, notifier, count);
        for (int i = 0; i < count && !IsStopped(); ++i) {
            const CTableStatus::Table table = SyncTableOrder[i];
            const Outcome outcome = DownloadTable(windows.GetWindow(table), mode, progress);
            if (outcome.isUpdated)
                result.updated.append(table);
            if (outcome.isFailed)
                result.failed.append(table);
            progress.FinishTable(i);
        }
    }
    result.isWithoutConnection = m_requestsWithoutConnection > 0;
    // The signal comes only after the store's queue has run, so that its receivers find the rows on disk.
    if (notifier && !result.updated.isEmpty())
        Q_EMIT notifier->TablesUpdated(result.updated);
    return result;
}

bool CWebSynchronizer::IsDue(const CReadWindow& window, SyncMode mode) const
{
    if (!window.HasRows())
        return false;
    if (mode == SyncMode::Failed)
        return m_host.GetFailedTables().IsDue(m_identity.shownUser.GetUser(), m_referenceDate, window.GetTable());
    if (mode == SyncMode::Everything || !window.IsUpToDate())
        return true;
    const COleDateTime lastRead = window.GetLocalLastReadDate();
    return mode == SyncMode::Due
           && (lastRead.IsNull()
               || static_cast<double>(COleDateTime::SecondsTo(lastRead, COleDateTime::Now())) / SecondsPerDay
                      >= m_dueInterval);
}

std::unique_ptr<CDownload> CWebSynchronizer::CreateRequest(const CReadWindow& window)
{
    const TableSource* const source = FindTableSource(window.GetTable());
    if (!source)
        return nullptr;
    switch (source->place) {
    case TableSource::Place::Kwotel: return std::make_unique<CDownloadKwotel>();
    case TableSource::Place::Schedule: return std::make_unique<CDownloadSchedule>();
    case TableSource::Place::Zadeve: return std::make_unique<CDownloadZadeve>();
    }
    return nullptr;
}

CWebSynchronizer::Outcome CWebSynchronizer::DownloadTable(CReadWindow& window, SyncMode mode,
    CWebSynchronizerProgressInfo& progress)
{
    Outcome outcome;
    const std::unique_ptr<CDownload> request = IsDue(window, mode) ? CreateRequest(window) : nullptr;
    if (!request)
        return outcome;
    request->SetProgressInfo(&progress);
    if (HasGivenUp(mode))
        outcome.isFailed = true;
    else
        outcome = Fetch(window, *request);
    // Without this mark the table is only asked for again sooner.
    if (outcome.isFailed)
        static_cast<void>(window.MarkAttempted());
    // A transfer that was stopped says nothing about the table.
    if (outcome.isFailed || !IsStopped()) {
        using Failure = CFailedTables::Outcome;
        const Failure failure = window.NeedsFullRead() ? Failure::FailedUnread : Failure::Failed;
        m_host.GetFailedTables().Note(m_identity.shownUser.GetUser(), m_referenceDate, window.GetTable(),
            outcome.isFailed && !outcome.isRefused ? failure : Failure::Settled);
    }
    return outcome;
}

CWebSynchronizer::Outcome CWebSynchronizer::Fetch(CReadWindow& window, CDownload& request)
{
    request.SetPatience(m_requestsWithoutConnection > 0 ? m_patienceWithoutConnection : m_patience);
    const CZnErrorDataPtr result = request.Run(&window, m_identity);
    if (!CHttpBase::IsFailure(result))
        return HandleResult(window, request);
    if (IsWithoutConnection(result))
        ++m_requestsWithoutConnection;
    Outcome outcome;
    outcome.isFailed = !IsStopped();
    return outcome;
}

CWebSynchronizer::Outcome CWebSynchronizer::HandleResult(CReadWindow& window, CDownload& request)
{
    const bool isFile = window.GetTable() == TableNumber::Files && !request.IsTextReply();
    return isFile ? StoreFile(window, request) : ImportReply(window, request);
}

CWebSynchronizer::Outcome CWebSynchronizer::StoreFile(CReadWindow& window, CDownload& request)
{
    const QString folder = m_host.GetCommonDataPath(m_identity.login);
    Outcome outcome;
    outcome.isUpdated = DeliverFile(request.GetReplyFile(), folder, request.GetReturnedFilename(), SharedFile);
    outcome.isFailed = !outcome.isUpdated;
    // A failure to store the table's status does no harm: the file is then just downloaded again.
    if (!outcome.isFailed)
        static_cast<void>(window.Store());
    return outcome;
}

CWebSynchronizer::Outcome CWebSynchronizer::ImportReply(CReadWindow& window, const CDownload& request)
{
    // The writes of this function are only queued, so their results say nothing. HasFailure tells how they ended.
    static_cast<void>(m_store.Execute(QStringLiteral("BEGIN TRANSACTION;")));
    m_store.ResetError();
    CTableImport import(&m_store);
    const SyncResult result = import.Import(request.GetReplyFile());
    if (import.IsSignOutCode()) {
        m_isSignedOut = true;
        m_host.EndRefusedLogin(m_identity.login);
    }

    Outcome outcome;
    outcome.isUpdated = import.IsUpdated();
    outcome.isRefused = import.IsNoAccessCode();
    outcome.isFailed = result != SyncResult::Success || m_store.HasFailure();
    // After a row that its table refused, the same window is read again.
    if (!outcome.isFailed && !m_store.HasError()) {
        window.SetLastReadDate(import.GetReadDate());
        if (import.GetVersion() >= 0)
            window.SetVersion(import.GetVersion());
        static_cast<void>(window.Store());
    }
    static_cast<void>(m_store.Execute(QStringLiteral("END TRANSACTION;")));
    // A full disk or a busy file shows only now.
    outcome.isFailed = outcome.isFailed || m_store.HasFailure();
    return outcome;
}
