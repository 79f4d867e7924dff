#pragma once

#include <QtGlobal>

// A stream that a cipher reads or writes.
class CEncryptFileBase
{
public:
    virtual ~CEncryptFileBase() = default;

    virtual bool SeekToBegin() = 0;
    virtual qint64 GetPosition() const = 0;
    // The position counts from the start of the stream.
    virtual bool Seek(qint64 position) = 0;
    // Both return the number of bytes transferred, or a negative number for an error. Read returns 0 at the end.
    virtual qint64 Write(const void* bytes, int count) = 0;
    virtual qint64 Read(void* bytes, int count) = 0;
    virtual qint64 GetLength() const = 0;
    [[nodiscard]] virtual bool SetLength(qint64 length) = 0;
};
