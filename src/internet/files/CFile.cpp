#include "internet/files/CFile.h"

#include <cerrno>

void ZnFile::CFile::ThrowFileException(int cause) const
{
    throw new CFileException(cause, errno, GetFilePath());
}

void ZnFile::CFile::WriteAll(const void* bytes, qint64 count)
{
    if (write(static_cast<const char*>(bytes), count) != count)
        ThrowFileException(CFileException::WriteFailed);
}

void ZnFile::CFile::CloseWritten()
{
    if (!Flush())
        ThrowFileException(CFileException::FlushFailed);
    Close();
}
