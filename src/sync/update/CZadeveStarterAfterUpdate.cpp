#include "sync/update/CZadeveStarterAfterUpdate.h"

#include "base/core/IsGuiThread.h"
#include "base/system/CCreateProcess.h"
#include "sync/CSyncHost.h"
#include "sync/update/CZadeveUpdater.h"
#include "sync/update/CZentaUpgradeCommunicator.h"

#include <QCryptographicHash>
#include <QFile>
#include <QTimer>

namespace {

constexpr int MaxAttempts = 10;

QByteArray HashOf(const QString& path)
{
    QFile file(path);
    QCryptographicHash hash(QCryptographicHash::Sha256);
    return file.open(QFile::ReadOnly) && hash.addData(&file) ? hash.result().toHex() : QByteArray();
}

} // namespace

void CZadeveStarterAfterUpdate::Begin(CSyncHost& host, ServiceManager& services, const CUpgradePlaces& places,
    const CStoredInstaller& installer)
{
    auto* const starter = new CZadeveStarterAfterUpdate(host, services, places, installer);
    ShowInstalling(host);
    starter->moveToThread(QCoreApplication::instance()->thread());
    QMetaObject::invokeMethod(
        starter, [starter] { starter->Watch(); }, Qt::QueuedConnection);
}

void CZadeveStarterAfterUpdate::ShowInstalling(CSyncHost& host)
{
    host.ShowWorkingMessage(tr("Bezig met installeren van de nieuwe versie. Even geduld alstublieft."), false, nullptr);
}

CZadeveStarterAfterUpdate::CZadeveStarterAfterUpdate(CSyncHost& host, ServiceManager& services,
    const CUpgradePlaces& places, const CStoredInstaller& installer)
    : m_host(host), m_services(services), m_places(places), m_installer(installer), m_hash(HashOf(installer.GetPath()))
{
}

void CZadeveStarterAfterUpdate::Watch()
{
    Q_ASSERT(IsGuiThread());
    setParent(QCoreApplication::instance());
    m_watch.WatchFile(m_places.GetDropPath(), this, SLOT(FileChanged(QString)));
    m_patience.setRemainingTime(m_places.stoppedPatience);
    m_serviceTimer.callOnTimeout(this, &CZadeveStarterAfterUpdate::LookAtService);
    m_serviceTimer.start(m_places.serviceInterval);
    // The service may have finished before the watch began.
    FileChanged(m_places.GetDropPath());
}

void CZadeveStarterAfterUpdate::FileChanged(const QString& file)
{
    if (!m_isDone && !QFile::exists(file))
        Finish(GetOutcome());
}

// A service that was killed, or never got to the installer, leaves the file where it is; the watch would never fire.
void CZadeveStarterAfterUpdate::LookAtService()
{
    if (!QFile::exists(m_places.GetDropPath()))
        Finish(GetOutcome());
    else if (!CZentaUpgradeCommunicator::IsServiceStopped(m_services))
        m_patience.setRemainingTime(m_places.stoppedPatience);
    else if (m_patience.hasExpired())
        Finish(UpgradeResult::Failed);
}

void CZadeveStarterAfterUpdate::Finish(UpgradeResult result)
{
    Q_ASSERT(IsGuiThread());
    m_isDone = true;
    m_serviceTimer.stop();
    // What was typed is saved before another planner opens the same data.
    m_host.PrepareForClose(false);
    if (result == UpgradeResult::Refused)
        m_installer.Refuse();
    if (result == UpgradeResult::Installed) {
        ShowMessage(tr("Nieuwe versie is geïnstalleerd. Zadeve wordt opnieuw opgestart."));
        StartZadeve();
    } else {
        CZadeveUpdater::ShowFailure(m_host, [this](int) { StartZadeve(); });
    }
}

UpgradeResult CZadeveStarterAfterUpdate::GetOutcome() const
{
    const std::optional<UpgradeOutcome> outcome = UpgradeOutcome::Read(m_places.outcome);
    return outcome && outcome->hash == m_hash ? outcome->result : UpgradeResult::Failed;
}

void CZadeveStarterAfterUpdate::StartZadeve()
{
    if (CCreateProcess().StartDetached(m_places.program, {}, {})) {
        m_host.Quit();
        deleteLater();
    } else if (++m_attempts < MaxAttempts) {
        QTimer::singleShot(m_places.restartInterval, this, &CZadeveStarterAfterUpdate::StartZadeve);
    } else {
        ShowMessage(tr("Automatisch opstarten van agenda is mislukt. Gelieve zelf de agenda opnieuw op te starten."));
    }
}

void CZadeveStarterAfterUpdate::ShowMessage(const QString& message)
{
    m_host.ShowWorkingMessage(message, false, nullptr);
}
