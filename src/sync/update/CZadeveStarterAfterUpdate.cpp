#include "sync/update/CZadeveStarterAfterUpdate.h"

#include "base/system/CCreateProcess.h"
#include "sync/CSyncHost.h"
#include "sync/update/CZadeveUpdater.h"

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

void CZadeveStarterAfterUpdate::Begin(CSyncHost& host, const CUpgradePlaces& places, const CStoredInstaller& installer)
{
    auto* const starter = new CZadeveStarterAfterUpdate(host, places, installer);
    starter->ShowMessage(tr("Bezig met installeren van de nieuwe versie. Even geduld alstublieft."));
    starter->moveToThread(QCoreApplication::instance()->thread());
    QMetaObject::invokeMethod(starter, [starter] { starter->Watch(); }, Qt::QueuedConnection);
}

CZadeveStarterAfterUpdate::CZadeveStarterAfterUpdate(CSyncHost& host, const CUpgradePlaces& places, const CStoredInstaller& installer)
    : m_host(host), m_places(places), m_installer(installer), m_hash(HashOf(installer.GetPath()))
{
}

void CZadeveStarterAfterUpdate::Watch()
{
    setParent(QCoreApplication::instance());
    m_watch.WatchFile(m_places.drop, this, SLOT(FileChanged(QString)));
    // The service can be quicker.
    FileChanged(m_places.drop);
}

void CZadeveStarterAfterUpdate::FileChanged(const QString& file)
{
    if (m_isDone || QFile::exists(file))
        return;
    m_isDone = true;
    // What was typed is saved before another planner opens the same data.
    m_host.PrepareForClose(false);
    ReportOutcome();
    StartZadeve();
}

UpgradeResult CZadeveStarterAfterUpdate::GetOutcome() const
{
    const std::optional<UpgradeOutcome> outcome = UpgradeOutcome::Read(m_places.outcome);
    return outcome && outcome->hash == m_hash ? outcome->result : UpgradeResult::Failed;
}

void CZadeveStarterAfterUpdate::ReportOutcome()
{
    const UpgradeResult result = GetOutcome();
    if (result == UpgradeResult::Refused)
        m_installer.Refuse();
    if (result == UpgradeResult::Installed)
        ShowMessage(tr("Nieuwe versie is geïnstalleerd. Zadeve wordt opnieuw opgestart."));
    else
        CZadeveUpdater::ShowFailure(m_host);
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

void CZadeveStarterAfterUpdate::ShowMessage(const QString& message) { m_host.ShowWorkingMessage(message, false, nullptr); }
