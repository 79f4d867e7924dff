#include "base/files/CGZip.h"

#include "base/files/CFileOperations.h"
#include "platform/files/LocalPath.h"

#include <QFile>
#include <QFileInfo>
#include <QTemporaryFile>

#include <algorithm>
#include <limits>
#include <zlib.h>

namespace {

constexpr int BlockSize = 32 * 1024;

bool IsGzip(const unsigned char* bytes, unsigned count)
{
    return count >= 2 && bytes[0] == 0x1F && bytes[1] == 0x8B;
}

} // namespace

class CGZip::Stream
{
public:
    virtual ~Stream() = default;

    virtual int Read(void* buffer, unsigned size) = 0;
    virtual bool IsEof() const = 0;
    virtual bool Close() = 0;
    // Null for a stream in memory, which is only read.
    virtual gzFile GetFile() const { return nullptr; }
};

class CGZip::FileStream : public CGZip::Stream
{
public:
    explicit FileStream(gzFile file) : m_file(file) {}
    ~FileStream() override { FileStream::Close(); }

    int Read(void* buffer, unsigned size) override
    {
        const int count = gzread(m_file, buffer, size);
        // gzread returns 0 both at the end and for a file that is cut short; only gzerror tells them apart.
        int error = Z_OK;
        if (count == 0 && size > 0)
            gzerror(m_file, &error);
        return error == Z_OK ? count : -1;
    }
    bool IsEof() const override { return gzeof(m_file); }
    bool Close() override { return m_file && gzclose(std::exchange(m_file, nullptr)) == Z_OK; }
    gzFile GetFile() const override { return m_file; }

private:
    gzFile m_file;
};

class CGZip::MemoryStream : public CGZip::Stream
{
public:
    MemoryStream(const void* bytes, unsigned length)
        : m_isTransparent(!IsGzip(static_cast<const unsigned char*>(bytes), length))
    {
        m_inflate.next_in = static_cast<Bytef*>(const_cast<void*>(bytes));
        m_inflate.avail_in = length;
        m_state = inflateInit2(&m_inflate, GzipWindowBits);
    }
    ~MemoryStream() override { inflateEnd(&m_inflate); }
    MemoryStream(const MemoryStream&) = delete;
    MemoryStream& operator=(const MemoryStream&) = delete;

    bool IsReady() const { return m_state == Z_OK; }

    int Read(void* buffer, unsigned size) override
    {
        if (m_isTransparent) {
            const unsigned count = std::min(size, m_inflate.avail_in);
            std::copy_n(m_inflate.next_in, count, static_cast<Bytef*>(buffer));
            m_inflate.next_in += count;
            m_inflate.avail_in -= count;
            return static_cast<int>(count);
        }
        m_inflate.next_out = static_cast<Bytef*>(buffer);
        m_inflate.avail_out = size;
        while (m_state == Z_OK && m_inflate.avail_out > 0) {
            m_state = inflate(&m_inflate, Z_NO_FLUSH);
            // Several gzip streams may follow each other. Anything else behind the data is ignored.
            if (m_state == Z_STREAM_END && IsGzip(m_inflate.next_in, m_inflate.avail_in))
                m_state = inflateReset(&m_inflate);
        }
        const int count = static_cast<int>(size - m_inflate.avail_out);
        return m_state == Z_OK || m_state == Z_STREAM_END ? count : -1;
    }
    bool IsEof() const override { return m_isTransparent ? m_inflate.avail_in == 0 : m_state == Z_STREAM_END; }
    bool Close() override { return m_state == Z_OK || m_state == Z_STREAM_END; }

private:
    // 15 selects a window of 32 KiB, and adding 16 makes zlib expect a gzip header and trailer.
    static constexpr int GzipWindowBits = 15 + 16;

    z_stream m_inflate = {};
    bool m_isTransparent;
    int m_state;
};

CGZip::CGZip() = default;

CGZip::~CGZip() = default;

bool CGZip::Open(const QCString& path, Mode mode)
{
    if (IsOpen() || mode == Mode::Closed)
        return false;
    const QByteArray name = QFile::encodeName(ToLocalPath(path));
    const gzFile file = gzopen(name.constData(), mode == Mode::Writing ? "wb" : "rb");
    if (!file)
        return false;
    m_stream = std::make_unique<FileStream>(file);
    m_mode = mode;
    m_inputSize = mode == Mode::Reading ? FileSize(path) : 0;
    return mode == Mode::Reading || ApplyParameters();
}

bool CGZip::OpenBuffer(const void* bytes, int length)
{
    if (IsOpen() || length < 0)
        return false;
    auto stream = std::make_unique<MemoryStream>(bytes, static_cast<unsigned>(length));
    if (!stream->IsReady())
        return false;
    m_stream = std::move(stream);
    m_mode = Mode::Reading;
    m_inputSize = length;
    return true;
}

bool CGZip::Close()
{
    const std::unique_ptr<Stream> stream = std::move(m_stream);
    m_mode = Mode::Closed;
    return stream && stream->Close();
}

bool CGZip::IsOpen() const
{
    return m_stream != nullptr;
}

bool CGZip::Write(const void* bytes, int length)
{
    if (m_mode != Mode::Writing || length < 0)
        return false;
    return gzwrite(m_stream->GetFile(), bytes, static_cast<unsigned>(length)) == length;
}

bool CGZip::WriteText(const ZnChar* text)
{
    return Write(text, TextLength(text) * static_cast<int>(sizeof(ZnChar)));
}

int CGZip::Read(void* buffer, int size)
{
    return m_mode == Mode::Reading && size >= 0 ? m_stream->Read(buffer, static_cast<unsigned>(size)) : -1;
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
    return m_mode == Mode::Writing && gzsetparams(m_stream->GetFile(), m_level, m_strategy) == Z_OK;
}

bool CGZip::Flush(int flush)
{
    return m_mode == Mode::Writing && gzflush(m_stream->GetFile(), flush) == Z_OK;
}

bool CGZip::IsEof() const
{
    return !IsOpen() || m_stream->IsEof();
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
