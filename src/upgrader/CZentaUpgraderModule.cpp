#include "upgrader/CZentaUpgraderModule.h"

#include "platform/folders/MachineFolders.h"
#include "platform/signature/UpgradeOutcome.h"
#include "upgrader/PendingSetup.h"
#include "upgrader/ServiceFiles.h"

#include <QCoreApplication>
#include <QFile>
#include <QFileInfo>
#include <QProcess>

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

using namespace ServiceFiles;

namespace {

// A stop leaves a running installer alone for a while: half an installation is worse
// than a late one. SIGCONT does nothing to a running process.
const char Unit[] = R"([Unit]
Description=Installs a newer version of Zadeve

[Service]
Type=oneshot
ExecStart="%1"
TimeoutStartSec=infinity
KillSignal=SIGCONT
TimeoutStopSec=15min
)";

const char AccessRule[] = R"(// Whoever is signed in may start and stop the upgrade service of Zadeve.
polkit.addRule(function(action, subject) {
    // A desktop starts programs outside the session that they are local to.
    var isSignedIn = subject.session || subject.local || subject.active;
    var verb = action.lookup("verb");
    if (action.id == "org.freedesktop.systemd1.manage-units"
        && action.lookup("unit") == "ZentaUpgrader.service"
        && (verb == "start" || verb == "stop")
        && isSignedIn) {
        return polkit.Result.YES;
    }
});
)";

bool IsServiceSwitch(const QString& argument)
{
    const bool isSwitch = argument.startsWith('-') || argument.startsWith('/');
    return isSwitch && argument.mid(1).compare(QLatin1String("Service"), Qt::CaseInsensitive) == 0;
}

QString EscapeForUnit(QString path)
{
    return path.replace('\\', QLatin1String("\\\\")).replace('"', QLatin1String("\\\"")).replace('%', QLatin1String("%%"));
}

// A user's planner may have made the folder first; its owner could empty it.
bool TakeFolder(const QString& path)
{
    const int folder = open(QFile::encodeName(path).constData(), O_RDONLY | O_DIRECTORY | O_NOFOLLOW | O_CLOEXEC);
    if (folder < 0)
        return false;
    const bool taken = fchown(folder, geteuid(), getegid()) == 0 && fchmod(folder, 01777) == 0;
    close(folder);
    return taken;
}

bool ReloadUnits()
{
    const bool reloaded =
        QProcess::execute(QStringLiteral("systemctl"), {QStringLiteral("daemon-reload")}) == 0;
    if (!reloaded)
        Report(QStringLiteral("systemd didn't read its units again"));
    return reloaded;
}

} // namespace

CZentaUpgraderModule::CZentaUpgraderModule(const UpgraderPlaces& ownPlaces)
    : places(ownPlaces)
{
}

int CZentaUpgraderModule::Main(const QStringList& arguments) const
{
    if (arguments.isEmpty()) {
        PendingSetup(places).Run();
        return 0;
    }
    if (arguments.size() == 1 && IsServiceSwitch(arguments.first()))
        return Register() ? 0 : 1;
    Report(QStringLiteral("Usage: ZentaUpgrader [-Service]"));
    return 2;
}

bool CZentaUpgraderModule::Register() const
{
    return MakeDropFolder() && WriteUnit() && GrantServiceStartStop() && ReloadUnits();
}

bool CZentaUpgraderModule::MakeDropFolder() const
{
    const QString folder = QFileInfo(UpgradeOutcome::DropPath(places.common)).path();
    const bool made = MakeSharedFolder(folder) && TakeFolder(QFileInfo(folder).path()) && TakeFolder(folder);
    if (!made)
        Report(QStringLiteral("%1 can't be made").arg(folder));
    return made;
}

bool CZentaUpgraderModule::WriteUnit() const
{
    const QString program = EscapeForUnit(QCoreApplication::applicationFilePath());
    return Write(places.units + "/ZentaUpgrader.service", QString::fromLatin1(Unit).arg(program).toUtf8());
}

bool CZentaUpgraderModule::GrantServiceStartStop() const
{
    return Write(places.rules + "/50-ZentaUpgrader.rules", AccessRule);
}
