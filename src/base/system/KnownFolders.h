#pragma once

#include "base/strings/QCString.h"

// Folders that the desktop or the machine gives to every program.
enum class CKnownFolder {
    RoamingAppData = 0,
    LocalAppData = 1,
    ProgramData = 2,
    ProgramFiles = 3,
    Desktop = 4,
    PublicDesktop = 5,
    Documents = 6,
    Public = 7,
};

// The path without a separator at its end; empty where the system has no such folder.
// Any thread.
QCString GetKnownFolderPath(CKnownFolder folder);

// The same by the number that older callers have for a folder.
QCString GetKnownFolderPathByCsidl(int csidl);
