#include "sync/update/CZadeveUpdater.h"

#include "base/core/IsGuiThread.h"
#include "base/system/CCreateProcess.h"
#include "base/system/CModuleVersion.h"
#include "platform/signature/CSignerInfo.h"
#include "sync/CHubStatus.h"
#include "sync/CSyncHost.h"
#include "sync/MessageButton.h"
#include "sync/request/CDownloadSetup.h"
#include "sync/request/DeliverFile.h"
#include "sync/tables/CTableImport.h"
#include "sync/update/CZentaUpgradeCommunicator.h"

#include <QDir>

namespace {

QString ReadOwnVersion()
{
    CModuleVersion version;
    return version.LoadOwnModule() ? version.GetFileVersion() : QCString();
}

} // namespace

CZadeveUpdater::CZadeveUpdater(CSyncHost& host, ServiceManager& services, const CUpgradePlaces& places, QObject* parent)
    : QObject(parent), m_host(host), m_services(services), m_places(places), m_currentVersion(ReadOwnVersion()),
      m_installer(places.downloads, m_currentVersion),
      m_hasService(CZentaUpgradeCommunicator::IsServiceAvailable(services))
{
    if (!QDir().mkpath(places.downloads))
        qWarning("The folder for installers can't be made");
    if (m_installer.IsReady())
        m_lastVersion = m_installer.GetVersion();
}

QString CZadeveUpdater::GetLastVersion() const
{
    const QMutexLocker lock(&m_mutex);
    return m_lastVersion;
}

void CZadeveUpdater::SetLastVersion(const QString& version)
{
    {
        const QMutexLocker lock(&m_mutex);
        m_lastVersion = version;
    }
    Q_EMIT LastVersionChanged();
}

void CZadeveUpdater::OnStatusChanged(int status)
{
    if (status == static_cast<int>(CHubStatus::Closing))
        m_isCancelled = true;
}

bool CZadeveUpdater::IsAborted()
{
    return m_isCancelled || m_host.IsStopRequested();
}

void CZadeveUpdater::CheckAndAskInstall()
{
    const bool isNew = CheckForNewVersion(m_hasService ? CStoredInstaller::ForService : 0);
    // A check that had to give way is repeated, and the user is asked only then.
    if ((isNew || IsReadyForUpdate()) && !IsAborted())
        AskInstallNewVersion();
}

// The web service sends no installer of the version that the request names, so this names the waiting or the refused
// one. A waiting installer is fetched again when the upgrade service needs a quiet one and it isn't.
QString CZadeveUpdater::GetVersionNotWanted(int options) const
{
    const QString waiting = GetLastVersion();
    const bool isOfWrongKind = (options & ~m_installer.GetOptions() & CStoredInstaller::ForService) != 0;
    return waiting.isEmpty() || isOfWrongKind ? m_installer.GetRefusedVersion() : waiting;
}

bool CZadeveUpdater::CheckForNewVersion(int options)
{
    CDownloadSetup request(m_currentVersion, GetVersionNotWanted(options), options & CStoredInstaller::ForService);
    request.SetProgressInfo(this);
    if (CHttpBase::IsFailure(request.Run(nullptr, m_host.GetIdentity())))
        return false;
    if (request.IsTextReply()) {
        // There is no newer version. The text may bring options; an error in it changes nothing for the user.
        CTableImport().Import(request.GetReplyFile());
        return false;
    }
    const QString fileName = request.GetReturnedFilename();
    if (!DeliverFile(request.GetReplyFile(), m_places.downloads, fileName, QFile::ReadOwner | QFile::WriteOwner))
        return false;
    const QString version = request.GetHeader(QStringLiteral("Zadeve-Version"));
    m_installer.Store(fileName, version, options);
    SetLastVersion(version);
    return true;
}

void CZadeveUpdater::AskInstallNewVersion()
{
    QMetaObject::invokeMethod(this, &CZadeveUpdater::DoAskInstallNewVersion);
}

