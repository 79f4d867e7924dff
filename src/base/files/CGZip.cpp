#include "base/files/CGZip.h"

#include "base/files/CFileOperations.h"
#include "platform/files/LocalPath.h"

#include <QBuffer>
#include <QFile>
#include <QFileInfo>
#include <QTemporaryFile>

#include <algorithm>
#include <iterator>
#include <limits>
#include <utility>
#include <zlib.h>

namespace {

constexpr int BlockSize = 32 * 1024;

} // namespace

// A file that zlib compresses into.
class CGZip::Writer
{
public:
    explicit Writer(gzFile file) : m_file(file) {}
    ~Writer() { Close(); }
    Writer(const Writer&) = delete;
    Writer& operator=(const Writer&) = delete;

    bool Close() { return m_file && gzclose(std::exchange(m_file, nullptr)) == Z_OK; }
    gzFile GetFile() const { return m_file; }

private:
    gzFile m_file;
};

// Unpacks a file or bytes in memory, block by block. zlib's own reader of files takes some that were cut for whole.
class CGZip::Reader
{
public:
    explicit Reader(std::unique_ptr<QIODevice> source) : m_source(std::move(source))
    {
        m_state = inflateInit2(&m_inflate, GzipWindowBits);
        m_isTransparent = !BeginsMember();
    }
    ~Reader() { inflateEnd(&m_inflate); }
    Reader(const Reader&) = delete;
    Reader& operator=(const Reader&) = delete;

    // False after damaged, cut or unreadable input.
    bool IsSound() const { return m_isReadable && (m_state == Z_OK || m_state == Z_STREAM_END); }
    bool IsEof() const { return m_state == Z_STREAM_END; }

    int Read(void* buffer, unsigned size)
    {
        m_inflate.next_out = static_cast<Bytef*>(buffer);
        m_inflate.avail_out = size;
        while (m_state == Z_OK && m_inflate.avail_out > 0) {
            if (m_inflate.avail_in == 0)
                ReadOn();
            m_state = m_isTransparent ? Copy() : inflate(&m_inflate, Z_NO_FLUSH);
            // Several gzip streams may follow each other. Anything else behind the data is ignored.
            if (m_state == Z_STREAM_END && !m_isTransparent && BeginsMember())
                m_state = inflateReset(&m_inflate);
        }
        return IsSound() ? static_cast<int>(size - m_inflate.avail_out) : -1;
    }

private:
    // 15 selects a window of 32 KiB, and adding 16 makes zlib expect a gzip header and trailer.
    static constexpr int GzipWindowBits = 15 + 16;

    // Adds a block of input behind the bytes that are left.
    void ReadOn()
    {
        std::copy_n(m_inflate.next_in, m_inflate.avail_in, m_input);
        m_inflate.next_in = m_input;
        const qint64 count = m_source->read(reinterpret_cast<char*>(m_input) + m_inflate.avail_in,
            BlockSize - static_cast<int>(m_inflate.avail_in));
        m_isReadable = count >= 0;
        m_inflate.avail_in += static_cast<unsigned>(std::max<qint64>(count, 0));
    }

    bool BeginsMember()
    {
        constexpr Bytef mark[] = {0x1F, 0x8B};
        if (m_inflate.avail_in < std::size(mark))
            ReadOn();
        return m_inflate.avail_in >= std::size(mark) && std::equal(std::begin(mark), std::end(mark), m_inflate.next_in);
    }

    // Passes on input that isn't compressed. Returns what zlib's own steps would.
    int Copy()
    {
        const unsigned count = std::min(m_inflate.avail_out, m_inflate.avail_in);
        m_inflate.next_out = std::copy_n(m_inflate.next_in, count, m_inflate.next_out);
        m_inflate.next_in += count;
        m_inflate.avail_in -= count;
        m_inflate.avail_out -= count;
        return count > 0 ? Z_OK : Z_STREAM_END;
    }

    const std::unique_ptr<QIODevice> m_source;
    Bytef m_input[BlockSize];
    z_stream m_inflate = {};
    int m_state;
    bool m_isTransparent;
    bool m_isReadable = true;
};

CGZip::CGZip() = default;

CGZip::~CGZip() = default;

bool CGZip::Open(const QCString& path, Mode mode)
{
    if (IsOpen() || mode == Mode::Closed)
        return false;
    if (mode == Mode::Reading)
        return OpenSource(std::make_unique<QFile>(ToLocalPath(path)));
    const gzFile file = gzopen(QFile::encodeName(ToLocalPath(path)).constData(), "wb");
    if (!file)
        return false;
    m_writer = std::make_unique<Writer>(file);
    m_mode = mode;
    return ApplyParameters();
}

bool CGZip::OpenBuffer(const void* bytes, int length)
{
    if (IsOpen() || length < 0)
        return false;
    auto buffer = std::make_unique<QBuffer>();
    buffer->setData(QByteArray::fromRawData(static_cast<const char*>(bytes), length));
    return OpenSource(std::move(buffer));
}

bool CGZip::OpenSource(std::unique_ptr<QIODevice> source)
{
    if (!source->open(QIODevice::ReadOnly))
        return false;
    m_inputSize = source->size();
    m_reader = std::make_unique<Reader>(std::move(source));
    m_mode = Mode::Reading;
    return true;
}

