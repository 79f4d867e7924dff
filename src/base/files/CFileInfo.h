#pragma once

#include "base/strings/QCString.h"

#include <QFileInfo>

// Splits a path into its folder, name and extension.
class CFileInfo
{
public:
    // With ownParsing, the name and title are cut from the text of the path instead of being taken from QFileInfo.
    explicit CFileInfo(const QCString& path, bool ownParsing = false);

    QCString GetPath() const { return m_path; }
    QCString GetFileName() const;
    // Returns the name without its last extension.
    QCString GetFileTitle() const;
    QCString GetSuffix() const { return m_info.suffix(); }
    QCString GetAbsolutePath() const { return m_info.absolutePath(); }
    // Returns an empty text when the file doesn't exist.
    QCString GetCanonicalPath() const { return m_info.canonicalPath(); }

private:
    QFileInfo m_info;
    bool m_ownParsing;
    QCString m_path;
};
