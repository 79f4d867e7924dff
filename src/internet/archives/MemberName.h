#pragma once

#include "platform/files/LocalPath.h"

#include <QStringList>

// Whether a file of that name can be written below a folder and nowhere else.
inline bool IsSafeMemberName(const QString& name)
{
    const QStringList parts = ToLocalPath(name).split('/');
    return !parts.first().isEmpty() && !parts.last().isEmpty() && !parts.contains(QStringLiteral(".."))
        && !name.contains(QChar::Null) && name.indexOf(':') != 1; // a drive
}
