#pragma once

#include "platform/files/FileDescriptor.h"

#include <QString>

// An empty folder that no other account can enter. It is removed, with its contents, when this object is destroyed.
// Only one process at a time has it: the constructor waits for its turn.
class LockedFolder
{
public:
    // Makes the folder `name` in `parent`, and the file "lock" beside it. It isn't ready when
    // `parent` is missing or other accounts may write there.
    LockedFolder(const QString& parent, const QString& name);
    ~LockedFolder();
    Q_DISABLE_COPY(LockedFolder)

    bool IsReady() const { return m_isReady; }
    // Returns an empty path while the folder isn't ready, so that nothing can be written there.
    QString GetFilePath(const QString& name) const { return m_isReady ? m_path + '/' + name : QString(); }

private:
    const QString m_path;
    FileDescriptor m_lock;
    bool m_isReady = false;
};
