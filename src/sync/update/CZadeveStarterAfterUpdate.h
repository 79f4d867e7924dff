#pragma once

#include "base/xml/CWatchFile.h"
#include "sync/update/CStoredInstaller.h"
#include "sync/update/CUpgradePlaces.h"

class CSyncHost;

// Waits until the upgrade service is done with the dropped installer, then starts the
// planner again. Lives on the GUI thread and belongs to the application; it goes earlier
// when the new planner runs.
class CZadeveStarterAfterUpdate : public QObject
{
    Q_OBJECT
public:
    // On any thread, after the service was started. The host isn't owned.
    static void Begin(CSyncHost& host, const CUpgradePlaces& places, const CStoredInstaller& installer);

private Q_SLOTS:
    void FileChanged(const QString& file);
    void StartZadeve();
    void ShowMessage(const QString& message);

private:
    CZadeveStarterAfterUpdate(CSyncHost& host, const CUpgradePlaces& places, const CStoredInstaller& installer);

    void Watch();
    void ReportOutcome();
    UpgradeResult GetOutcome() const;

    CSyncHost& m_host;
    const CUpgradePlaces m_places;
    const CStoredInstaller m_installer;
    // The service tells which file its outcome is about.
    const QByteArray m_hash;
    CWatchFile m_watch{this};
    bool m_isDone = false;
    int m_attempts = 0;
};
