#pragma once

#include "base/strings/QCString.h"

#include <QSettings>

#include <atomic>
#include <cstdint>
#include <memory>

// Reads the QSettings of an application, either the user's or the machine's; neither falls back on the other. The int
// results are Status values. Not thread-safe.
class CRegistrySettings
{
public:
    enum Status { Succeeded = 0, Failed = 1, NoAccess = 2, BadFormat = 3, NoNumber = 5 };

    CRegistrySettings() = default;
    CRegistrySettings(const CRegistrySettings& other);
    CRegistrySettings& operator=(CRegistrySettings other);

    int Open(const QString& organisation, const QString& application);
    int OpenMachine(const QString& organisation, const QString& application);
    // Opens a group below parent, which may be this object. Fails when parent is closed.
    int OpenSubKey(const CRegistrySettings& parent, const QString& name);
    void Close() { m_settings.reset(); }

    // A missing value, or one that is no number, gives 0 and NoNumber.
    int ReadDWORD(const QString& name, std::uint32_t& value) const;
    // Leaves text alone when there is no value.
    int ReadString(const QString& name, QString& text) const;

    // Gives direct access, for example for writing. Returns null while nothing is open.
    QSettings* GetSettings() const { return m_settings.get(); }

private:
    void OpenScope(QSettings::Scope scope, const QString& organisation, const QString& application);

    std::unique_ptr<QSettings> m_settings;
};

// A numeric setting. The user's value comes first, then the machine's, and then the fallback.
struct CRegistryDWORD
{
    CRegistryDWORD(const QString& name, std::uint32_t fallback);

    std::uint32_t value;
};

// A debug switch that the user sets to a level from 1 to 3 in the settings group "NoAssert". A missing or invalid value
// counts as level 1. The level is read on first use and then cached.
class CNoAssertSwitch
{
public:
    // Increments counter unless the switch is explicitly set to 0.
    CNoAssertSwitch(std::atomic<int>& counter, const QString& name);

    bool IsLevel2() { return GetLevel() >= 2; }
    bool IsLevel3() { return GetLevel() >= 3; }
    // Unlike IsLevel2 and IsLevel3, this reads the settings anew on every call.
    bool IsAtLeast(int level);
    // Returns the stored value as it is, or -1 when there is none.
    int ReadLevel() const;

private:
    int GetLevel();

    const QString m_name;
    std::atomic<int> m_level{0};
};
