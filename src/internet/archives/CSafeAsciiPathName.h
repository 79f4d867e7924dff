#pragma once

#include "base/strings/SafeString.h"

#include <QString>

// A path in ASCII for libraries that take single bytes and may read others by an encoding of
// their own. Where a folder's name has other characters, a link in the shared work folder
// leads there as long as this object lives. When that can't be made, and for the names of
// files, the path is as the file system has it.
class CSafeAsciiPathName : public CSafeStringAllocBase<char, false>
{
public:
    CSafeAsciiPathName() = default;
    ~CSafeAsciiPathName() override;
    CSafeAsciiPathName(const CSafeAsciiPathName&) = delete;
    CSafeAsciiPathName& operator=(const CSafeAsciiPathName&) = delete;

    void SetFile(const QString& path);
    void SetFolder(const QString& path);

private:
    void SetText(const QString& path);
    bool MakeLink(const QString& folder);
    void RemoveLink();

    QString m_link;
};
