#pragma once

#include "base/core/CException.h"

namespace ZnFile {

// Thrown when a file of a request fails. It is made with new, and the catcher deletes it. It has no message of its own,
// only a cause, a system error and a file name.
class CFileException : public ZentaException::CException
{
public:
    ZN_OBJECT_CLASS(CFileException, ZentaException::CException)

    enum Cause { FlushFailed = 1, WriteFailed = 13 };

    CFileException(int cause, int osError, const QCString& fileName)
        : m_cause(cause), m_osError(osError), m_fileName(fileName)
    {
    }

    int GetCause() const { return m_cause; }
    int GetOsError() const { return m_osError; }
    const QCString& GetFileName() const { return m_fileName; }

private:
    int m_cause;
    int m_osError;
    QCString m_fileName;
};

} // namespace ZnFile
