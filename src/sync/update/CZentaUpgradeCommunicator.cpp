#include "sync/update/CZentaUpgradeCommunicator.h"

#include "base/system/CServiceControl.h"
#include "platform/folders/SharedEntry.h"
#include "platform/folders/SharedFolders.h"
#include "sync/CSyncHost.h"
#include "sync/update/CStoredInstaller.h"
#include "sync/update/CZadeveStarterAfterUpdate.h"

#include <QDeadlineTimer>
#include <QFile>
#include <QFileInfo>
#include <QThread>

namespace {

QString ServiceName()
{
    return QStringLiteral("ZentaUpgrader");
}

} // namespace

bool CZentaUpgradeCommunicator::IsServiceAvailable(ServiceManager& services)
{
    CServiceControl service(services, ServiceName());
    auto state = ServiceManager::State::Running;
    auto startType = ServiceManager::StartType::Disabled;
    return service.GetCurrentState(state).IsSuccess() && service.GetStartType(startType).IsSuccess()
           && state == ServiceManager::State::Stopped && startType != ServiceManager::StartType::Disabled;
}

bool CZentaUpgradeCommunicator::IsServiceStopped(ServiceManager& services)
{
    auto state = ServiceManager::State::Running;
    return CServiceControl(services, ServiceName()).GetCurrentState(state).IsSuccess()
           && state == ServiceManager::State::Stopped;
}

bool CZentaUpgradeCommunicator::InstallSetup(const CStoredInstaller& installer)
{
    const QString path = installer.GetPath();
    const bool isDropped = Drop(path) || (IsDropPathTaken() && LetServiceClearDropPath() && Drop(path));
    if (!isDropped || !CServiceControl(m_services, ServiceName()).Start().IsSuccess())
        return false;
    CZadeveStarterAfterUpdate::Begin(m_host, m_services, m_places, installer);
    return true;
}

bool CZentaUpgradeCommunicator::Drop(const QString& installer) const
{
    const QString path = m_places.GetDropPath();
    return MakeSharedFolder(QFileInfo(path).path(), m_places.common) && (!IsDropPathTaken() || QFile::remove(path))
           && QFile::copy(installer, path);
}

bool CZentaUpgradeCommunicator::IsDropPathTaken() const
{
    return SharedEntry(m_places.GetDropPath(), m_places.common).Exists();
}

// Only the service may remove what another account left there.
bool CZentaUpgradeCommunicator::LetServiceClearDropPath() const
{
    const CServiceResult start = CServiceControl(m_services, ServiceName()).Start();
    if (!start.IsSuccess() && start.systemError != ServiceManager::AlreadyRunning)
        return false;
    return WaitUntil([this] { return !IsDropPathTaken() && IsServiceStopped(m_services); });
}

bool CZentaUpgradeCommunicator::WaitForService() const
{
    auto startType = ServiceManager::StartType::Disabled;
    const bool isRegistered = CServiceControl(m_services, ServiceName()).GetStartType(startType).IsSuccess();
    return isRegistered && startType != ServiceManager::StartType::Disabled
           && WaitUntil([this] { return IsServiceStopped(m_services); });
}

bool CZentaUpgradeCommunicator::WaitUntil(const std::function<bool()>& isReached) const
{
    if (isReached())
        return true;
    CZadeveStarterAfterUpdate::ShowInstalling(m_host);
    const QDeadlineTimer deadline(m_places.clearingPatience);
    while (!isReached()) {
        if (deadline.hasExpired() || m_host.MustStop()) {
            m_host.CloseWorkingMessage();
            return false;
        }
        QThread::msleep(static_cast<unsigned long>(m_places.serviceInterval));
    }
    return true;
}
