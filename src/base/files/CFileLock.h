#pragma once

#include "base/strings/QCString.h"

#include <cstdint>

class QFileDevice;

// Locks byte ranges of a file, shared, against other programs and other opens of the
// same file. It either borrows an open file's descriptor or opens the path itself; only
// the latter is closed with the object. One thread at a time.
class CFileLock
{
public:
    // How a lock that opens the file itself lets others do the same.
    enum Mode { ShareRead = 0, ShareReadToo = 1, Exclusive = 2, ExclusiveToo = 3, NotOpenable = 4 };

    CFileLock() = default;
    explicit CFileLock(const QFileDevice& device) { UseDeviceHandle(device); }
    ~CFileLock() { Close(); }
    CFileLock(const CFileLock&) = delete;
    CFileLock& operator=(const CFileLock&) = delete;

    // The device must stay open as long as the lock works on it. -1 when it isn't open.
    int UseDeviceHandle(const QFileDevice& device);
    bool SetPath(const QCString& path);
    // Creates the file when it is missing.
    bool OpenHandle();
    void Close();

    // Waits until the range is free. mode counts when the lock must open the file.
    bool Lock(int mode, std::uint64_t offset, std::uint64_t count);
    // True when nothing is open: then nothing is locked.
    bool Unlock(std::uint64_t offset, std::uint64_t count);

private:
    int m_handle = -1;
    bool m_ownsHandle = false;
    int m_mode = NotOpenable;
    QString m_path;
};
