#pragma once

#include "base/files/CByteBuffer.h"
#include "base/strings/QCString.h"

#include <memory>

class QIODevice;

// Interface of a compressor that reads or writes one stream at a time. Failures are returned, never thrown.
class CZipper
{
public:
    enum class Mode { Closed = 0, Writing = 1, Reading = 2 };

    virtual ~CZipper() = default;

    // Returns false when nothing was open, or when the stream was damaged or couldn't be completed.
    [[nodiscard]] virtual bool Close() = 0;
    virtual bool IsOpen() const = 0;
    // True when all bytes were taken.
    [[nodiscard]] virtual bool Write(const void* bytes, int length) = 0;
    // Writes the text as UTF-16, low byte first and without a terminator.
    [[nodiscard]] virtual bool WriteText(const ZnChar* text) = 0;
    // Returns the number of bytes read, 0 at the end, and -1 when the data is damaged or cut short or the stream isn't
    // open for reading.
    virtual int Read(void* buffer, int size) = 0;
    // Reads the rest of the stream. Returns false and leaves output unchanged when the rest is empty or damaged.
    virtual bool ReadAll(CByteBuffer& output) = 0;
    // Passes level and strategy to the stream that is being written.
    [[nodiscard]] virtual bool ApplyParameters() = 0;

    // Sets zlib's level and strategy for streams opened later. ApplyParameters passes them to an open stream.
    void SetParameters(int level, int strategy = 0)
    {
        m_level = level;
        m_strategy = strategy;
    }

protected:
    Mode m_mode = Mode::Closed;
    int m_level = -1;
    int m_strategy = 0;
};

// Reads and writes gzip files, and reads gzip data in memory. Input that isn't gzip is passed through unchanged. The
// destructor closes the stream, but a writer should call Close itself and check the result.
class CGZip : public CZipper
{
public:
    CGZip();
    ~CGZip() override;
    CGZip(const CGZip&) = delete;
    CGZip& operator=(const CGZip&) = delete;

    // False when a stream is open already.
    [[nodiscard]] bool Open(const QCString& path, Mode mode);
    // Reads from the caller's bytes, which must stay until Close.
    [[nodiscard]] bool OpenBuffer(const void* bytes, int length);

    [[nodiscard]] bool Close() override;
    bool IsOpen() const override;
    [[nodiscard]] bool Write(const void* bytes, int length) override;
    [[nodiscard]] bool WriteText(const ZnChar* text) override;
    int Read(void* buffer, int size) override;
    bool ReadAll(CByteBuffer& output) override;
    [[nodiscard]] bool ApplyParameters() override;
    // flush is one of zlib's modes, for example Z_SYNC_FLUSH.
    [[nodiscard]] bool Flush(int flush);
    // True when nothing is open or a read met the end.
    bool IsEof() const;

    // Writes path + ".gz". A file that couldn't be written whole is removed.
    [[nodiscard]] bool GzipFile(const QCString& path);
    [[nodiscard]] bool GzipFileTo(const QCString& source, const QCString& target);
    // Unpacks a file whose path ends in ".gz", in upper or lower case, into the same path without that ending.
    [[nodiscard]] bool GunzipFile(const QCString& path);
    // The target is created or replaced only when the whole source could be unpacked.
    [[nodiscard]] bool GunzipFileTo(const QCString& source, const QCString& target);

    // Compresses into zlib's own format, which has no gzip header.
    bool CompressBuffer(const void* bytes, int length, CByteBuffer& output) const;
    // The caller must have reserved enough capacity in output for the whole result.
    static bool UncompressBuffer(const void* bytes, int length, CByteBuffer& output);

    // Returns 0 when the file can't be opened, 1 when it is gzip, and 2 when it is something else.
    static int IsGzipFile(const QCString& path);
    static qint64 FileSize(const QCString& path);
    static QCString ZlibVersion();

private:
    class Writer;
    class Reader;

    [[nodiscard]] bool OpenSource(std::unique_ptr<QIODevice> source);

    // At most one of them exists.
    std::unique_ptr<Writer> m_writer;
    std::unique_ptr<Reader> m_reader;
    qint64 m_inputSize = 0;
};
