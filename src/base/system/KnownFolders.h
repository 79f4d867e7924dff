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

// Returns the path without a separator at its end, or an empty text when the system has no such folder. Any thread may
// call it.
QCString GetKnownFolderPath(CKnownFolder folder);

// Does the same for a folder that is given by its numeric CSIDL code.
QCString GetKnownFolderPathByCsidl(int csidl);
