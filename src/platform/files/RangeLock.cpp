#include "platform/files/RangeLock.h"

#include <cerrno>
#include <fcntl.h>
#include <limits>
#include <sys/file.h>
#include <unistd.h>

namespace {

bool SetRange(int descriptor, short type, std::uint64_t offset, std::uint64_t count)
{
    constexpr std::uint64_t max = std::numeric_limits<off_t>::max();
    if (count == 0)
        return true;
    if (offset > max)
        return false;
    struct flock range = {};
    range.l_type = type;
    range.l_whence = SEEK_SET;
    range.l_start = static_cast<off_t>(offset);
    // 0 stands for everything up to the end, however far the file grows.
    range.l_len = count > max - offset ? 0 : static_cast<off_t>(count);
    int result;
    do {
        result = fcntl(descriptor, F_OFD_SETLKW, &range);
    } while (result == -1 && errno == EINTR);
    return result == 0;
}

} // namespace

bool LockFileRange(int descriptor, std::uint64_t offset, std::uint64_t count)
{
    return SetRange(descriptor, F_RDLCK, offset, count);
}

bool UnlockFileRange(int descriptor, std::uint64_t offset, std::uint64_t count)
{
    return SetRange(descriptor, F_UNLCK, offset, count);
}

int OpenLockedFile(const char* path, bool exclusive)
{
    const int descriptor = open(path, O_RDWR | O_CREAT | O_CLOEXEC, 0666);
    if (descriptor == -1)
        return -1;
    if (flock(descriptor, (exclusive ? LOCK_EX : LOCK_SH) | LOCK_NB) == 0)
        return descriptor;
    close(descriptor);
    return -1;
}

void CloseLockedFile(int descriptor)
{
    close(descriptor);
}
