#pragma once

#include "app/hub/CWebService.h"
#include "sync/update/CZadeveUpdater.h"

// The real web service of the school at which the user is signed in.
class CSchoolWebService : public CWebService
{
public:
    // The host and the service manager must outlive this object.
    CSchoolWebService(CSyncHost& host, ServiceManager& services) : m_host(host), m_updater(host, services) {}

    CZadeveUpdater* GetUpdater() override { return &m_updater; }
    Zadeve::CValidItemDate GetReadRange(CZadeveSqLiteDB& database, const Zadeve::CUserNoQObject& user,
        const COleDateTime& date) override;
    std::unique_ptr<CWorkerTask> CreateDownloadExternalTests(int teacherID) override;
    SyncTables Synchronize(CZadeveSqLiteDB& database, const CSyncIdentity& identity, const QDateTime& referenceDate,
        double dueInterval, SyncMode mode) override;
    SyncResult Upload(CZadeveSqLiteDB& database, const CLoginData& login, bool isAwaited) override;
    void CheckAndAskInstall() override { m_updater.CheckAndAskInstall(); }

private:
    // Uploads and most downloads in the background may take their time, but nothing should wait long behind a download
    // that has failed before.
    CRequestPatience GetPatience(SyncMode mode = SyncMode::Everything) const;

    CSyncHost& m_host;
    CZadeveUpdater m_updater;
};
