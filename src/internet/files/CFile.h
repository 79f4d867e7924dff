#pragma once

#include "base/files/CFile.h"
#include "internet/files/CFileException.h"

namespace ZnFile {

// A file whose failures can be thrown as those of a request.
class CFile : public ::CFile
{
public:
    // With this thread's last system error: call it right after the failure.
    [[noreturn]] void ThrowFileException(int cause) const;

    // All of it, or an exception.
    void WriteAll(const void* bytes, qint64 count);
    // Hands what is pending to the system; an exception when that fails.
    void CloseWritten();
};

} // namespace ZnFile
