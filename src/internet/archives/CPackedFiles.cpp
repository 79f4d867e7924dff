#include "internet/archives/CPackedFiles.h"

#include "base/files/CFile.h"
#include "base/files/CFileOperations.h"
#include "internet/archives/MemberName.h"

#include <QtEndian>

#include <algorithm>
#include <cstring>

// The content of the gzip file: a header of 24 bytes, a record of 28 bytes and a name for
// each file, then the files' bytes one after the other. Numbers are little-endian.
namespace {

constexpr char magic[] = "ZentaRKZ";
constexpr int MagicLength = 8;
// The reader accepts any last character in the magic text.
constexpr int CheckedMagicLength = 7;
constexpr int HeaderLength = 24;
constexpr int RecordLength = 28;
constexpr std::uint32_t MaxNameLength = 32767;
constexpr int BlockSize = 32 * 1024;

template<class Number> void Append(QByteArray& bytes, Number value)
{
    const Number stored = qToLittleEndian(value);
    bytes.append(reinterpret_cast<const char*>(&stored), sizeof stored);
}

QByteArray MakeRecord(const CPackedFileItem& item)
{
    QByteArray record;
    Append(record, static_cast<std::uint32_t>(item.Name.size()));
    Append(record, item.CreationTime);
    Append(record, item.LastWriteTime);
    Append(record, item.Size);
    for (const QChar character : item.Name)
        Append(record, character.unicode());
    return record;
}

// True when the file time can be converted to a valid date.
bool IsValidFileTime(std::uint64_t fileTime)
{
    return fileTime > 0 && fileTime < 0x8000000000000000 && COleDateTime::FromFileTime(fileTime).IsValid();
}

} // namespace

bool CPackedFiles::Fail(Status status)
{
    m_status = status;
    return false;
}

bool CPackedFiles::WriteTo(const QCString& path)
{
    m_status = Status::Done;
    if (!m_gzip.Open(path, CGZip::Mode::Writing))
        return Fail(Status::NotCreated);
    const bool isWritten =
        WriteDirectory()
        && std::all_of(m_items.begin(), m_items.end(), [this](const CPackedFileItem& item) { return WriteData(item); });
    const bool isClosed = m_gzip.Close();
    return isWritten && (isClosed || Fail(Status::WriteFailed));
}

bool CPackedFiles::WriteDirectory()
{
    std::uint64_t now = 0;
    COleDateTime::Now().GetFileTime(&now);
    QByteArray header(magic, MagicLength);
    Append(header, std::uint32_t(1));
    Append(header, static_cast<std::uint32_t>(m_items.size()));
    Append(header, now);
    if (!m_gzip.Write(header.constData(), header.size()))
        return Fail(Status::WriteFailed);

    for (CPackedFileItem& item : m_items) {
        CFile file;
        if (!file.Open(item.Path, CFile::FlagRead)
            || !file.GetFileTimes(&item.CreationTime, nullptr, &item.LastWriteTime))
            return Fail(Status::SourceMissing);
        item.Size = static_cast<std::uint64_t>(file.GetLength());
        const QByteArray record = MakeRecord(item);
        if (!m_gzip.Write(record.constData(), record.size()))
            return Fail(Status::WriteFailed);
    }
    return true;
}

bool CPackedFiles::WriteData(const CPackedFileItem& item)
{
    CFile file;
    if (!file.Open(item.Path, CFile::FlagRead))
        return Fail(Status::SourceNotRead);
    char block[BlockSize];
    std::uint64_t written = 0;
    while (const qint64 count = file.Read(block, BlockSize)) {
        if (count < 0)
            return Fail(Status::SourceNotRead);
        if (!m_gzip.Write(block, static_cast<int>(count)))
            return Fail(Status::WriteFailed);
        written += static_cast<std::uint64_t>(count);
    }
    return written == item.Size || Fail(Status::SourceNotRead);
}

bool CPackedFiles::ReadDirectory(const QCString& path)
{
    m_status = Status::Done;
    if (!m_gzip.Open(path, CGZip::Mode::Reading))
        return Fail(Status::NotOpened);
    char header[HeaderLength];
    if (m_gzip.Read(header, HeaderLength) != HeaderLength)
        return Fail(Status::DirectoryCut);
    if (std::memcmp(header, magic, CheckedMagicLength) != 0)
        return Fail(Status::NoContainer);
    const std::uint64_t created = qFromLittleEndian<std::uint64_t>(header + 16);
    if (IsValidFileTime(created))
        m_date = COleDateTime::FromFileTime(created);
    return ReadItems(qFromLittleEndian<std::int32_t>(header + 12)) && (AreNamesSafe() || Fail(Status::UnsafeName));
}

bool CPackedFiles::ReadItems(int count)
{
    for (int i = 0; i < count; ++i) {
        char record[RecordLength];
        if (m_gzip.Read(record, RecordLength) != RecordLength)
            return Fail(Status::DirectoryCut);
        const std::uint32_t length = qFromLittleEndian<std::uint32_t>(record);
        std::vector<ZnChar> name(std::min(length, MaxNameLength) + 1);
        const int size = static_cast<int>((name.size() - 1) * sizeof(ZnChar));
        if (length > MaxNameLength || m_gzip.Read(name.data(), size) != size)
            return Fail(Status::DirectoryCut);
        qFromLittleEndian<ZnChar>(name.data(), static_cast<qsizetype>(name.size()), name.data());
        m_items.push_back({{}, name.data(), qFromLittleEndian<std::uint64_t>(record + 4),
            qFromLittleEndian<std::uint64_t>(record + 12), qFromLittleEndian<std::uint64_t>(record + 20)});
    }
    return true;
}

bool CPackedFiles::AreNamesSafe() const
{
    return std::all_of(m_items.begin(), m_items.end(),
        [](const CPackedFileItem& item) { return IsSafeMemberName(item.Name); });
}

bool CPackedFiles::ExtractTo(const QCString& folder)
{
    m_status = Status::Done;
    if (!AreNamesSafe())
        return Fail(Status::UnsafeName);
    QString target = ToLocalPath(folder);
    if (!target.isEmpty() && !target.endsWith('/'))
        target += '/';
    if (!std::all_of(m_items.begin(), m_items.end(),
            [&](const CPackedFileItem& item) { return Extract(item, target); }))
        return false;
    // The gzip checksum follows the last file, and is only checked by reading on.
    char behind = 0;
    return m_items.empty() || m_gzip.Read(&behind, 1) >= 0 || Fail(Status::DataCut);
}

bool CPackedFiles::Extract(const CPackedFileItem& item, const QString& folder)
{
    const QString path = folder + ToLocalPath(item.Name);
    CFile file;
    if (!CreateDirectoryPath(path) || !file.Open(path, CFile::FlagCreate | CFile::FlagWrite))
        return Fail(Status::WriteFailed);
    char block[BlockSize];
    for (std::uint64_t left = item.Size; left > 0;) {
        const int count = static_cast<int>(std::min<std::uint64_t>(left, BlockSize));
        if (m_gzip.Read(block, count) != count)
            return Fail(Status::DataCut);
        if (file.Write(block, static_cast<unsigned>(count)) != count)
            return Fail(Status::WriteFailed);
        left -= static_cast<std::uint64_t>(count);
    }
    if (!file.Close())
        return Fail(Status::WriteFailed);
    const bool hasTime = IsValidFileTime(item.LastWriteTime);
    return !hasTime || file.SetFileTimes(&item.CreationTime, nullptr, &item.LastWriteTime) || Fail(Status::TimesNotSet);
}
