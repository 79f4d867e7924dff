#pragma once

#include "base/xml/CWatchFile.h"
#include "sync/update/CStoredInstaller.h"
#include "sync/update/CUpgradePlaces.h"

#include <QDeadlineTimer>
#include <QTimer>

class CSyncHost;
class ServiceManager;

// Waits until the upgrade service is done with the dropped installer, then starts the
// planner again. Lives on the GUI thread and belongs to the application; it goes earlier
// when the new planner runs.
class CZadeveStarterAfterUpdate : public QObject
{
    Q_OBJECT
public:
    // On any thread, after the service was started. Neither host nor services are owned.
    static void Begin(
        CSyncHost& host, ServiceManager& services, const CUpgradePlaces& places, const CStoredInstaller& installer);
    // Asks the user to wait for the service. Any thread.
    static void ShowInstalling(CSyncHost& host);

private Q_SLOTS:
    void FileChanged(const QString& file);
    void StartZadeve();
    void ShowMessage(const QString& message);

private:
    CZadeveStarterAfterUpdate(
        CSyncHost& host, ServiceManager& services, const CUpgradePlaces& places, const CStoredInstaller& installer);

    void Watch();
    void LookAtService();
    void Finish(UpgradeResult result);
    void ReportOutcome(UpgradeResult result);
    UpgradeResult GetOutcome() const;

    CSyncHost& m_host;
    ServiceManager& m_services;
    const CUpgradePlaces m_places;
    const CStoredInstaller m_installer;
    // The service tells which file its outcome is about.
    const QByteArray m_hash;
    CWatchFile m_watch{this};
    QTimer m_serviceTimer{this};
    // Begins anew whenever the service is seen at work.
    QDeadlineTimer m_patience;
    bool m_isDone = false;
    int m_attempts = 0;
};
