#pragma once

#include "base/files/TemporaryFiles.h"

#include <QFile>

// A new, empty file in the user's private temporary folder. It is removed with this object.
class CTemporaryFile
{
public:
    // The path is empty when the file couldn't be made.
    CTemporaryFile()
    {
        if (!GetTempFileNameInTemp(m_path, u"~DT"))
            m_path.clear();
    }
    ~CTemporaryFile()
    {
        if (!m_path.isEmpty())
            QFile::remove(m_path);
    }
    CTemporaryFile(const CTemporaryFile&) = delete;
    CTemporaryFile& operator=(const CTemporaryFile&) = delete;

    const QString& GetPath() const { return m_path; }
    bool IsMade() const { return !m_path.isEmpty(); }

private:
    QString m_path;
};
