#pragma once

#include "base/files/CZnErrorData.h"

// Describes a failed file operation. The cause is a QcFileException::Cause.
class CFileErrorData : public CZnErrorData
{
public:
    static constexpr int Kind = 3;

    CFileErrorData(int cause, int osError, const QCString& fileName)
        : m_cause(cause), m_osError(osError), m_fileName(fileName)
    {
    }

    int GetKind() const override { return Kind; }
    QCString GetText() const override;

    int GetCause() const { return m_cause; }
    int GetOsError() const { return m_osError; }
    QCString GetFileName() const { return m_fileName; }

private:
    int m_cause;
    int m_osError;
    QCString m_fileName;
};
