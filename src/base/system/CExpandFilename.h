#pragma once

#include "base/strings/QCString.h"

// Turns a template such as "%TEMP%lists/../list.txt" into a path.
class CExpandFilename
{
public:
    virtual ~CExpandFilename() = default;

    // Replaces each known %NAME% with its folder and leaves unknown ones. Then it resolves the segments "." and "..",
    // except as the first or last segment. seen is set when the path had any %NAME%, known or not.
    QCString ExpandPath(const QString& path, bool* seen = nullptr);
    // Stores the expanded path in result, and returns true when the path had any %NAME%.
    bool ExpandFilename(const QString& path, QString* result);

protected:
    // Stores what a name stands for in value; false when the name is unknown. Case is ignored, and so is anything that
    // follows a known name.
    virtual bool Expand(QStringView name, QString& value);
};
