#pragma once

#include "platform/files/LocalPath.h"

#include <QFileInfo>

// Asked before a path from outside is opened: reading a pipe or a device may never end.
inline bool IsRegularFile(const QString& path)
{
    return QFileInfo(ToLocalPath(path)).isFile();
}
