#include "base/files/CFileLock.h"

#include "platform/files/LocalPath.h"
#include "platform/files/RangeLock.h"

#include <QFile>

int CFileLock::UseDeviceHandle(const QFileDevice& device)
{
    Close();
    return m_handle = device.handle();
}

bool CFileLock::SetPath(const QCString& path)
{
    m_path = ToLocalPath(path);
    return true;
}

bool CFileLock::OpenHandle()
{
    if (m_path.isEmpty() || m_mode < ShareRead || m_mode >= NotOpenable)
        return false;
    Close();
    m_handle = OpenLockedFile(QFile::encodeName(m_path).constData(), m_mode >= Exclusive);
    m_ownsHandle = m_handle != -1;
    return m_ownsHandle;
}

void CFileLock::Close()
{
    if (m_ownsHandle)
        CloseLockedFile(m_handle);
    m_handle = -1;
    m_ownsHandle = false;
}

bool CFileLock::Lock(int mode, std::uint64_t offset, std::uint64_t count)
{
    m_mode = mode;
    return (m_handle != -1 || OpenHandle()) && LockFileRange(m_handle, offset, count);
}

bool CFileLock::Unlock(std::uint64_t offset, std::uint64_t count)
{
    return m_handle == -1 || UnlockFileRange(m_handle, offset, count);
}
