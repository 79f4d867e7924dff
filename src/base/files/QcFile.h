#pragma once

#include "base/files/CFileException.h"
#include "base/files/CFileLock.h"
#include "base/strings/QCString.h"
#include "base/time/COleDateTime.h"

#include <QFile>

#include <cstdint>

// What the file system tells about one path.
struct CFileStatus
{
    enum Attribute { NotReadable = 0x01, Hidden = 0x02, Directory = 0x10 };

    COleDateTime creationTime;
    COleDateTime modificationTime;
    COleDateTime accessTime;
    qint64 size = 0;
    std::uint8_t attributes = 0;
    QCString fullName;
};

// A QFile that is opened with numeric flags and accepts paths with either kind of separator. The destructor closes it.
// Not thread-safe.
class QcFile : public QFile
{
public:
    // FlagWrite also allows reading. FlagCreate empties the file unless FlagKeep is set too; without FlagCreate the
    // file must exist. Unknown bits are ignored.
    enum OpenFlag : unsigned {
        FlagRead = 0,
        FlagWrite = 0x0001,
        FlagReadWrite = 0x0002,
        FlagShareRead = 0x0020,
        FlagCreate = 0x1000,
        FlagKeep = 0x2000,
        FlagText = 0x4000
    };
    enum Origin { FromStart = 0, FromCurrent = 1, FromEnd = 2 };

    QcFile() = default;

    // The path "nul" opens the null device. On failure the cause is stored in error, which may be null.
    [[nodiscard]] virtual bool Open(const QCString& path, unsigned flags, CFileException* error = nullptr);
    [[nodiscard]] virtual bool Flush() { return flush(); }
    // False when pending bytes couldn't be written.
    [[nodiscard]] virtual bool Close();

    // GetFileName includes the extension; GetFileTitle leaves the last extension out.
    virtual QCString GetFileName() const;
    virtual QCString GetFileTitle() const;
    virtual QCString GetFilePath() const { return fileName(); }
    virtual void SetFilePath(const QCString& path);

    // Both return the number of bytes, negative for an error.
    qint64 Read(void* data, unsigned count) { return read(static_cast<char*>(data), count); }
    qint64 Write(const void* data, unsigned count) { return write(static_cast<const char*>(data), count); }

    // Returns the new position, or 0 when the seek failed.
    qint64 Seek(qint64 offset, int origin) { return SeekTo(offset, origin) ? pos() : 0; }
    // Returns false when the position can't be reached.
    bool SeekTo(qint64 offset, int origin);
    qint64 GetLength() const { return size(); }
    [[nodiscard]] bool SetLength(qint64 length) { return resize(length); }

    // Waits for the range; throws a CNotSupportedException when it can't be locked.
    void LockRange(std::uint64_t position, std::uint64_t count);
    bool UnlockRange(std::uint64_t position, std::uint64_t count);

    // Returns false and leaves status unchanged when the file doesn't exist. Only the times that are still null in
    // status are filled in.
    bool GetStatus(CFileStatus& status) const { return GetStatusOf(fileName(), status); }
    static bool GetStatusOf(const QCString& path, CFileStatus& status);
    static bool GetAttributesOf(const QCString& path, CFileStatus& status);
    static QDateTime GetLastModifiedOf(const QCString& path);

    // Closes the file and sets its times of last access and modification. Null times are skipped, and so is the time of
    // creation, which the system doesn't let programs set.
    bool SetStatus(const CFileStatus& status);
    static bool SetStatusOf(const QCString& path, const CFileStatus& status);

    // The numbers are file times as COleDateTime::GetFileTime gives them. Any pointer may be null.
    bool GetFileTimes(std::uint64_t* creation, std::uint64_t* lastAccess, std::uint64_t* lastWrite) const;
    bool SetFileTimes(const std::uint64_t* creation, const std::uint64_t* lastAccess, const std::uint64_t* lastWrite);

    static bool Remove(const QCString& path);
    // Fails when newPath exists already.
    [[nodiscard]] static bool Rename(const QCString& oldPath, const QCString& newPath);

    // Stores the device's last error in exception, which may be null.
    static void MapError(const QFileDevice& device, CFileException* exception);

private:
    CFileLock m_lock;
};
