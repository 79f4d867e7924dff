#pragma once

#include "base/strings/SafeString.h"

#include <QString>

// An ASCII path for libraries that might misread other bytes. When a folder's name isn't ASCII, a link in the shared
// work folder leads to it for as long as this object lives. If the link can't be made, the real path is used. The name
// of the file itself is never changed.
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
    [[nodiscard]] bool MakeLink(const QString& folder);
    void RemoveLink();

    QString m_link;
};
