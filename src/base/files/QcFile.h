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

// A file of bytes with classic open flags. It belongs to one thread at a time; the
// destructor closes it. Paths are read with either separator.
class QcFile : public QFile
{
public:
    // Write opens for reading too. Create empties the file unless Keep is set as well;
    // without Create the file must exist. Other bits are accepted and ignored.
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

    // The path "nul" opens a device that swallows what is written and holds nothing.
    // On failure error, when given, tells the cause.
    virtual bool Open(const QCString& path, unsigned flags, CFileException* error = nullptr);
    virtual bool Flush() { return flush(); }
    // False when pending bytes couldn't be written.
    virtual bool Close();

    // The name with its extension, and without the last one.
    virtual QCString GetFileName() const;
    virtual QCString GetFileTitle() const;
    virtual QCString GetFilePath() const { return fileName(); }
    virtual void SetFilePath(const QCString& path);

    // Both return the number of bytes, negative for an error.
    qint64 Read(void* data, unsigned count) { return read(static_cast<char*>(data), count); }
    qint64 Write(const void* data, unsigned count) { return write(static_cast<const char*>(data), count); }

    // The new position; 0 also when the seek failed.
    qint64 Seek(qint64 offset, int origin) { return SeekTo(offset, origin) ? pos() : 0; }
    // Whether the position was reached.
    bool SeekTo(qint64 offset, int origin);
    qint64 GetLength() const { return size(); }
    bool SetLength(qint64 length) { return resize(length); }

    // Waits for the range; throws a CNotSupportedException when it can't be locked.
    void LockRange(std::uint64_t position, std::uint64_t count);
    bool UnlockRange(std::uint64_t position, std::uint64_t count);

    // False for a missing file, and the record stays as it was. Times that the record
    // already holds stay too.
    bool GetStatus(CFileStatus& status) const { return GetStatusOf(fileName(), status); }
    static bool GetStatusOf(const QCString& path, CFileStatus& status);
    static bool GetAttributesOf(const QCString& path, CFileStatus& status);
    static QDateTime GetLastModifiedOf(const QCString& path);

    // Sets the times of last access and modification; null ones stay as they are, and so
    // does the time of creation, which the system keeps itself. Closes the file first.
    bool SetStatus(const CFileStatus& status);
    static bool SetStatusOf(const QCString& path, const CFileStatus& status);

    // In file time (COleDateTime::GetFileTime); every pointer may be null.
    bool GetFileTimes(std::uint64_t* creation, std::uint64_t* lastAccess, std::uint64_t* lastWrite) const;
    bool SetFileTimes(const std::uint64_t* creation, const std::uint64_t* lastAccess, const std::uint64_t* lastWrite);

    static bool Remove(const QCString& path);
    // Never replaces a file.
    static bool Rename(const QCString& oldPath, const QCString& newPath);

    // Takes the cause from the device's last error; exception may be null.
    static void MapError(const QFileDevice& device, CFileException* exception);

private:
    CFileLock m_lock;
};
