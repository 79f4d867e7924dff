#pragma once

#include "base/files/CGZip.h"
#include "base/time/COleDateTime.h"

#include <vector>

// One file of a container. Times are file times (COleDateTime::GetFileTime).
struct CPackedFileItem
{
    QCString Path; // the local file to pack
    QCString Name; // in the container, perhaps with folders
    std::uint64_t CreationTime = 0;
    std::uint64_t LastWriteTime = 0;
    std::uint64_t Size = 0;
};

// A container of several files in one gzip file. An object serves one operation: AddFile
// and WriteTo, or ReadDirectory and ExtractTo. The destructor closes it.
class CPackedFiles
{
public:
    enum class Status {
        Done = 0,
        NotCreated = 1,
        WriteFailed = 2,
        SourceMissing = 3,
        SourceNotRead = 4, // or it changed while it was packed
        NotOpened = 5,
        DirectoryCut = 6,
        NoContainer = 7,
        TimesNotSet = 8,
        DataCut = 9,
        UnsafeName = 10
    };

    CPackedFiles() { m_gzip.SetParameters(9); }

    void AddFile(const QCString& path, const QCString& name) { m_items.push_back({path, name}); }
    // On failure the file holds what was written so far.
    [[nodiscard]] bool WriteTo(const QCString& path);

    // A container with a name that leads out of its folder is refused.
    bool ReadDirectory(const QCString& path);
    // Replaces files of the same name. On failure the files before the one that failed stay.
    [[nodiscard]] bool ExtractTo(const QCString& folder);

    // The caller may change the items' names before ExtractTo.
    std::vector<CPackedFileItem>& GetItems() { return m_items; }
    Status GetStatus() const { return m_status; }
    // Returns when the container that was read was made, or a null date when it doesn't tell.
    const COleDateTime& GetDate() const { return m_date; }

private:
    bool Fail(Status status);
    [[nodiscard]] bool WriteDirectory();
    [[nodiscard]] bool WriteData(const CPackedFileItem& item);
    bool ReadItems(int count);
    bool AreNamesSafe() const;
    [[nodiscard]] bool Extract(const CPackedFileItem& item, const QString& folder);

    std::vector<CPackedFileItem> m_items;
    CGZip m_gzip;
    Status m_status = Status::Done;
    COleDateTime m_date;
};
