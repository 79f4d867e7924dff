#pragma once

#include <QString>

// Paths come with either separator, also from settings and files that were written
// elsewhere; every file class passes them through here before the system sees them.
inline QString ToLocalPath(QString path)
{
    return path.replace('\\', '/');
}
