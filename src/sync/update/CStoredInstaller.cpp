#include "sync/update/CStoredInstaller.h"

#include <QDate>
#include <QFile>
#include <QSettings>

namespace {

constexpr char FileName[] = "UpdateForVersion_";
constexpr char Version[] = "UpdateToForVersion_";
constexpr char Options[] = "UpdateOptions_";
constexpr char RefusedVersion[] = "UpdateRefusedForVersion_";
constexpr char RefusedUntil[] = "UpdateRefusedUntilForVersion_";
constexpr int RefusedDays = 7;

} // namespace

bool CStoredInstaller::IsReady() const
{
    return !GetFileName().isEmpty() && QFile::exists(GetPath());
}
QString CStoredInstaller::GetFileName() const
{
    return QSettings().value(KeyOf(FileName)).toString();
}
QString CStoredInstaller::GetPath() const
{
    return m_folder + '/' + GetFileName();
}
QString CStoredInstaller::GetVersion() const
{
    return QSettings().value(KeyOf(Version)).toString();
}
int CStoredInstaller::GetOptions() const
{
    return QSettings().value(KeyOf(Options)).toInt();
}

void CStoredInstaller::Store(const QString& fileName, const QString& version, int options) const
{
    QSettings settings;
    settings.setValue(KeyOf(FileName), fileName);
    settings.setValue(KeyOf(Version), version);
    settings.setValue(KeyOf(Options), options);
}

void CStoredInstaller::Refuse() const
{
    QSettings settings;
    settings.setValue(KeyOf(RefusedVersion), GetVersion());
    settings.setValue(KeyOf(RefusedUntil), QDate::currentDate().addDays(RefusedDays));
    if (IsReady())
        QFile::remove(GetPath());
    for (const char* name : {FileName, Version, Options})
        settings.remove(KeyOf(name));
}

QString CStoredInstaller::GetRefusedVersion() const
{
    const QSettings settings;
    const bool isOver = settings.value(KeyOf(RefusedUntil)).toDate() <= QDate::currentDate();
    return isOver ? QString() : settings.value(KeyOf(RefusedVersion)).toString();
}
