#include "sync/update/CZentaUpgradeCommunicator.h"

#include "base/system/CServiceControl.h"
#include "sync/update/CStoredInstaller.h"
#include "sync/update/CZadeveStarterAfterUpdate.h"

#include <QFileInfo>

namespace {

QString ServiceName() { return QStringLiteral("ZentaUpgrader"); }

} // namespace

bool CZentaUpgradeCommunicator::IsServiceAvailable(ServiceManager& services)
{
    CServiceControl service(services, ServiceName());
    auto state = ServiceManager::State::Running;
    auto startType = ServiceManager::StartType::Disabled;
    return service.GetCurrentState(state).IsSuccess() && service.GetStartType(startType).IsSuccess()
        && state == ServiceManager::State::Stopped && startType != ServiceManager::StartType::Disabled;
}

bool CZentaUpgradeCommunicator::InstallSetup(const CStoredInstaller& installer)
{
    if (!Drop(installer.GetPath()) || !CServiceControl(m_services, ServiceName()).Start().IsSuccess())
        return false;
    CZadeveStarterAfterUpdate::Begin(m_host, m_places, installer);
    return true;
}

bool CZentaUpgradeCommunicator::Drop(const QString& installer) const
{
    return MakeSharedFolder(QFileInfo(m_places.drop).path()) && (!QFile::exists(m_places.drop) || QFile::remove(m_places.drop))
        && QFile::copy(installer, m_places.drop);
}
