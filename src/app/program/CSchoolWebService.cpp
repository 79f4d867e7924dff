#include "app/program/CSchoolWebService.h"

#include "sync/CStopCheck.h"
#include "sync/assignments/CDownloadExternalTests.h"
#include "sync/tables/CTableStatus.h"
#include "sync/tables/UploadChanges.h"

using namespace Zadeve;

CValidItemDate CSchoolWebService::GetReadRange(CZadeveSqLiteDB& database, const CUserNoQObject& user,
    const COleDateTime& date)
{
    return CTableStatus(database, user, date).GetReadRange();
}

std::unique_ptr<CWorkerTask> CSchoolWebService::CreateDownloadExternalTests(int teacherID)
{
    return std::make_unique<CDownloadExternalTests>(m_host, teacherID);
}

SyncTables CSchoolWebService::Synchronize(CZadeveSqLiteDB& database, const CSyncIdentity& identity,
    const QDateTime& referenceDate, double dueInterval, SyncMode mode)
{
    CWebSynchronizer run(m_host, database, identity, dueInterval);
    run.SetPatience(GetPatience(mode), CRequestPatience::WithoutConnection());
    return run.Synchronize(COleDateTime(referenceDate), mode);
}

SyncResult CSchoolWebService::Upload(CZadeveSqLiteDB& database, const CLoginData& login, bool isAwaited)
{
    if (isAwaited)
        return UploadChanges(database, login, CRequestPatience::ForPeople());
    CStopCheck stop(m_host);
    return UploadChanges(database, login, GetPatience(), &stop);
}

CRequestPatience CSchoolWebService::GetPatience(SyncMode mode) const
{
    return m_host.IsAwaited() || mode == SyncMode::Failed ? CRequestPatience::ForPeople() : CRequestPatience();
}
