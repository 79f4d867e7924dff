#include "base/files/QcFile.h"

#include "base/files/CFileInfo.h"
#include "platform/files/LocalPath.h"

#include <QProcess>

bool QcFile::Open(const QCString& path, unsigned flags, CFileException* error)
{
    const bool isNullDevice = path == u"nul";
    setFileName(isNullDevice ? QProcess::nullDevice() : ToLocalPath(path));

    OpenMode mode = flags & (FlagWrite | FlagReadWrite) ? ReadWrite : ReadOnly;
    if (flags & FlagText)
        mode |= Text;
    if (!isNullDevice) {
        if ((flags & FlagCreate) && !(flags & FlagKeep))
            mode |= Truncate;
        if (!(flags & FlagCreate) && !exists()) {
            if (error) {
                error->SetCause(QcFileException::FileNotFound);
                error->SetFileName(path);
            }
            return false;
        }
    }

    if (open(mode))
        return true;
    MapError(*this, error);
    if (error)
        error->SetFileName(path);
    return false;
}

bool QcFile::Close()
{
    if (!isOpen())
        return true;
    close();
    return error() == NoError;
}

QCString QcFile::GetFileName() const
{
    return CFileInfo(fileName()).GetFileName();
}

QCString QcFile::GetFileTitle() const
{
    return CFileInfo(fileName()).GetFileTitle();
}

void QcFile::SetFilePath(const QCString& path)
{
    setFileName(ToLocalPath(path));
}

bool QcFile::SeekTo(qint64 offset, int origin)
{
    switch (origin) {
    case FromStart: return seek(offset);
    case FromCurrent: return seek(pos() + offset);
    case FromEnd: return seek(size() + offset);
    default: return seek(0);
    }
}

void QcFile::LockRange(std::uint64_t position, std::uint64_t count)
{
    m_lock.UseDeviceHandle(*this);
    if (!m_lock.Lock(CFileLock::ExclusiveToo, position, count))
        throw new ZentaException::CNotSupportedException;
}

bool QcFile::UnlockRange(std::uint64_t position, std::uint64_t count)
{
    m_lock.UseDeviceHandle(*this);
    return m_lock.Unlock(position, count);
}

bool QcFile::GetStatusOf(const QCString& path, CFileStatus& status)
{
    const QFileInfo info(ToLocalPath(path));
    if (!info.exists())
        return false;
    GetAttributesOf(path, status);
    const auto fill = [](COleDateTime& time, const QDateTime& value) {
        if (time.IsNull())
            time = value;
    };
    fill(status.creationTime, info.birthTime());
    fill(status.accessTime, info.lastRead());
    fill(status.modificationTime, info.lastModified());
    status.size = info.size();
    status.fullName = path;
    return true;
}

bool QcFile::GetAttributesOf(const QCString& path, CFileStatus& status)
{
    const QFileInfo info(ToLocalPath(path));
    status.attributes = static_cast<std::uint8_t>((info.isReadable() ? 0 : CFileStatus::NotReadable)
                                                  | (info.isHidden() ? CFileStatus::Hidden : 0)
                                                  | (info.isDir() || info.isRoot() ? CFileStatus::Directory : 0));
    return true;
}

QDateTime QcFile::GetLastModifiedOf(const QCString& path)
{
    return QFileInfo(ToLocalPath(path)).lastModified();
}

bool QcFile::SetStatus(const CFileStatus& status)
{
    return Close() && SetStatusOf(fileName(), status);
}

bool QcFile::SetStatusOf(const QCString& path, const CFileStatus& status)
{
    QFile file(ToLocalPath(path));
    if (!file.open(ReadWrite | ExistingOnly))
        return false;
    const auto set = [&file](const COleDateTime& time, FileTime which) {
        return !time.IsValid() || file.setFileTime(time.GetQDateTime(), which);
    };
    const bool access = set(status.accessTime, FileAccessTime);
    return set(status.modificationTime, FileModificationTime) && access;
}

bool QcFile::GetFileTimes(std::uint64_t* creation, std::uint64_t* lastAccess, std::uint64_t* lastWrite) const
{
    CFileStatus status;
    if (!GetStatus(status))
        return false;
    const auto give = [](const COleDateTime& time, std::uint64_t* fileTime) {
        if (fileTime)
            time.GetFileTime(fileTime);
    };
    give(status.creationTime, creation);
    give(status.accessTime, lastAccess);
    give(status.modificationTime, lastWrite);
    return true;
}

bool QcFile::SetFileTimes(const std::uint64_t* creation, const std::uint64_t* lastAccess,
    const std::uint64_t* lastWrite)
{
    CFileStatus status;
    const auto take = [](const std::uint64_t* fileTime, COleDateTime& time) {
        if (fileTime)
            time.SetFileTime(*fileTime);
    };
    take(creation, status.creationTime);
    take(lastAccess, status.accessTime);
    take(lastWrite, status.modificationTime);
    return SetStatus(status);
}

bool QcFile::Remove(const QCString& path)
{
    return remove(ToLocalPath(path));
}

bool QcFile::Rename(const QCString& oldPath, const QCString& newPath)
{
    return rename(ToLocalPath(oldPath), ToLocalPath(newPath));
}

void QcFile::MapError(const QFileDevice& device, CFileException* exception)
{
    if (!exception)
        return;
    const FileError error = device.error();
    exception->SetOsError(error);
    switch (error) {
    case NoError: exception->SetCause(QcFileException::None); break;
    case OpenError:
    case PermissionsError: exception->SetCause(QcFileException::AccessDenied); break;
    default: exception->SetCause(QcFileException::Generic);
    }
}
