#pragma once

#include <QString>

// Folders outside the user's own, fixed when the programs are built, so that
// one program finds what another left. All functions may be called on any thread.

// What all users of the machine share: everybody may write there, and only the
// owner of an entry may remove it. SharedFolders.h has the safe ways into it.
QString CommonFolder();

// Settings that the machine's administrator wrote.
QString ConfigFolder();

// Written by the upgrade service alone, readable for all.
QString ServiceFolder();
