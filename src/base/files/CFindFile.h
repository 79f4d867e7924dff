#pragma once

#include "base/strings/QCString.h"

#include <QDirIterator>
#include <QFileInfo>

#include <cstdint>
#include <memory>

// The entries of one folder whose names match a pattern (* and ?), in no order. "." and
// ".." are among them when the pattern takes them, symbolic links aren't.
//
//     CFindFile find;
//     for (bool found = find.FindFirst(folder + "/*.txt"); found; found = find.FindNext())
//         if (!find.IsDots()) ...
class CFindFile
{
public:
    // An empty name takes every entry. An entry with exactly the pattern's name goes
    // first; else the case doesn't matter, so open what GetFilePath returns. Without
    // moveToFirst the first entry comes with FindNext.
    bool FindFirst(const QCString& pattern, bool moveToFirst = true);
    bool FindNext();
    void Close() { m_iterator.reset(); }

    bool HasEntry() const { return !m_current.fileName().isEmpty(); }
    bool IsDots() const;
    bool IsDirectory() const { return m_current.isDir(); }
    QCString GetFileName() const { return m_current.fileName(); }
    QCString GetFilePath() const { return m_current.filePath(); }
    // In file time (COleDateTime::GetFileTime).
    void GetLastWriteTime(std::uint64_t& fileTime) const;
    bool GetLastWriteTime(QDateTime& time) const;
    qint64 GetLength() const { return m_current.size(); }

private:
    std::unique_ptr<QDirIterator> m_iterator;
    QFileInfo m_current;
};
