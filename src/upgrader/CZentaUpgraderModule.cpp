#include "upgrader/CZentaUpgraderModule.h"

#include "platform/files/Ownership.h"
#include "platform/folders/SharedFolders.h"
#include "platform/signature/UpgradeOutcome.h"
#include "upgrader/PendingSetup.h"
#include "upgrader/ServiceFiles.h"

#include <QFileInfo>

using namespace ServiceFiles;

namespace {

// Stopping the service leaves a running installer alone for 15 minutes, because half an installation is worse than a
// late stop. The unit's stop signal, SIGCONT, does nothing to a running process.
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
    // A program that the desktop started may have no session itself, but its user then has a local or active one.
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
    return path.replace('\\', QLatin1String("\\\\"))
        .replace('"', QLatin1String("\\\""))
        .replace('%', QLatin1String("%%"));
}

// The unit runs the program as root, so whoever can replace the program becomes root.
bool IsSafeToRun(const QString& program)
{
    const QString weakSpot = FindWhereOthersMayReplace(program);
    if (!weakSpot.isEmpty()) {
        Report(QStringLiteral("%1 isn't registered: another account could replace it, because it owns or may write %2")
                   .arg(program, weakSpot));
    }
    return weakSpot.isEmpty();
}

bool ReloadUnits()
{
    return RunProgram(QStringLiteral("systemctl"), QStringLiteral("daemon-reload"));
}

} // namespace

CZentaUpgraderModule::CZentaUpgraderModule(const UpgraderPlaces& ownPlaces) : places(ownPlaces) {}

int CZentaUpgraderModule::Main(const QStringList& arguments) const
{
    if (arguments.isEmpty()) {
        RunPendingSetup(places);
        return 0;
    }
    if (arguments.size() == 1 && IsServiceSwitch(arguments.first()))
        return Register() ? 0 : 1;
    Report(QStringLiteral("Usage: ZentaUpgrader [-Service]"));
    return 2;
}

bool CZentaUpgraderModule::Register() const
{
    // The unit names the file that was examined, not a link that could lead elsewhere later.
    const QString program = QFileInfo(places.program).canonicalFilePath();
    if (program.isEmpty()) {
        Report(QStringLiteral("%1 doesn't exist").arg(places.program));
        return false;
    }
    return IsSafeToRun(program) && MakeDropFolder() && WriteUnit(program) && GrantServiceStartStop() && ReloadUnits();
}

bool CZentaUpgraderModule::MakeDropFolder() const
{
    const QString folder = QFileInfo(UpgradeOutcome::DropPath(places.common)).path();
    // A user's planner may have made the folder first; its owner could empty it.
    const bool made = TakeSharedFolder(folder, places.common);
    if (!made)
        Report(QStringLiteral("%1 can't be made, or a link or a file is in its way").arg(folder));
    return made;
}

bool CZentaUpgraderModule::WriteUnit(const QString& program) const
{
    const QString unit = QString::fromLatin1(Unit).arg(EscapeForUnit(program));
    return Write(places.units + "/ZentaUpgrader.service", unit.toUtf8());
}

bool CZentaUpgraderModule::GrantServiceStartStop() const
{
    return Write(places.rules + "/50-ZentaUpgrader.rules", AccessRule);
}
