#pragma once

#include <QString>

// The record, in the user's settings, of a downloaded installer that waits to be run. Its keys contain the running
// version, so an upgraded planner starts without one. Any thread.
class CStoredInstaller
{
public:
    enum Option { ForService = 1 };

    // `folder` is where installers are downloaded to.
    CStoredInstaller(const QString& folder, const QString& runningVersion)
        : m_folder(folder), m_runningVersion(runningVersion)
    {
    }

    // True when an installer is recorded and its file still exists.
    bool IsReady() const;
    QString GetPath() const;
    QString GetVersion() const;
    int GetOptions() const;
    void Store(const QString& fileName, const QString& version, int options) const;

    // Removes an installer whose signature isn't trusted. Its version isn't downloaded again for a week.
    void Refuse() const;
    // Empty when no version was refused, or its week is over.
    QString GetRefusedVersion() const;

private:
    QString GetFileName() const;
    QString KeyOf(const char* name) const { return name + m_runningVersion; }

    QString m_folder;
    QString m_runningVersion;
};
