#pragma once

#include "base/strings/QCString.h"

#include <QDirIterator>
#include <QFileInfo>

#include <cstdint>
#include <memory>

// Lists, in no particular order, the entries of one folder whose names match a pattern with * and ?. The list includes
// "." and ".." when they match, but no symbolic links.
//
//     CFindFile find;
//     for (bool found = find.FindFirst(folder + "/*.txt"); found; found = find.FindNext())
//         if (!find.IsDots()) ...
class CFindFile
{
public:
    // A pattern that ends in a separator matches every entry. Case is ignored unless a file with exactly that name
    // exists, so open the path that GetFilePath returns. Without moveToFirst, the first entry becomes current with
    // FindNext.
    bool FindFirst(const QCString& pattern, bool moveToFirst = true);
    bool FindNext();
    void Close() { m_iterator.reset(); }

    bool HasEntry() const { return !m_current.fileName().isEmpty(); }
    bool IsDots() const;
    bool IsDirectory() const { return m_current.isDir(); }
    QCString GetFileName() const { return m_current.fileName(); }
    QCString GetFilePath() const { return m_current.filePath(); }
    // The number is a file time as COleDateTime::GetFileTime gives it.
    void GetLastWriteTime(std::uint64_t& fileTime) const;
    bool GetLastWriteTime(QDateTime& time) const;
    qint64 GetLength() const { return m_current.size(); }

private:
    std::unique_ptr<QDirIterator> m_iterator;
    QFileInfo m_current;
};
