#pragma once

#include "base/strings/QCString.h"

#include <vector>

// Collects tagged lines and appends them to a text file, at the latest when it ends. Lines that
// can't be written are lost without a word.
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
    // When it replaces, the first entry of that name takes the value.
    void SetValue(const QString& name, const QString& value, bool replace);
    void Clear() { m_entries.clear(); }
    void Write();

    static QString EntryText(const Entry& entry);

private:
    const QString m_path;
    std::vector<Entry> m_entries;
};
