#include "base/system/KnownFolders.h"

#include "platform/folders/MachineFolders.h"

#include <QStandardPaths>

QCString GetKnownFolderPath(CKnownFolder folder)
{
    switch (folder) {
    case CKnownFolder::RoamingAppData:
    case CKnownFolder::LocalAppData: return QStandardPaths::writableLocation(QStandardPaths::GenericDataLocation);
    case CKnownFolder::ProgramData:
    case CKnownFolder::Public: return CommonFolder();
    case CKnownFolder::Desktop: return QStandardPaths::writableLocation(QStandardPaths::DesktopLocation);
    case CKnownFolder::Documents: return QStandardPaths::writableLocation(QStandardPaths::DocumentsLocation);
    // Linux has neither a folder for each installed program nor a desktop that all users share.
    case CKnownFolder::ProgramFiles:
    case CKnownFolder::PublicDesktop: break;
    }
    return {};
}

QCString GetKnownFolderPathByCsidl(int csidl)
{
    switch (csidl) {
    case 0x1A: return GetKnownFolderPath(CKnownFolder::RoamingAppData);
    case 0x1C: return GetKnownFolderPath(CKnownFolder::LocalAppData);
    case 0x23: return GetKnownFolderPath(CKnownFolder::ProgramData);
    case 0x26: return GetKnownFolderPath(CKnownFolder::ProgramFiles);
    case 0x10: return GetKnownFolderPath(CKnownFolder::Desktop);
    case 0x19: return GetKnownFolderPath(CKnownFolder::PublicDesktop);
    default: break;
    }
    return csidl >= 1 && csidl <= 5 ? GetKnownFolderPath(CKnownFolder::Documents) : QCString();
}
