#pragma once

#include "base/strings/QCString.h"

#include <cstdint>

class QFileDevice;

// Takes shared locks on byte ranges of a file, which hold against other programs and other opens of the same file. The
// object either borrows the descriptor of an open file, or opens the path itself and then closes it again. Not
// thread-safe.
class CFileLock
{
public:
    // Decides whether others may open the file too, when the lock has to open it itself.
    enum Mode { ShareRead = 0, ShareReadToo = 1, Exclusive = 2, ExclusiveToo = 3, NotOpenable = 4 };

    CFileLock() = default;
    explicit CFileLock(const QFileDevice& device) { UseDeviceHandle(device); }
    ~CFileLock() { Close(); }
    CFileLock(const CFileLock&) = delete;
    CFileLock& operator=(const CFileLock&) = delete;

    // Borrows the device's descriptor and returns it; -1 when the device is closed. The device must stay open as long
    // as the lock uses it.
    int UseDeviceHandle(const QFileDevice& device);
    bool SetPath(const QCString& path);
    // Creates the file when it is missing.
    [[nodiscard]] bool OpenHandle();
    void Close();

    // Blocks until the range is free. The mode is used only when the lock has to open the file.
    [[nodiscard]] bool Lock(int mode, std::uint64_t offset, std::uint64_t count);
    // Also returns true when no file is open, because nothing is locked then.
    bool Unlock(std::uint64_t offset, std::uint64_t count);

private:
    int m_handle = -1;
    bool m_ownsHandle = false;
    int m_mode = NotOpenable;
    QString m_path;
};
