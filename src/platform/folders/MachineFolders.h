#pragma once

#include <QString>

// Folders outside the user's own, fixed when the programs are built, so that
// one program finds what another left. All functions may be called on any thread.

// The folder that all users of the machine share. Everybody may write there, and only the owner of an entry may remove
// it. SharedFolders.h has the safe ways into it.
QString CommonFolder();

// The folder of the settings that the machine's administrator wrote.
QString ConfigFolder();

// The folder that only the upgrade service writes and everybody may read.
QString ServiceFolder();
