#pragma once

#include "base/files/CZnErrorData.h"

// The base of errors that tell why a request failed, with a text for the user.

class CHttpErrorData : public CZnErrorData
{
};

// The base of the failures that the planner itself finds.
class CHttpErrorDataZadeve : public CHttpErrorData
{
};

// A result code of the internet library, one of CHttpResult.
class CHttpResultError : public CHttpErrorData
{
public:
    static constexpr int Kind = 1;

    explicit CHttpResultError(int code) : m_code(code) {}

    int GetKind() const override { return Kind; }
    bool IsError() const override { return m_code != 0; }
    QCString GetText() const override;

private:
    const int m_code;
};

// A failure of the connection. The codes are those of InternetError.
class CHttpInternetErrorData : public CZnErrorData
{
public:
    static constexpr int Kind = 2;

    CHttpInternetErrorData(int code, int context) : m_code(code), m_context(context) {}

    int GetKind() const override { return Kind; }
    QCString GetText() const override;

    // True when no server could be reached, or the request timed out.
    bool IsWithoutConnection() const;

private:
    const int m_code;
    const int m_context;
};

// The HTTP status of a reply. It is an error unless it lies between 200 and 299.
class CHttpPageStatus : public CZnErrorData
{
public:
    static constexpr int Kind = 4;

    explicit CHttpPageStatus(int status) : m_status(status) {}

    int GetKind() const override { return Kind; }
    bool IsError() const override { return m_status < 200 || m_status > 299; }
    QCString GetText() const override;

private:
    const int m_status;
};

// The web service didn't take an upload.
class CHttpUploadFailed : public CHttpErrorDataZadeve
{
public:
    static constexpr int Kind = 15;

    explicit CHttpUploadFailed(const QString& message) : m_message(message) {}

    int GetKind() const override { return Kind; }
    QCString GetText() const override { return m_message; }

private:
    const QString m_message;
};
