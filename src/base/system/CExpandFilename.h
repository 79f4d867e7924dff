#pragma once

#include "base/strings/QCString.h"

// Turns a template such as "%TEMP%lists/../list.txt" into a path.
class CExpandFilename
{
public:
    virtual ~CExpandFilename() = default;

    // Names between two "%" become the folders that they stand for, names that nobody
    // knows stay; then segments of one dot or two go, except the first and the last one.
    // seen tells whether there was such a name, known or not.
    QCString ExpandPath(const QString& path, bool* seen = nullptr);
    // Returns seen.
    bool ExpandFilename(const QString& path, QString* result);

protected:
    // What a name stands for; false when it is unknown. Its case doesn't matter, nor does
    // what follows a known name.
    virtual bool Expand(QStringView name, QString& value);
};
