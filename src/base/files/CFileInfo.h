#pragma once

#include "base/strings/QCString.h"

#include <QFileInfo>

// The pieces of one path.
class CFileInfo
{
public:
    // With ownParsing name and title are cut from the text; the file system isn't asked.
    explicit CFileInfo(const QCString& path, bool ownParsing = false);

    QCString GetPath() const { return m_path; }
    QCString GetFileName() const;
    // Without the last extension.
    QCString GetFileTitle() const;
    QCString GetSuffix() const { return m_info.suffix(); }
    QCString GetAbsolutePath() const { return m_info.absolutePath(); }
    // Empty for a missing file.
    QCString GetCanonicalPath() const { return m_info.canonicalPath(); }

private:
    QFileInfo m_info;
    bool m_ownParsing;
    QCString m_path;
};
