#pragma once

#include "platform/files/LocalPath.h"

#include <QFileInfo>

// Ask this before opening a path that came from outside: reading a pipe or a device may never end.
inline bool IsRegularFile(const QString& path)
{
    return QFileInfo(ToLocalPath(path)).isFile();
}
