#include "base/xml/CWatchFile.h"

#include "platform/files/LocalPath.h"

bool CWatchFile::WatchFile(const QString& path)
{
    AddPath(path);
    return connect(this, &QFileSystemWatcher::fileChanged, this, &CWatchFile::OnFileChanged);
}

bool CWatchFile::WatchFile(const QString& path, const QObject* receiver, const char* member)
{
    AddPath(path);
    return connect(this, SIGNAL(fileChanged(QString)), receiver, member);
}

bool CWatchFile::WatchDirectory(const QString& path, const QObject* receiver, const char* member)
{
    AddPath(path);
    return connect(this, SIGNAL(directoryChanged(QString)), receiver, member);
}

void CWatchFile::AddPath(const QString& path)
{
    addPath(ToLocalPath(path));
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
    AddPath(path);
}

void CWatchFile::Stop()
{
    RemoveAll();
    disconnect();
}
