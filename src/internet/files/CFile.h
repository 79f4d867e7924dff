#pragma once

#include "base/files/CFile.h"
#include "internet/files/CFileException.h"

namespace ZnFile {

// A file that throws its failures as CFileException, so that a request can record them.
class CFile : public ::CFile
{
public:
    // The exception carries errno, so call this right after the failure.
    [[noreturn]] void ThrowFileException(int cause) const;

    // Writes all the bytes or throws.
    void WriteAll(const void* bytes, qint64 count);
    // Flushes and closes the file, and throws when the flush fails.
    void CloseWritten();
};

} // namespace ZnFile
