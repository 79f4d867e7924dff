#pragma once

#include <QString>

// A lock that one holder has at a time, among all threads and processes that name the same
// file. It ends with this object, and the system frees it when the process dies.
class FileLock
{
public:
    enum class Attempt {
        Locked,
        // Somebody else holds it.
        Busy,
        // The file can't be opened or locked: waiting is no use.
        Failed
    };

    // Makes the file when it is missing. It is never removed: two holders could then lock
    // two different files of that name.
    explicit FileLock(const QString& path);
    ~FileLock();
    FileLock(const FileLock&) = delete;
    FileLock& operator=(const FileLock&) = delete;

    // Never waits for the lock.
    [[nodiscard]] Attempt TryLock();

private:
    const int m_descriptor;
};
