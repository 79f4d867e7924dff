#pragma once

#include <QFileSystemWatcher>
#include <QString>

// Watches one file or folder for one owner. A path has to exist when it is added, and a
// file that is deleted or replaced isn't watched any longer.
class CWatchFile : public QFileSystemWatcher
{
public:
    using QFileSystemWatcher::QFileSystemWatcher;

    // Changes go to OnFileChanged, or to the receiver's slot: SLOT(FileChanged(QString)).
    // False when the slot doesn't exist.
    bool WatchFile(const QString& path);
    bool WatchFile(const QString& path, const QObject* receiver, const char* member);
    bool WatchDirectory(const QString& path, const QObject* receiver, const char* member);

    void AddPath(const QString& path);
    void RemoveAll();
    // In place of the file watched so far. A folder watched alone stays.
    void ReplacePath(const QString& path);
    // The first watched file; empty when there is none.
    QString GetFile() const { return files().value(0); }
    // Nobody is told any more.
    void Stop();

    // For the owner, while it writes the file itself.
    bool OwnWrite = false;

protected:
    virtual void OnFileChanged(const QString& path) { Q_UNUSED(path) }
};
