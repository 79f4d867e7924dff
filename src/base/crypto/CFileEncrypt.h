#pragma once

#include "base/crypto/CEncryptFileBase.h"
#include "base/files/QcFile.h"

// A file that a cipher can read or write.
class CFileEncrypt : public QcFile, public CEncryptFileBase
{
public:
    bool SeekToBegin() override { return seek(0); }
    qint64 GetPosition() const override { return pos(); }
    bool Seek(qint64 position) override { return seek(position); }
    qint64 Write(const void* bytes, int count) override { return write(static_cast<const char*>(bytes), count); }
    qint64 Read(void* bytes, int count) override { return read(static_cast<char*>(bytes), count); }
    qint64 GetLength() const override { return size(); }
    [[nodiscard]] bool SetLength(qint64 length) override { return resize(length); }
};
