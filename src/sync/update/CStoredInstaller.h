#pragma once

#include <QString>

// The installer that waits to be run, in the settings. They carry the running version, so
// that an upgrade starts without one. Any thread.
class CStoredInstaller
{
public:
    enum Option { ForService = 1 };

    // The folder that installers lie in.
    CStoredInstaller(const QString& folder, const QString& runningVersion) : m_folder(folder), m_runningVersion(runningVersion) {}

    // Recorded, and still there.
    bool IsReady() const;
    QString GetPath() const;
    QString GetVersion() const;
    int GetOptions() const;
    void Store(const QString& fileName, const QString& version, int options) const;

    // Its signature isn't the one that is trusted: it goes, and its version isn't asked for
    // again for a week.
    void Refuse() const;
    // Empty when there is none, or its week is over.
    QString GetRefusedVersion() const;

private:
    QString GetFileName() const;
    QString KeyOf(const char* name) const { return name + m_runningVersion; }

    QString m_folder;
    QString m_runningVersion;
};
