#pragma once

#include "platform/files/FileDescriptor.h"
#include "platform/folders/MachineFolders.h"

#include <QString>

class QFile;

// Below the common folder every account of the machine may make, rename and remove things at
// any moment. So these functions walk down from that folder, one open folder to the next, and
// fail at a link. The common folder itself may be a link that root or this user made. `path`
// is that folder or lies below it. Any thread.

// Makes the folder and those that are missing above it, the common folder too. They get mode
// 1777 whatever the umask; those that exist stay as they are.
[[nodiscard]] bool MakeSharedFolder(const QString& path, const QString& common = CommonFolder());

// Works like MakeSharedFolder, but the folders below the common one become this account's, with mode 1777, even when
// somebody else made them.
[[nodiscard]] bool TakeSharedFolder(const QString& path, const QString& common = CommonFolder());

// The result isn't open when the folder is missing or a link is in the way.
FileDescriptor OpenSharedFolder(const QString& path, const QString& common = CommonFolder());

// The result isn't open either when a folder on the way belongs to another account than root or this user.
FileDescriptor OpenTrustedSharedFolder(const QString& path, const QString& common = CommonFolder());

// True while this user can write in the folder and trust what is there: every folder on the
// way belongs to the user or to root, and everything in it to the user, without any link.
bool IsOwnSharedFolder(const QString& path, const QString& common = CommonFolder());

// True when the open file was found in the common folder and isn't this user's own, or was
// reached through a link there. Ask after opening: before, the file can still be exchanged.
bool IsForeignSharedFile(const QFile& file);
