#pragma once

#include "base/files/CByteBuffer.h"
#include "base/strings/QCString.h"

#include <memory>

// A compressor of one stream at a time. Every failure is a result; nothing is thrown.
class CZipper
{
public:
    enum class Mode { Closed = 0, Writing = 1, Reading = 2 };

    virtual ~CZipper() = default;

    // False when nothing was open, or when the stream didn't end well.
    virtual bool Close() = 0;
    virtual bool IsOpen() const = 0;
    // True when all bytes were taken.
    virtual bool Write(const void* bytes, int length) = 0;
    // Two bytes a character, low one first, without a terminator.
    virtual bool WriteText(const ZnChar* text) = 0;
    // The number of bytes, 0 at the end, -1 for damaged or cut data and when not reading.
    virtual int Read(void* buffer, int size) = 0;
    // All that is left. False when that is nothing, or damaged; output then stays as it was.
    virtual bool ReadAll(CByteBuffer& output) = 0;
    // Passes level and strategy to the stream that is being written.
    virtual bool ApplyParameters() = 0;

    // For streams opened from now on, or through ApplyParameters. Both as in zlib.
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

// Gzip files, and gzip data in memory. Input that isn't gzip is read as it is. The
// destructor closes; who writes calls Close and looks at its result.
class CGZip : public CZipper
{
public:
    CGZip();
    ~CGZip() override;
    CGZip(const CGZip&) = delete;
    CGZip& operator=(const CGZip&) = delete;

    // False when a stream is open already.
    bool Open(const QCString& path, Mode mode);
    // Reads from the caller's bytes, which must stay until Close.
    bool OpenBuffer(const void* bytes, int length);

    bool Close() override;
    bool IsOpen() const override;
    bool Write(const void* bytes, int length) override;
    bool WriteText(const ZnChar* text) override;
    int Read(void* buffer, int size) override;
    bool ReadAll(CByteBuffer& output) override;
    bool ApplyParameters() override;
    // flush is one of zlib's modes, for example Z_SYNC_FLUSH.
    bool Flush(int flush);
    // True when nothing is open or a read met the end.
    bool IsEof() const;

    // Writes path + ".gz". A file that couldn't be written whole is removed.
    bool GzipFile(const QCString& path);
    bool GzipFileTo(const QCString& source, const QCString& target);
    // Takes a path that ends in ".gz", in any case, and writes the path without it.
    bool GunzipFile(const QCString& path);
    // The target appears, or is replaced, only when all of the source was sound.
    bool GunzipFileTo(const QCString& source, const QCString& target);

    // zlib's own format, without the header of gzip.
    bool CompressBuffer(const void* bytes, int length, CByteBuffer& output) const;
    // The caller reserves enough room in output before.
    static bool UncompressBuffer(const void* bytes, int length, CByteBuffer& output);

    // 0 the file can't be opened, 1 it is gzip, 2 it is something else.
    static int IsGzipFile(const QCString& path);
    static qint64 FileSize(const QCString& path);
    static QCString ZlibVersion();

private:
    class Stream;
    class FileStream;
    class MemoryStream;

    std::unique_ptr<Stream> m_stream;
    qint64 m_inputSize = 0;
};
