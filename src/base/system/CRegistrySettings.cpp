#include "base/system/CRegistrySettings.h"

namespace {

const QLatin1String Organisation("Zenta");
const QLatin1String Application("Zadeve");

int ToStatus(QSettings::Status status)
{
    switch (status) {
    case QSettings::NoError: return CRegistrySettings::Succeeded;
    case QSettings::AccessError: return CRegistrySettings::NoAccess;
    case QSettings::FormatError: return CRegistrySettings::BadFormat;
    }
    return CRegistrySettings::Failed;
}

} // namespace

CRegistrySettings::CRegistrySettings(const CRegistrySettings& other)
{
    if (!other.m_settings)
        return;
    OpenScope(other.m_settings->scope(), other.m_settings->organizationName(), other.m_settings->applicationName());
    if (!other.m_settings->group().isEmpty())
        m_settings->beginGroup(other.m_settings->group());
}

CRegistrySettings& CRegistrySettings::operator=(CRegistrySettings other)
{
    m_settings.swap(other.m_settings);
    return *this;
}

void CRegistrySettings::OpenScope(QSettings::Scope scope, const QString& organisation, const QString& application)
{
    m_settings = std::make_unique<QSettings>(scope, organisation, application);
    m_settings->setFallbacksEnabled(false);
}

int CRegistrySettings::Open(const QString& organisation, const QString& application)
{
    OpenScope(QSettings::UserScope, organisation, application);
    return Succeeded;
}

int CRegistrySettings::OpenMachine(const QString& organisation, const QString& application)
{
    OpenScope(QSettings::SystemScope, organisation, application);
    return Succeeded;
}

int CRegistrySettings::OpenSubKey(const CRegistrySettings& parent, const QString& name)
{
    if (&parent != this)
        *this = parent;
    if (!m_settings)
        return Failed;
    m_settings->beginGroup(name);
    return ToStatus(m_settings->status());
}

int CRegistrySettings::ReadDWORD(const QString& name, std::uint32_t& value) const
{
    bool isNumber = false;
    value = m_settings ? m_settings->value(name).toUInt(&isNumber) : 0;
    return isNumber ? Succeeded : NoNumber;
}

int CRegistrySettings::ReadString(const QString& name, QString& text) const
{
    if (!m_settings || !m_settings->contains(name))
        return Failed;
    text = m_settings->value(name).toString();
    return Succeeded;
}

CRegistryDWORD::CRegistryDWORD(const QString& name, std::uint32_t fallback) : value(fallback)
{
    CRegistrySettings settings;
    std::uint32_t found = 0;
    settings.Open(Organisation, Application);
    if (settings.ReadDWORD(name, found) != CRegistrySettings::Succeeded) {
        settings.OpenMachine(Organisation, Application);
        if (settings.ReadDWORD(name, found) != CRegistrySettings::Succeeded)
            return;
    }
    value = found;
}

CNoAssertSwitch::CNoAssertSwitch(std::atomic<int>& counter, const QString& name) : m_name(name)
{
    if (ReadLevel() != 0)
        ++counter;
}

int CNoAssertSwitch::ReadLevel() const
{
    CRegistrySettings settings;
    settings.Open(Organisation, Application);
    if (settings.OpenSubKey(settings, QStringLiteral("NoAssert")) != CRegistrySettings::Succeeded)
        return -1;
    return settings.GetSettings()->value(m_name, -1).toInt();
}

bool CNoAssertSwitch::IsAtLeast(int level)
{
    const int read = ReadLevel();
    m_level = read >= 1 && read <= 3 ? read : 1;
    return m_level >= level;
}

int CNoAssertSwitch::GetLevel()
{
    if (m_level == 0)
        IsAtLeast(1);
    return m_level;
}
