#pragma once

#include "sync/update/CUpgradePlaces.h"

#include <functional>

class CStoredInstaller;
class CSyncHost;
class ServiceManager;

// Hands an installer to the upgrade service, which may install where the planner may not.
class CZentaUpgradeCommunicator
{
public:
    // The host and the services aren't owned.
    CZentaUpgradeCommunicator(CSyncHost& host, ServiceManager& services, const CUpgradePlaces& places)
        : m_host(host), m_services(services), m_places(places)
    {
    }

    // True when the service is installed, not disabled, and not running.
    static bool IsServiceAvailable(ServiceManager& services);

    // False as well when the service's state can't be asked for.
    static bool IsServiceStopped(ServiceManager& services);

    // True as soon as the service could take an installer. It may run for a colleague now, and is then waited for.
    // Called on worker B, which may wait here for a minute.
    [[nodiscard]] bool WaitForService() const;

    // True when the service has the installer; the planner is restarted when the service is done. The service checks
    // the signature itself. Called on worker B, which may wait here for a minute.
    [[nodiscard]] bool InstallSetup(const CStoredInstaller& installer);

private:
    [[nodiscard]] bool Drop(const QString& installer) const;
    bool IsDropPathTaken() const;
    [[nodiscard]] bool LetServiceClearDropPath() const;
    // Asks the user for patience, and gives up after a minute or when the program needs worker B.
    [[nodiscard]] bool WaitUntil(const std::function<bool()>& isReached) const;

    CSyncHost& m_host;
    ServiceManager& m_services;
    const CUpgradePlaces m_places;
};
