#pragma once

#include "base/xml/CWatchFile.h"
#include "sync/update/CStoredInstaller.h"
#include "sync/update/CUpgradePlaces.h"

#include <QDeadlineTimer>
#include <QTimer>

class CSyncHost;
class ServiceManager;

// Waits until the upgrade service is done with the dropped installer, then starts the planner again. It lives on the
// GUI thread as a child of the application, and deletes itself once the new planner has started.
class CZadeveStarterAfterUpdate : public QObject
{
    Q_OBJECT
public:
    // Call this, on any thread, after the service was started. The host and the services aren't owned.
    static void Begin(CSyncHost& host, ServiceManager& services, const CUpgradePlaces& places,
        const CStoredInstaller& installer);
    // Asks the user to wait for the service. Any thread.
    static void ShowInstalling(CSyncHost& host);

private Q_SLOTS:
    void FileChanged(const QString& file);
    void StartZadeve();
    void ShowMessage(const QString& message);

private:
    CZadeveStarterAfterUpdate(CSyncHost& host, ServiceManager& services, const CUpgradePlaces& places,
        const CStoredInstaller& installer);

    void Watch();
    void LookAtService();
    void Finish(UpgradeResult result);
    UpgradeResult GetOutcome() const;

    CSyncHost& m_host;
    ServiceManager& m_services;
    const CUpgradePlaces m_places;
    const CStoredInstaller m_installer;
    // The installer's hash. The service's outcome counts only when it names the same hash.
    const QByteArray m_hash;
    CWatchFile m_watch{this};
    QTimer m_serviceTimer{this};
    // This deadline starts anew whenever the service is seen running.
    QDeadlineTimer m_patience;
    bool m_isDone = false;
    int m_attempts = 0;
};
