#include "platform/deployment/DeploymentSettings.h"

#include "platform/deployment/AdministratorNotice.h"
#include "platform/folders/MachineFolders.h"

#include <QFile>
#include <QStandardPaths>

#include <sys/stat.h>

namespace {

QString FindFile()
{
    const QString named = qEnvironmentVariable("ZENTA_DEPLOYMENT");
    if (!named.isEmpty())
        return named;
    const QString own = QStandardPaths::writableLocation(QStandardPaths::GenericConfigLocation)
                        + QLatin1String("/Zenta/deployment.conf");
    return QFile::exists(own) ? own : ConfigFolder() + QLatin1String("/deployment.conf");
}

bool IsOpenToAll(const QFile& file)
{
    struct stat status = {};
    return fstat(file.handle(), &status) != 0 || (status.st_mode & (S_IROTH | S_IWOTH)) != 0;
}

} // namespace

DeploymentSettings DeploymentSettings::Read()
{
    DeploymentSettings settings = ReadFile(FindFile());
    const QString subject = QStringLiteral("deployment.conf");
    if (settings.m_problem.isEmpty())
        AdministratorNotice::Settle(subject);
    else
        AdministratorNotice::Tell(AdministratorNotice::Kind::Fault, subject, settings.m_problem);
    return settings;
}

DeploymentSettings DeploymentSettings::ReadFile(const QString& path)
{
    DeploymentSettings settings;
    QFile file(path);
    if (!file.open(QFile::ReadOnly)) {
        settings.m_problem = QStringLiteral("Deployment settings %1: %2").arg(path, file.errorString());
        return settings;
    }
    if (IsOpenToAll(file)) {
        settings.m_problem =
            QStringLiteral("Deployment settings %1: refused, everybody can read or change them").arg(path);
        return settings;
    }

    const QStringList lines = QString::fromUtf8(file.readAll()).split('\n');
    for (const QString& line : lines) {
        const int equals = line.indexOf('=');
        if (equals > 0 && !line.startsWith('#'))
            settings.m_values.insert(line.left(equals).trimmed(), line.mid(equals + 1).trimmed());
    }
    return settings;
}

int DeploymentSettings::GetNumber(const QString& name, int fallback) const
{
    bool isNumber = false;
    const int number = GetValue(name).toInt(&isNumber);
    return isNumber ? number : fallback;
}
