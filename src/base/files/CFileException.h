#pragma once

#include "base/core/CException.h"

// Tells why a file operation failed. QcFile::Open fills in an object of the caller's; elsewhere it is thrown as a
// pointer, and the catcher deletes it.
class QcFileException : public ZentaException::CException
{
public:
    ZN_OBJECT_CLASS(QcFileException, ZentaException::CException)

    enum Cause {
        None = 0,
        Generic = 1,
        FileNotFound = 2,
        BadPath = 3,
        TooManyOpenFiles = 4,
        AccessDenied = 5,
        InvalidFile = 6,
        RemoveCurrentDirectory = 7,
        DirectoryFull = 8,
        BadSeek = 9,
        HardwareError = 10,
        SharingViolation = 11,
        LockViolation = 12,
        DiskFull = 13,
        EndOfFile = 14
    };

    QcFileException() = default;
    QcFileException(int cause, int osError, const QCString& fileName)
        : m_cause(cause), m_osError(osError), m_fileName(fileName)
    {
    }

    int GetCause() const { return m_cause; }
    void SetCause(int cause) { m_cause = cause; }
    // Returns -1 when no error number was set.
    int GetOsError() const { return m_osError; }
    void SetOsError(int osError) { m_osError = osError; }
    QCString GetFileName() const { return m_fileName; }
    void SetFileName(const QCString& fileName) { m_fileName = fileName; }

    bool BuildErrorMessage(CSafeStringBuilder& out) const override;
    QCString GetErrorText() const;

private:
    int m_cause = None;
    int m_osError = -1;
    QCString m_fileName;
};

class CFileException : public QcFileException
{
public:
    ZN_OBJECT_CLASS(CFileException, QcFileException)

    using QcFileException::QcFileException;
};
