#pragma once

#include "base/files/CProgressInfo.h"
#include "sync/CWorkerTask.h"
#include "sync/update/CStoredInstaller.h"
#include "sync/update/CUpgradePlaces.h"

#include <QMutex>
#include <QObject>

#include <atomic>
#include <functional>

class CSyncHost;
class ServiceManager;

// Keeps the planner up to date: asks the web service for a newer installer, asks the user,
// and has it run, by the upgrade service where there is one. Lives on the GUI thread; its
// requests run on worker B. The program connects its status to OnStatusChanged, directly.
class CZadeveUpdater : public QObject, public CProgressInfo
{
    Q_OBJECT
    Q_PROPERTY(QString currentVersion READ GetCurrentVersion CONSTANT)
    Q_PROPERTY(QString lastVersion READ GetLastVersion NOTIFY LastVersionChanged)
    Q_PROPERTY(bool isReadyForUpdate READ IsReadyForUpdate NOTIFY LastVersionChanged)
    Q_PROPERTY(bool hasRefusedVersion READ HasRefusedVersion NOTIFY LastVersionChanged)
    Q_PROPERTY(bool isUpdateImplemented READ IsUpdateImplemented CONSTANT)
public:
    // The host and the services aren't owned.
    CZadeveUpdater(CSyncHost& host, ServiceManager& services, const CUpgradePlaces& places = {},
        QObject* parent = nullptr);

    // Looks for a newer version and offers it. Called on worker B after the user's data were loaded.
    void CheckAndAskInstall();
    // True when a new installer was downloaded. The options are those of CStoredInstaller. Worker B.
    [[nodiscard]] bool CheckForNewVersion(int options);
    // Has the GUI thread ask the user whether to install. Any thread.
    void AskInstallNewVersion();

    // Hands the installation to worker B. False when no installer waits. GUI thread.
    Q_INVOKABLE bool InstallNewVersion();
    // On worker B. True when the installer runs, or the upgrade service has it.
    [[nodiscard]] bool DoInstallNewVersion();

    QString GetCurrentVersion() const { return m_currentVersion; }
    // The version of the installer that waits; empty when there is none.
    QString GetLastVersion() const;
    bool IsReadyForUpdate() const { return m_installer.IsReady(); }
    // True when there is a newer version, but its installer wasn't trusted.
    bool HasRefusedVersion() const { return !m_installer.GetRefusedVersion().isEmpty(); }
    bool IsUpdateImplemented() const { return true; }

    // True when the program closes, or needs worker B for something else.
    bool IsAborted() override;

    // Tells the user that an upgrade didn't succeed. `answered` runs when he has confirmed that, and may be empty.
    static void ShowFailure(CSyncHost& host, std::function<void(int)> answered = {});

public Q_SLOTS:
    void OnStatusChanged(int status);
    void DoAskInstallNewVersion();

Q_SIGNALS:
    void LastVersionChanged();

private:
    void SetLastVersion(const QString& version);
    QString GetVersionNotWanted(int options) const;
    [[nodiscard]] bool InstallByService();
    [[nodiscard]] bool FetchInstaller(int options);
    [[nodiscard]] bool FetchServiceInstaller();
    void FetchManualInstaller();
    [[nodiscard]] bool RunInstaller();
    bool IsTrusted(const QString& installer) const;

    CSyncHost& m_host;
    ServiceManager& m_services;
    const CUpgradePlaces m_places;
    const QString m_currentVersion;
    const CStoredInstaller m_installer;
    const bool m_hasService;
    std::atomic<bool> m_isCancelled{false};
    mutable QMutex m_mutex;
    // Guarded by the mutex.
    QString m_lastVersion;
};

class CInstallNewVersion : public CWorkerTask
{
public:
    // The updater isn't owned.
    explicit CInstallNewVersion(CZadeveUpdater& updater) : m_updater(updater) {}
    // The updater itself tells the user when the installation fails.
    void Run() override { static_cast<void>(m_updater.DoInstallNewVersion()); }

private:
    CZadeveUpdater& m_updater;
};