bool CGZip::Close()
{
    const std::unique_ptr<Writer> writer = std::move(m_writer);
    const std::unique_ptr<Reader> reader = std::move(m_reader);
    m_mode = Mode::Closed;
    return writer ? writer->Close() : reader && reader->IsSound();
}

bool CGZip::IsOpen() const
{
    return m_writer || m_reader;
}

bool CGZip::Write(const void* bytes, int length)
{
    if (m_mode != Mode::Writing || length < 0)
        return false;
    return gzwrite(m_writer->GetFile(), bytes, static_cast<unsigned>(length)) == length;
}

bool CGZip::WriteText(const ZnChar* text)
{
    return Write(text, TextLength(text) * static_cast<int>(sizeof(ZnChar)));
}

int CGZip::Read(void* buffer, int size)
{
    return m_mode == Mode::Reading && size >= 0 ? m_reader->Read(buffer, static_cast<unsigned>(size)) : -1;
}

bool CGZip::ReadAll(CByteBuffer& output)
{
    if (m_mode != Mode::Reading || m_inputSize == 0)
        return false;
    const int room = static_cast<int>(std::clamp<qint64>(2 * m_inputSize, BlockSize, 256 * BlockSize));
    CByteBuffer all;
    for (;;) {
        const int length = all.size();
        if (length > std::numeric_limits<int>::max() - 2 * room)
            return false;
        all.resize(length + room);
        const int count = Read(all.data() + length, room);
        if (count < 0)
            return false;
        all.resize(length + count);
        if (count == 0)
            break;
    }
    if (all.isEmpty())
        return false;
    output = std::move(all);
    return true;
}

bool CGZip::ApplyParameters()
{
    return m_mode == Mode::Writing && gzsetparams(m_writer->GetFile(), m_level, m_strategy) == Z_OK;
}

bool CGZip::Flush(int flush)
{
    return m_mode == Mode::Writing && gzflush(m_writer->GetFile(), flush) == Z_OK;
}

bool CGZip::IsEof() const
{
    return !IsOpen() || (m_reader && m_reader->IsEof());
}

bool CGZip::GzipFile(const QCString& path)
{
    return GzipFileTo(path, path + QLatin1String(".gz"));
}

bool CGZip::GzipFileTo(const QCString& source, const QCString& target)
{
    QFile input(ToLocalPath(source));
    if (!input.open(QIODevice::ReadOnly) || !Open(target, Mode::Writing))
        return false;
    char block[BlockSize];
    qint64 count;
    bool written = true;
    while (written && (count = input.read(block, sizeof block)) != 0)
        written = count > 0 && Write(block, static_cast<int>(count));
    if (Close() && written)
        return true;
    QFile::remove(ToLocalPath(target));
    return false;
}

bool CGZip::GunzipFile(const QCString& path)
{
    const QLatin1String ending(".gz");
    return path.size() > ending.size() && path.endsWith(ending, Qt::CaseInsensitive)
           && GunzipFileTo(path, path.chopped(ending.size()));
}

bool CGZip::GunzipFileTo(const QCString& source, const QCString& target)
{
    // The target is renamed into place, so it appears whole. QSaveFile would also sync it to disk, which the server's
    // short-lived replies don't need.
    QTemporaryFile output(ToLocalPath(target) + QLatin1String(".XXXXXX"));
    if (!Open(source, Mode::Reading))
        return false;
    bool written = output.open();
    char block[BlockSize];
    int count;
    while (written && (count = Read(block, sizeof block)) != 0)
        written = count > 0 && output.write(block, count) == count;
    return Close() && written && output.flush() && MoveFileCompat(output.fileName(), target, ReplaceExisting);
}

bool CGZip::CompressBuffer(const void* bytes, int length, CByteBuffer& output) const
{
    if (length < 0)
        return false;
    uLongf size = compressBound(static_cast<uLong>(length));
    output.resize(static_cast<int>(size));
    const int result = compress2(reinterpret_cast<Bytef*>(output.data()), &size, static_cast<const Bytef*>(bytes),
        static_cast<uLong>(length), m_level);
    output.resize(result == Z_OK ? static_cast<int>(size) : 0);
    return result == Z_OK;
}

bool CGZip::UncompressBuffer(const void* bytes, int length, CByteBuffer& output)
{
    if (length < 0)
        return false;
    output.resize(output.capacity());
    uLongf size = static_cast<uLongf>(output.size());
    const int result = uncompress(reinterpret_cast<Bytef*>(output.data()), &size, static_cast<const Bytef*>(bytes),
        static_cast<uLong>(length));
    output.resize(result == Z_OK ? static_cast<int>(size) : 0);
    return result == Z_OK;
}

int CGZip::IsGzipFile(const QCString& path)
{
    QFile file(ToLocalPath(path));
    if (!file.open(QIODevice::ReadOnly))
        return 0;
    return file.read(3) == QByteArray("\x1F\x8B\x08") ? 1 : 2;
}

qint64 CGZip::FileSize(const QCString& path)
{
    return QFileInfo(ToLocalPath(path)).size();
}

QCString CGZip::ZlibVersion()
{
    return zlibVersion();
}