void CZadeveUpdater::DoAskInstallNewVersion()
{
    Q_ASSERT(IsGuiThread());
    const QString text = tr("Uw huidige versie is %1. Wilt u upgraden naar de nieuwste versie: %2?")
                             .arg(m_currentVersion, GetLastVersion());
    const auto answered = [this](int button) {
        if (button == MessageButton::Yes)
            InstallNewVersion();
    };
    m_host.Announce(tr("Nieuwe versie beschikbaar"), text, MessageButton::Yes | MessageButton::No, answered);
}

bool CZadeveUpdater::InstallNewVersion()
{
    Q_ASSERT(IsGuiThread());
    if (!IsReadyForUpdate())
        return false;
    m_host.RunTask(std::make_unique<CInstallNewVersion>(*this));
    return true;
}

// An installer may end the planner at any moment, so none gets to run before everything is saved.
bool CZadeveUpdater::DoInstallNewVersion()
{
    if (m_installer.GetOptions() & CStoredInstaller::ForService || FetchServiceInstaller()) {
        if (!m_host.SaveChanges())
            return false;
        if (InstallByService())
            return true;
        FetchManualInstaller();
    }
    return m_host.SaveChanges() && RunInstaller();
}

bool CZadeveUpdater::InstallByService()
{
    if (!CZentaUpgradeCommunicator(m_host, m_services, m_places).InstallSetup(m_installer))
        return false;
    m_host.PrepareForClose(false);
    return true;
}

bool CZadeveUpdater::FetchInstaller(int options)
{
    m_host.ShowWorkingMessage(tr("Bezig met downloaden van nieuwe versie. Even geduld alstublieft."), false, nullptr);
    const bool isFetched = CheckForNewVersion(options);
    m_host.CloseWorkingMessage();
    return isFetched;
}

// When the planner started, the service may not have been registered yet, or was installing for a colleague.
bool CZadeveUpdater::FetchServiceInstaller()
{
    return CZentaUpgradeCommunicator(m_host, m_services, m_places).WaitForService()
           && FetchInstaller(CStoredInstaller::ForService);
}

// When the service doesn't take the installer, another one is needed that asks the user itself.
void CZadeveUpdater::FetchManualInstaller()
{
    SetLastVersion(m_currentVersion);
    if (!FetchInstaller(0))
        SetLastVersion(m_installer.GetVersion());
}

bool CZadeveUpdater::RunInstaller()
{
    // The user may have left while the service was waited for. That other work waits for worker B is no reason to stop.
    if (m_isCancelled || m_host.IsClosing())
        return false;
    const QString path = m_installer.GetPath();
    const bool isTrusted = m_installer.IsReady() && IsTrusted(path);
    if (isTrusted && QFile::setPermissions(path, QFile::ReadOwner | QFile::WriteOwner | QFile::ExeOwner)
        && CCreateProcess().StartDetached(path, {}, {})) {
        m_host.PrepareForClose(false);
        m_host.Quit();
        return true;
    }
    if (!isTrusted) {
        m_installer.Refuse();
        SetLastVersion({});
    }
    ShowFailure(m_host);
    return false;
}

bool CZadeveUpdater::IsTrusted(const QString& installer) const
{
    TrustedSigner signer;
    QString refusal = signer.Read(m_places.signer);
    if (refusal.isEmpty()) {
        CSignerInfo signature(installer);
        if (signature.IsSignedBy(signer))
            return true;
        refusal = signature.GetRefusal();
    }
    qWarning("%s: %s", qUtf8Printable(installer), qUtf8Printable(refusal));
    return false;
}

void CZadeveUpdater::ShowFailure(CSyncHost& host, std::function<void(int)> answered)
{
    host.Announce(tr("Fout tijdens update"),
        tr("De update kon niet worden uitgevoerd. Gelieve zelf de laatste versie te installeren."), MessageButton::Ok,
        std::move(answered));
}
