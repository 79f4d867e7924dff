#pragma once

#include <QFileSystemWatcher>
#include <QString>

// Watches one file or folder for one owner. A path has to exist when it is added, and a
// file that is deleted or replaced isn't watched any longer.
class CWatchFile : public QFileSystemWatcher
{
public:
    using QFileSystemWatcher::QFileSystemWatcher;

    // Changes are reported to OnFileChanged, or to the receiver's slot, given as SLOT(FileChanged(QString)). The result
    // is false when that slot doesn't exist.
    bool WatchFile(const QString& path);
    bool WatchFile(const QString& path, const QObject* receiver, const char* member);
    bool WatchDirectory(const QString& path, const QObject* receiver, const char* member);

    void AddPath(const QString& path);
    void RemoveAll();
    // Watches path instead of the files watched so far. Watched folders are dropped too, unless no file was watched.
    void ReplacePath(const QString& path);
    // The first watched file; empty when there is none.
    QString GetFile() const { return files().value(0); }
    // Stops watching and disconnects all receivers.
    void Stop();

    // The owner sets this while it writes the file itself, so that receivers can ignore that change.
    bool OwnWrite = false;

protected:
    virtual void OnFileChanged(const QString& path) { Q_UNUSED(path) }
};
