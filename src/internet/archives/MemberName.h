#pragma once

#include "platform/files/LocalPath.h"

#include <QFileInfo>
#include <QStringList>

// True when a file of this name, as an archive gives it, can only end up below the folder that it is extracted to.
inline bool IsSafeMemberName(const QString& name)
{
    const QStringList parts = ToLocalPath(name).split('/');
    return !parts.first().isEmpty() && !parts.last().isEmpty() && !parts.contains(QStringLiteral(".."))
           && !name.contains(QChar::Null) && name.indexOf(':') != 1; // a drive
}

// True when writing to `target` would replace the archive that is being unpacked.
inline bool WouldReplaceArchive(const QString& target, const QString& archive)
{
    return QFileInfo::exists(ToLocalPath(target)) && QFileInfo(ToLocalPath(target)) == QFileInfo(ToLocalPath(archive));
}
