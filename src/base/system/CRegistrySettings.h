#pragma once

#include "base/strings/QCString.h"

#include <QSettings>

#include <atomic>
#include <cstdint>
#include <memory>

// Settings of one organisation and application, of the user or of the whole machine;
// one never answers for the other. Status 0 means success. One thread at a time.
class CRegistrySettings
{
public:
    enum Status { Succeeded = 0, Failed = 1, NoAccess = 2, BadFormat = 3, NoNumber = 5 };

    CRegistrySettings() = default;
    CRegistrySettings(const CRegistrySettings& other);
    CRegistrySettings& operator=(CRegistrySettings other);

    int Open(const QString& organisation, const QString& application);
    int OpenMachine(const QString& organisation, const QString& application);
    // The parent may be this object; below a closed one nothing opens.
    int OpenSubKey(const CRegistrySettings& parent, const QString& name);
    void Close() { m_settings.reset(); }

    // A missing value, or one that is no number, gives 0 and NoNumber.
    int ReadDWORD(const QString& name, std::uint32_t& value) const;
    // Leaves text alone when there is no value.
    int ReadString(const QString& name, QString& text) const;

    // For everything else; null while closed.
    QSettings* GetSettings() const { return m_settings.get(); }

private:
    void OpenScope(QSettings::Scope scope, const QString& organisation, const QString& application);

    std::unique_ptr<QSettings> m_settings;
};

// A number that the user sets, else the machine's administrator, else the program.
struct CRegistryDWORD
{
    CRegistryDWORD(const QString& name, std::uint32_t fallback);

    std::uint32_t value;
};

// A debug switch that the user sets by name below "NoAssert", to a level from 1 to 3.
// Missing and other values are level 1. The level is read once.
class CNoAssertSwitch
{
public:
    // Adds one to counter when the settings hold anything but 0 for the name.
    CNoAssertSwitch(std::atomic<int>& counter, const QString& name);

    bool IsLevel2() { return GetLevel() >= 2; }
    bool IsLevel3() { return GetLevel() >= 3; }
    // Reads the level again.
    bool IsAtLeast(int level);
    // What the settings hold; -1 for nothing.
    int ReadLevel() const;

private:
    int GetLevel();

    const QString m_name;
    std::atomic<int> m_level{0};
};
