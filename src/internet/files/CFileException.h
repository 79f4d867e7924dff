#pragma once

#include "base/core/CException.h"

namespace ZnFile {

// A file of a request failed. Made with new, thrown and deleted by the catcher. Its message
// is the root's: who shows the failure has cause, error and name.
class CFileException : public ZentaException::CException
{
public:
    ZN_OBJECT_CLASS(CFileException, ZentaException::CException)

    enum Cause { FlushFailed = 1, WriteFailed = 13 };

    CFileException(int cause, int osError, const QCString& fileName)
        : m_cause(cause), m_osError(osError), m_fileName(fileName) {}

    int GetCause() const { return m_cause; }
    int GetOsError() const { return m_osError; }
    const QCString& GetFileName() const { return m_fileName; }

private:
    int m_cause;
    int m_osError;
    QCString m_fileName;
};

} // namespace ZnFile
