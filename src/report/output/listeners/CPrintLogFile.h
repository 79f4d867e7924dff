#pragma once

#include "base/strings/QCString.h"

#include <vector>

// Collects tagged lines and appends them to a text file, at the latest in its destructor. A failure to write is
// ignored, because the log must never get in the way of printing.
class CPrintLogFile
{
public:
    enum class Kind { Open = 1, Close = 2, Value = 3 };
    struct Entry
    {
        Kind kind;
        QCString name;
        QCString value;
    };

    explicit CPrintLogFile(const QString& path) : m_path(path) {}
    ~CPrintLogFile() { Write(); }
    Q_DISABLE_COPY(CPrintLogFile)

    void Append(Entry entry) { m_entries.push_back(std::move(entry)); }
    // With `replace`, the value overwrites the first entry of that name, if there is one; otherwise it is appended.
    void SetValue(const QString& name, const QString& value, bool replace);
    void Clear() { m_entries.clear(); }
    void Write();

    static QString EntryText(const Entry& entry);

private:
    const QString m_path;
    std::vector<Entry> m_entries;
};
