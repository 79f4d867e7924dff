#include "base/xml/CWatchFile.h"

bool CWatchFile::WatchFile(const QString& path)
{
    addPath(path);
    return connect(this, &QFileSystemWatcher::fileChanged, this, &CWatchFile::OnFileChanged);
}

bool CWatchFile::WatchFile(const QString& path, const QObject* receiver, const char* member)
{
    addPath(path);
    return connect(this, SIGNAL(fileChanged(QString)), receiver, member);
}

bool CWatchFile::WatchDirectory(const QString& path, const QObject* receiver, const char* member)
{
    addPath(path);
    return connect(this, SIGNAL(directoryChanged(QString)), receiver, member);
}

void CWatchFile::RemoveAll()
{
    const QStringList paths = files() + directories();
    if (!paths.isEmpty())
        removePaths(paths);
}

void CWatchFile::ReplacePath(const QString& path)
{
    if (!files().isEmpty())
        RemoveAll();
    addPath(path);
}

void CWatchFile::Stop()
{
    RemoveAll();
    disconnect();
}
